/**
 * The bills that the portal and the registers both show: logistics orders, price comparisons, container rentals and goods sources.
 * The portal files its own as submitted. In all of them COMPANY_NAME is not the maker: it is a contact, or who supplies the boxes.
 */
import { cents, totalMoney } from '../../figures'
import { carriers, type User } from '../../people'
import { ports, townOf } from '../../places'
import { companyName, kind, refuse, serialOf, take, type Kind, type Meaning, type Row } from '../../records'
import { day, fields, number, soon, value } from '../../seeds'
import { addressOf, choice, placeOf, shipment, withWords } from './shipments'

const MINUTES_A_DAY = 24 * 60
/**
 * Accepts 1 as a number or as text; anything else, a missing flag included, is no.
 */
const yesNo = (flag: unknown) => (Number(flag) === 1 ? '是' : '否')

/**
 * Each entry gives the state a step starts from, its name, the party who may take it and the state
 * it leads to. Null stands in place of a state for deletion. Orders and rentals share this table,
 * so a change here affects both.
 */
const submitting: Meaning['steps'] = [
  [0, 'save', 'shipper', 0],
  [0, 'delete', 'shipper', null],
  [0, 'submit', 'shipper', 1],
  [1, 'withdraw', 'shipper', 0],
]

/** Creates a bill and submits it at once, as the portal has no separate submit step. */
export const addSubmitted = (of: Kind, sent: Row, me: User) => of.do('submit', of.add(sent, me), me)

// Logistics orders

const logisticNumber = ({ CREATE_BILLCODE }: Row) => 'WL' + CREATE_BILLCODE.slice(2)

/**
 * The number leaves a gap of 13 between orders, so the two boxes of one order cannot run into the
 * next. With a serial of 2, the second box is LCHU2046127.
 */
const box = (order: Row, good: Row, at: number) => ({
  CONTAINER_NO: `LCHU${2046100 + serialOf(order) * 13 + at}`,
  PARTSNAME_NAME: good.PARTSNAME_NAME,
  PNTREE_NAME: good.PNTREE_NAME,
  GOODSCODE_CODE: good.PR_WZ_CODE,
  ...withWords(order, 'CONTAINER_CLASS_STR CONTAINER_USAGESTR'),
  CONTAINER_TYPE: order.CONTAINER_TYPE,
  CONTAINER_SOURCE: order.CARGO_SOURCE,
  CONTAINER_SOURCE_STR: choice('CARGO_SOURCE', order.CARGO_SOURCE).word,
  CONTAINER_SINGLE_WEIGHT: 28,
  CONTAINER_EMPTY_WEIGHT: 2.3,
  CONTAINER_HEAVY_WEIGHT: 28.8,
  GOODS_WEIGHT: 26.5,
})

