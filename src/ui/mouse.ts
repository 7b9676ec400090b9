/** The library's swipes know fingers only, so a mouse that drags one is handed on to it as a finger. */
const SWIPES = '.van-swipe__track, .van-swipe-cell'
/** Up to so many pixels, the press is a click. */
const STILL = 10

const refuse = (event: Event) => (event.preventDefault(), event.stopPropagation())

function follow(press: PointerEvent) {
  const pressed = press.target as Element
  const swipe = press.pointerType === 'mouse' && press.button === 0 && !pressed.closest('input') && pressed.closest(SWIPES)
  if (!swipe) return

  /** It doesn't bubble: whatever else listens to fingers would take it for a scroll or a pull. */
  const touch = (type: string, ...touches: PointerEvent[]) => swipe.dispatchEvent(Object.assign(new Event(type), { touches }))
  let isDrag = false
  function move(event: PointerEvent) {
    if (!event.buttons) return end()
    isDrag ||= Math.hypot(event.clientX - press.clientX, event.clientY - press.clientY) > STILL
    if (isDrag) touch('touchmove', event)
  }
  function end() {
    touch('touchend')
    removeEventListener('pointermove', move)
    removeEventListener('pointerup', end)
    removeEventListener('dragstart', refuse)
    if (!isDrag) return
    // The click that ends a drag would act on what lies under the mouse.
    addEventListener('click', refuse, { capture: true })
    setTimeout(() => removeEventListener('click', refuse, { capture: true }))
  }
  touch('touchstart', press)
  addEventListener('pointermove', move)
  addEventListener('pointerup', end)
  addEventListener('dragstart', refuse)
}

export const swipeByMouse = () => addEventListener('pointerdown', follow)
