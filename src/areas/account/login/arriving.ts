/** What follows every login. */
import { HOME, relaunch, type PagePath } from '@/navigation'
import { say } from '@/phone/messages'
import { write } from '@/phone/store'
import type { User } from '@/session'
import { enter } from '@/session/entrance'
import type { System } from '@/session/text'

/** Only a password login can enter the management system; any other login is a member's, whichever system was chosen before. */
export function arrive(user: User | undefined, system: System = 'client', next: PagePath = HOME) {
  if (!user?.userId || !user.tokenId) return say('登录失败，请稍候重试')
  write('currentSystem', system)
  enter(user, system)
  relaunch(next)
}
