/** What the four lists of freight statements share. */
import { amountFormat } from '@/format'
import { user } from '@/session'
import { dates, text, useList, type Line, type ListRules, type Row } from '@/ui'

/**
 * The caller's `query` is taken out of `rules` and merged over the defaults, so asking for one
 * more field does not lose MEMBER_CODE; a key of the same name replaces its default. The other
 * rules are spread last, so a caller's `search` replaces the one for the bill number. The member
 * code is read when a list is set up, not when the module loads.
 */
export const useStatementList = ({ query, ...rules }: ListRules & { query?: Row }) =>
  useList({
    query: { MEMBER_CODE: user().memberCode, mainTableId: 0, ...query },
    search: ['SETTLEMENT_BILLCODE', '请输入账单号'],
    ...rules,
  })

export const byStatement = text('账单号', 'SETTLEMENT_BILLCODE')
export const byOrganisation = text('所属机构', 'ORG_NAME')
export const byLine = [text('流水号', 'SEQUENCE_NO'), text('业务单据号', 'BUSINESS_BILLCODE')]
/**
 * Two separate filters, one for each end. A list whose period has other field names passes them
 * in.
 */
export const byPeriod = (start = 'BILL_START_DATE', end = 'BILL_END_DATE') => [
  dates('账单开始日期', start, { hint: '日期' }),
  dates('账单结束日期', end, { hint: '日期' }),
]

export const yuanInFull = (value: unknown) => amountFormat(value) + '元'

export const period: Line[] = [
  { label: '账单开始日期', value: 'BILL_START_DATE' },
  { label: '账单结束日期', value: 'BILL_END_DATE' },
]
export const organisation: Line = { label: '所属机构', value: 'ORG_NAME' }

// A line of a statement
export const settled: Line[] = [
  { label: '结算金额', value: 'SETTLEMENT_AMOUNT', as: yuanInFull, big: true },
  { label: '结算量', value: 'SETTLEMENT_QUANTITY', as: amountFormat, big: true },
]
export const businessBill: Line = { label: '业务单据号', value: 'BUSINESS_BILLCODE' }
export const unitAndContract: Line[] = [
  { label: '结算量单位', value: 'SETTLEMENT_UNIT' },
  { label: '合同号', value: 'CONTRACT_NO' },
  { label: '批次号', value: 'BATCH_NO' },
]
