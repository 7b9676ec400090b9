/** Financing applications, their audits and the projects that come of them. */
import { call, client } from '@/protocol/client'

/** Keeps `null`s in the answer: the form sends these records' empty values back, and counts a null limit as 0. */
const keepNull = true

/** The borrower's application. */
export const financeApply = client(
  {
    getList: call('com.quorin.scf.client.mobile.finance.apply.list'),
    getDetail: call('com.quorin.scf.client.mobile.finance.apply.stockPledge.detail', { keepNull }),
    submit: call('com.quorin.scf.client.mobile.finance.apply.submit', { saves: true }),
    revoke: call('com.quorin.scf.client.mobile.finance.apply.revoke', { saves: true }),
    del: call('com.quorin.scf.client.mobile.finance.apply.delete', { saves: true }),
    getProjectTypeList: call('com.quorin.scf.client.mobile.projectType'),
    getFinanceGoodsList: call('com.quorin.scf.client.mobile.finance.goods.select', { keepNull }),
    getFinanceGoods: call('com.quorin.scf.client.mobile.finance.goods.detail'),
    getWarehouseReceiptList: call('com.quorin.scf.client.mobile.finance.apply.stockList'),
    getWarehouseReceiptDetail: call('com.quorin.scf.client.mobile.finance.apply.stock.goods'),
    getGoodsList: call('com.quorin.scf.client.mobile.finance.apply.goodsList'),
    getCostDetail: call('com.quorin.scf.client.mobile.finance.apply.costList'),
    getQuota: call('com.quorin.scf.client.mobile.finance.apply.quota', { keepNull }),
    getAcountList: call('com.quorin.scf.client.mobile.finance.apply.banckAcount'),
    save: call('com.quorin.scf.client.mobile.finance.apply.save', { saves: true }),
    /** Saves a stored application on the way to its signature. It submits nothing, and can make no second bill. */
    saveBeforeSigning: call('com.quorin.scf.client.mobile.finance.apply.save', { saves: true, repeatable: true }),
    createSignContract: call('com.quorin.scf.client.mobile.apply.contract.lock.createSignContract'),
    getFinanceGoodsCost: call('com.quorin.scf.client.mobile.apply.getFinanceGoodsCost'),
    interestCalc: call('com.quorin.scf.client.common.scf.apply.interest.calc'),
  },
  { pageKey: 'PAGE_ID', page: 'PG-91BD-1877-778B4999' },
)

/** The regulator's audit of it. */
export const applyAudit = client(
  {
    getList: call('com.quorin.scf.manage.mobile.scfApply.audit.list'),
    getDetail: call('com.quorin.scf.manage.mobile.scfApply.audit.detail'),
    saveAudit: call('com.quorin.scf.manage.mobile.scfApply.audit.save', { saves: true }),
  },
  { root: 'manage', page: 'PG-9C29-597B-0697449B' },
)

export const projectTrack = client(
  {
    getList: call('com.quorin.scf.manage.mobile.project.track.list'),
    getDetail: call('com.quorin.scf.manage.mobile.project.track.detail'),
    getProjectDetailTrack: call('com.quorin.scf.manage.mobile.project.track.track'),
    getProjectDetailRisk: call('com.quorin.scf.manage.mobile.project.track.risk'),
  },
  { root: 'manage', page: 'PG-5E0B-92E4-60724BB0' },
)

export const keeperAssess = client(
  {
    page: call('com.quorin.scf.manage.mobile.risk.assess.service.audit.main'),
  },
  { root: 'manage', pageKey: 'PAGE_ID', page: null },
)
