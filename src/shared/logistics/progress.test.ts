/*
 * Checks how nested order data flattens into groups of rows, and how a step's state and value
 * become a share between 0 and 1. Both go through progressOf, the second with a single step.
 */
import { expect, test } from 'vitest'
import { progressOf } from './progress'

const order = (...names: string[]) => ({ nodeList: names.map(name => ({ name, state: 2 })) })
/**
 * Reduces each group to its name followed by one joined string of step texts per order.
 */
const shown = (data: object) => progressOf(data).map(({ name, rows }) => [name, ...rows.map(steps => steps.map(step => step.text).join())])

test('each kind of order is a group, each order a row of it', () => {
  const logiOrder = {
    normalList: [order('甲'), order('乙')],
    singleBillList: [{ ...order('一单'), childOrderList: [order('子1'), order('子2'), order('子3')] }, order('独单')],
  }
  const data = { purOrder: order('采购', '合同'), saleOrder: null, logiOrder, shipOrder: { singleBillList: [order('港口')] } }
  const normal = [
    [undefined, '采购,合同'],
    [undefined, '甲', '乙'],
  ]
  expect(shown(data)).toEqual(normal)
  // The flag alone adds no group: logiTotalState must be 1 too, as number or text.
  expect(shown({ ...data, hasSingleBill: true, logiTotalState: 0 })).toEqual(normal)
  expect(shown({ ...data, hasSingleBill: true, logiTotalState: '1' })).toEqual([
    ...normal,
    ['物流一单制订单', '子1', '子2', '子3', '独单', '港口'],
  ])
  // The group also appears when there are only port orders.
  expect(shown({ shipOrder: data.shipOrder, hasSingleBill: true, logiTotalState: 1 })).toEqual([['物流一单制订单', '港口']])
  expect(progressOf(undefined)).toEqual([])
})

// 45.4 rounds to 45, hence 0.45; 100 is held at 0.999 because only state 2 counts as done.
test.each([
  [{ state: 2 }, 1],
  [{ state: 0, value: 45 }, 0],
  [{ state: 1, value: '45.4' }, 0.45],
  [{ state: 1, value: 100 }, 0.999],
  [{ state: 1 }, 0.001],
])('%o has come as far as %d', (node, share) => expect(progressOf({ purOrder: { nodeList: [node] } })[0]!.rows[0]![0]!.share).toBe(share))
