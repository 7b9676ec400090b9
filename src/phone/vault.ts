/** The last typed password, to prefill the login screen: in secure storage on a phone; in a browser only in memory, until the logout. */
import { shell } from '.'

let typed = ''

export async function password() {
  localStorage.removeItem('userpass') // earlier versions left it there unprotected
  return shell ? await shell.secret('userpass') : typed
}

export async function keepPassword(text: string) {
  if (shell) await shell.keepSecret('userpass', text)
  else typed = text
}

/**
 * For a logout, before the login screen opens: the next person at this browser may be another. A phone keeps the password for its owner.
 */
export const forgetTyped = () => void (typed = '')