/** Its transit ports are `gangkouList`, its boxes `jizhuangList`. A submitted one has a LOGISTIC_BILLCODE and a carrier. */
export const logisticsOrder = kind('物流订单', 'CREATE_BILLCODE', 'shipper', {
  type: 'BT1911',
  mark: 'DD',
  state: 'PUSH_STATE',
  states: '0:未提交 1:已提交',
  steps: submitting,
  seeds: 96,
  // Later fields replace earlier ones of the same name, so the values written out below win over
  // those of the shipment, contact and goods spread before them.
  more: (i, row) => {
    const { record, good, boxed, transits, contact, tons } = shipment(i)
    // Most are submitted, since contracts, waybills and statements depend on submitted orders.
    const submitted = Math.floor(i / 8) % 4 !== 1 && i % 8 !== 0
    // Rotates through the first three carriers, the same three that quote in a comparison.
    const carrier = carriers()[i % 3]!
    return {
      ...record,
      ...contact,
      ...take('GOODS_MATERIAL GOODS_SPEC PRODUCTAREA_NAME', good),
      PUSH_STATE: Number(submitted),
      ...(submitted && { LOGISTIC_BILLCODE: logisticNumber(row), CARRIER_CODE: carrier.COMPANY_CODE }),
      CREATE_DATE: day(-(i % 90)),
      DOTPRICE_DATE: soon(-(i % 90) * MINUTES_A_DAY),
      DATA_SOURCE: ['2', '1', '6', '3', '2'][i % 5],
      WORK_TYPE: boxed ? String((i % 3) + 1) : '0',
      EMPLOYEE_NAME: value('EMPLOYEE_NAME', i + 5),
      CREATE_ORDER_TYPE: record.NEED_PORT_SERVICE ? '一单制' : '非一单制',
      RENTAL_CONTAINER: Number(boxed && i % 4 === 3),
      GOODS_WEIGHT: tons,
      PARTSNAME_NUMUNIT: '吨',
      REASONABLE_LOSS_RATE: 2,
      ESTIMATED_AMOUNT: cents(tons * (62.5 + (i % 7) * 9)),
      gangkouList: transits,
      jizhuangList: boxed ? [0, 1].map(at => box({ ...row, ...record }, good, at)) : [],
    }
  },
  // COMPANY_NAME and COMPANY_CODE are taken from the row itself, because here they belong to the
  // contact. CREATE_ORDER_TYPE is kept as a word and shown as 1 or 0. The address labels follow
  // the kind of place: 港口 gives 收货港口, and no kind gives 收货地址.
  shown: row => ({
    ...withWords(row, 'BUSINESS_TERMS_STR WORK_TYPE_STR CARGO_SOURCE_STR CONTAINER_CLASS_STR CONTAINER_USAGESTR DATA_SOURCE_STR'),
    ...take('COMPANY_NAME COMPANY_CODE', row),
    CARRIER_NAME: companyName(row.CARRIER_CODE),
    PARTSNAME_NAME: row.CARGO_NAME,
    DD_TYPE_LOADING: row.BUSINESS_TYPE === '集装箱业务' ? '集装箱' : '散货',
    CREATE_ORDER_TYPE: Number(row.CREATE_ORDER_TYPE === '一单制'),
    RENTAL_CONTAINER_STR: yesNo(row.RENTAL_CONTAINER),
    STARTAREA_LABEL: '发运' + (row.DISPATCH_TYPE || '地址'),
    DESTINAREA_LABEL: '收货' + (row.RECEIPT_TYPE || '地址'),
    DISPATCH_FULL_ADDRESS: placeOf(row, 'DISPATCH'),
    RECEIPT_FULL_ADDRESS: placeOf(row, 'RECEIPT'),
  }),
})
// Runs when an order becomes submitted. The number is derived from CREATE_BILLCODE, so an order
// that is withdrawn and submitted again gets the same one. A carrier already set is kept, which
// matters for orders made from a comparison.
logisticsOrder.when(1, order => {
  order.LOGISTIC_BILLCODE = logisticNumber(order)
  order.CARRIER_CODE ||= carriers()[0]!.COMPANY_CODE
})
// An area that attaches bills to an order refuses the order's withdrawal in its own `when(0)`.
logisticsOrder.when(0, order => delete order.LOGISTIC_BILLCODE)

// Price comparisons

const [DRAFT, OPEN, CHOSEN, ORDERED, ABORTED] = [0, 1, 2, 3, 4]

/** How long carriers may quote. The portal counts minutes, the register days. */
export const validMinutes = ({ START_TIME, END_TIME }: Row) =>
  START_TIME && END_TIME ? Math.round((Date.parse(END_TIME) - Date.parse(START_TIME)) / 60_000) : undefined

/**
 * Times are compared as text, so START_TIME and END_TIME must have the same format as `soon()`.
 * The phase follows the clock and not the choice: a comparison whose carrier is chosen early still
 * shows 比价中 until END_TIME.
 */
function phase(row: Row) {
  if (row.DATA_BILLSTATE === ABORTED) return '已作废'
  if (row.DATA_BILLSTATE === DRAFT || soon() < row.START_TIME) return '未开始'
  return soon() < row.END_TIME ? '比价中' : '已结束'
}

