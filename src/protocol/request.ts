/** One call in, one outcome out: the success callback, the failure callback, a message, or the login screen. */
import { is } from '@/checks/codes'
import { config } from '@/config'
import { parseErrorMessage } from '@/format/refusals'
import type { Row } from '@/format/row'
import { relaunch, top, type Page, type PagePath } from '@/navigation'
import { actFor, origin } from '@/navigation/origin'
import { keepCookie, send } from '@/phone/http'
import { mask, say, toast } from '@/phone/messages'
import { isManage, sessionText } from '@/session/text'
import { changed } from './changes'
import { askAgain, isUnsettled, noteSave } from './outcomes'

export type { Row }
export type Answer = any

export interface Call {
  /** A component's name, or a path below the root, which may be computed from the request's record. */
  name: string | ((record: Row) => string)
  form: 'component' | 'form' | 'json' | 'get'
  /** Which server answers; "either" is the one that the user is logged in to. */
  root?: 'client' | 'manage' | 'either'
  /** Asks without a mask, and no form waits for its answer. */
  quiet?: boolean
  /** Changes something on the server: if its answer is lost, it may have been carried out all the same. */
  saves?: boolean
  /** Adds to what the server holds, such as to a cart: sent again with another quantity, word or file, it would be there twice. */
  adds?: boolean
  /** To send it again does no harm, so nobody is asked or warned when its outcome is unknown. */
  repeatable?: boolean
  /** When its outcome is unknown, the screen itself asks before it sends the next one. */
  asksItself?: boolean
  /** Refusals reach the success callback. */
  passRefusals?: boolean
  /** The response may be plain text, such as a URL, which is passed on in `data`. Without this flag plain text is a failure. */
  bareText?: boolean
  /** The response may be empty, `{}` or a bare `true`, `1`, `ok` or `success`, and is passed on as `{}`. Without this flag that is a failure. */
  mayBeEmpty?: boolean
  /** Its records keep their `null` values: for a screen that tells an empty value from an absent one, or sends it back. */
  keepNull?: boolean
  /** Its lists of records are read by index, so a `null` entry stays as undefined instead of being removed. */
  keepGaps?: boolean
  /** The page id that a component expects (null sends it empty, undefined leaves it out); `pageKey` is the parameter's name. */
  page?: string | null
  pageKey?: 'pageId' | 'PAGE_ID'
  paged?: boolean
  /** Marks the retry after an automatic login: if the new session has expired too, no further login is tried. */
  isRetry?: boolean
}

/** The promise resolves once the call and its awaited callback have finished, whatever the answer. Only the callbacks get the result. */
export type Operation = (
  record?: Row,
  success?: (answer: Answer) => unknown,
  failure?: (refusal: Answer) => unknown,
  session?: string,
) => Promise<void>

