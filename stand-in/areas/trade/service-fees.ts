/** What the winner of an auction owes the platform: the fee, its payment, and the invoice for it. */
import { cents } from '../../figures'
import { list, open, top, type Area, type Operation } from '../../operations'
import { house } from '../../parties'
import { anyoneOf } from '../../people'
import { companyName, kind, office, refuse, type Row } from '../../records'
import { day, soon, value } from '../../seeds'
import { bout, boutNamed, dealAmount, ranked } from './auctions'

/**
 * The fee is a thousandth of the deal: 1,250,000 gives 1,250.
 */
const owed = (won: Row) => ({ BOUT_CODE: won.BOUT_CODE, AMOUNT: cents(dealAmount(won) * 0.001) })
const payee = () => ({
  INNER_COMPANY_CODE: house,
  INNER_COMPANY_NAME: companyName(house),
  INNERBANK_NAME: '临江商业银行',
  INNERACCOUNTS_CODE: '622200010080',
})

/**
 * A fee moves from 0 to 5 when its payer registers the payment, and from 5 to 10 when the office
 * handles it. Reaching 10 triggers the hook below that issues the invoice.
 */
const fee = kind('服务费', 'SIGN_BILLCODE', 'payer', {
  mark: 'FW',
  states: '0:未缴纳 5:待处理 10:已处理',
  steps: [
    [0, 'pay', 'payer', 5],
    [5, 'handle', 'office', 10],
  ],
  // One for each past session that somebody has won.
  seeds: 20,
  fields: 'ORDER_BILLCODE DATA_SYSTEMDATE SERIAL_NUMBER',
  more: i => {
    const won = bout.all.filter(row => row.BOUT_STATUS === 60)[i]!
    // The first in the ranking is the winner and therefore the payer.
    const unpaid = { parties: { payer: ranked(won)[0]!.company }, ...owed(won), STATUS: 0 }
    if (!won.FREE_FLAG) return unpaid
    // Sessions that ended more than nine days ago count as handled. For later ones this is false,
    // which spreads to nothing, so STATUS stays 5 in the object below.
    const handled = won.END_DATE < soon(-9 * 1440) && { STATUS: 10, PAY_DEAL_TIME: soon(-i * 60) }
    return { ...unpaid, STATUS: 5, ...handled, REMITTANCE_TIME: day(-i), FILEPATH: `sample/汇款凭证${i + 1}.png` }
  },
  // STATUS 0 shows 否 with an empty state, while 5 shows 是 with 待处理. The state is looked up by
  // String(STATUS) because the map's keys are strings.
  shown: ({ STATUS, REMITTANCE_TIME }) => ({
    ...payee(),
    PAY_STATUS_STR: STATUS ? '是' : '否',
    DEAL_PAY_STATUS_STR: STATUS ? fee.states.get(String(STATUS)) : '',
    PAY_DEAL_REASON: STATUS === 10 ? '已到账' : '',
    PAY_TYPE_STR: '电汇',
    PAY_TIME: REMITTANCE_TIME,
  }),
  also: 'FREEAMOUT=AMOUNT ACTUAL_AMOUNT_PAID=AMOUNT',
})

/**
 * FEEINV_EXMONEY takes 6% tax out of the gross fee: 1,060 becomes 1,000.
 */
const invoice = kind('服务费发票', 'FEEINV_INVCODE', 'payer', {
  mark: 'FP',
  // One for each fee that has been handled.
  seeds: 8,
  fields: 'DD_TYPE_INVOICECLASS FEEINV_CLASS IS_OFFLINE_INVOICE',
  // The fee's ORDER_BILLCODE becomes the invoice's CREATE_BILLCODE, as in the hook for handled
  // fees. At least eight seeded fees must be in state 10, or there is nothing to destructure.
  more: i => {
    const { parties, ORDER_BILLCODE, AMOUNT, PAY_DEAL_TIME } = fee.all.filter(row => row.STATUS === 10)[i]!
    return { parties: { ...parties }, CREATE_BILLCODE: ORDER_BILLCODE, FEEINV_MONEY: AMOUNT, FEEINV_DATE: PAY_DEAL_TIME.slice(0, 10) }
  },
  // The card shows the words as they are sent.
  shown: ({ DD_TYPE_INVOICECLASS, FEEINV_CLASS, IS_OFFLINE_INVOICE, FEEINV_MONEY }) => ({
    DD_TYPE_INVOICECLASS: DD_TYPE_INVOICECLASS === 10 ? '增值税普通发票' : '增值税专用发票',
    FEEINV_CLASS: ['纸质发票', '电子发票', '数电发票'][FEEINV_CLASS - 1],
    IS_OFFLINE_INVOICE: IS_OFFLINE_INVOICE ? '是' : '否',
    FEEINV_EXMONEY: cents(FEEINV_MONEY / 1.06),
  }),
})

