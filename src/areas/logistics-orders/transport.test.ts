/** What the three forms of a transport work out by themselves. */
import { expect, test, vi } from 'vitest'
import { problem, type Field, type Of, type Row } from '@/ui'
import { comparisons, countDays, sections as comparisonSections } from './comparisons/comparison'
import { useEnds } from './orders/orderForm'
import { followTerms, sections, sources, withOwnRegions } from './sources/source'

vi.mock('@/phone/messages')

// The columns are the way the terms came, the terms, the types before and after, and the starred
// labels. 港到站 is no known term, so both types stay; 别的 is no known type, so the destination keeps
// its initial address stars.
test.each([
  ['chosen', '门到港', '港口 别的', '地址 港口', '发运地址 发运详细地址 收货港口'],
  ['chosen', '站到站', '港口 别的', '站点 站点', '发运站点 收货站点'],
  ['chosen', '港到站', '港口 别的', '港口 别的', '发运港口 收货地址 收货详细地址'],
  ['stored', '门到港', '站点 港口', '站点 港口', '发运站点 收货港口'],
  ['stored', '站到门', '港口 ', '港口 地址', '发运港口 收货地址 收货详细地址'],
])("an order's %s terms %s turn the types %j into %j, with stars at %s", (how, BUSINESS_TERMS_STR, before, types, stars) => {
  const ends = useEnds()
  // Splitting '港口 ' at the space gives '港口' and '', which makes the second type empty, not
  // undefined.
  const [DISPATCH_TYPE, RECEIPT_TYPE] = before.split(' ')
  const order = { BUSINESS_TERMS_STR, DISPATCH_TYPE, RECEIPT_TYPE }
  ends.followTerms(order, { stored: how === 'stored' })
  // Leaves out fields whose star is fixed and asks the others. A field of an end with no `must` at
  // all would make this call throw.
  const starred = [...ends.fields('DISPATCH'), ...ends.fields('RECEIPT')].filter(({ must }) => must !== true && (must as Of)(order))
  expect([`${order.DISPATCH_TYPE} ${order.RECEIPT_TYPE}`, starred.map(({ label }) => label).join(' ')]).toEqual([types, stars])
})

test("a source's stored terms fill an empty type alone, and keep an address that has no region", () => {
  const source: Row = {
    ...{ BUSINESS_TERMS: '门到站', DISPATCH_TYPE: '港口', RECEIPT_TYPE: '' },
    ...{ DELIVERY_ADRESS: '北岭矿区', COMPLETE_PROVINCE: '广东省', COMPLETE_CITY: '东莞市' },
  }
  // The origin stays 港口 although the terms say 门. Its region is empty, so the stored address
  // survives, while the destination's is joined from 广东省 and 东莞市.
  followTerms(source, { stored: true })
  expect(source).toMatchObject({
    ...{ DISPATCH_TYPE: '港口', RECEIPT_TYPE: '站点' },
    ...{ DELIVERY_ADRESS: '北岭矿区', COMPLETE_ADRESS: '广东省东莞市', COMPLETE_JURISDICTION: '' },
  })
})

test("of all a source's choices, that of the terms alone changes a type that is set", () => {
  const source: Row = { BUSINESS_TERMS: '门到港', DISPATCH_TYPE: '站点', RECEIPT_TYPE: '港口' }
  const choices = sections.flatMap(({ lines }) => lines as Field[]).filter(({ kind }) => kind === 'pick')
  // Each choice runs on its own copy, so one can't affect the next. 站点 contradicts the origin of
  // 门到港, so a choice that applied the terms would turn it into 地址 and be noticed.
  const changing = choices.filter(({ then }) => {
    const chosen = { ...source }
    then?.(chosen, { name: '' })
    return chosen.DISPATCH_TYPE !== '站点'
  })
  expect(changing.map(({ label }) => label)).toEqual(['业务条款'])
})

const town = { COMPLETE_PROVINCE: '浙江省', COMPLETE_PROVINCE_CODE: '33', COMPLETE_CITY: '海泰市', COMPLETE_ADRESS: '浙江省海泰市' }
/**
 * What is sent when the place differs from the stored one. COMPLETE_JURISDICTION is missing
 * because a key that the source lacks isn't added.
 */
