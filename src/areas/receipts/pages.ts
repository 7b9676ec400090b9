import { page } from '@/navigation/routes'

const audits = () => import('./KeeperAudits.vue')
const signing = () => import('@/shared/finance/SigningPage.vue')

export const pages = {
  '/pages/apps/supply/financing/inventory/index': page('库存查询', undefined, { refresh: true }),
  '/pages/apps/supply/financing/inventory/indexZj': page('质押库存查询-资金方', undefined, { refresh: true }),
  '/pages/apps/supply/financing/inventory/sign': page('监控'),
  '/pages/apps/supply/financing/receipt/index': page('仓单管理', undefined, { refresh: true }),
  '/pages/apps/supply/financing/receipt/detail': page('仓单详情'),
  '/pages/apps/supply/financing/receipt/sign': page('签章', signing),
  '/pages/apps/supply/financing/receiptApply/index': page('仓单申请', undefined, { refresh: true }),
  '/pages/apps/supply/financing/receiptApply/add': page('仓单申请'),
  '/pages/apps/supply/financing/receiptApply/detail': page('仓单详情'),
  '/pages/apps/supply/financing/receiptSplit/index': page('仓单拆分', undefined, { refresh: true }),
  '/pages/apps/supply/financing/receiptSplit/add': page('仓单拆分申请'),
  '/pages/apps/supply/financing/receiptSplit/sign': page('签章', signing),
  '/pages/apps/supply/financing/receiptSplit/detail': page('仓单拆分详情'),
  '/pages/apps/supply/financing/receiptCancel/index': page('仓单注销', undefined, { refresh: true }),
  '/pages/apps/supply/financing/receiptCancel/sign': page('签章', signing),
  '/pages/apps/supply/financing/receiptCancel/detail': page('仓单详情'),
  '/pages/apps/supply/financing/transferRecord/index': page('仓单转让记录', undefined, { refresh: true }),
  '/pages/apps/supply/financing/transferRecord/detail': page('仓单转让详情'),
  '/pages/apps/regulator/assets/receipt/index': page('仓单追踪', undefined, { refresh: true }),
  '/pages/apps/regulator/assets/receipt/detail': page('仓单详情'),
  '/pages/apps/regulator/assets/pledge/index': page('质押库存查询', undefined, { refresh: true }),
  '/pages/apps/regulator/assets/pledge/video': page(''),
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
}
