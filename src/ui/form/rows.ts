/** A list in a form whose rows the user adds, copies and deletes. `<RowGroup :group>` draws it. */
import { reactive, toRaw } from 'vue'
import { listOf } from '@/format'
import { blockSecondTap } from '@/navigation/taps'
import { say } from '@/phone/messages'
import { copyTyped } from './typed'
import type { Action, Of, Row } from '../screen'

type Button = Omit<Partial<Action>, 'run'> & {
  /** The message shown afterwards. */
  say?: string
}
type Made = Row | Row[] | undefined

export interface RowRules {
  /** "新增" beside the title; its `when` and `checks` see the form. `make` gives a blank row, or the rows that a chooser hands back. */
  add?: Button & {
    make: () => Made | Promise<Made>
    /** The new rows replace all existing ones. */
    replaces?: boolean
  }
  /** "复制" below each row. The copy comes last and takes the values of `with`, such as an empty id. */
  copy?: Button & { with?: Row }
  /** "删除" below each row; asks its `question` first, if it has one. */
  remove?: Button
  /** Runs after each of the three, with the form: the place for totals, and for names that the rows are sent with. */
  then?: Of
}

/** The rows stay in the form under their key, so loading the form loads them and `inEach(key, …)` checks them. */
export function useRows(form: Row, key: string, { add, copy, remove, then }: RowRules = {}) {
  const rows = (): Row[] => listOf(form[key])

  function change(now: Row[], at: number, words?: string) {
    blockSecondTap()
    form[key] = now
    group.at = at
    then?.(form)
    if (words) say(words)
  }
  function append(made: Made, words?: string) {
    const now = [...rows(), ...[made ?? []].flat()]
    if (now.length === rows().length) return
    change(now, now.length - 1, words)
    group.additions++
  }
  async function addMade() {
    const made = await add!.make()
    if (made && add!.replaces) {
      group.deleted.push(...rows())
      form[key] = []
    }
    append(made, add!.say)
  }
  function duplicate(row: Row) {
    // Lists inside a row must not be shared with its copy.
    const made = { ...JSON.parse(JSON.stringify(row)), ...copy?.with }
    copyTyped(row, made)
    append(made, copy?.say)
  }
  function takeOut(row: Row) {
    const kept = rows().filter(each => toRaw(each) !== toRaw(row))
    if (kept.length === rows().length) return
    group.deleted.push(row)
    change(kept, 0, remove?.say)
  }

  const actions: Action[] = add ? [{ text: '新增', ...add, run: addMade }] : []
  const rowActions: Action[] = [
    ...(copy ? [{ text: '复制', ...copy, run: duplicate }] : []),
    ...(remove ? [{ text: '删除', ...remove, run: takeOut }] : []),
  ]
  const group = reactive({
    form,
    key,
    get rows() {
      return rows()
    },
    /** The row that is shown under tabs: the last after adding, the first after deleting. */
    at: 0,
    /** Counts how often rows were added, so that the newest can be brought into sight. */
    additions: 0,
    /** Every deleted row, including those never saved. The form's save marks and filters them as its operation requires. */
    deleted: [] as Row[],
    /** Adds rows that come in another way than by "新增". */
    append,
    actions,
    rowActions,
  })
  return group
}

export type Rows = ReturnType<typeof useRows>
