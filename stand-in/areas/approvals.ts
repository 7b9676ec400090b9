/**
 * Submitting and withdrawing, shared by all bills that need approval. A kind opts in with a `type` and the steps "submit",
 * "withdraw", "pass" and "reject"; the last two are taken on the approval page.
 */
import type { Area, Operation } from '../operations'
import { kinds, refuse } from '../records'

const workflowStep =
  (does: string): Operation =>
  ({ BILLCODE, BILLTYPE_CODE }, me) => {
    const kind = kinds.find(kind => kind.is.type === BILLTYPE_CODE) ?? refuse(`没有单据类型${BILLTYPE_CODE}`)
    kind.do(does, kind.one({ BILLCODE }, me), me)
  }

export const approvals: Area = {
  'com.quorin.scf.manage.mobile.common.workflow.submit': workflowStep('submit'),
  'com.quorin.scf.manage.mobile.common.workflow.submitCancel': workflowStep('withdraw'),
}
