import { expect, test, vi } from 'vitest'
import { say } from '@/phone/messages'
import type { Operation, Row } from '@/ui'
import { pricing, setEndDay } from './rental'

vi.mock('@/phone/messages')

test.each([
  ['3', '2024-01-30', '2024-02-02'],
  ['1.9', '2024-12-31', '2025-01-01'],
  ['0', '2024-01-30', 'as before'],
  ['', '2024-01-30', 'as before'],
  ['999999999999', '2024-01-30', 'as before'],
  ['3', '', 'as before'],
])('%s days from %s end on %s', (BOX_USE_PERIOD, BOX_USE_START_DATE, end) => {
  const rental = { BOX_USE_PERIOD, BOX_USE_START_DATE, BOX_USE_END_DATE: 'as before' }
  setEndDay(rental)
  expect(rental.BOX_USE_END_DATE).toBe(end)
})

/** A rental with a priced line, an unpriced line and the line under test. The test supplies the price responses. */
function rent() {
  const line: Row = {}
  const rental: Row = { detailTable: [{ ESTIMATED_FEE: 0.1 }, {}, line] }
  const answers: ((price: unknown) => unknown)[] = []
  const ask: Operation = async (_, success) => void answers.push(price => success!({ data: { price } }))
  const price = pricing(rental, ask)
  return { rental, line, answers, type: (BOX_RENT_NUM: string) => price(Object.assign(line, { BOX_RENT_NUM })) }
}

test('a late price never overwrites a newer one, and fees are exact', () => {
  const { rental, line, answers, type } = rent()
  for (const count of ['1', '12']) type(count)
  answers[1]!('1.1')
  answers[0]!(5)
  expect([line.ESTIMATED_FEE, rental.BOX_USE_FEE]).toEqual([13.2, 13.3])

  type('')
  expect([line.ESTIMATED_FEE, rental.BOX_USE_FEE, answers.length]).toEqual([13.2, 13.3, 2])
})

test('a line never keeps the fee of another count, and no number asks nothing', () => {
  const { rental, line, answers, type } = rent()
  type('2')
  answers[0]!(10)
  type('3')
  // The fee stays cleared if the request is refused or gets no response.
  expect([line.ESTIMATED_FEE, rental.BOX_USE_FEE]).toEqual([undefined, 0.1])
  answers[1]!('')
  expect(line.ESTIMATED_FEE).toBeUndefined()
  type('.')
  expect([line.ESTIMATED_FEE, rental.BOX_USE_FEE, answers.length]).toEqual([undefined, 0.1, 2])
  expect(vi.mocked(say).mock.calls).toEqual([['租箱价格获取失败！'], ['租箱价格获取失败！']])
})
