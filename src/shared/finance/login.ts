/** Who the user is to the finance service. Until it has answered, nobody. */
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
