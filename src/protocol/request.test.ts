// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest'
import { config } from '@/config'
import { pages, relaunch, top } from '@/navigation'
import { actFor } from '@/navigation/origin'
import { addRoutes, page } from '@/navigation/routes'
import { masks } from '@/phone/messages'
import { write } from '@/phone/store'
import { call, client, get, json, post } from './client'
import { common } from './common'
import { codes, comps, narrowed } from './lists'
import { transactionSynergy } from './trade'

/**
 * `vi.mock` is lifted above the imports, so its factory can only reach a variable that
 * `vi.hoisted` has made even earlier.
 */
const said = vi.hoisted(() => [] as string[])
// Only `say` is replaced. Masks and the toast stay real, so the check that no mask is left tests
// the module itself.
vi.mock('@/phone/messages', async original => ({ ...(await original<object>()), say: (text: string) => said.push(text) }))

const LOGIN = '/pages/index/login/login'
const screen = async () => ({})
addRoutes({ '/pages/index/indexAll': page(screen, { tab: true }), [LOGIN]: page(screen) })
/**
 * None of these is declared with `saves`, so a lost answer ends in the general timeout words and
 * not in the warning that it may have been submitted.
 */
const bills = client({
  list: post('comp/app/bill/list.htm'),
  one: call('com.quorin.bill.one', { root: 'manage', page: null, pageKey: 'PAGE_ID' }),
  either: post('login/x.htm', { root: 'either' }),
  quiet: json('comp/q.htm', { quiet: true }),
  read: get('login/doSelectLogin.htm'),
})

let asked: { url: string; init: RequestInit; cookie: string }[]
/**
 * The stub holds for every later request until `answer` is called again, so a test may change the
 * server's mind between two calls.
 */
const answer = (body: unknown, status = 200) =>
  vi.stubGlobal('fetch', async (url: string, init: RequestInit) => {
    // Noted before the outcome is decided, so a request that then fails counts as asked too.
    asked.push({ url, init, cookie: document.cookie })
    if (body === 'nothing') throw new TypeError('Failed to fetch')
    // A string goes out as it stands, which lets cut-off JSON or HTML reach `parse` unchanged. The
    // response is built per request because its body can be read only once.
    return new Response(typeof body === 'string' ? body : JSON.stringify(body), { status })
  })

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
  // Emptied in place: the mocked `say` holds this very array, so a new one would stay empty.
  said.length = 0
  asked = []
  // A request leaves its own origin in force when it ends, so the one from the previous test is
  // dropped before the start page opens.
  actFor(undefined)
  relaunch('/pages/index/indexAll')
})

/** The outcome of a call: which callback ran with what, and which messages were shown when. */
async function outcome(body: unknown, status?: number, callbacks: 'both' | 'success' | 'none' = 'both') {
  answer(body, status)
  const heard: unknown[] = []
  await bills.list(
    {},
    callbacks === 'none' ? undefined : got => heard.push(['success', got]),
    callbacks === 'both' ? got => heard.push(['failure', got]) : undefined,
  )
  // Taken before any timer runs. It tells the end of a session, which is announced at once, from a
  // refusal, which `explain` holds back for 1500 ms.
  const atOnce = [...said]
  // Longer than both waits of 1500 ms, so a delayed message and the move to the login screen have
  // happened by the time the result is read.
  vi.advanceTimersByTime(1600)
  return { heard, atOnce, said: [...said], page: top.value!.path }
}

