import type { Line, Of, Row, Value } from '@/ui'

/** What a card of the port's lists shows: some lines at once, more on demand, and the bill's rows behind a title. */
export interface Card {
  head: Of<string>
  state?: Value
  lines: Line[]
  folded: Line[]
  rows?: { title: string; of: (bill: Row) => unknown; head: (row: Row, bill: Row) => string; lines: Line[] }
  /** It stays unfolded when a further page comes. */
  stay?: boolean
}
