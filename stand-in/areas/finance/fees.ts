/**
 * The fees of a project. With the loan come two statements, the regulator's and the keeper's. The borrower pays those of one payee at
 * a time, by transfer or on the bank's page, and the regulator confirms that the money has come. A statement belongs to one payment
 * at most. `statementsOf` and `paymentsOf` give them as the project's detail shows them.
 */
import { cents, totalMoney } from '../../figures'
import { urlOf } from '../../host'
import { bareStep, paged, pageOf, type Area, type Operation } from '../../operations'
import { userNamed, type User } from '../../people'
import { companyName, earlier, kind, refuse, take, type Kind, type Row } from '../../records'
import { day, DAY, pretend, soon } from '../../seeds'
import { banks } from '../select-lists'
import { stateDictionary } from './audits'
import { project } from './financing'
import { loan, repayment } from './loans'
import { totals } from './stock'

const [TRANSFER, ONLINE] = [1, 2]
const WAYS: Record<number, string> = { [TRANSFER]: '银行转账', [ONLINE]: '在线支付' }

/**
 * The link is kept in the bill alone, and the bill's state plays no part: a rejected or failed
 * payment still holds its statements until they are taken out of it or it is deleted. Payments and
 * invoice applications are searched separately, so a statement can be in one of each.
 */
export const holderOf = (bills: Kind, { STATEMENT_CODE }: Row) => bills.all.find(bill => bill.statements.includes(STATEMENT_CODE))
/**
 * `payment` is declared further down, so this may be called only once the module has been
 * evaluated that far.
 */
export const isPaid = (row: Row) => holderOf(payment, row)?.STATUS === 15

export const statement = kind('费用结算单', 'STATEMENT_CODE', 'borrower regulator funder', {
  mark: 'FY',
  seeds: 0,
  states: '15:已结算',
  // Worked out on each showing, so it can't drift from the payment: 0 without a payment, 5 in a
  // payment of whatever state before confirmation, even one just saved or rejected, 10 once
  // confirmed.
  shown: (row): Row => ({ PAYMENT_STATUS: isPaid(row) ? 10 : holderOf(payment, row) ? 5 : 0 }),
})

// The regulator's fee follows the amount granted to the project, the keeper's the weight of its
// goods. With 300,000 granted and a weight of 1,000, the regulator's statement is 1,800 and the
// keeper's 2,000 + 350 = 2,350.
loan.when(100, (lent, me) => {
  const row = project.read({ PROJECT_CODE: lent.PROJECT_CODE }, me)
  const weight = totals(row).GOODS_WEIGHT
  const fee = (COST_NAME: string, PAYEE_ROLE_NAME: string, rule: string, amount: number) => ({
    COST_NAME,
    PAYEE_ROLE_NAME,
    COST_DETAIL: `<p>${rule}</p>`,
    COST_AMOUNT: cents(amount),
  })
  const bills: [STATEMENT_TYPE: number, payee: string, fees: Row[]][] = [
    [1, row.parties.regulator, [fee('监管费', '监管方', '融资金额的<b>0.6%</b>', row.FINANCE_AMOUNT * 0.006)]],
    [
      2,
      row.parties.keeper,
      [fee('仓储费', '仓储方', '每吨<b>2</b>元', weight * 2), fee('过磅费', '仓储方', '每吨<b>0.35</b>元', weight * 0.35)],
    ],
  ]
  for (const [STATEMENT_TYPE, payee, fees] of bills) {
    // The total is summed from the fee lines, so the two agree. The payee's code is stored under
    // two names because the borrower's list returns PAYEE_COMPANY_CODE and the regulator's
    // PAYEE_ORG_CODE.
    const sent = {
      ...take('PROJECT_CODE PROJECT_NAME PROJECT_TYPE FINANCE_AMOUNT FINANCE_PERIOD_START', row),
      STATEMENT_TYPE,
      COST_NAME: fees.map(each => each.COST_NAME).join('、'),
      SETTLE_AMOUNT: totalMoney(fees, 'COST_AMOUNT'),
      PAYER_COMPANY_CODE: row.parties.borrower,
      PAYER_COMPANY_NAME: companyName(row.parties.borrower),
      PAYEE_COMPANY_CODE: payee,
      PAYEE_ORG_CODE: payee,
      PAYEE_COMPANY_NAME: companyName(payee),
      SETTLE_DATE: soon(),
      CREATE_DATE: soon(),
      REMARK: STATEMENT_TYPE === 2 ? '以过磅数量为准' : '',
      fees: fees.map((each, at) => ({ MID: at + 1, ...each })),
    }
    // The statement takes over the project's parties. Later checks rest on them: the borrower who
    // may pay, the regulator who sees it, and the funder that an invoice application must match.
    statement.add(sent, me, row.parties)
  }
})

