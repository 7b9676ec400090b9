/** The user's identity and role in the finance service. Empty until the service has answered. */
import { reactive } from 'vue'
import { is } from '@/checks'
import { type Row } from '@/ui'
import { supply } from './api'

export function useFinanceLogin() {
  const login = reactive({ user: {} as Row, isBorrower: false })
  supply.homeIsLogin({}, ({ code, data }) => is(code, 0) && Object.assign(login, { user: data?.user ?? {}, isBorrower: is(data?.role, 1) }))
  return login
}
export type FinanceLogin = ReturnType<typeof useFinanceLogin>
