/** What the sections of an order say. Both sides read the same bills, which the server names differently for each of them. */
import { h } from 'vue'
import { is, isNull } from '@/checks'
import {
  cents,
  formatTimeYMD,
  formatTimeYMDHMS,
  goodsAttributes,
  joined,
  listOf,
  number,
  percent,
  precise,
  quantity,
  unit,
  yesNo,
  yuan,
} from '@/format'
import { type Format, type Line, type Row } from '@/ui'
import { weighed } from '@/shared/trade'

/**
 * Decides more than the 竞价 or 挂牌 label: an auction order also hides the line about value-added
 * services, and never has an old price struck out, neither in the totals nor in its goods.
 */
const isAuction = (order: Row) => is(order.BILL_SOURCE, 4)
/**
 * What cents returns carries its own eq method, so the two amounts are compared with that; ===
 * would only ask whether they are the same object.
 */
const differ = (one: unknown, other: unknown) => !cents(one).eq(cents(other))

/** An amount, followed by the struck-out old amount if the price was changed. */
const amount = (now: unknown, before?: string) =>
  before === undefined ? yuan(now) : h('span', [number(now), h('small', { class: 'unit' }, '元'), h('s', { class: 'old-price' }, before)])

/**
 * Looks at the order's total, and also decides whether the unit price in basics gets an old value.
 * With 6600 before and 6000 now it is true, unless the order is an auction.
 */
const isRepriced = (order: Row) => !isAuction(order) && differ(order.ORIGINAL_AMOUNT, order.DATA_INMONEY)
/**
 * Gives undefined if the money is unknown or the weight is missing, zero or not a number, so there
 * is no division by zero. 6000 for a weight of 30 gives 200.
 */
const perUnit = (money: unknown, { GOODS_WEIGHT }: Row) =>
  isNull(money) || !Number(GOODS_WEIGHT) ? undefined : precise(money, GOODS_WEIGHT, '/')

/**
 * Only the flag 1 counts as yes. Anything else, a missing flag included, gets the text for no and
 * the waiting class.
 */
const stateOf = (yes: string, no: string): Format => {
  return flag => h('span', { class: ['state', is(flag, 1) ? 'done' : 'waiting'] }, is(flag, 1) ? yes : no)
}

/**
 * The partner is a parameter because the buyer sees the supplier there and the seller the
 * customer; sides.ts holds a ready line for each.
 */
export const basics = (partner: Line): Line[] => [
  { label: '订单总量', value: 'GOODS_WEIGHT', as: quantity, big: true },
  {
    label: '订单金额',
    value: 'DATA_INMONEY',
    // The old total is handed over only for a repriced order, since amount takes undefined to mean
    // that there is nothing to strike out.
    as: (money, o) => amount(money, isRepriced(o) ? number(o.ORIGINAL_AMOUNT) : undefined),
    empty: '-',
    big: true,
  },
  { label: '订单编号', value: 'ORDER_BILLCODE' },
  partner,
  { label: '交易类型', value: 'ORDER_TRIAGE_NAME' },
  {
    label: '订单单价',
    // The unit price is worked out from the total and the weight, not read from a field. The
    // format below repeats this for the old total with the same weight: 6000 now and 6600 before,
    // for a weight of 30, give 200 with 220 struck out.
    value: o => perUnit(o.DATA_INMONEY, o),
    as: (price, o) => {
      const before = perUnit(o.ORIGINAL_AMOUNT, o)
      // A repriced order whose old unit price can't be worked out passes "-", because undefined
      // would make it look like an order that was never repriced.
      return amount(price, isRepriced(o) ? (before === undefined ? '-' : number(before)) : undefined)
    },
    empty: '-',
  },
  { label: '订单时间', value: 'DATA_SYSTEMDATE', as: formatTimeYMDHMS, folded: true },
  { label: '业务来源', value: o => (isAuction(o) ? '竞价' : '挂牌'), folded: true },
  { label: '是否使用增值服务', value: 'IS_INCREMENT_SERVICE', as: yesNo, when: o => !isAuction(o), folded: true },
]

export const terms: Line[] = [
  { label: '结算方式', value: 'DD_TYPE_DELIVERY_NAME' },
  { label: '交割地', value: joined('COMPLETE_PROVINCE', 'COMPLETE_CITY', 'COMPLETE_JURISDICTION', 'COMPLETE_ADDRESS'), empty: '' },
  {
    label: '收货地址',
    // Only the first goods line supplies the address. The index has no check of its own and relies
    // on the condition below: for an order without DETAIL_LIST, reading this value would throw.
    value: o => joined('END_AREA_PROVINCE', 'END_AREA_CITY', 'END_AREA_TOWN', 'END_FULL_ADDR')(o.DETAIL_LIST[0]),
    when: o => is(o.IS_LOGISTICS_SERVICE, 1) && o.DETAIL_LIST?.length,
    empty: '',
  },
]

