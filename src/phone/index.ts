/** What a phone does and a browser can't. In a browser there is no shell, and each ability has a way of its own. */
import type * as Shell from '@/shell'
import { restore } from './store'

export let shell: typeof Shell | undefined

export async function startPhone() {
  if (!(globalThis as any).Capacitor?.isNativePlatform?.()) return
  shell = await import('@/shell')
  shell.forbidFrames()
  await restore()
}
