// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { config } from '@/config'
import { openFileNew, openFromAnywhere, openFromOperation } from './files'

const opened = vi.hoisted(() => [] as string[])
// Having a shell at all sends the code down its phone branch. The push returns the new length,
// which is truthy, so the message about a missing viewer isn't shown.
vi.mock('.', () => ({ shell: { openDocument: async (_: string, name: string) => opened.push(name) } }))

const { ROOT_PATH, FILE_PATH } = config
const BY_ID = 'https://sign.example/contract/download?id=77'
// An ending is 7z or a letter with one to four more letters or digits: the .2 of a version is too
// short and starts with a digit, HT2026001 is too long, so both titles get .pdf. A file of the
// file service takes the ending of its address instead. The .JPG titles miss the picture viewer
// because only lower-case endings match there; the .jpg one misses it because its request carries
// the session.
test.each([
  [openFileNew, FILE_PATH + 'a1.pdf', '购销合同', '购销合同.pdf'],
  [openFileNew, FILE_PATH + 'a1.html', undefined, 'a1.html'],
  [openFileNew, config.clientStaticPath + '/help.html', '说明', '说明.html'],
  [openFileNew, ROOT_PATH + 'upload/a1.docx', '购销合同', '购销合同.docx'],
  [openFileNew, ROOT_PATH + 'upload/a1.docx;jsessionid=7.node1', '购销合同', '购销合同.docx'],
  [openFileNew, BY_ID, '购销合同.PDF', '购销合同.PDF'],
  [openFileNew, BY_ID, '磅单.txt', '磅单.txt'],
  [openFileNew, BY_ID, '购销合同1.2', '购销合同1.2.pdf'],
  [openFileNew, BY_ID, '购销合同No.HT2026001', '购销合同No.HT2026001.pdf'],
  [openFileNew, BY_ID, undefined, 'download.pdf'],
  [openFileNew, 'https://sign.example/contract.jsp?id=77', '磅单.JPG', '磅单.JPG'],
  [openFileNew, 'https://sign.example/contract.do', '说明.html', '说明.html'],
  [openFromOperation, ROOT_PATH + 'qvpaas/comp/file/down.htm?id=77', '购销合同', '购销合同.pdf'],
  [openFromOperation, ROOT_PATH + 'qvpaas/comp/file/down.htm?id=77', undefined, 'down.pdf'],
  [openFromOperation, ROOT_PATH + 'qvpaas/comp/file/down.htm?id=77', '合同.jpg', '合同.jpg'],
  [openFromAnywhere, 'https://news.example/2026/12.html', undefined, '12.html'],
  [openFromAnywhere, 'https://news.example/s/AbC', undefined, 'AbC'],
])('a phone: %o of %s, titled %s, opens %s', async (open, address, title, name) => {
  await open(address, title)
  // Taking the name out leaves the list empty for the next case, so one that opens nothing yields
  // undefined and fails.
  expect(opened.pop()).toBe(name)
})
