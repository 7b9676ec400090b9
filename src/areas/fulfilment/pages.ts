/*
 * Maps the paths of payments, deliveries, settlements and invoices to the components that show
 * them, for buyer and seller. Several paths share one component, and `props` tell it which variant
 * to show: `side` for the two parties, `which` for one of the five delivery lists. Each component
 * sits behind an `import()` inside a function, so the table itself loads none of them. Navigation
 * elsewhere uses the same path strings, as the actions of the delivery lists do.
 */
import { page } from '@/navigation/routes'

/**
 * The paths are keys that other code opens by their exact text, so keep their spelling, also in
 * `seletKucun` and `sellSettleResisterDetail`, unless every caller changes along. Some differ very
 * little: under sellerDelivery, `deliveryRecord` shows the list `sent` and `deliveryRecords` the
 * list `arrivals`, while `deliveryRecords` under buyerDelivery shows `received`. A `which` has to
 * be a key of `lists` in deliveryLists.ts. `pullable` is set for pages that show lists and left
 * out for forms and details. `invoiceNew` and `invoiceListNew` open the same form, the second with
 * `blank`.
 */
export const pages = {
  '/pages/apps/buyerPay/payPendingList': page(() => import('./payments/PayableContracts.vue'), { pullable: true }),
  '/pages/apps/buyerPay/createPay': page(() => import('./payments/PaymentForm.vue')),
  '/pages/apps/buyerPay/payNotice': page(() => import('./payments/PaymentNotices.vue'), { pullable: true }),
  '/pages/apps/buyerPay/payNoticeDetail': page(() => import('./payments/PaymentNotice.vue')),
  '/pages/apps/buyerPay/payHistoryList': page(() => import('./payments/PaymentRecords.vue'), {
    pullable: true,
    props: { title: '付款记录', side: 'buyer' },
  }),
  '/pages/apps/buyerDelivery/deliveryPending': page(() => import('./deliveries/PendingDeliveries.vue'), {
    pullable: true,
    props: { side: 'buyer' },
  }),
  '/pages/apps/buyerDelivery/deliveryAdd': page(() => import('./deliveries/DeliveryApplication.vue')),
  '/pages/apps/buyerDelivery/deliveryAddKucun': page(() => import('./deliveries/StockPickup.vue')),
  '/pages/apps/buyerDelivery/seletKucun': page(() => import('./deliveries/WarehouseChooser.vue')),
  '/pages/apps/buyerDelivery/deliveryList': page(() => import('./deliveries/DeliveryList.vue'), {
    pullable: true,
    props: { title: '发货申请', which: 'applications' },
  }),
  '/pages/apps/buyerDelivery/deliveryRecords': page(() => import('./deliveries/DeliveryList.vue'), {
    pullable: true,
    props: { title: '发货记录', which: 'received' },
  }),
  '/pages/apps/buyerDelivery/confirmDelivery': page(() => import('./deliveries/ArrivalConfirmation.vue')),
  '/pages/apps/buyerDelivery/deliveryDetail': page(() => import('./deliveries/DeliveryDetail.vue'), {
    props: { title: '发货申请详情', side: 'buyer' },
  }),
  '/pages/apps/buyerSettle/buyerSettleList': page(() => import('./settlements/SettlementList.vue'), {
    pullable: true,
    props: { side: 'buyer' },
  }),
  '/pages/apps/buyerSettle/buyerSettleDetail': page(() => import('./settlements/SettlementDetail.vue'), { props: { side: 'buyer' } }),
  '/pages/apps/buyerInvoice/invoiceList': page(() => import('./invoices/InvoiceApplications.vue'), { pullable: true }),
  '/pages/apps/buyerInvoice/invoiceDetail': page(() => import('./invoices/InvoiceApplication.vue')),
  '/pages/apps/buyerInvoice/invoiceManage': page(() => import('./invoices/InvoiceList.vue'), { pullable: true, props: { side: 'buyer' } }),
  '/pages/apps/buyerInvoice/invoicePendingList': page(() => import('./invoices/SettledLines.vue'), { pullable: true }),
  '/pages/apps/buyerInvoice/invoiceNew': page(() => import('./invoices/InvoiceForm.vue')),
  '/pages/apps/buyerInvoice/invoiceListNew': page(() => import('./invoices/InvoiceForm.vue'), { props: { blank: true } }),
  '/pages/apps/buyerInvoice/chooseSettleList': page(() => import('./invoices/SettledLineChooser.vue'), { pullable: true }),
  '/pages/apps/sellerPay/payHistoryList': page(() => import('./payments/PaymentRecords.vue'), {
    pullable: true,
    props: { title: '收款信息', side: 'seller' },
  }),
  '/pages/apps/sellerDelivery/deliveryPending': page(() => import('./deliveries/PendingDeliveries.vue'), {
    pullable: true,
    props: { side: 'seller' },
  }),
  '/pages/apps/sellerDelivery/deliveryAdd': page(() => import('./deliveries/DeliveryForm.vue')),
  '/pages/apps/sellerDelivery/deliveryNotice': page(() => import('./deliveries/DeliveryList.vue'), {
    pullable: true,
    props: { title: '发货通知', which: 'notices' },
  }),
  '/pages/apps/sellerDelivery/deliveryDetail': page(() => import('./deliveries/DeliveryDetail.vue'), {
    props: { title: '发货通知详情', side: 'seller' },
  }),
  '/pages/apps/sellerDelivery/deliveryRecord': page(() => import('./deliveries/DeliveryList.vue'), {
    pullable: true,
    props: { title: '发货管理', which: 'sent' },
  }),
  '/pages/apps/sellerDelivery/deliverySign': page(() => import('@/shared/trade/SigningPage.vue'), { props: { title: '附件签章' } }),
  '/pages/apps/sellerDelivery/deliveryRecords': page(() => import('./deliveries/DeliveryList.vue'), {
    pullable: true,
    props: { title: '到货记录', which: 'arrivals' },
  }),
  '/pages/apps/sellerInvoice/invoiceManage': page(() => import('./invoices/InvoiceList.vue'), {
    pullable: true,
    props: { side: 'seller' },
  }),
  '/pages/apps/sellerSettle/settleManage': page(() => import('./settlements/SettlementList.vue'), {
    pullable: true,
    props: { side: 'seller' },
  }),
  '/pages/apps/sellerSettle/settleListPending': page(() => import('./settlements/PendingSettlements.vue'), { pullable: true }),
  '/pages/apps/sellerSettle/sellSettleDetail': page(() => import('./settlements/SettlementDetail.vue'), { props: { side: 'seller' } }),
  '/pages/apps/sellerSettle/settleAdd': page(() => import('./settlements/SettlementForm.vue')),
  '/pages/apps/sellerSettle/settleList': page(() => import('./settlements/SettlementRegistrations.vue'), { pullable: true }),
  '/pages/apps/sellerSettle/sellSettleResisterDetail': page(() => import('./settlements/SettlementRegistration.vue')),
}
