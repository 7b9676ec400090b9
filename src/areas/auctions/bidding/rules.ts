/** The rules of bidding: suggested prices, valid prices, the bid's payload and its validation. */
import Big from 'big.js'
import { is, isNull } from '@/checks'
import { exact, listOf, number, precise } from '@/format'
import type { Row } from '@/ui/screen'
import type { Side } from '../places'

/**
 * What a bid is for: the lines of a tray, each with its own price, or the whole tray; in sealed auctions one line, or the whole
 * tray by its unit price or by its amount.
 */
export type Manner = 'lines' | 'tray' | 'sealedLine' | 'sealedUnit' | 'sealedAmount'

const manners: [Manner, Row][] = [
  ['lines', { BIDDING_MODE: 1, BOUT_TYPE: 1, IS_TRAY: 0 }],
  ['tray', { BIDDING_MODE: 1, BOUT_TYPE: 1 }],
  ['tray', { BIDDING_MODE: 1, BOUT_TYPE: 2 }],
  ['sealedLine', { BIDDING_MODE: 2, BOUT_TYPE: 2, QUOTATION_MODE: 2, BIDDING_TYPE: 2 }],
  ['sealedUnit', { BIDDING_MODE: 2, BOUT_TYPE: 2, QUOTATION_MODE: 2, BIDDING_TYPE: 1 }],
  ['sealedAmount', { BIDDING_MODE: 2, BOUT_TYPE: 2, QUOTATION_MODE: 1, BIDDING_TYPE: 1 }],
]
export const mannerOf = (bout: Row) => manners.find(([, signs]) => Object.entries(signs).every(([key, code]) => is(bout[key], code)))?.[0]
export const isOpen = (bout: Row) => ['lines', 'tray'].includes(mannerOf(bout)!)

/** Bidders name a quantity beside the price. */
export const isSplit = (bout: Row) => is(bout.BIDDING_TYPE, 2)
export const hasNoStart = (bout: Row) => is(bout.SET_STARTING_PRICE, 0)
/** Only the number 0 hides other bidders' figures; a missing value or a string (even "0") shows them. */
export const showsBest = (bout: Row) => bout.IS_OPEN_MAX_PRICE !== 0
export const showsCount = (bout: Row) => bout.IS_OPEN_JOIN_PEOPLE !== 0

const laterRound = (bout: Row) => Number(bout.ROUND) > 1
export const startPrice = (bout: Row, line: Row) => (laterRound(bout) ? line.CURRENT_START_PRICE : line.START_PRICE)

export const linesOf = (tray: Row) => listOf(tray.ecAuTrayresucList)

/** The best price so far, or else the starting price. */
export const bestPrice = (tray: Row) => exact(tray.CURRENT_PRICE ?? tray.START_PRICE)
const leads = (tray: Row) => !bestPrice(tray).eq(0) && bestPrice(tray).eq(exact(tray.MYPRICE))

export function standing(bout: Row, tray: Row) {
  if (is(bout.IS_RANKED, 1)) return tray.BID_RANK ? `第${tray.BID_RANK}名` : '暂无排名'
  return (showsBest(bout) ? leads(tray) : is(tray.LX, 1)) ? '领先' : '非领先'
}

/** What the bidder fills in: texts, as typed. */
export interface Offer {
  /** The lines that it is for. */
  lines: Row[]
  price: string
  /** Set only when a quantity is bid too. */
  count?: string
  /** The values that were changed when their boxes were left: they aren't what the bidder has typed. */
  adjusted?: { price?: boolean; count?: boolean }
  /** Valid prices are `start` plus or minus whole steps; a sealed bid by amount has no steps. */
  start?: unknown
  step?: unknown
}

const money = (value: unknown) => exact(value).toFixed(2)

const sum = (values: unknown[]) => values.reduce<Big>((all, value) => all.plus(exact(value)), Big(0))
const isSet = (value: unknown) => !exact(value).eq(0)
const lastPrice = (line: Row) => line.priceDetail?.DETAIL_PRICE

