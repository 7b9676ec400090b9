import { actFor, origin } from '@/navigation/origin'
import { mask } from '@/phone/messages'
import type { Answer, Operation, Row } from './request'

/**
 * For an answer that a page asks for as it opens and that an action needs later, such as the user's role. The action calls the
 * returned function: it waits for the answer, asks once more if none came, and resolves with whether the server has answered.
 * To be refused again counts as an answer, so that the action goes on without it. What runs silently shows no mask.
 */
export function needed(ask: Operation, record: Row, take: (answer: Answer) => unknown): () => Promise<boolean> {
  let answered = false
  const hear = (answer: Answer) => {
    answered = true
    return take(answer)
  }
  let asking = ask(record, hear)
  return async () => {
    const own = origin()
    await (own.by === 'silent' ? asking : asking.finally(mask()))
    actFor(own)
    let refused = false
    if (!answered) await (asking = ask(record, hear, () => (refused = true)))
    return answered || refused
  }
}
