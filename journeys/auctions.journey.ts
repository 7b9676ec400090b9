/** A whole auction: a buyer signs up, is outbid, wins, pays the service fee and finds the invoice; a seller bids a purchase down. */
import type { Page } from '@playwright/test'
import { expect, test } from './app'
import { paste, tapTwice, typeAt } from './gestures'
import { agree, attachPicture, button, buttons, cards, giveFile, goBack, isOn, tap, type } from './taps'

/** Moves a session's next start or end to a few seconds from now, and makes the platform process its fee at once. */
const hurry = (site: string, BOUT_CODE: string, seconds = '3') =>
  fetch(`${site}/stand-in/client/qvpaas/auctions/hurry.htm`, { method: 'POST', body: new URLSearchParams({ BOUT_CODE, seconds }) })

const card = (page: Page, text: string | RegExp) => cards(page, text).first()
/** The bid sheet lies over the page that opened it, and both have a button of this name. */
const bid = (page: Page) => button(page, '我要出价')

test('a buyer wins an auction and pays its fee', async ({ open, site }) => {
  const page = await open('buyer', '/pages/apps/buyer/salesHall/salesBiddingList')
  const session = card(page, '销售第1期')
  // The session's code is read from its card, since `hurry` needs it and the result list is
  // searched by it.
  const code = /JJ\d+/.exec((await session.textContent())!)![0]
  await session.getByRole('button', { name: '我要报名' }).tap()
  await tap(page, '确定')
  await session.getByRole('button', { name: '竞价参与' }).tap()

  // A bid that can't win is rejected before it is sent, and a double tap bids only once.
  const bids: string[] = []
  // Keeps the body of each bid that leaves the phone, so that the journey can tell a bid rejected
  // on the phone from one the server refused.
  page.on('request', request => request.url().includes('saveBiddingPrice') && bids.push(request.postData()!))
  await bid(page).tap()
  const price = page.getByRole('textbox', { name: '出价' })
  await price.fill('1')
  await bid(page).tap()
  await expect(page.getByText('请大于当前报价')).toBeVisible()
  expect(bids).toEqual([])
  // The tap leaves the box, which moves the price to a step: that is asked about, though the threshold is higher.
  await price.fill('811')
  await tapTwice(bid(page))
  // The steps are of 10, so 811 becomes 810, and the question must name the price that will really
  // be sent.
  await agree(page, '您此次出价810.00 元/吨')
  await expect(page.getByText('出价成功')).toBeVisible()
  await expect(page.getByText('领先', { exact: true })).toBeVisible()
  // The list has exactly one entry, which proves at once that the double tap counted once and that
  // the rounded price was sent.
  expect(bids.map(sent => JSON.parse(sent).price)).toEqual([810])

  // The rival outbids the buyer, and the suggested price goes up.
  await expect(page.getByText('非领先')).toBeVisible()
  await bid(page).tap()
  await expect(price).toHaveValue('820.00')
  await bid(page).tap()
  await expect(page.getByText('领先', { exact: true })).toBeVisible()
  // Brings the end to three seconds from now. The page has to notice the end by itself, as nothing
  // is reloaded.
  await hurry(site, code)
  await expect(page.getByText('已结束')).toBeVisible()
  await expect(bid(page)).toBeHidden()

  // This is a new phone with the same login, so what it shows comes from the server and not from
  // the page on which the bids were made.
  const results = await open('buyer', '/pages/apps/buyerBidding/biddingResult')
  await card(results, code).getByRole('button', { name: '缴纳服务费' }).tap()
  await results.getByRole('button', { name: '请选择汇款时间' }).tap()
  await tap(results, '确定')
  await results.getByLabel('银行流水号').last().fill('20260105001')
  await tap(results, '付款')
  // A payment without its voucher is stopped, and the time and the serial number stay filled in
  // for the second attempt.
  await expect(results.getByText('请上传付款凭证')).toBeVisible()
  await attachPicture(results, '汇款凭证')
  await tap(results, '付款')

  const fee = card(results, code)
  await expect(fee.getByRole('button', { name: '查看详情' })).toBeVisible()
  // Invoices are listed by order and not by session, so the order's number is taken from the paid
  // fee's card.
  const order = /DD\d+/.exec((await fee.textContent())!)![0]
  // The auction is long over. This second call is made for its other effect, the processing of the
  // fee.
  await hurry(site, code)
  const invoices = await open('buyer', '/pages/apps/buyerBidding/buyerServiceInvoice')
  await expect(card(invoices, order)).toContainText('发票金额')
})

