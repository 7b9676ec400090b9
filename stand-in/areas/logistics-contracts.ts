/** Contracts on logistics orders, and their changes. Carriers have no screens here: the office signs for them. */
import { addressOf as fileAddress } from '../files'
import { pageOf, type Area } from '../operations'
import type { User } from '../people'
import { companyName, kind, refuse, take, type Kind, type Meaning, type Row } from '../records'
import { cents, day, fields, value } from '../seeds'
import { logisticsOrder } from './logistics-records'
import { choice, placeOf } from './shipments'

/**
 * Turns submitted logistics orders into freight contracts and lets signed contracts be altered by
 * change bills. `draftOf` proposes a contract for an order; once saved, it is submitted, sealed by
 * the shipper and countersigned by the office. A change bill starts at the shipper's turn with a
 * submit flag of its own, and its last signature writes the new line into the contract. Lines are
 * addressed by contract code and position, so the order of `detailList` must be kept. The seeds
 * build on each other: contracts on orders, changes on signed contracts.
 */
export const [DRAFT, OUR_TURN, THEIR_TURN, SIGNED] = [0, 4, 3, 10]
const SEAL_STATES = '4:待我方签署 3:待对方签署 10:双方已签署'
/**
 * Contracts and change bills share these two steps, so a change here affects the signing of both.
 */
const sealing: Meaning['steps'] = [
  [OUR_TURN, 'seal', 'shipper signed', THEIR_TURN],
  [THEIR_TURN, 'countersign', 'office', SIGNED],
]

/** Each row with its place among those of its own company, so that the seeds give every company every case. */
export const inTurn = (rows: readonly Row[]) =>
  rows.map((row, at) => ({ row, turn: rows.slice(0, at).filter(other => other.parties.shipper === row.parties.shipper).length }))

/**
 * A name that doesn't end in `.pdf` counts as an image. `UPLOAD_DATE` must be a string, of which
 * the first ten characters, the day, are kept.
 */
export const attachment = (name: string, UPLOAD_DATE: string) => ({
  FILE_NAME: name,
  FILE_TYPE: name.endsWith('.pdf') ? 'pdf' : 'image',
  FILE_SIZE: name.endsWith('.pdf') ? '412KB' : '186KB',
  UPLOAD_DATE: UPLOAD_DATE.slice(0, 10),
  fileUrl: fileAddress(`sample/${name}`),
})

/**
 * Gives a yes-or-no field together with its words: `flag('IS_STANDARD', true)` yields
 * `IS_STANDARD` 1 and `IS_STANDARDSTR` 是.
 */
const flag = (name: string, on: unknown) => ({ [name]: Number(Boolean(on)), [name + 'STR']: on ? '是' : '否' })
/**
 * Unit prices keep eight decimals, because an error in them is multiplied by the weight; money
 * amounts are rounded by `cents`.
 */
const eight = (figure: number) => Math.round(figure * 1e8) / 1e8

/**
 * Derives a line's amounts from weight, price with tax and tax rate. For 100 tonnes at 109 and a
 * rate of 0.09, the price without tax is 100, the amounts are 10900 and 10000, the tax is 9 per
 * tonne and 900 in all.
 */
function priced(line: Row): Row {
  const [weight, gross, rate] = [line.GOODS_WEIGHT, line.GOODS_INPRICE, line.GOODS_TAXRATE].map(Number) as [number, number, number]
  // The entered price includes tax, so the tax is divided out. The rate is a fraction: 0.09, not
  // 9.
  const GOODS_EXPRICE = eight(gross / (1 + rate))
  const [GOODS_INMONEY, GOODS_EXMONEY] = [cents(weight * gross), cents(weight * GOODS_EXPRICE)]
  // Taken as the difference, so that the price without tax and the tax add up to the entered
  // price.
  const PRICE_VAT = eight(gross - GOODS_EXPRICE)
  const tax = { PRICE_VAT, GOODS_TAXMONEY: PRICE_VAT, VAT_MONEY: cents(GOODS_INMONEY - GOODS_EXMONEY) }
  return { ...line, GOODS_INPRICE: gross, GOODS_EXPRICE, GOODS_INMONEY, GOODS_EXMONEY, ...tax }
}

