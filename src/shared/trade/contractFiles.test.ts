// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { config } from '@/config'
import { toast } from '@/phone/messages'
import { closeSheets, sheets } from '@/ui/sheets/sheets'
import { openStored } from './contractFiles'

const { ROOT_PATH, FILE_PATH } = config
const SENDS = ROOT_PATH + 'qvpaas/comp/file/down.htm?id=77'
const CANCELS = ROOT_PATH + 'qvpaas/comp/app/order/buyer/cancel.htm?type=2'

// Each row gives the stored text, the server's answer, and the address then fetched, if any. In
// the last four the stored text itself names an operation, so the same kind of answer that works
// for '77' leads to no request. The last is escaped twice: %252e decodes to %2e, and only then to
// a dot.
test.each([
  ['a file of the service', 'sample/a.pdf', FILE_PATH + 'sample/a.pdf', FILE_PATH + 'sample/a.pdf'],
  [
    'a file that the server knows by an inner name',
    'a.pdf',
    'http://10.0.0.7' + new URL(FILE_PATH).pathname + 'a.pdf',
    FILE_PATH + 'a.pdf',
  ],
  ['a contract of the signing provider', '77', 'https://sign.example/77', 'https://sign.example/77'],
  ['an operation of the server that sends the file', '77', SENDS, SENDS],
  ['one that a member has stored', '../qvpaas/comp/app/order/buyer/cancel.htm?type=2', CANCELS, undefined],
  ['the same as the address of another host', 'http://10.0.0.7/qvpaas/comp/app/order/buyer/cancel.htm?type=2', CANCELS, undefined],
  ['the same behind a sign that a URL drops', '..\t/qv\tpaas/comp/app/order/buyer/cancel.ht\tm?type=2', CANCELS, undefined],
  ['the same in escapes', '%2e%2e%2fqvp%61as/comp/app/order/buyer/cancel%252ehtm', CANCELS, undefined],
])('a contract opens from %s', async (_, stored, answer, opened) => {
  const asked: string[] = []
  // Answers the address lookup itself and records every other request as a download.
  vi.stubGlobal('fetch', async (url: string, { credentials }: RequestInit) => {
    if (url.endsWith('/showFile.htm')) return new Response(answer)
    asked.push(url)
    // The session goes only where the server itself leads.
    expect(credentials).toBe(answer === SENDS ? 'same-origin' : 'omit')
    return new Response('%PDF')
  })
  // jsdom has no createObjectURL of its own.
  URL.createObjectURL = () => 'blob:'
  await openStored(stored, '购销合同')
  expect(asked).toEqual(opened ? [opened] : [])
  expect(sheets.length).toBe(opened ? 1 : 0)
  // The sheet list is shared between cases, so one left open would spoil the next count.
  closeSheets()
})

test('a refusal is no contract', async () => {
  // The refusal arrives with HTTP status 200, so only its JSON body tells it from a file.
  vi.stubGlobal('fetch', async (url: string) => (url.endsWith('/showFile.htm') ? new Response(SENDS) : Response.json({ code: 2 })))
  await openStored('77', '购销合同')
  expect([sheets.length, toast.value?.text]).toEqual([0, '打开附件失败'])
})
