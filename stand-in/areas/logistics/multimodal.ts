/** The multimodal portal: its totals, the two halls, and what is booked there. The bills that it files also appear in the registers. */
import { cents, totalMoney } from '../../figures'
import { open, paged, pageOf, put, type Area, type Operation } from '../../operations'
import { account, carriers, nobody, recordOf, type User } from '../../people'
import { kind, refuse, take, without, type Row } from '../../records'
import { day, fields, soon } from '../../seeds'
import {
  addSubmitted,
  boxPrice,
  boxRental,
  chooseCarrier,
  comparison,
  logisticsOrder,
  onShelf,
  quotesOf,
  validMinutes,
} from './logistics-records'
import { inWords, regionAs, stop } from './shipments'

// The halls

const PLACES = ['DELIVERY', 'COMPLETE'].map(side => `${side}_PROVINCE ${side}_PROVINCE_CODE ${side}_CITY ${side}_CITY_CODE`).join(' ')

/**
 * Each offer is spread into a new row before its type is shortened, so the rows of `onShelf` keep
 * their own wording. Only the first 业务 is cut: 散货业务 becomes 散货, and a missing type becomes an
 * empty string.
 */
const supplies = () =>
  onShelf(nobody).map((offer): Row => ({ ...offer, BUSINESS_TYPE: String(offer.BUSINESS_TYPE ?? '').replace('业务', '') }))
const supplyRow = (offer: Row) =>
  take(`SUPPLY_BILLCODE ${PLACES} EX_DELIVERY_DATE BUSINESS_TYPE CARGO_NAME EX_TRANSPORT_METHOD PLAN_CARRIED`, offer)

/**
 * The search runs over the same shelf that the list shows, so an offer that has left the shelf is
 * refused here too, even if the app still holds its number. Contact details and remarks are added
 * only here; the list rows go out without them.
 */
function supplyDetail({ SUPPLY_BILLCODE }: Row) {
  const offer = supplies().find(each => each.SUPPLY_BILLCODE === SUPPLY_BILLCODE) ?? refuse('货源不存在或已下架')
  return {
    ...supplyRow(offer),
    ...take('SUPPLY_COMPANY_NAME CONTACT_PERSON CONTACT_INFORMATION EX_COMPLETE_DATE SUPPLY_REMARK file', offer),
  }
}

/** Transport mode, its two ends (门, 港 or 站), and the vehicle's type, number prefix, capacity in tons and energy type. */
const fleets = [
  ['公路运输', '门门', '重型半挂车', '晋A', 33, '天然气'],
  ['水路运输', '港港', '干散货船', '海泰', 850, '柴油'],
  ['铁路运输', '站站', '铁路敞车', 'C70-', 70, '电力'],
  ['多式联运', '港门', '内河驳船', '澄江', 300, '柴油'],
] as const

/** An end of type 2 is a port. */
const capacity = kind('运力', 'TRANSPORT_BILLCODE', '', {
  open: true,
  mark: 'YL',
  seeds: 28,
  // Seed 4 shows the pattern: 4 % 4 picks the road fleet and 4 % 3 is 1, so it carries 集装箱 and has
  // two vehicles, 晋A10434 and 晋A10435, with 66 tons in total.
  more: i => {
    const [TRANSPORT_METHOD, ends, VEHICLE_VESSEL_TYPE, mark, CAPACITY_WEIGHT, ENERGY_TYPE] = fleets[i % fleets.length]!
    const [from, to] = [stop(ends[0]!, i), stop(ends[1]!, i + 3)]
    // The dry bulk ship is excepted because its turn can also fall on a box seed: seed 1 is 干散货船
    // with 1 % 3 = 1, and it must stay 散货.
    const BUSINESS_TYPE = i % 3 === 1 && VEHICLE_VESSEL_TYPE !== '干散货船' ? '集装箱' : '散货'
    const count = (i % 3) + 1
    // The brackets matter: the number is added up first and then joined to the prefix. Offers lie
    // 37 apart and have at most three vehicles, so numbers under one prefix don't collide.
    const vehicle = (at: number) => ({
      VEHICLE_VESSEL_NUMBER: mark + (10286 + i * 37 + at),
      VEHICLE_VESSEL_TYPE,
      CAPACITY_WEIGHT,
      BUSINESS_TYPE,
      ENERGY_TYPE,
    })
    // Each seventh offer (seed 6, 13 and so on) has an empty vehicle list but keeps its total
    // capacity, so a reader of the detail must not derive the total from the list.
    return {
      ...regionAs('DELIVERY', from),
      ...regionAs('COMPLETE', to),
      ...(from.type === '港口' ? { DISPATCH_TYPE: '2', DISPATCH_PORT: from.name } : { DISPATCH_TYPE: '1' }),
      ...(to.type === '港口' ? { RECEIPT_TYPE: '2', RECEIPT_PORT: to.name } : { RECEIPT_TYPE: '1' }),
      ...fields(i, 'CONTACT_PERSON CONTACT_INFORMATION'),
      CARRIER_NAME: carriers()[[0, 2, 1, 2][i % 4]!]!.COMPANY_NAME,
      TRANSPORT_METHOD,
      BUSINESS_TYPE,
      TOTAL_TRANSPORT_CAPACITY: CAPACITY_WEIGHT * count,
      detailList: i % 7 === 6 ? [] : Array.from({ length: count }, (_, at) => vehicle(at)),
    }
  },
})
const capacityRow = (offer: Row) =>
  take(
    `TRANSPORT_BILLCODE DISPATCH_TYPE DISPATCH_PORT RECEIPT_TYPE RECEIPT_PORT ${PLACES} ` +
      'CARRIER_NAME BUSINESS_TYPE TOTAL_TRANSPORT_CAPACITY TRANSPORT_METHOD',
    offer,
  )

