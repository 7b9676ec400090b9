/*
 * Maps the addresses of the logistics pages to the components that show them. Each entry hands
 * `page` a loader built on a dynamic import, so a component's code is fetched when its loader runs
 * and not when this map is read. Options beside the loader mark a page as pullable or give its
 * component fixed props.
 */
import { page } from '@/navigation/routes'

/**
 * One loader serves three addresses; the `use` prop (order, name or fee) tells the component which
 * of them it was opened for. The order's goods list, unlike the other two, isn't pullable.
 */
const goodsChooser = () => import('@/shared/logistics/GoodsChooser.vue')

/**
 * The keys are repeated as plain strings in paths.ts and in the registers' `list` and `form`. Odd
 * spellings such as sourceSupplayList and rendBoxDetail must therefore stay the same in both
 * places, or opening a page would no longer find its entry.
 */
export const pages = {
  '/pages/apps/multipleOperations/orderManageMent/orderRegistrationList': page(() => import('./orders/OrderList.vue'), { pullable: true }),
  '/pages/apps/multipleOperations/orderManageMent/orderRegistrationDetail': page(() => import('./orders/OrderDetail.vue')),
  '/pages/apps/multipleOperations/orderManageMent/orderRegistrationNew': page(() => import('./orders/OrderForm.vue')),
  '/pages/apps/multipleOperations/orderManageMent/goodsList': page(goodsChooser, { props: { use: 'order' } }),
  '/pages/apps/multipleOperations/orderManageMent/orderBaobiao': page(() => import('./orders/OrderReport.vue'), { pullable: true }),
  '/pages/apps/multipleOperations/sourceSupplyManagement/sourceSupplayList': page(() => import('./sources/SourceList.vue'), {
    pullable: true,
  }),
  '/pages/apps/multipleOperations/sourceSupplyManagement/selectGoods': page(goodsChooser, { pullable: true, props: { use: 'name' } }),
  '/pages/apps/multipleOperations/comparePriceManagement/comparePriceResultList': page(
    () => import('./comparisons/ComparisonResults.vue'),
    { pullable: true },
  ),
  '/pages/apps/multipleOperations/comparePriceManagement/selectCompany': page(() => import('./comparisons/CarrierChooser.vue')),
  '/pages/apps/multipleOperations/sourceSupplyManagement/sourceSupplyDetail': page(() => import('./sources/SourceForm.vue'), {
    pullable: true,
  }),
  '/pages/apps/multipleOperations/rentBoxManagement/rendBoxList': page(() => import('./rentals/RentalList.vue'), { pullable: true }),
  '/pages/apps/multipleOperations/rentBoxManagement/rendBoxDetail': page(() => import('./rentals/RentalForm.vue')),
  '/pages/apps/multipleOperations/comparePriceManagement/comparePriceRegisList': page(() => import('./comparisons/ComparisonList.vue'), {
    pullable: true,
  }),
  '/pages/apps/multipleOperations/comparePriceManagement/comparePriceRegisDetail': page(() => import('./comparisons/ComparisonForm.vue')),
  '/pages/apps/buyer/line/logisticList': page(() => import('./one-order/FeeRoutes.vue'), { pullable: true }),
  '/pages/apps/buyer/line/chooseOrderList': page(goodsChooser, { pullable: true, props: { use: 'fee' } }),
  '/pages/apps/buyer/line/logisticNew': page(() => import('./one-order/FeeOrder.vue')),
  '/pages/apps/vexaOrder/orderManage': page(() => import('./one-order/OneOrderList.vue'), { pullable: true }),
  '/pages/apps/vexaOrder/vexaOrderDetail': page(() => import('./one-order/OneOrderDetail.vue')),
  '/pages/apps/vexaOrder/shoppingSuccess': page(() => import('./one-order/FeeOrderPlaced.vue')),
}
