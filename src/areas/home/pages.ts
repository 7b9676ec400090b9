/*
 * Registers the home area's screens by path, each with a function that imports its component on
 * demand and with flags for tabs and pull-to-refresh.
 */
import { page } from '@/navigation/routes'

/**
 * The keys are what callers pass to `open`, as `openArticle` does with the path of the article, so
 * a renamed key needs its callers changed too, odd spelling included. Three entries are tabs, and
 * of these only `indexAll` is pullable.
 */
export const pages = {
  '/pages/index/indexAll': page(() => import('./HomeTab.vue'), { tab: true, pullable: true }),
  '/pages/index/index': page(() => import('./portals/TradePortal.vue'), { pullable: true }),
  '/pages/apps/my/index': page(() => import('./menus/WorkbenchTab.vue'), { tab: true }),
  '/pages/apps/my/supply': page(() => import('./menus/FinanceTab.vue'), { tab: true }),
  '/pages/oldIndex/indexHangqing': page(() => import('./market/MarketPage.vue'), { pullable: true }),
  '/pages/oldIndex/indexLianyun': page(() => import('./portals/RoutePortal.vue'), { pullable: true }),
  '/pages/apps/enterprise/enterPriseList': page(() => import('./portals/CompanyList.vue'), { pullable: true }),
  '/pages/apps/information/informationList': page(() => import('./market/NewsList.vue'), { pullable: true }),
  '/pages/apps/information/informationDetail': page(() => import('./market/NewsArticle.vue')),
  '/pages/apps/deal/dealList': page(() => import('./portals/DealList.vue'), { pullable: true }),
  '/pages/apps/hot/hotList': page(() => import('./portals/GoodsList.vue'), { pullable: true }),
  '/pages/apps/hot/miniProgram': page(() => import('./BoxBooking.vue'), { pullable: true }),
}