/** The goods are warehouse receipts, or lines of an ordinary order. */
export function goodsOf(order: Row): { rows: Row[]; tabCaption: string; lines: Line[] } {
  // Shared by both kinds of goods, so a change here shows in warehouse receipts and in ordinary
  // lines alike.
  const measured: Line[] = [
    { label: '数量', value: 'GOODS_WEIGHT', as: quantity },
    { label: '计量单位', value: 'PARTSNAME_WEIGHTUNIT' },
  ]
  const rate: Line = { label: '税率', value: 'GOODS_TAXRATE', as: percent }
  // Warehouse receipts come from a list of their own, keep their amount in DATA_INMONEY instead of
  // GOODS_INMONEY, and are shown without old prices.
  if (is(order.HANG_SOURCE, 1))
    return {
      rows: listOf(order.WarehouseDetailList),
      tabCaption: 'CODE',
      lines: [
        { label: '仓单名称', value: 'NAME' },
        { label: '仓库', value: 'WAREHOUSE_NAME' },
        ...measured,
        { label: '单价', value: 'GOODS_INPRICE', as: yuan, empty: '-' },
        { label: '金额', value: 'DATA_INMONEY', as: yuan, empty: '-' },
        rate,
      ],
    }

  // Takes the name of the field that holds the old value and reads it from the goods line being
  // shown, while the auction check looks at the whole order. An unknown old value counts as
  // unchanged. A GOODS_INPRICE of 200 with an ORIGINAL_PRICE of 210 shows 200 and strikes out 210.
  const repriced = (old: string): Format => {
    return (now, { [old]: before }) => amount(now, !isAuction(order) && !isNull(before) && differ(before, now) ? number(before) : undefined)
  }
  return {
    rows: listOf(order.DETAIL_LIST),
    tabCaption: 'PARTSNAME_NAME',
    lines: [
      { label: '商品属性', value: 'GOODS_PROPERTY', as: goodsAttributes, empty: '' },
      { label: '产地', value: 'PRODUCTAREA_NAME' },
      ...measured,
      { label: '单价', value: 'GOODS_INPRICE', as: repriced('ORIGINAL_PRICE'), empty: '-' },
      { label: '金额', value: 'GOODS_INMONEY', as: repriced('ORIGINAL_AMOUNT'), empty: '-' },
      rate,
    ],
  }
}

/**
 * Opens the goods lines of both sides, so the two lists start with the same columns.
 */
const kindOf: Line[] = [
  { label: '型号', value: 'GOODS_MATERIAL' },
  { label: '规格', value: 'GOODS_SPEC' },
]
/** The goods of a delivery or an arrival. */
export const moved: Line[] = [...kindOf, { label: '数量', value: 'GOODS_WEIGHT', as: weighed }]
/** The same for the buyer, who signs for each of them. */
export const received: Line[] = [
  ...kindOf,
  { label: '状态', value: 'STATUS', as: stateOf('已签收', '未签收') },
  { label: '数量', value: 'GOODS_WEIGHT', as: weighed },
  { label: '签收量', value: 'DELIVERY_WEIGHT', as: weighed },
  { label: '确认时间', value: 'DELIVERY_DATE', as: formatTimeYMD },
]

/** Each side has its own field names for the two contract numbers and the date; the contract's state comes from the order. */
type Names = { own: string; theirs: string; date: string }
/**
 * The contract entries in sides.ts supply the three field names. The state is passed as a function
 * because it isn't on the contract row, and is read when the line is shown. The attachment line
 * has a fixed text and does its work through its tap handler.
 */
export const contractLines = ({ own, theirs, date }: Names, state: () => unknown, showFiles: Line['tap']): Line[] => [
  { label: '合同号', value: own },
  { label: '对方合同号', value: theirs },
  { label: '合同状态', value: state, empty: '' },
  { label: '合同数量', value: 'GOODS_WEIGHT', as: weighed },
  { label: '合同金额', value: 'DATA_INMONEY', as: yuan },
  { label: '附件', value: () => '查看', tap: showFiles },
  { label: '签订日期', value: date },
]

/**
 * The buyer's payments. The amount is the same field that orderSteps adds up for the payment step,
 * so the two must keep naming it alike.
 */
