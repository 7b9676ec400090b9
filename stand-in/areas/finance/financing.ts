/**
 * From a product to the running project. The application, its risk assessment and the project share one PROJECT_CODE. The regulator
 * passes the application; from then on the assessment is what regulator, funder, guarantor and keeper act on, and the application
 * follows its state and verdicts. The receipt is held from "apply" on, free again after a refusal, and pledged with the project.
 *
 *   storeApplication(sent, me)      creates one, or runs the step "save"
 *   saveApplication(sent, me)       the same without a form: fills in the product's and the receipt's fields
 *   application.do('apply', row, me, { contractId })
 *   assessment.do('pass', row, funder, { PROJECT_FINANCE_AMOUNT, USAGE_CYCLE, AUDIT_REMARK, contractId })
 *
 * Lines are `goodsList`, `certificateList` and `costList`; an assessment also has `survey` and `riskControl`.
 */
import { cents } from '../../figures'
import type { User } from '../../people'
import { companyName, kind, refuse, take, type Row } from '../../records'
import { day, soon } from '../../seeds'
import { audited, noteVerdict, stateDictionary, verdicts } from './audits'
import { certificatesOf, FINANCING, FREE, isFree, paperOf, PLEDGED, receiptOf, RELEASED } from './receipts'
import { totals } from './stock'

export const PARTIES = 'borrower regulator funder guarantor keeper'

const disposal = JSON.stringify([
  { html: '货值较质押时下跌超过<b>10%</b>的，融资方应在3个工作日内补足保证金或追加货物。' },
  { html: '逾期超过15天的，由回购方按约定价格回购质押货物，所得优先偿还本息。' },
])

/**
 * Code, name, share of the goods' value that is lent, the shortest and the longest use in days, yearly interest, who guarantees, and
 * where it is applied for: 1 in the app, 2 on the bank's page, 3 not yet.
 */
const offers = [
  ['CP001', '仓单质押贷', 70, 30, 180, 4.35, 'guarantor', 1],
  ['CP002', '煤焦周转贷', 60, 15, 120, 4.8, 'guarantor', 1],
  ['CP003', '现货快融', 50, 7, 90, 5.2, '', 1],
  ['CD-FG2409250003', '港易贷', 65, 30, 360, 4.1, '', 2],
  ['CD-FG2409260001', '订单预付融', 80, 30, 180, 4.6, 'guarantor', 3],
] as const

export const product = kind('金融产品', 'FINANCE_GOODS_CODE', '', {
  seeds: offers.map(([FINANCE_GOODS_CODE, FINANCE_GOODS_NAME, FINANCE_RATIO, MIN_PERIOD, USE_PERIOD, YEAR_RATE, guarantor, TYPE], i) => ({
    FINANCE_GOODS_CODE,
    FINANCE_GOODS_NAME,
    FINANCE_RATIO,
    YEAR_RATE,
    MIN_PERIOD,
    USE_PERIOD,
    TYPE,
    FINANCE_GOODS_PERIOD_STR: `${MIN_PERIOD}-${USE_PERIOD}`,
    PROJECT_TYPE: TYPE === 3 ? 'PREPAY' : 'STOCK_PLEDGE',
    ...(i === 1 ? { IS_GENERAL_GOODS: 0, PNTREE_CODE: 'PT1', PNTREE_NAME: '煤炭' } : { IS_GENERAL_GOODS: 1 }),
    DISPOSE_INFO_JSON: disposal,
    TEMPLATE_CODE: 'FK001',
    HAS_COST: 1,
    COST_COUNT: 4,
    VALIDITY_DATE: `${day(400)} 23:59:59`,
    INTRODUCE_FILE: [{ FILE_PATH: `sample/横幅-${FINANCE_GOODS_NAME}.png` }, { FILE_PATH: 'sample/产品说明.png' }],
    FUNDER_COMPANY_CODE: 'funder',
    BANK_CODE: 'B01',
    BANK_NAME: '临江商业银行',
    IS_GUARANTEE: guarantor ? 1 : 0,
    GUARANTOR_COMPANY_CODE: guarantor,
    DISPOSE_COMPANY_CODE: 'house',
    SOURCE_FUND: 1,
    SOURCE_FUND_NAME: '银行资金',
  })),
  more: (_, row) => ({
    FUNDER_COMPANY_NAME: companyName(row.FUNDER_COMPANY_CODE),
    GUARANTOR_COMPANY_NAME: companyName(row.GUARANTOR_COMPANY_CODE) ?? '',
    DISPOSE_COMPANY_NAME: companyName(row.DISPOSE_COMPANY_CODE),
  }),
})

