/** Everything that lies over a page: questions, wheels, calendars, pop-ups of a screen's own. One host in the app's root shows them. */
import { markRaw, shallowReactive, type Component } from 'vue'
import { isLate } from '@/navigation/origin'

export interface Sheet {
  id: number
  component: Component
  props: Record<string, unknown>
  place: 'bottom' | 'center' | 'full'
  /** Closes the sheet and resolves its promise with the answer, or with undefined if cancelled. */
  close(answer?: unknown): void
  /** Handles a tap on the overlay or the back key; by default they close the sheet. */
  dismiss?: () => unknown
  /** The question whether to close it, which goes with the sheet. */
  question?: Sheet
}

export const sheets = shallowReactive<Sheet[]>([])
export const topSheet = () => sheets.at(-1)
/** While a button in it is busy, a sheet stays: what it sends can't be taken back. */
export const dismiss = (own: Sheet) => document.querySelector(`#sheet-${own.id} button[aria-busy=true]`) || (own.dismiss ?? own.close)()
export const closeSheets = () => [...sheets].reverse().forEach(each => each.close())

let count = 0
/**
 * Shows a pop-up, which answers by emitting "done". Gives nothing when it was closed in another way, or with its page, or when a late
 * answer asked for it from a page that the user has left.
 */
export function sheet<Answer = any>(component: Component, props: Record<string, unknown> = {}, place: Sheet['place'] = 'bottom') {
  return new Promise<Answer | undefined>(resolve => {
    if (isLate()) return resolve(undefined)
    const own: Sheet = { id: ++count, component: markRaw(component), props, place, close }
    function close(answer?: unknown) {
      const at = sheets.indexOf(own)
      if (at >= 0) sheets.splice(at, 1)
      own.question?.close()
      resolve(answer as Answer)
    }
    sheets.push(own)
  })
}

/** A pop-up that nothing closes: no tap beside it, no back key, no change of page. */
export function standingSheet(component: Component, props: Record<string, unknown>) {
  if (sheets.some(each => each.component === component)) return
  sheets.push({ id: ++count, component: markRaw(component), props, place: 'center', close() {} })
}

/** How many rows a wheel shows: they grow with the phone's text size, and the sheet must fit on the screen. */
export const rowsInSight = () => (parseFloat(getComputedStyle(document.documentElement).fontSize) > 22 ? 4 : 6)
/** In whole pixels: the widget finds its place by dividing, and would be a row off. */
export const rowHeight = () => Math.round(3 * parseFloat(getComputedStyle(document.documentElement).fontSize))
