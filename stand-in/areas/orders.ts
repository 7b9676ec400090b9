/**
 * One order with all that hangs on it, as its buyer and its seller read it. What follows a contract in effect (deliveries, settlements,
 * invoices, payments) are bills of their own here, for the areas that act on them.
 */
import { top, put, type Area, type Operation } from '../operations'
import type { User } from '../people'
import { kind, type Kind, type Row } from '../records'
import { day, fields, soon } from '../seeds'
import { carriage } from './carriage'
import { contract, deals } from './contracts'
import { order } from './trade'

/**
 * Rounds to two decimals, which also removes the remainders of floating point sums: 0.1 + 0.2
 * becomes 0.3.
 */
const cents = (amount: number) => Math.round(amount * 100) / 100
/**
 * Numbers sent as text are counted, missing or unreadable values count as 0, and no rows give 0.
 */
const total = (rows: readonly Row[], field: string) => cents(rows.reduce((sum, row) => sum + (Number(row[field]) || 0), 0))
/**
 * The price includes 13% tax. A weight of 10 at 113 gives 1130 with tax, 1000 without and 130 of
 * tax. The tax is taken as the difference, so that the two parts add up to the full amount after
 * rounding.
 */
const priced = (line: Row) => {
  const GOODS_INMONEY = cents(line.GOODS_WEIGHT * line.GOODS_INPRICE)
  const GOODS_EXMONEY = cents(GOODS_INMONEY / 1.13)
  const tax = { GOODS_TAXRATE: 0.13, GOODS_EXPRICE: cents(line.GOODS_INPRICE / 1.13), GOODS_TAXMONEY: cents(GOODS_INMONEY - GOODS_EXMONEY) }
  return { ...line, GOODS_INMONEY, GOODS_EXMONEY, ...tax }
}

/**
 * Reads the state under the field name that the kind itself declares, since the kinds here use
 * different ones.
 */
const inState = (kind: Kind, state: number) => kind.all.filter(row => row[kind.state] === state)
/** Seeds go on where others stand: each bill takes the order, the parties and the goods from the one before it. */
const after = ({ ORDER_BILLCODE, CREATE_BILLCODE, SCONTRACT_BILLCODE, SCONTRACT_OTHERCODE, parties, callRecords }: Row) => ({
  ...{ ORDER_BILLCODE, CREATE_BILLCODE, SCONTRACT_BILLCODE, SCONTRACT_OTHERCODE },
  ...{ callRecords, GOODS_WEIGHT: total(callRecords, 'GOODS_WEIGHT'), GOODS_INMONEY: total(callRecords, 'GOODS_INMONEY') },
  parties: { ...parties },
})
/** Two bills for each contract, with half of its goods. */
const halfOf = (i: number) => {
  // Seeds 0 and 1 share the first contract, 2 and 3 the second. Fourteen seeds therefore need at
  // least seven contracts in state 10.
  const made = inState(contract, 10)[i >> 1]!
  const { callRecords } = order.all.find(row => row.ORDER_BILLCODE === made.ORDER_BILLCODE)!
  // The weight is halved first and the money computed from it, so that amounts and weights of the
  // half agree.
  return after({ ...made, callRecords: callRecords.map((line: Row) => priced({ ...line, GOODS_WEIGHT: line.GOODS_WEIGHT / 2 })) })
}

export const payment = kind('付款', 'SIGN_BILLCODE', 'buyer seller', {
  mark: 'FK',
  seeds: 14,
  fields: 'INNERACCOUNTS_CODE INNERBANK_NAME COMPANY_ACCOUNTS_CODE',
  also: 'PAYEE_UNIT=SUPPLIER_NAME BANKROLL_DATE=GATHERING_USE_DATE BANKROLL_DETAIL_OKMONEY=GATHERING_USE_DETAIL_MONEY',
  // The amount paid is the money of the half, so the two payments of a contract together cover its
  // goods, apart from rounding.
  more: i => {
    const half = halfOf(i)
    const paid = { GATHERING_USE_DATE: day(-20 + i), GATHERING_USE_DETAIL_MONEY: half.GOODS_INMONEY }
    return { ...half, ...paid, COMPANY_ACCOUNTS_NAME: '澄州农商银行' }
  },
})

export const delivery = kind('发货单', 'BUS_BILLCODE', 'buyer seller', {
  mark: 'CGFH',
  states: '0:未签收 1:已签收',
  steps: [[0, 'sign', 'buyer', 1]],
  seeds: 14,
  fields: 'STARTAREA_PROVINCE STARTAREA_CITY STARTAREA_JURISDICTION DESTINAREA_PROVINCE DESTINAREA_CITY DESTINAREA_JURISDICTION',
  // Every fourth delivery (3, 7, 11) is still unsigned and has no DELIVERY_DATE, as spreading 0
  // adds nothing. Eleven of the fourteen are signed, which the eight settlements draw on. The
  // delivery date lies 3 × 1440 after the dispatch.
  more: i => {
    const STATUS = i % 4 === 3 ? 0 : 1
    return { ...halfOf(i), STATUS, BUS_DATE: soon((i - 20) * 1440), ...(STATUS && { DELIVERY_DATE: soon((i - 17) * 1440) }) }
  },
})

