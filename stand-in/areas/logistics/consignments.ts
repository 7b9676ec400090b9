/**
 * Consignments and their waybills. A logistics order gets its waybills when its contract is signed; a trade order's delivery has
 * those that the order's own pages show.
 */
import { cents } from '../../figures'
import { goods } from '../../goods'
import type { User } from '../../people'
import { companyName, kind, refuse, serialOf, take, type Row } from '../../records'
import { fields, soon, value } from '../../seeds'
import { delivery } from '../trade/orders'
import { wholeOrderNumber } from '../trade/trade-hall'
import { ordersOf } from '../whole-orders'
import { contractOf, freightContract, inTurn, SIGNED } from './freight-contracts'
import { logisticsOrder } from './logistics-records'

/**
 * The numbers rise along the journey, which is what lets `hasLeft` and `isUnloaded` compare with
 * `>=`. A further state has to take a number that fits this order.
 */
const [TO_FETCH, UNDER_WAY, ARRIVED, UNLOADED] = [2, 4, 5, 11]
export const hasLeft = (bill: Row) => bill.WAYBILL_STATE >= UNDER_WAY
export const isUnloaded = (bill: Row) => bill.WAYBILL_STATE >= UNLOADED

/** The timestamp at the fraction `share` of the time from a past day to now. */
export const partWaySince = (past: string, share: number) =>
  soon(((Date.parse(past.slice(0, 10) + 'T00:00') - Date.now()) / 60_000) * (1 - share))

/** A contract's goods go in two loads. */
function loadsOf(made: Row): Row[] {
  // Multimodal contracts are carried by road here. Otherwise the suffix is cut off, so '水路运输'
  // becomes '水路', which is the form that the vehicle lookup below uses as its keys.
  const way = made.TRANSPORT_METHOD === '多式联运' ? '公路' : String(made.TRANSPORT_METHOD).replace('运输', '')
  return [0, 1].map(at => {
    // Two loads to a contract: serial 3 gives 6 and 7, serial 4 gives 8 and 9, so loads of
    // different contracts don't share an index.
    const i = serialOf(made) * 2 + at
    const vehicle =
      { 水路: fields(i, 'DATAS_SHIPNUM'), 铁路: { DATAS_CARNUM: `C70-${1652000 + i * 37}` } }[way] ?? fields(i, 'DATAS_CARNUM')
    // Only the first line's weight is split. `draftOf` puts the same weight on the freight line
    // and the loading line, so adding them up would double the goods.
    const load = { DD_TYPE_TRANSPORT_NAME: way, CONSIGN_EWEIGHT: made.detailList[0].GOODS_WEIGHT / 2 }
    return { ...take('LOGISTIC_BILLCODE PARTSNAME_NAME', made), ORG_NAME: made.TRUSTEE_NAME, ...vehicle, ...load }
  })
}
/**
 * The loaded weight is slightly under the planned one: 1000 planned leaves as 998.
 */
const loaded = (bill: Row, CONSIGN_ADATE: string) => ({ CONSIGN_AWEIGHT: cents(bill.CONSIGN_EWEIGHT * 0.998), CONSIGN_ADATE })
/**
 * Reads CONSIGN_AWEIGHT, so `loaded` must have been applied to the bill before; without it the
 * weight would be NaN. A load of 998 arrives as 997.65, which agrees with the fixed loss of 0.35.
 */
const unloaded = (bill: Row, UNLOAD_ADATE: string) => ({
  UNLOAD_WEIGHT: cents(bill.CONSIGN_AWEIGHT - 0.35),
  LOSS_WEIGHT: -0.35,
  UNLOAD_ADATE,
})

