/**
 * Bills and who may do what with them. A kind says whose a bill is, its states, its steps and its fields; lists, details, refusals
 * and seeds follow from that. Rows live in memory under the server's own field names, made at the first request.
 */
import { dictionaries, parse, say, sayAll } from './dictionaries'
import { house, knownAs, partnerOf, playing } from './parties'
import type { User } from './people'
import { day, fields, number, pretend, soon, value } from './seeds'
import { isSigned, signedBill } from './signing'

/** A record under the server's own field names. */
export type Row = Record<string, any>
/** What we keep beside them: whose it is, who has acted, who acted last, its version, and since when it is in its state. */
export const BOOKKEEPING = 'parties done by version since'
const ours = BOOKKEEPING.split(' ')

/** The fields of a record that are named in one text. */
export const take = (names: string, row: Row): Row => Object.fromEntries(names.split(' ').map(name => [name, row[name]]))
/** All of a record but these. */
export function without(names: string, row: Row): Row {
  const left = names.split(' ')
  return Object.fromEntries(Object.entries(row).filter(([name]) => !left.includes(name)))
}
/** For `filter` and `find`: the records with this value in a field. */
export const having = (field: string, wanted: unknown) => (row: Row) => row[field] === wanted
/** Which of its kind a record is, counted from 0: values that are made up for it later are taken by this number. */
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
  /** In which states, what, who, and the state after it; null: the bill is gone. Who is told at `may`. */
  steps?: [at: number | number[], does: string, who: string, then: number | null][]
  /** Fields that get a likely value, in seeds and where the app sends none. */
  fields?: string
  /** Further names of fields: 'PURCHASE_BILLCODE=ORDER_BILLCODE'. */
  also?: string
  /** Other companies may read it too. */
  open?: boolean
  /** What depends on who looks, or is worked out; it wins over what is stored. */
  shown?: (row: Row, me: User) => Row
  /** What is written down at a step, while the bill is still in its former state. */
  noted?: (does: string, row: Row, me: User) => void
  /** It goes by the number of the bill that it comes from. */
  keepsKey?: boolean
  /** Further values of the seeds. */
  more?: (i: number, row: Row) => Row
  /** The seeds themselves, or how many; else a dozen for each state, and two for what passes between traders. */
  seeds?: number | Row[]
  /** BILLTYPE_CODE, and how its numbers begin. */
  type?: string
  mark?: string
}

/** The platform's staff has no screens here: it acts by itself after a while. It leaves seeds alone. */
export const office = {
  pause: 20_000,
  /** The step that it takes where it has a choice: write 'reject' here to see refused bills. */
  prefers: '',
}
const staff: User = { id: 'office', name: '平台运营', company: house, job: '', mobile: '' }

export const kinds: Kind[] = []

/** Every record as it was before the request that runs now. */
let before: Map<Kind, Row[]> | undefined

/** Runs the work of one request; a refusal leaves every record as it was. An `await` in it would let other requests in between. */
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

/** Seeds that are played, step by step and with all effects, where bills of several kinds must agree. They run in the order told. */
export const earlier = (play: () => void) => void past.push(play)

/** What the play has left in the kinds that it changed. It takes long and counts from the day alone, so a reset on the same day reuses it. */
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

/** All seeds are made before anything changes: those of one kind follow from another's. */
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
  /** The same for reading alone: it saves the copy. */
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

  /** Under which name a request names a record: the kind's own key, one of its other names, or what all bills go by. */
  named(ask: Row): string | undefined {
    const others = this.also.filter(([, of]) => of === this.key).map(([name]) => name)
    return [this.key, ...others, 'MID', 'BILLCODE', 'BILL_NO'].find(name => (ask[name] ?? '') !== '')
  }
  find(ask: Row, rows = this.rows): Row | undefined {
    const name = this.named(ask)
    if (name) return rows.find(row => String(row[name === 'MID' ? 'MID' : this.key]) === String(ask[name]))
  }

  /** The same to look at, or a refusal: unknown, or another company's. */
  read(ask: Row, me: User, rows = this.all as Row[]): Row {
    const row = this.find(ask, rows) ?? refuse(`${this.name}不存在或已被删除`)
    if (!this.is.open && !this.isParty(row, me)) refuse(`您无权查看该${this.name}`)
    return row
  }
  /** The same to change it: refused, too, when it has changed since the app read it. */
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
  /** The same as it sees them. */
  shownTo(me: User) {
    return this.allOf(me).map(row => this.show(row, me))
  }

  /** A step of the table, or a refusal. What the app sent with it is kept. */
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
   * A party's name, or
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

  /** A new bill of the company that asks; `parties` names the others where the bill doesn't go to the usual ones. */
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

  /** What else happens when a bill reaches a state; said by the area that cares. */
  when(state: number, then: (row: Row, me: User) => void) {
    this.effects.push([state, then])
  }
  /** Into a state by no step of its own, because of what has happened to another bill. */
  move(row: Row, state: number, me: User) {
    row.version++
    this.reach(row, state, me)
  }
  private reach(row: Row, state: number, me: User) {
    Object.assign(row, { [this.state]: state, by: me.company, since: playingPast ? undefined : Date.now(), done: [] })
    for (const [at, then] of this.effects) if (at === state) then(row, me)
  }

  /** What the office and the clock do, looked at before each request. */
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

  /** The record as a company sees it: with the names of the parties, other names, what is worked out, and words. */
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
   * The app sends whole records back, with old words, states and versions. Key, state and parties are never taken from them, nor
   * what steers a request: texts and numbers under small names. A field keeps its type, since forms send texts.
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
    // Of a field's two names, the one whose value is new was typed into.
    for (const [name, of] of this.also)
      if (name in kept && !never.includes(of) && String(kept[name]) !== String(row[of] ?? '')) kept[of] = typed(of, kept[name])
    return kept
  }

  private seeds(): Row[] {
    // Read once: a kind may work them out in a getter.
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
      // What both kinds have, but for dates and states.
      const shared = names.filter(name => name in from && !/DATE|TIME|STATUS|STATE/.test(name))
      for (const name of [other.key, ...shared]) linked[name] = copyOf(from[name])
    }
    return linked
  }
}

/** Companies are records too (people.ts), so that a new name shows everywhere. */
export const companyName = (code: string) =>
  kinds.find(kind => kind.key === 'COMPANY_CODE')?.all.find(row => row.COMPANY_CODE === code)?.COMPANY_NAME

/** The name people use, the field that names one, whose it is (the maker first), and the rest. */
export const kind = (name: string, key: string, parties: string, is: Meaning = {}) => new Kind(name, key, parties, is)

/** Everything as on the first day. */
export function beginAnew() {
  for (const kind of kinds) kind.forget()
  begun = false
}
