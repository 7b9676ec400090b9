import { page } from '@/navigation/routes'

const signing = () => import('@/shared/finance/SigningPage.vue')
const registrations = () => import('./registrations/Registrations.vue')
const registration = () => import('./registrations/RegistrationDetail.vue')
const records = () => import('./Records.vue')

export const pages = {
  '/pages/apps/supply/financing/repaymentapply/index': page('还款申请', () => import('./redemptions/Redemptions.vue'), { refresh: true }),
  '/pages/apps/supply/financing/repaymentapply/detail': page('还款申请详情', () => import('./redemptions/RedemptionDetail.vue')),
  '/pages/apps/supply/financing/repaymentapply/add': page('还款申请新增', () => import('./redemptions/RedemptionForm.vue')),
  '/pages/apps/supply/financing/repaymentregistration/index': page('还款登记', registrations, {
    refresh: true,
    props: { side: 'borrower' },
  }),
  '/pages/apps/supply/financing/repaymentregistration/add': page('登记', () => import('./registrations/RegistrationForm.vue')),
  '/pages/apps/supply/financing/repaymentregistration/detail': page('还款详情', registration, { props: { side: 'borrower' } }),
  '/pages/apps/supply/financing/repaymentregistration/sign': page('签章', signing),
  '/pages/apps/supply/financing/repaymentregistration/indexZj': page('还款登记审核-资金方', registrations, {
    refresh: true,
    props: { side: 'funder' },
  }),
  '/pages/apps/supply/financing/repaymentregistration/detailZj': page('还款详情-资金方', registration, { props: { side: 'funder' } }),
  '/pages/apps/supply/financing/repaymentregistration/signZj': page('资金方签章', signing),
  '/pages/apps/supply/financing/repaymentrecord/index': page('还款记录', () => import('./OwnRepayments.vue'), { refresh: true }),
  '/pages/apps/funder/loanRegister/index': page('放款登记', () => import('./Loans.vue'), { refresh: true }),
  '/pages/apps/funder/loanRegister/add': page('放款登记', () => import('./LoanForm.vue')),
  '/pages/apps/funder/redeemAudit/index': page('还款申请审核', () => import('./redemptions/RedemptionAudits.vue'), { refresh: true }),
  '/pages/apps/funder/redeemAudit/detail': page('还款申请详情', () => import('./redemptions/RedemptionAudit.vue')),
  '/pages/apps/regulator/project/repayRegister/index': page('还款登记审核', () => import('./registrations/ManagedRegistrations.vue'), {
    refresh: true,
  }),
  '/pages/apps/regulator/project/repayRegister/detail': page('详情', registration, { props: { side: 'manager' } }),
  '/pages/apps/regulator/project/loanRecord/index': page('放款记录', records, { refresh: true, props: { kind: 'loan' } }),
  '/pages/apps/regulator/project/pledgeRecord/index': page('质押记录', records, { refresh: true, props: { kind: 'pledge' } }),
  '/pages/apps/regulator/project/repaymentrecord/index': page('还款记录', records, { refresh: true, props: { kind: 'repayment' } }),
  '/pages/apps/regulator/project/rePledgeRecord/index': page('解押记录', records, { refresh: true, props: { kind: 'release' } }),
  '/pages/apps/regulator/project/repurchasePlan/index': page('回购管理', () => import('./repurchase/Plans.vue'), { refresh: true }),
  '/pages/apps/regulator/project/repurchasePlan/add': page('新增回购', () => import('./repurchase/PlanForm.vue')),
  '/pages/apps/regulator/project/repurchasePlan/detail': page('回购详情', () => import('./repurchase/PlanDetail.vue')),
}
