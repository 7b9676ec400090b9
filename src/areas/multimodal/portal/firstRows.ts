import { shallowRef } from 'vue'
import { listOf } from '@/format'
import { latestOnly } from '@/protocol/latest'
import type { Operation, Row } from '@/ui'

/** The first three rows of a list, for the home. They stay until others have come; the answer to an earlier question is dropped. */
export function useFirstRows(ask: Operation, pageOf: (answer: Row) => Row | undefined) {
  const rows = shallowRef<Row[]>()
  const begin = latestOnly()

  /** Gives the rows that have come for this question, or nothing. */
  async function load(query: Row = {}) {
    const isLatest = begin()
    let found: Row[] | undefined
    await ask({ ...query, pageSize: 3, pageNumber: 1 }, answer => {
      if (isLatest()) found = rows.value = listOf(pageOf(answer)?.result)
    })
    rows.value ??= []
    return found
  }
  return { rows, load }
}
