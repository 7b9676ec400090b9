/** Contracts on logistics orders, and their changes. Carriers have no screens here: the office signs for them. */
import { cents } from '../../figures'
import { urlOfFile } from '../../files'
import { printedCode } from '../../people'
import { companyName, kind, refuse, serialOf, take, type Kind, type Meaning, type Row } from '../../records'
import { day, fields, value } from '../../seeds'
import { logisticsOrder } from './logistics-records'
import { choice, placeOf } from './shipments'

/**
 * These numbers do not rise with progress: OUR_TURN is 4 and comes before THEIR_TURN, which is 3.
 * Compare them by equality, unlike the waybill states.
 */
export const [DRAFT, OUR_TURN, THEIR_TURN, SIGNED] = [0, 4, 3, 10]
const SEAL_STATES = '4:待我方签署 3:待对方签署 10:双方已签署'
/**
 * Shared by contracts and changes, so an edit here alters the signing of both.
 */
const sealing: Meaning['steps'] = [
  [OUR_TURN, 'seal', 'shipper signed', THEIR_TURN],
  [THEIR_TURN, 'countersign', 'office', SIGNED],
]

/** Each row with its index among its own company's rows, so that the seeds give every company every case. */
export const inTurn = (rows: readonly Row[]) =>
  rows.map((row, at) => ({ row, turn: rows.slice(0, at).filter(other => other.parties.shipper === row.parties.shipper).length }))

/**
 * The type and size follow from the name alone: whatever does not end in '.pdf' is given as an
 * image.
 */
export const attachment = (name: string, UPLOAD_DATE: string) => ({
  FILE_NAME: name,
  FILE_TYPE: name.endsWith('.pdf') ? 'pdf' : 'image',
  FILE_SIZE: name.endsWith('.pdf') ? '412KB' : '186KB',
  UPLOAD_DATE: UPLOAD_DATE.slice(0, 10),
  fileUrl: urlOfFile(`sample/${name}`),
})

/**
 * `flag('IS_BAOJIAO', 1)` gives IS_BAOJIAO 1 and IS_BAOJIAOSTR '是'. Any truthy value counts as on,
 * including the text '0'.
 */
const flag = (name: string, on: unknown) => ({ [name]: Number(Boolean(on)), [name + 'STR']: on ? '是' : '否' })
/**
 * Unit prices keep eight places because they are multiplied by the weight. At 1000 tonnes, a net
 * price of 57.34 would give 57340 instead of 57339.45.
 */
const eightPlaces = (figure: number) => Math.round(figure * 1e8) / 1e8

/**
 * Derives every amount from the weight, the price with tax and the rate, so it can be run again
 * after an edit. For 1000 at 62.5 and 0.09, the net price is 57.33944954, the totals are 62500 and
 * 57339.45, and the VAT is 5160.55. VAT is the difference of the two rounded totals, so that net
 * and VAT add up to the gross. The inputs may be numeric text.
 */
function priced(line: Row): Row {
  const [weight, gross, rate] = [line.GOODS_WEIGHT, line.GOODS_INPRICE, line.GOODS_TAXRATE].map(Number) as [number, number, number]
  const GOODS_EXPRICE = eightPlaces(gross / (1 + rate))
  const [GOODS_INMONEY, GOODS_EXMONEY] = [cents(weight * gross), cents(weight * GOODS_EXPRICE)]
  const PRICE_VAT = eightPlaces(gross - GOODS_EXPRICE)
  const tax = { PRICE_VAT, GOODS_TAXMONEY: PRICE_VAT, VAT_MONEY: cents(GOODS_INMONEY - GOODS_EXMONEY) }
  return { ...line, GOODS_INPRICE: gross, GOODS_EXPRICE, GOODS_INMONEY, GOODS_EXMONEY, ...tax }
}

/** The two ends of an order, as the lines of contracts name them. */
const endsOf = (order: Row): Row => ({
  STARTAREA_ADDR_TYPESTR: order.DISPATCH_TYPE,
  DD_TYPE_STARTAREA: placeOf(order, 'DISPATCH'),
  STARTAREA_PROVINCE: order.DELIVERY_PROVINCE,
  STARTAREA_CITY: order.DELIVERY_CITY,
  STARTAREA_JURISDINCTION: order.DELIVERY_JURISDICTION,
  STARTAREA_STREET: order.DISPATCH_DETAIL_ADDRESS,
  DESTINATION_ADDR_TYPESTR: order.RECEIPT_TYPE,
  DD_TYPE_DESTINATION: placeOf(order, 'RECEIPT'),
  DESTINATION_PROVINCE: order.COMPLETE_PROVINCE,
  DESTINATION_CITY: order.COMPLETE_CITY,
  DESTINATION_JURISDINCTION: order.COMPLETE_JURISDICTION,
  DESTINATION_STREET: order.RECEIPT_DETAIL_ADDRESS,
})