export const paid: Line[] = [
  { label: '付款日期', value: 'GATHERING_USE_DATE' },
  { label: '付款金额', value: 'GATHERING_USE_DETAIL_MONEY', as: yuan },
  { label: '收款单位', value: 'PAYEE_UNIT' },
]
/**
 * The seller's counterpart, with field names of its own; here too orderSteps sums the amount
 * field.
 */
export const banked: Line[] = [
  { label: '收款日期', value: 'BANKROLL_DATE' },
  { label: '实收金额', value: 'BANKROLL_DETAIL_OKMONEY', as: yuan },
  { label: '付款账号', value: 'INNERACCOUNTS_CODE' },
  { label: '付款单位开户行', value: 'INNERBANK_NAME' },
  { label: '收款账号', value: 'COMPANY_ACCOUNTS_CODE' },
  { label: '收款银行', value: 'COMPANY_ACCOUNTS_NAME' },
]

/**
 * The seller sees just these two, and the buyer's list below starts with them, so a line added
 * here appears on both sides.
 */
export const delivery: Line[] = [
  { label: '发货量', value: 'GOODS_WEIGHT', as: quantity },
  { label: '发货日期', value: 'BUS_DATE', as: formatTimeYMD },
]
export const signedDelivery: Line[] = [
  ...delivery,
  { label: '签收量', value: 'weight', as: quantity },
  { label: '状态', value: 'STATUS', as: stateOf('已签收', '未签收') },
]
/**
 * Used for the seller alone: the buyer's entry in sides.ts has no arrivals.
 */
export const arrival: Line[] = [
  { label: '到货量', value: 'GOODS_WEIGHT', as: quantity },
  { label: '到货日期', value: 'ENTER_DATE', as: formatTimeYMD },
  { label: '发货单位', value: 'COMPANY_NAME' },
  { label: '发货单号', value: 'BUS_BILLCODE' },
  { label: '备注', value: 'REMARK' },
]

/**
 * One row is one of the goods, not a whole bill. Name, material and specification are joined after
 * empty ones are dropped, so a missing one leaves no double space.
 */
export const settlement: Line[] = [
  { label: '合同号', value: 'GOODS_CONTRACT' },
  { label: '结算日期', value: 'DOTPRICE_DATE' },
  { label: '确认状态', value: 'CUSTOMER_CONFIRM', as: stateOf('已确认', '未确认') },
  { label: '商品信息', value: s => [s.PARTSNAME_NAME, s.GOODS_MATERIAL, s.GOODS_SPEC].filter(Boolean).join(' ') },
  { label: '结算量', value: 'GOODS_WEIGHT', as: unit('PARTSNAME_WEIGHTUNIT'), empty: '' },
  { label: '结算金额', value: 'GOODS_INMONEY', as: yuan },
  { label: '无税金额', value: 'GOODS_EXMONEY', as: yuan },
  { label: '结算单价', value: 'GOODS_INPRICE', as: yuan },
  { label: '无税单价', value: 'GOODS_EXPRICE', as: yuan, folded: true },
  { label: '税率', value: 'GOODS_TAXRATE', as: percent, folded: true },
  { label: '税额', value: 'GOODS_TAXMONEY', as: yuan, folded: true },
]

/** An amount that is shown only if the invoice has a settlement number. */
const billed: Format = (money, { NOTICEINV_DETAIL_OPTCODE }) => (NOTICEINV_DETAIL_OPTCODE ? yuan(money) : '-元')
/**
 * The invoice amount and the tax go through billed and stay "-元" without a settlement number,
 * while the amounts with and without tax don't depend on that number.
 */
export const invoice: Line[] = [
  { label: '结算单号', value: 'NOTICEINV_DETAIL_OPTCODE' },
  { label: '开票日期', value: 'SYSBACK_INVDATE' },
  { label: '发票类别', value: 'DD_TYPE_INVOICECLASS' },
  { label: '发票类型', value: 'NOTICEINV_CLASS' },
  { label: '开票单位', value: 'DATAS_BALCORPNAME' },
  { label: '发票代码', value: 'NOTICEINV_TAXRECEIPT' },
  { label: '发票金额', value: 'NOTICEINV_MONEY', as: billed },
  { label: '含税金额', value: 'GOODS_INMONEY', as: yuan, empty: '-' },
  { label: '无税金额', value: 'GOODS_EXMONEY', as: yuan, empty: '-', folded: true },
  { label: '税额', value: 'GOODS_TAXMONEY', as: billed, folded: true },
  { label: '是否已线下开票', value: 'IS_OFFLINE_INVOICE', folded: true },
]
