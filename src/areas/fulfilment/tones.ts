import { toneOf } from '../../format'
import type { Row } from '../../ui'

/** Handled bills are blue, though 已处理, 已确认 and the like don't say so by themselves. */
export const handledTone = (field: string) => (bill: Row) => {
  const tone = toneOf(bill[field])
  return tone === 'plain' ? 'done' : tone
}
