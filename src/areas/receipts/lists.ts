/** What the lists of receipts share: their filters and their buttons. */
import { is } from '@/checks'
import { open, type PagePath } from '@/navigation'
import { comps, type Choices } from '@/protocol/lists'
import { inState, openReceiptFile, showAuditResult, versionOf } from '@/shared/finance'
import { afterSuccess, dates, pick, text, type Action, type Field, type Of, type Row } from '@/ui'
import { assetCancel } from './api'

export const search: [string, string] = ['KEYWORD', '仓单编号/仓单名称']

export const namedBy = (options?: Partial<Field>) => [text('仓单编号', 'CODE', options), text('仓单名称', 'NAME', options)]
export const validities = [dates('仓单开始时间', 'DATE_START'), dates('仓单结束时间', 'DATE_END')]
export const stateFilter = (from: Choices, options?: Partial<Field>, label = '状态') =>
  pick(label, ['STATUS_STR', 'STATUS'], from, { hint: '请选择', ...options })
export const financeFilter = (from: Choices, options?: Partial<Field>) =>
  pick('融资状态', ['FINANCE_STATUS_STR', 'FINANCE_STATUS'], from, { hint: '请选择', ...options })
/** An empty financing-state filter: the server takes it even on lists that don't offer it. */
export const anyFinancing = { FINANCE_STATUS: '', FINANCE_STATUS_STR: '' }

/** The warehouse rows have WAREHOUSE_NAME and WAREHOUSE_CODE; a picker needs them as `name` and `code`. */
export const warehouses: Choices = async (...asked) => {
  const page = await comps.warehouseList(...asked)
  return page && { ...page, result: page.result.map(row => ({ ...row, name: row.WAREHOUSE_NAME, code: row.WAREHOUSE_CODE })) }
}
export const warehouseFilter = (options?: Partial<Field>) =>
  pick('仓库', ['WAREHOUSE_NAME', 'WAREHOUSE_CODE'], warehouses, { hint: '请选择', ...options })

/** The server's permissions on a row come as true or 1, or as their texts. */
export const allows = (flag: unknown) => !!flag && !is(flag, 0, 'false')
/** Never financed, or released again. */
export const isUnpledged = (row: Row) => is(row.FINANCE_STATUS, 0, 50)

/** A success callback that reloads the list after a change. */
export const reloading = (list: { refresh(): unknown }) => afterSuccess(list.refresh, 600)

// A view-only action is never the blue main button, even when it comes first.
export const showDetail = (path: PagePath, key = 'CODE'): Action => ({
  text: '详情',
  main: false,
  run: row => open(path, { [key]: row[key] }),
})
export const showReceipt: Action = { text: '电子仓单', main: false, run: ({ CODE }) => openReceiptFile({ CODE }) }

/** Why the keeper rejected the application, or the cancellation. */
export const showRejection: Action = {
  text: '驳回原因',
  main: false,
  when: inState(10, 320),
  run: row => (is(row.STATUS, 10) ? showAuditResult(row, 'CONFIRM', 'CONFIRM_NAME') : showAuditResult(row, 'CANCEL_AUDIT')),
}

export const keepReceipt = (list: { refresh(): unknown }, when: Of): Action => ({
  text: '取消注销',
  when: row => when(row) && isUnpledged(row),
  question: '是否确认取消注销？',
  run: row => assetCancel.cancel(versionOf(row), reloading(list)),
})
