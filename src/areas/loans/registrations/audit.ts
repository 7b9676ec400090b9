/** The funder's and the guarantor's audit of a registered repayment. A funder signs what it passes. */
import { fieldsOf } from '@/format'
import { explainAtOnce, type Answer } from '@/protocol/request'
import {
  askAudit,
  passes,
  remarkField,
  supply,
  toSigning,
  useFunderRole,
  verdictChecks,
  verdictField,
  verdictWord,
  versionOf,
} from '@/shared/finance'
import { afterSuccess, onCodeZero, type Row } from '@/ui'

const LIST = '/pages/apps/supply/financing/repaymentregistration/indexZj'

export function useAudit() {
  const { role, roleKnown } = useFunderRole()
  const signs = (form: Row) => role.isFunder && passes(form)
  /** A signing that was begun and left is named with the verdict that follows it. */
  let begun: Row = {}

  function sign(registration: Row, verdict: Row) {
    const signing = toSigning('/pages/apps/supply/financing/repaymentregistration/signZj', {
      ask: '是否确认审核通过',
      save: (ids, saved) => supply.registerAuditSave({ ...verdict, ...ids }, onCodeZero(saved)),
      list: LIST,
      pause: 1000,
    })
    function begin(answer: Answer) {
      begun = fieldsOf(answer.data?.data?.signData, ['contractId', 'documentId', 'mobile'])
      signing(answer)
    }
    return supply.auditLockSignCreate(fieldsOf(registration, ['PROJECT_CODE', 'STOCK_RECEIPT_CODE']), onCodeZero(begin), explainAtOnce)
  }

  return (registration: Row) =>
    askAudit({
      fields: [verdictField(), remarkField('审核说明', { hint: '请输入审核说明', max: undefined })],
      checks: [...verdictChecks('请输入审核说明'), roleKnown],
      ask: form => (signs(form) ? undefined : '是否确认审核' + verdictWord(form)),
      button: form => (signs(form) ? '签章并提交' : '提交'),
      when: form => form.STATUS,
      no: '取消',
      send(form, saved) {
        const verdict = { ...versionOf(registration), STATUS: form.STATUS, AUDIT_REMARK: form.REMARK }
        return signs(form) ? sign(registration, verdict) : supply.registerAuditSave({ ...verdict, ...begun }, saved)
      },
      after: afterSuccess(LIST, 600),
    })
}
