/** Settlements, payments and invoices of all business. */
import { isNull } from '@/checks'
import { completed, listOf, number, percent, precise, yuan } from '@/format'
import { open } from '@/navigation'
import { codes } from '@/protocol/lists'
import { dates, pick, text, type Format, type Row } from '@/ui'
import { settlementLines, showPapers } from '@/shared/trade'
import { forPayment } from '@/shared/trade/forPayment'
import { customer } from './api'
import { deliveryTagClass, invoiceClassTagClass, invoiceTypeTagClass, tagged } from './tags'
import { business, isTrade, type Worklist } from './worklist'

/**
 * Tells the screens opened from these lists where they were opened.
 */
const from = 'workBench'
/** The page size of the filters' pickers. */
const pageSize = 10
/**
 * The unit comes from the row itself; a row without one shows the bare number.
 */
const sixDecimals: Format = (weight, { PARTSNAME_WEIGHTUNIT }) => number(weight, 6) + (PARTSNAME_WEIGHTUNIT ?? '')

/**
 * Keyed by business type: 1 is the buyer's side, 2 the seller's. The papers of a settlement are
 * kept under a different bill type on each side.
 */
const SIDES = {
  1: { papers: 'BT1558', detail: '/pages/apps/buyerSettle/buyerSettleDetail' },
  2: { papers: 'BT1671', detail: '/pages/apps/sellerSettle/sellSettleDetail' },
} as const
/**
 * There is no entry beyond 1 and 2, so reading `detail` or `papers` for another type would throw.
 * Both actions that call this are therefore guarded by `isTrade`.
 */
const sideOf = (type: keyof typeof SIDES) => SIDES[type]

export const settlements: Worklist = {
  ask: customer.getSjztSettleConfirmList,
  search: ['DOTPRICE_BILLCODE', '请输入结算单号'],
  filters: [
    pick('业务类型', ['JS_BIZ_TYPE_NAME', 'JS_BIZ_TYPE'], codes.getJS_BIZ_TYPE, { pageSize }),
    dates('结算日期', 'DOTPRICE_DATE'),
    text('结算方', 'ORG_NAME'),
    pick('是否确认', ['CUSTOMER_CONFIRM_STR', 'CUSTOMER_CONFIRM'], codes.queryYesOrNo, { pageSize }),
    text('确认人', 'CONFIRM_PERSON'),
    dates('确认时间', 'CONFIRM_DATE'),
  ],
  parts: ['DOTPRICE_BILLCODE', 'ORG_NAME', 'CONFIRM_PERSON'],
  head: 'DOTPRICE_BILLCODE',
  kinds: business('JS_BIZ_TYPE', 'JS_BIZ_TYPE_NAME'),
  lines: [
    { label: '结算重量', value: 'GOODS_ALL_WEIGHT', as: sixDecimals, big: true },
    { label: '结算金额', value: 'DATA_INMONEY', as: yuan, big: true },
    { label: '结算日期', value: 'DOTPRICE_DATE' },
    { label: '无税金额', value: 'DATA_EXMONEY', as: yuan },
    { label: '税额', value: 'GOODS_TAXMONEY', as: yuan },
    { label: '是否确认', value: 'CUSTOMER_CONFIRM_STR' },
    { label: '确认人', value: 'CONFIRM_PERSON' },
    { label: '确认时间', value: 'CONFIRM_DATE' },
  ],
  goods: {
    title: '明细信息',
    head: 'DOTPRICE_BILLCODE',
    lines: [
      { label: '总订单号', value: 'CREATE_BILLCODE' },
      { label: '合同号', value: line => line.CONTRACT_OTHERCODE || line.SCONTRACT_OTHERCODE },
      { label: '对方合同号', value: 'SCONTRACT_BILLCODE' },
      { label: '所属结算单号', value: 'DOTPRICE_BILLCODE' },
      ...settlementLines(),
    ],
  },
  actions: list => [
    {
      text: '结算确认',
      main: true,
      // Compares the text, not the code: a bill whose CUSTOMER_CONFIRM_STR is missing or anything
      // but 否 does not offer confirmation.
      when: bill => isTrade(bill.JS_BIZ_TYPE) && bill.CUSTOMER_CONFIRM_STR === '否',
      // `confirmable` is declared further down. That works because it is looked up when the button
      // is pressed, long after the module has loaded; calling it while this object is being built
      // would fail.
      run: bill => open(sideOf(bill.JS_BIZ_TYPE).detail, { data: confirmable(bill), from }),
    },
    {
      text: '附件',
      when: bill => isTrade(bill.JS_BIZ_TYPE),
      // The settlement number alone does not identify the papers; the bill type of its side goes
      // with it.
      run: ({ DOTPRICE_BILLCODE, JS_BIZ_TYPE }) =>
        showPapers({ BILL_NO: DOTPRICE_BILLCODE, BILL_TYPE_CODE: sideOf(JS_BIZ_TYPE).papers }, list.find),
    },
  ],
}

