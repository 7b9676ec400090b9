import { watch } from 'vue'

const QUICK = 350

/**
 * Guards against double taps: the first tap opens or closes something, and the second would hit whatever appears there. It could
 * confirm a dialog unread, or close the form behind the page just closed. So taps on that spot are blocked for a moment.
 */
export function guardTaps(front: () => unknown) {
  const shield = document.createElement('div')
  shield.style.cssText = 'position: fixed; z-index: 9001; width: 64px; height: 64px; margin: -32px'
  let tapped = -Infinity
  let timer: ReturnType<typeof setTimeout> | undefined
  const follow = ({ clientX, clientY, timeStamp }: MouseEvent) => {
    tapped = timeStamp
    shield.style.left = clientX + 'px'
    shield.style.top = clientY + 'px'
  }
  addEventListener('click', follow, { capture: true })
  watch(front, () => {
    const left = tapped + QUICK - performance.now()
    if (left <= 0) return
    document.body.append(shield)
    clearTimeout(timer)
    timer = setTimeout(() => shield.remove(), left)
  })
}
