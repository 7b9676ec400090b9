/** One deal on two accounts, from the order without a contract to its invoice and payment, looked up in the workbench on the way. */
import type { Page } from '@playwright/test'
import { expect, test } from './app'
import { attachPicture, boxes, cards, choose, fromMenu, giveFile, heading, isOn, pick, says, search, sign, tap } from './taps'

const NUMBER = 'HT-全程-001'
/** Lists hold ten rows at first; further ones come at their end. */
async function reach(page: Page, text: string) {
  // The first rows must be there before scrolling, since the end of an empty list is no place to
  // ask for more.
  await expect(cards(page).first()).toBeVisible()
  const end = page.locator('.page-body:visible').last()
  // Each try scrolls to the present end and looks for half a second. If the card is not among the
  // rows, the next try scrolls past those just added. A card in row 25 thus needs two further
  // loads; after 15 seconds the search fails.
  await expect(async () => {
    await end.evaluate(list => list.scrollTo(0, list.scrollHeight))
    await expect(cards(page, text).first()).toBeAttached({ timeout: 500 })
  }).toPass({ timeout: 15_000 })
  return cards(page, text).first()
}
/**
 * The name must match exactly, or 签章 would also find 签章完成.
 */
const press = async (page: Page, text: string, name: string) => (await reach(page, text)).getByRole('button', { name, exact: true }).click()

async function seal(page: Page) {
  await sign(page)
  await tap(page, '返回')
  // The list is searched again after the return, since the card may lie beyond its first ten rows.
  await press(page, NUMBER, '签章完成')
  await tap(page, '确定')
}

