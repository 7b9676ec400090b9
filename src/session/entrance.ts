/** Starts and ends a session. Every kind of login and logout goes through here. */
import { listOf } from '@/format/row'
import { isLate } from '@/navigation/origin'
import { shell } from '@/phone'
import { say } from '@/phone/messages'
import { remove, write } from '@/phone/store'
import { forgetOutcomes } from '@/protocol/outcomes'
import type { Row } from '@/protocol/request'
import { user, type Leaf, type Menu, type User } from '.'
import { keepText, sessionText, textFor, type System } from './text'

/** How often somebody has logged in. */
let logins = 0

export function enter(who: User, system: System = 'client', isRenewal = false) {
  if (!isRenewal) logins++
  if (user().userId !== who.userId) {
    remove('vexa_menu', 'workbenchesActiveModelId')
    shell?.forgetDocuments()
    forgetOutcomes()
  }
  keepText(textFor(who as { userId: string; tokenId: string }, system))
  write('bidding_user', who)
  write('USER_INFO', { ...who, menuList: parseUserMenuList([], who.menus), menus: parseUserMenus(who.menus) })
  setMenuList(who.menus)
  write('selectedIndex', 0)
}

/** Removes the user's session, menus and documents. The last login name and the password saved for the login screen stay. */
export function leave() {
  shell?.forgetDocuments()
  remove(
    'COOKIE',
    'user_menu',
    'user_type',
    'USER_INFO',
    'sessionID',
    'bidding_user',
    'GUIDE_LAUNCH',
    'vexa_menu',
    'workbenchesActiveModelId',
  )
}

/** Before a logout is sent. When its answer comes late, the function tells whether somebody else has logged in, or is about to. */
export function watchSession() {
  const before = logins
  return () => isLate() && (logins !== before || !sessionText())
}

const MODEL_IDS = 'MD-5EB1-D1B8-9008451C'

/** Collects the menu leaves that belong to MODEL_IDS, as shortcuts. */
export function parseUserMenuList(shortcuts: Row[] = [], menus?: Menu[]): Row[] {
  for (const { menus: leaves, childrens } of listOf(menus)) {
    for (const { mkName, modelId, url } of listOf(leaves)) {
      if (!modelId || !MODEL_IDS.includes(modelId)) continue
      try {
        const target = JSON.parse(url)
        shortcuts.push({ mkName: target.name || mkName, url: target.url, icon: target.icon, desc: target.desc })
      } catch {
        say(`[${mkName}]地址配置错误:${url ?? ''}`)
      }
    }
    parseUserMenuList(shortcuts, childrens)
  }
  return shortcuts
}

/** The direct leaves of the top-level menus, by index; a later menu's leaf overwrites an earlier one at the same index. */
export function parseUserMenus(menus?: Menu[]): Record<number, Leaf> {
  const places: Record<number, Leaf> = {}
  for (const { menus: leaves } of listOf(menus)) Object.assign(places, listOf(leaves))
  return places
}

function setMenuList(menus?: Menu[]) {
  for (const top of listOf(menus))
    for (const model of top.modelId === 'SYS-BF7A-C7A9-B46C4F41' ? listOf(top.childrens) : [])
      if (model.modelId === 'MD-6DB3-F9D4-CE6446EE' && model.childrens)
        write('user_menu', JSON.stringify(listOf(model.childrens).filter(group => group.modelId !== 'MD-236C-BDDB-AADC48FD')))
}
