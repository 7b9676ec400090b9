/**
 * The money of a project: the funder's loan, the borrower's application to repay it, and the registration of that repayment, which
 * passes funder, regulator, keeper and guarantor. Once it has, the repayment is recorded, the project settled, the receipt released.
 *
 *   lend(sent, me)              once for a project
 *   saveRedemption(sent, me)    creates one, or runs the step "save"; "apply" follows. It covers all that is owed
 *   redemption.do('pass', row, funder, { INTEREST_STOP_DATE, INTEREST_AMOUNT, OTHER_FEE, FEE_REMARK, AUDIT_REMARK })
 *   register(sent, me)          creates one, or resubmits a rejected one; needs a `contractId` signed for the project or receipt
 */
import { cents } from '../../figures'
import type { User } from '../../people'
import { companyName, kind, refuse, requireContract, take, type Row } from '../../records'
import { day, soon } from '../../seeds'
import { audited, verdicts } from './audits'
import { accountOf, OF_PROJECT, PARTIES, project, projectOf } from './financing'
import { totals } from './stock'

const owed = (row: Row) => cents(row.LOANED_AMOUNT - row.REPAID_AMOUNT)
/** Projects that wait for their loan, and those on which a repayment may be applied for. */
export const isUnpaid = (row: Row) => row.STATUS === 10 && !row.LOANED_AMOUNT
export const isRepayable = (row: Row) =>
  row.STATUS === 10 &&
  owed(row) > 0 &&
  !redemption.all.some(each => each.PROJECT_CODE === row.PROJECT_CODE && [5, 15].includes(each.STATUS))

function ownProject(sent: Row, party: string, me: User) {
  const row = projectOf(sent)
  return row.parties[party] === me.company ? row : refuse('您没有此操作的权限')
}

/** It has one state, so that other areas can say what follows a loan: `loan.when(100, …)`. */
export const loan = kind('放款记录', 'RECORD_CODE', PARTIES, {
  mark: 'FK',
  seeds: 0,
  states: '100:已放款',
  shown: () => ({ AUDIT_STATUS_NAME: '审核通过' }),
})

export function lend(sent: Row, me: User): Row {
  const row = ownProject(sent, 'funder', me)
  const LOAN_AMOUNT = Number(sent.LOAN_AMOUNT)
  if (!isUnpaid(row)) refuse('该项目已放款或已结束')
  if (!(LOAN_AMOUNT > 0 && LOAN_AMOUNT <= row.FINANCE_AMOUNT)) refuse('放款金额应大于0，且不能超过融资金额')
  const period = {
    FINANCE_PERIOD_START: sent.FINANCE_PERIOD_START || day(),
    FINANCE_PERIOD_END: sent.FINANCE_PERIOD_END || day(row.USAGE_CYCLE),
  }
  Object.assign(row, period, { LOANED_AMOUNT: LOAN_AMOUNT, version: row.version + 1 })
  const payee = { PAYEE_MEMBER_CODE: row.parties.borrower, PAYEE_MEMBER_NAME: companyName(row.parties.borrower) }
  const told = { ...take(`${OF_PROJECT} ${accountOf('LOAN')}`, row), ...payee, ...period, LOAN_AMOUNT, CREATE_DATE: soon() }
  return loan.add({ LOAN_DATE: day(), ...sent, ...told }, me, row.parties)
}

const noteFunder = verdicts({ AUDIT: [5] })

export const redemption = kind('还款申请', 'REDEEM_CODE', PARTIES, {
  mark: 'HS',
  seeds: 0,
  states: '0:已保存 5:待审核 10:已驳回 15:已通过',
  dictionary: 'finance/赎货申请审核状态',
  steps: [
    [[0, 10], 'save', 'borrower', 0],
    [[0, 10], 'apply', 'borrower', 5],
    [[0, 10], 'delete', 'borrower', null],
    [5, 'revoke', 'borrower', 0],
    [5, 'pass', 'funder', 15],
    [5, 'reject', 'funder', 10],
  ],
  noted(does, row, me) {
    if (does === 'apply') {
      if (!isRepayable(projectOf(row))) refuse('该项目已有还款申请，或已结项')
      row.SUBMIT_DATE = soon()
    }
    noteFunder(does, row, me)
  },
  shown(row) {
    const sums = totals(row)
    return {
      ...sums,
      GOODS_COUNT_TOTAL: sums.GOODS_COUNT,
      GOODS_WEIGHT_TOTAL: sums.GOODS_WEIGHT,
      ASSET_CODE: row.STOCK_RECEIPT_CODE,
      ...sumsOf(row),
      REGISTER_CODE: registrationOf(row)?.REGISTER_CODE ?? '',
    }
  },
})

