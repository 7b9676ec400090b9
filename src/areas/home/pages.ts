import { page } from '../../navigation/table'

export const pages = {
  '/pages/index/indexAll': page('首页', () => import('./HomeTab.vue'), { tab: true, refresh: true }),
  '/pages/index/index': page('大宗交易', undefined, { refresh: true }),
  '/pages/apps/my/index': page('交易', undefined, { tab: true }),
  '/pages/apps/my/supply': page('供金', undefined, { tab: true }),
  '/pages/oldIndex/indexHangqing': page('行情资讯', undefined, { refresh: true }),
  '/pages/oldIndex/indexLianyun': page('多式联运', undefined, { refresh: true }),
  '/pages/apps/enterprise/enterPriseList': page('企业推荐', undefined, { refresh: true }),
  '/pages/apps/information/informationList': page('资讯中心', undefined, { refresh: true }),
  '/pages/apps/information/informationDetail': page('资讯详情'),
  '/pages/apps/deal/dealList': page('成交信息', undefined, { refresh: true }),
  '/pages/apps/hot/hotList': page('商品推荐', undefined, { refresh: true }),
  '/pages/apps/hot/miniProgram': page('集装箱订舱小程序', undefined, { refresh: true }),
}
