import { watch } from 'vue'

const QUICK = 350

/**
 * Two quick taps on one spot: the first opens or closes something, and the second would land on what has come there. Nobody meant
 * that; it could answer a question unread, or leave the form behind a page that was closed. So that spot takes no more taps at first.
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
