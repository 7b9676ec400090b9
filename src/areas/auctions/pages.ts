/*
 * Maps the address of each auction page to a loader for its component and the options that go with
 * it. Each component stands under two addresses, one for buyers and one for sellers, and a `side`
 * prop tells it which of them it serves. The imports sit inside functions, so a component is
 * requested only when its function is called.
 */
import { page } from '@/navigation/routes'

/**
 * Entries that add `pullable` spread these into a new object, so the addition doesn't reach the
 * other entries. The inner `props` object remains shared by all of them.
 */
const buyer = { props: { side: 'buyer' } }
const seller = { props: { side: 'seller' } }

/**
 * The hall decides the side, not the `buyer` segment before it: `/buyer/purchaseHall/` gets
 * `seller`, since sellers bid on what others want to buy. The addresses in `places` must match
 * these keys to the letter, so change both together. `payNoticeDetail` is given no side under
 * either address.
 */
export const pages = {
  '/pages/apps/buyer/purchaseHall/purchaseBiddingList': page(() => import('./sessions/AuctionHall.vue'), { ...seller, pullable: true }),
  '/pages/apps/buyer/purchaseHall/purchaseBiddingNoticeDetail': page(() => import('./sessions/Notice.vue'), seller),
  '/pages/apps/buyer/purchaseHall/purchaseBiddingResultNoticeDetail': page(() => import('./results/ResultNotice.vue'), seller),
  '/pages/apps/buyer/purchaseHall/purchaseBiddingDetail': page(() => import('./bidding/LiveAuction.vue'), seller),
  '/pages/apps/buyer/salesHall/salesBiddingList': page(() => import('./sessions/AuctionHall.vue'), { ...buyer, pullable: true }),
  '/pages/apps/buyer/salesHall/salesBiddingDetail': page(() => import('./bidding/LiveAuction.vue'), buyer),
  '/pages/apps/buyer/salesHall/salesBiddingNoticeDetail': page(() => import('./sessions/Notice.vue'), buyer),
  '/pages/apps/buyer/salesHall/salesBiddingResultNoticeDetail': page(() => import('./results/ResultNotice.vue'), buyer),
  '/pages/apps/sellerBidding/participateBidding': page(() => import('./sessions/OpenSessions.vue'), { ...seller, pullable: true }),
  '/pages/apps/sellerBidding/inBidding': page(() => import('./sessions/RunningSessions.vue'), { ...seller, pullable: true }),
  '/pages/apps/sellerBidding/biddingResult': page(() => import('./results/Results.vue'), { ...seller, pullable: true }),
  '/pages/apps/sellerBidding/biddingResultDetail': page(() => import('./results/Deal.vue'), seller),
  '/pages/apps/sellerBidding/sellerServicePayment': page(() => import('./service-fees/FeeList.vue'), seller),
  '/pages/apps/sellerBidding/sellerServiceInvoice': page(() => import('./service-fees/FeeInvoices.vue'), seller),
  '/pages/apps/sellerBidding/payNoticeDetail': page(() => import('./service-fees/FeePayment.vue')),
  '/pages/apps/sellerBidding/createPay': page(() => import('./service-fees/FeeForm.vue'), seller),
  '/pages/apps/buyerBidding/participateBidding': page(() => import('./sessions/OpenSessions.vue'), { ...buyer, pullable: true }),
  '/pages/apps/buyerBidding/inBidding': page(() => import('./sessions/RunningSessions.vue'), { ...buyer, pullable: true }),
  '/pages/apps/buyerBidding/biddingResult': page(() => import('./results/Results.vue'), { ...buyer, pullable: true }),
  '/pages/apps/buyerBidding/biddingResultDetail': page(() => import('./results/Deal.vue'), buyer),
  '/pages/apps/buyerBidding/buyerServicePayment': page(() => import('./service-fees/FeeList.vue'), buyer),
  '/pages/apps/buyerBidding/buyerServiceInvoice': page(() => import('./service-fees/FeeInvoices.vue'), buyer),
  '/pages/apps/buyerBidding/payNoticeDetail': page(() => import('./service-fees/FeePayment.vue')),
  '/pages/apps/buyerBidding/createPay': page(() => import('./service-fees/FeeForm.vue'), buyer),
}
