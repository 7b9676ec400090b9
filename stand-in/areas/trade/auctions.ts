/**
 * Auctions of goods for sale, where buyers raise the price, and of purchases, where sellers lower it.
 *
 * A whole auction takes a few minutes: some run and some are about to begin when the server is first asked, and each that begins
 * is followed by another. A scripted rival answers the first bids.
 */
import { cents, total, totalMoney } from '../../figures'
import { list, open, paged, top, type Area, type Operation } from '../../operations'
import { anyoneOf, type User } from '../../people'
import { companyName, kind, office, refuse, type Row } from '../../records'
import { day, fields, rows, soon } from '../../seeds'
import { order } from './trade-hall'

/** How long the rival thinks, and how often it bids. */
const rival = { pause: 5000, bids: 2 }
/** If the auction allows extensions, a late bid moves its end to this many minutes from now. */
const EXTENSION = 1

/** BUSINESS_TYPE 1 sells and goes up, 2 buys and goes down. */
const isSale = (row: Row) => Number(row.BUSINESS_TYPE) === 1
/**
 * In this mode a bid is a price for the whole weight, otherwise a unit price. `usual` sets no
 * QUOTATION_MODE, so a bout counts as unit priced unless its plan says 1.
 */
const byAmount = (row: Row) => row.QUOTATION_MODE === 1
/**
 * The comparison is strict: a price equal to the other does not beat it, in either direction.
 */
const beats = (row: Row, price: number, other: number) => (isSale(row) ? price > other : price < other)

const weight = (row: Row) => cents(total(row.goods, 'GOODS_WEIGHT'))

/**
 * `company` is the same key that `members` uses, and `at` is in milliseconds, with 0 for a seeded
 * bid. `details` follows the order of the bout's goods, because `deal` and `tray` match them by
 * index.
 */
interface Bid {
  company: string
  price: number
  count?: number
  details?: Row[]
  at: number
}

const usual = { BIDDING_MODE: 1, BOUT_TYPE: 1, IS_TRAY: 0, BIDDING_TYPE: 1, SET_STARTING_PRICE: 1, BID_ALERT_THRESHOLD: 1000, ROUND: 1 }
/**
 * BIDDING_MODE 2 makes `placeBid` skip the comparison with earlier bids, so any positive price is
 * taken.
 */
const sealed = { BIDDING_MODE: 2, BOUT_TYPE: 2, QUOTATION_MODE: 2, BIDDING_TYPE: 1, IS_RANKED: 1 }
/** For each seeded bout: its start and end in minutes from now, its special fields, and the usual bidder's BOUT_OPERATE. */
const plan: [starts: number, ends: number, more?: Row, operate?: string][] = [
  [-1, 6],
  [2, 6, { MARGIN_AMOUNT: 20000, DELAY_MARK: 1 }],
  [-2, 12, { IS_TRAY: 1, IS_RANKED: 1 }, 'QUOTE'],
  [4, 9, { IS_QUALIFICATION_RESTRICTTIONS: 1, IS_OPEN_MAX_PRICE: 0, IS_OPEN_JOIN_PEOPLE: 0, MARGIN_AMOUNT: 5000 }, 'NO_QUALIFICATION'],
  [-2, 60, { BIDDING_TYPE: 2, lines: 2 }, 'QUOTE'],
  [-3, 60, { ...sealed, BIDDING_TYPE: 2 }, 'QUOTE'],
  [-3, 60, sealed, 'QUOTE'],
  [-3, 60, { ...sealed, QUOTATION_MODE: 1 }, 'QUOTE'],
  [-3, 60, { SET_STARTING_PRICE: 0, ROUND: 2 }, 'QUOTE'],
  [-3, 60, { IS_TRAY: 1, ROUND: 2 }, 'QUOTE'],
  [900, 960, { MARGIN_AMOUNT: 8000 }, 'UN_EXAMINE'],
  [900, 960, {}, 'FAIL_EXAMINE'],
  [900, 960, { MARGIN_AMOUNT: 3000000 }, 'NO_DEPOSIT'],
  [900, 960, {}, 'CANCEL'],
  [4000, 4060, { BOUT_STATUS: 20 }],
]
/**
 * Finished bouts of each direction, seeded after the 15 planned ones: 2 * (15 + 14) gives 58
 * bouts.
 */
