/** The approval of a bill in finance management: a clerk submits or rejects it, an approver decides on the approval page. */
import { open, type PagePath } from '@/navigation'
import { common } from '@/protocol/common'
import { afterSuccess, type Action, type Of, type Row } from '@/ui'
import { askRejection } from './decisions'

export interface Workflow {
  /** The field that numbers the bills. */
  code: string
  may(right: string): boolean
  /** Whether a bill waits to be submitted or rejected, waits for approval, or has an approval history to view. */
  waiting: Of
  approving: Of
  traced: Of
  /** Runs after each save. */
  refresh(): unknown
  approvalPage?: PagePath
}

export type Rejection = (row: Row, remark: string, saved: () => void) => unknown

/** A card's buttons, in their usual order. */
export function workflow({ code, may, waiting, approving, traced, refresh, approvalPage }: Workflow) {
  const after = afterSuccess(refresh, 600)
  const bill = (row: Row) => ({ BILLCODE: row[code], BILLTYPE_CODE: row.BILLTYPE_CODE })
  const approval = (viewMode: 0 | 1) => (row: Row) =>
    open(approvalPage ?? '/pages/apps/regulator/contract/supervise/audit', {
      CONTRACT_SYSTEM_CODE: row[code],
      billType: row.BILLTYPE_CODE,
      viewMode,
    })

  const submit: Action = {
    text: '提交审核',
    when: row => may('submit') && waiting(row),
    question: '是否确认提交？',
    run: row => common.workflowSubmit(bill(row), after),
  }
  const reject = (send: Rejection): Action => ({
    text: '驳回',
    when: row => may('reject') && waiting(row),
    run: row => askRejection({ send: ({ REMARK }, saved) => send(row, REMARK, saved), after }),
  })
  const withdraw: Action = {
    text: '取消提交',
    when: row => may('cancel') && approving(row),
    question: '是否确认撤回？',
    run: row => common.workflowSubmitCancel(bill(row), after),
    main: false,
  }
  const approve: Action = { text: '审核', when: row => may('audit') && approving(row), run: approval(0) }
  const trace: Action = { text: '审核流程', when: traced, run: approval(1), main: false }
  return { submit, reject, withdraw, approve, trace }
}
