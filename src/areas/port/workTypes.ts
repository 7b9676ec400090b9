/** What a port does, and at which prices. */
import { shallowRef } from 'vue'
import { listOf } from '@/format'
import { latestOnly } from '@/protocol/latest'
import { onCodeZero, type Row } from '@/ui'
import { port } from './api'

export const BULK = { name: '散货', code: 1 }
export const BOXES = { name: '集装箱', code: 3 }

/** A price list that never shows stale data: `rows` is undefined until the latest request has been answered. */
export function useWorkTypes(kind?: { ADDITIONAL_SERVICE_FLAG: 0 | 1 }) {
  const rows = shallowRef<Row[]>()
  const asking = shallowRef(false)
  const begin = latestOnly()

  async function load(portCode: unknown, loading: number) {
    const isLatest = begin()
    rows.value = undefined
    asking.value = true
    const MATERIAL_CATEGORY = (loading === BOXES.code ? BOXES : BULK).name
    await port.getPortWorkType(
      { PRICE_DETAIL_SHIPPORT: portCode, ...kind, DD_TYPE_LOADING: loading, MATERIAL_CATEGORY },
      onCodeZero(({ data }) => isLatest() && (rows.value = listOf(data?.list))),
    )
    if (isLatest()) asking.value = false
  }
  return { rows, asking, load }
}

export type WorkTypes = ReturnType<typeof useWorkTypes>