test('a seller waits for a purchase auction to begin and bids the price down', async ({ open, site, trouble }) => {
  const page = await open('seller', '/pages/apps/buyer/purchaseHall/purchaseBiddingList')
  const session = card(page, '采购第2期')
  const code = /JJ\d+/.exec((await session.textContent())!)![0]
  await session.getByRole('button', { name: '我要报名' }).tap()
  await expect(page.getByText('报名后系统将自动冻结该场次对应的保证金')).toBeVisible()
  await tap(page, '确定')
  await session.getByRole('button', { name: '竞价参与' }).tap()
  await expect(page.getByText('未开始')).toBeVisible()
  await expect(bid(page)).toBeHidden()
  await hurry(site, code)
  // The tap waits until the button appears, which happens when the start set by `hurry` has passed
  // and the page has noticed it.
  await bid(page).tap()

  const price = page.getByRole('textbox', { name: '出价' })
  // In a purchase the price goes down, so here the high bid is the one that can't win.
  await price.fill('99999')
  await bid(page).tap()
  await expect(page.getByText('请小于当前报价')).toBeVisible()
  await price.fill('500')
  await bid(page).tap()
  await expect(page.getByText('您此次出价500.00 元/吨')).toBeVisible()
  await tap(page, '取消')
  await expect(page.getByText('已取消出价')).toBeVisible()

  // A refused bid leaves what was typed.
  await trouble('comp/protal/bidding/saveBiddingPrice.htm', 1)
  await bid(page).tap()
  await tap(page, '确定')
  await expect(page.getByText('操作失败')).toBeVisible()
  // The box still holds 500 after the refusal, now written with two decimals, and can be sent
  // again as it is.
  await expect(price).toHaveValue('500.00')
  await trouble('comp/protal/bidding/saveBiddingPrice.htm', 'none')
  await bid(page).tap()
  await tap(page, '确定')
  await expect(page.getByText('出价成功')).toBeVisible()
  await expect(page.getByText('领先', { exact: true })).toBeVisible()
})

test('a typed price outlives an end that a late bid moves, and goes nowhere once its sheet is closed', async ({ open, site, trouble }) => {
  const page = await open('buyer', '/pages/apps/buyerBidding/inBidding')
  const code = /JJ\d+/.exec((await card(page, '销售第3期').textContent())!)![0]
  await card(page, '销售第3期').getByRole('button', { name: '参加竞价' }).tap()
  await bid(page).tap()
  const price = page.getByRole('textbox', { name: '出价' })
  await price.fill('9000')

  // The phone hears of the new end only a moment after the old one has passed.
  await hurry(site, code, '5')
  let end = ''
  await page.route('**/getBiddingTrayDate.htm', async route => {
    const answer = await (await route.fetch()).json()
    // Remembers the first end that the server names and keeps it, whatever later answers say.
    end ||= answer.data.endDate
    // Until one second after the old end, by the server's clock, answers still carry the old end.
    // In that second the page must believe that the auction is over.
    if (Date.parse(answer.data.nowDate) <= Date.parse(end) + 1000) answer.data.endDate = end
    await route.fulfill({ json: answer })
  })
  await expect(page.getByRole('timer')).toHaveText(/00分0\d秒/)
  // Sent while the countdown shows its last seconds. The server has the new end from now on, but
  // the route above still hides it from the phone.
  await hurry(site, code, '60')
  // The new end was a minute away when it was set, so between 30 and 59 seconds are left by the
  // time the phone hears of it.
  await expect(page.getByRole('timer')).toHaveText(/00分[345]\d秒/)
  await expect(price).toHaveValue('9000')
  // A poll that is still on its way when the journey ends would fail it.
  await page.unrouteAll({ behavior: 'wait' })

  const bids: string[] = []
  page.on('request', request => request.url().includes('saveBiddingPrice') && bids.push(request.url()))
  // The slow answer leaves time to close the sheet between the tap on the bid button and the
  // sending of the bid.
  await trouble('comp/protal/bidding/getTrayInfoAjax.htm', 'slow')
  await bid(page).tap()
  // Taps near the top of the screen, beside the sheet and not on it, which closes it.
  await page.touchscreen.tap(200, 60)
  await expect(page.getByText('已取消出价')).toBeVisible()
  expect(bids).toEqual([])
})

