/** Asks whether there is a newer version, and offers it. */
import { listOf } from '@/format'
import { runBy } from '@/navigation/origin'
import { shell } from '@/phone'
import { device, type Device } from '@/phone/device'
import { common } from '@/protocol/common'
import { sheet, standingSheet } from '@/ui/sheets/sheets'
import { environment, market } from '../addresses'
import UpdateSheet from './UpdateSheet.vue'
import { isNewer } from './versions'

export async function checkVersion() {
  if (environment === 'dev') return
  const installed = await device()
  // The login must not wait for the answer, least of all for the store's.
  return runBy('background', () => ask(installed))
}

function ask({ platform, versionName, versionCode }: Device) {
  if (platform === 'ios')
    return common.checkVersonIos({}, ({ results }) => {
      const [found] = listOf(results)
      if (found && isNewer(found.version, versionName)) offer({ address: found.trackViewUrl, version: found.version })
    })
  return common.checkVerson({ APP_ID: versionCode, CLIENT_SYSTEM: 'android' }, ({ data }) => {
    const { APPID, NEW_VERSION, NOTE, URL } = data ?? {}
    if (Number(versionCode) < Number(APPID)) offer({ address: environment === 'pre' ? URL : market, version: NEW_VERSION, note: NOTE })
  })
}

/** The update is mandatory. A browser has nothing to install, so there the sheet can be dismissed. */
function offer(news: { address: string; version?: string; note?: string }) {
  if (shell) standingSheet(UpdateSheet, news)
  else sheet(UpdateSheet, news, 'center')
}
