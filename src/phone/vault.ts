/** The last typed password, to prefill the login screen: in secure storage on a phone, only in memory in a browser. */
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