/** Enters a running session of the buyer's. Returns a function that lists the request bodies sent to an operation. */
async function enter(page: Page, name: string) {
  const requests: [url: string, body: string][] = []
  // Listening starts before the auction is entered, so the requests that the page makes on opening
  // are in the list too. A request without a body is kept as an empty string.
  page.on('request', request => requests.push([request.url(), request.postData() ?? '']))
  await card(page, name).getByRole('button', { name: '参加竞价' }).tap()
  return (operation: string) => requests.filter(([url]) => url.includes(operation)).map(([, body]) => body)
}

test('a sealed bid starts empty, keeps to the steps, and is followed by the own prices', async ({ open }) => {
  const page = await open('buyer', '/pages/apps/buyerBidding/inBidding')
  const sent = await enter(page, '销售第7期')
  await bid(page).tap()
  // A sealed auction suggests nothing, so the box has no price, unlike in an open one, and an
  // empty bid must be asked for.
  await expect(page.getByRole('textbox', { name: '出价' })).toHaveValue('')
  await bid(page).tap()
  await expect(page.getByText('必须出价')).toBeVisible()
  await page.getByRole('textbox', { name: '出价' }).fill('3.33')
  await bid(page).tap()
  await tap(page, '确定')
  await expect(page.getByText('出价成功')).toBeVisible()

  const { boutCode, trayCode, price } = JSON.parse(sent('saveBiddingPrice')[0]!)
  // The typed 3.33 is no valid step. The page moves it to 1100 before the bid is confirmed and
  // sent.
  expect(price).toBe(1100)
  await expect
    .poll(() => sent('getTrayPrice'))
    .toEqual([`trayCode=${trayCode}`, `boutCode=${boutCode}&trayCode=${trayCode}&bjlb=0&price=1100`])
  // The page polls, so the number of requests varies. The set drops repetitions and shows that
  // they all asked for the same thing.
  expect(new Set(sent('getTrayInfoAjax'))).toEqual(new Set([`trayCode=${trayCode}`]))
  expect(sent('getTrayListAjax')).toEqual([])
})

test('after a bid whose answer was lost, the next one warns first', async ({ open }) => {
  const page = await open('buyer', '/pages/apps/buyerBidding/inBidding')
  // Below the threshold a bid goes out without a question.
  await page.route('**/getSellerBiddingInfo.htm', async route => {
    const answer = await (await route.fetch()).json()
    answer.data.ecAcBout.BID_ALERT_THRESHOLD = 99999
    await route.fulfill({ json: answer })
  })
  // The auction is entered only after the threshold's route is in place, because the page reads
  // the threshold when it opens.
  const sent = await enter(page, '销售第3期')
  await page.route('**/saveBiddingPrice.htm', async route => {
    // The bid does reach the server and count there. Only then is the connection dropped, so the
    // phone can't know whether it went through.
    await route.fetch()
    await route.abort()
  })
  await bid(page).tap()
  const price = page.getByRole('textbox', { name: '出价' })
  const first = await price.inputValue()
  await bid(page).tap()
  // The last six characters, such as 820.00 of 8820.00, contain no thousands separator, so the
  // check holds whether or not the message groups the digits.
  await expect(page.getByRole('alert').filter({ hasText: '可能已经生效' })).toContainText(first.slice(-6))
  await expect(page.getByText('未收到答复，可能已经提交')).toBeVisible()
  await price.fill(String(Number(first) + 50))
  await bid(page).tap()
  // The raised threshold would let this bid go without a question. That it is asked about is due
  // to the doubt over the first one.
  await expect(page.getByText(/可能已经生效。\s*您此次出价/)).toBeVisible()
  // The question is still open, so the only bid sent so far is the first.
  expect(sent('saveBiddingPrice')).toHaveLength(1)
  expect(sent('getTrayListAjax')).not.toEqual([])
})

