/** How far the orders have come that make up a whole order. */
import { is, isNull } from '@/checks'
import { exact, listOf } from '@/format'
import { type Row } from '@/ui'

/** Steps as StepBar draws them, a row for each order. */
export interface Group {
  name?: string
  rows: { text: string; share: number }[][]
}

/** Only state 2 is done. A step in progress is clamped to just inside 0–100 %, so that StepBar always draws its ring. */
function shareOf({ state, value }: Row) {
  if (is(state, 2)) return 1
  if (is(state, 0)) return 0
  const share = Math.round(Number(exact(value))) / 100
  return Math.min(0.999, Math.max(0.001, share))
}
const stepsOf = ({ nodeList }: Row) => listOf(nodeList).map(node => ({ text: node.name ?? '', share: shareOf(node) }))

export function progressOf(data?: Row): Group[] {
  const { purOrder, saleOrder, logiOrder, shipOrder, hasSingleBill, logiTotalState } = data ?? {}
  const normal: Row[][] = [[purOrder], [saleOrder], logiOrder?.normalList, shipOrder?.normalList]
  const groups: Group[] = normal
    .map(orders => ({
      rows: listOf(orders)
        .filter(order => !isNull(order))
        .map(stepsOf),
    }))
    .filter(({ rows }) => rows.length)
  if (!hasSingleBill || !is(logiTotalState, 1)) return groups

  // A single-bill (一单制) logistics order is shown as its child orders, if it has any.
  const carried: Row[] = listOf(logiOrder?.singleBillList).flatMap((order: Row) =>
    order.childOrderList?.length ? order.childOrderList : [order],
  )
  const rows = [...carried, ...listOf(shipOrder?.singleBillList)].map(stepsOf)
  return rows.length ? [...groups, { name: '物流一单制订单', rows }] : groups
}
