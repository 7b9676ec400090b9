/** The operations on loans, repayments and the records that they leave. The bills themselves are in loans.ts. */
import { bareStep, detail, list, pageOf, top, type Area, type Operation } from '../../operations'
import type { User } from '../../people'
import { refuse, take, type Kind, type Row } from '../../records'
import { signData } from '../../signing'
import { rejection } from './audits'
import { accountOf, OF_PROJECT, pledge, project, release } from './financing'
import { isRepayable, isUnpaid, lend, loan, redemption, register, registration, registrationOf, repayment, saveRedemption } from './loans'

/**
 * Gives the shown form, with its derived fields, for answers. The steps below take their record
 * from one() instead.
 */
const seen = (kind: Kind, ask: Row, me: User) => kind.show(kind.read(ask, me), me)
/**
 * Passes on PROJECT_CODE alone. That matters in toRegister, which hands over a whole redemption:
 * its own MID must not take part in the search for the project.
 */
const projectNamed = ({ PROJECT_CODE }: Row, me: User) => seen(project, { PROJECT_CODE }, me)
const RECEIPT = 'WAREHOUSE_CODE WAREHOUSE_NAME STOCK_RECEIPT_CODE STOCK_RECEIPT_NAME'

const projectToLend: Operation = (ask, me) => {
  const row = projectNamed(ask, me)
  // The names form one string separated by spaces, so the space at the end of the first part is
  // needed: without it SOURCE_FUND and FINANCE_COMPANY_CODE would merge into one unknown name.
  const told =
    'PROJECT_CODE PROJECT_NAME PROJECT_TYPE PROJECT_TYPE_NAME FINANCE_AMOUNT FINANCE_RATIO SOURCE_FUND ' +
    `FINANCE_COMPANY_CODE FINANCE_COMPANY_NAME FUNDER_COMPANY_CODE FUNDER_COMPANY_NAME ${accountOf('LOAN')}`
  // The receipt's fields are nested in extInfo, apart from those of the project.
  return { data: { project: { ...take(told, row), extInfo: take(RECEIPT, row) } } }
}

const repayableProjects: Operation = (_, me) => {
  // Goes through all projects, so the comparison with the user's company is what limits the answer
  // to its own.
  const rows = project.all.filter(row => row.parties.borrower === me.company && isRepayable(row))
  // Code and name are sent twice, under their field names and as plain code and name.
  const told = rows.map(row => ({ ...take('PROJECT_CODE PROJECT_NAME PROJECT_TYPE', row), code: row.PROJECT_CODE, name: row.PROJECT_NAME }))
  // The request is ignored, and a fixed page size of 100 is used instead of the one it may carry.
  return { page: pageOf({ pageSize: 100 }, me, told) }
}

/** A receipt is always redeemed in full. Once the project has ended, the list is empty. */
function receiptsOf(ask: Row, me: User) {
  const row = projectNamed(ask, me)
  // Only state 10 counts as running. Both lists are emptied together, so that no goods appear
  // without their receipt.
  if (row.STATUS !== 10) return { data: [], goodsList: [] }
  const told = `${OF_PROJECT} PROJECT_TYPE_NAME GOODS_AMOUNT PDF_NAME PDF_PATH VALIDITY_DATE_START VALIDITY_DATE_END`
  // The list has a single entry, made from the project itself, and the project's count and weight
  // are repeated as the totals to redeem.
  return {
    data: [{ ...take(told, row), GOODS_COUNT_TOTAL: row.GOODS_COUNT, GOODS_WEIGHT_TOTAL: row.GOODS_WEIGHT }],
    goodsList: row.goodsList,
  }
}

/**
 * Borrower and funder both get exactly these fields, so a name added here shows up in both detail
 * answers.
 */
const OF_REDEMPTION =
  'MID TIMEMD5 REDEEM_CODE STATUS STATUS_NAME SUBMIT_DATE PROJECT_CODE PROJECT_NAME PROJECT_TYPE PROJECT_TYPE_STR FINANCE_RATIO ' +
  'FINANCE_AMOUNT WAREHOUSE_CODE WAREHOUSE_NAME ASSET_CODE STOCK_RECEIPT_NAME GOODS_COUNT GOODS_WEIGHT GOODS_AMOUNT REDEEM_AMOUNT REMARK'
/**
 * The name is the key under which the fields go out: baseInfo for the borrower, redeem for the
 * funder. The goods always stand beside it.
 */
