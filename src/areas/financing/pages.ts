/*
 * Maps the paths of the financing area to their pages. The components are given as functions with
 * a dynamic import, so a component's code is fetched when its function is called and not with this
 * table. Several paths share one component and differ in the `side` that they pass as a prop.
 * Other modules open these pages by the same strings, so a changed key must be changed there too.
 */
import { page } from '@/navigation/routes'

/**
 * Serves two paths; the funder's decision goes to the one under `project`.
 */
const signing = () => import('@/shared/finance/SigningPage.vue')
/**
 * Both paths to the form pass no props, so this table gives the component nothing to tell them
 * apart by.
 */
const form = () => import('./application/ApplicationForm.vue')
/**
 * Shared by the regulator, the funder and the keeper.
 */
const assessment = () => import('./audits/AssessmentDetail.vue')
/**
 * The sides given to the project pages bear the names of the keys in `views`.
 */
const projects = () => import('./projects/Projects.vue')
const project = () => import('./projects/ProjectDetail.vue')
/**
 * A constant so that the entries can use the shorthand `{ pullable }`; the index pages pass it,
 * the detail, form and signing pages don't.
 */
const pullable = true

export const pages = {
  '/pages/apps/supply/financing/finance/index': page(() => import('./home/FinanceHome.vue'), { pullable }),
  '/pages/apps/supply/financing/finance/detail': page(() => import('./home/ProductDetail.vue')),
  '/pages/apps/supply/financing/finance/add': page(() => import('./home/IntentionForm.vue')),
  '/pages/apps/supply/financing/finance/webview': page(() => import('./home/OutsideProduct.vue')),
  '/pages/apps/supply/financing/scfApply/index': page(() => import('./application/Applications.vue'), { pullable }),
  '/pages/apps/supply/financing/scfApply/add': page(form),
  '/pages/apps/supply/financing/scfApply/addPrepay': page(form),
  '/pages/apps/supply/financing/scfApply/sign': page(signing),
  '/pages/apps/supply/financing/scfApply/detail': page(() => import('./application/ApplicationDetail.vue')),
  '/pages/apps/regulator/apply/audit/index': page(() => import('./audits/PlatformAudits.vue'), { pullable }),
  '/pages/apps/regulator/apply/audit/detail': page(() => import('./audits/PlatformAuditDetail.vue')),
  '/pages/apps/regulator/project/risk/index': page(() => import('./audits/Assessments.vue'), { pullable }),
  '/pages/apps/regulator/project/risk/detail': page(assessment, { props: { side: 'regulator' } }),
  '/pages/apps/supply/financing/project/indexZj': page(() => import('./audits/FunderAudits.vue'), { pullable }),
  '/pages/apps/supply/financing/project/detailZj': page(assessment, { props: { side: 'funder' } }),
  '/pages/apps/supply/financing/project/sign': page(signing),
  '/pages/apps/storager/assess/audit/index': page(() => import('./audits/KeeperAssessments.vue'), { pullable }),
  '/pages/apps/storager/assess/audit/detail': page(assessment, { props: { side: 'keeper' } }),
  '/pages/apps/supply/financing/project/index': page(projects, { pullable, props: { side: 'member' } }),
  '/pages/apps/supply/financing/project/detail': page(project, { props: { side: 'member' } }),
  '/pages/apps/regulator/project/track/index': page(projects, { pullable, props: { side: 'regulator' } }),
  '/pages/apps/regulator/project/track/detail': page(project, { props: { side: 'regulator' } }),
  '/pages/apps/supply/financing/lendrecord/index': page(() => import('./projects/LoanRecords.vue'), { pullable }),
}
