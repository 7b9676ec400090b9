import { expect, test, vi } from 'vitest'
import { say } from '@/phone/messages'
import type { Row } from '@/ui'
import { rentalPrices } from './rentalPrices'

vi.mock('@/phone/messages', () => ({ say: vi.fn() }))

function rentalOf(count: number, head: Row = { BOX_RENT_PORT: 'P01', BOX_USE_PERIOD: '10' }) {
  const rows: Row[] = Array.from({ length: count }, () => ({ BOX_TYPE: '20GP', BOX_CATEGORY: 'CD', BOX_RENT_NUM: '2' }))
  const rental: Row = { ...head, BOX_USE_FEE: '', rows }
  const answers: ((price: unknown) => void)[] = []
  const prices = rentalPrices(rental, async (_, success) => void answers.push(price => success!({ code: 0, data: { data: { price } } })))
  return { rental, rows, answers, prices }
}

test('the fee is the exact sum of the rows that are there, in whatever order their prices come', () => {
  const { rental, rows, answers, prices } = rentalOf(3)
  prices.priceAll()
  rows.pop()
  answers[1]!('0.2')
  answers[2]!(500)
  answers[0]!(0.1)
  expect(rental.BOX_USE_FEE).toBe(0.3)
})

test('a late price never overwrites a newer one', () => {
  const { rental, rows, answers, prices } = rentalOf(1)
  prices.price(rows[0]!)
  prices.price(rows[0]!)
  answers[1]!(800)
  answers[0]!(1200)
  expect([rows[0]!.ESTIMATED_FEE, rental.BOX_USE_FEE]).toEqual([800, 800])
})

test('without port and period a row is not priced, and loses its boxes', () => {
  const { rows, answers, prices } = rentalOf(1, { BOX_USE_PERIOD: '10' })
  prices.price(rows[0]!)
  expect(answers).toEqual([])
  expect(rows[0]).toMatchObject({ BOX_TYPE: '', BOX_CATEGORY: '', BOX_RENT_NUM: '' })
  expect(say).toHaveBeenCalledWith('请填写基本信息必填项')
})
