/** The prices and taxes of a contract's line. Its rate is a fraction: 0.09 for 9 %. */
import { byKeys, isNull, type Clean } from '@/checks'
import { precise, type Row } from '@/format'

const decimal = byKeys.decimal!
const isPercent = (text: string) => /[%％]\s*$/.test(text)

/** "6%" may be typed for 0.06. Its box shows it as typed until it is left. */
export const fraction: Clean = Object.assign(
  (text: string) => (isPercent(text) && decimal(text) ? String(precise(decimal(text), 100, '/')) : decimal(text)),
  {
    plain: (text: string) => decimal.plain!(text) + (isPercent(text) ? '%' : ''),
    fault: (text: string) => decimal.fault!(text.replace(/%$/, '')),
  },
)
/** 6 was meant as 6 %, and so was 0.06 with a percent sign behind it. */
export const isMistakenRate = (rate: unknown) => Number(rate) >= 1 || (Number(rate) > 0 && Number(rate) < 0.001)

/** The inputs accept any text; anything non-numeric counts as 0. */
const figure = (typed: unknown) => (Number.isFinite(Number(typed)) ? Number(typed) : 0)

function amounts(line: Row, gross: number, net: number) {
  const [weight, rate] = [figure(line.GOODS_WEIGHT), figure(line.GOODS_TAXRATE)]
  const taxShare = precise(rate, precise(1, rate, '+'), '/', 8)
  const taxOfOne = precise(gross, net, '-')
  return {
    GOODS_INMONEY: precise(weight, gross, '*', 2),
    GOODS_EXMONEY: precise(weight, net, '*', 2),
    // Whatever its name says, the server keeps the tax of one unit here too.
    GOODS_TAXMONEY: taxOfOne,
    PRICE_VAT: taxOfOne,
    VAT_MONEY: precise(precise(weight, gross, '*', 8), taxShare, '*', 2),
  }
}
const withTax = (line: Row) => precise(1, figure(line.GOODS_TAXRATE), '+')

/** Derives the net price, amounts and taxes from the price with tax, which stays as typed. */
export function fromGross(line: Row) {
  const gross = figure(line.GOODS_INPRICE)
  const GOODS_EXPRICE = precise(gross, withTax(line), '/', 8)
  return { GOODS_EXPRICE, ...amounts(line, gross, GOODS_EXPRICE) }
}

/** The same from the price without tax. */
export function fromNet(line: Row) {
  const net = figure(line.GOODS_EXPRICE)
  const GOODS_INPRICE = precise(net, withTax(line), '*', 8)
  return { GOODS_INPRICE, ...amounts(line, GOODS_INPRICE, net) }
}

/** The lines whose price without tax was typed last: a new rate changes their other price. */
const netGiven = new WeakSet<Row>()
const isPriced = (line: Row) => !isNull(line.GOODS_INPRICE) || !isNull(line.GOODS_EXPRICE)

/** Run after a price or the tax rate of a line has changed. */
export const follow = {
  gross(line: Row) {
    netGiven.delete(line)
    Object.assign(line, fromGross(line))
  },
  net(line: Row) {
    netGiven.add(line)
    Object.assign(line, fromNet(line))
  },
  rate(line: Row) {
    // The server may give the price without tax alone.
    if (!figure(line.GOODS_INPRICE) && figure(line.GOODS_EXPRICE)) netGiven.add(line)
    if (isPriced(line)) Object.assign(line, netGiven.has(line) ? fromNet(line) : fromGross(line))
  },
}
