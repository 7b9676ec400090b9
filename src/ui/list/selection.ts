/** The rows that the user ticks on a list: one or many, optionally restricted to rows that belong together. */
import { computed, shallowRef } from 'vue'
import { codesWithin, hasId } from '@/format/row'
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
  /** The ticks outlast a search, and the ticked rows come first in what it finds. For a chooser of several rows. */
  keepOverSearch?: boolean
  /** Selects the rows that are already ticked when they load. */
  already?: (row: Row) => boolean
}

/** The same record, loaded again. It may have changed, but not its id or any other code. */
function isSame(row: Row, other: Row) {
  if (isUnchanged(row, other)) return true
  return hasId(row) && codesWithin(row).join() === codesWithin(other).join()
}

/** The new version of each of these rows, where there is one. Rows that look alike count one by one. */
function found(rows: Row[], fresh: Row[], isAgain: (row: Row, other: Row) => boolean) {
  const left = [...fresh]
  return rows.map(row => {
    const at = left.findIndex(each => isAgain(each, row))
    return at < 0 ? undefined : left.splice(at, 1)[0]
  })
}
const isUnchanged = (row: Row, other: Row) => JSON.stringify(row) === JSON.stringify(other)

export function useSelection(list: List, { one, noUntick, same, refusal = '', keepOverSearch, already }: SelectionRules = {}) {
  const ticked = shallowRef(new Set<Row>())
  /** Rows that were ticked from the start, until the user took the tick away. */
  const unticked: Row[] = []
  let known = 0

  /** The rows that a search has put first. */
  let onTop: Row[] = []

  function keepTicks(first: boolean, inPlace: boolean) {
    const before = [...ticked.value]
    const fresh = first ? list.rows : list.rows.slice(known)
    if (!first) {
      // A row that is in sight already would be counted twice.
      const again = found([...new Set([...before, ...onTop])], fresh, isSame)
      const others = fresh.filter(row => !again.includes(row))
      if (others.length < fresh.length) list.rows = [...list.rows.slice(0, known), ...others]
    } else if (keepOverSearch) {
      if (before.length && !fresh.length) say('没有找到相符的数据')
      const again = found(before, fresh, isSame)
      onTop = before.map((row, at) => again[at] ?? row)
      ticked.value = new Set(onTop)
      if (onTop.length) list.rows = [...onTop, ...fresh.filter(row => !again.includes(row))]
    } else ticked.value = new Set(inPlace ? found(before, fresh, isUnchanged).filter(row => !!row) : [])
    if (already) {
      const begun = list.rows.slice(first ? 0 : known).filter(row => already(row) && !unticked.some(each => isSame(each, row)))
      ticked.value = new Set([...ticked.value, ...begun])
    }
    known = list.rows.length
  }
  list.onPage.push(keepTicks)
  list.hasTicks = true

  /** The ticked rows in the list's order. During a search the list is empty, but a chooser's ticks count. */
  const rows = computed(() => {
    const shown = list.rows.filter(row => ticked.value.has(row))
    return keepOverSearch && shown.length < ticked.value.size ? [...ticked.value] : shown
  })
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
      if (ticked.value.has(row)) {
        now.delete(row)
        if (already?.(row)) unticked.push(row)
      } else if (!fits(row, one ? [] : rows.value)) return void say(refusal)
      else now.add(row)
      ticked.value = now
    },
  }
}
