/** Records made of named fields, as the server expects them. */
import { toObj } from './groups'
import type { Row } from './row'

/** A list of names, or a text with blanks between them. */
type Names = string | readonly string[]
const listed = (names: Names) => (typeof names === 'string' ? names.split(/\s+/) : [...names])

/** Each of these fields as an empty text, or with the value that is given. */
export const blanks = (names: Names, value: '' | null = ''): Row => toObj(listed(names), value)

/** These fields of a record. Missing ones are named too, so that they take the place of a former record's. */
export const fieldsOf = (row: Row | undefined, names: Names): Row => Object.fromEntries(listed(names).map(name => [name, row?.[name]]))

/** The same where a missing one goes as an empty text. */
export const fieldsOrBlanks = (row: Row, names: Names): Row => Object.fromEntries(listed(names).map(name => [name, row[name] ?? '']))

/** Rows from a chooser that are sent on whole: the server knows them with this mark. */
export const asSelected = (rows: Row[]): Row[] => rows.map(row => ({ ...row, isSelect: true }))
