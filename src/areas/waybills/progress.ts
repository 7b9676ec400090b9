/** How far a waybill and a logistics order have come. Each stage is judged by itself, not by those before it. */
import { listOf, type Row } from '@/format'

/** The state from which a stage counts as reached. */
const STAGES = { 待提货: 2, 待发运: 3, 运输中: 4, 已到达: 5, 卸货中: 6, 完成: 8, 已卸货: 11, 已签收: 14 }
export const stagesOf = (state: unknown) => Object.entries(STAGES).map(([text, from]) => ({ text, done: Number(state) >= from }))

const LISTS = {
  发运: 'fylogisticWaybillList',
  运抵: 'ydlogisticWaybillList',
  结算: 'checkBillList',
  开票: 'checkBillDetailList',
  支付: 'paymentList',
}
export type ListedStep = keyof typeof LISTS
export const recordsOf = (tracking: Row, step: ListedStep) => listOf(tracking[LISTS[step]])

export const stepsOf = (tracking: Row) => [
  { text: '订单', share: 1 },
  { text: '合同', share: tracking.logisContract?.CONTRACT_BILLCODE ? 1 : 0 },
  ...Object.entries(LISTS).map(([text, key]) => ({ text, share: listOf(tracking[key]).length ? 1 : 0 })),
]
