/*
 * Checks the record that is sent to place an order, the deposit that is asked about, and the
 * comparison of two previews. Three previews, a purchase, a supply and one of warehouse receipts,
 * are built once by previewOf and shared; the tests spread them into new objects instead of
 * changing them.
 */
import { expect, test } from 'vitest'
import { costsTheSame, depositQuestion, orderRecord, previewOf } from './placing'

const rows = [
  { GOODS_BILLCODE: 'G1', GOODS_WEIGHT: 7, MID: '11' },
  { GOODS_BILLCODE: 'G2', GOODS_WEIGHT: 9, MID: '12' },
]
const buying = previewOf({ HANG_TYPE: 1, DATA_SOURCE: 2, goodsList: rows, sum: { TOTAL_MONEY: 300 } })
const supplying = previewOf({ HANG_TYPE: 2, DATA_SOURCE: 2, goodsList: rows })
const receipts = previewOf({ HANG_TYPE: 1, DATA_SOURCE: 2, goodsList: rows.map(row => ({ ...row, HANG_SOURCE: '1', HANG_AMOUT: '0.1' })) })
/**
 * Transport and port handling are set although nothing is wanted, which shows that they are sent
 * only when `wanted` is '1'.
 */
const none = { wanted: '0', logistics: 1, port: 1, remark: '急' }
const route = { DD_TYPE_DESTINATIONSTR: '澄州港' }

const common = {
  LOGISTICS_SERVICE_FALG: 1,
  BUSINESS_TYPE: 1,
  RMKINFO: '急',
  GOODS_INFOS: [
    { GOODS_BILLCODE: 'G1', AMOUNT: 7 },
    { GOODS_BILLCODE: 'G2', AMOUNT: 9 },
  ],
}
const plain = { ...common, IS_INCREMENT_SERVICE: 0, ORDER_TYPE: 'purchaseTo', ORDER_TRIAGE: 1, CONTACTS_ADDR: '澄州港', shoppingIds: [] }
/**
 * The order's remark is sent a second time, as LOG_REMARK, once services are taken.
 */
const served = { ...plain, IS_INCREMENT_SERVICE: 1, ARRIVE_DATE: '', LOG_REMARK: '急' }

// The address is emptied only when services are wanted without transport; an order with no
// services keeps it. A supply and a receipt ignore `wanted`, but a supply sends '' where a receipt
// sends 0.
test.each([
  ['a purchase', buying, 'GOODS', none, plain],
  ['one from the cart', buying, 'SHOPPING_CAR', none, { ...plain, ORDER_TYPE: 'shoppingCar', shoppingIds: ['11', '12'] }],
  ['one with services', buying, 'GOODS', { ...none, wanted: '1' }, { ...served, IS_LOGISTICS_SERVICE: 1, IS_PORT_OPERATION: 1 }],
  [
    'one without transport',
    buying,
    'GOODS',
    { ...none, wanted: '1', logistics: 0 },
    { ...served, CONTACTS_ADDR: '', IS_LOGISTICS_SERVICE: 0, IS_PORT_OPERATION: 1 },
  ],
  ['a supply', supplying, 'GOODS', { ...none, wanted: '1' }, { ...plain, IS_INCREMENT_SERVICE: '', ORDER_TRIAGE: 0 }],
  ['a warehouse receipt', receipts, 'GOODS', { ...none, wanted: '1' }, plain],
])('%s sends', (_, preview, orderType, services, record) => expect(orderRecord(preview, orderType, services, route)).toEqual(record))

test('warehouse receipts cost the sum of their amounts', () => expect(receipts.sum.TOTAL_MONEY).toBe(0.2))

/**
 * Without a DEPOSIT_DIRECTION of 1 no deposit is due, whatever DEPOSIT says.
 */
const free = { GOODS_INPRICE: 1000, GOODS_WEIGHT: 10, DEPOSIT: 5 }
const share = { GOODS_INPRICE: '100.1', GOODS_WEIGHT: 3, DEPOSIT_DIRECTION: 1, DEPOSIT_TYPE: 1, DEPOSIT: 5 }
const fixed = { DEPOSIT_DIRECTION: '1', DEPOSIT_TYPE: '2', DEPOSIT: 20000 }
// One share is 100.1 × 3 × 5% = 15.015, shown as 15.02. Two shares and the fixed sum make 30.03 +
// 20000 = 20,030.03; rounded one by one, the shares would give 30.04. A single fixed sum skips the
// formatting, hence 20000 without a comma.
test.each([
  ['a share', [share], '15.02元'],
  ['a fixed sum, as sent', [fixed], '20000元'],
  ['a fixed sum of nothing', [{ ...fixed, DEPOSIT: undefined }], '0.00元'],
  ['none', [free, { ...share, DEPOSIT_DIRECTION: 2 }], undefined],
  ['one on the second goods only', [free, share], '15.02元'],
  ['one on each, which are rounded together', [share, share, fixed], '20,030.03元'],
  ["a share of a receipt's amount", [{ ...share, HANG_SOURCE: 1, HANG_AMOUT: 38000 }], '1,900.00元'],
])('a deposit: %s', (_, goodsList, amount) => {
  expect(depositQuestion({ ...buying, goodsList })).toBe(amount && `本订单将自动缴纳保证金${amount}，是否提交订单？`)
})

// Both previews have the same total of 300, so only the price beside each goods code can reveal
// the exchange. Those pairs are sorted before they are compared, which makes the reversed list
// equal.
test('a preview costs the same in any order of its lines, but not with their prices exchanged', () => {
  const priced = (...prices: number[]) => rows.map((row, at) => ({ ...row, GOODS_INPRICE: prices[at] }))
  const seen = { ...buying, goodsList: priced(800, 900) }
  expect(costsTheSame(seen, { ...buying, goodsList: priced(800, 900).reverse() })).toBe(true)
  expect(costsTheSame(seen, { ...buying, goodsList: priced(900, 800) })).toBe(false)
})
