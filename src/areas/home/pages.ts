import { page } from '@/navigation/routes'

export const pages = {
  '/pages/index/indexAll': page('首页', () => import('./HomeTab.vue'), { tab: true, refresh: true }),
  '/pages/index/index': page('大宗交易', () => import('./portals/TradePortal.vue'), { refresh: true }),
  '/pages/apps/my/index': page('交易', () => import('./menus/WorkbenchTab.vue'), { tab: true }),
  '/pages/apps/my/supply': page('供金', () => import('./menus/FinanceTab.vue'), { tab: true }),
  '/pages/oldIndex/indexHangqing': page('行情资讯', () => import('./market/MarketPage.vue'), { refresh: true }),
  '/pages/oldIndex/indexLianyun': page('多式联运', () => import('./portals/RoutePortal.vue'), { refresh: true }),
  '/pages/apps/enterprise/enterPriseList': page('企业推荐', () => import('./portals/CompanyList.vue'), { refresh: true }),
  '/pages/apps/information/informationList': page('资讯中心', () => import('./market/NewsList.vue'), { refresh: true }),
  '/pages/apps/information/informationDetail': page('资讯详情', () => import('./market/NewsArticle.vue')),
  '/pages/apps/deal/dealList': page('成交信息', () => import('./portals/DealList.vue'), { refresh: true }),
  '/pages/apps/hot/hotList': page('商品推荐', () => import('./portals/GoodsList.vue'), { refresh: true }),
  '/pages/apps/hot/miniProgram': page('集装箱订舱小程序', () => import('./BoxBooking.vue'), { refresh: true }),
}
