/** What the warehouse keeper asks of finance management. */
import { call, client } from '@/protocol/client'

/**
 * Defaults for both clients below. `as const` keeps the literal types, where a plain object would
 * widen `root` and `pageKey` to string.
 */
const common = { root: 'manage', pageKey: 'PAGE_ID', page: null } as const

/**
 * `pageCancel` names its own `pageKey`, 'pageId', where the other calls rely on the shared
 * 'PAGE_ID'.
 */
export const receipt = client(
  {
    pageApply: call('com.quorin.scf.manage.mobile.receipt.audit.main'),
    auditApply: call('com.quorin.scf.manage.mobile.dam.warehouse.receipt.service.confirm'),
    pageCancel: call('com.quorin.scf.manage.mobile.receipt.cancel.audit.main', { pageKey: 'pageId' }),
    auditCancel: call('com.quorin.scf.manage.mobile.service.warehouse.receipt.audit.cancel'),
    pageSplit: call('com.quorin.scf.manage.mobile.receipt.split.audit.main'),
    auditSplit: call('com.quorin.scf.manage.mobile.dam.split.audit'),
  },
  common,
)

export const assess = client({ page: call('com.quorin.scf.manage.mobile.risk.assess.service.audit.main') }, common)
