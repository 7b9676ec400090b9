/** Logging in without the user, by the token that the phone has kept. Loaded only where IS_AUTO_LOGIN or IS_MUST_LOGIN is set. */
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

/** Whether the server took the kept token; the session that it gave is the app's from then on. Who asks meanwhile shares the answer. */
const doAuthLogin = () => (login ??= logInByToken().finally(() => (login = undefined)))

async function logInByToken() {
  const { userId, tokenId } = user()
  if (!userId || !tokenId) return false
  let who: User | undefined
  // Without the session that has ended, or its end would ask for this very login again.
  await common.getLoginAtuo({ userId, tokenId: getMd5(tokenId) }, ({ data }) => (who = data?.user), Boolean, '')
  // Whoever has logged out meanwhile stays out.
  if (!who?.userId || !who.tokenId || user().tokenId !== tokenId) return false
  const from = sessionText()
  enter(who, isManage() ? 'manage' : 'client')
  renewed = { from, to: sessionText() }
  return true
}

let waiting: ((loggedIn: boolean) => void)[] = []
let timer: ReturnType<typeof setTimeout> | undefined
let underWay = false

/** All requests that find the session ended within 300 ms of each other share one login, and hear in their order whether it worked. */
export function doReLogin(ended: string) {
  // An answer that comes after the login is asked for again as well, but never in the name of whoever has logged in since.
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

/** At start the kept user is logged in anew. Where that fails, visitors may look around unless all must log in. */
export async function startup() {
  if (!(await doAuthLogin()) && config.IS_MUST_LOGIN) toLogin()
}
