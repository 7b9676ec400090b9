// @vitest-environment jsdom
/** A live auction on a weak line: bidder, server and line take random steps, and after each the bidder looks at the screen. */
import { promisify } from 'node:util'
import fc from 'fast-check'
import { expect, test, vi } from 'vitest'
import { createApp, watch } from 'vue'
import { PAGE, top, type Page } from '@/navigation'
import { toast } from '@/phone/messages'
import type { Row } from '@/ui'
import { sheets } from '@/ui/sheets/sheets'
import { useLiveAuction, type LiveAuction } from './live'

/** The present lot comes first. Each is cheaper than the one before, and its price only rises: so a price tells its lot and its age. */
let lots: Row[]
const lotOf = (price: number) => 100 - Math.floor(price / 1000)
const ageOf = ({ TRAY_CODE, CURRENT_PRICE }: Row) => TRAY_CODE * 1e6 + CURRENT_PRICE
const raise = (lot = lots[0]!, CURRENT_PRICE = lot.CURRENT_PRICE + 1) => Object.assign(lot, { CURRENT_PRICE, endDate: Date.now() + 20_000 })
function begin(TRAY_CODE = lots.length + 1) {
  for (const lot of lots) lot.STATUS = 50
  lots.unshift(raise({ TRAY_CODE, STATUS: 40 }, 1000 * (100 - TRAY_CODE)))
}

const open = { BIDDING_MODE: 1, BOUT_TYPE: 1, IS_TRAY: 0 }
const sealed = { BIDDING_MODE: 2, BOUT_TYPE: 2, QUOTATION_MODE: 2, BIDDING_TYPE: 1 }
let manner: Row

/** What is on its way. A question is answered when it is asked, with all that the server knows; a bid is taken when its answer comes. */
let waiting: Row[]
const send = (url: string, { body }: { body: string }) =>
  new Promise(resolve => {
    const lot = lots.find(({ TRAY_CODE }) => RegExp(`trayCode\\W+${TRAY_CODE}\\b`).test(body)) ?? lots[0]!
    const news = () => {
      const BOUT_STATUS = lots[0]!.STATUS
      const ecAcBout = { BOUT_STATUS, ...manner, BID_ALERT_THRESHOLD: 1e6 }
      const ecAcTray = { ...lots[0], ecAuTrayresucList: [{ TRAY_RESOURCE_ID: lots[0]!.TRAY_CODE, QUOTATION_GRADIENT: 5 }] }
      const own = lot.ecAuPriceList
      const data = { ...lot, BOUT_STATUS, ecAcBout, ecAcTray, trayList: [ecAcTray], listPriceInfo: own, trayStatus: 1, nowDate: Date.now() }
      return JSON.stringify({ code: 0, data })
    }
    const known = news()
    const answer = (text = known) => resolve({ status: 200, text })
    const bid = url.includes('saveBiddingPrice') && { ...JSON.parse(body), shown: auction.tray.TRAY_CODE }
    if (/Date|List/.test(url)) answer()
    else waiting.push({ lot, bid, isPoll: url.includes('getTrayInfoAjax'), answer, answerLate: () => answer(news()) })
  })
vi.mock('@/phone/http', () => ({ keepCookie() {}, send: (...sent: Parameters<typeof send>) => send(...sent) }))

let auction: LiveAuction
/** The age of what is on the screen, that of the newest that the bidder has heard, and the lot for which a bid is under way. */
let [seen, heard, bidding] = [0, 0, 0]
/** For each lot, the price that the bidder has typed, or bid without an answer. */
let own: Record<number, { offer: number; doubt?: boolean } | undefined>

const turn = promisify(setImmediate)
async function look() {
  await turn()
  if (ageOf(auction.tray) !== seen)
    expect((seen = ageOf(auction.tray)), 'the screen never goes back to older figures').toBeGreaterThanOrEqual(heard)
  heard = Math.max(heard, seen)
  expect(toast.value?.text, 'a lost poll is not told').not.toBe('请求超时，请稍候重试')
  for (const { bid } of waiting) {
    const meant = bid && [bid.trayCode, bid.priceDetailList[0].TRAY_RESOURCE_ID, lotOf(bid.price)]
    if (bid) expect(meant, 'a bid is for the lot that was on the screen').toEqual(Array(3).fill(bid.shown))
  }
  // Whatever is asked is confirmed.
  sheets[0]?.close(true)
}
/** Gives the lot, if the bidder may bid for it now. */
function openSheet() {
  const { TRAY_CODE: lot } = auction.tray
  if (!auction.takesBids() || bidding === lot) return
  auction.suggest()
  const offer = Number(auction.offers[0]!.price)
  const promise = 'the sheet offers a price for its own lot, keeps what was typed for it, and warns of a bid without an answer'
  expect({ lot: lotOf(offer), offer, doubt: auction.unanswered }, promise).toEqual({ lot, offer, doubt: false, ...own[lot] })
  return lot
}

