import { ref, watch } from 'vue'
import { painted } from './later'

const QUICK = 350
/** What may act on a tap. */
const ACTS = 'button, a, label, input, [role=button], [role=tab], [role=switch]'

let shield: HTMLElement | undefined
let tap: { clientX: number; clientY: number; timeStamp: number } | undefined
let latest: symbol
/** When the last shield was due to go, on the clock of the events: performance.now() may run on while a phone sleeps. */
let blockedUntil = 0

function removeShield(own: symbol, time: number) {
  const due = new Event('').timeStamp + time
  setTimeout(() => {
    if (latest !== own) return
    shield!.remove()
    blockedUntil = due
  }, time)
}

const isOver = (selector: string) => document.elementsFromPoint(tap!.clientX, tap!.clientY).some(each => each.matches(selector))

/**
 * Guards against double taps: the first tap opens, closes or removes something, and the second would hit whatever appears there. It
 * could confirm a dialog unread, close the form behind the page just closed, or delete the next row. What appears may come long after
 * the tap, with an answer of the server. So taps on that spot are blocked until it has been in sight for a moment. On a `page` that is
 * so only if there is something to hit, since a finger may want to scroll; a double tap ends there too, as rows may still come.
 */
export async function blockSecondTap(on?: 'page') {
  if (!tap) return
  const own = (latest = Symbol())
  document.body.append(shield!)
  await painted()
  if (latest !== own) return
  const time = on === 'page' && !isOver(ACTS) ? sinceTap() : QUICK
  removeShield(own, time)
}
/** What is left of the time in which a second tap belongs to the first. */
const sinceTap = () => Math.max(0, tap!.timeStamp + QUICK - performance.now())

/** Does so whenever another page or sheet comes to the front. Whatever else moves under the finger calls blockSecondTap() itself. */
export function guardTaps(front: () => object | undefined, isPage: (front?: object) => boolean) {
  const guard = (shield = document.createElement('div'))
  guard.style.cssText = 'position: fixed; z-index: 9001; width: 64px; height: 64px; margin: -32px'
  const isNear = ({ clientX, clientY }: MouseEvent) => Math.abs(clientX - tap!.clientX) <= 32 && Math.abs(clientY - tap!.clientY) <= 32
  const follow = (event: MouseEvent) => {
    // A busy page may get a tap after the shield has gone, but what counts is when it was made. A key (`detail` is 0) hits no spot, and a
    // label's click on its box is the same tap.
    if (event.detail && event.timeStamp < blockedUntil && event.timeStamp !== tap!.timeStamp && isNear(event)) {
      event.preventDefault()
      event.stopPropagation()
    }
    tap = event
    guard.style.left = event.clientX + 'px'
    guard.style.top = event.clientY + 'px'
  }
  addEventListener('click', follow, { capture: true })

  const seen = new WeakSet<object>()
  watch(front, (now, before) => {
    if (before) seen.add(before)
    if (!now || !seen.has(now)) return void blockSecondTap(isPage(now) ? 'page' : undefined)
    // It was there before, so the user knows what lies under the finger.
    if (!tap || !sinceTap()) return
    const own = (latest = Symbol())
    document.body.append(guard)
    removeShield(own, sinceTap())
  })
}

/** For choices that come late: a tap in their first moment was meant for what lay there before, so they don't take it. */
export function useArrival() {
  const isNew = ref(false)
  let latest: symbol
  async function arrived() {
    const own = (latest = Symbol())
    isNew.value = true
    await painted()
    setTimeout(() => latest === own && (isNew.value = false), QUICK)
  }
  return { isNew, arrived }
}
