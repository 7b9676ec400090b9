// @vitest-environment jsdom
/** Whose the phone is, in whatever order its users, the server and the line do their part. */
import * as fc from 'fast-check'
import { expect, test, vi } from 'vitest'
import { watch } from 'vue'
import { back, HOME, open, relaunch, switchTab, top } from '@/navigation'
import { addRoutes, page } from '@/navigation/routes'
import { startPhone } from '@/phone'
import { remove } from '@/phone/store'
import { common } from '@/protocol/common'
import { lastUser } from '@/session'
import { enter } from '@/session/entrance'
import { isManage, sessionText, textFor, type System } from '@/session/text'
import { logOut } from '../personal/leaving'
import { arrive } from './arriving'

const [LOGIN, MINE, REGISTRATION] = ['/pages/index/login/login', '/pages/apps/my/index', '/pages/index/register/register'] as const
const tab = page(async () => ({}), { tab: true })
addRoutes({ [HOME]: tab, [MINE]: tab, [LOGIN]: page(async () => ({})), [REGISTRATION]: page(async () => ({})) })

/** What is on its way: a login names its user, a logout the session that it is to end. */
type Question = { userId: string | null; session?: string; answer: (reply?: object) => void }
/**
 * Open requests, oldest first: pop answers the latest and shift the oldest, which is how answers
 * overtake each other.
 */
let asked: Question[]
/** The shell writes its copies at once, the web view its store only now and then. */
const copies = new Map<string, string>()
/**
 * What the web view has really saved. A new start falls back to this, whatever localStorage held
 * last.
 */
let written: object

vi.stubGlobal('Capacitor', { isNativePlatform: () => true })
// Vitest moves this call above the imports, so copies and asked may be used only inside functions
// that run later.
vi.mock('@/shell', () => ({
  ...{ forbidFrames() {}, forgetDocuments() {}, keepCookie() {} },
  keep: (key: string, text: string) => copies.set(key, text),
  forget: (key: string) => copies.delete(key),
  kept: async () => [...copies],
  // The promise stays open until a step answers it. The cookie is kept because it tells which
  // session a logout is about.
  send: (_url: string, _method: string, { cookie }: Record<string, string>, body: string) =>
    new Promise<any>(answer => asked.push({ userId: new URLSearchParams(body).get('userId'), session: cookie, answer })),
}))
vi.mock('@/ui', () => ({ sure: async () => true }))

/** The phone belongs to whoever has tapped 登录 last, from the answer until that session ends. */
let last: Question | undefined
/**
 * The expected user, worked out by the test itself and compared with the app after every step.
 */
let owner: { userId: string; tokenId: string } | undefined
let logins = 0

// The login screen ends the session as it opens.
watch(top, now => now?.path === LOGIN && remove('COOKIE', 'user_menu', 'user_type', 'USER_INFO', 'sessionID'), { flush: 'sync' })

/**
 * Going to the login screen ends the session at once, through the watcher above, so nobody owns
 * the phone until the answer. The request must have been sent by the time doLogin returns, or
 * "last" would be an older one.
 */
function logIn(userId: string, system: System) {
  relaunch(LOGIN)
  owner = undefined
  common.doLogin({ userId }, ({ data }) => arrive(data.user, system))
  last = asked.at(-1)
}
/**
 * The expectation is settled before the app hears the answer. A login counts only if it is the
 * last one sent, and a logout only if its cookie ends with the owner's token: one sent under token
 * 1 leaves an owner with token 2 in place. Tokens are numbered as answers come, so no two logins
 * share one.
 */
function answer(question?: Question) {
  const user = question?.userId ? { userId: question.userId, tokenId: `${++logins}` } : undefined
  if (user && question === last) owner = user
  if (owner && question?.session?.endsWith('@' + owner.tokenId)) owner = undefined
  question?.answer({ status: 200, text: JSON.stringify({ code: 0, data: { user } }) })
}

/**
 * A step that doesn't fit the moment does nothing, such as an answer when none is awaited or a
 * logout without a user. So the steps can be played in any order, written or random.
 */
