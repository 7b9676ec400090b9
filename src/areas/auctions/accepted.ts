import { explain } from '../../protocol/request'
import { is, type Row } from '../../ui'

/** What follows once the server has done what was asked, which only code 0 says. */
export const accepted = (then: () => unknown) => (answer: Row) => (is(answer.code, 0) ? then() : explain(answer.message))
