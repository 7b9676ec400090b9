/** Automatic login with the stored token. Loaded only if IS_AUTO_LOGIN or IS_MUST_LOGIN is set. */
import { config } from '@/config'
import { getMd5 } from '@/format/digests'
import { shell } from '@/phone'
import { common } from '@/protocol/common'
import { toLogin } from '@/protocol/request'
import { user, type User } from '.'
import { enter } from './entrance'
import { toAuth } from './oauth'
import { isManage, sessionText } from './text'

/** The session that the last automatic login has replaced, and the one that it gave. */
let renewed: { from: string; to: string } | undefined
let login: Promise<boolean> | undefined

/** Resolves with whether the server accepted the stored token, and switches to the new session. Concurrent calls share one request. */
const doAuthLogin = () => (login ??= logInByToken().finally(() => (login = undefined)))

async function logInByToken() {
  const { userId, tokenId } = user()
  if (!userId || !tokenId) return false
  let who: User | undefined
  // Sent without the expired session, whose refusal would trigger this same login again.
  await common.getLoginAtuo({ userId, tokenId: getMd5(tokenId) }, ({ data }) => (who = data?.user), Boolean, '')
  // A user who has logged out in the meantime stays logged out.
  if (!who?.userId || !who.tokenId || user().tokenId !== tokenId) return false
  const from = sessionText()
  enter(who, isManage() ? 'manage' : 'client', true)
  renewed = { from, to: sessionText() }
  return true
}

let waiting: ((loggedIn: boolean) => void)[] = []
let timer: ReturnType<typeof setTimeout> | undefined
let underWay = false

/** Requests that find the session expired within 300 ms of each other share one login, and get its result in order. */
export function doReLogin(ended: string) {
  // A request whose answer arrives after the automatic login is retried too, but never under any other session.
  if (ended !== sessionText()) return ended === renewed?.from && sessionText() === renewed.to
  clearTimeout(timer)
  if (!underWay) timer = setTimeout(logInAgain, 300)
  return new Promise<boolean>(resolve => waiting.push(resolve))
}

async function logInAgain() {
  underWay = true
  const loggedIn = await doAuthLogin()
  underWay = false
  if (!loggedIn) !user().userId && !shell && location.href.includes('/pages/apps/unaudit/detail') ? toAuth() : toLogin()
  for (const tell of waiting) tell(loggedIn)
  waiting = []
}

/** At startup, logs the stored user in again. If that fails, the user continues as a visitor unless IS_MUST_LOGIN is set. */
export async function startup() {
  if (!(await doAuthLogin()) && config.IS_MUST_LOGIN) toLogin()
}