/** Its transit ports are `zzList`. The register's tabs are its PUSH_STATE, the results' tabs its `type`. */
export const comparison = kind('比价单', 'COMPARE_BILLCODE', 'shipper', {
  mark: 'BJ',
  state: 'DATA_BILLSTATE',
  states: '0:未提交 1:已提交 2:已选承运商 3:已生成订单 4:已中止',
  steps: [
    [DRAFT, 'save', 'shipper', DRAFT],
    [DRAFT, 'delete', 'shipper', null],
    [DRAFT, 'submit', 'shipper', OPEN],
    [OPEN, 'withdraw', 'shipper', DRAFT],
    [OPEN, 'choose', 'shipper', CHOSEN],
    [CHOSEN, 'generate', 'shipper', ORDERED],
    [[OPEN, CHOSEN], 'abort', 'shipper', ABORTED],
  ],
  more: (i, row) => {
    const state: number = row.DATA_BILLSTATE
    // A comparison seeded as ORDERED must point to a real order, so one is picked among the
    // submitted orders of the same shipper.
    const orders = logisticsOrder.all.filter(order => order.PUSH_STATE === 1 && order.parties.shipper === row.parties.shipper)
    const order = state === ORDERED ? orders[i % orders.length]! : undefined
    // Orders are seeded from `shipment` by their index, so using the order's index gives the
    // comparison the same route and goods. This relies on `all` keeping the order of seeding.
    const { record, boxed, transits, contact, tons } = shipment(order ? logisticsOrder.all.indexOf(order) : i)
    const [from, to] = ['DELIVERY', 'COMPLETE'].map(side => townOf(record[`${side}_PROVINCE`], record[`${side}_CITY`]))
    // Drafts start tomorrow. Open ones below 45 started yesterday and are still running, as they
    // last at least three days. The rest are over: for i = 7 the start is 13 days ago and the end
    // 9 days ago.
    const start = state === DRAFT ? 1 : state === OPEN && i < 45 ? -1 : -6 - (i % 20)
    return {
      ...record,
      ...contact,
      COMPARE_NAME: `${from}至${to}${record.CARGO_NAME}运输比价`,
      START_TIME: `${day(start)} 09:00:00`,
      END_TIME: `${day(start + 3 + (i % 2))} 18:00:00`,
      CREATE_DATE: soon(Math.min(start - 1, 0) * MINUTES_A_DAY - i * 7),
      DATA_SOURCE: i % 3 ? '2' : '6',
      WORK_TYPE: boxed ? '1' : '0',
      GOODS_NUM: tons,
      PARTSNAME_NUMUNIT: '吨',
      EX_TRANSPORT_METHOD: ['公铁联运', '公水联运', '铁水联运'][i % 3],
      CREATE_REMARK: i % 3 ? undefined : '报价含装卸费，不含保险',
      zzList: transits,
      ...(state === CHOSEN && { CARRIER_CODE: carriers()[i % 3]!.COMPANY_CODE }),
      ...(order && take('CREATE_BILLCODE CARRIER_CODE', order)),
    }
  },
  shown: row => {
    const state: number = row.DATA_BILLSTATE
    // Undefined when either time is missing, and then EFFECTIVE_DAYS is undefined as well. From
    // 09:00 to 18:00 three days later is 4860 minutes, or 3.375 days before rounding.
    const minutes = validMinutes(row)
    // `type` groups the states for the results' tabs: CHOSEN and ORDERED share tab 1, and a draft
    // has no tab. The selected carrier's name and confirmation both follow from CARRIER_CODE.
    return {
      ...withWords(row, 'WORK_TYPESTR CARGO_SOURCE_STR CONTAINER_CLASSSTR CONTAINER_USAGESTR DATA_SOURCE_STR'),
      COMPANY_NAME: row.COMPANY_NAME,
      COMPANY_CODESTR: companyName(row.parties.shipper),
      // The register sends the label as the code; the portal sends a number, with the label in a separate field.
      EX_TRANSPORT_METHODSTR: Number(row.EX_TRANSPORT_METHOD) ? row.EX_TRANSPORT_METHOD_STR : row.EX_TRANSPORT_METHOD,
      DELIVERY_ADDRESS: addressOf(row, 'DISPATCH'),
      COMPLETE_ADDRESS: addressOf(row, 'RECEIPT'),
      EFFECTIVE_DAYS: minutes && cents(minutes / MINUTES_A_DAY),
      COMPARE_STATE_STR: phase(row),
      COMPARE_STATESTR: phase(row),
      PUSH_STATE: Number(state !== DRAFT),
      type: { [OPEN]: 0, [CHOSEN]: 1, [ORDERED]: 1, [ABORTED]: 2 }[state],
      QUOTED_CARRIERS_NUM: quotesOf(row).length,
      SELECTED_CARRIER_NAME: companyName(row.CARRIER_CODE),
      CARRIER_CONFIRMS_STATUS: row.CARRIER_CODE ? '是' : '否',
      CARRIER_CONFIRMS_STATUSSTR: row.CARRIER_CODE ? '已确认' : '未确认',
      GENERATE_ORDER: Number(state === ORDERED),
    }
  },
})