/**
 * The cast holds because statements have no step that deletes them, so a code stored in a bill can
 * still be found.
 */
const statementsIn = (bill: Row) =>
  bill.statements.map((STATEMENT_CODE: string) => statement.all.find(row => row.STATEMENT_CODE === STATEMENT_CODE)) as Row[]

export const IN_BILL = 'PROJECT_CODE PROJECT_NAME STATEMENT_CODE STATEMENT_TYPE_NAME SETTLE_AMOUNT'
const toPay = (row: Row, me: User) => take(`${IN_BILL} COST_NAME PAYEE_COMPANY_CODE PAYEE_COMPANY_NAME`, statement.show(row, me))

/** The borrower's statements with these numbers; refuses if one already belongs to another bill of the kind. */
export function claimed(codes: string[], bills: Kind, me: User, own?: Row) {
  // An empty list must stop here, since `payeeOf` reads the first row without a check.
  if (!codes.length) refuse('请选择结算单')
  // Repeated codes are dropped, otherwise a statement named twice would count twice in the amount.
  return [...new Set(codes)].map(STATEMENT_CODE => {
    const row = statement.read({ STATEMENT_CODE }, me)
    const holder = holderOf(bills, row)
    // Regulator and funder are parties of a statement too, but only its borrower may put it in a
    // bill.
    if (row.parties.borrower !== me.company) refuse('您没有此操作的权限')
    // `own` is the bill being edited. Its statements are already held by it, and without this
    // exception saving it again would be refused.
    if (holder && holder.MID !== own?.MID) refuse(`结算单${STATEMENT_CODE}已在${bills.name}${holder[bills.key]}中`)
    return row
  })
}

const statementDetail: Operation = (ask, me) => {
  const { fees, SETTLE_AMOUNT, ...bean } = statement.show(statement.read(ask, me), me)
  // Until a repayment exists for the project, REPAY_COMPLETE_DATE stays undefined.
  const repaid = repayment.all.find(row => row.PROJECT_CODE === bean.PROJECT_CODE)
  return {
    bean: { ...bean, COST_AMOUNT: SETTLE_AMOUNT, REPAY_COMPLETE_DATE: repaid?.REPAY_DATE },
    detail: fees,
  }
}

/**
 * A transfer goes from 0 to 5 with "apply"; an online payment goes from 0 to 2 and then, by the
 * bank's page, to 5 or 4. A failed one can't be saved or sent again: deleting it frees its
 * statements for a new payment. At 2 it can be neither edited nor deleted.
 */
