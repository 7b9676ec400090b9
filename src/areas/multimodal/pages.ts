import { page } from '@/navigation/routes'

const goodsChooser = () => import('@/shared/logistics/GoodsChooser.vue')

export const pages = {
  '/pages/apps/multipleOperations/multipleIndex': page('多式联运下单首页', undefined, { refresh: true }),
  '/pages/apps/multipleOperations/multipleList': page('精品路线列表', undefined, { refresh: true }),
  '/pages/apps/multipleOperations/multipleDetail': page('精品路线详情'),
  '/pages/apps/multipleOperations/multipleGxList': page('供需大厅列表', undefined, { refresh: true }),
  '/pages/apps/multipleOperations/multipleGxDetail': page('供需大厅详情'),
  '/pages/apps/multipleOperations/multipleServe': page('物流服务'),
  '/pages/apps/multipleOperations/submitMultiple': page('多式联运下单'),
  '/pages/apps/multipleOperations/container': page('一键箱管'),
  '/pages/apps/multipleOperations/priceCheck': page('方案比价'),
  '/pages/apps/multipleOperations/priceResult': page('方案结果'),
  '/pages/apps/multipleOperations/carrier': page('选择承运商'),
  '/pages/apps/multipleOperations/priceResultDetail': page('方案结果详情'),
  '/pages/apps/multipleOperations/railWayEdite': page('铁路请车'),
  '/pages/apps/multipleOperations/multipleGoodsList': page('多式联运货物列表', goodsChooser, { props: { use: 'route' } }),
}
