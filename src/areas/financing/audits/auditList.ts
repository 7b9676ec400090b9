/** The search and filters of the regulator's and the keeper's lists of applications and assessments. */
import { askedState, useFinanceList } from '@/shared/finance'
import { dates, partOf, pick, text, type Choices, type ListRules } from '@/ui'
import { byProjectName } from '../lines'

interface Rules extends Pick<ListRules, 'ask' | 'search'> {
  states: Choices
  /** The field that holds the day of the application. */
  applied: string
}

export const useAuditList = ({ ask, search = byProjectName, states, applied }: Rules) =>
  useFinanceList({
    ask,
    query: partOf('PROJECT_CODE', 'PROJECT_NAME', 'FINANCE_COMPANY_NAME'),
    search,
    filters: [
      text('项目编号', 'PROJECT_CODE'),
      text('项目名称', 'PROJECT_NAME'),
      text('融资客户', 'FINANCE_COMPANY_NAME'),
      pick('状态', ['STATUS_STR', 'STATUS'], states),
      dates('申请时间', applied),
    ],
    preset: askedState(),
    reloadOnShow: true,
  })
