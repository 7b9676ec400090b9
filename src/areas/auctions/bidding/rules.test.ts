/*
 * Checks the bidding rules on plain rows of data, without a server, a screen or a clock. The cases
 * follow a bid's way: an auction and a tray become offers, typed prices and quantities are brought
 * into range, objections and the confirmation text are worked out, and the offers become the
 * request that is sent. Two base auctions, one open and one sealed, are spread into most cases, so
 * that a case names just the fields that matter to it. Messages and prices are compared as exact
 * strings, hence wording, separators and decimals are part of what is checked.
 */
import { describe, expect, test } from 'vitest'
import type { Row } from '@/ui/screen'
import type { Side } from '../places'
import { asksFirst, beaten, bidOf, missing, offersFor, onSteps, question, standing, withinWeight, type Offer } from './rules'

/**
 * An open auction in its first round with a price for each line. SET_STARTING_PRICE has to be 1
 * for the start prices to count: with 0 a buyer's steps begin at 0.01.
 */
const lines = { BOUT_CODE: 'JJ1', BIDDING_MODE: 1, BOUT_TYPE: 1, IS_TRAY: 0, SET_STARTING_PRICE: 1, ROUND: 1 }
const sealed = { BOUT_CODE: 'JJ1', BIDDING_MODE: 2, BOUT_TYPE: 2, QUOTATION_MODE: 2, BIDDING_TYPE: 1 }
/**
 * The two starts differ on purpose: a result built on 100 comes from START_PRICE, one built on 90
 * from the later round's CURRENT_START_PRICE.
 */
const line = (extra: Row = {}) => ({
  TRAY_CODE: 'T1',
  TRAY_RESOURCE_ID: 'R1',
  PARTSNAME_NAME: '焦煤',
  PARTSNAME_WEIGHTUNIT: '吨',
  GOODS_WEIGHT: 20,
  START_PRICE: 100,
  CURRENT_START_PRICE: 90,
  QUOTATION_GRADIENT: 5,
  ...extra,
})
/**
 * The tray's step equals its line's, so a case about which of them is used has to change one.
 * `extra` comes last and can replace the rows too.
 */
const tray = (extra: Row = {}, rows = [line()]) => ({
  TRAY_CODE: 'T1',
  START_PRICE: 100,
  QUOTATION_GRADIENT: 5,
  ecAuTrayresucList: rows,
  ...extra,
})

// Prices go to the nearest step counted from the start, and half a step goes up for both sides:
// (112.5 − 100) / 5 = 2.5 becomes 3 steps, 115, while a seller's 997.5 becomes 1000. The start is
// a buyer's lowest price and a seller's highest. Without a starting price the count begins at
// 0.01, so 73 by tens gives 70.01.
test.each<[Side, Row, unknown, unknown, string, string]>([
  ['buyer', {}, 100, 5, '90', '100.00'],
  ['buyer', {}, 100, 5, '112', '110.00'],
  ['buyer', {}, 100, 5, '112.5', '115.00'],
  ['buyer', { SET_STARTING_PRICE: 0, ROUND: 2 }, 50, 10, '73', '70.01'],
  ['buyer', {}, undefined, 0.5, '3.3', '3.50'],
  ['seller', {}, 1000, 5, '996', '995.00'],
  ['seller', {}, 1000, 5, '997.5', '1000.00'],
  ['seller', {}, 1000, 5, '1200', '1000.00'],
  ['seller', {}, undefined, 0.5, '10.3', '10.50'],
  // The steps would lead below zero.
  ['seller', {}, 10, 6, '0.5', '0.00'],
  ['buyer', {}, 0, 5, '0.01', '0.00'],
  ['buyer', {}, 100, 5, '', '100.00'],
  // A seller's empty or zero price is never snapped to the lowest step.
  ['seller', {}, 102, 5, '', ''],
  ['seller', {}, 100, 5, '0', '0'],
])('a %s’s price on the steps %o from %s by %s: %s is %s', (side, bout, start, step, price, becomes) => {
  expect(onSteps(side, { ...lines, ...bout }, { lines: [], price, start, step })).toBe(becomes)
})

