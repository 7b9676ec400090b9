/** Quantities that are typed line by line: never more than is left of a line, and added up exactly. */
import Big from 'big.js'
import { hasFigure, setPointNumberSix } from '@/checks'
import { exact } from '@/format'
import { say } from '@/phone/messages'
import { text } from '@/ui/form/fields'
import { refused } from '@/ui/page/acting'
import { read, type Check, type Field, type Row, type Value } from '@/ui/screen'

export interface Limit {
  /** Where the line keeps what was typed. */
  key: string
  /** How much there is to take from. */
  left: Value
  /** The message when the input loses focus with more than `left`; the input is then cleared. */
  refusal: string
  /** The message, after the goods' name, when a line is saved with too much; also for an empty line if `missing` is not set. */
  excess: string
  missing?: string
  /** All lines are sent, also those with nothing left: their boxes start with 0. */
  sendsAll?: boolean
}

function leftOf(line: Row, { left, sendsAll }: Limit) {
  const rest = exact(read(line, left))
  // More may have gone out than was ordered. Nothing is left then, and 0 must still pass.
  return sendsAll && rest.lt(0) ? Big(0) : rest
}
const exceeds = (line: Row, limit: Limit) => exact(line[limit.key]).gt(leftOf(line, limit))
/** What the box holds while nothing is typed. */
const blankOf = (line: Row, limit: Limit) => (limit.sendsAll && leftOf(line, limit).eq(0) ? '0' : '')

/** The box for a line's quantity. */
export const limited = (label: string, limit: Limit, options?: Partial<Pick<Field, 'hint' | 'then' | 'clean'>>) =>
  text(label, limit.key, {
    must: true,
    keys: 'decimal',
    clean: setPointNumberSix,
    ...options,
    leave: line => {
      if (!exceeds(line, limit)) return
      line[limit.key] = blankOf(line, limit)
      options?.then?.(line, '')
      say(limit.refusal)
      refused()
    },
  })

/** The check on save, since the input may not have lost focus: `inEach('detail', [within(limit)])`. A typed 0 is valid. */
export const within =
  (limit: Limit): Check =>
  line => {
    const { key, excess, missing } = limit
    const isMissing = !hasFigure(line[key])
    if (!isMissing && !exceeds(line, limit)) return
    const name = line.PARTSNAME_NAME ? `【${line.PARTSNAME_NAME}】` : ''
    return { message: (isMissing && missing) || name + excess, row: line, key }
  }

/** A line of which nothing is left may go along, but not alone. */
export const notEmpty =
  (key: string, limit: Limit): Check =>
  form =>
    (form[key] as Row[]).every(line => exact(line[limit.key]).eq(0)) ? '各明细数量均为0，无法操作' : undefined

/** Lines may come with a quantity of 0, which nobody has typed: the box starts empty, so that it can't be saved unseen. */
export const untyped = (line: Row, limit: Limit): Row => {
  const { key } = limit
  return { ...line, [key]: blankOf(line, limit) || (exact(line[key]).eq(0) ? '' : line[key]) }
}

/** The sum of a column as a plain decimal string; empty if the column has no values. */
export function total(lines: Row[], column: Value) {
  const given = lines.map(line => read(line, column)).filter(hasFigure)
  return given.length ? given.reduce<Big>((sum, value) => sum.plus(exact(value)), Big(0)).toFixed() : ''
}
