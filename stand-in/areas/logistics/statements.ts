/** Freight is billed once all waybills of a contract are unloaded. Each line of a confirmed statement is invoiced and paid by itself. */
import { cents, totalMoney } from '../../figures'
import { pageOf, type Area } from '../../operations'
import type { User } from '../../people'
import { kind, refuse, take, type Kind, type Row } from '../../records'
import { day, soon, value } from '../../seeds'
import { isUnloaded, partWaySince, waybill, waybillsOf } from './consignments'
import { freightContract, inTurn, SIGNED } from './freight-contracts'

/**
 * Values of CONFIRM_FLAG, the decision on a statement as a whole.
 */
const [OPEN, CONFIRMED, REJECTED] = [0, 1, -1]
/**
 * Values of a line's PHASE. Their order matters: `>=` is used on them to tell whether a step has
 * been reached.
 */
const [UNASKED, ASKED, INVOICED, PAID] = [0, 1, 2, 3]

/**
 * The contract must be signed and its last waybill unloaded. `every` is also true of an empty
 * list, so the signature alone decides while a contract has no waybills.
 */
const isDone = (made: Row) => made.SEAL_STATE === SIGNED && waybillsOf(made).every(isUnloaded)
/**
 * The end date is a parameter because seeded statements end somewhere in the past, while one made
 * by a running waybill ends on the current day.
 */
const billFor = (made: Row, BILL_END_DATE: string) => ({
  LOGISTIC_BILLCODE: made.LOGISTIC_BILLCODE,
  CONTRACT_NO: made.CONTRACT_BILLCODE,
  ORG_NAME: made.TRUSTEE_NAME,
  ORG_CODE: made.TRUSTEE_CODE,
  BILL_START_DATE: made.CONTRACT_DATE,
  BILL_END_DATE,
})

/** Each line of the contract, for what was really loaded. */
function feesOf(bill: Row): Row[] {
  const made = freightContract.all.find(made => made.CONTRACT_BILLCODE === bill.CONTRACT_NO)!
  // The weights actually loaded are summed once, and each line of the contract charges that same
  // quantity. Loads of 30 and 24.5 make 54.5 for every line.
  const SETTLEMENT_QUANTITY = cents(waybillsOf(made).reduce((sum, load) => sum + load.CONSIGN_AWEIGHT, 0))
  return made.detailList.map((line: Row, at: number) => {
    // The price includes tax and the tax rate is a fraction. 54.5 at a price of 40 gives 2180, and
    // with a rate of 0.09 the net amount is 2180 / 1.09 = 2000.
    const SETTLEMENT_AMOUNT = cents(SETTLEMENT_QUANTITY * line.GOODS_INPRICE)
    return {
      ...take('BILL_BILLCODE CONTRACT_NO', bill),
      EXPENCE_ACCOUNT_NAME: line.FEEITEM_NAME,
      BUSINESS_BILLCODE: made.LOGISTIC_BILLCODE,
      BATCH_NO: `${bill.CONTRACT_NO}-${at + 1}`,
      SETTLEMENT_QUANTITY,
      SETTLEMENT_UNIT: '吨',
      SETTLEMENT_PRICE: Number(line.GOODS_INPRICE),
      SETTLEMENT_AMOUNT,
      NET_AMOUNT: cents(SETTLEMENT_AMOUNT / (1 + Number(line.GOODS_TAXRATE))),
    }
  })
}

/** The seed cases that a company's statements cycle through: the decision, then the phase of each of the two lines. */
const cases = [
  [OPEN],
  [OPEN],
  [CONFIRMED, UNASKED, UNASKED],
  [CONFIRMED, ASKED, UNASKED],
  [CONFIRMED, INVOICED, INVOICED],
  [CONFIRMED, PAID, PAID],
  [OPEN],
  [REJECTED],
]
/**
 * Wraps around after the eight cases: turn 10 gives index 2, a confirmed statement with both lines
 * unasked.
 */
const caseOf = (turn: number) => cases[turn % cases.length]!

