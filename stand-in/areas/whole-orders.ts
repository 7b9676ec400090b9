/** A whole order: what was bought or sold, how it is carried and what the port does for it, with the progress of each. */
import { total } from '../figures'
import { goods } from '../goods'
import type { Operation } from '../operations'
import type { User } from '../people'
import { serialOf, type Kind, type Row } from '../records'
import { fields } from '../seeds'
import { carriage, numberAfter } from './trade/carriage'
import { contract, contractOn } from './trade/contracts'
import { delivery, invoice, payment, priced, settlement } from './trade/orders'
import { billsOn, buys, GOODS_PROPERTY, order, orderIn, wholeOrderNumber } from './trade/trade-hall'

/** Orders with deliveries include logistics, and some include port work. `kind` is CREATE_TYPE; kind 2 is carried on a single bill. */
const KINDS = [
  { kind: 6, others: ['物流', '港口'] },
  { kind: 3, others: ['物流'] },
  { kind: 2, others: ['物流', '港口'] },
]
/**
 * The kind is derived from the serial of the order's first delivery, not stored. Halving gives
 * both deliveries of a pair the same kind: serials 4 and 5 both become 2 and pick kind 2, while 6
 * and 7 become 3, which wraps to 0 and picks kind 6. Reordering KINDS therefore changes the kind
 * of existing orders. An order without deliveries gets kind 9 and no other parts.
 */
function partsOf(sold: Row) {
  const [first] = billsOn(delivery, sold)
  // Seeds have two deliveries for each order.
  return first ? KINDS[Math.floor(serialOf(first) / 2) % KINDS.length]! : { kind: 9, others: [] }
}
/**
 * The viewer's own side comes first, so buyer and seller get different texts for one order, such
 * as "采购,物流,港口" and "销售,物流,港口". The workbench's order filter splits this text at the commas, so
 * the separator must stay the same in both places.
 */
const typesOf = (sold: Row, me: User) => [buys(sold, me) ? '采购' : '销售', ...partsOf(sold).others].join(',')

const linesOf = ({ callRecords }: Row): Row[] =>
  callRecords.map((line: Row) => {
    // The goods table is searched by name. A line whose PARTSNAME_NAME is not in it makes this
    // destructuring throw, so goods used in orders must be listed there.
    const { PNTREE_NAME } = goods.find(({ PARTSNAME_NAME }) => PARTSNAME_NAME === line.PARTSNAME_NAME)!
    return { ...priced(line), PNTREE_NAME, GOODS_PROPERTY }
  })

/** Areas register providers of whole orders that have no trade order here; each order comes as a list row and as a detail. */
export const ordersWithoutTrade: ((me: User) => { listed: Row; whole: Row }[])[] = []
/**
 * The providers are called on each request, so an area may register its provider at any time after
 * this module has loaded.
 */
const withoutTrade = (me: User) => ordersWithoutTrade.flatMap(told => told(me))

/**
 * Newest first. The dates are compared as text, which gives the right order only while they are
 * written with the year first and in one format; a provider's `listed` row needs such an
 * ORDER_DATE too.
 */
export const wholeOrders = (me: User): Row[] =>
  [...traded(me), ...withoutTrade(me).map(({ listed }) => listed)].sort((one, other) => other.ORDER_DATE.localeCompare(one.ORDER_DATE))

/**
 * Only orders to which the viewer is a party and whose STATUS is 1 or 5 become whole orders. The
 * filter and `linesOf` work on the stored row, while names, amount and date come from the row as
 * shown to this viewer.
 */
const traded = (me: User): Row[] =>
  order.all
    .filter(row => order.isParty(row, me) && (row.STATUS === 1 || row.STATUS === 5))
    .map(row => {
      const { ORG_NAME: ORG_NAMES, ORDER_BILLCODE, DATA_INMONEY, DATA_SYSTEMDATE: ORDER_DATE } = order.show(row, me)
      return {
        CREATE_BILLCODE: wholeOrderNumber(row),
        ORDER_BILLCODE,
        ORDER_DATE,
        ORG_NAMES,
        DATA_INMONEY,
        callRecords: linesOf(row),
        CREATE_TYPE_PJ: typesOf(row, me),
        // Where the other side sells, this one buys.
        ORDER_TRIAGE: buys(row, me) ? '销售' : '采购',
      }
    })

/**
 * Turns a share of completion into a step: 0 gives state 0, anything between 0 and 1 gives state
 * 1, and 1 or more gives state 2. So 0.45 becomes state 1 with value 45. Rounding affects the
 * value only: 0.996 shows 100 but stays in state 1.
 */
const node = (name: string, share: number) => ({ name, state: share >= 1 ? 2 : share > 0 ? 1 : 0, value: Math.round(share * 100) })
/**
 * This one test decides the progress steps, the status texts and the port's stock figures, which
 * keeps them consistent with each other for a bill.
 */
