import { page } from '@/navigation/routes'

export const pages = {
  '/pages/apps/buyer/salesHall/inqueryList': page('采购询价', () => import('./InquiryHall.vue'), { refresh: true }),
  '/pages/apps/buyer/salesHall/inqueriyNoticeDetail': page('公告详情', () => import('./InquiryNotice.vue')),
  '/pages/apps/buyer/salesHall/inqueryDetail': page('询价报价', () => import('./quotations/QuotationForm.vue')),
  '/pages/apps/buyerInquiry/buyerInquiryList': page('询价场次', () => import('./InquiryList.vue'), { refresh: true }),
  '/pages/apps/buyerInquiry/buyerInqueryDetail': page('创建场次', () => import('./InquiryForm.vue')),
  '/pages/apps/buyerInquiry/seletInfo': page('选择物资', () => import('./InquiryGoodsChooser.vue'), { refresh: true }),
  '/pages/apps/buyerInquiry/buyerInquiryResult': page('询价结果', () => import('./InquiryResults.vue'), { refresh: true }),
  '/pages/apps/buyerInquiry/buyerInquiryBaoJiaList': page('报价信息', () => import('./quotations/QuotationsReceived.vue'), {
    refresh: true,
  }),
  '/pages/apps/buyerInquiry/buyerWindDetail': page('中选确认', () => import('./InquiryAward.vue')),
  '/pages/apps/sellerInquiry/sellerInquiryList': page('询价场次', () => import('./InquiryInvitations.vue'), { refresh: true }),
  '/pages/apps/sellerInquiry/sellerMyInquiry': page('我的报价', () => import('./quotations/QuotationsSent.vue'), { refresh: true }),
  '/pages/apps/sellerInquiry/sellerInqueryResult': page('询价公示', () => import('./InquiryPublicResults.vue'), { refresh: true }),
}
