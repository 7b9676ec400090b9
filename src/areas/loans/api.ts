/** Loans and their repayment. */
import { call, client } from '@/protocol/client'

/** The funder's record of a loan. */
export const loanRegister = client(
  {
    getList: call('com.quorin.scf.client.funder.loan.register.page'),
    getProjectList: call('com.quorin.scf.client.funder.loan.register.project.page'),
    getProjectInfo: call('com.quorin.scf.client.funder.loan.register.project.info'),
    save: call('com.quorin.scf.client.funder.loan.register.save', { saves: true }),
  },
  { page: 'PG-395A-733C-B0774B64' },
)

/** The funder's audit of an application to repay. */
export const redeemAudit = client(
  {
    getList: call('com.quorin.scf.client.mobile.funder.redeem.page'),
    getDetail: call('com.quorin.scf.client.mobile.funder.redeem.detail'),
    audit: call('com.quorin.scf.client.mobile.funder.redeem.audit', { saves: true }),
    getBacklogCount: call('com.quorin.scf.client.mobile.funder.redeem.audit.count'),
  },
  { page: 'PG-09AB-0864-5D1B4561' },
)

/** The regulator's and the keeper's audit of a repayment. */
export const repayRegister = client(
  {
    getList: call('com.quorin.scf.manage.mobile.repay.register.audit.list'),
    getDetail: call('com.quorin.scf.manage.mobile.repay.register.audit.detail'),
    audit: call('com.quorin.scf.manage.mobile.repay.register.audit.save', { saves: true }),
  },
  { root: 'manage', page: 'PG-F4B0-AF45-F07D42B4' },
)
