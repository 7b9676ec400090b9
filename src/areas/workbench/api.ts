import { call, client, post } from '@/protocol/client'

/** The worklists of a company over all of its business: bought, sold, carried and handled in ports. */
export const customer = client({
  getSjztOrderList: post('comp/app/sjzt/order/list.htm'),
  getSjztContractPendingList: post('comp/app/sjzt/contract/dsc/list.htm'),
  getSjztContractList: post('comp/app/sjzt/contract/list.htm'),
  getSjztSettleConfirmList: post('comp/app/sjzt/settlement/confirm/list.htm'),
  getSjztContractApprovalList: post('comp/app/sjzt/contract/dsx/list.htm'),
  getSjztContractChangeList: post('comp/app/sjzt/contract/dbg/list.htm'),
  getSjztPaypendingList: post('comp/app/sjzt/pay/pending/list.htm'),
  getSjztPayRecordList: post('comp/app/sjzt/pay/record/list.htm'),
  getSjztInvoicePendingList: post('comp/app/sjzt/invoice/pending/list.htm'),
  getSjztInvoiceRecordList: post('comp/app/sjzt/invoice/list.htm'),
  // Offered by the server; no screen asks it yet.
  getOrderList: call('/qvpaas/comp/app/buyer/order/list.htm'),
})
