import { page } from '@/navigation/routes'

const notices = () => import('./Notices.vue')
const refresh = true

export const pages = {
  '/pages/apps/supply/financing/riskwarn/index': page(notices, { refresh, props: { title: '风险预警', side: 'member' } }),
  '/pages/apps/regulator/risk/riskManage/index': page(() => import('./Warnings.vue'), { refresh }),
  '/pages/apps/regulator/risk/riskManage/add': page(() => import('./RiskReport.vue')),
  '/pages/apps/regulator/risk/riskManage/trackList': page(() => import('./TrackingNotes.vue')),
  '/pages/apps/storager/risk/notice/index': page(notices, { refresh, props: { title: '风险预警通知', side: 'keeper' } }),
}
