import { page } from '@/navigation/routes'

export const pages = {
  '/pages/index/login/login': page('登录', () => import('./login/Login.vue')),
  '/pages/index/login/zhongtai': page('', () => import('./SingleSignOn.vue')),
  '/pages/index/forgetpassword/findpassword': page('找回密码', () => import('./login/Recovery.vue')),
  '/pages/index/register/register': page('注册', () => import('./login/Registration.vue')),
  '/pages/index/register/protocol': page('用户服务协议', () => import('./legal/ServiceAgreement.vue')),
  '/pages/index/register/protocols': page('隐私声明', () => import('./legal/PrivacyStatement.vue')),
  '/pages/apps/my/moreSet': page('设置', () => import('./personal/Settings.vue')),
  '/pages/apps/my/trade': page('个人中心', () => import('./personal/PersonalCentre.vue'), { tab: true }),
  '/pages/apps/enterFile/enterFileDetail': page('企业档案', () => import('./company/CompanyFile.vue')),
  '/pages/apps/enterFile/enterFileEdite': page('编辑企业信息', () => import('./company/CompanyFileForm.vue')),
}