/** The two ends of an order, as the lines of contracts name them. */
const endsOf = (order: Row): Row => ({
  ...{ STARTAREA_ADDR_TYPESTR: order.DISPATCH_TYPE, DD_TYPE_STARTAREA: placeOf(order, 'DISPATCH') },
  ...{ STARTAREA_PROVINCE: order.DELIVERY_PROVINCE, STARTAREA_CITY: order.DELIVERY_CITY },
  ...{ STARTAREA_JURISDINCTION: order.DELIVERY_JURISDICTION, STARTAREA_STREET: order.DISPATCH_DETAIL_ADDRESS },
  ...{ DESTINATION_ADDR_TYPESTR: order.RECEIPT_TYPE, DD_TYPE_DESTINATION: placeOf(order, 'RECEIPT') },
  ...{ DESTINATION_PROVINCE: order.COMPLETE_PROVINCE, DESTINATION_CITY: order.COMPLETE_CITY },
  ...{ DESTINATION_JURISDINCTION: order.COMPLETE_JURISDICTION, DESTINATION_STREET: order.RECEIPT_DETAIL_ADDRESS },
})

/** An order turned into a contract: a line for the freight and one for loading, both still without a price. */
function draftOf(order: Row): Row {
  // The last three digits of the order's MID serve as a stable number, so the same order gets the
  // same department each time.
  const i = Number(order.MID) % 1000
  const terms = choice('BUSINESS_TERMS', order.BUSINESS_TERMS).word ?? ''
  // Port to port goes by water, station to station by rail, and the two mixes of door and station
  // are multimodal. Other terms, or none, fall back to road.
  const way = { 港到港: '水路运输', 站到站: '铁路运输', 门到站: '多式联运', 站到门: '多式联运' }[terms] ?? '公路运输'
  // The part that the freight line and the loading line have in common. A weight that isn't a
  // number becomes 0.
  const line = {
    ...endsOf(order),
    ...{ DD_TYPE_TRANSPORT: way, PARTSNAME_NAME: order.CARGO_NAME, GOODS_NAME: order.CARGO_NAME },
    ...{ GOODS_WEIGHT: Number(order.GOODS_WEIGHT) || 0, FEEITEM_PRICEUNIT: '元/吨', GOODS_TAXRATE: 0.09 },
    ...{ CARGO_WEIGHTUNIT: '吨', CARGO_WEIGHTUNITSTR: '吨', CONTAINER_TYPE_NAME: order.CONTAINER_TYPE },
    CONTAINER_QUANTITY: order.CONTAINER_QUANTITY,
  }
  // `SERIAL_NO` 1 means that our side signs first; the hook on `THEIR_TURN` below acts on the
  // value 2. The parties are not included, so callers that need them add them from the order.
  return {
    ...take('CREATE_BILLCODE LOGISTIC_BILLCODE BUSINESS_TYPE CONSIGNEE_PHONE EMPLOYEE_NAME OPERATOR_NAME', order),
    ...{ CONTRACT_DATE: day(), CONTRACT_CLASS: 0, CONTRACT_CLASSSTR: '客户合同', TRANSPORT_METHOD: way, DATA_SOURCE: '移动端登记' },
    ...{ PARTSNAME_NAME: order.CARGO_NAME, CONSIGNEE_NAME: order.CONSIGNEE, ...fields(i, 'DEPT_CODE DEPT_NAME') },
    ...{ ORG_CODE: 'O02', ORG_NAME: '临澄能源物流分公司', SERIAL_NO: 1, SERIAL_NOSTR: '我方先签', ...flag('IS_OTHER_CONTRACT', false) },
    ...{ CLIENT_CODE: order.parties.shipper, CLIENT_NAME: companyName(order.parties.shipper) },
    ...{ CLIENT_PEOPLE: order.CONSIGNOR, CLIENT_PHONE: order.CONSIGNOR_PHONE },
    ...{ TRUSTEE_CODE: order.CARRIER_CODE, TRUSTEE_NAME: companyName(order.CARRIER_CODE) },
    detailList: [
      { ...line, FEECLASS_NAME: '运费', FEEITEM_NAME: { 水路运输: '水路运费', 铁路运输: '铁路运费' }[way] ?? '公路运费' },
      { ...line, FEECLASS_NAME: '杂费', FEEITEM_NAME: '装卸费' },
    ],
  }
}

/**
 * Completes a draft with what a user would otherwise enter, mainly prices, dates and settlement
 * terms, and puts it straight into the given state.
 */
