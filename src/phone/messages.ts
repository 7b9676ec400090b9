/** Short messages and the mask that stops taps while the server is asked. */
import { shallowReactive } from 'vue'

/** A dark line low on the screen. It loads the widgets when it is first used, so that the first screen does without them. */
export async function say(text: string, duration = 3000) {
  const { showToast } = await import('@/ui/widgets')
  showToast({ message: text, duration, position: 'bottom', wordBreak: 'break-word' })
}

export interface Mask {
  text: string
}
/** Every open mask; each request takes away its own, never another's. */
export const masks = shallowReactive(new Set<Mask>())

export function mask(text = '努力加载中...') {
  const own = { text }
  masks.add(own)
  return () => void masks.delete(own)
}
