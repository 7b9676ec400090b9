/** An application's initial values, and the fields of its two steps. */
import { is } from '@/checks'
import { blanks, day, unit, wareAreaPlace, weight, yuanIfGiven } from '@/format'
import { narrowed } from '@/protocol/lists'
import { user } from '@/session'
import { fileField } from '@/shared/finance'
import { chooseOne, chooser, dates, sure, text, type Field, type Line, type Row } from '@/ui'
import { warehouses } from '../lists'
import { NO_INSURANCE } from '../rules'
import { amountOf, totalOf } from './goods'

/**
 * A function, not a constant, so that each application gets its own goods array and quality
 * object, along with the current date and user. A shared object would carry goods from one form
 * into the next.
 */
export const blankApplication = (): Row => ({
  ...blanks('NAME WAREHOUSE_CODE WAREHOUSE_NAME WAREHOUSE_ADDRESS DATE_END STOCK_HANDLER STOCK_HANDLER_CONTACT LOSS_STANDARD REMARK'),
  ...blanks('STOCK_IN_FILE_NAME STOCK_IN_FILE_PATH QUALITY_FILE_NAME QUALITY_FILE_PATH'),
  STOCK_APPLY_USER: user().memberName,
  DATE_START: day(new Date()),
  INSURANCE_FLAG: 1,
  ...NO_INSURANCE,
  PLEDGE_TYPE: '01',
  GOODS_TYPE: 'COAL',
  damGoodsList: [],
  qualityInfo: blanks('CALORIFIC HYDRATION WATER_FULL ASH VOLATILE SULFUR_FULL'),
})

/** A receipt holds goods of one warehouse: another one begins without any. */
async function chooseWarehouse(form: Row) {
  const present = { name: form.WAREHOUSE_NAME, code: form.WAREHOUSE_CODE }
  const chosen = await chooseOne('仓库', narrowed(warehouses, {}, 99), present, true)
  if (!chosen) return
  // Choosing the same warehouse again keeps the goods. For another one the user is asked only if
  // there are goods to lose, and a refusal returns before anything in the form has changed.
  if (!is(form.WAREHOUSE_CODE, chosen.code!)) {
    if (form.damGoodsList.length && !(await sure('更换仓库将清空已选择的物资，是否继续？'))) return
    form.damGoodsList = []
  }
  // Written after the goods were emptied, so new warehouse data never stands beside goods of the
  // old one. A missing address is stored as '', as in a blank application.
  Object.assign(form, { WAREHOUSE_CODE: chosen.code, WAREHOUSE_NAME: chosen.name, WAREHOUSE_ADDRESS: chosen.WAREHOUSE_ADDRESS ?? '' })
}

const hint = '请输入'

export const receiptFields: Field[] = [
  text('仓单名称', 'NAME', { must: true }),
  chooser('仓库', 'WAREHOUSE_NAME', chooseWarehouse, { must: true }),
  text('存货申请人', 'STOCK_APPLY_USER', { must: true, hint }),
  dates('仓单有效期', ['DATE_START', 'DATE_END'], { must: true }),
  text('经办人', 'STOCK_HANDLER'),
  text('联系方式', 'STOCK_HANDLER_CONTACT', { keys: 'tel' }),
  text('损耗标准', 'LOSS_STANDARD', { must: true, hint, unit: '%', keys: 'decimal' }),
  fileField('入库凭证', ['STOCK_IN_FILE_NAME', 'STOCK_IN_FILE_PATH'], { must: true }),
  fileField('货物质检证明', ['QUALITY_FILE_NAME', 'QUALITY_FILE_PATH'], { must: true }),
  text('备注', 'REMARK', { hint }),
]

/**
 * Worked out from the lines and not stored in the form, so there is no second total to keep in
 * step with typed weights and prices.
 */
export const totalLine: Line = { label: '货值总额', value: form => totalOf(form.damGoodsList), as: yuanIfGiven, big: true }

/**
 * Reads the row that `goodsMapper` builds. The available quantities shown here are the limits that
 * `lineChecks` compares against. A weight of 2.5 at a price of 800 gives 2000; while either isn't
 * a valid number, `amountOf` returns undefined and `empty` applies.
 */
export const goodsFields: (Line | Field)[] = [
  { label: '库区位', value: line => wareAreaPlace(line) },
  { label: '可供数量', value: 'AVAILABLE_COUNT', as: unit('PARTSNAME_NUMUNIT', String) },
  { label: '可供重量', value: 'AVAILABLE_WEIGHT', as: unit('PARTSNAME_WEIGHTUNIT', weight) },
  text('数量', 'GOODS_COUNT', { hint, keys: 'numeric', unit: line => line.PARTSNAME_NUMUNIT }),
  text('重量', 'GOODS_WEIGHT', { must: true, hint, keys: 'decimal', unit: line => line.PARTSNAME_WEIGHTUNIT }),
  text('单价', 'GOODS_PRICE', { must: true, hint, keys: 'decimal', unit: '元' }),
  { label: '总价', value: amountOf, as: yuanIfGiven, empty: '' },
]
