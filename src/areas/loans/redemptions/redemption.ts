/** An application to repay a project, which redeems its goods: saved, waiting for the funder, rejected or passed. */
import { is, isNull } from '@/checks'
import { blanks, fieldsOf, followed, listOf, money, weight } from '@/format'
import { goodsLines, tones } from '@/shared/finance'
import type { Line, Row } from '@/ui'
import { amountLine, big, receiptName, remark, warehouse } from '../bills'

export const [SAVED, WAITING, REJECTED, PASSED] = [0, 5, 10, 15]
export const tone = tones({ done: [PASSED], rejected: [REJECTED] })

export const amount = big(amountLine('还款金额', 'REDEEM_AMOUNT'))
export const receiptLines: Line[] = [warehouse, { label: '仓单编号', value: 'ASSET_CODE' }, receiptName]

/** The last lines of a saved application's detail page, for borrower and funder alike. */
export const figureLines = (noCount?: string): Line[] => [
  { label: '融资比例', value: 'FINANCE_RATIO', as: followed('%', money) },
  amountLine('融资金额', 'FINANCE_AMOUNT'),
  ...receiptLines,
  { label: '赎货数量', value: 'GOODS_COUNT', empty: noCount },
  { label: '赎货重量', value: 'GOODS_WEIGHT', as: weight },
  amountLine('物资金额', 'GOODS_AMOUNT'),
  amount,
  remark,
]

/** The goods lines for the borrower, with the storage location last. */
export const redeemedGoods = [...goodsLines.slice(1), goodsLines[0]!]

/** The form of a new application, from what the server tells of the project's receipt. */
export function newForm({ data, goodsList }: Row = {}): Row {
  const [receipt] = listOf(data)
  return { ...receipt, ASSET_CODE: receipt?.STOCK_RECEIPT_CODE, goodsList: listOf(goodsList) }
}

/** The form of a saved application. The receipt's values win; any that it lacks keep their saved value, unless the receipt has changed. */
export function editForm({ baseInfo: stored, goodsList }: Row, ofReceipt?: Row): Row {
  const now = newForm(ofReceipt)
  const told = ['PROJECT_CODE', 'STOCK_RECEIPT_NAME', 'WAREHOUSE_CODE', 'WAREHOUSE_NAME', 'ASSET_CODE'].filter(key => !isNull(now[key]))
  const isAnother = !isNull(now.ASSET_CODE) && !is(stored.ASSET_CODE, now.ASSET_CODE)
  return {
    ...stored,
    ...(isAnother && blanks('STOCK_RECEIPT_NAME WAREHOUSE_CODE WAREHOUSE_NAME', null)),
    GOODS_COUNT_TOTAL: stored.GOODS_COUNT_TOTAL || stored.GOODS_COUNT,
    GOODS_WEIGHT_TOTAL: stored.GOODS_WEIGHT_TOTAL || stored.GOODS_WEIGHT,
    PROJECT_TYPE_NAME: stored.PROJECT_TYPE_NAME || stored.PROJECT_TYPE_STR,
    ...fieldsOf(now, told),
    goodsList: now.goodsList.length ? now.goodsList : listOf(goodsList),
  }
}

/** An application always repays all that the project was granted. */
export const toSave = (form: Row, STATUS: number, edits: boolean) => ({
  scfRedeem: {
    ...fieldsOf(form, ['REDEEM_CODE', 'PROJECT_NAME', 'PROJECT_CODE']),
    PROJECT_TYPE_STR: form.PROJECT_TYPE_NAME,
    ...fieldsOf(form, ['FINANCE_RATIO', 'FINANCE_AMOUNT', 'WAREHOUSE_NAME', 'ASSET_CODE', 'STOCK_RECEIPT_NAME']),
    GOODS_COUNT: edits ? form.GOODS_COUNT : form.GOODS_COUNT_TOTAL,
    GOODS_WEIGHT: edits ? form.GOODS_WEIGHT : form.GOODS_WEIGHT_TOTAL,
    GOODS_AMOUNT: form.GOODS_AMOUNT,
    REDEEM_AMOUNT: form.FINANCE_AMOUNT,
    REMARK: form.REMARK,
    ...(edits ? fieldsOf(form, ['MID', 'TIMEMD5', 'WAREHOUSE_CODE']) : { MID: null, TIMEMD5: null, WAREHOUSE_CODE: null }),
    PROJECT_TYPE: form.PROJECT_TYPE,
    STATUS,
  },
  goodsList: form.goodsList,
})
