/**
 * How a line of a card or a detail writes its value: `as: yuan`, `as: unit('PARTSNAME_WEIGHTUNIT')`.
 * A missing value gives '', for which the line shows its `empty` text; only `yuan` shows it as 0.
 */
import { isNull } from '@/checks'
import { amountFormat, exact, formatNumber, number, toThousand } from './numbers'
import type { Row } from './row'

type Format = (value: any, row: Row) => string

/** "1,234.50元" */
export const yuan = (value: unknown) => number(value) + '元'

/** A fixed number of decimals: `decimals(3)` writes "12.500". */
export const decimals = (places: number) => (value: unknown) => formatNumber(value, places)
export const money = decimals(2)
export const count = decimals(0)

/** Up to six decimals, without zeros at the end: "1,000.5". */
export const weight = (value: unknown) => (isNull(value) ? '' : toThousand(value, 6, true))

/** Two decimals, or six where two don't suffice. */
export const quantity = (value: unknown) => (isNull(value) ? '' : amountFormat(value))

/** Appends the unit found in the given field of the record. */
export const unit =
  (field: string, as: Format = quantity): Format =>
  (value, row) =>
    isNull(value) ? '' : as(value, row) + (row[field] ?? '')

/** Appends a fixed suffix: `followed('天')`, `followed('%', money)`. */
export const followed =
  (word: string, as: Format = String): Format =>
  (value, row) =>
    isNull(value) ? '' : as(value, row) + word

/** Like `yuan`, but a missing amount gives '' instead of 0. */
export const yuanIfGiven = followed('元', money)
/** Without thousands marks, and with the decimals that it came with. */
export const yuanAsSent = followed('元')

/** A card heading with a label: "单据号：SG2605070001". */
export const headed = (label: string, field: string) => (row: Row) => `${label}：${row[field] ?? ''}`

/** Concatenates fields of the record, such as the parts of an address; missing ones are skipped. */
export const joined =
  (...fields: string[]) =>
  (row: Row) =>
    fields.map(field => row[field]).join('')

/** A rate: 0.13 is "13%". For a value that is already a percentage, use `followed('%')`. */
export const percent = (rate: unknown) => (isNull(rate) ? '' : exact(rate).times(100).toFixed() + '%')

/** A flag: 1 or "1" is "是". */
export const yesNo = (flag: unknown) => (String(flag) === '1' ? '是' : '否')
