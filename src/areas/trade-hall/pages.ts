/*
 * Maps the trading hall's route paths to their screens, each imported through a function, so that
 * the map itself loads none of them. Some paths share a component and differ by a prop: TradeHall
 * by `side`, FeeChooser by `kind`. The halls, the cart and the fee choosers are pullable, the
 * other screens aren't.
 */
import { page } from '@/navigation/routes'

/**
 * These `side` values, 'sales' and 'purchases', aren't the 'buying' and 'supplying' that sideOf
 * returns.
 */
export const pages = {
  '/pages/apps/buyer/salesHall/salesHallList': page(() => import('./halls/TradeHall.vue'), { pullable: true, props: { side: 'sales' } }),
  '/pages/apps/buyer/purchaseHall/purchaseHallList': page(() => import('./halls/TradeHall.vue'), {
    pullable: true,
    props: { side: 'purchases' },
  }),
  '/pages/apps/buyer/salesHall/salesHallDetail': page(() => import('./product/ProductDetail.vue')),
  '/pages/apps/buyer/shopping/shoppinMakeSure': page(() => import('./placing/PlaceOrder.vue')),
  '/pages/apps/buyer/shopping/shoppingSuccess': page(() => import('./placing/OrderPlaced.vue')),
  '/pages/apps/buyer/shopping/shoppingCart': page(() => import('./cart/ShoppingCart.vue'), { pullable: true }),
  '/pages/apps/buyer/shopping/logisticGangkouListChoose': page(() => import('./placing/FeeChooser.vue'), {
    pullable: true,
    props: { kind: 'port' },
  }),
  '/pages/apps/buyer/shopping/logisticListChoose': page(() => import('./placing/FeeChooser.vue'), {
    pullable: true,
    props: { kind: 'route' },
  }),
  '/pages/apps/buyer/address/addressList': page(() => import('./addresses/AddressList.vue')),
  '/pages/apps/buyer/address/addressDetail': page(() => import('./addresses/AddressForm.vue')),
}
