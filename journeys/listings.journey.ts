/*
 * Plays sellers and buyers who put goods, purchase requests and receipts on the market, and checks
 * what then stands in lists, halls and details. The tests work through labelled fields with the
 * helpers from ./taps, on pages that the open fixture gives them for a role. Answers are changed
 * in two ways: a route handler passed to open intercepts requests for the page, while trouble
 * switches the behaviour of one service in the midst of a test. Locators are looked up anew at
 * each use, so one that was made early still serves after the page has changed.
 */
import type { Page } from '@playwright/test'
import { expect, test } from './app'
import { cards, choose, chooseBySearch, field, line, tap, told } from './taps'

/** Fills the fields that spot goods and purchase requests have in common. */
async function describe(page: Page, price: string) {
  // Two callers count on these figures: the margin is worked out from the 1000 for sale, and the
  // refusal of a smallest lot of 1001 depends on the same 1000.
  await chooseBySearch(page, '品名', '动力煤')
  await expect(field(page, '品名')).toContainText('动力煤(5500大卡)')
  await field(page, '挂牌量').getByRole('textbox').fill('1000')
  await field(page, '起供量').getByRole('textbox').fill('20')
  await chooseBySearch(page, '计量单位', '吨')
  await field(page, '商品价格').getByRole('textbox').fill(price)
  await chooseBySearch(page, '有效期', '指定期限')
  await field(page, '有效期限').getByRole('textbox').fill('30')
  await choose(page, '交割地')
  // The first match is taken, because the seller's form gets a second 详细地址 for the place of
  // storage. The space and the signs %, & and # would come out changed if they were sent or read
  // without proper encoding.
  await field(page, '详细地址').first().getByRole('textbox').fill('港前路1号 50%&#')
}

test('goods that the seller lists for a margin are in the hall until they are taken off', async ({ open }) => {
  const seller = await open('seller', '/pages/apps/coSeller/upSellNew?from=list')
  // The leading zero has to go: the price is typed as 0763.21 and looked for as ￥763.21.
  await describe(seller, '0763.21')
  await field(seller, '商品属性').getByRole('button').tap()
  // One decimal more than is kept, so 12.346 shows as 12.35%.
  await field(seller, '全水分(%)').getByRole('textbox').fill('12.346')
  await tap(seller, '确定')
  await expect(seller.getByText('12.35%')).toBeVisible()
  await choose(seller, '存货地')
  await field(seller, '详细地址').last().getByRole('textbox').fill('二号库')
  await tap(seller, '上架')
  // 1000 tons at 763.21 make 763,210, and 2% of that is the margin of 15,264.2.
  await expect(seller.getByText('本次挂牌将自动缴纳保证金15264.2元，是否确定上架？')).toBeVisible()
  await tap(seller, '确定')

  await expect(seller.getByRole('tab', { name: '已上架', selected: true })).toBeVisible()
  const mine = cards(seller, '￥763.21')
  await expect(mine).toContainText('1,000.00吨')
  // A function, since the hall must be loaded afresh for each look: once with the goods on sale,
  // once after they were taken off.
  const hall = () => open('buyer', '/pages/apps/buyer/salesHall/salesHallList?search=动力煤')
  await expect(cards(await hall(), '￥763.21')).toContainText('港前路1号 50%&#')

  await mine.getByRole('button', { name: '下架' }).tap()
  await tap(seller, '确定')
  await expect(mine).toHaveCount(0)
  const later = await hall()
  // Some other coal must be visible first. Without this, the count of 0 below would also pass on a
  // hall that has not loaded yet.
  await expect(cards(later, '动力煤').first()).toBeVisible()
  await expect(cards(later, '￥763.21')).toHaveCount(0)
})

test('a purchase request that the server refuses stays as typed, and is published on the next try', async ({ open, trouble }) => {
  // The methods of payment don't come at first, and with them the name of the one that is preselected.
  let isDown = true
  // The handler reads isDown at each request, so setting it to false is enough to end the failure.
  // The body is decoded before the search because Chinese text travels percent-encoded, and
  // fallback hands other requests on to whatever handlers exist besides this one.
  const buyer = await open('buyer', '/pages/apps/coBuyer/upBuyNew?from=list', phone =>
    phone.route('**/select/list.htm', route =>
      isDown && decodeURIComponent(route.request().postData()!).includes('付款方式') ? route.abort() : route.fallback(),
    ),
  )
  await describe(buyer, '12.5')
  // Saving a draft and publishing both need the method of payment, so both are refused while its
  // list is lacking.
  for (const button of ['保存', '上架']) {
    await tap(buyer, button)
    await told(buyer, '请选择付款方式')
  }
  isDown = false
  await tap(buyer, '重新加载')
  // A smallest lot of 1001 exceeds the 1000 for sale, so publishing is refused until it is 20
  // again.
  await field(buyer, '起供量').getByRole('textbox').fill('1001')
  await tap(buyer, '上架')
  await told(buyer, '物资余量不足，不可上架，请重新编辑')
  await field(buyer, '起供量').getByRole('textbox').fill('20')
  await trouble('comp/app/hang/buyer/doSaveListing.htm', 1)
  await tap(buyer, '上架')
  await expect(buyer.getByText('操作失败，请联系管理员')).toBeVisible()
  // The refusal must leave the form filled: these values are read from the boxes, not typed again,
  // before the next try.
  await expect(field(buyer, '商品价格').getByRole('textbox')).toHaveValue('12.5')
  await expect(field(buyer, '详细地址').getByRole('textbox')).toHaveValue('港前路1号 50%&#')
  await trouble('comp/app/hang/buyer/doSaveListing.htm', 'none')
  await tap(buyer, '上架')
  await expect(cards(buyer, '￥12.50')).toBeVisible()

  const seller = await open('seller', '/pages/apps/buyer/purchaseHall/purchaseHallList?search=动力煤')
  await expect(cards(seller, '￥12.50')).toBeVisible()
})

