/** A shipper keeps its registers: logistics orders, goods sources, price comparisons, rentals, and an order on a premium route. */
import type { Page } from '@playwright/test'
import { expect, test } from './app'
import { WORKBENCH, agree, button, buttons, cards, choose, enterLogistics, field, heading, isOn, nextCall } from './taps'
import { pick, says, sheet, tap, type, underBand, unfold } from './taps'

/** Three grades have the name 动力煤. */
const COAL = { name: '动力煤', grade: '5000大卡', code: 'WZ10002' }

async function chooseCargo(page: Page) {
  await field(page, '货物名称').getByRole('button').click()
  await isOn(page, '选择物资')
  // Name, grade and code together leave one card. The name alone would match three, and Playwright
  // refuses a click that has several targets.
  await cards(page, COAL.name, COAL.grade, COAL.code).click()
  await tap(page, '确认选择')
}
/** A list that loads anew is empty for a moment: a card has left it only once the others are back. */
const leaves = (page: Page, code: string) =>
  expect
    .poll(async () => {
      const all = await cards(page).allTextContents()
      return all.length > 0 && !all.join().includes(code)
    })
    .toBe(true)
/** Runs an action under "更多" on the newest bill, and waits until the bill leaves the list. */
async function moveOn(page: Page, word: string) {
  // The code has to be read before the action, because afterwards the first card is another bill.
  // It is returned so that the caller can find the bill under its new state.
  const code = await heading(cards(page).first())
  await buttons(page, '更多').first().click()
  await cards(page).first().getByRole('button', { name: word, exact: true }).click()
  await agree(page)
  await leaves(page, code)
  return code
}

test('a logistics order is registered, reopened unchanged and submitted', async ({ open }) => {
  const page = await open('buyer', WORKBENCH)
  await enterLogistics(page, '订单登记')
  // newest is looked up at each use, while former keeps the text of this moment. Once they differ,
  // the list has the new order.
  const newest = cards(page).first().getByRole('heading').first()
  const former = await heading(cards(page).first())
  await tap(page, '新增')
  // Saving an empty form must mark the missing fields and send nothing.
  await tap(page, '保存')
  await expect(field(page, '下单日期')).toHaveClass(/wrong/)
  await choose(page, '下单日期')
  await choose(page, '业务类型', '集装箱业务')
  await choose(page, '业务条款', '门到门')
  await choose(page, '收货类型', '站点')
  await choose(page, '发运地址')
  // This city has no districts.
  await unfold(page, '收货地址')
  // The event goes straight to the element, without Playwright's checks that it is in view and
  // uncovered.
  await sheet(page).getByText('广东省').dispatchEvent('click')
  await pick(page, '东莞市')
  // A lone point is no number. It must count as a missing 数量, which the first try to save reports.
  await type(page, { 发货人: '林晓', 发货联系电话: '13800000001', 收货人: '何远', 收货联系电话: '13800000002', 数量: '.' })
  await chooseCargo(page)
  await choose(page, '数量单位', '吨')
  await choose(page, '预计发运日期')
  await tap(page, '是')
  await tap(page, '新增')
  await choose(page, '港口名称', '海泰港')
  await page.getByRole('tab', { name: '集装箱明细' }).click()
  await tap(page, '新增')
  // Looked up by code, since the name 动力煤 would not tell the grades apart.
  await choose(page, '货品名称', COAL.code)
  await type(page, { 集装箱号: 'LCHU0000017', 净重: '26.5' })
  await tap(page, '保存')
  await expect(page.getByText('请填写数量')).toBeVisible()
  await type(page, { 数量: '1250.125' })

  // Pairs each field's text with the value of its input, because what is typed into an input is
  // not part of the text.
  const written = () =>
    page.locator('.page:visible .field').evaluateAll(all => all.map(each => [each.textContent, each.querySelector('input')?.value]))
  const before = await written()
  // Listening starts before the tap, or the request could be gone before anyone waits for it.
  const created = nextCall(page, 'order.create')
  await tap(page, '保存')
  // Without a district its name and code go as empty strings, and the full address is just
  // province and city, 广东省东莞市.
  expect(await created).toMatchObject({
    ...{ RECEIPT_TYPE: '站点', CREATE_ORDER_TYPE: '一单制', DD_TYPE_LOADING: '集装箱', VOLUME: '' },
    ...{ RECEIPT_FULL_ADDRESS: '广东省东莞市', COMPLETE_CITY: '东莞市', COMPLETE_JURISDICTION: '', COMPLETE_JURISDICTION_CODE: '' },
    CARGO_CODE: COAL.code,
    containerList: [{ PARTSNAME_NAME: COAL.name, GOODSCODE_CODE: COAL.code }],
  })
  // The back key, in the pause after the save, leads to a list that has the new order.
  await says(page, '保存成功')
  await page.goBack()
  await isOn(page, '订单登记')
  await expect(newest).not.toHaveText(former)

  await buttons(page, '修改').first().click()
  // The comparison below looks only once, so the stored values must have arrived first.
  await expect(field(page, '发货人').getByRole('textbox')).toHaveValue('林晓')
  expect(await written()).toEqual(before)
  await choose(page, '作业类型', '重箱运输')
  const updated = nextCall(page, 'order.update')
  await tap(page, '保存')
  // A second list takes the form's place. The first, beneath it, shows the change too.
  await isOn(page, '订单登记')
  await expect(cards(page).first()).toContainText('重箱运输')
  await page.goBack()
  await expect(cards(page).first()).toContainText('重箱运输')

  // The update is checked only now, because the bill's code comes from the list. Finding it in
  // CREATE_BILLCODE proves that the same bill was changed.
  const code = await moveOn(page, '提交')
  expect(await updated).toMatchObject({ CREATE_BILLCODE: code, portList: [{ PORT_NAME: '海泰港' }] })
  await page.getByRole('tab', { name: '已提交' }).click()
  await expect(cards(page).first()).toContainText(new RegExp(`${code}.*物流订单号WL`))
})

