/**
 * Saves whose outcome isn't known: those without an answer, and those that are still on their way when the user has left their page.
 * Whoever sends the same again is asked first, so that no bill comes twice.
 */
import { watch } from 'vue'
import { codesWithin, valuesWithin, type Row } from '@/format/row'
import { top, type Page } from '@/navigation'
import type { Origin } from '@/navigation/origin'
import { say } from '@/phone/messages'
import type { Call } from './request'

interface Save {
  operation: Call['name']
  /** The page that sent it, and the form or list to which its bill belongs. */
  from: Page
  home: Page
  /** The numbers of each bill and all codes beside them, what was decided about it, and the state in which the page showed it. */
  bills: string[][]
  codes: string[]
  verdict: string
  state: string
  isLost?: boolean
}
const unsettled = new Set<Save>()

const NAMES_BILL = /BILL(CODES?|BATCH)$|^MID$/i
const NAMES_STATE = /STAT(E|US)|FLAG|SUBMIT|TIMEMD5|VERSION/i
/** Confirmation and refusal may be one operation. */
const NAMES_VERDICT = /STAT(E|US)|FLAG|TYPE|PASS/i

/** The state of the bills with these codes, as the page shows it now. */
function stateOf(page: Page, codes: string[]) {
  const rows = (page.shows ?? []).flatMap(show => show())
  const hits = rows.map(row => {
    const held = codesWithin(row)
    return codes.filter(code => held.includes(code)).length
  })
  const most = Math.max(1, ...hits)
  return rows
    .filter((_, at) => hits[at] === most)
    .flatMap(row => valuesWithin(row, name => NAMES_STATE.test(name)))
    .join()
}

const isRecord = (value: unknown): value is Row => !!value && typeof value === 'object' && !Array.isArray(value)
/** The numbers of each record that a form was opened with: one in its query, several in a list, or the query itself. */
function billsIn(about: Row) {
  const values = Object.values(about)
  const lists = values.filter(Array.isArray).flat().filter(isRecord)
  const records = lists.length ? lists : values.filter(isRecord)
  return (records.length ? records : [about]).map(row => valuesWithin(row, name => NAMES_BILL.test(name))).filter(({ length }) => length)
}
const isSameBill = (one: string[], other: string[]) => {
  const [less, more] = one.length < other.length ? [one, other] : [other, one]
  return less.every(number => more.includes(number))
}

/** A page may be opened with more than data. That must not keep it from saving. */
function dataOf(query: Row): Row {
  try {
    return JSON.parse(JSON.stringify(query)) ?? {}
  } catch {
    return {}
  }
}

/** A list or a detail shows what has become of each bill. On a form everything concerns the one for which it was opened. */
function describe({ name }: Call, record: Row, from: Page): Save {
  const home = from.signs ?? from
  const about = home.shows ? record : dataOf(home.query)
  const bills = billsIn(about)
  const codes = codesWithin(about)
  const verdict = home.shows ? valuesWithin(record, name => NAMES_VERDICT.test(name)).join() : ''
  return { operation: name, from, home, bills, codes, verdict, state: stateOf(home, codes) }
}

function isAgain(now: Save, before: Save) {
  if (now.from === before.from && !before.isLost) return false
  if (!now.home.shows && now.home === before.home) return true
  if (now.operation !== before.operation || now.home.path !== before.home.path) return false
  if (now.home.shows) return now.codes.join() === before.codes.join() && now.verdict === before.verdict && now.state === before.state
  // A payment of several bills repeats that of one of them. Without bills, such as on a new form, the codes must be the same.
  if (now.bills.length || before.bills.length) return now.bills.some(bill => before.bills.some(other => isSameBill(bill, other)))
  return now.codes.join() === before.codes.join()
}

async function isMeant(doubts: Save[]) {
  if (!doubts.length) return true
  const { sure } = await import('@/ui/sheets/questions')
  const meant = await sure('上次提交未收到答复，可能已经成功。确定再次提交吗？', { ok: '再次提交' })
  // The answer may have come while the question was open.
  if (meant && !doubts.some(each => unsettled.has(each))) {
    say('上次提交已有答复，请先核对')
    return false
  }
  if (meant) for (const each of doubts) unsettled.delete(each)
  return meant
}

const counts = ({ saves, repeatable }: Call, { page }: Origin) => !!saves && !repeatable && !!page

/** What of this save may have been done already; undefined if there is nothing to ask. */
export function askAgain(call: Call, record: Row, own: Origin) {
  if (!unsettled.size || call.asksItself || !counts(call, own)) return
  const now = describe(call, record, own.page!)
  const doubts = [...unsettled].filter(each => isAgain(now, each))
  return doubts.length ? isMeant(doubts) : undefined
}

/** Before a form's bill is signed once more: whether the user means it, if it may have been sent already. */
export const isMeantAgain = (form = top.value!) => isMeant(form.shows ? [] : [...unsettled].filter(each => each.home === form))

/** Notes a save that is on its way. Nothing is noted of an operation that may be repeated. */
export function noteSave(call: Call, record: Row, own: Origin) {
  if (!counts(call, own)) return
  const save = describe(call, record, own.page!)
  unsettled.add(save)
  const isAwaited = own.by === 'user'
  const stop = watch(top, () => isAwaited && say('提交还没有结果，有结果后会提示您'), { flush: 'sync', once: true })
  return {
    end() {
      stop()
      unsettled.delete(save)
    },
    /** No answer came, so it may have been carried out or not. */
    lose() {
      save.isLost = true
      unsettled.add(save)
    },
  }
}
/** Another user has nothing to do with them. */
export const forgetOutcomes = () => unsettled.clear()
export const isUnsettled = (page: Page) => [...unsettled].some(({ from, isLost }) => from === page && !isLost)
