/** The phone's side: only this folder knows its plug-ins. It is loaded inside the phone's shell and never in a browser. */
import { App } from '@capacitor/app'
import { AppLauncher } from '@capacitor/app-launcher'
import { Camera, CameraResultType, CameraSource } from '@capacitor/camera'
import { Capacitor, CapacitorCookies, CapacitorHttp, type HttpResponse } from '@capacitor/core'
import { Directory, Encoding, Filesystem } from '@capacitor/filesystem'
import { FileViewer } from '@capacitor/file-viewer'
import { Preferences } from '@capacitor/preferences'
import { SecureStoragePlugin } from 'capacitor-secure-storage-plugin'
import { config } from '@/config'

export * from './webView'

export const isAndroid = () => Capacitor.getPlatform() === 'android'

const patience = { connectTimeout: config.timeout, readTimeout: config.timeout }

/** Uses native HTTP, as the patched fetch drops the Cookie header. Redirects are off: they could leak the session to other hosts. */
export async function send(url: string, method: string, headers: Record<string, string>, body?: string | FormData, bareText?: boolean) {
  const form = body instanceof FormData
  const text = bareText && !form && Capacitor.getPlatform() === 'ios' ? await sendForText(url, method, headers, body) : undefined
  if (text !== undefined) return { status: 200, text }
  const answer = await CapacitorHttp.request({
    url,
    method,
    // Android leaves the body out where no content type is given.
    headers: form ? { ...headers, 'content-type': 'multipart/form-data' } : headers,
    data: form ? await parts(body) : body,
    ...(form && { dataType: 'formData' }),
    responseType: 'text',
    disableRedirects: true,
    ...patience,
  })
  return { status: answer.status, text: typeof answer.data === 'string' ? withoutFault(answer) : JSON.stringify(answer.data, inOrder) }
}

let answers = 0
/**
 * On iOS a plain text of the type application/json is lost to its parser's error (see withoutFault), but not in a downloaded file. Undefined
 * if the server has answered with an error status: only the usual request tells its reason. Any other failure is thrown, since the
 * request may have arrived and must not be sent twice.
 */
async function sendForText(url: string, method: string, headers: Record<string, string>, data?: string) {
  const file = { path: `${documents.path}/answer-${++answers}`, directory: documents.directory }
  try {
    // It follows redirects, so the session goes by the phone's cookie store alone.
    const others = Object.fromEntries(Object.entries(headers).filter(([name]) => name !== 'cookie'))
    await Filesystem.downloadFile({ ...file, url, method, headers: others, data, ...patience })
  } catch (fault) {
    if (/^Error downloading/.test((fault as Error).message)) return
    throw fault
  }
  const answer = await Filesystem.readFile({ ...file, encoding: Encoding.UTF8 })
  Filesystem.deleteFile(file).catch(() => {})
  return answer.data as string
}

/** iOS hands over a record's keys in another order each time. In one order equal records are equal texts, and so known again. */
const inOrder = (_: string, value: unknown) =>
  value && typeof value === 'object' && !Array.isArray(value)
    ? Object.fromEntries(Object.entries(value).sort(([one], [other]) => (one < other ? -1 : 1)))
    : value

/**
 * Where an answer of the type application/json is empty or plain text, iOS hands over the words of its parser's error instead. A URL may
 * have come as a JSON string; any other text becomes an empty answer, or "<", which is no answer, if there was one.
 */
function withoutFault({ data, headers }: HttpResponse) {
  const isParsed = Capacitor.getPlatform() === 'ios' && /application\/json/i.test(headers?.['content-type'] ?? '')
  if (!isParsed || /^[!-~]+$/.test(data)) return data as string
  return Number(headers['content-length']) > 0 ? '<' : ''
}

/**
 * iOS sends its stored cookies instead of the Cookie header, so there the session text is stored as a cookie, as in a browser:
 * for the paths below this root only. Android sends both the stored cookies and the header.
 */
export function keepCookie(root: string, session: string) {
  if (Capacitor.getPlatform() !== 'ios') return
  // It deletes only the first cookie of a name, and the server may have set some for other paths.
  for (const key of Object.values(config.sessionNames)) for (let n = 0; n < 3; n++) CapacitorCookies.deleteCookie({ url: root, key })
  const [key = '', value = ''] = session.split(/=(.*)/s)
  if (key) CapacitorCookies.setCookie({ url: root, path: new URL(root).pathname, key, value })
}

const parts = (form: FormData) =>
  Promise.all(
    [...form].map(async ([key, value]) =>
      typeof value === 'string'
        ? { type: 'string', key, value }
        : {
            type: 'base64File',
            key,
            value: await base64(value),
            contentType: value.type || 'application/octet-stream',
            fileName: bytes(value.name),
          },
    ),
  )