const PAST = 14
/** Who published a session, and who would bid in it. */
const publisher = (sale: boolean) => (sale ? 'seller' : 'buyer')
const bidder = (sale: boolean) => (sale ? 'buyer' : 'seller')

/**
 * The clock moves a bout along by its own date columns, so changing END_DATE also changes when it
 * ends. States 60 and 70 have no step, since the handler for 50 sets them.
 */
export const bout = kind('竞价场次', 'BOUT_CODE', 'publisher', {
  open: true,
  mark: 'JJ',
  state: 'BOUT_STATUS',
  dictionary: 'trade/门户-竞价场次状态',
  states: '20:未开始 30:报名中 40:竞价中 50:已结束 60:已成交 70:已流拍',
  steps: [
    [20, 'OPEN_DATE', 'clock', 30],
    [30, 'START_DATE', 'clock', 40],
    [40, 'END_DATE', 'clock', 50],
  ],
  seeds: 2 * (plan.length + PAST),
  fields: 'WAREHOUSE_ADDRESS SHIPPING_METHOD DATA_SYSTEMDATE REMARK',
  // Even numbers are sales and odd ones purchases, and each pair shares a plan entry. Number 33 is
  // a purchase with `at` 16 and, after 15 planned bouts, `past` 1.
  more: (i, { BOUT_CODE }) => {
    const sale = i % 2 === 0
    const at = Math.floor(i / 2)
    const past = at - plan.length
    // Beyond the plan, bouts lie one more day back each and last half an hour: `past` 1 ran from
    // -2880 to -2850 and has two lines. `lines` is taken out here so that it does not end up as a
    // column of the bout.
    const [starts, ends, { lines = 1, ...more } = {}, operate] = plan[at] ?? [
      -1440 * (past + 1),
      -1440 * (past + 1) + 30,
      { lines: past === 1 ? 2 : 1 },
    ]
    // Start prices are rounded to tens, 843 to 840. In a second round the current start price lies
    // 20 beyond that, at 860 for a sale and 820 for a purchase.
    const goods: Row[] = rows(lines, 'PARTSNAME_NAME GOODS_SPEC GOODS_MATERIAL PARTSNAME_WEIGHTUNIT GOODS_WEIGHT GOODS_INPRICE', i).map(
      ({ GOODS_INPRICE, ...line }, n) => ({
        ...line,
        TRAY_CODE: BOUT_CODE + 'T1',
        TRAY_RESOURCE_ID: `${BOUT_CODE}T1-${n + 1}`,
        GOODS_METERING: (i % 3) + 1,
        START_PRICE: Math.round(GOODS_INPRICE / 10) * 10,
        CURRENT_START_PRICE: more.ROUND > 1 ? Math.round(GOODS_INPRICE / 10) * 10 + (sale ? 20 : -20) : undefined,
        QUOTATION_GRADIENT: 5,
        EXPAND_ATTR: ['全水分 8.5%', ''][i % 2],
        FILE_PATH: `sample/${line.PARTSNAME_NAME}.png`,
        QUALITY_REPORT_PATH: n ? '' : `sample/质检报告${i + 1}.pdf`,
      }),
    )
    // Finished bouts go in turn to the usual bidder, to the rival and to nobody. The empty result
    // of the third case leads to state 70 and to no bids.
    const won = past >= 0 && past % 3 < 2 ? [bidder(sale), 'rival'][past % 3]! : ''
    // The only seeded bid is the winner's or, in a running bout, the rival's opening bid.
    const first = won || (past < 0 && starts <= 0 && 'rival')
    // The price has to fit `startPrice` and `deal`: a sale's is a sum over its lines, so the extra
    // 25 counts once per line. Starts of 840 and 600 give 1490, while a purchase starting at 840
    // gives 815.
    const unitPrice = sale ? total(goods, 'START_PRICE') + 25 * goods.length : goods[0]!.START_PRICE - 25
    const price = byAmount(more) ? unitPrice * weight({ goods }) : unitPrice
    // `usual` and then the plan's fields come after the computed ones and so override them; that
    // is how the last plan entry gets state 20. A usual bidder without BOUT_OPERATE in a planned
    // bout is left out of `members` and can still join.
    return {
      parties: { publisher: publisher(sale) },
      BUSINESS_TYPE: sale ? 1 : 2,
      BOUT_NAME: `${goods[0]!.PARTSNAME_NAME}${sale ? '竞价销售' : '竞价采购'}第${at + 1}期`,
      BOUT_STATUS: past >= 0 ? (won ? 60 : 70) : starts <= 0 ? 40 : 30,
      OPEN_DATE: soon(starts - 60),
      START_DATE: soon(starts),
      END_DATE: soon(ends),
      DELAYENDDATE: soon(ends + 10),
      MARGIN_DEADLINE_DATE: soon(starts),
      SALE_DATE: day(7),
      ISANNOUNCEMENT: won ? 1 : 0,
      // Of the bouts that were won, the oldest have had their service fee paid.
      FREE_FLAG: past < 6 ? 0 : 1,
      BOUT_ANNOUNCE_PDF: at % 4 === 3 ? `sample/竞价公告${at}.pdf` : '',
      ...usual,
      ...more,
      goods,
      members: { rival: 'QUOTE', ...(operate ? { [bidder(sale)]: operate } : past >= 0 && { [bidder(sale)]: 'QUOTE' }) },
      bids: first ? [{ company: first, price, at: 0 }] : [],
    }
  },
  // Goods, members and bids are blanked, and the viewer gets figures derived from them instead.
  // BOUT_OPERATE, the tray and IS_WIN depend on who asks, so a shown row must not be reused for
  // another user.
  shown: (row, me) => ({
    goods: undefined,
    members: undefined,
    bids: undefined,
    BOUT_OPERATE: operateOf(row, me) ?? (row.IS_QUALIFICATION_RESTRICTTIONS ? 'NO_QUALIFICATION' : 'JOIN'),
    OLDENDDATE: row.END_DATE,
    traylist: [tray(row, me)],
    totleCount: row.goods.length,
    totleWeight: weight(row),
    STATUS: row.BOUT_STATUS,
    STATUS_NAME: bout.states.get(String(row.BOUT_STATUS)),
    IS_WIN: row.BOUT_STATUS === 60 && ranked(row)[0]?.company === me.company ? '是' : '否',
    showRecord: row.bids.length ? 1 : 0,
  }),
})

