/** Helpers that use the app as a person does (finding, checking, tapping) and watch its requests. Only visible elements count. */
import type { Locator, Page, Request } from '@playwright/test'
import { expect } from './app'

type Place = Page | Locator
type Words = string | RegExp

export const WORKBENCH = '/pages/apps/my/index'
/** A page as the workbench's menu opens it. */
export const fromMenu = (page: string) => `/pages/apps/${page}?from=menu`

const pageOf = (place: Place) => ('page' in place ? place.page() : place)

// Finding

export const shown = (found: Locator) => found.filter({ visible: true })
export const buttons = (within: Place, name: Words) => shown(within.getByRole('button', { name, exact: true }))
/** The last button with this name, since a sheet comes after the page that it covers. */
export const button = (within: Place, name: Words) => buttons(within, name).last()
export const boxes = (within: Place, name: string) => shown(within.getByRole('textbox', { name, exact: true }))
export const box = (within: Place, name: string) => boxes(within, name).last()
export const field = (within: Place, name: string) => shown(within.getByRole('group', { name, exact: true }))
export const tab = (within: Place, name: Words) => shown(within.getByRole('tab', { name, exact: true }))
export const sheet = (page: Page) => page.locator('[id^=sheet-]:not([inert])').last()
export const section = (page: Page, name: string) =>
  shown(page.locator('.section', { has: page.getByRole('heading', { name, exact: true }) }))
export const line = (within: Place, label: string) =>
  shown(within.locator('.line', { has: pageOf(within).getByText(label, { exact: true }) }))
export const valueOf = (within: Place, label: string) => line(within, label).locator('dd')
/** The page's cards that say all of these. */
export const cards = (page: Page, ...texts: Words[]) =>
  texts.reduce((found, hasText) => found.filter({ hasText }), shown(page.locator('.page article')))
/** The cards of a sheet that asks to choose among them. */
export const offered = (page: Page, hasText = '') => page.locator('.chooser-rows .record', { hasText })
export const heading = async (card: Locator) => (await card.getByRole('heading').first().textContent())!

// Seeing

export const says = (page: Page, words: Words) => expect(shown(page.getByText(words)).first()).toBeVisible()
export const told = (page: Page, words: Words) => expect(page.locator('.toast')).toHaveText(words)
export const isOn = (page: Page, name: string) => expect(page.getByRole('heading', { name, level: 1, exact: true })).toBeVisible()
export const sheetsGone = (page: Page) => expect(page.locator('[id^=sheet-]')).toHaveCount(0)

// Doing

/** Taps the buttons in turn, each once it isn't busy. Waits while a mask is shown: a sheet with the same label may be about to open. */
export async function tap(within: Place, ...names: Words[]) {
  const resting = pageOf(within).locator('body:not(:has(.mask)) :not([aria-busy=true])')
  for (const name of names) await button(within, name).and(resting).tap()
}

export const goBack = (page: Page) => shown(page.getByLabel('返回')).tap()

export async function type(within: Place, texts: Record<string, string>) {
  for (const [name, text] of Object.entries(texts)) await box(within, name).fill(text)
}

export async function search(page: Page, words: string) {
  await shown(page.getByRole('searchbox')).last().fill(words)
  await page.keyboard.press('Enter')
}

export async function agree(page: Page, question = '', word = '确定') {
  const dialog = page.getByRole('alertdialog').filter({ hasText: question })
  await tap(dialog, word)
  await expect(dialog).toBeHidden()
}

export const unfold = (within: Place, name: string) => field(within, name).last().getByRole('button').first().tap()

const ROW = '.van-picker-column__item'
export const underBand = (page: Page) => sheet(page).locator(`${ROW}--selected`)

