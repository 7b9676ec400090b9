import { page } from '@/navigation/routes'

const buyer = { props: { side: 'buyer' } }
const seller = { props: { side: 'seller' } }

export const pages = {
  '/pages/apps/buyer/purchaseHall/purchaseBiddingList': page('竞买列表', () => import('./sessions/AuctionHall.vue'), {
    ...seller,
    refresh: true,
  }),
  '/pages/apps/buyer/purchaseHall/purchaseBiddingNoticeDetail': page('竞买公告', () => import('./sessions/Notice.vue'), seller),
  '/pages/apps/buyer/purchaseHall/purchaseBiddingResultNoticeDetail': page(
    '竞买中标公告',
    () => import('./results/ResultNotice.vue'),
    seller,
  ),
  '/pages/apps/buyer/purchaseHall/purchaseBiddingDetail': page('竞买详情', () => import('./bidding/LiveAuction.vue'), seller),
  '/pages/apps/buyer/salesHall/salesBiddingList': page('竞卖列表', () => import('./sessions/AuctionHall.vue'), { ...buyer, refresh: true }),
  '/pages/apps/buyer/salesHall/salesBiddingDetail': page('竞卖详情', () => import('./bidding/LiveAuction.vue'), buyer),
  '/pages/apps/buyer/salesHall/salesBiddingNoticeDetail': page('竞卖公告', () => import('./sessions/Notice.vue'), buyer),
  '/pages/apps/buyer/salesHall/salesBiddingResultNoticeDetail': page('中标公告', () => import('./results/ResultNotice.vue'), buyer),
  '/pages/apps/sellerBidding/participateBidding': page('参与竞价', () => import('./sessions/OpenSessions.vue'), {
    ...seller,
    refresh: true,
  }),
  '/pages/apps/sellerBidding/inBidding': page('竞价中', () => import('./sessions/RunningSessions.vue'), { ...seller, refresh: true }),
  '/pages/apps/sellerBidding/biddingResult': page('竞价结果', () => import('./results/Results.vue'), { ...seller, refresh: true }),
  '/pages/apps/sellerBidding/biddingResultDetail': page('成交结果', () => import('./results/Deal.vue'), seller),
  '/pages/apps/sellerBidding/sellerServicePayment': page('服务费缴纳', () => import('./service-fees/FeeList.vue'), seller),
  '/pages/apps/sellerBidding/sellerServiceInvoice': page('服务费发票', () => import('./service-fees/FeeInvoices.vue'), seller),
  '/pages/apps/sellerBidding/payNoticeDetail': page('付款详情', () => import('./service-fees/FeePayment.vue'), seller),
  '/pages/apps/sellerBidding/createPay': page('缴纳服务费', () => import('./service-fees/FeeForm.vue'), seller),
  '/pages/apps/buyerBidding/participateBidding': page('参与竞价', () => import('./sessions/OpenSessions.vue'), { ...buyer, refresh: true }),
  '/pages/apps/buyerBidding/inBidding': page('竞价中', () => import('./sessions/RunningSessions.vue'), { ...buyer, refresh: true }),
  '/pages/apps/buyerBidding/biddingResult': page('竞价结果', () => import('./results/Results.vue'), { ...buyer, refresh: true }),
  '/pages/apps/buyerBidding/biddingResultDetail': page('竞价结果', () => import('./results/Deal.vue'), buyer),
  '/pages/apps/buyerBidding/buyerServicePayment': page('服务费缴纳', () => import('./service-fees/FeeList.vue'), buyer),
  '/pages/apps/buyerBidding/buyerServiceInvoice': page('服务费发票', () => import('./service-fees/FeeInvoices.vue'), buyer),
  '/pages/apps/buyerBidding/payNoticeDetail': page('付款详情', () => import('./service-fees/FeePayment.vue'), buyer),
  '/pages/apps/buyerBidding/createPay': page('付款', () => import('./service-fees/FeeForm.vue'), buyer),
}
