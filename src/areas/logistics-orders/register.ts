/** What the registers of price comparisons, goods sources and container rentals share: a list of bills, and one form in three modes. */
import { fieldsOrBlanks, listOf } from '@/format'
import { back, open, query, type PagePath } from '@/navigation'
import { afterSuccess, useRecord, useRows, type Action, type Check, type List, type Operation, type Row } from '@/ui'

export interface Register {
  /** The field that names a bill. */
  key: string
  list: PagePath
  form: PagePath
  read: Operation
  /** The response keys that hold the bill and its rows. */
  parts: [bill: string, rows: string]
  /** Only quantities are checked. Other required fields just show a star; the server validates them. */
  checks: Check[]
  save: Operation
}

/** The actions that open a list's form: add, edit and view. */
export function waysTo({ key, form }: Register) {
  const way = (text: string, type: string): Action => ({ text, run: row => open(form, { data: row[key], type }) })
  const add: Action = { text: '新增', run: () => open(form, { type: 'add' }) }
  return { add, edit: way('修改', 'edit'), view: way('查看详情', 'detail') }
}

/** Builds list actions that ask for confirmation, send the bill's number plus the fields from `extra`, and reload the list. */
export const sendingActions =
  (list: List, key: string) =>
  (text: string, send: Operation, extra?: (row: Row) => Row): Action => ({
    text,
    question: `是否确认${text}？`,
    run: row => send({ [key]: row[key], ...extra?.(row) }, afterSuccess(list.find)),
  })

interface FormRules {
  /** What a new bill begins with. */
  defaults: Row
  /** Called with the bill once it has loaded. */
  loaded?: (bill: Row) => unknown
}

export function useRegisterForm({ key, list, read, parts, checks, save }: Register, { defaults, loaded }: FormRules) {
  const { type, data: code } = query()
  const readonly = type === 'detail'
  let storedKeys: string[] = []

  const record = useRecord({
    ask: read,
    query: { [key]: code },
    isNew: !readonly && type !== 'edit',
    blank: { ...(type === 'add' && defaults), detailTable: [] },
    take: ({ data }) => {
      const [bill, rows] = parts.map(name => data?.[name])
      // Without its number it would be saved as a second bill.
      if (!bill?.[key]) return
      storedKeys = Object.keys(bill)
      loaded?.(bill)
      return { ...bill, detailTable: listOf(rows) }
    },
  })
  const form = record.row

  const rows = useRows(form, 'detailTable', {
    add: { make: () => ({ name: '', code: '' }) },
    remove: { question: '是否确认删除？', say: '操作成功' },
  })
  // A stored field that the form has cleared is sent as "": if it were omitted, the server would keep the old value.
  const toSave = () => ({ ...form, ...fieldsOrBlanks(form, storedKeys), OPT_TYPE: form[key] ? 'UPDATE' : 'INSERT' })
  const saving: Action = {
    text: '保存',
    checks,
    question: '是否确认保存？',
    run: () => save(toSave(), afterSuccess(list)),
  }
  return { record, form, rows, readonly, actions: [readonly ? { text: '返回', run: back } : saving] }
}
