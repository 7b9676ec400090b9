/*
 * Opens one buyer order by its address, starts a payment, then opens and cancels the choice of the
 * payee's account. Fixed pauses precede the screenshots, and the only explicit expectation is the
 * payment heading.
 */
import { test, expect } from './app'
test('pay from order', async ({ open }) => {
  const page = await open('buyer', '/pages/apps/buyer/order/buyerOrderDetail?code=DD2610100078')
  await page.getByRole('button', { name: '付款', exact: true }).click()
  await expect(page.getByRole('heading', { name: '付款', exact: true })).toBeVisible()
  await page.waitForTimeout(1000)
  await page.getByRole('group', { name: '收款方银行账号' }).getByRole('button').click()
  await page.waitForTimeout(1200)
  await page.screenshot({ path: '/tmp/w10/o1.png' })
  await page.getByText('取消').last().click()
  await page.locator('.page-body:visible').last().evaluate(b => b.scrollTo(0, 900))
  await page.waitForTimeout(600)
  await page.screenshot({ path: '/tmp/w10/o2.png' })
})