export const settlement = kind('结算单', 'DOTPRICE_BILLCODE', 'buyer seller', {
  mark: 'JS',
  state: 'CUSTOMER_CONFIRM',
  states: '0:未确认 1:已确认',
  steps: [[0, 'confirm', 'buyer', 1]],
  seeds: 8,
  also: 'GOODS_CONTRACT=SCONTRACT_BILLCODE DOTPRICE_OPTCODE=DOTPRICE_BILLCODE',
  // Settlements follow signed deliveries. Seeds 1, 4 and 7 stay unconfirmed, which leaves five
  // confirmed ones for the four invoices; raising a seed count further down the chain needs enough
  // rows here.
  more: i => ({ ...after(inState(delivery, 1)[i]!), CUSTOMER_CONFIRM: i % 3 === 1 ? 0 : 1, DOTPRICE_DATE: day(i - 14) }),
})

export const invoice = kind('发票', 'NOTICEINV_INVCODE', 'buyer seller', {
  mark: 'FP',
  seeds: 4,
  fields: 'DD_TYPE_INVOICECLASS NOTICEINV_CLASS',
  also: 'NOTICEINV_MONEY=GOODS_INMONEY',
  more: i => {
    // An invoice follows a confirmed settlement and keeps its number in NOTICEINV_DETAIL_OPTCODE,
    // by which `invoices` finds it for sellers.
    const settled = inState(settlement, 1)[i]!
    const { GOODS_EXMONEY, GOODS_TAXMONEY } = priced(settled.callRecords[0])
    const named = {
      NOTICEINV_DETAIL_OPTCODE: settled.DOTPRICE_BILLCODE,
      SYSBACK_INVDATE: day(i - 6),
      IS_OFFLINE_INVOICE: '否',
      NOTICEINV_TAXRECEIPT: String(1400261130 + i),
    }
    return { ...after(settled), GOODS_EXMONEY, GOODS_TAXMONEY, ...named }
  },
})

/**
 * Matches by order number alone. Callers get the order through `order.read` for the same user
 * first.
 */
const of = (kind: Kind, { ORDER_BILLCODE }: Row, me: User) =>
  kind.all.filter(row => row.ORDER_BILLCODE === ORDER_BILLCODE).map(row => kind.show(row, me))
/** The goods of several bills, each with the number and the state of its own. */
const linesOf = (bills: Row[], ...names: string[]) =>
  bills.flatMap(bill => bill.callRecords.map((line: Row) => ({ ...line, ...Object.fromEntries(names.map(name => [name, bill[name]])) })))

/**
 * A contract in state 6 is passed over, so its order reads as having none unless another contract
 * exists.
 */
const made = ({ ORDER_BILLCODE }: Row) => contract.all.find(row => row.ORDER_BILLCODE === ORDER_BILLCODE && row.SEAL_STATE !== 6)

function contractOf(sold: Row, me: User) {
  const found = made(sold)
  // An empty object, so that `detail` can spread the result without a check.
  if (!found) return {}
  const shown = contract.show(found, me)
  const { SCONTRACT_BILLCODE, BILLTYPE_CODE, SEAL_STATE_NAME, DOUBLE_SEAL_FLAG } = shown
  const DATA_USEMONEY = total(of(payment, sold, me), 'GATHERING_USE_DETAIL_MONEY')
  return {
    ...{ SCONTRACT_BILLCODE, BILLTYPE_CODE, SEAL_STATE_NAME, CONTRACT_BILLCODE: SCONTRACT_BILLCODE },
    contractInfo: {
      ...shown,
      DOUBLE_SEAL_STATE: DOUBLE_SEAL_FLAG,
      DATA_USEMONEY,
      PARTSNAME_WEIGHTUNIT: sold.callRecords[0].PARTSNAME_WEIGHTUNIT,
    },
  }
}

function goodsOf({ callRecords }: Row, i: number) {
  // The first line decides the shape for the whole order, so an order needs at least one line and
  // its lines should share one source.
  if (callRecords[0].HANG_SOURCE === 1)
    return {
      HANG_SOURCE: 1,
      WarehouseDetailList: callRecords.map((line: Row) => ({
        ...{
          ...line,
          CODE: line.GOODS_BILLCODE,
          NAME: `${line.PARTSNAME_NAME}标准仓单`,
          DATA_INMONEY: line.HANG_AMOUT,
          GOODS_TAXRATE: 0.13,
        },
      })),
    }
  const to = fields(i, 'END_AREA_PROVINCE END_AREA_CITY END_AREA_TOWN')
  // Sent as JSON text inside the line, not as a list.
  const GOODS_PROPERTY = JSON.stringify([
    { ATTR_NAME: '全水分', VALUE: '8.5', ATTR_UNIT: '%' },
    { ATTR_NAME: '粒度', VALUE: '0-50', ATTR_UNIT: 'mm' },
  ])
  // Without an earlier price this gives a value that spreads to nothing, so ORIGINAL_AMOUNT is
  // left out. A price of 100 for a weight of 5 gives 500.
  const before = ({ ORIGINAL_PRICE, GOODS_WEIGHT }: Row) => ORIGINAL_PRICE && { ORIGINAL_AMOUNT: cents(ORIGINAL_PRICE * GOODS_WEIGHT) }
  return {
    DETAIL_LIST: callRecords.map((line: Row) => ({ ...priced(line), ...before(line), GOODS_PROPERTY, ...to, END_FULL_ADDR: '沿江路18号' })),
  }
}

