import { page } from '@/navigation/routes'

const goodsChooser = () => import('@/shared/logistics/GoodsChooser.vue')

export const pages = {
  '/pages/apps/multipleOperations/orderManageMent/orderRegistrationList': page('订单登记', () => import('./orders/OrderList.vue'), {
    refresh: true,
  }),
  '/pages/apps/multipleOperations/orderManageMent/orderRegistrationDetail': page('订单详情', () => import('./orders/OrderDetail.vue')),
  '/pages/apps/multipleOperations/orderManageMent/orderRegistrationNew': page('订单编辑', () => import('./orders/OrderForm.vue')),
  '/pages/apps/multipleOperations/orderManageMent/goodsList': page('选择物资', goodsChooser, { props: { use: 'order' } }),
  '/pages/apps/multipleOperations/orderManageMent/orderBaobiao': page('订单明细报表', () => import('./orders/OrderReport.vue'), {
    refresh: true,
  }),
  '/pages/apps/multipleOperations/sourceSupplyManagement/sourceSupplayList': page(
    '货源登记列表',
    () => import('./sources/SourceList.vue'),
    { refresh: true },
  ),
  '/pages/apps/multipleOperations/sourceSupplyManagement/selectGoods': page('选择货物名称', goodsChooser, {
    refresh: true,
    props: { use: 'name' },
  }),
  '/pages/apps/multipleOperations/comparePriceManagement/comparePriceResultList': page(
    '比价结果',
    () => import('./comparisons/ComparisonResults.vue'),
    { refresh: true },
  ),
  '/pages/apps/multipleOperations/comparePriceManagement/selectCompany': page(
    '选择承运商',
    () => import('./comparisons/CarrierChooser.vue'),
  ),
  '/pages/apps/multipleOperations/sourceSupplyManagement/sourceSupplyDetail': page('货源编辑', () => import('./sources/SourceForm.vue'), {
    refresh: true,
  }),
  '/pages/apps/multipleOperations/rentBoxManagement/rendBoxList': page('租箱管理列表', () => import('./rentals/RentalList.vue'), {
    refresh: true,
  }),
  '/pages/apps/multipleOperations/rentBoxManagement/rendBoxDetail': page('租箱登记编辑', () => import('./rentals/RentalForm.vue')),
  '/pages/apps/multipleOperations/comparePriceManagement/comparePriceRegisList': page(
    '比价登记',
    () => import('./comparisons/ComparisonList.vue'),
    { refresh: true },
  ),
  '/pages/apps/multipleOperations/comparePriceManagement/comparePriceRegisDetail': page(
    '比价登记编辑',
    () => import('./comparisons/ComparisonForm.vue'),
  ),
  '/pages/apps/buyer/line/logisticList': page('精品路线', () => import('./one-order/FeeRoutes.vue'), { refresh: true }),
  '/pages/apps/buyer/line/chooseOrderList': page('选择物资', goodsChooser, { refresh: true, props: { use: 'fee' } }),
  '/pages/apps/buyer/line/logisticNew': page('物流费用下单', () => import('./one-order/FeeOrder.vue')),
  '/pages/apps/vexaOrder/orderManage': page('我的订单', () => import('./one-order/OneOrderList.vue'), { refresh: true }),
  '/pages/apps/vexaOrder/vexaOrderDetail': page('订单详情', () => import('./one-order/OneOrderDetail.vue')),
  '/pages/apps/vexaOrder/shoppingSuccess': page('下单成功', () => import('./one-order/FeeOrderPlaced.vue')),
}
