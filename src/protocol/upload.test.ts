/*
 * Uploads named files through a faked file service and checks what callers get back. The file's
 * name picks the answer: "ended" gives a refusal that tells of an ended session, "lost" one
 * without a record, and other names succeed. The session text is fixed, so the session an upload
 * began under is still the current one when its answer arrives.
 */
import { expect, test, vi } from 'vitest'
import { top, type Page } from '@/navigation'
import { isUploading, uploadAttachment, uploadsArrived } from './upload'

vi.mock('@/phone/messages', () => ({ say: vi.fn(), mask: () => () => {} }))
vi.mock('@/session/text', () => ({ sessionText: () => 'a=u@1' }))
const toLogin = vi.hoisted(() => vi.fn())
vi.mock('./request', async original => ({ ...(await original<object>()), toLogin }))
vi.mock('@/phone/http', () => ({
  async send(_: string, { body }: { body: FormData }) {
    await new Promise(resolve => setTimeout(resolve, 5))
    const { name } = body.get('file') as File
    if (name === 'ended') return { text: JSON.stringify({ code: 1, message: '父对象不存在或为空：[user] 错误代码：77' }) }
    return { text: JSON.stringify(name === 'lost' ? { code: 1 } : { code: 0, data: { bean: { name } } }) }
  },
}))

test.each([
  [['a', 'b', 'c'], true, 3],
  [['lost', 'b'], false, 1],
])('a save waits for all of %j, sent one after another', async (names, arrived, count) => {
  const stored = []
  async function sendAll() {
    for (const name of names) if (await uploadAttachment(new File([], name))) stored.push(name)
  }
  // Not awaited: it runs synchronously up to its first upload, which is therefore registered
  // before uploadsArrived looks.
  sendAll()
  expect(await uploadsArrived()).toBe(arrived)
  expect(stored.length).toBe(count)
})

test('files chosen together belong to the page where they were chosen, also once it was left', async () => {
  const [form, other] = [{}, {}] as [Page, Page]
  top.value = form
  const heldUp = []
  for (const name of ['a', 'b', 'c']) {
    const own = uploadAttachment(new File([], name))
    // From the second file on, the user is already elsewhere, so "form" must come from the
    // restored origin, not from top.
    top.value = other
    heldUp.push([isUploading(form), isUploading(other)])
    await own
  }
  expect(heldUp).toEqual(Array(3).fill([true, false]))
})

test('an upload that finds the session ended leads to the login screen', async () => {
  await uploadAttachment(new File([], 'ended'))
  expect(toLogin).toHaveBeenCalledOnce()
})
