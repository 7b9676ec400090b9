/*
 * Maps the keeper's route paths to their titles, components and options. Paths that end in `index`
 * are lists and ask for `refresh`, while those that end in `detail` do not.
 */
import { page } from '../../navigation/table'

/**
 * Four audit lists share this component and differ only in their `kind` prop. The import runs when
 * the function is called, not when this table is read.
 */
const audits = () => import('./AuditList.vue')

/**
 * Where `undefined` stands, no component is given; it keeps the options in third place.
 */
export const pages = {
  '/pages/apps/storager/receipt/manage/index': page('仓单管理', undefined, { refresh: true }),
  '/pages/apps/storager/receipt/manage/detail': page('仓单详情'),
  '/pages/apps/storager/receipt/transferRecord/index': page('仓单转让记录', undefined, { refresh: true }),
  '/pages/apps/storager/receipt/transferRecord/detail': page('仓单转让详情'),
  '/pages/apps/storager/receipt/apply/index': page('仓单申请审核', audits, { refresh: true, props: { kind: 'application' } }),
  '/pages/apps/storager/receipt/apply/detail': page('详情'),
  '/pages/apps/storager/receipt/split/index': page('仓单拆分审核', audits, { refresh: true, props: { kind: 'split' } }),
  '/pages/apps/storager/receipt/split/detail': page('拆分详情'),
  '/pages/apps/storager/receipt/cancel/index': page('仓单注销审核', audits, { refresh: true, props: { kind: 'cancellation' } }),
  '/pages/apps/storager/receipt/cancel/detail': page('详情'),
  '/pages/apps/storager/assess/audit/index': page('融资审核', audits, { refresh: true, props: { kind: 'assessment' } }),
  '/pages/apps/storager/assess/audit/detail': page('详情'),
  '/pages/apps/storager/risk/notice/index': page('风险预警通知', undefined, { refresh: true }),
}
