/** How finance lists usually ask. */
import { isNull } from '@/checks'
import { query } from '@/navigation'
import { useList, type Row } from '@/ui'

type Rules = Parameters<typeof useList>[0] & {
  /** What the filters hold at first. Unlike a `preset`, it doesn't come back when the list is shown again. */
  start?: Row
}

/** The search box of most lists. */
export const byProject: [key: string, hint: string] = ['KEYWORD', '项目编号/项目名称']

/** Pages by the whole page record, and "筛选" turns blue for the search box too. */
export function useFinanceList({ start, ...rules }: Rules) {
  const list = useList({ paging: 'record', highlightOn: 'all', ...rules, wait: true })
  Object.assign(list.filter, start, rules.preset)
  if (!rules.wait) list.refresh()
  return list
}

/** The state at which a to-do tile opened the list, under the keys of the list's filter. The server expects it as text. */
export function askedState([words, code] = ['STATUS_STR', 'STATUS']) {
  const { STATUS, STATUS_STR = '' } = query()
  return isNull(STATUS) ? undefined : { [code]: String(STATUS), [words]: STATUS_STR }
}
