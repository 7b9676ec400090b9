import { page } from '@/navigation/routes'
import type { KindName } from './kinds'

const goodsChooser = () => import('@/shared/logistics/GoodsChooser.vue')

const list = (title: string, kind: KindName) => page(title, () => import('./list/ForecastList.vue'), { refresh: true, props: { kind } })
const form = (title: string, kind: KindName) => page(title, () => import('./form/ForecastForm.vue'), { props: { kind } })

export const pages = {
  '/pages/apps/portOperations/businessManagement/portGatheringList': list('港口作业预报列表', 'receiving'),
  '/pages/apps/portOperations/businessManagement/portGatheringDetail': form('收货预报编辑', 'receiving'),
  '/pages/apps/portOperations/businessManagement/portClearanceList': list('疏港作业预报列表', 'dispersal'),
  '/pages/apps/portOperations/businessManagement/portClearanceDetail': form('疏港作业预报编辑', 'dispersal'),
  '/pages/apps/portOperations/businessManagement/directOperationList': list('直取作业预报列表', 'direct'),
  '/pages/apps/portOperations/businessManagement/directOperationDetail': form('直取作业编辑', 'direct'),
  '/pages/apps/portOperations/businessManagement/portOperationlist': list('港内作业预报列表', 'inPort'),
  '/pages/apps/portOperations/businessManagement/portOperationDetail': form('港内作业编辑', 'inPort'),
  '/pages/apps/portOperations/businessManagement/transferForecastList': list('过户预报列表', 'transfer'),
  '/pages/apps/portOperations/businessManagement/transferForecastDetail': { ...form('过户预报编辑', 'transfer'), refresh: true },
  '/pages/apps/portOperations/businessManagement/selectPortGoods': page('选择物资', goodsChooser, { props: { use: 'forecast' } }),
  '/pages/apps/portOperations/businessManagement/selectInventoryList': page('现货物资码单列表', () => import('./StockChooser.vue')),
  '/pages/apps/portOperations/businessManagement/inventorySummaryList': page('库存汇总列表', () => import('./StockSummaryChooser.vue')),
}
