import type { Line, Of, Row, Value } from '@/ui'

/** A card in the port's lists: lines that are always shown, more when expanded, and the bill's rows under a collapsible title. */
export interface Card {
  head: Of<string>
  state?: Value
  lines: Line[]
  folded: Line[]
  rows?: { title: string; of: (bill: Row) => unknown; head: (row: Row, bill: Row) => string; lines: Line[] }
  /** Keeps the card expanded when the list loads another page. */
  stay?: boolean
}
