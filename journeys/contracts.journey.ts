/*
 * Takes contracts from registration to the last seal, on the accounts of a seller and a buyer, and
 * checks what the app refuses on the way. A contract is found again in each list by its number, so
 * a step is proved by the status on its card or by the list that the card has left. The order of
 * the steps matters: registration, the buyer's confirmation, the buyer's seal, then the seller's.
 * The other tests make a server answer fail or come back empty, and some count the requests to
 * show that nothing was sent too early or twice.
 */
import type { Page } from '@playwright/test'
import { expect, test } from './app'
import { button, cards, choose, giveFile, heading, pick, sheet, sheetsGone, sign, tap, told } from './taps'

/** A contract number that a trader might type, with characters that would break an unescaped URL. */
const NUMBER = 'HT&IS_SIGN=1#2026 50%/甲'
/**
 * A locator is looked up anew at each use, so the same call finds the card after the list has
 * changed or on another page.
 */
const card = (page: Page) => cards(page, NUMBER)

/** Signs on the outside page, comes back and confirms with "签章完成". */
async function seal(page: Page) {
  // The outside page only signs. The contract moves on when the user is back on the list and says
  // that the sealing is done, so these steps can't be swapped.
  await sign(page, NUMBER)
  await tap(page, '返回')
  await card(page).getByRole('button', { name: '签章完成' }).click()
  await tap(page, '确定')
}

test('a contract is registered by the seller, confirmed by the buyer and sealed by both', async ({ open, trouble }) => {
  const seller = await open('seller', '/pages/apps/sellerContract/contractPending?from=menu')
  const deal = cards(seller, '澄江煤业', '合同登记').first()
  const order = await heading(deal)
  await deal.getByRole('button', { name: '合同登记' }).click()
  // The number is typed with a space at each end, as pasted text may have, and is later looked up
  // without them.
  await seller.getByPlaceholder('请输入合同号').fill(` ${NUMBER} `)
  await tap(seller, '保存')
  await expect(seller.getByText('请上传合同文件')).toBeVisible()
  await giveFile(seller, '合同.pdf', () => seller.getByText('点击上传').tap())
  await expect(seller.getByText(/合同-\w+\.pdf/)).toBeVisible()

  // Refused once: nothing that was typed is lost.
  await trouble('comp/app/buyer/contract/saveContract.htm', 1)
  await tap(seller, '保存')
  await expect(seller.getByText('操作失败，请联系管理员')).toBeVisible()
  // The last character is enough to show that the field was not emptied.
  await expect(seller.getByPlaceholder('请输入合同号')).toHaveValue(new RegExp('甲'))
  // The trouble must be taken away first, or the second save would be refused like the first.
  await trouble('comp/app/buyer/contract/saveContract.htm', 'none')
  await tap(seller, '保存')
  await expect(card(seller)).toContainText(order)
  await expect(card(seller)).not.toContainText('合同登记')

  const buyer = await open('buyer', '/pages/apps/buyerContract/contractApproval?from=menu')
  await card(buyer).getByRole('button', { name: '确认' }).click()
  // A refusal needs a reason. Without one nothing is decided, so the buyer can still change the
  // choice to 确认 below.
  await tap(buyer, '拒绝')
  await tap(buyer, '确认')
  await expect(buyer.getByText('请输入原因说明')).toBeVisible()
  await buyer.locator('.chip', { hasText: '确认' }).click()
  await tap(buyer, '确认')
  await expect(card(buyer)).toContainText('待盖章')

  // The buyer's company has several seals, the seller's is led to the signing page at once.
  await card(buyer).getByRole('button', { name: '签章', exact: true }).click()
  await tap(buyer, '确认')
  await buyer.getByText('请选择签章人').first().click()
  await pick(buyer, '合同专用章')
  await tap(buyer, '确认')
  await seal(buyer)
  await expect(card(buyer)).toContainText('待对方盖章')

  const both = await open('seller', '/pages/apps/sellerContract/contractApproval?from=menu')
  await card(both).getByRole('button', { name: '签章', exact: true }).click()
  await seal(both)
  // Once both have sealed, the contract leaves the list of those to approve, so its final status
  // is looked up in the list of all contracts.
  await expect(card(both)).toHaveCount(0)
  const all = await open('seller', '/pages/apps/sellerContract/myContract?from=menu')
  await expect(card(all)).toContainText('已生效')
})

