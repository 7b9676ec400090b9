/**
 * The trade hall: listed goods, and the orders that buyer and seller both see.
 *
 * The model for other areas: first what the bills are, then what has to be worked out, then the operations one by one, under the
 * names that the app sends.
 */
import { sixPlaces, total } from '../../figures'
import { goods as catalogue } from '../../goods'
import { detail, list, open, step, type Area, type Operation } from '../../operations'
import { company, type User } from '../../people'
import { having, kind, refuse, take, type Kind, type Row } from '../../records'
import { fields, rows } from '../../seeds'

const GOODS = 'PARTSNAME_NAME GOODS_SPEC GOODS_MATERIAL PRODUCTAREA_NAME PARTSNAME_WEIGHTUNIT GOODS_METERING_UNIT GOODS_INPRICE'
const PLACE = 'COMPLETE_PROVINCE COMPLETE_CITY COMPLETE_JURISDICTION COMPLETE_STREET COMPLETE_ADDRESS'
const DEPOSIT = 'DEPOSIT_DIRECTION DEPOSIT_TYPE DEPOSIT'
const pictures = ({ PARTSNAME_NAME }: Row) => [1, 0].map(IS_MAIN => ({ FILE_PATH: `sample/${PARTSNAME_NAME}-${2 - IS_MAIN}.png`, IS_MAIN }))

const sellers = ['seller', 'borrower', 'seller', 'rival', 'buyer']
const askers = ['buyer', 'rival', 'buyer', 'borrower', 'seller']
/** The README sends a newcomer to this listing, and then to its seller. */
const FIRST_ON_PORTAL = 1

/** What a warehouse receipt says; it is sold whole, for its amount. Not every one says that this is its smallest order. */
const receipt = (i: number, { PARTSNAME_NAME, GOODS_WEIGHT, GOODS_INPRICE }: Row) => ({
  HANG_SOURCE: 1,
  NAME: `${PARTSNAME_NAME}标准仓单`,
  STOCK_ALL_WEIGHT: GOODS_WEIGHT,
  SATRT_ORDER_WEIGHT: i % 2 ? GOODS_WEIGHT : '',
  HANG_AMOUT: GOODS_WEIGHT * GOODS_INPRICE,
  detailList: rows(2, 'PARTSNAME_NAME PNTREE_NAME GOODS_MATERIAL GOODS_SPEC WAREAREA_NAME WAREPLACE_NAME GOODS_NUM GOODS_WEIGHT', i),
  ...fields(i, 'DATE_START LOSS_STANDARD REMARK QUALITY_FILE_NAME QUALITY_FILE_PATH INSURANCE_DATE_START INSURANCE_DATE_END'),
  INSURANCE_FLAG: '是',
  INSURANCE_AMOUNT: 500_000,
})

/** One further property that suits the category. */
const moisture = { ATTR_NAME: '全水分', VALUE: '8.5', ATTR_UNIT: '%' }
const pieceWeight = { ATTR_NAME: '件重', VALUE: '2.5', ATTR_UNIT: '吨' }
const propertyOf: Record<string, Row> = { 煤炭: moisture, 焦炭: moisture, 铁矿: moisture, 钢材: pieceWeight, 有色: pieceWeight }

