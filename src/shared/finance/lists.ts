/** The defaults of finance lists. */
import { isNull } from '@/checks'
import { query } from '@/navigation'
import { useList, type Row } from '@/ui'

type Rules = Parameters<typeof useList>[0] & {
  /** The filters' initial values. Unlike a `preset`, they aren't reapplied when the list is shown again. */
  start?: Row
}

/** The search box of most lists. */
export const byProject: [key: string, hint: string] = ['KEYWORD', '项目编号/项目名称']

/** `useList` with `paging: 'record'`; "筛选" also turns blue when the search box is used. */
export function useFinanceList({ start, ...rules }: Rules) {
  const list = useList({ paging: 'record', highlightOn: 'all', ...rules, wait: true })
  Object.assign(list.filter, start, rules.preset)
  if (!rules.wait) list.refresh()
  return list
}

/** The state that a to-do tile passed in the query, as values for the list's filter. The server expects the code as a string. */
export function askedState([words, code] = ['STATUS_STR', 'STATUS']) {
  const { STATUS, STATUS_STR = '' } = query()
  return isNull(STATUS) ? undefined : { [code]: String(STATUS), [words]: STATUS_STR }
}