/** Confirms the open wheel or calendar: with the first row that has this text, or else with the preselected value. */
export async function pick(page: Page, wanted?: Words) {
  const row = sheet(page).locator(ROW, { hasText: wanted }).first()
  // The row may be out of sight, and a wheel resets when its list has just loaded, so retry.
  if (wanted)
    await expect(async () => {
      await row.dispatchEvent('click')
      await expect(row).toHaveClass(/--selected/, { timeout: 1000 })
    }).toPass({ timeout: 15_000 })
  else await expect(underBand(page).or(sheet(page).locator('.van-calendar')).first()).toBeVisible()
  await tap(sheet(page), '确定')
  await expect(page.locator('.van-picker, .van-calendar')).toHaveCount(0)
}

export async function choose(within: Place, name: string, wanted?: Words) {
  await unfold(within, name)
  await pick(pageOf(within), wanted)
}

/** Chooses on a wheel with server-side search. */
export async function chooseBySearch(page: Page, name: string, wanted: string) {
  await unfold(page, name)
  await page.getByPlaceholder('请输入搜索关键词').fill(wanted)
  await expect(underBand(page)).toContainText(wanted)
  await pick(page)
}

/** Answers the phone's file chooser, which `asking` opens. */
export async function giveFile(page: Page, name: string, asking: () => Promise<unknown>) {
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), asking()])
  await chooser.setFiles({ name, mimeType: name.endsWith('.png') ? 'image/png' : 'application/pdf', buffer: Buffer.from('%PDF-1.4') })
}

/** Uploads a file to a field that takes pictures and files. */
export async function attach(within: Place, name = '凭证.pdf') {
  await tap(within, '点击上传')
  await giveFile(pageOf(within), name, () => tap(pageOf(within), '文件'))
  await expect(button(within, '查看')).toBeVisible()
}

/** Uploads a picture to a field that takes pictures only. */
export async function attachPicture(page: Page, label: string) {
  await giveFile(page, '凭证.png', () => tap(page, '上传' + label))
  await expect(button(page, /^删除凭证/)).toBeVisible()
}

/** Clicks on an outside page, with retries: in a sandboxed frame an emulated touch may miss, and a busy browser may drop a click. */
export async function outside(page: Page, name: string, outcome: string) {
  const frame = page.frameLocator('iframe')
  const target = frame.getByRole('button', { name })
  await expect(target).toBeVisible()
  await expect(async () => {
    if (await target.isVisible()) await target.click({ timeout: 5000 })
    await expect(frame.getByText(outcome)).toBeVisible({ timeout: 3000 })
  }).toPass()
}

/** Signs on the signing page, which must be that of this bill. */
export async function sign(page: Page, bill?: string) {
  if (bill) await expect(page.frameLocator('iframe').getByText(bill)).toBeVisible()
  await outside(page, '确认签章', '签章完成')
}

/** Goes back to the workbench and opens one of its entries or to-do tiles. A user with only one business has no tab for it. */
async function enter(page: Page, business: Words, entry: Words) {
  const back = shown(page.getByLabel('返回'))
  await expect(async () => {
    if (await back.count()) await back.tap({ timeout: 2000 })
    await expect(back).toHaveCount(0, { timeout: 500 })
  }).toPass({ intervals: [0], timeout: 20_000 })
  await expect(tab(page, business).or(button(page, entry)).first()).toBeVisible()
  if (await tab(page, business).count()) await tab(page, business).tap()
  await tap(page, entry)
  await expect(cards(page).first()).toBeVisible()
}
export const enterFinance = (page: Page, entry: Words) => enter(page, /金融|仓单/, entry)
export const enterLogistics = (page: Page, entry: Words) => enter(page, '多式联运', entry)

// Listening

const formOf = (request: Request) => new URLSearchParams(request.postData() ?? '')
const isCallOf = (ending: string, request: Request) => !!formOf(request).get('compId')?.endsWith(ending)
const recordOf = (request: Request) => JSON.parse(formOf(request).get('params')!)

/** The parameters of the next call to the component whose id has this ending. */
export const nextCall = async (page: Page, ending: string) => recordOf(await page.waitForRequest(each => isCallOf(ending, each)))

/** Collects the parameters of all such calls from now on, in a live array. */
export function callsOf(page: Page, ending: string) {
  const records: any[] = []
  page.on('request', request => isCallOf(ending, request) && records.push(recordOf(request)))
  return records
}
