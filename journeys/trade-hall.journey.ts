/** From a listing to an order that both sides see. */
import type { Page } from '@playwright/test'
import { expect, test } from './app'
import { agree, button, buttons, callsOf, cards, heading, sheetsGone, shown, tap } from './taps'

const HALL = '/pages/apps/buyer/salesHall/salesHallList'
/**
 * The order call's id. It serves both to make that call fail and to pick it out among the page's
 * requests.
 */
const CREATE = 'com.quorin.ec.market.order.create'

/** Filters the hall by the company that sells. */
async function findOf(page: Page, company: string) {
  await tap(page, '筛选')
  await page.getByPlaceholder('请输入供应方').fill(company)
  await tap(page, '完成')
  // Waits for the filtered list, since a caller that went on at once might open a card of the old
  // one.
  await expect(cards(page).first()).toContainText(company)
}

async function openListing(page: Page, listing = cards(page).first()) {
  await listing.tap()
  await expect(page.getByRole('tab', { name: '交易规则' })).toBeVisible()
}

/** Adds a listing with a minimum order of 10 tons; a warehouse receipt can't go into the cart. */
async function addToCart(page: Page, at: number) {
  await openListing(page, cards(page, /起售\s*10\.00/).nth(at))
  await tap(page, '加入购物车')
  await tap(page, '确定')
  await expect(page.getByText('已加入购物车')).toBeVisible()
  // The sheet's button must be gone before the next step, because `tap` takes the last visible
  // button with a name and could hit one on a closing sheet.
  await expect(buttons(page, '确定')).toHaveCount(0)
}

test('two finds go into the cart and become one order, which the seller confirms', async ({ open }) => {
  const buyer = await open('buyer', HALL)
  await findOf(buyer, '北岭煤炭')
  await addToCart(buyer, 0)
  await tap(buyer, '返回')
  await addToCart(buyer, 1)
  await tap(buyer, '购物车')

  const rows = buyer.locator('.van-swipe-cell')
  await expect(rows).toHaveCount(2)
  await rows.first().getByRole('spinbutton').fill('30')
  await rows.first().getByRole('spinbutton').blur()
  await buyer.getByLabel('全选').tap()
  // The first row's 30 typed tons and the second row's minimum of 10 make 40.00.
  await expect(buyer.getByText('合计：40.00')).toBeVisible()
  await tap(buyer, '立即结算')

  await expect(buyer.getByText('采购量 30.00吨')).toBeVisible()
  await tap(buyer, '是')
  await buyer.getByLabel('选择物流费用').tap()
  await buyer.getByLabel('装货地').fill('榆林')
  await buyer.getByLabel('装货地').press('Enter')
  // Waiting for exactly one card also lets the next line tap without choosing, as Playwright
  // refuses to tap a locator that matches several elements.
  await expect(cards(buyer)).toHaveCount(1)
  await cards(buyer).tap()
  await tap(buyer, '确认选择')
  await expect(buyer.getByLabel('选择物流费用')).toContainText('榆林站')
  await tap(buyer, '立即购买')
  await expect(buyer.getByText('您的需求已成功提交')).toBeVisible()
  await tap(buyer, '查看订单')
  await expect(cards(buyer).first()).toContainText('待对方确认')
  await expect(cards(buyer).first()).toContainText('40.00')

  // The order's number ties the two sides together: the seller's card is found by it, whatever
  // other orders the list holds.
  const number = await heading(cards(buyer).first())
  const seller = await open('seller', '/pages/apps/sellerOrder/sellerOrderList')
  // A locator is looked up anew at each use, so the same `sold` shows the card's new state after
  // the confirmation.
  const sold = cards(seller, number)
  await sold.getByRole('button', { name: '确认', exact: true }).tap()
  await tap(seller, '确定')
  await expect(sold).toContainText('执行中')
  await buyer.getByText('执行中', { exact: true }).first().tap()
  await expect(cards(buyer).first()).toContainText(number)

  const cart = await open('buyer', '/pages/apps/buyer/shopping/shoppingCart')
  await expect(cart.getByText('购物车空空的哦')).toBeVisible()
})

test('a request for goods is supplied from the other side', async ({ open }) => {
  const seller = await open('seller', '/pages/apps/buyer/purchaseHall/purchaseHallList')
  await openListing(seller, cards(seller, '澄江煤业').first())
  await tap(seller, '我要供货')
  const quantity = seller.getByRole('spinbutton')
  // One ton is below the minimum. The first 确定 is answered with a message and puts 10 in the box,
  // and the second one accepts that 10.
  await quantity.fill('1')
  await tap(seller, '确定')
  await expect(seller.getByText('供货量不得小于起供量')).toBeVisible()
  await expect(quantity).toHaveValue('10')
  await tap(seller, '确定')
  await tap(seller, '立即供货')
  await tap(seller, '查看订单')
  await expect(cards(seller).first()).toContainText('待对方确认')
  const number = await heading(cards(seller).first())

  const buyer = await open('buyer', '/pages/apps/buyer/order/buyerOrderList')
  // The buyer's side offers to reject this very order, so it has arrived there and awaits an
  // answer.
  await expect(cards(buyer, number)).toContainText('拒绝')
})

