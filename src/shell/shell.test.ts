// @vitest-environment jsdom
/** What the phone's plug-ins are told to do, and what the two shells declare. */
import { readFileSync } from 'node:fs'
import { beforeAll, expect, test } from 'vitest'
import { config } from '@/config'
import { shell, startPhone } from '@/phone'
import { picture, send } from '@/phone/http'
import { toast } from '@/phone/messages'
import { uploadAttachment } from '@/protocol/upload'
import { enter, leave } from '@/session/entrance'

/**
 * Options of the plug-in calls in their order, without those for files and `keys`. The list is
 * shared by all tests, so each reads only its end or empties it first.
 */
const asked: any[] = []
/** What the native HTTP answers. */
const answer = { status: 200, data: '' as unknown, headers: {} as Record<string, string> }
/**
 * The listeners by event name, through which a test plays the phone. A later listener for the same
 * event replaces the earlier one.
 */
const report: Record<string, (event: object) => Promise<void>> = {}

/** The phone's files. As on Android, a download makes no folder, and a folder can't be made twice. */
const cache = new Set(['CACHE'])
/**
 * A path arrives with its directory in front, such as CACHE/documents/合同.pdf. Some tests replace
 * single entries and must put them back, since later tests use the same object.
 */
const files: Record<string, (path: string, options?: any) => unknown> = {
  mkdir: path => (cache.has(path) ? Promise.reject(new Error('Exists')) : cache.add(path)),
  // Deletes by prefix, so that a folder goes together with the documents in it. A missing folder
  // is an error, which forgetDocuments has to ignore.
  rmdir: path =>
    cache.has(path) ? cache.forEach(each => each.startsWith(path) && cache.delete(each)) : Promise.reject(new Error('Missing')),
  // Cuts off the last part of the path and looks for the folder that is left:
  // CACHE/documents/合同.pdf needs CACHE/documents. So openDocument fails here unless it calls mkdir
  // first.
  downloadFile: path => (cache.has(path.replace(/\/[^/]*$/, '')) ? (cache.add(path), { path }) : Promise.reject(new Error('No folder'))),
  readFile: () => {},
  deleteFile: path => void cache.delete(path),
}

beforeAll(async () => {
  // Capacitor looks a method up in its plug-in's header and chooses nativePromise or
  // nativeCallback by `rtype`. All plug-ins get the same list here, as names that a plug-in
  // doesn't have do no harm.
  const methods = [
    ...['request', 'get', 'keys', 'set', 'remove', 'openWebView', 'setUrl', 'openDocumentFromLocalPath', ...Object.keys(files)].map(
      name => ({ name, rtype: 'promise' }),
    ),
    { name: 'addListener', rtype: 'callback' },
  ]
  // This has to stand before startPhone, so that the plug-ins find a native bridge. Tests switch
  // the platform by changing `name` in this one object, which is why they never replace it.
  Object.assign(globalThis, {
    CapacitorCustomPlatform: { name: 'android' },
    Capacitor: {
      isNativePlatform: () => true,
      PluginHeaders: ['CapacitorHttp', 'Preferences', 'CapgoInAppBrowser', 'Filesystem', 'FileViewer'].map(name => ({ name, methods })),
      nativePromise: async (plugin: string, method: string, options: any) => {
        // File calls don't enter `asked`, so tests that check a download's options collect them in
        // their own `sent`.
        if (plugin === 'Filesystem') return files[method]!(`${options.directory}/${options.path}`, options)
        // `keys` finds nothing stored. Any other call gets a copy of `answer` as it is at that
        // moment, and the id that the web view's events must carry.
        return method === 'keys' ? { keys: [] } : (asked.push(options), { ...answer, id: 'view' })
      },
      nativeCallback: (_plugin: string, _method: string, { eventName }: any, run: any) => (report[eventName] = run),
    },
  })
  await startPhone()
})

const { ROOT_PATH, ROOT_PATH_MANAGE } = config
test.each([
  [ROOT_PATH + 'qvpaas/jscomp/run.htm', true],
  [ROOT_PATH_MANAGE + 'qvpaas/jscomp/run.htm', true],
  [ROOT_PATH.slice(0, -1) + '-else/run.htm', false],
  [ROOT_PATH + '../files/contract.pdf', false],
  [ROOT_PATH.replace('://', '://www.'), false],
])('%s gets the session: %s', async (url, known) => {
  await send(url, { session: 'name=user@token', headers: { 'content-type': 'text/plain' } })
  await picture(url, 'name=user@token')
  const cookie = known ? 'name=user@token' : undefined
  // The last two entries are the requests of `send` and `picture`. Redirects must be off for both,
  // even where no session is sent.
  expect(asked.slice(-2).map(({ headers, disableRedirects }) => [headers.cookie, disableRedirects])).toEqual(Array(2).fill([cookie, true]))
})