test('a receipt is chosen on its own screen, saved, and put on the market from the list', async ({ open }) => {
  const seller = await open('seller', '/pages/apps/coSeller/upCangSellNew?from=list')
  await field(seller, '仓单名称').getByRole('button').tap()
  // Both locators are made before the receipts are on screen and are used on both visits to that
  // screen. Hidden articles are filtered out, since they would shift the count.
  const [first, second] = [0, 1].map(at => seller.getByRole('article').filter({ visible: true }).nth(at))
  await tap(seller, '确认选择')
  await expect(seller.getByText('请选择数据')).toBeVisible()
  await first!.tap()
  await tap(seller, '确认选择')
  const price = field(seller, '挂牌价格').getByRole('textbox')
  await price.fill('38000')
  // Another receipt has another price.
  await field(seller, '仓单名称').getByRole('button').tap()
  await first!.tap()
  // The choice is single: the second tap replaces the first, and the code read next is the one the
  // form must show.
  await second!.tap()
  const code = (await second!.getByRole('heading').textContent())!
  await tap(seller, '确认选择')
  await expect(seller.getByText(code)).toBeVisible()
  await expect(seller.locator('.line:visible', { hasText: '仓单量' })).toHaveText(/\d\.\d{3}$/)
  // The price of 38000 belonged to the receipt chosen before and must not pass to this one.
  await expect(price).toHaveValue('')
  await price.fill('88888')
  await chooseBySearch(seller, '有效期', '指定期限')
  await field(seller, '有效期限').getByRole('textbox').fill('30')
  await tap(seller, '保存')

  const saved = cards(seller, code).first()
  await saved.getByRole('button', { name: '上架' }).tap()
  await expect(seller.getByText('是否确定上架？')).toBeVisible()
  await tap(seller, '确定')
  await seller.getByRole('tab', { name: '已上架' }).tap()
  await cards(seller, code).first().getByRole('button', { name: '查看详情' }).tap()
  await expect(seller.getByText('88,888.00元')).toBeVisible()
  await expect(seller.locator('.line:visible', { hasText: /^重量/ }).first()).toHaveText(/\d\.\d{3}吨$/)
})

test('nothing goes on the market for someone who has left the form', async ({ open, trouble }) => {
  const seller = await open('seller', '/pages/apps/coSeller/upSellList?from=menu')
  await tap(seller, '修改')
  // Waits until the stored listing has filled the form. Publishing earlier would test an empty
  // form.
  await expect(field(seller, '挂牌量').getByRole('textbox')).not.toHaveValue('')
  await trouble('comp/app/common/margin/payType.htm', 'slow')
  // Listening starts before the tap, or a quick answer could be missed. This told is a response to
  // wait for and hides the imported helper of that name within the test.
  const told = seller.waitForResponse(/payType/)
  let saved = false
  // Once a save has been seen, ||= keeps the flag true whatever requests follow.
  seller.on('request', request => (saved ||= request.url().includes('doSaveListing')))
  await tap(seller, '上架')
  await seller.goBack()
  await told
  await seller.getByRole('tab', { name: '已上架' }).tap()
  await expect(seller.getByRole('button', { name: '下架' }).first()).toBeVisible()
  // This check doesn't wait, so it comes last: the late answer has arrived and the list has been
  // used, which gave a wrong save time to show itself.
  expect(saved).toBe(false)
})