/**
 * Both bounds are inclusive. A bound that is missing, empty or not a number falls back to 0 or
 * Infinity, and so does a maximum of 0, which therefore means no limit. With 100 and 700, an offer
 * of 300 tons stays and one of 850 goes.
 */
function capacities(ask: Row) {
  const [least, most] = [Number(ask.MIN_DIVIDE_TRANSPORT_CAPACITY) || 0, Number(ask.MAX_DIVIDE_TRANSPORT_CAPACITY) || Infinity]
  return capacity.all.filter(({ TOTAL_TRANSPORT_CAPACITY: tons }) => tons >= least && tons <= most).map(capacityRow)
}

function capacityDetail(ask: Row) {
  const offer = capacity.read(ask, nobody)
  return { ...capacityRow(offer), ...take('CONTACT_PERSON CONTACT_INFORMATION detailList', offer) }
}

/**
 * It starts without rows; what the portal's users send in is all that this file adds.
 */
const consultation = kind('定制需求', 'CONSULTATION_BILLCODE', '', { mark: 'DZ', seeds: 0 })

// Orders and comparisons

/** Fields that only the portal's form uses. */
const FORM_ONLY = 'DELIVERY COMPLETE PORT_LIST PORT_LIST_STR'

/** The operator is taken from the session, whatever the app sends. The registers store dates without a time. */
function booked(ask: Row, me: User): Row {
  const bill = without(FORM_ONLY, ask)
  // Cutting to ten characters leaves the date: "2025-03-08 09:30" becomes "2025-03-08". A missing
  // time becomes an empty string, not the text "undefined".
  const [EX_DELIVERY_DATE, EX_COMPLETE_DATE] = [ask.EX_DELIVERY_DATE, ask.EX_COMPLETE_DATE].map(time => String(time ?? '').slice(0, 10))
  // The dates are compared as text, which is right only while both are written year first with
  // padded months and days. An empty arrival date skips the check, and an empty departure date
  // sorts before any other, so it passes.
  if (EX_COMPLETE_DATE && EX_COMPLETE_DATE < EX_DELIVERY_DATE!) refuse('预计送达不能早于预计发货')
  // The order of the spread is the rule here: the cut dates and the session's operator come after
  // `bill` and so replace fields of the same name in the request.
  return { ...bill, EX_DELIVERY_DATE, EX_COMPLETE_DATE, DATA_SOURCE: '6', OPERATOR_CODE: me.id, OPERATOR_NAME: me.name }
}

const order: Operation = (ask, me) => {
  // The test is negated on purpose: a missing or unreadable weight becomes NaN, which is not
  // greater than 0 and is refused. A plain `<= 0` would let it through.
  if (!(Number(ask.GOODS_WEIGHT) > 0)) refuse('数量必须大于0')
  // `booked` has dropped PORT_LIST as a form field, so the ports are read from `ask` again and
  // stored under the register's name for them.
  addSubmitted(logisticsOrder, { ...booked(ask, me), CREATE_DATE: day(), DOTPRICE_DATE: soon(), gangkouList: ask.PORT_LIST }, me)
}

const compare: Operation = (ask, me) => {
  // If no length of time can be worked out, the comparison with 0 is false as well, so such a
  // request is refused with the same message.
  if (!(validMinutes(ask)! > 0)) refuse('结束时间必须晚于开始时间')
  // The ports are stored as `zzList` here, unlike in an order; `comparisonDetail` turns them back
  // into PORT_LIST.
  addSubmitted(comparison, { ...booked(ask, me), zzList: ask.PORT_LIST }, me)
}

