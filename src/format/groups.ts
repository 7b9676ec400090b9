import type { Row } from './row'

/** Rows by the value of a field. Whole numbers come first, rising, as a record orders its keys; the others as they first appear. */
export function groupArr(rows: Row[], key: string) {
  const groups: Record<string, Row[]> = Object.create(null)
  for (const row of rows) (groups[row[key]] ??= []).push(row)
  return Object.entries(groups).map(([groupfield, list]) => ({ groupfield, list }))
}

/** A record with a field for each name. */
export const toObj = <Value = string>(names: string[], value = '' as Value) => Object.fromEntries(names.map(name => [name, value]))