describe('what is suggested', () => {
  // Lines that already carry the bidder's last price, in the field that an accepted bid fills in
  // `live.ts`.
  const own = (...prices: number[]) => prices.map(DETAIL_PRICE => line({ priceDetail: { DETAIL_PRICE } }))
  const two = [line(), line({ START_PRICE: 200 })]
  const hidden = { IS_OPEN_MAX_PRICE: 0 }
  // A whole tray gets a single offer, however many lines it has, and from round 2 on
  // CURRENT_START_PRICE matters.
  const secondRound = { IS_TRAY: 1, ROUND: 2 }
  const dearer = [line({ CURRENT_START_PRICE: 152 })]
  const twoDearer = [...dearer, line({ START_PRICE: 200, CURRENT_START_PRICE: 230 })]
  // Where the best price is a sum, the distance to it is handed out in whole steps, the first line
  // getting the odd one. Starts of 100 and 200 against 320: the target is 325, so 25 is missing,
  // which is 5 steps, 3 for the first line (115) and 2 for the second (210). Rows left undefined
  // mean the one default line.
  test.each<[string, Side, Row, Row, Row[] | undefined, string[]]>([
    ['a step above the best price', 'buyer', {}, { CURRENT_PRICE: 120 }, undefined, ['125.00']],
    ['a step above the own price while leading', 'buyer', {}, { CURRENT_PRICE: 120, MYPRICE: '120' }, own(120), ['125.00']],
    [
      'a step above the own price while the best is hidden',
      'buyer',
      { IS_OPEN_MAX_PRICE: 0 },
      { CURRENT_PRICE: 150, MYPRICE: 110 },
      undefined,
      ['115.00'],
    ],
    ['the start while the best is hidden', 'buyer', { IS_OPEN_MAX_PRICE: 0, ROUND: 2 }, { CURRENT_PRICE: 150 }, undefined, ['90.00']],
    ['a first price without a start', 'buyer', { SET_STARTING_PRICE: 0 }, { START_PRICE: '' }, undefined, ['0.01']],
    ['the start before the first own price', 'seller', {}, { CURRENT_PRICE: 80 }, undefined, ['100.00']],
    ['a step below the own price', 'seller', {}, { CURRENT_PRICE: 80, MYPRICE: 85 }, undefined, ['80.00']],
    ['nothing without a start', 'seller', { SET_STARTING_PRICE: 0 }, { CURRENT_PRICE: 80 }, undefined, ['0.00']],
    // The tray's best price is the sum of both lines.
    ['lines that pass the best sum by a step', 'buyer', {}, { CURRENT_PRICE: 320 }, two, ['115.00', '210.00']],
    ['the same from the own prices', 'buyer', {}, { CURRENT_PRICE: 260, MYPRICE: 250 }, own(100, 150), ['110.00', '155.00']],
    ['the own sum while the best is hidden', 'buyer', hidden, { CURRENT_PRICE: 900, MYPRICE: 310 }, two, ['110.00', '205.00']],
    ['each line’s start before a hidden best', 'buyer', hidden, { CURRENT_PRICE: 900 }, two, ['100.00', '200.00']],
    ['a step on each line while leading', 'buyer', {}, { CURRENT_PRICE: 250, MYPRICE: 250 }, own(100, 150), ['105.00', '155.00']],
    ['the start for a leader without a line’s price', 'buyer', {}, { CURRENT_PRICE: 120, MYPRICE: 120 }, undefined, ['100.00']],
    ['a step above the start for an empty best price', 'buyer', {}, { CURRENT_PRICE: '' }, undefined, ['105.00']],
    ['the start for a best price of 0', 'buyer', {}, { CURRENT_PRICE: 0 }, undefined, ['100.00']],
    ['the first line’s price for no other', 'seller', {}, { CURRENT_PRICE: 80, MYPRICE: 85 }, two, ['80.00', '200.00']],
    ['a later round’s start for a whole tray', 'buyer', secondRound, {}, dearer, ['157.00']],
    ['nothing behind that start', 'buyer', secondRound, { CURRENT_PRICE: 120 }, dearer, ['152.00']],
    ['the same downward', 'seller', { ...secondRound, ...hidden }, {}, undefined, ['90.00']],
    ['the sum of a later round’s starts', 'buyer', secondRound, { START_PRICE: 300 }, twoDearer, ['387.00']],
    ['nothing behind that sum', 'buyer', secondRound, { START_PRICE: 300, CURRENT_PRICE: 320 }, twoDearer, ['382.00']],
    ['that sum for a purchase', 'seller', secondRound, { START_PRICE: 300 }, two, ['175.00']],
    ['the first line’s start where a purchase goes by it', 'seller', secondRound, {}, two, ['85.00']],
    [
      'the tray’s step, not its only line’s',
      'buyer',
      { IS_TRAY: 1 },
      { CURRENT_PRICE: 120, QUOTATION_GRADIENT: 20 },
      undefined,
      ['140.00'],
    ],
    ['the line’s step for a tray without one', 'buyer', { IS_TRAY: 1 }, { CURRENT_PRICE: 320, QUOTATION_GRADIENT: '' }, two, ['325.00']],
    ['no first sealed price', 'seller', sealed, { CURRENT_PRICE: 80 }, undefined, ['']],
    ['a step for a whole tray', 'seller', { IS_TRAY: 1 }, { CURRENT_PRICE: 80 }, undefined, ['75.00']],
    ['the last sealed price', 'buyer', sealed, { ecAuPriceList: [{ PRICE: 88 }] }, undefined, ['88.00']],
  ])('%s', (_, side, bout, figures, rows, prices) => {
    // `lines` stays beneath `sealed` as well, so those cases still have its ROUND and
    // SET_STARTING_PRICE.
    expect(offersFor(side, { ...lines, ...bout }, tray(figures, rows as ReturnType<typeof line>[])).map(offer => offer.price)).toEqual(
      prices,
    )
  })
})