/** A line's opening price. For a purchase without a starting price it is 0, meaning no suggestion. */
function openingPrice(side: Side, bout: Row, line: Row) {
  if (hasNoStart(bout)) return Big(side === 'buyer' ? '0.01' : 0)
  return exact(startPrice(bout, line))
}

/** One step beyond `price`; the opening price if `price` is unset or the result would be 0 or less. */
function stepBeyond(side: Side, bout: Row, line: Row, price: unknown) {
  const step = exact(line.QUOTATION_GRADIENT)
  const next = side === 'buyer' ? exact(price).plus(step) : exact(price).minus(step)
  return isSet(price) && next.gt(0) ? next : openingPrice(side, bout, line)
}

/** The price that a bid must pass, as far as the bidder may know it. */
function priceToPass(bout: Row, tray: Row) {
  if (!isSet(bestPrice(tray))) return 0
  return showsBest(bout) ? bestPrice(tray) : tray.MYPRICE
}

/** The leader steps up from their last price on each line; others from the price to beat, which is the sum over all lines. */
function salePrices(bout: Row, tray: Row) {
  const lines = linesOf(tray)
  if (leads(tray) && (lines.length === 1 || lines.every(line => isSet(lastPrice(line)))))
    return lines.map(line => stepBeyond('buyer', bout, line, lastPrice(line)))
  const toPass = priceToPass(bout, tray)
  if (lines.length === 1 || !isSet(toPass)) return lines.map(line => stepBeyond('buyer', bout, line, toPass))

  const prices = lines.map(line => (isSet(lastPrice(line)) ? exact(lastPrice(line)) : openingPrice('buyer', bout, line)))
  const steps = lines.map(line => exact(isSet(line.QUOTATION_GRADIENT) ? line.QUOTATION_GRADIENT : '0.01'))
  return raisedTo(exact(toPass).plus(isSet(tray.QUOTATION_GRADIENT) ? exact(tray.QUOTATION_GRADIENT) : (steps[0] ?? 0)), prices, steps)
}

/** Raises the prices in turn, each by its own steps, until together they reach the goal. */
function raisedTo(goal: Big, prices: Big[], steps: Big[]) {
  let gap = goal.minus(sum(prices))
  if (gap.lte(0) || !prices.length) return prices
  const turns = gap.div(sum(steps)).round(0, Big.roundDown)
  gap = gap.minus(turns.times(sum(steps)))
  return prices.map((price, at) => {
    const oneMore = gap.gt(0) ? 1 : 0
    gap = gap.minus(steps[at]!)
    return price.plus(steps[at]!.times(turns.plus(oneMore)))
  })
}

/** A seller steps down from their own last price, never from the best one. The tray's MYPRICE covers the first line only. */
const purchasePrices = (bout: Row, tray: Row) =>
  linesOf(tray).map((line, at) => {
    const own = leads(tray) || at > 0 ? lastPrice(line) : tray.MYPRICE
    return stepBeyond('seller', bout, line, isSet(bestPrice(tray)) ? own : 0)
  })

/** A whole tray is bid for like one line, with the tray's own start and step. The start of a later round is the sum of its lines'. */
function asOneLine(side: Side, tray: Row): Row {
  const lines = linesOf(tray)
  const [first = {}] = lines
  // A purchase may be priced by its first line alone; then the tray's starting price equals that line's.
  const counted = side === 'seller' && exact(tray.START_PRICE).eq(exact(first.START_PRICE)) ? [first] : lines
  const together = (key: string) => sum(counted.map(line => line[key])).toFixed()
  return {
    START_PRICE: isSet(tray.START_PRICE) ? tray.START_PRICE : together('START_PRICE'),
    CURRENT_START_PRICE: together('CURRENT_START_PRICE'),
    QUOTATION_GRADIENT: isSet(tray.QUOTATION_GRADIENT) ? tray.QUOTATION_GRADIENT : first.QUOTATION_GRADIENT,
  }
}

