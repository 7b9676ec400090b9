/** A field's options, and the display names of the codes that it holds. */
import { shallowReactive } from 'vue'
import { narrowed } from '@/protocol/lists'
import { wordOf } from './fields'
import type { Choice, Choices, Field, Row } from '../screen'

export const filterOf = ({ filter }: Field, row: Row) => (typeof filter === 'function' ? filter(row) : filter)

/** The field's choices, as they are for this row. */
export function offerOf(field: Field, row: Row): Choice[] | Choices {
  const { from = [], pageSize } = field
  return typeof from === 'function' ? narrowed(from, filterOf(field, row), pageSize) : from
}

/** Cache of the display names by code, for each server list. */
const met = new WeakMap<Choices, Map<string, string>>()
const asked = new WeakSet<Choices>()
const metIn = (from: Choices) => met.get(from) ?? met.set(from, shallowReactive(new Map())).get(from)!

export function remember({ from }: Field, choices: Choice[]) {
  if (typeof from === 'function') for (const { code, name } of choices) metIn(from).set(String(code), name)
}

/** The display name of a code. For an unknown code the server list is fetched once; a code without a name is shown as it is. */
export function wordsOf(field: Field, row: Row, code: unknown): string {
  const { from = [] } = field
  if (code === undefined || code === '') return ''
  if (typeof from !== 'function') return (wordOf(from)(code, row) as string) || String(code)
  const words = metIn(from).get(String(code))
  if (words === undefined && !asked.has(from)) {
    asked.add(from)
    ;(offerOf(field, row) as Choices)().then(found => (found ? remember(field, found.result) : asked.delete(from)))
  }
  return words ?? String(code)
}

/** The codes of a `ticks` field, which are stored as an array or as a comma-separated string. */
export const codesIn = (held: unknown) => (Array.isArray(held) ? held : String(held ?? '').split(',')).map(String).filter(Boolean)