/**
 * A confirmed statement can be reopened, but no step leads out of a rejection.
 */
const statement: Kind = kind('对账单', 'BILL_BILLCODE', 'shipper', {
  mark: 'DZ',
  state: 'CONFIRM_FLAG',
  states: '0:待确认 1:已确认 -1:已驳回',
  steps: [
    [OPEN, 'confirm', 'shipper', CONFIRMED],
    [OPEN, 'reject', 'shipper', REJECTED],
    [CONFIRMED, 'reopen', 'shipper', OPEN],
  ],
  // As a getter this reads the contracts when the seeds are asked for, not when the definition is
  // written down.
  get seeds() {
    return inTurn(freightContract.all.filter(isDone)).map(({ row, turn }) => {
      const [CONFIRM_FLAG] = caseOf(turn)
      // Confirmed and rejected statements both get a person and a time. For open ones this is
      // `false`, which spreads to nothing. The share of 0.6 puts the decision after the
      // statement's end date at 0.5.
      const decided = CONFIRM_FLAG !== OPEN && { CONFIRM_PERSON: value('PERSON', turn), CONFIRM_TIME: partWaySince(row.CONTRACT_DATE, 0.6) }
      return { ...billFor(row, partWaySince(row.CONTRACT_DATE, 0.5).slice(0, 10)), parties: row.parties, CONFIRM_FLAG, ...decided }
    })
  },
  // The settlement number is not stored. It is the statement's number with YF in place of its
  // first two characters.
  shown: row => ({ ...take('ORG_NAME ORG_CODE', row), SETTLEMENT_BILLCODE: 'YF' + row.BILL_BILLCODE.slice(2) }),
})

/** The carrier makes out the invoice when INVOICE_TIME has come, and it is paid at PAYMENT_TIME. */
const fee: Kind = kind('账单明细', 'SEQUENCE_NO', 'shipper', {
  mark: 'LS',
  state: 'PHASE',
  states: '0:未要求开票 1:已要求开票 2:已开票 3:已支付',
  steps: [
    [UNASKED, 'ask', 'shipper', ASKED],
    [ASKED, 'withdraw', 'shipper', UNASKED],
    [ASKED, 'INVOICE_TIME', 'clock', INVOICED],
    [INVOICED, 'PAYMENT_TIME', 'clock', PAID],
  ],
  get seeds() {
    // The turns are counted anew over the statements and must agree with those used for the
    // statements' own seeds. Otherwise the phases of one case would land on the decision of
    // another.
    return inTurn(statement.all).flatMap(({ row, turn }) =>
      feesOf(row).map((line, at) => {
        const PHASE = caseOf(turn)[at + 1] ?? UNASKED
        // Steps already reached lie at 0.7, 0.8 and 0.9 of the way, all after the confirmation at
        // 0.6. A step not reached has no time.
        const moment = (phase: number) => (PHASE >= phase ? partWaySince(row.BILL_START_DATE, 0.6 + phase / 10) : undefined)
        const times = { INVOICE_APPLY_TIME: moment(ASKED), INVOICE_TIME: moment(INVOICED), PAYMENT_TIME: moment(PAID) }
        return { ...line, parties: row.parties, PHASE, ...times }
      }),
    )
  },
})
/**
 * Takes no user, so callers first pick the statement through `shownTo` or `one`.
 */
const linesOf = ({ BILL_BILLCODE }: Row) => fee.all.filter(line => line.BILL_BILLCODE === BILL_BILLCODE)
/**
 * Derived from the line's own number and not stored, so a search by request number has to compute
 * it for the lines.
 */
const requestNumber = (line: Row) => 'KP' + line.SEQUENCE_NO.slice(2)

waybill.when(11, (load, me) => {
  const made = freightContract.all.find(made => made.LOGISTIC_BILLCODE === load.LOGISTIC_BILLCODE)!
  // Waybills unloaded before the last one stop here, so the contract is billed when nothing of it
  // is still under way.
  if (!isDone(made)) return
  // The statement has to be added before its lines, because they copy the BILL_BILLCODE that it
  // gets on being added.
  const bill = statement.add(billFor(made, day()), me, made.parties)
  for (const line of feesOf(bill)) fee.add(line, me, made.parties)
})

