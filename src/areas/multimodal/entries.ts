/** Shared by the portal's forms: field builders, validation in screen order, and the step after submitting. */
import { ref } from 'vue'
import dayjs from 'dayjs'
import { hasFigure, is, isNull, phoneFault, trim } from '@/checks'
import { day } from '@/format'
import { open } from '@/navigation'
import { requireUser } from '@/session'
import { afterSuccess, chooseChips, chooser, date, isField, onCodeZero, text } from '@/ui'
import type { ChipRules, Choice, Choices, Field, Line, Of, Problem, Row } from '@/ui'

export const GOODS_CHOOSER = '/pages/apps/multipleOperations/multipleGoodsList'

/** A validation rule for a non-empty value, with its error message. */
export interface Test {
  passes: (value: string) => boolean
  message: string
}

interface Demand {
  /** Whether a value is required on save. Overrides `must`, which draws the star. */
  demanded?: boolean
  /** The error message for a missing value, replacing the form's default. */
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

/** Finds the first visible entry that is required but empty, or that fails its test. 0 is not empty. */
export function firstFault(row: Row, entries: Entry[], missing: (entry: Entry) => string): Problem | undefined {
  for (const entry of entries.filter(({ when }) => !when || when(row))) {
    const key = (isField(entry) && entry.code) || (entry.value as string)
    const { test } = entry
    if (isLacking(row[key])) {
      if (isDemanded(entry, row)) return { message: entry.missing ?? missing(entry), row, key }
    } else if (test && !test.passes(String(row[key]))) return { message: test.message, row, key }
  }
}

/** The default message for a missing value. */
export const mustBeFilled = ({ label }: Entry) => `${label}不能为空！`

export const typed = (label: string, key: string, options?: Options): Entry & Field => ({ ...text(label, key), clean: trim, ...options })

/** A quantity. A lone "." counts as empty. */
export const figureField = (label: string, key: string, options?: Options) =>
  typed(label, key, {
    must: true,
    keys: 'decimal',
    test: { passes: hasFigure, message: options?.missing ?? `${label}不能为空！` },
    ...options,
  })

/** A telephone number. An emptied one is left out of the record. */
export const phone = (label: string, key: string, options?: Options) =>
  typed(label, key, {
    keys: 'tel',
    fault: text => phoneFault(text) && '请输入正确的手机号码',
    leave: row => (row[key] = row[key] || undefined),
    ...options,
  })

/** Filled by the form, never by the user. */
export const given = (label: string, key: string, options?: Options): Entry => ({ label, value: key, hint: `请输入${label}`, ...options })

export const fromTomorrow = () => ({ from: day(dayjs().add(1, 'day')) })
export const atMidnight = (chosen: string) => `${chosen} 00:00:00`

/** A date field, stored with the time 00:00:00. */
export const midnight = (label: string, key: string, { then, ...options }: Options = {}): Entry & Field => ({
  ...date(label, key),
  then: (row, chosen) => {
    row[key] = atMidnight(chosen)
    then?.(row, chosen)
  },
  ...options,
})

/** A single choice, as chips in a sheet. "重置" clears the field at once; "完成" with nothing selected leaves it unchanged. */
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
    const isAnother = code ? !is(marked.code, row[code]) : marked.name !== row[words]
    store(row, marked)
    if (isAnother) then?.(row, marked)
  }
  return { ...chooser(label, words, fill), code, ...options }
}

/** Logging in closes every page, so a guest is redirected to the login when a form opens, not after filling it in. */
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
