/*
 * Exercises the cart's grouping, its selection and its quantity checks on small made-up rows.
 * Before each test the groups are built anew and a fresh selection is laid over them, so the tests
 * may edit rows freely. Results are compared as the chosen MIDs in order, followed by the groups'
 * marks and the mark for all.
 */
import { beforeEach, expect, test } from 'vitest'
import { reactive } from 'vue'
import { boundsFault, groupsOf, isSoldOut, useChosen, type Group } from './cart'

const row = (MID: string, GOODS_WEIGHT: unknown, HANG_WEIGHT2: unknown, extra = {}) => ({
  ...{ MID, GOODS_WEIGHT, HANG_WEIGHT2, GOODS_INPRICE: 0.1, GOODS_METERING_UNIT: '吨', PARTSNAME_NAME: '焦煤', HANG_TYPE: 1 },
  ...extra,
})

let groups: Group[]
let chosen: ReturnType<typeof useChosen>
beforeEach(() => {
  // Row 2 is cut from 120 to the 100 left, row 3 is sold out, and row 4, of HANG_TYPE 2, keeps its
  // 120. The groups must be reactive: the reactive Set gives back proxies, and keepThere finds
  // them only among proxies.
  groups = reactive(groupsOf({ A: [row('1', 3, 100), row('2', 120, 100), row('3', 5, 0)], B: [row('4', 120, 100, { HANG_TYPE: 2 })] }))
  chosen = useChosen(() => groups)
})
const ids = () => chosen.rows.map(({ MID }) => MID).join()
const marks = () => [...groups.map(group => group.on), chosen.all]

test('rows are chosen once each, in the order of the taps, and sold-out ones never', () => {
  const [a, b] = groups as [Group, Group]
  chosen.tap(b, b.goods[0]!)
  chosen.tap(a, a.goods[2]!)
  chosen.tap(a, a.goods[1]!)
  expect([ids(), ...marks()]).toEqual(['4,2', false, true, false])
  // Rows 4 and 2 keep their places, since adding to a Set what it holds changes nothing; only row
  // 1 is appended.
  chosen.tapAll(true)
  expect([ids(), ...marks()]).toEqual(['4,2,1', true, true, true])
  chosen.tap(a, a.goods[1]!)
  expect([ids(), ...marks()]).toEqual(['4,1', false, true, false])
  // Row 2 is back, yet group A stays unmarked: `tap` asks for every row, and the sold-out row 3 is
  // never chosen. tapAll had set the mark directly.
  chosen.tap(a, a.goods[1]!)
  expect(marks()).toEqual([false, true, false])
  chosen.tapGroup(a)
  chosen.tapGroup(b)
  expect([ids(), ...marks()]).toEqual(['1,2', true, false, false])
  chosen.clear()
  expect([ids(), ...marks()]).toEqual(['', false, false, false])
})

test('after a reload what is still there stays chosen', () => {
  chosen.tapAll(true)
  const [{ goods }] = groups as [Group]
  // B is gone and A returns with the same row objects in another order. They must be the same, as
  // keepThere compares by identity.
  groups.splice(0, 2, reactive({ ...groups[0]!, on: false, goods: [goods[1]!, goods[2]!, goods[0]!] }))
  goods[1]!.HANG_WEIGHT2 = 0
  chosen.keepThere()
  expect([ids(), ...marks()]).toEqual(['1', true, true])
})

test('groups stand in the order of their codes, however the keys come, and none is without goods', () => {
  // Compared as plain text, YX10 would come before YX2. Within a group the rows keep the order in
  // which they were sent.
  const sent = Object.entries({ YX10: [row('1', 1, 9), row('2', 1, 9)], YX2: [row('4', 1, 9), row('3', 1, 9)], YX1: [], YX0: '' })
  for (const entries of [sent, [...sent].reverse()]) {
    const found = groupsOf(Object.fromEntries(entries)).map(({ INTENT_BILLCODE, goods }) => [
      INTENT_BILLCODE,
      ...goods.map(({ MID }) => MID),
    ])
    expect(found).toEqual([
      ['YX2', '4', '3'],
      ['YX10', '1', '2'],
    ])
  }
})

test('sums are exact and follow the edited quantity', () => {
  const [a] = groups as [Group]
  // In plain floating point 3 × 0.1 gives 0.30000000000000004.
  chosen.tap(a, a.goods[0]!)
  expect([chosen.weight, chosen.money]).toEqual([3, 0.3])
  a.goods[0]!.goodsWeight = '2.2'
  expect([chosen.weight, chosen.money]).toEqual([2.2, 0.22])
})

test('goods of which the server does not say how much is left can be ordered', () => {
  // An unknown remainder becomes NaN, and every comparison with it is false: 20 is neither cut nor
  // sold out.
  const [{ goods }] = groupsOf({ A: [row('1', 20, null)] }) as [Group]
  expect([goods[0]!.goodsWeight, isSoldOut(goods[0]!), boundsFault(goods[0]!)]).toEqual([20, false, undefined])
})

test('a quantity is cut to what is left of a sale listing, and else refused', () => {
  const [a, b] = groups as [Group, Group]
  expect(a.goods[1]!.goodsWeight).toBe(100)
  expect(boundsFault(b.goods[0]!)).toBe('采购量不得大于余量【100吨】')
  const some = { ...b.goods[0]!, SATRT_ORDER_WEIGHT: 10 }
  expect(boundsFault({ ...some, goodsWeight: 9 }, true)).toBe('商品【焦煤   】采购量不得小于起购量【10吨】')
  expect(boundsFault({ ...some, goodsWeight: 10 })).toBeUndefined()
  // Without a minimum the bound is 0.001, which itself passes; an empty quantity counts as 0 and
  // fails.
  expect(boundsFault({ ...some, SATRT_ORDER_WEIGHT: '', goodsWeight: 0.001 })).toBeUndefined()
  expect(boundsFault({ ...some, SATRT_ORDER_WEIGHT: '', goodsWeight: '' })).toContain('不得小于')
})
