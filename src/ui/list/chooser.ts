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
  /** Said when the button is tapped with nothing ticked. */
  nothing?: string
  /** It may be confirmed with nothing ticked. */
  optional?: boolean
  /** Finds what is wrong with the ticked rows, of which there is at least one. */
  check?: (rows: Row[]) => string | false | undefined
}

export function useChooser(list: List, rules: ChooserRules & { confirm: string }, give: (rows: Row[]) => unknown) {
  const chosen = useSelection(list, rules)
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

/** Rows of a list, ticked in a sheet; the ticks stay while further pages come. Gives nothing when the sheet was left. */
export const chooseRows = (rules: ChooserRules & { from: ListRules; cancel?: string }) => sheet<Row[]>(ChooserSheet, { ...rules })
