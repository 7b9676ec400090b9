/**
 * Handles the browser's back button and the phone's back key. The app has its own page stack: while something can be closed, the
 * history holds one spare entry. Back pops it; the app closes the top sheet or page, then steps forward if more can be closed.
 */
import { watch } from 'vue'
import { shell } from '@/phone'
import { back, isPage, openLink, switchTab, top, HOME } from '.'
import { actFor } from './origin'
import { allRoutes } from './routes'

/** Shows the home tab, and above it the page named in the URL. A built app keeps no query in its URLs: it might hold bank accounts. */
export async function openFirst() {
  switchTab(HOME)
  const [path = '', text = ''] = location.hash.slice(1).split(/\?(.*)/s)
  if (!path || path === HOME || (import.meta.env.PROD && history.state)) return
  await allRoutes()
  if (!isPage(path)) return
  const kept = import.meta.env.DEV && history.state?.query
  openLink(path, text ? Object.fromEntries(new URLSearchParams(text)) : kept ? JSON.parse(kept) : {})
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
  let length = history.length
  const isSpare = () => history.state?.spare === true
  function follow() {
    if (ours) return
    // Strips the query from a history entry that a link created: it may contain a session.
    if (!history.state) history.replaceState({}, '', location.hash.split('?')[0] || undefined)
    // Outside pages in frames add entries to the same history. Each leftover entry would cost an extra press of the back button.
    const littered = history.length > length && !document.querySelector('iframe')
    if (isSpare() && (littered || !canClose())) {
      ours = true
      return stepBack()
    }
    if (canClose() && !isSpare()) {
      history.pushState({ spare: true }, '')
      length = history.length
    }
    const { path, query } = top.value!
    history.replaceState({ spare: isSpare(), ...(import.meta.env.DEV && { query: asText(query) }) }, '', '#' + path)
  }
  addEventListener('popstate', () => {
    if (!history.state) return location.reload() // an address typed into the running app
    if (ours) {
      ours = false
      return follow()
    }
    if (isSpare()) return follow() // the forward button
    close()
    if (canClose()) {
      ours = true
      return history.forward()
    }
    follow()
  })
  watch([top, sheet], follow, { immediate: true, flush: 'post' })
}

/** Goes back, skipping the entries that frames have added where the browser has the Navigation API. */
function stepBack() {
  const { navigation } = window as any
  if (navigation) navigation.back()
  else history.back()
}

function asText(query: object) {
  try {
    return JSON.stringify(query)
  } catch {}
}