/** An order turned into a contract: a line for the freight and one for loading, both still without a price. */
export function draftOf(order: Row): Row {
  const i = serialOf(order)
  const terms = choice('BUSINESS_TERMS', order.BUSINESS_TERMS).word ?? ''
  // Terms not listed here, and an unknown code whose word became '', go by road.
  const way = { 港到港: '水路运输', 站到站: '铁路运输', 门到站: '多式联运', 站到门: '多式联运' }[terms] ?? '公路运输'
  // The part that both lines have in common. A missing or unreadable weight becomes 0, which keeps
  // NaN out of the amounts later computed by `priced`.
  const line = {
    ...endsOf(order),
    DD_TYPE_TRANSPORT: way,
    PARTSNAME_NAME: order.CARGO_NAME,
    GOODS_NAME: order.CARGO_NAME,
    GOODS_WEIGHT: Number(order.GOODS_WEIGHT) || 0,
    FEEITEM_PRICEUNIT: '元/吨',
    GOODS_TAXRATE: 0.09,
    CARGO_WEIGHTUNIT: '吨',
    CARGO_WEIGHTUNITSTR: '吨',
    CONTAINER_TYPE_NAME: order.CONTAINER_TYPE,
    CONTAINER_QUANTITY: order.CONTAINER_QUANTITY,
    ...(way === '水路运输' && { SHIP_TYPE: '1', SHIP_TYPESTR: '散货船' }),
  }
  // Has neither SEAL_STATE nor parties; `seeded` adds both. SERIAL_NO 1 means that our side signs
  // first, and a 2 changes how signing ends, as the hook at the end of this module shows.
  return {
    ...take('CREATE_BILLCODE LOGISTIC_BILLCODE BUSINESS_TYPE CONSIGNEE_PHONE EMPLOYEE_NAME OPERATOR_NAME', order),
    CONTRACT_DATE: day(),
    CONTRACT_CLASS: 0,
    CONTRACT_CLASSSTR: '客户合同',
    TRANSPORT_METHOD: way,
    DATA_SOURCE: '移动端登记',
    PARTSNAME_NAME: order.CARGO_NAME,
    CONSIGNEE_NAME: order.CONSIGNEE,
    ...fields(i, 'DEPT_CODE DEPT_NAME'),
    ORG_CODE: 'O02',
    ORG_NAME: '临澄能源物流分公司',
    SERIAL_NO: 1,
    SERIAL_NOSTR: '我方先签',
    ...flag('IS_OTHER_CONTRACT', false),
    CLIENT_CODE: order.parties.shipper,
    CLIENT_NAME: companyName(order.parties.shipper),
    CLIENT_PEOPLE: order.CONSIGNOR,
    CLIENT_PHONE: order.CONSIGNOR_PHONE,
    TRUSTEE_CODE: order.CARRIER_CODE,
    TRUSTEE_NAME: companyName(order.CARRIER_CODE),
    detailList: [
      { ...line, FEECLASS_NAME: '运费', FEEITEM_NAME: { 水路运输: '水路运费', 铁路运输: '铁路运费' }[way] ?? '公路运费' },
      { ...line, FEECLASS_NAME: '杂费', FEEITEM_NAME: '装卸费' },
    ],
  }
}

