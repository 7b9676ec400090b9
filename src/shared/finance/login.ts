/** The user's identity and role in the finance service. Empty until the service has answered. */
import { reactive } from 'vue'
import { is } from '@/checks'
import { onRowsCame } from '@/navigation'
import { needed } from '@/protocol/needed'
import { type Row } from '@/ui'
import { supply } from './api'

export function useFinanceLogin() {
  /** `known` is for an action that depends on the answer. */
  const login = reactive({ user: {} as Row, isBorrower: false, known: needed(supply.homeIsLogin, {}, take) })
  onRowsCame(login.known)
  function take({ code, data }: Row) {
    if (is(code, 0)) Object.assign(login, { user: data?.user ?? {}, isBorrower: is(data?.role, 1) })
  }
  return login
}
export type FinanceLogin = ReturnType<typeof useFinanceLogin>
