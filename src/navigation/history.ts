/**
 * Handles the browser's back button and the phone's back key. The app has its own page stack: while something can be closed, the
 * history holds one spare entry. Back pops it; the app closes the top sheet or page, then steps forward if more can be closed.
 */
import { watch } from 'vue'
import { shell } from '@/phone'
import { back, isPage, openLink, switchTab, top, HOME } from '.'
import { actFor } from './origin'
import { allRoutes, withRoute } from './routes'

/** A link that still waits for the page table stays in the URL, so that a reload follows it. */
let isWaiting = false

/** Shows the home tab, and above it the page named in the URL. A built app keeps no query in its URLs: it might hold bank accounts. */
export async function openFirst() {
  switchTab(HOME)
  const [path = '', text = ''] = location.hash.slice(1).split(/\?(.*)/s)
  if (!path || path === HOME || (import.meta.env.PROD && history.state)) return
  const lead = () => {
    if (!isPage(path)) return
    const kept = import.meta.env.DEV && history.state?.query
    openLink(path, text ? Object.fromEntries(new URLSearchParams(text)) : kept ? JSON.parse(kept) : {})
  }
  // Without the page table the app starts all the same, and offers another try.
  await allRoutes().then(lead, () => {
    isWaiting = true
    withRoute(path, lead)
  })
}

export function followHistory<Sheet>(sheet: () => Sheet | undefined, dismiss: (sheet: Sheet) => unknown) {
  // A page that was opened alone closes too: it leads home. Only the tabs have nothing to close.
  const canClose = () => !!sheet() || !top.value!.route.tab
  const close = () => {
    actFor(undefined) // the key acts for the user, whatever answer has just come
    if (sheet()) dismiss(sheet()!)
    else back()
  }
  if (shell) return void shell.onBackKey(() => canClose() && (close(), true))

  let ours = false // true during a history move that the app itself started
  // Read once and then taken from the events: Safari's `history.state` may be that of an entry which a frame has left behind.
  let isSpare = history.state?.spare === true
  /** The history's length when the spare entry was its last. */
  let length: number = history.state?.length ?? history.length
  /** Outside pages in frames add entries to the same history. After a reload nobody knows whether one did. */
  let framed = isSpare
  document.addEventListener('load', ({ target }) => target instanceof HTMLIFrameElement && (framed = true), { capture: true })
  function follow() {
    if (ours) return
    // Strips the query from a history entry that a link created: it may contain a session.
    if (!history.state) history.replaceState({}, '', location.hash.split('?')[0] || undefined)
    // Each entry that a frame has left would cost an extra press of the back button.
    const littered = framed && history.length > length && !document.querySelector('iframe')
    if (isSpare && (littered || !canClose())) {
      ours = true
      stepBack(littered)
      return void (framed = false)
    }
    if (canClose() && !isSpare) {
      history.pushState({ spare: true }, '')
      isSpare = true
      length = history.length
    }
    const { path, query } = top.value!
    history.replaceState({ spare: isSpare, length, ...(import.meta.env.DEV && { query: asText(query) }) }, '', '#' + path)
  }
  /** Goes back past what frames have left: to the entry before the spare one, or without the Navigation API to the spare one itself. */
  function stepBack(littered: boolean) {
    const { navigation } = window as any
    if (navigation) return navigation.back()
    if (!littered) return history.back()
    // Safari fires no event for a step between entries that differ only in a frame, so they are passed in one leap. Its length is known
    // once a new entry has cut off those ahead.
    history.pushState({ spare: true }, '')
    history.go(Math.min(length - history.length, -1) - (canClose() ? 0 : 1))
  }
  let late: ReturnType<typeof setTimeout>
  /**
   * Steps forward to the spare entry. `history` counts from where a quick second press of back is leading, so that it only cancels that
   * press. No event tells so, and the step is taken again. The Navigation API counts from where the app is.
   */
  function stepForward() {
    ours = true
    ;((window as any).navigation ?? history).forward()
    clearTimeout(late)
    late = setTimeout(() => ours && !isSpare && stepForward(), 500)
  }
  addEventListener('popstate', ({ state }) => {
    if (!state && !ours) return location.reload() // an address typed into the running app
    isSpare = state ? state.spare === true : canClose()
    if (ours) {
      ours = false
      return follow()
    }
    if (isSpare) return follow() // the forward button
    close()
    if (canClose()) return stepForward()
    follow()
  })
  watch([top, sheet], follow, { immediate: !isWaiting, flush: 'post' })
}

function asText(query: object) {
  try {
    return JSON.stringify(query)
  } catch {}
}