/** A company's BOUT_OPERATE. If its files need review, `members` holds the time from which it may bid instead. */
const operateOf = (row: Row, me: User): string | undefined => {
  const operate = row.members[me.company]
  // The review ends by comparing times on reading. Nothing is written back, so the number stays in
  // `members` and other code has to ask through this function.
  return typeof operate === 'number' ? (Date.now() < operate ? 'UN_EXAMINE' : 'QUOTE') : operate
}
/** Each company's last bid, the best first. */
export const ranked = (row: Row): Bid[] =>
  [...new Map((row.bids as Bid[]).map(bid => [bid.company, bid])).values()].sort((one, other) =>
    beats(row, one.price, other.price) ? -1 : 1,
  )
/**
 * Bids are appended as they come in, so the last one found is the company's current one. It is
 * undefined if the company has not bid.
 */
const bidOf = (row: Row, me: User) => (row.bids as Bid[]).findLast(bid => bid.company === me.company)
/** A sale's start price is the sum over its lines; a purchase uses that of its first line. */
const startPrice = (row: Row) => (isSale(row) ? totalMoney(row.goods, 'START_PRICE') : row.goods[0].START_PRICE)

/** What the best bid buys: each line with its unit price and its quantity. */
function deal(row: Row): Row[] {
  // There must be at least one bid. The callers here check for a best bid first, and users of
  // `dealAmount` have to do the same.
  const best = ranked(row)[0]!
  // A sale's surplus is shared equally among its lines: 1490 against starts of 840 and 600 leaves
  // 50, so the unit prices become 865 and 625. A purchase applies the whole difference to each
  // line.
  const beyondStart = (best.price - startPrice(row)) / (isSale(row) ? row.goods.length : 1)
  return row.goods.map((line: Row, i: number) => {
    const named = best.details?.[i]
    // A bid for the whole amount is divided by the total weight, which gives all lines the same
    // unit price: 81500 for 100 is 815.
    const unitPrice = byAmount(row) ? best.price / weight(row) : line.START_PRICE + beyondStart
    // The quantity named for the line goes first, then the one for the whole bid, then the full
    // weight offered; a seeded bid names none and so takes everything. The amount is worked out
    // from the price before `cents` is applied to it.
    const TRANSACTION_NUMBER = Number(named?.count ?? best.count ?? line.GOODS_WEIGHT)
    const price = Number(named?.DETAIL_PRICE ?? unitPrice)
    return { ...line, DETAIL_PRICE: cents(price), TRANSACTION_NUMBER, amount: cents(price * TRANSACTION_NUMBER) }
  })
}
export const dealAmount = (row: Row) => totalMoney(deal(row), 'amount')

