import { listOf } from '@/format'
import type { TabbedList } from '../TabbedLists.vue'
import { costLines } from '../lines'

/** The estimated costs have a tab only where there are any. */
export const costTab = (costs: unknown, total?: string): TabbedList[] =>
  listOf(costs).length ? [{ name: '预估费用', rows: costs, lines: costLines, above: total ? [`合计：${total}`] : [] }] : []
