/** The register of price comparisons, and the fields of its form. */
import { DAY, day, precise, timeToTimestamp } from '@/format'
import { say } from '@/phone/messages'
import { codes } from '@/protocol/lists'
import { isField, pick, text, time, type Line, type Row } from '@/ui'
import { comparePriceRegisList } from '../api'
import type { Register } from '../register'
import { cargoFields, fieldsByType, figureIn, portService, withUsualLength, type End } from '../transport'

/**
 * COMPARE_BILLCODE is the key of a record, and `days` below also relies on it to tell a stored
 * comparison from a new one.
 */
export const comparisons: Register = {
  key: 'COMPARE_BILLCODE',
  list: '/pages/apps/multipleOperations/comparePriceManagement/comparePriceRegisList',
  form: '/pages/apps/multipleOperations/comparePriceManagement/comparePriceRegisDetail',
  read: comparePriceRegisList.queryComparePriceDetail,
  parts: ['bjBean', 'zzList'],
  checks: [figureIn('GOODS_NUM', '数量'), figureIn('CONTAINER_QUANTITY', '箱量')],
  save: comparePriceRegisList.saveComparePrice,
}

/** Computes how many days carriers have to quote. If the end is not after the start, both are cleared. */
export function countDays(comparison: Row) {
  const { START_TIME, END_TIME } = comparison
  // Either time field runs this after a choice, so the other one may still be blank.
  // EFFECTIVE_DAYS is then left as it was.
  if (!START_TIME || !END_TIME) return
  const span = timeToTimestamp(END_TIME) - timeToTimestamp(START_TIME)
  // The span is divided by the length of a day and rounded to two places: 36 hours give 1.5.
  // Without a positive span the old number is removed, so the form can't show days that no longer
  // fit the times.
  comparison.EFFECTIVE_DAYS = span > 0 ? precise(span, DAY, '/', 2) : undefined
  // A date that can't be read makes the span NaN. NaN is neither above 0 nor at most 0, so the
  // days are removed but both times stay for the user to correct.
  if (Number.isNaN(span)) say('日期格式不正确')
  // Equal times count as wrong too. Once both are blank, the check at the top ends further calls
  // until both have been chosen again.
  if (span <= 0) {
    say('结束日期必须大于开始日期')
    Object.assign(comparison, { START_TIME: '', END_TIME: '' })
  }
}

function endFields(end: End, address: string) {
  // Dispatch and receipt have the same fields under different key prefixes, and only the key of
  // the address is passed separately. `people` is a list, so it is spread into the section.
  const { type, region, street, port, station, people } = fieldsByType(end, address)
  return [type, region, street, port, station, ...people]
}

/** In this form, choosing the blank option deletes the code's key from the record. */
const dropping = (line: Line) => (isField(line) && line.kind === 'pick' && line.code ? { ...line, dropBlank: true } : line)

/** A new one may begin today. A stored one may have begun already, and keeps its days. */
const days = ({ COMPARE_BILLCODE }: Row) => (COMPARE_BILLCODE ? {} : { from: day(Date.now()) })

/**
 * The keys are the section titles, and their order here is the order of the sections.
 */
const fields: Record<string, Line[]> = {
  基本信息: [
    text('比价名称', 'COMPARE_NAME', { must: true, long: true }),
    time('开始时间', 'START_TIME', { must: true, seconds: true, days, then: countDays }),
    time('结束时间', 'END_TIME', { must: true, seconds: true, days, then: countDays }),
    { label: '有效时限', value: ({ EFFECTIVE_DAYS }) => EFFECTIVE_DAYS || '' },
    pick('业务类型', 'BUSINESS_TYPE', codes.queryBusinessType, { must: true }),
    pick('作业类型', ['WORK_TYPESTR', 'WORK_TYPE'], codes.queryWorkType, { must: true }),
    { label: '客户名称', value: 'CUSTOMER_NAME' },
    text('联系人', 'COMPANY_NAME', { must: true }),
    text('联系方式', 'COMPANY_PHONE', { must: true, keys: 'tel' }),
    { label: '登记日期', value: 'CREATE_DATE' },
    { label: '制单人', value: 'OPERATOR_NAME' },
  ],
  货物信息: [
    ...cargoFields('/pages/apps/multipleOperations/sourceSupplyManagement/selectGoods', { details: true }),
    text('数量', 'GOODS_NUM', { must: true, keys: 'decimal' }),
    pick('数量单位', 'PARTSNAME_NUMUNIT', codes.queryPartsnameNumUnit, { must: true }),
    pick('期望运输方式', ['EX_TRANSPORT_METHODSTR', 'EX_TRANSPORT_METHOD'], codes.multipleTransportMethod, {
      hint: '请选择货期望运输方式',
    }),
    pick('箱用途', ['CONTAINER_USAGESTR', 'CONTAINER_USAGE'], codes.queryContainerUsage),
    pick('箱属', ['CARGO_SOURCE_STR', 'CARGO_SOURCE'], codes.queryCargoSource),
    pick('箱类', ['CONTAINER_CLASSSTR', 'CONTAINER_CLASS'], codes.queryContainerClass),
    pick('箱型', 'CONTAINER_TYPE', codes.queryContainerType),
    text('箱量', 'CONTAINER_QUANTITY', { keys: 'numeric' }),
  ],
  发运信息: endFields('DISPATCH', 'DELIVERY_ADDRESS'),
  收货信息: endFields('RECEIPT', 'COMPLETE_ADDRESS'),
  收发货要求: [
    time('预计发货日期', 'EX_DELIVERY_DATE', { must: true, seconds: true }),
    time('期望送达日期', 'EX_COMPLETE_DATE', { seconds: true }),
    text('备注', 'CREATE_REMARK'),
    portService('NEED_PORT_SERVICESTR', { must: true }),
  ],
}

/**
 * `dropping` comes last, so it also sees whatever `withUsualLength` returns. It copies a pick that
 * has a code instead of changing it, and passes other lines through as they are.
 */
export const sections = Object.entries(fields).map(([title, all]) => ({ title, lines: withUsualLength(all).map(dropping) }))
