import { explain } from '../../protocol/request'
import { is } from '../fields'
import type { Row } from '../words'

/** What follows once the server has done what was asked, which only code 0 says; otherwise its message is shown and the screen stays. */
export const accepted = (then: () => unknown) => (answer: Row) => (is(answer.code, 0) ? then() : explain(answer.message))
