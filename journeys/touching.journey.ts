/** Ordinary gestures on forms that must not change what they say. */
import { expect, test } from './app'
import { paste, scrollFrom, tapTwice } from './gestures'
import type { Inside } from './inside'
import { buttons, field, isOn, tap } from './taps'

declare const inside: Inside

test('a scroll that begins on a stepper’s button leaves the quantity as it is, and a pasted one is understood', async ({ open }) => {
  const page = await open('buyer', '/pages/apps/portOperations/portIndex')
  await tap(field(page, '澄州港'), '在线下单')
  const quantity = page.getByRole('spinbutton', { name: '货物数量' })
  await quantity.fill('20')
  await page.setViewportSize({ width: 390, height: 480 })
  for (const name of ['增加', '减少']) {
    await scrollFrom(page.getByRole('button', { name }), -150)
    await expect(quantity).toHaveValue('20')
  }
  await page.getByRole('button', { name: '增加' }).tap()
  await expect(quantity).toHaveValue('21')
  await paste(quantity, '1，280。5')
  await expect(quantity).toHaveValue('1280.5')
})

test('a double tap on 删除 deletes one row', async ({ open }) => {
  const page = await open('buyer', '/pages/apps/multipleOperations/orderManageMent/orderRegistrationNew')
  await isOn(page, '订单详情')
  await tap(page, '新增', '新增', '新增')
  await expect(buttons(page, '删除')).toHaveCount(3)
  await tapTwice(buttons(page, '删除').first())
  await expect(buttons(page, '删除')).toHaveCount(2)
})

test('a question that comes late takes no second tap, and soon after it takes an honest one', async ({ open }) => {
  const page = await open('buyer', '', undefined, '/journeys/inside.html')
  await page.waitForFunction(() => 'inside' in window && inside.top.value)
  const ask = (delay: number) =>
    page.evaluate(async delay => {
      const { sure } = await inside.ui()
      setTimeout(() => sure('上架将支付保证金37,800元，是否继续？').then(yes => Object.assign(window, { yes })), delay)
    }, delay)
  const question = page.getByRole('alertdialog')
  const yes = question.getByRole('button', { name: '确定' })
  await ask(0)
  await page.waitForTimeout(500)
  const { x, y, width, height } = (await yes.boundingBox())!
  const tapThere = () => page.touchscreen.tap(x + width / 2, y + height / 2)
  await tapThere()
  await expect(question).toHaveCount(0)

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
