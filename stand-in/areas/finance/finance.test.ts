/*
 * Runs the finance bills through their steps as the parties' users and checks what each step
 * leaves behind in the others. The first test follows one receipt through financing, loan and
 * repayment to its release; the others cover contracts, rejections, approvals and the seeds. Steps
 * are mostly run straight on the kinds, while two tests also go through the server's operations
 * and its approval page. The helpers look a bill up again by its key, because its state moves on
 * after the test first got hold of it.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { total } from '../../figures'
import { userNamed } from '../../people'
import { begin, take, type Kind, type Row } from '../../records'
import { standIn } from '../../server'
import { openSession } from '../../sessions'
import { signData, signedContract } from '../../signing'
import { application, assessment, pledge, project, release, saveApplication } from './financing'
import { lend, loan, redemption, register, registration, repayment, saveRedemption } from './loans'
import { isFree, PLEDGED, receipt, RELEASED, saveReceipt, transfer } from './receipts'
import { lineOf, shares, stock } from './stock'

// The seeds are rebuilt for each test, which takes seconds on a busy machine.
vi.setConfig({ testTimeout: 60_000, hookTimeout: 60_000 })

// The kinds are shared by the whole module and the tests move their rows, so without a fresh start
// one test's steps would change what the next finds.
beforeEach(() => {
  standIn.reset()
  begin()
})

/**
 * Only the key is taken from `row`, so an outdated copy can be passed: the step runs on the bill
 * as it is stored now.
 */
const act = (login: string, does: string, kind: Kind, row: Row, sent: Row = {}) =>
  kind.do(does, kind.one(take(kind.key, row), userNamed(login)), userNamed(login), sent)
const signed = (login: string, bill: string) => signedContract(bill, userNamed(login))
const now = (kind: Kind, row: Row) => kind.find(take(kind.key, row))!
/**
 * Two logins are needed: the clerk submits, and the approver, whose login ends in 2, decides.
 */
const approve = (party: string, kind: Kind, row: Row) => [act(party, 'submit', kind, row), act(`${party}2`, 'pass', kind, row)]

// CP001 has a guarantor and CP003 has none. Without one the assessment moves from 50 to 70 by
// itself, so the guarantor's step is left out.
test.each([
  ['CP001', true],
  ['CP003', false],
])('a receipt goes from the stock to its release (product %s, guaranteed: %s)', (FINANCE_GOODS_CODE, guaranteed) => {
  const borrower = userNamed('borrower')
  const line = stock.all.find(({ GOODS_PRICE, GOODS_WEIGHT }) => GOODS_PRICE === 672 && GOODS_WEIGHT > 10_000)!
  const free = shares(line).AVAILABLE_WEIGHT
  const paper = saveReceipt({ NAME: '动力煤仓单', goodsList: [lineOf(line, 10, 1000)] }, borrower)
  act('borrower', 'apply', receipt, paper)
  approve('keeper', receipt, paper)
  // The weight is taken from the stock line once the receipt is approved, before any financing.
  expect(shares(line).AVAILABLE_WEIGHT).toBe(free - 1000)

  const applied = saveApplication({ FINANCE_GOODS_CODE, STOCK_RECEIPT_CODE: paper.CODE, USAGE_CYCLE: 90 }, borrower)
  const { PROJECT_CODE } = applied
  act('borrower', 'apply', application, applied, signed('borrower', PROJECT_CODE))
  approve('regulator', application, applied)
  approve('regulator', assessment, applied)
  // Amounts are sent as text, as a form would; the check below expects the number 300,000.
  act('funder', 'pass', assessment, applied, { PROJECT_FINANCE_AMOUNT: '300000', ...signed('funder', PROJECT_CODE) })
  if (guaranteed) act('guarantor', 'pass', assessment, applied)
  approve('keeper', assessment, applied)
  expect(now(application, applied)).toMatchObject({ STATUS: 100, PROJECT_FINANCE_AMOUNT: 300_000 })
  expect(now(receipt, paper)).toMatchObject({ FINANCE_STATUS: PLEDGED, PROJECT_CODE })
  expect(() => act('borrower', 'cancel', receipt, paper, signed('borrower', paper.CODE))).toThrow('已质押')

  lend({ PROJECT_CODE, LOAN_AMOUNT: '280000' }, userNamed('funder'))
  // A project is lent to once: even 1 more is refused, though 20,000 of the grant is unused.
  expect(() => lend({ PROJECT_CODE, LOAN_AMOUNT: 1 }, userNamed('funder'))).toThrow('已放款')
  const asked = saveRedemption({ PROJECT_CODE }, borrower)
  act('borrower', 'apply', redemption, asked)
  act('funder', 'pass', redemption, asked, { INTEREST_AMOUNT: '1015.1', OTHER_FEE: '0.2' })
  // The refused call must leave the redemption usable, since the same one is registered with a
  // contract on the next line.
  expect(() => register(take('REDEEM_CODE', asked), borrower)).toThrow('请先完成签章')
  const paid = register({ REDEEM_CODE: asked.REDEEM_CODE, ...signed('borrower', PROJECT_CODE) }, borrower)
  // 280,000 lent + 1,015.10 interest + 0.20 other fee = 281,015.30.
  expect(paid.TOTAL_AMOUNT).toBe(281_015.3)
  act('funder', 'pass', registration, paid, signed('funder', PROJECT_CODE))
  approve('regulator', registration, paid)
  approve('keeper', registration, paid)
  if (guaranteed) act('guarantor', 'pass', registration, paid)

  // REPAID_AMOUNT counts the principal alone, without interest and fee, so it equals the loan and
  // the project closes.
  expect(now(project, applied)).toMatchObject({ STATUS: 20, LOANED_AMOUNT: 280_000, REPAID_AMOUNT: 280_000 })
  expect(now(receipt, paper)).toMatchObject({ STATUS: 100, FINANCE_STATUS: RELEASED })
  for (const kind of [pledge, loan, repayment, release]) expect(kind.all.filter(row => row.PROJECT_CODE === PROJECT_CODE)).toHaveLength(1)
})

