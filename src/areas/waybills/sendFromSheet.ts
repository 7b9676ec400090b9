import { reactive } from 'vue'
import { FormSheet, sheet, type Field, type Operation, type Row } from '@/ui'

/** Completes a record in a sheet and sends it. The sheet stays, with all that was typed, until the server takes it: then this gives true. */
export async function sendFromSheet(operation: Operation, record: Row, form: { title: string; fields: Field[]; ask?: string }) {
  async function run(row: Row) {
    let taken = false
    await operation(row, () => (taken = true))
    return taken
  }
  const { title, fields, ask } = form
  return !!(await sheet(FormSheet, { title, fields, row: reactive(record), action: { text: '确认', ask, run } }))
}
