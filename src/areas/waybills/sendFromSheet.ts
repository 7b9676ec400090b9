import { reactive } from 'vue'
import { FormSheet, sheet, type Field, type Operation, type Row } from '@/ui'

interface ShortForm {
  title: string
  fields: Field[]
  question?: string
  /** Runs once the server has accepted the record, even if the sheet was closed in the meantime. */
  taken: () => Promise<void>
}

/** Completes a record in a sheet and sends it. The sheet stays, with all that was typed, until the server takes it. */
export async function sendFromSheet(operation: Operation, record: Row, { title, fields, question, taken }: ShortForm) {
  let following: Promise<void> | undefined
  async function run(row: Row) {
    await operation(row, () => void (following = taken()))
    return !!following
  }
  await sheet(FormSheet, { title, fields, row: reactive(record), action: { text: '确认', question, run } })
  await following
}
