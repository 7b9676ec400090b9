/** What the bills about a project's money have in common. */
import { money } from '@/format'
import type { Format, Line } from '@/ui'

export const projectCode: Line = { label: '项目编号', value: 'PROJECT_CODE' }
export const projectName: Line = { label: '项目名称', value: 'PROJECT_NAME' }
export const borrower: Line = { label: '融资方', value: 'FINANCE_COMPANY_NAME' }
export const funder: Line = { label: '资金方', value: 'FUNDER_COMPANY_NAME' }
export const guarantor: Line = { label: '担保方', value: 'GUARANTOR_COMPANY_NAME', when: row => row.GUARANTOR_COMPANY_NAME }
export const warehouse: Line = { label: '仓库', value: 'WAREHOUSE_NAME' }
export const receiptCode: Line = { label: '仓单编号', value: 'STOCK_RECEIPT_CODE' }
export const receiptName: Line = { label: '仓单名称', value: 'STOCK_RECEIPT_NAME' }
export const remark: Line = { label: '备注', value: 'REMARK' }

/** An amount in yuan. One that is missing is not shown as 0, unless `as` says so. */
export const amountLine = (label: string, value: Line['value'], as: Format = amount => money(amount) + '元'): Line => ({ label, value, as })
export const big = (line: Line): Line => ({ ...line, big: true })

/** Hides lines that the form's project fills until a project is chosen. */
export const onceChosen = (lines: Line[]): Line[] => lines.map(line => ({ when: row => row.PROJECT_CODE, ...line }))

/** Digits with at most two decimals. The server takes a bare point at the end too. */
export const AMOUNT = /^\d+(\.\d{0,2})?$/
