/*
 * Maps each page path of the loans area to a component that is imported when its loader is called,
 * along with the page's options. Paths that share a component differ in their `props`: `side`
 * tells a registration page whose view it shows, while `kind` and `title` select and name a list
 * of records. The list pages are the ones marked `pullable`; forms, details and signing pages are
 * not.
 */
import { page } from '@/navigation/routes'

/**
 * These four loaders are named because several paths use them; a component with a single path has
 * its import inline below.
 */
const signing = () => import('@/shared/finance/SigningPage.vue')
const registrations = () => import('./registrations/Registrations.vue')
/**
 * One detail page serves borrower, funder and manager, told apart by `side`. The manager's list
 * has a component of its own, so a change to `registrations` doesn't reach it.
 */
const registration = () => import('./registrations/RegistrationDetail.vue')
const records = () => import('./Records.vue')

/**
 * The keys are also written out as literals where pages are opened: the funder's audit goes to
 * `signZj` and returns to `indexZj`. Renaming a key means changing those strings too.
 */
export const pages = {
  '/pages/apps/supply/financing/repaymentapply/index': page(() => import('./redemptions/Redemptions.vue'), { pullable: true }),
  '/pages/apps/supply/financing/repaymentapply/detail': page(() => import('./redemptions/RedemptionDetail.vue')),
  '/pages/apps/supply/financing/repaymentapply/add': page(() => import('./redemptions/RedemptionForm.vue')),
  '/pages/apps/supply/financing/repaymentregistration/index': page(registrations, { pullable: true, props: { side: 'borrower' } }),
  '/pages/apps/supply/financing/repaymentregistration/add': page(() => import('./registrations/RegistrationForm.vue')),
  '/pages/apps/supply/financing/repaymentregistration/detail': page(registration, { props: { side: 'borrower' } }),
  '/pages/apps/supply/financing/repaymentregistration/sign': page(signing),
  '/pages/apps/supply/financing/repaymentregistration/indexZj': page(registrations, { pullable: true, props: { side: 'funder' } }),
  '/pages/apps/supply/financing/repaymentregistration/detailZj': page(registration, { props: { side: 'funder' } }),
  '/pages/apps/supply/financing/repaymentregistration/signZj': page(signing, { props: { title: '资金方签章' } }),
  '/pages/apps/supply/financing/repaymentrecord/index': page(() => import('./OwnRepayments.vue'), { pullable: true }),
  '/pages/apps/funder/loanRegister/index': page(() => import('./Loans.vue'), { pullable: true }),
  '/pages/apps/funder/loanRegister/add': page(() => import('./LoanForm.vue')),
  '/pages/apps/funder/redeemAudit/index': page(() => import('./redemptions/RedemptionAudits.vue'), { pullable: true }),
  '/pages/apps/funder/redeemAudit/detail': page(() => import('./redemptions/RedemptionAudit.vue')),
  '/pages/apps/regulator/project/repayRegister/index': page(() => import('./registrations/ManagedRegistrations.vue'), { pullable: true }),
  '/pages/apps/regulator/project/repayRegister/detail': page(registration, { props: { side: 'manager' } }),
  '/pages/apps/regulator/project/loanRecord/index': page(records, { pullable: true, props: { title: '放款记录', kind: 'loan' } }),
  '/pages/apps/regulator/project/pledgeRecord/index': page(records, { pullable: true, props: { title: '质押记录', kind: 'pledge' } }),
  '/pages/apps/regulator/project/repaymentrecord/index': page(records, { pullable: true, props: { title: '还款记录', kind: 'repayment' } }),
  '/pages/apps/regulator/project/rePledgeRecord/index': page(records, { pullable: true, props: { title: '解押记录', kind: 'release' } }),
  '/pages/apps/regulator/project/repurchasePlan/index': page(() => import('./repurchase/Plans.vue'), { pullable: true }),
  '/pages/apps/regulator/project/repurchasePlan/add': page(() => import('./repurchase/PlanForm.vue')),
  '/pages/apps/regulator/project/repurchasePlan/detail': page(() => import('./repurchase/PlanDetail.vue')),
}