test('a refused order leaves what was typed, and a double tap orders once', async ({ open, trouble }) => {
  const buyer = await open('buyer', HALL)
  await findOf(buyer, '北岭煤炭')
  await openListing(buyer)
  await tap(buyer, '立即购买')
  await tap(buyer, '确定')
  const remark = buyer.getByRole('textbox', { name: '备注' })
  await remark.fill('请在周五前装车')

  await trouble(CREATE, 1)
  await tap(buyer, '立即购买')
  await expect(buyer.getByText('操作失败，请联系管理员')).toBeVisible()
  await expect(remark).toHaveValue('请在周五前装车')

  await trouble(CREATE, 'none')
  const sent: string[] = []
  buyer.on('request', request => request.postData()?.includes(CREATE) && sent.push(request.url()))
  // Both clicks happen in one go inside the page, with no time between them to redraw the button
  // as busy. The helper `tap` would wait for the button to rest and so couldn't test this.
  await button(buyer, '立即购买').evaluate((submit: HTMLElement) => (submit.click(), submit.click()))
  await expect(buyer.getByText('您的订单已提交')).toBeVisible()
  expect(sent).toHaveLength(1)
})

test('an order waits for the buyer when its price has changed since the page was opened', async ({ open }) => {
  const buyer = await open('buyer', HALL)
  // The route reads this at each preview, so prices stay as they are until the test sets it to 300
  // with the order page already open.
  let raised = 0
  await buyer.route('**/run.htm', async route => {
    if (!route.request().postData()?.includes('portal.order.preview')) return route.fallback()
    const answer = await (await route.fetch()).json()
    const { goodsList, sum } = answer.data.data
    goodsList[0].GOODS_INPRICE += raised
    // The total has to rise along with the price, or the answer would contradict itself: at 10
    // tons, a raise of 300 adds 3,000.
    sum.TOTAL_MONEY += raised * goodsList[0].GOODS_WEIGHT
    await route.fulfill({ json: answer })
  })
  const orders = callsOf(buyer, CREATE)
  await findOf(buyer, '北岭煤炭')
  await openListing(buyer)
  await tap(buyer, '立即购买', '确定')
  const total = buyer.locator('.foot .price:visible')
  const before = (await total.textContent())!
  raised = 300
  await tap(buyer, '立即购买')
  await agree(buyer, '价格已变动')
  await expect(total).not.toHaveText(before)
  // The changed price costs one tap: it led to a question and a new total, but to no order. The
  // next tap finds the same raised price again and orders.
  expect(orders).toEqual([])
  await tap(buyer, '立即购买')
  await expect(buyer.getByText('您的订单已提交')).toBeVisible()
  expect(orders).toHaveLength(1)
})

test("a typed quantity outlives the phone's back, on the way to an order and in the cart", async ({ open }) => {
  const buyer = await open('buyer', HALL)
  // The listing has no minimum.
  await buyer.route(/goods.detail|shoppingCar.list/, async route => {
    const answer = await route.fetch()
    // Replaces the minimum in the raw text, so it works wherever the field lies in either answer,
    // and the rest stays untouched.
    await route.fulfill({ response: answer, body: (await answer.text()).replace(/"SATRT_ORDER_WEIGHT":\d+/g, '"SATRT_ORDER_WEIGHT":null') })
  })
  await findOf(buyer, '北岭煤炭')
  await openListing(buyer)
  // The last one, since a closed sheet is still sliding away.
  const quantity = shown(buyer.getByRole('spinbutton')).last()
  await tap(buyer, '立即购买')
  await expect(quantity).toHaveValue('0.000001')
  // One step up from the tiny starting amount gives a round 1, not 1.000001.
  await tap(buyer, '增加')
  await expect(quantity).toHaveValue('1')
  await quantity.fill('30')
  await tap(buyer, '确定')
  await expect(buyer.getByText('采购量 30.00吨')).toBeVisible()
  // The first back leaves the order page for the sheet, which still holds 30. The second one
  // closes the sheet.
  await buyer.goBack()
  await expect(quantity).toHaveValue('30')
  await buyer.goBack()
  await sheetsGone(buyer)

  await tap(buyer, '加入购物车', '确定')
  await expect(buyer.getByText('已加入购物车')).toBeVisible()
  await sheetsGone(buyer)
  await tap(buyer, '购物车')
  // `quantity` now finds the cart's box, since the locator looks for the last visible one at each
  // use.
  await quantity.fill('25')
  await buyer.goBack()
  await tap(buyer, '购物车')
  await expect(quantity).toHaveValue('25')

  // While its answer hangs, the cart opens nevertheless.
  await buyer.route('**/run.htm', route => (route.request().postData()?.includes('shopcar.operate') ? undefined : route.fallback()))
  await quantity.fill('26')
  await buyer.goBack()
  await tap(buyer, '购物车')
  // The held request never reaches the server, so the 26 must come from what the app itself
  // remembers.
  await expect(quantity).toHaveValue('26')
})

