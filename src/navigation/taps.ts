import { watch } from 'vue'
import { painted } from './later'

const QUICK = 350

let shield: HTMLElement | undefined
let hasTapped = false
let latest: symbol

/**
 * Guards against double taps: the first tap opens, closes or removes something, and the second would hit whatever appears there. It
 * could confirm a dialog unread, close the form behind the page just closed, or delete the next row. What appears may come long after
 * the tap, with an answer of the server. So taps on that spot are blocked until it has been in sight for a moment.
 */
export async function blockSecondTap() {
  if (!hasTapped) return
  const own = (latest = Symbol())
  document.body.append(shield!)
  await painted()
  setTimeout(() => latest === own && shield!.remove(), QUICK)
}

/** Does so whenever another page or sheet comes to the front. Whatever else moves under the finger calls blockSecondTap() itself. */
export function guardTaps(front: () => unknown) {
  const guard = (shield = document.createElement('div'))
  guard.style.cssText = 'position: fixed; z-index: 9001; width: 64px; height: 64px; margin: -32px'
  const follow = ({ clientX, clientY }: MouseEvent) => {
    hasTapped = true
    guard.style.left = clientX + 'px'
    guard.style.top = clientY + 'px'
  }
  addEventListener('click', follow, { capture: true })
  watch(front, blockSecondTap)
}
