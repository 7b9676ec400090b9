/** What the user's company may do in the trade: buy, or supply. */
import { user } from '.'

export type Role = 'KH' | 'GYS'
export const refusals: Record<Role, string> = {
  KH: '请联系管理员开通【采购商】角色',
  GYS: '请联系管理员开通【供应商】角色',
}

export const roles = (): string[] =>
  String(user().exts?.company?.COMPANY_ASSESS_TYPE || '')
    .split(',')
    .filter(Boolean)

/** Whether the company has the role; undefined if the user's record came without company data. */
export function standing(role: Role): boolean | undefined {
  const held = roles()
  if (held.length) return held.includes(role)
  return user().userId && !user().exts ? undefined : false
}
