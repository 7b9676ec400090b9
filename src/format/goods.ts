/** Formats the names, storage locations and quantities of goods. */
import { isNull } from '@/checks'
import { exact, toThousand } from './numbers'
import { listOf, type Row } from './row'

const present = (row: Row | undefined, fields: string[]) => fields.map(field => row?.[field]).filter(value => !isNull(value))

/** The full name on orders; a missing part still leaves its separating space. */
export const goodsName = (row: Row) =>
  [row.PARTSNAME_NAME, row.PRODUCTAREA_NAME, row.GOODS_SPEC, row.GOODS_MATERIAL].map(part => part ?? '').join(' ')

/** The name on warehouse receipts and in financing. */
export const goodsInfo = (row: Row, separator = ' ') =>
  present(row, ['PARTSNAME_NAME', 'GOODS_MATERIAL', 'GOODS_SPEC', 'PRODUCTAREA_NAME']).join(separator)

/** The storage area and the place in it. */
export const wareAreaPlace = (row: Row, area = 'WAREAREA_NAME', place = 'WAREPLACE_NAME', separator = ' - ') =>
  present(row, [area, place]).join(separator) || ' - '

export interface Measure {
  /** The field that holds the quantity, and the one that holds its unit. */
  filed: string
  unit: string
  digs?: number
  /** Leaves out zeros at the end. */
  trim?: boolean
  /** Shows a quantity of 0 too. */
  zero?: boolean
}

/** "35.500吨/12.00件" */
export const measure = (row: Row | undefined, measures: Measure | Measure[], separator = '/') =>
  [measures]
    .flat()
    .filter(({ filed, zero }) => (zero ? !isNull(row?.[filed]) : !exact(row?.[filed]).eq(0)))
    .map(({ filed, unit, digs = 2, trim }) => toThousand(row![filed], digs, trim) + (row![unit] ?? ''))
    .join(separator)

/** Count and weight of a receipt or of stock: "1,200件/ 35.5吨". Without `digs` the weight has up to six decimals. */
export const countWeight = (row: Row | undefined, count = 'GOODS_COUNT', weight = 'GOODS_WEIGHT', digs?: number) =>
  measure(
    row,
    [
      { filed: count, unit: 'PARTSNAME_NUMUNIT', digs: 0, zero: true },
      { filed: weight, unit: 'PARTSNAME_WEIGHTUNIT', digs: digs ?? 6, trim: digs === undefined, zero: true },
    ],
    '/ ',
  )

export function formatGoodsSumAndWeightDiv(row: Row | undefined, count: string, weight: string) {
  if (!row) return ''
  const measures = [
    { filed: weight, unit: 'PARTSNAME_WEIGHTUNIT', digs: 3, zero: true },
    { filed: count, unit: 'PARTSNAME_NUMUNIT', digs: 0, zero: true },
  ]
  return measure(row, measures, ' / ') || '暂无'
}

/** The extra attributes of goods, which arrive as a JSON string or, on some rows, as an array. */
export function attributes(value: unknown): Row[] {
  try {
    const list = typeof value === 'string' ? JSON.parse(value) : value
    return listOf(list).filter(Boolean)
  } catch {
    return []
  }
}

/** "灰分:12%, 粒度:50mm" */
export const goodsAttributes = (value: unknown) =>
  attributes(value)
    .map(({ ATTR_NAME, VALUE, ATTR_UNIT }) => `${ATTR_NAME ?? ''}:${VALUE ?? ''}${ATTR_UNIT ?? ''}`)
    .join(', ')
