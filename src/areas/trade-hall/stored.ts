import { explain } from '../../protocol/request'
import { is, type Row } from '../../ui'

/** What follows once the server has done as asked. An answer may say nothing of it, but a code must be 0; otherwise its message is shown. */
export const stored = (then: () => unknown) => (answer: Row) => (is(answer.code ?? 0, 0) ? then() : explain(answer.message))
