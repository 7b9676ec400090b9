import { page } from '@/navigation/routes'

const audits = () => import('./KeeperAudits.vue')
const receipts = () => import('./ReceiptList.vue')
const receipt = () => import('./ReceiptDetail.vue')
const split = () => import('./split/SplitDetail.vue')
const transfers = () => import('./transfer/Transfers.vue')
const transfer = () => import('./transfer/TransferDetail.vue')
const pledged = () => import('./stock/PledgedStock.vue')
const camera = () => import('./stock/Camera.vue')
const signing = () => import('@/shared/finance/SigningPage.vue')

export const pages = {
  '/pages/apps/supply/financing/inventory/index': page('库存查询', () => import('./stock/OwnStock.vue'), { refresh: true }),
  '/pages/apps/supply/financing/inventory/indexZj': page('质押库存查询-资金方', pledged, { refresh: true, props: { side: 'funder' } }),
  '/pages/apps/supply/financing/inventory/sign': page('监控', camera, { props: { side: 'member' } }),
  '/pages/apps/supply/financing/receipt/index': page('仓单管理', receipts, { refresh: true, props: { side: 'owner' } }),
  '/pages/apps/supply/financing/receipt/detail': page('仓单详情', receipt, { props: { view: 'owner' } }),
  '/pages/apps/supply/financing/receipt/sign': page('签章', signing),
  '/pages/apps/supply/financing/receiptApply/index': page('仓单申请', () => import('./application/Applications.vue'), { refresh: true }),
  '/pages/apps/supply/financing/receiptApply/add': page('仓单申请', () => import('./application/ApplicationForm.vue')),
  '/pages/apps/supply/financing/receiptApply/detail': page('仓单详情', receipt, { props: { view: 'application' } }),
  '/pages/apps/supply/financing/receiptSplit/index': page('仓单拆分', () => import('./split/Splits.vue'), { refresh: true }),
  '/pages/apps/supply/financing/receiptSplit/add': page('仓单拆分申请', () => import('./split/SplitForm.vue')),
  '/pages/apps/supply/financing/receiptSplit/sign': page('签章', signing),
  '/pages/apps/supply/financing/receiptSplit/detail': page('仓单拆分详情', split, { props: { side: 'owner' } }),
  '/pages/apps/supply/financing/receiptCancel/index': page('仓单注销', () => import('./Cancellations.vue'), { refresh: true }),
  '/pages/apps/supply/financing/receiptCancel/sign': page('签章', signing),
  '/pages/apps/supply/financing/receiptCancel/detail': page('仓单详情', receipt, { props: { view: 'owner' } }),
  '/pages/apps/supply/financing/transferRecord/index': page('仓单转让记录', transfers, { refresh: true, props: { side: 'owner' } }),
  '/pages/apps/supply/financing/transferRecord/detail': page('仓单转让详情', transfer, { props: { side: 'owner' } }),
  '/pages/apps/regulator/assets/receipt/index': page('仓单追踪', receipts, { refresh: true, props: { side: 'regulator' } }),
  '/pages/apps/regulator/assets/receipt/detail': page('仓单详情', receipt, { props: { view: 'regulator' } }),
  '/pages/apps/regulator/assets/pledge/index': page('质押库存查询', pledged, { refresh: true, props: { side: 'regulator' } }),
  '/pages/apps/regulator/assets/pledge/video': page('监控', camera, { props: { side: 'regulator' } }),
  '/pages/apps/storager/receipt/manage/index': page('仓单管理', receipts, { refresh: true, props: { side: 'keeper' } }),
  '/pages/apps/storager/receipt/manage/detail': page('仓单详情', receipt, { props: { view: 'keeper' } }),
  '/pages/apps/storager/receipt/transferRecord/index': page('仓单转让记录', transfers, { refresh: true, props: { side: 'keeper' } }),
  '/pages/apps/storager/receipt/transferRecord/detail': page('仓单转让详情', transfer, { props: { side: 'keeper' } }),
  '/pages/apps/storager/receipt/apply/index': page('仓单申请审核', audits, { refresh: true, props: { kind: 'application' } }),
  '/pages/apps/storager/receipt/apply/detail': page('详情', receipt, { props: { view: 'audit' } }),
  '/pages/apps/storager/receipt/split/index': page('仓单拆分审核', audits, { refresh: true, props: { kind: 'split' } }),
  '/pages/apps/storager/receipt/split/detail': page('拆分详情', split, { props: { side: 'keeper' } }),
  '/pages/apps/storager/receipt/cancel/index': page('仓单注销审核', audits, { refresh: true, props: { kind: 'cancellation' } }),
  '/pages/apps/storager/receipt/cancel/detail': page('详情', receipt, { props: { view: 'audit' } }),
}
