// @vitest-environment jsdom
import { afterEach, expect, test } from 'vitest'
import { config } from '@/config'
import { storedFile } from './fileUrl'
import { web } from './outside'

/**
 * Read before a test changes the setting. The module under test takes its own copy on import in
 * the same way, so both keep the root that the configuration started with.
 */
const builtIn = config.FILE_PATH
afterEach(() => void (config.FILE_PATH = builtIn))

const NAMED = 'https://files.example/fileservice/'
const { pathname } = new URL(builtIn)

test.each([
  ['the root that the server names at the start', NAMED + 'a%201.pdf?v=2', NAMED + 'a%201.pdf?v=2'],
  ['the built-in root', builtIn + 'a.pdf', builtIn + 'a.pdf'],
  ['a name with a per cent sign', NAMED + '30%预付款.pdf', NAMED + '30%25%E9%A2%84%E4%BB%98%E6%AC%BE.pdf'],
  ['a host that only the server knows', 'http://10.0.0.7:8080/fileservice/a.pdf?v=2', NAMED + 'a.pdf?v=2'],
  ['the built-in path on such a host', `http://10.0.0.7:8080${pathname}a.pdf`, builtIn + 'a.pdf'],
  ['an operation', config.ROOT_PATH + 'qvpaas/comp/app/order/buyer/cancel.htm?type=2', undefined],
  ['one with its slashes and ending in escapes', config.ROOT_PATH + 'a%255cqvpaas%2fcancel%252ehtm', undefined],
  ['one behind a name with a per cent sign', config.ROOT_PATH + '30%预/authimg.img', undefined],
  ['one beside the service', NAMED + '../qvpaas/cancel.htm', undefined],
  ['one that only the server finds there', NAMED + '..;/qvpaas/cancel.htm', undefined],
  ['the same in escapes', NAMED + 'a%2f%2E%2e%2fqvpaas/cancel.htm', undefined],
  [
    'another folder of the platform',
    config.ROOT_PATH + 'upload/30%预付款.pdf',
    config.ROOT_PATH + 'upload/30%25%E9%A2%84%E4%BB%98%E6%AC%BE.pdf',
  ],
  ['another site', 'https://stranger.example/a.pdf', 'https://stranger.example/a.pdf'],
  ['such a folder of another site', 'https://stranger.example/fileservice/a.pdf', 'https://stranger.example/fileservice/a.pdf'],
  ["another site's page", 'https://stranger.example/qvpaas/contract.htm?id=7', 'https://stranger.example/qvpaas/contract.htm?id=7'],
  ['a script', 'javascript:alert(1)', undefined],
])('an attachment at %s', (_, address, file) => {
  // The roots are gathered on each call, so the new setting counts at once, beside the built-in
  // one.
  config.FILE_PATH = NAMED
  expect(storedFile(address)).toBe(file)
})

test('a file service without a path of its own does not take in what lies on its host, nor on others', () => {
  // Every path lies below "/". Were this taken as a root, cancel.htm would pass as a stored file,
  // and the stranger's a.pdf, being plain http, would be moved to this host.
  config.FILE_PATH = 'https://files.example/'
  const stored = ['https://files.example/a.pdf', 'https://files.example/qvpaas/cancel.htm', 'http://stranger.example/a.pdf']
  expect(stored.map(storedFile)).toEqual([stored[0], undefined, stored[2]])
})

test.each([
  ['https://files.example/a/合同.pdf', 'https://files.example/a/%E5%90%88%E5%90%8C.pdf'],
  ['http://files.example/a.pdf', 'https://files.example/a.pdf'],
  ['http://files.example:8080/a.pdf', 'http://files.example:8080/a.pdf'],
  ['http://stranger.example/a.pdf', 'http://stranger.example/a.pdf'],
  ['http://files.example/player/index.html', 'http://files.example/player/index.html'],
])('a server that names itself without TLS gets it back, unless the settings name it so: %s', (address, absolute) => {
  // Both settings name the same host, one with TLS and one without, so the path decides: a.pdf is
  // upgraded, the player's page is not.
  Object.assign(config, { FILE_PATH: NAMED, VIDEO_ROOT_PATH: 'http://files.example/player/' })
  expect(web(address)).toBe(absolute)
})
