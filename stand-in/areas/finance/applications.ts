/** The operations on a financing application: the borrower's, and those of each party that audits it. Its kinds are in financing.ts. */
import { cents, total, totalMoney } from '../../figures'
import { bareStep, list, paged, pageOf, type Area, type Operation } from '../../operations'
import { company, type User } from '../../people'
import { companyName, refuse, take, without, type Kind, type Row } from '../../records'
import { signData } from '../../signing'
import { rejection } from './audits'
import { application, assessment, project, storeApplication } from './financing'
import { certificatesOf, isFree, receipt } from './receipts'

/** A bill without its lists, which the answer carries separately. */
export const headOf = (kind: Kind, row: Row, me: User) =>
  without('goodsList certificateList costList survey riskControl', kind.show(row, me))
/** For auditors, FUND_USE holds the label of the purpose instead of its code. */
function forAuditors(kind: Kind, row: Row, me: User): Row {
  const head = headOf(kind, row, me)
  return { ...head, FUND_USE: head.FUND_USE_NAME }
}

const headsOf =
  (kind: Kind, fits: (row: Row, me: User) => boolean): Operation =>
  (ask, me) => {
    const heads = kind.all.filter(row => fits(row, me)).map(row => headOf(kind, row, me))
    return { page: pageOf(ask, me, heads) }
  }
const actsAs = (party: string, row: Row, me: User) => row.parties[party] === me.company

const QUOTA_MONEY = 50_000_000
/** The used quota is what running projects still owe or have yet to be lent. */
function quotaOf(borrower: string, funder: string) {
  const running = project.all.filter(({ STATUS, parties }) => STATUS === 10 && parties.borrower === borrower && parties.funder === funder)
  const QUOTA_MONEY_USED = cents(total(running, 'FINANCE_AMOUNT') - total(running, 'REPAID_AMOUNT'))
  return { QUOTA_MONEY, QUOTA_MONEY_USED, USABLE_QUOTA_MONEY: cents(QUOTA_MONEY - QUOTA_MONEY_USED) }
}

/** Type 2 accounts receive a loan, type 3 accounts repay it. */
const accounts: [type: number, number: string, branch: string, cnaps: string][] = [
  [2, '6222100000418801', '澄州分行营业部', '313161000018'],
  [2, '6222100000418866', '开发区支行', '313161000034'],
  [3, '6222100000529902', '港区支行', '313161000026'],
]
const bankAccounts: Operation = (ask, me) => {
  const rows = accounts
    .filter(([type]) => type === Number(ask.TYPE) && ask.BANK_CODE === 'B01')
    .map(([type, ACCOUNT_CODE, branch, CNAPS_CODE]) => ({
      MID: ACCOUNT_CODE.slice(-6),
      BANK_NAME: '临江商业银行',
      TYPE_STR: type === 2 ? '放款账户' : '还款账户',
      ACCOUNT_CODE,
      ACCOUNT_NAME: companyName(me.company),
      BANK_ACCOUNT_NAME: `临江商业银行${branch}`,
      CNAPS_CODE,
    }))
  return { page: paged({}, rows) }
}

const pledgeable: Operation = (ask, me) => {
  const free = receipt.all.filter(row => actsAs('borrower', row, me) && isFree(row))
  const rows = free.map(row => take('MID CODE NAME WAREHOUSE_NAME AMOUNT_INFO', receipt.show(row, me)))
  return { page: pageOf(ask, me, rows) }
}
const receiptWithGoods: Operation = ({ ASSET_CODE }, me) => {
  const row = receipt.read({ ASSET_CODE }, me)
  if (!isFree(row)) refuse('该仓单当前不可用于融资')
  const marked = (rows: Row[]) => rows.map(each => ({ ...each, ASSET_CODE }))
  const stockOrder = take('CODE NAME DATE_START DATE_END WAREHOUSE_CODE WAREHOUSE_NAME PDF_NAME PDF_PATH', receipt.show(row, me))
  return {
    data: {
      stockOrder: { ...stockOrder, VALIDITY_DATE: row.DATE_END },
      goodsList: marked(row.goodsList),
      certificateList: marked(certificatesOf(row)),
    },
  }
}

/** With STATUS 15 the application is also submitted. That request has no costs, so the saved ones are kept. */
const save: Operation = ({ info = {}, certificateList = [], cost, contractId }, me) => {
  const row = storeApplication({ ...info, certificateList, costList: cost }, me)
  if (cents(row.FINANCE_AMOUNT) > quotaOf(me.company, row.parties.funder).USABLE_QUOTA_MONEY) refuse('融资金额超过可用额度')
  if (info.STATUS === 15) application.do('apply', row, me, { contractId })
  return { data: { applyInfo: take('MID TIMEMD5 PROJECT_CODE', application.show(row, me)) } }
}

const costsOf = ({ costList = [] }: Row) => ({ costList, costAmount: totalMoney(costList, 'COST_AMOUNT') })

export const certificatesInWords = ({ certificateList }: Row) =>
  certificateList.map((each: Row) => ({ ...take('CERTIFICATE_TYPE FILE_PATH', each), CERTIFICATE_TYPE_NAME: each.CERTIFICATE_TYPE_STR }))

function assessed(row: Row, me: User) {
  const firm = company.read({ COMPANY_CODE: row.parties.borrower }, me)
  return {
    financeCompany: {
      ...take('COMPANY_NAME COMPANY_TANU', firm),
      COMPANY_REGCAPITAL: '5000万元',
      COMPANY_CORPORATION: firm.COMPANY_LINKMAN,
      COMPANY_CORPORATIONPHONE: firm.COMPANY_MOBILE,
    },
    info: forAuditors(assessment, row, me),
    goodsList: row.goodsList,
    certList: certificatesInWords(row),
    survey: [row.survey],
    riskControl: row.riskControl,
  }
}