// `data` is what the plug-in hands over, `length` the content-length header. The length counts
// only where the type is application/json and the text has characters other than visible ASCII:
// the parser's words with length 4 become "<", with length 0 an empty text. Records are objects
// and skip this check.
test.each<[string, data: unknown, length: string, text: string, type?: string]>([
  ['a record', { code: 0 }, '9', '{"code":0}'],
  [
    'records with their keys in any order',
    { data: [{ b: { d: 1, c: null }, a: [] }], code: 0 },
    '9',
    '{"code":0,"data":[{"a":[],"b":{"c":null,"d":1}}]}',
  ],
  ['an address', 'https://sign.example/1?a=b', '28', 'https://sign.example/1?a=b'],
  ['nothing', '未能读取数据，因为它的格式不正确。', '0', ''],
  ['nothing, with its type in capitals', '未能读取数据，因为它的格式不正确。', '0', '', 'Application/JSON;charset=UTF-8'],
  ['plain text', 'The data couldn’t be read because it isn’t in the correct format.', '4', '<'],
  ['the text itself under another name of JSON', '{"message": "操作成功"}', '27', '{"message": "操作成功"}', 'text/json'],
])('of an answer of type JSON, iOS hands over %s', async (_, data, length, text, type = 'application/json') => {
  const platform = (globalThis as any).CapacitorCustomPlatform
  platform.name = 'ios'
  Object.assign(answer, { data, headers: { 'content-type': type, 'content-length': length } })
  const heard = await send(ROOT_PATH, {})
  // The shared answer and the platform are put back before the expectation, so a failing row can't
  // spoil the tests after it.
  Object.assign(answer, { data: '', headers: {} })
  platform.name = 'android'
  expect(heard?.text).toBe(text)
})

const LOST = 'The Internet connection appears to be offline.'
// `how` is the text in the downloaded file, or the error of the download; `requests` counts the
// usual requests made after it. "Error downloading" at the start of the message leads to one,
// while LOST doesn't match and is thrown, so nothing is sent again.
test.each<[string, how: string | Error, text: string | undefined, requests: number]>([
  ['an address', 'https://sign.example/1', 'https://sign.example/1', 0],
  ['a refusal', '{"code":2}', '{"code":2}', 0],
  ['an error status, whose reason only the usual request tells', new Error('Error downloading file: https://x'), '{"code":500}', 1],
  ['nothing, and it is not sent twice', new Error(LOST), undefined, 0],
])('asked for bare text, iOS hears %s', async (_, how, text, requests) => {
  const platform = (globalThis as any).CapacitorCustomPlatform
  const { downloadFile, readFile } = files
  platform.name = 'ios'
  const sent: any[] = []
  files.downloadFile = (_, options) => (sent.push(options), how instanceof Error ? Promise.reject(how) : {})
  files.readFile = () => ({ data: how })
  // The usual request would answer this in every row, so one made by mistake would show in the
  // text as well as in the count.
  Object.assign(answer, { status: 500, data: { code: 500 } })
  asked.length = 0
  const heard = await send(ROOT_PATH, {
    session: 'name=user@token',
    headers: { 'content-type': 'text/plain' },
    body: 'URL=1',
    bareText: true,
  })
  Object.assign(answer, { status: 200, data: '' })
  Object.assign(files, { downloadFile, readFile })
  platform.name = 'android'
  // Only entries with a `url` are counted, because calls to other plug-ins, such as Preferences,
  // are recorded too.
  expect([heard?.text, asked.filter(({ url }) => url).length]).toEqual([text, requests])
  // The array must match in length as well, so this also proves that there was exactly one
  // download.
  expect(sent).toMatchObject([{ url: ROOT_PATH, method: 'POST', headers: { 'content-type': 'text/plain' }, data: 'URL=1' }])
  // The download follows redirects, so the session must not be among its headers; on iOS the
  // cookie store supplies it.
  expect(sent[0].headers.cookie).toBeUndefined()
})

test.each([
  ['android', 80, true],
  ['android', 81, false],
  ['ios', 81, true],
])('on %s a file of %s MB goes up: %s', async (name, size, goesUp) => {
  const platform = (globalThis as any).CapacitorCustomPlatform
  platform.name = name
  Object.assign(toast, { value: undefined })
  asked.length = 0
  // An own `size` hides the one that File inherits, so no file of 80 MB has to be made. 80 is
  // 83,886,080 bytes and still goes up on Android.
  await uploadAttachment(Object.defineProperty(new File([], '现场.mp4'), 'size', { value: size * 2 ** 20 }))
  platform.name = 'android'
  expect([asked.length, toast.value?.text === '文件不能超过80MB']).toEqual([Number(goesUp), !goesUp])
})

