/** Ordinary gestures on forms that must not change what they say. */
import { expect, test } from './app'
import { longPress, paste, scrollFrom, tapAt, tapTwice } from './gestures'
import type { Inside } from './inside'
import { agree, button, buttons, cards, field, fromMenu, isOn, sheet, tap, WORKBENCH } from './taps'

/**
 * This value lives in the browser's window, not in the test's process, so it can be read just in
 * functions that run inside the page.
 */
declare const inside: Inside

test('a scroll that begins on a stepper’s button leaves the quantity as it is, and a pasted one is understood', async ({ open }) => {
  const page = await open('buyer', '/pages/apps/portOperations/portIndex')
  await tap(field(page, '澄州港'), '在线下单')
  const quantity = page.getByRole('spinbutton', { name: '货物数量' })
  await quantity.fill('20')
  await page.setViewportSize({ width: 390, height: 480 })
  for (const name of ['增加', '减少']) {
    await scrollFrom(page.getByRole('button', { name }), -150)
    // The check comes after each scroll: one step up and one step down would cancel out if it came
    // after both.
    await expect(quantity).toHaveValue('20')
  }
  // A real tap still counts, which shows that the button was live when the scroll left the 20
  // alone.
  await page.getByRole('button', { name: '增加' }).tap()
  await expect(quantity).toHaveValue('21')
  // The full-width comma is dropped and the Chinese full stop is read as a decimal point. A range
  // such as 500-800 isn't one number, so that paste is refused whole and 1280.5 stays.
  await paste(quantity, '1，280。5')
  await expect(quantity).toHaveValue('1280.5')
  await paste(quantity, '500-800')
  await expect(quantity).toHaveValue('1280.5')
})

test('a double tap on 删除 deletes one row', async ({ open }) => {
  const page = await open('buyer', '/pages/apps/multipleOperations/orderManageMent/orderRegistrationNew')
  await isOn(page, '订单详情')
  await tap(page, '新增', '新增', '新增')
  await expect(buttons(page, '删除')).toHaveCount(3)
  // The next row moves up to where the first one was. If the second tap reached it, one row would
  // be left instead of two.
  await tapTwice(buttons(page, '删除').first())
  await expect(buttons(page, '删除')).toHaveCount(2)
})

test('a question that comes late takes no second tap, and soon after it takes an honest one', async ({ open }) => {
  const page = await open('buyer', '', undefined, '/journeys/inside.html')
  await page.waitForFunction(() => 'inside' in window && inside.top.value)
  const ask = (delay: number) =>
    page.evaluate(async delay => {
      const { sure } = await inside.ui()
      // The timer isn't awaited, so `ask` returns before the question appears and the test can act
      // meanwhile. The answer arrives later as `window.yes`.
      setTimeout(() => sure('上架将支付保证金37,800元，是否继续？').then(yes => Object.assign(window, { yes })), delay)
    }, delay)
  const question = page.getByRole('alertdialog')
  const yes = question.getByRole('button', { name: '确定' })
  await ask(0)
  await page.waitForTimeout(500)
  const { x, y, width, height } = (await yes.boundingBox())!
  // Tapping by coordinates skips the waiting that a locator's tap does, so the finger can land the
  // moment the question appears.
  const tapThere = () => page.touchscreen.tap(x + width / 2, y + height / 2)
  await tapThere()
  await expect(question).toHaveCount(0)

  // Clears the first question's answer, so that the `true` read at the end can only come from the
  // second one.
  await page.evaluate(() => Object.assign(window, { yes: undefined }))
  await ask(700)
  await question.waitFor()
  await tapThere()
  await page.waitForTimeout(600)
  await expect(question).toBeVisible()
  await tapThere()
  await expect(question).toHaveCount(0)
  expect(await page.evaluate(() => 'yes' in window && window.yes)).toBe(true)
})

test('a tap on a picture of a listing does nothing, and a long press makes it the main one, however often', async ({ open }) => {
  const page = await open('seller', '/pages/apps/coSeller/upSellNew')
  const chooser = page.waitForEvent('filechooser')
  await tap(page, '上传商品图片', '确定')
  await (await chooser).setFiles({ name: '煤堆.png', mimeType: 'image/png', buffer: Buffer.from('png') })
  const picture = field(page, '商品图片').locator('img')
  await picture.tap()
  await page.waitForTimeout(500)
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
  // Refusing first and agreeing next shows that a refusal doesn't use up the gesture: the second
  // long press must ask again.
  for (const answer of ['取消', '确定']) {
    await longPress(picture)
    await agree(page, '是否设置为主图', answer)
  }
  await expect(field(page, '商品图片')).toContainText('主图')
})

test('a double tap hits nothing that has just come under the finger', async ({ open, trouble }) => {
  const ROLES = 'com.quorin.scf.manage.getBasicSetting'
  await trouble(ROLES, 500)
  const tiles = await open('keeper', WORKBENCH)
  const again = button(tiles, '重新加载')
  await expect(again).toBeVisible()
  // The trouble ends before the double tap, so the first tap's reload succeeds and the tiles can
  // appear under the second tap.
  await trouble(ROLES, 'none')
  await tapTwice(again)
  const tile = tiles.locator('.backlog button').first()
  await expect(tile).toBeVisible()
  await tiles.waitForTimeout(500)
  await expect(tile).toBeVisible()

  const LISTINGS = 'comp/market/portal/trade/sell/pagedata.htm'
  await trouble(LISTINGS, 500)
  const hall = await open('buyer', '/pages/apps/buyer/salesHall/salesHallList')
  await expect(button(hall, '重新加载')).toBeVisible()
  await trouble(LISTINGS, 'none')
  const second = await tapTwice(button(hall, '重新加载'))
  await hall.waitForTimeout(1000)
  await expect(cards(hall).first()).toBeVisible()
  // A third tap of the same burst, which the page gets only now.
  await tapAt(hall, { ...second, made: second.made + 50 })
  await hall.waitForTimeout(500)
  await expect(cards(hall).first()).toBeVisible()
  // A fresh tap at the same spot must work, or else the page would be ignoring the place rather
  // than the burst.
  await hall.touchscreen.tap(second.x, second.y)
  await expect(button(hall, '店铺简介')).toBeVisible()

  const page = await open('buyer', fromMenu('portOperations/businessManagement/portClearanceList'))
  await tap(cards(page).first(), '修改')
  await tap(page, '附件')
  let albums = 0
  page.on('filechooser', () => albums++)
  for (const [before, name] of ['上传', '取消', '上传'].entries()) {
    await tapTwice(button(sheet(page), name))
    // The index tells which button should have replaced the tapped one: 0 and 2 tapped 上传 and
    // expect 取消, 1 tapped 取消 and expects 上传. The repeat after the pause catches a second tap that
    // acts late.
    await expect(button(sheet(page), before % 2 ? '上传' : '取消')).toBeVisible()
    await page.waitForTimeout(500)
    await expect(button(sheet(page), before % 2 ? '上传' : '取消')).toBeVisible()
  }
  expect(albums).toBe(0)
})
