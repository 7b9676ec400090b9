import { page } from '../../navigation/table'

export const pages = {
  '/pages/apps/supply/financing/inventory/index': page('库存查询', undefined, { refresh: true }),
  '/pages/apps/supply/financing/inventory/indexZj': page('质押库存查询-资金方', undefined, { refresh: true }),
  '/pages/apps/supply/financing/inventory/sign': page('监控'),
  '/pages/apps/supply/financing/receipt/index': page('仓单管理', undefined, { refresh: true }),
  '/pages/apps/supply/financing/receipt/detail': page('仓单详情'),
  '/pages/apps/supply/financing/receipt/sign': page('签章'),
  '/pages/apps/supply/financing/receiptApply/index': page('仓单申请', undefined, { refresh: true }),
  '/pages/apps/supply/financing/receiptApply/add': page('仓单申请'),
  '/pages/apps/supply/financing/receiptApply/detail': page('仓单详情'),
  '/pages/apps/supply/financing/receiptSplit/index': page('仓单拆分', undefined, { refresh: true }),
  '/pages/apps/supply/financing/receiptSplit/add': page('仓单拆分申请'),
  '/pages/apps/supply/financing/receiptSplit/sign': page('签章'),
  '/pages/apps/supply/financing/receiptSplit/detail': page('仓单拆分详情'),
  '/pages/apps/supply/financing/receiptCancel/index': page('仓单注销', undefined, { refresh: true }),
  '/pages/apps/supply/financing/receiptCancel/sign': page('签章'),
  '/pages/apps/supply/financing/receiptCancel/detail': page('仓单详情'),
  '/pages/apps/supply/financing/transferRecord/index': page('仓单转让记录', undefined, { refresh: true }),
  '/pages/apps/supply/financing/transferRecord/detail': page('仓单转让详情'),
}
