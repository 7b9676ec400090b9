// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { config } from '@/config'
import { openFromAnywhere } from './files'

const opened = vi.hoisted(() => [] as string[])
vi.mock('.', () => ({ shell: { openDocument: async (_: string, name: string) => opened.push(name) } }))

const { ROOT_PATH, FILE_PATH } = config
test.each([
  [FILE_PATH + 'a1.pdf', '购销合同', '购销合同.pdf'],
  [FILE_PATH + 'a1.html', undefined, 'a1.html'],
  [ROOT_PATH + 'upload/a1.docx', '购销合同', '购销合同.docx'],
  ['https://sign.example/contract/download?id=77', '购销合同.PDF', '购销合同.PDF'],
  ['https://sign.example/contract/download?id=77', '磅单.txt', '磅单.txt'],
  ['https://sign.example/contract/download?id=77', '购销合同1.2', '购销合同1.2.pdf'],
  ['https://sign.example/contract/download?id=77', undefined, 'download.pdf'],
  [ROOT_PATH + 'qvpaas/comp/file/down.htm?id=77', '购销合同', '购销合同.pdf'],
  [ROOT_PATH + 'qvpaas/comp/file/down.htm?id=77', undefined, 'down.pdf'],
  ['https://sign.example/contract.jsp?id=77', '磅单.JPG', '磅单.JPG'],
  ['https://sign.example/contract.do', '说明.html', '说明.html'],
  ['https://news.example/2026/12.html', undefined, '12.html'],
])('a phone opens %s, titled %s, as %s', async (address, title, name) => {
  await openFromAnywhere(address, title)
  expect(opened.pop()).toBe(name)
})
