/** The multimodal portal, and the registers in which its bookings stand. */
import type { Page } from '@playwright/test'
import { PASSWORD, expect, test } from './app'
import { agree, box, boxes, button, buttons, callsOf, cards, choose, field, heading, isOn, nextCall, pick, says } from './taps'
import { section, sheet, sheetsGone, shown, tab, tap, type, unfold, valueOf } from './taps'

const PORTAL = '/pages/apps/multipleOperations/multipleIndex'

async function chips(page: Page, name: string, ...words: string[]) {
  await unfold(page, name)
  // Without words only 完成 is tapped, which confirms what the sheet has selected already. Some
  // callers use this to choose the present value once more.
  await tap(sheet(page), ...words, '完成')
}
/** The day on which the calendar opens, or the 20th of the month before or after it. */
async function day(page: Page, name: string, month?: 'last' | 'next') {
  await unfold(page, name)
  if (month) {
    // Of the arrows in the calendar's head, the one at index 1 turns a month back and the one at
    // index 2 a month on.
    const arrows = sheet(page).locator('.van-calendar__header-action')
    await arrows.nth(month === 'last' ? 1 : 2).click()
    await sheet(page).getByRole('gridcell', { name: '20' }).click()
  }
  await pick(page)
}
async function chooseGoods(page: Page, name: string) {
  await unfold(page, name)
  await isOn(page, '选择物资')
  await cards(page, '动力煤').first().click()
  await tap(page, '确认选择')
}
async function nameContacts(page: Page) {
  await type(page, { 发货人: '王磊', 收货人: '李娜' })
  // Both telephone fields have the same label. The first belongs to the sender, the last to the
  // receiver.
  await boxes(page, '联系电话').first().fill('13800001111')
  await boxes(page, '联系电话').last().fill('13800002222')
}

/** The back key leads from the portal's home to the form that was filed: it shows what was sent, and has no way to send it again. */
async function backToFiled(page: Page, title: string, sent: string) {
  await isOn(page, '精选物流')
  await page.goBack()
  await isOn(page, title)
  await expect(shown(page.getByRole('main'))).toContainText(sent)
  await expect(shown(page.getByRole('textbox'))).toHaveCount(0)
  // The pattern matches any button with a name, so a count of 1 leaves room for 返回 alone.
  await expect(buttons(page, /./)).toHaveCount(1)
  await tap(page, '返回')
}

/** From the portal's home to one of the registers. */
async function openRegister(page: Page, name: string) {
  await isOn(page, '精选物流')
  // The registers are opened from the workbench, which is reached through the general portal's
  // home.
  await tap(page, '返回')
  await tab(page, '工作台').tap()
  await tab(page, '多式联运').tap()
  await tap(page, name)
}

