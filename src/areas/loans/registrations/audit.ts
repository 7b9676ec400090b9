/** The funder's and the guarantor's audit of a registered repayment. A funder signs what it passes. */
import { fieldsOf } from '@/format'
import { explainAtOnce, type Answer } from '@/protocol/request'
import { idsOf, supply, toSigning, useFunderRole, versionOf, type SigningIds } from '@/shared/finance'
import { afterSuccess, onCodeZero, type Row } from '@/ui'

const LIST = '/pages/apps/supply/financing/repaymentregistration/indexZj'

/**
 * The form's REMARK is saved as AUDIT_REMARK, so it can't be mistaken for the registration's own
 * remark.
 */
const verdictOn = (registration: Row, { STATUS, REMARK }: Row) => ({ ...versionOf(registration), STATUS, AUDIT_REMARK: REMARK })

export function useAudit() {
  const { askSignedAudit } = useFunderRole()
  /** The ids of an abandoned signing: they are sent with the next verdict. */
  let begun: SigningIds = {}

  function sign(registration: Row, verdict: Row) {
    const signing = toSigning('/pages/apps/supply/financing/repaymentregistration/signZj', {
      question: '是否确认审核通过',
      // The verdict is saved from here, together with the ids of the signing, and not when the
      // signing is created.
      save: (ids, saved) => supply.registerAuditSave({ ...verdict, ...ids }, onCodeZero(saved)),
      list: LIST,
      pause: 1000,
    })
    function begin(answer: Answer) {
      // The ids are kept before the signing starts, so they are at hand for `send` even if the
      // signing is never finished.
      begun = idsOf(answer.data?.data?.signData)
      signing(answer)
    }
    return supply.auditLockSignCreate(fieldsOf(registration, ['PROJECT_CODE', 'STOCK_RECEIPT_CODE']), onCodeZero(begin), explainAtOnce)
  }

  return (registration: Row) => {
    // A shallow copy holds the registration as it was when the audit was opened. If the row's
    // fields are reassigned later, the verdict still carries the version that was judged.
    const seen = { ...registration }
    return askSignedAudit({
      when: form => form.STATUS,
      sign: form => sign(seen, verdictOn(seen, form)),
      send: (form, saved) => supply.registerAuditSave({ ...verdictOn(seen, form), ...begun }, saved),
      after: afterSuccess(LIST, 600),
    })
  }
}
