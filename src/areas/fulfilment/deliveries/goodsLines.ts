/** The lines that the delivery forms show for an order's goods. */
import { number, yuan } from '@/format'
import type { Format, Line } from '@/ui'
import { weighed } from '@/shared/trade'

/** Quantities in stock. */
export const sixDecimals: Format = weight => number(weight, 6)
export const kindOf: Line[] = [
  { label: '材质', value: 'GOODS_MATERIAL' },
  { label: '规格', value: 'GOODS_SPEC' },
  { label: '产地', value: 'PRODUCTAREA_NAME' },
]
export const prices: Line[] = [
  { label: '单价', value: 'GOODS_INPRICE', as: yuan },
  { label: '金额', value: 'GOODS_INMONEY', as: yuan },
]
/** How much was ordered, and how much of it is left to apply for. */
export const orderedGoods: Line[] = [
  { label: '数量', value: 'GOODS_WEIGHT', as: weighed, big: true },
  { label: '可申请数量', value: 'SURPLUS_WEIGHT', as: weighed, big: true },
  ...kindOf,
  ...prices,
]
