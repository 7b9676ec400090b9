/** Everything that lies over a page: questions, wheels, calendars, pop-ups of a screen's own. One host in the app's root shows them. */
import { markRaw, shallowReactive, type Component } from 'vue'

export interface Sheet {
  id: number
  component: Component
  props: Record<string, unknown>
  place: 'bottom' | 'center' | 'full'
  /** Closes the sheet and resolves its promise with the answer, or with undefined if cancelled. */
  close(answer?: unknown): void
  /** Handles a tap on the overlay or the back key; by default they close the sheet. */
  dismiss?: () => unknown
}

export const sheets = shallowReactive<Sheet[]>([])
export const topSheet = () => sheets.at(-1)
export const dismiss = (own: Sheet) => (own.dismiss ?? own.close)()
export const closeSheets = () => [...sheets].reverse().forEach(each => each.close())

let count = 0
/** Shows a pop-up, which answers by emitting "done". Gives nothing when it was closed in another way, or with its page. */
export function sheet<Answer = any>(component: Component, props: Record<string, unknown> = {}, place: Sheet['place'] = 'bottom') {
  return new Promise<Answer | undefined>(resolve => {
    const own: Sheet = { id: ++count, component: markRaw(component), props, place, close }
    function close(answer?: unknown) {
      const at = sheets.indexOf(own)
      if (at >= 0) sheets.splice(at, 1)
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
