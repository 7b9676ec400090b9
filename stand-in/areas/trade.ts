/**
 * The trade hall: listed goods, and the orders that buyer and seller both see.
 *
 * The model for other areas: first what the bills are, then what has to be worked out, then the operations one by one, under the
 * names that the app sends.
 */
import { detail, list, open, step, type Area, type Operation } from '../operations'
import { company } from '../people'
import { kind, refuse, type Row } from '../records'
import { rows } from '../seeds'

const GOODS = 'PARTSNAME_NAME GOODS_SPEC GOODS_MATERIAL PRODUCTAREA_NAME PARTSNAME_WEIGHTUNIT GOODS_METERING_UNIT GOODS_INPRICE'
const PLACE = 'COMPLETE_PROVINCE COMPLETE_CITY COMPLETE_JURISDICTION COMPLETE_STREET COMPLETE_ADDRESS'
const pictures = (i: number) => [1, 0].map(IS_MAIN => ({ FILE_PATH: `sample/商品${i + 1}-${2 - IS_MAIN}.png`, IS_MAIN }))

/** HANG_TYPE 1 offers goods for sale, 2 asks for some. HANG_WEIGHT is what is left of GOODS_WEIGHT. */
export const goods = kind('挂牌商品', 'GOODS_BILLCODE', 'lister', {
  open: true,
  mark: 'GP',
  state: 'LISTING_STATUS',
  states: '0:未上架 1:已上架',
  seeds: 96,
  fields: `${GOODS} ${PLACE} PNTREE_NAME PNTREE_CODE PARTSNAME_CODE GOODS_WEIGHT PAYMENT_WAY INCOME_PAY_WAY PRICE_WAY WAREHOUSE_NAME LISTING_DATE DATA_SYSTEMDATE DELIVERY_START_DATE DELIVERY_END_DATE`,
  also: 'ORG_NAME=MEMBER_NAME ORG_FULL_NAME=MEMBER_NAME HANG_DATE=LISTING_DATE',
  more: (i, { GOODS_WEIGHT }) => ({
    HANG_TYPE: i % 3 === 2 ? 2 : 1,
    DATA_SOURCE: 2,
    HANG_SOURCE: 0,
    IS_SPOT: 1,
    HANG_WEIGHT: GOODS_WEIGHT,
    SATRT_ORDER_WEIGHT: 10,
    GOODS_DESCRIPTION: '<p>质量以装车港检验报告为准。</p>',
    EXPAND_ATTR: JSON.stringify([{ ATTR_NAME: '全水分', VALUE: '8.5', ATTR_UNIT: '%' }]),
    pictureList: pictures(i),
    fileList: pictures(i),
  }),
})

/** Whoever placed the order sees it wait (10) and may cancel it; the other side sees it ask for an answer (15). */
export const order = kind('订单', 'ORDER_BILLCODE', 'buyer seller', {
  mark: 'DD',
  states: '15:待确认 1:执行中 5:交易完成 6:已拒绝 7:已取消',
  seen: '10:待对方确认',
  steps: [
    [15, 'confirm', 'other', 1],
    [15, 'reject', 'other', 6],
    [15, 'cancel', 'last', 7],
  ],
  fields: `${PLACE} DD_TYPE_DELIVERY DATA_SYSTEMDATE ORDER_TRIAGE BILL_SOURCE`,
  also: 'ORIGINAL_AMOUNT=DATA_INMONEY STARTAREA_STREET=COMPLETE_STREET COMPLETE_ADDRESS_STR=COMPLETE_ADDRESS',
  shown: ({ STATUS, by }, me) => (STATUS === 15 && by === me.company ? { STATUS: 10 } : {}),
  more: i => contents(rows((i % 2) + 1, `${GOODS} GOODS_WEIGHT`, i).map((line, at) => ({ ...line, fileList: pictures(i + at) }))),
})

