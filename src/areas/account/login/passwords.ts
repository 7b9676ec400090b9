/** What a new password must be, when its field is left and again when it is sent. */
import { noSpaceValidator } from '@/checks'
import { say } from '@/phone/messages'
import type { Row } from '@/ui'
import { refused } from '@/ui/page/acting'

/** A password that won't do goes from its field. */
export function leavePassword(row: Row, key: string) {
  const typed = row[key]
  row[key] = noSpaceValidator(typed, message => say(message, 8000))
  if (typed && !row[key]) refused()
}

/** A password may have been typed and sent without leaving its field. */
export const soundPassword = (key: string) => (row: Row) => {
  let message = ''
  noSpaceValidator(row[key], fault => (message = fault))
  return message ? { message, row, key } : undefined
}