/** HANG_TYPE 1 offers goods for sale, 2 asks for some. HANG_WEIGHT is what is left of GOODS_WEIGHT. */
export const listedGoods = kind('挂牌商品', 'GOODS_BILLCODE', 'lister', {
  open: true,
  mark: 'GP',
  state: 'LISTING_STATUS',
  states: '0:未上架 1:已上架',
  seeds: 96,
  fields: `${GOODS} ${PLACE} PNTREE_NAME PNTREE_CODE PARTSNAME_CODE GOODS_WEIGHT PAYMENT_WAY INCOME_PAY_WAY PRICE_WAY WAREHOUSE_NAME LISTING_DATE DATA_SYSTEMDATE DELIVERY_START_DATE DELIVERY_END_DATE`,
  also: 'ORG_NAME=MEMBER_NAME ORG_FULL_NAME=MEMBER_NAME HANG_DATE=LISTING_DATE',
  more: (i, row) => ({
    COMPLETE_STREET: '港前街道',
    HANG_TYPE: i % 3 === 2 ? 2 : 1,
    DATA_SOURCE: 2,
    HANG_SOURCE: 0,
    IS_SPOT: 1,
    HANG_WEIGHT: i % 13 === 5 ? 0 : row.GOODS_WEIGHT,
    SATRT_ORDER_WEIGHT: i % 17 === 6 ? '' : 10,
    GOODS_DESCRIPTION: '<p>质量以装车港检验报告为准。</p>',
    EXPAND_ATTR: JSON.stringify([propertyOf[row.PNTREE_NAME] ?? { ATTR_NAME: '包装', VALUE: '散装', ATTR_UNIT: '' }]),
    QUALITY_REPORT_JSON: JSON.stringify([{ FILE_NAME: '质检报告.pdf', FILE_PATH: 'sample/质检报告.pdf' }]),
    // A percentage of the order's money, or a fixed sum.
    ...(i % 6 === 0 && { DEPOSIT_DIRECTION: 1, ...(i % 12 ? { DEPOSIT_TYPE: 1, DEPOSIT: 5 } : { DEPOSIT_TYPE: 2, DEPOSIT: 20000 }) }),
    pictureList: i % 12 === 9 ? [] : pictures(row),
    fileList: i % 12 === 9 ? [] : pictures(row),
    ...(i % 9 === 4 && i % 3 !== 2 && receipt(i, row)),
    parties: { lister: i === FIRST_ON_PORTAL ? 'seller' : (i % 3 === 2 ? askers : sellers)[i % 5] },
  }),
})

/** The side that placed the order sees state 10 (waiting) and may cancel it; the other side sees 15 (to be confirmed). */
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
  also: 'STARTAREA_STREET=COMPLETE_STREET COMPLETE_ADDRESS_STR=COMPLETE_ADDRESS',
  shown: ({ STATUS, by }, me) => (STATUS === 15 && by === me.company ? { STATUS: 10 } : {}),
  more: i => ({
    COMPLETE_STREET: '港前街道',
    // A few come from a second supplier.
    ...(i % 42 === 35 && { parties: { buyer: 'buyer', seller: 'rival' } }),
    ...contents(rows((i % 2) + 1, `${GOODS} GOODS_WEIGHT`, i).map(line => ({ ...line, ...repriced(line, i), fileList: pictures(line) }))),
  }),
})

/** Some orders were priced anew after they were placed. */
const repriced = ({ GOODS_INPRICE }: Row, i: number) => i % 7 === 2 && { ORIGINAL_PRICE: GOODS_INPRICE + 12 }

const contents = (callRecords: Row[]) => {
  const money = (priceOf: (line: Row) => number) => {
    const sum = callRecords.reduce((all, line) => all + (line.HANG_AMOUT || line.GOODS_WEIGHT * priceOf(line)), 0)
    return Number(sum.toFixed(2))
  }
  return {
    callRecords,
    GOODS_WEIGHT: total(callRecords, 'GOODS_WEIGHT'),
    DATA_INMONEY: money(line => line.GOODS_INPRICE),
    ORIGINAL_AMOUNT: money(line => line.ORIGINAL_PRICE ?? line.GOODS_INPRICE),
  }
}

/** A whole order's number is derived from that of its trade order. */
export const wholeOrderNumber = ({ ORDER_BILLCODE }: Row) => 'ZD' + ORDER_BILLCODE.slice(2)
export const orderIn = (CREATE_BILLCODE: unknown, me: User) => order.read({ ORDER_BILLCODE: 'DD' + String(CREATE_BILLCODE).slice(2) }, me)
/** The bills of a kind that belong to an order. */
export const billsOn = (of: Kind, { ORDER_BILLCODE }: Row) => of.all.filter(having('ORDER_BILLCODE', ORDER_BILLCODE))
/** The fields that link a bill to its order and its contract. */
export const NUMBERS = 'ORDER_BILLCODE CREATE_BILLCODE SCONTRACT_BILLCODE SCONTRACT_OTHERCODE'
export const buys = ({ parties }: Row, me: User) => parties.buyer === me.company

/** The further properties that every ordered line has. */
export const GOODS_PROPERTY = JSON.stringify([
  { ATTR_NAME: '全水分', VALUE: '8.5', ATTR_UNIT: '%' },
  { ATTR_NAME: '粒度', VALUE: '0-50', ATTR_UNIT: 'mm' },
])

