import { toneOf, type Tone } from '@/format'
import type { Row } from '@/ui'

const TONES: Record<string, Tone> = { 5: 'waiting', 10: 'done', 15: 'rejected' }
/** A buyer's applications and payments, by the code that says how they were handled. For other codes the card goes by the words. */
export const dealTone = (field: string) => (bill: Row) => TONES[bill[field]]

/** States that `toneOf` doesn't recognise, such as 已处理 and 已确认, count as done (blue). */
export const handledTone = (field: string) => (bill: Row) => {
  const tone = toneOf(bill[field])
  return tone === 'plain' ? 'done' : tone
}
