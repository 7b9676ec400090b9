/**
 * One order with all its related bills, as its buyer and its seller read it. The bills that follow a contract in effect (deliveries,
 * settlements, invoices, payments) are defined here, for the areas that act on them.
 */
import { cents, total } from '../../figures'
import { put, top, type Area, type Operation } from '../../operations'
import type { User } from '../../people'
import { kind, kinds, take, takeAll, type Kind, type Row } from '../../records'
import { day, fields, soon } from '../../seeds'
import { banks } from '../select-lists'
import { carriage } from './carriage'
import { awaitingContract, contract, contractOn } from './contracts'
import { buyersOrder, sellersOrder } from './order-fields'
import { billsOn, GOODS_PROPERTY, NUMBERS, order, orderIn, wholeOrderNumber } from './trade-hall'

/** A line of goods with its money, tax included and not. */
export const priced = (line: Row): Row => {
  const GOODS_INMONEY = cents(line.GOODS_WEIGHT * line.GOODS_INPRICE)
  const GOODS_EXMONEY = cents(GOODS_INMONEY / 1.13)
  const tax = { GOODS_TAXRATE: 0.13, GOODS_EXPRICE: cents(line.GOODS_INPRICE / 1.13), GOODS_TAXMONEY: cents(GOODS_INMONEY - GOODS_EXMONEY) }
  return { ...line, GOODS_INMONEY, GOODS_EXMONEY, ...tax }
}

const inState = (kind: Kind, state: number) => kind.all.filter(row => row[kind.state] === state)
/** For seeds: each bill takes the order, the parties and the goods from the bill that precedes it. */
const after = ({ parties, callRecords, ...bill }: Row) => ({
  ...take(NUMBERS, bill),
  callRecords,
  GOODS_WEIGHT: total(callRecords, 'GOODS_WEIGHT'),
  GOODS_INMONEY: total(callRecords, 'GOODS_INMONEY'),
  parties: { ...parties },
})
/** Two bills for each contract, with half of its goods. */
const halfOf = (i: number) => {
  const made = inState(contract, 10)[Math.floor(i / 2)]!
  const { callRecords } = order.all.find(row => row.ORDER_BILLCODE === made.ORDER_BILLCODE)!
  return after({ ...made, callRecords: callRecords.map((line: Row) => priced({ ...line, GOODS_WEIGHT: line.GOODS_WEIGHT / 2 })) })
}

export const payment = kind('付款', 'SIGN_BILLCODE', 'buyer seller', {
  mark: 'FK',
  // The sixth contract is paid by half.
  seeds: 11,
  also:
    'PAYEE_UNIT=SUPPLIER_NAME BANKROLL_DATE=GATHERING_USE_DATE BANKROLL_DETAIL_OKMONEY=GATHERING_USE_DETAIL_MONEY ' +
    'PAYDATE=GATHERING_USE_DATE PAYMONEY=GATHERING_USE_DETAIL_MONEY CONTRACT_NUMBER=SCONTRACT_BILLCODE GOODS_CONTRACT=SCONTRACT_BILLCODE',
  more: i => {
    const half = halfOf(i)
    const paid = { GATHERING_USE_DATE: day(-20 + i), GATHERING_USE_DETAIL_MONEY: half.GOODS_INMONEY }
    return { ...half, ...paid, ...bankAccounts(half.parties.buyer, half.parties.seller) }
  },
})
/** The bank accounts of the payer and the payee. */
export function bankAccounts(from: unknown, to: unknown): Row {
  const [payer, payee] = [from, to].map(company => banks().find(({ CODE }) => CODE === company)) as [Row, Row]
  const paying = { COMPANY_ACCOUNTS_NAME: payer?.code, COMPANY_ACCOUNTS_CODE: payer?.name }
  return { ...paying, INNERBANK_NAME: payee?.code, INNERACCOUNTS_CODE: payee?.name }
}

