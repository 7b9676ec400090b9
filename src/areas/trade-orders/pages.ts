/*
 * Ties the order paths to screens that are loaded on demand. Buyer and seller share the list and
 * detail components, which learn their role from the side prop; both tracking paths open Track.vue
 * and differ only in title.
 */
import { page } from '@/navigation/routes'

export const pages = {
  '/pages/apps/buyer/order/buyerOrderList': page(() => import('./OrderList.vue'), { pullable: true, props: { side: 'buyer' } }),
  '/pages/apps/buyer/order/buyerOrderDetail': page(() => import('./OrderDetail.vue'), { props: { side: 'buyer' } }),
  '/pages/apps/buyer/order/shipLogistic': page(() => import('./logistics/Track.vue'), { props: { title: '船讯轨迹' } }),
  '/pages/apps/buyer/order/quoriMap': page(() => import('./logistics/Track.vue'), { props: { title: '物流轨迹' } }),
  '/pages/apps/sellerOrder/sellerOrderList': page(() => import('./OrderList.vue'), { pullable: true, props: { side: 'seller' } }),
  '/pages/apps/sellerOrder/sellerOrderDetail': page(() => import('./OrderDetail.vue'), { props: { side: 'seller' } }),
}
