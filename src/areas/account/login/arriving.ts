/** What follows every login. */
import { HOME, relaunch, top, type PagePath } from '@/navigation'
import { isLate, origin } from '@/navigation/origin'
import { say } from '@/phone/messages'
import { write } from '@/phone/store'
import type { User } from '@/session'
import { enter } from '@/session/entrance'
import { sessionText, type System } from '@/session/text'

/** The first page of the latest user. Logins that were sent from older pages no longer count. */
let latest = 0

/** Only a password login can enter the management system; any other login is a member's, whichever system was chosen before. */
export function arrive(user: User | undefined, system: System = 'client', next: PagePath = HOME) {
  // The screen that asked had no session. One by now, or since then, or the login screen again, is another user's.
  const isOld = (origin().page?.id ?? 0) < latest
  if (isLate() && (sessionText() || isOld || top.value?.path === '/pages/index/login/login')) return
  if (!user?.userId || !user.tokenId) return say('登录失败，请稍候重试')
  write('currentSystem', system)
  enter(user, system)
  relaunch(next)
  latest = top.value?.id ?? 0
}
