/**
 * The rules for texts that users type: a field's `max` and `fault`. They never hold what came from elsewhere, such as the server or a
 * choice: it may be longer than the limit, can be corrected, but not grow.
 */
import { byKeys } from '@/checks'
import type { Field, Problem, Row } from '../screen'

export const takesText = ({ kind }: Field) => ['text', 'textarea', 'numbers'].includes(kind)

export function cleanOf({ kind, keys = 'text', clean }: Field) {
  const own = clean?.fault ? undefined : byKeys[kind === 'numbers' ? 'decimal' : keys]
  return own ?? clean
}

const sizeOf = (field: Field, text: unknown) => {
  const words = String(text ?? '')
  return cleanOf(field)?.size?.(words) ?? words.length
}

/** The typed texts that break a rule, each with its field's key. A copy of their row, or a draft that is opened anew, is held too. */
const mistyped = new Set<string>()
const nameOf = ({ value }: Field, text: unknown) => `${value}\n${text}`

/** Notes for one box what is typed into it: how long the text was that came before, and what breaks a rule. */
export function useTyped() {
  let last = { text: undefined as unknown, room: 0 }
  return (field: Field, before: unknown, text: unknown) => {
    if (text === before) return
    const { max = Infinity, fault } = field
    const size = sizeOf(field, text)
    const room = last.text === before ? last.room : sizeOf(field, before)
    last = { text, room: size > max ? room : 0 }
    if (size > Math.max(max, room) || (text && fault?.(String(text)))) mistyped.add(nameOf(field, text))
  }
}

const isMistyped = (field: Field, row: Row) => takesText(field) && mistyped.has(nameOf(field, row[field.value]))

export function overlong(field: Field, row: Row): Problem | undefined {
  const { label, value, max } = field
  if (!max || !isMistyped(field, row) || sizeOf(field, row[value]) <= max) return
  return { message: `${label}不能超过${max}${cleanOf(field)?.size ? '位整数' : '个字符'}`, row, key: value }
}
export function faulty(field: Field, row: Row): Problem | undefined {
  const message = isMistyped(field, row) && row[field.value] && field.fault?.(String(row[field.value]))
  return message ? { message, row, key: field.value } : undefined
}
/** Why the field's text isn't sent. */
export const heldBack = (field: Field, row: Row) => overlong(field, row) ?? faulty(field, row)
