/*
 * Follows an inquiry through its form without a page: `blank` and `opened` build the form's value,
 * `saved` turns it into what is sent, `minutesOpen` derives the period, and `problem` reads
 * `checks` for the first message. The expected values therefore fix both the shape of the request
 * and the order in which faults are reported.
 */
import { expect, test } from 'vitest'
import { problem } from '@/ui/form/fields'
import { blank, checks, minutesOpen, opened, saved } from './record'

const stored = { PRICE_INQUIRY_ID: '7', PRICE_INQUIRY_BILLCODE: 'XJ7', CONSIGNEE_PROVINCE: '山西省', CONSIGNEE_CITY: '大同市' }
const detailList = [{ PRICE_INQUIRY_BILLCODE: 'XJ7', PRICE_INQUIRY_DETAIL_ID: '71', GOODS_WEIGHT: 5 }]

test('a copy becomes an inquiry of its own', () => {
  const inquiry = { ...blank(), ...opened(stored), detailList }
  // `stored` has no third region field, so ADDRESS joins the two that it has. `toMatchObject`
  // ignores the other keys that `blank` adds.
  expect(saved(inquiry, 0)).toMatchObject({ main: { ...stored, ADDRESS: '山西省大同市', STATUS: 0, COPYS: '' }, detailList })
  const copy = saved(inquiry, 1, true)
  expect(copy.main).toMatchObject({ PRICE_INQUIRY_ID: '', PRICE_INQUIRY_BILLCODE: '', STATUS: 1, COPYS: 1 })
  expect(copy.detailList).toEqual([{ PRICE_INQUIRY_BILLCODE: '', PRICE_INQUIRY_DETAIL_ID: '', GOODS_WEIGHT: 5 }])
  expect(copy.main).not.toHaveProperty('detailList')
})

// The second line has no price, and `saved` returns such a line as it is instead of adding an
// empty one.
test('only an inquiry at a fixed price names its price', () => {
  const lines = [{ GOODS_INPRICE: '820.5' }, { GOODS_WEIGHT: 5 }]
  const sent = (QUOTATION_TYPE: string) => saved({ ...blank(), QUOTATION_TYPE, detailList: lines }, 0).detailList
  expect(sent('按固定价')).toEqual(lines)
  expect(sent('按单价')).toEqual([{ GOODS_INPRICE: '' }, { GOODS_WEIGHT: 5 }])
})

// The first period lasts 90 minutes and 59 seconds, and the seconds are cut off, not rounded.
// Equal times give an empty value, not 0.
test.each([
  ['2026-01-05 09:00:00', '2026-01-05 10:30:59', 90],
  ['2026-01-05 09:00:00', '2026-01-05 09:00:00', ''],
  ['2026-01-05 09:00:00', '', ''],
])('from %s to %s: %s minutes', (DATA_PROMOTER_DATE, PR_DEN_DATE, minutes) => {
  expect(minutesOpen({ DATA_PROMOTER_DATE, PR_DEN_DATE })).toBe(minutes)
})

test('the goods are checked before the times', () => {
  // With 'x' in every key, a case can fail only through the fields that it sets itself.
  const filled = Object.fromEntries(Object.keys(blank()).map(key => [key, 'x']))
  const line = { GOODS_WEIGHT: '5', PARTSNAME_WEIGHTUNIT: '吨', GOODS_METERING: '检斤' }
  const times = (start: string, end: string) => ({ DATA_PROMOTER_DATE: start, PR_DEN_DATE: end, detailList: [line] })
  const fixed = { ...times('2099-01-01', '2099-01-02'), QUOTATION_TYPE: '按固定价' }
  // Weights such as '1,500' become NaN, which is not above zero, so they fail like an empty one.
  // The case with reversed times and no metering must report the metering. Equal start and end
  // times pass, since only a later start is refused.
  const found = [
    { detailList: [] },
    ...['', '0.00', '-1', '1,500', '约5'].map(GOODS_WEIGHT => ({ detailList: [{ ...line, GOODS_WEIGHT }] })),
    { ...times('2099-01-02', '2099-01-01'), detailList: [{ ...line, GOODS_METERING: '' }] },
    times('2099-01-02', '2099-01-01'),
    times('2020-01-01 00:00:00', '2099-01-01'),
    times('2099-01-01', '2099-01-01'),
    ...['', '0.00', '820.5'].map(GOODS_INPRICE => ({ ...fixed, detailList: [{ ...line, GOODS_INPRICE }] })),
  ].map(given => problem({ ...filled, ADDRESS: 'x', ...given }, checks)?.message)
  expect(found).toEqual([
    '请新增商品信息',
    ...Array(5).fill('请输入重量'),
    '请选择计量方式',
    '开始时间不得大于结束时间',
    '开始时间不得小于当前时间',
    undefined,
    '请输入单价',
    '请输入单价',
    undefined,
  ])
})
