/** Applications for an invoice of paid fees: the borrower makes them, the regulator confirms them. A statement belongs to one at most. */
import { totalMoney } from '../../figures'
import { bareStep, type Area, type Operation } from '../../operations'
import { company, userNamed, type User } from '../../people'
import { companyName, earlier, kind, refuse, take, type Kind, type Row } from '../../records'
import { soon } from '../../seeds'
import {
  billDetail,
  billList,
  claimed,
  CONFIRMED,
  daysAfter,
  decide,
  holderOf,
  IN_BILL,
  isPaid,
  oldestStatements,
  play,
  REJECTED,
  SENT,
  statement,
} from './fees'

/**
 * The only way out of state 10 to a new application is through "save", which leads back to 0,
 * because "apply" starts from 0 alone. No step leaves 15, so a confirmed application can't be
 * edited, revoked or deleted.
 */
const invoice: Kind = kind('开票申请', 'APPLY_CODE', 'borrower regulator', {
  mark: 'KP',
  seeds: 0,
  states: '0:已保存 5:待确认 10:已驳回 15:已开票',
  dictionary: 'finance/发票状态',
  steps: [
    [[0, 10], 'save', 'borrower', 0],
    [0, 'apply', 'borrower', 5],
    [5, 'revoke', 'borrower', 0],
    [[0, 10], 'delete', 'borrower', null],
    [5, 'pass', 'regulator clerk', 15],
    [5, 'reject', 'regulator clerk', 10],
  ],
})

const toInvoice = (row: Row, me: User) =>
  take(`${IN_BILL} SETTLE_DATE REMARK FUNDER_COMPANY_CODE FUNDER_COMPANY_NAME`, statement.show(row, me))

/**
 * Copied unchanged from the form and also part of the lists of returned fields, so a name added
 * here is both stored and shown. Amount and statements are left out because saveInvoice works them
 * out itself.
 */
const TYPED =
  'INVOICE_TYPE INVOICE_HEADER_NAME TAX_NUMBER BANK_ACCOUNT BANK_NAME REMARK RECEIVE_LXR RECEIVE_LXRTEL RECEIVE_EMAIL FULL_ADDRESS ' +
  'RECEIVE_ADDRESS RECEIVE_PROVINCE_CODE RECEIVE_PROVINCE_NAME RECEIVE_CITY_CODE RECEIVE_CITY_NAME RECEIVE_AREA_CODE RECEIVE_AREA_NAME'

/**
 * Creates an application, or edits the one that `main` names. The checks come before the first
 * write, so a refused request leaves the stored application as it was. An empty `detailList` is
 * refused by `claimed`.
 */
function saveInvoice({ main = {}, detailList = [], submit }: Row, me: User) {
  const former = invoice.named(main) ? invoice.one(main, me) : undefined
  const rows = claimed(
    detailList.map((row: Row) => row.STATEMENT_CODE),
    invoice,
    me,
    former,
  )
  // Paid means that the regulator has confirmed the payment (15). A transfer that is still waiting
  // at 5 does not count.
  if (!rows.every(isPaid)) refuse('结算单尚未付款，不能申请开票')
  // An application names a single DATAS_SUPPLIER, so its statements must share that funder.
  if (rows.some(row => row.parties.funder !== main.DATAS_SUPPLIER)) refuse('结算单的资金方与开票方不一致')
  // The amount is summed from the stored statements, not taken from the request. `statements` must
  // hold the codes, since `holderOf` searches them to see which statements are taken.
  const sent = {
    DATAS_SUPPLIER: main.DATAS_SUPPLIER,
    DATAS_SUPPLIERNAME: companyName(main.DATAS_SUPPLIER),
    DATAS_CUSTOMERNAME: companyName(me.company),
    INVOICE_AMOUNT: totalMoney(rows, 'SETTLE_AMOUNT'),
    statements: rows.map(row => row.STATEMENT_CODE),
  }
  const row = former ? invoice.do('save', former, me, sent) : invoice.add({ ...sent, CREATE_DATE: soon() }, me)
  Object.assign(row, take(TYPED, main))
  // Only the number 1 submits; with the text "1" the application stays saved at 0.
  return submit === 1 ? invoice.do('apply', row, me) : row
}