/** Maps a settlement to the field names of its confirmation, where the other side is a supplier or a buyer. */
export const confirmable = (bill: Row): Row => ({
  ...completed(bill, { GOODS_WEIGHT: bill.GOODS_ALL_WEIGHT, DATAS_BALCORPNAME: bill.ORG_NAME }),
  callRecords: bill.callRecords && listOf(bill.callRecords).map(line => completed(line, { SCONTRACT_OTHERCODE: line.CONTRACT_OTHERCODE })),
})

/**
 * The business order number is the one field that is named differently in the two lists using
 * these filters: PURCHASE_BILLCODE for contracts to be paid, GATHERING_USE_BILLCODE for payments.
 */
const numbersOf = (order: string) => [text('业务订单号', order), text('对方合同号', 'GOODS_CONTRACT'), text('合同号', 'CONTRACT_OTHERCODE')]
/**
 * Shared by the two lists that carry BIZ_TYPE. Settlements and invoices have type fields and code
 * lists of their own, JS_BIZ_TYPE and FP_BIZ_TYPE.
 */
const ofContracts = pick('业务类型', ['BIZ_TYPE_NAME', 'BIZ_TYPE'], codes.getBIZ_TYPE, { pageSize })

export const payableContracts: Worklist = {
  ask: customer.getSjztPaypendingList,
  search: ['CREATE_BILLCODE', '请输入总订单号'],
  filters: [
    ofContracts,
    pick('结算类型', ['DD_TYPE_DELIVERY_STR', 'DD_TYPE_DELIVERY'], codes.DD_TYPE_DELIVERYList, { pageSize }),
    ...numbersOf('PURCHASE_BILLCODE'),
    text('结算方', 'ORG_NAME'),
    dates('签订日期', 'CONTRACT_DATE'),
  ],
  parts: ['CONTRACT_OTHERCODE', 'CREATE_BILLCODE', 'PURCHASE_BILLCODE', 'GOODS_CONTRACT', 'ORG_NAME'],
  // A contract without a business order number is headed by the number of its whole order.
  head: contract => contract.PURCHASE_BILLCODE || contract.CREATE_BILLCODE,
  kinds: business('BIZ_TYPE', 'BIZ_TYPE_NAME'),
  lines: [
    { label: '待登记金额', value: 'PENDING_AMOUNT', as: yuan, big: true },
    { label: '合同金额', value: 'DATA_INMONEY', as: yuan, big: true },
    { label: '业务订单号', value: 'PURCHASE_BILLCODE' },
    { label: '合同号', value: 'CONTRACT_OTHERCODE' },
    { label: '对方合同号', value: 'GOODS_CONTRACT' },
    { label: '结算方', value: 'ORG_NAME' },
    { label: '合同数量', value: 'GOODS_WEIGHT', as: weight => number(weight, 6) },
    { label: '签订日期', value: 'CONTRACT_DATE' },
    { label: '结算方式', value: 'DD_TYPE_DELIVERY_STR', as: tagged(deliveryTagClass, 'DD_TYPE_DELIVERY') },
  ],
  together: {
    same: 'ORG_NAME',
    refusal: '请选择相同结算方付款',
    text: '付款',
    // Several contracts go into one payment, which is why they must agree in ORG_NAME. `payable`
    // runs first, so that `forPayment` receives rows that already have the payment's names.
    run: rows => open('/pages/apps/buyerPay/createPay', { data: rows.map(row => forPayment(payable(row))), from }),
  },
}
/** Maps a contract to the field names that the payment form expects. */
export const payable = (contract: Row): Row => ({
  ...completed(contract, { SCONTRACT_OTHERCODE: contract.CONTRACT_OTHERCODE }),
  ORDER_BILLCODE: contract.PURCHASE_BILLCODE || '',
  UNCONFIRME_MONEY: contract.PENDING_AMOUNT || '',
  BILLCODE: contract.GOODS_CONTRACT || '',
})