/** The product that a bill names. */
export const productOf = ({ FINANCE_GOODS_CODE }: Row) =>
  product.all.find(row => row.FINANCE_GOODS_CODE === FINANCE_GOODS_CODE) ?? refuse('请选择金融产品')

/** Interest counts 360 days to the year. */
export const interestOn = (amount: number, days: number, bill: Row) => cents((amount * productOf(bill).YEAR_RATE * days) / 36_000)

const OF_PRODUCT =
  'FINANCE_GOODS_CODE FINANCE_GOODS_NAME FINANCE_GOODS_PERIOD_STR FINANCE_RATIO PROJECT_TYPE IS_GUARANTEE SOURCE_FUND SOURCE_FUND_NAME ' +
  'GUARANTOR_COMPANY_CODE BANK_CODE BANK_NAME DISPOSE_COMPANY_CODE DISPOSE_COMPANY_NAME DISPOSE_INFO_JSON'
/** The project fields that are copied to each of its later bills. */
export const OF_PROJECT =
  'PROJECT_CODE PROJECT_NAME PROJECT_TYPE FINANCE_GOODS_CODE FINANCE_RATIO FINANCE_AMOUNT USAGE_CYCLE ' +
  'STOCK_RECEIPT_CODE STOCK_RECEIPT_NAME WAREHOUSE_CODE WAREHOUSE_NAME'
export const accountOf = (use: 'LOAN' | 'REPAY') => `${use}_ACCOUNT ${use}_ACCOUNT_NAME ${use}_OPEN_BANK ${use}_OPEN_BANK_NO`

/** The last audit has the same codes in application and assessment; those of funder and guarantor differ. */
const KEEPER = '70:待仓储方审核 73:仓储方审批中 75:仓储方驳回 100:已通过'

const notePlatform = verdicts({ PLATFORM_AUDIT: [15, 17] })

export const application = kind('融资申请', 'PROJECT_CODE', PARTIES, {
  type: 'BT2001',
  mark: 'RZ',
  seeds: 0,
  states:
    '0:已保存 15:待审核 17:审批中 20:已驳回 25:风评中 10:风评驳回 33:风评退回融资申请 ' +
    `50:待资金方审核 55:资金方驳回 60:待担保方审核 65:担保方驳回 ${KEEPER}`,
  steps: [
    [[0, 20, 33], 'save', 'borrower', 0],
    [[0, 20, 33], 'apply', 'borrower contract', 15],
    [[0, 20, 33], 'delete', 'borrower', null],
    [15, 'revoke', 'borrower', 0],
    ...audited('regulator', 15, 17, 25, 20),
  ],
  noted(does, row, me) {
    if (does === 'apply') hold(row, me)
    if (does === 'apply' || does === 'delete') dropAssessment(row)
    notePlatform(does, row, me)
  },
  shown: totals,
})
stateDictionary('融资申请状态', application)
stateDictionary('融资申请状态[平台方]', application, state => state > 0)

/** Only goods and amount are worked out here. All else is stored as it is sent, and a key that is left out keeps its former value. */
export function storeApplication(given: Row, me: User): Row {
  const paper = receiptOf(given)
  if (paper.parties.borrower !== me.company) refuse('您无权使用该仓单')
  const sent = {
    ...given,
    goodsList: paper.goodsList.map((line: Row) => ({ ...line, ASSET_CODE: paper.CODE })),
    FINANCE_AMOUNT: cents((totals(paper).GOODS_AMOUNT * productOf(given).FINANCE_RATIO) / 100),
  }
  const row = application.named(given)
    ? application.do('save', application.one(given, me), me, sent)
    : application.add({ ...sent, CREATE_DATE: soon() }, me)
  row.parties.guarantor = row.GUARANTOR_COMPANY_CODE ?? ''
  return row
}

/** For seeds and tests: fills in what the app's form takes from the product and the receipt. */
export function saveApplication(given: Row, me: User): Row {
  const chosen = productOf(given)
  const paper = receiptOf(given)
  const filled = {
    certificateList: certificatesOf(paper),
    ...given,
    ...take(OF_PRODUCT, chosen),
    FINANCE_GOODS_MIN_PERIOD: chosen.MIN_PERIOD,
    FINANCE_GOODS_USE_PERIOD: chosen.USE_PERIOD,
    ...take('WAREHOUSE_CODE WAREHOUSE_NAME', paper),
    ...paperOf(paper),
    STOCK_RECEIPT_NAME: paper.NAME,
    VALIDITY_DATE_START: paper.DATE_START,
    VALIDITY_DATE_END: paper.DATE_END,
  }
  return storeApplication(filled, me)
}

