/** What the portal's forms share: their kinds of fields, checks that follow the order of the screen, and their end. */
import { ref } from 'vue'
import dayjs from 'dayjs'
import { checkPhone, hasFigure, isNull, trim } from '@/checks'
import { day } from '@/format'
import { open } from '@/navigation'
import { say } from '@/phone/messages'
import { requireUser } from '@/session'
import { afterSuccess, chooseChips, chooser, date, isField, onCodeZero, text } from '@/ui'
import type { ChipRules, Choice, Choices, Field, Line, Of, Problem, Row } from '@/ui'

export const GOODS_CHOOSER = '/pages/apps/multipleOperations/multipleGoodsList'

/** What a value must be once it is given, and what is said otherwise. */
export interface Test {
  passes: (value: string) => boolean
  message: string
}

interface Demand {
  /** Whether a save asks for it, where its star says otherwise or it has none. */
  demanded?: boolean
  /** Said when it is lacking, in place of the form's usual words. */
  missing?: string
  test?: Test
}
export type Entry = (Line | Field) & Demand
export type Options = Partial<Field> & Demand

const isLacking = (value: unknown) => (Array.isArray(value) ? value.every(isNull) : isNull(value))

function isDemanded(entry: Entry, row: Row) {
  const { must } = entry as Field
  return entry.demanded ?? (typeof must === 'function' ? must(row) : must)
}

/** The first entry in sight that is demanded and lacking, or that fails its test. A 0 is a value. */
export function firstFault(row: Row, entries: Entry[], missing: (entry: Entry) => string): Problem | undefined {
  for (const entry of entries.filter(({ when }) => !when || when(row))) {
    const key = (isField(entry) && entry.code) || (entry.value as string)
    const { test } = entry
    if (isLacking(row[key])) {
      if (isDemanded(entry, row)) return { message: entry.missing ?? missing(entry), row, key }
    } else if (test && !test.passes(String(row[key]))) return { message: test.message, row, key }
  }
}

/** The usual words for an entry that is lacking. */
export const mustBeFilled = ({ label }: Entry) => `${label}不能为空！`

export const typed = (label: string, key: string, options?: Options): Entry & Field => ({ ...text(label, key), clean: trim, ...options })

/** A quantity. A point alone is none. */
export const figureField = (label: string, key: string, options?: Options) =>
  typed(label, key, {
    must: true,
    keys: 'decimal',
    test: { passes: hasFigure, message: options?.missing ?? `${label}不能为空！` },
    ...options,
  })

/** A wrong number is refused as its box is left, and is then no part of the record. */
export const phone = (label: string, key: string, options?: Options) =>
  typed(label, key, {
    keys: 'tel',
    leave: row => (row[key] = checkPhone(row[key], () => say('请输入正确的手机号码')) || undefined),
    ...options,
  })

/** Filled by the form, never by the user. */
export const given = (label: string, key: string, options?: Options): Entry => ({ label, value: key, hint: `请输入${label}`, ...options })

export const fromTomorrow = () => ({ from: day(dayjs().add(1, 'day')) })
export const atMidnight = (chosen: string) => `${chosen} 00:00:00`

/** A day, kept with its first second. */
export const midnight = (label: string, key: string, { then, ...options }: Options = {}): Entry & Field => ({
  ...date(label, key),
  then: (row, chosen) => {
    row[key] = atMidnight(chosen)
    then?.(row, chosen)
  },
  ...options,
})

/** One of many, as chips in a sheet. "重置" empties the field at once; "完成" with nothing marked leaves it as it is. */
export function chips(
  label: string,
  [words, code]: [words: string, code?: string],
  from: Choice[] | Choices,
  { then, rules, ...options }: Options & { rules?: Of<ChipRules> } = {},
): Entry {
  const store = (row: Row, choice: Choice) => Object.assign(row, code && { [code]: choice.code }, { [words]: choice.name })
  async function fill(row: Row) {
    const chosen = [{ name: row[words], code: code && row[code] }]
    const reset = () => store(row, { name: '', code: '' })
    const [marked] = (await chooseChips(label, from, { chosen, reset, ...rules?.(row) })) ?? []
    if (!marked) return
    store(row, marked)
    then?.(row, marked)
  }
  return { ...chooser(label, words, fill), code, ...options }
}

/** The login closes every page, so a visitor is sent there as a form opens, and not once it is filled. */
export const loginFirst = () => void requireUser()

/**
 * What follows a booking: `toPortal`, its success callback, opens the portal's home above the form. The form stays in the stack, so
 * once it is `filed` it must be read-only and offer no button that sends it again.
 */
export function useFiling(words: string, pause: number) {
  const filed = ref(false)
  const openPortal = afterSuccess(() => open('/pages/apps/multipleOperations/multipleIndex'), pause, words)
  const toPortal = onCodeZero(() => {
    filed.value = true
    return openPortal()
  })
  return { filed, toPortal }
}
