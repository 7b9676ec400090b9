import { shallowRef } from 'vue'
import { listOf } from '@/format'
import { latestOnly } from '@/protocol/latest'
import type { Operation, Row } from '@/ui'

/** The first three rows of a list, for the home page. Old rows stay until new ones arrive; stale responses are ignored. */
export function useFirstRows(ask: Operation, pageOf: (answer: Row) => Row | undefined) {
  const rows = shallowRef<Row[]>()
  const begin = latestOnly()

  /** Returns the rows for this query, or undefined if the request failed or was superseded. */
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
