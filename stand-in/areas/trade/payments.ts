/** Contracts in effect are paid: the buyer registers a remittance, and once the office has found it both sides see what was paid. */
import { cents, total } from '../../figures'
import { apart, list, pageOf, put, top, type Area, type Operation } from '../../operations'
import type { User } from '../../people'
import { having, kind, refuse, take, type Row } from '../../records'
import { day, soon } from '../../seeds'
import { contract } from './contracts'
import { bankAccounts, payment } from './orders'
import { NUMBERS } from './trade-hall'

/** One remittance for contracts of one supplier. */
export const remittance = kind('付款登记', 'SIGN_BILLCODE', 'buyer seller', {
  mark: 'FKDJ',
  state: 'DEAL_PAY_STATUS',
  states: '5:待处理 10:已处理 15:已驳回',
  steps: [
    [5, 'handle', 'office', 10],
    [5, 'reject', 'office', 15],
  ],
  seeds: 13,
  fields: 'REMARK',
  // REMITTANCE_AMOUNT is not stored: it is the sum of the detail lines, worked out each time the
  // row is shown.
  shown: ({ detailList }) => ({ PAYMENT_TYPE: 1, PAYMENT_TYPE_NAME: '电汇', REMITTANCE_AMOUNT: total(detailList, 'ACTUAL_AMOUNT_PAID') }),
  // One for each seeded payment, plus one that is pending and one that was refused.
  more: i => {
    // Seeds past the last payment find nothing here and fall back to a contract with SEAL_STATE
    // 10. Index 11 takes the eighth of those and index 12 the ninth, so that many must exist.
    const paid = payment.all[i]
    const { parties, ...bill } = paid ?? contract.all.filter(having('SEAL_STATE', 10))[i - 4]!
    const amount = { ACTUAL_AMOUNT_PAID: paid ? paid.GATHERING_USE_DETAIL_MONEY : 50_000, GOODS_CONTRACT: bill.SCONTRACT_OTHERCODE }
    const reason = ['已到账', '未查询到该笔汇款，请核对银行流水号后重新登记，或与收款方财务人员联系。'][paid ? 0 : 1]
    // soon counts in minutes, so 1433 is just under a day and a negative product lies in the past.
    // Index 11 drops this object and gets state 5 instead.
    const handled = { DEAL_PAY_STATUS: paid ? 10 : 15, PAY_DEAL_TIME: soon((i - 15) * 1433), PAY_DEAL_REASON: reason }
    return {
      parties: { ...parties },
      detailList: [{ ...take(NUMBERS, bill), ...amount }],
      REMITTANCE_TIME: day(i - 20),
      ...(i === 11 ? { DEAL_PAY_STATUS: 5 } : handled),
      ...bankAccounts(parties.buyer, parties.seller),
      VOUCHER1_PATH: i % 5 === 4 ? '' : `sample/付款凭证${i + 1}.png`,
    }
  },
})
// Handling turns each detail line into a payment of its own. The line then stops counting as
// waiting in unpaid and counts as paid, so the contract's balance stays the same across the step.
remittance.when(10, (row, me) => {
  Object.assign(row, { PAY_DEAL_TIME: soon(), PAY_DEAL_REASON: '已到账' })
  const accounts = take('INNERACCOUNTS_CODE INNERBANK_NAME COMPANY_ACCOUNTS_CODE COMPANY_ACCOUNTS_NAME', row)
  for (const line of row.detailList) {
    const paid = { GATHERING_USE_DATE: row.REMITTANCE_TIME, GATHERING_USE_DETAIL_MONEY: line.ACTUAL_AMOUNT_PAID }
    payment.add({ ...take(NUMBERS, line), ...accounts, ...paid }, me, row.parties)
  }
})

