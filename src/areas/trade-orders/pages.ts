import { page } from '@/navigation/routes'

export const pages = {
  '/pages/apps/buyer/order/buyerOrderList': page('我的订单', () => import('./OrderList.vue'), { refresh: true, props: { side: 'buyer' } }),
  '/pages/apps/buyer/order/buyerOrderDetail': page('订单详情', () => import('./OrderDetail.vue'), { props: { side: 'buyer' } }),
  '/pages/apps/buyer/order/shipLogistic': page('船讯轨迹', () => import('./logistics/Track.vue')),
  '/pages/apps/buyer/order/quoriMap': page('物流轨迹', () => import('./logistics/Track.vue')),
  '/pages/apps/sellerOrder/sellerOrderList': page('我的订单', () => import('./OrderList.vue'), {
    refresh: true,
    props: { side: 'seller' },
  }),
  '/pages/apps/sellerOrder/sellerOrderDetail': page('订单详情', () => import('./OrderDetail.vue'), { props: { side: 'seller' } }),
}
