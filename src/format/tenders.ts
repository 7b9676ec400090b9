/** Labels for the steps of a tender; they depend on the procurement method. */
import type { Row } from './row'

const openings = ['', '开标时间', '开标时间', '采购开始时间', '谈判开始时间', '磋商开始时间', '询比价开始时间', '竞价开始时间']
export const kbsjTitle = (method: number | string) => openings[Number(method)] ?? ''

const title = (row: Row, flag: unknown, other: string) => {
  if (![1, 2].includes(Number(row.bidMethodCode))) return other
  return String(flag) === '1' ? '资格预审' : '招标'
}
export const prefixTitle = (row: Row, flag: unknown) => title(row, flag, '采购')
export const showTitle = (row: Row, flag: unknown) => title(row, flag, row.bidMethodName ?? '')
