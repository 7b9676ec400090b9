/** How an order's logistics are carried out: its nodes, the legs of one, waybills and port work. */
import { IconCrane, IconShip, IconTruck } from '@tabler/icons-vue'
import type { Component } from 'vue'
import { formatTimeYMD, quantity, joined } from '@/format'
import type { Line, Row } from '@/ui'

export interface Node {
  text: string
  /** The completed fraction; 0 if the server sends none. */
  share: number
  code: string
  icon?: Component
}

const shareOf = (percent: unknown) => (parseFloat(String(percent ?? '')) || 0) / 100

export const WHOLE = '总订单'
/** The server's last node stands for the whole order; here it comes first. */
export function nodesOf(sent: unknown): Node[] {
  const nodes: Row[] = Array.isArray(sent) ? sent : []
  const whole = nodes.at(-1)
  if (!whole) return []
  return [
    { text: WHOLE, share: shareOf(whole.sumpercent ?? whole.percent), code: '' },
    ...nodes.slice(0, -1).map((node, at) => ({ text: `发货节点${at + 1}`, share: shareOf(node.percent), code: node.ORG_LOGC_CODE ?? '' })),
  ]
}

export const PORT_WORK = '港口作业'
const kinds: Record<string, Pick<Node, 'text' | 'icon'>> = {
  公路: { text: '公路运输', icon: IconTruck },
  水路: { text: '水路运输', icon: IconShip },
  港口: { text: PORT_WORK, icon: IconCrane },
}
export const legsOf = (sent: unknown): Node[] =>
  (Array.isArray(sent) ? sent : []).map(({ DD_TYPE_TRANSPORT, WAYBILL_CODE, percent }: Row) => ({
    ...(kinds[DD_TYPE_TRANSPORT] ?? { text: DD_TYPE_TRANSPORT ?? '' }),
    share: shareOf(percent),
    code: WAYBILL_CODE ?? '',
  }))

/** A waybill's milestones; `at` is the state that reaches each. Cancelled and returned waybills have reached none. */
export function journeyOf({ WAYBILL_STATE, WAYBILL_DATE, UNLOAD_ADATE }: Row) {
  const state = Number(WAYBILL_STATE) || 0
  const reached = [9, 10, 12, 13].includes(state) ? 0 : state
  return [
    { text: '已发运', at: 3, time: reached > 3 ? WAYBILL_DATE : '' },
    { text: '运输中', at: 4 },
    { text: '已到达', at: 5 },
    { text: '已卸货', at: 11, time: reached > 10 ? UNLOAD_ADATE : '' },
  ].map(({ text, at, time = '' }) => ({ text, time, done: at <= reached }))
}

/**
 * Provinces, cities and districts come from the order's deliveries, the port of arrival from the order itself. A waybill doesn't say to
 * which delivery it belongs, so they are known only if all of them have the same.
 */
export function waybillLines(order: Row, deliveries: Row[]): Line[] {
  const regionLine = (label: string, end: string): Line => {
    const [region, ...others] = new Set(deliveries.map(joined(`${end}_PROVINCE`, `${end}_CITY`, `${end}_JURISDICTION`)))
    return { label, value: () => region, when: () => region && !others.length }
  }
  return [
    { label: '品名', value: 'PARTSNAME_NAME' },
    { label: '承运单位', value: 'ORG_NAME' },
    { label: '装货方式', value: 'DD_TYPE_LOADING' },
    { label: '发运类型', value: 'DD_TYPE_STARTAREA_NAME' },
    regionLine('发运地址', 'STARTAREA'),
    { label: '发运港口', value: 'STARTAREA_PORT_NAME' },
    { label: '发运站点', value: 'STARTAREA_SITE_NAME' },
    ...[
      { label: '详细地址', value: 'STARTAREA_ADDR' },
      { label: '收货类型', value: 'DD_TYPE_DESTINAREA_NAME' },
      regionLine('收货地址', 'DESTINAREA'),
      { label: '收货港口', value: () => order.DESTINAREA_PORT_NAME },
      { label: '收货站点', value: 'DESTINAREA_SITE_NAME' },
      { label: '详细地址', value: 'DESTINAREA_ADDR' },
      { label: '运单日期', value: 'WAYBILL_DATE', as: formatTimeYMD },
      { label: '运单号', value: 'WAYBILL_BILLCODE' },
      { label: '运单状态', value: 'WAYBILL_STATE_NAME' },
      { label: '车号', value: 'DATAS_CARNUM' },
      { label: '船号', value: 'DATAS_SHIPNUM' },
      { label: '预计发运量', value: 'CONSIGN_EWEIGHT', as: quantity },
      { label: '实际发运量', value: 'CONSIGN_AWEIGHT', as: quantity },
      { label: '实际发运时间', value: 'CONSIGN_ADATE', as: formatTimeYMD },
      { label: '卸货量', value: 'UNLOAD_WEIGHT', as: quantity },
      { label: '实际卸货时间', value: 'UNLOAD_ADATE', as: formatTimeYMD },
      { label: '损溢量', value: 'LOSS_WEIGHT', as: quantity },
    ].map(line => ({ ...line, folded: true })),
  ]
}

export const portWorkLines: Line[] = [
  { label: '品名', value: 'PARTSNAME_NAME' },
  { label: '作业港口', value: 'OPERATE_SHIPPORT_NAME' },
  { label: '装货方式', value: 'DD_TYPE_LOADING' },
  { label: '计划日期', value: 'PLAN_DATE' },
  { label: '计划作业号', value: 'PLAN_BILLCODE' },
  { label: '计划状态', value: 'PLAN_STATE_NAME' },
  { label: '作业方式', value: 'DD_TYPE_OPERATE' },
  { label: '计划作业量', value: 'PLAN_WEIGHT', as: quantity },
  { label: '计划作业件数', value: 'PLAN_PIECENUM', folded: true },
  { label: '完成量', value: 'COMPLETE_WEIGHT', as: quantity, folded: true },
  { label: '完工时间', value: 'COMPLETE_DATE', folded: true },
  { label: '车船名', value: 'DATAS_CARNUM', folded: true },
]
