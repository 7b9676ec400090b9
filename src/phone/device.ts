/** Platform and app version, for screens: some texts and the update check differ by platform. */
import { config } from '@/config'
import { shell } from '.'

export interface Device {
  platform: 'android' | 'ios'
  versionName: string
  versionCode: string
}

export const device = async (): Promise<Device> =>
  (await shell?.device()) ?? { platform: 'android', versionName: config.versionName, versionCode: String(config.versionCode) }
