/** Toasts, and the mask that blocks taps during a request. */
import { shallowReactive } from 'vue'
import { latestOnly } from '@/protocol/latest'

const begin = latestOnly()
let closing: ReturnType<typeof setTimeout> | undefined

/** Shows a toast at the bottom. The widgets are loaded on first use, so that the first screen doesn't need them. */
export async function say(text: string, duration = 3000) {
  const isLatest = begin()
  const { showToast } = await import('@/ui/widgets')
  // While the widgets load, a later message can overtake this one.
  if (!isLatest()) return
  // The widget's own timer would not start anew for the same text.
  const toast = showToast({ message: text, duration: 0, position: 'bottom', wordBreak: 'break-word' })
  clearTimeout(closing)
  closing = setTimeout(toast.close, duration)
}

export interface Mask {
  text: string
}
/** Every open mask; each request takes away its own, never another's. */
export const masks = shallowReactive(new Set<Mask>())

/** Without a text it only stops taps, and nothing is seen. */
export function mask(text = '努力加载中...') {
  const own = { text }
  masks.add(own)
  return () => void masks.delete(own)
}
