/**
 * Saves whose outcome isn't known: those without an answer, and those that are still on their way when the user has left their page.
 * Whoever sends the same again is asked first, so that no bill comes twice.
 */
import { watch } from 'vue'
import { codesWithin, unsigned, type Row } from '@/format/row'
import { top, type Page } from '@/navigation'
import type { Origin } from '@/navigation/origin'
import { say } from '@/phone/messages'
import { awaiting, noteAwaiting, read } from '@/phone/store'
import type { Call } from './request'

interface Save {
  operation: Call['name']
  /** The page that sent it, and the form or list to which its bill belongs. */
  from: Page
  home: Page
  /** What tells its bill: on a form the codes of each record for which that was opened, else all that is sent. */
  about: string[][]
  isLost?: boolean
}
const unsettled = new Set<Save>()

/** A page may be opened with more than data. That must not keep it from saving. */
function dataOf(query: Row): Row {
  try {
    return JSON.parse(JSON.stringify(query)) ?? {}
  } catch {
    return {}
  }
}

/**
 * The codes of each row in a query's lists, or else of the query. Nothing more is compared, since a save that was stored has changed
 * amounts and states. Without any code it is the whole query.
 */
function openedFor(query: Row) {
  const rows = Object.values(query).filter(Array.isArray).flat()
  const codes = (rows.length ? rows : [query]).map(codesWithin).filter(({ length }) => length)
  return codes.length ? codes : [[JSON.stringify(query)]]
}
/** Two lists may hand over the same record with more and with fewer of its codes. */
const isSame = (one: string[], other: string[]) => one.every(code => other.includes(code)) || other.every(code => one.includes(code))

function describe({ name, adds }: Call, record: Row, from: Page): Save {
  const home = from.signs ?? from
  const sent = adds ? codesWithin(record) : [unsigned(record)]
  return { operation: name, from, home, about: home.shows ? [sent] : openedFor(dataOf(home.query)) }
}

/** On a list or a detail the same record is sent again. A form's bill is sent again whatever was typed meanwhile. */
function isAgain(now: Save, before: Save) {
  if (now.from === before.from && !before.isLost) return false
  if (!now.home.shows && now.home === before.home) return true
  if (now.operation !== before.operation || (!now.home.shows && now.home.path !== before.home.path)) return false
  return now.about.some(each => before.about.some(other => isSame(each, other)))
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

const userId = () => String(read('bidding_user')?.userId ?? '')
/** The user hasn't read yet that the app was ended while a save was on its way. */
let isUnread = false
/** For the next start, should the app be ended now: that a save is on its way, but not what it says. */
const keepNote = () => noteAwaiting(isUnread || [...unsettled].some(({ isLost }) => !isLost) ? userId() : undefined)

/** At start: whoever ended the app while it waited for a save would send the same again. */
export async function tellOfEndedSave() {
  if (awaiting() !== userId()) return
  isUnread = true
  const { tell } = await import('@/ui/sheets/questions')
  // Whoever closes the dialog another way is told again at the next start.
  if (!(await tell('上次提交未收到答复，可能已经成功，请先核对', { ok: '知道了' }))) return
  isUnread = false
  keepNote()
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
  keepNote()
  const isAwaited = own.by === 'user'
  const stop = watch(top, () => isAwaited && say('提交还没有结果，有结果后会提示您'), { flush: 'sync', once: true })
  return {
    end() {
      stop()
      unsettled.delete(save)
      // A browser that leaves the app gives up its requests first, but runs no more timers.
      setTimeout(keepNote)
    },
    /** No answer came, so it may have been carried out or not. */
    lose() {
      save.isLost = true
      unsettled.add(save)
    },
  }
}
/** Another user has nothing to do with them. */
export function forgetOutcomes() {
  unsettled.clear()
  isUnread = false
  keepNote()
}
export const isUnsettled = (page: Page) => [...unsettled].some(({ from, isLost }) => from === page && !isLost)