/** What the web view reports, in its order: a page that has loaded, a load that has failed, or its address. */
const [LOADED, FAILED] = ['browserPageLoaded', 'pageLoadError']
// The platforms report a refusal in different orders: Android tells the failure first and the
// address last, iOS the address, then the one it rolls back to, then the failure. The last column
// lists the addresses the web view is sent to.
test.each([
  ['Android refuses an address without TLS', [FAILED, LOADED, 'http://b/'], ['https://b/']],
  ['iOS refuses it, and rolls the address back', ['http://b/', 'https://a/', FAILED], ['https://b/']],
  ['Android refuses one that has another page in its place', [FAILED, LOADED, 'http://a/'], ['https://a/instead']],
  ['iOS refuses that as its first page', ['http://a/', '', FAILED], ['https://a/instead']],
  ['a build that allows it loads it', ['http://b/', LOADED], ['https://b/']],
  ['a page with TLS is rewritten once it has loaded', ['https://b/?back=http://c/', LOADED], ['https://b/?back=https://c/']],
  ['an unchanged address reloads nothing', ['https://b/', LOADED, 'https://c/', FAILED], []],
])('steering the web view: %s', async (_, events, steered) => {
  const steer = (address: string, failed: boolean) =>
    !failed ? address.replace('http:', 'https:') : address === 'http://a/' ? 'https://a/instead' : undefined
  await shell!.webView('https://a/', { title: '', lasting: false, steer, onLeft() {} }).show()
  // Emptied after `show`, so that the opening of the view isn't counted as steering.
  asked.length = 0
  // The two event names are sent as such, and any other text is reported as a change of address.
  // Each report is awaited, since the order matters.
  for (const each of events)
    await ([LOADED, FAILED].includes(each) ? report[each]?.({ id: 'view' }) : report.urlChangeEvent!({ id: 'view', url: each }))
  // Waits one turn of the event loop for calls that the listeners start without being awaited.
  await new Promise(resolve => setTimeout(resolve))
  expect(asked.map(({ url }) => url)).toEqual(steered)
})

/** The web view's reports of a page that is refused for want of TLS, and of one that is shown. */
const refused = { android: (url: string) => [FAILED, LOADED, url], ios: (url: string) => [url, 'https://a/', FAILED] }
const shown = (url: string) => [url, LOADED]
test.each<[string, 'android' | 'ios', events: string[][], tried: string[]]>([
  ['a refused page is tried with TLS', 'android', [refused.android('http://b/?a=http:')], ['https://b/?a=http:']],
  ['on iOS too', 'ios', [refused.ios('http://b/')], ['https://b/']],
  ['which may find TLS by itself', 'ios', [['http://b/', 'https://b/', LOADED]], []],
  ['and fail later', 'ios', [['http://b/', 'https://b/', 'https://c/', FAILED]], []],
  ['but not again, if that leads straight back', 'android', Array(3).fill(refused.android('http://b/')), ['https://b/']],
  ['nor on iOS', 'ios', Array(3).fill(['https://b/', ...refused.ios('http://b/')]), ['https://b/']],
  ['one may lead to the next', 'android', [refused.android('http://b/'), refused.android('http://c/')], ['https://b/', 'https://c/']],
  [
    'but not for ever',
    'android',
    [1, 2, 3, 4, 5].map(ticket => refused.android(`http://b/${ticket}`)),
    ['https://b/1', 'https://b/2', 'https://b/3'],
  ],
  [
    'the back key gets past it, wherever it led',
    'android',
    Array(4).fill([...refused.android('http://b/'), ...shown('https://b/home')]),
    ['https://b/', 'https://b/'],
  ],
])('the web view behind a proxy: %s (%s)', async (_, name, events, tried) => {
  const [settings, platform] = [{ ...config }, (globalThis as any).CapacitorCustomPlatform]
  // Turns the addresses among the settings to TLS; nested values such as `sessionNames` are left
  // as they are. `settings` is a copy taken before, from which they are restored below.
  for (const [name, value] of Object.entries(settings))
    if (typeof value === 'string') Object.assign(config, { [name]: value.replace('http:', 'https:') })
  platform.name = name
  await shell!.webView('https://a/', { title: '', lasting: false, onLeft() {} }).show()
  asked.length = 0
  for (const each of events.flat())
    await ([LOADED, FAILED].includes(each) ? report[each]?.({ id: 'view' }) : report.urlChangeEvent!({ id: 'view', url: each }))
  await new Promise(resolve => setTimeout(resolve))
  Object.assign(config, settings)
  platform.name = 'android'
  expect(asked.map(({ url }) => url)).toEqual(tried)
})

