/** A buyer asks for goods, two suppliers quote, one of them wins. */
import type { Page } from '@playwright/test'
import { expect, test } from './app'
import { typeAt } from './gestures'
import { button, cards, choose, chooseBySearch, field, pick, tap, underBand } from './taps'

const card = (page: Page, text: string) => cards(page, text).first()

/** Picks a date this many years ahead; the test later brings it forward with `hurry`. */
async function chooseYear(page: Page, name: string, years: number) {
  await field(page, name).getByRole('button').tap()
  // The year under the band is the one now chosen, so the target follows the calendar: with 2030
  // there and `years` 1, the button 2031 is tapped.
  const year = Number(await underBand(page).first().innerText()) + years
  await page.getByRole('button', { name: String(year), exact: true }).tap()
  // The wheel has to come to rest on the new year before the date is confirmed, or the old one
  // might be taken.
  await expect(underBand(page).first()).toHaveText(String(year))
  await pick(page)
}

/** Moves an inquiry's next deadline, its start or its end, to a few seconds from now. */
const hurry = (site: string, PRICE_INQUIRY_BILLCODE: string, seconds = 2) =>
  fetch(`${site}/stand-in/client/qvpaas/inquiries/hurry.htm`, {
    method: 'POST',
    body: new URLSearchParams({ PRICE_INQUIRY_BILLCODE, seconds: String(seconds) }),
  })

const HALL = '/pages/apps/buyer/salesHall/inqueryList'

test('two suppliers quote for an inquiry, and all read who has won', async ({ open, site }) => {
  // Triples the time limit, as several users and pages take part one after the other.
  test.slow()
  const buyer = await open('buyer', '/pages/apps/buyerInquiry/buyerInquiryList')
  await tap(buyer, '创建场次')
  // In a form body a bare `&` would end the value and a bare `%` would begin an escape. The card
  // found by the full name further down shows that both arrive whole.
  await field(buyer, '场次名称').getByRole('textbox').fill('冬储50%动力煤&询价')
  await chooseBySearch(buyer, '报价类型', '按固定价')
  for (const way of ['铁路专线', '卖方送货']) await tap(buyer, way)
  await chooseBySearch(buyer, '支付方式', '到厂价')
  // With the start one year away and the end two, neither deadline passes by itself; the test
  // decides when each comes.
  await chooseYear(buyer, '开始时间', 1)
  await chooseYear(buyer, '结束时间', 2)
  await chooseBySearch(buyer, '付款方式', '先货后款')
  await choose(buyer, '收货地区')
  await field(buyer, '详细地址').getByRole('textbox').fill('港前路1号')
  await tap(buyer, '提交')
  await expect(buyer.getByText('请新增商品信息')).toBeVisible()
  await tap(buyer, '新增')
  await card(buyer, '5500大卡').tap()
  await tap(buyer, '确认选择')
  await expect(button(buyer, '新增')).toHaveCount(0)
  await field(buyer, '重量').getByRole('textbox').fill('1500')
  await tap(buyer, '提交')
  await expect(buyer.getByText('请输入单价')).toBeVisible()
  await field(buyer, '单价').getByRole('textbox').fill('820.5')
  // Suppliers who are to name their own price don't get the buyer's.
  await chooseBySearch(buyer, '报价类型', '按单价')
  await expect(field(buyer, '单价')).toHaveCount(0)
  // Listening starts before the form is sent. The body is form-encoded and its `detailList` is a
  // JSON text, so it is decoded twice. The price of 820.5 typed earlier must be gone from it, not
  // just from the screen.
  const sent = buyer.waitForRequest(/saveInquiry/)
  await tap(buyer, '提交')
  await tap(buyer, '确定')
  const [asked] = JSON.parse(new URLSearchParams((await sent).postData()!).get('detailList')!)
  expect(asked).toMatchObject({ GOODS_WEIGHT: '1500', GOODS_INPRICE: '' })

  const own = card(buyer, '冬储50%动力煤&询价')
  await expect(own).toContainText('未开始')
  // The code is what the other users' pages and `hurry` know this inquiry by.
  const code = /XJ\d+/.exec((await own.textContent())!)![0]
  await own.getByRole('button', { name: '更多' }).tap()
  await own.getByRole('button', { name: '查看详情' }).tap()
  await expect(buyer.getByText('卖方送货、铁路专线')).toBeVisible()

  // The first supplier waits for the start.
  const seller = await open('seller', `${HALL}?search=冬储`)
  await card(seller, code).getByRole('button', { name: '报价' }).tap()
  await expect(seller.getByText('距询价开始')).toBeVisible()
  await expect(button(seller, '立即报价')).toHaveCount(0)
  // The next deadline is still the start, so this call opens the quoting. The later one, when both
  // suppliers have quoted, moves the end.
  await hurry(site, code)
  await tap(seller, '返回')
  await card(seller, code).getByRole('button', { name: '报价' }).tap()
  await expect(seller.getByText('距询价结束')).toBeVisible()
  // Typed key by key, because `fill` would set the whole text at once. The third decimal is
  // dropped and not rounded: 1500 × 768.50 is 1,152,750.00, whereas 768.51 would give
  // 1,152,765.00.
  await typeAt(field(seller, '单价(元)').getByRole('textbox'), 0, '768.509')
  await expect(seller.getByText('1,152,750.00元')).toBeVisible()
  await tap(seller, '立即报价')
  await tap(seller, '确定')
  await expect(card(seller, code)).toBeVisible()

  const rival = await open('rival', '/pages/apps/sellerInquiry/sellerInquiryList')
  await card(rival, code).getByRole('button', { name: '报价' }).tap()
  await field(rival, '单价(元)').getByRole('textbox').fill('750')
  await tap(rival, '立即报价')
  await tap(rival, '确定')
  await expect(card(rival, code)).toContainText('已报价')

  await hurry(site, code, 0)
  const results = await open('buyer', '/pages/apps/buyerInquiry/buyerInquiryResult')
  await card(results, code).getByRole('button', { name: '中选确认' }).tap()
  await tap(results, '提交')
  await expect(results.getByText('请先确认中选单位！')).toBeVisible()
  const offer = results.locator('.section-row').filter({ hasText: '海泰能源' })
  // 1500 × 750, the rival's price for the whole weight.
  await expect(offer).toContainText('1,125,000.00')
  await offer.getByRole('button', { name: '确认' }).tap()
  await tap(results, '确定')
  // The button turns from confirming to cancelling once the choice is taken; submitting before
  // that could meet the same refusal as above.
  await expect(offer.getByRole('button', { name: '取消' })).toBeVisible()
  await tap(results, '提交')
  await expect(results.getByText(/动力煤.*：海泰能源有限公司\s是否确认提交/)).toBeVisible()
  await tap(results, '确定')
  await card(results, code).getByRole('button', { name: '结果公告' }).tap()
  await expect(results.getByRole('heading', { name: `询价结果公告${code}` })).toBeVisible()

  for (const [user, standing] of [
    ['seller', '未中标'],
    ['rival', '已中标'],
  ] as const) {
    const quotations = await open(user, '/pages/apps/sellerInquiry/sellerMyInquiry')
    await expect(card(quotations, code)).toContainText(standing)
  }
  const notices = await open('seller', '/pages/apps/sellerInquiry/sellerInqueryResult')
  await card(notices, code).getByRole('button', { name: '查看公告' }).tap()
  await expect(notices.getByRole('heading', { name: `询价结果公告${code}` })).toBeVisible()
})

