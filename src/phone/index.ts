/** Access to native features. In a browser `shell` is undefined, and each feature has its own fallback. */
import type * as Shell from '@/shell'
import { restore } from './store'

export let shell: typeof Shell | undefined

export async function startPhone() {
  if (!(globalThis as any).Capacitor?.isNativePlatform?.()) return
  shell = await import('@/shell')
  shell.forbidFrames()
  await restore()
}
