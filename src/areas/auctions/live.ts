/** One auction while it runs. Its tray is asked every two seconds and the server's clock every second, as long as the page is in sight. */
import { reactive, watch } from 'vue'
import { timeToTimestamp } from '@/format'
import { onHide, onShow, open, thisPage, top } from '@/navigation'
import { say } from '@/phone/messages'
import { goods } from '@/protocol/goods'
import { explain, type Operation } from '@/protocol/request'
import { is, sure, tell, type Row } from '@/ui'
import { serverClock } from './clock'
import { businessType, places, type Side } from './places'
import { asksFirst, beaten, bidOf, isOpen, mannerOf, missing, offersFor, question, type Offer } from './rules'

const REFUSED = ['BOUT_STATUS_ERROR', 'QUALICATION_ERROR', 'JOIN_ISNULL_ERROR', 'JOIN_ISCANCEL_ERROR', 'JOIN_AUDIT_ERROR']
/** What the server leaves out of a tray's figures. */
const NOTHING = { CURRENT_PRICE: undefined, MYPRICE: 0, BID_NUMBER: 0, LX: 0, BID_RANK: undefined }

const HANGS = 10_000
/** One request at a time; one that hangs, as in a phone that slept, no longer counts. */
function single(ask: () => Promise<unknown>) {
  let since = 0
  return async () => {
    if (Date.now() - since < HANGS) return
    const own = (since = Date.now())
    await ask()
    if (since === own) since = 0
  }
}

