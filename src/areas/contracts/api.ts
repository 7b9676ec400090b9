import { call, client } from '@/protocol/client'

const { beanCache } = client({ beanCache: call('com.quorin.basic.cache.beanCache', { quiet: true, mayBeEmpty: true }) })

export interface Warehouse {
  WAREHOUSE_NAME?: string
  WAREHOUSE_ADDR?: string
  COMPANY_NAME?: string
}

/** The warehouse with this code, or nothing when the server knows none. */
export async function findWarehouse(code: string): Promise<Warehouse | undefined> {
  let found: Warehouse | undefined
  const ignore = () => {}
  await beanCache({ tableId: 'BASIC_WAREHOUSE', dataField0: code }, ({ bean, data }) => void (found = bean ?? data?.bean), ignore)
  return found
}
