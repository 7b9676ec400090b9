/*
 * Follows a split from the shares typed for one goods line to the completeness of the whole:
 * adding up, valuing, refilling and covering every line and new receipt. Shares are written as
 * short texts, which `divided` lays over a copy of the line, leaving a missing side as ''.
 */
import { expect, test } from 'vitest'
import { divisionProblem, draftParts, splitProblem, valuedParts } from './parts'

const line = { MID: 7, GOODS_COUNT: 20, GOODS_WEIGHT: 30.5, GOODS_PRICE: 10, GOODS_AMOUNT: 305 }
/** "count/weight" for each new receipt. */
const divided = (whole: object, shares: string) =>
  shares.split(' ').map(share => ({ ...whole, GOODS_COUNT: share.split('/')[0], GOODS_WEIGHT: share.split('/')[1] }))

test.each([
  [{}, '10/10 10/10 0/10.5', undefined],
  [{}, '20/30.5 /', undefined],
  [{ GOODS_WEIGHT: 0.3, GOODS_COUNT: undefined }, '/0.1 0/0.2', undefined],
  [{}, '10/10 10/10 1/10.5', '数量合计和物资数量不相等'],
  [{}, '15/30.5 5/', '数量合计和物资数量不相等'],
  [{}, '10/10 10/20.499', '重量合计和物资重量不相等'],
  [{ GOODS_WEIGHT: undefined, GOODS_COUNT: undefined }, '/ /', '重量合计和物资重量不相等'],
  [{}, '1.5/0.000 10/10', '重量不能为0'],
  [{}, '10/10 1.5/x', '第2行数量格式错误，请填写数字'],
  [{}, '10/1.2345 x/10', '第1行重量格式错误，请填写数字,保留三位小数'],
  [{ GOODS_WEIGHT: 30.5004 }, '10/10 10/20.5004', undefined],
  [{ GOODS_WEIGHT: 30.5004 }, '10/10 10/20.5', '重量合计和物资重量不相等'],
  [{ GOODS_WEIGHT: 30.5004 }, '10/10.0000001 10/20.5', '第1行重量格式错误，请填写数字,保留六位小数'],
])('%o divided as %s: %s', (extra, shares, message) => {
  const whole = { ...line, ...extra }
  expect(divisionProblem(whole, divided(whole, shares))?.message).toBe(message)
})

// The rounded parts are 1.01, 1.04 and 1.01, together 3.06. For 3.045 the heaviest gives up a cent
// and the next the remaining 0.005. 3.1 is 0.04 away, more than a cent for each of three parts, so
// nothing moves.
test.each([
  ['a cent less', 3.05, [1.01, 1.03, 1.01]],
  ['unrounded', 3.045, [1.005, 1.03, 1.01]],
  ['a cent more for each part', 3.09, [1.02, 1.05, 1.02]],
  ['beyond rounding', 3.1, [1.01, 1.04, 1.01]],
  ['0', 0, [1.01, 1.04, 1.01]],
  ['missing', undefined, [1.01, 1.04, 1.01]],
])("parts are weight times price, and share only what rounding leaves: the line's value is %s", (_, GOODS_AMOUNT, values) => {
  const whole = { ...line, GOODS_WEIGHT: 1.015, GOODS_PRICE: 3, GOODS_AMOUNT }
  expect(valuedParts(whole, divided(whole, '1/0.335 / 1/0.345 1/0.335')).map(part => part.GOODS_AMOUNT)).toEqual(values)
})

// The part with OLD_MID '8' is another line's, so batch 1 starts blank.
test('a line is divided anew from its own earlier parts', () => {
  const earlier = [
    { OLD_MID: '8', SPLIT_BATCH: 1, GOODS_COUNT: 1, GOODS_WEIGHT: 1 },
    { OLD_MID: '7', SPLIT_BATCH: '2', GOODS_COUNT: 20, GOODS_WEIGHT: 30.5 },
  ]
  expect(draftParts(line, '2', earlier)).toMatchObject([
    { OLD_MID: 7, SPLIT_BATCH: 1, GOODS_COUNT: '', GOODS_WEIGHT: '' },
    { OLD_MID: 7, SPLIT_BATCH: 2, GOODS_COUNT: 20, GOODS_WEIGHT: 30.5 },
  ])
})

test.each([
  ['', '请添加拆分明细'],
  ['a1', '请添加第2行物资的拆分明细'],
  ['a1 b2', '拆分明细-拆单3没有物资'],
  ['a1 b2 a3', undefined],
])('two lines into three receipts with the parts "%s": %s', (parts, message) => {
  // Destructuring a text takes its characters, so 'a1' is line a in batch '1'; both must stay one
  // character long.
  const splitList = parts
    .split(' ')
    .filter(Boolean)
    .map(([OLD_MID, SPLIT_BATCH]) => ({ OLD_MID, SPLIT_BATCH }))
  expect(splitProblem({ SPLIT_NUM: '3', goodsList: [{ MID: 'a' }, { MID: 'b' }], splitList })).toBe(message)
})
