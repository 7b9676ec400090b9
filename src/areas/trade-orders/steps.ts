/** How far an order has come: its steps, each with the share that is done. */
import { accAdd, listOf, precise } from '@/format'
import type { Row } from '@/ui'

export type Side = 'buyer' | 'seller'

/** A step's name, the order's list of bills for it, the field to sum over them, and the order's field with the total. */
type Step = [text: string, list: string, part: string, whole: 'DATA_INMONEY' | 'GOODS_WEIGHT']

const settled: Step = ['结算', 'SETTLEMENT_DETAIL_LIST', 'GOODS_WEIGHT', 'GOODS_WEIGHT']
const invoiced: Step = ['开票', 'invoices', 'GOODS_INMONEY', 'DATA_INMONEY']
const steps: Record<Side, { money: Step; goods: Step[] }> = {
  buyer: {
    money: ['付款', 'PAYMENT_LIST', 'GATHERING_USE_DETAIL_MONEY', 'DATA_INMONEY'],
    goods: [['发货', 'DELIVERY_LIST', 'GOODS_WEIGHT', 'GOODS_WEIGHT']],
  },
  seller: {
    money: ['收款', 'RECEIVE_MONEY_LIST', 'BANKROLL_DETAIL_OKMONEY', 'DATA_INMONEY'],
    goods: [
      ['发货', 'BUS_LIST', 'GOODS_WEIGHT', 'GOODS_WEIGHT'],
      ['到货', 'ENTER_LIST', 'GOODS_WEIGHT', 'GOODS_WEIGHT'],
    ],
  },
}

/** The completed fraction, at most 1. If the order has no total, any progress counts as complete. */
function shareOf(parts: unknown[], whole: unknown) {
  const sum = accAdd(...parts)
  return Number(whole) ? Math.min(1, precise(sum, whole, '/', 4)) : Number(sum > 0)
}

export function orderSteps(order: Row, side: Side) {
  const { money, goods } = steps[side]
  const inTurn = order.DD_TYPE_DELIVERY_NAME === '先货后款' ? [...goods, money] : [money, ...goods]
  return [
    { text: '订单', share: 1 },
    { text: '合同', share: order.contractInfo ? 1 : 0 },
    ...[...inTurn, settled, invoiced].map(([text, list, part, whole]) => ({
      text,
      share: shareOf(
        listOf(order[list]).map(row => row[part]),
        order[whole],
      ),
    })),
  ]
}
