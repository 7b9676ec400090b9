/*
 * Maps route paths to the login, registration, legal, settings and company screens. Each import
 * sits in an arrow function, so a screen's module loads when that function is called. Other code
 * compares these exact paths, as logOut does with the login path.
 */
import { page } from '@/navigation/routes'

export const pages = {
  '/pages/index/login/login': page(() => import('./login/Login.vue')),
  '/pages/index/login/zhongtai': page(() => import('./SingleSignOn.vue')),
  '/pages/index/forgetpassword/findpassword': page(() => import('./login/Recovery.vue')),
  '/pages/index/register/register': page(() => import('./login/Registration.vue')),
  '/pages/index/register/protocol': page(() => import('./legal/ServiceAgreement.vue')),
  '/pages/index/register/protocols': page(() => import('./legal/PrivacyStatement.vue')),
  '/pages/apps/my/moreSet': page(() => import('./personal/Settings.vue')),
  '/pages/apps/my/trade': page(() => import('./personal/PersonalCentre.vue'), { tab: true }),
  '/pages/apps/enterFile/enterFileDetail': page(() => import('./company/CompanyFile.vue')),
  '/pages/apps/enterFile/enterFileEdite': page(() => import('./company/CompanyFileForm.vue')),
}