const COMPARISON =
  'COMPARE_BILLCODE COMPARE_NAME START_TIME END_TIME BUSINESS_TYPE CARGO_NAME GOODS_NUM PARTSNAME_NUMUNIT EX_DELIVERY_DATE ' +
  'EX_COMPLETE_DATE CREATE_DATE CREATE_REMARK'
const STANDING = 'CARRIER_CONFIRMS_STATUS CARRIER_CONFIRMS_STATUSSTR SELECTED_CARRIER_NAME QUOTED_CARRIERS_NUM COMPARE_STATESTR'
const TERMS =
  'WORK_TYPE COMPANY_NAME COMPANY_PHONE OPERATOR_NAME CARGO_CATEGORY CARGO_CODE EX_TRANSPORT_METHOD NEED_PORT_SERVICE ' +
  'CONTAINER_TYPE CARGO_SOURCE CONTAINER_CLASS CONTAINER_USAGE CONTAINER_QUANTITY CONSIGNOR CONSIGNOR_PHONE CONSIGNEE CONSIGNEE_PHONE'
/**
 * One end of a route is spread over two prefixes: the type, port, station and address use `side`,
 * the region uses `area`. They must be passed in matching pairs, DISPATCH with DELIVERY and
 * RECEIPT with COMPLETE.
 */
const end = (side: string, area: string) =>
  `${side}_TYPE ${side}_PORT ${side}_STATION ${side}_DETAIL_ADDRESS ${area}_PROVINCE ${area}_CITY ${area}_JURISDICTION ${area}_STREET`

/** The portal knows nothing of the register's drafts. */
const comparisons: Operation = (ask, me) => {
  const own = comparison.shownTo(me)
  // The state is compared in its displayed wording, which is why the filter runs on the rows from
  // `shownTo`. Without a state in the request, all pushed rows stay.
  const rows = own.filter(row => row.PUSH_STATE && (!ask.COMPARE_STATESTR || row.COMPARE_STATESTR === ask.COMPARE_STATESTR))
  return {
    page: pageOf(
      ask,
      me,
      rows.map(row => take(`${COMPARISON} ${STANDING}`, row)),
    ),
  }
}

const comparisonDetail: Operation = (ask, me) => {
  const row = inWords(comparison.show(comparison.read(ask, me), me), 'WORK_TYPE CONTAINER_CLASS CONTAINER_USAGE')
  const told = take([COMPARISON, TERMS, end('DISPATCH', 'DELIVERY'), end('RECEIPT', 'COMPLETE')].join(' '), row)
  return { data: { ...told, EFFECTIVE_DAYS: validMinutes(row), PORT_LIST: row.zzList } }
}

/** The portal acts on a comparison only while it runs and has no carrier. */
function undecided(ask: Row, me: User) {
  const row = comparison.one(ask, me)
  // State and carrier are judged as the user sees them, but the stored row is returned, because
  // `comparison.do` has to act on that one. The carrier is checked first, so a decided comparison
  // gets the more exact message.
  const { COMPARE_STATESTR, SELECTED_CARRIER_NAME } = comparison.show(row, me)
  if (SELECTED_CARRIER_NAME) refuse('该比价单已选定承运商')
  if (COMPARE_STATESTR !== '比价中') refuse(`比价${COMPARE_STATESTR}，不能执行此操作`)
  return row
}

const SORTS: Row = { 金额优先: 'ESTIMATED_AMOUNT', 时效优先: 'ESTIMATED_TOTAL_DURATION', 程数优先: 'MULTI_TRANSPORT_COUNT' }
const quotes: Operation = (ask, me) => {
  // A sort name that is not in the table gives undefined, and the quotes then keep the order in
  // which `quotesOf` gave them. All three sorts put the smallest value first.
  const by = SORTS[ask.SORT_FIELD]
  const all = quotesOf(comparison.read(ask, me))
  return { page: paged(ask, by ? all.sort((one, other) => one[by] - other[by]) : all) }
}

// Boxes and wagons

/** The portal's types of boxes as the register knows them. Open-top boxes have no tariff: they are rented without a price. */
const BOX_TYPES: Row = { '20GP': '0', '20HC': '0', '40HC': '2' }

/** The portal gets the total price of a row, not the price per box. */
function rowPrice(row: Row) {
  // Form values may be text, so the count is converted before the check: "3" passes, while 0, 2.5
  // and an empty field are refused.
  const count = Number(row.BOX_RENT_NUM)
  if (!Number.isInteger(count) || count < 1) refuse('箱量必须为正整数')
  const BOX_TYPE = BOX_TYPES[row.BOX_TYPE]
  // The codes are strings, so '0' counts as true and only a type without an entry gives null.
  // BOX_CATEGORY is blanked after the spread, so that a category in the request doesn't reach
  // `boxPrice`.
  return BOX_TYPE ? cents(boxPrice({ ...row, BOX_TYPE, BOX_CATEGORY: undefined }) * count) : null
}

