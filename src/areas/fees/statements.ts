/** The statements that a payment or an invoice application gathers: how they are shown, chosen and held. */
import { day, listOf, yuanIfGiven } from '@/format'
import type { Answer } from '@/protocol/request'
import { chooseRows, useRows, type Line, type Of, type Row } from '@/ui'
import { invoiceApply, payment } from './api'

const about: Line[] = [
  { label: '结算金额', value: 'SETTLE_AMOUNT', as: yuanIfGiven, big: true },
  { label: '项目编号', value: 'PROJECT_CODE' },
  { label: '项目名称', value: 'PROJECT_NAME' },
  { label: '结算单编号', value: 'STATEMENT_CODE' },
  { label: '结算单类型', value: 'STATEMENT_TYPE_NAME' },
]
const cost: Line = { label: '费用名称', value: 'COST_NAME' }
const settledOn: Line = { label: '结算时间', value: 'SETTLE_DATE', as: day }

export const paidLines = [...about, cost]
export const invoicedLines = [...about, settledOn, { label: '备注', value: 'REMARK' }]

/** In a picker the number heads the card. */
const card = (...extra: Line[]) => ({
  head: 'STATEMENT_CODE',
  lines: [...about.filter(({ value }) => value !== 'STATEMENT_CODE'), ...extra],
  nothing: '请选择结算单',
})
const differ = (rows: Row[], key: string) => new Set(rows.map(row => String(row[key]))).size > 1

/** Picks statements that all have the same payee: the given one, if any. */
export const chooseToPay = (PAYEE_COMPANY_CODE?: string) =>
  chooseRows({
    title: '待付款结算单',
    from: { ask: payment.getStatementList, query: { PAYEE_COMPANY_CODE }, search: ['KEYWORD', '项目编号/项目名称'], paging: 'record' },
    ...card({ label: '收款方', value: 'PAYEE_COMPANY_NAME' }, cost),
    check: rows => differ(PAYEE_COMPANY_CODE ? [...rows, { PAYEE_COMPANY_CODE }] : rows, 'PAYEE_COMPANY_CODE') && '收款方不一致',
    confirm: '保存',
    cancel: '关闭',
  })

/** Picks statements of one funder. The list isn't paged; the chosen rows are sent back with `checked: true`. */
export async function chooseToInvoice(query: Row = {}) {
  const chosen = await chooseRows({
    title: '选择结算单',
    from: { ask: (_, ...callbacks) => invoiceApply.getStatementList(query, ...callbacks), once: true },
    ...card(settledOn),
    check: rows => differ(rows, 'FUNDER_COMPANY_CODE') && '请选择同一资金方的结算单',
  })
  return chosen?.map((row): Row => ({ ...row, checked: true }))
}

export const codesOf = (statements: Row[]) => statements.map(row => row.STATEMENT_CODE).join(',')

/** A record's `take`: returns the bill in `data[name]`, with its `statements`. */
export const withStatements =
  (name: string) =>
  ({ data }: Answer) =>
    data?.[name] && { ...data[name], statements: listOf(data.detail) }

/** A form's `statements`, without duplicates. `then` runs after every removal and every choice, even one that adds nothing. */
export function useStatementRows(form: Row, choose: () => Promise<Row[] | undefined>, then?: Of) {
  const isNew = ({ STATEMENT_CODE }: Row) => !form.statements.some((held: Row) => held.STATEMENT_CODE === STATEMENT_CODE)
  async function make() {
    const chosen = await choose()
    if (chosen) then?.(form)
    return chosen?.filter(isNew)
  }
  return useRows(form, 'statements', { add: { text: '选择结算单', make }, remove: { question: '确认删除该结算单？' }, then })
}
