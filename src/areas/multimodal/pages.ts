import { page } from '@/navigation/routes'

const goodsChooser = () => import('@/shared/logistics/GoodsChooser.vue')

export const pages = {
  '/pages/apps/multipleOperations/multipleIndex': page('多式联运下单首页', () => import('./portal/MultimodalHome.vue'), { refresh: true }),
  '/pages/apps/multipleOperations/multipleList': page('精品路线列表', () => import('./routes/RouteList.vue'), { refresh: true }),
  '/pages/apps/multipleOperations/multipleDetail': page('精品路线详情', () => import('./routes/RouteDetail.vue')),
  '/pages/apps/multipleOperations/multipleGxList': page('供需大厅列表', () => import('./halls/HallList.vue'), { refresh: true }),
  '/pages/apps/multipleOperations/multipleGxDetail': page('供需大厅详情', () => import('./halls/OfferDetail.vue')),
  '/pages/apps/multipleOperations/multipleServe': page('物流服务', () => import('./portal/LogisticsServices.vue')),
  '/pages/apps/multipleOperations/submitMultiple': page('多式联运下单', () => import('./booking/OrderForm.vue')),
  '/pages/apps/multipleOperations/container': page('一键箱管', () => import('./booking/RentalForm.vue')),
  '/pages/apps/multipleOperations/priceCheck': page('方案比价', () => import('./booking/ComparisonForm.vue')),
  '/pages/apps/multipleOperations/priceResult': page('方案结果', () => import('./comparisons/ComparisonList.vue')),
  '/pages/apps/multipleOperations/carrier': page('选择承运商', () => import('./comparisons/CarrierChoice.vue')),
  '/pages/apps/multipleOperations/priceResultDetail': page('方案结果详情', () => import('./comparisons/ComparisonDetail.vue')),
  '/pages/apps/multipleOperations/railWayEdite': page('铁路请车', () => import('./wagons/WagonRequest.vue')),
  '/pages/apps/multipleOperations/multipleGoodsList': page('多式联运货物列表', goodsChooser, { props: { use: 'route' } }),
}
