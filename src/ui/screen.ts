/** The four words that screens are written in: Line, Field, Action, and the list of useList(). */
import type { VNode } from 'vue'
import type { Clean } from '@/checks'
import type { Choice, Choices } from '@/protocol/lists'
import type { Operation, Row } from '@/protocol/request'
import type { Regions } from './form/regions'
export type { Choice, Choices, Operation, Row }

/** A function of a record; its parameter may be typed: `(order: Order) => …`. */
export type Of<T = unknown> = { of(row: Row): T }['of']
/** Where a value comes from: a field's name, or a function. */
export type Value = string | Of
/** Formats a value: as text, or as a VNode such as a tag, rich text or a struck-out price. */
export type Format = (value: any, row: Row) => string | VNode | undefined

/** A label and where its value comes from. */
export interface Line {
  label: string
  value: Value
  /** How the value is written; without it, as sent. */
  as?: Format
  /** The text for an empty value. By default the format decides ("0.00元"), and a line without a format shows "-". */
  empty?: string
  /** A placeholder while an automatically filled line is empty: "按明细自动合计". */
  hint?: string | Of<string>
  /** Shown only while this holds. */
  when?: Of
  /** Shown only after "展开". */
  folded?: boolean
  /** Makes the value a link. */
  tap?: Of
  /** One of the one or two key numbers that stand above the other lines. */
  big?: boolean
}

/** A line that the user can fill. Created by the factory functions in fields.ts. */
export interface Field extends Line {
  kind: 'text' | 'textarea' | 'pick' | 'radio' | 'ticks' | 'date' | 'time' | 'dates' | 'numbers' | 'region' | 'files' | 'chooser' | 'toggle'
  /** The record key for the typed text, or for the name of the chosen option. */
  value: string
  /** The record key for the chosen option's code, or for the end of a range. */
  code?: string
  /** A few fixed choices, or a list that the server pages and searches. */
  from?: Choice[] | Choices
  /** Filters the server's list; a function gets the row being edited. By default `{}` is sent; null leaves the parameter out. */
  filter?: Row | null | Of<Row>
  /** The page size for the server's list, 20 by default. Chips show only the first page. */
  pageSize?: number
  /** Choosing the blank option deletes the code's key from the record; by default the code becomes "". */
  dropBlank?: boolean
  /** The choice can't be cleared: a second tap leaves a chip selected, as in a `must` field, and a wheel has no empty row. */
  noBlank?: boolean
  /** Shows the "required" star. It doesn't validate: the action's `checks` do that. */
  must?: boolean | Of
  /** Greyed out and not editable while this holds. To disable a single chip, set `fixed` on its choice. */
  disabled?: Of
  /** The placeholder; by default "请输入…" or "请选择…" with the label. */
  hint?: string | Of<string>
  /** Shown after the input: "元". */
  unit?: string | Of<string | undefined>
  /**
   * The maximum number of characters or files. A longer text isn't cut, but what the user made too long can't be sent; a number's
   * decimals don't count. A new upload replaces a single file.
   */
  max?: number
  /** A text of one line that may be long, such as an address or a company's name: its box grows with it. */
  long?: boolean
  /** What the phone's keyboard offers. */
  keys?: 'text' | 'decimal' | 'numeric' | 'tel' | 'email'
  /** What is stored of a text. Without it, or beside `trim`, the `keys` decide what a box takes. */
  clean?: Clean
  /** What is wrong with a text that the user typed. It is told when the box is left, and the text isn't sent. */
  fault?: (text: string) => string | undefined
  /** Opens the screen that fills a chooser field. */
  fill?: Of
  /** Runs after the user changed the value, never after a load. */
  then?: (row: Row, chosen: any) => void
  /** Runs when a text field loses focus: the place for limits and totals. */
  leave?: Of
  /** The first and last day that may be chosen. */
  days?: Of<{ from?: string; to?: string }>
  /** A time has seconds too. */
  seconds?: boolean
  /** For a region: its tree (default `loadRegions`), its number of levels (default 3) and the separator of their names (default none). */
  regions?: Regions
  depth?: number
  separator?: string
  /** Shows "上传成功" after each upload. */
  sayUploaded?: boolean
  /** For files: the allowed extensions, or pictures only; `keepAs` maps the file service's record to the one that is stored. */
  endings?: string[]
  pictures?: boolean
  keepAs?: (uploaded: Row) => Row
}

/** Something to do with a record. */
export interface Action {
  text: string
  /** Offered only while this holds; rights belong here too. */
  when?: Of
  /** Tried in order on tap; the first that fails is shown, and nothing runs. */
  checks?: Check[]
  /** The confirmation asked before it runs; a function may return undefined to skip it. */
  question?: string | Of<string | undefined>
  /** Its button stays busy until the promise settles. */
  run: Of
  /** On a card: always behind "更多". */
  more?: boolean
  /** Draws it as the primary button. By default that is the first of several on a card, and the last in a footer unless it is "返回". */
  main?: boolean
}

export interface Problem {
  message: string
  /** The record and its key that are wrong, to mark the field. */
  row?: Row
  key?: string
}
/** A required key (0 counts as empty) or a failure condition, with its message; or a function that returns the message on failure. */
export type Check = [fails: string | Of, message: string] | Of<string | Problem | undefined>

export const read = (row: Row, value: Value): any => (typeof value === 'string' ? row?.[value] : value(row))