const arrived = (bill: Row) => bill.STATUS === 1

function tradeNodes(sold: Row) {
  // Without a contract the step stands at 0. Seal state 2 counts as 0.3 and 4 as 0.6; any other
  // state of an existing contract counts as complete.
  const made = contractOn(sold)
  // Adds up one field over the order's bills of a kind and divides by the order's amount: payments
  // of 30,000 on an order of 100,000 give 0.3, shown as 30. Delivery is measured by weight
  // instead, so it has its own line below.
  const money = (kind: Kind, field: string) => total(billsOn(kind, sold), field) / sold.DATA_INMONEY
  return [
    node('订单', 1),
    node('合同', made ? ({ 2: 0.3, 4: 0.6 }[made.SEAL_STATE as number] ?? 1) : 0),
    node('付款', money(payment, 'GATHERING_USE_DETAIL_MONEY')),
    node('发货', total(billsOn(delivery, sold), 'GOODS_WEIGHT') / sold.GOODS_WEIGHT),
    node('结算', money(settlement, 'GOODS_INMONEY')),
    node('开票', money(invoice, 'GOODS_INMONEY')),
  ]
}
/**
 * The first two steps are complete as soon as the bill exists. Until arrival, transport stands at
 * a fixed 45 and the receipt at 0.
 */
export const carriageNodes = (bill: Row) => [
  node('物流订单', 1),
  node('装货', 1),
  node('运输', arrived(bill) ? 1 : 0.45),
  node('签收', arrived(bill) ? 1 : 0),
]
/**
 * Must keep the same signature and result shape as `carriageNodes`, because `wholeOrder` passes
 * either one to the same helper.
 */
export const portNodes = (bill: Row) => [
  node('港口订单', 1),
  node('进港', 1),
  node('作业', arrived(bill) ? 1 : 0.4),
  node('出港', arrived(bill) ? 1 : 0),
]

/** The logistics order and the port order of a delivery. */
export function ordersOf(bill: Row) {
  // The goods are described by the bill's first line only, so the bill must have at least one
  // line.
  const { PARTSNAME_NAME, GOODS_MATERIAL, GOODS_SPEC } = bill.callRecords[0]
  const { LOGIS_PERFORMANCE_LIST, SHIP_PERFORMANCE_LIST } = carriage([bill])
  const common = { PARTSNAME_NAME, GOODS_MATERIAL, GOODS_SPEC, ORDER_AUDITSTR: '审核通过', DD_TYPE_LOADING: '散货' }
  const at = serialOf(bill)
  // The whole weight is either in stock or has left, depending on arrival, so the two figures add
  // up to it. The port amount is 18 per unit of weight: 1,000 gives 18,000. `charged` uses the
  // same 18 for its port lines, so the two must change together.
  const weight = bill.GOODS_WEIGHT
  return {
    logistics: {
      main: {
        ...common,
        ...fields(at, 'STARTAREA_ADDR'),
        LOGISTIC_DATE: bill.BUS_DATE,
        LOGISTIC_BILLCODE: numberAfter('WLF', bill),
        LOGISTIC_CONTRACT: numberAfter('WHF', bill),
        ORG_NAME: '澄运物流有限公司',
        DATA_LOGISTICSTR: arrived(bill) ? '运输完成' : '部分发运',
        DD_TYPE_STARTAREASTR: '地址',
        DD_TYPE_DESTINAREASTR: '港口',
        DESTINAREA_PORTSTR: '海泰港',
      },
      fulfilList: LOGIS_PERFORMANCE_LIST,
    },
    port: {
      main: {
        ...common,
        ...fields(at, 'SHIPPORT_BILLCODE CONTRACT_BILLCODE'),
        SHIPPORT_DATE: bill.BUS_DATE,
        ORG_NAME: '海泰港务有限公司',
        DATA_ENTRUSTSTR: arrived(bill) ? '已关闭' : '作业中',
        IS_ATSHIPPORTSTR: arrived(bill) ? '否' : '是',
        OPERATE_SHIPPORTSTR: '海泰港',
        DD_TYPE_LEAVEPORT: '船舶',
        DD_TYPE_ARRIVEPORT: '汽车',
        ARRIVEPORT_DATE: bill.BUS_DATE.slice(0, 10),
        GOODS_WEIGHT: weight,
        GOODS_INMONEY: weight * 18,
        ARRIVEPORT_WEIGHT: weight,
        ...(arrived(bill) ? { INVENTORY_WEIGHT: 0, LEAVEPORT_WEIGHT: weight } : { INVENTORY_WEIGHT: weight, LEAVEPORT_WEIGHT: 0 }),
      },
      fulfilList: SHIP_PERFORMANCE_LIST.map(({ PLAN_STATE_NAME: PLAN_STATESTR, ...plan }) => ({ ...plan, PLAN_STATESTR })),
    },
  }
}