const none = { COMPLETE_PROVINCE: '', COMPLETE_PROVINCE_CODE: '', COMPLETE_CITY: '', COMPLETE_ADRESS: '' }
const port = { RECEIPT_TYPE: '港口', RECEIPT_PORT: '海泰港', RECEIPT_PORT_CODE: 'P03' }

// The columns are what was stored, what the form changed, and the region expected to be sent.
// Where the stored port lacks its code, the names are compared instead. In the second case 温州市
// gives way to the stored 海泰市, since the end leads to the same port again.
test.each<[string, Row, Row, Row]>([
  ['the same port', port, {}, town],
  ['a port that was chosen again, after a station and a town', port, { RECEIPT_STATION: '榆林站', COMPLETE_CITY: '温州市' }, town],
  ['the same port, stored without its code', { ...port, RECEIPT_PORT_CODE: undefined }, port, town],
  ['another port', port, { RECEIPT_PORT: '临江港', RECEIPT_PORT_CODE: 'P02' }, none],
  ['a station in place of a port', port, { RECEIPT_TYPE: '站点', RECEIPT_STATION: '榆林站' }, none],
  ['a port in place of an address', { RECEIPT_TYPE: '地址' }, port, none],
  ['an address in place of a port', port, { RECEIPT_TYPE: '地址' }, town],
])('a source to %s is sent with a town that fits', (_, before, now, sent) => {
  const stored = { ...town, ...before }
  expect(withOwnRegions({ ...stored, ...now }, stored)).toEqual({ ...stored, ...now, ...sent })
})

// 36 hours are 1.5 days. 431 seconds round down to 0 and 432 seconds, 0.005 days, round up to
// 0.01. An end equal to the start clears both times, while an unreadable end clears just the days.
test.each([
  ['2026-01-02 21:00:00', 1.5, true],
  ['2026-01-01 09:07:11', 0, true],
  ['2026-01-01 09:07:12', 0.01, true],
  ['2026-01-01 09:00:00', undefined, false],
  ['某日', undefined, true],
])('a comparison that ends on %s is open for %s days', (END_TIME, days, kept) => {
  // Starts with 9 days, so that a case expecting undefined proves the old figure was removed.
  const comparison = { START_TIME: '2026-01-01 09:00:00', END_TIME, EFFECTIVE_DAYS: 9 }
  countDays(comparison)
  expect([comparison.EFFECTIVE_DAYS, !!comparison.START_TIME, !!comparison.END_TIME]).toEqual([days, kept, kept])
})

test('a new comparison is offered the days from today on, and a stored one, which may have begun, all days', () => {
  // Late in the evening of 31 January, local time: a date taken from UTC would already be 1
  // February in zones behind it.
  vi.useFakeTimers({ now: new Date(2026, 0, 31, 23) })
  const times = comparisonSections[0]!.lines.filter(({ label }) => /^(开始|结束)时间$/.test(label!)) as Field[]
  const offered = times.flatMap(({ days }) => [days!({}), days!({ COMPARE_BILLCODE: 'BJ1' })])
  // The real clock returns before the check, so a failing expectation can't leave later tests on
  // the fake one.
  vi.useRealTimers()
  expect(offered).toEqual([{ from: '2026-01-31' }, {}, { from: '2026-01-31' }, {}])
})

// The last two columns are the key of the problem found by the comparison's checks and by the
// source's. Missing quantities pass, as do '.5' and the number 2, but a lone '.' is refused.
test.each([
  [{}, undefined, undefined],
  [{ GOODS_NUM: '.', PLAN_CARRIED: '.' }, 'GOODS_NUM', 'PLAN_CARRIED'],
  [{ GOODS_NUM: '.5', PLAN_CARRIED: 2, CONTAINER_QUANTITY: '.', BUSINESS_TYPE: '集装箱' }, 'CONTAINER_QUANTITY', 'CONTAINER_QUANTITY'],
  // The goods source form hides this field, so the user couldn't correct it.
  [{ CONTAINER_QUANTITY: '.', BUSINESS_TYPE: '散货业务' }, 'CONTAINER_QUANTITY', undefined],
])('of %j a comparison refuses %s and a source %s', (bill, ...keys) =>
  expect([comparisons, sources].map(({ checks }) => problem(bill, checks)?.key)).toEqual(keys),
)
