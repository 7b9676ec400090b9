/*
 * Checks how a rental's end day, line fees and total are worked out. A table drives `setEndDay`;
 * the other tests type counts through `rent` and then call the collected `answers` by hand, in the
 * order a case needs. `answers` grows by one with each price request, so its length also shows
 * whether a count led to a request.
 */
import { expect, test, vi } from 'vitest'
import { say } from '@/phone/messages'
import type { Operation, Row } from '@/ui'
import { pricing, setEndDay } from './rental'

vi.mock('@/phone/messages')

// 1.9 days are cut to 1, so the end falls on the next day, here across the year. The huge period
// gives an invalid date, which must not be stored.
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

/** A rental with a priced line, an uncounted line and the line under test. The test supplies the price responses. */
function rent() {
  // The same object sits in the table and is returned, so a test sees the fee that `price` writes
  // to it.
  const line: Row = {}
  const rental: Row = { detailTable: [{ BOX_RENT_NUM: '1', ESTIMATED_FEE: 0.1 }, {}, line] }
  const answers: ((price: unknown) => unknown)[] = []
  const ask: Operation = async (_, success) => void answers.push(price => success!({ data: { price } }))
  const prices = pricing(rental, ask)
  const typeTotal = (BOX_USE_FEE: string) => {
    Object.assign(rental, { BOX_USE_FEE })
    prices.takeTotal()
  }
  return { rental, line, answers, prices, typeTotal, type: (BOX_RENT_NUM: string) => prices.price(Object.assign(line, { BOX_RENT_NUM })) }
}

test('a late price never overwrites a newer one, and fees are exact', () => {
  const { rental, line, answers, type } = rent()
  for (const count of ['1', '12']) type(count)
  // The newer request is answered first: 12 × 1.1 is exactly 13.2, where plain floating point
  // gives 13.200000000000001, and 0.1 from the first line makes 13.3. The price of 5 for the count
  // 1 then comes too late.
  answers[1]!('1.1')
  answers[0]!(5)
  expect([line.ESTIMATED_FEE, rental.BOX_USE_FEE]).toEqual([13.2, 13.3])

  type('')
  expect([line.ESTIMATED_FEE, rental.BOX_USE_FEE, answers.length]).toEqual([13.2, 13.3, 2])
})

test('a line never keeps the fee of another count, and no number asks nothing', () => {
  const { line, answers, type } = rent()
  type('2')
  answers[0]!(10)
  type('3')
  // The fee stays cleared if the request is refused or gets no response.
  expect(line.ESTIMATED_FEE).toBeUndefined()
  answers[1]!('')
  expect(line.ESTIMATED_FEE).toBeUndefined()
  type('.')
  expect([line.ESTIMATED_FEE, answers.length]).toEqual([undefined, 2])
  // Counts the calls since the mock was made, so a message caused by an earlier test could break
  // this.
  expect(vi.mocked(say).mock.calls).toEqual([['租箱价格获取失败！'], ['租箱价格获取失败！']])
})

test('only a price changes the total, and a line without one stops the save until the total is typed', () => {
  const { rental, line, answers, prices, type, typeTotal } = rent()
  typeTotal('1500')
  type('3')
  answers[0]!('')
  expect(rental.BOX_USE_FEE).toBe('1500')
  expect(prices.unpricedLine()).toMatchObject({ row: line, key: 'BOX_RENT_NUM' })
  // Clearing the total withdraws it, so the line without a price is reported again.
  typeTotal('')
  expect(prices.unpricedLine()).toBeDefined()
  typeTotal('1800')
  expect(prices.unpricedLine()).toBeUndefined()

  type('4')
  answers[1]!(10)
  expect([rental.BOX_USE_FEE, prices.unpricedLine()]).toEqual([40.1, undefined])

  // A total that is typed while a price is on its way is newer.
  type('5')
  typeTotal('2000')
  answers[2]!(10)
  expect([line.ESTIMATED_FEE, rental.BOX_USE_FEE]).toEqual([50, '2000'])
})
