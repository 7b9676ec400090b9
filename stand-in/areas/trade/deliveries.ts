/**
 * Goods of contracts in effect on their way: the buyer applies for them or picks them up from stock, the seller announces and sends
 * them, the buyer signs for what arrives. What is left of a line follows from the bills that hold it.
 */
import { cents, sixPlaces, total } from '../../figures'
import { apart, bare, list, pageOf, put, type Area, type Operation } from '../../operations'
import type { User } from '../../people'
import { warehouses } from '../../places'
import { kind, refuse, take, type Row } from '../../records'
import { day, soon } from '../../seeds'
import { contract } from './contracts'
import { delivery, priced } from './orders'
import { GOODS_PROPERTY, NUMBERS, order } from './trade-hall'

/** This many of the contracts in effect are fully delivered; the goods of the others still wait. */
const DELIVERED = 7

/**
 * The prefix is completed with each level, as in START_AREA_CITY, while street is a whole field
 * name. Missing parts become empty strings, so a row without an address gives '' and not
 * "undefined".
 */
const address = (row: Row, prefix: string, street: string) =>
  ['PROVINCE', 'CITY', 'TOWN'].map(level => row[`${prefix}_${level}`] ?? '').join('') + (row[street] ?? '')
/** A contract's own number and the other side's, as bills that follow it name them. */
const numbersOf = ({ ORDER_BILLCODE, SCONTRACT_OTHERCODE, SCONTRACT_BILLCODE }: Row) => ({
  ORDER_BILLCODE,
  CONTRACT_BILLCODE: SCONTRACT_OTHERCODE,
  CONTRACT_OTHERCODE: SCONTRACT_BILLCODE,
})

/**
 * Evaluated anew on each call, so a contract counts as soon as its second seal puts it in state
 * 10.
 */
const inEffect = () => contract.all.filter(({ SEAL_STATE }) => SEAL_STATE === 10)

/** The first applications, each for half of a contract whose goods still wait. The others were accepted: they led to the deliveries. */
const undelivered = () => [
  { DEAL_STATUS: 5 },
  { DEAL_STATUS: 15, DEAL_TIME: soon(-390), DEAL_REASON: '堆场检修，本周暂停装车，请在下周重新申请，或改由临江港提货。' },
]

const application = kind('发货申请', 'APPLY_BILLCODE', 'buyer seller', {
  mark: 'FHSQ',
  state: 'DEAL_STATUS',
  states: '5:待处理 10:已处理 15:已驳回',
  dictionary: 'trade/处理状态',
  steps: [
    [5, 'accept', 'office', 10],
    [5, 'reject', 'office', 15],
  ],
  fields: 'DELIVERY_DATE_END DATAS_DRIVER DATAS_DRIVERPHONE DATAS_CARNUM AREA_PROVINCE AREA_CITY AREA_TOWN ADDR REMARK DATA_SYSTEMDATE',
  also: 'APPLY_ID=APPLY_BILLCODE detailList=callRecords',
  shown: row => ({ CONTACTS_ADDR: address(row, 'AREA', 'ADDR') }),
  seeds: 16,
  // Seeds 0 and 1 come from undelivered() and take the contracts in effect at positions 7 and 8,
  // past the delivered ones. Seed 2 onwards follows the deliveries from position 0, so 16 seeds
  // need 14 deliveries.
  more: i => {
    const first = undelivered()
    const bill = first[i] ? inEffect()[DELIVERED + i]! : delivery.all[i - first.length]!
    // Uses linesOf and not openLines, which reads application.all, the very list being seeded
    // here. soldAs and portion are constants declared further down, so this must not run before
    // the module has finished loading.
    const callRecords = first[i] ? linesOf(soldAs(bill)).map(line => portion(line, line.GOODS_WEIGHT / 2)) : bill.callRecords
    return {
      ...numbersOf(bill),
      callRecords,
      GOODS_WEIGHT: total(callRecords, 'GOODS_WEIGHT'),
      parties: { ...bill.parties },
      DD_TYPE_TAKEDELIVERY: i % 3 === 2 ? 2 : 1,
      ...(first[i] ?? { DEAL_STATUS: 10, DEAL_TIME: soon(-i * 390), DEAL_REASON: '' }),
    }
  },
})
application.when(10, row => void (row.DEAL_TIME = soon()))
// Rejecting from the office records a fixed reason along with the time; accepting records the time
// only.
application.when(15, row => Object.assign(row, { DEAL_TIME: soon(), DEAL_REASON: '请与供应方联系' }))

