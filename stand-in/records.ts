/**
 * Bills and who may do what with them. A kind says whose a bill is, its states, its steps and its fields; lists, details, refusals
 * and seeds follow from that. Rows are kept in memory under the server's own field names, and are created at the first request.
 */
import { dictionaries, parse, say, sayAll } from './dictionaries'
import { house, knownAs, partnerOf, playing } from './parties'
import type { User } from './people'
import { day, fields, number, pretend, soon, value } from './seeds'
import { isSigned, signedBill } from './signing'

/** A record under the server's own field names. */
export type Row = Record<string, any>
/** A record's internal fields: its parties, who has acted, who acted last, its version, and when it entered its state. */
export const BOOKKEEPING = 'parties done by version since'
const ours = BOOKKEEPING.split(' ')

/** Picks the fields named in a space-separated string. */
export const take = (names: string, row: Row): Row => Object.fromEntries(names.split(' ').map(name => [name, row[name]]))
/** Like `take`, with a line of names for the record (under '') and one for each record or list in it. */
export function takeAll({ '': own = '', ...inner }: Record<string, string>, row: Row): Row {
  const taken = take(own, row)
  for (const [name, names] of Object.entries(inner)) {
    const held = row[name]
    if (held) taken[name] = Array.isArray(held) ? held.map(each => take(names, each)) : take(names, held)
  }
  return taken
}
/** A copy of a record without the named fields. */
export function without(names: string, row: Row): Row {
  const left = names.split(' ')
  return Object.fromEntries(Object.entries(row).filter(([name]) => !left.includes(name)))
}
/** For `filter` and `find`: the records with this value in a field. */
export const having = (field: string, wanted: unknown) => (row: Row) => row[field] === wanted
/** A record's index within its kind, from 0; values generated for it later are chosen by this number. */
export const serialOf = ({ MID }: Row) => Number(MID) % 1000

/** A deep copy of plain data; for the many small values of the seeds, `structuredClone` takes several times as long. */
function copyOf(held: any): any {
  if (held === null || typeof held !== 'object') return held
  if (Array.isArray(held)) return held.map(copyOf)
  const copy: Row = { ...held }
  for (const name in copy) if (typeof copy[name] === 'object') copy[name] = copyOf(copy[name])
  return copy
}

export class Refusal extends Error {
  constructor(
    message: string,
    readonly code = 1,
  ) {
    super(message)
  }
}
export function refuse(message: string, code = 1): never {
  throw new Refusal(message, code)
}

export interface Meaning {
  /** The states and their words: '0:已保存 15:待审核'. A new bill begins in the first. */
  states?: string
  /** States that only `shown` gives, such as "已签，待对方签". */
  seen?: string
  /** The field that holds the state, if not STATUS. */
  state?: string
  /** The dictionary in which the app asks for these states: 'trade/盖章状态'. */
  dictionary?: string
  /** Source states, step name, who may take it (see `may`), and the next state; null deletes the bill. */
  steps?: [at: number | number[], does: string, who: string, then: number | null][]
  /** Fields that get a likely value, in seeds and where the app sends none. */
  fields?: string
  /** Field aliases: 'PURCHASE_BILLCODE=ORDER_BILLCODE'. */
  also?: string
  /** Other companies may read it too. */
  open?: boolean
  /** Fields that are computed or depend on the viewer; they override the stored ones. */
  shown?: (row: Row, me: User) => Row
  /** Called at each step, while the bill is still in its former state. */
  noted?: (does: string, row: Row, me: User) => void
  /** A new bill keeps the number of the bill that it is created from. */
  keepsKey?: boolean
  /** Further values of the seeds. */
  more?: (i: number, row: Row) => Row
  /** The seeds themselves, or their count. Default: 12 per state, or 24 for bills between a buyer and a seller. */
  seeds?: number | Row[]
  /** `type` is the BILLTYPE_CODE, `mark` the prefix of the bill numbers. */
  type?: string
  mark?: string
}

