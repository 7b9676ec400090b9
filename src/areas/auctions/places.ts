/** Buyers bid upward for goods on sale, sellers downward for what others want to buy. Each side has its own pages. */
export const places = {
  buyer: {
    hall: '/pages/apps/buyer/salesHall/salesBiddingList',
    live: '/pages/apps/buyer/salesHall/salesBiddingDetail',
    notice: '/pages/apps/buyer/salesHall/salesBiddingNoticeDetail',
    resultNotice: '/pages/apps/buyer/salesHall/salesBiddingResultNoticeDetail',
    result: '/pages/apps/buyerBidding/biddingResultDetail',
    fees: '/pages/apps/buyerBidding/buyerServicePayment',
    payFee: '/pages/apps/buyerBidding/createPay',
    payment: '/pages/apps/buyerBidding/payNoticeDetail',
  },
  seller: {
    hall: '/pages/apps/buyer/purchaseHall/purchaseBiddingList',
    live: '/pages/apps/buyer/purchaseHall/purchaseBiddingDetail',
    notice: '/pages/apps/buyer/purchaseHall/purchaseBiddingNoticeDetail',
    resultNotice: '/pages/apps/buyer/purchaseHall/purchaseBiddingResultNoticeDetail',
    result: '/pages/apps/sellerBidding/biddingResultDetail',
    fees: '/pages/apps/sellerBidding/sellerServicePayment',
    payFee: '/pages/apps/sellerBidding/createPay',
    payment: '/pages/apps/sellerBidding/payNoticeDetail',
  },
} as const
export type Side = keyof typeof places

/** The server's code for each side's kind of auction. */
export const businessType = { buyer: '1', seller: '2' }
