/**
 * A company's worklists across all its business, and whole orders with all their related bills. They hold no records of their
 * own: the trade bills are returned here under the field names that the workbench uses.
 */
import { dictionaries } from '../dictionaries'
import { total } from '../figures'
import { list, pageOf, type Area, type Operation } from '../operations'
import type { User } from '../people'
import { take, takeAll, type Row } from '../records'
import { awaitingContract, contract, contractChange } from './trade/contracts'
import { invoice, payment, settlement } from './trade/orders'
import { unpaid } from './trade/payments'
import { uninvoiced } from './trade/settlements'
import { buys, order, wholeOrderNumber } from './trade/trade-hall'
import { wholeOrder, wholeOrders } from './whole-orders'

/** Purchase or sale, as a code and a label; each list has its own field names for the two. */
const business = (code: string, words: string, isPurchase = true) => ({
  [code]: isPurchase ? '1' : '2',
  [words]: isPurchase ? '采购' : '销售',
})

/** A list operation: filters apply to `rows`, then `shown` converts the rows of the page for display. */
const listed =
  (rows: (me: User) => Row[], shown = (row: Row) => row): Operation =>
  (ask, me) => {
    const all = rows(me)
    const page = pageOf(ask, me, all)
    // Only the rows of the requested page are converted, after filtering. A filter can therefore
    // match a field that `shown` drops or rewrites: invoices are filtered by INVOICE_CLASS 1,
    // though the answer says 正常.
    return { ...page, result: page.result.map(shown) }
  }

/** The workbench codes the settlement methods as 1, 2, 3 instead of 10, 20, 30. */
const settledBy = ({ DD_TYPE_DELIVERY }: Row) => {
  // A stored 20 becomes "2", which is 先货后款. The dictionary is keyed by strings, hence the
  // conversion. The argument must still hold the stored code: a value converted twice would find
  // no label.
  const code = String(DD_TYPE_DELIVERY / 10)
  return { DD_TYPE_DELIVERY: code, DD_TYPE_DELIVERY_STR: dictionaries.get('workbench/合同-结算方式')!.get(code) }
}
/**
 * Without states, all of the company's contracts are returned; otherwise only those in one of the
 * given seal states. `settledBy` is spread last so that the workbench's code and label replace
 * those from `contract.show`.
 */
const written = (me: User, ...states: number[]) =>
  contract
    .allOf(me)
    .filter(({ SEAL_STATE }) => !states.length || states.includes(SEAL_STATE))
    .map(row => ({ ...contract.show(row, me), ...settledBy(row) }))
/**
 * Contract changes that have reached seal state 10 are left out.
 */
const changed = (me: User) =>
  contractChange
    .allOf(me)
    .filter(({ SEAL_STATE }) => SEAL_STATE !== 10)
    .map(row => {
      // These fields are taken out of the row so that they appear in the answer under their
      // workbench names only.
      const { ORDER_BILLCODE, SCONTRACT_BILLCODE, SCONTRACT_BILLCODEOLD, SCONTRACT_DATE, ...shown } = contractChange.show(row, me)
      const named = { CHANGE_CODE: SCONTRACT_BILLCODE, GOODS_CONTRACTOLD: SCONTRACT_BILLCODEOLD, CHANGE_DATE: SCONTRACT_DATE }
      return { ...shown, ...named, BUSINESS_BILLCODE: ORDER_BILLCODE, CREATE_BILLCODE: wholeOrderNumber(row), ...settledBy(row) }
    })

/**
 * These rows are always marked as purchases, the default of `business`, unlike the payment records
 * below, which may be of either side. The unpaid amount is returned as PENDING_AMOUNT.
 */
const payable = (me: User) =>
  unpaid(me).map(({ UNCONFIRME_MONEY, SCONTRACT_OTHERCODE, ...row }) => ({
    ...row,
    ...settledBy(row),
    ...business('BIZ_TYPE', 'BIZ_TYPE_NAME'),
    CONTRACT_OTHERCODE: SCONTRACT_OTHERCODE,
    PENDING_AMOUNT: UNCONFIRME_MONEY,
  }))
