import type { Row } from './row'

/** Groups rows by a field. Integer values come first, ascending (object key order); the others in order of first appearance. */
export function groupArr(rows: Row[], key: string) {
  const groups: Record<string, Row[]> = Object.create(null)
  for (const row of rows) (groups[row[key]] ??= []).push(row)
  return Object.entries(groups).map(([groupfield, list]) => ({ groupfield, list }))
}

/** Splits items into chunks of `size`, in order; the last chunk may be shorter. */
export const inGroupsOf = <Item>(items: Item[], size: number) =>
  Array.from({ length: Math.ceil(items.length / size) }, (_, at) => items.slice(at * size, (at + 1) * size))

/** A record with a field for each name. */
export const toObj = <Value = string>(names: string[], value = '' as Value) => Object.fromEntries(names.map(name => [name, value]))
