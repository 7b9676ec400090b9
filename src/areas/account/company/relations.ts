/** A company's business relations: comma-separated codes, three of which have a checkbox in the forms. */
import type { Choice } from '@/ui'

/** Only financing is the company's own choice. */
export const relations: Choice[] = [
  { name: '供应商', code: 'GYS', fixed: true },
  { name: '客户', code: 'KH', fixed: true },
  { name: '融资方', code: 'RZF' },
]
const boxes = relations.map(({ code }) => String(code))
const split = (codes: unknown) =>
  String(codes ?? '')
    .split(',')
    .filter(Boolean)

export const hasRelation = (codes: unknown) => split(codes).some(code => boxes.includes(code))

/** Checkbox codes in their order, then all others. "HZ" follows financing, unless the stored profile has it without financing. */
export function ordered(codes: unknown, filed?: unknown) {
  const held = split(codes)
  const ownsHZ = split(filed).includes('HZ') && !split(filed).includes('RZF')
  return [...boxes.filter(code => held.includes(code)), ...held.filter(code => !boxes.includes(code) && (ownsHZ || code !== 'HZ'))].join(
    ',',
  )
}

/** The server requires "HZ" whenever financing ("RZF") is chosen. */
export function withFinancing(codes: unknown) {
  const held = split(codes)
  return [...held, ...(held.includes('RZF') && !held.includes('HZ') ? ['HZ'] : [])].join(',')
}