// Columns: name, body, status, callbacks given, callback that ran ('' for none), messages. Code 77
// is a success because only 1, 3, negative numbers and those from 400 up are refusals.
// '余额不足错误代码：77' is cut at '错误代码：' and leaves '余额不足'; '错误代码：77' leaves nothing, so the timeout
// words stand in. A record of nulls loses both keys while it is parsed and then counts as empty.
test.each([
  ['success', { code: 0, data: 1 }, 200, 'both', 'success', []],
  ['any other code is success', { code: 77 }, 200, 'both', 'success', []],
  ['a refusal reaches the failure callback', { code: '1', message: 'no' }, 200, 'both', 'failure', []],
  ['so does code 3', { code: 3, message: 'no' }, 200, 'both', 'failure', []],
  ['a refusal nobody hears is shown, without its number', { code: 1, message: '余额不足错误代码：77' }, 200, 'success', '', ['余额不足']],
  ['a reason under its other name', { code: 1, msg: '余额不足' }, 200, 'success', '', ['余额不足']],
  ['which must be a text', { code: 1, msg: { text: 'x' } }, 200, 'success', '', ['请求超时，请稍候重试']],
  ['nor is it known from a server in trouble', { code: 500, msg: 'Read timed out' }, 500, 'both', '', ['请求超时，请稍候重试']],
  ['a message that is only a number', { code: 1, message: '错误代码：77' }, 200, 'success', '', ['请求超时，请稍候重试']],
  ['code 1 holds whatever the status', { code: 1, message: 'no' }, 500, 'both', 'failure', []],
  ['another status shows the message alone', { code: 0, message: '维护中' }, 500, 'both', '', ['维护中']],
  ['no answer', 'nothing', 200, 'both', '', ['请求超时，请稍候重试']],
  ['the words of a gateway', { message: 'upstream timed out' }, 504, 'both', '', ['请求超时，请稍候重试']],
  ['the page of a proxy', '<!doctype html><title>login</title>', 200, 'both', '', ['请求超时，请稍候重试']],
  ['an empty body', '', 200, 'both', '', ['请求超时，请稍候重试']],
  ['plain text', 'Service Unavailable', 200, 'both', '', ['请求超时，请稍候重试']],
  ['cut-off JSON', '{"code":0,"data":{"ORD', 200, 'both', '', ['请求超时，请稍候重试']],
  ['an empty record', {}, 200, 'both', '', ['请求超时，请稍候重试']],
  ['a record of nulls', { code: null, message: null }, 200, 'both', '', ['请求超时，请稍候重试']],
  ['a lone null', 'null', 200, 'both', '', ['请求超时，请稍候重试']],
  ['success: false is a refusal, even with code 0', { code: 0, success: false }, 200, 'both', 'failure', []],
  ['so is a code below 0', { code: -1 }, 200, 'both', 'failure', []],
  ['and one from 400 up', { code: '400', message: 'no' }, 200, 'success', '', ['no']],
] as const)('%s', async (_, body, status, callbacks, called, messages) => {
  const { heard, atOnce, said } = await outcome(body, status, callbacks)
  expect(heard.map(each => (each as string[])[0])).toEqual(called ? [called] : [])
  expect(atOnce).toEqual([])
  expect(said).toEqual(messages)
  expect(masks.size).toBe(0)
})

// A list has no code, so `Number(undefined)` gives NaN, which matches no refusal, and the success
// callback gets it.
test('bare answers are handed on: lists as they are, texts under data', async () => {
  expect((await outcome([{ a: 1 }])).heard).toEqual([['success', [{ a: 1 }]]])
  answer('http://x/sign')
  const heard = vi.fn()
  await transactionSynergy.getBuyerContractRealqz({}, heard)
  expect(heard).toHaveBeenCalledWith({ data: 'http://x/sign' })
})

test('null reaches no screen, at any depth; what is merely falsy does', async () => {
  const { heard } = await outcome({ code: 0, data: { menus: [null, { childrens: null, n: 0, s: '', b: false }], searchArgs: null } })
  // Strict equality matters here: `toEqual` would also accept `childrens: undefined`, where the
  // key has to be gone.
  expect(heard).toStrictEqual([['success', { code: 0, data: { menus: [{ n: 0, s: '', b: false }] } }]])
})

// In `[null, 700, null, 0]` the 700 marks a list of plain values, so its gaps become undefined and
// 700 stays at index 1. `keepNull` saves the null inside a record, but a null entry in a list of
// records is still removed. An expected undefined means that the success callback never ran.
test.each([
  ['a gap in a list of values keeps its place', {}, { prices: [null, 700, null, 0] }, { prices: [undefined, 700, undefined, 0] }],
  ['with keepGaps also in a list of records', { keepGaps: true }, { days: [null, { PRICE: 7 }] }, { days: [undefined, { PRICE: 7 }] }],
  ['keepNull keeps empty values', { keepNull: true }, { rows: [null, { SUM: null }] }, { rows: [{ SUM: null }] }],
  ['mayBeEmpty takes an empty body', { mayBeEmpty: true }, '', {}],
  ['or a word that says no more', { mayBeEmpty: true }, 'success\n', {}],
  ['or the same as JSON', { mayBeEmpty: true }, '"OK"', {}],
  ['or true', { mayBeEmpty: true }, 'true', {}],
  ['but no other word, which may be a refusal', { mayBeEmpty: true }, 'false', undefined],
  ['such as this', { mayBeEmpty: true }, '验证码错误', undefined],
  ['and an empty record', { mayBeEmpty: true }, {}, {}],
  ['but no page of a proxy', { mayBeEmpty: true }, '<html>', undefined],
  ['and no lost answer', { mayBeEmpty: true }, 'nothing', undefined],
])('%s', async (_, flags, body, expected) => {
  answer(body)
  let heard
  await client({ ask: post('comp/x.htm', flags) }).ask({}, got => (heard = got))
  expect(heard).toStrictEqual(expected)
})

