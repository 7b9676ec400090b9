/** A company's business relations: codes joined by commas, of which three have a box in the forms. */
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

/** After a tick: the boxes in their order, then what the company is besides. "HZ" comes and goes with financing, unless the company's file has it without. */
export function ordered(codes: unknown, filed?: unknown) {
  const held = split(codes)
  const ownsHZ = split(filed).includes('HZ') && !split(filed).includes('RZF')
  return [...boxes.filter(code => held.includes(code)), ...held.filter(code => !boxes.includes(code) && (ownsHZ || code !== 'HZ'))].join(
    ',',
  )
}

/** As the server wants it: whoever seeks financing also has "HZ". */
export function withFinancing(codes: unknown) {
  const held = split(codes)
  return [...held, ...(held.includes('RZF') && !held.includes('HZ') ? ['HZ'] : [])].join(',')
}
