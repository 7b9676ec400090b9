/** What the chooser page and the chooser sheet share: how rows are drawn, ticked and confirmed. */
import ChooserSheet from './ChooserSheet.vue'
import type { List, ListRules } from './list'
import { useSelection, type SelectionRules } from './selection'
import { sheet } from '../sheets/sheets'
import type { Action, Line, Row, Value } from '../screen'

export interface ChooserRules extends SelectionRules {
  title: string
  head?: Value
  lines?: Line[]
  /** The word on the button. */
  confirm?: string
  /** The message shown when the button is tapped with nothing ticked. */
  nothing?: string
  /** It may be confirmed with nothing ticked. */
  optional?: boolean
  /** Validates the ticked rows and returns an error message. Unless `optional` is set, there is at least one row. */
  check?: (rows: Row[]) => string | false | undefined
}

export function useChooser(list: List, rules: ChooserRules & { confirm: string }, give: (rows: Row[]) => unknown) {
  const chosen = useSelection(list, { ...rules, keepOverSearch: !rules.one })
  const confirm: Action = {
    text: rules.confirm,
    checks: [
      [() => !rules.optional && !chosen.rows.value.length, rules.nothing ?? '请选择数据'],
      () => rules.check?.(chosen.rows.value) || undefined,
    ],
    run: () => give(chosen.rows.value),
  }
  return { chosen, confirm }
}

/** Lets the user tick rows of a list in a sheet. Resolves with undefined if cancelled. */
export const chooseRows = (rules: ChooserRules & { from: ListRules; cancel?: string }) => sheet<Row[]>(ChooserSheet, { ...rules })