const payment: Kind = kind('付款单', 'PAYMENT_CODE', 'borrower regulator', {
  mark: 'FP',
  seeds: 0,
  states: '0:已保存 2:支付中 4:支付失败 5:待收款确认 10:已驳回 15:已收款',
  steps: [
    [[0, 10], 'save', 'borrower', 0],
    [0, 'apply', 'borrower', 5],
    [5, 'revoke', 'borrower', 0],
    [[0, 4, 10], 'delete', 'borrower', null],
    [0, 'toBank', 'borrower', 2],
    // On the bank's page (pages.ts).
    [2, 'paid', 'borrower', 5],
    [2, 'failed', 'borrower', 4],
    [5, 'pass', 'regulator clerk', 15],
    [5, 'reject', 'regulator clerk', 10],
  ],
  noted(does, row) {
    // An online payment gets to 5 through the bank alone, so the borrower can neither send it by
    // hand nor take it back once paid.
    if ((does === 'apply' || does === 'revoke') && row.PAYMENT_WAY === ONLINE) refuse('在线支付的付款单不能执行此操作')
    // The bank's page is addressed by this random number, so it must be set before `bankPageOf` is
    // used.
    if (does === 'toBank') row.BANK_ORDER = crypto.randomUUID()
    if (does === 'paid') Object.assign(row, { PAYMENT_DATE: soon(), SERIALNO: 'WY' + soon().replace(/\D/g, '') + row.MID.slice(-4) })
  },
  // The borrower's list asks for the label as PAYMENT_WAY_STR, the detail as PAYMENT_WAY_NAME.
  shown: ({ PAYMENT_WAY }) => ({ PAYMENT_WAY_NAME: WAYS[PAYMENT_WAY], PAYMENT_WAY_STR: WAYS[PAYMENT_WAY] }),
})
stateDictionary('付款单状态[融资方]', payment)
// The same limit as in `billList`: states below 5 are the borrower's own affair and not offered to
// the regulator as a filter.
stateDictionary('付款单状态[执行方]', payment, state => state >= 5)

/**
 * In these rows CODE is the company, `code` the bank and `name` the account number. Mixing them up
 * breaks the checks in savePayment.
 */
const accountsOf = (CODE: string) => banks().filter(row => row.CODE === CODE)
/** The number under which the bank pays to this account. */
const merchantOf = (account: string) => `M${account.slice(-6)}`
const bankPageOf = (row: Row) => urlOf(`bank?order=${row.BANK_ORDER}`)

/**
 * Needs at least one row and a payee with at least one account. The bank given is that of the
 * payee's first account, a default that savePayment replaces by the bank of the chosen account.
 */
function payeeOf(rows: Row[]): Row {
  const { PAYEE_COMPANY_CODE, PAYEE_COMPANY_NAME } = rows[0]!
  if (rows.some(row => row.PAYEE_COMPANY_CODE !== PAYEE_COMPANY_CODE)) refuse('收款方不一致')
  return { PAYEE_COMPANY_CODE, PAYEE_COMPANY_NAME, PAYEE_BANK: accountsOf(PAYEE_COMPANY_CODE)[0]!.code }
}

const TYPED = 'PAYEE_ACCOUNT PAYER_BANK PAYER_ACCOUNT CERTIFICATE_FILE_PATH CERTIFICATE_FILE_NAME SERIALNO REMARK'

/**
 * Creates or edits a payment. Statements, payee, account, way and amount are checked against
 * stored data before anything is written.
 */
