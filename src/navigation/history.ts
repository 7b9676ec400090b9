/**
 * The browser's back and the phone's back key. The stack of pages is ours alone: while something can be closed, the browser's history
 * holds one spare entry above the first. Back leaves it; the thing on top is closed and history steps forward again.
 */
import { watch } from 'vue'
import { shell } from '@/phone'
import { back, isPage, openLink, switchTab, top, HOME } from '.'
import { allRoutes } from './routes'

/** Shows the home tab, and above it the page that the address names. In a built app an address holds no query: it might carry bank accounts. */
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
  const close = () => (sheet() ? dismiss(sheet()!) : back())
  if (shell) return void shell.onBackKey(() => canClose() && (close(), true))

  let ours = false // the history moves by our own hand
  let length = history.length
  const isSpare = () => history.state?.spare === true
  function follow() {
    if (ours) return
    // The entry that a link made loses its query too: that may hold a session.
    if (!history.state) history.replaceState({}, '', location.hash.split('?')[0] || undefined)
    // Outside pages write into the same history. What they leave behind would take the back button a press each.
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

/** Over all that frames have written above our own entry, where the browser can. */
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