test('an ended session says so and leads to one login screen, whoever noticed it', async () => {
  write('sessionID', 'a=u@1')
  answer({ code: 2 })
  // Each of the three announces the end and starts its own timer. The first timer opens the login
  // screen; the others find it on top and leave it.
  await Promise.all([1, 2, 3].map(() => bills.list({}, () => {})))
  expect(new Set(said)).toEqual(new Set(['登录已失效，请登录']))
  vi.advanceTimersByTime(1500)
  expect(pages.map(page => page.path)).toEqual([LOGIN])
  const [login] = pages
  await bills.list({}, () => {})
  vi.advanceTimersByTime(1500)
  expect(pages).toEqual([login])
})

// The number keeps the message from equalling the bare words, and the looser comparison needs a
// session. So this remains an ordinary refusal and reaches the failure callback.
test('without a session those words may tell of a login name, if a number follows', async () => {
  expect((await outcome({ code: 1, message: LOST_USER + '错误代码：77' })).heard).toHaveLength(1)
})

// Code 2 with status 200 is handled before the words are looked at, and without a success callback
// it ends there silently.
test('without a success callback an ended session leads nowhere', async () => {
  write('sessionID', 'a=u@1')
  expect((await outcome({ code: 2, message: LOST_USER }, 200, 'none')).page).not.toBe(LOGIN)
})

/**
 * The tests above use this only inside their callbacks, which run later. The tables below read it
 * at once, so it must stand before them. The trailing space belongs to the exact wording.
 */
const LOST_USER = '父对象不存在或为空：[user] '

test.each([{ code: 2 }, { code: 1, message: LOST_USER + '错误代码：77' }])('a late %j does not end the next session', async late => {
  write('sessionID', 'a=old@1')
  answer(late)
  const asking = bills.list({}, () => {})
  // The request took its session when it was called, so this change falls while it is on its way
  // and its answer belongs to the old one.
  write('sessionID', 'a=new@2')
  await asking
  vi.advanceTimersByTime(1600)
  expect(top.value!.path).not.toBe(LOGIN)
})

test('nor does one with an error status', async () => {
  write('sessionID', 'a=old@1')
  // With 401 the code 2 is not taken by itself; the session's end is recognised by the words
  // instead.
  answer({ code: 2, message: LOST_USER }, 401)
  const asking = bills.list({}, () => {})
  write('sessionID', 'a=new@2')
  await asking
  vi.advanceTimersByTime(1600)
  expect(top.value!.path).not.toBe(LOGIN)
})

test('who has logged in again stays, though a later answer had ended the last session too', async () => {
  write('sessionID', 'a=old@1')
  answer({ code: 2 })
  await bills.list({}, () => {})
  // The first refusal will open the login screen at 1500 ms, the second, sent at 1000 ms, at 2500
  // ms. The new session is written between the two, so the second timer finds another session than
  // the one that ended and does nothing.
  vi.advanceTimersByTime(1000)
  await bills.list({}, () => {})
  vi.advanceTimersByTime(500)
  expect(top.value!.path).toBe(LOGIN)
  write('sessionID', 'a=new@2')
  relaunch('/pages/index/indexAll')
  vi.advanceTimersByTime(1500)
  expect(top.value!.path).not.toBe(LOGIN)
})

// The last row lacks the space before the number; both sides are trimmed at the end, so it still
// matches.
test.each([
  [LOST_USER, 'success'],
  [LOST_USER, 'both'],
  [LOST_USER + '错误代码：QV-0007', 'both'],
  ['父对象不存在或为空：[user]错误代码：QV-0007', 'success'],
] as const)('the words of a lost user lead to the login screen: "%s", with %s callbacks', async (message, callbacks) => {
  write('sessionID', 'a=u@1')
  const { heard, atOnce, page } = await outcome({ code: 1, message }, 200, callbacks)
  expect([heard, atOnce, page]).toEqual([[], ['登录已失效，请登录'], LOGIN])
})

