/** The rules of bidding: what is suggested, which prices are possible, what a bid says and what speaks against it. */
import Big from 'big.js'
import { isNull } from '@/checks'
import { exact, number, precise } from '@/format'
import { is } from '@/ui/form/fields'
import type { Row } from '@/ui/screen'
import type { Side } from './places'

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
/** Only the number 0 hides what others do; what is missing, or a text, shows it. */
export const showsBest = (bout: Row) => bout.IS_OPEN_MAX_PRICE !== 0
export const showsCount = (bout: Row) => bout.IS_OPEN_JOIN_PEOPLE !== 0

const laterRound = (bout: Row) => Number(bout.ROUND) > 1
export const startPrice = (bout: Row, line: Row) => (laterRound(bout) ? line.CURRENT_START_PRICE : line.START_PRICE)

/** The best price so far, or where it starts. */
export const bestPrice = (tray: Row) => exact(isNull(tray.CURRENT_PRICE) ? tray.START_PRICE : tray.CURRENT_PRICE)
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
  /** Where a quantity is bid too. */
  count?: string
  /** The price lies on steps from here; sealed prices are free. */
  start?: unknown
  step?: unknown
}

const money = (value: unknown) => exact(value).toFixed(2)

/**
 * What is suggested: a step beyond the own price, or beyond the best one where it is known; without either the starting price.
 * Of several lines each goes by its own last price, since the tray's prices are not theirs.
 */
function suggested(side: Side, bout: Row, tray: Row, line?: Row) {
  const alone = !line || tray.ecAuTrayresucList.length === 1
  const last = line ? line.priceDetail?.DETAIL_PRICE : tray.MYPRICE
  const own = alone && !leads(tray) ? tray.MYPRICE : last
  const followsBest = alone && !leads(tray) && showsBest(bout) && (side === 'buyer' || !line)
  const from = exact(followsBest ? bestPrice(tray) : own)

  const step = exact((line ?? tray).QUOTATION_GRADIENT)
  const next = side === 'buyer' ? from.plus(step) : from.minus(step)
  if (!bestPrice(tray).eq(0) && !from.eq(0) && next.gt(0)) return money(next)
  if (hasNoStart(bout)) return side === 'buyer' ? '0.01' : '0.00'
  return money(line ? startPrice(bout, line) : tray.START_PRICE)
}

export function offersFor(side: Side, bout: Row, tray: Row): Offer[] {
  const lines: Row[] = tray.ecAuTrayresucList ?? []
  const [first = {}] = lines
  switch (mannerOf(bout)) {
    case 'lines':
      return lines.map(line => ({
        lines: [line],
        price: suggested(side, bout, tray, line),
        start: side === 'buyer' ? startPrice(bout, line) : line.START_PRICE,
        step: line.QUOTATION_GRADIENT,
        ...(isSplit(bout) && { count: String(line.priceDetail?.BID_NUMBER || line.GOODS_WEIGHT || '') }),
      }))
    case 'tray':
      return [{ lines, price: suggested(side, bout, tray), start: tray.START_PRICE, step: tray.QUOTATION_GRADIENT }]
    case 'sealedLine':
      return [{ lines: [first], price: money(tray.MYPRICE || 1), count: String(tray.BID_NUMBER || first.GOODS_WEIGHT || '') }]
    case 'sealedUnit':
    case 'sealedAmount':
      return [{ lines, price: money(tray.MYPRICE || 1) }]
    default:
      return []
  }
}

/**
 * The nearest price that lies on the steps from the starting price: upward for a buyer, downward for a seller. Nothing and zero stay,
 * and are refused later.
 */
export function onSteps(side: Side, bout: Row, offer: Offer) {
  const [price, start, step] = [offer.price, offer.start, offer.step].map(exact) as [Big, Big, Big]
  if (price.lte(0)) return offer.price
  if (start.gt(0) && (side === 'buyer' ? price.lt(start) : price.gt(start))) return money(start)
  if (step.lte(0)) return money(price)
  const from = side === 'buyer' && start.gt(0) && hasNoStart(bout) && laterRound(bout) ? Big(0.01) : start
  const found = step.times(precise(price.minus(from), step, '/', 0)).plus(from)
  return money(found.gt(0) ? found : found.plus(step))
}