/** An item in a company's shopping cart. */
const cart = kind('购物车商品', 'CART_BILLCODE', 'buyer', {
  mark: 'GW',
  seeds: 5,
  more: i => {
    // The last of them is sold out.
    const offered = listedGoods.all.filter(
      row => isListed(1)(row) && !row.HANG_SOURCE && row.parties.lister !== 'rival' && !row.HANG_WEIGHT === (i === 4),
    )
    const { GOODS_BILLCODE } = offered[(i % 4) * 2]!
    return { GOODS_BILLCODE, GOODS_WEIGHT: 20 + i * 15, parties: { buyer: 'rival' } }
  },
})

/** Rows of one company's goods make one intent order. */
const cartOf: Operation = (_, me) => {
  const groupList: Record<string, Row[]> = {}
  for (const row of cart.allOf(me)) {
    const good = listedGoods.read(row, me)
    const INTENT_BILLCODE = `YX-${good.parties.lister}`
    const { MEMBER_NAME: H_COMPANY_NAME, HANG_WEIGHT: HANG_WEIGHT2, ...shown } = listedGoods.show(good, me)
    groupList[INTENT_BILLCODE] ??= []
    groupList[INTENT_BILLCODE].push({ ...shown, ...cart.show(row, me), H_COMPANY_NAME, HANG_WEIGHT2, INTENT_BILLCODE })
  }
  return { groupList }
}

const addToCart: Operation = ({ goodsList = [] }, me) => {
  for (const { GOODS_BILLCODE, GOODS_WEIGHT } of goodsList) {
    listedGoods.read({ GOODS_BILLCODE }, me)
    const known = cart.rows.find(row => cart.isParty(row, me) && row.GOODS_BILLCODE === GOODS_BILLCODE)
    if (known) known.GOODS_WEIGHT = sixPlaces(known.GOODS_WEIGHT + Number(GOODS_WEIGHT))
    else cart.add({ GOODS_BILLCODE, GOODS_WEIGHT: Number(GOODS_WEIGHT) }, me)
  }
}

const removeFromCart = (me: User, leaves: (row: Row) => boolean) => {
  for (const row of cart.rows.filter(row => cart.isParty(row, me) && leaves(row))) cart.remove(row)
}

/** Validates the goods and quantities to be ordered: all must be listed by one company, and enough must be left. */
function wanted(lines: Row[] = []) {
  const found = lines.map(({ GOODS_BILLCODE, GOODS_WEIGHT, AMOUNT = GOODS_WEIGHT }) => {
    const good = listedGoods.find({ GOODS_BILLCODE })
    if (good?.LISTING_STATUS !== 1) return refuse('商品已下架')
    const weight = Number(AMOUNT)
    if (!(weight > 0)) refuse('请填写数量')
    if (good.HANG_SOURCE === 1 && weight !== good.STOCK_ALL_WEIGHT) refuse('仓单须整张购买')
    if (weight > good.HANG_WEIGHT) refuse(`${good.PARTSNAME_NAME}余量不足`)
    if (weight < good.SATRT_ORDER_WEIGHT) refuse(`${good.PARTSNAME_NAME}不足起订量`)
    const line = take(`${GOODS} ${PLACE} GOODS_BILLCODE HANG_SOURCE HANG_AMOUT WAREHOUSE_NAME fileList ${DEPOSIT}`, good)
    return { good, line: { ...line, GOODS_WEIGHT: weight } }
  })
  const first = found[0]?.good ?? refuse('请选择商品')
  if (found.some(({ good }) => good.parties.lister !== first.parties.lister)) refuse('请选择同一企业的商品')
  return { found, first, ...contents(found.map(({ line }) => line)) }
}

/** The lines of a preview come in no fixed order. */
let isTurned = false
const preview: Operation = ({ goodsList, orderType }, me) => {
  const { first, callRecords, GOODS_WEIGHT, DATA_INMONEY } = wanted(goodsList)
  if ((isTurned = !isTurned)) callRecords.reverse()
  const inCart = (line: Row) => cart.all.find(row => cart.isParty(row, me) && row.GOODS_BILLCODE === line.GOODS_BILLCODE)
  return {
    data: {
      ...take('HANG_TYPE DATA_SOURCE', first),
      sellerInfo: { ...listerOf(first, me).companyInfo, ORG_BANKNAME: '临江商业银行', ORG_ACCOUNTS: '6222000100000001' },
      goodsList: orderType === 'SHOPPING_CAR' ? callRecords.map(line => ({ ...line, MID: inCart(line)?.MID })) : callRecords,
      sum: { TOTAL_WEIGHT: GOODS_WEIGHT, TOTAL_MONEY: DATA_INMONEY },
    },
  }
}

