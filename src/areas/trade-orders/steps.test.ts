/*
 * Checks the steps of an order for both sides: their sequence, their shares, and what happens
 * without lists or totals.
 */
import { expect, test } from 'vitest'
import { orderSteps, type Side } from './steps'

/**
 * The defaults come first, so a case can override them. Shares become percentages with up to two
 * decimals: 10 of 30 reads 33.33.
 */
const written = (order: object, side: Side = 'buyer') =>
  orderSteps({ DATA_INMONEY: 1000, GOODS_WEIGHT: '30', ...order }, side)
    .map(({ text, share }) => text + Math.round(share * 10000) / 100)
    .join(' ')

// Payments of 250.10 and 249.9 make half of 1000, and the empty third row adds nothing. Settling
// 31 of 30 is capped at 100. Without a total, a receipt of 5 already counts as complete.
test.each<[string, object, Side, string]>([
  ['nothing yet', {}, 'buyer', '订单100 合同0 付款0 发货0 结算0 开票0'],
  ['no lists', { PAYMENT_LIST: '', DELIVERY_LIST: {}, contractInfo: null }, 'buyer', '订单100 合同0 付款0 发货0 结算0 开票0'],
  [
    'shares of money and of goods',
    {
      contractInfo: {},
      PAYMENT_LIST: [{ GATHERING_USE_DETAIL_MONEY: '250.10' }, { GATHERING_USE_DETAIL_MONEY: 249.9 }, {}],
      DELIVERY_LIST: [{ GOODS_WEIGHT: 10 }],
      SETTLEMENT_DETAIL_LIST: [{ GOODS_WEIGHT: 31 }],
      invoices: [{ GOODS_INMONEY: 999.999 }],
    },
    'buyer',
    '订单100 合同100 付款50 发货33.33 结算100 开票100',
  ],
  ['goods first', { DD_TYPE_DELIVERY_NAME: '先货后款' }, 'buyer', '订单100 合同0 发货0 付款0 结算0 开票0'],
  ['goods first', { DD_TYPE_DELIVERY_NAME: '先货后款' }, 'seller', '订单100 合同0 发货0 到货0 收款0 结算0 开票0'],
  [
    'an order without amount and quantity',
    { DATA_INMONEY: 0, GOODS_WEIGHT: undefined, RECEIVE_MONEY_LIST: [{ BANKROLL_DETAIL_OKMONEY: 5 }], BUS_LIST: [{}] },
    'seller',
    '订单100 合同0 收款100 发货0 到货0 结算0 开票0',
  ],
])('%s: %o for the %s', (_, order, side, steps) => {
  expect(written(order, side)).toBe(steps)
})
