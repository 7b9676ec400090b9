// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { createApp } from 'vue'
import { PAGE, top, type Page, type PagePath } from '@/navigation'
import type { Action, Row } from '@/ui'
import { sheets } from '@/ui/sheets/sheets'

/**
 * jsdom has no `ResizeObserver`, so the screens get one whose methods do nothing.
 */
const ResizeObserver = class {
  observe() {}
  disconnect() {}
}
const WAIT = { timeout: 20_000 }

// Each query opens the page in the mode that offers the verdict button, whose exact label is the
// third value.
test.each<[PagePath, query: Row, button: string]>([
  ['/pages/apps/regulator/payment/detail', { confirm: true }, '确认'],
  ['/pages/apps/regulator/invoiceApply/detail', { confirm: true }, '确认'],
  ['/pages/apps/supply/financing/contract/supervise/detail', { confirm: true }, '确认'],
  ['/pages/apps/regulator/contract/repurchase/detail', { isAudit: 1 }, '确认'],
  ['/pages/apps/supply/financing/repaymentregistration/detailZj', { type: 'isAudit' }, '审核'],
  ['/pages/apps/supply/financing/project/detailZj', { type: 'isAudit' }, '审核'],
  ['/pages/apps/funder/redeemAudit/detail', { AUDIT: 1 }, '审核'],
])('%s: a verdict refused as outdated is none on the bill as it is now', { timeout: 60_000 }, async (path, query, button) => {
  // The versions that verdicts sent, in order. A non-empty list also makes the fake server answer
  // reads with the version 'changed'.
  const stamps: unknown[] = []
  let isReadAgain = false
  vi.stubGlobal('ResizeObserver', ResizeObserver)
  vi.stubGlobal('fetch', async (_: string, { body }: { body: string }) => {
    const sent = JSON.parse(new URLSearchParams(body).get('params') ?? '{}')
    // A request with a version counts as a verdict and is refused with code 1. `push` returns the
    // new length, at least 1, so `&&` goes on to the message.
    if (sent.TIMEMD5) return Response.json({ code: 1, message: stamps.push(sent.TIMEMD5) && '数据已被修改，请刷新后重试' })
    isReadAgain = stamps.length > 0
    const bill = { MID: 7, STATUS: 20, TIMEMD5: stamps.length ? 'changed' : 'read' }
    // The bill lies under several keys, and both in `data` and in `data.data`, so one answer suits
    // pages that look in different places.
    const told = { ...bill, info: bill, main: bill, form: bill, redeem: bill }
    return Response.json({ code: 0, data: { ...told, data: told } })
  })
  const { table } = await import('@/areas/pages')
  const page = (top.value = { path, query, route: table[path] } as Page)
  const { default: screen } = (await page.route.load()) as { default: object }
  const place = document.createElement('div')
  const app = createApp(screen, page.route.props).provide(PAGE, page)
  app.mount(place)

  const found = () => [...place.querySelectorAll('button')].find(({ textContent }) => textContent!.trim() === button)
  await vi.waitFor(() => expect(found()).toBeTruthy(), WAIT)
  found()!.click()
  await vi.waitFor(() => expect(sheets).toHaveLength(1), WAIT)
  // The sheet is taken off the stack and its action run directly, so neither the checks nor the
  // question come between.
  const { action, row } = sheets.pop()!.props as { action: Action; row: Row }
  row.STATUS = '0'
  await action.run(row)
  await vi.waitFor(() => expect(isReadAgain).toBe(true), WAIT)
  // The new read has only been requested by now; the pause lets the page take in the 'changed'
  // record before the second try.
  await new Promise(resolve => setTimeout(resolve, 50))
  await action.run(row)
  // Both tries must send 'read', the version the user saw. Were it taken from the page's record at
  // sending, the second would be 'changed' and overwrite the other user's work.
  expect(stamps).toEqual(['read', 'read'])
  app.unmount()
})
