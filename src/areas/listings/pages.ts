import { page } from '../../navigation/table'

export const pages = {
  '/pages/apps/buyer/salesHall/inqueryList': page('采购询价', undefined, { refresh: true }),
  '/pages/apps/buyer/salesHall/inqueriyNoticeDetail': page('公告详情'),
  '/pages/apps/buyer/salesHall/inqueryDetail': page('询价报价'),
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
  '/pages/apps/buyerInquiry/buyerInquiryList': page('询价场次', undefined, { refresh: true }),
  '/pages/apps/buyerInquiry/buyerInqueryDetail': page('创建场次'),
  '/pages/apps/buyerInquiry/seletInfo': page('选择物资'),
  '/pages/apps/buyerInquiry/buyerInquiryResult': page('询价结果', undefined, { refresh: true }),
  '/pages/apps/buyerInquiry/buyerInquiryBaoJiaList': page('报价信息', undefined, { refresh: true }),
  '/pages/apps/buyerInquiry/buyerWindDetail': page('中选确认'),
  '/pages/apps/sellerInquiry/sellerInquiryList': page('询价场次', undefined, { refresh: true }),
  '/pages/apps/sellerInquiry/sellerMyInquiry': page('我的报价', undefined, { refresh: true }),
  '/pages/apps/sellerInquiry/sellerInqueryResult': page('询价公示', undefined, { refresh: true }),
}
