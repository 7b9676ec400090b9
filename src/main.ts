import { createApp } from 'vue'
import App from './App.vue'
import HomeTab from './areas/home/HomeTab.vue'
import { config } from './config'
import { HOME, top } from './navigation'
import { followHistory, openFirst } from './navigation/history'
import { addRoutes, allRoutes, expectRoutes, page } from './navigation/routes'
import { guardTaps } from './navigation/taps'
import { startPhone } from './phone'
import { web } from './phone/outside'
import { common } from './protocol/common'
import { topSheet } from './ui/sheets/sheets'

// The first screen comes with the first file, not after it.
addRoutes({ [HOME]: page('首页', async () => HomeTab, { tab: true, refresh: true }) })
expectRoutes(async () => (await import('./areas/pages')).table)

/** Not awaited at the top of this module: that would part the first file into some thirty. */
async function start() {
  await startPhone() // nothing in a browser
  await openFirst()
  createApp(App).mount('#app')
  followHistory(topSheet)
  guardTaps(() => topSheet() ?? top.value)
  common.getFileServerAddr({}, ({ data }) => {
    const address = web(data?.peizhi)
    if (address) config.FILE_PATH = address.endsWith('/') ? address : address + '/'
  })
  requestAnimationFrame(() => setTimeout(allRoutes, 100))
  // The widgets, before the first tap needs them.
  setTimeout(() => import('./ui'), 1500)
}
start()
