import { page } from '@/navigation/routes'

export const pages = {
  '/pages/apps/buyer/salesHall/salesHallList': page('挂牌销售', () => import('./halls/TradeHall.vue'), {
    refresh: true,
    props: { side: 'sales' },
  }),
  '/pages/apps/buyer/purchaseHall/purchaseHallList': page('挂牌求购', () => import('./halls/TradeHall.vue'), {
    refresh: true,
    props: { side: 'purchases' },
  }),
  '/pages/apps/buyer/salesHall/salesHallDetail': page('商品详情', () => import('./product/ProductDetail.vue')),
  '/pages/apps/buyer/shopping/shoppinMakeSure': page('确认订单', () => import('./placing/PlaceOrder.vue')),
  '/pages/apps/buyer/shopping/shoppingSuccess': page('下单成功', () => import('./placing/OrderPlaced.vue')),
  '/pages/apps/buyer/shopping/shoppingCart': page('购物车', () => import('./cart/ShoppingCart.vue'), { refresh: true }),
  '/pages/apps/buyer/shopping/logisticGangkouListChoose': page('港口作业选择', () => import('./placing/FeeChooser.vue'), {
    refresh: true,
    props: { kind: 'port' },
  }),
  '/pages/apps/buyer/shopping/logisticListChoose': page('物流费用选择', () => import('./placing/FeeChooser.vue'), {
    refresh: true,
    props: { kind: 'route' },
  }),
  '/pages/apps/buyer/address/addressList': page('收货地址', () => import('./addresses/AddressList.vue')),
  '/pages/apps/buyer/address/addressDetail': page('地址详情', () => import('./addresses/AddressForm.vue')),
}