const FEE = 'SEQUENCE_NO BUSINESS_BILLCODE SETTLEMENT_AMOUNT SETTLEMENT_QUANTITY SETTLEMENT_UNIT CONTRACT_NO BATCH_NO'
const BILL = 'BILL_BILLCODE SETTLEMENT_BILLCODE BILL_START_DATE BILL_END_DATE ORG_NAME ORG_CODE'

/**
 * SETTLEMENT_AMOUNT totals the lines with tax, BILL_TOTAL_AMOUNT totals them without it.
 */
function withLines(bill: Row): Row {
  const lines = linesOf(bill)

  const detailList = lines.map(line => take(FEE + ' EXPENCE_ACCOUNT_NAME', line))
  return {
    ...take(BILL, bill),
    SETTLEMENT_AMOUNT: totalMoney(lines, 'SETTLEMENT_AMOUNT'),
    BILL_TOTAL_AMOUNT: totalMoney(lines, 'NET_AMOUNT'),
    detailList,
  }
}

function lineIn(bill: Row, line: Row): Row {
  // Phases are cumulative: PHASE 2 counts as asked and invoiced but not paid. Times go out only
  // for steps reached, which matters because a request stores the invoice and payment times ahead.
  const [asked, invoiced, paid] = [ASKED, INVOICED, PAID].map(phase => line.PHASE >= phase)
  return {
    ...take(BILL + ' CONFIRM_FLAG CONFIRM_FLAGSTR CONFIRM_PERSON CONFIRM_TIME', bill),
    ...take(FEE + ' SETTLEMENT_PRICE', line),
    INVOICE_APPLY_FLAG: Number(asked),
    INVOICE_APPLY_FLAGSTR: asked ? '已要求开票' : '未要求开票',
    INVOICE_FLAG: Number(invoiced),
    ...(asked && { INVOICE_APPLY_CODE: requestNumber(line), INVOICE_APPLY_TIME: line.INVOICE_APPLY_TIME }),
    ...(invoiced && { INVOICE_TIME: line.INVOICE_TIME, PAYMENT_STATESTR: paid ? '支付成功' : '待支付' }),
    PAYMENT_FLAG: Number(paid),
    PAYMENT_FLAGSTR: paid ? '是' : '否',
    ...(paid && { PAYMENT_TIME: line.PAYMENT_TIME, PAYMENT_TYPESTR: '电汇' }),
    DATA_PROMOTER_DATE: bill.BILL_START_DATE,
    PR_DEN_DATE: bill.BILL_END_DATE,
  }
}

const allLines = (bills: Row[]) => bills.flatMap(bill => linesOf(bill).map(line => lineIn(bill, line)))

/** The last three steps of an order's tracking. */
export function settlementOf({ LOGISTIC_BILLCODE }: Row, me: User) {
  // Statements are narrowed to what this user is shown before the order number is matched, and
  // everything below derives from them.
  const bills = statement.shownTo(me).filter(bill => bill.LOGISTIC_BILLCODE === LOGISTIC_BILLCODE)
  const asked = allLines(bills).filter(line => line.INVOICE_APPLY_FLAG)
  // A line is paid in one sum, so the amount paid is its whole settlement amount and nothing
  // remains due.
  const payment = ({ PAYMENT_TIME, SETTLEMENT_AMOUNT }: Row) => ({
    PAYMENT_STATE: 1,
    PAYMENT_TYPE: 1,
    PAYMENT_TIME,
    ACTUAL_AMOUNT_PAID: SETTLEMENT_AMOUNT,
    NEED_AMOUNT_PAID: 0,
  })
  return {
    checkBillList: bills.map(bill => take('BILL_BILLCODE CONFIRM_FLAG CONFIRM_PERSON CONFIRM_TIME', bill)),
    checkBillDetailList: asked.map(line => take('INVOICE_APPLY_TIME SETTLEMENT_AMOUNT INVOICE_FLAG INVOICE_TIME', line)),
    paymentList: asked.filter(line => line.PAYMENT_FLAG).map(payment),
  }
}

