import { page } from '../../navigation/table'

export const pages = {
  '/pages/apps/integratedWorkbench/contractPendingList': page('待生成合同', undefined, { refresh: true }),
  '/pages/apps/integratedWorkbench/payPendingList': page('待付款', undefined, { refresh: true }),
  '/pages/apps/integratedWorkbench/payRecordsList': page('付款记录', undefined, { refresh: true }),
  '/pages/apps/integratedWorkbench/settleConfirmList': page('结算确认', undefined, { refresh: true }),
  '/pages/apps/integratedWorkbench/invoicePendingList': page('待开票', undefined, { refresh: true }),
  '/pages/apps/integratedWorkbench/invoiceRecordList': page('开票列表', undefined, { refresh: true }),
  '/pages/apps/integratedWorkbench/allOrderList': page('总订单管理', undefined, { refresh: true }),
  '/pages/apps/integratedWorkbench/allOrderDetail': page('订单详情'),
  '/pages/apps/integratedWorkbench/contractApproval': page('待生效合同', undefined, { refresh: true }),
  '/pages/apps/integratedWorkbench/contractChangePending': page('待变更合同', undefined, { refresh: true }),
  '/pages/apps/integratedWorkbench/myContract': page('我的合同', undefined, { refresh: true }),
}
