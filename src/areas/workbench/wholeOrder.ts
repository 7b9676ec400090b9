/** What the sections of a whole order say. Its kind, a number from 1 to 10, decides which of them there are and what they leave out. */
import { h } from 'vue'
import { is } from '@/checks'
import { followed, yuanAsSent } from '@/format'
import { type Line, type Row } from '@/ui'
import { namesIn } from './orders'
import { getTypeClass, tag, typed } from './tags'

/**
 * Kinds 5 to 8 have the sections of 1 to 4, with prices added: 1 and 5 have trade and port, 2 and
 * 6 trade, carriage and port, 3 and 7 trade and carriage, 4 and 8 carriage and port. Kinds 9 and
 * 10 have trade alone. Three of the tests are negative, so an unknown kind shows everything but
 * prices.
 */
export const sectionsOf = (kind: unknown) => ({
  prices: is(kind, 5, 6, 7, 8),
  trade: !is(kind, 4, 8),
  carriage: !is(kind, 1, 5, 9, 10),
  port: !is(kind, 3, 7, 9, 10),
})

/** Amounts and quantities are written as they are sent. */
const tons = followed(' 吨')

/**
 * Writes several fields as one line. Empty ones are dropped before joining, so no double spaces
 * appear: 焦煤 without a material but with the specification A gives "焦煤 A". If none is filled, the
 * result is an empty string.
 */
const joined = (label: string, ...fields: string[]): Line => ({
  label,
  value: row =>
    fields
      .map(field => row[field])
      .filter(Boolean)
      .join(' '),
  empty: '',
})
/**
 * Shared by prices, carriage and port. The trade section builds its own, which begins with the
 * category.
 */
const goods = joined('商品信息', 'PARTSNAME_NAME', 'GOODS_MATERIAL', 'GOODS_SPEC')

export const basics: Line[] = [
  { label: '总金额', value: 'TRANSACTION_MONEY', as: yuanAsSent, big: true },
  { label: '订单日期', value: 'CREATE_DATE' },
  { label: '总订单号', value: 'CREATE_BILLCODE' },
  { label: '交易订单号', value: 'TRANSACTION_BILLCODE' },
  { label: '结算单位', value: 'DATAS_BALCORPNAME' },
  {
    label: '交易类型',
    value: 'TRANSACTION_TYPESTR',
    // The field may hold several names separated by commas; each gets its own tag, purple if its
    // name is not in the table.
    as: names =>
      h(
        'span',
        namesIn(names).map(name => tag(name, getTypeClass('mainOrder', name))),
      ),
    // Leaves the line out when there are no names, as `as` would otherwise draw an empty span.
    when: order => order.TRANSACTION_TYPESTR,
  },
]

/**
 * Unlike the sections below, these lines do not depend on the kind; `sectionsOf` alone decides
 * whether they appear.
 */
export const prices: Line[] = [
  { label: '数量', value: 'GOODS_WEIGHT', big: true },
  { label: '含税金额', value: 'GOODS_INMONEY', as: yuanAsSent, big: true },
  { label: '订单类型', value: 'ORDER_TYPESTR' },
  { label: '单据号', value: 'OPT_BILLCODE' },
  goods,
  { label: '单价', value: 'GOODS_INPRICE', as: yuanAsSent },
]

/** The same goods have a price for each kind of order: "采购 焦煤", "物流 焦煤". */
export const priceName = ({ ORDER_TYPESTR, PARTSNAME_NAME }: Row) => [ORDER_TYPESTR, PARTSNAME_NAME].filter(Boolean).join(' ')

/**
 * The kind is fixed when the lines are built, so they have to be built anew for an order of
 * another kind. Kinds 2, 9 and 10 have no order date here.
 */
export const tradeLines = (kind: unknown): Line[] => [
  { label: '含税金额', value: 'GOODS_INMONEY', as: yuanAsSent, big: true },
  { label: '订单日期', value: 'PURCHASE_DATE', when: () => !is(kind, 2, 9, 10) },
  { label: '结算方式', value: 'DD_TYPE_SETTLEMENTSTR' },
  joined('商品信息', 'PNTREE_NAME', 'PARTSNAME_NAME', 'GOODS_MATERIAL', 'GOODS_SPEC'),
  { label: '单价', value: 'GOODS_INPRICE', as: yuanAsSent },
  { label: '交易合同号', value: 'CONTRACT_OTHERCODE' },
  { label: '对方合同号', value: 'GOODS_CONTRACT' },
  { label: '合同状态', value: 'ORDER_AUDITSTR' },
]

/** In an order of kind 2, carriage and port work have no order numbers of their own. */
const numbered = (kind: unknown, lines: Line[]): Line[] => (is(kind, 2) ? [] : lines)
/**
 * Carriage shows this for each kind, but port puts it through `numbered`, so in an order of kind 2
 * it appears under carriage only. A state missing from the table is written without colour.
 */
const contractState: Line = { label: '合同状态', value: 'ORDER_AUDITSTR', as: typed('loContract') }
/**
 * One definition for carriage and port, so that both write the loading method in the same colours.
 */
