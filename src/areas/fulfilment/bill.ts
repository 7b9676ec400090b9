import { shallowRef } from 'vue'
import { is, type Operation, type Row } from '@/ui'

/** A bill and its lines, empty until the server has sent them. */
export function loadBill(ask: Operation, record: Row) {
  const bill = shallowRef<Row>({})
  const lines = shallowRef<Row[]>([])
  ask(record, ({ code, data }) => {
    if (!is(code, 0)) return
    // Delivery notices name the two otherwise.
    bill.value = data?.main ?? data?.inputForm?.[0] ?? {}
    lines.value = data?.detailList ?? data?.detailTable0 ?? []
  })
  return [bill, lines] as const
}