const notice = kind('发货通知', 'DELIVERY_BILLCODE', 'seller buyer', {
  mark: 'FHTZ',
  state: 'PROCESS_STATUS',
  states: '5:处理中 10:已处理',
  dictionary: 'trade/处理状态-正常',
  steps: [[5, 'handle', 'office', 10]],
  fields: 'START_AREA_PROVINCE START_AREA_CITY START_AREA_TOWN START_ADDR END_AREA_PROVINCE END_AREA_CITY END_AREA_TOWN END_ADDR',
  shown: row => ({ START_FULL_ADDR: address(row, 'START_AREA', 'START_ADDR'), END_FULL_ADDR: address(row, 'END_AREA', 'END_ADDR') }),
  seeds: 14,
  // Each notice mirrors the delivery at its own index. Those at 3, 7 and 11 are still in state 5,
  // the others are handled.
  more: i => {
    const { callRecords, GOODS_WEIGHT, BUS_DATE, parties, ...bill } = delivery.all[i]!
    // A notice keeps the delivery's weight and date under its own field names, DELIVERY_WEIGH and
    // DELIVERY_DATE; send fills the same two.
    const sent = { callRecords, DELIVERY_WEIGH: GOODS_WEIGHT, DELIVERY_DATE: BUS_DATE }
    return { ...numbersOf(bill), ...sent, PROCESS_STATUS: i % 4 === 3 ? 5 : 10, parties: { ...parties } }
  },
})

/** A part of an order's line, with its money. */
const portion = (line: Row, weight: unknown) => priced({ ...line, GOODS_WEIGHT: Number(weight) })

/**
 * Finds the order behind a contract or other bill by its number. The order must exist: the
 * assertion only quiets the type checker, and linesOf would throw on undefined.
 */
const soldAs = ({ ORDER_BILLCODE }: Row) => order.all.find(row => row.ORDER_BILLCODE === ORDER_BILLCODE)!
/**
 * Returns copies numbered by position, so the second line of order X is X-2. These numbers link
 * applications and deliveries to the order, so the order of callRecords must stay as it is.
 */
function linesOf({ ORDER_BILLCODE, callRecords }: Row): Row[] {
  return callRecords.map((line: Row, at: number) => ({
    ...portion(line, line.GOODS_WEIGHT),
    fileList: undefined,
    ORDER_BILLBATCH: `${ORDER_BILLCODE}-${at + 1}`,
  }))
}
/** The weight of an order line that these bills cover. Seeded bills have no line numbers, so their lines are matched by position. */
const heldOf = ({ ORDER_BILLBATCH }: Row, bills: readonly Row[]) =>
  total(
    bills.flatMap(({ ORDER_BILLCODE, callRecords }) =>
      callRecords.filter((line: Row, at: number) => (line.ORDER_BILLBATCH ?? `${ORDER_BILLCODE}-${at + 1}`) === ORDER_BILLBATCH),
    ),
    'GOODS_WEIGHT',
  )
/**
 * A rejected application gives its weight and money back; one still waiting already holds them.
 */