/**
 * A record of what has been paid, so it has neither actions nor a selection.
 */
export const payments: Worklist = {
  ask: customer.getSjztPayRecordList,
  search: ['CREATE_BILLCODE', '请输入总订单号'],
  filters: [ofContracts, ...numbersOf('GATHERING_USE_BILLCODE'), text('结算方', 'ORG_NAME'), dates('到账时间', 'GATHERING_USE_DATE')],
  parts: ['CONTRACT_OTHERCODE', 'CREATE_BILLCODE', 'GATHERING_USE_BILLCODE', 'GOODS_CONTRACT', 'ORG_NAME'],
  head: 'CREATE_BILLCODE',
  kinds: business('BIZ_TYPE', 'BIZ_TYPE_NAME'),
  lines: [
    { label: '到账金额', value: 'GATHERING_USE_DETAIL_MONEY', as: yuan, big: true },
    { label: '业务订单号', value: 'GATHERING_USE_BILLCODE' },
    { label: '合同号', value: 'CONTRACT_OTHERCODE' },
    { label: '对方合同号', value: 'GOODS_CONTRACT' },
    { label: '结算方', value: 'ORG_NAME' },
    { label: '到账时间', value: 'GATHERING_USE_DATE' },
  ],
}

/**
 * One row is one line of a settlement: DOTPRICE_BILLBATCH is the number of the line and heads it,
 * DOTPRICE_BILLCODE that of the settlement it belongs to.
 */
export const settledLines: Worklist = {
  ask: customer.getSjztInvoicePendingList,
  search: ['DOTPRICE_BILLBATCH', '请输入结算明细号'],
  filters: [
    text('结算明细号', 'DOTPRICE_BILLBATCH'),
    text('结算编号', 'DOTPRICE_BILLCODE'),
    text('总订单号', 'CREATE_BILLCODE'),
    pick('业务类型', ['JS_BIZ_TYPE_NAME', 'JS_BIZ_TYPE'], codes.getJS_BIZ_TYPE, { pageSize }),
    text('业务订单号', 'ORDER_BILLCODE'),
    text('开票方', 'ORG_NAME'),
  ],
  parts: ['DOTPRICE_BILLBATCH', 'DOTPRICE_BILLCODE', 'CREATE_BILLCODE', 'ORDER_BILLCODE', 'ORG_NAME'],
  head: 'DOTPRICE_BILLBATCH',
  kinds: business('JS_BIZ_TYPE', 'JS_BIZ_TYPE_NAME'),
  lines: [
    { label: '结算重量', value: 'GOODS_ALL_WEIGHT', as: sixDecimals, big: true },
    { label: '结算金额', value: 'DATA_INMONEY', as: yuan, big: true },
    { label: '结算编号', value: 'DOTPRICE_BILLCODE' },
    { label: '总订单号', value: 'CREATE_BILLCODE' },
    { label: '业务订单号', value: 'ORDER_BILLCODE' },
    { label: '开票方', value: 'ORG_NAME' },
    { label: '税额', value: 'GOODS_TAXMONEY', as: yuan },
    { label: '税率', value: 'GOODS_TAXRATE', as: percent, empty: '0%' },
  ],
  actions: () => [
    {
      text: '开票申请',
      main: true,
      // Settled lines of other business are listed too, but no invoice can be applied for from
      // here.
      when: line => isTrade(line.JS_BIZ_TYPE),
      // The form takes a list of lines, so the single one is wrapped in an array.
      run: line => open('/pages/apps/buyerInvoice/invoiceNew', { data: [invoiceable(line)], from }),
    },
  ],
}
/** Maps a settled line to the field names that the invoice application expects. Its prices follow from its amounts. */
export function invoiceable(settled: Row): Row {
  // Weight and amount are filled in first, because everything below is calculated from them.
  // Values already present under the target names are kept.
  const line = completed(settled, { GOODS_WEIGHT: settled.GOODS_ALL_WEIGHT, GOODS_INMONEY: settled.DATA_INMONEY })
  const { GOODS_WEIGHT, GOODS_INMONEY, GOODS_TAXMONEY } = line
  // Amount less tax, to the cent: 348800 - 40127.43 = 308672.57. If either is missing the result
  // is undefined, since treating missing tax as 0 would pass the taxed amount off as untaxed. A
  // tax of 0 is a value and does count.
  const untaxed = isNull(GOODS_INMONEY) || isNull(GOODS_TAXMONEY) ? undefined : precise(GOODS_INMONEY, GOODS_TAXMONEY, '-', 2)
  // An untaxed amount that was sent wins over the calculated one, even when it is 0.
  const GOODS_EXMONEY = line.GOODS_EXMONEY ?? untaxed
  // Price is money by weight, to eight decimals: 348800 / 400 = 872 and 308672.57 / 400 =
  // 771.681425. A weight that is missing, 0 or not a number gives no price, which avoids dividing
  // by zero. Money of 0 still gives a price of 0.
  const priceOf = (money: unknown) => (isNull(money) || !Number(GOODS_WEIGHT) ? undefined : precise(money, GOODS_WEIGHT, '/', 8))
  // The second `completed` adds only what is still missing, so a price that was sent, such as
  // '871.5', survives even where the amounts would give another. The supplier's two fields are set
  // regardless of what the line had there.
  return {
    ...completed(line, { GOODS_EXMONEY, GOODS_INPRICE: priceOf(GOODS_INMONEY), GOODS_EXPRICE: priceOf(GOODS_EXMONEY) }),
    DATAS_SUPPLIERNAME: line.ORG_NAME,
    DATAS_SUPPLIER: line.ORG_CODE,
  }
}