export const statements: Area = {
  'com.quorin.zod.lytmsxt.wx.checkbill.list': (ask, me) => {
    const open = statement.shownTo(me).filter(bill => bill.CONFIRM_FLAG === OPEN)
    return { page: pageOf(ask, me, open.map(withLines)) }
  },
  'com.quorin.zod.lytmsxt.wx.checkbill.confirm.update': ({ PKIDS, CONFIRM_FLAG, CONFIRM_MSG }, me) => {
    if (!Array.isArray(PKIDS) || !PKIDS.length) refuse('请选择对账单')
    // The number 1 confirms; any other value rejects.
    const does = CONFIRM_FLAG === CONFIRMED ? 'confirm' : 'reject'
    for (const BILL_BILLCODE of PKIDS)
      statement.do(does, statement.one({ BILL_BILLCODE }, me), me, { CONFIRM_MSG, CONFIRM_PERSON: me.name, CONFIRM_TIME: soon() })
  },
  'com.quorin.zod.lytmsxt.wx.checkbill.cancelConfirm.update': (ask, me) => {
    const bill = statement.one(ask, me)
    // An asked line can first be withdrawn, which makes reopening possible again. An invoiced or
    // paid line has no step back, so its statement stays confirmed.
    if (linesOf(bill).some(line => line.PHASE !== UNASKED)) refuse('该账单已有明细要求开票，不能取消确认')
    statement.do('reopen', bill, me, { CONFIRM_PERSON: '', CONFIRM_TIME: '' })
  },
  'com.quorin.zod.lytmsxt.wx.checkbill.detail.list': (ask, me) => {
    // Made a number to compare with INVOICE_FLAG. Any other queryType, or none, selects the lines
    // without an invoice.
    const invoiced = Number(ask.queryType === '已开发票')
    const lines = allLines(statement.shownTo(me)).filter(line => line.CONFIRM_FLAG === CONFIRMED && line.INVOICE_FLAG === invoiced)
    return { page: pageOf(ask, me, lines) }
  },
  'com.quorin.zod.lytmsxt.wx.checkbill.detail.report': (ask, me) => ({ page: pageOf(ask, me, allLines(statement.shownTo(me))) }),
  'com.quorin.zod.lytmsxt.wx.checkbill.detail.invoiceApply': ({ mainData, detailData }, me) => {
    if (!detailData?.length) refuse('开票明细不能为空')
    if (!mainData?.INVOICE_TYPE) refuse('发票类别不能为空')
    // One request covers one line: entries after the first in detailData are not read.
    const line = fee.one(detailData[0], me)
    if (statement.read(take('BILL_BILLCODE', line), me).CONFIRM_FLAG !== CONFIRMED) refuse('账单尚未确认')
    // The amount must be the same number as the line's settlement amount, so a line cannot be
    // invoiced in part.
    if (mainData.DATA_INMONEY !== line.SETTLEMENT_AMOUNT) refuse('申请金额与结算金额不符')
    // Both later times are fixed now, and the clock steps of `fee` move the line on when they
    // come. The payment must lie after the invoice, since it starts from the invoiced phase.
    fee.do('ask', line, me, { INVOICE_APPLY_TIME: soon(), INVOICE_TIME: soon(3), PAYMENT_TIME: soon(6) })
  },
  'com.quorin.zod.lytmsxt.wx.checkbill.detail.cancelInvoiceApply': ({ INVOICE_APPLY_CODE }, me) => {
    // The first search covers the lines of all companies; `fee.one` then looks the line up again
    // for this user. Withdrawing leaves the stored times in place, but `lineIn` hides them and a
    // new request overwrites them.
    const line = fee.all.find(line => requestNumber(line) === INVOICE_APPLY_CODE) ?? refuse('开票申请不存在')
    fee.do('withdraw', fee.one(take('SEQUENCE_NO', line), me), me)
  },
}
