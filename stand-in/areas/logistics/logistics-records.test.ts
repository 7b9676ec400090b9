/*
 * Checks the logistics records directly, without going through the named operations. The tests
 * file bills as one buyer, move them through their steps and read back what is shown. They cover
 * the translation of words into codes, the path from comparison to order, and the visibility of
 * goods sources.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { nobody } from '../../people'
import { standIn } from '../../server'
import { addSubmitted, chooseCarrier, comparison, goodsSource, logisticsOrder, onShelf, quotesOf } from './logistics-records'
import { inWords } from './shipments'

// The seeds are rebuilt for each test, which takes seconds on a busy machine.
vi.setConfig({ testTimeout: 60_000, hookTimeout: 60_000 })

// The registers are shared by all tests, so bills filed by one must be gone before the next.
beforeEach(() => standIn.reset())
const me = { ...nobody, id: 'buyer', company: 'buyer' }

test("the portal's words are the register's codes, and a contact is not taken for the company", () => {
  const sent = { BUSINESS_TERMS: '门到港', WORK_TYPE: '重箱运输', COMPANY_NAME: '林晓', RECEIPT_TYPE: '港口', RECEIPT_PORT: '澄州港' }
  const shown = logisticsOrder.show(addSubmitted(logisticsOrder, sent, me), me)
  expect(shown).toMatchObject({ PUSH_STATE: 1, BUSINESS_TERMS: '2', BUSINESS_TERMS_STR: '门到港', WORK_TYPE: '1', COMPANY_NAME: '林晓' })
  expect(shown).toMatchObject({
    CUSTOMER_NAME: '澄江煤业国际贸易有限公司临江经济技术开发区分公司',
    DESTINAREA_LABEL: '收货港口',
    RECEIPT_FULL_ADDRESS: '澄州港',
  })
  expect(inWords(shown, 'WORK_TYPE').WORK_TYPE).toBe('重箱运输')
})

test('a comparison gets one carrier, and becomes one order at the price that was quoted', () => {
  const row = addSubmitted(comparison, { CARGO_NAME: '焦煤', GOODS_NUM: '100' }, me)
  const [first, second] = quotesOf(row)
  // This company gave no quote, so it is refused before the step is tried.
  expect(() => chooseCarrier({ ...first, COMPANY_CODE: 'seller' }, me)).toThrow('未参与')
  chooseCarrier(second!, me)
  expect(() => chooseCarrier(first!, me)).toThrow('不能执行')

  comparison.do('generate', row, me)
  const order = logisticsOrder.show(logisticsOrder.read({ CREATE_BILLCODE: row.CREATE_BILLCODE }, me), me)
  // The second quote is 88 per ton, and 100 tons make 8800.
  expect(order).toMatchObject({ CARGO_NAME: '焦煤', GOODS_WEIGHT: 100, ESTIMATED_AMOUNT: 8800, CARRIER_NAME: second!.COMPANY_NAME })
  for (const step of ['generate', 'abort']) expect(() => comparison.do(step, row, me)).toThrow('不能执行')
})

test('a goods source is in the hall while it is on the shelf', () => {
  const row = goodsSource.add({ CARGO_NAME: '焦煤' }, me)
  // Looks as `nobody`, since the hall does not depend on who asks.
  const inHall = () => onShelf(nobody).some(offer => offer.SUPPLY_BILLCODE === row.SUPPLY_BILLCODE)
  expect(inHall()).toBe(false)
  goodsSource.do('shelve', row, me)
  expect(inHall()).toBe(true)
})
