/** Fee statements, their payments and invoice applications. The borrower asks the members' server, the regulator finance management. */
import { call, client } from '@/protocol/client'

/**
 * Neither call carries `saves: true`, the mark that the clients below put on calls such as save,
 * submit and remove.
 */
export const feeSettle = client(
  {
    getList: call('com.quorin.scf.client.mobile.feeSettlement.list'),
    getDetail: call('com.quorin.scf.client.mobile.feeSettlement.detail'),
  },
  { pageKey: 'PAGE_ID', page: null },
)

/**
 * Has the same two method names as `feeSettle`, so code that is handed either client can call it
 * alike. The clients here whose ids lie under `scf.manage` all pass `root: 'manage'`; the id and
 * the root belong together.
 */
export const manageFeeSettle = client(
  {
    getList: call('com.quorin.scf.manage.mobile.feeSettlement.list'),
    getDetail: call('com.quorin.scf.manage.mobile.feeSettlement.detail'),
  },
  { root: 'manage', pageKey: 'PAGE_ID', page: null },
)

/** A payment's PAYMENT_WAY. */
export const [TRANSFER, ONLINE] = [1, 2]

/**
 * Some methods are named differently from the operations they call: `del` asks for `remove`,
 * `revoke` for `recall` and `getDetail` for `info`. `getStatementList` feeds the picker in
 * `chooseToPay`, which reads it page by page.
 */
export const payment = client(
  {
    getList: call('com.quorin.scf.client.mobile.payment.service.page'),
    save: call('com.quorin.scf.client.mobile.payment.service.save', { saves: true }),
    onlineContinue: call('com.quorin.scf.client.mobile.payment.service.online.continue'),
    del: call('com.quorin.scf.client.mobile.payment.service.remove', { saves: true }),
    submit: call('com.quorin.scf.client.mobile.payment.service.submit', { saves: true }),
    revoke: call('com.quorin.scf.client.mobile.payment.service.recall', { saves: true }),
    getDetail: call('com.quorin.scf.client.mobile.payment.service.info'),
    getStatementList: call('com.quorin.scf.client.mobile.payment.service.statement.page'),
    getCompanyInfo: call('com.quorin.scf.client.mobile.payment.service.companyInfo'),
  },
  { page: 'PG-647D-1953-8DF340B3' },
)

/**
 * The regulator reads payments and confirms them, so `saveConfirm` alone is marked `saves`. Its
 * detail operation is `detail`, where the borrower's is `info`.
 */
export const managePayment = client(
  {
    getList: call('com.quorin.scf.manage.mobile.payment.service.page'),
    getDetail: call('com.quorin.scf.manage.mobile.payment.service.detail'),
    saveConfirm: call('com.quorin.scf.manage.mobile.payment.service.confirm', { saves: true }),
  },
  { root: 'manage', page: 'PG-51B6-749D-FFB647C3' },
)

/**
 * `getStatementList` asks for `settlement`. `chooseToInvoice` passes it a query of its own and
 * drops the picker's, because this list comes whole. Unlike in `payment`, `revoke` and `del` are
 * also the server's words.
 */
export const invoiceApply = client(
  {
    getList: call('com.quorin.scf.client.mobile.invoiceApply.list'),
    getDetail: call('com.quorin.scf.client.mobile.invoiceApply.detail'),
    submit: call('com.quorin.scf.client.mobile.invoiceApply.submit', { saves: true }),
    revoke: call('com.quorin.scf.client.mobile.invoiceApply.revoke', { saves: true }),
    del: call('com.quorin.scf.client.mobile.invoiceApply.del', { saves: true }),
    save: call('com.quorin.scf.client.mobile.invoiceApply.save', { saves: true }),
    getStatementList: call('com.quorin.scf.client.mobile.invoiceApply.settlement'),
  },
  { pageKey: 'PAGE_ID' },
)

/**
 * Offers the same three methods as `managePayment`, but is set up with a `pageKey` in place of a
 * fixed `page`.
 */
export const manageInvoiceApply = client(
  {
    getList: call('com.quorin.scf.manage.mobile.invoiceApply.list'),
    getDetail: call('com.quorin.scf.manage.mobile.invoiceApply.detail'),
    saveConfirm: call('com.quorin.scf.manage.mobile.invoiceApply.confirm', { saves: true }),
  },
  { root: 'manage', pageKey: 'PAGE_ID' },
)
