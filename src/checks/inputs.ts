/** What boxes take while the user types, and what is kept of it. */
import { isNull } from './empty'
import { phoneNumber } from './people'

/**
 * Gives what is stored of a text. With `plain` and `fault` the text in the box is guarded too: it loses what has no meaning, such as
 * blanks and thousands marks, and a change that would leave it faulty is refused whole. It is never shortened.
 */
export interface Clean {
  (text: string): string
  plain?: (text: string) => string
  fault?: (text: string) => string | undefined
  /** How long a text is for a limit, if not as many characters as it has. */
  size?: (text: string) => number
}

export const trim: Clean = text => text.trim()

const guarded = (keep: (text: string) => string, plain: (text: string) => string, fault: Clean['fault']): Clean =>
  Object.assign((text: string) => keep(plain(text)), { plain, fault })

/** A copied or typed number: "￥１,280.50 元" and "1280。50" are 1280.50. */
const plainNumber = (text: string) =>
  String(text ?? '')
    .normalize('NFKC')
    .replace(/。/g, '.')
    .replace(/[\s\p{Cf},¥$+]|(元|\/?吨|%)+$/gu, '')

/** ".5" is 0.5, "007" is 7, and a lone point is no number. */
const tidyNumber = (text: string) =>
  /\d/.test(text)
    ? text
        .replace(/^0+(?=\d)/, '')
        .replace(/^\./, '0.')
        .replace(/\.$/, '')
    : ''

/** A number with at most so many decimals, and so many digits before them. */
export const figure = (decimals = Infinity, digits = Infinity) =>
  Object.assign(bounded(decimals, digits), { size: (text: string) => text.split('.')[0]!.length })
const bounded = (decimals: number, digits: number) =>
  guarded(tidyNumber, plainNumber, text => {
    const [, whole, places = ''] = /^(\d*)(?:\.(\d*))?$/.exec(text) ?? []
    if (whole === undefined) return '请输入数字'
    if (places.length > decimals) return `最多输入${decimals}位小数`
    if (whole.length > digits) return `最多输入${digits}位整数`
  })

/** An amount: two decimals. */
export const setPointNumber = figure(2)
export const setPointNumberThree = figure(3)
/** A quantity. */
export const setPointNumberSix = figure(6, 13)

/** An account, or a count: digits alone, of which none is dropped. */
export const digits = guarded(
  text => text,
  text => plainNumber(text).replace(/-/g, ''),
  text => (/^\d*$/.test(text) ? undefined : '请输入数字'),
)

/** A company's credit code. */
export const setNumberA = guarded(
  text => text,
  text =>
    text
      .normalize('NFKC')
      .replace(/[\s\p{Cf}]/gu, '')
      .toUpperCase(),
  text => (/^[A-Z\d]*$/.test(text) ? undefined : '只能输入字母和数字'),
)

/** What a box takes by the keyboard that it asks for. */
export const byKeys: Record<string, Clean> = { decimal: figure(), numeric: digits, tel: phoneNumber }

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