export const waybill = kind('运单', 'WAYBILL_BILLCODE', 'shipper', {
  mark: 'YD',
  state: 'WAYBILL_STATE',
  states: '2:待提货 4:运输中 5:已到达 11:已卸货',
  steps: [
    [TO_FETCH, 'leave', 'office', UNDER_WAY],
    [UNDER_WAY, 'arrive', 'office', ARRIVED],
    [ARRIVED, 'unload', 'office', UNLOADED],
  ],
  get seeds() {
    // Indexed by the contract's turn within its company, then by load. The first signed contract
    // has one load under way and one to fetch, the second has one unloaded and one arrived, and
    // later contracts fall back to UNLOADED for both loads.
    const onTheirWay = [
      [UNDER_WAY, TO_FETCH],
      [UNLOADED, ARRIVED],
    ]
    return inTurn(freightContract.all.filter(made => made.SEAL_STATE === SIGNED)).flatMap(({ row, turn }) =>
      loadsOf(row).map((load, at) => {
        // The second load runs a twentieth of the elapsed time behind the first. For a contract 40
        // days old, the first load is registered on day 4, leaves on day 8 and is unloaded on day
        // 16; the second follows on days 6, 10 and 18.
        const moment = (share: number) => partWaySince(row.CONTRACT_DATE, share + at / 20)
        const bill: Row = { ...load, parties: row.parties, WAYBILL_STATE: onTheirWay[turn]?.[at] ?? UNLOADED, WAYBILL_DATE: moment(0.1) }
        // Must come before the next line, because the unloaded weight is worked out from the
        // loaded one.
        if (hasLeft(bill)) Object.assign(bill, loaded(bill, moment(0.2)))
        return isUnloaded(bill) ? { ...bill, ...unloaded(bill, moment(0.4)) } : bill
      }),
    )
  },
  shown: row => take('ORG_NAME', row),
})
// The last signature can come from the office, so the contract's own parties are handed on instead
// of being left to follow from `me`.
freightContract.when(SIGNED, (made, me) => loadsOf(made).forEach(load => waybill.add({ ...load, WAYBILL_DATE: soon() }, me, made.parties)))
// Stores the loaded weight on departure, which the unloading step below depends on.
waybill.when(UNDER_WAY, bill => Object.assign(bill, loaded(bill, soon())))
waybill.when(UNLOADED, bill => Object.assign(bill, unloaded(bill, soon())))

export const waybillsOf = ({ LOGISTIC_BILLCODE }: Row) => waybill.all.filter(bill => bill.LOGISTIC_BILLCODE === LOGISTIC_BILLCODE)

/** An order's dispatch state, derived from its waybills. */
export const dispatching = (waybills: Row[]) => (waybills.length ? '已调度' : '未调度')
/**
 * The first test also settles the empty list, for which `every` would be true and report a
 * finished transport. States 4 and 2 give 部分发运, 11 and 4 give 全部发运, 11 and 11 give 运输完成.
 */
export function shipping(waybills: Row[]) {
  if (!waybills.some(hasLeft)) return '未发运'
  return waybills.every(isUnloaded) ? '运输完成' : waybills.every(hasLeft) ? '全部发运' : '部分发运'
}

/**
 * The common shape for two sources: registered logistics orders, and trade deliveries whose order
 * and contract are composed on each call. Callers can treat both alike.
 */
export interface Consignment {
  /** In the shape that the register of logistics orders shows. */
  order: Row
  /**
   * Missing while a logistics order has no contract registered.
   */
  contract?: Row
  waybills: Row[]
  /** The company that confirms the goods and judges the carrier. */
  receiver: string
}

function ofOrder(row: Row, me: User): Consignment {
  const made = contractOf(row)
  return {
    order: logisticsOrder.show(row, me),
    contract: made && freightContract.show(made, me),
    waybills: waybillsOf(row).map(bill => waybill.show(bill, me)),
    receiver: row.parties.shipper,
  }
}

/**
 * Builds the order and contract from the trade order's logistics data. Neither is stored as a row
 * in the registers of this area, so changes made to the result are not kept there.
 */
