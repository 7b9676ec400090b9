// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { config } from '@/config'
import { exportExcel, exportExcelPost } from './exports'

/**
 * Vitest moves the mock below above the imports, so its factory can only use a list that is
 * hoisted as well.
 */
const said = vi.hoisted(() => [] as string[])
vi.mock('./messages', () => ({ say: (text: string) => said.push(text) }))

const OURS = config.ROOT_PATH + 'export.htm'

// The 500 still resolves, so it is save that throws the answer and reports failure. For the
// stranger the token header is left out altogether, hence undefined and not an empty string.
test.each([
  ['a table is saved under its name', exportExcel, OURS, 200, { token: 't', saved: ['台账.xlsx'], said: ['导出成功'] }],
  ['a refused one is not', exportExcelPost, OURS, 500, { token: 't', saved: [], said: ['导出失败'] }],
  ['a stranger gets no token', exportExcel, 'https://a.cn/x', 200, { token: undefined, saved: ['台账.xlsx'], said: ['导出成功'] }],
])('%s', async (_, send, address, status, expected) => {
  let token
  const saved: string[] = []
  said.length = 0
  vi.stubGlobal('fetch', async (_: string, { headers }: any) => {
    token = headers.token
    return new Response('rows', { status })
  })
  // jsdom has no object URLs, and save needs one before it clicks the link.
  Object.assign(URL, { createObjectURL: () => 'blob:x', revokeObjectURL() {} })
  vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(function (this: HTMLAnchorElement) {
    saved.push(this.download)
  })
  await send(address, { token: 't', fileName: '台账' })
  expect({ token, saved, said }).toEqual(expected)
})
