// @vitest-environment jsdom
/** What leaves the phone, as its plug-in for requests is told to send it. */
import { readFileSync } from 'node:fs'
import { beforeAll, expect, test } from 'vitest'
import { config } from '@/config'
import { shell, startPhone } from '@/phone'
import { picture, send } from '@/phone/http'

const asked: any[] = []
const report: Record<string, (event: object) => Promise<void>> = {}
beforeAll(async () => {
  const methods = [
    ...['request', 'get', 'keys', 'openWebView', 'setUrl'].map(name => ({ name, rtype: 'promise' })),
    { name: 'addListener', rtype: 'callback' },
  ]
  Object.assign(globalThis, {
    CapacitorCustomPlatform: { name: 'android' },
    Capacitor: {
      isNativePlatform: () => true,
      PluginHeaders: ['CapacitorHttp', 'Preferences', 'CapgoInAppBrowser'].map(name => ({ name, methods })),
      nativePromise: async (_plugin: string, method: string, options: unknown) =>
        method === 'keys' ? { keys: [] } : (asked.push(options), { status: 200, data: '', id: 'view' }),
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
  expect(asked.slice(-2).map(({ headers, disableRedirects }) => [headers.cookie, disableRedirects])).toEqual(Array(2).fill([cookie, true]))
})

test('the web view is steered by the address that it reported last, and an unchanged one reloads nothing', async () => {
  const steer = (address: string, failed: boolean) => (failed ? address + 'instead' : address.replace('http:', 'https:'))
  await shell!.webView('https://a/', { title: '', lasting: false, steer, onLeft() {} }).show()
  asked.length = 0
  for (const [url, outcome] of [
    ['https://a/', 'browserPageLoaded'],
    ['http://b/', 'browserPageLoaded'],
    ['http://c/', 'pageLoadError'],
  ] as const) {
    await report.urlChangeEvent!({ id: 'view', url })
    await report[outcome]!({ id: 'view' })
  }
  await expect.poll(() => asked.map(({ url }) => url)).toEqual(['https://b/', 'http://c/instead'])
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
  expect(ios.match(/(MARKETING_VERSION|CURRENT_PROJECT_VERSION) = .*/g)).toEqual(
    [0, 1].flatMap(() => [`CURRENT_PROJECT_VERSION = ${versionCode};`, `MARKETING_VERSION = ${storeName};`]),
  )
})