/** A guarantor hears of an application once the funder has passed it. */
const hasReached = (row: Row, me: User) =>
  row.STATUS <= 100 && ((actsAs('funder', row, me) && row.STATUS >= 40) || (actsAs('guarantor', row, me) && row.STATUS >= 50))

const funderAudit: Operation = (ask, me) => {
  const row = assessment.one(take('MID TIMEMD5', ask), me)
  const verdict = { AUDIT_REMARK: ask.FUNDER_AUDIT_REMARK ?? '', contractId: ask.contractId }
  if (ask.STATUS === '0') return void assessment.do('reject', row, me, verdict.AUDIT_REMARK ? verdict : refuse('请填写审核说明'))
  if (ask.STATUS !== '1') refuse('请选择审核结果')
  // Only the funder says how much is lent, and for how long.
  const granted = row.STATUS === 40 ? take('PROJECT_FINANCE_AMOUNT USAGE_CYCLE', ask) : {}
  if (Number(granted.PROJECT_FINANCE_AMOUNT) > row.FINANCE_AMOUNT) refuse('实际融资金额不能超过评估融资金额')
  assessment.do('pass', row, me, { ...verdict, ...granted })
}

export const applications: Area = {
  'com.quorin.scf.client.mobile.finance.apply.list': headsOf(application, (row, me) => actsAs('borrower', row, me)),
  'com.quorin.scf.client.mobile.finance.apply.stockPledge.detail'({ MID }, me) {
    const row = application.read({ MID }, me)
    return { data: headOf(application, row, me), ...take('certificateList goodsList costList', row) }
  },
  'com.quorin.scf.client.mobile.finance.apply.revoke': bareStep(application, 'revoke'),
  'com.quorin.scf.client.mobile.finance.apply.delete': bareStep(application, 'delete'),
  'com.quorin.scf.client.mobile.finance.apply.stockList': pledgeable,
  'com.quorin.scf.client.mobile.finance.apply.stock.goods': receiptWithGoods,
  'com.quorin.scf.client.mobile.finance.apply.quota': ({ FINANCE_COMPANY_CODE, FUNDER_COMPANY_CODE }, me) =>
    FINANCE_COMPANY_CODE === me.company ? { data: { data: quotaOf(me.company, FUNDER_COMPANY_CODE) } } : refuse('您无权查看该企业的额度'),
  'com.quorin.scf.client.mobile.finance.apply.banckAcount': bankAccounts,
  'com.quorin.scf.client.mobile.finance.apply.save': save,
  'com.quorin.scf.client.mobile.apply.contract.lock.createSignContract'({ PROJECT_CODE }, me) {
    if (!actsAs('borrower', application.read({ PROJECT_CODE }, me), me)) refuse('您没有此操作的权限')
    return { data: { signData: signData(PROJECT_CODE, me) } }
  },

  'com.quorin.scf.manage.mobile.scfApply.audit.list': headsOf(application, (row, me) => actsAs('regulator', row, me) && row.STATUS > 0),
  'com.quorin.scf.manage.mobile.scfApply.audit.detail'(ask, me) {
    const row = application.read(ask, me)
    const head = { ...forAuditors(application, row, me), ...quotaOf(row.parties.borrower, row.parties.funder) }
    return { data: { project: head, goodsList: row.goodsList, certList: row.certificateList } }
  },
  'com.quorin.scf.manage.mobile.apply.cost.list': (ask, me) => costsOf(application.read(ask, me)),
  'com.quorin.scf.manage.mobile.scfApply.audit.save': rejection(application, 'PLATFORM_AUDIT_REMARK'),

  'com.quorin.scf.manage.mobile.project.risk.list': headsOf(assessment, (row, me) => actsAs('regulator', row, me)),
  'com.quorin.scf.manage.mobile.project.risk.baseInfo': (ask, me) => ({ data: headOf(assessment, assessment.read(ask, me), me) }),
  'com.quorin.scf.manage.mobile.project.risk.detail'(ask, me) {
    const row = assessment.read(ask, me)
    return { data: { ...assessed(row, me), applyInfo: take('USAGE_CYCLE', application.read(ask, me)), costInfo: costsOf(row) } }
  },
  'com.quorin.scf.manage.mobile.project.risk.backApply.save': (ask, me) =>
    void assessment.do('return', assessment.one(ask, me), me, { AUDIT_REMARK: ask.REMARK }),

  'com.quorin.scf.client.mobile.finance.apply.audit.list': headsOf(assessment, hasReached),
  'com.quorin.scf.client.mobile.finance.apply.audit.stockPledge.detail'(ask, me) {
    const row = assessment.read(ask, me)
    return { data: { ...assessed(row, me), costList: row.costList } }
  },
  'com.quorin.scf.client.apply.audit.funder.contract.lock.sign.create'({ projectCode: PROJECT_CODE }, me) {
    const row = assessment.read({ PROJECT_CODE }, me)
    if (!actsAs('funder', row, me) || row.STATUS !== 40) refuse('该申请当前不待贵司审核')
    return { signData: signData(PROJECT_CODE, me) }
  },
  'com.quorin.scf.client.mobile.finance.apply.audit.save': funderAudit,

  'com.quorin.scf.manage.mobile.risk.assess.service.audit.main': list('data.page', assessment, 'keeper', ({ STATUS }) => STATUS >= 40),
  'com.quorin.scf.manage.mobile.project.risk.inside.audit': rejection(assessment, 'INSIDE_AUDIT_REMARK'),
}
