/** What the parties of finance do alike with every kind of bill. */
import type { Page } from '@playwright/test'
import { expect } from './app'
import {
  agree,
  button,
  cards,
  enterFinance,
  field,
  goBack,
  heading,
  offered,
  outside,
  search,
  sheetsGone,
  shown,
  sign,
  tap,
  unfold,
} from './taps'

/** Opens a menu entry and searches its list for the keyword. */
export async function lookUp(page: Page, entry: string, keyword: string) {
  await enterFinance(page, entry)
  // The card may be in sight before the search has been answered.
  const found = page.waitForResponse(answer => !!answer.request().postData()?.includes(encodeURIComponent(keyword)))
  await search(page, keyword)
  await found
  await expect(cards(page, keyword).first()).toBeVisible()
}

export async function signAndSubmit(page: Page, question = '是否确认提交') {
  await sign(page)
  await tap(page, '提交')
  await agree(page, question, '确认')
}

/** A clerk hands the bill to the company's approver. */
export async function submitForApproval(clerk: Page, bill: string) {
  await tap(cards(clerk, bill), '提交审核')
  await agree(clerk, '是否确认提交？')
}

export async function approve(approver: Page, bill: string) {
  await tap(cards(approver, bill), '审核')
  await outside(approver, '通过', '已提交审批结果')
  await goBack(approver)
}

/** A card's button (`by`) opens a page that offers the `decision`. A link with the same key and the page's `flag` only shows the bill. */
export async function linkDecidesNothing(page: Page, { entry, by, flag, decision }: Record<'entry' | 'by' | 'flag' | 'decision', string>) {
  await enterFinance(page, entry)
  const card = cards(page)
    .filter({ has: page.getByRole('button', { name: by, exact: true }) })
    .first()
  const asked = page.waitForRequest(request => /detail/i.test(request.postData() ?? ''))
  await tap(card, by)
  const key = JSON.parse(new URLSearchParams((await asked).postData()!).get('params')!)
  await expect(button(page, decision)).toBeVisible()
  const firstLine = (on: Page) => shown(on.locator('.section .line')).first()
  await expect(firstLine(page)).toBeVisible()

  const linked = await page.context().newPage()
  await linked.goto(`${page.url()}?${new URLSearchParams(key)}&${flag}`)
  await expect(firstLine(linked)).toHaveText((await firstLine(page).textContent())!)
  await expect(button(linked, decision)).toHaveCount(0)
  await linked.close()
}

const offer = (page: Page, which: number | string) => (typeof which === 'number' ? offered(page).nth(which) : offered(page, which))

/** Picks a card in the open sheet, by index or by text, and confirms. */
export async function tick(page: Page, which: number | string) {
  await offer(page, which).tap()
  await tap(page, '确定')
  await sheetsGone(page)
}

export async function chooseProject(page: Page, which: number | string) {
  await unfold(page, '项目名称')
  const name = await heading(offer(page, which))
  await tick(page, which)
  await expect(field(page, '项目名称')).toContainText(name)
  return name
}
