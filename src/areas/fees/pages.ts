import { page } from '@/navigation/routes'

export const pages = {
  '/pages/apps/supply/financing/payment/index': page('费用付款', undefined, { refresh: true }),
  '/pages/apps/supply/financing/payment/add': page('新增'),
  '/pages/apps/supply/financing/payment/detail': page('详情'),
  '/pages/apps/supply/financing/payment/webview': page(''),
  '/pages/apps/supply/financing/invoiceApply/index': page('开票申请', undefined, { refresh: true }),
  '/pages/apps/supply/financing/invoiceApply/add': page('新增开票申请'),
  '/pages/apps/supply/financing/invoiceApply/detail': page('详情'),
  '/pages/apps/fund/feeSettlement/index': page('费用结算单', undefined, { refresh: true }),
  '/pages/apps/fund/feeSettlement/detail': page('结算单详情'),
  '/pages/apps/regulator/feeSettlement/index': page('费用结算单', undefined, { refresh: true }),
  '/pages/apps/regulator/feeSettlement/detail': page('结算单详情'),
  '/pages/apps/regulator/invoiceApply/index': page('开票申请', undefined, { refresh: true }),
  '/pages/apps/regulator/invoiceApply/detail': page('详情'),
  '/pages/apps/regulator/payment/index': page('费用收款', undefined, { refresh: true }),
  '/pages/apps/regulator/payment/detail': page('详情'),
}
