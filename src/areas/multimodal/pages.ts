/*
 * Pairs each multimodal path with a function that imports its Vue component, so a component's code
 * is fetched when that function runs and not when this table loads. The paths are the strings that
 * navigation uses: `openOffer` goes to multipleGxDetail and `openRoute` to multipleDetail, so
 * renaming a key here means changing those calls too.
 */
import { page } from '@/navigation/routes'

/**
 * The chooser belongs to the shared logistics code, so the route below passes a prop to tell it
 * how it is used here.
 */
const goodsChooser = () => import('@/shared/logistics/GoodsChooser.vue')

/**
 * Left without a type annotation so that the keys stay literal; a `Record<string, …>` would widen
 * the app-wide path type to any string.
 */
export const pages = {
  '/pages/apps/multipleOperations/multipleIndex': page(() => import('./portal/MultimodalHome.vue'), { pullable: true }),
  '/pages/apps/multipleOperations/multipleList': page(() => import('./routes/RouteList.vue'), { pullable: true }),
  '/pages/apps/multipleOperations/multipleDetail': page(() => import('./routes/RouteDetail.vue')),
  '/pages/apps/multipleOperations/multipleGxList': page(() => import('./halls/HallList.vue'), { pullable: true }),
  '/pages/apps/multipleOperations/multipleGxDetail': page(() => import('./halls/OfferDetail.vue')),
  '/pages/apps/multipleOperations/multipleServe': page(() => import('./portal/LogisticsServices.vue')),
  '/pages/apps/multipleOperations/submitMultiple': page(() => import('./booking/OrderForm.vue')),
  '/pages/apps/multipleOperations/container': page(() => import('./booking/RentalForm.vue')),
  '/pages/apps/multipleOperations/priceCheck': page(() => import('./booking/ComparisonForm.vue')),
  '/pages/apps/multipleOperations/priceResult': page(() => import('./comparisons/ComparisonList.vue')),
  '/pages/apps/multipleOperations/carrier': page(() => import('./comparisons/CarrierChoice.vue')),
  '/pages/apps/multipleOperations/priceResultDetail': page(() => import('./comparisons/ComparisonDetail.vue')),
  '/pages/apps/multipleOperations/railWayEdite': page(() => import('./wagons/WagonRequest.vue')),
  '/pages/apps/multipleOperations/multipleGoodsList': page(goodsChooser, { props: { use: 'route' } }),
}
