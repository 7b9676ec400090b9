/** The password that was typed last, to fill the login screen again: in the phone's protected store, in a browser only until it is closed. */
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