// Here start and step come from `offersFor` instead of being given by hand, so this covers how the
// two functions fit together. In round 2 a buyer's steps begin at 90, a seller's still at 100. A
// sealed total amount has no steps and is only formatted.
test.each<[string, Side, Row, string, string]>([
  ['a sealed unit price', 'buyer', sealed, '3.33', '100.00'],
  ['a sealed split', 'seller', { ...sealed, BIDDING_TYPE: 2 }, '83', '85.00'],
  ['no sealed amount', 'seller', { ...sealed, QUOTATION_MODE: 1 }, '1833', '1833.00'],
  ['a tray on sale, from its round’s start', 'buyer', { ...lines, IS_TRAY: 1, ROUND: 2 }, '1', '90.00'],
  ['a tray to buy, from its first start', 'seller', { ...lines, IS_TRAY: 1, ROUND: 2 }, '999', '100.00'],
])('the steps hold for %s', (_, side, bout, price, becomes) => {
  expect(onSteps(side, bout, { ...offersFor(side, bout, tray())[0]!, price })).toBe(becomes)
})

test('a sealed split goes on from the quantity of the own bid', () => {
  // The two quantities differ to show that the 12 of the own bid is taken, not the tray's 3.
  const figures = { BID_NUMBER: 3, ecAuPriceList: [{ PRICE: 88, BID_NUMBER: 12 }] }
  expect(offersFor('buyer', { ...sealed, BIDDING_TYPE: 2 }, tray(figures))).toMatchObject([{ price: '88.00', count: '12' }])
})

test('a quantity is at most what there is, and never made up', () => {
  // The line weighs 20, so 21 is cut to 20. Empty and zero pass unchanged, which leaves them for
  // `missing` to object to.
  const within = (count: string) => withinWeight({ lines: [line()], price: '1', count })
  expect(['', '0', '12.5', '21'].map(within)).toEqual(['', '0', '12.5', '20'])
})

test('bids of every kind', () => {
  const two = [line(), line({ TRAY_RESOURCE_ID: 'R2', GOODS_WEIGHT: 7 })]
  const bid = (side: Side, bout: Row) => {
    const offers = offersFor(side, bout, tray({}, two))
    // As floating-point numbers 0.1 + 0.2 is not exactly 0.3, so the expected 0.3 below fails
    // unless the sum is rounded.
    offers.forEach((offer, i) => (offer.price = ['0.1', '0.2'][i]!))
    return bidOf(side, bout, tray({}, two), offers)
  }
  const detail = (id: string, DETAIL_PRICE: number, count?: number) => ({
    TRAY_CODE: 'T1',
    DETAIL_PRICE,
    TRAY_RESOURCE_ID: id,
    ...(count && { count }),
  })
  const head = { boutCode: 'JJ1', trayCode: 'T1' }
  expect(bid('buyer', lines)).toEqual({ ...head, bjlb: '0', price: 0.3, priceDetailList: [detail('R1', 0.1), detail('R2', 0.2)] })
  // With BIDDING_TYPE 2 the head doesn't add up the lines: its price is 0.1, not 0.3, and its
  // quantity 7, not 27. Each line keeps its own.
  expect(bid('seller', { ...lines, BIDDING_TYPE: 2 })).toEqual({
    ...{ ...head, bjlb: '0', price: 0.1, count: 7 },
    priceDetailList: [detail('R1', 0.1, 20), detail('R2', 0.2, 7)],
  })
  expect(bid('buyer', { ...lines, IS_TRAY: 1 })).toEqual({ ...head, bjlb: '0', price: 0.1 })
  // `bjlb` is a number in sealed bids and a string in open ones; `toEqual` tells them apart.
  expect(bid('buyer', sealed)).toEqual({ ...head, bjlb: 0, price: 0.1 })
  // A sealed split has no price in its head, and names the first line only, with that line's
  // weight as the quantity.
  expect(bid('buyer', { ...sealed, BIDDING_TYPE: 2 })).toEqual({
    ...head,
    bjlb: 0,
    resuPrices: [{ resource_id: 'R1', price: 0.1, count: 20 }],
  })
})

