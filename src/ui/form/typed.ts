/**
 * The rules for texts that users type: a field's `max` and `fault`. They never hold what came from elsewhere, such as the server or a
 * choice: it may be longer than the limit, can be corrected, but not grow.
 */
import { toRaw } from 'vue'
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

/**
 * The typed texts that break a rule, each with its field's key, and how many boxes hold it. A draft that is opened anew is held too, but
 * not what the server sends once the text has been corrected.
 */
const mistyped = new Map<string, number>()
const nameOf = (key: string, text: unknown) => `${key}\n${text}`
function count(key: string, text: unknown, more: 1 | -1) {
  const now = (mistyped.get(nameOf(key, text)) ?? 0) + more
  if (now > 0) mistyped.set(nameOf(key, text), now)
  else mistyped.delete(nameOf(key, text))
}

interface Origin {
  /** What the box held before its first keystroke, and what it holds now. */
  came: unknown
  now: unknown
  /** How long the text may stay. It ends once the text fits the limit. */
  room: number
  isWrong: boolean
}
const origins = new WeakMap<Row, Record<string, Origin>>()
const originOf = ({ value }: Field, row: Row) => origins.get(toRaw(row))?.[value]

/** Notes that the user has changed a field's text from `before` to what it is now. */
export function noteTyped(field: Field, row: Row, before: unknown) {
  const text = row[field.value]
  if (text === before) return
  const { value, max = Infinity, fault } = field
  const known = originOf(field, row)
  const { came, room } = known && known.now === before ? known : { came: before, room: sizeOf(field, before) }
  const size = sizeOf(field, text)
  const isBack = String(text ?? '') === String(came ?? '')
  const isWrong = !isBack && (size > Math.max(max, room) || !!(text && fault?.(String(text))))
  origins.set(toRaw(row), { ...origins.get(toRaw(row)), [value]: { came, now: text, room: size > max ? room : 0, isWrong } })
  // The box of a draft has no marks of its own yet.
  if (!known || known.isWrong) count(value, known ? known.now : before, -1)
  if (isWrong) count(value, text, 1)
}

/** A copied row holds what was typed into the other one. */
export function copyTyped(from: Row, to: Row) {
  const marks = Object.entries(origins.get(toRaw(from)) ?? {}).filter(([key, { now }]) => to[key] === now)
  origins.set(to, Object.fromEntries(marks))
  for (const [key, { now, isWrong }] of marks) if (isWrong) count(key, now, 1)
}

function isMistyped(field: Field, row: Row) {
  const text = row[field.value]
  const own = originOf(field, row)
  const isWrong = (own?.isWrong && own.now === text) || mistyped.has(nameOf(field.value, text))
  if (!takesText(field) || field.disabled?.(row) || !isWrong) return false
  return String(text ?? '') !== String(own?.came ?? '')
}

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
