/** A project with all its related bills. Members get the labels of codes with the rows; the regulator gets only the codes. */
import { list, pageOf, type Area, type Operation } from '../../operations'
import type { User } from '../../people'
import { take, type Kind, type Row } from '../../records'
import { agreementsOf } from './agreements'
import { certificatesInWords, headOf } from './applications'
import { paymentsOf, statementsOf } from './fees'
import { project } from './financing'
import { loan, redemption, repayment } from './loans'
import { receipt } from './receipts'
import { flagsOf, risksOf } from './risks'
import { stock, stockLine } from './stock'

/**
 * The pattern is anchored at both ends, so it matches whole field names only. STATUS_NAME and
 * FINANCE_STATUS_NAME match and are dropped; STATUS has no suffix and stays, as do PROJECT_NAME
 * and PROJECT_TYPE_STR, whose stems are not listed.
 */
const CODED = /^(CERTIFICATE_TYPE|FINANCE_STATUS|TYPE|STATEMENT_TYPE|PAYMENT_STATUS|STATUS|DATA_SOURCE|HANDLE_FLAG)_?(NAME|STR)$/
/**
 * Builds new objects, so the rows passed in keep their labels. Only top-level fields are tested: a
 * list nested inside a row goes through untouched.
 */
const withoutWords = (rows: Row[]) => rows.map(row => Object.fromEntries(Object.entries(row).filter(([name]) => !CODED.test(name))))
/**
 * Each value must be a list of rows, since withoutWords maps over it. A single object such as the
 * project head has to stay outside this call, as in track.detail.
 */
const eachWithoutWords = (lists: Record<string, Row[]>) =>
  Object.fromEntries(Object.entries(lists).map(([name, rows]) => [name, withoutWords(rows)]))

const page = (ask: Row, me: User) => {
  // flagsOf works on the stored row, not on the head, and is spread last, so a flag wins over a
  // head field of the same name.
  const rows = project.allOf(me).map(row => ({ ...headOf(project, row, me), ...flagsOf(row) }))
  return pageOf(ask, me, rows)
}

function pledged(row: Row, me: User) {
  // Filtering the stock, rather than mapping the goods, gives each stock line at most once: two
  // goods lines with the same GOODS_CODEBILL lead to one track entry, and goods without a stock
  // line lead to none.
  const lines = stock.all.filter(line => row.goodsList.some((each: Row) => each.GOODS_CODEBILL === line.GOODS_CODEBILL))
  return {
    goods: row.goodsList,
    track: lines.map(line => stockLine(line, me)),
    certificate: certificatesInWords(row),
  }
}

function done(row: Row, me: User) {
  // Collects the records of one kind by PROJECT_CODE. Here me only shapes the shown head and does
  // not narrow the records, so access rests on the project.read in about, which runs first.
  const of = (kind: Kind, fits: (each: Row) => boolean = () => true) =>
    kind.all.filter(each => each.PROJECT_CODE === row.PROJECT_CODE && fits(each)).map(each => headOf(kind, each, me))
  // A project whose receipt is not found gets an empty list here, not a refusal.
  const paper = receipt.all.filter(({ CODE }) => CODE === row.STOCK_RECEIPT_CODE)
  return {
    receipt: paper.map(each => take('CODE NAME OWNER_NAME WAREHOUSE_NAME FINANCE_STATUS FINANCE_STATUS_NAME', receipt.show(each, me))),
    contract: agreementsOf(row),
    loanRecord: of(loan),
    // Drafts are private to the borrower, so they are left out.
    redeem: of(redemption, ({ STATUS }) => STATUS > 0),
    repayRecord: of(repayment),
    statement: statementsOf(row, me),
    payment: paymentsOf(row, me),
  }
}

/**
 * Turns a function of a project row into an operation. Only PROJECT_CODE is taken from the request
 * for the lookup, and ask comes last, so functions such as done can leave it out.
 */
const about =
  (answer: (row: Row, me: User, ask: Row) => Row): Operation =>
  (ask, me) =>
    answer(project.read({ PROJECT_CODE: ask.PROJECT_CODE }, me), me, ask)

export const projects: Area = {
  'com.quorin.scf.client.project.service.page': (ask, me) => ({ data: page(ask, me) }),
  'com.quorin.scf.client.mobile.project.service.info': about((row, me) => ({ project: headOf(project, row, me), ...pledged(row, me) })),
  'com.quorin.scf.client.mobile.project.service.track': about(done),
  'com.quorin.scf.client.mobile.project.risk.list': about((row, me) => ({
    list: risksOf(row, false, me),
    history: risksOf(row, true, me),
  })),
  'com.quorin.scf.client.mobile.loan.record.page': list('data.data', loan),

  'com.quorin.scf.manage.mobile.risk.manage.project.list': list('data.page', project, 'regulator', [10]),
  'com.quorin.scf.manage.mobile.project.goods.list': (ask, me) => ({ goods: project.read(ask, me).goodsList }),

  'com.quorin.scf.manage.mobile.project.track.list': (ask, me) => ({ page: page(ask, me) }),
  'com.quorin.scf.manage.mobile.project.track.detail': about((row, me) => ({
    project: headOf(project, row, me),
    ...eachWithoutWords(pledged(row, me)),
  })),
  'com.quorin.scf.manage.mobile.project.track.track': about((row, me) => eachWithoutWords(done(row, me))),
  'com.quorin.scf.manage.mobile.project.track.risk': about((row, me, ask) => ({
    tata: withoutWords(risksOf(row, ask.IS_HISTORY === 1, me)),
  })),
}
