/** What tells one worklist from another, and what their tables share. */
import type { VNode } from 'vue'
import { isEmpty } from '@/checks'
import type { Tone } from '@/format'
import type { Action, Field, Line, List, Operation, Row, Value } from '@/ui'
import { bizTagClass, tag } from './tags'

export interface Worklist {
  ask: Operation
  search: [key: string, hint: string]
  filters: Field[]
  /** The fields that are searched by substring. */
  parts: string[]
  head: Value
  /** Tags beside the head: to which business it belongs. */
  kinds: (row: Row) => VNode | VNode[] | undefined
  state?: { words: string; tone: (row: Row) => Tone }
  lines: Line[]
  /** Short lines that stand side by side below the others. */
  flags?: Line[]
  /** A row's goods, collapsed. They collapse again when another page loads, unless `keep` is set. */
  goods?: { title: string; head: string; lines: Line[]; keep?: boolean }
  foot?: (row: Row) => string
  actions?: (list: List) => Action[]
  /** A bulk action on ticked rows, which must all belong to the same party. */
  together?: { same: string; refusal: string; text: string; run: (rows: Row[]) => unknown }
}

/** The tag of a bill's business, for rows where the field `by` is filled. */
export const business =
  (code: string, words: string, by = words): Worklist['kinds'] =>
  row =>
    isEmpty(row[by]) ? undefined : tag(row[words], bizTagClass(row[code]))

/** Purchases and sales can be acted on here; carriage and port work can only be read. */
export const isTrade = (code: unknown) => ['1', '2'].includes(String(code))
