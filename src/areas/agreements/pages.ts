import { page } from '@/navigation/routes'

const approval = () => import('@/shared/finance/Approval.vue')
const signing = () => import('@/shared/finance/SigningPage.vue')

export const pages = {
  '/pages/apps/supply/financing/contract/repurchase/index': page('回购协议', undefined, { refresh: true }),
  '/pages/apps/supply/financing/contract/repurchase/sign': page('', signing),
  '/pages/apps/supply/financing/contract/repurchase/detail': page('合同详情'),
  '/pages/apps/supply/financing/contract/supervise/index': page('客户监管协议', undefined, { refresh: true }),
  '/pages/apps/supply/financing/contract/supervise/sign': page('', signing),
  '/pages/apps/supply/financing/contract/supervise/detail': page('合同详情'),
  '/pages/apps/funder/contract/repurchase/index': page('回购协议', undefined, { refresh: true }),
  '/pages/apps/funder/contract/repurchase/detail': page('合同详情'),
  '/pages/apps/funder/contract/repurchase/sign': page('', signing),
  '/pages/apps/regulator/contract/warehouse/index': page('仓库合作协议', undefined, { refresh: true }),
  '/pages/apps/regulator/contract/warehouse/detail': page('详情'),
  '/pages/apps/regulator/contract/warehouse/audit': page('', approval),
  '/pages/apps/regulator/contract/warehouse/sign': page('', signing),
  '/pages/apps/regulator/contract/supervise/index': page('客户监管协议', undefined, { refresh: true }),
  '/pages/apps/regulator/contract/supervise/detail': page('详情'),
  '/pages/apps/regulator/contract/supervise/sign': page('', signing),
  '/pages/apps/regulator/contract/supervise/audit': page('', approval),
  '/pages/apps/regulator/contract/repurchase/index': page('回购协议', undefined, { refresh: true }),
  '/pages/apps/regulator/contract/repurchase/detail': page('详情'),
  '/pages/apps/regulator/contract/repurchase/sign': page('', signing),
  '/pages/apps/regulator/contract/repurchase/audit': page('', approval),
}
