/** Slow and lost answers, and what others have changed in the meantime. */
import { expect, test } from './app'
import type { Inside } from './inside'
import { agree, button, cards, fromMenu, giveFile, goBack, isOn, says, search, sheetsGone, tap, told } from './taps'

declare const inside: Inside
/** Ends the save that is under way. */
declare const finish: () => void

test('a slow answer locks only the page that waits for it, and opens nothing over the next one', async ({ open }) => {
  const page = await open('buyer', fromMenu('buyerBidding/inBidding'))
  let release = () => {}
  await page.route('**/joinBidding.htm', async route => {
    await new Promise<void>(resolve => (release = resolve))
    await route.continue()
  })
  await cards(page).getByRole('button', { name: '参加竞价' }).first().tap()
  await says(page, '努力加载中...')
  await goBack(page)
  await expect(page.locator('.mask')).toHaveCount(0)
  const answered = page.waitForResponse('**/joinBidding.htm')
  release()
  await answered
  await page.waitForTimeout(500)
  await says(page, '个人中心')
})

test('a sheet that is saving stays, whatever is pressed, and closes with its questions', async ({ open }) => {
  const page = await open('buyer', '', undefined, '/journeys/inside.html')
  await page.waitForFunction(() => 'inside' in window && inside.top.value)
  await page.evaluate(async () => {
    const { sheet, FormSheet, text } = await inside.ui()
    const run = () => new Promise(resolve => Object.assign(window, { finish: () => resolve(true) }))
    sheet(FormSheet, {
      title: '驳回',
      row: inside.reactive({ REASON: '' }),
      fields: [text('原因', 'REASON')],
      action: { text: '保存', run },
    })
  })
  await page.getByRole('textbox', { name: '原因' }).fill('数量不符')
  await tap(page, '保存')
  await page.goBack()
  await page.waitForTimeout(300)
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
  await expect(button(page, '保存')).toBeVisible()
  await page.evaluate(() => finish())
  await sheetsGone(page)
})

test('an order that was cancelled elsewhere is no longer offered for confirmation', async ({ open }) => {
  const seller = await open('seller', fromMenu('sellerOrder/sellerOrderList'))
  const order = cards(seller, '待')
    .filter({ has: seller.getByRole('button', { name: '确认' }) })
    .first()
  const code = await order.getByRole('heading').first().innerText()
  const buyer = await open('buyer', fromMenu('buyer/order/buyerOrderList'))
  await search(buyer, code)
  await cards(buyer, code).getByRole('button', { name: '取消' }).tap()
  await agree(buyer)
  await told(buyer, '操作成功')

  const same = cards(seller, code)
  await same.getByRole('button', { name: '确认' }).tap()
  await agree(seller)
  await expect(same.getByRole('button', { name: '确认' })).toHaveCount(0)
})

test("an order's detail stops offering what has been done on another page", async ({ open }) => {
  const page = await open('seller', fromMenu('sellerOrder/sellerOrderList'))
  await search(page, '0052')
  await tap(cards(page, '0052'), '查看详情')
  await tap(page, '合同登记')
  await page.getByPlaceholder('请输入合同号').fill('HT-2026-052')
  await giveFile(page, '合同.pdf', () => page.getByText('点击上传').tap())
  await says(page, /合同-\w+\.pdf/)
  await tap(page, '保存')
  await expect(cards(page, 'HT-2026-052')).toBeVisible()
  await page.goBack()
  await isOn(page, '订单详情')
  await expect(button(page, '合同登记')).toHaveCount(0)
})
