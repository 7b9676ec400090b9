/** Whole orders, and the deals among them for which a contract still has to be registered. */
import { is, setPointNumber } from '@/checks'
import { formatTimeYMD, goodsAttributes, unit, yuan } from '@/format'
import { open, type PagePath } from '@/navigation'
import { codes } from '@/protocol/lists'
import { dates, numbers, pick, text, type Row } from '@/ui'
import { customer } from './api'
import { bizTagClass, tag } from './tags'
import type { Worklist } from './worklist'

/** Splits comma-separated names such as "采购,物流". */
export const namesIn = (names: unknown) =>
  String(names ?? '')
    .split(',')
    .filter(Boolean)

/** An order that came from a sales listing was placed by its buyer. */
const DETAILS: Record<string, PagePath> = {
  销售: '/pages/apps/buyer/order/buyerOrderDetail',
  采购: '/pages/apps/sellerOrder/sellerOrderDetail',
}

export const allOrders: Worklist = {
  ask: customer.getSjztOrderList,
  search: ['CREATE_BILLCODE', '请输入总订单号'],
  filters: [
    pick('订单类型', ['CREATE_TYPE_PJ_STR', 'CREATE_TYPE_PJ'], codes.getCREATE_TYPE_PJ, { hint: '点击选择订单类型', pageSize: 50 }),
    text('结算单位', 'ORG_NAMES'),
    dates('订单日期', 'ORDER_DATE'),
    numbers('订单金额区间', 'DATA_INMONEY', { hint: '金额', clean: setPointNumber }),
  ],
  parts: ['CREATE_BILLCODE', 'ORG_NAMES'],
  head: 'CREATE_BILLCODE',
  // One tag for each name, so "采购,物流" gives a blue and an orange one. A name without a colour of
  // its own is blue.
  kinds: order => namesIn(order.CREATE_TYPE_PJ).map(name => tag(name, bizTagClass(name))),
  lines: [
    { label: '订单金额', value: 'DATA_INMONEY', as: yuan, big: true },
    { label: '订单日期', value: 'ORDER_DATE' },
    { label: '交易订单号', value: 'ORDER_BILLCODE' },
    { label: '结算单位', value: 'ORG_NAMES' },
  ],
  goods: {
    title: '商品信息',
    head: 'PARTSNAME_NAME',
    keep: true,
    lines: [
      { label: '品类', value: 'PNTREE_NAME' },
      { label: '品名', value: 'PARTSNAME_NAME' },
      { label: '商品属性', value: 'GOODS_PROPERTY', as: goodsAttributes },
      { label: '规格', value: 'GOODS_SPEC' },
      { label: '型号', value: 'GOODS_MATERIAL' },
      { label: '产地', value: 'PRODUCTAREA_NAME' },
      { label: '订单量', value: 'GOODS_WEIGHT', as: unit('PARTSNAME_WEIGHTUNIT') },
    ],
  },
  // The day alone, while the line above shows the date as it was sent.
  foot: order => formatTimeYMD(order.ORDER_DATE),
  actions: () => [
    {
      text: '查看总订单详情',
      run: ({ CREATE_BILLCODE }) => open('/pages/apps/integratedWorkbench/allOrderDetail', { code: CREATE_BILLCODE }),
    },
    {
      text: '查看交易详情',
      // Guards the lookup in `run`: an order with a missing or other ORDER_TRIAGE has no page in
      // DETAILS, and `open` would be given undefined.
      when: ({ ORDER_TRIAGE }) => ORDER_TRIAGE in DETAILS,
      run: ({ ORDER_TRIAGE, ORDER_BILLCODE }) => open(DETAILS[ORDER_TRIAGE]!, { code: ORDER_BILLCODE }),
    },
  ],
}

/**
 * `word` serves twice, as the text of the tag and as the key by which `bizTagClass` finds its
 * colour.
 */
const SIDES = {
  1: { word: '采购', create: '/pages/apps/buyerContract/contractCreate' },
  2: { word: '销售', create: '/pages/apps/sellerContract/contractCreate' },
} as const
/**
 * Undefined for a TYPE other than 1 or 2; the cast hides that from the compiler, so callers have
 * to allow for it.
 */
const sideOf = ({ TYPE }: Row) => SIDES[TYPE as keyof typeof SIDES]

/**
 * Deals waiting for their contract. The condition of the action below repeats that on each row, so
 * one that already has a contract offers no registration.
 */
export const deals: Worklist = {
  ask: customer.getSjztContractPendingList,
  search: ['CREATE_BILLCODE', '请输入总订单号'],
  filters: [
    text('合同号', 'TRADE_SCONTRACT_BILLCODE'),
    text('订单编号', 'ORDER_BILLCODE'),
    text('对方合同号', 'SCONTRACT_BILLCODE'),
    dates('签订日期', 'SALE_DATE'),
  ],
  parts: ['CREATE_BILLCODE', 'TRADE_SCONTRACT_BILLCODE', 'ORDER_BILLCODE', 'SCONTRACT_BILLCODE'],
  head: 'CREATE_BILLCODE',
  // Without a TYPE there is no tag at all. A TYPE that SIDES does not know still gets one, with
  // '-' in the default blue.
  kinds: deal => (deal.TYPE ? tag(sideOf(deal)?.word, bizTagClass(sideOf(deal)?.word)) : undefined),
  lines: [
    { label: '交易订单号', value: 'ORDER_BILLCODE' },
    { label: '结算单位', value: 'SUPPLIER_NAME' },
    { label: '合同号', value: 'TRADE_SCONTRACT_BILLCODE' },
    { label: '对方合同号', value: 'SCONTRACT_BILLCODE' },
    { label: '签订日期', value: 'SALE_DATE' },
    { label: '签约地', value: 'SIGN_PLACE' },
  ],
  actions: () => [
    {
      text: '合同登记',
      main: true,
      // A contract counts as registered if any one of three signs says so: IS_CREATE_CONTRACT is
      // 1, SCONTRACT_BILLCODE is filled or TRADE_CRECONT_STATUS is 1. The check of `sideOf` comes
      // along because `run` relies on it with its `!`.
      when: deal => sideOf(deal) && !is(deal.IS_CREATE_CONTRACT, 1) && !deal.SCONTRACT_BILLCODE && !is(deal.TRADE_CRECONT_STATUS, 1),
      // The whole deal is handed over, not just its number. TYPE 1 opens the buyer's form, TYPE 2
      // the seller's.
      run: deal => open(sideOf(deal)!.create, { data: deal, from: 'bench' }),
    },
  ],
}