test('a visitor finds a route, logs in, orders it and finds the order in the register', async ({ open }) => {
  const page = await open()
  // Gathers the requests from the start of the test and is read at the end, where its length shows
  // that a double tap sent one order.
  const orders = callsOf(page, 'orderReceiptDataByPortal')
  await tap(page, '多式联运', '允许')
  await buttons(page, '更多').first().tap()
  await cards(page).first().click()
  await tap(page, '立即下单')
  // The login is asked for before the form opens, since logging in would discard what was typed.
  await says(page, '请登录')
  await page.getByPlaceholder('请输入用户名').fill('buyer')
  await page.getByPlaceholder('请输入密码').fill(PASSWORD)
  await tap(page, '登录')
  await says(page, '常用功能')

  await tap(page, '多式联运', '允许', '方案咨询')
  await choose(page, '起始地', '河北省')
  await choose(page, '目的地', '江苏省')
  await chooseGoods(page, '货物')
  await tap(sheet(page), '散货', '吨')
  await type(sheet(page), { 数量: '3.45' })
  await tap(sheet(page), '方案咨询')
  await sheetsGone(page)
  // Waiting begins before the tap. The words UNIT_PRICE in the request tell the sorted query from
  // others, and a card tapped before the list is redrawn could be the wrong one.
  const sorted = page.waitForResponse(answer => !!answer.request().postData()?.includes('UNIT_PRICE'))
  await tap(page, '价格优先')
  await (await sorted).finished()
  await expect(page.locator('.mask')).toHaveCount(0)
  // Another consultation has no part in these routes until it is sent.
  await tap(page, '重新咨询')
  // The 99 is cancelled, so the order form must still open with 3.45.
  await type(sheet(page), { 数量: '99' })
  await tap(sheet(page), '取消')
  await tap(cards(page, '水路运输'), '我要下单')
  await expect(field(page, '发运港口')).toContainText('澄州港')
  await expect(box(page, '数量')).toHaveValue('3.45')
  const estimated = valueOf(page, '预估总价(元)')
  // 3.45 tons at 42.2 make 145.59, and the 3 tons typed later make 126.6.
  await expect(estimated).toHaveText('145.59')
  await tap(page, '确认下单')
  await says(page, '业务条款不能为空！')

  await chips(page, '业务条款', '港到港')
  await nameContacts(page)
  await type(page, { 数量: '3' })
  await expect(estimated).toHaveText('126.6')
  // The price is that of the route between its own ports.
  await chips(page, '发运港口', '海泰港')
  await expect(estimated).not.toContainText('126.6')
  await chips(page, '发运港口', '澄州港')
  await expect(estimated).toHaveText('126.6')
  // A route for bulk goods has no price for boxes.
  await tap(page, '集装箱业务')
  await expect(estimated).not.toContainText('126.6')
  await tap(page, '散货业务')
  await expect(estimated).toHaveText('126.6')
  await day(page, '预计发货')
  // The ports are tapped in this order but filed as 海泰港/青屿港, so it is not the order of the taps
  // that counts.
  await chips(page, '中转港', '青屿港', '海泰港')
  await tap(page, '确认下单')
  // The double tap on the confirmation must not file the order twice.
  await sheet(page).getByRole('button', { name: '确定' }).dblclick()
  await says(page, '下单成功')
  await backToFiled(page, '立即下单', '海泰港/青屿港')

  await openRegister(page, '订单登记')
  await tab(page, '已提交').tap()
  await expect(cards(page).first()).toContainText(orders[0]!.EX_DELIVERY_DATE_STR)
  await tap(cards(page).first(), '货物信息')
  await expect(cards(page).first()).toContainText(/动力煤.*数量3\.00/)
  // The route's price goes along as the number 42.2 while the typed weight stays a string, and the
  // total is their product, 126.6.
  expect(orders).toHaveLength(1)
  expect(orders[0]).toMatchObject({
    BILLTYPE_CODE: 'BT1911',
    BUSINESS_TYPE: '散货业务',
    DISPATCH_PORT_CODE: 'P01',
    RECEIPT_PORT: '临江港',
    CUSTOMER_CODE: 'buyer',
    GOODS_WEIGHT: '3',
    PRICE: 42.2,
    ESTIMATED_AMOUNT: 126.6,
    NEED_PORT_SERVICE: '0',
    PORT_LIST_NAME: '海泰港/青屿港',
    PORT_LIST: [{ PORT_CODE: 'P03' }, { PORT_CODE: 'P04' }],
  })
})

test('an order from a route names its ports, though their list got lost at first', async ({ open }) => {
  const PORTS = 'CP-BB14-1DC2-054042C9'
  const STATIONS = 'CP-3E0A-4799-25CD4E6A'
  // Counts how often each of the two lists is asked for, so the end can show which one was fetched
  // again.
  const asked: Record<string, number> = { [PORTS]: 0, [STATIONS]: 0 }
  const page = await open('buyer', PORTAL, phone =>
    phone.route('**/select/list.htm', route => {
      const list = [PORTS, STATIONS].find(id => route.request().postData()!.includes(id))
      // The counter is 0 at the first request for a list, so that one is cut off and counted;
      // later ones pass. Requests for other lists pass at once.
      return list && !asked[list]!++ ? route.abort() : route.continue()
    }),
  )
  const orders = callsOf(page, 'orderReceiptDataByPortal')
  await tab(section(page, '精品路线'), '散货').tap()
  await section(page, '精品路线').getByText('临江港').first().click()
  await tap(page, '立即下单')
  await chips(page, '业务条款', '港到港')
  await nameContacts(page)
  await chooseGoods(page, '货物名称')
  await type(page, { 数量: '3' })
  await tap(page, '吨')
  await day(page, '预计发货')
  await tap(page, '确认下单')
  await tap(sheet(page), '确定')
  await says(page, '下单成功')
  // The ports' list failed at first, yet the order must carry their names, so it has to be fetched
  // again before filing.
  expect(orders).toMatchObject([{ DISPATCH_PORT: '澄州港', RECEIPT_PORT: '临江港' }])
  // The order doesn't wait for stations, since it has none.
  expect(asked).toEqual({ [PORTS]: 2, [STATIONS]: 1 })
})