const rent: Operation = ({ rows = [], ...head }, me) => {
  const detailList = (rows as Row[]).map(row => {
    // The shared head fields are merged in for pricing only, and a row's own field wins over the
    // head's. The stored row keeps just what the row itself had, plus its prices.
    const fee = rowPrice({ ...head, ...row })
    // The price per box is worked back from the total: a fee of 1000 for 4 boxes gives 250. A null
    // fee stays null and is not divided.
    return { ...row, PRICE: fee && cents(fee / row.BOX_RENT_NUM), ESTIMATED_FEE: fee }
  })
  if (!detailList.length) refuse('请至少填写一条集装箱信息')
  const BOX_USE_FEE = totalMoney(detailList, 'ESTIMATED_FEE')
  const maker = { EMPLOYEE_CODE: me.id, EMPLOYEE_NAME: me.name, OPERATOR_NAME: me.name }
  addSubmitted(boxRental, { ...head, ...maker, BILL_SOURCESTR: '门户登记', BOX_USE_FEE, detailList }, me)
}

const wagonRequest = kind('请车单', 'TRAIN_BILLCODE', 'shipper', { mark: 'QC', seeds: 0 })
const PORT_SYSTEM = 'SYS-617F-A742-F22D483F'

const requestWagons: Operation = (ask, me, { tokenId }) => {
  // The permission is read from the user's own account record for this session's token, not from
  // the request. It is checked before the dates and stations, so a user without it learns nothing
  // about the input.
  const { menus } = recordOf(account.read({ USER_ID: me.id }, me), tokenId)
  if (!menus.some(menu => menu.modelId === PORT_SYSTEM)) refuse('您没有铁路请车的权限')
  if (ask.END_TIME < ask.START_TIME) refuse('终止日期不能早于起始日期')
  if (ask.SENDER_STATION_CODE === ask.RECEIVE_STATION_CODE) refuse('发站与到站不能相同')
  // The company comes last in the spread, so a COMPANY_CODE in the request can't replace that of
  // the session.
  wagonRequest.add({ ...ask, COMPANY_CODE: me.company }, me)
}

const totals = { totalGoodsQuantity: 86_417_520, totalBoxQuantity: 523_860, totalShip: 1286, totalVehicle: 15_432 }

export const multimodal: Area = {
  ...open({
    'com.quorin.zod.lytmsxt.getArapIndicator': () => put('data.data.data', totals),
    'com.quorin.zod.lytmsxt.supply.query': (ask, me) => ({ page: pageOf(ask, me, supplies().map(supplyRow)) }),
    'com.quorin.zod.lytmsxt.supply.detail.query': ask => ({ supply: supplyDetail(ask) }),
    'com.quorin.zod.lytmsxt.getCapacityList': (ask, me) => ({ page: pageOf(ask, me, capacities(ask)) }),
    'com.quorin.zod.lytmsxt.getCapacityDetail': ask => ({ capacity: capacityDetail(ask) }),
  }),
  'com.quorin.zod.lytmsxt.saveSchemeConsultation': (ask, me) => void consultation.add(ask, me),
  'com.quorin.zod.lytmsxt.orderReceiptDataByPortal': order,

  'com.quorin.zod.lytmsxt.saveSchemeCompare': compare,
  'com.quorin.zod.lytmsxt.querySchemeCompare': comparisons,
  'com.quorin.zod.lytmsxt.schemeCompare.info': comparisonDetail,
  'com.quorin.zod.lytmsxt.querySchemeCompareCompany': quotes,
  'com.quorin.zod.lytmsxt.chooseCompareCompany': (ask, me) => {
    // This must run before `chooseCarrier`: it throws the refusal for a comparison that is over or
    // already has a carrier. Its result isn't needed here, whereas cancelling passes the returned
    // row on.
    undecided(ask, me)
    chooseCarrier(ask, me)
    return { message: '承运商选择成功' }
  },
  'com.quorin.zod.lytmsxt.cancelSchemeCompare': (ask, me) => {
    comparison.do('abort', undecided(ask, me), me)
    return { message: '比价已中止作废' }
  },

  'com.quorin.zod.lytmsxt.box.getBoxPrice': ask => ({ data: { price: rowPrice(ask) } }),
  'com.quorin.zod.lytmsxt.boxRent.save': rent,
  'com.quorin.basic.client.train.save': requestWagons,
}