const applications = () => application.all.filter(({ DEAL_STATUS }) => DEAL_STATUS !== 15)
function openLines(sold: Row): Row[] {
  return linesOf(sold).map(line => {
    const sent = heldOf(line, delivery.all)
    // A delivery usually answers an application, so adding both would count the goods twice; the
    // larger one counts. For a line of 100 with 40 applied for and 30 sent, 60 can still be
    // applied for and 70 sent. If the seller sends 50 against 40 applied for, both figures are 50.
    const applied = Math.max(sent, heldOf(line, applications()))
    return { ...line, SURPLUS_WEIGHT: sixPlaces(line.GOODS_WEIGHT - applied), IS_DELIVERY_WEIGHT: sixPlaces(line.GOODS_WEIGHT - sent) }
  })
}

/** Goods of some contracts lie in warehouses already. */
const isStored = ({ MID }: Row) => Number(MID) % 5 === 0
/** What the buyer has paid for and not yet taken. */
const leftMoney = (sold: Row) => {
  const taken = applications().filter(({ ORDER_BILLCODE }) => ORDER_BILLCODE === sold.ORDER_BILLCODE)
  const lines = taken.flatMap(({ callRecords }) => callRecords)
  // Sixty percent of the order's amount counts as paid. With 100000 ordered and 25000 in
  // applications that aren't rejected, 60000 - 25000 = 35000 is left. It can fall below zero,
  // because apply checks money only for stored goods.
  return cents(sold.DATA_INMONEY * 0.6 - total(lines, 'GOODS_INMONEY'))
}

/**
 * The second argument names the field of openLines that decides what is left: SURPLUS_WEIGHT for
 * applying, IS_DELIVERY_WEIGHT for sending. Contracts with nothing left in it drop out.
 */
const pending =
  (side: 'buyer' | 'seller', left: string): Operation =>
  (ask, me) => {
    const rows = inEffect()
      .filter(({ parties }) => parties[side] === me.company)
      .flatMap(made => {
        const lines = openLines(soldAs(made))
        if (!total(lines, left)) return []
        // Works back from what is left: 100 ordered with a surplus of 60 gives 40 applied for.
        const taken = (field: string) => sixPlaces(total(lines, 'GOODS_WEIGHT') - total(lines, field))
        const done = { REC_APPLY_WEIGHT: taken('SURPLUS_WEIGHT'), REC_DELIVERY_WEIGHT: taken('IS_DELIVERY_WEIGHT') }
        return { ...contract.show(made, me), ...done, BUSINESS_TYPE: isStored(made) ? 'XSJC01' : 'XS01' }
      })
    return put('data', pageOf(ask, me, rows))
  }

/**
 * The checks shared by the forms and by the operations that store. They run again on saving,
 * because the goods may have been taken since the form was opened.
 */
function deal(ask: Row, me: User, left: string) {
  const sold = order.read(ask, me)
  const made = inEffect().find(row => row.ORDER_BILLCODE === sold.ORDER_BILLCODE) ?? refuse('合同尚未生效')
  const lines = openLines(sold)
  if (!total(lines, left)) refuse('该合同货物已全部办理')
  return { sold, made, lines }
}
/**
 * The place is where put lays the answer. Each line starts with an APPLY_WEIGHT of 0 for the user
 * to fill in.
 */
const prepared =
  (left: string, place = ''): Operation =>
  (ask, me) => {
    const { sold, made, lines } = deal(ask, me, left)
    const { ORDER_BILLCODE, SCONTRACT_BILLCODE, SCONTRACT_OTHERCODE } = made
    const { CUSTOMER_NAME } = order.show(sold, me)
    return put(place, {
      code: 0,
      ORDER_BILLCODE,
      SCONTRACT_BILLCODE,
      SCONTRACT_OTHERCODE,
      contract: [sold],
      KTJE: leftMoney(sold),
      contractDetailList: lines.map(line => ({ ...line, CUSTOMER_NAME, GOODS_PROPERTY, APPLY_WEIGHT: 0 })),
    })
  }

