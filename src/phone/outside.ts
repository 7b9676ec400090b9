/** Ways out of the app: other apps, the dialler, web pages. */
import { config } from '@/config'
import { shell } from '.'

/**
 * Returns the absolute URL if it is http or https, else undefined. Addresses come from servers and from outside. A server behind a proxy
 * may name itself without TLS, which phones refuse: such an address gets it back.
 */
export function web(address: unknown): string | undefined {
  if (typeof address !== 'string' || !address.trim()) return
  try {
    const { protocol, href } = new URL(address.trim(), config.ROOT_PATH)
    if (protocol === 'http:') return withTls(href)
    if (protocol === 'https:') return href
  } catch {}
}

function withTls(address: string) {
  const { href, origin } = new URL(address.replace('http:', 'https:'))
  // The settings may name a page so, such as the cameras' player.
  if (Object.values(config).some(setting => /^http:/.test(String(setting)) && address.startsWith(String(setting)))) return address
  const { ROOT_PATH, ROOT_PATH_MANAGE, FILE_PATH } = config
  return [ROOT_PATH, ROOT_PATH_MANAGE, FILE_PATH].some(root => new URL(root).origin === origin) ? href : address
}

/** Opens a web page or another app. Returns false if it can't: a browser opens web pages only. */
export async function openOutside(address: string): Promise<boolean> {
  if (shell) return /^(https?|weixin|wxwork|market|itms-apps):/i.test(address) && shell.openOutside(address)
  const page = /^https?:/i.test(address) && web(address)
  if (!page) return false
  window.open(page, '_blank', 'noopener,noreferrer')
  return true
}

export function dial(number: string) {
  const digits = number.replace(/[^\d+]/g, '')
  if (digits) location.href = 'tel:' + digits
}