/**
 * Trays know fewer states than bouts: 20 and 30 both become 30, and whatever is missing here, such
 * as 60 or 70, becomes 50.
 */
const trayStates: Row = { 20: 30, 30: 30, 40: 40 }
/**
 * The tray is not stored but computed from the bout at each call, as the given user sees it.
 * CURRENT_PRICE stays undefined until someone bids, whereas START_PRICE is there from the
 * beginning.
 */
function tray(row: Row, me: User) {
  const own = bidOf(row, me)
  return {
    TRAY_CODE: row.BOUT_CODE + 'T1',
    STATUS: trayStates[row.BOUT_STATUS] ?? 50,
    END_DATE: row.END_DATE,
    START_PRICE: startPrice(row),
    CURRENT_PRICE: ranked(row)[0]?.price,
    MYPRICE: own?.price,
    QUOTATION_GRADIENT: row.goods[0].QUOTATION_GRADIENT,
    PLATTER_TOTAL_WEIGHT: weight(row),
    ecAuTrayresucList: row.goods.map((line: Row, i: number) => ({
      ...line,
      ...(own?.details && { priceDetail: { DETAIL_PRICE: own.details[i]?.DETAIL_PRICE, BID_NUMBER: own.details[i]?.count } }),
    })),
  }
}
/**
 * A list of one bid or none, in the form that the app expects; the time of the bid serves as its
 * id.
 */
const prices = (row: Row, me: User) => {
  const own = bidOf(row, me)
  return own ? [{ BOUT_CODE: row.BOUT_CODE, BID_ID: own.at, PRICE: own.price, BID_NUMBER: own.count }] : []
}

export const boutNamed = (code: unknown) => bout.rows.find(row => row.BOUT_CODE === code) ?? refuse('竞价场次不存在')
/**
 * A bout has a single tray, whose code is the bout's code plus T1. Removing that ending leads back
 * to the bout, so the codes built in this file must keep it.
 */
const byTray = ({ trayCode }: Row) => boutNamed(String(trayCode ?? '').replace(/T1$/, ''))

/** Some time after another company's bid, the rival outbids it by one increment, until it has made `rival.bids` bids. */
function counter(row: Row) {
  const last: Bid | undefined = row.bids.at(-1)
  // The seeded opening bid counts towards the limit of two, so in such a bout the rival answers
  // just once more.
  const own = row.bids.filter((bid: Bid) => bid.company === 'rival').length
  if (row.BOUT_STATUS !== 40 || last?.company === 'rival' || own >= rival.bids) return
  // The pause runs from the last bid or, if there is none, from `since`. No timer is involved: the
  // rival acts when someone asks for the tray, so an unwatched bout gets no answer.
  if (Date.now() - (last?.at ?? row.since ?? 0) < rival.pause) return
  // The increment is negative for a purchase: with 5, a best bid of 815 is answered by 810, while
  // in a sale 865 is answered by 870.
  const step = row.goods[0].QUOTATION_GRADIENT * (isSale(row) ? 1 : -1)
  row.bids.push({ company: 'rival', price: cents((ranked(row)[0]?.price ?? startPrice(row)) + step), count: last?.count, at: Date.now() })
}

