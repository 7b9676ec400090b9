import { page } from '@/navigation/routes'

const signing = () => import('@/shared/finance/SigningPage.vue')

export const pages = {
  '/pages/apps/supply/financing/scfApply/addPrepay': page('新增融资申请'),
  '/pages/apps/supply/financing/repaymentapply/index': page('还款申请', undefined, { refresh: true }),
  '/pages/apps/supply/financing/repaymentapply/detail': page('还款申请详情'),
  '/pages/apps/supply/financing/repaymentapply/add': page('还款申请新增'),
  '/pages/apps/supply/financing/repaymentregistration/index': page('还款登记', undefined, { refresh: true }),
  '/pages/apps/supply/financing/repaymentregistration/add': page('登记'),
  '/pages/apps/supply/financing/repaymentregistration/detail': page('还款详情'),
  '/pages/apps/supply/financing/repaymentregistration/sign': page('签章', signing),
  '/pages/apps/supply/financing/repaymentregistration/indexZj': page('还款登记审核-资金方', undefined, { refresh: true }),
  '/pages/apps/supply/financing/repaymentregistration/detailZj': page('还款详情-资金方'),
  '/pages/apps/supply/financing/repaymentregistration/signZj': page('资金方签章', signing),
  '/pages/apps/supply/financing/repaymentrecord/index': page('还款记录', undefined, { refresh: true }),
  '/pages/apps/funder/loanRegister/index': page('放款登记', undefined, { refresh: true }),
  '/pages/apps/funder/loanRegister/add': page('放款登记'),
  '/pages/apps/funder/redeemAudit/index': page('还款申请审核', undefined, { refresh: true }),
  '/pages/apps/funder/redeemAudit/detail': page('还款申请详情'),
  '/pages/apps/regulator/project/repayRegister/index': page('还款登记审核', undefined, { refresh: true }),
  '/pages/apps/regulator/project/repayRegister/detail': page('详情'),
  '/pages/apps/regulator/project/loanRecord/index': page('放款记录', undefined, { refresh: true }),
  '/pages/apps/regulator/project/pledgeRecord/index': page('质押记录', undefined, { refresh: true }),
  '/pages/apps/regulator/project/repaymentrecord/index': page('还款记录', undefined, { refresh: true }),
  '/pages/apps/regulator/project/rePledgeRecord/index': page('解押记录', undefined, { refresh: true }),
  '/pages/apps/regulator/project/repurchasePlan/index': page('回购管理', undefined, { refresh: true }),
  '/pages/apps/regulator/project/repurchasePlan/add': page('新增回购'),
  '/pages/apps/regulator/project/repurchasePlan/detail': page('回购详情'),
}
