import { shallowRef } from 'vue'
import { onRowsCame } from '@/navigation'
import { runBy } from '@/navigation/origin'
import { wordOf } from '../form/fields'
import type { Choice, Choices } from '../screen'

/** Returns a lookup from a dictionary's code to its name, for records that carry only the code. It gives '' until the list has loaded. */
export function dictionary(from: Choices) {
  const choices = shallowRef<Choice[]>()
  const ask = async () => {
    choices.value ??= (await from())?.result
  }
  let asking = ask()
  onRowsCame(() => (asking = asking.then(() => runBy('silent', ask))))
  return (code: unknown) => wordOf(choices.value ?? [])(code, {}) as string
}