function hold(row: Row, me: User) {
  const paper = receiptOf(row)
  if (!isFree(paper)) refuse('该仓单当前不可用于融资')
  bind(paper, FINANCING, row.PROJECT_CODE)
  Object.assign(row, { SUBMIT_DATE: soon(), SUBMIT_USERNAME: me.name })
}
const bind = (paper: Row, FINANCE_STATUS: number, PROJECT_CODE: string) =>
  void Object.assign(paper, { FINANCE_STATUS, PROJECT_CODE, version: paper.version + 1 })

for (const state of [0, 10, 20, 33, 55, 65, 75])
  application.when(state, row => {
    const paper = receiptOf(row)
    // Another application may hold it by now.
    if (paper.PROJECT_CODE === row.PROJECT_CODE) bind(paper, FREE, '')
  })

const stages = { INSIDE_AUDIT: [10], FUNDER_AUDIT: [40], GUARANTOR_AUDIT: [50], STORAGER_AUDIT: [70, 73] }
const noteStages = verdicts(stages)

export const assessment = kind('融资风评', 'PROJECT_CODE', PARTIES, {
  type: 'BT2002',
  keepsKey: true,
  seeds: 0,
  states: `5:待提交内部审批 10:待内部审批 15:内部审批驳回 40:待资金方审核 45:资金方驳回 50:待担保方审核 55:担保方驳回 ${KEEPER} 200:已退回`,
  steps: [
    // The clerk writes the assessment at the desk, not on the phone; so the office submits it after its pause.
    [5, 'submit', 'office', 10],
    [5, 'submit', 'regulator clerk', 10],
    [10, 'withdraw', 'regulator clerk', 5],
    [10, 'pass', 'regulator approver', 40],
    [10, 'reject', 'regulator approver', 15],
    [40, 'pass', 'funder contract', 50],
    [40, 'reject', 'funder', 45],
    [50, 'pass', 'guarantor', 70],
    [50, 'reject', 'guarantor', 55],
    ...audited('keeper', 70, 73, 100, 75),
    [[5, 10, 15, 40, 45, 50, 55, 70, 73, 75], 'return', 'regulator', 200],
  ],
  noted(does, row, me) {
    if (row.STATUS === 5 && does === 'submit') Object.assign(row, { SUBMIT_DATE: soon(), SUBMIT_USERNAME: row.survey.SURVEY_PERSON })
    if (row.STATUS === 40 && does === 'pass' && !(row.PROJECT_FINANCE_AMOUNT > 0)) refuse('请填写实际融资金额')
    if (does === 'return') noteVerdict('INSIDE_AUDIT', row, me)
    noteStages(does, row, me)
  },
  shown: totals,
})
stateDictionary('融资风评状态[执行方]', assessment)
stateDictionary('融资风评状态[资金方]', assessment, state => state >= 40 && state <= 100)

/** The findings that the regulator adds to an assessment at the desk, not on the phone. */
const findings = ({ WAREHOUSE_NAME, goodsList }: Row) => ({
  SUPERVISE_COST_WAY: 20,
  SUPERVISE_COST_WAY_STR: '按融资金额比例',
  SUPERVISE_COST_VALUE: 0.6,
  SUPERVISE_COST_VALUE2: 3000,
  REPURCHASE_COMPANY_CODE: 'house',
  REPURCHASE_COMPANY_NAME: companyName('house'),
  GOODS_PRICE_CONFIRM_PDF_PATH: 'sample/货物价格确认函.pdf',
  REMARK: '货权清晰，价格波动在可控范围内',
  goodsList: goodsList.map((line: Row) => ({
    ...line,
    ORIGINAL_GOODS_PRICE: line.GOODS_PRICE,
    MARKET_PRICE: cents(line.GOODS_PRICE * 1.04),
    ACTUAL_PRICE: cents(line.GOODS_PRICE * 1.02),
  })),
  survey: {
    SURVEY_DATE: day(),
    SURVEY_PERSON: '许倩',
    SURVEY_FILE_PATH: 'sample/尽职调查报告.pdf',
    SURVEY_REMARK: `已到${WAREHOUSE_NAME}实地盘点，账实相符`,
  },
  riskControl: {
    RC_TEMPLATE_CODE: 'FK001',
    RC_TEMPLATE_NAME: '大宗商品静态质押风控模板',
    ruleList: [
      { RISK_TYPE_NAME: '价格风险', RISK_RULE_NAME: '价格跌幅超过警戒线', RISK_RULE_CONTENT: '市场价较质押价下跌10%时预警' },
      { RISK_TYPE_NAME: '仓储风险', RISK_RULE_NAME: '库存低于质押量', RISK_RULE_CONTENT: '盘点重量低于质押重量的98%时预警' },
    ],
  },
})

