import { watch } from 'vue'

const QUICK = 350

let shield: HTMLElement | undefined
let tapped = -Infinity
let timer: ReturnType<typeof setTimeout> | undefined

/**
 * Guards against double taps: the first tap opens, closes or removes something, and the second would hit whatever appears there. It
 * could confirm a dialog unread, close the form behind the page just closed, or delete the next row. So taps on that spot are blocked
 * for a moment.
 */
export function blockSecondTap() {
  const left = tapped + QUICK - performance.now()
  if (left <= 0) return
  document.body.append(shield!)
  clearTimeout(timer)
  timer = setTimeout(() => shield!.remove(), left)
}

/** Does so whenever another page or sheet comes to the front. Whatever else moves under the finger calls blockSecondTap() itself. */
export function guardTaps(front: () => unknown) {
  const guard = (shield = document.createElement('div'))
  guard.style.cssText = 'position: fixed; z-index: 9001; width: 64px; height: 64px; margin: -32px'
  const follow = ({ clientX, clientY, timeStamp }: MouseEvent) => {
    tapped = timeStamp
    guard.style.left = clientX + 'px'
    guard.style.top = clientY + 'px'
  }
  addEventListener('click', follow, { capture: true })
  watch(front, blockSecondTap)
}