// The hook fires on state 50, yet a fee is due only if BOUT_STATUS is 60 by then. Whatever sets 60
// must therefore run before this hook.
bout.when(50, ended => {
  if (ended.BOUT_STATUS !== 60) return
  const payer = ranked(ended)[0]!.company
  // No user's request is at hand here, so someone from the winning company stands in as the one
  // who adds the fee.
  fee.add({ ...owed(ended), ORDER_BILLCODE: ended.ORDER_BILLCODE }, anyoneOf(payer))
})
fee.when(10, (paid, me) => {
  paid.PAY_DEAL_TIME = soon()
  invoice.add({ CREATE_BILLCODE: paid.ORDER_BILLCODE, FEEINV_MONEY: paid.AMOUNT, FEEINV_DATE: day() }, me, paid.parties)
})

/**
 * Offers the session's fees that are still at 0 and belong to the caller. Registered ones are left
 * out, so opening the form again after payment is refused.
 */
const prepare: Operation = ({ BOUT_CODE }, me) => {
  const due = fee.all.filter(row => row.BOUT_CODE === BOUT_CODE && row.STATUS === 0 && fee.isParty(row, me))
  if (!due.length) refuse('该场次没有待缴纳的服务费')
  // ACTUAL_AMOUNT_PAID is set to 0 after the spread, replacing the alias that would fill in the
  // fee. The form thus opens at zero, and pay accepts only the full amount.
  return top({
    main: { ...payee(), COMPANY_ACCOUNTS_NAME: '澄州农村商业银行股份有限公司临江经济技术开发区支行', PAY_ACCOUNT: value('ACCOUNT', 3) },
    detailList: due.map(row => ({ ...fee.show(row, me), ACTUAL_AMOUNT_PAID: 0 })),
  })
}
/** The stored amount is used, but the app must have sent it. */
const pay: Operation = ({ main, details }, me) => {
  if (!details?.length) refuse('没有需要缴纳的服务费')
  for (const { SIGN_BILLCODE, ACTUAL_AMOUNT_PAID } of details) {
    const due = fee.one({ SIGN_BILLCODE }, me)
    // Number allows for an amount sent as text. A part payment is refused, as is the zero that
    // prepare filled in.
    if (Number(ACTUAL_AMOUNT_PAID) !== due.AMOUNT) refuse('登记金额与服务费金额不符')
    // AMOUNT comes after main so that a value sent in main cannot replace the stored one.
    fee.do('pay', due, me, { ...main, AMOUNT: due.AMOUNT })
    // Marks the session itself as paid, the same flag the seeds read to decide whether a fee is
    // still open.
    boutNamed(due.BOUT_CODE).FREE_FLAG = 1
  }
}

export const serviceFees: Area = {
  'comp/app/bid/buyer/getServiceFreePage.htm': list('data', fee),
  'comp/app/bid/seller/getServiceFreePage.htm': list('data', fee),
  'comp/app/bid/buyer/getServiceFreeInvoicePage.htm': list('data', invoice),
  'comp/app/bid/seller/getServiceFreeInvoicePage.htm': list('data', invoice),
  'comp/app/bid/common/getServiceFreeDetail.htm': (ask, me) => {
    // The same shown record fills both the form and the table, since a fee has just one line.
    const paid = fee.show(fee.read(ask, me), me)
    return { payform: [paid], detailTable: [paid] }
  },
  'comp/app/bid/common/toServiceFreePage.htm': prepare,
  'comp/app/bid/common/doServiceFreePage.htm': pay,

  ...open({
    /** Skips the wait: the bout starts or ends in a few seconds, and the office handles its fee at once. */
    'auctions/hurry.htm': ({ BOUT_CODE, seconds = 3 }) => {
      const row = boutNamed(BOUT_CODE)
      // State 30 moves the start and any other state moves the end. soon takes minutes, so the
      // default of 3 seconds becomes 0.05.
      row[row.BOUT_STATUS === 30 ? 'START_DATE' : 'END_DATE'] = soon(Number(seconds) / 60)
      // Moving since back by the office's pause makes the wait look over. A fee that is added only
      // when the bout ends does not exist yet and is not touched by this call.
      for (const due of fee.rows) if (due.BOUT_CODE === BOUT_CODE) due.since -= office.pause
    },
  }),
}