/** Removes a returned assessment when its application is submitted again or deleted. */
function dropAssessment(row: Row) {
  const former = assessment.all.findIndex(({ PROJECT_CODE }) => PROJECT_CODE === row.PROJECT_CODE)
  if (former >= 0) assessment.rows.splice(former, 1)
}

application.when(25, (row, me) => {
  const own = Object.fromEntries(Object.entries(row).filter(([name]) => !/_AUDIT_|^SUBMIT_/.test(name)))
  const applied = {
    APPLY_DATE: row.SUBMIT_DATE,
    APPLY_SUBMIT_DATE: row.SUBMIT_DATE,
    APPLY_REMARK: row.REMARK,
    DAM_PDF_PATH: row.PDF_PATH,
    APPLY_CONTACT_NAME: row.CONTACT_NAME,
    APPLY_CONTACT_TEL: row.CONTACT_TEL,
    // Despite its name the field holds the path.
    APPLY_FILE_NAME: row.FILE_PATH,
  }
  assessment.add({ ...own, ...applied, ...findings(row), PROJECT_FINANCE_AMOUNT: 0, CREATE_DATE: soon() }, me, row.parties)
})

const VERDICTS = Object.keys(stages)
  .map(stage => `${stage}_USERNAME ${stage}_DATE ${stage}_REMARK`)
  .join(' ')
/** The application's states where they differ from those of its assessment. */
const applicationAt: Record<number, number> = { 15: 10, 40: 50, 45: 55, 50: 60, 55: 65, 200: 33 }

for (const state of [15, 40, 45, 50, 55, 70, 73, 75, 100, 200])
  assessment.when(state, (row, me) => {
    const applied = application.find({ PROJECT_CODE: row.PROJECT_CODE })!
    Object.assign(applied, take(`PROJECT_FINANCE_AMOUNT ${VERDICTS}`, row))
    application.move(applied, applicationAt[state] ?? state, me)
  })
assessment.when(50, (row, me) => {
  if (!row.parties.guarantor) assessment.move(row, 70, me)
})

/** FINANCE_AMOUNT is what the funder has granted. The loan sets its period and LOANED_AMOUNT, repayments REPAID_AMOUNT (loans.ts). */
export const project = kind('融资项目', 'PROJECT_CODE', PARTIES, {
  keepsKey: true,
  seeds: 0,
  states: '10:执行中 20:已结项 30:已作废',
  dictionary: 'finance/项目状态',
  steps: [[10, 'void', 'regulator approver', 30]],
  noted(_, row) {
    if (row.LOANED_AMOUNT) refuse('项目已放款，不能作废')
  },
  shown: totals,
})

/** The project that a bill refers to, as a writable record. */
export const projectOf = ({ PROJECT_CODE }: Row) => project.find({ PROJECT_CODE }) ?? refuse('融资项目不存在')

export const pledge = kind('质押记录', 'PLEDGE_CODE', PARTIES, { mark: 'ZY', seeds: 0, shown: totals })
export const release = kind('解押记录', 'RELEASE_CODE', PARTIES, { mark: 'JY', seeds: 0, shown: totals })

assessment.when(100, (row, me) => {
  const granted = { FINANCE_AMOUNT: row.PROJECT_FINANCE_AMOUNT, LOANED_AMOUNT: 0, REPAID_AMOUNT: 0 }
  const period = { FINANCE_PERIOD_START: day(), FINANCE_PERIOD_END: day(row.USAGE_CYCLE) }
  project.add({ ...row, ...granted, ...period, APPROVAL_DATE: soon(), CREATE_DATE: soon() }, me, row.parties)
})

const record = (row: Row) => ({ ...take(`${OF_PROJECT} goodsList`, row), CREATE_DATE: soon() })
project.when(10, (row, me) => {
  bind(receiptOf(row), PLEDGED, row.PROJECT_CODE)
  pledge.add(record(row), me, row.parties)
})
for (const state of [20, 30])
  project.when(state, (row, me) => {
    bind(receiptOf(row), RELEASED, '')
    release.add(record(row), me, row.parties)
  })