export function useLiveAuction(side: Side, code: string) {
  const auction = reactive({
    bout: {} as Row,
    /** The tray that the server has chosen, with its figures of the moment. */
    tray: {} as Row,
    offers: [] as Offer[],
    /** The user has changed an offer: they stay as they are until a bid is accepted. */
    typed: false,
    /** Seconds to the start or the end, once the server has told its time. */
    left: undefined as number | undefined,
    loading: true,
    /** Why the server doesn't let the user in. */
    refusal: '',
    takesBids: () => is(auction.tray.STATUS, 40) && auction.left !== 0 && !!mannerOf(auction.bout),
    suggest,
    load,
    bid,
    /** The user has left the bid sheet: what has not been sent by then is not sent. */
    giveUp: () => void attempt++,
  })
  const page = thisPage()
  const clock = serverClock()
  let until = NaN
  let attempt = 0

  async function load() {
    auction.loading = true
    await goods.biddingDetail({ boutCode: code, BUSINESS_TYPE: businessType[side] }, ({ code, data }) => {
      if (data?.errorCode) return void refuse(data)
      if (!is(code, 0) || !data) return
      const { ecAcBout, ecAcTray, listPriceInfo, trayList } = data
      const [own] = listPriceInfo ?? []
      // The list knows the own prices too.
      const known = trayList?.findLast((tray: Row) => is(tray.TRAY_CODE, ecAcTray?.TRAY_CODE))
      auction.bout = ecAcBout ?? {}
      auction.tray = { ...NOTHING, ...(own && { MYPRICE: own.PRICE, BID_NUMBER: own.BID_NUMBER }), ...ecAcTray, ...known }
      auction.typed = false
      until = NaN
    })
    auction.loading = false
  }

  async function refuse({ errorCode, errorMsg, ROUND }: Row) {
    Object.assign(auction, { bout: {}, tray: {} })
    if (!REFUSED.includes(errorCode)) return
    const barred = errorCode === 'JOIN_ISCANCEL_ERROR' && Number(ROUND) > 1
    auction.refusal = barred ? '您当前竞价资格被取消' : errorMsg
    if (top.value === page && (await tell(auction.refusal))) open(places[side].hall)
  }

  /** What is asked again soon may fail without a word. */
  const unheard = () => {}
  const quietly = (operation: Operation, ask: Row, take: (data: Row) => unknown) =>
    operation(ask, ({ code, data }) => is(code, 0) && data && take(data), unheard)

  function askClock() {
    const { tray } = auction
    const asked = Date.now()
    return quietly(goods.biddingTrayDate, { trayCode: tray.TRAY_CODE }, ({ nowDate, trayStatus, startDate, endDate }) => {
      if (!nowDate || tray !== auction.tray) return
      clock.hear(timeToTimestamp(nowDate), asked)
      until = is(trayStatus, 2) ? clock.now() : timeToTimestamp((is(tray.STATUS, 40) ? endDate : startDate) ?? '')
    })
  }

  /** After a bid the server expects the whole bid in place of the tray's code. */
  function askTray(bid?: Row) {
    const { tray, bout } = auction
    const line = mannerOf(bout) === 'sealedLine' && { resource_id: tray.ecAuTrayresucList?.[0]?.TRAY_RESOURCE_ID }
    const ask = bid ?? { trayCode: tray.TRAY_CODE, ...line }
    return quietly(goods.getTrayInfoAjax, ask, ({ BOUT_STATUS = bout.BOUT_STATUS, ecAuPriceList, ...figures }) => {
      if (tray !== auction.tray) return
      const ends = is(tray.STATUS, 40) && is(figures.STATUS, 50, 60, 70)
      if (!is(figures.STATUS, tray.STATUS)) until = NaN
      Object.assign(tray, NOTHING, figures)
      bout.BOUT_STATUS = BOUT_STATUS
      if (!isOpen(bout)) tray.MYPRICE = ecAuPriceList?.[0]?.PRICE ?? 0
      // The auction goes on with another tray.
      if (ends && is(BOUT_STATUS, 40)) load()
    })
  }

  /** The tray's time has come: it starts, or the server chooses the next one. It may need a moment to notice, so this is asked again. */
  const arrive = single(async () => {
    const { TRAY_CODE, STATUS } = auction.tray
    if (is(STATUS, 40)) {
      // A bid of the last moment may have moved the end.
      await askClock()
      if (until <= clock.now()) await load()
    } else await goods.startBout({ trayCode: TRAY_CODE, boutCode: TRAY_CODE }, ({ code }) => is(code, 0) && load(), unheard)
    await new Promise(resolve => setTimeout(resolve, 2000))
  })

  const nextClock = single(askClock)
  const nextTray = single(askTray)
  let beats = 0
  function beat() {
    const { bout, tray } = auction
    const runs = Number(bout.BOUT_STATUS) > 20 && Number(bout.BOUT_STATUS) < 50 && is(tray.STATUS, 30, 40)
    const left = Math.max(0, Math.ceil((until - clock.now()) / 1000))
    auction.left = runs && !isNaN(left) ? left : undefined
    if (!runs) return
    if (beats % 4 === 0) nextClock()
    if (beats % 8 === 0) nextTray()
    beats++
    if (left === 0) arrive()
  }
  let timer: ReturnType<typeof setInterval> | undefined
  onShow(() => (timer = setInterval(beat, 250)))
  onHide(() => clearInterval(timer))
  load()

  watch(
    () => is(auction.tray.STATUS, 1),
    terminated => terminated && tell('本场此已终止，无法继续出价！', { title: '提示' }),
  )

  /** Suggestions follow the market until the user changes one. */
  function suggest() {
    if (!auction.typed) auction.offers = offersFor(side, auction.bout, auction.tray)
  }

  /** Ends when the bid is accepted, refused or taken back; gives whether it was accepted. */
  async function bid() {
    const { bout, tray, offers } = auction
    const own = attempt
    const nothing = missing(offers)
    if (nothing) return void say(nothing)

    const record = bidOf(side, bout, tray, offers)
    if (isOpen(bout)) {
      const ask = { trayCode: tray.TRAY_CODE, ...(side === 'seller' && { BUSINESS_TYPE: businessType.seller }) }
      await goods.getTrayInfoAjax(ask, ({ code, data }) => {
        if (is(code, 0)) record.CURRENT_PRICE = Number(data?.CURRENT_PRICE) || data?.START_PRICE
      })
      if (own !== attempt) return void say('已取消出价')
      if (!('CURRENT_PRICE' in record)) return
      const reason = beaten(side, bout, tray, record.price, record.CURRENT_PRICE)
      if (reason) return void say(reason, 8000)
    }
    if (asksFirst(side, bout, record.price) && !(await sure(question(bout, tray, offers)))) return void say('已取消出价')

    let accepted = false
    const refused = ({ message }: Row) => explain(message)
    await goods.saveBiddingPrice(record, answer => (is(answer.code, 0) ? (accepted = true) : refused(answer)), refused)
    if (!accepted) return
    say('出价成功')
    auction.typed = false
    for (const { lines, price, count } of offers) for (const line of lines) line.priceDetail = { DETAIL_PRICE: price, BID_NUMBER: count }
    askClock()
    if (tray === auction.tray) askTray(record)
    return true
  }

  return auction
}
export type LiveAuction = ReturnType<typeof useLiveAuction>
