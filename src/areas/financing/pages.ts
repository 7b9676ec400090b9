import { page } from '@/navigation/routes'

const signing = () => import('@/shared/finance/SigningPage.vue')
const form = () => import('./application/ApplicationForm.vue')
const assessment = () => import('./audits/AssessmentDetail.vue')
const projects = () => import('./projects/Projects.vue')
const project = () => import('./projects/ProjectDetail.vue')
const refresh = true

export const pages = {
  '/pages/apps/supply/financing/finance/index': page('金融服务', () => import('./home/FinanceHome.vue'), { refresh }),
  '/pages/apps/supply/financing/finance/detail': page('金融服务详情', () => import('./home/ProductDetail.vue')),
  '/pages/apps/supply/financing/finance/add': page('融资意向', () => import('./home/IntentionForm.vue')),
  '/pages/apps/supply/financing/finance/webview': page('', () => import('./home/OutsideProduct.vue')),

  '/pages/apps/supply/financing/scfApply/index': page('融资申请', () => import('./application/Applications.vue'), { refresh }),
  '/pages/apps/supply/financing/scfApply/add': page('新增融资申请', form),
  '/pages/apps/supply/financing/scfApply/addPrepay': page('新增融资申请', form),
  '/pages/apps/supply/financing/scfApply/sign': page('签章', signing),
  '/pages/apps/supply/financing/scfApply/detail': page('融资申请详情', () => import('./application/ApplicationDetail.vue')),

  '/pages/apps/regulator/apply/audit/index': page('融资申请审核', () => import('./audits/PlatformAudits.vue'), { refresh }),
  '/pages/apps/regulator/apply/audit/detail': page('详情', () => import('./audits/PlatformAuditDetail.vue')),
  '/pages/apps/regulator/project/risk/index': page('风险评估', () => import('./audits/Assessments.vue'), { refresh }),
  '/pages/apps/regulator/project/risk/detail': page('详情', assessment, { props: { side: 'regulator' } }),
  '/pages/apps/supply/financing/project/indexZj': page('融资审核-资金方', () => import('./audits/FunderAudits.vue'), { refresh }),
  '/pages/apps/supply/financing/project/detailZj': page('融资审核详情', assessment, { props: { side: 'funder' } }),
  '/pages/apps/supply/financing/project/sign': page('签章', signing),
  '/pages/apps/storager/assess/audit/index': page('融资审核', () => import('./audits/KeeperAssessments.vue'), { refresh }),
  '/pages/apps/storager/assess/audit/detail': page('详情', assessment, { props: { side: 'keeper' } }),

  '/pages/apps/supply/financing/project/index': page('融资项目跟踪', projects, { refresh, props: { side: 'member' } }),
  '/pages/apps/supply/financing/project/detail': page('融资项目跟踪详情', project, { props: { side: 'member' } }),
  '/pages/apps/regulator/project/track/index': page('融资项目跟踪', projects, { refresh, props: { side: 'regulator' } }),
  '/pages/apps/regulator/project/track/detail': page('详情', project, { props: { side: 'regulator' } }),
  '/pages/apps/supply/financing/lendrecord/index': page('放款记录', () => import('./projects/LoanRecords.vue'), { refresh }),
}
