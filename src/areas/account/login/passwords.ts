/** Validation of a new password, on blur and again on submit. */
import { noSpaceValidator } from '@/checks'
import { say } from '@/phone/messages'
import type { Row } from '@/ui'
import { refused } from '@/ui/page/acting'

/** On blur: an invalid password is cleared. */
export function leavePassword(row: Row, key: string) {
  const typed = row[key]
  row[key] = noSpaceValidator(typed, message => say(message, 8000))
  if (typed && !row[key]) refused()
}

/** The check on submit, since the field may never have lost focus. */
export const soundPassword = (key: string) => (row: Row) => {
  let message = ''
  noSpaceValidator(row[key], fault => (message = fault))
  return message ? { message, row, key } : undefined
}
