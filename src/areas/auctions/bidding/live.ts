/** A running auction. While the page is visible, its tray is polled every two seconds and the server's clock every second. */
import { reactive, ref, watch } from 'vue'
import { is } from '@/checks'
import { listOf, parseErrorMessage, timeToTimestamp } from '@/format'
import { onHide, onShow, open, stillHere } from '@/navigation'
import { runBy } from '@/navigation/origin'
import { say } from '@/phone/messages'
import { goods } from '@/protocol/goods'
import { explain, type Operation } from '@/protocol/request'
import { onCodeZero, sure, tell, type PageRecord, type Row } from '@/ui'
import { serverClock } from './clock'
import { businessType, places, type Side } from '../places'
import { asksFirst, beaten, bidOf, isOpen, linesOf, mannerOf, missing, offersFor, question, type Offer } from './rules'

const REFUSED = ['BOUT_STATUS_ERROR', 'QUALICATION_ERROR', 'JOIN_ISNULL_ERROR', 'JOIN_ISCANCEL_ERROR', 'JOIN_AUDIT_ERROR']
/** Defaults for the tray figures that the server may omit. */
const NOTHING = {
  CURRENT_PRICE: undefined,
  MYPRICE: 0,
  BID_NUMBER: 0,
  LX: 0,
  BID_RANK: undefined,
  PARTICIPANT_NUMBER: undefined,
  ecAuPriceList: undefined,
}

export const UNANSWERED = '上次出价未收到答复，可能已经生效'
export const SILENT = '暂未收到最新行情，排名和价格可能已变化'
/** After so long without news of the tray, what is shown of it counts as out of date. */
const SILENCE = 6000
/** How many attempts to start a tray may fail before the error is shown. */
const START_TRIES = 3

const isOver = (tray?: Row) => is(tray?.STATUS, 50, 60, 70)

const HANGS = 10_000
/**
 * One request at a time; one that hangs, e.g. because the phone slept, stops blocking the next after a timeout. Only a single one may do
 * so after less: those that hang take a browser's few connections, and a bid would wait behind them.
 */
function single(ask: () => Promise<unknown>, patience = HANGS) {
  let since = 0
  let open = 0
  return async () => {
    if (Date.now() - since < (open > 1 ? HANGS : patience)) return
    const own = (since = Date.now())
    open++
    await ask()
    open--
    if (since === own) since = 0
  }
}

