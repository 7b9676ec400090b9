// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import type { Row } from '@/format'
import { useStamp } from './stamp'

/**
 * The second paper has no FILE_PATH, so `contentOf` leaves it out; only `3 a.pdf` counts. Files
 * are sorted before they are compared, which is why the reversed list in the first case still
 * matches.
 */
const papers = [{ CERTIFICATE_TYPE: 3, FILE_PATH: 'a.pdf' }, { CERTIFICATE_TYPE: 4 }]
/**
 * Values are compared as trimmed text, and null as an empty text: STATUS 0 equals '0', USAGE_CYCLE
 * '60' equals 60, and REMARK '' equals null.
 */
const sent = { MID: 1, STATUS: 0, USAGE_CYCLE: '60', REMARK: '' }

/** What the server holds after a save of which no answer came. */
test.each<[string, Row | undefined, stamp: string, mayGoOn: boolean]>([
  ['what was sent', { data: { ...sent, STATUS: '0', USAGE_CYCLE: 60, REMARK: null }, certificateList: [...papers].reverse() }, 'new', true],
  ["a colleague's remark", { data: { ...sent, REMARK: '加急' }, certificateList: papers }, 'old', true],
  ["a colleague's paper", { data: sent, certificateList: [{ ...papers[0], FILE_PATH: 'b.pdf' }] }, 'old', true],
  ['the same, submitted', { data: { ...sent, STATUS: 15 }, certificateList: papers }, 'old', true],
  ['nobody knows what', undefined, 'old', false],
])('the form takes a new stamp only if the server holds what it sent: %s', async (_, held, stamp, mayGoOn) => {
  vi.stubGlobal('fetch', async () => {
    if (!held) throw new TypeError('Failed to fetch')
    // Each answer carries the stamp 'new', so whether the form takes it depends on the comparison
    // alone.
    return Response.json({ code: 0, data: { ...held, data: { ...held.data, TIMEMD5: 'new' } } })
  })
  const form: Row = { ...sent, TIMEMD5: 'old' }
  const { noteSent, renew } = useStamp(form)
  // Nothing has been noted as sent yet, so `renew` returns true without a request, even in the
  // case where fetch throws.
  expect(await renew()).toBe(true)
  expect(form.TIMEMD5).toBe('old')
  noteSent(form, papers)
  // What is typed after that is sent with the next save.
  form.REMARK = '改期'
  expect(await renew()).toBe(mayGoOn)
  expect(form.TIMEMD5).toBe(stamp)
})