function savePayment(ask: Row, me: User) {
  const former = ask.MID ? payment.one({ MID: ask.MID, TIMEMD5: ask.TIMEMD5 }, me) : undefined
  // Here the codes come as one text joined by commas, while `payable` gets a list. Empty pieces
  // are dropped, so an empty text becomes an empty list, which `claimed` refuses.
  const rows = claimed(
    String(ask.STATEMENT_CODES ?? '')
      .split(',')
      .filter(Boolean),
    payment,
    me,
    former,
  )
  const payee = payeeOf(rows)
  // The way is fixed when the payment is created; on an edit the one sent is ignored. A missing
  // way becomes NaN, has no entry in WAYS and is refused.
  const PAYMENT_WAY = former?.PAYMENT_WAY ?? Number(ask.PAYMENT_WAY)
  const account = accountsOf(payee.PAYEE_COMPANY_CODE).find(({ name }) => name === ask.PAYEE_ACCOUNT) ?? refuse('该账号不属于收款方')
  if (ask.PAYEE_BANK !== account.code) refuse('收款方银行与账号不符')
  if (!WAYS[PAYMENT_WAY]) refuse('请选择支付方式')
  // The amount sent only confirms the sum: for a statement of 1,800 the text "1800" passes and
  // 1799.99 is refused.
  if (Number(ask.PAYMENT_AMOUNT) !== totalMoney(rows, 'SETTLE_AMOUNT')) refuse('付款金额与结算金额不一致')
  const sent = {
    ...payee,
    PAYEE_BANK: account.code,
    ...take('PAYER_COMPANY_CODE PAYER_COMPANY_NAME', rows[0]!),
    PAYMENT_WAY,
    PAYMENT_AMOUNT: Number(ask.PAYMENT_AMOUNT),
    PAYMENT_DATE: ask.PAYMENT_DATE ? `${ask.PAYMENT_DATE} 00:00:00` : '',
    statements: rows.map(row => row.STATEMENT_CODE),
  }
  const row = former ? payment.do('save', former, me, sent) : payment.add({ ...sent, CREATE_DATE: soon() }, me)
  Object.assign(row, take(TYPED, ask))
  // Saving an online payment sends it to the bank at once, whatever SUBMIT says, so the caller
  // finds it at 2 with a BANK_ORDER.
  if (PAYMENT_WAY === ONLINE) return payment.do('toBank', row, me)
  return ask.SUBMIT === 1 ? payment.do('apply', row, me) : row
}

const payable: Operation = (ask, me) => {
  // Without codes this is the list to choose from, with statements in no payment. With codes it
  // prepares the payment form and refuses a statement that is taken instead of leaving it out.
  if (!ask.STATEMENT_CODES) {
    const open = statement.all.filter(row => row.parties.borrower === me.company && !holderOf(payment, row))
    return {
      page: pageOf(
        ask,
        me,
        open.map(row => toPay(row, me)),
      ),
    }
  }
  const rows = claimed(ask.STATEMENT_CODES, payment, me)
  // The page is made as long as the selection, so the chosen statements come back together and
  // match the total in `otherInfo`.
  return {
    page: paged(
      { pageSize: rows.length },
      rows.map(row => toPay(row, me)),
    ),
    otherInfo: { ...payeeOf(rows), PAYMENT_AMOUNT: totalMoney(rows, 'SETTLE_AMOUNT') },
  }
}

export const statementsOf = ({ PROJECT_CODE }: Row, me: User) =>
  statement.all.filter(row => row.PROJECT_CODE === PROJECT_CODE).map(row => statement.show(row, me))

/** The project's payments that the regulator has confirmed, each with the project's share of its amount. */
export const paymentsOf = ({ PROJECT_CODE }: Row, me: User) =>
  payment.all.flatMap(row => {
    // A payment may cover several projects with the same payee. If it pays 1,800 for one and 600
    // for another, the first project's detail shows 1,800 as its share beside the full 2,400.
    const own = statementsIn(row).filter(each => each.PROJECT_CODE === PROJECT_CODE)
    return own.length && row.STATUS === 15 ? [{ ...payment.show(row, me), STATEMENT_PAYMENT_AMOUNT: totalMoney(own, 'SETTLE_AMOUNT') }] : []
  })

/** The steps that seeded bills have taken, as "login:step". They go to the oldest statements first; the newest are not paid yet. */
export const CONFIRMED = 'borrower:apply regulator:pass'
export const SENT = 'borrower:apply'
export const REJECTED = 'borrower:apply regulator:reject'
/**
 * One entry for each of the 21 oldest statements; together they fill every state of a payment.
 * "online" alone stays at 2, because savePayment has already sent it to the bank, and the empty
 * text stays saved at 0.
 */
const paymentWays = [
  ...Array<string>(14).fill(CONFIRMED),
  'online borrower:paid regulator:pass',
  'online borrower:failed',
  REJECTED,
  SENT,
  SENT,
  'online',
  '',
]