test('a deal goes its whole way', async ({ open, site }) => {
  // The journey passes through many pages on two accounts, so it gets three times the usual time
  // limit.
  test.slow()
  // Called after the settlement and after the payment, before the other account looks for the
  // result.
  const hurry = () => fetch(`${site}/stand-in/client/qvpaas/settlements/hurry.htm`, { method: 'POST' })

  const seller = await open('seller', fromMenu('sellerContract/contractPending'))
  // This order holds two kinds of goods.
  const deal = seller.locator('.record:visible').filter({ hasText: /\d{6}0052/ })
  // The number is read from the card because it begins with a date that changes. It leads through
  // the lists of deliveries and settlements.
  const order = await heading(deal)
  await deal.getByRole('button', { name: '合同登记' }).click()
  await seller.getByPlaceholder('请输入合同号').fill(NUMBER)
  await giveFile(seller, '合同.pdf', () => seller.getByText('点击上传').tap())
  await expect(seller.getByText(/合同-\w+\.pdf/)).toBeVisible()
  await tap(seller, '保存')
  await expect(cards(seller, NUMBER)).toContainText(order)

  const buyer = await open('buyer', fromMenu('integratedWorkbench/contractApproval'))
  await press(buyer, NUMBER, '确认')
  await expect(buyer.getByRole('heading', { name: '合同确认' })).toBeVisible()
  await tap(buyer, '确认')
  await expect(cards(buyer, NUMBER)).toContainText('待盖章')
  // The buyer seals first, so the card then waits for the other side. The seller's seal is the
  // last one and takes the card off the list.
  const sealing = await open('buyer', fromMenu('buyerContract/contractApproval'))
  await press(sealing, NUMBER, '签章')
  await sealing.getByText('请选择签章人').first().click()
  await pick(sealing, '合同专用章')
  await tap(sealing, '确认')
  await seal(sealing)
  await expect(cards(sealing, NUMBER)).toContainText('待对方盖章')
  const both = await open('seller', fromMenu('sellerContract/contractApproval'))
  await press(both, NUMBER, '签章')
  await seal(both)
  await expect(cards(both, NUMBER)).toHaveCount(0)

  const asking = await open('buyer', fromMenu('buyerDelivery/deliveryPending'))
  await press(asking, order, '申请发货')
  const wanted = asking.getByPlaceholder('请输入预提数量')
  // One field for each kind of goods. Waiting for both makes sure that the form is complete before
  // it is filled in.
  await expect(wanted).toHaveCount(2)
  for (const at of [0, 1]) await wanted.nth(at).fill('20.5')
  await tap(asking, '保存')
  // Two lines of 20.5 make 41.00. The same sum must appear for the application and again for the
  // seller's delivery.
  await expect(await reach(asking, order)).toContainText('41.00')
  const sending = await open('seller', fromMenu('sellerDelivery/deliveryPending'))
  await press(sending, order, '新增发货')
  for (const at of [0, 1]) await sending.getByPlaceholder('请输入预提数量').nth(at).fill('20.5')
  await tap(sending, '保存')
  await expect(await reach(sending, order)).toContainText('41.00')
  const received = await open('buyer', fromMenu('buyerDelivery/deliveryRecords'))
  await press(received, order, '签收确认')
  const goods = received.locator('.record:visible')
  await expect(goods).toHaveCount(2)
  for (const at of [0, 1]) {
    // Each line is opened by its heading before the quantity is typed, so that both belong to what
    // is signed for.
    await goods.nth(at).getByRole('heading').click()
    await goods.nth(at).getByPlaceholder('请输入签收量').fill('20.5')
  }
  await tap(received, '保存')
  await expect(await reach(received, order)).toContainText('已签收')

  const settling = await open('seller', fromMenu('sellerSettle/settleListPending'))
  await (await reach(settling, order)).getByRole('heading').click()
  await tap(settling, '结算登记')
  const settled = boxes(settling, '本次结算量')
  // count() in the loop below does not wait. Without this line it could find no boxes yet, and
  // nothing would be filled in.
  await expect(settled.first()).toBeVisible()
  for (let at = 0; at < (await settled.count()); at++) await settled.nth(at).fill('20.5')
  await choose(settling, '结算日期')
  await attachPicture(settling, '结算凭证')
  await tap(settling, '保存')
  await isOn(settling, '待结算')
  // A settled order must no longer be offered for settlement, so the search for it has to come
  // back empty.
  await search(settling, order)
  await says(settling, '暂无数据')
  await hurry()

  const confirming = await open('buyer', fromMenu('integratedWorkbench/settleConfirmList'))
  // The buyer finds the settlement by its quantity, 41.00. From there on its own heading
  // identifies it, also in the list for the invoice.
  const bill = await heading(await reach(confirming, '41.00'))
  await press(confirming, bill, '结算确认')
  await tap(confirming, '确认')
  await tap(confirming, '确定')
  await expect(await reach(confirming, bill)).toContainText('周明')

  const invoicing = await open('buyer', fromMenu('buyerInvoice/invoicePendingList'))
  // The row is chosen by its heading first; 开票 then acts on what is chosen. The settlement and the
  // payment work in the same way.
  await (await reach(invoicing, bill)).getByRole('heading').click()
  await tap(invoicing, '开票')
  await choose(invoicing, '发票类别', '增值税专用发票')
  await boxes(invoicing, '银行账户').fill('62220001')
  await boxes(invoicing, '开户行名称').fill('临江商业银行')
  await tap(invoicing, '提交')
  await isOn(invoicing, '待开票')

  const paying = await open('buyer', fromMenu('buyerPay/payPendingList'))
  await (await reach(paying, order)).getByRole('heading').click()
  await tap(paying, '付款')
  // The odd cent shows whether the amount survives the whole way: 1000.01 typed here must reach
  // the seller as 1,000.01元.
  await boxes(paying, '本次登记金额').first().fill('1000.01')
  await choose(paying, '汇款时间')
  await boxes(paying, '银行流水号').fill('LS1')
  await attachPicture(paying, '汇款凭证')
  await tap(paying, '保存')
  await isOn(paying, '待付款')
  await hurry()
  await expect(cards(await open('seller', fromMenu('sellerPay/payHistoryList')), '1,000.01元')).toBeVisible()
})
