import { page } from '@/navigation/routes'

export const pages = {
  '/pages/apps/buyerPay/payPendingList': page('待付款', () => import('./payments/PayableContracts.vue'), { refresh: true }),
  '/pages/apps/buyerPay/createPay': page('付款', () => import('./payments/PaymentForm.vue')),
  '/pages/apps/buyerPay/payNotice': page('付款通知', () => import('./payments/PaymentNotices.vue'), { refresh: true }),
  '/pages/apps/buyerPay/payNoticeDetail': page('付款详情', () => import('./payments/PaymentNotice.vue')),
  '/pages/apps/buyerPay/payHistoryList': page('付款记录', () => import('./payments/PaymentRecords.vue'), {
    refresh: true,
    props: { side: 'buyer' },
  }),
  '/pages/apps/buyerDelivery/deliveryPending': page('待发货', () => import('./deliveries/PendingDeliveries.vue'), {
    refresh: true,
    props: { side: 'buyer' },
  }),
  '/pages/apps/buyerDelivery/deliveryAdd': page('发货申请', () => import('./deliveries/DeliveryApplication.vue')),
  '/pages/apps/buyerDelivery/deliveryAddKucun': page('库存提货', () => import('./deliveries/StockPickup.vue')),
  '/pages/apps/buyerDelivery/seletKucun': page('仓库列表', () => import('./deliveries/WarehouseChooser.vue')),
  '/pages/apps/buyerDelivery/deliveryList': page('发货申请', () => import('./deliveries/DeliveryList.vue'), {
    refresh: true,
    props: { which: 'applications' },
  }),
  '/pages/apps/buyerDelivery/deliveryRecords': page('发货记录', () => import('./deliveries/DeliveryList.vue'), {
    refresh: true,
    props: { which: 'received' },
  }),
  '/pages/apps/buyerDelivery/confirmDelivery': page('到货确认', () => import('./deliveries/ArrivalConfirmation.vue')),
  '/pages/apps/buyerDelivery/deliveryDetail': page('发货申请详情', () => import('./deliveries/DeliveryDetail.vue'), {
    props: { side: 'buyer' },
  }),
  '/pages/apps/buyerSettle/buyerSettleList': page('结算管理', () => import('./settlements/SettlementList.vue'), {
    refresh: true,
    props: { side: 'buyer' },
  }),
  '/pages/apps/buyerSettle/buyerSettleDetail': page('结算详情', () => import('./settlements/SettlementDetail.vue'), {
    props: { side: 'buyer' },
  }),
  '/pages/apps/buyerInvoice/invoiceList': page('开票申请列表', () => import('./invoices/InvoiceApplications.vue'), { refresh: true }),
  '/pages/apps/buyerInvoice/invoiceDetail': page('开票申请详情', () => import('./invoices/InvoiceApplication.vue')),
  '/pages/apps/buyerInvoice/invoiceManage': page('发票管理', () => import('./invoices/InvoiceList.vue'), {
    refresh: true,
    props: { side: 'buyer' },
  }),
  '/pages/apps/buyerInvoice/invoicePendingList': page('待开票', () => import('./invoices/SettledLines.vue'), { refresh: true }),
  '/pages/apps/buyerInvoice/invoiceNew': page('列表选择开票', () => import('./invoices/InvoiceForm.vue')),
  '/pages/apps/buyerInvoice/invoiceListNew': page('列表开票', () => import('./invoices/InvoiceForm.vue'), { props: { blank: true } }),
  '/pages/apps/buyerInvoice/chooseSettleList': page('结算明细列表', () => import('./invoices/SettledLineChooser.vue'), { refresh: true }),
  '/pages/apps/sellerPay/payHistoryList': page('收款信息', () => import('./payments/PaymentRecords.vue'), {
    refresh: true,
    props: { side: 'seller' },
  }),
  '/pages/apps/sellerDelivery/deliveryPending': page('待发货', () => import('./deliveries/PendingDeliveries.vue'), {
    refresh: true,
    props: { side: 'seller' },
  }),
  '/pages/apps/sellerDelivery/deliveryAdd': page('新增发货', () => import('./deliveries/DeliveryForm.vue')),
  '/pages/apps/sellerDelivery/deliveryNotice': page('发货通知', () => import('./deliveries/DeliveryList.vue'), {
    refresh: true,
    props: { which: 'notices' },
  }),
  '/pages/apps/sellerDelivery/deliveryDetail': page('发货通知详情', () => import('./deliveries/DeliveryDetail.vue'), {
    props: { side: 'seller' },
  }),
  '/pages/apps/sellerDelivery/deliveryRecord': page('发货记录', () => import('./deliveries/DeliveryList.vue'), {
    refresh: true,
    props: { which: 'sent' },
  }),
  '/pages/apps/sellerDelivery/deliverySign': page('附件签章', () => import('@/shared/trade/SigningPage.vue')),
  '/pages/apps/sellerDelivery/deliveryRecords': page('到货记录', () => import('./deliveries/DeliveryList.vue'), {
    refresh: true,
    props: { which: 'arrivals' },
  }),
  '/pages/apps/sellerInvoice/invoiceManage': page('发票管理', () => import('./invoices/InvoiceList.vue'), {
    refresh: true,
    props: { side: 'seller' },
  }),
  '/pages/apps/sellerSettle/settleManage': page('结算管理', () => import('./settlements/SettlementList.vue'), {
    refresh: true,
    props: { side: 'seller' },
  }),
  '/pages/apps/sellerSettle/settleListPending': page('待结算', () => import('./settlements/PendingSettlements.vue'), { refresh: true }),
  '/pages/apps/sellerSettle/sellSettleDetail': page('结算详情', () => import('./settlements/SettlementDetail.vue'), {
    props: { side: 'seller' },
  }),
  '/pages/apps/sellerSettle/settleAdd': page('结算登记新增', () => import('./settlements/SettlementForm.vue')),
  '/pages/apps/sellerSettle/settleList': page('结算登记', () => import('./settlements/SettlementRegistrations.vue'), { refresh: true }),
  '/pages/apps/sellerSettle/sellSettleResisterDetail': page('结算登记详情', () => import('./settlements/SettlementRegistration.vue')),
}
