import { shallowRef } from 'vue'
import type { Choice, Choices } from '../../protocol/lists'
import { wordOf } from '../../ui'

/** The words of a dictionary's codes, for records that carry only the code; nothing until it has come. */
export function dictionary(from: Choices) {
  const choices = shallowRef<Choice[]>([])
  from().then(found => (choices.value = found?.result ?? []))
  return (code: unknown) => wordOf(choices.value)(code, {}) as string
}
