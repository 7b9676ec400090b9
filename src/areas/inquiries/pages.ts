import { page } from '@/navigation/routes'

export const pages = {
  '/pages/apps/buyer/salesHall/inqueryList': page(() => import('./InquiryHall.vue'), { refresh: true }),
  '/pages/apps/buyer/salesHall/inqueriyNoticeDetail': page(() => import('./InquiryNotice.vue')),
  '/pages/apps/buyer/salesHall/inqueryDetail': page(() => import('./quotations/QuotationForm.vue')),
  '/pages/apps/buyerInquiry/buyerInquiryList': page(() => import('./InquiryList.vue'), { refresh: true }),
  '/pages/apps/buyerInquiry/buyerInqueryDetail': page(() => import('./InquiryForm.vue')),
  '/pages/apps/buyerInquiry/seletInfo': page(() => import('./InquiryGoodsChooser.vue'), { refresh: true }),
  '/pages/apps/buyerInquiry/buyerInquiryResult': page(() => import('./InquiryResults.vue'), { refresh: true }),
  '/pages/apps/buyerInquiry/buyerInquiryBaoJiaList': page(() => import('./quotations/QuotationsReceived.vue'), { refresh: true }),
  '/pages/apps/buyerInquiry/buyerWindDetail': page(() => import('./InquiryAward.vue')),
  '/pages/apps/sellerInquiry/sellerInquiryList': page(() => import('./InquiryInvitations.vue'), { refresh: true }),
  '/pages/apps/sellerInquiry/sellerMyInquiry': page(() => import('./quotations/QuotationsSent.vue'), { refresh: true }),
  '/pages/apps/sellerInquiry/sellerInqueryResult': page(() => import('./InquiryPublicResults.vue'), { refresh: true }),
}
