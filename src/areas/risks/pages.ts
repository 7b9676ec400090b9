/*
 * Maps route paths to lazily imported risk screens. Notices.vue serves two of the paths, for
 * members and for the keeper, and is told by its `side` and `title` props which one it shows.
 */
import { page } from '@/navigation/routes'

const notices = () => import('./Notices.vue')
const pullable = true

export const pages = {
  '/pages/apps/supply/financing/riskwarn/index': page(notices, { pullable, props: { title: '风险预警', side: 'member' } }),
  '/pages/apps/regulator/risk/riskManage/index': page(() => import('./Warnings.vue'), { pullable }),
  '/pages/apps/regulator/risk/riskManage/add': page(() => import('./RiskReport.vue')),
  '/pages/apps/regulator/risk/riskManage/trackList': page(() => import('./TrackingNotes.vue')),
  '/pages/apps/storager/risk/notice/index': page(notices, { pullable, props: { title: '风险预警通知', side: 'keeper' } }),
}
