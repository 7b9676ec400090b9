/*
 * Checks the arithmetic and the rules behind taking goods from several warehouses. `problemOf` is
 * tried limit by limit, including amounts that match to the cent, `takenFrom` for exact sums, and
 * `takenBefore` for the way earlier quantities are spread over rows.
 */
import { expect, test } from 'vitest'
import { problemOf, takenBefore, takenFrom } from './warehouses'

/**
 * At the default price of 100, the 0.3 left on the line is worth 30, far below both amounts. A
 * case that should fail on money therefore lowers KTJE or KYTJE.
 */
const limits = { ZTHJE: 100, KTJE: 1000, KYTJE: 500, SURPLUS_WEIGHT: '0.3' }
const store = (SZCK: string, YTSL: string, KTSL: unknown = 10, DJ: unknown = 100) => ({ SZCK, YTSL, KTSL, DJ })

// The order of the checks shows in the case with KTJE 150: 0.6 at 100 is 60, plus 100 taken before
// makes 160, so 10 is unpaid. That is reported although 0.6 also exceeds the 0.3 left.
test.each([
  [[], {}, '请先填写预提数量'],
  [[store('一号库', '0.000'), store('二号库', '')], {}, '请先填写预提数量'],
  [[store('一号库', '0.1', '0.1'), store('二号库', '0.2', '0.2')], {}, undefined],
  [[store('一号库', '1'), store('二号库', '11'), store('三号库', '12')], {}, '所在仓库：二号库, 预提数量不可以大于可提数量'],
  [[{ YTSL: '1', KTSL: 0 }], {}, '所在仓库：-, 预提数量不可以大于可提数量'],
  [[store('一号库', '0.1'), store('二号库', '0.5')], { KTJE: 150 }, '预提金额不得大于可提金额，目前待付10元。'],
  [[store('一号库', '0.1'), store('二号库', '0.200001')], {}, '预提数量不得大于订单明细可申请数量'],
  [[store('一号库', '0.1', 10, '0.1')], { KYTJE: 0 }, '预提金额不得大于订单明细可提货金额，目前待付0.01元。'],
  // Paid in full, to the cent: 318.123 t at 1231.41 are 391,739.84343, and 318.125 t are 391,742.30625. The second line is for two
  // halves of a ton, each at 50.005.
  [[store('一号库', '318.123', 400, '1231.41')], { KTJE: '391839.84', KYTJE: '391739.84', SURPLUS_WEIGHT: 400 }, undefined],
  [[store('一号库', '0.5', 1, 100.01), store('二号库', '0.5', 1, 100.01)], { KTJE: 200.01, KYTJE: 100.01, SURPLUS_WEIGHT: 1 }, undefined],
  [[store('一号库', '318.125', 400, '1231.41')], { ZTHJE: 100.004, KTJE: '391842.31', KYTJE: '391742.31', SURPLUS_WEIGHT: 400 }, undefined],
  [
    [store('一号库', '318.125', 400, '1231.41')],
    { KTJE: '391842.30', KYTJE: 400_000, SURPLUS_WEIGHT: 400 },
    '预提金额不得大于可提金额，目前待付0.01元。',
  ],
])('quantities %j', (warehouses, changed, message) => {
  // A warehouse that is short gives an object with its row; the other limits give plain text.
  const found = problemOf(warehouses, { ...limits, ...changed })
  expect(typeof found === 'object' ? found.message : found).toBe(message)
})

// 0.1 × 100 + 0.2 × 0.07 is 10.014, and the 0.1 from before makes 10.114. The money isn't rounded
// here, and the warehouse with an empty box drops out.
test('what is taken goes back as typed, with exact sums', () => {
  const [first, empty, last] = [store('一号库', '0.1'), store('二号库', ''), store('三号库', '0.2', 10, 0.07)]
  expect(takenFrom([first, empty, last], { ZTHJE: 0.1 })).toEqual({ count: '0.3', money: '10.114', detailList: [first, last] })
})

const row = (WAREHOUSE_CODE: string, KTSL: number, YTSL?: unknown) => ({ WAREHOUSE_CODE, KTSL, YTSL })
const part = (WAREHOUSE_CODE: string, APPLY_WEIGHT: string) => ({ WAREHOUSE_CODE, APPLY_WEIGHT })
// In the third case 50 skips the row holding 10 and takes the one with 100; 20 then finds that row
// used and goes to the one with 30. A quantity above 0 that is already there, as in the last case,
// leaves all rows as they came.
test.each([
  [[row('A', 100), row('B', 100)], [part('B', '50')], [undefined, '50']],
  [[row('A', 100), row('A', 100)], [part('A', '50')], ['50', undefined]],
  [
    [row('A', 10), row('A', 100), row('A', 30)],
    [part('A', '50'), part('A', '20')],
    [undefined, '50', '20'],
  ],
  // Less is left there than was taken: the user has to see it.
  [[row('A', 10)], [part('A', '50'), part('C', '5')], ['50']],
  [[row('A', 100, 0), row('B', 100, '')], [part('A', '50')], ['50', '']],
  [
    [row('A', 100), row('B', 100, 30)],
    [part('A', '50'), part('B', '30')],
    [undefined, 30],
  ],
])('warehouses %j with %j taken before', (warehouses, parts, quantities) =>
  expect(takenBefore(warehouses, parts).map(({ YTSL }) => YTSL)).toEqual(quantities),
)
