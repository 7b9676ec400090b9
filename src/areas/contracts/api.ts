import { call, client } from '@/protocol/client'
import type { Row } from '@/protocol/request'

const { beanCache } = client({ beanCache: call('com.quorin.basic.cache.beanCache', { quiet: true, mayBeEmpty: true }) })

export interface Warehouse {
  WAREHOUSE_NAME?: string
  WAREHOUSE_ADDR?: string
  COMPANY_NAME?: string
}

/** The warehouse with this code: null when the server knows none, undefined when the request failed. */
export async function findWarehouse(code: string, refuse?: (refusal: Row) => unknown): Promise<Warehouse | null | undefined> {
  let found: Warehouse | null | undefined
  await beanCache({ tableId: 'BASIC_WAREHOUSE', dataField0: code }, ({ bean, data }) => void (found = bean ?? data?.bean ?? null), refuse)
  return found
}
