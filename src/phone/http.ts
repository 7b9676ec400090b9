/** Sends a request and returns its status and text. The only place that decides which URLs get the session text. */
import { config } from '@/config'
import { shell } from '.'
import { read } from './store'

export interface Sending {
  method?: 'GET' | 'POST'
  headers?: Record<string, string>
  body?: string | FormData
  session?: string
  /** The answer may be plain text, whatever type it is sent as. */
  bareText?: boolean
}
export interface Reply {
  status: number
  text: string
}

/** Whether a URL is under a root: the same origin, and a path that starts with the root's path. */
const isUnder = (address: string, root: string) => {
  const [to, from] = [new URL(address, location.href), new URL(root)]
  return to.origin === from.origin && to.pathname.startsWith(from.pathname)
}
export const isPlatform = (address: string) => isUnder(address, config.ROOT_PATH) || isUnder(address, config.ROOT_PATH_MANAGE)

/** The user's session, for a URL of the platform. */
export const sessionFor = (address: string) => (isPlatform(address) ? read('sessionID') : undefined)

/** Returns undefined after a network error or timeout. */
export async function send(url: string, { method = 'POST', headers = {}, body, session, bareText }: Sending): Promise<Reply | undefined> {
  const known = isPlatform(url)
  try {
    if (known) keepCookie(session)
    if (shell) return await shell.send(url, method, known && session ? { ...headers, cookie: session } : headers, body, bareText)
    if (body instanceof FormData) return await upload(url, headers, body)
    const answer = await fetch(url, { method, headers, body, signal: AbortSignal.timeout(config.timeout) })
    return { status: answer.status, text: await answer.text() }
  } catch {}
}

/** A photo takes minutes on a weak line, so the timeout counts from the last sign of progress. Only XMLHttpRequest reports any. */
const upload = (url: string, headers: Record<string, string>, body: FormData) =>
  new Promise<Reply>((resolve, reject) => {
    const request = new XMLHttpRequest()
    let silence: ReturnType<typeof setTimeout> | undefined
    const wait = () => {
      clearTimeout(silence)
      silence = setTimeout(() => request.abort(), config.timeout)
    }
    request.upload.onprogress = request.onprogress = wait
    request.onload = () => resolve({ status: request.status, text: request.responseText })
    request.onloadend = () => {
      clearTimeout(silence)
      reject()
    }
    request.open('POST', url)
    // Text is read as UTF-8, as fetch does, whatever the server calls it.
    request.overrideMimeType('text/plain;charset=UTF-8')
    for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value)
    wait()
    request.send(body)
  })

/** Fetches a file of any size. Here too the timeout counts from the last sign of progress. */
export async function download(address: string, options: RequestInit = {}): Promise<{ ok: boolean; status: number; file: Blob }> {
  const control = new AbortController()
  let silence: ReturnType<typeof setTimeout> | undefined
  const wait = () => {
    clearTimeout(silence)
    silence = setTimeout(() => control.abort(), config.timeout)
  }
  try {
    wait()
    const { ok, status, headers, body } = await fetch(address, { ...options, signal: control.signal })
    const parts: BlobPart[] = []
    const reader = body?.getReader()
    for (let part = await reader?.read(); part && !part.done; part = await reader!.read()) {
      parts.push(part.value)
      wait()
    }
    return { ok, status, file: new Blob(parts, { type: headers.get('content-type') ?? '' }) }
  } finally {
    clearTimeout(silence)
  }
}

/** Fetches a picture that needs the session, such as a captcha, and returns a URL for an <img>. */
export async function picture(url: string, session?: string): Promise<string | undefined> {
  const known = isPlatform(url)
  try {
    if (known) keepCookie(session)
    if (shell) return await shell.picture(url, known && session ? { cookie: session } : {})
    const answer = await fetch(url, { signal: AbortSignal.timeout(config.timeout) })
    return answer.ok ? URL.createObjectURL(await answer.blob()) : undefined
  } catch {}
}

/** The session in the phone's cookie store. A browser's cookie may be changed by another tab, so it is rewritten for every request. */
let keptOnPhone: string | undefined

/**
 * Scripts can't set the Cookie header but can set the cookie itself, and the session text is a cookie's name and value.
 * The cookie is scoped to the paths of the two roots, so that no other path or host ever sees it.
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
