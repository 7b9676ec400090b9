/** One request out, status and text back. The one place that decides who gets the session text. */
import { config } from '@/config'
import { shell } from '.'

export interface Sending {
  method?: 'GET' | 'POST'
  headers?: Record<string, string>
  body?: string | FormData
  session?: string
}
export interface Reply {
  status: number
  text: string
}

/** Both platform servers, and nothing beside or above them: compared by origin, then by path. */
const isUnder = (address: string, root: string) => {
  const [to, from] = [new URL(address, location.href), new URL(root)]
  return to.origin === from.origin && to.pathname.startsWith(from.pathname)
}
export const isPlatform = (address: string) => isUnder(address, config.ROOT_PATH) || isUnder(address, config.ROOT_PATH_MANAGE)

/** Gives nothing when there was no answer. */
export async function send(url: string, { method = 'POST', headers = {}, body, session }: Sending): Promise<Reply | undefined> {
  const known = isPlatform(url)
  try {
    if (known) keepCookie(session)
    if (shell) return await shell.send(url, method, known && session ? { ...headers, cookie: session } : headers, body)
    const answer = await fetch(url, { method, headers, body, signal: AbortSignal.timeout(config.timeout) })
    return { status: answer.status, text: await answer.text() }
  } catch {}
}

/** A picture that belongs to the session, such as a verification code, as an address that an image can show. */
export async function picture(url: string, session?: string): Promise<string | undefined> {
  const known = isPlatform(url)
  try {
    if (known) keepCookie(session)
    if (shell) return await shell.picture(url, known && session ? { cookie: session } : {})
    const answer = await fetch(url, { signal: AbortSignal.timeout(config.timeout) })
    return answer.ok ? URL.createObjectURL(await answer.blob()) : undefined
  } catch {}
}

/** What a phone's cookie store holds. A browser's may have been changed by another tab, so it is written before every request. */
let keptOnPhone: string | undefined

/**
 * A page may not set the cookie header, but it may own the cookie, and the session text is a cookie's name and value.
 * It is kept for the paths of both roots only, so that no other path or host ever sees it.
 */
export function keepCookie(session = '') {
  const roots = new Set([config.ROOT_PATH, config.ROOT_PATH_MANAGE])
  if (shell) {
    if (session !== keptOnPhone) for (const root of roots) shell.keepCookie(root, session)
    return void (keptOnPhone = session)
  }
  // The session's own cookie is overwritten, not deleted first: a request that is just leaving would go without it.
  const others = Object.values(config.sessionNames).filter(name => !session.startsWith(name + '='))
  for (const root of roots) {
    const { origin, pathname, protocol } = new URL(root)
    if (origin !== location.origin) continue
    const place = `; path=${pathname}; SameSite=Strict${protocol === 'https:' ? '; Secure' : ''}`
    for (const name of others) document.cookie = `${name}=; max-age=0${place}`
    if (session) document.cookie = session + place
  }
}
