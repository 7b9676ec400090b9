/** Everything that lies over a page: questions, wheels, calendars, pop-ups of a screen's own. One host in the app's root shows them. */
import { markRaw, shallowReactive, type Component } from 'vue'
import { backBy, relaunch, top, type PagePath } from '../navigation'
import { say } from '../phone/messages'
import { explain } from '../protocol/request'

export interface Sheet {
  id: number
  component: Component
  props: Record<string, unknown>
  place: 'bottom' | 'center' | 'full'
  /** Answers with what was chosen, or with nothing when it was left. */
  close(answer?: unknown): void
}

export const sheets = shallowReactive<Sheet[]>([])
export const topSheet = () => sheets.at(-1)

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

/** What follows once the server has done as asked. An answer may say nothing of it, but a code must be 0; otherwise its message is shown. */
export const accepted =
  <Answer extends { code?: unknown; message?: unknown }>(then: (answer: Answer) => unknown) =>
  (answer: Answer) =>
    Number(answer?.code ?? 0) === 0 ? then(answer) : explain(answer.message)

/** What follows a success: the words, a pause, then a function, so many pages back, or a list opened anew. */
export function done(next?: (() => unknown) | number | PagePath, pause = 1500, words = '操作成功') {
  const page = top.value
  return async (answer?: { code?: unknown; message?: unknown }) => {
    if (Number(answer?.code ?? 0) !== 0) return explain(answer!.message)
    if (words) say(words)
    await new Promise(resolve => setTimeout(resolve, pause))
    if (typeof next === 'function') return void (await next())
    // Whoever has gone elsewhere in the meantime is left there.
    if (next === undefined || top.value !== page) return
    if (typeof next === 'number') backBy(next)
    else relaunch(next)
  }
}
