import { page } from '@/navigation/routes'

export const pages = {
  '/pages/apps/multipleOperations/evaluationManagement/evaluationList': page('评价管理', undefined, { refresh: true }),
  '/pages/apps/multipleOperations/evaluationManagement/complaintList': page('投诉管理', undefined, { refresh: true }),
  '/pages/apps/multipleOperations/evaluationManagement/evaluationImageView': page('附件查看', undefined, { refresh: true }),
  '/pages/apps/multipleOperations/evaluationManagement/evaluationComplainDetail': page('评价与反馈详情'),
  '/pages/apps/multipleOperations/evaluationManagement/addEvaluation': page('评价与反馈新增'),
  '/pages/apps/multipleOperations/evaluationManagement/addFeedback': page('反馈新增'),
  '/pages/apps/multipleOperations/settleManagement/settleConfirm': page('结算确认', undefined, { refresh: true }),
  '/pages/apps/multipleOperations/settleManagement/settleDetailBaobiao': page('结算明细报表', undefined, { refresh: true }),
  '/pages/apps/multipleOperations/settleManagement/settleDetail': page('结算明细报表详情'),
  '/pages/apps/multipleOperations/settleManagement/settleList': page('待开发票', undefined, { refresh: true }),
  '/pages/apps/multipleOperations/settleManagement/addInvioce': page('要求开票', undefined, { refresh: true }),
  '/pages/apps/multipleOperations/settleManagement/settleInvioce': page('已开发票', undefined, { refresh: true }),
  '/pages/apps/multipleOperations/waybillMamagement/wayBillList': page('运单管理', undefined, { refresh: true }),
  '/pages/apps/multipleOperations/waybillMamagement/wayBillDetail': page('运单跟踪'),
  '/pages/apps/multipleOperations/waybillMamagement/wayBillDetailList': page('运单明细报表', undefined, { refresh: true }),
  '/pages/apps/multipleOperations/waybillMamagement/wayBillDetailListDetail': page('运单明细详情', undefined, { refresh: true }),
  '/pages/apps/multipleOperations/waybillMamagement/wayBillOrderDetail': page('订单跟踪'),
  '/pages/apps/multipleOperations/waybillMamagement/returnList': page('收货回执', undefined, { refresh: true }),
  '/pages/apps/multipleOperations/waybillMamagement/openQySignWin': page('签章', undefined, { refresh: true }),
}
