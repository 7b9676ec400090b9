/** The goods of a waybill are confirmed; then its delivery receipt is made, signed and submitted. */
import { bareStep, dayRange, pageOf, type Area } from '../../operations'
import type { User } from '../../people'
import { companyName, kind, refuse, take, type Row } from '../../records'
import { soon, value } from '../../seeds'
import { isSigned } from '../../signing'
import { consignmentWith, isUnloaded, waybill } from './consignments'
import { attachment, freightContract, inTurn, SIGNED } from './freight-contracts'

/** In the seeds, a company's first three unloaded waybills are still unconfirmed, and the next two still have no receipt. */
const unloadedFrom = (first: number) => inTurn(waybill.all.filter(isUnloaded)).filter(({ turn }) => turn >= first)

/**
 * Has no states: the existence of a row is the confirmation. `confirm.receipt` keeps it to one row
 * per waybill.
 */
const arrival = kind('收货确认', 'CONFIRM_BILLCODE', 'shipper', {
  mark: 'SH',
  get seeds() {
    return unloadedFrom(3).map(({ row, turn }) => ({
      ...take('WAYBILL_BILLCODE parties', row),
      CONFIRM_RECEIPT_PERSON: value('PERSON', turn),
      CONFIRM_RECEIPT_DATE: row.UNLOAD_ADATE,
      CONFIRM_RECEIPT_REMARK: '货物完好',
    }))
  },
})

/**
 * A signature counts from either source: the state stored on the receipt, or the shipper's
 * signature recorded under the receipt number. Use this instead of reading SEAL_STATE directly,
 * which can lag behind a signature until submission.
 */
export const sealOf = (row: Row) => (row.SEAL_STATE === SIGNED || isSigned(row.RECEIPT_BILLCODE, row.parties.shipper) ? SIGNED : 0)

export const deliveryReceipt = kind('收货回执', 'RECEIPT_BILLCODE', 'shipper', {
  type: 'BT1730',
  mark: 'HZ',
  state: 'SUBMIT_STATE',
  states: '0:未提交 1:已提交',
  steps: [
    [0, 'submit', 'shipper', 1],
    [1, 'withdraw', 'shipper', 0],
  ],
  // Turns 5 and 6 are unsigned, 7 and 8 are signed but not submitted, and from 9 on they are
  // submitted. The contract lookup can rely on a match because waybills are made from signed
  // contracts, and only drafts can be deleted.
  get seeds() {
    return unloadedFrom(5).map(({ row, turn }) => ({
      ...take('WAYBILL_BILLCODE LOGISTIC_BILLCODE parties', row),
      ...take(
        'CREATE_BILLCODE DEPT_CODE',
        freightContract.all.find(made => made.LOGISTIC_BILLCODE === row.LOGISTIC_BILLCODE)!,
      ),
      RECEIPT_DATE: row.UNLOAD_ADATE,
      SEAL_STATE: turn < 7 ? 0 : SIGNED,
      SUBMIT_STATE: Number(turn > 8),
    }))
  },
  shown: row => ({ SEAL_STATE: sealOf(row), fileList: [attachment('收货回执.pdf', row.RECEIPT_DATE)] }),
})

const on = (bill: Row) => (row: Row) => row.WAYBILL_BILLCODE === bill.WAYBILL_BILLCODE

/** Whether a waybill's goods are confirmed, and whether it has a delivery receipt. */
export function receiptStates(bill: Row): Row {
  // Without a confirmation, `confirmed` is undefined: spreading it below adds no fields, and
  // CONFIRM_RECEIPT_SIDE stays undefined.
  const confirmed = arrival.all.find(on(bill))
  const made = deliveryReceipt.all.some(on(bill))
  return {
    CONFIRM_RECEIPT_STATE: confirmed ? 1 : 0,
    CONFIRM_RECEIPT_STATE_STR: confirmed ? '已确认' : '未确认',
    GENERATE_RECEIPT_STATE: made ? 1 : 0,
    GENERATE_RECEIPT_STATE_STR: made ? '已生成' : '未生成',
    ...(confirmed && take('CONFIRM_RECEIPT_PERSON CONFIRM_RECEIPT_DATE CONFIRM_RECEIPT_REMARK', confirmed)),
    CONFIRM_RECEIPT_SIDE: confirmed && companyName(confirmed.parties.shipper),
  }
}