function seeded(order: Row, SEAL_STATE: number): Row {
  const i = serialOf(order)
  const draft = draftOf(order)
  // In the order of `detailList`: freight, then loading. Serial 10 gives 62.5 + 3 × 9 = 89.5 and 6
  // + 1 × 1.5 = 7.5.
  const prices = [62.5 + (i % 7) * 9, 6 + (i % 3) * 1.5]
  return {
    ...draft,
    SEAL_STATE,
    parties: order.parties,
    CONTRACT_SIGNINGAT: ['澄州市', '临江市', '海泰市'][i % 3],
    CONTRACT_DATE: order.CREATE_DATE,
    CONTRACT_STARTDATE: order.CREATE_DATE,
    CONTRACT_ENDDATE: day(60 + (i % 30)),
    DD_TYPE_SETTLEMENT: '月结',
    DD_TYPE_SETTLEMENTSTR: '月结',
    SETTLE_TYPE: 1,
    PAYMENT_RATE: 30,
    GOODS_DAMAGE: 2,
    ...flag('IS_INTERNAL_CONTRACT', false),
    ...flag('IS_STANDARD', true),
    ...flag('IS_BAOJIAO', i % 2),
    TRUSTEE_PEOPLE: value('PEOPLE', i + 6),
    TRUSTEE_PHONE: value('PHONE', i + 6),
    ...(draft.TRANSPORT_METHOD === '水路运输' && { LOADGOODS_PUNISH_TIME: 1, LOAD_TIME_SUM: 6, LOAD_UNLOAD_MONEY: 1.5, GOODS_PUNISH: 2 }),
    detailList: draft.detailList.map((line: Row, at: number) => priced({ ...line, GOODS_INPRICE: prices[at] })),
  }
}

/** Overrides the default party fields: the settling company is the shipper, and the organisation is the one stored in the bill. */
export const asTheirs = (row: Row) => ({
  ...take('ORG_NAME ORG_CODE', row),
  DATAS_BALCORP: row.parties.shipper,
  DATAS_BALCORPNAME: companyName(row.parties.shipper),
})
export const submittedOrders = () => logisticsOrder.all.filter(order => order.PUSH_STATE === 1)

/** Its lines are `detailList`. */
export const freightContract: Kind = kind('物流合同', 'CONTRACT_BILLCODE', 'shipper', {
  type: 'BT1701',
  mark: 'WH',
  state: 'SEAL_STATE',
  states: '0:未提交 ' + SEAL_STATES,
  steps: [
    [DRAFT, 'save', 'shipper', DRAFT],
    [DRAFT, 'delete', 'shipper', null],
    [DRAFT, 'submit', 'shipper', OUR_TURN],
    [OUR_TURN, 'withdraw', 'shipper', DRAFT],
    ...sealing,
  ],
  get seeds() {
    // By the order's turn within its company, starting over after nine. `undefined` leaves a
    // submitted order without a contract, so that there is something to register.
    const states = [undefined, DRAFT, SIGNED, OUR_TURN, SIGNED, undefined, SIGNED, THEIR_TURN, SIGNED]
    return inTurn(submittedOrders()).flatMap(({ row, turn }) => {
      const state = states[turn % states.length]
      // Compares with undefined explicitly, because DRAFT is 0 and a plain truth test would drop
      // the drafts too.
      return state === undefined ? [] : seeded(row, state)
    })
  },
  // Line numbers are not stored but follow from the position: the second line of a contract gets
  // its code plus '-2'. `placeOfLine` reads this back, so the order of `detailList` must stay as
  // it is. Only signed changes count towards CHANGE_NUM.
  shown: row => ({
    ...asTheirs(row),
    CHANGE_NUM: changesOf(row).filter(change => change.SEAL_STATE === SIGNED).length,
    detailList: row.detailList.map((line: Row, at: number) => ({ ...line, CONTRACT_BILLBATCH: `${row.CONTRACT_BILLCODE}-${at + 1}` })),
  }),
})
export const contractOf = ({ CREATE_BILLCODE }: Row) => freightContract.all.find(row => row.CREATE_BILLCODE === CREATE_BILLCODE)
// State 0 is the order taken back from submission. Any contract blocks this, even a draft, as it
// would otherwise stand on an order that is no longer submitted; deleting the draft clears the
// way.
logisticsOrder.when(0, order => {
  if (contractOf(order)) refuse('该订单已登记合同，不能取消提交')
})

/** A draft change: the contract's header and two copies of one line, the original and the one to edit. */
export function changeOf(made: Row, at: number): Row {
  // `head` is a new object, so the deletions below leave the contract untouched. They keep the
  // change from carrying the contract's own MID and signing state.
  const { detailList, ...head } = made
  delete head.MID
  delete head.SEAL_STATE
  const CONTRACT_BILLBATCH = `${made.CONTRACT_BILLCODE}-${at + 1}`
  // Flag 0 marks the original and 1 the line to edit. The order matters as well, since signing
  // takes `list[1]`.
  const line = (CHANGE_DETAIL_FLAG: number) => ({ ...detailList[at], CONTRACT_BILLBATCH, CHANGE_DETAIL_FLAG })
  const words = { CONTRACT_TYPE: made.CONTRACT_CLASSSTR, TRANSPORT_METHODSTR: made.TRANSPORT_METHOD }
  return { ...head, ...words, CHANGE_DATE: day(), IS_SUBMIT_FLAG: 0, list: [line(0), line(1)] }
}

