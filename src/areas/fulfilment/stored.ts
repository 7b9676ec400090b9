import { explain } from '../../protocol/request'
import { is, type Row } from '../../ui'

/** What follows once the server has stored a bill, which only code 0 says; otherwise its message is shown and the screen stays. */
export const stored = (then: () => unknown) => (answer: Row) => (is(answer.code, 0) ? then() : explain(answer.message))