/** One step beyond the price to beat, and never worse than the round's starting price. */
function trayPrice(side: Side, bout: Row, tray: Row) {
  const line = asOneLine(side, tray)
  const start = exact(startPrice(bout, line))
  const next = stepBeyond(side, bout, line, priceToPass(bout, { ...tray, START_PRICE: start }))
  const behind = !hasNoStart(bout) && isSet(start) && (side === 'buyer' ? next.lt(start) : next.gt(start))
  return behind ? start : next
}

export function offersFor(side: Side, bout: Row, latest: Row): Offer[] {
  // A best price that is empty means that nobody has bid.
  const tray: Row = { ...latest, CURRENT_PRICE: isNull(latest.CURRENT_PRICE) ? undefined : latest.CURRENT_PRICE }
  const lines = linesOf(tray)
  const [first = {}] = lines
  // In every round, a purchase counts its steps from the original starting price.
  const steps = (line: Row) => ({ start: side === 'buyer' ? startPrice(bout, line) : line.START_PRICE, step: line.QUOTATION_GRADIENT })
  const countOf = (line: Row, bid?: Row) => String(bid?.BID_NUMBER || line.GOODS_WEIGHT || '')
  // A sealed bid has no market price to follow: the input starts with the bidder's last bid, or empty.
  const [own] = listOf(tray.ecAuPriceList)
  const sealed = isSet(own?.PRICE) ? money(own!.PRICE) : ''

  switch (mannerOf(bout)) {
    case 'lines': {
      const prices = side === 'buyer' ? salePrices(bout, tray) : purchasePrices(bout, tray)
      return lines.map((line, at) => ({
        lines: [line],
        price: money(prices[at]),
        ...steps(line),
        ...(isSplit(bout) && { count: countOf(line, line.priceDetail) }),
      }))
    }
    case 'tray':
      return [{ lines, price: money(trayPrice(side, bout, tray)), ...steps(asOneLine(side, tray)) }]
    case 'sealedLine':
      return [{ lines: [first], price: sealed, count: countOf(first, own), ...steps(first) }]
    case 'sealedUnit':
      return [{ lines, price: sealed, ...steps(first) }]
    case 'sealedAmount':
      return [{ lines, price: sealed }]
    default:
      return []
  }
}

/**
 * The nearest price that is a whole number of steps from the starting price: upward for a buyer, downward for a seller. A result of 0
 * is refused later; a seller's empty input stays empty, since they can't have meant the lowest step.
 */
export function onSteps(side: Side, bout: Row, offer: Offer) {
  const [price, start, step] = [offer.price, offer.start, offer.step].map(exact) as [Big, Big, Big]
  if (start.gt(0) && (side === 'buyer' ? price.lt(start) : price.gt(start))) return money(start)
  if (price.lte(0)) return offer.price
  if (step.lte(0)) return money(price)
  const from = side === 'buyer' && start.gt(0) && hasNoStart(bout) && laterRound(bout) ? Big(0.01) : start
  const found = step.times(precise(price.minus(from), step, '/', 0)).plus(from)
  return money(found.gt(0) ? found : 0)
}

/** Clamps a quantity to the line's weight. An empty one stays empty, and is asked for. */
export function withinWeight({ count, lines: [line] }: Offer) {
  const most = exact(line?.GOODS_WEIGHT)
  return most.gt(0) && exact(count).gt(most) ? most.toFixed() : count
}

const total = (offers: Offer[]) => sum(offers.map(({ price }) => price))

