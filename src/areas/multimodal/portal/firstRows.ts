import { shallowRef } from 'vue'
import { listOf } from '@/format'
import type { Operation, Row } from '@/ui'

/** The first three rows of a list, for the home. They stay until others have come; the answer to an earlier question is dropped. */
export function useFirstRows(ask: Operation, pageOf: (answer: Row) => Row | undefined) {
  const rows = shallowRef<Row[]>()
  let turn = 0

  /** Gives the rows that have come for this question, or nothing. */
  async function load(query: Row = {}) {
    const own = ++turn
    let found: Row[] | undefined
    await ask({ ...query, pageSize: 3, pageNumber: 1 }, answer => {
      if (own === turn) found = rows.value = listOf(pageOf(answer)?.result)
    })
    rows.value ??= []
    return found
  }
  return { rows, load }
}
