import type { Row } from './row'

/** Rows by the value of a field. Whole numbers come first, rising, as a record orders its keys; the others as they first appear. */
export function groupArr(rows: Row[], key: string) {
  const groups: Record<string, Row[]> = Object.create(null)
  for (const row of rows) (groups[row[key]] ??= []).push(row)
  return Object.entries(groups).map(([groupfield, list]) => ({ groupfield, list }))
}

/** So many at a time, in their order; the last group may be short. */
export const inGroupsOf = <Item>(items: Item[], size: number) =>
  Array.from({ length: Math.ceil(items.length / size) }, (_, at) => items.slice(at * size, (at + 1) * size))

/** A record with a field for each name. */
export const toObj = <Value = string>(names: string[], value = '' as Value) => Object.fromEntries(names.map(name => [name, value]))
