/** What fingers type, correct and paste in boxes is what a form holds. What a box can't take is told, and never shortened. */
import type { Page } from '@playwright/test'
import { expect, test } from './app'
import { paste, typeAt } from './gestures'
import type { Inside } from './inside'
import { box, button, field, tap, told } from './taps'

declare const inside: Inside
/** The form's record, and what was sent of it. */
declare const form: Record<string, string>
declare const sent: object[]

let page: Page
/**
 * Reads the record behind the form rather than the box's text. The key is passed as an argument
 * because a function sent to the page can't see the test's variables.
 */
const held = (key: string) => page.evaluate(key => form[key], key)

test.beforeEach(async ({ open }) => {
  page = await open('buyer', '', undefined, '/journeys/inside.html')
  await page.waitForFunction(() => 'inside' in window && inside.top.value)
  await page.evaluate(async () => {
    const { sheet, FormSheet, text, telephone } = await inside.ui()
    // The record is reactive, so a value that a test writes straight into it also shows in its
    // box.
    const row = inside.reactive({ PRICE: '', ACCOUNT: '', PHONE: '', NAME: '', ADDRESS: '' })
    Object.assign(window, { form: row, sent: [] })
    const fields = [
      text('单价', 'PRICE', { keys: 'decimal', max: 10 }),
      text('账号', 'ACCOUNT', { keys: 'numeric', max: 20 }),
      telephone('电话', 'PHONE'),
      text('名称', 'NAME'),
      text('地址', 'ADDRESS', { long: true }),
    ]
    // Saving stores a copy, so later typing can't alter what counts as sent.
    sheet(FormSheet, { title: '登记', row, fields, action: { text: '保存', run: (row: object) => void sent.push({ ...row }) } })
  })
  await expect(button(page, '保存')).toBeVisible()
})

test('figures are corrected where the caret stands', async () => {
  const price = box(page, '单价')
  // A text as the place is the part that gets replaced, and a number is where the caret stands.
  // Replacing 500 in 500.50 with 62 gives 62.50, deleting 12 from 12.34 leaves 0.34, and an x is
  // ignored.
  for (const [before, place, key, after] of [
    ['500.50', '500', '62', '62.50'],
    ['768.50', '768', '812', '812.50'],
    ['1080', '1', '2', '2080'],
    ['12.34', '12', 'Backspace', '0.34'],
    ['12.34', 2, 'x', '12.34'],
  ] as const) {
    await price.fill(before)
    await typeAt(price, place, key)
    expect(await held('PRICE'), `${before}: ${key}`).toBe(after)
  }
  // What the server has stored may break today's rule.
  await page.evaluate(() => (form.ACCOUNT = '账号622202'))
  // Each round deletes the character before position 1, first 账 and then 号. The box must accept
  // the first deletion although what remains still isn't a number.
  for (let n = 0; n < 2; n++) await typeAt(box(page, '账号'), 1, 'Backspace')
  expect(await held('ACCOUNT')).toBe('622202')
})

test('a long text stays on one line, as in an input', async () => {
  const address = box(page, '地址')
  await address.fill('临江市沿江路18号')
  // The line break inside becomes a space and the one at the end disappears. The next line's 9 is
  // the position just after 楼.
  await paste(address, '港区\n2号楼\n', 3)
  await typeAt(address, 9, '东', 'Enter')
  expect(await held('ADDRESS')).toBe('临江市港区 2号楼东沿江路18号')
  await expect(address).not.toBeFocused()
})

test('what is pasted is understood, or refused whole', async () => {
  // The rows build on each other: 面议 holds no figure, so the price from the row before stays.
  for (const [name, key, text, kept] of [
    ['单价', 'PRICE', '￥１,280。5 元', '1280.5'],
    ['单价', 'PRICE', '面议', '1280.5'],
    ['账号', 'ACCOUNT', '6222 0210 0100 1234 567', '6222021001001234567'],
    ['电话', 'PHONE', '+86 138-1234-5678', '13812345678'],
    ['电话', 'PHONE', '03511234567', '0351-1234567'],
  ] as const) {
    await paste(box(page, name), text)
    expect(await held(key), text).toBe(kept)
  }
  await tap(page, '保存')
  await expect.poll(() => page.evaluate(() => sent.length)).toBe(1)
})

test('a number that is too long stays, and is told before anything is sent', async () => {
  await typeAt(box(page, '单价'), 0, '12345678901.95')
  await told(page, '单价不能超过10位整数')
  await expect(field(page, '单价')).toHaveClass(/wrong/)
  await tap(page, '保存')
  expect(await held('PRICE')).toBe('12345678901.95')
  // Replacing 901.95 with .95 leaves 12345678.95, whose eight whole digits fit the limit of 10.
  await typeAt(box(page, '单价'), '901.95', '.95')
  await tap(page, '保存')
  // The list must match in length too, so a single record proves that the first 保存 sent nothing.
  await expect.poll(() => page.evaluate(() => sent)).toMatchObject([{ PRICE: '12345678.95' }])
})

test('while pinyin is composed, the hint makes way and nothing is stored', async () => {
  const name = box(page, '名称')
  const hint = name.locator('..')
  await name.tap()
  const hand = await page.context().newCDPSession(page)
  // Composes as an input method does: the letters stand in the box, but aren't final until the
  // character is inserted below.
  await hand.send('Input.imeSetComposition', { text: 'mei', selectionStart: 3, selectionEnd: 3 })
  await expect(hint).toHaveAttribute('data-hint', '')
  expect(await held('NAME')).toBe('')
  await hand.send('Input.insertText', { text: '煤' })
  await expect.poll(() => held('NAME')).toBe('煤')
  await expect(name).toHaveValue('煤')
})
