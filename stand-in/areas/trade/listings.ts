/** What a company puts on the market: spot goods, warehouse receipts, purchase requests. The trade hall shows those that are listed. */
import { pageOf, put, top, type Area, type Operation } from '../../operations'
import type { User } from '../../people'
import { refuse, type Row } from '../../records'
import { day, fields, number, rows } from '../../seeds'
import { listedGoods } from './trade-hall'

const STORED = 'PARTSNAME_NAME PNTREE_NAME GOODS_MATERIAL GOODS_SPEC WAREAREA_NAME WAREPLACE_NAME PARTSNAME_NUMUNIT PARTSNAME_WEIGHTUNIT'
const INSURED = 'INSURANCE_AMOUNT INSURANCE_DATE_START INSURANCE_DATE_END'
const stored = (i: number): Row[] =>
  rows((i % 2) + 1, `${STORED} GOODS_COUNT GOODS_WEIGHT GOODS_PRICE GOODS_AMOUNT`, i).map(line => ({ ...line, QUALITY_STR: '合格' }))

/** Every third receipt is not insured, every fourth has no report. */
function receipt(i: number, me: User): Row {
  const detailList = stored(i)
  const insurance = { INSURANCE_FLAG: 1, INSURANCE_CODE: number('BX', i), INSURANCE_USER_NAME: '安信财产保险公司', ...fields(i, INSURED) }
  return {
    ...fields(i, 'WAREHOUSE_CODE WAREHOUSE_NAME DATE_START LOSS_STANDARD'),
    CODE: number('CD', i),
    NAME: `${detailList[0]!.PARTSNAME_NAME}标准仓单`,
    MEMBER_CODE: me.company,
    DATE_END: day(180 + i),
    GOODS_TOTAL_AMOUNT: detailList.reduce((all, line) => all + line.GOODS_AMOUNT, 0),
    ...(i % 3 === 2 ? { INSURANCE_FLAG: 0 } : insurance),
    ...(i % 4 !== 3 && { QUALITY_FILE_NAME: '质检报告.pdf', QUALITY_FILE_PATH: 'sample/质检报告.pdf' }),
    sum: detailList.reduce((all, line) => all + line.GOODS_WEIGHT, 0),
    detailList,
  }
}
const receipts = (me: User) => Array.from({ length: 13 }, (_, i) => receipt(i, me))

/** A listing as its company sees it: with the terms and the receipt that the hall leaves out, and the description as it is typed. */
function ownView(listing: Row, me: User): Row {
  const GOODS_DESCRIPTION = listing.GOODS_DESCRIPTION?.replace(/<\/?p>/g, '')
  // Generated from the listing's own index, the receipt has the same goods as the listing.
  const i = Number(listing.MID) % 100_000
  const { detailList: warehouseList, ...held } = receipt(i, me)
  const places = ['COMPLETE', 'DELIVERY'].flatMap(which =>
    ['PROVINCE', 'CITY', 'JURISDICTION'].flatMap(part => [`${which}_${part}`, `${which}_${part}_CODE`]),
  )
  const more = {
    VALID_DATE_WAY: (i % 2) + 1,
    VALID_DATE_DAY: 30,
    VALID_DATE_END: day(60),
    ...fields(i, `${places.join(' ')} DELIVERY_ADDRESS`),
  }
  const seeded = listing.HANG_SOURCE === 1 && !listing.warehouseList
  return listedGoods.show({ ...more, ...listing, GOODS_DESCRIPTION, ...(seeded && { ...held, warehouseList }) }, me)
}

const own =
  (type: number, source: number, state: number): Operation =>
  (ask, me) => {
    const mine = listedGoods.all.filter(
      row => row.parties.lister === me.company && row.HANG_TYPE === type && row.HANG_SOURCE === source && row.LISTING_STATUS === state,
    )
    const shown = mine.map(row => ownView(row, me))
    return put('data', pageOf(ask, me, shown))
  }

/** The margin: 2% of the listing's value if that is 500,000 or more, otherwise 0. */
function margin({ HANG_AMOUT, GOODS_INPRICE, GOODS_WEIGHT }: Row) {
  const worth = Number(HANG_AMOUT) || Number(GOODS_INPRICE) * Number(GOODS_WEIGHT) || 0
  return worth >= 500_000 ? Math.round(worth * 2) / 100 : 0
}
const checkMargin = (listing: Row, agreed: unknown) => {
  if (margin(listing) !== Number(agreed ?? 0)) refuse('保证金金额已变化，请重新上架')
}

