import { page } from '@/navigation/routes'

const goodsChooser = () => import('@/shared/logistics/GoodsChooser.vue')

export const pages = {
  '/pages/apps/portOperations/businessManagement/portGatheringList': page('港口作业预报列表', undefined, { refresh: true }),
  '/pages/apps/portOperations/businessManagement/portGatheringDetail': page('收货预报编辑'),
  '/pages/apps/portOperations/businessManagement/portClearanceList': page('疏港作业预报列表', undefined, { refresh: true }),
  '/pages/apps/portOperations/businessManagement/portClearanceDetail': page('疏港作业预报编辑'),
  '/pages/apps/portOperations/businessManagement/directOperationList': page('直取作业预报列表', undefined, { refresh: true }),
  '/pages/apps/portOperations/businessManagement/directOperationDetail': page('直取作业编辑'),
  '/pages/apps/portOperations/businessManagement/portOperationlist': page('港内作业预报列表', undefined, { refresh: true }),
  '/pages/apps/portOperations/businessManagement/portOperationDetail': page('港内作业编辑'),
  '/pages/apps/portOperations/businessManagement/transferForecastList': page('过户预报列表', undefined, { refresh: true }),
  '/pages/apps/portOperations/businessManagement/transferForecastDetail': page('过户预报编辑', undefined, { refresh: true }),
  '/pages/apps/portOperations/businessManagement/selectPortGoods': page('选择物资', goodsChooser, { props: { use: 'forecast' } }),
  '/pages/apps/portOperations/businessManagement/selectInventoryList': page('现货物资码单列表'),
  '/pages/apps/portOperations/businessManagement/inventorySummaryList': page('库存汇总列表'),
}