const sum = (numbers: number[]) => Math.round(numbers.reduce((all, one) => all + one, 0) * 100) / 100
const contents = (callRecords: Row[]) => ({
  callRecords,
  GOODS_WEIGHT: sum(callRecords.map(line => line.GOODS_WEIGHT)),
  DATA_INMONEY: sum(callRecords.map(line => line.GOODS_WEIGHT * line.GOODS_INPRICE)),
})

const take = (names: string, row: Row) => Object.fromEntries(names.split(' ').map(name => [name, row[name]]))

/** What someone wants to order: the goods and how much of each. All must be listed by one company, and there must be enough. */
function wanted(lines: Row[] = []) {
  const found = lines.map(({ GOODS_BILLCODE, GOODS_WEIGHT, AMOUNT = GOODS_WEIGHT }) => {
    const good = goods.find({ GOODS_BILLCODE })
    if (good?.LISTING_STATUS !== 1) return refuse('商品已下架')
    if (!(Number(AMOUNT) > 0)) refuse('请填写数量')
    if (Number(AMOUNT) > good.HANG_WEIGHT) refuse(`${good.PARTSNAME_NAME}余量不足`)
    return { good, line: { ...take(`${GOODS} ${PLACE} GOODS_BILLCODE HANG_SOURCE fileList`, good), GOODS_WEIGHT: Number(AMOUNT) } }
  })
  const first = found[0]?.good ?? refuse('请选择商品')
  if (found.some(({ good }) => good.parties.lister !== first.parties.lister)) refuse('请选择同一企业的商品')
  return { found, first, ...contents(found.map(({ line }) => line)) }
}

const preview: Operation = ({ goodsList }, me) => {
  const { first, callRecords, GOODS_WEIGHT, DATA_INMONEY } = wanted(goodsList)
  return {
    data: {
      ...take('HANG_TYPE DATA_SOURCE', first),
      sellerInfo: { ...listerOf(first, me).companyInfo, ORG_BANKNAME: '临江商业银行', ORG_ACCOUNTS: '6222000100000001' },
      goodsList: callRecords,
      sum: { TOTAL_WEIGHT: GOODS_WEIGHT, TOTAL_MONEY: DATA_INMONEY },
    },
  }
}

const create: Operation = ({ GOODS_INFOS, RMKINFO }, me) => {
  const { found, first, ...parts } = wanted(GOODS_INFOS)
  const { lister } = first.parties
  if (lister === me.company) refuse('不能与本企业交易')
  for (const { good, line } of found) good.HANG_WEIGHT -= line.GOODS_WEIGHT
  const sells = first.HANG_TYPE === 1
  order.add({ ...take(PLACE, first), ...parts, REMARK: RMKINFO, BILL_SOURCE: 1, ORDER_TRIAGE: sells ? 1 : 0 }, me, {
    buyer: sells ? me.company : lister,
    seller: sells ? lister : me.company,
  })
}

const listerOf = ({ parties }: Row, me: Parameters<Operation>[1]) => ({
  companyInfo: company.show(company.read({ COMPANY_CODE: parties.lister }, me), me),
})

const isListed = (type: number) => (row: Row) => row.LISTING_STATUS === 1 && row.HANG_TYPE === type
/** The tabs 执行中 and 交易完成; the first tab asks for all. */
const isAtStage = (row: Row, _: unknown, { mainTableId }: Row) =>
  ![3, 5].includes(+mainTableId) || row.STATUS === (+mainTableId === 3 ? 1 : 5)

export const trade: Area = {
  ...open({
    'comp/market/portal/trade/sell/pagedata.htm': list('data', goods, isListed(1)),
    'comp/market/portal/trade/procurement/pagedata.htm': list('data', goods, isListed(2)),
    'comp/market/portal/goods/detail.htm': detail('data', goods, listerOf),
  }),
  'com.quorin.ec.market.portal.order.preview': preview,
  'com.quorin.ec.market.order.create': create,
  'comp/app/buyer/order/list.htm': list('', order, 'buyer', isAtStage),
  'comp/app/seller/order/list.htm': list('', order, 'seller', isAtStage),
  'comp/app/order/buyer/cancel.htm': step(order, ({ type }) => ['reject', 'cancel', 'confirm'][type]!),
}