/** An answer comes, or gets lost. */
async function hear(request?: Row, isLost = false) {
  if (!request) return
  const { lot, bid, answer } = request
  waiting.splice(waiting.indexOf(request), 1)
  const isTaken = bid.price > lot.CURRENT_PRICE
  if (isTaken) raise(lot, bid.price)
  if (isTaken && !isLost) heard = Math.max(heard, ageOf(lot))
  if (isTaken || (bid && isLost)) own[lot.TRAY_CODE] = isLost ? { offer: bid.price, doubt: true } : undefined
  answer(isLost ? '' : bid && !isTaken ? '{"code":1}' : undefined)
  await look()
}
/** Answers take less than a second, except those to bids, and to the first questions if some hang. */
async function pass(seconds: number, hanging = 0) {
  while (seconds--) {
    vi.advanceTimersByTime(1000)
    await look()
    for (let next; (next = waiting.find(({ hangs }) => !hangs));)
      if (next.bid || hanging-- > 0) next.hangs = true
      else await hear(next)
  }
}

const steps: Record<string, () => unknown> = {
  'a rival bids': () => raise(),
  'the next lot begins': () => begin(),
  'time passes': () => pass(3),
  async 'all is silent'() {
    const before = waiting.length
    await pass(9, Infinity)
    const polls = waiting.slice(before).filter(({ isPoll }) => isPoll)
    expect(polls.length, 'polls that hang leave a connection for a bid').toBeLessThanOrEqual(2)
  },
  async 'one answer hangs'() {
    const isFirst = waiting.every(({ bid }) => bid)
    await pass(3, 1)
    raise()
    await pass(5)
    if (isFirst && waiting.every(({ bid, isPoll }) => bid || isPoll))
      expect(seen, 'one poll that hangs holds back no news').toBe(ageOf(lots[0]!))
  },
  'the oldest answer comes': () => hear(waiting[0]),
  'the newest answer comes': () => hear(waiting.at(-1)),
  'an answer is lost': () =>
    hear(
      waiting.find(({ bid, isPoll }) => bid || isPoll),
      true,
    ),
  'the bidder types'() {
    const lot = openSheet()
    if (!lot) return
    const offer = auction.tray.CURRENT_PRICE + 7
    own[lot] = { ...own[lot], offer }
    auction.offers[0]!.price = String(offer)
    auction.typed = true
  },
  'the bidder bids'() {
    const lot = openSheet()
    if (!lot) return
    bidding = lot
    auction.bid().then(() => bidding === lot && (bidding = 0))
    // No poll: the bidder waits for this answer.
    waiting.at(-1)!.isPoll = false
  },
}

vi.useFakeTimers()
async function enter(kind: Row = open) {
  manner = kind
  vi.clearAllTimers()
  ;[lots, waiting, own, seen, heard, bidding, toast.value] = [[], [], {}, 0, 0, 0, undefined]
  begin()
  top.value = { route: {}, query: {} } as Page
  const setup = () => void (auction = useLiveAuction('buyer', 'JJ1'))
  createApp({ setup, render: () => null })
    .provide(PAGE, top.value)
    .mount(document.createElement('div'))
  // The sheet closes with its lot.
  watch(() => auction.tray.TRAY_CODE, auction.giveUp)
  await hear(waiting[0])
}
async function play(taken: string[]) {
  await enter()
  for (const step of taken) {
    await steps[step]!()
    await look()
  }
  openSheet()
}

/** Each once went wrong. */
test.each([
  'the bidder bids, the next lot begins, time passes, an answer is lost',
  'the bidder bids, the next lot begins, time passes, the bidder types, an answer is lost',
  'the bidder bids, the next lot begins, time passes, the bidder types, the oldest answer comes',
  'all is silent, the bidder types, all is silent, the newest answer comes, one answer hangs',
  'one answer hangs, the oldest answer comes',
  'all is silent, all is silent, one answer hangs, the newest answer comes',
  'the next lot begins, all is silent, the newest answer comes, the next lot begins, one answer hangs, the newest answer comes',
  'time passes, the bidder bids, time passes, a rival bids, all is silent, the oldest answer comes, the oldest answer comes',
  'time passes, one answer hangs',
  'an answer is lost, time passes',
])('%s', taken => play(taken.split(', ')))

test('at any time the screen shows the latest that was heard, and a bid is for the lot that it shows', async () => {
  const all = fc.array(fc.constantFrom(...Object.keys(steps)), { maxLength: 25, size: 'max' })
  await fc.assert(fc.asyncProperty(all, play), { seed: 3, numRuns: 150, includeErrorInReport: true })
}, 0)

test('after the end of a sealed auction the own price in sight is the last one', async () => {
  await enter(sealed)
  const bid = (PRICE: number) => Object.assign(lots[0]!, { ecAuPriceList: [{ PRICE }] })
  bid(7)
  auction.record.reload()
  const reload = Object.assign(waiting.at(-1)!, { hangs: true })
  await pass(3)
  expect(auction.tray.MYPRICE).toBe(7)
  bid(8).STATUS = 50
  reload.answerLate()
  await look()
  await pass(5)
  expect(auction.tray.MYPRICE).toBe(8)
})