export const delivery = kind('发货单', 'BUS_BILLCODE', 'buyer seller', {
  mark: 'CGFH',
  states: '0:未签收 1:已签收',
  steps: [[0, 'sign', 'buyer', 1]],
  seeds: 14,
  fields: 'STARTAREA_PROVINCE STARTAREA_CITY STARTAREA_JURISDICTION DESTINAREA_PROVINCE DESTINAREA_CITY DESTINAREA_JURISDICTION',
  more: i => {
    const STATUS = i % 4 === 3 ? 0 : 1
    return { ...halfOf(i), STATUS, BUS_DATE: soon((i - 20) * 1440), ...(STATUS && { DELIVERY_DATE: soon((i - 17) * 1440) }) }
  },
})

/** Which of the deliveries that arrived are settled, how much of each, and whether both sides have confirmed it. */
const settled = [
  [0, 1, 1],
  [1, 1, 0],
  [2, 1, 1],
  [3, 1, 1],
  [4, 1, 1],
  [5, 0.5, 0],
  [6, 0.5, 1],
  [8, 1, 0],
  [9, 0.5, 1],
] as const
/** A delivery's goods lines, each with the batch number that identifies it in settlements. */
export const batches = ({ BUS_BILLCODE, callRecords }: Row): Row[] =>
  callRecords.map((line: Row, at: number) => ({
    ...line,
    DELIVERY_BILLCODE: BUS_BILLCODE,
    DELIVERY_BILLBATCH: `${BUS_BILLCODE}-${at + 1}`,
  }))

/** Each side confirms it for itself, and sees its own confirmation. */
export const settlement = kind('结算单', 'DOTPRICE_BILLCODE', 'buyer seller', {
  mark: 'JS',
  state: 'CUSTOMER_CONFIRM',
  states: '0:未确认 1:已确认',
  steps: [[0, 'confirm', 'each', 1]],
  seeds: settled.length,
  also: 'GOODS_CONTRACT=SCONTRACT_BILLCODE DOTPRICE_OPTCODE=DOTPRICE_BILLCODE DATA_INMONEY=GOODS_INMONEY',
  shown: ({ CUSTOMER_CONFIRM, done, callRecords, confirmed, ...bill }, me) => ({
    CUSTOMER_CONFIRM: done.includes(me.company) ? 1 : CUSTOMER_CONFIRM,
    DATA_EXMONEY: total(callRecords, 'GOODS_EXMONEY'),
    PARTSNAME_WEIGHTUNIT: callRecords[0].PARTSNAME_WEIGHTUNIT,
    callRecords: callRecords.map((line: Row, at: number) => ({
      ...line,
      ORDER_BILLCODE: bill.ORDER_BILLCODE,
      SCONTRACT_BILLCODE: bill.SCONTRACT_BILLCODE,
      SCONTRACT_OTHERCODE: bill.SCONTRACT_OTHERCODE,
      DOTPRICE_BILLBATCH: `${bill.DOTPRICE_BILLCODE}-${at + 1}`,
    })),
    confirmed: undefined,
    ...confirmed?.[me.company],
  }),
  more: i => {
    const [at, share, CUSTOMER_CONFIRM] = settled[i]!
    const arrived = inState(delivery, 1)[at]!
    const callRecords = batches(arrived).map(line => priced({ ...line, GOODS_WEIGHT: line.GOODS_WEIGHT * share }))
    const { buyer, seller } = arrived.parties
    const confirmed = CUSTOMER_CONFIRM && {
      [buyer]: { CONFIRM_PERSON: '周明', CONFIRM_DATE: soon((i - 12) * 1440) },
      [seller]: { CONFIRM_PERSON: '陈立', CONFIRM_DATE: soon((i - 12) * 1431) },
    }
    return { ...after({ ...arrived, callRecords }), CUSTOMER_CONFIRM, confirmed, DOTPRICE_DATE: day(i - 14) }
  },
})

