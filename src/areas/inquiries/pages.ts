/*
 * Registers the inquiry screens of buyers and suppliers by path, each with a function that imports
 * its component on demand.
 */
import { page } from '@/navigation/routes'

/**
 * The paths are a contract with their callers: `openNotice` opens `inqueriyNoticeDetail` on
 * iPhones with exactly this spelling, so correcting a key alone would break that way in. Lists are
 * marked pullable, while the forms, the notice and the award are not.
 */
export const pages = {
  '/pages/apps/buyer/salesHall/inqueryList': page(() => import('./InquiryHall.vue'), { pullable: true }),
  '/pages/apps/buyer/salesHall/inqueriyNoticeDetail': page(() => import('./InquiryNotice.vue')),
  '/pages/apps/buyer/salesHall/inqueryDetail': page(() => import('./quotations/QuotationForm.vue')),
  '/pages/apps/buyerInquiry/buyerInquiryList': page(() => import('./InquiryList.vue'), { pullable: true }),
  '/pages/apps/buyerInquiry/buyerInqueryDetail': page(() => import('./InquiryForm.vue')),
  '/pages/apps/buyerInquiry/seletInfo': page(() => import('./InquiryGoodsChooser.vue'), { pullable: true }),
  '/pages/apps/buyerInquiry/buyerInquiryResult': page(() => import('./InquiryResults.vue'), { pullable: true }),
  '/pages/apps/buyerInquiry/buyerInquiryBaoJiaList': page(() => import('./quotations/QuotationsReceived.vue'), { pullable: true }),
  '/pages/apps/buyerInquiry/buyerWindDetail': page(() => import('./InquiryAward.vue')),
  '/pages/apps/sellerInquiry/sellerInquiryList': page(() => import('./InquiryInvitations.vue'), { pullable: true }),
  '/pages/apps/sellerInquiry/sellerMyInquiry': page(() => import('./quotations/QuotationsSent.vue'), { pullable: true }),
  '/pages/apps/sellerInquiry/sellerInqueryResult': page(() => import('./InquiryPublicResults.vue'), { pullable: true }),
}