test('what has been ordered is not ordered again from a cart that still loads', async ({ open }) => {
  const buyer = await open('rival', '/pages/apps/buyer/shopping/shoppingCart')
  const asked = callsOf(buyer, 'portal.order.preview')
  const tick = (name: string) => buyer.getByRole('checkbox', { name, exact: true }).tap()
  await tick('动力煤')
  await tap(buyer, '立即结算', '立即购买')
  await expect(buyer.getByText('您的订单已提交')).toBeVisible()
  // A handler that does nothing leaves the request open, so the cart keeps loading for the rest of
  // the test.
  await buyer.route('**/shoppingCar/list.htm', () => {})
  await buyer.goBack()
  await expect(buyer.getByText('合计：0.00')).toBeVisible()
  // The whole company's goods: of two there is one left.
  await tick('北岭煤炭运销有限公司')
  await tap(buyer, '立即结算')
  await expect(shown(buyer.getByText('喷吹煤'))).toBeVisible()
  expect(asked.at(-1).goodsList).toHaveLength(1)
  // Besides being one article, it must be a different one from that in the first preview, which
  // has been ordered already.
  expect(asked.at(-1).goodsList).not.toEqual(asked[0].goodsList)
})

test('two articles that share a code are chosen one by one', async ({ open }) => {
  // Both categories hold an article with code 01, and just the names 煤块 and 焦块 tell them apart.
  const category = (CODE: string, NAME: string) => ({ CODE, NAME, detailList: [{ PNTREE_CODE: '01', PNTREE_NAME: NAME + '块' }] })
  const page = await open('buyer', HALL, phone =>
    phone.route('**/run.htm', route =>
      route.request().postData()?.includes('portal.category')
        ? route.fulfill({ json: { code: 0, data: { data: [category('A', '煤'), category('B', '焦')] } } })
        : route.continue(),
    ),
  )
  await expect(cards(page).first()).toBeVisible()
  await tap(page, '筛选')
  await tap(page, '焦块')
  // If the choice were kept by code alone, 煤块 would be pressed as well.
  await expect(page.getByRole('group', { name: '品类' }).getByRole('button', { pressed: true })).toHaveText(['焦块'])
  // The wait starts before the tap that sends the request; started afterwards, it could miss it.
  const asked = page.waitForRequest(/sell\/pagedata/)
  await tap(page, '完成')
  expect(new URLSearchParams((await asked).postData()!).get('PARTSNAME_CODE')).toBe('01')
})

test('a warehouse receipt that names no smallest order is bought whole', async ({ open }) => {
  let receipt: Record<string, unknown> = {}
  const buyer = await open('buyer', HALL + '?sourse=1', phone =>
    phone.route('**/goods/detail.htm', async route => {
      const answer = await (await route.fetch()).json()
      receipt = answer.data
      await route.fulfill({ json: answer })
    }),
  )
  const asked = callsOf(buyer, 'portal.order.preview')
  await expect(cards(buyer).first()).toBeVisible()
  // An empty `receipt` gives undefined, which isn't null, so the loop opens at least one listing.
  // Each opening stores that listing's details, and the loop stops at the first whose minimum is
  // null.
  for (let at = 0; receipt.SATRT_ORDER_WEIGHT !== null; at++) {
    if (at) await buyer.goBack()
    await openListing(buyer, cards(buyer).nth(at))
  }
  await tap(buyer, '立即购买', '立即购买')
  await expect(buyer.getByText('您的订单已提交')).toBeVisible()
  // The weight ordered is the receipt's whole stock, though no quantity was typed or confirmed on
  // the way.
  expect(asked[0].goodsList).toEqual([{ GOODS_BILLCODE: receipt.GOODS_BILLCODE, GOODS_WEIGHT: receipt.STOCK_ALL_WEIGHT }])
})