/** Each carrier's route, as mode and hours of its legs, and its price per ton: the cheapest is the slowest. */
const schemes: [legs: [mode: string, hours: number][], price: number][] = [
  [
    [
      ['公路运输', 6],
      ['铁路运输', 30],
    ],
    96.5,
  ],
  [[['铁路运输', 44]], 88],
  [
    [
      ['公路运输', 8],
      ['水路运输', 72],
      ['公路运输', 4],
    ],
    71.8,
  ],
]

/** The carriers' quotes, which are there as soon as a comparison is submitted. */
export function quotesOf(asked: Row): Row[] {
  // Only drafts have no quotes; an aborted comparison still shows them.
  if (asked.DATA_BILLSTATE === DRAFT) return []
  // Quotes are computed at each call and never stored. Choosing a carrier and generating the order
  // each compute them again, so they must depend only on the row and the fixed schemes, without
  // chance. Scheme and carrier are paired by position, which needs at least three carriers.
  return schemes.map(([legs, price], i) => {
    // One transfer port for each leg after the first, picked from MID so that it stays the same.
    // With both ends added there is one stop more than there are legs, so each leg finds its start
    // and its end.
    const between = legs.slice(1).map((_, at) => ports[(Number(asked.MID) + i + at * 2) % ports.length]!.name)
    const stops = [placeOf(asked, 'DISPATCH'), ...between, placeOf(asked, 'RECEIPT')]
    // For 100 tons the third scheme costs 7180, takes 8 + 72 + 4 = 84 hours in three legs and is
    // dated 14:37. The quotes' times are 10:15, 12:26 and 14:37.
    const quote: Row = {
      COMPARE_BILLCODE: asked.COMPARE_BILLCODE,
      ...take('COMPANY_CODE COMPANY_NAME', carriers()[i]!),
      SUBMIT_DATE: `${String(asked.START_TIME || day()).slice(0, 10)} ${10 + i * 2}:${15 + i * 11}:00`,
      ESTIMATED_AMOUNT: cents((Number(asked.GOODS_NUM) || 0) * price),
      ESTIMATED_TOTAL_DURATION: legs.reduce((sum, [, hours]) => sum + hours, 0),
      MULTI_TRANSPORT_COUNT: legs.length,
    }
    // Legs are flat fields and not a list, named by position: a single leg fills only the FIRST_
    // fields. There are words for three legs, so a longer scheme needs another one here.
    legs.forEach(([mode, hours], at) => {
      const leg = ['FIRST', 'SECOND', 'THIRD'][at]
      quote[`${leg}_TRANSPORT_MODE`] = mode
      quote[`${leg}_ROUTE`] = `${stops[at]}—${stops[at + 1]}`
      quote[`${leg}_ESTIMATED_DURATION`] = hours
    })
    return quote
  })
}

/** Binds the carrier in COMPANY_CODE to the comparison, once. */
export function chooseCarrier(ask: Row, me: User) {
  const row = comparison.one(ask, me)
  // A draft has no quotes, so it is refused here with this message, before the step itself is
  // tried.
  if (!quotesOf(row).some(quote => quote.COMPANY_CODE === ask.COMPANY_CODE)) refuse('该承运商未参与本次比价')
  // The step starts only from OPEN and leads to CHOSEN, which is what makes a second choice fail.
  comparison.do('choose', row, me, { CARRIER_CODE: ask.COMPANY_CODE })
}