test('the portal leads to the other portals, and a shipper without a route leaves a request', async ({ open }) => {
  // This page is left and returned to several times below, so its home is waited for after each
  // way back.
  const page = await open('buyer', PORTAL)
  const requests = callsOf(page, 'saveSchemeConsultation')
  const links = page.getByRole('navigation', { name: '门户' }).filter({ visible: true })
  const targets = {
    大宗商品交易: '/pages/index/index',
    港口作业: '/pages/apps/portOperations/portIndex',
    供应链金融: '/pages/apps/supply/financing/finance/index',
  }
  for (const [name, path] of Object.entries(targets)) {
    await tap(links, name)
    // The app keeps its page path in the hash, so that part of the address is compared.
    await expect(page).toHaveURL(url => url.hash === '#' + path)
    await page.goBack()
    await isOn(page, '精选物流')
  }

  await tap(page, '方案咨询')
  await choose(page, '起始地', '辽宁省')
  await choose(page, '目的地', '北京市')
  await tap(sheet(page), '集装箱', '方案咨询')
  // The spaces around the text are cut off before it is sent, and the untouched mail field goes as
  // an empty string.
  await type(sheet(page), { 需求描述: ' 每月两列 ', 企业名称: '澄江煤业', 联系人: '王磊', 联系电话: '13800001111' })
  await tap(page, '提交', '确定')
  // The sheet of the consultation is back with its places kept once the request is sent.
  await expect(field(page, '起始地')).toContainText('辽宁省')
  expect(requests).toEqual([
    { CONTENT: '每月两列', COMPANY_NAME: '澄江煤业', CONTACT_PERSON: '王磊', CONTACT_NUMBER: '13800001111', EMAIL: '' },
  ])

  await tap(sheet(page), '取消')
  // A handle holds on to this very element. A locator would search again after the page has closed
  // and find nothing to send the event to.
  const banners = await page.locator('.banner-strip:visible').elementHandle()
  await links.getByRole('button', { name: '综合门户' }).click()
  await says(page, '常用功能')
  // Banners that turn while their page closes scroll a last time.
  await banners!.dispatchEvent('scroll')
})

test('a comparison is requested, a carrier chosen and an order made from it', async ({ open }) => {
  const page = await open('buyer', PORTAL)
  const requests = callsOf(page, 'saveSchemeCompare')
  await tab(page, '方案比价').tap()
  await tap(page, '比价登记')
  // A wrong number is told when the field is left, but stays in the box. Emptied, it is no
  // obstacle, and COMPANY_PHONE is then left out of the request.
  await type(page, { 比价名称: ' 冬储煤比价 ', 联系方式: '12345', 数量: '100' })
  await says(page, '请输入正确的手机号码')
  await expect(box(page, '联系方式')).toHaveValue('12345')
  await type(page, { 联系方式: '' })
  await day(page, '开始时间')
  await day(page, '结束时间', 'next')
  await tap(page, '散货业务', '吨')
  await chips(page, '作业类型', '散货运输')
  // The way out goes from an address and the way in to a station, so the request carries region
  // codes for one end and a station code for the other.
  await tap(field(page, '发运类型'), '地址')
  await choose(page, '发运地址', '山西省')
  await type(page, { 详细地址: '货运站东侧' })
  await tap(field(page, '收货类型'), '站点')
  await chips(page, '收货站点', '日照南站')
  await nameContacts(page)
  await chooseGoods(page, '货物名称')
  await day(page, '预计发货')
  await tap(page, '提交比价')
  await says(page, '运输方式不能为空！')
  await chips(page, '运输方式', '铁路运输')
  await tap(page, '提交比价', '确定')
  await backToFiled(page, '方案比价', '冬储煤比价')

  // The two times depend on the day of the run, so they are taken out and used only in relation to
  // each other.
  const [{ START_TIME, END_TIME, ...request }] = requests as [Record<string, any>]
  expect(request).not.toHaveProperty('COMPANY_PHONE')
  // EFFECTIVE_DAYS holds minutes: the difference in milliseconds is divided by 60,000, so one day
  // would give 1440.
  expect(request).toMatchObject({
    COMPARE_NAME: '冬储煤比价',
    EFFECTIVE_DAYS: (Date.parse(END_TIME) - Date.parse(START_TIME)) / 60_000,
    EX_TRANSPORT_METHOD: '60',
    DELIVERY: ['140000', '140100', '140101'],
    DELIVERY_CITY: '太原市',
    DELIVERY_STREET: '',
    RECEIPT_STATION_CODE: 'S08',
    PORT_LIST: [],
  })

  await tab(page, '方案比价').tap()
  await tap(page, '比价结果')
  await tap(page, '筛选')
  // Searching from the 20th of last month surely includes a comparison that starts no earlier than
  // this month.
  await day(page, '开始日期起', 'last')
  const searched = nextCall(page, 'querySchemeCompare')
  await tap(sheet(page), '查询')
  expect((await searched)._START_TIME_DATE_START_ < START_TIME).toBe(true)
  await cards(page, '冬储煤比价', '未开始').getByRole('heading').click()
  await expect(page.getByRole('main').filter({ visible: true })).toContainText(/运输方式铁路运输.*山西省太原市小店区.*港口服务否/)
  await tap(page, '返回')

  // This one begins tomorrow; another is under way.
  const [code] = /BJ\d+/.exec(await heading(cards(page, '比价中').first()))!
  const asked = cards(page, code)
  await tap(asked, '选择承运商')
  await tap(page, '请选择排序')
  await tap(sheet(page), '金额优先', '完成')
  await expect(cards(page).first()).toContainText('海泰航运')
  // Confirming without a chosen carrier is refused and leaves the list open.
  await tap(page, '确认选择')
  await says(page, '请选择数据')
  await cards(page).first().click()
  await tap(page, '确认选择')
  await isOn(page, '比价结果')
  await expect(asked).toContainText('海泰航运')
  await expect(asked.getByRole('button', { name: '中止作废' })).toHaveCount(0)
  await tap(page, '返回')

  await openRegister(page, '比价结果')
  await tab(page, '已选择承运商').tap()
  await expect(asked).toContainText('海泰航运')
  await tap(asked, '生成订单')
  await tap(sheet(page), '确定')
  await expect(asked).toContainText(/订单编号DD\d+/)
})