const trayInfo: Operation = (ask, me) => {
  const row = byTray(ask)
  // The rival moves before the tray is computed, so that the answer already contains its bid and
  // the user's changed rank.
  counter(row)
  const { STATUS, TRAY_CODE, CURRENT_PRICE, START_PRICE, QUOTATION_GRADIENT, MYPRICE } = tray(row, me)
  // The index is -1 for a company without a bid, which gives LX 0 and no rank; the leader has
  // index 0 and rank 1.
  const rank = ranked(row).findIndex(bid => bid.company === me.company)
  return {
    STATUS,
    TRAY_CODE,
    CURRENT_PRICE,
    START_PRICE,
    QUOTATION_GRADIENT,
    MYPRICE,
    BOUT_STATUS: row.BOUT_STATUS,
    BID_NUMBER: bidOf(row, me)?.count,
    LX: rank === 0 ? 1 : 0,
    BID_RANK: rank < 0 ? undefined : rank + 1,
    PARTICIPANT_NUMBER: Object.values(row.members).filter(operate => operate === 'QUOTE').length,
    ecAuPriceList: prices(row, me),
  }
}

const refusals: Row = {
  UN_EXAMINE: ['JOIN_AUDIT_ERROR', '您的报名正在审核中'],
  FAIL_EXAMINE: ['JOIN_AUDIT_ERROR', '您的报名未通过审核'],
  CANCEL: ['JOIN_ISCANCEL_ERROR', '您的竞价资格已被取消'],
  NO_DEPOSIT: ['QUALICATION_ERROR', '保证金余额不足'],
}
const enter: Operation = ({ boutCode, BUSINESS_TYPE }, me) => {
  const row = boutNamed(boutCode)
  if (Number(BUSINESS_TYPE) !== row.BUSINESS_TYPE) refuse('竞价场次不存在')
  const operate = operateOf(row, me) ?? ''
  // For QUOTE the empty array leaves `errorCode` undefined and lets the user in. A state without
  // an entry in `refusals`, such as NO_QUALIFICATION or none at all, is reported as not joined.
  // These errors are returned as data rather than raised by `refuse`.
  const [errorCode, errorMsg] = refusals[operate] ?? (operate === 'QUOTE' ? [] : ['JOIN_ISNULL_ERROR', '您尚未报名该场次'])
  if (errorCode) return { errorCode, errorMsg, ROUND: row.ROUND }
  const current = tray(row, me)
  return { ecAcBout: bout.show(row, me), ecAcTray: current, listPriceInfo: prices(row, me), trayList: [current] }
}

/**
 * The checks go from the bidder to the time and then to the price, and the bid is stored only
 * after all of them. The end can move only afterwards, so a refused bid never extends the auction.
 */