export async function request(
  call: Call,
  record: Row = {},
  success?: (answer: Answer) => unknown,
  failure?: (refusal: Answer) => unknown,
  session = sessionText(),
): Promise<void> {
  const own = origin()
  const asking = askAgain(call, record, own)
  if (asking && !(await asking)) return
  const save = noteSave(call, record, own)
  const isOffline = globalThis.navigator?.onLine === false
  const unmask = call.quiet || own.by !== 'user' ? undefined : mask(undefined, own)
  const arrive = call.quiet || own.by !== 'page' ? undefined : expectAnswer(own.page)
  const back = await send(address(call, record), { ...wire(call, record), session, bareText: call.bareText }).finally(unmask)

  actFor(own)
  save?.end()
  const outcome = conclude()
  // The answer has been used, though a callback may go on and wait for the user.
  arrive?.()
  await outcome
  actFor(own)

  async function conclude() {
    const isOwnSession = session === sessionText()
    // A session that was only tried, such as a link's, must not stay in the cookie.
    if (!isOwnSession) keepCookie(sessionText())
    const answer = back && parse(back.text, call)
    if (!answer) return lose()
    const code = Number(answer.code)
    // Code 2 says so by itself, and may lead to an automatic login.
    const isCoded = code === 2 && back.status === 200
    // A late answer to the last session must not end the next one.
    if (!isCoded && tellsOfEnd(answer.message || answer.msg, session)) return isOwnSession ? endSession() : undefined

    const refused = !call.passRefusals && (code === 1 || code === 3 || isPlainFailure(answer))
    // With 502 and 504 a gateway speaks for a server that gave no answer.
    const isTold = answer.message && back.status !== 502 && back.status !== 504
    const isAnswered = back.status === 200 || (call.mayBeEmpty && back.status === 204)
    if (code !== 1 && !isAnswered) return isTold ? explain(answer.message) : lose()
    if (code === 2) {
      if (!success) return
      if (!config.IS_AUTO_LOGIN || call.isRetry) return isOwnSession ? endSession(call.isRetry) : undefined
      const { doReLogin } = await import('@/session/automatic')
      const isRenewed = await doReLogin(session)
      actFor(own)
      if (isRenewed) await request({ ...call, isRetry: true }, record, success, failure)
      return
    }
    // A refusal may give its reason under another name.
    if (refused && !answer.message && typeof answer.msg === 'string') answer.message = answer.msg
    if (call.saves) changed(own.page, refused)
    if (!refused) return void (await hear(success, answer))
    if (failure) return void (await hear(failure, answer))
    if (success || code === 1) explain(answer.message)
  }
  /** Whoever has left the page learns the outcome of a save all the same, although what the callback opens is dropped. */
  function hear(callback: typeof success, answer: Answer) {
    const isLeft = save && own.page !== top.value
    const before = [toast.value, telling]
    const outcome = callback?.(answer)
    const isSilent = () => toast.value === before[0] && telling === before[1]
    if (isLeft)
      setTimeout(
        () =>
          isSilent() &&
          !isUnsettled(own.page!) &&
          say(is(answer.code ?? 0, 0) ? '刚才的提交已收到，请在列表中核对' : explanation(answer.message)),
      )
    return outcome
  }

  function lose() {
    // Without a network nothing was sent.
    if (!call.saves || isOffline) return explain()
    changed(own.page, true)
    if (call.repeatable) return explain()
    save?.lose()
    explain(UNANSWERED)
  }
}

const expected = new WeakMap<Page, Set<Promise<void>>>()
function expectAnswer(page?: Page) {
  if (!page) return
  let arrive!: () => void
  const own = new Promise<void>(resolve => (arrive = resolve))
  const all = expected.get(page) ?? expected.set(page, new Set()).get(page)!
  all.add(own)
  return () => {
    all.delete(own)
    arrive()
  }
}

/** Resolves when everything that this page has asked by itself has been answered, and the answers have been used. */
export async function answersArrived(page = top.value) {
  const all = page && expected.get(page)
  while (all?.size) {
    await Promise.all(all)
    await new Promise(resolve => setTimeout(resolve))
  }
}

const root = ({ root = 'client' }: Call) =>
  root === 'manage' || (root === 'either' && isManage()) ? config.ROOT_PATH_MANAGE : config.ROOT_PATH

function address(call: Call, record: Row) {
  if (call.form === 'component') return root(call) + 'qvpaas/jscomp/run.htm'
  const name = typeof call.name === 'string' ? call.name : call.name(record)
  const path = name.startsWith('/') ? name.slice(1) : /^https?:/.test(name) ? name : 'qvpaas/' + name
  const whole = new URL(path, root(call))
  if (call.form === 'get') for (const [name, value] of entries(record)) whole.searchParams.set(name, value)
  return whole.href
}

function wire(call: Call, record: Row) {
  const type = call.form === 'json' ? 'application/json;charset=UTF-8' : 'application/x-www-form-urlencoded'
  const headers = { 'content-type': type }
  if (call.form === 'get') return { method: 'GET' as const, headers }
  if (call.form === 'json') return { headers, body: JSON.stringify(record) }
  if (call.form === 'form') return { headers, body: String(new URLSearchParams(entries(record))) }
  const { page, pageKey = 'pageId', paged, name } = call
  const component = {
    ...(page !== undefined && { [pageKey]: page ?? '' }),
    compId: name,
    params: JSON.stringify(record),
    ...(paged !== undefined && { isPageQuery: paged }),
  }
  return { headers, body: String(new URLSearchParams(entries(component))) }
}