export function useLiveAuction(side: Side, code: string) {
  /** Not `useRecord`: this server refuses inside a successful answer, and may do so after the auction has been shown. */
  const record: PageRecord = reactive({ row: {}, state: 'loading', refusal: '', reload: load })
  /** The manner of bidding is known and, in open bidding, the tray is in the auction's tray list. */
  const selected = ref(false)
  const auction = reactive({
    record,
    bout: {} as Row,
    /** The tray that the server has chosen, with its current figures. */
    tray: {} as Row,
    offers: [] as Offer[],
    /** The user has changed an offer: they stay as they are until a bid is accepted. */
    typed: false,
    /** Seconds to the start or the end, once the server has told its time; 0 when it is over. */
    left: undefined as number | undefined,
    /** Nothing has been heard of the tray for some time: others may have bid. */
    silent: false,
    /** A bid is on its way, and can't be cancelled any more. */
    sending: false,
    /** The last bid got no response, so it may have been accepted. */
    unanswered: false,
    takesBids: () => is(auction.tray.STATUS, 40) && auction.left !== 0 && selected.value,
    suggest,
    bid,
    /** Called when the user leaves the bid sheet: cancels a bid that has not been sent yet. */
    giveUp: () => void attempt++,
  })
  const isHere = stillHere()
  const clock = serverClock()
  let until = NaN
  /** Whether the countdown runs to the tray's start rather than its end. */
  let untilStart = false
  let failedStarts = 0
  let attempt = 0
  let beats = 0
  let heardAt = 0
  /** Numbers the questions, as their answers may overtake each other. */
  let questions = 0
  /** The latest question that was answered about the present lot, or an accepted bid for it. */
  let heard = 0
  /** The latest one that was answered about the whole auction. */
  let loaded = 0
  /** The lot, and its round, to which the offers belong, and what is known of their bid. */
  let offered: unknown

  async function load() {
    const own = ++questions
    if (record.state === 'refused') Object.assign(record, { state: 'loading', refusal: '' })
    await goods.biddingDetail(
      { boutCode: code, BUSINESS_TYPE: businessType[side] },
      ({ code, data }) => {
        if (own < loaded || !data) return
        loaded = own
        if (data.errorCode) refuse(data)
        else if (is(code, 0)) enter(data, own)
      },
      answer => {
        explain(answer.message)
        record.refusal = parseErrorMessage(answer, '')
      },
    )
    if (record.state === 'loading') Object.assign(record, { state: 'refused', refusal: record.refusal || '请稍后再试' })
    return record.state === 'there'
  }

  function enter({ ecAcBout, ecAcTray, listPriceInfo, trayList }: Row, own: number) {
    const bout: Row = ecAcBout || {}
    heardAt = Date.now()
    // Between two trays the server may still name the one that has ended. Its last figures are known.
    if (isOver(auction.tray) && isOver(ecAcTray) && is(auction.tray.TRAY_CODE, ecAcTray.TRAY_CODE))
      return void (auction.bout.BOUT_STATUS = bout.BOUT_STATUS)

    const [bid] = listOf(listPriceInfo)
    // In open bidding, the bidder's own prices come from the tray list.
    const listed = isOpen(bout) ? listOf(trayList).findLast(tray => is(tray.TRAY_CODE, ecAcTray?.TRAY_CODE)) : undefined
    const tray: Row = { ...NOTHING, ...ecAcTray, ...listed, ecAuPriceList: listPriceInfo, BID_NUMBER: bid?.BID_NUMBER }
    if (tray.CURRENT_PRICE === '') tray.CURRENT_PRICE = undefined
    if (!isOpen(bout)) tray.MYPRICE = bid?.PRICE ?? 0

    selected.value = isOpen(bout) ? !!listed : !!mannerOf(bout)
    // The lot's figures are older than those that are shown. A state that ends the polls has to come with the last ones: by a poll.
    if (own < heard && is(tray.TRAY_CODE, auction.tray.TRAY_CODE))
      return void Object.assign(auction.bout, bout, Number(bout.BOUT_STATUS) >= 50 && { BOUT_STATUS: auction.bout.BOUT_STATUS })
    heard = own
    Object.assign(auction, { bout, tray })
    record.state = 'there'
    until = NaN
    failedStarts = 0
    beats = 1
    if (!tray.TRAY_CODE) return
    // Requested for a finished tray too: only this response has the bidder's rank.
    askTray()
    askClock()
    if (selected.value && !isOpen(bout)) askOwnPrices({ trayCode: tray.TRAY_CODE })
  }

  async function refuse({ errorCode, errorMsg, ROUND }: Row) {
    const known = REFUSED.includes(errorCode)
    const barred = errorCode === 'JOIN_ISCANCEL_ERROR' && Number(ROUND) > 1
    const refusal = barred ? '您当前竞价资格被取消' : known && errorMsg
    Object.assign(auction, { bout: {}, tray: {} })
    Object.assign(record, { state: 'refused', refusal: refusal || '请稍后再试' })
    if (known && isHere() && (await tell(record.refusal))) open(places[side].hall)
  }

  /** Polls fail silently, since they are repeated soon. */
  const unheard = () => {}
  const quietly = (operation: Operation, asked: Row, take: (data: Row) => unknown) =>
    runBy('silent', () => operation(asked, ({ code, data }) => is(code, 0) && data && take(data), unheard))

  // The server is asked for these as the auction goes on, but they tell nothing that the page shows.
  const askTrayList = (asked: Row) => quietly(goods.getTrayListAjax, asked, unheard)
  const askOwnPrices = (asked: Row) => quietly(goods.trayPrice, asked, unheard)

  function askClock() {
    const { tray } = auction
    const asked = Date.now()
    return quietly(goods.biddingTrayDate, { trayCode: tray.TRAY_CODE }, ({ nowDate, trayStatus, startDate, endDate }) => {
      if (!nowDate || tray !== auction.tray || !is(trayStatus, 0, 1, 2)) return
      clock.hear(timeToTimestamp(nowDate), asked)
      untilStart = is(trayStatus, 0)
      until = is(trayStatus, 2) ? clock.now() : timeToTimestamp((untilStart ? startDate : endDate) ?? '')
    })
  }

  /** After an open bid the server expects the whole bid in place of the tray's code. */
  function askTray(bid?: Row) {
    const { tray, bout } = auction
    const line = mannerOf(bout) === 'sealedLine' && { resource_id: linesOf(tray)[0]?.TRAY_RESOURCE_ID }
    const asked = bid ?? { trayCode: tray.TRAY_CODE, ...line }
    const own = ++questions
    return quietly(goods.getTrayInfoAjax, asked, ({ BOUT_STATUS = bout.BOUT_STATUS, ...figures }) => {
      if (tray !== auction.tray || own < heard) return
      heard = own
      heardAt = Date.now()
      const ends = is(tray.STATUS, 40) && isOver(figures)
      if (untilStart && is(tray.STATUS, 30) && is(figures.STATUS, 40)) until = NaN
      Object.assign(tray, NOTHING, figures)
      bout.BOUT_STATUS = BOUT_STATUS
      if (isOpen(bout)) askTrayList(asked)
      else tray.MYPRICE = listOf(tray.ecAuPriceList)[0]?.PRICE ?? 0
      // The auction goes on with another tray.
      if (ends && is(BOUT_STATUS, 40)) load()
    })
  }

  /** The server may be slow to notice that the start time has come. If it starts the tray later by itself, polling picks that up. */
  async function start() {
    if (failedStarts >= START_TRIES) return
    const { TRAY_CODE } = auction.tray
    let answer: Row = {}
    const hear = (heard: Row) => (answer = heard)
    await goods.startBout({ trayCode: TRAY_CODE, boutCode: TRAY_CODE }, hear, hear)
    if (is(answer.code, 0)) return load()
    if (++failedStarts === START_TRIES && is(auction.tray.STATUS, 30)) say(parseErrorMessage(answer, '竞价未能开始，请稍后再试'), 8000)
  }

  /** Reloads to get the next tray from the server, unless a last-moment bid has extended the end time. */
  async function end() {
    await askClock()
    if (!(until <= clock.now())) return
    askTrayList({ trayCode: auction.tray.TRAY_CODE })
    await load()
  }

  const pause = () => new Promise(resolve => setTimeout(resolve, 2000))
  const arrive = single(async () => {
    await (is(auction.tray.STATUS, 40) ? end() : start())
    await pause()
  })
  const awaitTray = single(async () => {
    await pause()
    if (isHere()) await load()
  })

  const nextClock = single(askClock)
  const nextTray = single(askTray, 3000)
  function beat() {
    const { bout, tray } = auction
    const hasEnded = Number(bout.BOUT_STATUS) >= 50 || isOver(tray)
    const isOn = !hasEnded && Number(bout.BOUT_STATUS) > 20 && is(tray.STATUS, 30, 40)
    // The phone's clock may be set back.
    auction.silent = isOn && Math.abs(Date.now() - heardAt) > SILENCE
    if (hasEnded) auction.left = 0
    if (hasEnded && is(bout.BOUT_STATUS, 40)) awaitTray()
    if (!isOn) return
    const left = Math.max(0, Math.ceil((until - clock.now()) / 1000))
    auction.left = isNaN(left) ? undefined : left
    if (left > 0) failedStarts = 0
    if (beats % 4 === 0) nextClock()
    if (beats % 8 === 0) nextTray()
    beats++
    if (left === 0) arrive()
  }
  let timer: ReturnType<typeof setInterval> | undefined
  onShow(() => {
    beats = 0
    timer = setInterval(beat, 250)
  })
  onHide(() => clearInterval(timer))
  load()

  watch(
    () => is(auction.tray.STATUS, 1),
    terminated => terminated && tell('本场此已终止，无法继续出价！', { title: '提示' }),
  )

  /** Suggestions follow the market until the user changes one. What was typed is kept, also when the lot has been loaded anew. */
  function suggest() {
    const lot = `${auction.tray.TRAY_CODE} ${auction.bout.ROUND}`
    if (offered !== lot) Object.assign(auction, { typed: false, unanswered: false, sending: false })
    offered = lot
    const typed = auction.typed ? auction.offers : []
    auction.offers = offersFor(side, auction.bout, auction.tray).map((offer, at) => {
      const { price = offer.price, count = offer.count, adjusted } = typed[at] ?? {}
      return { ...offer, price, adjusted, ...(count !== undefined && { count }) }
    })
  }

  /** Resolves when the bid is accepted, refused or cancelled; returns whether it was accepted. */
  async function bid() {
    const { bout, tray, offers } = auction
    const own = attempt
    const nothing = missing(offers)
    if (nothing) return void say(nothing)

    const submission = bidOf(side, bout, tray, offers)
    if (isOpen(bout)) {
      const asked = { trayCode: tray.TRAY_CODE, ...(side === 'seller' && { BUSINESS_TYPE: businessType.seller }) }
      await goods.getTrayInfoAjax(asked, ({ code, data }) => {
        if (is(code, 0)) submission.CURRENT_PRICE = Number(data?.CURRENT_PRICE) ? data.CURRENT_PRICE : data?.START_PRICE
      })
      if (own !== attempt) return void say('已取消出价')
      if (!('CURRENT_PRICE' in submission)) return
      const reason = beaten(side, bout, tray, submission.price, submission.CURRENT_PRICE)
      if (reason) return void say(reason, 8000)
    }
    if (auction.unanswered || asksFirst(side, bout, offers)) {
      const warning = auction.unanswered ? UNANSWERED + '。\n' : ''
      if (!(await sure(warning + question(bout, tray, offers)))) return void say('已取消出价')
    }
    if (!(await send(submission))) return

    say('出价成功')
    for (const { lines, price, count } of offers) for (const line of lines) line.priceDetail = { DETAIL_PRICE: price, BID_NUMBER: count }
    if (!isOpen(bout)) askOwnPrices(submission)
    else if (tray === auction.tray) {
      askClock()
      askTray(submission)
    }
    return true
  }

  /** Returns whether the bid was accepted. */
  async function send(submission: Row) {
    let outcome = 'lost'
    const refused = (answer: Row) => {
      outcome = 'refused'
      say(parseErrorMessage(answer))
    }
    const lot = offered
    auction.sending = true
    await goods.saveBiddingPrice(
      submission,
      onCodeZero(() => (outcome = 'accepted'), refused),
      refused,
    )
    const isAccepted = outcome === 'accepted'
    // The auction may have gone on with another lot, which this bid doesn't concern.
    if (offered !== lot) return isAccepted
    auction.sending = false
    // What was asked before doesn't know of it.
    if (isAccepted && is(auction.tray.TRAY_CODE, submission.trayCode)) heard = ++questions
    // A refusal of this bid says nothing about an earlier one.
    if (isAccepted) auction.unanswered = auction.typed = false
    // The offers stay: a new suggestion would outbid the bidder's own price.
    if (outcome === 'lost') auction.unanswered = auction.typed = true
    return isAccepted
  }

  return auction
}
export type LiveAuction = ReturnType<typeof useLiveAuction>