test('phones that may load pages without TLS keep them', async () => {
  await shell!.webView('https://a/', { title: '', lasting: false, onLeft() {} }).show()
  asked.length = 0
  // Here the settings are unchanged and no `steer` is given, so the address must stay as it is.
  await report.urlChangeEvent!({ id: 'view', url: 'http://b/' })
  expect(asked).toEqual([])
})

test('a document that an operation sends is asked for with the session, which follows no redirect', async () => {
  const { downloadFile } = files
  const sent: any[] = []
  // Hands back a path without looking for the folder, as only the options count here.
  files.downloadFile = (path, options) => (sent.push(options), { path })
  await shell!.openDocument(ROOT_PATH, '合同.pdf', () => true, 'name=user@token')
  // Without a session neither option is set, so redirects are left to the plug-in's default. That
  // is needed for files that lie elsewhere.
  await shell!.openDocument(ROOT_PATH, '合同.pdf')
  files.downloadFile = downloadFile!
  expect(sent.map(({ headers, disableRedirects }) => [headers?.cookie, disableRedirects])).toEqual([
    ['name=user@token', true],
    [undefined, undefined],
  ])
})

test.each([
  ['a logout', leave, false],
  ["another user's login", () => enter({ userId: 'rival', tokenId: 'other' }), false],
  ["the same user's new session", () => enter({ userId: 'buyer', tokenId: 'new' }), true],
])('downloaded documents after %s', async (_, change, stay) => {
  enter({ userId: 'buyer', tokenId: 'old' })
  // The second download finds the folder already made, so mkdir is rejected and openDocument must
  // go on regardless.
  for (const name of ['合同.pdf', '磅单.pdf']) expect(await shell!.openDocument('https://files.example/1.pdf', name)).toBe(true)
  change()
  // forgetDocuments doesn't wait for its deletions, so the files are counted one turn later.
  await new Promise(resolve => setTimeout(resolve))
  expect([...cache].filter(path => path.endsWith('.pdf'))).toHaveLength(stay ? 2 : 0)
})

test('both shells carry the version that the update check compares', () => {
  const { versionName, versionCode } = config
  const android = readFileSync('android/app/build.gradle', 'utf8')
  const ios = readFileSync('ios/App/App.xcodeproj/project.pbxproj', 'utf8')
  expect(android).toContain(`versionName "${versionName}"`)
  expect(android).toContain(`versionCode ${versionCode}`)
  // The App Store takes three numbers and compares them one by one, so the fourth becomes the last two digits of the third.
  const [major, minor, patch = 0, fix = 0] = versionName.split('.').map(Number)
  const storeName = [major, minor, patch * 100 + fix].join('.')
  // The project file must hold both settings exactly twice, the code before the name, so a version
  // changed in only one of its places fails.
  expect(ios.match(/(MARKETING_VERSION|CURRENT_PROJECT_VERSION) = .*/g)).toEqual(
    [0, 1].flatMap(() => [`CURRENT_PROJECT_VERSION = ${versionCode};`, `MARKETING_VERSION = ${storeName};`]),
  )
})

test("iOS is told why the file chooser's camera, its videos and the album are used: it ends an app that uses one untold", () => {
  const declared = readFileSync('ios/App/App/Info.plist', 'utf8')
  // Looks for the keys alone, such as NSCameraUsageDescription, and not for the text that the user
  // is shown.
  for (const use of ['Camera', 'Microphone', 'PhotoLibrary']) expect(declared).toContain(`<key>NS${use}UsageDescription</key>`)
})

test("Capacitor's core and both shells are pinned to one version", () => {
  const { dependencies, devDependencies } = JSON.parse(readFileSync('package.json', 'utf8'))
  // If Package.swift no longer names an exact version in this form, there is no match and the
  // destructuring throws, which fails the test too.
  const [, linked] = /capacitor-swift-pm.git", exact: "(.*)"/.exec(readFileSync('ios/App/CapApp-SPM/Package.swift', 'utf8'))!
  // Whole texts are compared, so a range such as "^" before the same version in package.json fails
  // as well.
  expect([dependencies['@capacitor/core'], devDependencies['@capacitor/android'], devDependencies['@capacitor/ios']]).toEqual(
    Array(3).fill(linked),
  )
})
