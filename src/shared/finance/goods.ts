/** How finance bills show their goods. */
import { measure, unit, wareAreaPlace, weight, yuanIfGiven } from '@/format'
import type { Line, Row } from '@/ui'

/**
 * `unit` takes the key of the field that holds the row's own unit, and the formatter for the
 * number: counts stay as they come, weights go through `weight`.
 */
export const goodsLines: Line[] = [
  { label: '库区位', value: row => wareAreaPlace(row) },
  { label: '数量', value: 'GOODS_COUNT', as: unit('PARTSNAME_NUMUNIT', String) },
  { label: '重量', value: 'GOODS_WEIGHT', as: unit('PARTSNAME_WEIGHTUNIT', weight) },
  { label: '单价', value: 'GOODS_PRICE', as: yuanIfGiven },
  { label: '总价', value: 'GOODS_AMOUNT', as: yuanIfGiven },
]

/**
 * The same field is value and condition, so goods without quality information get no line.
 */
export const qualityLine: Line = { label: '质检信息', value: 'QUALITY_STR', when: row => row.QUALITY_STR }

/** "35.500吨/12.00件"; what is 0 is left out. */
export const goodsMeasure = (row: Row, countKey = 'GOODS_NUM', weightKey = 'GOODS_WEIGHT') =>
  measure(row, [
    { filed: weightKey, unit: 'PARTSNAME_WEIGHTUNIT', digs: 3 },
    { filed: countKey, unit: 'PARTSNAME_NUMUNIT' },
  ])
