import { config } from '@/config'
import { web } from './outside'

/** The server may name another root at the start, but stored addresses can still begin with this one. */
const builtIn = config.FILE_PATH

/** A ".." that only the server would decode, and then follow out of the folder. */
const HIDDEN_STEP_UP = /(^|\/|%2f|%5c)(\.|%2e){2}(\/|%2f|%5c|;|%3b|$)/i

/** A "%" that is part of a name, as in "30%预付款.pdf", and begins no escape. */
const keepPercent = (address: string) => address.replace(/%(?![\da-f]{2})/gi, '%25')

const isBelow = ({ pathname }: URL, root: URL) =>
  pathname.startsWith(root.pathname) && pathname !== root.pathname && !HIDDEN_STEP_UP.test(pathname)

/** The URL of a stored file, or undefined if the path points outside the file service. */
export function fileUrl(path: unknown): string | undefined {
  if (typeof path !== 'string' || !path.trim()) return
  try {
    const root = new URL(config.FILE_PATH)
    const name = keepPercent(path.trim().replace(/^\/+/, './').replaceAll('#', '%23'))
    const file = new URL(name, root)
    if (file.origin === root.origin && isBelow(file, root)) return file.href
  } catch {}
}

/** Below a root without a path lies all of its host, so it tells nothing of files. */
const fileRoots = () =>
  [config.FILE_PATH, builtIn, config.clientStaticPath + '/'].map(root => new URL(root)).filter(({ pathname }) => pathname !== '/')

/** Whether an absolute URL points into the file service, under whichever of its names. */
export const isInFileService = (address: string) => fileRoots().some(({ href }) => address.startsWith(href))

/** Each escape as one letter, so that none in another encoding than UTF-8 stops it. */
const unescaped = (text: string) => text.replace(/%([\da-f]{2})/gi, (_, byte) => String.fromCharCode(parseInt(byte, 16)))

/** Whether a text names an operation of the platform, however its letters and slashes are escaped. URLs drop tabs and line breaks. */
export const namesOperation = (text: string) => /(^|[/\\])qvpaas|\.htm|\.img/i.test(unescaped(unescaped(text)).replace(/\s/g, ''))

/**
 * The URL from which an attachment may be opened, given the absolute one that the server stored. It may lie on any site, such as the
 * signing provider's. But members can store any address, and an operation of the platform would be carried out in the reader's name: for
 * one the result is undefined. The file service's host may be written in other ways, such as an inner name or without TLS, and is replaced.
 */
export function storedFile(address: unknown): string | undefined {
  const given = web(address)
  if (!given) return
  const file = new URL(keepPercent(given))
  const roots = fileRoots().filter(root => isBelow(file, root))
  if (roots.some(({ origin }) => origin === file.origin)) return file.href
  if (roots[0] && (file.protocol === 'http:' || isOurs(file.href))) return new URL(file.pathname + file.search, roots[0]).href
  if (!isOurs(file.href) || !namesOperation(file.pathname)) return file.href
}

/** Whether a URL leads to a server of the platform, where the browser adds the user's session. Cookies don't tell ports apart. */
export function isOurs(address: string) {
  const { ROOT_PATH, ROOT_PATH_MANAGE, FILE_PATH, AUDIT_URL, zhongtaiUrl } = config
  const ours = [location.href, ROOT_PATH, ROOT_PATH_MANAGE, FILE_PATH, builtIn, AUDIT_URL, zhongtaiUrl]
  return ours.some(each => new URL(each).hostname === new URL(address).hostname)
}