export function play(bills: Kind, row: Row, way: string) {
  // A word without a colon, such as "online", doesn't match and is no step. "online borrower:paid
  // regulator:pass" thus runs "paid" as the borrower and then "pass" as the regulator.
  for (const [, login, does] of way.matchAll(/(\w+):(\w+)/g)) bills.do(does!, row, userNamed(login!))
}
/**
 * `filter` makes a new array, so reversing it leaves the order of `statement.all` alone.
 */
export const oldestStatements = (me: User) => statement.all.filter(row => row.parties.borrower === me.company).reverse()
/**
 * Capped at the present, so that a bill for a recent statement isn't dated in the future.
 */
export const daysAfter = (row: Row, days: number) => pretend(Math.min(Date.now(), new Date(row.CREATE_DATE).getTime() + days * DAY))

earlier(() => {
  const me = userNamed('borrower')
  const oldest = oldestStatements(me)
  paymentWays.forEach((way, i) => {
    const row = oldest[i]!
    const account = accountsOf(row.PAYEE_COMPANY_CODE)[0]!
    daysAfter(row, 2)
    const transfer = {
      PAYMENT_WAY: TRANSFER,
      PAYER_BANK: '临江商业银行港区支行',
      PAYER_ACCOUNT: '6222100000529902',
      PAYMENT_DATE: day(),
      CERTIFICATE_FILE_NAME: '汇款凭证.png',
      CERTIFICATE_FILE_PATH: 'sample/汇款凭证.png',
      SERIALNO: `LJ${day().replaceAll('-', '')}${4100 + i}`,
    }
    // An online payment gets no payer account, date or receipt here; "paid" fills in the date and
    // serial number. SUBMIT is left out so that `play` takes the steps.
    const sent = {
      ...(way.startsWith('online') ? { PAYMENT_WAY: ONLINE } : transfer),
      STATEMENT_CODES: row.STATEMENT_CODE,
      PAYMENT_AMOUNT: row.SETTLE_AMOUNT,
      REMARK: `${row.PROJECT_NAME}${row.COST_NAME}`,
      PAYEE_BANK: account.code,
      PAYEE_ACCOUNT: account.name,
    }
    play(payment, savePayment(sent, me), way)
  })
})

/** A party's bills with these fields. The regulator sees none before it is submitted. */
export const billList =
  (bills: Kind, party: 'borrower' | 'regulator', fields: string): Operation =>
  (ask, me) => {
    const seen = bills.all.filter(row => row.parties[party] === me.company && (party === 'borrower' || row.STATUS >= 5))
    // Fields are picked after `show`, since some, such as PAYMENT_STATUS, exist only in what it
    // returns.
    const rows = seen.map(row => take(fields, bills.show(row, me)))
    return { page: pageOf(ask, me, rows) }
  }

export const billDetail =
  (bills: Kind, name: string, fields: string, each: typeof toPay): Operation =>
  (ask, me) => {
    const row = bills.read(ask, me)
    return { [name]: take(fields, bills.show(row, me)), detail: statementsIn(row).map(held => each(held, me)) }
  }

/** Passes or rejects a bill. The regulator's remark is stored separately from the bill's own REMARK. */
export function decide(bills: Kind, ask: Row, me: User, passes: boolean, EXEC_AUDIT_REMARK: string) {
  // A remark is required for a rejection alone; a bill can be passed without one.
  if (!passes && !EXEC_AUDIT_REMARK) refuse('请输入驳回说明')
  bills.do(passes ? 'pass' : 'reject', bills.one(ask, me), me, { EXEC_AUDIT_REMARK })
}

const STATEMENT =
  'MID STATEMENT_CODE STATUS PAYMENT_STATUS PAYMENT_STATUS_NAME PROJECT_CODE PROJECT_NAME COST_NAME SETTLE_AMOUNT CREATE_DATE ' +
  'PAYER_COMPANY_CODE PAYER_COMPANY_NAME PAYEE_COMPANY_NAME'
