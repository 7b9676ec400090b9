import { query } from '@/navigation'
import type { Row } from '@/ui'

/** A copy of the row that a list handed over as `data`: what a form changes and drops must not show on the card. A link hands over none. */
export function handedRow(): Row | undefined {
  const { data } = query()
  if (data && typeof data === 'object') return JSON.parse(JSON.stringify(data))
}
