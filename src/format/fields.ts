/** Records made of named fields, as the server expects them. */
import { isNull } from '@/checks'
import { toObj } from './groups'
import type { Row } from './row'

/** An array of field names, or one space-separated string. */
type Names = string | readonly string[]
const listed = (names: Names) => (typeof names === 'string' ? names.split(/\s+/) : [...names])

/** Each of these fields as an empty text, or with the value that is given. */
export const blanks = (names: Names, value: '' | null = ''): Row => toObj(listed(names), value)

/** Picks these fields from a record. Missing ones are included as undefined, so that a merge overwrites older values. */
export const fieldsOf = (row: Row | undefined, names: Names): Row => Object.fromEntries(listed(names).map(name => [name, row?.[name]]))

/** Like `fieldsOf`, but a missing field becomes ''. */
export const fieldsOrBlanks = (row: Row, names: Names): Row => Object.fromEntries(listed(names).map(name => [name, row[name] ?? '']))

/** Adds values that a record lacks, such as those that the next screen reads under other names. What is there already stays. */
export const completed = (row: Row, values: Row): Row => ({
  ...row,
  ...Object.fromEntries(Object.entries(values).filter(([name, value]) => isNull(row[name]) && !isNull(value))),
})

/** Adds `isSelect: true`, which the server expects on chooser rows that are sent to it whole. */
export const asSelected = (rows: Row[]): Row[] => rows.map(row => ({ ...row, isSelect: true }))