/** A quantity is more than nothing and at most what there is. */
export function withinWeight({ count, lines: [line] }: Offer) {
  const most = exact(line?.GOODS_WEIGHT)
  if (exact(count).eq(0)) return '0.000001'
  return most.gt(0) && exact(count).gt(most) ? most.toFixed() : count
}

const total = (offers: Offer[]) => offers.reduce((sum, { price }) => sum.plus(exact(price)), Big(0))

/** A bid as the server takes it. A sale's lines count together; a purchase goes by its first. */
export function bidOf(side: Side, bout: Row, tray: Row, offers: Offer[]): Row {
  const [first] = offers as [Offer]
  const price = Number(side === 'buyer' ? total(offers) : first.price)
  const bid = { boutCode: bout.BOUT_CODE, trayCode: tray.TRAY_CODE, bjlb: isOpen(bout) ? '0' : 0 }
  if (mannerOf(bout) === 'sealedLine')
    return { ...bid, resuPrices: [{ resource_id: first.lines[0]!.TRAY_RESOURCE_ID, price, count: Number(first.count) }] }
  if (mannerOf(bout) !== 'lines') return { ...bid, price }

  const last = offers.at(-1)!
  const priceDetailList = offers.map(({ lines: [line], price, count }) => ({
    TRAY_CODE: line!.TRAY_CODE,
    DETAIL_PRICE: Number(price),
    TRAY_RESOURCE_ID: line!.TRAY_RESOURCE_ID,
    ...(count !== undefined && { count: Number(count) }),
  }))
  return { ...bid, price, ...(last.count !== undefined && { count: Number(last.count) }), priceDetailList }
}

/** A price that must be there. */
export function missing(offers: Offer[]) {
  const offer = offers.find(({ price }) => exact(price).lte(0))
  return offer && `品名为【 ${offer.lines[0]?.PARTSNAME_NAME ?? ''}】必须出价`
}

/** Why a price can't win against the best one of the moment. Where that is hidden, a buyer may at least not fall behind the own price. */
export function beaten(side: Side, bout: Row, tray: Row, price: number, best: unknown) {
  if (!isOpen(bout)) return
  const [bid, current, own] = [price, best, tray.MYPRICE].map(exact) as [Big, Big, Big]
  if (showsBest(bout)) {
    if (side === 'buyer' ? bid.gt(current) : bid.lt(current)) return
    return `请${side === 'buyer' ? '大' : '小'}于当前报价，出价：${number(price)}，当前报价：${number(best)}`
  }
  if (side === 'buyer' && !own.eq(0) && bid.lt(current) && bid.lt(own)) return `请大于当前报价：${number(tray.MYPRICE)}元`
}

/** A buyer's open bid below the threshold goes out without a question. */
export const asksFirst = (side: Side, bout: Row, price: number) =>
  side === 'seller' || !isOpen(bout) || isNull(bout.BID_ALERT_THRESHOLD) || exact(price).gte(exact(bout.BID_ALERT_THRESHOLD))

export const priceUnit = (bout: Row, unit?: string) => (mannerOf(bout) === 'sealedAmount' || !unit ? ' 元' : ` 元/${unit}`)

export function question(bout: Row, tray: Row, offers: Offer[]) {
  const unit = tray.ecAuTrayresucList?.[0]?.PARTSNAME_WEIGHTUNIT
  const byAmount = mannerOf(bout) === 'sealedAmount'
  const weight = `${offers[0]?.count ?? tray.PLATTER_TOTAL_WEIGHT ?? ''}${unit ?? '吨'}`
  const asked = `您此次出价${byAmount ? '总价' : ''}${number(total(offers))}${byAmount ? '元' : priceUnit(bout, unit)},重量${weight},是否确认？`
  if (!isOpen(bout)) return asked + '\n如需备注请填写'
  const mayGoOn = is(bout.DELAY_MARK, 1) && bout.DELAYENDDATE
  return mayGoOn ? `${asked}\n本场此最大延时时间：${bout.DELAYENDDATE}，超出时间不再延时！` : asked
}