/** The platform's staff has no screens here: its steps are taken automatically after a pause, except on seeds. */
export const office = {
  pause: 20_000,
  /** The step that it takes where it has a choice: write 'reject' here to see refused bills. */
  prefers: '',
}
const staff: User = { id: 'office', name: '平台运营', company: house, job: '', mobile: '' }

export const kinds: Kind[] = []

/** Snapshots for rollback: the records of each kind that the current request has touched, as they were before it. */
let before: Map<Kind, Row[]> | undefined

/** Runs one request as a transaction: a refusal rolls back all records. An `await` in it would let other requests interleave. */
export function wholly<T>(work: () => T): T {
  before = new Map()
  try {
    return work()
  } catch (refusal) {
    for (const [kind, rows] of before) kind.putBack(rows)
    throw refusal
  } finally {
    before = undefined
  }
}

/** Refuses unless what was sent names a contract that the company has signed for this bill. */
export function requireContract(row: Row, me: User, { contractId }: Row) {
  const bill = signedBill(contractId, me)
  if (!bill || !Object.values(row).includes(bill)) refuse('请先完成签章')
}

const past: (() => void)[] = []
let playingPast = false
let begun = false

/** Registers a callback that seeds by running real steps, where bills of several kinds must agree. Callbacks run in registration order. */
export const earlier = (play: () => void) => void past.push(play)

/** Cached result of the `earlier` callbacks. They are slow and depend only on the date, so a reset on the same day reuses it. */
let played: { on: string; left: Map<Kind, { rows: Row[]; made: number }> } | undefined
const changedInPlay = new Set<Kind>()

function playPast() {
  playingPast = true
  try {
    for (const play of past) play()
  } finally {
    playingPast = false
    pretend()
  }
  played = { on: day(), left: new Map([...changedInPlay].map(kind => [kind, kind.saved()])) }
}

/** Creates all seeds before any record changes, since one kind's seeds are derived from another's. */
export function begin() {
  if (!begun) {
    begun = true
    if (played?.on === day()) for (const [kind, saved] of played.left) kind.restore(saved)
    else playPast()
  }
  for (const kind of kinds) void kind.all
}

export class Kind {
  readonly state: string
  readonly parties: string[]
  readonly states: Map<string, string>
  private readonly seen: Map<string, string>
  private readonly also: [name: string, of: string][]
  private readonly at = kinds.length
  private made = 0
  private held?: Row[]
  private effects: [state: number, then: (row: Row, me: User) => void][] = []

  constructor(
    readonly name: string,
    readonly key: string,
    parties: string,
    readonly is: Meaning,
  ) {
    this.state = is.state ?? 'STATUS'
    this.parties = parties.split(' ').filter(Boolean)
    this.states = is.states ? parse(is.states) : new Map()
    this.seen = new Map([...this.states, ...(is.seen ? parse(is.seen) : [])])
    this.also = (is.also ?? '')
      .split(' ')
      .filter(Boolean)
      .map(pair => pair.split('=') as [string, string])
    if (is.dictionary) dictionaries.set(is.dictionary, this.seen)
    kinds.push(this)
  }

  /** All records, the newest first. Whatever a request changes in them is undone when it is refused. */
  get rows(): Row[] {
    if (playingPast) changedInPlay.add(this)
    if (before && !before.has(this)) before.set(this, copyOf(this.all))
    return this.all as Row[]
  }
  /** Like `rows`, but read-only, which avoids the snapshot for rollback. */
  get all(): readonly Readonly<Row>[] {
    return (this.held ??= this.seeds())
  }
  putBack(rows: Row[]) {
    this.held = rows
  }
  saved() {
    return { rows: copyOf(this.all) as Row[], made: this.made }
  }
  restore({ rows, made }: ReturnType<Kind['saved']>) {
    this.held = copyOf(rows)
    this.made = made
  }
  forget() {
    this.held = undefined
    this.made = 0
  }

