import { page } from '@/navigation/routes'

const statements = () => import('./StatementList.vue')
const statement = () => import('./StatementDetail.vue')
const payments = () => import('./PaymentList.vue')
const payment = () => import('./PaymentDetail.vue')
const invoices = () => import('./InvoiceList.vue')
const invoice = () => import('./InvoiceDetail.vue')

const borrower = { props: { side: 'borrower' } }
const regulator = { props: { side: 'regulator' } }

export const pages = {
  '/pages/apps/supply/financing/payment/index': page('费用付款', payments, { refresh: true, ...borrower }),
  '/pages/apps/supply/financing/payment/add': page('新增', () => import('./PaymentForm.vue')),
  '/pages/apps/supply/financing/payment/detail': page('详情', payment, borrower),
  '/pages/apps/supply/financing/payment/webview': page('', () => import('./BankPage.vue')),
  '/pages/apps/supply/financing/invoiceApply/index': page('开票申请', invoices, { refresh: true, ...borrower }),
  '/pages/apps/supply/financing/invoiceApply/add': page('新增开票申请', () => import('./InvoiceForm.vue')),
  '/pages/apps/supply/financing/invoiceApply/detail': page('详情', invoice, borrower),
  '/pages/apps/fund/feeSettlement/index': page('费用结算单', statements, { refresh: true, ...borrower }),
  '/pages/apps/fund/feeSettlement/detail': page('结算单详情', statement, borrower),
  '/pages/apps/regulator/feeSettlement/index': page('费用结算单', statements, { refresh: true, ...regulator }),
  '/pages/apps/regulator/feeSettlement/detail': page('结算单详情', statement, regulator),
  '/pages/apps/regulator/invoiceApply/index': page('开票申请', invoices, { refresh: true, ...regulator }),
  '/pages/apps/regulator/invoiceApply/detail': page('详情', invoice, regulator),
  '/pages/apps/regulator/payment/index': page('费用收款', payments, { refresh: true, ...regulator }),
  '/pages/apps/regulator/payment/detail': page('详情', payment, regulator),
}
