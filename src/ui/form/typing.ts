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
  const { data, inputType, type } = (event ?? {}) as Partial<InputEvent>
  const behind = box.value.slice(box.selectionEnd ?? box.value.length)
  const typed = plain(box.value)
  const wrong = fault(typed)
  // A stored text may break the rule. It can be corrected step by step, but takes nothing that breaks it anew.
  const isCorrection =
    inputType?.startsWith('delete') || (wrong === fault(plain(before)) && !fault(plain(addedTo(before, box.value, behind))))
  const message = isCorrection ? undefined : wrong
  // A single key that doesn't belong there just has no effect. What an input method composed was already seen.
  if (message && (data?.length !== 1 || type === 'compositionend')) say(message)
  const text = message ? before : typed
  if (text === box.value) return text
  const at = Math.max(0, text.length - (message ? behind : plain(behind)).length)
  box.value = text
  box.setSelectionRange(at, at)
  return text
}

/** What was typed or pasted before the caret. */
function addedTo(before: string, now: string, behind: string) {
  const upToCaret = now.slice(0, now.length - behind.length)
  let same = 0
  while (same < upToCaret.length && upToCaret[same] === before[same]) same++
  return upToCaret.slice(same)
}

/**
 * A box and the value that it edits. The value is always clean, while the box keeps what has been typed, such as "12." on the way to
 * 12.5, until it is left or the value changes in another way.
 */
export function useTyping(read: (key: string) => unknown, write: (key: string, value: string) => void, clean: () => Clean | undefined) {
  const draft = shallowRef<{ key: string; text: string; value: unknown }>()
  /** While an input method composes: what the box held before. */
  let composing: string | undefined
  /** Older iPhones don't tell `isComposing`. */
  const isComposing = (event: Event) => composing !== undefined || (event as InputEvent).isComposing

  const shown = (key: string) => {
    const value = read(key)
    return draft.value?.key === key && draft.value.value === value ? draft.value.text : String(value ?? '')
  }
  function type(event: Event, key: string, before = shown(key)) {
    const box = event.target as HTMLInputElement
    // An input method's letters are not the text yet.
    if (isComposing(event)) return void (draft.value = { key, text: box.value, value: read(key) })
    const keep = clean()
    const text = keep ? guardBox(box, before, keep, event) : box.value
    const value = keep ? keep(text) : text
    draft.value = { key, text, value }
    if (value !== read(key)) write(key, value)
  }
  function composed(event: Event, key: string) {
    const before = composing
    composing = undefined
    type(event, key, before)
  }
  return {
    shown,
    type,
    isComposing,
    compose: (event: Event) => void (composing = (event.target as HTMLInputElement).value),
    composed,
    leave(event: Event) {
      // Some phones report the end of a composition only after the box is left, or never.
      if (composing !== undefined && draft.value) composed(event, draft.value.key)
      composing = undefined
      draft.value = undefined
    },
  }
}