/** When an application is edited, its own statements stay selectable. */
const invoiceable: Operation = ({ STATEMENT_CODES, APPLY_CODE_PARAM, FUNDER_COMPANY_CODE }, me) => {
  // A statement in no application gives undefined, which is in the list. While application A is
  // edited, those held by A pass too and those held by B drop out.
  const isOpen = (row: Row) => [undefined, APPLY_CODE_PARAM].includes(holderOf(invoice, row)?.APPLY_CODE)
  const fits = (row: Row) => !FUNDER_COMPANY_CODE || row.parties.funder === FUNDER_COMPANY_CODE
  const rows = STATEMENT_CODES
    ? claimed(STATEMENT_CODES, invoice, me)
    : statement.all.filter(row => row.parties.borrower === me.company && isPaid(row) && isOpen(row) && fits(row))
  return { list: rows.map(row => toInvoice(row, me)) }
}

/**
 * One entry for each of the seven oldest statements. They must be paid already: the first fifteen
 * entries of `paymentWays` in fees.ts end in a confirmed payment, so a list longer than that would
 * make saveInvoice refuse.
 */
const invoiceWays = [CONFIRMED, CONFIRMED, CONFIRMED, REJECTED, SENT, SENT, '']

earlier(() => {
  const me = userNamed('borrower')
  const oldest = oldestStatements(me)
  invoiceWays.forEach((way, i) => {
    const row = oldest[i]!
    // The seeded payments are dated two days after their statement, so five days puts the
    // application after the payment.
    daysAfter(row, 5)
    const firm = company.read({ COMPANY_CODE: me.company }, me)
    const main = {
      DATAS_SUPPLIER: row.parties.funder,
      INVOICE_TYPE: i % 3 ? '20' : '10',
      INVOICE_HEADER_NAME: firm.COMPANY_NAME,
      TAX_NUMBER: firm.COMPANY_TANU,
      BANK_ACCOUNT: '6222100000529902',
      BANK_NAME: '临江商业银行港区支行',
      RECEIVE_LXR: me.name,
      RECEIVE_LXRTEL: me.mobile,
      RECEIVE_EMAIL: 'caiwu@example.com',
      RECEIVE_ADDRESS: firm.COMPANY_ADDR,
      FULL_ADDRESS: [firm.AREA_PROVINCE, firm.AREA_CITY, firm.AREA_JURISDICTION].join(' '),
    }
    // `submit` is left out, so the application starts at 0 and `way` alone decides how far it
    // goes; an empty way leaves it saved.
    play(invoice, saveInvoice({ main, detailList: [row] }, me), way)
  })
})

const APPLICATION = `MID TIMEMD5 APPLY_CODE STATUS STATUS_NAME CREATE_DATE INVOICE_AMOUNT INVOICE_TYPE_NAME ${TYPED}`
const FOR_BORROWER = `${APPLICATION} DATAS_SUPPLIER DATAS_SUPPLIERNAME`
const FOR_REGULATOR = `${APPLICATION} DATAS_CUSTOMERNAME`

export const feeInvoices: Area = {
  'com.quorin.scf.client.mobile.invoiceApply.list': billList(invoice, 'borrower', FOR_BORROWER),
  'com.quorin.scf.client.mobile.invoiceApply.detail': billDetail(invoice, 'main', FOR_BORROWER, toInvoice),
  'com.quorin.scf.client.mobile.invoiceApply.settlement': invoiceable,
  'com.quorin.scf.client.mobile.invoiceApply.save': (ask, me) => void saveInvoice(ask, me),
  'com.quorin.scf.client.mobile.invoiceApply.submit': bareStep(invoice, 'apply'),
  'com.quorin.scf.client.mobile.invoiceApply.revoke': bareStep(invoice, 'revoke'),
  'com.quorin.scf.client.mobile.invoiceApply.del': bareStep(invoice, 'delete'),
  'com.quorin.scf.manage.mobile.invoiceApply.list': billList(invoice, 'regulator', FOR_REGULATOR),
  'com.quorin.scf.manage.mobile.invoiceApply.detail': billDetail(invoice, 'main', FOR_REGULATOR, toInvoice),
  'com.quorin.scf.manage.mobile.invoiceApply.confirm': (ask, me) => decide(invoice, ask, me, ask.pass === true, ask.REMARK),
}
