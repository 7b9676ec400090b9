import { page } from '@/navigation/routes'

const signing = () => import('@/shared/finance/SigningPage.vue')

export const pages = {
  '/pages/apps/supply/financing/finance/index': page('金融服务', undefined, { refresh: true }),
  '/pages/apps/supply/financing/finance/detail': page('金融服务详情'),
  '/pages/apps/supply/financing/finance/add': page('融资意向'),
  '/pages/apps/supply/financing/finance/webview': page(''),
  '/pages/apps/supply/financing/lendrecord/index': page('放款记录', undefined, { refresh: true }),
  '/pages/apps/supply/financing/project/index': page('融资项目跟踪', undefined, { refresh: true }),
  '/pages/apps/supply/financing/project/indexZj': page('融资审核-资金方', undefined, { refresh: true }),
  '/pages/apps/supply/financing/project/detail': page('融资项目跟踪详情'),
  '/pages/apps/supply/financing/project/detailZj': page('融资审核详情'),
  '/pages/apps/supply/financing/project/sign': page('签章', signing),
  '/pages/apps/supply/financing/scfApply/index': page('融资申请', undefined, { refresh: true }),
  '/pages/apps/supply/financing/scfApply/add': page('新增融资申请'),
  '/pages/apps/supply/financing/scfApply/sign': page('签章', signing),
  '/pages/apps/supply/financing/scfApply/detail': page('融资申请详情'),
  '/pages/apps/regulator/project/track/index': page('融资项目跟踪', undefined, { refresh: true }),
  '/pages/apps/regulator/project/track/detail': page('详情'),
  '/pages/apps/regulator/project/risk/index': page('风险评估', undefined, { refresh: true }),
  '/pages/apps/regulator/project/risk/detail': page('详情'),
  '/pages/apps/regulator/apply/audit/index': page('融资申请审核', undefined, { refresh: true }),
  '/pages/apps/regulator/apply/audit/detail': page('详情'),
  '/pages/apps/storager/assess/audit/index': page('融资审核', () => import('./KeeperAssessments.vue'), { refresh: true }),
  '/pages/apps/storager/assess/audit/detail': page('详情'),
}