test('a start that the server refuses is tried three times, then told', async ({ open, trouble }) => {
  const page = await open('seller', '/pages/apps/buyer/purchaseHall/purchaseBiddingList')
  const session = card(page, '采购第2期')
  await session.getByRole('button', { name: '我要报名' }).tap()
  await tap(page, '确定')
  let starts = 0
  page.on('request', request => request.url().includes('startBout') && starts++)
  await trouble('comp/protal/bidding/getBiddingTrayDate.htm', 1)
  const refusal = () => page.waitForResponse(/getBiddingTrayDate/)
  // The response is listened for before the tap, as it may arrive while the tap is still being
  // carried out.
  await Promise.all([refusal(), session.getByRole('button', { name: '竞价参与' }).tap()])
  // The page asks again only after it has read the first refusal.
  await refusal()
  await expect(page.getByRole('timer')).toHaveText(/--分--秒/)

  // The server's time equals the start while the tray still has status 0, so the page believes
  // that it is time and asks the server to start, again and again.
  const now = '2026-01-05 10:00:00'
  await page.route('**/getBiddingTrayDate.htm', route =>
    route.fulfill({ json: { code: 0, data: { nowDate: now, startDate: now, trayStatus: 0 } } }),
  )
  await expect(page.getByText('未到竞价开始时间')).toBeVisible()
  // Long enough for a fourth attempt to show itself, if there were one.
  await page.waitForTimeout(3000)
  expect(starts).toBe(3)
})

test("a link can't pass off somebody's upload as an auction's notice", async ({ open }) => {
  for (const notice of ['', 'Result']) {
    const page = await open('buyer', `/pages/apps/buyer/salesHall/salesBidding${notice}NoticeDetail?src=upload/forged.png`)
    await expect(page.getByRole('button', { name: '重新加载' })).toBeVisible()
    // A name taken from the link must not lead to a file being offered. The page reports that it
    // has nothing to show instead.
    await expect(page.getByText('公告文件')).toHaveCount(0)
  }
})

test('a bid is what the keys say, wherever they are pressed', async ({ open }) => {
  const page = await open('buyer', '/pages/apps/buyerBidding/inBidding')
  const sent = await enter(page, '销售第9期')
  await bid(page).tap()
  const price = page.getByRole('textbox', { name: '出价' })
  await price.fill('8820.50')
  await typeAt(price, '8820', 'Backspace', '8850')
  // Only the digits before the point were replaced, so .50 is still there. A box that reformats
  // after each key would have mixed them up.
  await expect(price).toHaveValue('8850.50')
  await paste(price, '￥8,860.50')
  // The currency sign and the thousands separator of the pasted text are dropped, and the decimals
  // are kept.
  await expect(price).toHaveValue('8860.50')
  await bid(page).tap()
  await tap(page, '确定')
  await expect(page.getByText('出价成功')).toBeVisible()
  // A precision of -1 accepts anything less than 5 away, since the page may move 8860.50 to a step
  // before sending it.
  expect(JSON.parse(sent('saveBiddingPrice')[0]!).price).toBeCloseTo(8860.5, -1)

  // An emptied quantity is asked for, and each article is confirmed by itself.
  await goBack(page)
  await card(page, '销售第5期').getByRole('button', { name: '参加竞价' }).tap()
  await bid(page).tap()
  const quantity = page.getByRole('textbox', { name: '出价数量' })
  await typeAt(quantity.first(), await quantity.first().inputValue(), 'Backspace')
  await bid(page).tap()
  await expect(page.getByText('必须填写出价数量')).toBeVisible()
  await expect(quantity.first()).toHaveValue('')
  await typeAt(quantity.first(), 0, '12.5')
  await bid(page).tap()
  // The question must list both articles, each with its price and weight, and the first with the
  // 12.5 just typed.
  await expect(page.getByText(/：\s\S+ [\d,.]+ 元\/\S+,重量12.5\S+\s\S+ [\d,.]+ 元\/\S+,重量[\d.]+\S+\s是否确认/)).toBeVisible()
  await tap(page, '确定')
  // The listener from `enter` belongs to the page, so the list already holds the bid of the
  // earlier auction and this one is the second.
  await expect.poll(() => sent('saveBiddingPrice').length).toBe(2)
  expect(JSON.parse(sent('saveBiddingPrice')[1]!).priceDetailList[0].count).toBe(12.5)
})

