import { page } from '@/navigation/routes'

const notices = () => import('./Notices.vue')
const refresh = true

export const pages = {
  '/pages/apps/supply/financing/riskwarn/index': page('风险预警', notices, { refresh, props: { side: 'member' } }),
  '/pages/apps/regulator/risk/riskManage/index': page('风险管理', () => import('./Warnings.vue'), { refresh }),
  '/pages/apps/regulator/risk/riskManage/add': page('风险上报', () => import('./RiskReport.vue')),
  '/pages/apps/regulator/risk/riskManage/trackList': page('跟踪记录', () => import('./TrackingNotes.vue')),
  '/pages/apps/storager/risk/notice/index': page('风险预警通知', notices, { refresh, props: { side: 'keeper' } }),
}
