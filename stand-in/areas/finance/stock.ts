/**
 * Warehouse stock, and the goods lines that bills take from it. A stock line stores what is physically there; the part that
 * receipts hold is computed from the receipts, so the two can't disagree.
 */
import { cents, sixPlaces, total } from '../../figures'
import { goods } from '../../goods'
import type { User } from '../../people'
import { warehouses } from '../../places'
import { kind, take, type Row } from '../../records'

const GOODS = 'PNTREE_CODE PARTSNAME_NAME GOODS_MATERIAL GOODS_SPEC PRODUCTAREA_NAME PARTSNAME_NUMUNIT PARTSNAME_WEIGHTUNIT'
const PLACE = 'WAREHOUSE_CODE WAREHOUSE_NAME WAREAREA_NAME WAREPLACE_NAME GOODS_CODESTR10 GOODS_CODESTR1'

/** The lines that receipts hold now; receipts.ts says which they are. */
export const held = { lines: (): Row[] => [] }

/** The locked and the free amounts of a stock line, under the field names of both the stock query and the receipt form. */
export function shares(line: Row) {
  const taken = held.lines().filter(({ GOODS_CODEBILL }) => GOODS_CODEBILL === line.GOODS_CODEBILL)
  const GOODS_PLEDGENUM = total(taken, 'GOODS_COUNT')
  const GOODS_PLEDGEWEIGHT = total(taken, 'GOODS_WEIGHT')
  const count = line.GOODS_NUM - GOODS_PLEDGENUM
  const weight = sixPlaces(line.GOODS_WEIGHT - GOODS_PLEDGEWEIGHT)
  return {
    GOODS_PLEDGENUM,
    GOODS_PLEDGEWEIGHT,
    GOODS_SUPPLYNUM: count,
    GOODS_SUPPLYWEIGHT: weight,
    AVAILABLE_COUNT: count,
    AVAILABLE_WEIGHT: weight,
  }
}

/** Three goods in each warehouse; the last three lines are the seller's, who sells receipts to the borrower. */
const seeds = Array.from({ length: 21 }, (_, i) => {
  const good = goods[i % 18]!
  const { code, name, address } = warehouses[Math.floor(i / 3)]!
  const place = `${'ABC'[i % 3]}-0${(i % 4) + 1}`
  return {
    ...take(GOODS, good),
    WAREHOUSE_CODE: code,
    WAREHOUSE_NAME: name,
    WAREHOUSE_ADDRESS: address,
    WAREAREA_NAME: `${place[0]}区`,
    WAREPLACE_NAME: place,
    GOODS_CODESTR10: `${place[0]}区`,
    GOODS_CODESTR1: place,
    GOODS_NUM: 900 + i * 35,
    GOODS_WEIGHT: 21_000 + i * 812.5,
    GOODS_PRICE: good.price,
    PLEDGE_TYPE: '01',
    // Not every place has a camera.
    CAMERA_SERIAL: i % 3 === 2 ? '' : `CAM${7101 + i}`,
    parties: { borrower: i < 18 ? 'borrower' : 'seller', keeper: 'keeper', regulator: 'regulator' },
  }
})

export const stock = kind('库存', 'GOODS_CODEBILL', 'borrower keeper regulator', { mark: 'KC', seeds, shown: shares })

const TOLD =
  `MID GOODS_CODEBILL ${GOODS} WAREHOUSE_CODE WAREHOUSE_NAME CAMERA_SERIAL GOODS_CODESTR10 GOODS_CODESTR1 PLEDGE_TYPE ` +
  'COMPANY_CODE COMPANY_NAME FINANCE_COMPANY_NAME GOODS_NUM GOODS_WEIGHT GOODS_PLEDGENUM GOODS_PLEDGEWEIGHT GOODS_SUPPLYNUM GOODS_SUPPLYWEIGHT'

/** A stock line as the stock queries return it. The market price is a little above the book price. */
export function stockLine(line: Row, me: User): Row {
  const told = take(TOLD, stock.show(line, me))
  const GOODS_MARKETPRICE = cents(line.GOODS_PRICE * 1.02)
  return { ...told, GOODS_MARKETPRICE, GOODS_MARKETAMOUNT: cents(GOODS_MARKETPRICE * told.GOODS_SUPPLYWEIGHT) }
}

/** A goods line of a bill: the given count and weight of a stock line. */
export const lineOf = (from: Row, count: number, weight: number): Row =>
  valued({ ...take(`MID GOODS_CODEBILL GOODS_PRICE ${GOODS} ${PLACE}`, from), GOODS_COUNT: count, GOODS_WEIGHT: weight })

/** A line as it is stored: its figures as numbers, the count under both its names, and its value. */
export function valued(line: Row): Row {
  const [GOODS_COUNT, GOODS_WEIGHT, GOODS_PRICE] = [line.GOODS_COUNT, line.GOODS_WEIGHT, line.GOODS_PRICE].map(each => Number(each) || 0)
  return { ...line, GOODS_COUNT, GOODS_NUM: GOODS_COUNT, GOODS_WEIGHT, GOODS_PRICE, GOODS_AMOUNT: cents(GOODS_WEIGHT! * GOODS_PRICE!) }
}

/** The totals of a bill's `goodsList`. */
export function totals({ goodsList = [] }: Row) {
  const GOODS_AMOUNT = total(goodsList, 'GOODS_AMOUNT')
  const amounts = {
    GOODS_COUNT: total(goodsList, 'GOODS_COUNT'),
    GOODS_WEIGHT: total(goodsList, 'GOODS_WEIGHT'),
    ...take('PARTSNAME_NUMUNIT PARTSNAME_WEIGHTUNIT', goodsList[0] ?? {}),
  }
  return { ...amounts, AMOUNT_INFO: amounts, GOODS_AMOUNT, GOODS_TOTAL_AMOUNT: GOODS_AMOUNT }
}

/** Transfers goods in place: each line is deducted from its stock line and becomes a new one of the buyer's. Returns the buyer's lines. */
export const handOver = (lines: Row[], buyer: User) =>
  lines.map(line => {
    const from = stock.find({ GOODS_CODEBILL: line.GOODS_CODEBILL })!
    from.GOODS_NUM -= line.GOODS_COUNT
    from.GOODS_WEIGHT = sixPlaces(from.GOODS_WEIGHT - line.GOODS_WEIGHT)
    const own = stock.add({ ...from, GOODS_NUM: line.GOODS_COUNT, GOODS_WEIGHT: line.GOODS_WEIGHT }, buyer)
    return { ...line, ...take('MID GOODS_CODEBILL', own) }
  })