/**
 * Whether a payment counts as purchase or sale depends on the viewer's side of it. The last two
 * fields come from the stored row and override fields of the same name from `payment.show`.
 */
const paid = (me: User) =>
  payment.allOf(me).map(row => ({
    ...payment.show(row, me),
    ...business('BIZ_TYPE', 'BIZ_TYPE_NAME', buys(row, me)),
    GATHERING_USE_BILLCODE: row.ORDER_BILLCODE,
    CONTRACT_OTHERCODE: row.SCONTRACT_OTHERCODE,
  }))

const settled = (me: User) =>
  settlement.allOf(me).map(row => {
    // The bill's total weight is renamed to GOODS_ALL_WEIGHT, while its lines keep GOODS_WEIGHT
    // for their own weights.
    const { GOODS_WEIGHT, ...shown } = settlement.show(row, me)
    // The bill's tax is the sum over its lines: 130 and 260 give 390. Each line also receives the
    // bill's own numbers, because `sent.settled` lists them for the lines as well. A field added
    // here reaches the app only if it is listed there too.
    return {
      ...shown,
      ...business('JS_BIZ_TYPE', 'JS_BIZ_TYPE_NAME', buys(row, me)),
      GOODS_ALL_WEIGHT: GOODS_WEIGHT,
      GOODS_TAXMONEY: total(shown.callRecords, 'GOODS_TAXMONEY'),
      CUSTOMER_CONFIRM_STR: shown.CUSTOMER_CONFIRM ? '是' : '否',
      callRecords: shown.callRecords.map((line: Row) => ({
        ...line,
        ...take('DOTPRICE_BILLCODE CREATE_BILLCODE', row),
        CONTRACT_OTHERCODE: line.SCONTRACT_OTHERCODE,
      })),
    }
  })
/**
 * Returns one row for each line still to be invoiced, always marked as a purchase. The line's
 * weight and amount are renamed to the names used for whole bills, and `sent.toInvoice` then
 * limits what is returned.
 */
const toInvoice = (me: User) =>
  uninvoiced(me).map(({ GOODS_WEIGHT, GOODS_INMONEY, ...line }) => ({
    ...line,
    CREATE_BILLCODE: wholeOrderNumber(line),
    ...business('JS_BIZ_TYPE', 'JS_BIZ_TYPE_NAME'),
    GOODS_ALL_WEIGHT: GOODS_WEIGHT,
    DATA_INMONEY: GOODS_INMONEY,
  }))
/**
 * Lists invoices of both sides, copying the stored NOTICEINV fields, date and amount to the
 * workbench's invoice names.
 */
const invoiced = (me: User) =>
  invoice.allOf(me).map(row => {
    const { DD_TYPE_INVOICECLASS, ...shown } = invoice.show(row, me)
    // The trade code 20 becomes 2 and any other becomes 1, the workbench's codes for 全电专票 and
    // 全电普票. They stay codes here so that filters can match them; `inWords` replaces them
    // afterwards.
    return {
      ...shown,
      ...business('FP_BIZ_TYPE', 'FP_BIZ_TYPE_NAME', buys(row, me)),
      INVOICE_INVCODE: row.NOTICEINV_INVCODE,
      INVOICE_DETAIL_OPTCODE: row.NOTICEINV_DETAIL_OPTCODE,
      INVOICE_DATE: row.SYSBACK_INVDATE,
      INVOICE_MONEY: row.GOODS_INMONEY,
      DD_TYPE_INVOICECLASS: DD_TYPE_INVOICECLASS === 20 ? 2 : 1,
      INVOICE_CLASS: 1,
      IS_OFFLINE_INVOICE: 0,
      IS_OFFLINE_INVOICE_STR: '否',
    }
  })
