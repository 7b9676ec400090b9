import { page } from '../../navigation/table'

export const pages = {
  '/pages/index/login/login': page('登录'),
  '/pages/index/login/zhongtai': page(''),
  '/pages/index/forgetpassword/findpassword': page('找回密码'),
  '/pages/index/register/register': page('注册'),
  '/pages/index/register/protocol': page('用户服务协议'),
  '/pages/index/register/protocols': page('隐私声明'),
  '/pages/apps/my/moreSet': page('设置'),
  '/pages/apps/my/trade': page('个人中心', undefined, { tab: true }),
  '/pages/apps/enterFile/enterFileDetail': page('企业档案'),
  '/pages/apps/enterFile/enterFileEdite': page('编辑企业信息'),
}
