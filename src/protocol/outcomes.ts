/**
 * Saves whose outcome isn't known: those without an answer, and those that are still on their way when the user has left their page.
 * Whoever sends the same again is asked first, so that no bill comes twice.
 */
import { watch } from 'vue'
import { is } from '@/checks/codes'
import { codesWithin, type Row } from '@/format/row'
import { top, type Page } from '@/navigation'
import type { Origin } from '@/navigation/origin'
import { say } from '@/phone/messages'
import type { Call } from './request'

interface Save {
  operation: Call['name']
  /** The page that sent it, and the form or list to which its bill belongs. */
  from: Page
  home: Page
  /** The codes that were sent, and the state in which the page showed their bills. */
  bills: string
  state: string
  isLost?: boolean
}
const unsettled = new Set<Save>()

const NAMES_STATE = /STAT(E|US)|TIMEMD5|VERSION/

/** The state of the bills with these codes, as the page shows it now. */
function stateOf(page: Page, codes: string[]) {
  const rows = (page.shows ?? []).flatMap(show => show())
  const hits = rows.map(row => {
    const values = Object.values(row)
    return codes.filter(code => values.some(value => is(value, code))).length
  })
  const most = Math.max(1, ...hits)
  const states = rows.filter((_, at) => hits[at] === most).map(row => Object.entries(row).filter(([name]) => NAMES_STATE.test(name)))
  return JSON.stringify(states)
}

/** On a form everything concerns one bill; a list or a detail shows what has become of each. */
function describe({ name }: Call, record: Row, from: Page): Save {
  const home = from.signs ?? from
  const codes = codesWithin(home.shows ? record : home.query)
  return { operation: name, from, home, bills: codes.join() || (home.shows ? JSON.stringify(record) : ''), state: stateOf(home, codes) }
}

function isAgain(now: Save, before: Save) {
  if (now.from === before.from && !before.isLost) return false
  if (!now.home.shows && now.home === before.home) return true
  return (
    now.operation === before.operation && now.home.path === before.home.path && now.bills === before.bills && now.state === before.state
  )
}

async function isMeant(doubts: Save[]) {
  if (!doubts.length) return true
  const { sure } = await import('@/ui/sheets/questions')
  const meant = await sure('上次提交未收到答复，可能已经成功。确定再次提交吗？', { ok: '再次提交' })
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
  const isAwaited = own.by === 'user' && !call.quiet
  const stop = watch(top, () => isAwaited && say('提交还没有结果，有结果后会提示您'), { flush: 'sync', once: true })
  return {
    end() {
      stop()
      unsettled.delete(save)
    },
    /** No answer came, so it may have been carried out or not. */
    lose: () => unsettled.add({ ...save, isLost: true }),
  }
}
export const isUnsettled = (page: Page) => [...unsettled].some(({ from, isLost }) => from === page && !isLost)
