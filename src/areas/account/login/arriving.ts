/** What follows every login. */
import { HOME, relaunch, top, type PagePath } from '@/navigation'
import { isLate } from '@/navigation/origin'
import { say } from '@/phone/messages'
import { write } from '@/phone/store'
import type { User } from '@/session'
import { enter } from '@/session/entrance'
import { sessionText, type System } from '@/session/text'

/** Only a password login can enter the management system; any other login is a member's, whichever system was chosen before. */
export function arrive(user: User | undefined, system: System = 'client', next: PagePath = HOME) {
  // The screen that asked had no session. One by now, or the login screen again, is another user's.
  if (isLate() && (sessionText() || top.value?.path === '/pages/index/login/login')) return
  if (!user?.userId || !user.tokenId) return say('登录失败，请稍候重试')
  write('currentSystem', system)
  enter(user, system)
  relaunch(next)
}
