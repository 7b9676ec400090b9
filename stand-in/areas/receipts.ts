/**
 * Warehouse receipts and the financings on them, as their keeper audits them: the clerk submits or rejects, the approver passes or
 * rejects on the approval page.
 */
import { list, step, waiting, type Area } from '../operations'
import type { User } from '../people'
import { kind, type Kind, type Meaning, type Row } from '../records'
import { soon } from '../seeds'
import { backlog } from './home'

/** From one state to the next, by way of an approval. */
const audited = (open: number, approving: number, passed: number, rejected: number): Meaning['steps'] => [
  [open, 'submit', 'keeper clerk', approving],
  [approving, 'withdraw', 'keeper clerk', open],
  [approving, 'pass', 'keeper approver', passed],
  [open, 'reject', 'keeper clerk', rejected],
  [approving, 'reject', 'keeper approver', rejected],
]

const GOODS = 'PARTSNAME_NAME GOODS_COUNT GOODS_WEIGHT PARTSNAME_NUMUNIT PARTSNAME_WEIGHTUNIT'
/**
 * Both kinds below spread this object, so applications and receipts share fields. The name is
 * derived from the row's own warehouse and part, and `shown` repeats the four quantity columns
 * inside AMOUNT_INFO when a row is shown.
 */
const receipts: Meaning = {
  fields: `NAME WAREHOUSE_NAME DATE_START DATE_END FINANCE_STATUS CREATE_DATE ${GOODS}`,
  more: (_, { PARTSNAME_NAME, WAREHOUSE_NAME }) => ({ NAME: `${WAREHOUSE_NAME}${PARTSNAME_NAME}仓单` }),
  shown: ({ GOODS_COUNT, GOODS_WEIGHT, PARTSNAME_NUMUNIT, PARTSNAME_WEIGHTUNIT }) => ({
    AMOUNT_INFO: { GOODS_COUNT, GOODS_WEIGHT, PARTSNAME_NUMUNIT, PARTSNAME_WEIGHTUNIT },
  }),
}

/**
 * `audited` takes the passed state before the rejected one, so 15 stands before 10 although the
 * codes run the other way.
 */
const application = kind('仓单申请', 'CODE', 'borrower keeper', {
  ...receipts,
  type: 'BT3001',
  mark: 'CDSQ',
  states: '5:待审核 8:审批中 10:已驳回 15:已通过',
  dictionary: 'finance/仓单申请审核状态',
  steps: audited(5, 8, 15, 10),
})

/**
 * Two audits share one kind. A cancellation goes 310, 318 and then 300 or 320; a split goes 400,
 * 408 and then 420 or 410. No step here leads out of 100.
 */
const receipt = kind('仓单', 'CODE', 'borrower keeper', {
  ...receipts,
  type: 'BT3002',
  mark: 'CD',
  states: '100:有效 300:已注销 310:注销待审核 318:注销审批中 320:注销驳回 400:拆分审核中 408:拆分审批中 410:拆分驳回 420:已拆分',
  steps: [...audited(310, 318, 300, 320)!, ...audited(400, 408, 420, 410)!],
})
// Passing an application is what creates the receipt: it takes over the row and its parties, with
// the user who caused the change as its maker.
application.when(15, (row, me) => void receipt.add(row, me, row.parties))

/**
 * Only the keeper's part of the route, from 70 on, has steps here; the funder's and guarantor's
 * states 40 to 55 appear in `states` alone.
 */
const assessment = kind('融资风评', 'PROJECT_CODE', 'borrower regulator funder keeper', {
  type: 'BT2002',
  mark: 'RZ',
  states: '40:待资金方审核 45:资金方驳回 50:待担保方审核 55:担保方驳回 70:待仓储方审核 73:仓储方审批中 75:仓储方驳回 100:已通过 200:已退回',
  steps: audited(70, 73, 100, 75),
  fields: 'PROJECT_NAME USAGE_CYCLE FINANCE_AMOUNT',
  // The amount counts as financed only at state 100 and is 0 before. Dates go back 397 minutes per
  // row, so row 3 was applied for 1191 minutes ago.
  more: (i, { STATUS, FINANCE_AMOUNT }: Row) => ({
    PROJECT_FINANCE_AMOUNT: STATUS === 100 ? FINANCE_AMOUNT : 0,
    APPLY_DATE: soon(-i * 397),
    SUBMIT_DATE: soon(-i * 397),
  }),
})

/**
 * An approver's backlog counts what has been submitted; any other job's counts what is still open.
 */
const forUser = (kind: Kind, open: number, approving: number) => (me: User) => waiting(kind, me, me.job === 'approver' ? approving : open)
Object.assign(backlog, {
  cdsq: forUser(application, 5, 8),
  cdzx: forUser(receipt, 310, 318),
  cdcf: forUser(receipt, 400, 408),
  rzsh: forUser(assessment, 70, 73),
})

/**
 * Cancellations and splits are both receipts, so the state lists keep the two pages apart; a
 * receipt at 100 is on neither.
 */
export const keeping: Area = {
  'com.quorin.scf.manage.mobile.receipt.audit.main': list('data.page', application, 'keeper'),
  'com.quorin.scf.manage.mobile.dam.warehouse.receipt.service.confirm': step(application, 'reject'),
  'com.quorin.scf.manage.mobile.receipt.cancel.audit.main': list('data.page', receipt, 'keeper', [300, 310, 318, 320]),
  'com.quorin.scf.manage.mobile.service.warehouse.receipt.audit.cancel': step(receipt, 'reject'),
  'com.quorin.scf.manage.mobile.receipt.split.audit.main': list('data.page', receipt, 'keeper', [400, 408, 410, 420]),
  'com.quorin.scf.manage.mobile.dam.split.audit': step(receipt, 'reject'),
  'com.quorin.scf.manage.mobile.risk.assess.service.audit.main': list('data.page', assessment, 'keeper'),
  'com.quorin.scf.manage.mobile.project.risk.inside.audit': step(assessment, 'reject'),
}