test('a typed quotation outlives a refusal and the way out and back', async ({ open, site, trouble }) => {
  const page = await open('seller', HALL)
  const inquiry = card(page, '按单价')
  const code = /XJ\d+/.exec((await inquiry.textContent())!)![0]
  // A locator looks anew each time it is used, so `prices` also finds the boxes after the page was
  // left and opened again.
  const prices = field(page, '单价(元)').getByRole('textbox')
  await inquiry.getByRole('button', { name: '报价' }).tap()
  // Only the first of the prices is filled, so the form itself refuses; the last one follows
  // below.
  await prices.first().fill('700')
  await tap(page, '立即报价')
  await expect(page.getByText('单价不能为空')).toBeVisible()
  await prices.last().fill('1890.5')

  await trouble('comp/market/portal/trade/quotation/createQuotation.htm', 1)
  await tap(page, '立即报价')
  await tap(page, '确定')
  await expect(page.getByText('操作失败，请联系管理员')).toBeVisible()
  await expect(prices.first()).toHaveValue('700')
  await trouble('comp/market/portal/trade/quotation/createQuotation.htm', 'none')

  // Leaves without a quotation having been accepted. On the return the typed prices are back,
  // marked as not yet submitted, the total is worked out from them, and they can be sent without
  // typing anything again.
  await tap(page, '返回')
  await inquiry.getByRole('button', { name: '报价' }).tap()
  await expect(prices.last()).toHaveValue('1890.5')
  await expect(page.getByText('尚未提交')).toBeVisible()
  await expect(page.getByText('1,925,500.00元')).toBeVisible()
  await tap(page, '立即报价')
  await tap(page, '确定')
  await expect(inquiry).toBeVisible()

  // An accepted quotation may be changed until the deadline.
  const own = await open('seller', '/pages/apps/sellerInquiry/sellerMyInquiry')
  await expect(card(own, code)).toBeVisible()
  // Eight seconds leave time to open the form while changes are still allowed, and then the
  // deadline passes with the form open. The 700 now comes without the mark of an unsent draft, and
  // the page must announce the end by itself and stay where it is.
  await hurry(site, code, 8)
  await card(own, code).getByRole('button', { name: '修改报价' }).tap()
  await expect(field(own, '单价(元)').getByRole('textbox').first()).toHaveValue('700')
  await expect(own.getByText('尚未提交')).toHaveCount(0)
  await expect(own.getByText('当前报价已结束')).toBeVisible()
  await expect(own.getByRole('heading', { name: '采购询价', exact: true })).toBeVisible()
})

test('a link lets nobody quote who is no supplier', async ({ open }) => {
  // The code is read from a supplier's hall, then used in an address opened by a user of another
  // role.
  const code = /XJ\d+/.exec((await card(await open('seller', HALL), '按单价').textContent())!)![0]
  const page = await open('funder', `/pages/apps/buyer/salesHall/inqueryDetail?code=${code}`)
  // The countdown shows that the inquiry has loaded. Without this wait, the count of zero buttons
  // would also hold on a page that is still empty.
  await expect(page.getByText('距询价结束')).toBeVisible()
  await expect(button(page, '立即报价')).toHaveCount(0)
})
