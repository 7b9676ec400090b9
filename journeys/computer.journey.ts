/** The app in a computer's window, with a mouse. */
import { expect, session, test } from './app'
import { field, sheet, underBand } from './taps'

test('the app is a column in a wide window, and a mouse wheel turns a picker row by row', async ({ chrome, site }) => {
  const page = await chrome.newPage({ viewport: { width: 1440, height: 900 }, baseURL: site })
  await page.addInitScript(held => Object.assign(localStorage, held), await session(site, 'buyer'))
  await page.goto('/#/pages/apps/buyer/address/addressDetail?type=new')
  const save = page.getByRole('button', { name: '保存' })
  await expect(save).toBeInViewport({ ratio: 1 })
  expect((await save.boundingBox())!.width).toBeLessThan(480)

  await field(page, '联系地址').getByRole('button').click()
  const province = underBand(page).first()
  await expect(province).toHaveText('北京市')
  const { x, width } = (await sheet(page).boundingBox())!
  expect([x, width]).toEqual([480, 480])
  await sheet(page).locator('.van-picker-column').first().hover()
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
