/** Who places the order: the user who is logged in, or the one whose session a link has brought. */
import { is } from '@/checks'
import { stillHere } from '@/navigation'
import { write } from '@/phone/store'
import { requireUser, user, type User } from '@/session'
import { enter } from '@/session/entrance'
import { isManage, textFor } from '@/session/text'
import { sure } from '@/ui'
import { port } from './api'
import type { Link } from './link'

/** The session text is a cookie: a blank or a semicolon in it would begin another. */
const fitsCookie = (text: string) => /^[^\s;,"\\]+$/.test(text)

async function confirmed(session: { userId: string; tokenId: string }) {
  let linked: User | undefined
  if (fitsCookie(session.userId + session.tokenId))
    await port.getLinkedUser({}, ({ data }) => (linked = data?.user), undefined, textFor(session, 'client'))
  // The platform need not repeat the id of the user who is logged in.
  return linked && is(linked.userId ?? session.userId, session.userId) ? { ...linked, ...session } : undefined
}

export async function findCustomer({ userId, tokenId }: Link): Promise<User | undefined> {
  if (!userId || !tokenId) return requireUser()
  const isHere = stillHere()
  const linked = await confirmed({ userId, tokenId })
  if (!isHere()) return
  // The login screen ends the stored session, so only those who have none are sent there.
  if (!linked) return requireUser()

  // Anybody can send a link with a valid session of their own: orders would then land in a stranger's account.
  const replacesAnother = user().userId && (isManage() || !is(user().userId, userId))
  const question = `此链接属于另一个账号：${linked.userName ?? userId}（${linked.memberName ?? ''}）。是否切换到该账号？`
  if (replacesAnother && !(await sure(question, { ok: '切换账号', no: '不切换' }))) return requireUser()
  write('currentSystem', 'client')
  enter(linked)
  return linked
}