function seeded(order: Row, SEAL_STATE: number): Row {
  const i = Number(order.MID) % 1000
  const draft = draftOf(order)
  // The first price is for freight, the second for loading. An `i` of 12 gives 62.5 + 5 × 9 =
  // 107.5 and 6 + 0 = 6.
  const prices = [62.5 + (i % 7) * 9, 6 + (i % 3) * 1.5]
  return {
    ...draft,
    ...{ SEAL_STATE, parties: order.parties, CONTRACT_SIGNINGAT: ['澄州市', '临江市', '海泰市'][i % 3] },
    ...{ CONTRACT_DATE: order.CREATE_DATE, CONTRACT_STARTDATE: order.CREATE_DATE, CONTRACT_ENDDATE: day(60 + (i % 30)) },
    ...{ DD_TYPE_SETTLEMENT: '月结', DD_TYPE_SETTLEMENTSTR: '月结', SETTLE_TYPE: 1, PAYMENT_RATE: 30, GOODS_DAMAGE: 2 },
    ...{ ...flag('IS_INTERNAL_CONTRACT', false), ...flag('IS_STANDARD', true), ...flag('IS_BAOJIAO', i % 2) },
    ...{ TRUSTEE_PEOPLE: value('PEOPLE', i + 6), TRUSTEE_PHONE: value('PHONE', i + 6) },
    ...(draft.TRANSPORT_METHOD === '水路运输' && { LOADGOODS_PUNISH_TIME: 1, LOAD_TIME_SUM: 6, LOAD_UNLOAD_MONEY: 1.5, GOODS_PUNISH: 2 }),
    detailList: draft.detailList.map((line: Row, at: number) => priced({ ...line, GOODS_INPRICE: prices[at] })),
  }
}

/** The settling company is the shipper, and the organisation the one that the bill names. */
const asTheirs = (row: Row) => ({
  ...take('ORG_NAME ORG_CODE', row),
  DATAS_BALCORP: row.parties.shipper,
  DATAS_BALCORPNAME: companyName(row.parties.shipper),
})
/**
 * A function and not a constant, because orders can be submitted or withdrawn while the program
 * runs.
 */
const submittedOrders = () => logisticsOrder.all.filter(order => order.PUSH_STATE === 1)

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
  // As a getter it reads the orders when the seeds are asked for, not when this object is written
  // down.
  get seeds() {
    // `undefined` leaves an order without a contract, so that new contracts can be made. A
    // company's orders 0 and 5 are such cases, and order 9 starts the list again.
    const states = [undefined, DRAFT, SIGNED, OUR_TURN, SIGNED, undefined, SIGNED, THEIR_TURN, SIGNED]
    return inTurn(submittedOrders()).flatMap(({ row, turn }) => {
      const state = states[turn % states.length]
      return state === undefined ? [] : seeded(row, state)
    })
  },
  // Line numbers are added on showing and count from 1 in the order of `detailList`. `changesOf`
  // is a constant defined further down, so nothing may be shown before the module has run that
  // far.
  shown: row => ({
    ...asTheirs(row),
    CHANGE_NUM: changesOf(row).filter(change => change.SEAL_STATE === SIGNED).length,
    detailList: row.detailList.map((line: Row, at: number) => ({ ...line, CONTRACT_BILLBATCH: `${row.CONTRACT_BILLCODE}-${at + 1}` })),
  }),
})
/**
 * Gives undefined for an order without a contract. The listing, the save check and the guard on
 * orders all depend on this lookup.
 */
export const contractOf = ({ CREATE_BILLCODE }: Row) => freightContract.all.find(row => row.CREATE_BILLCODE === CREATE_BILLCODE)
// An order with a contract can't be taken back to unsubmitted, because `submittedOrder` would then
// refuse every later operation on its contract.
logisticsOrder.when(0, order => contractOf(order) && refuse('该订单已登记合同，不能取消提交'))

