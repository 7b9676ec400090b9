/** What the platform has carried so far. */
import Big from 'big.js'
import { exact, number } from '@/format'
import type { Row } from '@/ui/screen'

/** Rounded down to whole hundreds of the unit. */
function roughly(total: unknown, unit = 1) {
  const hundreds = exact(total).div(unit * 100)
  return number(hundreds.round(0, Big.roundDown).times(100), 0) + '+'
}

export const figuresOf = (totals: Row = {}) => [
  { label: '运输货物', unit: '/万吨', figure: roughly(totals.totalGoodsQuantity, 10_000) },
  { label: '运输标箱', unit: '/TEU', figure: roughly(totals.totalBoxQuantity) },
  { label: '服务船舶', unit: '/条', figure: number(totals.totalShip, 0) },
  { label: '服务车辆', unit: '/辆', figure: number(totals.totalVehicle, 0) },
]
