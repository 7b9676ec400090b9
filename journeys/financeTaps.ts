/** How a person gets about the finance screens. */
import type { Locator, Page } from '@playwright/test'
import { expect } from './app'

export const WORKBENCH = '/pages/apps/my/index'

export const shown = (found: Locator) => found.filter({ visible: true })
export const button = (within: Page | Locator, name: string | RegExp) => shown(within.getByRole('button', { name, exact: true })).last()
export const field = (page: Page, name: string) => shown(page.getByRole('group', { name, exact: true }))
export const box = (page: Page, name: string) => shown(page.getByRole('textbox', { name, exact: true })).last()
export const cards = (page: Page, hasText = '') => shown(page.locator('.page .record')).filter({ hasText })
export const says = (page: Page, words: string) => expect(shown(page.getByText(words)).first()).toBeVisible()
export const heading = async (card: Locator) => (await card.getByRole('heading').textContent())!
export const goBack = (page: Page) => shown(page.getByLabel('返回')).tap()

export async function tap(within: Page | Locator, ...names: (string | RegExp)[]) {
  for (const name of names) {
    await expect(button(within, name)).not.toHaveAttribute('aria-busy', 'true')
    await button(within, name).tap()
  }
}

export async function agree(page: Page, question: string, word = '确定') {
  const dialog = page.getByRole('alertdialog').filter({ hasText: question })
  await tap(dialog, word)
  await expect(dialog).toBeHidden()
}

/** From a list, or from the workbench itself, to an entry of the finance menu or a to-do tile. */
export async function enter(page: Page, entry: string | RegExp) {
  if (await shown(page.getByLabel('返回')).count()) await goBack(page)
  const finance = shown(page.getByRole('tab', { name: /金融|仓单/ }))
  await expect(finance.or(button(page, entry)).first()).toBeVisible()
  if (await finance.count()) await finance.tap()
  await tap(page, entry)
  await expect(cards(page).first()).toBeVisible()
}

/** In a sandboxed frame an emulated touch may land beside its target, and a busy browser may drop a click. */
export async function outside(page: Page, name: string, outcome: string) {
  const frame = page.frameLocator('iframe')
  const target = frame.getByRole('button', { name })
  await expect(target).toBeVisible()
  await expect(async () => {
    if (await target.isVisible()) await target.click({ timeout: 5000 })
    await expect(frame.getByText(outcome)).toBeVisible({ timeout: 3000 })
  }).toPass()
}

/** The record of the next call of the component whose id ends so. */
export async function nextCall(page: Page, ending: string) {
  const form = (body: string | null) => new URLSearchParams(body ?? '')
  const request = await page.waitForRequest(each => !!form(each.postData()).get('compId')?.endsWith(ending))
  return JSON.parse(form(request.postData()).get('params')!)
}