/** Its two lines are `list`. It is submitted before it is signed. */
export const contractChange: Kind = kind('合同变更单', 'CHANGE_CODE', 'shipper', {
  type: 'BT1710',
  mark: 'BG',
  state: 'SEAL_STATE',
  states: SEAL_STATES,
  steps: [[OUR_TURN, 'save', 'shipper', OUR_TURN], [OUR_TURN, 'delete', 'shipper', null], ...sealing],
  get seeds() {
    // One change for each of a company's first four signed contracts. Turns 1 and 3 are both
    // waiting for our signature, but only turn 1 has been submitted.
    const states = [SIGNED, OUR_TURN, THEIR_TURN, OUR_TURN]
    const changed = inTurn(freightContract.all.filter(row => row.SEAL_STATE === SIGNED)).filter(({ turn }) => turn < states.length)
    return changed.map(({ row, turn }) => {
      const change = changeOf(row, 0)
      // A signed change's new price is already in the contract, so the original line gets a different one.
      const [at, by] = states[turn] === SIGNED ? [0, -3] : [1, 3]
      // With a contract price of 80.5, a signed change reads 77.5 to 80.5 and a pending one 80.5
      // to 83.5. Repricing keeps the amounts in step with the new price.
      change.list[at] = priced({ ...change.list[at], GOODS_INPRICE: change.list[at].GOODS_INPRICE + by })
      return { ...change, SEAL_STATE: states[turn], IS_SUBMIT_FLAG: Number(turn < 3), CHANGE_REMARK: '燃油价格上涨，调整运价' }
    })
  },
  // CHANGE_NUM counts down through the contract's changes: of three, the first in the list is
  // number 3 and the last is number 1. The agreement is attached only once the change is
  // submitted.
  shown: row => ({
    ...asTheirs(row),
    CLIENT_CODE: printedCode(row.CLIENT_CODE),
    TRUSTEE_CODE: printedCode(row.TRUSTEE_CODE),
    CHANGE_NUM: changesOf(row).length - changesOf(row).findIndex(change => change.MID === row.MID),
    list: row.list.map((line: Row, at: number) => ({ ...line, CHANGE_BATCH: `${row.CHANGE_CODE}-${at + 1}` })),
    fileList: row.IS_SUBMIT_FLAG ? [attachment('合同变更协议.pdf', row.CHANGE_DATE)] : [],
  }),
})
export const changesOf = ({ CONTRACT_BILLCODE }: Row) => contractChange.all.filter(row => row.CONTRACT_BILLCODE === CONTRACT_BILLCODE)

// A change takes effect on the contract only here, at the last signature; until then the contract
// keeps its old terms and prices.
contractChange.when(SIGNED, change => {
  const made = freightContract.find(take('CONTRACT_BILLCODE', change))!
  const after = change.list[1]
  Object.assign(made, take('CONTRACT_SIGNINGAT CONTRACT_STARTDATE CONTRACT_ENDDATE DD_TYPE_SETTLEMENT PAYMENT_RATE', change))
  // Swaps in the edited line at its old place and leaves the others as they were. The amounts are
  // worked out again from its price and weight, not taken over from the change. `with` throws a
  // RangeError if the place lies outside the list.
  made.detailList = made.detailList.with(placeOfLine(after), priced(after))
})
/**
 * The reverse of the numbering in `shown` and `changeOf`: a code ending in '-2' gives index 1.
 * Taking the last part keeps this right even if the contract code itself contains hyphens.
 */
export const placeOfLine = ({ CONTRACT_BILLBATCH }: Row) => Number(String(CONTRACT_BILLBATCH).split('-').pop()) - 1

// Where the carrier signs first, ours is the last signature.
for (const bill of [freightContract, contractChange])
  bill.when(THEIR_TURN, (row, me) => {
    // With SERIAL_NO 2 our seal completes the signing, so the row goes straight on to SIGNED
    // without waiting for the office to countersign. `Number` lets the value be text as well.
    if (Number(row.SERIAL_NO) === 2) bill.move(row, SIGNED, me)
  })
