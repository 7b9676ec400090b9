/*
 * Checks the functions that carry an order from its query and route to a price. `newOrder` makes
 * the blank form, `fromRoute` yields the values laid over it, `keepsRoute` later compares the two,
 * and `estimate` multiplies a price by a quantity. The last test runs a quantity field through
 * `firstFault`. Cases spread the fixtures into new objects, so no test depends on another.
 */
import { expect, test } from 'vitest'
import { boxTypes } from '../choices'
import { firstFault, mustBeFilled } from '../entries'
import { quantityField } from './booking'
import { estimate, fromRoute, keepsRoute, newOrder } from './order'

const priced = [
  { name: '20GP', price: '3000.1' },
  { name: '40GP', price: '3000.1' },
]
/**
 * Holds figures for both kinds of business, so a wrong pick shows: boxes give 2 × 3000.1 = 6000.2,
 * tons would give 44 × 12.5 = 550. The old ESTIMATED_AMOUNT of 7 must never come back as a result.
 */
const boxed = {
  BUSINESS_TYPE: '集装箱业务',
  CONTAINER_TYPE: '20GP',
  GOODS_WEIGHT: '44',
  CONTAINER_QUANTITY: '2',
  ESTIMATED_AMOUNT: 7,
  PRICE: 12.5,
}

// `toBe` demands the exact figure, where plain 0.1 * 3 gives 0.30000000000000004. A price of 0
// counts as no price, so the result is '' and not 0.
test.each([
  ['bulk goods, exactly', { BUSINESS_TYPE: '散货业务', PRICE: 0.1, GOODS_WEIGHT: '3' }, priced, 0.3],
  ['bulk goods without a quantity', { BUSINESS_TYPE: '散货业务', PRICE: 12.5, GOODS_WEIGHT: '' }, priced, ''],
  ['bulk goods in pieces', { BUSINESS_TYPE: '散货业务', PRICE: 12.5, GOODS_WEIGHT: '3', PARTSNAME_NUMUNIT: '件' }, priced, ''],
  ['boxes, by their number', { ...boxed, PARTSNAME_NUMUNIT: '件' }, priced, 6000.2],
  ['boxes without a number', { ...boxed, CONTAINER_QUANTITY: '' }, priced, ''],
  ['boxes of no type yet', { ...boxed, CONTAINER_TYPE: '' }, priced, ''],
  ['bulk goods on a route for boxes', { ...boxed, BUSINESS_TYPE: '散货业务', PRICE: 0 }, priced, ''],
  ['boxes without a price', { ...boxed, CONTAINER_TYPE: '40GP' }, boxTypes, ''],
])('the estimate of %s', (_, order, types, amount) => expect(estimate(order, types)).toBe(amount))

test('a route gives an order its two ends', () => {
  // CITY has no code on purpose: its place in DELIVERY must stay as '', or the district's code
  // would move up a level.
  const start = {
    ADDR_TYPE: 1,
    PROVINCE: '山西省',
    PROVINCE_CODE: '14',
    CITY: '太原市',
    JURISDINCTION: '小店区',
    JURISDINCTION_CODE: '1401',
    STREET: '坞城',
  }
  const route = Object.fromEntries(Object.entries(start).map(([key, value]) => [`STARTAREA_${key}`, value]))
  expect(fromRoute({ ...route, ROUTE_TYPE: 0, DESTINATION_ADDR_TYPE: '3', DESTINATION_SITE: 'S02' })).toMatchObject({
    ...{ BUSINESS_TYPE: '散货业务', PRICE: 0, RECEIPT_TYPE: '站点', RECEIPT_STATION_CODE: 'S02' },
    ...{ DISPATCH_TYPE: '地址', DELIVERY: ['14', '', '1401', ''], DELIVERY_STR: '山西省/太原市/小店区' },
    ...{ DELIVERY_JURISDICTION: '小店区', DELIVERY_JURISDICTION_CODE: '1401', DELIVERY_STREET: '坞城' },
  })
})

test('an order keeps its route until one of its ends lies elsewhere', () => {
  // The district's code is absent, so COMPLETE starts as ['14', '1401', '', '140101001'], and only
  // the first three are compared.
  const route = fromRoute({
    ...{ STARTAREA_ADDR_TYPE: 2, STARTAREA_PORT: 15, DESTINATION_ADDR_TYPE: 1 },
    ...{ DESTINATION_PROVINCE_CODE: '14', DESTINATION_CITY_CODE: '1401', DESTINATION_STREET_CODE: '140101001' },
  })
  const order = { ...newOrder({}), ...route, DISPATCH_PORT: '澄州港' }
  const keeps = (changes: object) => keepsRoute({ ...order, ...changes }, route)
  // The empty third code accepts any district, and '15' matches the route's number 15.
  expect(keeps({ DISPATCH_PORT_CODE: '15', COMPLETE: ['14', '1401', '140105'] })).toBe(true)
  expect(keeps({ DISPATCH_PORT_CODE: '16' })).toBe(false)
  expect(keeps({ DISPATCH_TYPE: '站点' })).toBe(false)
  expect(keeps({ COMPLETE: ['14', '1402', '140201'] })).toBe(false)
  // A route without codes demands nothing, so the order keeps it.
  expect(keepsRoute(order, {})).toBe(true)
})

test('an order takes from its query only what it names', () => {
  const order = newOrder({ jianshu: '12.345', BUSINESS_TYPE: '集装箱订舱', PRICE: 1, BILLTYPE_CODE: 'X', ROUTE_ID: '7' })
  expect(order).toMatchObject({ GOODS_WEIGHT: '12.345', BUSINESS_TYPE: '集装箱业务', PRICE: 0, BILLTYPE_CODE: 'BT1911' })
  expect(order).not.toHaveProperty('ROUTE_ID')
})

// The empty text fails as missing and "." fails the field's own test, yet both give the same
// message.
test.each([
  ['', '数量不能为空！'],
  ['.', '数量不能为空！'],
  ['0', undefined],
])('the quantity "%s"', (typed, message) =>
  expect(firstFault({ N: typed }, [quantityField('数量', 'N')], mustBeFilled)?.message).toBe(message),
)
