/** Logout and account cancellation, shared by the screens that offer them. */
import { config } from '@/config'
import { top } from '@/navigation'
import { forgetTyped } from '@/phone/vault'
import { common } from '@/protocol/common'
import { toLogin } from '@/protocol/request'
import { leave, watchSession } from '@/session/entrance'
import { sure, tell } from '@/ui'

/** The phone forgets its user only when the server has ended the session. */
export async function logOut() {
  if (!(await sure('是否确认退出登录？'))) return
  forgetTyped()
  const isOver = watchSession()
  await common.doLogout({}, () => isOver() || toLogin())
  // An already expired session also ends up on the login screen.
  if (top.value?.path === '/pages/index/login/login') leave()
}

/** An account is cancelled by calling the operator; nothing is sent. */
export async function cancelAccount() {
  if (!(await sure('是否确认注销此账号？'))) return
  await tell('如需注销账号请联系客服' + (config.hotline && `，\n 联系电话 ${config.hotline}`), { ok: '已知晓' })
}
