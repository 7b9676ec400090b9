import { page } from '@/navigation/routes'

export const pages = {
  '/pages/apps/buyer/salesHall/inqueryList': page('采购询价', () => import('./InquiryHall.vue'), { refresh: true }),
  '/pages/apps/buyer/salesHall/inqueriyNoticeDetail': page('公告详情', () => import('./InquiryNotice.vue')),
  '/pages/apps/buyer/salesHall/inqueryDetail': page('询价报价', () => import('./QuotationForm.vue')),
  '/pages/apps/coBuyer/upBuyList': page('挂牌求购', () => import('./ListingList.vue'), { refresh: true, props: { kind: 'request' } }),
  '/pages/apps/coBuyer/upBuyNew': page('挂牌发布', () => import('./ListingForm.vue'), { props: { kind: 'request' } }),
  '/pages/apps/coBuyer/upBuyDetail': page('挂牌详情', () => import('./ListingDetail.vue'), { props: { kind: 'request' } }),
  '/pages/apps/coSeller/upSellList': page('现货挂牌', () => import('./ListingList.vue'), { refresh: true, props: { kind: 'spot' } }),
  '/pages/apps/coSeller/upCangdanSellList': page('仓单挂牌', () => import('./ListingList.vue'), {
    refresh: true,
    props: { kind: 'receipt' },
  }),
  '/pages/apps/coSeller/upCangChooseList': page('选择仓单', () => import('./ReceiptChooser.vue')),
  '/pages/apps/coSeller/upSellNew': page('挂牌发布', () => import('./ListingForm.vue'), { props: { kind: 'spot' } }),
  '/pages/apps/coSeller/upCangSellNew': page('仓单挂牌', () => import('./ListingForm.vue'), { props: { kind: 'receipt' } }),
  '/pages/apps/coSeller/upSellDetail': page('挂牌详情', () => import('./ListingDetail.vue'), { props: { kind: 'spot' } }),
  '/pages/apps/coSeller/upCangSellDetail': page('仓单详情', () => import('./ListingDetail.vue'), { props: { kind: 'receipt' } }),
  '/pages/apps/buyerInquiry/buyerInquiryList': page('询价场次', () => import('./InquiryList.vue'), { refresh: true }),
  '/pages/apps/buyerInquiry/buyerInqueryDetail': page('创建场次', () => import('./InquiryForm.vue')),
  '/pages/apps/buyerInquiry/seletInfo': page('选择物资', () => import('./InquiryGoodsChooser.vue'), { refresh: true }),
  '/pages/apps/buyerInquiry/buyerInquiryResult': page('询价结果', () => import('./InquiryResults.vue'), { refresh: true }),
  '/pages/apps/buyerInquiry/buyerInquiryBaoJiaList': page('报价信息', () => import('./QuotationsReceived.vue'), { refresh: true }),
  '/pages/apps/buyerInquiry/buyerWindDetail': page('中选确认', () => import('./InquiryAward.vue')),
  '/pages/apps/sellerInquiry/sellerInquiryList': page('询价场次', () => import('./InquiryInvitations.vue'), { refresh: true }),
  '/pages/apps/sellerInquiry/sellerMyInquiry': page('我的报价', () => import('./QuotationsSent.vue'), { refresh: true }),
  '/pages/apps/sellerInquiry/sellerInqueryResult': page('询价公示', () => import('./InquiryPublicResults.vue'), { refresh: true }),
}
