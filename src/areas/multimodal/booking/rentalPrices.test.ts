/*
 * Drives `rentalPrices` with a stubbed server whose answers the tests release by hand, in any
 * order they like. Each request adds one function to `answers`, so an index there is the order of
 * asking, not a row number. Prices reach the rows only in a promise callback, so `used()` must be
 * awaited before checking them.
 */
import { expect, test, vi } from 'vitest'
import { say } from '@/phone/messages'
import type { Row } from '@/ui'
import { rentalPrices } from './rentalPrices'

vi.mock('@/phone/messages', () => ({ say: vi.fn() }))

/** Resolves when the answers that have come have been used. */
const used = () => new Promise(resolve => setTimeout(resolve))

/**
 * `head` replaces the default as a whole, so a test can drop the port by leaving it out.
 */
function rentalOf(count: number, head: Row = { BOX_RENT_PORT: 'P01', BOX_USE_PERIOD: '10' }) {
  const rows: Row[] = Array.from({ length: count }, () => ({ BOX_TYPE: '20GP', BOX_CATEGORY: 'CD', BOX_RENT_NUM: '2' }))
  const rental: Row = { ...head, BOX_USE_FEE: '', rows }
  // A null code simulates a refused or unanswered request: no callback runs.
  const answers: ((price: unknown, code?: number | null) => void)[] = []
  const prices = rentalPrices(
    rental,
    (_, success) =>
      new Promise(end => {
        answers.push((price, code = 0) => {
          if (code !== null) success!({ code, data: { data: { price } } })
          end()
        })
      }),
  )
  return { rental, rows, answers, prices }
}

test('the fee is the exact sum of the rows that are there, in whatever order their prices come', async () => {
  const { rental, rows, answers, prices } = rentalOf(3)
  prices.priceAll()
  rows.pop()
  answers[1]!('0.2')
  answers[2]!(500)
  answers[0]!(0.1)
  await used()
  expect(rental.BOX_USE_FEE).toBe(0.3)
})

test('a late price never overwrites a newer one', async () => {
  const { rental, rows, answers, prices } = rentalOf(1)
  prices.price(rows[0]!)
  prices.price(rows[0]!)
  answers[1]!(800)
  answers[0]!(1200)
  await used()
  expect([rows[0]!.ESTIMATED_FEE, rental.BOX_USE_FEE]).toEqual([800, 800])
})

test.each([
  ['is refused or not answered', undefined, null],
  ['has another code', 5550, 7],
  ['is not set by any tariff', undefined, 0],
])('a row whose new price %s has none until it is priced again', async (_, price, code) => {
  const { rental, rows, answers, prices } = rentalOf(2)
  const row = rows[1]!
  prices.priceAll()
  answers[0]!(100)
  answers[1]!(555)
  // Asked again before the callback for 555 has run, which makes that answer stale.
  prices.price(row)
  answers[2]!(price, code)
  await used()
  expect([row.PRICE, row.ESTIMATED_FEE, rental.BOX_USE_FEE, prices.hasFailed(row)]).toEqual([null, null, 100, code !== 0])

  prices.price(row)
  prices.price(row)
  // The newer request is answered first, with 0, which is a real fee. The older bad answer must
  // then neither clear it nor mark the row as failed.
  answers[4]!(0)
  answers[3]!(price, code)
  await used()
  expect([row.ESTIMATED_FEE, prices.hasFailed(row)]).toEqual([0, false])
})

test('without port and period a row is not priced, and loses its boxes', () => {
  const { rows, answers, prices } = rentalOf(1, { BOX_USE_PERIOD: '10' })
  prices.price(rows[0]!)
  expect(answers).toEqual([])
  expect(rows[0]).toMatchObject({ BOX_TYPE: '', BOX_CATEGORY: '', BOX_RENT_NUM: '' })
  expect(say).toHaveBeenCalledWith('请填写基本信息必填项')
})