test('a rental is priced row by row and stands in its register', async ({ open, trouble }) => {
  const page = await open('buyer', PORTAL)
  const rentals = callsOf(page, 'boxRent.save')
  await tab(page, '一键箱管').tap()
  await tap(page, '租箱登记')
  await type(page, { '用箱周期(天)': '10', 用箱单号: 'YX7788' })
  for (const name of ['用箱开始时间', '用箱结束时间', '提箱时间', '预计装货日期']) await day(page, name)
  await chips(page, '租箱港口', '澄州港')
  await chips(page, '还箱港口', '临江港')
  // The new row is there only to be refused for its lack of a fee, and is deleted again so that
  // the names below mean a single row.
  await tap(page, '新增', '提交租箱')
  await says(page, '用箱费不能为空！')
  await tap(page, '删除')

  await chips(page, '箱属', '自有箱')
  await chips(page, '箱类', '20英尺干货箱')
  await chips(page, '箱型', '20GP')
  // The parameter has the field's label as its name, so { 箱量 } gives type both label and value.
  // The price is asked for when the box loses the focus.
  async function count(箱量: string, shows: string) {
    await type(page, { 箱量 })
    await box(page, '箱量').blur()
    await expect(shown(page.getByRole('main'))).toContainText(shows)
  }
  // One box costs 185, so the three typed further down come to 555.
  await count('1', '用箱费185')
  await trouble('com.quorin.zod.lytmsxt.box.getBoxPrice', 1)
  await count('10', '未获取到价格')
  await says(page, '操作失败，请联系管理员')
  await tap(page, '提交租箱')
  // A row whose price failed can't be submitted: the count has to be entered again, which asks for
  // the price once more.
  await says(page, '未获取到价格，请重新填写箱量')
  await trouble('com.quorin.zod.lytmsxt.box.getBoxPrice', 'none')
  await count('3', '用箱费555')
  // The present choices, confirmed again, stay and keep their price, whatever another row has chosen last.
  await tap(page, '新增')
  await chips(page, '箱型', '40HC')
  // Any price asked for now would fail. The 555 that still stands afterwards proves that
  // confirming the same choices asks for none.
  await trouble('com.quorin.zod.lytmsxt.box.getBoxPrice', 1)
  await chips(page, '租箱港口')
  await field(page, '箱型').first().getByRole('button').tap()
  await tap(sheet(page), '完成')
  await sheetsGone(page)
  await expect(field(page, '箱型').first()).toContainText('20GP')
  await expect(shown(page.getByRole('main'))).toContainText('用箱费555')
  await trouble('com.quorin.zod.lytmsxt.box.getBoxPrice', 'none')
  await buttons(page, '删除').last().tap()
  // Another port has other prices.
  await chips(page, '租箱港口', '临江港')
  // At 临江港 three boxes cost 570, or 190 each, so four will make 760.
  await expect(shown(page.getByRole('main'))).toContainText('用箱费570')
  // A box without a tariff has no fee, and is rented all the same.
  await tap(page, '新增')
  await chips(page, '箱属')
  await chips(page, '箱类')
  await chips(page, '箱型', '20OT')
  await type(page, { 箱量: '1' })
  // The tap that leaves the count also submits: it waits for the price, and the question for the new total.
  await trouble('com.quorin.zod.lytmsxt.box.getBoxPrice', 'slow')
  // The box is filled but not left, so the price for four is not asked for until the next tap.
  await boxes(page, '箱量').first().fill('4')
  await button(page, '提交租箱').tap()
  await expect(page.getByRole('alertdialog')).toBeVisible()
  await expect(shown(page.getByRole('main'))).toContainText('用箱费760')
  await agree(page)
  await backToFiled(page, '一键箱管', 'YX7788')

  await openRegister(page, '租箱管理列表')
  await tab(page, '已提交').tap()
  await expect(cards(page).first()).toContainText('YX7788')
  const priced = { BOX_SOURCE: '3', BOX_CATEGORY: 'GS', BOX_RENT_NUM: '4', PRICE: 760 }
  // The total is the priced row alone. The row without a tariff goes with null, which keeps it
  // apart from a fee of zero.
  expect(rentals).toMatchObject([{ BOX_USE_FEE: 760, rows: [priced, { BOX_TYPE: '20OT', PRICE: null, ESTIMATED_FEE: null }] }])
})

