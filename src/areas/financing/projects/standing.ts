/** How a project stands. */
import { is } from '@/checks'
import { dateRange, exact } from '@/format'
import type { Line, Row } from '@/ui'

export const STAGES = ['融资申请', '融资审核', '项目立项', '融资放款', '融资还款']

/** The index into `STAGES`; at least 2, since a project exists only from the third stage on. */
export function stageOf({ LOANED_AMOUNT, REPAID_AMOUNT }: Row) {
  if (exact(REPAID_AMOUNT).gt(0)) return 4
  return exact(LOANED_AMOUNT).gt(0) ? 3 : 2
}

/** A running project's problems (overdue, price drop) as text; '' if it has none. */
export function abnormality({ STATUS, OVERDUE_FLAG, PRICE_CHANGE_FLAG }: Row) {
  if (!is(STATUS, 10)) return ''
  return [is(OVERDUE_FLAG, 1) && '逾期', is(PRICE_CHANGE_FLAG, 2) && '价格下跌'].filter(Boolean).join('并')
}

export const periodLine: Line = {
  label: '质押期限',
  value: row => dateRange(row, 'FINANCE_PERIOD_START', 'FINANCE_PERIOD_END', ' 至 '),
  when: row => row.FINANCE_PERIOD_START && row.FINANCE_PERIOD_END,
}
