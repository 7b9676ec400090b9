/** Toasts, and the mask that blocks a page's taps while the user waits for an answer. The root component draws both. */
import { computed, shallowReactive, shallowRef } from 'vue'
import { top, type Page } from '@/navigation'
import { origin } from '@/navigation/origin'

/** The toast that is shown. Drawn without the widget library, since a message must also appear when nothing more can be loaded. */
export const toast = shallowRef<{ text: string }>()
let closing: ReturnType<typeof setTimeout> | undefined

/** Shows a toast at the bottom. A repeated text stays for its whole time again. */
export function say(text: string, duration = 3000) {
  toast.value = { text }
  clearTimeout(closing)
  closing = setTimeout(() => (toast.value = undefined), duration)
}

export interface Mask {
  text: string
  page?: Page
}
/** Every open mask; each request takes away its own, never another's. */
export const masks = shallowReactive(new Set<Mask>())
/** A mask covers only the page that it was made for. */
export const masksHere = computed(() => [...masks].filter(({ page }) => !page || page === top.value))

/** Without a text it only stops taps, and nothing is seen. */
export function mask(text = '努力加载中...', { page } = origin()) {
  const own = { text, page }
  masks.add(own)
  return () => void masks.delete(own)
}