/** Turns the typed quantities into parts of the order's lines; refuses more than is left, and a total of zero. */
function partsOf(sent: Row[] = [], typed: string, lines: Row[], left: string): Row[] {
  const parts: Row[] = sent.map(part => {
    const line = lines.find(({ ORDER_BILLBATCH }) => ORDER_BILLBATCH === part.ORDER_BILLBATCH) ?? refuse('订单明细不存在')
    // Negated on purpose: NaN fails every comparison, so text that isn't a number is refused along
    // with negative values, which a plain "< 0" would let through.
    if (!(Number(part[typed]) >= 0)) refuse(`请填写${line.PARTSNAME_NAME}的数量`)
    return { ...portion(line, part[typed]), WAREHOUSE_NAME: part.WAREHOUSE_NAME }
  })
  // Several parts may draw on one line, for example from different warehouses, so the limit
  // applies to their sum. With 60 left, parts of 30 and 40 are refused though each would fit
  // alone.
  for (const line of lines) {
    const taken = total(
      parts.filter(part => part.ORDER_BILLBATCH === line.ORDER_BILLBATCH),
      'GOODS_WEIGHT',
    )
    if (taken > line[left]) refuse(`${line.PARTSNAME_NAME}剩余数量不足`)
  }
  // Lines left at zero are dropped, so a form may be filled in partly, but not left at zero
  // throughout.
  return total(parts, 'GOODS_WEIGHT') ? parts.filter(part => part.GOODS_WEIGHT) : refuse('请填写数量')
}

const apply: Operation = ({ detail, ...ask }, me) => {
  const { sold, made, lines } = deal(ask, me, 'SURPLUS_WEIGHT')
  const callRecords = partsOf(detail, 'APPLY_WEIGHT', lines, 'SURPLUS_WEIGHT')
  // Goods picked up from stock are also limited by money, at the prices that portion worked out
  // from the order's lines and not at amounts sent with the request.
  if (isStored(made) && total(callRecords, 'GOODS_INMONEY') > leftMoney(sold)) refuse('可提金额不足')
  application.add({ ...ask, callRecords, GOODS_WEIGHT: total(callRecords, 'GOODS_WEIGHT') }, me, sold.parties)
}

const send: Operation = ({ detail, ...ask }, me) => {
  const { sold, made, lines } = deal(ask, me, 'IS_DELIVERY_WEIGHT')
  if (sold.parties.seller !== me.company) refuse('您没有此操作的权限')
  const callRecords = partsOf(detail, 'DELIVERY_WEIGHT', lines, 'IS_DELIVERY_WEIGHT')
  const GOODS_WEIGHT = total(callRecords, 'GOODS_WEIGHT')
  const BUS_DATE = ask.DELIVERY_DATE || day()
  notice.add({ ...ask, callRecords, DELIVERY_WEIGH: GOODS_WEIGHT, DELIVERY_DATE: BUS_DATE }, me, sold.parties)
  // The delivery, not the notice, is what lowers IS_DELIVERY_WEIGHT, since openLines counts
  // delivery.all. Both get the same lines, weight and date.
  const sent = delivery.add({ ...take(NUMBERS, made), callRecords, GOODS_WEIGHT, BUS_DATE }, me, sold.parties)
  // Pickups from stock carry another prefix of the same length. arrival cuts off four characters,
  // so a prefix of another length would spoil its entry numbers.
  if (isStored(made)) sent.BUS_BILLCODE = sent.BUS_BILLCODE.replace('CGFH', 'ZFTD')
}

