/** The requests of the agreement lists. */
import { codes } from '@/protocol/lists'
import { useFinanceList } from '@/shared/finance'
import { dates, partOf, pick, text, type Operation, type Row } from '@/ui'
import type { View } from './views'

const MARKS = partOf('CONTRACT_SYSTEM_CODE', 'CONTRACT_CODE', 'CONTRACT_NAME', 'PROJECT_CODE', 'PROJECT_NAME')

export function useAgreementList({ side, kind, list }: View) {
  const managed = side === 'manager'
  // Keys that are sent empty when no filter field sets them.
  const unasked = { PROJECT_CODE: '', PROJECT_NAME: '', ...(managed && { SIGN_STATUS: '', SIGN_STATUS_STR: '' }) }
  let authInfo: Row | undefined
  let filtered = false

  /** The filter keys are sent only once a filter has been used, and from then on even when they are empty. */
  const ask: Operation = ({ pageNo, pageSize, totalPage, KEYWORD, ...filters } = {}, success, failure) => {
    filtered ||= Object.values(filters).some(value => value !== '')
    const record = { pageNo, pageSize, totalPage, KEYWORD, ...(filtered && { ...unasked, ...filters, ...MARKS }) }
    return list(
      record,
      answer => {
        authInfo = answer.data?.authInfo
        return success?.(answer)
      },
      failure,
    )
  }

  return useFinanceList({
    ask,
    take: row => ({ ...row, authInfo }),
    search: ['KEYWORD', managed ? '合同编号/合同名称' : '项目编号/项目名称'],
    filters: [
      text('合同系统编号', 'CONTRACT_SYSTEM_CODE'),
      text('合同编号', 'CONTRACT_CODE'),
      text('合同名称', 'CONTRACT_NAME'),
      ...(kind === 'warehouse' ? [] : [text('项目编号', 'PROJECT_CODE'), text('项目名称', 'PROJECT_NAME')]),
      pick('合同状态', ['STATUS_STR', 'STATUS'], codes.contractStatus),
      dates('签订时间', 'SIGN_DATE'),
      dates('登记时间', 'CREATE_DATE'),
    ],
    reloadOnShow: managed,
  })
}
