/** An order from its contract to its arrival, as both sides read it and act on it. */
import type { Page } from '@playwright/test'
import { expect, test } from './app'
import { cards, search, section, tap, valueOf } from './taps'

/**
 * The same kind of list exists once per side, and the keys double as login names, which lets the
 * loop at the end open either side with LISTS[side].
 */
const LISTS = { buyer: '/pages/apps/buyer/order/buyerOrderList?from=menu', seller: '/pages/apps/sellerOrder/sellerOrderList?from=menu' }
/** Order numbers start with a date that changes from day to day, so search by their fixed endings. */
async function show(page: Page, end: string) {
  // The search has to bring the list down to one card before the click. Playwright refuses to
  // click a locator that matches several buttons, so a list still showing other orders would fail
  // here.
  await search(page, end)
  await expect(cards(page)).toHaveCount(1)
  await page.getByRole('button', { name: '查看详情' }).click()
}

test('buyer and seller read the same order, each under the names of their side', async ({ open }) => {
  const buyer = await open('buyer', LISTS.buyer)
  await show(buyer, '0024')
  // The anchors fix the steps and their order, while the shares stay open: 发货 passes alone and so
  // does 发货50.00%. The buyer's row has no step for arrival, which the seller's row below does
  // have.
  await expect(buyer.locator('.steps').first()).toHaveText(/^订单合同付款发货[\d.]*%?结算[\d.]*%?开票$/)
  await expect(valueOf(section(buyer, '基本信息'), '供应单位')).toHaveText('北岭煤炭运销有限公司')
  await expect(valueOf(section(buyer, '发票信息'), '结算单号')).toHaveText(
    await section(buyer, '结算信息').getByRole('tab').first().innerText(),
  )

  const deliveries = section(buyer, '发货信息')
  await deliveries.getByRole('button', { name: '商品信息' }).click()
  await expect(deliveries.getByRole('heading', { name: '喷吹煤' })).toBeVisible()
  // A count of zero also holds on a section that has not been drawn yet, so the goods heading is
  // awaited first. The same order is kept for the second delivery, where the visible button comes
  // before the missing heading.
  await expect(deliveries.getByRole('button', { name: '签收确认' })).toHaveCount(0)
  // The second delivery waits for the buyer, its goods folded.
  await deliveries.getByRole('tab').nth(1).click()
  await expect(deliveries.getByRole('button', { name: '签收确认' })).toBeVisible()
  await expect(deliveries.getByRole('heading', { name: '喷吹煤' })).toHaveCount(0)

  const seller = await open('seller', LISTS.seller)
  await show(seller, '0024')
  await expect(seller.locator('.steps').first()).toHaveText(/^订单合同收款发货[\d.]*%?到货50\.00%结算[\d.]*%?开票$/)
  await expect(valueOf(section(seller, '基本信息'), '采购单位')).toHaveText('澄江煤业国际贸易有限公司临江经济技术开发区分公司')
  // The expected number is read from the buyer's page, which must therefore still show the order
  // at this point. That ties the two phones to one delivery without writing its number here.
  await expect(valueOf(section(seller, '到货信息'), '发货单号')).toHaveText(await deliveries.getByRole('tab').first().innerText())
  await expect(section(seller, '收款信息').getByRole('button', { name: '付款' })).toHaveCount(0)
})

test('the contract is answered from the order', async ({ open }) => {
  const page = await open('buyer', LISTS.buyer)
  await show(page, '0053')
  await page.getByRole('button', { name: '合同确认' }).click()
  const form = page.locator('.sheet-bottom')
  // A refusal without a reason is turned down and the contract keeps its state 待确认. The sheet
  // stays open, so the second half of the test can answer again in the same form.
  await form.getByRole('button', { name: '拒绝' }).click()
  await form.locator('.foot').getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('请输入原因说明').last()).toBeVisible()
  await expect(valueOf(section(page, '合同信息'), '合同状态')).toHaveText('待确认')

  // Both the choice and the button that sends it are called 确认, and names match by substring, so
  // each is looked for within its own part of the sheet.
  await form.locator('.chips').getByRole('button', { name: '确认' }).click()
  await form.locator('.foot').getByRole('button', { name: '确认' }).click()
  await expect(valueOf(section(page, '合同信息'), '合同状态')).toHaveText('待盖章')
  await expect(page.getByRole('button', { name: '合同签章' })).toBeVisible()
})

test("a contract whose number the order lacks is answered under the contract's own number and type", async ({ open }) => {
  const page = await open('buyer', LISTS.buyer)
  // The real answer is fetched and then altered: the contract gets HT9 and DT1005, the order gets
  // no contract number and the type DD1001. If the page took the order's type, DD1001 would turn
  // up in the bodies checked below. The route must be in place before show opens the order.
  await page.route('**/order/buyer/detail.htm', async route => {
    const answer = await (await route.fetch()).json()
    Object.assign(answer.contractInfo, { SCONTRACT_BILLCODE: 'HT9', BILLTYPE_CODE: 'DT1005' })
    await route.fulfill({ json: { ...answer, SCONTRACT_BILLCODE: null, BILLTYPE_CODE: 'DD1001' } })
  })
  const sent: (string | null)[] = []
  // Both calls are answered here and do not reach the server, so the made-up number HT9 cannot be
  // rejected there. The bodies are kept in the order they were sent, and the comparison below
  // depends on that order.
  await page.route(/real\/(qr|saveQr).htm/, route => {
    sent.push(route.request().postData())
    return route.fulfill({ json: { code: 0, data: { FILE_NAME: '合同.pdf' } } })
  })
  await show(page, '0053')
  await tap(page, '合同确认')
  await tap(page.locator('.sheet-bottom .foot'), '确认')
  await expect
    .poll(() => sent)
    .toEqual(['SCONTRACT_BILLCODE=HT9&BILLTYPE_CODE=DT1005', 'CUST_CONFIRM_STATUS=1&CUST_REJECT_REASON=&BILLCODE=HT9&BILLTYPE=DT1005'])
})

