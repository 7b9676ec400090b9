/*
 * Checks the three steps of an order on a premium route: reading the route, adding chosen goods
 * and judging quantities.
 */
import { expect, test } from 'vitest'
import { problem } from '@/ui'
import { checks, newGoods, routeIn } from './feeOrder'

// The number 7 becomes text, an object becomes blank, and broken JSON or null gives three blanks
// instead of an error.
test.each([
  ['{"DD_TYPE_STARTAREASTR":"100%25站","ORG_CODE":7,"goodsList":[1]}', ['100%站', '', '7']],
  [{ DD_TYPE_DESTINATIONSTR: '海泰港', ORG_CODE: { any: 1 } }, ['', '海泰港', '']],
  ['{"DD_TYPE', ['', '', '']],
  ['null', ['', '', '']],
  [undefined, ['', '', '']],
])('of the route %j three texts are taken', (data, texts) => expect(Object.values(routeIn(data))).toEqual(texts))

test('goods that are chosen again get no second row', () => {
  const goods = (codes: string) => [...codes].map(PARTSNAME_CODE => ({ PARTSNAME_CODE }))
  expect(newGoods(goods('a'), goods('abbc'))).toEqual([...'bc'].map(PARTSNAME_CODE => ({ PARTSNAME_CODE, quantity: '' })))
})

// Rows are judged one after another: in the third case the zero in row one is reported before the
// blank in row two.
test.each([
  [[], '请选择物资明细'],
  [['1', ''], '数量不能为空'],
  [['0.000', ''], '数量不能为0'],
  [['.5', '2.'], undefined],
])('the quantities %j: %s', (quantities, message) => {
  // Port service is answered so that its own check, which comes first, doesn't hide the others.
  const order = { isHavePortService: 'N', goodsList: quantities.map(quantity => ({ quantity })) }
  expect(problem(order, checks)?.message).toBe(message)
})
