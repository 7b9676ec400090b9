/*
 * Maps the address of each forecast page to the component that shows it. One list and one form
 * component serve all five kinds and learn from the `kind` prop which rules to use. The list and
 * form addresses repeat those in `kinds`, so both places must change together, down to the small l
 * in `portOperationlist`. The choosers' addresses are separate from the kinds.
 */
import { page } from '@/navigation/routes'
import type { KindName } from './kinds'

/**
 * The import sits inside a function, so the module isn't requested until that function is called.
 */
const goodsChooser = () => import('@/shared/logistics/GoodsChooser.vue')

const list = (kind: KindName) => page(() => import('./list/ForecastList.vue'), { pullable: true, props: { kind } })
/**
 * Unlike lists, forms aren't `pullable`; the transfer entry adds that itself.
 */
const form = (kind: KindName) => page(() => import('./form/ForecastForm.vue'), { props: { kind } })

export const pages = {
  '/pages/apps/portOperations/businessManagement/portGatheringList': list('receiving'),
  '/pages/apps/portOperations/businessManagement/portGatheringDetail': form('receiving'),
  '/pages/apps/portOperations/businessManagement/portClearanceList': list('dispersal'),
  '/pages/apps/portOperations/businessManagement/portClearanceDetail': form('dispersal'),
  '/pages/apps/portOperations/businessManagement/directOperationList': list('direct'),
  '/pages/apps/portOperations/businessManagement/directOperationDetail': form('direct'),
  '/pages/apps/portOperations/businessManagement/portOperationlist': list('inPort'),
  '/pages/apps/portOperations/businessManagement/portOperationDetail': form('inPort'),
  '/pages/apps/portOperations/businessManagement/transferForecastList': list('transfer'),
  '/pages/apps/portOperations/businessManagement/transferForecastDetail': { ...form('transfer'), pullable: true },
  '/pages/apps/portOperations/businessManagement/selectPortGoods': page(goodsChooser, { props: { use: 'forecast' } }),
  '/pages/apps/portOperations/businessManagement/selectInventoryList': page(() => import('./StockChooser.vue')),
  '/pages/apps/portOperations/businessManagement/inventorySummaryList': page(() => import('./StockSummaryChooser.vue')),
}
