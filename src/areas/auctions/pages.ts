import { page } from '@/navigation/routes'

const buyer = { props: { side: 'buyer' } }
const seller = { props: { side: 'seller' } }

export const pages = {
  '/pages/apps/buyer/purchaseHall/purchaseBiddingList': page('竞买列表', () => import('./AuctionHall.vue'), { ...seller, refresh: true }),
  '/pages/apps/buyer/purchaseHall/purchaseBiddingNoticeDetail': page('竞买公告', () => import('./Notice.vue'), seller),
  '/pages/apps/buyer/purchaseHall/purchaseBiddingResultNoticeDetail': page('竞买中标公告', () => import('./ResultNotice.vue'), seller),
  '/pages/apps/buyer/purchaseHall/purchaseBiddingDetail': page('竞买详情', () => import('./LiveAuction.vue'), seller),
  '/pages/apps/buyer/salesHall/salesBiddingList': page('竞卖列表', () => import('./AuctionHall.vue'), { ...buyer, refresh: true }),
  '/pages/apps/buyer/salesHall/salesBiddingDetail': page('竞卖详情', () => import('./LiveAuction.vue'), buyer),
  '/pages/apps/buyer/salesHall/salesBiddingNoticeDetail': page('竞卖公告', () => import('./Notice.vue'), buyer),
  '/pages/apps/buyer/salesHall/salesBiddingResultNoticeDetail': page('中标公告', () => import('./ResultNotice.vue'), buyer),
  '/pages/apps/sellerBidding/participateBidding': page('参与竞价', () => import('./OpenSessions.vue'), { ...seller, refresh: true }),
  '/pages/apps/sellerBidding/inBidding': page('竞价中', () => import('./RunningSessions.vue'), { ...seller, refresh: true }),
  '/pages/apps/sellerBidding/biddingResult': page('竞价结果', () => import('./Results.vue'), { ...seller, refresh: true }),
  '/pages/apps/sellerBidding/biddingResultDetail': page('成交结果', () => import('./Deal.vue'), seller),
  '/pages/apps/sellerBidding/sellerServicePayment': page('服务费缴纳', () => import('./FeeList.vue'), seller),
  '/pages/apps/sellerBidding/sellerServiceInvoice': page('服务费发票', () => import('./FeeInvoices.vue'), seller),
  '/pages/apps/sellerBidding/payNoticeDetail': page('付款详情', () => import('./FeePayment.vue'), seller),
  '/pages/apps/sellerBidding/createPay': page('缴纳服务费', () => import('./FeeForm.vue'), seller),
  '/pages/apps/buyerBidding/participateBidding': page('参与竞价', () => import('./OpenSessions.vue'), { ...buyer, refresh: true }),
  '/pages/apps/buyerBidding/inBidding': page('竞价中', () => import('./RunningSessions.vue'), { ...buyer, refresh: true }),
  '/pages/apps/buyerBidding/biddingResult': page('竞价结果', () => import('./Results.vue'), { ...buyer, refresh: true }),
  '/pages/apps/buyerBidding/biddingResultDetail': page('竞价结果', () => import('./Deal.vue'), buyer),
  '/pages/apps/buyerBidding/buyerServicePayment': page('服务费缴纳', () => import('./FeeList.vue'), buyer),
  '/pages/apps/buyerBidding/buyerServiceInvoice': page('服务费发票', () => import('./FeeInvoices.vue'), buyer),
  '/pages/apps/buyerBidding/payNoticeDetail': page('付款详情', () => import('./FeePayment.vue'), buyer),
  '/pages/apps/buyerBidding/createPay': page('付款', () => import('./FeeForm.vue'), buyer),
}
