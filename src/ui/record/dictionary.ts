import { shallowRef } from 'vue'
import { onRowsCame } from '@/navigation'
import { needed } from '@/protocol/needed'
import { wordOf } from '../form/fields'
import { pagesOf } from '../list/list'
import type { Choice, Choices } from '../screen'

/** Returns a lookup from a dictionary's code to its name, for records that carry only the code. It gives '' until the list has loaded. */
export function dictionary(from: Choices) {
  const choices = shallowRef<Choice[]>([])
  onRowsCame(needed(pagesOf(from), {}, ({ result }) => (choices.value = result)))
  return (code: unknown) => wordOf(choices.value)(code, {}) as string
}