const placeBid: Operation = (ask, me) => {
  const row = boutNamed(ask.boutCode)
  if (!tookPart(row, me)) refuse('您没有该场次的竞价资格')
  if (row.BOUT_STATUS !== 40) refuse('当前不在竞价时间内')
  const price = Number(ask.price ?? ask.resuPrices?.[0]?.price)
  // A missing, unreadable or zero quantity becomes undefined, so that `deal` falls back to the
  // weight of the line.
  const count = Number(ask.count ?? ask.resuPrices?.[0]?.count) || undefined
  // Written as a negation so that NaN, from a missing or unreadable price, is refused too.
  if (!(price > 0)) refuse('出价必须大于0')
  const isPublic = row.BIDDING_MODE === 1
  // If the best price is kept from bidders, a bid is measured against the company's own last one,
  // and its first may be any positive price. Otherwise it must beat the best bid or, before there
  // is one, the start price.
  const best = row.IS_OPEN_MAX_PRICE === 0 ? bidOf(row, me)?.price : (ranked(row)[0]?.price ?? startPrice(row))
  if (isPublic && best !== undefined && !beats(row, price, best)) refuse(`请${isSale(row) ? '大' : '小'}于当前报价 错误代码：BID-01`)
  row.bids.push({ company: me.company, price, count, details: ask.priceDetailList, at: Date.now() })
  const late = soon(EXTENSION)
  // The dates are compared as text, which relies on `soon` giving a form that sorts by time. A bid
  // 20 seconds before the end moves it 40 seconds on, an earlier one leaves it alone, and
  // DELAYENDDATE is the limit.
  if (row.DELAY_MARK && row.END_DATE < late) row.END_DATE = late < row.DELAYENDDATE ? late : row.DELAYENDDATE
}

const join: Operation = ({ boutCode, contactPerson, contactPhone, files }, me) => {
  const row = boutNamed(boutCode)
  if (![30, 40].includes(row.BOUT_STATUS)) refuse('该场次不在报名时间内')
  if (row.parties.publisher === me.company) refuse('不能参与本企业发布的竞价')
  // FAIL_EXAMINE and NO_DEPOSIT are not in this list, so these companies may apply again, whereas
  // a cancelled one may not.
  if (['QUOTE', 'CANCEL', 'UN_EXAMINE'].includes(operateOf(row, me)!)) refuse('您已报名该场次')
  const asksFiles = row.IS_QUALIFICATION_RESTRICTTIONS === 1
  if (asksFiles && !(contactPerson && contactPhone)) refuse('请上传资质')
  // When files are to be reviewed, the time at which the review ends is stored, and `operateOf`
  // turns it into a state.
  row.members[me.company] = asksFiles && files?.length ? Date.now() + office.pause : 'QUOTE'
}
const route: Operation = (ask, me) => {
  // The bout is looked up only when needed: for the hall, `boutCode` is a piece of search text,
  // and looking it up as a code would refuse the request.
  const row = () => boutNamed(ask.boutCode)
  if (ask.method === 'getBiddingPage') return hall(ask, me)
  if (ask.method === 'getBiddingDetail') {
    const shown = bout.show(row(), me)
    return { acct: {}, ecAuBout: shown, ecAuTrayList: shown.traylist.map((each: Row) => ({ resuList: each.ecAuTrayresucList })) }
  }
  if (!me.id) refuse('登录已失效', 2)
  // Whatever is neither the page nor the detail is a withdrawal. Deleting the entry makes the bout
  // open to joining again; a company that may already bid cannot withdraw.
  const left = row()
  if (!['UN_EXAMINE', 'NO_DEPOSIT'].includes(operateOf(left, me)!)) refuse('当前不能取消报名')
  delete left.members[me.company]
}

function hall(ask: Row, me: User) {
  // Both limits are inclusive, and an empty one leaves its side open.
  const within = (date: string, from: string, to: string) => (!from || date >= from) && (!to || date <= to)
  // State and dates are tested on the stored rows, but the company's name is read from the shown
  // ones, so those filters follow `show`. The text in `boutCode` may be part of the code or of the
  // name.
  const found = bout.all
    .filter(row => row.BUSINESS_TYPE === Number(ask.BUSINESS_TYPE) && (!ask.boutStatus || row.BOUT_STATUS === Number(ask.boutStatus)))
    .filter(row => within(row.START_DATE, ask.rqStart_start, ask.rqStart_end) && within(row.END_DATE, ask.rqEnd_start, ask.rqEnd_end))
    .map(row => bout.show(row, me))
    .filter(row => !ask.pullCompanyName || row.COMPANY_NAME === ask.pullCompanyName)
    .filter(row => [row.BOUT_CODE, row.COMPANY_NAME].some(text => text.includes(ask.boutCode ?? '')))
  return paged(ask, found)
}

