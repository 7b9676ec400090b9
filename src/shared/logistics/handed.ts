import { query } from '@/navigation'
import type { Row } from '@/ui'

/** A deep copy of the row a list passed as `data`, so that unsaved edits don't show on its card. Undefined if opened by a link. */
export function handedRow(): Row | undefined {
  const { data } = query()
  if (data && typeof data === 'object') return JSON.parse(JSON.stringify(data))
}
