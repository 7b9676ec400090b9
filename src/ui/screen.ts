/** The four words that screens are written in: Line, Field, Action, and the list of useList(). */
import type { VNode } from 'vue'
import type { Choice, Choices } from '@/protocol/lists'
import type { Operation, Row } from '@/protocol/request'
import type { Regions } from './form/regions'
export type { Choice, Choices, Operation, Row }

/** A function of a record; its parameter may be typed: `(order: Order) => …`. */
export type Of<T = unknown> = { of(row: Row): T }['of']
/** Where a value comes from: a field's name, or a function. */
export type Value = string | Of
/** Writes a value: as text, or as a piece of screen such as a tag, rich text, a struck-out price. */
export type Format = (value: any, row: Row) => string | VNode | undefined

/** A label and where its value comes from. */
export interface Line {
  label: string
  value: Value
  /** How the value is written; without it, as sent. */
  as?: Format
  /** What stands for an empty value; without it a format decides ("0.00元"), and a plain line shows "-". */
  empty?: string
  /** Faint words while a line that fills itself is empty: "按明细自动合计". */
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

/** A line that the user can fill. Written by the makers of fields.ts. */
export interface Field extends Line {
  kind: 'text' | 'textarea' | 'pick' | 'radio' | 'ticks' | 'date' | 'time' | 'dates' | 'numbers' | 'region' | 'files' | 'chooser' | 'toggle'
  /** The key for what was typed, or for the words of what was chosen. */
  value: string
  /** The key for the chosen code, or for the far end of a range. */
  code?: string
  /** A few fixed choices, or a list that the server pages and searches. */
  from?: Choice[] | Choices
  /** Narrows the server's list; a function is given the row that is edited. Without it an empty filter is sent, with null none. */
  filter?: Row | null | Of<Row>
  /** How many rows of the server's list are asked for at once; without it 20. Chips show the first page alone. */
  pageSize?: number
  /** The blank choice takes the code's key out of the record; without it, the code becomes "". */
  dropBlank?: boolean
  /** A choice can't be taken back: a second tap leaves a chip marked, as it does under a star, and a wheel has no empty row. */
  noBlank?: boolean
  /** Draws the star. What a save really asks for stands in its checks. */
  must?: boolean | Of
  /** Greyed while this holds: shown, but takes no taps. A choice in sight is fixed by a `fixed` of its own. */
  disabled?: Of
  /** Without it "请输入…" or "请选择…" with the label. */
  hint?: string | Of<string>
  /** Stands behind what is typed: "元". */
  unit?: string | Of<string | undefined>
  /** Most characters, or most files. A field for one file replaces it by the next. */
  max?: number
  /** What the phone's keyboard offers. */
  keys?: 'text' | 'decimal' | 'numeric' | 'tel' | 'email'
  /** Cleans a text at each keystroke. */
  clean?: (text: string) => string
  /** Opens the screen that fills a chooser field. */
  fill?: Of
  /** Runs after the user changed the value, never after a load. */
  then?: (row: Row, chosen: any) => void
  /** Runs when the user leaves a text: the place for limits and totals. */
  leave?: Of
  /** The first and last day that may be chosen. */
  days?: Of<{ from?: string; to?: string }>
  /** A time has seconds too. */
  seconds?: boolean
  /** For a region: its tree (without it `loadRegions`), its levels (3), and what stands between their names (nothing). */
  regions?: Regions
  depth?: number
  separator?: string
  /** Says "上传成功" after each file; a function is given the service's record of it. */
  sayUploaded?: boolean | Of
  /** For files: endings that may be chosen, or pictures alone; and what becomes of the service's record. */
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
  /** The question asked before it runs; a function may find that there is none. */
  question?: string | Of<string | undefined>
  /** Its button rests until the promise ends. */
  run: Of
  /** On a card: always behind "更多". */
  more?: boolean
  /** Draws it as the one that moves the record on; without it the first on a card is, and the last in a foot unless it is "返回". */
  main?: boolean
}

export interface Problem {
  message: string
  /** The record and its key that are wrong, to mark the field. */
  row?: Row
  key?: string
}
/** A key that must be filled (0 counts as empty) or what must not hold, with its message; or a function that finds the message. */
export type Check = [fails: string | Of, message: string] | Of<string | Problem | undefined>

export const read = (row: Row, value: Value): any => (typeof value === 'string' ? row?.[value] : value(row))