test('a goods source goes on the shelf and is found in the supply hall', async ({ open }) => {
  const page = await open('buyer', WORKBENCH)
  await enterLogistics(page, '货源登记列表')
  await tap(page, '新增')
  await choose(page, '货物形式', '散货业务')
  // No terms lead from a station to a port.
  await choose(page, '业务条款', '门到港')
  // This address is given up in the next step, when the type turns to 站点. The request must then
  // carry it empty and name the station instead.
  await choose(page, '发运地址')
  await choose(page, '发运类型', '站点')
  await choose(page, '发运站点', '榆林站')
  await choose(page, '收货港口', '海泰港')
  await chooseCargo(page)
  await choose(page, '货物单位', '吨')
  await type(page, { 数量: '876', 预计总金额: '52000' })

  // The server wants a contact, and all that was typed waits for it.
  await tap(page, '保存')
  // The question comes before the server's refusal, so it has to be agreed to at both tries.
  await agree(page)
  await expect(page.getByText('联系人不能为空')).toBeVisible()
  await type(page, { 联系人: '林晓' })
  // Set up after the refused try, so that it catches the second request and not the first.
  const saved = nextCall(page, 'hy.add')
  await tap(page, '保存')
  await agree(page)
  expect(await saved).toMatchObject({
    ...{ DISPATCH_TYPE: '站点', DISPATCH_STATION: '榆林站', RECEIPT_TYPE: '港口', CARGO_CODE: COAL.code },
    // The address that was chosen first.
    ...{ DELIVERY_PROVINCE: '', DELIVERY_PROVINCE_CODE: '', DELIVERY_ADRESS: '' },
  })
  await isOn(page, '货源登记')
  await expect(cards(page).first()).toContainText(/876.*￥52,000.00.*海泰港/)
  await moveOn(page, '上架')

  // The carrier's list may hold many sources, and the amount of 876 picks out the one registered
  // here.
  const carrier = await open('seller', '/pages/apps/multipleOperations/multipleGxList?ROUTE_TYPE=0')
  await expect(carrier.locator('.card:visible').filter({ hasText: '876' })).toHaveCount(1)
})

test("a source's attachments are still there when one has been looked at", async ({ open }) => {
  const page = await open('buyer', WORKBENCH)
  await enterLogistics(page, '货源登记列表')
  await buttons(page, '更多').first().click()
  await tap(page, '附件')
  await page.getByText('货物照片.png').click()
  await isOn(page, '附件查看')
  await tap(page, '返回')
  // Tapping the second file needs the list of attachments to be still there after the return from
  // the viewer.
  await page.getByText('发运计划.xls').click()
  await expect(page.getByText('未上传附件')).toBeVisible()
})

test('a bill that did not come is not saved as a new one, and a choice that was emptied stays empty', async ({ open, trouble }) => {
  const page = await open('buyer', WORKBENCH)
  await enterLogistics(page, '比价登记')
  await trouble('com.quorin.zod.lytmsxt.bj.view', 1)
  await buttons(page, '修改').first().click()
  await expect(button(page, '重新加载')).toBeVisible()
  // Without the stored bill the form is empty, and a save button would let it go out as a new one.
  await expect(button(page, '保存')).toHaveCount(0)

  await trouble('com.quorin.zod.lytmsxt.bj.view', 'none')
  await tap(page, '重新加载')
  await unfold(page, '期望运输方式')
  // The wheel turns to the stored choice when its list has come.
  await expect(underBand(page)).toContainText('联运')
  // Picks the empty entry of the wheel, so that the stored 联运 is cleared.
  await pick(page, /^$/)
  const saved = nextCall(page, 'bj.add')
  await tap(page, '保存')
  await agree(page)
  // UPDATE and a code beginning with BJ show that the stored comparison was changed, not a second
  // one made.
  expect(await saved).toMatchObject({ OPT_TYPE: 'UPDATE', COMPARE_BILLCODE: expect.stringMatching(/^BJ/) })
  await isOn(page, '比价登记')
  await buttons(page, '修改').first().click()
  await expect(field(page, '期望运输方式')).toContainText('请选择')
})

