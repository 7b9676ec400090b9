// @vitest-environment jsdom
/** What leaves the phone, as its plug-in for requests is told to send it. */
import { readFileSync } from 'node:fs'
import { beforeAll, expect, test } from 'vitest'
import { config } from '@/config'
import { startPhone } from '@/phone'
import { picture, send } from '@/phone/http'

const asked: any[] = []
beforeAll(async () => {
  const methods = ['request', 'get', 'keys'].map(name => ({ name, rtype: 'promise' }))
  Object.assign(globalThis, {
    CapacitorCustomPlatform: { name: 'android' },
    Capacitor: {
      isNativePlatform: () => true,
      PluginHeaders: ['CapacitorHttp', 'Preferences'].map(name => ({ name, methods })),
      nativePromise: async (_plugin: string, method: string, options: unknown) =>
        method === 'keys' ? { keys: [] } : (asked.push(options), { status: 200, data: '' }),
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

test('both shells carry the version that the update check compares', () => {
  const { versionName, versionCode } = config
  const android = readFileSync('android/app/build.gradle', 'utf8')
  const ios = readFileSync('ios/App/App.xcodeproj/project.pbxproj', 'utf8')
  expect(android).toContain(`versionName "${versionName}"`)
  expect(android).toContain(`versionCode ${versionCode}`)
  expect(ios.match(/(MARKETING_VERSION|CURRENT_PROJECT_VERSION) = .*/g)).toEqual(
    [0, 1].flatMap(() => [`CURRENT_PROJECT_VERSION = ${versionCode};`, `MARKETING_VERSION = ${versionName};`]),
  )
})
