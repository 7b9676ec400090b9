import { noSpaceValidator } from '../../checks'
import type { Row } from '../../ui'

/** What is wrong with a new password; nothing while it is empty. */
export function passwordFault(text: string) {
  let fault: string | undefined
  noSpaceValidator(text, message => (fault = message))
  return fault
}

/** The same as a check of a form: a password may have been typed and sent without leaving its field. */
export const soundPassword = (key: string) => (row: Row) => {
  const message = passwordFault(row[key])
  return message ? { message, row, key } : undefined
}