const loading: Line = { label: '装货方式', value: 'DD_TYPE_LOADING', as: typed('loDD_TYPE') }

/** `show` opens the waybills of a logistics order. */
export const carriageLines = (kind: unknown, show: (order: Row) => unknown): Line[] => [
  { label: '订单日期', value: 'LOGISTIC_DATE' },
  ...numbered(kind, [
    { label: '物流订单号', value: 'LOGISTIC_BILLCODE' },
    { label: '物流合同号', value: 'LOGISTIC_CONTRACT' },
    { label: '结算单位', value: 'ORG_NAME' },
  ]),
  goods,
  { label: '订单状态', value: 'DATA_LOGISTICSTR', as: typed('loOrder') },
  contractState,
  loading,
  { label: '发运类型', value: 'DD_TYPE_STARTAREASTR', as: typed('loDD_TYPE_START') },
  joined('发运地址/港口/站点', 'STARTAREA_ADDR', 'STARTAREA_PORTSTR', 'STARTAREA_SITESTR'),
  { label: '收货类型', value: 'DD_TYPE_DESTINAREASTR', as: typed('loDD_TYPE_START') },
  joined('收货地址/港口/站点', 'DESTINAREA_ADDR', 'DESTINAREA_PORTSTR', 'DESTINAREA_SITESTR'),
  { label: '物流运输详情', value: () => '查看', tap: show },
]

/** `show` opens the work plans of a port order. */
export const portLines = (kind: unknown, show: (order: Row) => unknown): Line[] => [
  ...numbered(kind, [
    { label: '港口订单数量', value: 'GOODS_WEIGHT', as: tons, big: true },
    { label: '港口订单金额', value: 'GOODS_INMONEY', as: yuanAsSent, big: true },
    { label: '订单日期', value: 'SHIPPORT_DATE' },
    { label: '港口订单号', value: 'SHIPPORT_BILLCODE' },
    { label: '港口合同号', value: 'CONTRACT_BILLCODE' },
    { label: '结算单位', value: 'ORG_NAME' },
  ]),
  goods,
  { label: '委托状态', value: 'DATA_ENTRUSTSTR', as: typed('loDATA_ENTRUSTSTR') },
  ...numbered(kind, [contractState]),
  { label: '作业港口', value: 'OPERATE_SHIPPORTSTR' },
  { label: '货物是否在港', value: 'IS_ATSHIPPORTSTR', as: typed('loIS_ATSHIPPORTSTR') },
  { label: '货物离港方式', value: 'DD_TYPE_LEAVEPORT', as: typed('loDD_TYPE_LEAVEPORT') },
  { label: '货物到港日期', value: 'ARRIVEPORT_DATE' },
  { label: '货物到港方式', value: 'DD_TYPE_ARRIVEPORT', as: typed('loDD_TYPE_LEAVEPORT') },
  loading,
  { label: '进港量', value: 'ARRIVEPORT_WEIGHT', as: tons },
  { label: '库存量', value: 'INVENTORY_WEIGHT', as: tons },
  { label: '出港量', value: 'LEAVEPORT_WEIGHT', as: tons },
  { label: '港口作业详情', value: () => '查看', tap: show },
]

/**
 * For kind 2 the logistics number is left out, just as in `carriageLines`. Vehicle and ship have a
 * field each, and quantities are written without a unit.
 */
export const waybillLines = (kind: unknown): Line[] => [
  { label: '运单日期', value: 'WAYBILL_DATE' },
  ...numbered(kind, [{ label: '物流单号', value: 'LOGISTIC_BILLCODE' }]),
  { label: '运单号', value: 'WAYBILL_BILLCODE' },
  { label: '运单状态', value: 'WAYBILL_STATESTR' },
  { label: '车号', value: 'DATAS_CARNUM' },
  { label: '船号', value: 'DATAS_SHIPNUM' },
  { label: '预计发运量', value: 'CONSIGN_EWEIGHT' },
  { label: '实际发运量', value: 'CONSIGN_AWEIGHT' },
  { label: '实际发运时间', value: 'CONSIGN_ADATE' },
  { label: '卸货量', value: 'UNLOAD_WEIGHT' },
  { label: '实际卸货时间', value: 'UNLOAD_ADATE' },
  { label: '损溢量', value: 'LOSS_WEIGHT' },
]

/**
 * The same for each kind of order. Vehicle and ship share DATAS_CARNUM here, whereas a waybill
 * keeps them apart.
 */
export const planLines: Line[] = [
  { label: '计划日期', value: 'PLAN_DATE' },
  { label: '作业计划号', value: 'PLAN_BILLCODE' },
  { label: '计划状态', value: 'PLAN_STATESTR' },
  { label: '作业方式', value: 'DD_TYPE_OPERATE' },
  { label: '计划作业量', value: 'PLAN_WEIGHT' },
  { label: '计划作业件数', value: 'PLAN_PIECENUM' },
  { label: '完成量', value: 'COMPLETE_WEIGHT' },
  { label: '完工时间', value: 'COMPLETE_DATE' },
  { label: '车船名', value: 'DATAS_CARNUM' },
]
