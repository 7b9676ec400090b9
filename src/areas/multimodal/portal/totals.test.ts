/*
 * Checks the figures as shown, including the grouping of thousands and the zeros for totals that
 * are absent.
 */
import { expect, test } from 'vitest'
import { figuresOf } from './totals'

// Goods: 12,345,678 / 1,000,000 is 12.3…, cut to 12, times 100 gives 1,200.
test.each([
  [{ totalGoodsQuantity: 12_345_678, totalBoxQuantity: '123499', totalShip: 1286, totalVehicle: 7 }, '1,200+ 123,400+ 1,286 7'],
  [{ totalGoodsQuantity: 999_999, totalBoxQuantity: 99 }, '0+ 0+ 0 0'],
])('goods and boxes are rounded down to whole hundreds: %o', (totals, figures) => {
  expect(figuresOf(totals).map(({ figure }) => figure)).toEqual(figures.split(' '))
})
