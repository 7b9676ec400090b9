/*
 * Ties the paths for waybills, reviews and freight settlement to their screens. Each screen is
 * given as a function with a dynamic import, so its code is loaded when that function is called
 * and not with this table. Evaluations and complaints share a list and a form, and the kind prop
 * tells them apart. The option objects are shared between entries.
 */
import { page } from '@/navigation/routes'

/**
 * A function and not an import result, because two paths use it and neither should load the screen
 * early.
 */
const reviewList = () => import('./reviews/ReviewList.vue')
const reviewForm = () => import('./reviews/ReviewForm.vue')
/**
 * Passed as it is to many entries, so changing the object in one place would change it for all of
 * them.
 */
const pullable = { pullable: true }
/**
 * Has no key in common with pullable, so spreading both into one object loses nothing, whatever
 * their order.
 */
const evaluation = { props: { kind: 'evaluation' } }
const complaint = { props: { kind: 'complaint' } }

/**
 * The keys are complete paths. Respelling one here gives the screen a different path, so whatever
 * opens it must change too.
 */
export const pages = {
  '/pages/apps/multipleOperations/evaluationManagement/evaluationList': page(reviewList, { ...pullable, ...evaluation }),
  '/pages/apps/multipleOperations/evaluationManagement/complaintList': page(reviewList, { ...pullable, ...complaint }),
  '/pages/apps/multipleOperations/evaluationManagement/evaluationImageView': page(() => import('./AttachmentViewer.vue'), pullable),
  '/pages/apps/multipleOperations/evaluationManagement/evaluationComplainDetail': page(() => import('./reviews/ReviewDetail.vue')),
  '/pages/apps/multipleOperations/evaluationManagement/addEvaluation': page(reviewForm, evaluation),
  '/pages/apps/multipleOperations/evaluationManagement/addFeedback': page(reviewForm, complaint),
  '/pages/apps/multipleOperations/settleManagement/settleConfirm': page(() => import('./settlement/StatementsToConfirm.vue'), pullable),
  '/pages/apps/multipleOperations/settleManagement/settleDetailBaobiao': page(() => import('./settlement/SettlementReport.vue'), pullable),
  '/pages/apps/multipleOperations/settleManagement/settleDetail': page(() => import('./settlement/SettledLine.vue')),
  '/pages/apps/multipleOperations/settleManagement/settleList': page(() => import('./settlement/LinesToInvoice.vue'), pullable),
  '/pages/apps/multipleOperations/settleManagement/addInvioce': page(() => import('./settlement/InvoiceRequest.vue'), pullable),
  '/pages/apps/multipleOperations/settleManagement/settleInvioce': page(() => import('./settlement/InvoicedLines.vue'), pullable),
  '/pages/apps/multipleOperations/waybillMamagement/wayBillList': page(() => import('./WaybillList.vue'), pullable),
  '/pages/apps/multipleOperations/waybillMamagement/wayBillDetail': page(() => import('./WaybillTracking.vue')),
  '/pages/apps/multipleOperations/waybillMamagement/wayBillDetailList': page(() => import('./WaybillReport.vue'), pullable),
  '/pages/apps/multipleOperations/waybillMamagement/wayBillDetailListDetail': page(() => import('./WaybillDetail.vue'), pullable),
  '/pages/apps/multipleOperations/waybillMamagement/wayBillOrderDetail': page(() => import('./OrderTracking.vue')),
  '/pages/apps/multipleOperations/waybillMamagement/returnList': page(() => import('./DeliveryReceipts.vue'), pullable),
  '/pages/apps/multipleOperations/waybillMamagement/openQySignWin': page(() => import('@/shared/logistics/SigningPage.vue'), pullable),
}