/** Android writes one byte per character of a file name, so Chinese names are passed as their UTF-8 bytes, one per character. */
const bytes = (name: string) => (isAndroid() ? String.fromCharCode(...new TextEncoder().encode(name)).replaceAll('"', '%22') : name)

const base64 = (file: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve((reader.result as string).split(',')[1] ?? '')
    reader.onerror = reject
    reader.readAsDataURL(file)
  })

export async function picture(url: string, headers: Record<string, string>) {
  const answer = await CapacitorHttp.get({ url, headers, responseType: 'blob', disableRedirects: true, ...patience })
  return answer.status === 200 ? `data:image/png;base64,${answer.data}` : undefined
}

/** The back key closes the top sheet or page; with nothing left to close it exits the app. */
export const onBackKey = (close: () => boolean) => void App.addListener('backButton', () => close() || App.exitApp())

export const keep = (key: string, value: string) => void Preferences.set({ key, value })
export const forget = (key: string) => void Preferences.remove({ key })
export async function kept(prefix: string): Promise<[string, string][]> {
  const { keys } = await Preferences.keys()
  const found = keys.filter(key => key.startsWith(prefix))
  return Promise.all(found.map(async key => [key, (await Preferences.get({ key })).value ?? ''] as [string, string]))
}

export const secret = (key: string) =>
  SecureStoragePlugin.get({ key }).then(
    ({ value }) => value,
    () => '',
  )
export const keepSecret = async (key: string, value: string) => void (await SecureStoragePlugin.set({ key, value }))

export const openOutside = (url: string) =>
  AppLauncher.openUrl({ url }).then(
    ({ completed }) => completed,
    () => false,
  )

/** The latest call on an iPhone. */
let latest: Promise<unknown> = Promise.resolve()

/** Pictures from the camera or the album, if they are still `wanted` when it can open; none when the user leaves. */
export function takePictures(source: 'camera' | 'album', limit: number, wanted: () => boolean) {
  // An iPhone answers only the latest call, so each waits for the one before. On Android one may never be answered, and none waits.
  if (isAndroid()) return take(source, limit)
  const own = latest.then(() => (wanted() ? take(source, limit) : []))
  latest = own.catch(() => {})
  return own
}

async function take(source: 'camera' | 'album', limit: number): Promise<File[] | 'denied'> {
  const quality = 85
  const one = (source: CameraSource) => Camera.getPhoto({ source, resultType: CameraResultType.Uri, quality })
  try {
    const photos =
      source === 'album' && limit > 1
        ? (await Camera.pickImages({ quality, limit })).photos
        : [await one(source === 'camera' ? CameraSource.Camera : CameraSource.Photos)]
    // Older photo pickers ignore the limit. One more than that tells so.
    return await Promise.all(photos.slice(0, limit + 1).map(asFile))
  } catch (fault) {
    // The plug-in distinguishes these cases only by the error message.
    const { message } = fault as Error
    if (/denied/i.test(message)) return 'denied'
    if (/cancel/i.test(message)) return []
    throw fault
  }
}

async function asFile({ webPath, format }: { webPath?: string; format: string }, index: number) {
  const blob = await (await fetch(webPath!)).blob()
  return new File([blob], `${Date.now() + index}.${format}`, { type: blob.type || `image/${format}` })
}

const documents = { path: 'documents', directory: Directory.Cache }
/** Where the web view's plug-in puts what is downloaded from outside pages, on Android and on iOS. */
const webViewDownloads = ['inappbrowser-downloads', 'InAppBrowserDownloads'].map(path => ({ path, directory: Directory.Temporary }))

/**
 * Documents are shown by the phone's own viewer, if they are still `wanted`; false when no app on the phone knows their kind. An iPhone
 * sends the session by itself.
 */
export async function openDocument(url: string, name: string, wanted = () => true, session?: string) {
  // On Android a download doesn't create the folder. mkdir fails if it already exists, which is ignored.
  await Filesystem.mkdir(documents).catch(() => {})
  const file = { ...documents, url, path: `${documents.path}/${name.replace(/[/\\%?#]/g, '_')}` }
  const asUser = session && isAndroid() ? { headers: { cookie: session }, disableRedirects: true } : {}
  const { path } = await Filesystem.downloadFile({ ...file, ...asUser, ...patience })
  if (!wanted()) return true
  return FileViewer.openDocumentFromLocalPath({ path: path! }).then(
    () => true,
    () => false,
  )
}

/** Deletes the downloaded documents. Errors are ignored: a folder doesn't exist if nothing was downloaded. */
export function forgetDocuments() {
  for (const folder of [documents, ...webViewDownloads]) Filesystem.rmdir({ ...folder, recursive: true }).catch(() => {})
}

export async function device() {
  const { version, build } = await App.getInfo()
  return { platform: Capacitor.getPlatform() === 'ios' ? ('ios' as const) : ('android' as const), versionName: version, versionCode: build }
}