const steps: Record<string, () => unknown> = {
  'A logs in': () => logIn('A', 'client'),
  'B logs in': () => logIn('B', 'manage'),
  // Two never wait elsewhere at once: the app couldn't tell which of them holds the phone.
  'he looks elsewhere': () => asked.filter(each => each.userId).length > 1 || switchTab(top.value!.path === HOME ? MINE : HOME),
  'he logs out': () => void (lastUser() && (switchTab(MINE), logOut())),
  'an answer comes': () => answer(asked.pop()),
  'an old answer comes': () => answer(asked.shift()),
  'an old answer is lost': () => asked.shift()?.answer(),
  'the web view writes': () => (written = { ...localStorage }),
  'the app starts anew': async () => {
    // The start loses what the web view had not saved and all open requests. Afterwards the store
    // must again equal what it held before, which the shell's copies have to make up for.
    const before = { ...localStorage }
    localStorage.clear()
    Object.assign(localStorage, written)
    asked = []
    await startPhone()
    relaunch(HOME)
    expect({ ...localStorage }).toEqual(before)
  },
}

async function play(sequence: string[]) {
  localStorage.clear()
  copies.clear()
  written = {}
  owner = undefined
  // Each sequence begins with a start, which also creates the empty list of requests.
  for (const step of ['the app starts anew', ...sequence]) {
    await steps[step]!()
    // Lets the promises that the step has set off run to their end before the comparison.
    await new Promise(setImmediate)
    const session = owner ? textFor(owner, isManage() ? 'manage' : 'client') : ''
    expect([lastUser(), sessionText()]).toEqual([owner, session])
  }
}

// Each row is a sequence in words, split at the commas into names of steps.
test.each([
  ['a late login takes nothing from whoever is about to log in', 'A logs in, B logs in, an old answer comes'],
  ['nor from whoever has logged in', 'A logs in, B logs in, an answer comes, an old answer comes'],
  ['but lets in who only looks elsewhere', 'A logs in, he looks elsewhere, an answer comes'],
  ['a late logout ends its own session', 'A logs in, an answer comes, he logs out, he looks elsewhere, an answer comes'],
  ['but no other', 'A logs in, an answer comes, he logs out, B logs in, an answer comes, an old answer comes'],
  ['nor who still waits', 'A logs in, an answer comes, he logs out, B logs in, he looks elsewhere, an old answer comes, an answer comes'],
  [
    'nor does an old login, after that of the next user and his logout',
    'A logs in, B logs in, an answer comes, he logs out, an answer comes, he looks elsewhere, an old answer comes',
  ],
  ['a new start brings no ended session back', 'A logs in, an answer comes, the web view writes, B logs in, the app starts anew'],
  ['nor mixes two users', 'A logs in, an answer comes, B logs in, the web view writes, an answer comes, the app starts anew'],
])('%s', (_, sequence) => play(sequence.split(', ')))

test("at any time the phone is one user's", async () => {
  const sequences = fc.array(fc.constantFrom(...Object.keys(steps)), { size: 'max', maxLength: 20 })
  // The fixed seed gives the same 500 sequences on each run, so a failure can be repeated. The
  // zero below lifts the time limit.
  await fc.assert(fc.asyncProperty(sequences, play), { seed: 11, numRuns: 500 })
}, 0)

test('a logout ends a session that has been renewed meanwhile', async () => {
  await play(['A logs in', 'an answer comes', 'he logs out'])
  // The session is renewed while the logout is still under way with the old token, and its answer
  // must end the new one too.
  enter({ userId: 'A', tokenId: 'renewed' })
  answer(asked.pop())
  await new Promise(setImmediate)
  expect(sessionText()).toBe('')
})

test('nor does an old login from a registration that lay above the login screen of the next user', async () => {
  await play([])
  relaunch(LOGIN)
  // Unlike logIn, this asks from the page that is open, without going to a fresh login screen
  // first.
  const logInHere = (userId: string) => common.doLogin({ userId }, ({ data }) => arrive(data.user))
  open(REGISTRATION)
  logInHere('A')
  back()
  logInHere('B')
  // The latest request is answered first: here B's login, next his logout, and A's login last,
  // when nobody is logged in and it could slip through.
  answer(asked.pop())
  await new Promise(setImmediate)
  expect(lastUser()?.userId).toBe('B')
  await steps['he logs out']!()
  await new Promise(setImmediate)
  answer(asked.pop())
  await new Promise(setImmediate)
  switchTab(HOME)
  answer(asked.pop())
  await new Promise(setImmediate)
  expect(sessionText()).toBe('')
})

test('a phone whose shell has no copies keeps what the web view holds', async () => {
  await play(['A logs in', 'an answer comes', 'the web view writes'])
  // Without copies the start has only the saved store to go by. The check is inside the step,
  // which compares the store before and after.
  copies.clear()
  await steps['the app starts anew']!()
})
