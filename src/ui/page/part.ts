import { shallowReactive } from 'vue'
import { stillHere } from '@/navigation'
import { blockSecondTap } from '@/navigation/taps'
import { latestOnly } from '@/protocol/latest'
import { explain, type Answer, type Operation, type Row } from '@/protocol/request'

/**
 * One part of a page, with a request of its own. `read` extracts its content from the answer, and also gets the request's
 * parameters; after a refusal it reads an empty answer. The content stays until the next answer, unless other parameters are asked
 * for: it belongs to its tab.
 */
export function usePart<Content>(ask: Operation, read: (answer: Answer, asked: Row) => Content) {
  const part = shallowReactive({
    /** Undefined while the answer is on its way, and when it was lost. */
    content: undefined as Content | undefined,
    /** Asks for the same again. Only there when the answer was lost. */
    again: undefined as (() => unknown) | undefined,
    load,
  })
  const isHere = stillHere()
  const begin = latestOnly()
  let last = ''

  async function load(record: Row = {}) {
    const isLatest = begin()
    const asked = JSON.stringify(record)
    if (asked !== last) part.content = undefined
    last = asked
    part.again = undefined
    let isLost = true
    await ask(
      record,
      answer => {
        isLost = false
        if (!isLatest()) return
        // It may come under the finger that has asked for it.
        if (part.content === undefined && isHere()) blockSecondTap('page')
        part.content = read(answer, record)
      },
      refusal => {
        isLost = false
        explain(refusal.message)
        if (isLatest()) part.content ??= read({}, record)
      },
    )
    if (isLost && isLatest() && part.content === undefined) part.again = () => load(record)
  }
  return part
}
