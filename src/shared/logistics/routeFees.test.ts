/*
 * Checks that a route yields its single line price, and a port offer one price per band of days.
 */
import { expect, test } from 'vitest'
import { feesOf } from './routeFees'

const band = (FEE_FAVNUMMIN: unknown, FEE_FAVNUMMAX: unknown, EXTERNAL_PRICE: unknown) => ({ FEE_FAVNUMMIN, FEE_FAVNUMMAX, EXTERNAL_PRICE })

// Days are left blank for a lone band, even one with limits 1 and 7; a null upper limit reads as
// open-ended.
test.each([
  ['a route has one price', { LINE_PRICE: '1234.565' }, false, [['', '1,234.57']]],
  ['a fee alone holds for any time', { DOTPRICE_BILLCODE_LIST: [band(1, 7, 2.5)] }, true, [['', '2.50']]],
  [
    'several fees follow the days',
    { DOTPRICE_BILLCODE_LIST: [band(1, 3, 1), band(4, 7, 2), band(8, null, 3)] },
    true,
    [
      ['1-3天(含3天)', '1.00'],
      ['4-7天(含7天)', '2.00'],
      ['8天以上', '3.00'],
    ],
  ],
  ['an offer may come without fees', { DOTPRICE_BILLCODE_LIST: null }, true, []],
])('%s', (_, offer, port, fees) => expect(feesOf(offer, port).map(({ days, price }) => [days, price])).toEqual(fees))
