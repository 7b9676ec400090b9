/*
 * Checks the last stage that a waybill state has reached, and which steps of a logistics order
 * count as done.
 */
import { expect, test } from 'vitest'
import { stagesOf, stepsOf } from './progress'

test.each([
  [undefined, undefined],
  [1, undefined],
  [5, '已到达'],
  [7, '卸货中'],
  [10, '完成'],
  ['11', '已卸货'],
  [13, '已卸货'],
  [15, '已签收'],
])('a waybill in state %j has come as far as %s', (state, last) => {
  expect(
    stagesOf(state)
      .filter(stage => stage.done)
      .at(-1)?.text,
  ).toBe(last)
})

// An empty contract number or an empty list doesn't count, and payment counts even though the
// steps before it are open.
test.each([
  [{}, '订单'],
  [{ logisContract: { CONTRACT_BILLCODE: '' }, checkBillList: '', paymentList: [{}] }, '订单 支付'],
  [{ logisContract: { CONTRACT_BILLCODE: 'HT1' }, fylogisticWaybillList: [{}], ydlogisticWaybillList: [] }, '订单 合同 发运'],
])('each step of an order counts by itself: %j', (tracking, reached) => {
  const steps = stepsOf(tracking).filter(step => step.share)
  expect(steps.map(step => step.text).join(' ')).toBe(reached)
})
