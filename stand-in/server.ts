/**
 * The stand-in server plays the platform's part, in memory, for running and testing the app. Here every request format is reduced to
 * an operation name and a record of parameters, and gets one answer.
 *
 *   records.ts, operations.ts   what bills are, and builders for common operations
 *   areas/                      the areas, by business; a new one also gets a line in areas.ts
 *   making-order.ts             the order in which kinds are created
 *   seeds.ts, dictionaries.ts   likely values, dictionaries
 *   people.ts, menus.ts         who can log in, and what they see
 *
 * In tests: `vi.stubGlobal('fetch', standIn.as('buyer').fetch)` answers the app's own requests, `standIn.as('seller')(name, record)`
 * plays the other side, `standIn.trouble(name, how)` makes an operation fail, `standIn.reset()` begins anew.
 */
import { areas } from './areas'
import { forgetCodes } from './codes'
import { fileAt, forgetFiles } from './files'
import { atHost } from './host'
import { WholeAnswer, type Operation, type Visit } from './operations'
import { desk, pages } from './pages'
import { account } from './people'
import { begin, beginAnew, kinds, Refusal, wholly, type Row } from './records'
import { openSession, sessionOf } from './sessions'
import { forgetTickets } from './signing'

/** Failures that can be simulated: an HTTP status, an answer code, no answer, a slow one, or one without its data. */
const hows = [500, 1, 2, 3, 'silent', 'slow', 'thin'] as const
export type Trouble = (typeof hows)[number]

/** What a browser's fetch throws when nobody answers. */
export class NoAnswer extends TypeError {}

const operations = new Map<string, Operation>()
for (const area of areas)
  for (const [name, run] of Object.entries(area)) {
    if (operations.has(name)) throw new Error(`Two areas answer ${name}`)
    operations.set(name, run)
  }

/** The few that the app asks by GET. Any other must refuse it: a picture or a link in somebody's text could ask it in the reader's name. */
const READABLE = ['authimg.img', 'login/doSelectLogin.htm', 'comp/app/buyer/contract/real/down.htm', 'mobile-static']

/** These answer no more than that all is done, each in its own way. */
const TERSE: Record<string, string> = {
  'login/doAppLoginOut.htm': '{}',
  'login/sms-recheck/sendForgetPassSmsCode.htm': 'true',
  'login/smsResetPassword.htm': '1',
  'comp/app/basic/company/saveInfo.htm': 'success',
  'comp/app/buyer/contract/saveContract.htm': '"ok"',
  'comp/app/buyer/contract/real/saveQr.htm': '',
  'comp/app/buyer/contract/change/saveQr.htm': 'true',
  'comp/app/order/buyer/cancel.htm': 'SUCCESS',
  'comp/app/pay/buyer/savePayUnderLine.htm': '',
  'comp/app/bid/common/doServiceFreePage.htm': 'true',
  'comp/app/buyer/invoiceApply/submitApply.htm': 'ok',
}

const troubles = new Map<string, Trouble>()
const calls: { name: string; ask: Row; user: string; root: Visit['root'] }[] = []

/** The platform writes `null` for whatever is empty: a text, a list, a value that was never set. */
const emptyAsNull = (key: string, value: unknown) =>
  key && (value === undefined || value === '' || (Array.isArray(value) && !value.length)) ? null : value

/** Whatever it is, the platform calls it JSON. */
const answered = (body: unknown, status = 200) => {
  const text = typeof body === 'string' ? body : JSON.stringify(body, emptyAsNull)
  return new Response(text, { status, headers: { 'content-type': 'application/json; charset=utf-8' } })
}
const refused = (code: number, message: string) => answered({ code, message: `${message} 错误代码：QV-${code}` })