test('wire forms', async () => {
  answer({ code: 0 })
  await bills.list({ a: 'x&y', none: undefined, empty: '', list: [{ b: 1 }] })
  await bills.one({ CODE: 7 })
  await bills.quiet({ a: null })
  await bills.read({ userId: 'u', tokenId: 't&1' })
  await common.checkVerson({ APP_ID: '102', CLIENT_SYSTEM: 'android' })
  // In the order of the calls above, each of which was awaited.
  const [form, component, jsonCall, getCall, version] = asked
  const body = (each: typeof form) => Object.fromEntries(new URLSearchParams(each!.init.body as string))
  expect(form!.url).toBe(config.ROOT_PATH + 'qvpaas/comp/app/bill/list.htm')
  expect(body(form)).toEqual({ a: 'x&y', empty: '', list: '[{"b":1}]' })
  expect(component!.url).toBe(config.ROOT_PATH_MANAGE + 'qvpaas/jscomp/run.htm')
  // `page: null` sends the parameter empty; an undefined one would be missing here.
  expect(body(component)).toEqual({ PAGE_ID: '', compId: 'com.quorin.bill.one', params: '{"CODE":7}' })
  // JSON keeps the null that a form would leave out.
  expect(jsonCall!.init.body).toBe('{"a":null}')
  expect(getCall!.url).toMatch(/doSelectLogin\.htm\?userId=u&tokenId=t%261$/)
  expect(version!.url).toMatch(/qvpaas\/comp\/version\/getNewInfo\.htm\?APPID=102&CLIENT_SYSTEM=android$/)
})

test('which server is asked follows the login, read at each call', async () => {
  answer({ code: 0 })
  write('currentSystem', 'manage')
  await bills.either()
  await codes.numUnitList()
  await comps.company()
  await comps.queryCompanyJG()
  write('currentSystem', 'client')
  await bills.either()
  const roots = asked.map(({ url }) => (url.startsWith(config.ROOT_PATH_MANAGE) ? 'manage' : 'client'))
  expect(roots).toEqual(['manage', 'client', 'manage', 'client', 'client'])
  // The fourth call. Its path lacks the `qvpaas/` prefix, which `address` puts before names that
  // have neither a leading slash nor a full URL.
  expect(asked[3]!.url).toBe(config.ROOT_PATH + 'zod/base/basic/company/getCompanyDropdown.htm')
})

test('select lists: what is asked, and what comes of a thin answer', async () => {
  answer({ code: 0, data: { page: { result: [{ code: 1, name: '吨' }], totalCount: 41 } } })
  expect(await codes.numUnitList('吨', 2, {})).toEqual({ result: [{ code: 1, name: '吨' }], totalCount: 41 })
  expect(Object.fromEntries(new URLSearchParams(asked[0]!.init.body as string))).toEqual({
    systemId: 'SYS-617F-A742-F22D483F',
    compId: '数量单位',
    page: '2',
    code: '吨',
    pageSize: '20',
    codeType: '1',
    json: '{}',
  })
  // Without `data` the list function resolves with undefined instead of throwing.
  answer({ code: 0 })
  expect(await codes.numUnitList()).toBeUndefined()
  // `narrowed` returns a function, called here at once. Its record travels as `json` and its last
  // argument as the page size, which is otherwise 20.
  await narrowed(comps.company, { CODE: 'A' }, 10)()
  await narrowed(comps.company, null)()
  const sent = asked.slice(1).map(({ init }) => new URLSearchParams(init.body as string))
  expect(sent.map(form => `${form.get('json')} ${form.get('pageSize')}`)).toEqual(['{} 20', '{"CODE":"A"} 10', 'null 20'])
})

// Code 3 is a refusal, and without a failure callback it would only be shown. That both success
// callbacks run proves that these operations pass refusals on.
test('the operations whose refusals their screens read', async () => {
  answer({ code: 3, message: 'no' })
  const heard = vi.fn()
  await common.doMobileLogin({}, heard)
  await transactionSynergy.getBuyerProcAttributeList({}, heard)
  expect(heard).toHaveBeenCalledTimes(2)
})