/** The amounts of a repayment application, under the field names of its registration. */
function sumsOf(row: Row) {
  const [INTEREST_AMOUNT, OTHER_FEE] = [Number(row.INTEREST_AMOUNT) || 0, Number(row.OTHER_FEE) || 0]
  const TOTAL_AMOUNT = cents(row.REDEEM_AMOUNT + INTEREST_AMOUNT + OTHER_FEE)
  return { REDEEM_DATE: row.SUBMIT_DATE, REPAY_AMOUNT: row.REDEEM_AMOUNT, INTEREST_AMOUNT, OTHER_FEE, TOTAL_AMOUNT }
}
export const registrationOf = ({ REDEEM_CODE }: Row): Row | undefined => registration.all.find(row => row.REDEEM_CODE === REDEEM_CODE)

export function saveRedemption(given: Row, me: User): Row {
  const row = ownProject(given, 'borrower', me)
  if (!isRepayable(row)) refuse('该项目未放款、已有还款申请，或已结项')
  const sent = { ...given, ...take(`${OF_PROJECT} goodsList`, row), REDEEM_AMOUNT: owed(row) }
  if (!redemption.named(given)) return redemption.add({ ...sent, CREATE_DATE: soon() }, me, row.parties)
  return Object.assign(redemption.do('save', redemption.one(given, me), me, sent), { parties: { ...row.parties } })
}

const REJECTED = [25, 35, 45, 55]

export const registration = kind('还款登记', 'REGISTER_CODE', PARTIES, {
  type: 'BT2003',
  mark: 'HD',
  seeds: 0,
  state: 'AUDIT_STATUS',
  states:
    '20:待资金方审核 25:资金方驳回 30:待监管方审核 33:监管方审批中 35:监管方驳回 40:待仓储方审核 43:仓储方审批中 45:仓储方驳回 ' +
    '50:待担保方审核 55:担保方驳回 100:已通过',
  dictionary: 'finance/还款登记审核状态',
  steps: [
    [20, 'pass', 'funder contract', 30],
    [20, 'reject', 'funder', 25],
    ...audited('regulator', 30, 33, 40, 35),
    ...audited('keeper', 40, 43, 50, 45),
    [50, 'pass', 'guarantor', 100],
    [50, 'reject', 'guarantor', 55],
    [REJECTED, 'save', 'borrower contract', 20],
    [REJECTED, 'delete', 'borrower', null],
  ],
  noted: verdicts({ FUNDER_AUDIT: [20], SUPERVISOR_AUDIT: [30, 33], STORAGER_AUDIT: [40, 43], GUARANTOR_AUDIT: [50] }, 'AUDIT_STATUS'),
  shown: ({ parties }, me) => ({ role: parties.keeper === me.company ? 'storager' : 'supervisor' }),
})
registration.when(50, (row, me) => {
  if (!row.parties.guarantor) registration.move(row, 100, me)
})

export function register(given: Row, me: User): Row {
  const applied = redemption.read({ REDEEM_CODE: given.REDEEM_CODE }, me)
  const row = ownProject(applied, 'borrower', me)
  const former = registration.named(given) ? registration.one(given, me) : undefined
  if (applied.STATUS !== 15) refuse('还款申请尚未通过')
  if (registrationOf(applied)?.MID !== former?.MID) refuse(former ? '不能更换还款申请' : '该还款申请已登记')
  const sent = { ...take(accountOf('REPAY'), row), ...given, ...take(OF_PROJECT, row), ...sumsOf(applied) }
  if (former) return registration.do('save', former, me, sent)
  requireContract(take(OF_PROJECT, row), me, given)
  return registration.add({ ...sent, CREATE_DATE: soon() }, me, row.parties)
}

export const repayment = kind('还款记录', 'RECORD_CODE', PARTIES, { mark: 'HK', seeds: 0 })

registration.when(100, (passed, me) => {
  const row = projectOf(passed)
  const paid = take(`${OF_PROJECT} REDEEM_CODE REGISTER_CODE REPAY_AMOUNT INTEREST_AMOUNT OTHER_FEE TOTAL_AMOUNT`, passed)
  const payee = { PAYEE_COMPANY_CODE: row.parties.funder, PAYEE_COMPANY_NAME: companyName(row.parties.funder) }
  repayment.add({ ...paid, ...payee, REPAY_DATE: passed.CREATE_DATE, CREATE_DATE: soon() }, me, row.parties)
  row.REPAID_AMOUNT = cents(row.REPAID_AMOUNT + passed.REPAY_AMOUNT)
  if (owed(row) <= 0) project.move(row, 20, me)
})
