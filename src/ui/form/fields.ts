/** Factory functions for the fields of forms and filter sheets, and their helpers. */
import { is, isEmpty, phoneFault } from '@/checks'
import type { Check, Choice, Choices, Field, Format, Line, Of, Problem, Row, Value } from '../screen'

type Options = Partial<Omit<Field, 'kind' | 'label' | 'value' | 'code'>>
type Keys = string | [words: string, code: string]

const field = (kind: Field['kind'], label: string, keys: Keys, options?: Options): Field => {
  const [value, code] = typeof keys === 'string' ? [keys, undefined] : keys
  return { kind, label, value, code, ...options }
}

export const text = (label: string, key: string, options?: Options) => field('text', label, key, options)
/** A telephone number. */
export const telephone = (label: string, key: string, options?: Options) => text(label, key, { keys: 'tel', fault: phoneFault, ...options })
/** A text of several lines. */
export const textarea = (label: string, key: string, options?: Options) => field('textarea', label, key, options)
export const date = (label: string, key: string, options?: Options) => field('date', label, key, options)
/** A day with hours and minutes; see `seconds`. */
export const time = (label: string, key: string, options?: Options) => field('time', label, key, options)
/** Province, city and district, joined under the key; `then` gets the chosen places. See `regions`, `depth` and `separator`. */
export const region = (label: string, key: string, options?: Options) => field('region', label, key, options)
/** A `then` for a region that is stored level by level: each name goes under its key, and its code under the key plus "_CODE". */
export const levels =
  (...keys: string[]) =>
  (row: Row, places: Row[]) =>
    keys.forEach((key, at) => {
      row[key] = places[at]?.AREA_NAME ?? ''
      row[`${key}_CODE`] = places[at]?.AREA_CODE ?? ''
    })
/** On or off, kept as 1 or 0. */
export const toggle = (label: string, key: string, options?: Options) => field('toggle', label, key, options)
/** Uploaded files or pictures, a list of records. */
export const files = (label: string, key: string, options?: Options) => field('files', label, key, options)

/**
 * A single choice on a wheel.
 * A single key stores the choice's name. A pair of keys stores name and code; with an empty first key, only the code.
 * A code keeps its type, so a number stays a number. Note that a check by key treats the number 0 as empty.
 */
export const pick = (label: string, keys: Keys, from: Choice[] | Choices, options?: Options) =>
  field('pick', label, keys, { from, ...options })
/** A single choice from a few options, all shown as chips. */
export const radio = (label: string, keys: Keys, from: Choice[] | Choices, options?: Options) =>
  field('radio', label, keys, { from, ...options })
/** Multiple choice from a few chips. The codes are stored as an array if the key already holds one, else comma-separated. */
export const ticks = (label: string, key: string, from: Choice[] | Choices, options?: Options) =>
  field('ticks', label, key, { from, ...options })

const range = (sort: 'DATE' | 'NUM') => (keys: Keys) =>
  typeof keys === 'string' ? ([`_${keys}_${sort}_START_`, `_${keys}_${sort}_END_`] as [string, string]) : keys
/** A date range. A single key is expanded to the server's start and end keys for that field. The hint "日期" gives "开始日期". */
export const dates = (label: string, keys: Keys, options?: Options) => field('dates', label, range('DATE')(keys), options)
/** A number range; the hint says what they are: "金额" gives "最小金额" and "最大金额". */
export const numbers = (label: string, keys: Keys, options?: Options) => field('numbers', label, range('NUM')(keys), options)

/** Filled by another screen. */
export const chooser = (label: string, key: string, fill: Of, options?: Options) => field('chooser', label, key, { fill, ...options })

export const isField = (line: Line): line is Field => 'kind' in line

export const unitOf = ({ unit }: Field, row: Row) => (typeof unit === 'function' ? unit(row) : unit)
export const hintOf = ({ hint }: Line, row: Row) => (typeof hint === 'function' ? hint(row) : hint)

const marks = (names: string[], mark: 1 | '1') => Object.fromEntries(names.map(name => [`_${name}_IS_LIKE_`, mark]))
/** Query flags that make the server search these fields by substring. */
export const like = (...names: string[]) => marks(names, 1)
/** The same for finance lists, which expect the flag as the string '1'. */
export const partOf = (...names: string[]) => marks(names, '1')

/** The first check that fails. */
export function problem(row: Row, checks: Check[] = []): Problem | undefined {
  for (const check of checks) {
    if (typeof check === 'function') {
      const found = check(row)
      if (found) return typeof found === 'string' ? { message: found } : found
      continue
    }
    const [fails, message] = check
    if (typeof fails === 'function' ? fails(row) : isEmpty(row[fails]))
      return { message, row, key: typeof fails === 'string' ? fails : undefined }
  }
}

/** A check of one field's value. The field is marked when it fails. */
export const fieldCheck = (key: string, fails: (value: any, row: Row) => unknown, message: string) => (row: Row) =>
  fails(row[key], row) ? { message, row, key } : undefined

/** A field's text must fit the pattern. */
export const fitting = (key: string, pattern: RegExp, message: string) =>
  fieldCheck(key, value => !pattern.test(String(value ?? '')), message)

/** Runs the checks on every row of a list. A failure scrolls to its row, and to its field if the check names a key. */
export const inEach = (key: string, checks: Check[]) => (record: Row) => {
  for (const row of (record[key] ?? []) as Row[]) {
    const found = problem(row, checks)
    if (found) return found
  }
}

/** Builds plain lines from a table of label and value. `options` applies to each of them. */
export const linesFrom = (table: Record<string, Value>, options?: Partial<Line>): Line[] =>
  Object.entries(table).map(([label, value]) => ({ label, value, ...options }))

/** For values where the server sends 0 for "not given": lines without a format of their own treat 0 as empty. */
export const dashForZero = (lines: Line[]): Line[] => lines.map(line => ({ as: value => (value ? String(value) : ''), ...line }))

/** Lines or fields that are shown after "展开". */
export const folded = (...lines: Line[]): Line[] => lines.map(line => ({ ...line, folded: true }))

/** For a screen that shows nothing in place of "-". */
export const blankWhenEmpty = <L extends Line>(lines: L[]): L[] => lines.map(line => ({ empty: '', ...line }))

/** Fixed choices as a table of words and their codes. */
export const choicesFrom = (table: Record<string, string | number>): Choice[] =>
  Object.entries(table).map(([name, code]) => ({ name, code }))

/** A format that shows the name of a fixed choice, for a record that holds only its code. */
export const wordOf =
  (from: Choice[]): Format =>
  code =>
    from.find(choice => is(choice.code, code))?.name ?? ''
