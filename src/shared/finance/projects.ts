/** The choice of one financing project, for a loan, a risk report or a repurchase plan. */
import { followed, moment, money, yuanIfGiven } from '@/format'
import { chooseRows, type Line, type Operation, type Row } from '@/ui'

const lines: Line[] = [
  { label: '融资金额', value: 'FINANCE_AMOUNT', as: yuanIfGiven, big: true },
  { label: '已放款金额', value: 'LOANED_AMOUNT', as: yuanIfGiven, big: true },
  { label: '项目编号', value: 'PROJECT_CODE' },
  { label: '资金机构', value: 'FUNDER_COMPANY_NAME' },
  { label: '融资比例', value: 'FINANCE_RATIO', as: followed('%', money) },
  { label: '立项时间', value: 'APPROVAL_DATE', as: moment, empty: '' },
]

/** Returns the row with `checked: true`: forms that send the whole project send that flag too. */
export async function chooseProject(ask: Operation): Promise<Row | undefined> {
  const chosen = await chooseRows({
    title: '选择融资项目',
    from: { ask, search: ['keyword', '项目名称/项目编号'], paging: 'numberRecord' },
    one: true,
    head: 'PROJECT_NAME',
    lines,
    nothing: '请选择融资项目',
  })
  return chosen && { ...chosen[0], checked: true }
}
