import { shallowRef, watch } from 'vue'
import type { PageRecord } from '@/ui'

/**
 * Loads the data that a page shows beside its record: now, and again on "重新加载". If the record was refused, these requests most
 * likely were too, and their "暂无数据" would look like a real empty result.
 */
export function alongWith<Parts>(record: PageRecord, ask: () => Parts) {
  const parts = shallowRef(ask())
  watch(
    () => record.state,
    (_, former) => former === 'refused' && (parts.value = ask()),
  )
  return parts
}
