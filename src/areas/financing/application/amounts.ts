/** What the goods are worth, how much is lent on them, and what that will cost. */
import { is, isNum } from '@/checks'
import { accAdd, accDiv, accMul, exact, listOf, type Row } from '@/format'

/** Each line's value is rounded to cents; the share that is lent is not. */
export function amountsOf(goods: Row[], ratio: unknown) {
  const GOODS_AMOUNT = accAdd(...goods.map(line => accMul(line.GOODS_WEIGHT, line.GOODS_PRICE, 2)))
  return { GOODS_AMOUNT, FINANCE_AMOUNT: accMul(GOODS_AMOUNT, accDiv(ratio, 100)) }
}

/** The figures that fees are calculated from, all unrounded. */
export interface Basis {
  amount: number
  weight: number
  days: unknown
}

/** Only lines with a valid weight and price count in an estimate. Receipts allow weights of six decimals. */
export const isValued = (line: Row) => isNum(line.GOODS_WEIGHT, 6) && isNum(line.GOODS_PRICE, 4)
export const valueOf = (line: Row) => accMul(line.GOODS_WEIGHT, line.GOODS_PRICE)

const percentOf = (whole: unknown, share: unknown) => Number(exact(whole).times(exact(share)).div(100))

export function basisOf(goods: Row[], { FINANCE_RATIO, USAGE_CYCLE }: Row): Basis {
  const lines = goods.filter(isValued)
  return {
    amount: percentOf(accAdd(...lines.map(valueOf)), FINANCE_RATIO),
    weight: accAdd(...lines.map(line => line.GOODS_WEIGHT)),
    days: USAGE_CYCLE,
  }
}

const [BY_DAYS, BY_AMOUNT, BY_WEIGHT, FIXED] = [10, 20, 30, 40]
const INTEREST = 10

/** Interest is reckoned by the server. */
export const isInterest = (cost: Row) => is(cost.COST_WAY, BY_DAYS) && is(cost.COST_TYPE, INTEREST)

/** Estimates any other fee by its rule; '' if there is no estimate. */
export function estimateOf({ COST_WAY, COST_JSON }: Row, basis: Basis): number | string {
  const rule = ruleOf(COST_JSON)
  if (!rule) return ''
  if (is(COST_WAY, BY_DAYS)) return byDayBands(rule, basis)
  if (is(COST_WAY, BY_AMOUNT)) return percentOf(basis.amount, rule.cost)
  if (is(COST_WAY, BY_WEIGHT)) return percentOf(basis.weight, rule.cost)
  return is(COST_WAY, FIXED) ? (rule.cost ?? '') : ''
}

function ruleOf(text: string): Row | undefined {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

/** Periods under `lessDay` are charged as `minDay` days. If no band matches, or it has no rate, the last band's yearly rate applies. */
function byDayBands({ lessDay, minDay, detail }: Row, { amount, days }: Basis) {
  const bands = listOf(detail)
  if (!(Number(days) > 0) || !bands.length) return ''
  const charged = Number(Number(days) < Number(lessDay) ? minDay : days)
  const band = bands.find(band => Number(band?.minDay) <= charged && charged <= Number(band?.maxDay))
  const rate = Number(band?.cost) || bands.at(-1)?.cost
  return Number(exact(amount).times(exact(charged)).times(exact(rate)).div(36_500))
}
