/**
 * Builders for the common types of operation. An area maps names to operations: a name is the path after "qvpaas/", or a component's
 * id. An operation's return value is sent under `data` of the answer, unless it is wrapped in `top` or `bare`.
 */
import type { User } from './people'
import type { Kind, Row } from './records'

/** The request's context; only a few operations need it. */
export interface Visit {
  root: 'client' | 'manage'
  /** Identifies the browser or phone, even before anyone has logged in. */
  visitor: string
  tokenId: string
}
/** Never async: a refusal rolls back this request's changes, so no other request may run in between. */
export type Operation = ((ask: Row, me: User, visit: Visit) => unknown) & { open?: true }
export type Area = Record<string, Operation>

/** A complete response body, which is not wrapped in `data`. */
export class WholeAnswer {
  constructor(readonly body: unknown) {}
}
export const top = (parts: Row) => new WholeAnswer({ code: 0, message: '操作成功', ...parts })
/** For an answer whose whole body is a list, or a string such as a URL. */
export const bare = (body: unknown) => new WholeAnswer(body)

/** Puts a record where the app reads it: '' (at the top), 'data', 'data.page', 'data.data' … */
export function put(place: string, record: unknown) {
  if (!place) return top(record as Row)
  const [first, ...inner] = place.split('.')
  return top({ [first!]: inner.reduceRight((held, name) => ({ [name]: held }), record) })
}

/** Marks operations as needing no session; without one, `me` is `nobody`. */
export function open(area: Area): Area {
  // Wrapped, since the same function may also answer under a name that needs a session.
  const opened = (run: Operation): Operation => Object.assign((...given: Parameters<Operation>) => run(...given), { open: true as const })
  return Object.fromEntries(Object.entries(area).map(([name, run]) => [name, opened(run)]))
}

/** Which records a list holds: those of a party, in certain states, or by any other rule. */
type Which = string | number[] | ((row: Row, me: User, ask: Row) => boolean)

/** A page of records. If no party is named: all that the company takes part in, or all records if the kind is `open`. */
export const list =
  (place: string, kind: Kind, ...which: Which[]): Operation =>
  (ask, me) =>
    put(place, paged(ask, found(ask, me, kind, which)))

function found(ask: Row, me: User, kind: Kind, which: Which[]) {
  const mine = which.some(rule => typeof rule === 'string') || kind.is.open ? () => true : kind.isParty
  const fits = (row: Row) =>
    which.every(rule => {
      if (typeof rule === 'string') return row.parties[rule] === me.company
      return Array.isArray(rule) ? rule.includes(row[kind.state]) : rule(row, me, ask)
    })
  const seen = kind.all.filter(row => mine(row, me) && fits(row)).map(row => kind.show(row, me))
  return sorted(ask, seen.filter(matches(ask, me, seen)))
}

export function paged(ask: Row, rows: Row[]) {
  const pageSize = Number(ask.pageSize) || 10
  const pageNumber = Number(ask.pageNumber ?? ask.pageNo ?? ask.page) || 1
  const result = rows.slice((pageNumber - 1) * pageSize, pageNumber * pageSize)
  return {
    result,
    pageNumber,
    pageNo: pageNumber,
    pageSize,
    totalCount: rows.length,
    totalPage: Math.max(1, Math.ceil(rows.length / pageSize)),
  }
}

/** A page of computed rows, with the request's filters applied. */
export const pageOf = (ask: Row, me: { company: string }, rows: Row[]) => paged(ask, rows.filter(matches(ask, me, rows)))

function sorted(ask: Row, rows: Row[]) {
  const by = String(ask.SORT ?? '')
  if (!rows.some(row => by in row)) return rows
  const turn = ask.SORT_ORDER === 'DESC' ? -1 : 1
  return rows.sort((one, other) => {
    if (one[by] < other[by]) return -turn
    return one[by] > other[by] ? turn : 0
  })
}

