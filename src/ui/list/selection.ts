/** The rows that the user ticks on a list: one or many, optionally restricted to rows that belong together. */
import { computed, shallowRef } from 'vue'
import { say } from '@/phone/messages'
import type { List } from './list'
import type { Check, Row } from '../screen'

export interface SelectionRules {
  /** A tap on another row replaces the choice. */
  one?: boolean
  /** A second tap leaves the row ticked. */
  noUntick?: boolean
  /** A field whose value all ticked rows must share, or a function that says whether a row may join them. Otherwise `refusal` is shown. */
  same?: string | ((row: Row, ticked: Row[]) => boolean)
  refusal?: string
  /** The ticks stay when a further page comes. */
  keepTicks?: boolean
  /** Selects the rows that are already ticked when they load. */
  already?: (row: Row) => boolean
}

export function useSelection(list: List, { one, noUntick, same, refusal = '', keepTicks, already }: SelectionRules = {}) {
  const ticked = shallowRef(new Set<Row>())
  list.onPage.push((first, inPlace) => {
    if (!first && keepTicks) return
    // Rows that came back unchanged stay ticked.
    const before = new Set(inPlace ? [...ticked.value].map(row => JSON.stringify(row)) : [])
    ticked.value = new Set(before.size ? list.rows.filter(row => before.has(JSON.stringify(row))) : [])
  })
  if (already) {
    let known = 0
    list.onPage.push(first => {
      ticked.value = new Set([...ticked.value, ...list.rows.slice(first ? 0 : known).filter(already)])
      known = list.rows.length
    })
  }
  /** The ticked rows in the list's order. */
  const rows = computed(() => list.rows.filter(row => ticked.value.has(row)))
  const fits = (row: Row, others: Row[]) =>
    typeof same === 'string' ? others.every(other => other[same] === row[same]) : !same || same(row, others)
  return {
    rows,
    /** For actions that need at least one. */
    needed: [() => !rows.value.length, '请选择数据'] satisfies Check,
    has: (row: Row) => ticked.value.has(row),
    tap(row: Row) {
      if (noUntick && ticked.value.has(row)) return
      const now = new Set(one ? [] : ticked.value)
      if (ticked.value.has(row)) now.delete(row)
      else if (!fits(row, one ? [] : rows.value)) return void say(refusal)
      else now.add(row)
      ticked.value = now
    },
  }
}
