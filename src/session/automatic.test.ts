// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest'
import { config } from '@/config'
import { getMd5 } from '@/format/digests'
import { relaunch, top } from '@/navigation'
import { actFor } from '@/navigation/origin'
import { addRoutes, page } from '@/navigation/routes'
import { client, post } from '@/protocol/client'
import { startup } from './automatic'
import { enter } from './entrance'
import { authAddress } from './oauth'
import { sessionText } from './text'

/**
 * Hoisted because vi.mock moves above the other statements, and its factory needs this array.
 */
const said = vi.hoisted(() => [] as string[])
vi.mock('@/phone/messages', async original => ({ ...(await original<object>()), say: (text: string) => said.push(text) }))

const [HOME, LOGIN] = ['/pages/index/indexAll', '/pages/index/login/login'] as const
addRoutes({ [HOME]: page(async () => ({}), { tab: true }), [LOGIN]: page(async () => ({})) })
const { list } = client({ list: post('list.htm') })

/**
 * Every request in order: the body for list.htm, "login" for anything else.
 */
let asked: string[]
/** A server for which the old session has ended, and the new one too where `lasts` is false. */
function server({ takesToken = true, lasts = true }) {
  vi.stubGlobal('fetch', async (url: string, { body }: RequestInit) => {
    if (url.endsWith('list.htm')) {
      asked.push(String(body))
      return Response.json({ code: lasts && sessionText().endsWith('@new') ? 0 : 2 })
    }
    asked.push('login')
    // The login sends the digest of the stored token, never the token itself, so the server
    // compares digests.
    const known = takesToken && JSON.parse(new URLSearchParams(String(body)).get('params')!).tokenId === getMd5('old')
    return Response.json(known ? { code: 0, data: { user: { userId: 'u', tokenId: 'new' } } } : { code: 1 })
  })
}

beforeEach(() => {
  localStorage.clear()
  asked = []
  said.length = 0
  Object.assign(config, { IS_AUTO_LOGIN: true, IS_MUST_LOGIN: false })
  // Each test starts with the stored session u@old, which this server refuses.
  enter({ userId: 'u', tokenId: 'old' })
  actFor(undefined)
  relaunch(HOME)
})

// Each row gives the server's behaviour, the expected requests, the calls answered and the final
// page. With a working token, three refusals within 300 ms lead to one login, then each request is
// repeated once in its original order.
test.each([
  ['one login serves all that found the session ended', {}, ['n=1', 'n=2', 'n=3', 'login', 'n=1', 'n=2', 'n=3'], [1, 2, 3], HOME],
  ['a refused token drops them', { takesToken: false }, ['n=1', 'n=2', 'n=3', 'login'], [], LOGIN],
  [
    'a new session that ends at once is not renewed for ever',
    { lasts: false },
    ['n=1', 'n=2', 'n=3', 'login', 'n=1', 'n=2', 'n=3'],
    [],
    LOGIN,
  ],
])('%s', async (_, how, requests, answered, end) => {
  server(how)
  const heard: number[] = []
  await Promise.all([1, 2, 3].map(n => list({ n }, () => heard.push(n))))
  await vi.waitFor(() => expect(top.value!.path).toBe(end), 2000)
  expect([asked, heard]).toEqual([requests, answered])
})

// Here the session changes while the request is under way. After startup, the ended session and
// the current one match the recorded renewal, so the request is repeated. User v's session doesn't
// match it, so nothing is sent again under v's name.
test.each([
  ['after the automatic login is asked for again', startup, 1],
  ["after another user's login is dropped", () => enter({ userId: 'v', tokenId: 'new' }), 0],
])('what hears of the end only %s', async (_, logIn, times) => {
  server({})
  const answering = fetch
  vi.stubGlobal('fetch', async () => {
    // Puts the ordinary server back first, so that the login and the repeated request reach it;
    // only the first request gets this late refusal.
    vi.stubGlobal('fetch', answering)
    await logIn()
    return Response.json({ code: 2 })
  })
  const heard = vi.fn()
  await list({}, heard)
  expect([heard.mock.calls.length, top.value!.path]).toEqual([times, HOME])
})

// Every login succeeds with a different token, new1, new2 and so on, yet list.htm refuses them
// all. The page must still end at the login screen within 4 seconds.
test('a page that keeps asking does not renew a useless session for ever', async () => {
  let logins = 0
  vi.stubGlobal('fetch', async (url: string) =>
    Response.json(url.endsWith('list.htm') ? { code: 2 } : { code: 0, data: { user: { userId: 'u', tokenId: `new${++logins}` } } }),
  )
  const polls = setInterval(() => list({}, () => {}), 500)
  await vi.waitFor(() => expect(top.value!.path).toBe(LOGIN), 4000).finally(() => clearInterval(polls))
})

test('two logins at once are one', async () => {
  server({})
  // With a login required, a failure of either call would lead to LOGIN.
  config.IS_MUST_LOGIN = true
  await Promise.all([startup(), startup()])
  expect([asked, top.value!.path]).toEqual([['login'], HOME])
})

test.each([
  [true, true, HOME],
  [false, false, HOME],
  [false, true, LOGIN],
])('at start: token taken %s, login a must %s', async (takesToken, IS_MUST_LOGIN, end) => {
  server({ takesToken })
  config.IS_MUST_LOGIN = IS_MUST_LOGIN
  await startup()
  expect(top.value!.path).toBe(end)
})

test('the entry of a messenger leads back once', () => {
  // The messenger's word must stand after position 0 of the user agent to be found.
  vi.stubGlobal('navigator', { userAgent: 'Mozilla/5.0 MicroMessenger/8' })
  expect(authAddress('https://a.cn/#/p?x=1')).toBe('https://a.cn/api/wechat/oauth.htm?oauthRedirectUrl=%2F%23%2Fp%3Fx%3D1%26_retry_%3D1')
  expect(authAddress('https://a.cn/#/p?x=1&_retry_=1')).toBeUndefined()
})

test('a shortcut with a bad address is told and left out', () => {
  // The text "{x" isn't JSON, so parsing throws and the leaf is reported by name instead of
  // becoming a shortcut.
  enter({ userId: 'u', tokenId: 't', menus: [{ menus: [{ mkName: '订单', modelId: 'MD-5EB1-D1B8-9008451C', url: '{x' }] }] })
  expect(said).toEqual(['[订单]地址配置错误:{x'])
})
