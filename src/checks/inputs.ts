/** Input filters that run at each keystroke, and validators for typed numbers. */
import { isNull } from './empty'

const digitsAndPoints = (text: unknown) => String(text ?? '').replace(/[^\d.]/g, '')

/** Keeps only the first decimal point and at most `decimals` digits after it: "1.2.3" becomes "1.23". */
function cut(text: string, decimals: number) {
  const [whole, ...rest] = text.split('.')
  return rest.length ? `${whole}.${rest.join('').slice(0, decimals)}` : whole!
}

export const trim = (text: string) => text.trim()

/** An amount: two decimals. */
export const setPointNumber = (text: string) => cut(digitsAndPoints(text).replace(/^\.+/, ''), 2)

/** Three decimals. Without a decimal point, leading zeros are dropped and a text that doesn't start with a number is cleared. */
export function setPointNumberThree(text: string) {
  if (String(text).includes('.')) return cut(digitsAndPoints(text), 3)
  return /^\s*[+-]?0*(\d+)/.exec(text)?.[1] ?? ''
}

/** A quantity: at most thirteen digits and six decimals. */
export function setPointNumberSix(text: string) {
  const [whole, decimals] = digitsAndPoints(text).split('.')
  return whole!.slice(0, 13) + (decimals === undefined ? '' : '.' + decimals.slice(0, 6))
}

/** A company's credit code. */
export const setNumberA = (text: string) => text.replace(/[^A-Z\d]/g, '')

/** Whether it contains a digit: a lone decimal point is not a number. */
export const hasFigure = (value: unknown) => /\d/.test(String(value ?? ''))

export const isInteger = (value: unknown) => /^\d+$/.test(String(value))

/** A plain number with at most so many decimals: no sign, blanks or thousands marks. */
export const isNum = (value: unknown, decimals = 2) => new RegExp(`^\\d+(\\.\\d{1,${decimals}})?$`).test(String(value))

export function noZero(value: string, complain: (message: string) => unknown) {
  if (isNull(value) || Number(value) !== 0) return value
  complain('请输入大于0数值')
  return ''
}
