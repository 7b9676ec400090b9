/**
 * For whom the running code acts. What a request brings belongs to the page that asked for it: its mask, and whatever its answer
 * opens. So a request remembers its origin, and its callbacks run under it, as does the code that awaited the request.
 */
import { top, type Page } from '.'

export interface Origin {
  page?: Page
  /**
   * `user`: after a tap, so the user waits for the answer. `page`: the page asks by itself, which locks nothing, but its form isn't
   * sent before the answer has come. `background`: nobody waits. `silent`: nor is anybody told that it failed.
   */
  by: 'user' | 'page' | 'background' | 'silent'
}

let present: Origin | undefined
export const origin = (): Origin => (present ? { ...present } : { page: top.value, by: 'page' })

/** How deep in awaited functions the code may be that an answer sets going. */
const DEPTH = 200

/**
 * Code acts for this origin from now on, including the promises that are settled now. It ends with the present task, since a timer or
 * another answer may come next: microtasks run before those, so a chain of them outlasts whatever awaits an answer.
 */
export function actFor(own: Origin | undefined) {
  const acting = (present = own && { ...own })
  let left = DEPTH
  const end = () => present === acting && (left-- ? queueMicrotask(end) : (present = undefined))
  if (acting) queueMicrotask(end)
}

/** Runs what the user has not asked for, such as the next page of a list or a reload, although a tap may have led to it. */
export function runBy<Result>(by: Origin['by'], run: () => Result): Result {
  const before = present
  present = { page: origin().page, by }
  try {
    return run()
  } finally {
    present = before
  }
}

/** The answer has come after the user went to another page, and must open nothing there. */
export const isLate = () => !!present?.page && present.page !== top.value

/** An answer or a tap has brought another page to the front: what follows acts for that page. */
export const moved = () => void (present && Object.assign(present, { page: top.value, by: 'page' }))

/** Microtasks run between the listeners of an event, so here the origin ends with a timer. */
function followTap() {
  const acting = (present = { page: top.value, by: 'user' })
  setTimeout(() => present === acting && (present = undefined))
}
export const followTaps = () => ['click', 'submit'].forEach(type => addEventListener(type, followTap, { capture: true }))
