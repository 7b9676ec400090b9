import { shallowRef } from 'vue'
import { latestOnly } from '@/protocol/latest'
import type { Operation, Row } from '@/protocol/request'

/**
 * The rows of a portal's section. They stay until the next answer; one that was overtaken is dropped.
 * `read` finds them in the answer, and may depend on what was asked.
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
