/** A funder signs what it passes, a guarantor doesn't. Which of them the user is, a setting of the server tells. */
import { reactive } from 'vue'
import { isNull } from '@/checks'
import { common } from '@/protocol/common'
import { user } from '@/session'
import type { Check, Row, Of } from '@/ui'
import { askFunderAudit, auditQuestion, passes, type Decision } from './decisions'

interface SignedAudit extends Pick<Decision, 'send'>, Partial<Omit<Decision, 'send'>> {
  /** Takes the place of `send` when a funder passes. */
  sign: Of
  /** The confirmation question before `sign`; none is asked if this is omitted. */
  signingQuestion?: Of<string>
}

/** `ALIAS_NAME` may list further settings to fetch in the same request. */
export function useFunderRole(ALIAS_NAME = 'funderRoleId') {
  const role = reactive({ known: false, isFunder: false, settings: {} as Row })

  const ask = () =>
    common.getClientBasicSetting({ ALIAS_NAME }, ({ data }) => {
      if (!data?.data) return
      const id = data.data.funderRoleId
      const known = !isNull(id)
      const held = String(user().member?.ROLSE_ID ?? '').split(',')
      Object.assign(role, { known, isFunder: known && held.includes(String(id)), settings: data.data })
    })
  ask()

  /** Without the setting a funder would pass a bill unsigned. */
  const roleKnown: Check = form => {
    if (role.known || !passes(form)) return
    ask()
    return '正在获取审核角色，请稍后再试'
  }

  const signs = (form: Row) => role.isFunder && passes(form)
  const askSignedAudit = ({ checks = [], sign, signingQuestion, send, ...decision }: SignedAudit) =>
    askFunderAudit({
      checks: [roleKnown, ...checks],
      question: form => (signs(form) ? signingQuestion?.(form) : auditQuestion(form)),
      button: form => (signs(form) ? '签章并提交' : '提交'),
      send: (form, saved) => (signs(form) ? sign(form) : send(form, saved)),
      ...decision,
    })

  return { role, signs, askSignedAudit }
}