/** What the platform says of the bills that are handed on to the trade screens. */
const sent = {
  payable:
    'PURCHASE_BILLCODE CREATE_BILLCODE BIZ_TYPE BIZ_TYPE_NAME CONTRACT_OTHERCODE GOODS_CONTRACT ORG_NAME DATA_INMONEY GOODS_WEIGHT ' +
    'PENDING_AMOUNT CONTRACT_DATE DD_TYPE_DELIVERY DD_TYPE_DELIVERY_STR',
  settled: {
    '':
      'DOTPRICE_BILLCODE JS_BIZ_TYPE JS_BIZ_TYPE_NAME DOTPRICE_DATE DATA_INMONEY DATA_EXMONEY GOODS_TAXMONEY GOODS_ALL_WEIGHT ' +
      'PARTSNAME_WEIGHTUNIT CUSTOMER_CONFIRM_STR CONFIRM_PERSON CONFIRM_DATE',
    callRecords:
      'DOTPRICE_BILLCODE CREATE_BILLCODE CONTRACT_OTHERCODE SCONTRACT_BILLCODE GOODS_WEIGHT PARTSNAME_WEIGHTUNIT GOODS_INPRICE ' +
      'GOODS_INMONEY GOODS_EXPRICE GOODS_EXMONEY GOODS_TAXRATE GOODS_TAXMONEY',
  },
  toInvoice:
    'DOTPRICE_BILLBATCH DOTPRICE_BILLCODE CREATE_BILLCODE ORDER_BILLCODE ORG_NAME ORG_CODE JS_BIZ_TYPE JS_BIZ_TYPE_NAME ' +
    'GOODS_ALL_WEIGHT PARTSNAME_WEIGHTUNIT DATA_INMONEY GOODS_TAXMONEY GOODS_TAXRATE',
}

/** An invoice's kind and type are asked for by their codes and shown in words. */
const inWords = ({ DD_TYPE_INVOICECLASS, INVOICE_CLASS, ...row }: Row) => {
  // Codes may be numbers, but the dictionary's keys are strings: 2 is looked up as "2" and gives
  // 全电专票. A code without an entry gives undefined.
  const word = (caption: string, code: unknown) => dictionaries.get('workbench/' + caption)!.get(String(code))
  return { ...row, DD_TYPE_INVOICECLASS: word('发票类别', DD_TYPE_INVOICECLASS), INVOICE_CLASS: word('发票类型', INVOICE_CLASS) }
}

/** The filter CREATE_TYPE_PJ is the code of one business type that the order must include. */
const orders: Operation = ({ CREATE_TYPE_PJ, ...ask }, me) => {
  // CREATE_TYPE_PJ is taken out of the request because the rows hold labels under that name, which
  // `pageOf` could not match against a code. A missing or unknown code finds no label, and then
  // all orders are listed.
  const name = dictionaries.get('workbench/订单类型')!.get(String(CREATE_TYPE_PJ))
  // The text is split so that a whole type has to match. Code 4 means 港口 and keeps "采购,物流,港口" but
  // not "采购,物流".
  const all = wholeOrders(me).filter(row => !name || row.CREATE_TYPE_PJ.split(',').includes(name))
  return pageOf(ask, me, all)
}

/**
 * Maps request paths to operations. Most lists are converted by the functions above; the last one
 * returns trade orders directly, for the buyer's side, and its path starts with a slash, unlike
 * the others.
 */
export const workbench: Area = {
  'comp/app/sjzt/order/list.htm': orders,
  'comp/app/sjzt/order/detail.htm': wholeOrder,
  'comp/app/sjzt/contract/dsc/list.htm': listed(me => awaitingContract(me).map(row => ({ ...row, SUPPLIER_NAME: row.ORG_NAME }))),
  'comp/app/sjzt/contract/list.htm': listed(me => written(me)),
  'comp/app/sjzt/contract/dsx/list.htm': listed(me => written(me, 2, 4, 6)),
  'comp/app/sjzt/contract/dbg/list.htm': listed(changed),
  'comp/app/sjzt/pay/pending/list.htm': listed(payable, row => take(sent.payable, row)),
  'comp/app/sjzt/pay/record/list.htm': listed(paid),
  'comp/app/sjzt/settlement/confirm/list.htm': listed(settled, row => takeAll(sent.settled, row)),
  'comp/app/sjzt/invoice/pending/list.htm': listed(toInvoice, row => take(sent.toInvoice, row)),
  'comp/app/sjzt/invoice/list.htm': listed(invoiced, inWords),
  '/qvpaas/comp/app/buyer/order/list.htm': list('', order, 'buyer'),
}