test('a funder passes only with a contract that he has signed for this bill', () => {
  // Needs two bills waiting for the funder: the second supplies a contract that is properly signed
  // but belongs to another bill.
  const [row, other] = assessment.all.filter(({ STATUS, parties }) => STATUS === 40 && parties.guarantor) as [Row, Row]
  const unsigned = signData(row.PROJECT_CODE, userNamed('funder'))
  // Four cases: no contract, one prepared but not signed, one signed by the borrower, and the
  // funder's own for the other bill.
  for (const contract of [{}, unsigned, signed('borrower', row.PROJECT_CODE), signed('funder', other.PROJECT_CODE)])
    expect(() => act('funder', 'pass', assessment, row, { PROJECT_FINANCE_AMOUNT: 1000, ...contract })).toThrow('请先完成签章')
  expect(() => act('guarantor', 'pass', assessment, row)).toThrow('权限')
})

test("a rejection reaches the borrower under its party's name and frees the receipt; a stale one is refused", async () => {
  const keeper = standIn.as('keeper')
  const [row] = (await keeper('com.quorin.scf.manage.mobile.risk.assess.service.audit.main', { STATUS: 70 })).data.page.result
  const reject = ({ MID, TIMEMD5 }: Row) =>
    keeper('com.quorin.scf.manage.mobile.project.risk.inside.audit', { MID, TIMEMD5, INSIDE_AUDIT_REMARK: '货物短少' })
  // Submitting and withdrawing brings the bill back to 70, but its TIMEMD5 is no longer the one in
  // `row`. The state alone would not show the change.
  act('keeper', 'submit', assessment, row)
  act('keeper', 'withdraw', assessment, row)
  await expect(reject(row)).rejects.toThrow('数据已被修改')
  await reject(assessment.show(now(assessment, row), userNamed('keeper')))
  // The keeper's page sends its remark as INSIDE_AUDIT_REMARK, yet it must be stored as the
  // keeper's own and leave the regulator's earlier remark untouched.
  expect(now(application, row)).toMatchObject({ STATUS: 75, STORAGER_AUDIT_REMARK: '货物短少', INSIDE_AUDIT_REMARK: '资料齐全，同意' })
  expect(isFree(receipt.find({ CODE: row.STOCK_RECEIPT_CODE })!)).toBe(true)
})

test('every kind with an approval is submitted by its type and decided on the approval page', async () => {
  // Kind, party, the state in which it waits for submission, the state after a rejection, and the
  // prefix of the fields that keep the verdict.
  const approvals = [
    [receipt, 'keeper', 310, 320, 'CANCEL_AUDIT'],
    [application, 'regulator', 15, 20, 'PLATFORM_AUDIT'],
    [assessment, 'regulator', 5, 15, 'INSIDE_AUDIT'],
    [registration, 'keeper', 40, 45, 'STORAGER_AUDIT'],
  ] as const
  for (const [kind, party, open, rejected, stage] of approvals) {
    const row = kind.all.find(row => row[kind.state] === open)!
    const [billNo, billType] = [row[kind.key], kind.is.type!]
    await standIn.as(party)('com.quorin.scf.manage.mobile.common.workflow.submit', { BILLCODE: billNo, BILLTYPE_CODE: billType })
    // The approval page gets its session from the query, so the approver's is opened here and
    // passed along.
    const query = new URLSearchParams({ billNo, billType, cookieKey: 'ID', cookieValue: `${party}2@${openSession(`${party}2`)}` })
    const body = new URLSearchParams({ does: 'reject', remark: '不同意' })
    await standIn.fetch(`/stand-in/manage/qvpaas/comp/wx/redirect/audit.htm?${query}`, { method: 'POST', body })
    expect(now(kind, row), kind.name).toMatchObject({ [kind.state]: rejected, [`${stage}_REMARK`]: '不同意' })
  }
})

test('the seeds fill every state, and agree with each other', () => {
  for (const kind of [receipt, transfer, application, assessment, project, redemption, registration]) {
    // Collects the states without a row, so that a failure names the missing ones.
    const empty = [...kind.states.keys()].filter(state => !kind.all.some(row => row[kind.state] === Number(state)))
    expect(empty, kind.name).toEqual([])
  }
  const running = project.all.filter(({ STATUS }) => STATUS === 10).map(row => row.STOCK_RECEIPT_CODE)
  const pledged = receipt.all.filter(row => row.FINANCE_STATUS === PLEDGED).map(row => row.CODE)
  // Sorted because only the content counts: a receipt is pledged exactly while its project is
  // running.
  expect(pledged.sort()).toEqual(running.sort())
  expect(total(loan.all, 'LOAN_AMOUNT')).toBe(total(project.all, 'LOANED_AMOUNT'))
  expect(total(repayment.all, 'REPAY_AMOUNT')).toBe(total(project.all, 'REPAID_AMOUNT'))
  // A negative weight would mean that the seeded receipts take more from a line than it holds.
  expect(stock.all.filter(line => shares(line).AVAILABLE_WEIGHT < 0)).toEqual([])
})