  /** The parameter by which a request identifies a record: the kind's key, one of its aliases, or an id common to all bills. */
  named(ask: Row): string | undefined {
    const others = this.also.filter(([, of]) => of === this.key).map(([name]) => name)
    return [this.key, ...others, 'MID', 'BILLCODE', 'BILL_NO'].find(name => (ask[name] ?? '') !== '')
  }
  find(ask: Row, rows = this.rows): Row | undefined {
    const name = this.named(ask)
    if (name) return rows.find(row => String(row[name === 'MID' ? 'MID' : this.key]) === String(ask[name]))
  }

  /** Finds a record for reading; refuses if it is unknown or another company's. */
  read(ask: Row, me: User, rows = this.all as Row[]): Row {
    const row = this.find(ask, rows) ?? refuse(`${this.name}不存在或已被删除`)
    if (!this.is.open && !this.isParty(row, me)) refuse(`您无权查看该${this.name}`)
    return row
  }
  /** Finds a record for changing; also refuses if it has changed since the app read it. */
  one(ask: Row, me: User): Row {
    const row = this.read(ask, me, this.rows)
    const stamp = [ask.TIMEMD5, ask.UPDATE_VERSION].find(stamp => String(stamp).startsWith(row.MID + '-'))
    if (stamp && stamp !== this.stamp(row)) refuse('数据已被修改，请刷新后重试')
    return row
  }
  isParty = (row: Row, me: User) => !this.parties.length || Object.values(row.parties).includes(me.company)
  /** The records that the company takes part in. */
  allOf(me: User) {
    return this.all.filter(row => this.isParty(row, me))
  }
  /** Like `allOf`, but as `show` presents them to the company. */
  shownTo(me: User) {
    return this.allOf(me).map(row => this.show(row, me))
  }

  /** Takes a step of the table, or refuses. The fields in `sent` are stored in the record. */
  do(does: string, row: Row, me: User, sent: Row = {}): Row {
    const steps = this.is.steps ?? []
    if (!steps.some(([, what]) => what === does)) throw new Error(`${this.name} has no step "${does}"`)
    const here = steps.filter(([from, what]) => what === does && [from].flat().includes(row[this.state]))
    if (!here.length) refuse(`${this.name}当前为“${this.states.get(String(row[this.state]))}”，不能执行此操作`)
    const [, , who, then] = here.find(([, , who]) => this.may(who, row, me, sent)) ?? refuse('您没有此操作的权限')

    Object.assign(row, this.kept(sent, row), { version: row.version + 1 })
    this.is.noted?.(does, row, me)
    if (who.startsWith('each')) {
      row.done = [...row.done, me.company]
      if (row.done.length < this.parties.length) return row
    }
    if (then === null) this.remove(row)
    else this.reach(row, then, me)
    return row
  }

  /**
   * Whether the user may take a step. `who` is a party's name, or
   *   each     all parties, one after the other       office  the platform's staff, after a pause
   *   last     the side that acted last               clock   when the date in the field that `does` names has passed
   *   other    the side that did not                  anyone  whoever may read the bill
   * followed by a job ("keeper clerk"), or by "signed": only after signing, or by "contract": only with the `contractId` of a
   * contract that the company has signed for a number that the bill names.
   */
  private may(who: string, row: Row, me: User, sent: Row) {
    const [party = '', ...needs] = who.split(' ')
    if (needs.some(need => need !== 'signed' && need !== 'contract' && need !== me.job)) return false
    if (party === 'office') return me === staff
    if (party !== 'anyone') {
      if (!this.isParty(row, me)) return false
      if (party === 'each' && row.done.includes(me.company)) refuse('您已完成此操作，请等待对方')
      if (party === 'other' && row.by === me.company) refuse('请等待对方处理')
      if (party === 'last' && row.by !== me.company) return false
      if (!['each', 'other', 'last'].includes(party) && row.parties[party] !== me.company) return false
    }
    if (needs.includes('contract')) requireContract(row, me, sent)
    return !needs.includes('signed') || isSigned(row[this.key], me.company) || refuse('请先完成签章')
  }

