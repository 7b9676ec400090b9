/** Agreements are confirmed and signed on both servers, by operations of the same names. */
import { call, client } from '@/protocol/client'

/** For borrower and funder. */
export const clientContract = client(
  {
    signUrl: call('com.quorin.scf.client.mobile.contract.sign.url'),
    signSave: call('com.quorin.scf.client.mobile.contract.sign.save', { saves: true }),
    contractConfirm: call('com.quorin.scf.client.mobile.contract.confirm', { saves: true }),
    signCheck: call('com.quorin.scf.client.mobile.contract.lock.sign.check'),
    signInfo: call('com.quorin.scf.client.mobile.contract.signInfo'),
    getSuperviseList: call('com.quorin.scf.client.mobile.finance.contract.supervise.list'),
    getSuperviseDetail: call('com.quorin.scf.client.mobile.finance.contract.supervise.detail'),
    getRepurchaseList: call('com.quorin.scf.client.mobile.finance.contract.repurchase.list'),
    getRepurchaseDetail: call('com.quorin.scf.client.mobile.finance.contract.repurchase.detail'),
    // The funder's repurchase agreements. These five ids follow their neighbours' naming: check them against the server in use.
    getList: call('com.quorin.scf.client.mobile.funder.contract.repurchase.list'),
    getDetail: call('com.quorin.scf.client.mobile.funder.contract.repurchase.detail'),
    confirm: call('com.quorin.scf.client.mobile.funder.contract.repurchase.confirm', { saves: true }),
    createSignContract: call('com.quorin.scf.client.mobile.funder.contract.repurchase.createSignContract'),
    save: call('com.quorin.scf.client.mobile.funder.contract.repurchase.save', { saves: true }),
  },
  { pageKey: 'PAGE_ID' },
)

/** For regulator and keeper. */
export const manageContract = client(
  {
    signUrl: call('com.quorin.scf.manage.mobile.contract.sign.url'),
    signCheck: call('com.quorin.scf.manage.contract.lock.check'),
    signSave: call('com.quorin.scf.manage.contract.sign.save', { saves: true }),
    contractConfirm: call('com.quorin.scf.manage.contract.service.confirm', { saves: true }),
    signInfo: call('com.quorin.scf.manage.mobile.contract.signInfo'),
  },
  { root: 'manage', pageKey: 'PAGE_ID' },
)