test('a carrier is chosen for a comparison, and its order stands in the register', async ({ open }) => {
  const page = await open('buyer', WORKBENCH)
  await enterLogistics(page, '比价结果')
  const code = await heading(cards(page).first())
  // Found by code, so the same locator serves under the other tab once the comparison has moved
  // there.
  const comparison = cards(page, code)
  await buttons(page, '选择承运商').first().click()
  // The pattern asks for a digit after the estimated sum, so the click waits for a card that shows
  // its price.
  await cards(page, '北岭铁运', /预估总金额\(元\)\d/).click()
  await tap(page, '确认选择')
  await isOn(page, '比价结果')
  await leaves(page, code)

  await page.getByRole('tab', { name: '已选择承运商' }).click()
  await comparison.getByRole('button', { name: '生成订单' }).click()
  await agree(page)
  await expect(comparison).toContainText(/生成订单是.*北岭铁运/)
  // The order's number is taken out of the card's text, which is the only place that names it, and
  // then looked for in the register.
  const [order] = /DD\d+/.exec((await comparison.textContent())!)!
  await tap(page, '返回')
  await enterLogistics(page, '订单登记')
  await page.getByRole('tab', { name: '已提交' }).click()
  await expect(cards(page).first()).toContainText(order)
})

test('a rental is priced as its boxes are counted, and submitted', async ({ open, trouble }) => {
  const page = await open('buyer', WORKBENCH)
  await enterLogistics(page, '租箱管理列表')
  await tap(page, '新增')
  await choose(page, '供箱单位', '澄运物流有限公司')
  await type(page, { '用箱周期(天)': '15' })
  await choose(page, '用箱开始日期')
  await choose(page, '租箱港口', '澄州港')
  await tap(page, '新增')
  await choose(page, '箱型', '20GP')
  await type(page, { 租箱量: '3' })
  // Three boxes come to 742.5, that is 247.5 each for the 15 days.
  await expect(field(page, '用箱费').getByRole('textbox')).toHaveValue('742.5')

  // A price that doesn't come leaves the total, which must then be typed.
  await trouble('com.quorin.zod.lytmsxt.wx.boxRent.price', 1)
  // The fee of 742.5 was for three boxes. With four and no new price the form must not be saved
  // until somebody types the fee.
  await type(page, { 租箱量: '4' })
  await says(page, '操作失败，请联系管理员')
  await tap(page, '保存')
  await expect(field(page, '租箱量')).toHaveClass(/wrong/)
  await type(page, { 用箱费: '1500' })
  const saved = nextCall(page, 'boxRent.edit')
  await tap(page, '保存')
  await agree(page)
  // The typed 1500 is sent as it stands, together with the new count of 4.
  expect(await saved).toMatchObject({ OPT_TYPE: 'INSERT', BOX_USE_FEE: '1500', detailTable: [{ BOX_RENT_NUM: '4' }] })
  await isOn(page, '租箱管理')
  const code = await moveOn(page, '提交')
  await page.getByRole('tab', { name: '已提交' }).click()
  await expect(cards(page).first()).toContainText(code)
})

test('a fee route is ordered, once', async ({ open }) => {
  const route = { DD_TYPE_STARTAREASTR: '太原东站', DD_TYPE_DESTINATIONSTR: '澄州港', ORG_CODE: 'carrier2' }
  // The route travels as JSON within the link, so it is encoded: its quotes and braces would not
  // survive otherwise.
  const page = await open('buyer', '/pages/apps/buyer/line/logisticNew?data=' + encodeURIComponent(JSON.stringify(route)))
  await tap(page, '是')
  await tap(page, '选择物资明细')
  await cards(page).first().click()
  await tap(page, '确认选择')
  await type(page, { 数量: '.' })
  await tap(page, '下单')
  await expect(page.getByText('数量不能为空')).toBeVisible()
  await type(page, { 数量: '200.123' })
  // Two quick taps must make one order, which is why the cards with 200.123 are counted at the
  // end.
  await button(page, '下单').dblclick()

  await tap(page, '查看订单')
  // The sum agrees with 200.123 at 38.5 each: 7,704.7355, rounded to 7,704.74.
  await expect(cards(page).first()).toContainText(/物流\+港口.*200\.123.*7,704\.74元/)
  await expect(cards(page, '200.123')).toHaveCount(1)
})