// Runs on the `generate` step and files the order for the same user.
comparison.when(ORDERED, (row, me) => {
  // The quote is found again by the chosen carrier. It exists because `chooseCarrier` accepts only
  // carriers that quoted, and seeded choices come from the same three.
  const { ESTIMATED_AMOUNT } = quotesOf(row).find(quote => quote.COMPANY_CODE === row.CARRIER_CODE)!
  // Translates the comparison's fields to the order's: GOODS_NUM becomes GOODS_WEIGHT and zzList
  // becomes gangkouList. CARRIER_CODE comes along with the row, so submission does not replace it
  // with the first carrier.
  const order = { ...row, CREATE_DATE: day(), GOODS_WEIGHT: row.GOODS_NUM, ESTIMATED_AMOUNT, gangkouList: row.zzList, zzList: undefined }
  // Keeps the new order's code on the comparison, so that the two stay linked.
  row.CREATE_BILLCODE = addSubmitted(logisticsOrder, order, me).CREATE_BILLCODE
})

// Container rentals

const dailyRent: Row = { 0: 12.5, 1: 21, 2: 24.8 }
const TANK = '4'

/** The rent of one box for the whole period. Tanks have no price, so that the refusal can be seen. */
export function boxPrice({ BOX_TYPE, BOX_CATEGORY, BOX_USE_PERIOD, BOX_RENT_PORT }: Row): number {
  // A missing BOX_TYPE is not in the table either, so it is refused as well. The category may come
  // as a number or as text.
  if (!(BOX_TYPE in dailyRent) || String(BOX_CATEGORY) === TANK) refuse('该箱型暂无租赁价格')
  const handling = 60 + ports.findIndex(port => port.code === BOX_RENT_PORT) * 5
  // Rent grows with the days, handling is added once. Type 0 of category 5 for 15 days from the
  // first port is (12.5 + 3) * 15 + 60 = 292.5.
  return cents((dailyRent[BOX_TYPE] + (Number(BOX_CATEGORY) || 0) * 0.6) * (Number(BOX_USE_PERIOD) || 0) + handling)
}

/**
 * The seeded categories are 1 and 5 and the types 0 to 2, so `boxPrice` does not refuse while
 * seeding. For i = 0 there are 4 boxes, and at a price of 292.5 the fee is 1170.
 */
function rentedBoxes(head: Row, i: number) {
  const [BOX_TYPE, BOX_CATEGORY, BOX_SOURCE] = [String(i % 3), i % 2 ? '1' : '5', i % 4 ? '3' : '2']
  const BOX_RENT_NUM = ((i % 5) + 1) * 4
  const PRICE = boxPrice({ ...head, BOX_TYPE, BOX_CATEGORY })
  return {
    BOX_TYPE,
    BOX_TYPE_NAME: ['20GP', '40GP', '40HQ'][i % 3],
    BOX_CATEGORY,
    BOX_CATEGORY_NAME: choice('CONTAINER_CLASS', BOX_CATEGORY).word,
    BOX_SOURCE,
    BOX_SOURCE_NAME: choice('CARGO_SOURCE', BOX_SOURCE).word,
    BOX_RENT_NUM,
    PRICE,
    ESTIMATED_FEE: cents(PRICE * BOX_RENT_NUM),
  }
}

/** Its lines are `detailList`; lists show them as DETAIL_LIST. */
export const boxRental = kind('租箱单', 'BOX_RENT_BILLCODE', 'shipper', {
  mark: 'ZX',
  state: 'DATA_SUBMITSTATE',
  states: '0:未提交 1:已提交',
  steps: submitting,
  seeds: 48,
  more: i => {
    const [from, to] = [ports[i % ports.length]!, ports[(i + 2) % ports.length]!]
    // The use starts in 2 to 7 days and lasts 15, 30 or 45 days.
    const [start, period] = [2 + (i % 6), 15 * ((i % 3) + 1)]
    const head = {
      ...take('COMPANY_CODE COMPANY_NAME', carriers()[i % 3]!),
      ...fields(i, 'OPERATOR_NAME DATA_SYSTEMDATE'),
      ...fields(i + 3, 'CONTACT_PERSON CONTACT_INFORMATION'),
      BILL_SOURCESTR: i % 3 ? '移动端登记' : '门户登记',
      BOX_USE_BILLCODE: i % 4 === 3 ? undefined : number('YX', i),
      BOX_USE_PERIOD: period,
      BOX_USE_START_DATE: day(start),
      BOX_USE_END_DATE: day(start + period),
      SUITCASE_DATE: day(start),
      FREIGHT_DATE: day(start + 2),
      BOX_RENT_PORT: from.code,
      BOX_RENT_PORT_NAME: from.name,
      BOX_RETURN_PORT: to.code,
      BOX_RETURN_PORT_NAME: to.name,
      SPECIAL_REMARK: i % 3 ? undefined : '箱体干燥，无异味',
    }
    // One to three lines. Each takes the next index, so the lines of one rental differ in box
    // type. The head must be complete by now, because the price needs its period and port.
    const detailList = Array.from({ length: (i % 3) + 1 }, (_, at) => rentedBoxes(head, i + at))
    // The fee is the sum of the lines, so it agrees with them.
    return { ...head, detailList, BOX_USE_FEE: totalMoney(detailList, 'ESTIMATED_FEE') }
  },
  shown: row => {
    // Line numbers are made from the position at each showing, so removing a line renumbers those
    // after it. A bill without lines shows an empty list.
    const lines = (row.detailList ?? []).map((line: Row, at: number) => ({
      ...line,
      BOX_RENT_BILLBATCH: `${row.BOX_RENT_BILLCODE}-${at + 1}`,
    }))
    // Both names hold the same array. The detail operation drops DETAIL_LIST and sends the lines
    // once.
    return { ...take('COMPANY_NAME COMPANY_CODE', row), detailList: lines, DETAIL_LIST: lines }
  },
})

