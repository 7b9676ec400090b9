/*
 * Checks a quotation from its first values to what is sent, and the phases of an inquiry. Each
 * line is opened from the buyer's data and any earlier quotation, then reduced to the server's
 * fields.
 */
import { expect, test } from 'vitest'
import { follow, opened, phaseAt, quotationOf, type Typed } from './quotation'

// 0.67 × 1.5 is exactly 1.005 and must round up to 1.01. An empty price counts as zero, whereas a
// missing or zero quantity leaves the price empty instead of dividing by it.
test.each<[typed: Typed, text: string, weight: unknown, follows: string]>([
  ['GOODS_INPRICE', '12.34', 3, '37.02'],
  ['GOODS_INPRICE', '0.67', '1.5', '1.01'],
  ['GOODS_INPRICE', '', 3, '0.00'],
  ['GOODS_INPRICE', '12.34', undefined, '0.00'],
  ['GOODS_INMONEY', '100', 3, '33.33'],
  ['GOODS_INMONEY', '0.01', 1900, '0.00'],
  ['GOODS_INMONEY', '100', 0, ''],
  ['GOODS_INMONEY', '100', undefined, ''],
])('%s %s for a quantity of %s: %s', (typed, text, GOODS_WEIGHT, follows) => {
  const line = { GOODS_WEIGHT, GOODS_INPRICE: 'x', GOODS_INMONEY: 'x', [typed]: text }
  follow(line, typed)
  expect(line[typed === 'GOODS_INPRICE' ? 'GOODS_INMONEY' : 'GOODS_INPRICE']).toBe(follows)
})

const line = { PRICE_INQUIRY_BILLBATCH: 'X-1', PRODUCTAREA_NAME: '山西大同', GOODS_WEIGHT: 10, GOODS_INPRICE: 700 }
const before = {
  ...{ QUOTATION_GOODS_INPRICE: 690, QUOTATION_GOODS_INMONEY: 6900 },
  ...{ QUOTATION_GOODS_TAXRATE: 0.13, QUOTATION_PRODUCTAREA_NAME: '陕西榆林' },
}
// A fixed or open type starts from the buyer's 700, hence 700 × 10 = 7000.00, even if 690 was
// quoted earlier. The other types take the earlier amounts or stay empty.
test.each([
  ['按单价', {}, ['', ''], ''],
  ['按金额', before, [690, 6900], '陕西榆林'],
  ['按固定价', before, [700, '7000.00'], '陕西榆林'],
  ['面议', {}, [700, '7000.00'], ''],
])('a line quoted %s after %o', (QUOTATION_TYPE, earlier, amounts, origin) => {
  const inquiry = { QUOTATION_TYPE, PRICE_INQUIRY_BILLCODE: 'X' }
  const detailList = [opened(inquiry, { ...line, ...earlier })]
  // The round trip through JSON drops undefined fields, so the comparison sees the serialized
  // form.
  const sent = JSON.parse(JSON.stringify(quotationOf({ ...inquiry, detailList }, 5)))
  expect(sent.mainData).toEqual({ PRICE_INQUIRY_BILLCODE: 'X', QUOTATION_DATE: 5 })
  expect(sent.detailList).toEqual([
    {
      ...{ PRICE_INQUIRY_BILLBATCH: 'X-1', GOODS_WEIGHT: 10, PRODUCTAREA_NAME: origin },
      ...{ GOODS_INPRICE: amounts[0], GOODS_INMONEY: amounts[1], GOODS_TAXRATE: origin && 0.13 },
    },
  ])
})

// The start belongs to the open phase and the end doesn't. Missing dates become NaN, which fails
// both comparisons and gives no phase.
test('an inquiry waits, opens and closes', () => {
  const inquiry = { DATA_PROMOTER_DATE: '2026-01-05 09:00:00', PR_DEN_DATE: '2026-01-05 10:30:00' }
  const phases = ['08:59:59', '09:00:00', '10:29:59', '10:30:00'].map(time => phaseAt(new Date(`2026-01-05T${time}`).getTime(), inquiry))
  expect(phases.map(phase => phase?.open)).toEqual([false, true, true, undefined])
  expect(phaseAt(0, {})).toBeUndefined()
})