export const invoice = kind('发票', 'NOTICEINV_INVCODE', 'buyer seller', {
  mark: 'FP',
  seeds: 3,
  fields: 'DD_TYPE_INVOICECLASS NOTICEINV_CLASS',
  also: 'NOTICEINV_MONEY=GOODS_INMONEY',
  more: i => {
    const settled = inState(settlement, 1)[i]!
    const [GOODS_EXMONEY, GOODS_TAXMONEY] = ['GOODS_EXMONEY', 'GOODS_TAXMONEY'].map(field => total(settled.callRecords, field))
    const named = {
      NOTICEINV_DETAIL_OPTCODE: settled.DOTPRICE_BILLCODE,
      SYSBACK_INVDATE: day(i - 6),
      IS_OFFLINE_INVOICE: '否',
      NOTICEINV_TAXRECEIPT: String(1400261130 + i),
    }
    return { ...after(settled), GOODS_EXMONEY, GOODS_TAXMONEY, ...named }
  },
})

const shownOn = (kind: Kind, sold: Row, me: User) => billsOn(kind, sold).map(row => kind.show(row, me))
/** The goods lines of several bills, each with its bill's number. */
const linesOf = (bills: Row[], key: string): Row[] =>
  bills.flatMap(bill => bill.callRecords.map((line: Row) => ({ ...line, [key]: bill[key] })))
/** Goods are signed for line by line; seeded lines take the state of their delivery. */
const signedFor = ({ STATUS, DELIVERY_DATE, callRecords, ...bill }: Row): Row => {
  const lines = callRecords.map((line: Row) =>
    STATUS === 1 && !line.STATUS ? { ...line, STATUS, DELIVERY_DATE, DELIVERY_WEIGHT: line.GOODS_WEIGHT } : { STATUS, ...line },
  )
  return { ...bill, STATUS, DELIVERY_DATE, callRecords: lines, weight: total(lines, 'DELIVERY_WEIGHT') || '' }
}
/** Delivery applications are defined in an area that imports this one, so their kind is looked up by its key. */
const appliedFor = (sold: Row, me: User) => {
  const applications = kinds.find(({ key }) => key === 'APPLY_BILLCODE')
  const open = applications ? shownOn(applications, sold, me).filter(({ DEAL_STATUS }) => DEAL_STATUS !== 15) : []
  return total(open, 'GOODS_WEIGHT')
}

function contractOf(sold: Row, me: User) {
  const found = contractOn(sold)
  if (!found) return {}
  const shown = contract.show(found, me)
  const { SCONTRACT_BILLCODE, BILLTYPE_CODE, SEAL_STATE_NAME, DOUBLE_SEAL_FLAG } = shown
  const DATA_USEMONEY = total(shownOn(payment, sold, me), 'GATHERING_USE_DETAIL_MONEY')
  return {
    SCONTRACT_BILLCODE,
    BILLTYPE_CODE,
    SEAL_STATE_NAME,
    CONTRACT_BILLCODE: SCONTRACT_BILLCODE,
    contractInfo: {
      ...shown,
      DOUBLE_SEAL_STATE: DOUBLE_SEAL_FLAG,
      DATA_USEMONEY,
      PARTSNAME_WEIGHTUNIT: sold.callRecords[0].PARTSNAME_WEIGHTUNIT,
    },
  }
}

function goodsOf({ callRecords }: Row, i: number) {
  if (callRecords[0].HANG_SOURCE === 1)
    return {
      HANG_SOURCE: 1,
      WarehouseDetailList: callRecords.map((line: Row) => ({
        ...line,
        CODE: line.GOODS_BILLCODE,
        NAME: `${line.PARTSNAME_NAME}标准仓单`,
        DATA_INMONEY: line.HANG_AMOUT,
        GOODS_TAXRATE: 0.13,
      })),
    }
  const to = fields(i, 'END_AREA_PROVINCE END_AREA_CITY END_AREA_TOWN')
  const before = ({ ORIGINAL_PRICE, GOODS_WEIGHT }: Row) => ORIGINAL_PRICE && { ORIGINAL_AMOUNT: cents(ORIGINAL_PRICE * GOODS_WEIGHT) }
  return {
    DETAIL_LIST: callRecords.map((line: Row) => ({ ...priced(line), ...before(line), GOODS_PROPERTY, ...to, END_FULL_ADDR: '沿江路18号' })),
  }
}