const ofCompany = (ask: Row, me: User) => {
  const listing = listedGoods.one(ask, me)
  return listing.parties.lister === me.company ? listing : refuse('您没有此操作的权限')
}

/** A saved listing is replaced by what the form sends. */
const save =
  (HANG_TYPE: number, HANG_SOURCE: number): Operation =>
  ({ main, fileList, goodsList }, me) => {
    const { MID, LISTING_STATUS, marginAmout, ...sent } = main
    const weight = Number(HANG_SOURCE ? sent.STOCK_ALL_WEIGHT : sent.HANG_WEIGHT)
    const before = MID ? ofCompany({ MID }, me) : undefined
    if (before?.LISTING_STATUS === 1) refuse('已上架的商品不能修改')

    const [first = {}] = (goodsList ?? []) as Row[]
    const listing = listedGoods.add({ ...(HANG_SOURCE && { ...first, PARTSNAME_NAME: sent.NAME }), ...sent }, me)
    Object.assign(listing, {
      HANG_TYPE,
      HANG_SOURCE,
      LISTING_STATUS,
      DATA_SOURCE: 2,
      IS_SPOT: HANG_TYPE === 1 ? 1 : 0,
      GOODS_WEIGHT: weight,
      HANG_WEIGHT: weight,
      pictureList: fileList,
      fileList,
      ...(HANG_SOURCE && { STOCK_ALL_WEIGHT: weight, warehouseList: goodsList }),
      ...(before && { MID, GOODS_BILLCODE: before.GOODS_BILLCODE }),
    })
    if (LISTING_STATUS) checkMargin(listing, marginAmout)
    if (before) listedGoods.remove(before)
  }

const putOnMarket: Operation = ({ MID, OPT_TYPE, AMOUT }, me) => {
  const listing = ofCompany({ MID }, me)
  const state = Number(OPT_TYPE)
  if (listing.LISTING_STATUS === state) refuse(state ? '该商品已上架' : '该商品已下架')
  if (state) checkMargin(listing, AMOUT)
  listing.LISTING_STATUS = state
}

/** The attributes to fill in for goods depend on their category; some categories have none. */
const choice = (...values: string[]) => ({ DROP_RULE: 0, valueList: values.map(ATTR_VALUE => ({ ATTR_VALUE })) })
const properties: Record<string, Row[]> = {
  煤炭: [
    { ATTR_NAME: '全水分', ATTR_UNIT: '%', DATA_TYPE: 1, NUM_ROUND: 2, IS_NEED: 1 },
    { ATTR_NAME: '粒度', ATTR_UNIT: 'mm', ...choice('0-25', '0-50', '25-80') },
    { ATTR_NAME: '采制化日期', DATA_TYPE: 2 },
    { ATTR_NAME: '矿点' },
  ],
  钢材: [
    { ATTR_NAME: '件重', ATTR_UNIT: '吨', DATA_TYPE: 1, NUM_ROUND: 3, IS_NEED: 1 },
    { ATTR_NAME: '表面', ...choice('热轧', '镀锌') },
  ],
}

export const listings: Area = {
  'comp/app/hang/seller/getNotListingPage.htm': own(1, 0, 0),
  'comp/app/hang/seller/getListingPage.htm': own(1, 0, 1),
  'comp/app/hang/seller/warehouse/getNotListingPage.htm': own(1, 1, 0),
  'comp/app/hang/seller/warehouse/getListingPage.htm': own(1, 1, 1),
  'comp/app/hang/buyer/getNotListingPage.htm': own(2, 0, 0),
  'comp/app/hang/buyer/getListingPage.htm': own(2, 0, 1),
  'comp/app/hang/seller/doSaveListing.htm': save(1, 0),
  'comp/app/hang/seller/warehouse/doSaveListing.htm': save(1, 1),
  'comp/app/hang/buyer/doSaveListing.htm': save(2, 0),
  'comp/app/hang/doListing.htm': putOnMarket,
  'comp/app/common/margin/payType.htm': ask => top({ flag: margin(ask) ? 1 : 0, data: margin(ask) }),
  'comp/app/hang/common/getProcAttributeList.htm': ({ PNTREE_NAME }) => properties[PNTREE_NAME] ?? [],
  'comp/app/seller/warehouse/getPage.htm': (ask, me) => top(pageOf(ask, me, receipts(me))),
}
