/** What the sections of a one-order order say. Amounts and quantities are written as they are sent. */
import { is } from '@/checks'
import { listOf, yuanAsSent } from '@/format'
import { blankWhenEmpty, dashForZero, linesFrom, type Line, type Row } from '@/ui'

/**
 * The amount is read by a function so that 0, null and a missing value all become an empty string.
 * The other lines need only their key.
 */
export const totalLines = dashForZero([
  { label: '金额', value: order => order.TRANSACTION_MONEY || '', as: yuanAsSent, big: true },
  ...linesFrom({
    订单号: 'CREATE_BILLCODE',
    日期: 'CREATE_DATE',
    结算单位: 'ORG_NAME',
    交易类型: 'TRANSACTION_TYPESTR',
    订单模式: 'CREATE_ORDER_TYPESTR',
    订单类型: 'CREATE_TYPESTR',
    订单状态: 'DATA_AUDITSTR',
  }),
])

/**
 * The goods line joins name, material and specification with spaces and leaves out the empty ones
 * first. With no material, name and specification are still separated by a single space.
 */
export const priceLines: Line[] = [
  { label: '数量', value: 'GOODS_WEIGHT', big: true },
  { label: '合同金额', value: 'GOODS_INMONEY', as: yuanAsSent, big: true },
  { label: '商品信息', value: line => [line.PARTSNAME_NAME, line.GOODS_MATERIAL, line.GOODS_SPEC].filter(Boolean).join(' ') },
  { label: '订单类型', value: line => line.ORDER_TYPESTR || '' },
  { label: '单价', value: 'GOODS_INPRICE', as: yuanAsSent },
]

/**
 * Both kinds of sub-order spread these shared lines into their tables. Where the spread stands
 * decides where the lines appear, because `linesFrom` is given the table in key order.
 */
const ownedBy = { 业务机构: 'ORG_NAME', 业务部门: 'DEPT_NAME', 品名: 'PARTSNAME_NAME' }
const sums = { 订单数量: 'GOODS_WEIGHT', 金额: 'GOODS_INMONEY' }
/**
 * Lines of the first table always show, and those of the second are marked as folded. The order
 * number in `parts` stands outside this helper, so neither `dashForZero` nor `blankWhenEmpty` is
 * applied to it.
 */
const head = (always: Record<string, string>, unfolded: Record<string, string>) =>
  blankWhenEmpty(dashForZero([...linesFrom(always), ...linesFrom(unfolded, { folded: true })]))

/** The two kinds of sub-order, each with its header lines and its fulfilment rows (waybills or work plans). */
export const parts = [
  {
    word: '物流',
    list: 'logiOrderList',
    lines: [
      { label: '物流订单号', value: 'LOGISTIC_BILLCODE' },
      ...head(
        { 日期: 'LOGISTIC_DATE', 物流合同号: 'CONTRACT_BILLCODE', ...ownedBy, 订单状态: 'DATA_LOGISTICSTR', 合同状态: 'ORDER_AUDITSTR' },
        {
          装货方式: 'DD_TYPE_LOADING',
          发运类型: 'DD_TYPE_STARTAREASTR',
          发运地址: 'STARTAREA_ADDR',
          发运港口: 'STARTAREA_PORTSTR',
          发运站点: 'STARTAREA_SITESTR',
          收货类型: 'DD_TYPE_DESTINAREASTR',
          收货地址: 'DESTINAREA_ADDR',
          收货港口: 'DESTINAREA_PORTSTR',
          收货站点: 'DESTINAREA_SITESTR',
          ...sums,
          发运量: 'CONSIGN_WEIGHT',
          在途量: 'INTRAN_WEIGHT',
          卸货量: 'UNLOAD_WEIGHT',
          损益量: 'LOSS_WEIGHT',
        },
      ),
    ],
    rowName: 'WAYBILL_BILLCODE',
    rowLines: dashForZero(
      linesFrom({
        运单日期: 'WAYBILL_DATE',
        运单状态: 'WAYBILL_STATESTR',
        车号: 'DATAS_CARNUM',
        船号: 'DATAS_SHIPNUM',
        预计发运量: 'CONSIGN_EWEIGHT',
        实际发运量: 'CONSIGN_AWEIGHT',
        实际发运时间: 'CONSIGN_ADATE',
        卸货量: 'UNLOAD_WEIGHT',
        实际卸货时间: 'UNLOAD_ADATE',
        损溢量: 'LOSS_WEIGHT',
      }),
    ),
  },
  {
    word: '港口',
    list: 'shipOrderList',
    lines: [
      { label: '港口订单号', value: 'SHIPPORT_BILLCODE' },
      ...head(
        { 日期: 'SHIPPORT_DATE', 港口合同号: 'CONTRACT_BILLCODE', ...ownedBy, 委托状态: 'DATA_ENTRUSTSTR', 合同状态: 'ORDER_AUDITSTR' },
        {
          作业港口: 'OPERATE_SHIPPORTSTR',
          货物是否在港: 'IS_ATSHIPPORTSTR',
          货物离港方式: 'DD_TYPE_LEAVEPORT',
          货物到港日期: 'ARRIVEPORT_DATE',
          货物到港方式: 'DD_TYPE_ARRIVEPORT',
          装货方式: 'DD_TYPE_LOADING',
          ...sums,
          进港量: 'ARRIVEPORT_WEIGHT',
          库存量: 'INVENTORY_WEIGHT',
          出港量: 'LEAVEPORT_WEIGHT',
        },
      ),
    ],
    rowName: 'PLAN_BILLCODE',
    rowLines: dashForZero(
      linesFrom({
        计划日期: 'PLAN_DATE',
        计划状态: 'PLAN_STATESTR',
        作业方式: 'DD_TYPE_OPERATE',
        计划作业量: 'PLAN_WEIGHT',
        计划作业件数: 'PLAN_PIECENUM',
        完成量: 'COMPLETE_WEIGHT',
        完工时间: 'COMPLETE_DATE',
        车船名: 'DATAS_CARNUM',
      }),
    ),
  },
]

/** Only logistics and port orders are shown; a step in an unknown state counts as not started. */
export function stepsIn({ stepData }: Row) {
  // A node in state 1 or 2 passes unchanged. Another state, such as 3 or none at all, becomes 0 on
  // a copy, so the server's data isn't altered.
  const known = (node: Row) => (is(node.state, 1, 2) ? node : { ...node, state: 0 })
  // Each entry is rebuilt with its `nodeList` alone, so a field that the steps should show later
  // has to be added here. Both levels go through `listOf` before `map`, since either list may be
  // absent.
  const rows = (orders?: Row) => ({
    normalList: listOf(orders?.normalList).map(({ nodeList }) => ({ nodeList: listOf(nodeList).map(known) })),
  })
  // Both keys are present in the result even when `stepData` or one kind of order is missing, so
  // the caller can read `normalList` without checking first.
  return { logiOrder: rows(stepData?.logiOrder), shipOrder: rows(stepData?.shipOrder) }
}