/**
 * The filters of all lists. `_X_IS_LIKE_` marks field X for substring search; if no field is marked, all text fields use it.
 * `_X_DATE_START_` and the like bound a range, which includes its first and last day. Multiple values are separated by commas.
 */
function matches(ask: Row, me: { company: string }, rows: Row[]) {
  const tests: ((row: Row) => boolean)[] = []
  const marked = Object.keys(ask).some(name => name.endsWith('_IS_LIKE_'))
  const has = (name: string) => rows.some(row => name in row)

  for (const [name, sent] of Object.entries(ask)) {
    if (sent === '' || sent == null || typeof sent === 'object') continue
    const text = String(sent).trim()
    const [, field, sort, end] = /^_(.+?)(_DATE|_NUM)?_(START|END)_$/.exec(name) ?? []
    if (field) {
      // "_CREATE_DATE_START_" bounds CREATE_DATE, "_DATE_START_DATE_START_" bounds DATE_START.
      const of = has(field) ? field : field + (sort ?? '')
      if (!has(of)) continue
      const read = (value: unknown) => (sort === '_NUM' ? Number(value) : String(value ?? '').slice(0, text.length))
      tests.push(row => (row[of] ?? '') !== '' && (end === 'START' ? read(row[of]) >= read(text) : read(row[of]) <= read(text)))
    } else if (/^(keyword|PMSP_KEY)$/i.test(name)) {
      tests.push(row => Object.values(row).some(value => typeof value === 'string' && value.includes(text)))
    } else if (!steers(name, text, me) && has(name)) {
      const part = ask[`_${name}_IS_LIKE_`] || !marked
      tests.push(({ [name]: value }) =>
        text.split(',').some(one => (part && typeof value === 'string' ? value.includes(one) : String(value ?? '') === one)),
      )
    }
  }
  return (row: Row) => tests.every(test => test(row))
}
/** Parameters that are not filters: the label sent with a choice's code, and the caller's own MEMBER_CODE, which most lists send. */
const steers = (name: string, text: string, me: { company: string }) => /STR$/.test(name) || (name === 'MEMBER_CODE' && text === me.company)

/** Some lists send a date range as DATE_START and DATE_END, with or without a prefix; this converts it to the usual filter. */
export const dayRange = (field: string, ask: Row, prefix = '') => ({
  [`_${field}_DATE_START_`]: ask[prefix + 'DATE_START'],
  [`_${field}_DATE_END_`]: ask[prefix + 'DATE_END'],
})

/** One record, with further parts where a screen reads more than the bill. */
export const detail =
  (place: string, kind: Kind, parts?: (row: Row, me: User) => Row): Operation =>
  (ask, me) => {
    const row = kind.read(ask, me)
    return put(place, { ...kind.show(row, me), ...parts?.(row, me) })
  }

/** One record split up, as many screens read it: the bill under one key, and each of its lists under its own. */
export const apart =
  (kind: Kind, bill: string, ...lists: string[]): Operation =>
  (ask, me) => {
    const shown = kind.show(kind.read(ask, me), me)
    return { [bill]: shown, ...Object.fromEntries(lists.map(name => [name, shown[name] ?? []])) }
  }

/** Runs one of the kind's steps; the fields of the request are stored in the record. */
export const step =
  (kind: Kind, does: string | ((ask: Row) => string)): Operation =>
  (ask, me) => {
    kind.do(typeof does === 'string' ? does : does(ask), kind.one(ask, me), me, ask)
  }

/** Like `step`, but stores nothing from the request: for when the app sends back a whole row, or only control parameters. */
export const bareStep =
  (kind: Kind, does: string | ((ask: Row) => string)): Operation =>
  (ask, me) => {
    kind.do(typeof does === 'string' ? does : does(ask), kind.one(ask, me), me)
  }

/** Creates a record, or runs the step "save" on the one that the request names. */
export const save =
  (place: string, kind: Kind): Operation =>
  (ask, me) => {
    const row = kind.named(ask) ? kind.do('save', kind.one(ask, me), me, ask) : kind.add(ask, me)
    return put(place, kind.show(row, me))
  }