/** A buyer's contracts in effect, with what is still to be paid. A remittance that waits counts, one that was refused does not. */
export function unpaid(me: User): Row[] {
  // Only state 5 is taken: lines in state 10 already exist as payments and would be counted twice.
  const waits = remittance.all.filter(having('DEAL_PAY_STATUS', 5)).flatMap(({ detailList }) => detailList as Row[])
  return contract.all
    .filter(row => row.SEAL_STATE === 10 && row.parties.buyer === me.company)
    .map(row => {
      const mine = having('ORDER_BILLCODE', row.ORDER_BILLCODE)
      // With 100,000 due, 30,000 paid and 20,000 waiting, DATA_USEMONEY is 50,000 and 50,000 is
      // left. If the waiting remittance is refused, 70,000 is left again.
      const DATA_USEMONEY = cents(
        total(payment.all.filter(mine), 'GATHERING_USE_DETAIL_MONEY') + total(waits.filter(mine), 'ACTUAL_AMOUNT_PAID'),
      )
      const left = { DATA_USEMONEY, UNCONFIRME_MONEY: cents(row.DATA_INMONEY - DATA_USEMONEY) }
      return { ...contract.show(row, me), ...left, BILLCODE: row.SCONTRACT_BILLCODE, BILL_DATE: row.SCONTRACT_DATE }
    })
    .filter(({ UNCONFIRME_MONEY }) => UNCONFIRME_MONEY > 0)
}
const pay: Operation = ({ list: sent = [] }, me) => {
  const rest = unpaid(me)
  // The result keeps the order of sent, which the amounts below rely on when they read sent[at]. A
  // contract with nothing left to pay is absent from rest and is refused.
  const due: Row[] = sent.map((line: Row) => rest.find(having('ORDER_BILLCODE', line.ORDER_BILLCODE)) ?? refuse('合同款项已登记完成'))
  const { ORG_CODE: seller } = due[0] ?? refuse('请选择数据')
  if (!due.every(having('ORG_CODE', seller))) refuse('请选择相同供应商付款')
  // Names and codes come from the stored contract; only the amount is read from what was sent.
  const detailList = due.map((row, at) => {
    const ACTUAL_AMOUNT_PAID = Number(sent[at].ACTUAL_AMOUNT_PAID)
    // The condition is written as a negated range so that NaN is refused too. Zero passes for a
    // single line, and the total below refuses a remittance made up of zeros.
    if (!(ACTUAL_AMOUNT_PAID >= 0 && ACTUAL_AMOUNT_PAID <= row.UNCONFIRME_MONEY)) refuse('付款金额不得大于待登记金额')
    return { ...take(NUMBERS, row), GOODS_CONTRACT: row.SCONTRACT_OTHERCODE, ACTUAL_AMOUNT_PAID }
  })
  if (!total(detailList, 'ACTUAL_AMOUNT_PAID')) refuse('请输入付款金额')
  // Header values such as the remittance time come from the first sent line. detailList stands
  // after the spread so that the checked lines win.
  remittance.add({ ...sent[0], detailList }, me, { buyer: me.company, seller })
}

export const payments: Area = {
  'comp/app/pay/buyer/getNotPayRecordPage2.htm': (ask, me) => {
    const rows = unpaid(me)
    return put('data', pageOf(ask, me, rows))
  },
  'comp/app/pay/buyer/getPaySign.htm': (ask, me) => top({ data: unpaid(me).some(having('ORDER_BILLCODE', ask.ORDER_BILLCODE)) }),
  'comp/app/pay/buyer/getPaymentInitData.htm': ({ ORG_CODE }, me) => bankAccounts(me.company, ORG_CODE),
  'comp/app/pay/buyer/savePayUnderLine.htm': pay,
  'comp/app/pay/buyer/getPaymentNoticePage.htm': list('data', remittance, 'buyer'),
  'comp/app/pay/buyer/getPaymentNoticeDetail.htm': apart(remittance, 'main', 'detailList'),
  // The filter PAYEE_UNIT holds the payee's code, not its name.
  'comp/app/pay/buyer/getPaymentRecordPage.htm': ({ PAYEE_UNIT, ...ask }, ...given) =>
    list('data', payment, 'buyer')({ ...ask, SUPPLIER_CODE: PAYEE_UNIT }, ...given),
  'comp/app/collection/seller/getCollectionPage.htm': list('', payment, 'seller'),
}
