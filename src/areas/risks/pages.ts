import { page } from '@/navigation/routes'

export const pages = {
  '/pages/apps/supply/financing/riskwarn/index': page('风险预警', undefined, { refresh: true }),
  '/pages/apps/regulator/risk/riskManage/index': page('风险管理', undefined, { refresh: true }),
  '/pages/apps/regulator/risk/riskManage/add': page('风险上报'),
  '/pages/apps/regulator/risk/riskManage/trackList': page('跟踪记录', undefined, { refresh: true }),
  '/pages/apps/storager/risk/notice/index': page('风险预警通知', undefined, { refresh: true }),
}