function ofDelivery(bill: Row): Consignment {
  const { main, fulfilList } = ordersOf(bill).logistics as { main: Row; fulfilList: Row[] }
  const { buyer, seller } = bill.parties
  const i = serialOf(bill)
  const order = {
    ...take('LOGISTIC_BILLCODE PARTSNAME_NAME DD_TYPE_LOADING', main),
    CREATE_BILLCODE: wholeOrderNumber(bill),
    CREATE_DATE: bill.BUS_DATE.slice(0, 10),
    EX_DELIVERY_DATE: bill.BUS_DATE.slice(0, 10),
    DATA_SOURCE_STR: '挂牌交易',
    BUSINESS_TERMS_STR: '门到港',
    WORK_TYPE_STR: '散货运输',
    CARRIER_NAME: main.ORG_NAME,
    DISPATCH_TYPE: '地址',
    STARTAREA_LABEL: '发运地址',
    DISPATCH_FULL_ADDRESS: main.STARTAREA_ADDR,
    RECEIPT_TYPE: '港口',
    DESTINAREA_LABEL: '收货港口',
    RECEIPT_FULL_ADDRESS: main.DESTINAREA_PORTSTR,
    DISPATCH_DETAIL_ADDRESS: main.STARTAREA_ADDR,
    RECEIPT_DETAIL_ADDRESS: main.DESTINAREA_PORTSTR,
    ...fields(i, 'CONSIGNOR CONSIGNOR_PHONE OPERATOR_NAME'),
    ...fields(i + 4, 'CONSIGNEE CONSIGNEE_PHONE EMPLOYEE_NAME'),
    GOODS_WEIGHT: bill.GOODS_WEIGHT,
    CARGO_CATEGORY: goods.find(good => good.PARTSNAME_NAME === main.PARTSNAME_NAME)?.PNTREE_NAME,
  }
  // Counts as signed from the start and costs 58 per unit of weight, so 1000 comes to 58000. It
  // has no DEPT_CODE, and users of that field need a fallback.
  const contract = {
    CONTRACT_BILLCODE: main.LOGISTIC_CONTRACT,
    CONTRACT_DATE: order.CREATE_DATE,
    CONTRACT_STARTDATE: order.CREATE_DATE,
    CLIENT_NAME: companyName(seller),
    TRUSTEE_NAME: main.ORG_NAME,
    SEAL_STATE: SIGNED,
    SEAL_STATESTR: '双方已签署',
    detailList: [{ GOODS_INMONEY: cents(bill.GOODS_WEIGHT * 58) }],
  }
  // For a trade delivery the buyer receives the goods, whereas `ofOrder` names the shipper.
  return { order, contract, waybills: fulfilList, receiver: buyer }
}

/** All that the company ships, buys or sells. */
export const consignments = (me: User) => [
  ...logisticsOrder.all.filter(row => row.PUSH_STATE === 1 && logisticsOrder.isParty(row, me)).map(row => ofOrder(row, me)),
  ...delivery.allOf(me).map(ofDelivery),
]

/**
 * Searches only what `consignments` yields for this user, so a number outside that list is refused
 * just like one that does not exist.
 */
export const consignment = ({ LOGISTIC_BILLCODE }: Row, me: User) =>
  consignments(me).find(({ order }) => order.LOGISTIC_BILLCODE === LOGISTIC_BILLCODE) ?? refuse('物流订单不存在')

/**
 * Finds the waybill by going through the user's consignments, and returns the consignment along
 * with it, so that callers also have the order, contract and receiver at hand.
 */
export function consignmentWith({ WAYBILL_BILLCODE }: Row, me: User) {
  for (const each of consignments(me)) {
    const bill = each.waybills.find(bill => bill.WAYBILL_BILLCODE === WAYBILL_BILLCODE)
    if (bill) return { ...each, bill }
  }
  return refuse('运单不存在')
}

export const vehicleOf = (bill: Row) => bill.DATAS_CARNUM ?? bill.DATAS_SHIPNUM
/**
 * The driver is not stored: the last three digits of the number serve as the index, so a code
 * ending in 012 gives 12 on every call. Those three characters must be digits.
 */
export const driverOf = (bill: Row) => value('DRIVER', Number(bill.WAYBILL_BILLCODE.slice(-3)))

/** The order fields that the details of waybills and of evaluations share. */
export const aboutOrder = ({ order, contract }: Consignment): Row => ({
  ...take('LOGISTIC_BILLCODE CREATE_BILLCODE CREATE_DATE DD_TYPE_LOADING PARTSNAME_NAME', order),
  ...take('STARTAREA_LABEL DISPATCH_FULL_ADDRESS DESTINAREA_LABEL RECEIPT_FULL_ADDRESS', order),
  CONTRACT_BILLCODE: contract?.CONTRACT_BILLCODE,
  CONSIGN_DATE: order.EX_DELIVERY_DATE,
  BUSINESS_TERM_STR: order.BUSINESS_TERMS_STR,
  STARTAREA_LINKMAN: order.CONSIGNOR,
  DESTINAREA_LINKMAN: order.CONSIGNEE,
  CREATE_ORDER_TYPE_STR: order.CREATE_ORDER_TYPE ? '一单制' : '非一单制',
  ORG_NAME: order.CARRIER_NAME,
  DEPT_NAME: '运输调度部',
})
