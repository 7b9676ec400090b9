import { shallowRef } from 'vue'
import { wordOf } from '../form/fields'
import type { Choice, Choices } from '../screen'

/** The words of a dictionary's codes, for records that carry only the code; nothing until it has come. */
export function dictionary(from: Choices) {
  const choices = shallowRef<Choice[]>([])
  from().then(found => (choices.value = found?.result ?? []))
  return (code: unknown) => wordOf(choices.value)(code, {}) as string
}