/** The warehouses that hold a line's goods. What the form takes for other lines counts towards the money. */
const stock: Operation = ({ ORDER_BILLBATCH, detailList = [] }, me) => {
  // Removes the line's position to get the order number back: X-12 becomes X.
  const { sold, lines } = deal({ ORDER_BILLCODE: String(ORDER_BILLBATCH).replace(/-\d+$/, '') }, me, 'SURPLUS_WEIGHT')
  const line = lines.find(line => line.ORDER_BILLBATCH === ORDER_BILLBATCH) ?? refuse('订单明细不存在')
  const others = detailList
    .filter((other: Row) => other.ORDER_BILLBATCH !== ORDER_BILLBATCH)
    .flatMap((other: Row) => other.detailLists ?? [])
  // The quantities per warehouse are made up from the line's weight: 100 gives 20, 30 and 40.
  // ZTHJE is the money the form already assigns to other lines, KTJE what is left for the whole
  // order.
  return {
    ...line,
    ZTHJE: total(others, 'GOODS_INMONEY'),
    KTJE: leftMoney(sold),
    KYTJE: cents(line.SURPLUS_WEIGHT * line.GOODS_INPRICE),
    ckList: warehouses.slice(0, 3).map(({ name, code, address }, at) => ({
      PM: line.PARTSNAME_NAME,
      SZCK: name,
      WAREHOUSE_CODE: code,
      KDDZ: address,
      KTSL: (line.GOODS_WEIGHT * (at + 2)) / 10,
      DJ: line.GOODS_INPRICE,
      YTSL: null,
    })),
  }
}

/** Each line of a delivery is signed for separately, which puts that line in state 1. */
function record(bill: Row, me: User): Row {
  const shown = delivery.show(bill, me)
  const callRecords = bill.callRecords.map((line: Row, at: number) => {
    // A bill signed as a whole may have lines without a state of their own. Those count as
    // received in full on the bill's date, while a line signed separately keeps its own weight and
    // date.
    const signed = bill.STATUS === 1 && !line.STATUS ? { DELIVERY_WEIGHT: line.GOODS_WEIGHT, DELIVERY_DATE: bill.DELIVERY_DATE } : {}
    // The bill's state wins once it is set; until then each line shows its own, so a bill can be
    // partly signed.
    const STATUS = bill.STATUS || line.STATUS || 0
    const { BUS_BILLCODE, BUS_DATE } = bill
    const named = { ORDER_BILLBATCH: line.ORDER_BILLBATCH ?? `${bill.ORDER_BILLCODE}-${at + 1}`, BUS_BILLCODE, BUS_DATE }
    return { ...line, ...named, ...signed, STATUS, STATUSSTR: delivery.states.get(String(STATUS)) }
  })
  const came = { GOODS_WEIGHTZB: shown.GOODS_WEIGHT, DELIVERY_WEIGHT: total(callRecords, 'DELIVERY_WEIGHT'), CONSIGN_DATE: shown.BUS_DATE }
  return { ...shown, ...came, callRecords }
}
/**
 * The view turns one record into any number of rows before paging. By default that is the record
 * itself; arrival returns none for a delivery not yet signed for.
 */
const records =
  (place: string, side: 'buyer' | 'seller', view = (row: Row) => [row]): Operation =>
  (ask, me) => {
    const mine = delivery.all.filter(({ parties }) => parties[side] === me.company)
    const rows = mine.flatMap(bill => view(record(bill, me)))
    return put(place, pageOf(ask, me, rows))
  }
const arrival = (row: Row): Row[] => {
  if (row.STATUS !== 1) return []
  const WAREHOUSE_NAME_1 = warehouses[Number(row.MID) % warehouses.length]!.name
  // CGFH123 and ZFTD123 both become RK123. The weight shown for an entry is what was signed for,
  // not what was sent.
  const entered = { ENTER_BILLCODE: 'RK' + row.BUS_BILLCODE.slice(4), ENTER_DATE: row.DELIVERY_DATE, WAREHOUSE_NAME_1 }
  return [{ ...row, ...entered, GOODS_WEIGHT: row.DELIVERY_WEIGHT }]
}