  /** Creates a bill of the requesting company; `parties` overrides the default parties. */
  add(sent: Row, me: User, parties: Row = {}): Row {
    const rows = this.rows
    const own = fields(0, this.is.fields ?? '')
    const row: Row = {
      ...own,
      ...this.kept(sent, own),
      ...this.names(this.made, 0),
      ...(this.is.keepsKey && take(this.key, sent)),
      parties: Object.fromEntries(this.parties.map((part, i) => [part, parties[part] ?? (i ? partnerOf(me.company, part) : me.company)])),
      done: [],
      version: 1,
    }
    rows.unshift(row)
    const [first] = this.states.keys()
    if (first !== undefined) this.reach(row, Number(first), me)
    return row
  }

  remove(row: Row) {
    this.rows.splice(this.rows.indexOf(row), 1)
  }

  /** Registers a callback for when a bill reaches a state; other areas add their side effects this way. */
  when(state: number, then: (row: Row, me: User) => void) {
    this.effects.push([state, then])
  }
  /** Sets the state without a step, as a result of what has happened to another bill. */
  move(row: Row, state: number, me: User) {
    row.version++
    this.reach(row, state, me)
  }
  private reach(row: Row, state: number, me: User) {
    Object.assign(row, { [this.state]: state, by: me.company, since: playingPast ? undefined : Date.now(), done: [] })
    for (const [at, then] of this.effects) if (at === state) then(row, me)
  }

  /** Takes the "office" and "clock" steps that are due; called before each request. */
  tick() {
    const timed = (this.is.steps ?? []).filter(([, , who]) => who === 'office' || who === 'clock')
    if (!timed.length) return
    const now = soon()
    for (const row of [...this.rows])
      for (let turns = 0; turns < timed.length; turns++) {
        const due = timed.filter(([from, does, who]) => {
          if (![from].flat().includes(row[this.state])) return false
          return who === 'clock' ? row[does] && row[does] <= now : row.since && Date.now() - row.since >= office.pause
        })
        const step = due.find(([, does]) => does === office.prefers) ?? due[0]
        if (!step) break
        if (step[2] === 'office') this.do(step[1], row, staff)
        else this.reach(row, step[3]!, staff)
      }
  }

  /** The record as a company sees it: with the parties' names, aliases, computed fields and the labels of codes. */
  show(row: Row, me: User): Row {
    const told: Row = {}
    for (const name in row) if (!ours.includes(name)) told[name] = row[name]
    told.TIMEMD5 = told.UPDATE_VERSION = this.stamp(row)
    if (this.is.type) told.BILLTYPE_CODE = this.is.type

    const [maker] = this.parties
    if (maker) {
      const other = this.parties.find(part => row.parties[part] !== me.company)
      this.callBy(told, 'maker', row.parties[maker])
      this.callBy(told, 'partner', other ? row.parties[other] : house)
      for (const part of this.parties) this.callBy(told, part, row.parties[part])
    }
    for (const [name, of] of this.also) told[name] = told[of]

    const worked = this.is.shown?.(row, me)
    Object.assign(told, worked)
    sayAll(told)
    say(told, this.state, this.seen.get(String(told[this.state])))
    return Object.assign(told, worked)
  }
  private callBy(told: Row, part: string, company: string) {
    const name = companyName(company)
    for (const [field, code] of knownAs(part)) {
      told[field] = name
      told[code] = company
    }
  }

  private stamp = (row: Row) => `${row.MID}-${row.version}`
  /** No two kinds share a MID, so that one sent to the wrong place is refused. */
  private names(i: number, days?: number): Row {
    this.made++
    const mark = this.is.mark ?? this.key.replace(/[^A-Z]/g, '').slice(0, 2)
    return { MID: String((this.at + 1) * 100_000 + i), [this.key]: number(mark, i, days) }
  }

