/*
 * Checks how a listing's side is told, which quantities an order may have, and when too little is
 * left for any order.
 */
import { expect, test } from 'vitest'
import { isShort, quantityFault, sideOf } from './listing'

test('the side of a listing', () => {
  // Numbers and strings are mixed on purpose: sideOf joins both codes into one text, so '2' and 2
  // are alike.
  const sides = [
    [1, 2],
    ['2', '1'],
    [1, 1],
    [2, 2],
    [3, 1],
    [undefined, undefined],
  ].map(([HANG_TYPE, DATA_SOURCE]) => sideOf({ HANG_TYPE, DATA_SOURCE }))
  expect(sides).toEqual(['buying', 'buying', 'supplying', 'supplying', undefined, undefined])
})

const listing = { SATRT_ORDER_WEIGHT: 5, HANG_WEIGHT: '30' }
// A number after the message is the corrected quantity; without one, none is offered. The number 0
// counts as empty, while '0.00' gets as far as the check for zero.
test.each([
  ['buying', 5, listing, undefined],
  ['buying', '', listing, '采购量不能为空'],
  ['buying', '-3', {}, '采购量不能为空 0.000001'],
  ['buying', '三吨', {}, '采购量不能为空 0.000001'],
  ['buying', 4.999, listing, '采购量不得小于起售量 5'],
  ['buying', '30.000001', listing, '采购量不得大于余量 30'],
  ['buying', 9999, {}, undefined],
  ['supplying', 0, listing, '供货量不能为空'],
  ['supplying', '0.00', listing, '供货量不可为0 5'],
  ['supplying', '0.00', {}, '供货量不可为0 0.000001'],
  ['supplying', 2, listing, '供货量不得小于起供量 5'],
  ['supplying', 40, { SATRT_ORDER_WEIGHT: 50, HANG_WEIGHT: 30 }, '供货量不得大于求购量 30'],
] as const)('%s %s of %o: %s', (side, typed, listed, told) => {
  const fault = quantityFault(side, typed, listed)
  expect(fault && [fault.message, fault.instead].filter(part => part !== undefined).join(' ')).toBe(told)
})

// Without a minimum the smallest order is 0.000001, so 0 left is short and 0.5 isn't. An empty
// remainder counts as unknown, not as 0.
test.each([
  [{ HANG_WEIGHT: 9, SATRT_ORDER_WEIGHT: '10' }, true],
  [{ HANG_WEIGHT: '10', SATRT_ORDER_WEIGHT: 10 }, false],
  [{ HANG_WEIGHT: 0, SATRT_ORDER_WEIGHT: '' }, true],
  [{ HANG_WEIGHT: 0.5 }, false],
  [{ SATRT_ORDER_WEIGHT: 10 }, false],
  [{ HANG_WEIGHT: '', SATRT_ORDER_WEIGHT: 10 }, false],
])('whether %o has too little left for any order: %s', (listing, short) => expect(isShort(listing)).toBe(short))