const resultNotice: Operation = ({ boutCode }, me) => {
  const row = boutNamed(boutCode)
  const [best] = ranked(row)

  // With a winner, the line's amount moves into `winPrice`; without one the goods are listed as
  // they were offered.
  const resourcelist = best
    ? deal(row).map(({ amount, ...line }) => ({ ...line, winName: [companyName(best.company)], winPrice: [amount] }))
    : row.goods
  return { ecAcBout: bout.show(row, me), trayList: [{ resourcelist }] }
}

/** When a bout begins, a copy of it is scheduled, so that there is always one to join. */
bout.when(40, begun => {
  const next = bout.add(begun, anyoneOf(begun.parties.publisher), begun.parties)
  // The copy opens at once, starts in 5 minutes and ends in 9, with the same 10 minutes for
  // extensions as the seeded bouts.
  const dates = { OPEN_DATE: soon(), START_DATE: soon(5), END_DATE: soon(9), DELAYENDDATE: soon(19) }
  Object.assign(next, { ...dates, bids: [], members: { rival: 'QUOTE' } })
  const TRAY_CODE = next.BOUT_CODE + 'T1'
  // The lines are copied, not changed, so the bout now running keeps its codes. The new codes are
  // needed because `byTray` finds a bout by them.
  next.goods = next.goods.map((line: Row, n: number) => ({ ...line, TRAY_CODE, TRAY_RESOURCE_ID: `${TRAY_CODE}-${n + 1}` }))
})
/** The best bid wins an order between both companies. */
bout.when(50, ended => {
  const [best] = ranked(ended)
  // State 50 is therefore just a passage: a bout with a bid goes on to 60, one without to 70 and
  // gets no order.
  ended.BOUT_STATUS = best ? 60 : 70
  if (!best) return
  ended.ISANNOUNCEMENT = 1
  // Later spreads win: `fields` supplies two columns, the bout's line follows, and finally the
  // agreed price and quantity replace those offered.
  const callRecords = deal(ended).map((sold, i) => ({
    ...fields(i, 'PRODUCTAREA_NAME GOODS_METERING_UNIT'),
    ...ended.goods[i],
    GOODS_INPRICE: sold.DETAIL_PRICE,
    GOODS_WEIGHT: sold.TRANSACTION_NUMBER,
  }))
  const GOODS_WEIGHT = weight({ goods: callRecords })
  const maker = anyoneOf(ended.parties.publisher)
  // In a sale the winner buys from the publisher; in a purchase the publisher buys from the
  // winner.
  const [buyer, seller] = isSale(ended) ? [best.company, maker.company] : [maker.company, best.company]
  const parts = { callRecords, GOODS_WEIGHT, DATA_INMONEY: dealAmount(ended), BILL_SOURCE: 4, ORDER_TRIAGE: isSale(ended) ? 1 : 0 }
  // The bout keeps the code of its order, which links the two.
  ended.ORDER_BILLCODE = order.add(parts, maker, { buyer, seller }).ORDER_BILLCODE
})

const bidDetail: Operation = ({ BOUT_CODE }, me) => {
  const row = boutNamed(BOUT_CODE)
  const [best] = ranked(row)
  // A bout without bids is refused here as well, so `deal` below can count on a best bid.
  if (best?.company !== me.company) refuse('该场次没有您的成交结果')
  const detailList = deal(row).map(line => ({ ...line, amount: undefined }))
  const shown = bout.show(row, me)
  const main = { ...shown, PRICE_MODE_STR: shown.BIDDING_MODE_STR, TRAY_WINNING_COUNT: detailList.length }
  return { main: { ...main, TRAY_WINNING_TOTAL_AMOUNT: dealAmount(row) }, detailList }
}

