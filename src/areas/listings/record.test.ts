/*
 * Sends listings through `opened`, as the form would receive them, and back through `saved`, as
 * the server would. The cases fix which keys are sent for each kind, what a copy changes, and how
 * values survive the round trip.
 */
import { expect, test } from 'vitest'
import type { Kind } from './kinds'
import { opened, receiptOf, saved } from './record'

/**
 * The 0 in SATRT_ORDER_WEIGHT, the missing name of the payment code and the picture's own MID are
 * there to be changed on the way through.
 */
const row = {
  MID: '7',
  PARTSNAME_NAME: '动力煤',
  HANG_WEIGHT: 50,
  SATRT_ORDER_WEIGHT: 0,
  INCOME_PAY_WAY: 2,
  PAYMENT_WAY: 2,
  VALID_DATE_END: '2026-03-01 00:00:00',
  EXPAND_ATTR: '[{"ATTR_NAME":"全水分","VALUE":"8.5%"}]',
  COMPLETE_PROVINCE: '山西省',
  COMPLETE_CITY: '大同市',
  pictureList: [{ FILE_NAME: 'a.png', FILE_PATH: 'x/a.png', IS_MAIN: 1, MID: '9' }],
  warehouseList: [{ PARTSNAME_NAME: '动力煤' }],
}

// A key that JSON leaves out is not sent.
const sent = (...given: Parameters<typeof saved>) => JSON.parse(JSON.stringify(saved(...given)))

// `main` names what must be sent of MID and marginAmout; a key that it leaves out must be absent.
// Goods sent with status 1 thus carry no MID, while a receipt keeps its own. A request without a
// margin sends no amount, where the other kinds send 0.
test.each<[Kind, how: 'new' | 'edit' | 'copy', status: 0 | 1, margin: number | undefined, main: object, saveFlag?: number]>([
  ['spot', 'new', 0, undefined, {}, 0],
  ['spot', 'edit', 0, undefined, { MID: '7' }, 0],
  ['spot', 'copy', 0, undefined, { MID: null }, 1],
  ['spot', 'edit', 1, 300, { marginAmout: 300 }, 0],
  ['spot', 'copy', 1, undefined, { marginAmout: 0 }, 1],
  ['request', 'edit', 1, undefined, {}, 0],
  ['request', 'edit', 1, 300, { marginAmout: 300 }, 0],
  ['receipt', 'new', 0, undefined, {}],
  ['receipt', 'edit', 1, undefined, { MID: '7', marginAmout: 0 }],
  ['receipt', 'copy', 1, 300, { MID: null, marginAmout: 300 }, 1],
])('a %s listing (%s) sent with %i and a margin of %s', (kind, how, status, margin, wanted, saveFlag) => {
  const { main, ...rest } = sent(kind, opened(kind, how === 'new' ? undefined : row, how === 'copy'), status, margin)
  const { MID, marginAmout } = main
  // Tells a key that is absent from one that is null: `false` spreads to nothing, while a copy's
  // `MID: null` stays.
  expect({ ...('MID' in main && { MID }), ...('marginAmout' in main && { marginAmout }) }).toEqual(wanted)
  expect(main.LISTING_STATUS).toBe(status)
  // Undefined for a receipt that is not a copy, where goods send 0.
  expect(rest.saveFlag).toBe(saveFlag)
})

test('a listing comes back from its form as it went in', () => {
  const { main, fileList } = sent('spot', opened('spot', row), 0)
  // The 0 of the smallest order comes back empty, so that it is asked for anew. The name '承兑支付' is
  // derived from code 2, and the date loses its time.
  expect(main).toMatchObject({
    ...{
      PARTSNAME_NAME: '动力煤',
      HANG_WEIGHT: 50,
      SATRT_ORDER_WEIGHT: '',
      INCOME_PAY_WAY: 2,
      INCOME_PAY_WAY_NAME: '承兑支付',
      PAYMENT_WAY: 2,
    },
    ...{ VALID_DATE_END: '2026-03-01', EXPAND_ATTR: row.EXPAND_ATTR, COMPLETE_CITY: '大同市', COMPLETE_STREET: '', IS_DIRECT: '0' },
  })
  expect(fileList).toEqual([{ FILE_NAME: 'a.png', FILE_PATH: 'x/a.png', IS_MAIN: 1 }])
  expect(sent('receipt', opened('receipt', row), 0).goodsList).toEqual(row.warehouseList)
})

test.each([
  ['CD1', 38000],
  ['CD2', ''],
])('a price that was typed for receipt CD1 is, for %s, "%s"', (CODE, price) => {
  const listing = opened('receipt', { ...row, CODE: 'CD1', HANG_AMOUT: 38000 })
  // Spread over the listing, as a form would merge it. The same code leaves the price alone,
  // another code empties it.
  expect({ ...listing, ...receiptOf({ CODE, sum: 2750 }, listing) }).toMatchObject({ CODE, HANG_AMOUT: price, STOCK_ALL_WEIGHT: 2750 })
  // With no earlier receipt, `before.CODE` is empty, so a price typed before choosing one is kept.
  const blank = { ...opened('receipt'), HANG_AMOUT: '500' }
  expect({ ...blank, ...receiptOf({ CODE }, blank) }).toMatchObject({ CODE, HANG_AMOUT: '500' })
})

test.each<[Kind, number]>([
  ['receipt', 2],
  ['spot', 1],
])('of a code and another name, a %s listing keeps the one that its form sends: %i', (kind, INCOME_PAY_WAY) => {
  // The two contradict each other on purpose. Goods trust the name and send 1; a receipt derives
  // the name from the code and sends 2.
  const listing = { INCOME_PAY_WAY: 2, INCOME_PAY_WAY_NAME: '现汇支付' }
  expect(sent(kind, opened(kind, listing), 0).main).toMatchObject({ INCOME_PAY_WAY })
})

test('a receipt’s zeros come back from its form', () => {
  const zeros = { LOSS_STANDARD: 0, INSURANCE_FLAG: 0, INSURANCE_AMOUNT: 0 }
  // For a receipt only a missing value becomes empty, as INSURANCE_CODE does here. A test for
  // falsy values would lose the zeros.
  expect(sent('receipt', opened('receipt', { ...row, ...zeros }), 0).main).toMatchObject({ ...zeros, INSURANCE_CODE: '' })
})
