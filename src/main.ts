import './phone/fillIns'
import { createApp } from 'vue'
import App from './App.vue'
import HomeTab from './areas/home/HomeTab.vue'
import { config } from './config'
import { HOME, top } from './navigation'
import { followHistory, openFirst } from './navigation/history'
import { painted } from './navigation/later'
import { followTaps } from './navigation/origin'
import { addRoutes, allRoutes, expectRoutes, page } from './navigation/routes'
import { guardTaps } from './navigation/taps'
import { startPhone } from './phone'
import { web } from './phone/outside'
import { tellOfEndedSave } from './protocol/outcomes'
import { atStart } from './protocol/start'
import { swipeByMouse } from './ui/mouse'
import { dismiss, topSheet } from './ui/sheets/sheets'

// The home tab is part of the entry bundle, not lazy-loaded.
addRoutes({ [HOME]: page(async () => HomeTab, { tab: true, pullable: true }) })
expectRoutes(() => import('./areas/pages'))

/** A failed preload is ignored: the code is requested again when it is needed. */
const nothing = () => {}

/** Android's web view enlarges letters, but not lengths in rem. The column of labels grows by what the letters have grown. */
function followLetters() {
  const root = document.documentElement
  const style = getComputedStyle(root)
  const usual = 16 * (Number(style.getPropertyValue('--zoom')) || 1)
  root.style.setProperty('--letters', String(parseFloat(style.fontSize) / usual))
}

/** Avoids top-level await, which would split the entry bundle into about thirty files. */
async function start() {
  await startPhone() // does nothing in a browser
  await openFirst()
  followLetters()
  createApp(App).mount('#app')
  followHistory(topSheet, dismiss)
  followTaps()
  swipeByMouse()
  guardTaps(
    () => topSheet() ?? top.value,
    front => front === top.value,
  )
  // The phone's keyboard stays open after its 搜索 key, over the results.
  addEventListener('submit', () => (document.activeElement as HTMLElement | null)?.blur())
  await painted()
  atStart.getFileServerAddr({}, ({ data }) => {
    const address = web(data?.peizhi)
    // A phone would refuse it without TLS, and a browser beside a page with it.
    const isRefused = address?.startsWith('http:') && config.FILE_PATH.startsWith('https:')
    if (address && !isRefused) config.FILE_PATH = address.endsWith('/') ? address : address + '/'
  })
  tellOfEndedSave().catch(nothing)
  setTimeout(() => allRoutes().catch(nothing), 100)
  // Preloads the widgets before the first tap needs them.
  setTimeout(() => import('./ui').catch(nothing), 1500)
  if (config.IS_AUTO_LOGIN || config.IS_MUST_LOGIN) (await import('./session/automatic')).startup()
}
start()
