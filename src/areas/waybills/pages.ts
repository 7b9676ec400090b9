import { page } from '@/navigation/routes'

const reviewList = () => import('./reviews/ReviewList.vue')
const reviewForm = () => import('./reviews/ReviewForm.vue')
const refresh = { refresh: true }
const evaluation = { props: { kind: 'evaluation' } }
const complaint = { props: { kind: 'complaint' } }

export const pages = {
  '/pages/apps/multipleOperations/evaluationManagement/evaluationList': page('评价管理', reviewList, { ...refresh, ...evaluation }),
  '/pages/apps/multipleOperations/evaluationManagement/complaintList': page('投诉管理', reviewList, { ...refresh, ...complaint }),
  '/pages/apps/multipleOperations/evaluationManagement/evaluationImageView': page(
    '附件查看',
    () => import('./AttachmentViewer.vue'),
    refresh,
  ),
  '/pages/apps/multipleOperations/evaluationManagement/evaluationComplainDetail': page(
    '评价与反馈详情',
    () => import('./reviews/ReviewDetail.vue'),
  ),
  '/pages/apps/multipleOperations/evaluationManagement/addEvaluation': page('评价与反馈新增', reviewForm, evaluation),
  '/pages/apps/multipleOperations/evaluationManagement/addFeedback': page('反馈新增', reviewForm, complaint),
  '/pages/apps/multipleOperations/settleManagement/settleConfirm': page(
    '结算确认',
    () => import('./settlement/StatementsToConfirm.vue'),
    refresh,
  ),
  '/pages/apps/multipleOperations/settleManagement/settleDetailBaobiao': page(
    '结算明细报表',
    () => import('./settlement/SettlementReport.vue'),
    refresh,
  ),
  '/pages/apps/multipleOperations/settleManagement/settleDetail': page('结算明细报表详情', () => import('./settlement/SettledLine.vue')),
  '/pages/apps/multipleOperations/settleManagement/settleList': page('待开发票', () => import('./settlement/LinesToInvoice.vue'), refresh),
  '/pages/apps/multipleOperations/settleManagement/addInvioce': page('要求开票', () => import('./settlement/InvoiceRequest.vue'), refresh),
  '/pages/apps/multipleOperations/settleManagement/settleInvioce': page(
    '已开发票',
    () => import('./settlement/InvoicedLines.vue'),
    refresh,
  ),
  '/pages/apps/multipleOperations/waybillMamagement/wayBillList': page('运单管理', () => import('./WaybillList.vue'), refresh),
  '/pages/apps/multipleOperations/waybillMamagement/wayBillDetail': page('运单跟踪', () => import('./WaybillTracking.vue')),
  '/pages/apps/multipleOperations/waybillMamagement/wayBillDetailList': page('运单明细报表', () => import('./WaybillReport.vue'), refresh),
  '/pages/apps/multipleOperations/waybillMamagement/wayBillDetailListDetail': page(
    '运单明细详情',
    () => import('./WaybillDetail.vue'),
    refresh,
  ),
  '/pages/apps/multipleOperations/waybillMamagement/wayBillOrderDetail': page('订单跟踪', () => import('./OrderTracking.vue')),
  '/pages/apps/multipleOperations/waybillMamagement/returnList': page('收货回执', () => import('./DeliveryReceipts.vue'), refresh),
  '/pages/apps/multipleOperations/waybillMamagement/openQySignWin': page(
    '签章',
    () => import('@/shared/logistics/SigningPage.vue'),
    refresh,
  ),
}
