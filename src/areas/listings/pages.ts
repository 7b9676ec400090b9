/*
 * Maps the paths of the listing pages to components that are loaded on demand. One list, one form
 * and one detail component serve all three kinds, and the `kind` prop tells them which they show.
 * The receipt chooser belongs to a single kind and gets no prop.
 */
import { page } from '@/navigation/routes'

/**
 * `kinds` repeats these paths, except the chooser's, so a path must be changed in both places.
 */
export const pages = {
  '/pages/apps/coBuyer/upBuyList': page(() => import('./ListingList.vue'), { pullable: true, props: { kind: 'request' } }),
  '/pages/apps/coBuyer/upBuyNew': page(() => import('./ListingForm.vue'), { props: { kind: 'request' } }),
  '/pages/apps/coBuyer/upBuyDetail': page(() => import('./ListingDetail.vue'), { props: { kind: 'request' } }),
  '/pages/apps/coSeller/upSellList': page(() => import('./ListingList.vue'), { pullable: true, props: { kind: 'spot' } }),
  '/pages/apps/coSeller/upCangdanSellList': page(() => import('./ListingList.vue'), { pullable: true, props: { kind: 'receipt' } }),
  '/pages/apps/coSeller/upCangChooseList': page(() => import('./ReceiptChooser.vue')),
  '/pages/apps/coSeller/upSellNew': page(() => import('./ListingForm.vue'), { props: { kind: 'spot' } }),
  '/pages/apps/coSeller/upCangSellNew': page(() => import('./ListingForm.vue'), { props: { kind: 'receipt' } }),
  '/pages/apps/coSeller/upSellDetail': page(() => import('./ListingDetail.vue'), { props: { kind: 'spot' } }),
  '/pages/apps/coSeller/upCangSellDetail': page(() => import('./ListingDetail.vue'), { props: { kind: 'receipt' } }),
}
