import type { Line } from '@/ui/screen'

/** Goods in a warehouse: what they are and where they lie. */
export const storedGoods: Line[] = [
  { label: '品名大类', value: 'PNTREE_NAME' },
  { label: '材质', value: 'GOODS_MATERIAL' },
  { label: '规格', value: 'GOODS_SPEC' },
  { label: '质检信息', value: 'QUALITY_STR' },
  { label: '库区', value: 'WAREAREA_NAME' },
  { label: '库位', value: 'WAREPLACE_NAME' },
]