const sign: Operation = ({ DETAILDATA = [] }, me) => {
  // The first entry identifies the bill, and the other entries are looked up among that bill's
  // lines.
  const bill = delivery.one(DETAILDATA[0] ?? refuse('请选择数据'), me)
  if (bill.parties.buyer !== me.company) refuse('您没有此操作的权限')
  const lines = record(bill, me).callRecords as Row[]
  for (const { ORDER_BILLBATCH, DELIVERY_WEIGHT, DELIVERY_DATE, SIGN_PERSON } of DETAILDATA) {
    const at = lines.findIndex(line => line.ORDER_BILLBATCH === ORDER_BILLBATCH)
    // An unknown line gives index -1 and so undefined, which is refused with the same message as a
    // line already signed.
    if (!lines[at] || lines[at].STATUS === 1) refuse('该货物已签收')
    if (!(Number(DELIVERY_WEIGHT) <= lines[at]!.GOODS_WEIGHT)) refuse('签收量不可大于发货量')
    const signed = { STATUS: 1, DELIVERY_WEIGHT: Number(DELIVERY_WEIGHT), DELIVERY_DATE: DELIVERY_DATE || day(), SIGN_PERSON }
    // Writes to the bill's stored line; the lines from record are copies, and changing them would
    // be lost.
    Object.assign(bill.callRecords[at], signed)
  }
  // The bill itself moves on only with its last line. Signing one of two lines leaves it under
  // way; signing the second runs the step, dated by the first line's DELIVERY_DATE. Only then does
  // carriage treat it as arrived.
  if (bill.callRecords.every((line: Row) => line.STATUS === 1))
    delivery.do('sign', bill, me, { DELIVERY_DATE: bill.callRecords[0].DELIVERY_DATE })
}

/**
 * Buyer paths work on SURPLUS_WEIGHT and seller paths on IS_DELIVERY_WEIGHT; a form and the
 * operation that stores it must name the same field. Ordinary applications and pickups from stock
 * share apply, which tells them apart by isStored. The signing form offers only unsigned lines,
 * each starting from a weight of 0.
 */
export const deliveries: Area = {
  'comp/app/collection/buyer/getGoodsSentPage.htm': pending('buyer', 'SURPLUS_WEIGHT'),
  'comp/app/collection/buyer/getInsertDeliveryYm.htm': prepared('SURPLUS_WEIGHT'),
  'comp/app/collection/buyer/getInsertDeliveryApply.htm': apply,
  'comp/app/collection/buyer/getInsertDeliveryKcth.htm': prepared('SURPLUS_WEIGHT', 'data'),
  'comp/app/collection/buyer/selectInsertDeliveryKcth.htm': stock,
  'comp/app/collection/buyer/getInsertDeliveryCkthApply.htm': apply,
  'comp/app/pay/buyer/getGoodsSentApplyPage.htm': list('data', application, 'buyer'),
  'comp/app/pay/buyer/getGoodsSentApplyDetail.htm': apart(application, 'main', 'detailList'),

  'comp/app/pay/buyer/deliveryInfo/list.htm': records('', 'buyer'),
  'comp/app/collection/buyer/getInsertDeliverySignYm.htm': (ask, me) =>
    bare(
      (record(delivery.read(ask, me), me).callRecords as Row[])
        .filter(line => line.STATUS !== 1)
        .map(line => ({ ...line, DELIVERY_WEIGHT: 0 })),
    ),
  'comp/app/collection/buyer/getInsertDeliverySign.htm': sign,

  'comp/app/collection/seller/getGoodsSentPage.htm': pending('seller', 'IS_DELIVERY_WEIGHT'),
  'comp/app/collection/seller/getInsertDeliveryYm.htm': prepared('IS_DELIVERY_WEIGHT'),
  'comp/app/collection/seller/getInsertDeliveryApply.htm': send,
  'comp/app/pay/seller/deliveryNoticeInfo/list.htm': list('data', notice, 'seller'),
  'comp/app/pay/seller/deliveryNotice/detail.htm': (ask, me) => {
    const head = notice.show(notice.read(ask, me), me)
    return { inputForm: [head], detailTable0: head.callRecords }
  },
  'comp/app/pay/seller/deliveryManageInfo/list.htm': records('data', 'seller'),
  'comp/app/seller/cargo/getArrivePage.htm': records('data', 'seller', arrival),
}
