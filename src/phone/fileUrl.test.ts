import { afterEach, expect, test } from 'vitest'
import { config } from '@/config'
import { storedFile } from './fileUrl'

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
  ['one beside the service', NAMED + '../qvpaas/cancel.htm', undefined],
  ['one that only the server finds there', NAMED + '..;/qvpaas/cancel.htm', undefined],
  ['the same in escapes', NAMED + 'a%2f%2E%2e%2fqvpaas/cancel.htm', undefined],
  ['another site', 'https://stranger.example/a.pdf', undefined],
  ['a script', 'javascript:alert(1)', undefined],
])('an attachment at %s', (_, address, file) => {
  config.FILE_PATH = NAMED
  expect(storedFile(address)).toBe(file)
})
