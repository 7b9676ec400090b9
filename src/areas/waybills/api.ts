/** Waybills, evaluations and complaints, and the settlement of freight. The client of delivery receipts is shared. */
import { call, client } from '@/protocol/client'

/**
 * Shared by the three waybill clients below, each of which passes it as the second argument of
 * client.
 */
const WAYBILLS = { page: 'PG-CBBD-2A0F-CBD3475A' }
/**
 * Common to the list of reviews and the form and detail calls, which are separate clients.
 */
const REVIEWS = { page: 'PG-32EB-85A3-89C34820' }
/**
 * Used both for confirming statements and for the settled lines with their invoice requests.
 */
const SETTLEMENT = { page: 'PG-1A12-292E-B78B4CC2' }

/**
 * Queries only: the list, and the tracking of either a waybill or an order.
 */
export const wayBillList = client(
  {
    getWayBillList: call('com.quorin.zod.lytmsxt.wx.waybillList'),
    wayBillTracking: call('com.quorin.zod.lytmsxt.wx.waybill.tracking'),
    orderTracking: call('com.quorin.zod.lytmsxt.wx.order.tracking'),
  },
  WAYBILLS,
)

/**
 * The two confirmations have nearly mirrored names but are different calls. Both change records
 * and are therefore marked with saves, unlike the two queries beside them.
 */
export const wayBillDetailList = client(
  {
    getWaybillDetailList: call('com.quorin.zod.lytmsxt.wx.getWaybillDetailList'),
    // The first says that the goods have come; the second makes their delivery receipt.
    confirmReceipt: call('com.quorin.zod.lytmsxt.wx.confirm.receipt', { saves: true }),
    receiptConfirm: call('com.quorin.zod.lytmsxt.wx.receipt.confirm', { saves: true }),
    getOrderFiles: call('com.quorin.zod.lytmsxt.wx.order.getFiles'),
  },
  WAYBILLS,
)

export const wayBillDetailListDetail = client(
  {
    getWaybillListDetail: call('com.quorin.zod.lytmsxt.wx.getWaybillListDetail'),
  },
  WAYBILLS,
)

/**
 * Cancelling a complaint is done from the list's client, while creating one belongs to the next
 * client.
 */
export const evaluationList = client(
  {
    queryWaybill: call('com.quorin.zod.lytmsxt.wx.evaluation.queryWaybill'),
    feedbackCancel: call('com.quorin.zod.lytmsxt.wx.feedback.cancel', { saves: true }),
  },
  REVIEWS,
)

/**
 * Evaluations and complaints are saved by different calls, though one client serves both.
 */
export const evaluationComplainDetail = client(
  {
    getEvaluationDetail: call('com.quorin.zod.lytmsxt.wx.evaluation.detail'),
    saveEvaluation: call('com.quorin.zod.lytmsxt.wx.evaluation.insert', { saves: true }),
    saveFeedback: call('com.quorin.zod.lytmsxt.wx.feedback.insert', { saves: true }),
  },
  REVIEWS,
)

export const settleConfirm = client(
  {
    queryCheckbills: call('com.quorin.zod.lytmsxt.wx.checkbill.list'),
    updateCheckbill: call('com.quorin.zod.lytmsxt.wx.checkbill.confirm.update', { saves: true }),
  },
  SETTLEMENT,
)

/**
 * Confirming a statement is in settleConfirm, but taking the confirmation back is here, as are
 * making and cancelling an invoice request. The two queries carry no saves mark.
 */
export const settleList = client(
  {
    queryCheckbillDetails: call('com.quorin.zod.lytmsxt.wx.checkbill.detail.list'),
    queryCheckbillReport: call('com.quorin.zod.lytmsxt.wx.checkbill.detail.report'),
    cancelConfirm: call('com.quorin.zod.lytmsxt.wx.checkbill.cancelConfirm.update', { saves: true }),
    cancelInvoiceApply: call('com.quorin.zod.lytmsxt.wx.checkbill.detail.cancelInvoiceApply', { saves: true }),
    saveInvoiceApply: call('com.quorin.zod.lytmsxt.wx.checkbill.detail.invoiceApply', { saves: true }),
  },
  SETTLEMENT,
)
