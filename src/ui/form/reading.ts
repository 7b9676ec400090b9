/** Turns a field into a read-only line. */
import { h } from 'vue'
import { is } from '@/checks'
import { listOf } from '@/format'
import { codesIn, wordsOf } from './choices'
import { unitOf } from './fields'
import FilesField from './FilesField.vue'
import type { Field, Line, Row } from '../screen'

type Reading = (field: Field, row: Row) => unknown

const isFilled = (value: unknown) => (value ?? '') !== ''
/**
 * The stored name wins. The code is looked up only when the name is empty and the field has a code
 * key, so a row with its own name never triggers a fetch here.
 */
const chosen: Reading = (field, row) =>
  isFilled(row[field.value]) || !field.code ? row[field.value] : wordsOf(field, row, row[field.code])
const range: Reading = ({ value, code }, row) => {
  const ends = [row[value], row[code!]]
  // Zero counts as filled: 0 with an empty end reads "0 至 -", while two empty ends give an empty
  // text.
  return ends.some(isFilled) ? ends.map(end => (isFilled(end) ? end : '-')).join(' 至 ') : ''
}

const readings: Partial<Record<Field['kind'], Reading>> = {
  text: (field, row) => (isFilled(row[field.value]) ? row[field.value] + (unitOf(field, row) ?? '') : ''),
  pick: chosen,
  radio: chosen,
  ticks: (field, row) =>
    codesIn(row[field.value])
      .map(code => wordsOf(field, row, code))
      .join('、'),
  dates: range,
  numbers: range,
  toggle: ({ value }, row) => (is(row[value], 1) ? '是' : '否'),
  files: ({ value }, row) => listOf(row[value]).length || '',
}

/** A field's own `as` overrides the default format of its kind. */
export function asLine(field: Field): Line {
  const { label, value, as, empty, tap, big } = field
  const line: Line = { label, value, as, empty, tap, big }
  const reading = readings[field.kind]
  // The line then keeps its plain key as value; this also holds for kinds without a reading, such
  // as `date`.
  if (as || !reading) return line
  line.value = row => reading(field, row)
  // Without files the reading is '', which `&&` hands on instead of drawing an empty field.
  if (field.kind === 'files') line.as = (count, row) => count && h(FilesField, { field, row, disabled: true })
  return line
}
