/** Numbers as exact decimals: 1.005 with two decimals is 1.01. */
import Big from 'big.js'
import { isNull } from '@/checks'

const DECIMAL = /^-?(\d+\.?\d*|\.\d+)(e[+-]?\d\d?)?$/i

/**
 * Parses a server value or an input. Currency signs and units are dropped; anything that is then not a number counts as 0,
 * even a text with thousands separators. (The range "+" to "E" covers the digits and the punctuation of numbers, dates and times.)
 */
export function exact(value: unknown) {
  const text = String(value ?? '')
    .replace(/[^+-Ee]/g, '')
    .replace(/^\+/, '')
  return Big(DECIMAL.test(text) ? text : 0)
}

const floor = (value: Big) => value.round(0, value.lt(0) ? Big.roundUp : Big.roundDown)

/** Rounds to the nearest; halves round towards +Infinity, so -1.5 becomes -1. */
const round = (value: Big, decimals: number) => floor(value.times(`1e${decimals}`).plus(0.5)).times(`1e-${decimals}`)

function grouped(text: string) {
  const [whole, ...decimals] = text.split('.')
  return [whole!.replace(/\B(?=(\d{3})+$)/g, ','), ...decimals].join('.')
}

/** "1,234.50", or "0.00" for a missing value. With `decimals` 0 or '' the value is rounded down. */
export function number(value: unknown, decimals: number | string | null = 2) {
  const places = Number(decimals ?? 2)
  return grouped(places ? round(exact(value), places).toFixed(places) : floor(exact(value)).toFixed())
}

/** A quantity: two decimals, or six for a value that has more than two. Cut, never rounded. */
export function amountFormat(value: unknown) {
  const amount = exact(value)
  const short = amount.eq(amount.round(2, Big.roundDown))
  return grouped(amount.toFixed(short ? 2 : 6, Big.roundDown))
}

export const amountFormatSix = (value: unknown) => grouped(exact(value).toFixed(6, Big.roundDown))

/** With thousands marks; rounded to the decimals, if given; `trim` leaves out zeros at the end. */
export function toThousand(value: unknown, decimals?: number, trim = false) {
  const amount = exact(value)
  if (decimals === undefined) return grouped(amount.toFixed())
  return grouped(round(amount, decimals).toFixed(trim ? undefined : decimals))
}

export const formatNumber = (value: unknown, decimals = 2, fallback = '') => (isNull(value) ? fallback : toThousand(value, decimals))

/** Up to four decimals. */
export const formatNum = (value: unknown) => toThousand(value, 4, true)

/** With thousands marks and the decimals as written. */
export const numberToCurrencyNo = (value: unknown) => (isNull(value) ? '0' : grouped(String(value)))

/** Takes the thousands marks out again, for a field that is edited. */
export const convertToNormal = (text: string | number) => (isNull(text) ? '' : exact(String(text).replaceAll(',', '')).toFixed())

/** An amount as it is shown. Money is compared in cents: what reads the same is the same. */
export const cents = (amount: unknown) => round(exact(amount), 2)

const operations = {
  '+': (a: Big, b: Big) => a.plus(b),
  '-': (a: Big, b: Big) => a.minus(b),
  '*': (a: Big, b: Big) => a.times(b),
  // Division by zero gives 0, e.g. the share or unit price of a zero quantity.
  '/': (a: Big, b: Big) => (b.eq(0) ? b : a.div(b)),
}

/** Exact arithmetic; what is missing counts as 0. */
export function precise(a: unknown, b: unknown, operation: keyof typeof operations, decimals?: number) {
  const result = operations[operation](exact(a), exact(b))
  return Number(decimals === undefined ? result : round(result, decimals))
}

/** The sum of two values or of a whole column. */
export const accAdd = (...values: unknown[]) => Number(values.reduce<Big>((sum, value) => sum.plus(exact(value)), Big(0)))
export const accMul = (a: unknown, b: unknown, decimals?: number) => precise(a, b, '*', decimals)
export const accDiv = (a: unknown, b: unknown) => precise(a, b, '/')
