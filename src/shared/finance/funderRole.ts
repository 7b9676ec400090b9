/** A funder signs what it passes, a guarantor doesn't. Which of them the user is, a setting of the server tells. */
import { reactive } from 'vue'
import { common } from '@/protocol/common'
import { user } from '@/session'
import type { Check, Row } from '@/ui'
import { passes } from './decisions'

/** Further settings may be asked for along with it. */
export function useFunderRole(ALIAS_NAME = 'funderRoleId') {
  const role = reactive({ known: false, isFunder: false, settings: {} as Row })

  const ask = () =>
    common.getClientBasicSetting({ ALIAS_NAME }, ({ data }) => {
      if (!data?.data) return
      const id = String(data.data.funderRoleId ?? '')
      const held = String(user().member?.ROLSE_ID ?? '').split(',')
      Object.assign(role, { known: true, isFunder: !!id && held.includes(id), settings: data.data })
    })
  ask()

  /** Belongs among an audit's checks: without the setting a funder would pass a bill unsigned. */
  const roleKnown: Check = form => {
    if (role.known || !passes(form)) return
    ask()
    return '正在获取审核角色，请稍后再试'
  }
  return { role, roleKnown }
}