/** A contract's head with one of its lines twice: as it is, and to be changed. */
function changeOf(made: Row, at: number): Row {
  // The lines, state and MID belong to the contract and are dropped, so that the change bill gets
  // its own.
  const { detailList, SEAL_STATE, MID, ...head } = made
  const CONTRACT_BILLBATCH = `${made.CONTRACT_BILLCODE}-${at + 1}`
  // Flag 0 marks the line as it was and 1 the line as it shall become. The same order, old then
  // new, is what the signing hook expects.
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
    // Applies to a company's first four signed contracts; further ones stay without a change.
    const states = [SIGNED, OUR_TURN, THEIR_TURN, OUR_TURN]
    const changed = inTurn(freightContract.all.filter(row => row.SEAL_STATE === SIGNED)).filter(({ turn }) => turn < states.length)
    return changed.map(({ row, turn }) => {
      const change = changeOf(row, 0)
      // A signed change has left its price in the contract.
      const [at, by] = states[turn] === SIGNED ? [0, -3] : [1, 3]
      // With a contract price of 62.5, a signed change shows 59.5 → 62.5, as the contract already
      // holds the new price, and an open one shows 62.5 → 65.5. `priced` then recalculates the
      // amounts of the altered line.
      change.list[at] = priced({ ...change.list[at], GOODS_INPRICE: change.list[at].GOODS_INPRICE + by })
      // Turns 1 and 3 are both at the shipper's turn, but only turn 1 is submitted. The other can
      // still be edited or deleted.
      return { ...change, SEAL_STATE: states[turn], IS_SUBMIT_FLAG: Number(turn < 3), CHANGE_REMARK: '燃油价格上涨，调整运价' }
    })
  },
  // `CHANGE_NUM` counts down along the list: of three changes the first listed gets 3 and the last
  // 1. The agreement file appears once the change is submitted.
  shown: row => ({
    ...asTheirs(row),
    CHANGE_NUM: changesOf(row).length - changesOf(row).findIndex(change => change.MID === row.MID),
    list: row.list.map((line: Row, at: number) => ({ ...line, CHANGE_BATCH: `${row.CHANGE_CODE}-${at + 1}` })),
    fileList: row.IS_SUBMIT_FLAG ? [attachment('合同变更协议.pdf', row.CHANGE_DATE)] : [],
  }),
})
/**
 * Returns changes in any state; callers filter for signed ones where that matters.
 */
const changesOf = ({ CONTRACT_BILLCODE }: Row) => contractChange.all.filter(row => row.CONTRACT_BILLCODE === CONTRACT_BILLCODE)

// Runs when a change is fully signed and carries its terms and its new line, `list[1]`, over to
// the contract. Until then the contract keeps its old price.
contractChange.when(SIGNED, change => {
  const made = freightContract.find(take('CONTRACT_BILLCODE', change))!
  const after = change.list[1]
  Object.assign(made, take('CONTRACT_SIGNINGAT CONTRACT_STARTDATE CONTRACT_ENDDATE DD_TYPE_SETTLEMENT PAYMENT_RATE', change))
  // `with` copies the array and replaces one entry, so the other lines keep their places and thus
  // their numbers. The amounts are recalculated from the new price.
  made.detailList = made.detailList.with(placeOfLine(after), priced(after))
})
/**
 * Turns a line number ending in `-2` into index 1. A missing number gives NaN, which matches no
 * line.
 */
const placeOfLine = ({ CONTRACT_BILLBATCH }: Row) => Number(String(CONTRACT_BILLBATCH).split('-').pop()) - 1

// Where the carrier signs first, ours is the last signature.
for (const bill of [freightContract, contractChange])
  bill.when(THEIR_TURN, (row, me) => Number(row.SERIAL_NO) === 2 && bill.move(row, SIGNED, me))

/**
 * Access is tested on the stored row, before `show` turns it into what the user sees.
 */
const mine = (of: Kind, me: User) => of.all.filter(row => of.isParty(row, me)).map(row => of.show(row, me))

/** The filters of these lists bound a day by DATE_START and DATE_END, under a prefix or without. */
export const dayRange = (field: string, ask: Row, prefix = '') => ({
  [`_${field}_DATE_START_`]: ask[prefix + 'DATE_START'],
  [`_${field}_DATE_END_`]: ask[prefix + 'DATE_END'],
})

/**
 * Joins an order with its contract, if there is one. `PR_IS_SUBMIT_CONTRACT` is 1 as soon as the
 * contract has left the draft state, and the submit operation reads a field of the same name.
 */
