/*
 * Pins down the arithmetic of a contract line: the two prices, the tax rate and the weight go in,
 * and the other price, amounts and taxes come out. The calls work on plain rows, while `follow`
 * also remembers by row which price was typed last. The tests of `follow` therefore keep one row
 * object through a series of changes. The last table covers the text of a rate before it gets into
 * that arithmetic.
 */
import { expect, test } from 'vitest'
import type { Row } from '@/ui'
import { follow, fraction, fromGross, fromNet, isMistakenRate } from './tax'

const line = { GOODS_WEIGHT: 2, GOODS_TAXRATE: '0.09' }
/**
 * For 2 units at 100 with 9 % tax, the net price is 100 / 1.09 = 91.74311927, and the tax of one
 * unit is the 8.25688073 left over. VAT_MONEY is 200 × 0.08256881, rounded to 16.51.
 */
const amounts = { GOODS_INMONEY: 200, GOODS_EXMONEY: 183.49, GOODS_TAXMONEY: 8.25688073, PRICE_VAT: 8.25688073, VAT_MONEY: 16.51 }

test('either price gives the other and the same amounts', () => {
  expect(fromGross({ ...line, GOODS_INPRICE: '100' })).toEqual({ GOODS_EXPRICE: 91.74311927, ...amounts })
  expect(fromNet({ ...line, GOODS_EXPRICE: '91.74311927' })).toEqual({ GOODS_INPRICE: 100, ...amounts })
})

// In binary, 1.005 is slightly less than 1.005, so plain rounding to cents would give 1 instead of
// 1.01.
test('half a cent goes up, also where binary numbers lie just below it', () => {
  expect(fromGross({ GOODS_WEIGHT: 1, GOODS_TAXRATE: 0, GOODS_INPRICE: '1.005' }).GOODS_INMONEY).toBe(1.01)
})

test.each(['', undefined, '.', '-', '1x2', '1,000', 'Infinity'])('a price of %j counts as 0', typed => {
  // Six zeros are the derived price and the five amounts.
  for (const figures of [fromGross({ ...line, GOODS_INPRICE: typed }), fromNet({ ...line, GOODS_EXPRICE: typed })])
    expect(Object.values(figures)).toEqual([0, 0, 0, 0, 0, 0])
})

// "9%" counts as rate 0 here because only `fraction` understands the percent sign. A rate of -1
// makes the divisor 1 + rate zero, and the net price must then be 0 rather than infinite.
test.each([
  ['no rate', { GOODS_TAXRATE: '9%' }, { GOODS_EXPRICE: 100, GOODS_INMONEY: 200, VAT_MONEY: 0 }],
  ['no weight', { GOODS_WEIGHT: undefined }, { GOODS_EXPRICE: 91.74311927, GOODS_INMONEY: 0, VAT_MONEY: 0 }],
  ['a rate that leaves nothing to divide by', { GOODS_TAXRATE: '-1' }, { GOODS_EXPRICE: 0, GOODS_INMONEY: 200 }],
])('a line with %s still has figures', (_, odd, figures) => {
  expect(fromGross({ ...line, GOODS_INPRICE: '100', ...odd })).toMatchObject(figures)
})

test('a new rate changes what was worked out, not the price that was typed', () => {
  const typed: Row = { ...line, GOODS_INPRICE: '100' }
  follow.gross(typed)
  // `Object.assign` returns the same row, which matters because `follow` recognises a row by
  // identity. A copy would lose the memory of which price was typed.
  follow.rate(Object.assign(typed, { GOODS_TAXRATE: '0.06' }))
  expect(typed).toMatchObject({ GOODS_INPRICE: '100', GOODS_EXPRICE: 94.33962264, GOODS_EXMONEY: 188.68, VAT_MONEY: 11.32 })

  follow.net(Object.assign(typed, { GOODS_EXPRICE: '100' }))
  follow.rate(Object.assign(typed, { GOODS_TAXRATE: '0.13' }))
  expect(typed).toMatchObject({ GOODS_EXPRICE: '100', GOODS_INPRICE: 113, GOODS_INMONEY: 226, VAT_MONEY: 26 })

  // Without a price, a new rate must write nothing, or the line would fill up with zeros.
  const unpriced = { ...line }
  follow.rate(unpriced)
  expect(unpriced).toEqual(line)
})

test.each([undefined, '', 0])('a typed rate keeps a stored price without tax, beside one with tax of %j', GOODS_INPRICE => {
  const stored: Row = { GOODS_WEIGHT: 2, GOODS_INPRICE, GOODS_EXPRICE: 50 }
  // The rate arrives one keystroke at a time. At "0" the gross price becomes 50 and no longer
  // looks missing, so the row must already be marked as priced without tax. Otherwise 0.09 would
  // turn the stored 50 into 45.87.
  for (const GOODS_TAXRATE of ['0', '0.', '0.0', '0.09']) follow.rate(Object.assign(stored, { GOODS_TAXRATE }))
  expect(stored).toMatchObject({ GOODS_EXPRICE: 50, GOODS_INPRICE: 54.5, GOODS_EXMONEY: 100, GOODS_INMONEY: 109 })
})

test.each([
  ['6%', '0.06', false],
  ['６ ％', '0.06', false],
  ['0.5%', '0.005', false],
  ['0.09', '0.09', false],
  ['0', '0', false],
  ['%', '', false],
  ['6', '6', true],
  ['100%', '1', true],
  // A sign put behind the fraction that stood there.
  ['0.06%', '0.0006', true],
])('a rate typed as "%s" is %s', (typed, rate, isMistaken) => {
  // The fault check gets the text after `plain`, as a full-width "６ ％" has to be accepted too.
  expect(fraction.fault!(fraction.plain!(typed))).toBeUndefined()
  expect(fraction(typed)).toBe(rate)
  expect(isMistakenRate(rate)).toBe(isMistaken)
})
