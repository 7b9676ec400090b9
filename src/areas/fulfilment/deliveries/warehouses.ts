/** Validates the quantities that a buyer takes from several warehouses against the stock, the order and the amount paid. */
import { is } from '@/checks'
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

/**
 * The warehouses with what was taken from them before, if the server doesn't say it itself. A warehouse may have several rows: each
 * earlier quantity goes into one of them, if possible into one that holds as much.
 */
export function takenBefore(warehouses: Row[], parts: Row[]): Row[] {
  if (warehouses.some(isTaken)) return warehouses
  const rows = warehouses.map(row => ({ ...row }))
  for (const { WAREHOUSE_CODE, APPLY_WEIGHT } of parts) {
    const free = rows.filter(row => is(row.WAREHOUSE_CODE, WAREHOUSE_CODE) && !isTaken(row))
    const row = free.find(({ KTSL }) => exact(KTSL).gte(exact(APPLY_WEIGHT))) ?? free[0]
    if (row) row.YTSL = APPLY_WEIGHT
  }
  return rows
}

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
