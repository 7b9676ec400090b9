/** What several areas ask of the transport system. */
import { call, client } from '@/protocol/client'

/** For the multimodal portal and the port. These components are sent no page id. */
export const multiple = client(
  {
    getProtalRoute: call('com.quorin.zod.lytmsxt.route.query'),
    getProtalRouteroute: call('com.quorin.ec.market.protal.route'),
    getGoodsList: call('com.quorin.ec.market.route.goods.list'),
  },
  { page: undefined },
)

/** Delivery receipts. Its signing operations serve contracts and their changes too. */
export const waybillReceipt = client(
  {
    getReceiptList: call('com.quorin.zod.lytmsxt.wx.receiptList'),
    receiptSubmit: call('com.quorin.zod.lytmsxt.wx.receipt.submit', { saves: true }),
    receiptCancelSubmit: call('com.quorin.zod.lytmsxt.wx.receipt.cancelSubmit', { saves: true }),
    getReceiptFiles: call('com.quorin.zod.lytmsxt.wx.receipt.getFiles'),
    queryFileState: call('com.quorin.zod.lytmsxt.wx.queryFileState'),
    checkSignStatus: call('com.quorin.zod.lytmsxt.wx.sign.change.checkSignStatus'),
    getSealCustomList: call('com.quorin.zod.lytmsxt.wx.sign.selectSealUseWin', { paged: false }),
    createSignReceipt: call('com.quorin.zod.lytmsxt.wx.createSignReceipt', { paged: false }),
  },
  { page: 'PG-CBBD-2A0F-CBD3475A', paged: true },
)
