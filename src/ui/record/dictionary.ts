import { shallowRef } from 'vue'
import { wordOf } from '../form/fields'
import type { Choice, Choices } from '../screen'

/** Returns a lookup from a dictionary's code to its name, for records that carry only the code. It gives '' until the list has loaded. */
export function dictionary(from: Choices) {
  const choices = shallowRef<Choice[]>([])
  from().then(found => (choices.value = found?.result ?? []))
  return (code: unknown) => wordOf(choices.value)(code, {}) as string
}
