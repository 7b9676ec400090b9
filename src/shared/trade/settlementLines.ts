/** What a settlement's line of goods says below its numbers: how much, at what price, with and without tax. */
import { percent, yuanIfGiven } from '@/format'
import type { Line } from '@/ui/screen'
import { weighed } from './weighed'

interface Variation {
  /** Invoices call it "数量". */
  quantity?: string
  /** The text shown for a missing tax rate or a rate of 0. */
  noRate?: string
  /** Quantity and amount stand above the other lines: for a card of its own. */
  big?: boolean
}

export const settlementLines = ({ quantity = '结算量', noRate = '0%', big }: Variation = {}): Line[] => [
  { label: quantity, value: 'GOODS_WEIGHT', as: weighed, big },
  { label: '结算单价', value: 'GOODS_INPRICE', as: yuanIfGiven },
  { label: '结算金额', value: 'GOODS_INMONEY', as: yuanIfGiven, big },
  { label: '无税单价', value: 'GOODS_EXPRICE', as: yuanIfGiven },
  { label: '无税金额', value: 'GOODS_EXMONEY', as: yuanIfGiven },
  { label: '税率', value: 'GOODS_TAXRATE', as: rate => (Number(rate) ? percent(rate) : noRate) },
  { label: '税额', value: 'GOODS_TAXMONEY', as: yuanIfGiven },
]
