/** Money has two decimals, quantities have up to six. */
import type { Row } from './records'

export const cents = (amount: number) => Math.round(amount * 100) / 100
export const sixPlaces = (quantity: number) => Math.round(quantity * 1e6) / 1e6

/** The sum of one field; where it is empty, it counts as 0. */
export const total = (rows: readonly Row[], field: string) => sixPlaces(rows.reduce((sum, row) => sum + (Number(row[field]) || 0), 0))
export const totalMoney = (rows: readonly Row[], field: string) => cents(total(rows, field))
