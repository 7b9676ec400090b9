/** The app in a computer's window, with a mouse. */
import type { Locator } from '@playwright/test'
import { expect, session, test } from './app'
import { button, cards, field, sheet, shown, underBand } from './taps'

// The wheel works on the picker only while the mouse is over a column, so the test hovers there
// before it turns.
test('the app is a column in a wide window, and a mouse wheel turns a picker row by row', async ({ chrome, site }) => {
  const page = await chrome.newPage({ viewport: { width: 1440, height: 900 }, baseURL: site })
  // An init script runs before the page's own scripts, so the app finds the session in
  // localStorage on its first load.
  await page.addInitScript(held => Object.assign(localStorage, held), await session(site, 'buyer'))
  await page.goto('/#/pages/apps/buyer/address/addressDetail?type=new')
  const save = page.getByRole('button', { name: '保存' })
  await expect(save).toBeInViewport({ ratio: 1 })
  // A button narrower than 480 pixels in a window of 1440 shows that the page is not stretched to
  // the full width.
  expect((await save.boundingBox())!.width).toBeLessThan(480)

  await field(page, '联系地址').getByRole('button').click()
  const province = underBand(page).first()
  await expect(province).toHaveText('北京市')
  const { x, width } = (await sheet(page).boundingBox())!
  // The sheet stays in the column as well: (1440 - 480) / 2 = 480 on its left, and the same on its
  // right.
  expect([x, width]).toEqual([480, 480])
  await sheet(page).locator('.van-picker-column').first().hover()
  // Each entry is one wheel event and the row expected after it. A turn of 100 or 120 moves one
  // row, a sideways turn none. Small turns add up: 15 and 30 leave 天津市 in place, 45 brings 河北省.
  for (const [across, down, name] of [
    [0, 100, '天津市'],
    [0, 120, '河北省'],
    [100, 0, '河北省'],
    [0, -100, '天津市'],
    [0, 15, '天津市'],
    [0, 15, '天津市'],
    [0, 15, '河北省'],
  ] as const) {
    await page.mouse.wheel(across, down)
    await expect(province).toHaveText(name)
  }
  await page.close()
})

/** Drags with the left button from the middle of the element. */
async function drag(from: Locator, by: number) {
  // The mouse takes coordinates of the window, as boundingBox gives them, so the element must be
  // scrolled into view before it is measured.
  await from.scrollIntoViewIfNeeded()
  const { mouse } = from.page()
  const { x, y, width, height } = (await from.boundingBox())!
  await mouse.move(x + width / 2, y + height / 2)
  await mouse.down()
  // The way is cut into five moves, so that the page sees a drag in progress and not a single
  // jump.
  await mouse.move(x + width / 2 + by, y + height / 2, { steps: 5 })
  await mouse.up()
}

test('a mouse drags what a finger swipes: ports, pictures and the rows of the cart', async ({ chrome, site }) => {
  const page = await chrome.newPage({ viewport: { width: 1440, height: 900 }, baseURL: site })
  await page.addInitScript(held => Object.assign(localStorage, held), await session(site, 'buyer'))
  await page.goto('/#/pages/apps/portOperations/portIndex')
  await drag(field(page, '临江港'), -300)
  await expect(field(page, '青屿港')).toBeInViewport({ ratio: 1 })
  await button(field(page, '青屿港'), '在线下单').click()
  await expect(page.getByRole('spinbutton', { name: '货物数量' })).toBeVisible()

  await page.goto('/#/pages/apps/buyer/salesHall/salesHallList')
  await cards(page).first().click()
  const carousel = shown(page.locator('.carousel'))
  const viewer = page.locator('.van-image-preview')
  // A long drag turns to the second picture, and letting go must not count as a click that opens
  // the viewer.
  await drag(carousel, -300)
  await expect(carousel).toContainText('2/2')
  await expect(viewer).toHaveCount(0)
  // Eight pixels are still a click by an unsteady hand: the viewer opens, on the picture that the
  // drag before had reached.
  await drag(carousel, 8)
  await expect(viewer).toContainText('2 / 2')
  await viewer.getByRole('button').click()
  await expect(viewer).toHaveCount(0)

  await button(page, '加入购物车').click()
  await button(page, '确定').click()
  await expect(page.getByText('已加入购物车')).toBeVisible()
  await page.goto('/#/pages/apps/buyer/shopping/shoppingCart')
  await drag(page.getByText(/^余量/), -120)
  await button(page, '删除').click()
  await expect(page.getByText('确认删除当前商品?')).toBeVisible()
  await page.close()
})
