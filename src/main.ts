import { createApp } from 'vue'
import App from './App.vue'
import { config } from './config'
import { followHistory, openFirst } from './navigation/history'
import { startPhone } from './phone'
import { web } from './phone/outside'
import { common } from './protocol/common'
import { topSheet } from './ui/sheets'
// The first screen comes with the first files, not after them.
import './areas/home/HomeTab.vue'

await startPhone() // nothing in a browser
openFirst()
createApp(App).mount('#app')
followHistory(topSheet)
common.getFileServerAddr({}, ({ data }) => {
  const address = web(data?.peizhi)
  if (address) config.FILE_PATH = address.endsWith('/') ? address : address + '/'
})
// The widgets, before the first tap needs them.
setTimeout(() => import('./ui'), 1500)
