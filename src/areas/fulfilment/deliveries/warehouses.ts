/** Validates the quantities that a buyer takes from several warehouses against the stock, the order and the amount paid. */
import { cents, exact } from '@/format'
import type { Problem, Row } from '@/ui'
import { total } from '../quantities'

/** The chooser's result: the total quantity, the amount including earlier pickups, and the warehouses. */
export interface Taken {
  count: string
  money: string
  detailList: Row[]
}

export const isTaken = ({ YTSL }: Row) => exact(YTSL).gt(0)
export const moneyOf = ({ YTSL, DJ }: Row) => exact(YTSL).times(exact(DJ))

export function takenFrom(warehouses: Row[], { ZTHJE }: Row): Taken {
  const detailList = warehouses.filter(isTaken)
  const money = exact(ZTHJE).plus(total(detailList, moneyOf) || 0)
  return { count: total(detailList, 'YTSL'), money: money.toFixed(), detailList }
}

/** The first limit exceeded. ZTHJE: amount taken so far; KTJE: total paid; KYTJE, SURPLUS_WEIGHT: amount, quantity left on the line. */
export function problemOf(warehouses: Row[], { ZTHJE, KTJE, KYTJE, SURPLUS_WEIGHT }: Row): string | Problem | undefined {
  const { count, detailList } = takenFrom(warehouses, { ZTHJE })
  if (!detailList.length) return '请先填写预提数量'
  const short = detailList.find(({ YTSL, KTSL }) => exact(YTSL).gt(exact(KTSL)))
  if (short) return { message: `所在仓库：${short.SZCK ?? '-'}, 预提数量不可以大于可提数量`, row: short, key: 'YTSL' }

  const money = cents(total(detailList, moneyOf))
  const unpaid = money.plus(cents(ZTHJE)).minus(cents(KTJE))
  if (unpaid.gt(0)) return `预提金额不得大于可提金额，目前待付${unpaid.toFixed()}元。`
  if (exact(count).gt(exact(SURPLUS_WEIGHT))) return '预提数量不得大于订单明细可申请数量'
  const unpaidOfLine = money.minus(cents(KYTJE))
  if (unpaidOfLine.gt(0)) return `预提金额不得大于订单明细可提货金额，目前待付${unpaidOfLine.toFixed()}元。`
}