/** `type` 1 asks for the buyer's view, 2 for the seller's. */
const orderDetail: Operation = (ask, me) => {
  const sold = order.read(ask, me)
  const deliveries = shownOn(delivery, sold, me).map(signedFor)
  const payments = shownOn(payment, sold, me)
  const rows = awaitingContract(me).filter(row => row.ORDER_BILLCODE === sold.ORDER_BILLCODE)
  const arrivals = deliveries
    .filter(({ STATUS }) => STATUS === 1)
    .map(bill => {
      const { BUS_BILLCODE, DELIVERY_DATE: ENTER_DATE, SUPPLIER_NAME: COMPANY_NAME, weight: GOODS_WEIGHT } = bill
      return { ...bill, ENTER_BILLCODE: 'RK' + BUS_BILLCODE.slice(4), ENTER_DATE, COMPANY_NAME, GOODS_WEIGHT }
    })
  const views: Record<string, Row> = {
    1: {
      SALE_ORDER_LIST: rows,
      PAYMENT_LIST: payments,
      DELIVERY_LIST: deliveries,
      DELIVERY_DETAIL_LIST: linesOf(deliveries, 'BUS_BILLCODE'),
    },
    2: {
      PUR_ORDER_LIST: rows,
      RECEIVE_MONEY_LIST: payments,
      BUS_LIST: deliveries,
      BUS_DETAIL_LIST: linesOf(deliveries, 'BUS_BILLCODE'),
      ENTER_LIST: arrivals,
      ENTER_DETAIL_LIST: linesOf(arrivals, 'ENTER_BILLCODE'),
    },
  }
  const settlements = shownOn(settlement, sold, me).flatMap(bill => bill.callRecords.map((line: Row) => ({ ...bill, ...line })))
  const answer = {
    ...order.show(sold, me),
    ...goodsOf(sold, Number(sold.MID)),
    ...contractOf(sold, me),
    ...views[ask.type],
    CREATE_BILLCODE: wholeOrderNumber(sold),
    REC_APPLY_WEIGHT: Math.max(appliedFor(sold, me), total(deliveries, 'GOODS_WEIGHT')),
    IS_INCREMENT_SERVICE: deliveries.length ? 1 : 0,
    IS_LOGISTICS_SERVICE: deliveries.length ? 1 : 0,
    SETTLEMENT_DETAIL_LIST: settlements,
    ...(deliveries.length && { DESTINAREA_PORT_NAME: '海泰港', ...carriage(deliveries) }),
  }
  return top(takeAll(Number(ask.type) === 2 ? sellersOrder : buyersOrder, answer))
}

const carried: Operation = ({ CREATE_BILLCODE, org_logc_code, waybill_code }, me) => {
  const sold = orderIn(CREATE_BILLCODE, me)
  return top(carriage(shownOn(delivery, sold, me), org_logc_code || waybill_code))
}

/** Buyers ask by whole orders, sellers by settlements: one number, or several with commas between them. */
const invoices: Operation = ({ billCodes }, me) => {
  const named = typeof billCodes === 'string' ? billCodes.split(',') : []
  return put(
    'data.data',
    invoice.all
      .filter(row => invoice.isParty(row, me) && [row.CREATE_BILLCODE, row.NOTICEINV_DETAIL_OPTCODE].some(code => named.includes(code)))
      .map(row => {
        const shown = invoice.show(row, me)
        return { ...shown, DD_TYPE_INVOICECLASS: shown.DD_TYPE_INVOICECLASS_STR, NOTICEINV_CLASS: shown.NOTICEINV_CLASS_STR }
      }),
  )
}

export const orders: Area = {
  'comp/mobile/order/buyer/detail.htm': orderDetail,
  'comp/app/logic/get.htm': carried,
  'comp/app/buyer/order/invoiceDetail.htm': invoices,
}