/** What carriage and port work cost for a line of goods. */
function charged(line: Row, ORDER_TYPESTR: string, { logistics, port }: ReturnType<typeof ordersOf>) {
  // Logistics lines cost 46 per unit and every other type is charged as port work at 18. Each
  // takes its bill number from the matching order of the delivery passed in.
  const [OPT_BILLCODE, GOODS_INPRICE] =
    ORDER_TYPESTR === '物流' ? [logistics.main.LOGISTIC_BILLCODE, 46] : [(port.main as Row).SHIPPORT_BILLCODE, 18]
  // The line already carries the price of the goods. The new GOODS_INPRICE has to be set before
  // `priced` runs, so that it works with the charge for the service.
  return priced({ ...line, ORDER_TYPESTR, OPT_BILLCODE, GOODS_INPRICE })
}

/** The app shows the numbers of this answer as they are sent, so they are formatted with thousands separators. */
const written = (answer: Row): Row =>
  JSON.parse(
    JSON.stringify(answer, (name, value) =>
      typeof value === 'number' && /MONEY|PRICE|WEIGHT/.test(name) ? value.toLocaleString('en-US') : value,
    ),
  )

/**
 * Orders from the registered providers are looked up first and returned with only their numbers
 * formatted. Other numbers are resolved through `orderIn` for this viewer, and the answer is
 * assembled from the order's contract and deliveries.
 */
export const wholeOrder: Operation = ({ CREATE_BILLCODE }, me) => {
  const other = withoutTrade(me).find(({ listed }) => listed.CREATE_BILLCODE === CREATE_BILLCODE)
  if (other) return written(other.whole)
  const sold = orderIn(CREATE_BILLCODE, me)
  const { kind, others } = partsOf(sold)
  const { ORDER_BILLCODE, ORG_NAME, DATA_INMONEY, DATA_SYSTEMDATE, DD_TYPE_DELIVERY_STR } = order.show(sold, me)
  // Only the first contract is used. Without one, the contract fields below are undefined, and the
  // JSON round trip in `written` drops them from the answer.
  const [made] = billsOn(contract, sold).map(row => contract.show(row, me))
  // Port work uses the same deliveries as logistics, so each entry in KINDS with 港口 must also have
  // 物流. `parts[0]` below relies on this as well: `partsOf` names other parts only if the order has
  // a delivery.
  const bills = others.includes('物流') ? billsOn(delivery, sold) : []
  const inPort = others.includes('港口') ? bills : []
  const parts = bills.map(ordersOf)
  const lines = linesOf(sold)
  // Makes one progress list for each delivery. Kind 2 nests the logistics lists under one single
  // bill; other kinds return them side by side.
  const carried = (nodes: typeof carriageNodes, bills: readonly Row[]) => bills.map(bill => ({ nodeList: nodes(bill) }))

  return written({
    totalOrder: {
      main: {
        CREATE_BILLCODE,
        CREATE_TYPE: kind,
        CREATE_DATE: DATA_SYSTEMDATE,
        DATAS_BALCORPNAME: ORG_NAME,
        TRANSACTION_BILLCODE: ORDER_BILLCODE,
        TRANSACTION_MONEY: DATA_INMONEY,
        TRANSACTION_TYPESTR: typesOf(sold, me),
        isOrg: buys(sold, me) ? 1 : 0,
      },
      detailList: [
        ...lines.map(line => ({ ...line, ORDER_TYPESTR: buys(sold, me) ? '采购' : '销售', OPT_BILLCODE: ORDER_BILLCODE })),
        ...others.flatMap(name => lines.map(line => charged(line, name, parts[0]!))),
      ],
    },
    purOrder: {
      detailList: lines.map(line => ({
        ...line,
        PURCHASE_DATE: DATA_SYSTEMDATE,
        DD_TYPE_SETTLEMENTSTR: DD_TYPE_DELIVERY_STR,
        CONTRACT_OTHERCODE: made?.SCONTRACT_OTHERCODE,
        GOODS_CONTRACT: made?.SCONTRACT_BILLCODE,
        ORDER_AUDITSTR: made?.SEAL_STATESTR,
      })),
    },
    logiOrderList: parts.map(({ logistics }) => logistics),
    shipOrderList: inPort.length ? parts.map(({ port }) => port) : [],
    stepData: {
      purOrder: { nodeList: tradeNodes(sold) },
      logiOrder:
        kind === 2
          ? { singleBillList: [{ nodeList: [], childOrderList: carried(carriageNodes, bills) }] }
          : { normalList: carried(carriageNodes, bills) },
      shipOrder: { [kind === 2 ? 'singleBillList' : 'normalList']: carried(portNodes, inPort) },
      hasSingleBill: kind === 2,
      logiTotalState: kind === 2 ? 1 : 0,
    },
  })
}