test('a contract is made from a template, with the day that it was signed', async ({ open }) => {
  const page = await open('buyer', '/pages/apps/buyerContract/contractPending?from=menu')
  // Nothing is read from the answer to the stored terms, so an empty one will do.
  await page.route('**/saveTemps.htm', async route => route.fulfill({ response: await route.fetch(), body: '' }))
  await cards(page).getByRole('button', { name: '合同登记' }).first().click()
  await page.getByPlaceholder('请输入合同号').fill(NUMBER)
  await tap(page, '合同模板')
  // Saved too early on purpose: no day is chosen yet, and the form must still be open for the next
  // step to find its button.
  await tap(page, '保存')
  await page.getByRole('button', { name: '请选择签订时间' }).click()
  await tap(page, '确定')
  // The picker's day is taken as it comes, so it is read from the form and compared with the list
  // later.
  const day = await page.getByRole('group', { name: '签订时间' }).getByRole('button').innerText()
  await tap(page, '保存')
  await expect(card(page)).toContainText('是')

  const all = await open('buyer', '/pages/apps/buyerContract/myContract?from=menu')
  await expect(card(all)).toContainText(day)
  await card(all).getByText('点击查看').click()
  await expect(all.getByText('购销合同.pdf')).toBeVisible()

  // An empty answer means that there are no files.
  await tap(all, '关闭')
  // The first sheet must be gone, or the check below could read the old one.
  await sheetsGone(all)
  await all.route('**/fileList.htm', route => route.fulfill({ body: '' }))
  await card(all).getByText('点击查看').click()
  await expect(sheet(all)).toContainText('暂无')
})

test('no contract gets terms without their warehouse, or is registered without its document', async ({ open, trouble }) => {
  // The trouble is set before the contract is opened, so that the form's first request for the
  // warehouse meets it.
  await trouble('com.quorin.basic.cache.beanCache', 500)
  const page = await open('buyer', '/pages/apps/buyerContract/contractPending?from=menu')
  const sent: string[] = []
  // Listening starts before the tap, so that no request of the form is missed.
  page.on('request', request => sent.push(request.url()))
  await cards(page).getByRole('button', { name: '合同登记' }).first().click()
  await expect(button(page, '重新加载')).toBeVisible()
  expect(sent.filter(url => url.includes('saveTemps'))).toEqual([])
  await trouble('com.quorin.basic.cache.beanCache', 'none')
  await tap(page, '重新加载')

  await page.getByPlaceholder('请输入合同号').fill(NUMBER)
  await tap(page, '合同模板')
  await page.getByRole('button', { name: '请选择签订时间' }).click()
  await tap(page, '确定')
  // The answer reports success but names no file. The app must notice that and not send
  // saveContract.
  await page.route('**/loadTemp.htm', route => route.fulfill({ json: { code: 0, message: '操作成功' } }))
  await tap(page, '保存')
  await told(page, '合同文件未生成，请稍后再试')
  expect(sent.filter(url => url.includes('saveContract'))).toEqual([])
})

test('a link into the app cannot name the page to sign on', async ({ open }) => {
  const forged = new URLSearchParams({ SCONTRACT_BILLCODE: 'HT1', BILLTYPE_CODE: 'DT1005', IS_SIGN: '1', url: 'http://example.com/forged' })
  const page = await open('seller', `/pages/apps/buyerContract/contractSign?${forged}`)
  await expect(page.getByText('此页面不能通过链接打开')).toBeVisible()
  // Without an iframe the forged address has not been opened inside the page.
  await expect(page.locator('iframe')).toHaveCount(0)
})

test('a signing whose address was lost is asked for again by the tap on 重新加载, and by nothing else', async ({ open }) => {
  const page = await open('buyer', '/pages/apps/buyerContract/contractApproval?from=menu')
  const asked: (string | null)[] = []
  page.on('request', request => request.url().endsWith('/real/qz.htm') && asked.push(request.postData()))
  // An aborted request stands for an answer that never arrives. The listener above still records
  // what was asked.
  await page.route('**/real/qz.htm', route => route.abort())
  await cards(page).getByRole('button', { name: '签章', exact: true }).first().tap()
  await choose(page, '选择签章人', '公章')
  await tap(page, '确认')
  await told(page, '请求超时，请稍候重试')
  expect(asked).toHaveLength(1)
  await page.unrouteAll()
  await tap(page, '重新加载')
  await expect(page.frameLocator('iframe').getByRole('button', { name: '确认签章' })).toBeVisible()
  // The second request carries the same body as the first, and there is no third: the app repeats
  // the lost question and does not make up a new one.
  expect(asked).toEqual([asked[0], asked[0]])
})