/**
 * Only the first row sent is used. An empty or missing list becomes `{}`, so the lookup ends in
 * its usual refusal and not in a type error. A seller can find a delivery among its consignments
 * but is turned away here, since the receiver is the buyer.
 */
function received(rows: Row[] | undefined, me: User) {
  const found = consignmentWith(rows?.[0] ?? {}, me)
  return found.receiver === me.company ? found : refuse('只有收货方可以执行此操作')
}

/**
 * The weights and times are taken from the waybill at each reading, not copied into the receipt
 * when it is made.
 */
function withWaybills({ WAYBILL_BILLCODE, ...receipt }: Row, me: User) {
  const { bill } = consignmentWith({ WAYBILL_BILLCODE }, me)
  const weighed = take(
    'WAYBILL_STATESTR PARTSNAME_NAME DATAS_CARNUM CONSIGN_AWEIGHT UNLOAD_WEIGHT LOSS_WEIGHT CONSIGN_ADATE UNLOAD_ADATE',
    bill,
  )
  return { ...receipt, waybillList: [{ WAYBILL_BILLCODE, TRANSPORT_MODE: bill.DD_TYPE_TRANSPORT_NAME, ...weighed }] }
}

export const deliveryReceipts: Area = {
  'com.quorin.zod.lytmsxt.wx.confirm.receipt': ({ data, ...sent }, me) => {
    // `data` holds the waybill rows; whatever else was sent belongs to the confirmation itself.
    const { bill } = received(data, me)
    if (!isUnloaded(bill)) refuse('运单尚未卸货，不能收货确认')
    if (arrival.all.some(on(bill))) refuse('该运单已收货确认')
    // The number and the date come after `sent`, so values of the same name in the request cannot
    // replace them.
    arrival.add({ ...sent, ...take('WAYBILL_BILLCODE', bill), CONFIRM_RECEIPT_DATE: soon() }, me)
  },
  'com.quorin.zod.lytmsxt.wx.receipt.confirm': ({ list }, me) => {
    const { bill, order, contract } = received(list, me)
    // Together with the next check this keeps the order of confirmation first, receipt second, and
    // at most one receipt per waybill.
    if (!arrival.all.some(on(bill))) refuse('请先进行收货确认')
    if (deliveryReceipt.all.some(on(bill))) refuse('该运单已生成收货回执')
    const numbers = { ...take('WAYBILL_BILLCODE', bill), ...take('LOGISTIC_BILLCODE CREATE_BILLCODE', order) }
    // The contract composed for a trade delivery has no DEPT_CODE, hence the default.
    deliveryReceipt.add({ ...numbers, DEPT_CODE: contract?.DEPT_CODE ?? 'D01', RECEIPT_DATE: soon() }, me)
  },
  'com.quorin.zod.lytmsxt.wx.receiptList': (ask, me) => {
    const receipts = deliveryReceipt.shownTo(me)
    const page = pageOf({ ...ask, ...dayRange('RECEIPT_DATE', ask) }, me, receipts)
    // Waybills are joined after paging, so the lookup runs just for the receipts on the page.
    return { page: { ...page, result: page.result.map(receipt => withWaybills(receipt, me)) } }
  },
  'com.quorin.zod.lytmsxt.wx.receipt.submit': (ask, me) => {
    const receipt = deliveryReceipt.one(ask, me)
    if (sealOf(receipt) !== SIGNED) refuse('请先完成签章')
    // Writes the seal into the receipt, so that `sealOf` no longer depends on the signature
    // record.
    deliveryReceipt.do('submit', receipt, me, { SEAL_STATE: SIGNED })
  },
  'com.quorin.zod.lytmsxt.wx.receipt.cancelSubmit': bareStep(deliveryReceipt, 'withdraw'),
}