/** A bid's payload. Its price is the sum of all lines in a sale, and the first line's in a purchase. */
export function bidOf(side: Side, bout: Row, tray: Row, offers: Offer[]): Row {
  const [first] = offers as [Offer]
  const price = Number(side === 'buyer' ? total(offers) : first.price)
  const head = { boutCode: bout.BOUT_CODE, trayCode: tray.TRAY_CODE }
  switch (mannerOf(bout)) {
    case 'sealedLine':
      return { ...head, bjlb: 0, resuPrices: [{ resource_id: first.lines[0]!.TRAY_RESOURCE_ID, price, count: Number(first.count) }] }
    case 'sealedUnit':
      return { ...head, bjlb: 0, price }
    case 'sealedAmount':
      return { ...head, price, bjlb: 0 }
    case 'tray':
      return { ...head, price, bjlb: '0' }
  }

  const last = offers.at(-1)!
  const priceDetailList = offers.map(({ lines: [line], price, count }) => ({
    TRAY_CODE: line!.TRAY_CODE,
    DETAIL_PRICE: Number(price),
    TRAY_RESOURCE_ID: line!.TRAY_RESOURCE_ID,
    ...(count !== undefined && { count: Number(count) }),
  }))
  return { ...head, price, bjlb: '0', ...(last.count !== undefined && { count: Number(last.count) }), priceDetailList }
}

/** The error message for the first offer without a price or a quantity, if any. */
export function missing(offers: Offer[]) {
  for (const { lines, price, count } of offers) {
    const name = `品名为【 ${lines[0]?.PARTSNAME_NAME ?? ''}】`
    if (exact(price).lte(0)) return name + '必须出价'
    if (count !== undefined && exact(count).lte(0)) return name + '必须填写出价数量'
  }
}

/** The error message if a price doesn't beat the current best. If that is hidden, a buyer still may not go below their own last bid. */
export function beaten(side: Side, bout: Row, tray: Row, price: number, best: unknown) {
  if (!isOpen(bout)) return
  const [bid, current, own] = [price, best, tray.MYPRICE].map(exact) as [Big, Big, Big]
  // The first bid in an auction without a starting price has nothing to beat.
  if (current.eq(0)) return
  if (showsBest(bout)) {
    if (side === 'buyer' ? bid.gt(current) : bid.lt(current)) return
    return `请${side === 'buyer' ? '大' : '小'}于当前报价，出价：${number(price)}，当前报价：${number(best)}`
  }
  if (side === 'buyer' && !own.eq(0) && bid.lt(current) && bid.lt(own)) return `请大于当前报价：${number(tray.MYPRICE)}元`
}

/** A buyer's open bid below the alert threshold is sent without confirmation, unless it differs from what they typed. */
export const asksFirst = (side: Side, bout: Row, offers: Offer[]) =>
  side === 'seller' ||
  !isOpen(bout) ||
  isNull(bout.BID_ALERT_THRESHOLD) ||
  total(offers).gte(exact(bout.BID_ALERT_THRESHOLD)) ||
  offers.some(({ adjusted }) => adjusted?.price || adjusted?.count)

export const priceUnit = (bout: Row, unit?: string) => (mannerOf(bout) === 'sealedAmount' || !unit ? ' 元' : ` 元/${unit}`)

/** Each of several lines is named with its own price and quantity, since unit prices don't add up. */
export function question(bout: Row, tray: Row, offers: Offer[]) {
  const byAmount = mannerOf(bout) === 'sealedAmount'
  const bid = ({ lines: [line], price, count }: Offer, weight: unknown) => {
    const unit = line?.PARTSNAME_WEIGHTUNIT
    return `${number(price)}${byAmount ? '元' : priceUnit(bout, unit)},重量${count ?? weight ?? ''}${unit ?? '吨'}`
  }
  const named = offers.map(offer => `${offer.lines[0]?.PARTSNAME_NAME ?? ''} ${bid(offer, offer.lines[0]?.GOODS_WEIGHT)}`)
  const asked =
    offers.length > 1
      ? ['您此次出价：', ...named, '是否确认？'].join('\n')
      : `您此次出价${byAmount ? '总价' : ''}${bid(offers[0]!, tray.PLATTER_TOTAL_WEIGHT)},是否确认？`
  if (!isOpen(bout)) return asked + '\n如需备注请填写'
  const mayGoOn = is(bout.DELAY_MARK, 1) && bout.DELAYENDDATE
  return mayGoOn ? `${asked}\n本场此最大延时时间：${bout.DELAYENDDATE}，超出时间不再延时！` : asked
}