async function respond(request: Request): Promise<Response> {
  const url = new URL(request.url)
  atHost(url.origin)
  const path = decodeURIComponent(url.pathname).replace(/^\/stand-in\//, '')
  if (path.startsWith('files/')) return fileAt(path.slice(6))
  const form = await read(request)
  if (path === 'desk') return deskAnswer(request, form)
  const page = pages[path]
  if (page)
    return safely(path, () => {
      begin()
      return page(url, form)
    })

  const [, root, rest] = /^(client|manage)\/(?:qvpaas\/)?(.+)$/.exec(path) ?? []
  if (!rest) return answered('没有这个地址', 404)
  const answer = (name: string, ask: Row) =>
    request.method === 'POST' || READABLE.includes(name)
      ? run(name, ask, root as Visit['root'], request.headers.get('cookie'))
      : answered({ code: 405, message: '不支持GET请求' }, 405)
  if (rest === 'jscomp/run.htm') return answer(String(form.compId), JSON.parse(form.params || '{}'))
  if (rest.startsWith('mobile-static/')) return answer('mobile-static', { path: rest })
  return answer(rest, { ...trimmed(url.searchParams), ...unfolded(form) })
}

async function run(name: string, ask: Row, root: Visit['root'], cookies: string | null): Promise<Response> {
  const { me, tokenId } = sessionOf(cookies)
  calls.push({ name, ask: { ...ask }, user: me.id, root })
  if (calls.length > 5000) calls.shift()
  const trouble = troubles.get(name)
  if (trouble === 'silent') throw new NoAnswer()
  if (trouble === 'slow') await new Promise(resolve => setTimeout(resolve, 3000))
  if (trouble === 'thin') return answered({ code: 0 })
  if (trouble === 500) return answered({ code: 500, message: '服务器内部错误' }, 500)
  if (typeof trouble === 'number') return refused(trouble, trouble === 2 ? '登录已失效' : '操作失败，请联系管理员')

  const operation = operations.get(name)
  if (!operation) {
    console.warn(`Stand-in: nobody answers ${name}`)
    return refused(1, `替身服务器没有此操作：${name}`)
  }
  if (!me.id && !operation.open) {
    // A component notices only that it lacks the user.
    const hadSession = !name.includes('/') && /=\w+@/.test(cookies ?? '')
    return hadSession ? refused(1, '父对象不存在或为空：[user]') : refused(2, '登录已失效')
  }
  const visitor = /\bvisitor=([\w-]+)/.exec(cookies ?? '')?.[1] ?? ''
  return safely(name, () => {
    begin()
    for (const kind of kinds) kind.tick()
    const found = wholly(() => operation(ask, me, { root, visitor, tokenId }))
    if (found instanceof Response) return found
    if (name in TERSE) return answered(TERSE[name])
    return answered(found instanceof WholeAnswer ? found.body : { code: 0, message: '操作成功', data: found ?? {} })
  })
}

function safely(name: string, work: () => Response): Response {
  try {
    return work()
  } catch (reason) {
    if (reason instanceof Refusal) return refused(reason.code, reason.message)
    console.error(`Stand-in: ${name}`, reason)
    return answered({ code: 500, message: '服务器内部错误' }, 500)
  }
}

async function read(request: Request): Promise<Row> {
  if (request.method !== 'POST') return {}
  const type = request.headers.get('content-type') ?? ''
  if (type.includes('json')) return JSON.parse((await request.text()) || '{}')
  return type.includes('form') ? Object.fromEntries(await request.formData()) : {}
}
/** Lists and records travel as JSON text inside a form. */
const unfolded = (form: Row): Row =>
  Object.fromEntries(
    Object.entries(form).map(([name, value]) => [
      name,
      typeof value === 'string' && /^\s*(\{["}]|\[[\]{["])/.test(value) ? parsed(value) : value,
    ]),
  )
function parsed(text: string) {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}
/** One of the app's URLs has a trailing space after a query value. */
const trimmed = (query: URLSearchParams): Row => Object.fromEntries([...query].map(([name, value]) => [name, value.trim()]))

function deskAnswer(request: Request, form: Row) {
  if (request.method !== 'POST') return desk(troubles, standIn.names(), [...hows])
  const how = hows.find(each => String(each) === form.how)
  if (form.name) standIn.trouble(form.name, how)
  else standIn.reset()
  return new Response(null, { status: 303, headers: { location: '/stand-in/desk' } })
}

type Fetch = (input: string | URL | Request, init?: RequestInit) => Promise<Response>
const requestOf = (...[input, init]: Parameters<Fetch>) =>
  new Request(input instanceof Request ? input : new URL(input, 'http://localhost'), init)

export const standIn = {
  /** Answers like the platform's server; relative addresses are taken as the app's own. */
  fetch: async (...given: Parameters<Fetch>) => respond(requestOf(...given)),

  /** Plays a user: `as('seller')(name, record)` gives the answer's body, or throws a refusal; its `fetch` sends this user's session. */
  as(login: string) {
    const { USER_ID } = account.rows.find(({ LOGIN_ID }) => LOGIN_ID === login)!
    const cookie = `as=${USER_ID}@${openSession(USER_ID)}`
    const play = async (name: string, ask: Row = {}): Promise<any> => {
      const text = await (await run(name, structuredClone(ask), 'client', cookie)).text()
      const body = parsed(text)
      if (body?.code) throw new Refusal(body.message, body.code)
      return body
    }
    const fetch: Fetch = (input, init) => {
      const request = requestOf(input, init)
      request.headers.set('cookie', cookie)
      return respond(request)
    }
    return Object.assign(play, { fetch })
  },

  /** Makes an operation fail; calling it without `how` ends the failure. */
  trouble(name: string, how?: Trouble) {
    if (how) troubles.set(name, how)
    else troubles.delete(name)
  },
  /** The requests received, oldest first. */
  calls,
  names: () => [...operations.keys()].sort(),
  reset() {
    beginAnew()
    forgetCodes()
    forgetFiles()
    forgetTickets()
    troubles.clear()
    calls.length = 0
  },
}