test('a wagon request that the server refuses keeps every field and row', async ({ open }) => {
  // Triples the time limit, since this form has far more fields than the others.
  test.slow()
  const page = await open('buyer', PORTAL)
  const requests = callsOf(page, 'train.save')
  await tab(page, '铁路请车').tap()
  await tap(page, '铁路请车')
  await isOn(page, '铁路请车')

  await day(page, '计划装船日期')
  // The start lies on the 20th of next month while the end stays on the day the calendar opens
  // with, so the server has a reason to refuse.
  await day(page, '起始日期', 'next')
  await day(page, '终止日期')
  await choose(page, '发站', '太原东站')
  await choose(page, '到站', '榆林站')
  await choose(page, '是否已在站', '已在站')
  // The labels are split at any white space, the line break included. The pattern /./ then accepts
  // whatever entry has a text.
  const anyWillDo = `请车类型 港口 发货单位 装车地点 是否危险品 货物特征 是否超长限制 是否超重 收货单位 卸车地点 车种汉字 是否货物混装运输
    是否小规模纳税人 是否电子运单 是否电子发票 是否网银支付 付费方式 是否怕湿 是否散堆装 煤炭颗粒度是否≤35mm 是否装车日期确定 发票类型`
  for (const name of anyWillDo.split(/\s+/)) await choose(page, name, /./)
  await type(page, { 需求车数: '5', 车吨方式: '按车', 需求吨数: '300', 发货经办人姓名: '王磊' })
  await type(page, { 发货经办人身份证: '14010519800101123X', 发货经办人手机: '13800001111' })
  await tap(page, '保存')
  await says(page, '请新增货物明细')

  await tap(page, '新增')
  await chooseGoods(page, '货物名称')
  // The form's head has fields named 发站 and 到站 too, so the search is kept within the first row.
  const row = page.locator('.section-row').filter({ hasText: '明细 1' })
  for (const name of ['发站', '到站', '是否拆箱', '装卸类型']) await choose(row, name, /./)
  await tap(page, '复制')
  // Only the copy gets a weight. The rows sent must then differ, with '' in the first and 2.50 in
  // the second, which shows that they don't share their values.
  await boxes(page, '装载量').last().fill('2.5')
  await tap(page, '保存', '确定')
  await says(page, '终止日期不能早于起始日期')

  await day(page, '终止日期', 'next')
  await tap(page, '保存', '确定')
  await backToFiled(page, '铁路请车', '太原铁路局')
  const [refused, taken] = requests
  // Both dates are now the 20th of next month, so END_TIME equals START_TIME. Apart from that the
  // second request must match the refused one in every field.
  expect(taken).toEqual({ ...refused, END_TIME: refused!.START_TIME })
  // Figures go out with two decimals, 300 as 300.00, and the rows are sent under two names, rows
  // and details.
  expect(taken).toMatchObject({
    SENDER_BUREAU_NAME: '太原铁路局',
    LOAD_ADDRESS_CODE: 'S01-1',
    UNLOAD_ADDRESS_CODE: 'S03-1',
    REQUIRE_TON: '300.00',
    HWDJ_WEIGHT: null,
    INVOICE_TYPE: '0',
    TOTAL_CONTAINERS: null,
    details: taken!.rows,
    rows: [
      { PARTSNAME_NAME: '动力煤', LOAD_WEIGHT: '' },
      { PARTSNAME_NAME: '动力煤', LOAD_WEIGHT: '2.50' },
    ],
  })
})