const isOf = (type: number) => (row: Row) => row.BUSINESS_TYPE === type
const tookPart = (row: Row, me: User) => operateOf(row, me) === 'QUOTE'
const bidRecords: Operation = ({ BOUT_CODE }, me) => {
  const { bids, ROUND } = boutNamed(BOUT_CODE)

  // `map` makes a new array, so reversing it shows the newest bid first without disturbing the
  // stored order, on which `ranked` and `bidOf` depend. Other companies appear under one common
  // label.
  return (bids as Bid[])
    .map(({ price, company }) => ({
      BOUT_CODE,
      PRICE: price,
      ROUND,
      BIID_EVALUATION_METHOD: ROUND > 1 ? 1 : 0,
      COMPANY_NAME: company === me.company ? companyName(company) : '其他竞价单位',
    }))
    .reverse()
}

export const auctions: Area = {
  ...open({
    'comp/protal/bidding/route.htm': route,
    'comp/protal/bidding/boutEndNotice.htm': resultNotice,
  }),
  'comp/protal/bidding/getSellerBiddingInfo.htm': enter,
  'comp/protal/bidding/joinBidding.htm': join,
  'comp/protal/qualify/doUpload.htm': join,
  'comp/protal/bidding/getBiddingTrayDate.htm': ask => {
    const { BOUT_STATUS, START_DATE, END_DATE } = byTray(ask)
    // The tray status is 0 before the bidding, 1 during it and 2 afterwards, so bout states 30, 40
    // and 60 give 0, 1 and 2.
    return { nowDate: soon(), trayStatus: BOUT_STATUS < 40 ? 0 : BOUT_STATUS > 40 ? 2 : 1, startDate: START_DATE, endDate: END_DATE }
  },
  'comp/protal/bidding/getTrayInfoAjax.htm': trayInfo,
  'comp/protal/bidding/getTrayListAjax.htm': (ask, me) => {
    // This operation sends the user's price as `myPrice`, so the column is renamed, and the single
    // tray goes out as a bare array.
    const { MYPRICE: myPrice, ...row } = tray(byTray(ask), me)
    return [{ ...row, myPrice }]
  },
  'comp/protal/bidding/getTrayPrice.htm': (ask, me) => {
    const row = byTray(ask)
    // The user's bid is repeated for each line of goods, so two lines give two rows; without a bid
    // the list is empty.
    return prices(row, me).flatMap(own => row.goods.map((line: Row) => ({ ...own, ...line, REMARK: '' })))
  },
  'comp/protal/bidding/startBout.htm': ask => {
    if (byTray(ask).BOUT_STATUS < 40) refuse('未到竞价开始时间')
  },
  'comp/protal/bidding/saveBiddingPrice.htm': placeBid,

  // A buyer takes part in sales, a seller in purchases.
  'comp/app/bid/buyer/getJoinBidPage.htm': list('data', bout, isOf(1), [30]),
  'comp/app/bid/buyer/getJoinBiddingPage.htm': list('data', bout, isOf(1), tookPart, [30, 40]),
  'comp/app/bid/buyer/getPriceRecordPage.htm': bidRecords,
  'comp/app/bid/buyer/getBidResultPage.htm': list('data', bout, isOf(1), tookPart, [50, 60, 70]),
  'comp/app/bid/buyer/getBidResultDetail.htm': bidDetail,
  'comp/app/bid/seller/getJoinBidPage.htm': list('data', bout, isOf(2), [30]),
  'comp/app/bid/seller/getJoinBiddingPage.htm': list('data', bout, isOf(2), tookPart, [30, 40]),
  'comp/app/bid/seller/getPriceRecordPage.htm': bidRecords,
  'comp/app/bid/seller/getBidResultPage.htm': list('data', bout, isOf(2), tookPart, [50, 60, 70]),
  'comp/app/bid/seller/getBidResultDetail.htm': bidDetail,
  /** The live page's name, of a purchase with its folder. */
  'comp/app/bid/buyer/joinBidding.htm': ({ BOUT_CODE }, me) => {
    // The page depends on the bout's direction, and a user who may not bid gets an empty name
    // instead.
    const row = boutNamed(BOUT_CODE)
    return top({ data: !tookPart(row, me) ? '' : isSale(row) ? 'salesBiddingDetail' : 'purchaseHall/purchaseBiddingDetail' })
  },
}
