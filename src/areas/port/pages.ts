import { page } from '@/navigation/routes'

const goodsChooser = () => import('@/shared/logistics/GoodsChooser.vue')
const report = () => import('./PortReport.vue')

export const pages = {
  '/pages/apps/portOperations/portIndex': page('临澄能源港口作业', () => import('./PortHome.vue'), { refresh: true }),
  '/pages/apps/portOperations/submitPort': page('港口下单', () => import('./PortOrder.vue')),
  '/pages/apps/portOperations/portGoodsList': page('选择物资', goodsChooser, { props: { use: 'name' } }),
  '/pages/apps/portOperations/linePortList': page('选择精选路线', () => import('./RouteChooser.vue')),
  '/pages/apps/portOperations/businessManagement/portOrderList': page('港口订单', () => import('./PortOrders.vue'), { refresh: true }),
  '/pages/apps/portOperations/businessManagement/portContractList': page('港口合同', () => import('./PortContracts.vue'), {
    refresh: true,
  }),
  '/pages/apps/portOperations/businessManagement/portContractDetail': page('港口合同详情', () => import('./PortContract.vue')),
  '/pages/apps/portOperations/reportManagement/inventoryInquiryList': page('库存查询', report, {
    refresh: true,
    props: { of: 'inventory' },
  }),
  '/pages/apps/portOperations/reportManagement/feeInquiryList': page('费用查询', report, { refresh: true, props: { of: 'fees' } }),
  '/pages/apps/portOperations/reportManagement/inventoryLedgerList': page('出入库台账', report, { refresh: true, props: { of: 'ledger' } }),
}
