/** Converts a forecast between server and form: how each kind's response is read, and how it is sent back on save. */
import { listOf, type Row } from '@/format'

export const ROW_NAMES = { detailList: '明细', jzxList: '集装箱', cchList: '车船号' }
export type RowList = keyof typeof ROW_NAMES

/** What the server is to do with a row or a bill. */
export const ADDED = { _OPT_TYPE_: '1' }
const KEPT = { _OPT_TYPE_: '2' }
const DELETED = { _OPT_TYPE_: '3' }

/** Sets each row's `name` to its tab caption, which is sent to the server too. */
export function nameRows(form: Row) {
  for (const [key, word] of Object.entries(ROW_NAMES)) listOf(form[key]).forEach((row, at) => (row.name = word + (at + 1)))
  return form
}
const marked = (rows: unknown, mark: Row) => listOf(rows).map(row => ({ ...row, ...mark }))

function loaded(header: Row | undefined, extra: Row) {
  if (!header) return
  const processes = String(header.PR_ADDITIONAL_PROCESS ?? '')
  return nameRows({ ...header, ...extra, ...(processes && { fjgyList: processes.split(',') }) })
}

/** Receiving, direct pick-up and dispersal: a header and three lists, without `_OPT_TYPE_` flags. */
export const plainBill = ({ inputForm, detailList, jzxList, cchList }: Row) =>
  loaded(inputForm, { detailList: listOf(detailList), jzxList: listOf(jzxList), cchList: listOf(cchList) })

export const inPortBill = ({ data, detailList, driverList }: Row) =>
  loaded(listOf(data)[0], { detailList: marked(detailList, KEPT), cchList: marked(driverList, KEPT) })

/** The form shows VALIDITY_DATE without its " 00:00:00"; saving adds it back. */
export const transferBill = ({ data }: Row) =>
  loaded(data, {
    memberName: data?.COMPANY_NAME,
    VALIDITY_DATE: String(data?.VALIDITY_DATE ?? '').replace(/ 00:00:00$/, ''),
    detailList: marked(data?.detailList, { code: '', ...KEPT }),
  })

export interface Saving {
  /** The form's mode: 'new', or the kind's `edit` value. */
  type: string
  /** The rows that were taken out of each list. */
  deleted: Partial<Record<RowList, Row[]>>
}

/** A day or a minute, filled up to the second. What has its seconds already stays as it is. */
export function toTheSecond(moment: unknown) {
  const text = String(moment ?? '').trim()
  if (/^\d+-\d+-\d+$/.test(text)) return `${text} 00:00:00`
  return /^\S+ \d+:\d+$/.test(text) ? `${text}:00` : text || undefined
}

/** Dispersal and transfer: deleted goods are sent in `delList`; those already saved are also appended to `detailList`. */
export const markedRecord =
  (date: string, rowId: string) =>
  (form: Row, { type, deleted }: Saving): Row => {
    const delList = marked(deleted.detailList, DELETED)
    return {
      ...form,
      ...(type === 'new' ? ADDED : KEPT),
      [date]: toTheSecond(form[date]),
      VALIDITY_DATE: toTheSecond(form.VALIDITY_DATE),
      detailList: [...listOf(form.detailList), ...delList.filter(row => (row[rowId] ?? '') !== '')],
      delList,
    }
  }

export const inPortRecord = (form: Row, { type, deleted }: Saving): Row => ({
  ...form,
  type,
  delList: marked(deleted.detailList, DELETED),
  delCchList: marked(deleted.cchList, DELETED),
})