test('what speaks against a price', () => {
  const hidden = { ...lines, IS_OPEN_MAX_PRICE: 0 }
  expect(beaten('buyer', lines, {}, 1000, 1000)).toBe('请大于当前报价，出价：1,000.00，当前报价：1,000.00')
  expect(beaten('seller', lines, {}, 100, 100)).toBe('请小于当前报价，出价：100.00，当前报价：100.00')
  // With a hidden best price the bidder is measured against the own price, 90, and the message
  // must not give away the 100.
  expect(beaten('buyer', hidden, { MYPRICE: 90 }, 80, 100)).toBe('请大于当前报价：90.00元')
  // A best price of 0 or undefined means that there is nothing to beat, as does a hidden one
  // before the first own price.
  const passes = [
    beaten('buyer', lines, {}, 100.01, 100),
    beaten('seller', lines, {}, 99.99, 100),
    beaten('buyer', hidden, {}, 1, 100),
    beaten('seller', hidden, { MYPRICE: 90 }, 120, 100),
    beaten('buyer', sealed, {}, 1, 100),
    beaten('seller', lines, {}, 950, undefined),
    beaten('seller', lines, {}, 950, 0),
  ]
  // Filtering keeps the texts of unexpected objections, so a failure shows which one was raised.
  expect(passes.filter(Boolean)).toEqual([])
  expect(missing([{ lines: [line()], price: '0.00' }])).toBe('品名为【 焦煤】必须出价')
  const counts = ['', '0', '0.5'].map(count => missing([{ lines: [line()], price: '1', count }]))
  expect(counts).toEqual(['品名为【 焦煤】必须填写出价数量', '品名为【 焦煤】必须填写出价数量', undefined])
})

test('what is asked before a bid', () => {
  const bout = { ...lines, DELAY_MARK: 1, DELAYENDDATE: '2026-01-05 12:00:00' }
  // The tray's total of 27 goes before the line's weight of 20, and a quantity in the offer before
  // both.
  const asked = (bout: Row, extra: Row = {}) =>
    question(bout, tray({ PLATTER_TOTAL_WEIGHT: 27 }), [{ lines: [line()], price: '1234.5', ...extra }])
  expect(asked(bout)).toBe('您此次出价1,234.50 元/吨,重量27吨,是否确认？\n本场此最大延时时间：2026-01-05 12:00:00，超出时间不再延时！')
  expect(asked({ ...sealed, QUOTATION_MODE: 1 })).toBe('您此次出价总价1,234.50元,重量27吨,是否确认？\n如需备注请填写')
  expect(asked(lines, { count: '3' })).toContain('重量3吨')
  const two = [
    { lines: [line()], price: '2315' },
    { lines: [line({ PARTSNAME_NAME: '块煤', PARTSNAME_WEIGHTUNIT: '件' })], price: '100', count: '4.5' },
  ]
  expect(question(lines, tray(), two)).toBe('您此次出价：\n焦煤 2,315.00 元/吨,重量20吨\n块煤 100.00 元/件,重量4.5件\n是否确认？')
  const limit = { ...lines, BID_ALERT_THRESHOLD: '1000' }
  const asks = (side: Side, bout: Row, price: string, adjusted?: Offer['adjusted']) =>
    asksFirst(side, bout, [{ lines: [line()], price, adjusted }])
  // Only a buyer below the threshold, with nothing adjusted, goes unasked. Reaching it exactly
  // asks, and so does having no threshold.
  expect([
    asks('buyer', limit, '999.99'),
    asks('buyer', limit, '999.99', { price: false, count: true }),
    asks('buyer', limit, '1000'),
    asks('buyer', lines, '1'),
    asks('seller', limit, '1'),
  ]).toEqual([false, true, true, true, true])
})

// Prices are compared as numbers, so '120.00' equals 120, but equal zeros are no lead. LX decides
// only where IS_OPEN_MAX_PRICE is the number 0; with the string '0' the prices do, and 110 against
// 120 is behind.
test.each<[Row, Row, string]>([
  [{ IS_RANKED: 1 }, { BID_RANK: 3 }, '第3名'],
  [{ IS_RANKED: 1 }, {}, '暂无排名'],
  [{}, { CURRENT_PRICE: 120, MYPRICE: '120.00' }, '领先'],
  [{}, { CURRENT_PRICE: 0, START_PRICE: 0, MYPRICE: 0 }, '非领先'],
  [{ IS_OPEN_MAX_PRICE: '0' }, { CURRENT_PRICE: 120, MYPRICE: 110, LX: 1 }, '非领先'],
  [{ IS_OPEN_MAX_PRICE: 0 }, { CURRENT_PRICE: 120, MYPRICE: 110, LX: 1 }, '领先'],
])('standing %o %o: %s', (bout, figures, word) => expect(standing(bout, figures)).toBe(word))