/** A form leaves out what is missing, and carries lists and records as JSON text. */
const entries = (record: Row) =>
  Object.entries(record)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => [name, typeof value === 'object' ? JSON.stringify(value) : String(value)])

/** These answers are failures for every operation. */
const isPlainFailure = ({ code, success }: Answer) => success === false || Number(code) < 0 || Number(code) >= 400

/** Returns undefined for an empty body, `{}`, truncated JSON or a proxy's HTML page, whatever the status. Arrays are passed on. */
function parse(text: string, { bareText, mayBeEmpty, keepNull, keepGaps }: Call): Answer | undefined {
  // The server sends `null` for empty values; screens get undefined instead. Null entries are removed from lists of records.
  // A list of plain values may be read by index, such as a price for each day, so there they stay as undefined.
  const revive = (_: string, value: unknown) => {
    if (Array.isArray(value)) return keepGaps || hasPlainValues(value) ? Array.from(value) : value.filter(each => each != null)
    return keepNull ? value : (value ?? undefined)
  }
  let answer: unknown = text
  try {
    answer = JSON.parse(text, revive)
  } catch {
    if (/^\s*[<{[]/.test(text)) return
  }
  if (Array.isArray(answer)) return answer
  const isRecord = typeof answer === 'object'
  const isBlank = isRecord ? Object.values(answer ?? {}).every(value => value === null) : !String(answer ?? '').trim()
  if (isBlank) return mayBeEmpty ? {} : undefined
  if (isRecord) return answer
  // Any other word may be a refusal.
  if (mayBeEmpty && /^\s*(true|1|ok|success)\s*$/i.test(String(answer))) return {}
  if (bareText) return { data: answer }
}

const hasPlainValues = (list: unknown[]) => list.some(each => each != null && typeof each !== 'object')

const UNANSWERED = '未收到答复，可能已经提交，请先核对'
const ENDED = '父对象不存在或为空：[user] '
/**
 * In these words some operations say that the session has ended, and may put an error number behind them. Where there is none, that may
 * tell of a login name that doesn't exist.
 */
export const tellsOfEnd = (message?: unknown, session = sessionText()) =>
  message === ENDED || (!!session && explanation(message).trimEnd() === ENDED.trimEnd())

let telling: Promise<unknown> = Promise.resolve()
/** Resolves when the latest refusal has been shown. Until then a button must stay busy: the user doesn't know the outcome yet. */
export const explained = () => telling

/**
 * Shows why the server refused, without its error number. That a question was lost which the user didn't ask, such as the reload after a
 * save, covers no newer word, and never the one on the save.
 */
export function explain(message?: unknown, delay = 1500) {
  if (tellsOfEnd(message)) return endSession()
  const { by } = origin()
  if (by === 'silent') return
  const before = toast.value
  const isCovering = () => !message && by !== 'user' && toast.value && (toast.value !== before || toast.value.text === UNANSWERED)
  telling = new Promise(resolve => setTimeout(() => resolve(isCovering() || say(explanation(message))), delay))
}
const explanation = (message?: unknown) => String(message ?? '').split('错误代码：')[0] || '请求超时，请稍候重试'

/**
 * Says so, and leads to the login screen once that has been read, unless that session is no longer the user's. If it ended as soon as
 * it was renewed, another renewal doesn't count.
 */
function endSession(isRenewed = false) {
  const ended = sessionText()
  say(ended ? '登录已失效，请登录' : '请登录')
  telling = new Promise(resolve => setTimeout(() => resolve((isRenewed || ended === sessionText()) && toLogin()), 1500))
}

/** The failure callback of a screen that shows a refusal itself, without the usual wait. */
export const explainAtOnce = (refusal: Answer) => explain(parseErrorMessage(refusal), 0)

const LOGIN: PagePath = '/pages/index/login/login'

/** Opens the login screen unless it is already on top, so that many requests with an expired session open it only once. */
export function toLogin() {
  actFor(undefined) // also over a page that has asked nothing
  if (top.value?.path !== LOGIN) relaunch(LOGIN)
}