test('a qualification takes pictures and files, nine at once', async ({ open }) => {
  const page = await open('buyer', '/pages/apps/buyer/salesHall/salesBiddingList')
  await card(page, '销售第4期').getByRole('button', { name: '我要报名' }).tap()
  await type(page, { 联系人: '周敏', 联系方式: '13812345678' })
  await tap(page, '点击上传')
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), tap(page, '图片')])
  // Ten pictures are offered, one more than can be taken at once. The first nine are kept and the
  // user is told.
  await chooser.setFiles(
    Array.from({ length: 10 }, (_, at) => ({ name: `执照${at}.png`, mimeType: 'image/png', buffer: Buffer.from('png') })),
  )
  await agree(page, '本次最多上传9个文件', '知道了')
  await expect(buttons(page, /^删除执照/)).toHaveCount(9)
  await tap(page, '点击上传')
  await giveFile(page, '资质.pdf', () => tap(page, '文件'))
  await expect(button(page, /^删除资质/)).toBeVisible()
  const asked = page.waitForRequest(/joinBidding.htm/)
  await tap(page, '确定')
  await agree(page, '自动冻结该场次对应的保证金')
  // Nine pictures and the PDF make ten files, so the limit of nine holds for one choice and not
  // for the whole application. Their order is that of adding.
  expect((await asked).postDataJSON().files.map((file: { FILE_EXT: string }) => file.FILE_EXT)).toEqual([...Array(9).fill('png'), 'pdf'])
  await expect(card(page, '销售第4期')).toContainText('取消报名')
})

test('a rank of which nothing more is heard is greyed, and the next tray is awaited', async ({ open, trouble }) => {
  const page = await open('buyer', '/pages/apps/buyerBidding/inBidding')
  await enter(page, '销售第3期')
  const doubt = page.getByRole('alert').filter({ hasText: '暂未收到最新行情' })
  await expect(page.getByText('暂无排名')).toBeVisible()
  await trouble('comp/protal/bidding/getTrayInfoAjax.htm', 1)
  await expect(doubt).toBeVisible()
  await bid(page).tap()
  // The sheet lies over the page, and each of them shows the warning.
  await expect(doubt).toHaveCount(2)
  await page.goBack()
  await trouble('comp/protal/bidding/getTrayInfoAjax.htm', 'none')
  await expect(doubt).toHaveCount(0)

  // The tray has ended, the auction goes on, and for a while the server names no other tray.
  let between = true
  let asked = 0
  await page.route(/getTrayInfoAjax|getSellerBiddingInfo/, async route => {
    const { data } = await (await route.fetch()).json()
    // An answer with a list of trays has its current tray and each listed one marked as ended. An
    // answer without a list is a single tray itself.
    if (between) for (const tray of data.trayList ? [data.ecAcTray, ...data.trayList] : [data]) tray.STATUS = 50
    if (data.trayList) asked++
    await route.fulfill({ json: { code: 0, data } })
  })
  await expect(page.getByText('已结束')).toBeVisible()
  // More than two requests show that the page keeps asking for the next tray and does not give up
  // after the first answer.
  await expect.poll(() => asked).toBeGreaterThan(2)
  // From now on the server's real status passes through, and the bid button must come back without
  // a reload.
  between = false
  await expect(bid(page)).toBeVisible()
  await page.unrouteAll({ behavior: 'wait' })
})

test('a seller enters a running purchase from the own list', async ({ open }) => {
  const page = await open('seller', '/pages/apps/sellerBidding/inBidding')
  await cards(page).getByRole('button', { name: '参加竞价' }).first().tap()
  await isOn(page, '竞价详情')
  await expect(page).toHaveURL(/purchaseBiddingDetail/)
})

test('the arrow of an auction hall leads back to the portal that opened it, also over an auction that refuses', async ({ open }) => {
  // The refusal is in place before the app loads, so each auction that is opened in this journey
  // is turned down.
  const page = await open('buyer', '', phone =>
    phone.route('**/getSellerBiddingInfo.htm', route =>
      route.fulfill({ json: { code: 0, data: { errorCode: 'QUALICATION_ERROR', errorMsg: '保证金余额不足' } } }),
    ),
  )
  for (const hall of ['竞价采购', '竞价销售']) {
    await tap(page, '大宗交易', hall)
    await isOn(page, '竞价列表')
    if (hall === '竞价采购') {
      // Entering a refused auction adds a page to the history. The arrow must lead past it and
      // back to the portal.
      await card(page, '竞价参与').getByRole('button', { name: '竞价参与' }).tap()
      await agree(page, '保证金余额不足')
      await isOn(page, '竞价列表')
    }
    await goBack(page)
    await isOn(page, '大宗交易')
    // This is the browser's own step back, unlike the arrow above. It must lead from the portal to
    // the start page, so no hall may be left in the history between them.
    await page.goBack()
    await expect(button(page, '大宗交易')).toBeVisible()
  }
})
