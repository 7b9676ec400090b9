/*
 * Ties the workbench's paths to their pages, each imported only when it is needed. All but the
 * detail of a whole order share one component and differ in title and in `which`, the name under
 * which a worklist is exported. That name is a plain string, so the compiler does not notice when
 * an export is renamed.
 */
import { page } from '@/navigation/routes'

const list = (title: string, which: string) => page(() => import('./WorkList.vue'), { pullable: true, props: { title, which } })

export const pages = {
  '/pages/apps/integratedWorkbench/contractPendingList': list('待生成合同', 'deals'),
  '/pages/apps/integratedWorkbench/payPendingList': list('待付款', 'payableContracts'),
  '/pages/apps/integratedWorkbench/payRecordsList': list('付款记录', 'payments'),
  '/pages/apps/integratedWorkbench/settleConfirmList': list('结算确认', 'settlements'),
  '/pages/apps/integratedWorkbench/invoicePendingList': list('待开票', 'settledLines'),
  '/pages/apps/integratedWorkbench/invoiceRecordList': list('开票列表', 'invoices'),
  '/pages/apps/integratedWorkbench/allOrderList': list('总订单管理', 'allOrders'),
  '/pages/apps/integratedWorkbench/allOrderDetail': page(() => import('./WholeOrder.vue')),
  '/pages/apps/integratedWorkbench/contractApproval': list('待生效合同', 'pendingContracts'),
  '/pages/apps/integratedWorkbench/contractChangePending': list('待变更合同', 'changedContracts'),
  '/pages/apps/integratedWorkbench/myContract': list('我的合同', 'allContracts'),
}