test('a property that the server keeps as a number can be changed, and goes with its goods', async ({ open, trouble }) => {
  const COAL = { PARTSNAME_NAME: '动力煤', PARTSNAME_CODE: 'PN001', GOODS_MATERIAL: '5500大卡', GOODS_SPEC: 'Q5500' }
  const PROPERTIES = 'comp/app/hang/common/getProcAttributeList.htm'
  // NUM_ROUND is the number of decimals shown: 5500 with 1 becomes 5,500.0. The empty VALUE must
  // not turn into a zero.
  const EXPAND_ATTR = [
    { ATTR_NAME: '热值', DATA_TYPE: 1, NUM_ROUND: 1, VALUE: 5500 },
    { ATTR_NAME: '灰分', DATA_TYPE: 1, NUM_ROUND: 2, VALUE: '' },
  ]
  // One answer serves whatever is asked under hang/seller. The properties come from hang/common,
  // which this pattern leaves alone, so trouble can still act on them.
  const seller = await open('seller', '/pages/apps/coSeller/upSellList?from=menu', phone =>
    phone.route('**/hang/seller/**', route => route.fulfill({ json: { code: 0, data: { result: [{ ...COAL, EXPAND_ATTR }] } } })),
  )
  await tap(seller, '修改')
  await field(seller, '商品属性').getByRole('button').tap()
  const box = field(seller, '热值').getByRole('textbox')
  // While the box has the focus it shows the bare figure for editing; separators and decimals
  // return when it is left.
  await box.focus()
  await expect(box).toHaveValue('5500')
  await box.blur()
  await expect(box).toHaveValue('5,500.0')

  // A figure may have separators, what is no number is told, and an empty box stays empty.
  const retype = async (text: string) => {
    await box.focus()
    await box.fill(text)
  }
  await retype('≥5,800')
  await tap(seller, '确定')
  await told(seller, '热值请输入数字')
  // The sheet stays open with the text as typed, so it can be corrected.
  await expect(box).toHaveValue('≥5,800')
  await retype('5,800')
  // This tap leaves 热值 and enters 灰分 without typing, the moment at which an empty box could become
  // 0.00.
  await field(seller, '灰分').getByRole('textbox').tap()
  await tap(seller, '确定')
  await expect(line(seller, '热值')).toContainText('5,800.0')
  await expect(line(seller, '灰分').locator('dd')).toHaveText('')

  // The present goods, chosen again, keep them.
  await chooseBySearch(seller, '品名', '动力煤')
  await expect(field(seller, '品名')).toContainText('动力煤(5500大卡)')
  await expect(line(seller, '热值')).toContainText('5,800.0')

  await trouble(PROPERTIES, 1)
  await chooseBySearch(seller, '品名', '焦煤')
  await expect(field(seller, '品名')).toContainText('焦煤')
  // Other goods must not keep the old 热值, even though their own properties could not be fetched.
  await expect(line(seller, '热值')).toHaveCount(0)
  const properties = field(seller, '商品属性').getByRole('button')
  await properties.tap()
  await told(seller, '此品名暂无属性')
  // Each tap on the button asks again. The answer of 1 reads as goods without properties, the 500
  // as a failure to load, and 'none' brings the real list.
  await trouble(PROPERTIES, 500)
  await properties.tap()
  await told(seller, '商品属性未能加载，请稍后再试')
  await trouble(PROPERTIES, 'none')
  await field(seller, '商品属性').getByRole('button').tap()
  await expect(field(seller, '全水分(%)')).toBeVisible()
})

test('a stored listing without properties gets them by choosing its goods again', async ({ open }) => {
  const COAL = { PARTSNAME_NAME: '动力煤', PARTSNAME_CODE: 'PN001', GOODS_MATERIAL: '5500大卡', GOODS_SPEC: 'Q5500', EXPAND_ATTR: null }
  const seller = await open('seller', '/pages/apps/coSeller/upSellList?from=menu', phone =>
    phone.route('**/hang/seller/**', route => route.fulfill({ json: { code: 0, data: { result: [COAL] } } })),
  )
  await tap(seller, '修改')
  const properties = field(seller, '商品属性').getByRole('button')
  await properties.tap()
  await told(seller, '此品名暂无属性')
  // Choosing the same goods again keeps properties that are there, as the test above shows. Here
  // there are none to keep, so they are fetched.
  await chooseBySearch(seller, '品名', '动力煤')
  await expect(field(seller, '品名')).toContainText('动力煤(5500大卡)')
  await properties.tap()
  await expect(field(seller, '全水分(%)')).toBeVisible()
})

test("a receipt's detail names the way of payment as the server does, or else by its code", async ({ open }) => {
  // Both receipts have code 1, which the app itself calls 先款后货. The first also brings a different
  // name, 先货后款, and so proves that the server's name goes before the code.
  const ways = [{ PAYMENT_WAY: 1, PAYMENT_WAY_NAME: '先货后款' }, { PAYMENT_WAY: 1 }]
  const result = ways.map((way, at) => ({ ...way, CODE: `CD${at}`, MID: at }))
  const seller = await open('seller', '/pages/apps/coSeller/upCangdanSellList?from=menu', phone =>
    phone.route('**/warehouse/getNotListingPage.htm', route => route.fulfill({ json: { code: 0, data: { result } } })),
  )
  for (const [at, name] of ['先货后款', '先款后货'].entries()) {
    await tap(cards(seller, `CD${at}`), '更多')
    await tap(seller, '查看详情')
    await expect(line(seller, '付款方式').locator('dd')).toHaveText(name)
    await seller.goBack()
  }
})
