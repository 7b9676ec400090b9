/*
 * Maps the route paths of the port area to page definitions. Each component is given as a function
 * around a dynamic import, so building this table loads none of them. Routes that share a
 * component differ only in their props and options.
 */
import { page } from '@/navigation/routes'

const goodsChooser = () => import('@/shared/logistics/GoodsChooser.vue')
/**
 * Serves three routes. Their `of` values are the keys of `reports` in reports.ts, so renaming one
 * means changing both places.
 */
const report = () => import('./PortReport.vue')

export const pages = {
  '/pages/apps/portOperations/portIndex': page(() => import('./PortHome.vue'), { pullable: true }),
  '/pages/apps/portOperations/submitPort': page(() => import('./PortOrder.vue')),
  '/pages/apps/portOperations/portGoodsList': page(goodsChooser, { props: { use: 'name' } }),
  '/pages/apps/portOperations/linePortList': page(() => import('./RouteChooser.vue')),
  '/pages/apps/portOperations/businessManagement/portOrderList': page(() => import('./PortOrders.vue'), { pullable: true }),
  '/pages/apps/portOperations/businessManagement/portContractList': page(() => import('./PortContracts.vue'), { pullable: true }),
  '/pages/apps/portOperations/businessManagement/portContractDetail': page(() => import('./PortContract.vue')),
  '/pages/apps/portOperations/reportManagement/inventoryInquiryList': page(report, {
    pullable: true,
    props: { title: '库存查询', of: 'inventory' },
  }),
  '/pages/apps/portOperations/reportManagement/feeInquiryList': page(report, { pullable: true, props: { title: '费用查询', of: 'fees' } }),
  '/pages/apps/portOperations/reportManagement/inventoryLedgerList': page(report, {
    pullable: true,
    props: { title: '出入库台账', of: 'ledger' },
  }),
}