const create: Operation = ({ GOODS_INFOS, RMKINFO, CONTACTS_ADDR, shoppingIds = [] }, me) => {
  const { found, first, ...parts } = wanted(GOODS_INFOS)
  const { lister } = first.parties
  if (lister === me.company) refuse('不能与本企业交易')
  for (const { good, line } of found) good.HANG_WEIGHT = sixPlaces(good.HANG_WEIGHT - line.GOODS_WEIGHT)
  removeFromCart(me, ({ MID }) => shoppingIds.includes(MID))
  const sells = first.HANG_TYPE === 1
  // Listings code the terms of payment as 1, 2; orders code the same terms as 10, 20.
  const terms = { ...take(PLACE, first), DD_TYPE_DELIVERY: first.PAYMENT_WAY * 10 }
  const bill = { ...terms, ...parts, REMARK: RMKINFO, CONTACTS_ADDR, BILL_SOURCE: 1, ORDER_TRIAGE: sells ? 1 : 0 }
  order.add(bill, me, { buyer: sells ? me.company : lister, seller: sells ? lister : me.company })
}

const listerOf = ({ parties }: Row, me: User) => {
  const lister = company.show(company.read({ COMPANY_CODE: parties.lister }, me), me)
  return { companyInfo: { ...lister, ADDRESS: lister.COMPANY_ADDR } }
}

const isListed = (type: number) => (row: Row) => row.LISTING_STATUS === 1 && row.HANG_TYPE === type
/** The tabs 执行中 and 交易完成; the first tab asks for all. */
function isAtStage(row: Row, _: User, { mainTableId }: Row) {
  const state = { 3: 1, 5: 5 }[Number(mainTableId)]
  return !state || row.STATUS === state
}

/** The filter COMPLETE_ADDRESS holds a province; a PARTSNAME_CODE stands for all articles with the same name. */
const hall = (type: number): Operation => {
  const found = list('data', listedGoods, isListed(type))
  return ({ COMPLETE_ADDRESS, PARTSNAME_CODE = '', ...ask }, ...given) => {
    const codes = String(PARTSNAME_CODE).split(',')
    const names = catalogue.filter(good => codes.includes(good.PARTSNAME_CODE)).map(good => good.PARTSNAME_NAME)
    const articles = catalogue.filter(good => names.includes(good.PARTSNAME_NAME)).map(good => good.PARTSNAME_CODE)
    return found({ ...ask, COMPLETE_PROVINCE: COMPLETE_ADDRESS, PARTSNAME_CODE: articles.join(',') }, ...given)
  }
}

export const tradeHall: Area = {
  ...open({
    'comp/market/portal/trade/sell/pagedata.htm': hall(1),
    'comp/market/portal/trade/procurement/pagedata.htm': hall(2),
    'comp/market/portal/goods/detail.htm': detail('data', listedGoods, listerOf),
  }),
  'com.quorin.ec.market.portal.shoppingcar.add': addToCart,
  'comp/market/portal/shoppingCar/list.htm': cartOf,
  'com.quorin.ec.market.shopcar.operate': (ask, me) => {
    cart.one(ask, me).GOODS_WEIGHT = Number(ask.GOODS_WEIGHT)
  },
  'comp/market/portal/shoppingCar/remove.htm': ({ GOODS_BILLCODES }, me) =>
    removeFromCart(me, ({ GOODS_BILLCODE }) => GOODS_BILLCODE === GOODS_BILLCODES),
  'com.quorin.ec.market.portal.order.preview': preview,
  'com.quorin.ec.market.order.create': create,
  'comp/app/buyer/order/list.htm': list('', order, 'buyer', isAtStage),
  'comp/app/seller/order/list.htm': list('', order, 'seller', isAtStage),
  'comp/app/order/buyer/cancel.htm': step(order, ({ type }) => ['reject', 'cancel', 'confirm'][type]!),
}
