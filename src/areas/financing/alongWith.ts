import { shallowRef, watch } from 'vue'
import type { PageRecord } from '@/ui'

/**
 * Asks for what a page shows beside its record: now, and again with "重新加载". What refused the record has most likely refused these
 * parts too, and their "暂无数据" would pass for an answer.
 */
export function alongWith<Parts>(record: PageRecord, ask: () => Parts) {
  const parts = shallowRef(ask())
  watch(
    () => record.state,
    (_, former) => former === 'refused' && (parts.value = ask()),
  )
  return parts
}
