import { shallowRef } from 'vue'
import { latestOnly } from '@/protocol/latest'
import type { Operation, Row } from '@/protocol/request'

/**
 * The rows of a portal section. They stay until the next response; a response to an outdated request is dropped.
 * `read` extracts them from the response, and also gets the request's parameters.
 */
export function useSectionRows(operation: Operation, read: (data: any, asked: Row) => unknown = data => data?.list) {
  const rows = shallowRef<Row[]>()
  const begin = latestOnly()
  async function load(record: Row = {}) {
    const isLatest = begin()
    await operation(record, ({ data }) => {
      const found = read(data, record)
      if (isLatest()) rows.value = Array.isArray(found) ? found : []
    })
    rows.value ??= []
  }
  return { rows, load }
}
