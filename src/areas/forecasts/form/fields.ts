/** Fields that several kinds of forecast share. */
import { listOf } from '@/format'
import { codes, comps } from '@/protocol/lists'
import { asSent, portGoodsLines, type LineTable } from '@/shared/port/lines'
import { blankWhenEmpty, pick, radio, text, textarea, ticks, type Choices, type Field, type Line, type Row } from '@/ui'
import type { Filling } from './rules'

type Options = Parameters<typeof pick>[3]
export const must = { must: true }

/** Stores the choice's name under `key` and its code under `key` + "CODE". */
export const pickWithCode = (label: string, key: string, from: Choices, options?: Options) =>
  pick(label, [key, `${key}CODE`], from, options)
/** Stores the choice's code under `key` and its name under `key` + "STR". */
export const pickWithWords = (label: string, key: string, from: Choices, options?: Options) =>
  pick(label, [`${key}STR`, key], from, options)
/** The field holds the word itself. */
export const yesOrNo = (label: string, key: string) => radio(label, key, [{ name: '是' }, { name: '否' }], { noBlank: true })
export const remark = (key: string) => textarea('备注', key, { max: 200 })
/** Lines that the server or a chooser fills. */
export const shown = (...parts: (string | LineTable)[]) => blankWhenEmpty(portGoodsLines(parts, asSent))

/** A choice that others are made within. `empty` clears those after another choice, since they may not fit it. */
export const deciding = (field: Field, empty: (row: Row) => unknown): Field => ({
  ...field,
  then: (row, choice) => {
    field.then?.(row, choice)
    empty(row)
  },
})
/** Empties choices of `pickWithCode`. They are sent as empty, or the server would keep the old ones. */
export function clear(row: Row, ...keys: string[]) {
  for (const key of keys.flatMap(each => [each, `${each}CODE`])) if (row[key]) row[key] = ''
}

export const billNumber = (key: string, { isNew }: Filling): Line => ({ label: '单据号', value: key, when: () => !isNew })
/** A saved bill may have its creator only in the server's field OPERATOR_NAME. */
export const maker: Line = { label: '制单人', value: form => form.name ?? form.OPERATOR_NAME, empty: '' }
export const port = (from: Choices, options?: Options) => pick('港口', ['WAREHOUSE_NAME', 'WAREHOUSE_CODE'], from, { ...must, ...options })
/** Goods from stock were offered for this choice, so it stays while the form holds them. */
export const keptForStock = (key: string) => ({ disabled: (form: Row) => !!form[key] && listOf(form.detailList).length > 0 })
export const company = (label: string, options?: Options) => pick(label, ['COMPANY_NAME', 'COMPANY_CODE'], comps.queryCompany, options)
export const payer = (options?: Options) => pick('结算单位', ['DATAS_BALCORPNAME', 'DATAS_BALCORP'], comps.queryCompany, options)
export const settlement = pickWithCode('结算方式', 'DD_TYPE_SETTLEMENT', codes.ddTypeSettlementstr, must)
export const contract = pick('合同号', 'PR_CONTRACT_NO', comps.getContractList, must)
export const handling = pickWithWords('装卸类型', 'PR_UNLOAD_TYPE', codes.portZxlx)
export const phone = text('客户电话', 'PR_COMPANY_PHONE', { ...must, max: 20, keys: 'tel' })

export const isBoxed = (form: Row) => form.PR_CONTAINER_FLAG === '是'
export const boxed = yesOrNo('是否集装箱', 'PR_CONTAINER_FLAG')
/** How containers are returned. The choice is kept if the goods are later marked as not in containers. */
export const boxReturn = (label: string, key: string, from: Choices) =>
  pickWithWords(label, key, from, {
    must: isBoxed,
    disabled: form => !isBoxed(form),
    hint: form => (isBoxed(form) ? `请选择${label}` : '请先将是否集装箱选择为是'),
  })

export const processes = (options?: Options): Field => ticks('附加工艺', 'PR_ADDITIONAL_PROCESS', codes.processingTechnique, options)
/** A saved bill shows the field only if it already has additional processes. */
export const processesIfAny = ({ isNew }: Filling) => processes({ when: form => isNew || form.fjgyList })

export const piecesField = text('数量', 'GOODS_NUM', { max: 20, keys: 'decimal' })
export const weightField = text('重量', 'GOODS_WEIGHT', { ...must, max: 20, keys: 'decimal' })