function registered(row: Row, me: User): Row {
  const order = logisticsOrder.show(row, me)
  const made = contractOf(row)
  return {
    ...take('CREATE_BILLCODE LOGISTIC_BILLCODE PARTSNAME_NAME WORK_TYPE_STR DOTPRICE_DATE', order),
    ...{ LOGISTIC_DATE: order.CREATE_DATE, BUSINESS_TERM_STR: order.BUSINESS_TERMS_STR, CONTRACT_BILLCODE: made?.CONTRACT_BILLCODE },
    ...{ IS_CREATE_CONTRACT: made ? 1 : 0, PR_IS_SUBMIT_CONTRACT: made && made.SEAL_STATE !== DRAFT ? 1 : 0 },
    contractList: made && [{ ...freightContract.show(made, me), detailList: undefined }],
  }
}

/**
 * The common entry for operations that start from an order: it reads the order for this user and
 * demands that it has been submitted.
 */
function submittedOrder(ask: Row, me: User) {
  const order = logisticsOrder.read(take('CREATE_BILLCODE', ask), me)
  return order.PUSH_STATE === 1 ? order : refuse('该订单尚未提交')
}

function checkLines(lines: Row[] = []) {
  if (!lines.length) refuse('合同明细不能为空')
  lines.forEach((line, at) => {
    // Written as a negated comparison so that text which isn't a number is refused too, as NaN is
    // not greater than 0.
    if (!(Number(line.GOODS_INPRICE) > 0)) refuse(`第${at + 1}条明细的含税单价必须大于0`)
    // Accepts 0 up to but not including 1, so a rate typed as a percentage, such as 9, is refused.
    if (!(Number(line.GOODS_TAXRATE) >= 0 && Number(line.GOODS_TAXRATE) < 1)) refuse(`第${at + 1}条明细的税率有误`)
  })
}

/**
 * A change at the shipper's turn may or may not be submitted, and the state alone can't tell.
 * Editing, deleting and submitting therefore go through this check of the flag.
 */
function unsubmittedChange(ask: Row, me: User) {
  const change = contractChange.one(take('CHANGE_CODE TIMEMD5', ask), me)
  return change.IS_SUBMIT_FLAG ? refuse('变更单已提交审核，不能执行此操作') : change
}

/**
 * The codes follow from the position, `TK01` to `TK04`, so inserting a term renumbers those after
 * it.
 */
const terms = [
  ['运输期限', '受托方应自装货之日起十五日内将货物运抵目的地。'],
  ['货损责任', '超出合理损耗的部分，由受托方按货物价值赔偿。'],
  ['结算与发票', '运费按月对账，受托方开具增值税专用发票后十五日内付清。'],
  ['争议解决', '协商不成的，提交合同签订地人民法院解决。'],
].map(([TERMSETTING_NAME, TERMSETTING_TEXT], at) => ({ TERMSETTING_CODE: `TK0${at + 1}`, TERMSETTING_NAME, TERMSETTING_TEXT }))