function redemptionAs(name: string, ask: Row, me: User) {
  const row = seen(redemption, ask, me)
  return { [name]: take(OF_REDEMPTION, row), goodsList: row.goodsList }
}

const applyToRepay: Operation = ({ scfRedeem = {} }, me) => {
  // STATUS is left out of what is saved; it only decides whether the next line applies.
  const row = saveRedemption(take('MID TIMEMD5 PROJECT_CODE REMARK', scfRedeem), me)
  // Applying needs the saved row, hence the order. Number lets both 5 and '5' apply, while a
  // missing STATUS becomes NaN and leaves the application saved only.
  if (Number(scfRedeem.STATUS) === 5) redemption.do('apply', row, me)
}

const auditRedemption: Operation = (ask, me) => {
  // Anything but 15 is a rejection, including a missing STATUS.
  const passes = Number(ask.STATUS) === 15
  // Number turns an empty string into 0, so a fee left blank counts as none, but a field that is
  // absent becomes NaN.
  const fees = {
    ...take('INTEREST_STOP_DATE FEE_REMARK', ask),
    INTEREST_AMOUNT: Number(ask.INTEREST_AMOUNT),
    OTHER_FEE: Number(ask.OTHER_FEE),
  }
  // The test is written as a negated >= because NaN fails every comparison: with NaN, >= 0 is
  // false and the pass is refused, whereas a test for < 0 would let it through. A rejection skips
  // the test, as it needs no fees.
  if (passes && !(fees.INTEREST_AMOUNT >= 0 && fees.OTHER_FEE >= 0)) refuse('利息或其他费用不正确')
  // Spreading false adds nothing, so a rejection stores the remark but no fees.
  redemption.do(passes ? 'pass' : 'reject', redemption.one(ask, me), me, { ...take('AUDIT_REMARK', ask), ...(passes && fees) })
}

const unregistered: Operation = (_, me) => {
  // Offers the company's own redemptions that the funder has passed (15) and that have no
  // registration yet, so one redemption is not offered for registering twice.
  const rows = redemption.all.filter(row => row.parties.borrower === me.company && row.STATUS === 15 && !registrationOf(row))
  const told = rows.map(row => take('REDEEM_CODE PROJECT_CODE PROJECT_NAME', row))
  return { page: pageOf({ pageSize: 100 }, me, told) }
}

const toRegister: Operation = (ask, me) => {
  const applied = seen(redemption, ask, me)
  // Before state 15 the funder has not yet settled interest and other fees, so there are no final
  // amounts to register.
  if (applied.STATUS !== 15) refuse('还款申请尚未通过')
  const told = `PROJECT_CODE PROJECT_NAME GUARANTOR_COMPANY_CODE ${RECEIPT} ${accountOf('REPAY')}`
  const redeem = take('REDEEM_DATE REPAY_AMOUNT INTEREST_AMOUNT OTHER_FEE TOTAL_AMOUNT', applied)
  // The project is found through the redemption's own PROJECT_CODE, not through one in the
  // request, so the account and the amounts belong together.
  return { data: { project: take(told, projectNamed(applied, me)), redeem } }
}

/**
 * Prepares the signing for the release of a pledge. The party is the role that the user's company
 * must hold in the project: borrower when registering a repayment, funder when auditing it.
 */
function releaseContract(party: string, ask: Row, me: User) {
  const row = project.read(take('PROJECT_CODE', ask), me)
  if (row.parties[party] !== me.company) refuse('您没有此操作的权限')
  // The request must name the receipt that the project holds, so that nobody signs for the wrong
  // one.
  if (row.STOCK_RECEIPT_CODE !== ask.STOCK_RECEIPT_CODE) refuse('仓单与项目不符')
  // The signing data is made from the project's code, not the receipt's.
  return { signData: signData(row.PROJECT_CODE, me) }
}

/**
 * Here 1 means pass, unlike the 15 of a redemption audit, and every other value rejects. The
 * contractId from the signing goes along with the remark.
 */
const auditRegistration: Operation = (ask, me) =>
  void registration.do(Number(ask.STATUS) === 1 ? 'pass' : 'reject', registration.one(ask, me), me, take('AUDIT_REMARK contractId', ask))

/** A party sees a registration once it has reached that party's audit stage. */
const hasReached = (first: Record<string, number>) => (row: Row, me: User) =>
  Object.entries(first).some(([party, state]) => row.parties[party] === me.company && row.AUDIT_STATUS >= state)

/**
 * Reads through kind.read with the user, then answers with the stored goods lines as they are.
 */
