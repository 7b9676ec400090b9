import type { Check, Of } from '@/ui'

/** A check that marks its field when it fails. */
export function marked(key: string, fails: Of, message: string): Check {
  return row => (fails(row) ? { message, row, key } : undefined)
}
