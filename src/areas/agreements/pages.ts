/*
 * Registers the list, detail, signing and approval pages of all agreement views. Lists share one
 * component and details another, and the title and view name in their props tell them apart.
 * Signing and approval pages are registered without props, so nothing here tells them which view
 * they serve.
 */
import { page } from '@/navigation/routes'

/**
 * The view name has to be a key of views in views.ts. It is typed as a plain string, so the
 * compiler doesn't compare the two.
 */
const list = (title: string, view: string) => page(() => import('./AgreementList.vue'), { pullable: true, props: { title, view } })
const detail = (title: string, view: string) => page(() => import('./AgreementDetail.vue'), { props: { title, view } })
const approval = () => import('./Approval.vue')
const signing = () => import('@/shared/finance/SigningPage.vue')

/**
 * The part of a path before its last segment equals the folder of its view in views.ts, so both
 * must change together. For example, managedWarehouse has the folder
 * /pages/apps/regulator/contract/warehouse, and its pages add index, detail, audit and sign. Only
 * the regulator paths have an audit page.
 */
export const pages = {
  '/pages/apps/supply/financing/contract/repurchase/index': list('回购协议', 'borrowerRepurchase'),
  '/pages/apps/supply/financing/contract/repurchase/sign': page(signing),
  '/pages/apps/supply/financing/contract/repurchase/detail': detail('合同详情', 'borrowerRepurchase'),
  '/pages/apps/supply/financing/contract/supervise/index': list('客户监管协议', 'borrowerSupervision'),
  '/pages/apps/supply/financing/contract/supervise/sign': page(signing),
  '/pages/apps/supply/financing/contract/supervise/detail': detail('合同详情', 'borrowerSupervision'),
  '/pages/apps/funder/contract/repurchase/index': list('回购协议', 'funderRepurchase'),
  '/pages/apps/funder/contract/repurchase/detail': detail('合同详情', 'funderRepurchase'),
  '/pages/apps/funder/contract/repurchase/sign': page(signing),
  '/pages/apps/regulator/contract/warehouse/index': list('仓库合作协议', 'managedWarehouse'),
  '/pages/apps/regulator/contract/warehouse/detail': detail('详情', 'managedWarehouse'),
  '/pages/apps/regulator/contract/warehouse/audit': page(approval),
  '/pages/apps/regulator/contract/warehouse/sign': page(signing),
  '/pages/apps/regulator/contract/supervise/index': list('客户监管协议', 'managedSupervision'),
  '/pages/apps/regulator/contract/supervise/detail': detail('详情', 'managedSupervision'),
  '/pages/apps/regulator/contract/supervise/sign': page(signing),
  '/pages/apps/regulator/contract/supervise/audit': page(approval),
  '/pages/apps/regulator/contract/repurchase/index': list('回购协议', 'managedRepurchase'),
  '/pages/apps/regulator/contract/repurchase/detail': detail('详情', 'managedRepurchase'),
  '/pages/apps/regulator/contract/repurchase/sign': page(signing),
  '/pages/apps/regulator/contract/repurchase/audit': page(approval),
}
