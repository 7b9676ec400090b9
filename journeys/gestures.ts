/** What hands do beyond exact taps and whole texts: scroll, flick, tap twice, type in the midst of a text, paste. */
import type { Locator, Page } from '@playwright/test'

/** Moves a finger up (negative) or down by so many pixels, starting on the middle of the element. */
async function drag(from: Locator, by: number, steps: number) {
  await from.scrollIntoViewIfNeeded()
  const page = from.page()
  const { x, y, width, height } = (await from.boundingBox())!
  const hand = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', way?: number) =>
    hand.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: way === undefined ? [] : [{ x: x + width / 2, y: y + height / 2 + way }],
    })
  // The browser acknowledges a touch when it has handled it; a finger doesn't wait for that.
  const sent = [touch('touchStart', 0)]
  for (let step = 1; step <= steps; step++) {
    await page.waitForTimeout(16)
    sent.push(touch('touchMove', (by * step) / steps))
  }
  sent.push(touch('touchEnd'))
  await Promise.all(sent)
  await hand.detach()
}

/** Lets go at full speed, so that a wheel or a page runs on. */
export const flick = (on: Locator, by: number) => drag(on, by, 5)

/** A slow scroll that begins on this element. It takes more than a second. */
export const scrollFrom = (on: Locator, by: number) => drag(on, by, 80)

export const longPress = (on: Locator) => drag(on, 0, 50)

interface Tap {
  x: number
  y: number
  /** When the finger made it, whenever the page gets it. */
  made: number
}
export async function tapAt(page: Page, { x, y, made }: Tap) {
  const hand = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    hand.send('Input.dispatchTouchEvent', { type, touchPoints, timestamp: made / 1000 })
  await Promise.all([touch('touchStart', { x, y }), touch('touchEnd')])
  await hand.detach()
}

/** Taps one spot twice, whatever lies there the second time. Returns the second tap. */
export async function tapTwice(on: Locator) {
  // After an earlier tap, the guard against double taps may still lie over it.
  await on.tap({ trial: true })
  const page = on.page()
  const { x, y, width, height } = (await on.boundingBox())!
  const one = { x: x + width / 2, y: y + height / 2, made: Date.now() }
  const two = { ...one, made: one.made + 120 }
  const first = tapAt(page, one)
  await page.waitForTimeout(120)
  await Promise.all([first, tapAt(page, two)])
  return two
}

/** Taps into the box; then puts the caret before the character with this number, or selects these characters (or, with neither, all). */
async function select(box: Locator, place?: number | string) {
  await box.tap()
  await box.evaluate((element: HTMLInputElement, place) => {
    const begin = typeof place === 'string' ? element.value.indexOf(place) : (place ?? 0)
    if (begin < 0) throw new Error(`There is no "${place}" in "${element.value}"`)
    const length = typeof place === 'string' ? place.length : place === undefined ? element.value.length : 0
    element.setSelectionRange(begin, begin + length)
  }, place)
}

/** Presses keys at a place in a box, each a text or the name of a key: `typeAt(price, '500', '62')`, `typeAt(price, 3, 'Backspace')`. */
export async function typeAt(box: Locator, place: number | string, ...keys: string[]) {
  await select(box, place)
  const { keyboard } = box.page()
  for (const key of keys) await (/^[A-Z][a-z]+/.test(key) ? keyboard.press(key) : keyboard.type(key))
}

/** Pastes a text from the clipboard at a place in a box, or over all that it holds. */
export async function paste(box: Locator, text: string, place?: number | string) {
  await box.evaluate((element, text) => {
    const copy = (event: ClipboardEvent) => (event.clipboardData!.setData('text/plain', text), event.preventDefault())
    element.ownerDocument.addEventListener('copy', copy, { once: true })
    document.execCommand('copy')
  }, text)
  await select(box, place)
  await box.page().keyboard.press('ControlOrMeta+V')
}