/**
 * Category and type are passed to `tagged` without a code field, so the value itself picks the
 * colour. That suits both, as either may come as a code or as words.
 */
export const invoices: Worklist = {
  ask: customer.getSjztInvoiceRecordList,
  search: ['INVOICE_DETAIL_OPTCODE', '请输入结算单号'],
  filters: [
    text('发票号码', 'INVOICE_INVCODE'),
    pick('业务类型', ['FP_BIZ_TYPE_NAME', 'FP_BIZ_TYPE'], codes.getFP_BIZ_TYPE, { pageSize }),
    pick('发票类别', ['DD_TYPE_INVOICECLASSNAME', 'DD_TYPE_INVOICECLASS'], codes.getDD_TYPE_INVOICECLASS, { pageSize }),
    pick('发票类型', ['INVOICE_CLASSNAME', 'INVOICE_CLASS'], codes.getINVOICE_CLASS, { pageSize }),
    pick('线下开票', ['IS_OFFLINE_INVOICE_STR', 'IS_OFFLINE_INVOICE'], codes.queryYesOrNo, { hint: '请选择是否线下开票', pageSize }),
    dates('开票日期', 'INVOICE_DATE'),
  ],
  parts: ['INVOICE_DETAIL_OPTCODE', 'INVOICE_INVCODE'],
  head: 'INVOICE_DETAIL_OPTCODE',
  kinds: business('FP_BIZ_TYPE', 'FP_BIZ_TYPE_NAME'),
  lines: [
    { label: '发票总额', value: 'INVOICE_MONEY', as: yuan, big: true },
    { label: '发票号码', value: 'INVOICE_INVCODE' },
    { label: '开票日期', value: 'INVOICE_DATE' },
    { label: '发票类别', value: 'DD_TYPE_INVOICECLASS', as: tagged(invoiceClassTagClass) },
    { label: '发票类型', value: 'INVOICE_CLASS', as: tagged(invoiceTypeTagClass) },
    { label: '开票方', value: 'ORG_NAME' },
    { label: '明细含税金额', value: 'GOODS_INMONEY', as: yuan },
    { label: '明细无税金额', value: 'GOODS_EXMONEY', as: yuan },
    { label: '明细税额', value: 'GOODS_TAXMONEY', as: yuan },
    { label: '是否线下开票', value: 'IS_OFFLINE_INVOICE_STR' },
  ],
}