// Goods sources

const [ON_SHELF, OFF_SHELF] = [0, 1]

/** Its transit ports are `zzList`. Here BUSINESS_TERMS holds the word, and its code stands beside it. */
export const goodsSource = kind('货源', 'SUPPLY_BILLCODE', 'shipper', {
  mark: 'HY',
  state: 'UP_DOWN_STATE',
  states: '1:已下架 0:已上架',
  steps: [
    [OFF_SHELF, 'save', 'shipper', OFF_SHELF],
    [OFF_SHELF, 'delete', 'shipper', null],
    [OFF_SHELF, 'shelve', 'shipper', ON_SHELF],
    [ON_SHELF, 'unshelve', 'shipper', OFF_SHELF],
  ],
  seeds: 48,
  more: i => {
    // Shifted by five, so that a goods source is not seeded from the same shipment as the order
    // with its index.
    const { record, transits, tons } = shipment(i + 5)
    // The transport method follows from the terms: 港到港 goes by water, 站到站 by rail, 门到门 by road,
    // and any other, such as 门到港, is 多式联运. Every fourth source has no `file` and so no
    // attachments.
    return {
      ...record,
      ...fields(i + 2, 'CONTACT_PERSON CONTACT_INFORMATION'),
      BUSINESS_TERMS_CODE: choice('BUSINESS_TERMS', record.BUSINESS_TERMS).code,
      SUPPLY_DATE: day(-(i % 90)),
      PLAN_CARRIED: tons,
      GOODS_UNIT: '吨',
      ES_TOTAL_AMOUNT: cents(tons * (58 + (i % 7) * 8.5)),
      EX_TRANSPORT_METHOD: { 港到港: '水路运输', 站到站: '铁路运输', 门到门: '公路运输' }[record.BUSINESS_TERMS as string] ?? '多式联运',
      SUPPLY_REMARK: i % 3 ? undefined : '长期货源，每月发运两批',
      file: i % 4 === 3 ? undefined : { URL: `sample/${record.CARGO_NAME}.png` },
      zzList: transits,
    }
  },
  // The full address is preferred; where that is empty, the place takes over.
  shown: row => ({
    ...withWords(row, 'CARGO_SOURCE_STR CONTAINER_CLASS_STR CONTAINER_USAGESTR'),
    SUPPLY_COMPANY_CODE: row.parties.shipper,
    SUPPLY_COMPANY_NAME: companyName(row.parties.shipper),
    DELIVERY_ADRESS: addressOf(row, 'DISPATCH') || placeOf(row, 'DISPATCH'),
    COMPLETE_ADRESS: addressOf(row, 'RECEIPT') || placeOf(row, 'RECEIPT'),
  }),
})

/** What the supply hall shows to everybody. */
export const onShelf = (me: User) => goodsSource.all.filter(row => row.UP_DOWN_STATE === ON_SHELF).map(row => goodsSource.show(row, me))
