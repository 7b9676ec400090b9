/** The logged-in user, as returned by the login, and their permissions. */
import { listOf } from '@/format/row'
import { stillHere } from '@/navigation'
import { read } from '@/phone/store'
import { say } from '@/phone/messages'
import { atStart } from '@/protocol/start'
import { toLogin, type Row } from '@/protocol/request'
import { sessionText } from './text'

export interface Leaf extends Row {
  mkId?: string
  mkName?: string
  modelId?: string
  pageId?: string
  /** JSON text with url, icon, desc and name. */
  url?: string
  bntAuths?: string[]
}
export interface Menu extends Row {
  modelId?: string
  modelName?: string
  childrens?: Menu[]
  menus?: Leaf[]
}
export interface User extends Row {
  userId?: string
  tokenId?: string
  userName?: string
  memberCode?: string
  memberName?: string
  userType?: string | number
  member?: Row
  exts?: Row
  menus?: Menu[]
}

/** The user's record, or one without fields when nobody is logged in. */
export const user = (): User => read('bidding_user') ?? {}

/** Whom a page shows until the server has said who is logged in. The record outlasts its session, and then it is nobody's. */
export const lastUser = (): User | undefined => (sessionText() && user().userId ? user() : undefined)

/**
 * What the user may do on the page with this menu id: `const may = rights('MK-…')`, then `may('audit')`.
 * The first matching leaf with any permissions decides; the leaves of child menus are searched before their parent's.
 */
export function rights(menuId: string): (code: string) => boolean {
  for (const top of listOf(user().menus))
    for (const model of listOf(top.childrens))
      for (const leaf of [...listOf(model.childrens), model].flatMap(group => listOf(group.menus)))
        if (leaf.mkId === menuId && leaf.bntAuths?.length) return code => leaf.bntAuths.includes(code)
  return () => false
}

/** Asks the server who is logged in. Without a user it says "请登录", leads to the login screen and gives nothing. */
export async function requireUser(): Promise<User | undefined> {
  const isHere = stillHere()
  let known: User | undefined
  let answered = false
  await atStart.getUser({}, ({ data }) => {
    answered = true
    known = data?.user ?? undefined
  })
  // Doesn't redirect a user who has left the page in the meantime.
  if (known || !answered || !isHere()) return known
  say('请登录')
  setTimeout(() => isHere() && toLogin(), 1500)
}
