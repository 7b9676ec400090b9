import { page } from '@/navigation/routes'

export const pages = {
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
}