const PAYMENT =
  'MID TIMEMD5 PAYMENT_CODE STATUS STATUS_NAME PAYMENT_WAY PAYMENT_AMOUNT PAYMENT_DATE CREATE_DATE PAYER_COMPANY_CODE ' +
  `PAYER_COMPANY_NAME PAYEE_COMPANY_CODE PAYEE_COMPANY_NAME PAYEE_BANK ${TYPED}`
const paymentDetail = billDetail(payment, 'info', `${PAYMENT} PAYMENT_WAY_NAME`, toPay)

export const fees: Area = {
  'com.quorin.scf.client.mobile.feeSettlement.list': billList(statement, 'borrower', `${STATEMENT} PAYEE_COMPANY_CODE`),
  'com.quorin.scf.client.mobile.feeSettlement.detail': statementDetail,
  'com.quorin.scf.manage.mobile.feeSettlement.list': billList(statement, 'regulator', `${STATEMENT} PAYEE_ORG_CODE`),
  'com.quorin.scf.manage.mobile.feeSettlement.detail': statementDetail,

  'com.quorin.scf.client.mobile.payment.service.page': billList(payment, 'borrower', `${PAYMENT} PAYMENT_WAY_STR`),
  'com.quorin.scf.client.mobile.payment.service.info': paymentDetail,
  'com.quorin.scf.client.mobile.payment.service.statement.page': payable,
  'com.quorin.scf.client.mobile.payment.service.companyInfo'({ CODE }) {
    const [account] = accountsOf(CODE)
    if (!account) return {}
    const atBank = { PR_MALLCODE: merchantOf(account.name), PR_MALLNAME: '临澄供应链平台', PR_BANK_ACCOUNT_NAME: companyName(CODE) }
    // The names run against their content: COMPANY_ACCOUNTS_NAME carries the bank's code and
    // COMPANY_ACCOUNTS_CODE the account number.
    return { data: { COMPANY_ACCOUNTS_NAME: account.code, COMPANY_ACCOUNTS_CODE: account.name, ...atBank } }
  },
  'com.quorin.scf.client.mobile.payment.service.save'(ask, me) {
    const isNewOnline = !ask.MID && Number(ask.PAYMENT_WAY) === ONLINE
    // The merchant number is "M" and the last six digits of the account, so an account ending in
    // 529902 needs M529902. An edit skips this check.
    if (isNewOnline && ask.PAYEE_MALLCODE !== merchantOf(String(ask.PAYEE_ACCOUNT))) refuse('商户号不属于收款账号')
    const row = savePayment(ask, me)
    return row.PAYMENT_WAY === ONLINE ? { MID: row.MID, url: bankPageOf(row) } : {}
  },
  'com.quorin.scf.client.mobile.payment.service.online.continue'(ask, me) {
    const row = payment.one(ask, me)
    // Only a payment still at 2 can go on, and it returns to the same bank order instead of
    // getting a new one.
    if (row.STATUS !== 2 || row.parties.borrower !== me.company) refuse('该付款单当前不能继续付款')
    return { data: { PAYMENT_URL: bankPageOf(row) } }
  },
  'com.quorin.scf.client.mobile.payment.service.submit': bareStep(payment, 'apply'),
  'com.quorin.scf.client.mobile.payment.service.recall': bareStep(payment, 'revoke'),
  'com.quorin.scf.client.mobile.payment.service.remove': bareStep(payment, 'delete'),
  'com.quorin.scf.manage.mobile.payment.service.page': billList(payment, 'regulator', PAYMENT),
  'com.quorin.scf.manage.mobile.payment.service.detail': paymentDetail,
  'com.quorin.scf.manage.mobile.payment.service.confirm': (ask, me) =>
    decide(payment, ask, me, ask.AUDIT_STATUS === '1', ask.EXEC_AUDIT_REMARK),
}