export const logisticsContracts: Area = {
  'com.quorin.zod.lytmsxt.wx.contractList': (ask, me) => {
    // Orders are narrowed to the user's own before the contracts are looked up and the page is
    // cut.
    const orders = submittedOrders().filter(order => logisticsOrder.isParty(order, me))
    return { page: pageOf(ask, me, orders.map(order => registered(order, me))) }
  },
  'com.quorin.zod.lytmsxt.converCreateDetail': (ask, me) => {
    const order = submittedOrder(ask, me)
    const made = contractOf(order)
    const draft = draftOf(order)
    // Shows the existing contract or else a draft, which is not stored. `asTheirs` needs the
    // parties, which the draft lacks, so the order's are lent to it.
    const { detailList, ...mod } = made ? freightContract.show(made, me) : { ...draft, ...asTheirs({ ...draft, parties: order.parties }) }
    return { mod, detailList }
  },
  'com.quorin.zod.lytmsxt.termsettinng.query': () => ({ termsettingList: terms }),
  'com.quorin.zod.lytmsxt.saveContract': ({ inputForm = {}, detailTable, termsettingList, type }, me) => {
    const order = submittedOrder(inputForm, me)
    // Keeps an order to one contract. Types other than `new` are treated as edits of an existing
    // one.
    if (type === 'new' && contractOf(order)) refuse('该订单已生成合同')
    if (!inputForm.TRANSPORT_METHOD) refuse('运输方式不能为空')
    checkLines(detailTable)
    const sent = { ...inputForm, detailList: detailTable, termsettingList }
    if (type === 'new') freightContract.add(sent, me)
    else freightContract.do('save', freightContract.one(inputForm, me), me, sent)
  },
  'com.quorin.zod.lytmsxt.wx.contract.delete': (ask, me) => void freightContract.do('delete', freightContract.one(ask, me), me),
  'com.quorin.zod.lytmsxt.wx.logisticContract.submit': (ask, me) => {
    const made = contractOf(submittedOrder(ask, me)) ?? refuse('该订单未生成合同')
    // The field tells the present state, not the wish: 1 withdraws and 0 or nothing submits. By
    // the steps, withdrawing works only until the shipper has sealed.
    const does = Number(ask.PR_IS_SUBMIT_CONTRACT) ? 'withdraw' : 'submit'
    freightContract.do(does, freightContract.one(take('CONTRACT_BILLCODE', made), me), me)
  },
  'com.quorin.zod.lytmsxt.contractReportQuery': (ask, me) => {
    // `CHANGE_CODE` is that of the first listed change in any state, while the number beside it
    // counts signed changes only.
    const reported = mine(freightContract, me).map(({ detailList, CHANGE_NUM, ...made }) => ({
      ...made,
      CHANGE_CODE: changesOf(made)[0]?.CHANGE_CODE,
      CHANGE_DETAIL_NUM: CHANGE_NUM,
    }))
    return { page: pageOf(ask, me, reported) }
  },
  'com.quorin.zod.lytmsxt.wx.contract.getFiles': (ask, me) => {
    const { CONTRACT_DATE } = freightContract.read(ask, me)
    return { fileList: ['物流运输合同.pdf', '公路运输许可证.png'].map(name => attachment(name, CONTRACT_DATE || day())) }
  },

  'com.quorin.zod.lytmsxt.wx.contractChangeList': (ask, me) => ({
    page: pageOf({ ...ask, ...dayRange('CHANGE_DATE', ask) }, me, mine(contractChange, me)),
  }),
  'com.quorin.zod.lytmsxt.chooseContract': (ask, me) => {
    const signed = mine(freightContract, me).filter(made => made.SEAL_STATE === SIGNED)
    // A contract appears once, represented by its first line, whose number and weight are lifted
    // to the top level.
    const lines = signed.map(({ detailList, ...made }) => ({ ...made, ...take('CONTRACT_BILLBATCH GOODS_WEIGHT', detailList[0]), FEEITEM_PRICEUNIT: '吨' }))
    return { page: pageOf(ask, me, lines) }
  },
  'com.quorin.zod.lytmsxt.chooseContractDetail': (ask, me) => {
    const made = freightContract.show(freightContract.read(ask, me), me)
    // Must come before `changeOf`, which would spread a missing line into two nearly empty ones
    // without complaint.
    if (!made.detailList[placeOfLine(ask)]) refuse('合同明细不存在')
    const { list, ...contactDetail } = changeOf(made, placeOfLine(ask))
    return { contactDetail, logisticDetailList: list }
  },
  'com.quorin.zod.lytmsxt.saveContractChange': ({ inputForm = {}, detailTable, type }, me) => {
    if (!inputForm.CONTRACT_BILLCODE) refuse('请选择物流合同')
    const made = freightContract.read(take('CONTRACT_BILLCODE', inputForm), me)
    if (made.SEAL_STATE !== SIGNED) refuse('双方签署后的合同才能变更')
    if (!inputForm.CHANGE_REMARK) refuse('变更说明不能为空')
    checkLines(detailTable)
    // The flag is set after the request is spread in, so saving can't submit a change; that takes
    // the separate submit operation.
    const sent = { ...inputForm, list: detailTable, IS_SUBMIT_FLAG: 0 }
    // Edits return before the next check, because the change being edited is itself unfinished and
    // would be refused.
    if (type === 'edit') return void contractChange.do('save', unsubmittedChange(inputForm, me), me, sent)
    // One change at a time: the next is accepted once the earlier ones are signed, so it starts
    // from the price they left in the contract.
    if (changesOf(made).some(change => change.SEAL_STATE !== SIGNED)) refuse('该合同已有未完成的变更单')
    contractChange.add(sent, me)
  },
  'com.quorin.zod.lytmsxt.deleteContractChange': (ask, me) => void contractChange.do('delete', unsubmittedChange(ask, me), me),
  'com.quorin.zod.lytmsxt.wx.contractChange.submit': (ask, me) =>
    void contractChange.do('save', unsubmittedChange(ask, me), me, { IS_SUBMIT_FLAG: 1 }),
}
