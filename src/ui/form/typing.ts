/** What a box shows while the user types, and what its record gets of it. */
import { shallowRef } from 'vue'
import type { Clean } from '@/checks'
import { say } from '@/phone/messages'

/** Lets a change of the box pass, or takes it back with a word. The caret stays where it is. */
export function guardBox(
  box: HTMLInputElement | HTMLTextAreaElement,
  before: string,
  { plain, fault }: Pick<Clean, 'plain' | 'fault'>,
  event?: Event,
) {
  if (!plain || !fault) return box.value
  const { data, inputType } = (event ?? {}) as Partial<InputEvent>
  // A stored text may break the rule. It can be corrected step by step.
  const isCorrection = inputType?.startsWith('delete') || !!fault(plain(before))
  const behind = box.value.slice(box.selectionEnd ?? box.value.length)
  const typed = plain(box.value)
  const message = isCorrection ? undefined : fault(typed)
  // A single key that doesn't belong there just has no effect.
  if (message && data?.length !== 1) say(message)
  const text = message ? before : typed
  if (text === box.value) return text
  const at = Math.max(0, text.length - (message ? behind : plain(behind)).length)
  box.value = text
  box.setSelectionRange(at, at)
  return text
}

/**
 * A box and the value that it edits. The value is always clean, while the box keeps what has been typed, such as "12." on the way to
 * 12.5, until it is left or the value changes in another way.
 */
export function useTyping(read: (key: string) => unknown, write: (key: string, value: string) => void, clean: () => Clean | undefined) {
  const draft = shallowRef<{ key: string; text: string; value: unknown }>()
  let composing = false

  const shown = (key: string) => {
    const value = read(key)
    return draft.value?.key === key && draft.value.value === value ? draft.value.text : String(value ?? '')
  }
  function type(event: Event, key: string) {
    const box = event.target as HTMLInputElement
    // An input method's letters are not the text yet. Older iPhones don't tell `isComposing`.
    if (composing || (event as InputEvent).isComposing) return void (draft.value = { key, text: box.value, value: read(key) })
    const keep = clean()
    const text = keep ? guardBox(box, shown(key), keep, event) : box.value
    const value = keep ? keep(text) : text
    draft.value = { key, text, value }
    if (value !== read(key)) write(key, value)
  }
  function composed(event: Event, key: string) {
    composing = false
    type(event, key)
  }
  return {
    shown,
    type,
    compose: () => void (composing = true),
    composed,
    leave(event: Event) {
      // Some phones report the end of a composition only after the box is left, or never.
      if (composing && draft.value) composed(event, draft.value.key)
      composing = false
      draft.value = undefined
    },
  }
}