  /**
   * The request fields to store. The app sends whole records back, with stale labels, states and versions. Key, state and parties are
   * never stored, nor are control parameters (scalars whose names begin in lower case). A field keeps its type, though forms send strings.
   */
  private kept(sent: Row, row: Row): Row {
    const kept: Row = {}
    const never = [this.key, this.state, 'MID', 'TIMEMD5', 'UPDATE_VERSION', 'BILLTYPE_CODE', ...ours]
    const typed = (name: string, given: any) => {
      const isFigure = typeof given === 'string' && given.trim() !== '' && !isNaN(Number(given))
      const had = row[name] ?? (isFigure ? value(name, 0) : undefined)
      if (typeof had === 'number' && isFigure) return Number(given)
      if (given === null || typeof given !== 'object') return given
      return typeof had === 'string' ? JSON.stringify(given) : copyOf(given)
    }
    for (const [name, given] of Object.entries(sent)) {
      if (given === undefined || never.includes(name) || !(/^[A-Z]/.test(name) || typeof given === 'object')) continue
      kept[name] = typed(name, given)
    }
    // If a field's alias has a new value, the user edited the alias: copy it to the field.
    for (const [name, of] of this.also)
      if (name in kept && !never.includes(of) && String(kept[name]) !== String(row[of] ?? '')) kept[of] = typed(of, kept[name])
    return kept
  }

  private seeds(): Row[] {
    // Read only once: a kind may compute its seeds in a getter.
    const { seeds } = this.is
    const given = Array.isArray(seeds) ? seeds : undefined
    const codes = [...this.states.keys()].map(Number)
    const each = this.parties.includes('buyer') && this.parties.includes('seller') ? 24 : 12
    const total = given?.length ?? (seeds as number | undefined) ?? each * (codes.length || 1)
    return Array.from({ length: total }, (_, i) => {
      const round = Math.floor(i / (codes.length || 1))
      const parties = Object.fromEntries(this.parties.map(part => [part, playing(part, round)]))
      const row: Row = {
        ...fields(i, this.is.fields ?? ''),
        ...this.linked(i, parties),
        ...this.names(i),
        // Shifted by one each round, or a state would always meet the same goods.
        ...(codes.length && { [this.state]: codes[(i + round) % codes.length] }),
        parties,
        done: [],
        by: parties[this.parties[round % 8 < 4 ? 0 : this.parties.length - 1]!] ?? '',
        version: 1,
        ...given?.[i],
      }
      return Object.assign(row, this.is.more?.(i, row))
    })
  }

  /** A bill that names another (ORDER_BILLCODE) gets an existing one of the same companies, with its goods and money. */
  private linked(i: number, parties: Row): Row {
    const names = (this.is.fields ?? '').split(' ')
    const linked: Row = {}
    for (const other of kinds.slice(0, this.at)) {
      if (other.key === this.key || other.key in linked || !names.includes(other.key)) continue
      const same = other.all.filter(row => other.parties.every(part => !parties[part] || parties[part] === row.parties[part]))
      const from = same[i % same.length] ?? other.all[i]
      if (!from) continue
      // The fields that both kinds have, except dates and states.
      const shared = names.filter(name => name in from && !/DATE|TIME|STATUS|STATE/.test(name))
      for (const name of [other.key, ...shared]) linked[name] = copyOf(from[name])
    }
    return linked
  }
}

/** Companies are records too (people.ts), so that a new name shows everywhere. */
export const companyName = (code: string) =>
  kinds.find(kind => kind.key === 'COMPANY_CODE')?.all.find(row => row.COMPANY_CODE === code)?.COMPANY_NAME

/** Defines a kind: its display name, its key field, its parties (the creator first), and its other options. */
export const kind = (name: string, key: string, parties: string, is: Meaning = {}) => new Kind(name, key, parties, is)

/** Resets all kinds to their seeds. */
export function beginAnew() {
  for (const kind of kinds) kind.forget()
  begun = false
}
