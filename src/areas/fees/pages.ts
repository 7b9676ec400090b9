/*
 * Maps route paths to the components that show them, with a loader for each so that its code is
 * imported only when the loader is called. The borrower's and the regulator's paths share the list
 * and detail components, and the `side` prop tells these whom they serve. The two forms and the
 * bank page have a borrower's path only and get no props.
 */
import { page } from '@/navigation/routes'

const statements = () => import('./StatementList.vue')
const statement = () => import('./StatementDetail.vue')
const payments = () => import('./PaymentList.vue')
const payment = () => import('./PaymentDetail.vue')
const invoices = () => import('./InvoiceList.vue')
const invoice = () => import('./InvoiceDetail.vue')

/**
 * Spread into a list's options beside `pullable`, or passed alone for a detail. The payment lists
 * write out their props instead, because they also need a `title`, and a second `props` key would
 * replace this one whole.
 */
const borrower = { props: { side: 'borrower' } }
const regulator = { props: { side: 'regulator' } }

/**
 * The six lists are `pullable`; no detail or form is.
 */
export const pages = {
  '/pages/apps/supply/financing/payment/index': page(payments, { pullable: true, props: { title: '费用付款', side: 'borrower' } }),
  '/pages/apps/supply/financing/payment/add': page(() => import('./PaymentForm.vue')),
  '/pages/apps/supply/financing/payment/detail': page(payment, borrower),
  '/pages/apps/supply/financing/payment/webview': page(() => import('./BankPage.vue')),
  '/pages/apps/supply/financing/invoiceApply/index': page(invoices, { pullable: true, ...borrower }),
  '/pages/apps/supply/financing/invoiceApply/add': page(() => import('./InvoiceForm.vue')),
  '/pages/apps/supply/financing/invoiceApply/detail': page(invoice, borrower),
  '/pages/apps/fund/feeSettlement/index': page(statements, { pullable: true, ...borrower }),
  '/pages/apps/fund/feeSettlement/detail': page(statement, borrower),
  '/pages/apps/regulator/feeSettlement/index': page(statements, { pullable: true, ...regulator }),
  '/pages/apps/regulator/feeSettlement/detail': page(statement, regulator),
  '/pages/apps/regulator/invoiceApply/index': page(invoices, { pullable: true, ...regulator }),
  '/pages/apps/regulator/invoiceApply/detail': page(invoice, regulator),
  '/pages/apps/regulator/payment/index': page(payments, { pullable: true, props: { title: '费用收款', side: 'regulator' } }),
  '/pages/apps/regulator/payment/detail': page(payment, regulator),
}