const goodsOf =
  (kind: Kind): Operation =>
  (ask, me) => ({ list: kind.read(ask, me).goodsList })

/**
 * The numbers given to hasReached are the first AUDIT_STATUS at which a party sees a registration.
 * At 40 the funder (20), regulator (30) and keeper (40) have it in their lists, but the guarantor
 * (50) does not. A registration stays listed as its number rises, so earlier parties keep sight of
 * it. The funder's redemption list works by fixed states instead: 5, 10 and 15.
 */
export const repaying: Area = {
  'com.quorin.scf.client.funder.loan.register.page': list('data.page', loan, 'funder'),
  'com.quorin.scf.client.funder.loan.register.project.page': list('data.page', project, 'funder', isUnpaid),
  'com.quorin.scf.client.funder.loan.register.project.info': projectToLend,
  'com.quorin.scf.client.funder.loan.register.save': (ask, me) => void lend(ask, me),

  'com.quorin.scf.client.mobile.redeem.apply.list': list('data.page', redemption, 'borrower'),
  'com.quorin.scf.client.mobile.redeem.apply.detail': (ask, me) => ({ data: redemptionAs('baseInfo', ask, me) }),
  'com.quorin.scf.client.mobile.redeem.projectList': repayableProjects,
  'com.quorin.scf.client.scf.redeem.service.project.goods.redeem': (ask, me) => top({ data: receiptsOf(ask, me).data }),
  'com.quorin.scf.client.moble.redeem.receipt': receiptsOf,
  'com.quorin.scf.client.moble.redeem.save': applyToRepay,
  'com.quorin.scf.client.moble.redeem.submit': bareStep(redemption, 'apply'),
  'com.quorin.scf.client.moble.redeem.revoke': bareStep(redemption, 'revoke'),
  'com.quorin.scf.client.moble.redeem.del': bareStep(redemption, 'delete'),
  'com.quorin.scf.client.mobile.funder.redeem.page': list('data.page', redemption, 'funder', [5, 10, 15]),
  'com.quorin.scf.client.mobile.funder.redeem.detail': (ask, me) => redemptionAs('redeem', ask, me),
  'com.quorin.scf.client.mobile.funder.redeem.audit': auditRedemption,

  'com.quorin.scf.client.mobile.repay.register.service.page': list('data.page', registration, 'borrower'),
  'com.quorin.scf.client.mobile.repay.register.service.detail': detail('data.data', registration),
  'com.quorin.scf.client.mobile.repay.register.service.remove': bareStep(registration, 'delete'),
  'com.quorin.scf.client.mobile.redeem.service.select': unregistered,
  'com.quorin.scf.client.mobile.repay.register.redeem': toRegister,
  'com.quorin.scf.client.mobile.contract.lock.release.finance.createSignContract': (ask, me) => releaseContract('borrower', ask, me),
  'com.quorin.scf.client.mobile.repay.register.service': (ask, me) => void register(ask, me),
  'com.quorin.scf.client.mobile.repay.register.audit.list': list('data.page', registration, hasReached({ funder: 20, guarantor: 50 })),
  'com.quorin.scf.client.mobile.repay.register.detail': detail('data.data', registration),
  'com.quorin.scf.client.mobile.repay.register.audit.lock.sign.create': (ask, me) => ({ data: releaseContract('funder', ask, me) }),
  'com.quorin.scf.client.mobile.repay.register.audit.save': auditRegistration,
  'com.quorin.scf.manage.mobile.repay.register.audit.list': list('data.page', registration, hasReached({ regulator: 30, keeper: 40 })),
  'com.quorin.scf.manage.mobile.repay.register.audit.detail': detail('data.data', registration),
  'com.quorin.scf.manage.mobile.repay.register.audit.save': rejection(registration, 'REMARK'),

  'com.quorin.scf.client.mobile.hk.finance.list': list('data.data', repayment),
  'com.quorin.scf.manage.mobile.loanRecord.list': list('data.page', loan, 'regulator'),
  'com.quorin.scf.manage.mobile.repaymentRecord.list': list('data.page', repayment, 'regulator'),
  'com.quorin.scf.manage.mobile.pledgeRecord.list': list('data.page', pledge, 'regulator'),
  'com.quorin.scf.manage.mobile.pledgeRecord.goods': goodsOf(pledge),
  'com.quorin.scf.manage.mobile.rePledgeRecord.list': list('data.page', release, 'regulator'),
  'com.quorin.scf.manage.mobile.rePledgeRecord.goods': goodsOf(release),
}
