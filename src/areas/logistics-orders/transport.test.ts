/** What the three forms of a transport work out by themselves. */
import { expect, test, vi } from 'vitest'
import { problem, type Field, type Of, type Row } from '@/ui'
import { comparisons, countDays } from './comparisons/comparison'
import { useEnds } from './orders/orderForm'
import { followTerms, sectionsOf, sources } from './sources/source'

vi.mock('@/phone/messages')

test.each([
  ['门到港', '地址 港口', '发运地址 发运详细地址 收货港口'],
  ['站到站', '站点 站点', '发运站点 收货站点'],
  ['港到站', '港口 别的', '发运港口 收货地址 收货详细地址'],
])("an order's terms %s give the types %s and stars at %s", (BUSINESS_TERMS_STR, types, stars) => {
  const ends = useEnds()
  const order = { BUSINESS_TERMS_STR, DISPATCH_TYPE: '港口', RECEIPT_TYPE: '别的' }
  ends.followTerms(order)
  const starred = [...ends.fields('DISPATCH'), ...ends.fields('RECEIPT')].filter(({ must }) => must !== true && (must as Of)(order))
  expect([`${order.DISPATCH_TYPE} ${order.RECEIPT_TYPE}`, starred.map(({ label }) => label).join(' ')]).toEqual([types, stars])
})

test("a source's terms keep an address that has no region, and a type that is chosen holds until the next choice", () => {
  const source: Row = { BUSINESS_TERMS: '港到站', DELIVERY_ADRESS: '北岭矿区', COMPLETE_PROVINCE: '河北省', COMPLETE_CITY: '唐山市' }
  followTerms(source)
  expect(source).toMatchObject({
    DISPATCH_TYPE: '港口',
    RECEIPT_TYPE: '站点',
    DELIVERY_ADRESS: '北岭矿区',
    COMPLETE_ADRESS: '河北省唐山市',
  })

  const fields = sectionsOf(source).flatMap(({ lines }) => lines) as Field[]
  const choose = (label: string, name: string) => fields.find(field => field.label === label)!.then!(source, { name })
  choose('发运类型', '地址')
  expect(source.DISPATCH_TYPE).toBe('地址')
  choose('货物单位', '吨')
  expect(source.DISPATCH_TYPE).toBe('港口')
})

test.each([
  ['2026-01-02 21:00:00', 1.5, true],
  ['2026-01-01 09:07:11', 0, true],
  ['2026-01-01 09:07:12', 0.01, true],
  ['2026-01-01 09:00:00', undefined, false],
  ['某日', undefined, true],
])('a comparison that ends on %s is open for %s days', (END_TIME, days, kept) => {
  const comparison = { START_TIME: '2026-01-01 09:00:00', END_TIME, EFFECTIVE_DAYS: 9 }
  countDays(comparison)
  expect([comparison.EFFECTIVE_DAYS, !!comparison.START_TIME, !!comparison.END_TIME]).toEqual([days, kept, kept])
})

test.each([
  [{}, undefined, undefined],
  [{ GOODS_NUM: '.', PLAN_CARRIED: '.' }, 'GOODS_NUM', 'PLAN_CARRIED'],
  [{ GOODS_NUM: '.5', PLAN_CARRIED: 2, CONTAINER_QUANTITY: '.', BUSINESS_TYPE: '集装箱' }, 'CONTAINER_QUANTITY', 'CONTAINER_QUANTITY'],
  // The goods source form hides this field, so the user couldn't correct it.
  [{ CONTAINER_QUANTITY: '.', BUSINESS_TYPE: '散货业务' }, 'CONTAINER_QUANTITY', undefined],
])('of %j a comparison refuses %s and a source %s', (bill, ...keys) =>
  expect([comparisons, sources].map(({ checks }) => problem(bill, checks)?.key)).toEqual(keys),
)