test('a node of the journey leads to its legs, its waybills and the map', async ({ open }) => {
  const page = await open('seller', LISTS.seller)
  await show(page, '0024')
  const road = section(page, '多式联运履约信息')
  const waybills = section(page, '物流履约信息')
  // The waybills follow what is chosen above them: node 1 has three, and its leg by water narrows
  // them to one.
  await road.getByRole('button', { name: '发货节点1' }).click()
  await expect(road.getByRole('heading', { name: '发货节点1方案详情' })).toBeVisible()
  await expect(waybills.getByRole('tab')).toHaveCount(3)
  await road.getByRole('button', { name: '水路运输' }).click()
  await expect(waybills.getByRole('tab')).toHaveCount(1)
  await waybills.getByRole('button', { name: '物流轨迹' }).click()
  await expect(page.frameLocator('iframe').getByText(/船舶412\d+/)).toBeVisible()
  // A locator is looked up afresh at each use, so this one serves for the ship's map here and
  // again for the lorry's map, where the link must be missing.
  const window = page.getByRole('link', { name: '在新窗口打开' })
  await expect(window).toBeVisible()
  // The map's URL goes only to its frame and must not appear in the page's URL.
  expect(page.url()).not.toContain('search')
  await page.getByRole('button', { name: '返回' }).click()

  // A lorry that is still being loaded has no track yet.
  await road.getByRole('button', { name: '发货节点2' }).click()
  await expect(waybills.getByRole('tab')).toHaveCount(2)
  await waybills.getByRole('tab').nth(1).click()
  await waybills.getByRole('button', { name: '物流轨迹' }).click()
  await expect(page.getByText('暂无轨迹信息')).toBeVisible()
  await waybills.getByRole('tab').first().click()
  await waybills.getByRole('button', { name: '物流轨迹' }).click()
  await expect(page.frameLocator('iframe').getByText(/车辆晋A/)).toBeVisible()
  // This map's URL holds the session, which a window would leave in the browser's history.
  await expect(window).toHaveCount(0)
  await page.getByRole('button', { name: '返回' }).click()

  // For a node that has shipped nothing, the server may return an empty object.
  await page.route('**/logic/get.htm', route => route.fulfill({ json: {} }))
  // Node 1 showed three waybills earlier, so the message can appear only if this tap asks the
  // server again instead of showing what was loaded before.
  await road.getByRole('button', { name: '发货节点1' }).click()
  await expect(page.getByText('暂未实际发货，请等待')).toBeVisible()
})

test('a refused order can be asked for again', async ({ open, trouble }) => {
  const page = await open('buyer', LISTS.buyer)
  // The refusal is set before show, because opening the order is what sends the request. It is
  // lifted before the tap on 重新加载, so that the second attempt can succeed.
  await trouble('comp/mobile/order/buyer/detail.htm', 1)
  await show(page, '0024')
  await expect(page.getByText('没有取到数据')).toBeVisible()
  await trouble('comp/mobile/order/buyer/detail.htm', 'none')
  await page.getByRole('button', { name: '重新加载' }).click()
  await expect(valueOf(section(page, '基本信息'), '供应单位')).toBeVisible()
})

for (const side of ['buyer', 'seller'] as const)
  test(`the ${side}'s invoices say that their answer was lost, and come at a tap`, async ({ open }) => {
    const asked: (string | null)[] = []
    // The route handler reads this flag at each request, so changing it later brings the answer
    // back without registering the route again.
    let isDown = true
    const page = await open(side, LISTS[side], phone =>
      phone.route('**/order/invoiceDetail.htm', route => {
        asked.push(route.request().postData())
        return isDown ? route.abort() : route.fallback()
      }),
    )
    await show(page, '0024')
    const invoices = section(page, '发票信息')
    await expect(invoices).toContainText('没有取到数据')
    isDown = false
    await tap(invoices, '重新加载')
    await expect(valueOf(invoices, '结算单号')).toHaveText(/^JS/)
    // A settlement is listed once for each of its goods.
    const codes = { buyer: /^billCodes=ZD\d+$/, seller: /^billCodes=(JS\d+)%2C\1$/ }[side]
    // Two bodies are expected, the lost request and the one sent by the tap, so a repeat sent by
    // the page itself would fail the test. For the seller \1 demands the same code twice around an
    // encoded comma: JS7%2CJS7 passes, JS7%2CJS8 does not.
    expect(asked).toEqual(Array(2).fill(expect.stringMatching(codes)))
  })