/** `type` 1 asks for the buyer's view, 2 for the seller's. */
const detail: Operation = (ask, me) => {
  const sold = order.read(ask, me)
  const deliveries = of(delivery, sold, me)
  const payments = of(payment, sold, me)
  const rows = deals(me).filter(row => row.ORDER_BILLCODE === sold.ORDER_BILLCODE)
  // Arrivals are not stored. Each is a signed delivery under another number, with RK in place of
  // CGFH, dated by its signature.
  const arrivals = deliveries
    .filter(({ STATUS }) => STATUS === 1)
    .map(bill => ({
      ...{
        ...bill,
        ENTER_BILLCODE: bill.BUS_BILLCODE.replace('CGFH', 'RK'),
        ENTER_DATE: bill.DELIVERY_DATE,
        COMPANY_NAME: bill.SUPPLIER_NAME,
      },
    }))
  // Both views are built, and `ask.type` picks one below. Any other type finds no view and adds no
  // lists. The buyer sees an empty weight for deliveries not yet signed.
  const views: Record<string, Row> = {
    1: {
      SALE_ORDER_LIST: rows,
      PAYMENT_LIST: payments,
      DELIVERY_LIST: deliveries.map(bill => ({ ...bill, weight: bill.STATUS === 1 ? bill.GOODS_WEIGHT : '' })),
      DELIVERY_DETAIL_LIST: linesOf(deliveries, 'BUS_BILLCODE', 'STATUS', 'DELIVERY_DATE').map(line => ({
        ...{ ...line, DELIVERY_WEIGHT: line.STATUS === 1 ? line.GOODS_WEIGHT : '' },
      })),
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
  // One row for each line of goods. The line is spread last, so its own weight and money replace
  // the totals of the bill.
  const settlements = of(settlement, sold, me).flatMap(bill => bill.callRecords.map((line: Row) => ({ ...bill, ...line })))
  // Later entries win, so the fields written out here override those of the spreads above them.
  // Without deliveries the last spread is 0 and adds nothing, so the carriage is left out.
  return top({
    ...order.show(sold, me),
    ...goodsOf(sold, Number(sold.MID)),
    ...contractOf(sold, me),
    ...views[ask.type],
    CREATE_BILLCODE: 'ZD' + sold.ORDER_BILLCODE.slice(2),
    REC_APPLY_WEIGHT: total(deliveries, 'GOODS_WEIGHT'),
    IS_INCREMENT_SERVICE: deliveries.length ? 1 : 0,
    IS_LOGISTICS_SERVICE: deliveries.length ? 1 : 0,
    SETTLEMENT_DETAIL_LIST: settlements,
    ...(deliveries.length && { DESTINAREA_PORT_NAME: '海泰港', ...carriage(deliveries) }),
  })
}

/** The order goes by the number of the whole order that it is part of. */
const carried: Operation = ({ CREATE_BILLCODE, org_logc_code, waybill_code }, me) => {
  // Reverses the numbering in `detail`: ZD and DD numbers differ in the first two characters
  // alone.
  const sold = order.read({ ORDER_BILLCODE: 'DD' + String(CREATE_BILLCODE).slice(2) }, me)
  // The carrier's code is used if it was sent, otherwise the waybill's; an empty text counts as
  // not sent.
  return top(carriage(of(delivery, sold, me), org_logc_code || waybill_code))
}

/** Buyers ask by whole orders, sellers by settlements. */
const invoices: Operation = ({ billCodes = [] }, me) =>
  put(
    'data.data',
    invoice.all
      .filter(row => invoice.isParty(row, me) && [row.CREATE_BILLCODE, row.NOTICEINV_DETAIL_OPTCODE].some(code => billCodes.includes(code)))
      .map(row => {
        // Replaces the two codes by their words under the same field names.
        const shown = invoice.show(row, me)
        return { ...shown, DD_TYPE_INVOICECLASS: shown.DD_TYPE_INVOICECLASS_STR, NOTICEINV_CLASS: shown.NOTICEINV_CLASS_STR }
      }),
  )

/** Whether the contract's money is not yet all registered. */
const mayPay: Operation = (ask, me) => {
  const sold = order.read(ask, me)
  // With 1000 due, payments of 500 leave this true and 1000 make it false. An order without
  // payments counts as 0 paid.
  return top({ data: total(of(payment, sold, me), 'GATHERING_USE_DETAIL_MONEY') < sold.DATA_INMONEY })
}

export const orders: Area = {
  'comp/mobile/order/buyer/detail.htm': detail,
  'comp/app/logic/get.htm': carried,
  'comp/app/buyer/order/invoiceDetail.htm': invoices,
  'comp/app/pay/buyer/getPaySign.htm': mayPay,
}
