/** A customer looks at the ports' prices, orders work there, and files the five forecasts. */
import type { Page, Route } from '@playwright/test'
import { expect, session, test } from './app'
import { agree, button, callsOf, cards, choose, field, giveFile, heading, isOn, line, search, tab, tap, told, type, valueOf } from './taps'

const HOME = '/pages/apps/portOperations/portIndex'
const ORDER = '/pages/apps/portOperations/submitPort'
/**
 * The tests pass these operation names to `trouble`. Below, 'silent' ends in the app's timeout
 * message, 1 in its general failure message, and 'none' lets the calls succeed again.
 */
const PRICES = 'com.quorin.basic.client.work.type'
const EXPIRY = 'com.quorin.zod.wmsxtclient.app.port.tforecast.queryValidityDate'
const at = (name: string) => `/pages/apps/portOperations/businessManagement/${name}`

/**
 * Makes the choices one after another in the order they are written, so a field whose options
 * depend on another must be listed after it.
 */
async function chooseAll(page: Page, choices: Record<string, string>) {
  for (const [label, name] of Object.entries(choices)) await choose(page, label, name)
}

/**
 * For saves after which the user just waits: it ends when the list's title is showing.
 * saveAndLeave covers the impatient user.
 */
async function save(page: Page, list: string) {
  await tap(page, '保存')
  await isOn(page, list)
}
/** Saves a new forecast and presses the back key in the pause that follows. The list beneath must come to show it. */
async function saveAndLeave(page: Page, list: string, formerFirst: string, press = () => tap(page, '保存')) {
  // Deliberately not awaited here: the watcher must already be running when `press` triggers the
  // save, and awaiting it first would hang, since no toast could appear. It runs inside the page
  // and looks once per animation frame, so that the back step falls within the short pause after
  // the toast.
  const left = page.evaluate(async () => {
    while (document.querySelector('.toast')?.textContent !== '操作成功') await new Promise(requestAnimationFrame)
    history.back()
  })
  // `press` can be replaced so that a caller can also answer a question that comes up between the
  // tap and the actual save.
  await press()
  await left
  await isOn(page, list)
  // The new forecast goes to the top, so the card that was first must now be second. A list that
  // was not reloaded would still have it at index 0.
  await expect(cards(page).nth(1)).toContainText(formerFirst)
}
/**
 * Places count from 0 among the visible rows, so `tick(page, 3)` takes the fourth. The wait for
 * the first row comes before anything is clicked, and the confirming tap is part of the helper.
 */
async function tick(page: Page, ...places: number[]) {
  await expect(page.locator('.ticking:visible').first()).toBeVisible()
  for (const place of places) await page.locator('.ticking:visible').nth(place).getByRole('checkbox').click()
  await tap(page, '确认选择')
}

test('from the port’s home to an order that stands in the list and in the workbench', async ({ open, trouble }) => {
  const page = await open('buyer', HOME, context =>
    context.route('**/select/list.htm', async route => {
      // The real answer is fetched and only the name of P03 is blanked, so the rest of the page
      // works with ordinary data.
      const json = await (await route.fetch()).json()
      for (const row of json.data.page.result) if (row.code === 'P03') row.name = null
      await route.fulfill({ json })
    }),
  )
  // Set up before anything is ordered, because the array fills as calls go out and is read only at
  // the end.
  const orders = callsOf(page, 'shipportData.save')
  const sheet = page.locator('.sheet-bottom')
  await tap(field(page, '澄州港'), '费用标准 >>')
  await expect(sheet).toContainText('1,280.00')
  // When a tab's prices fail to load, the previous tab's prices must not stay on show.
  await trouble(PRICES, 'silent')
  await tab(page, '散货').click()
  // The retry button shows that the load has really failed. Only after that does the missing price
  // sign prove anything, as a negative check could otherwise pass while the sheet is still between
  // two states.
  await expect(button(sheet, '重新加载')).toBeVisible()
  await expect(sheet).not.toContainText('￥')
  await told(page, '请求超时，请稍候重试')
  await trouble(PRICES, 'none')
  await tap(page, '知道了')
  // The third port has come without a name.
  await tap(page.locator('.port').nth(2), '费用标准 >>')
  // With the name null, the heading has to fall back to this plain title.
  await expect(sheet.getByRole('heading', { level: 2 })).toHaveText('收费标准')
  await tap(page, '知道了')

  await tap(field(page, '临江港'), '在线下单')
  await field(page, '货物名称').getByRole('button').click()
  // The fourth row is the goods that the saved order must name as 焦煤 with the code WZ10004.
  await tick(page, 3)
  // Likewise, a work type chosen for bulk cargo is cleared on switching to containers.
  await trouble(PRICES, 1)
  await choose(page, '装货方式', '集装箱')
  await told(page, '操作失败，请联系管理员')
  await tap(page, '立即下单')
  // This message is the proof that the choice was cleared: had a bulk work type survived, the
  // order would have got past this check.
  await told(page, '请选择作业方式')
  await trouble(PRICES, 'none')
  await tap(page, '重新加载')
  await page.getByRole('button', { name: '洗箱' }).click()
  // Containers are already chosen, so choosing them again must change nothing. 洗箱, picked just
  // before, has to stay and appears in the order below as ADDITIONAL_SERVICE_NAME.
  await choose(page, '装货方式', '集装箱')
  // Zero is the edge of the rule, as the quantity must be greater than 0. The fraction 2.5 entered
  // next is accepted and must be sent as a number, not as text.
  await page.getByRole('spinbutton').fill('0')
  await tap(page, '立即下单')
  await told(page, '货物数量必须大于0')
  await page.getByRole('spinbutton').fill('2.5')
  await tap(page, '路线查询')
  await tick(page, 0, 1, 2)
  await expect(button(page, '查看更多')).toBeVisible()
  await tap(page, '立即下单')
  await tap(page, '确定')
  await isOn(page, '临澄能源港口作业')
  // toEqual compares the whole payload, so an additional key with a value would fail here,
  // including one for the three routes ticked above. It also proves that the refused attempts sent
  // nothing, because the array holds exactly one order.
  expect(orders).toEqual([
    {
      ...{
        WORK_TYPE: '312',
        ADDITIONAL_SERVICE_NAME: '洗箱',
        OPERATE_SHIPPORT: 'P02',
        DATAS_BALCORPNAME: '澄江煤业国际贸易有限公司临江经济技术开发区分公司',
      },
      ...{ DATAS_BALCORP: 'buyer', PARTSNAME_NAME: '焦煤', GOODSCODE_CODE: 'WZ10004', DD_TYPE_LOADING: 3, DD_TYPE_LOADING_NAME: '集装箱' },
      ...{ PARTSNAME_WEIGHTUNIT: '吨', GOODS_WEIGHT: 2.5 },
    },
  ])

  // A page opened anew has to get the order from the server, not from what the ordering page still
  // remembers.
  const list = await open('buyer', at('portOrderList'))
  await tap(cards(list).first(), '货物信息')
  // The quantity 2.5 is shown here with six decimals, as 2.500000.
  await expect(cards(list).first()).toContainText(/品名：焦煤.*2\.500000.*315\.00/)
  // The heading reads as a label, a full-width colon and the code, so the piece after the colon is
  // the code. It is then used to find the same order in the workbench.
  const code = (await cards(list).first().getByRole('heading').first().textContent())!.split('：')[1]!
  const bench = await open('buyer', '/pages/apps/integratedWorkbench/allOrderList')
  await tap(cards(bench, code), '查看总订单详情')
  await expect(bench.locator('.section', { hasText: '港口订单信息' })).toContainText('临江港')
})

test('an order waits until the server has said who places it', async ({ open }) => {
  let answer = () => {}
  // The executor runs at once, so `answer` already is the real resolver when the route below
  // starts to wait on `held`. The empty function above only gives the variable a value until then.
  const held = new Promise<void>(resolve => (answer = resolve))
  const page = await open('buyer', `${ORDER}?code=P01&name=澄州港`, context =>
    context.route('**/home/isLogin.htm', route => held.then(() => route.continue())),
  )
  const orders = callsOf(page, 'shipportData.save')
  await field(page, '货物名称').getByRole('button').click()
  await tick(page, 1)
  await tap(page, '立即下单')
  await tap(page, '确定')
  // The login check is let through only after the order has been confirmed. The confirmation
  // therefore has to wait for the answer, and may be neither refused nor lost.
  answer()
  await isOn(page, '临澄能源港口作业')
  // An array given to toMatchObject must also match in length, so this proves a single order as
  // well as its customer and the port taken from the link's `code`.
  expect(orders).toMatchObject([{ DATAS_BALCORP: 'buyer', OPERATE_SHIPPORT: 'P01' }])
})

test('a link’s session takes the user’s place only when the server knows it and the user agrees', async ({ open, site }) => {
  // The stored user of a second account supplies a user id and token that the server really knows.
  const { userId, tokenId } = JSON.parse((await session(site, 'rival'))['lyyd.bidding_user']!)
  // The session sits in an address that is itself the value of `q`. It is encoded as a whole,
  // since its own & signs would otherwise split the outer query.
  const link = (token: string) =>
    `${ORDER}?q=${encodeURIComponent(`https://port.example/?code=P01&name=澄州港&userId=${userId}&tokenId=${token}`)}`
  // Joins the session's cookie text and the stored member code, so that one pattern checks both. A
  // half-done switch, with the session of one user and the member code of the other, fails.
  const kept = (page: Page) =>
    page.evaluate(() => localStorage['lyyd.sessionID'] + JSON.parse(localStorage['lyyd.bidding_user']).memberCode)

  const stays = await open('buyer', link(tokenId))
  await tap(stays, '不切换')
  await expect(stays.getByText('澄江煤业国际贸易有限公司临江经济技术开发区分公司').filter({ visible: true })).toBeVisible()
  expect(await kept(stays)).toMatch(/=buyer@.*buyer$/)
  // No entry of the browser's history keeps the token.
  const entries = await stays.evaluate(() => (window as any).navigation.entries().map((entry: any) => entry.url))
  // The history state is searched too, because it can carry the token without any address showing
  // it.
  expect(String(entries) + JSON.stringify(await stays.evaluate(() => history.state))).not.toContain(tokenId)

  const switches = await open('buyer', link(tokenId))
  await tap(switches, '切换账号')
  await expect(switches.locator('.line', { hasText: '客户名称' })).toContainText('海泰能源有限公司')
  expect(await kept(switches)).toMatch(/=rival@.*rival$/)

  // With nobody logged in there is no account to give up, so a valid link signs the visitor in
  // without asking.
  const visitor = await open(undefined, link(tokenId))
  await expect(visitor.locator('.line', { hasText: '客户名称' })).toContainText('海泰能源有限公司')
  await expect(visitor.getByRole('button', { name: '卸船入库' })).toBeVisible()

  // A made-up token leaves the user in their own account, also after the pause that leads a visitor to the login.
  const forged = await open('buyer', link('a-b-c'), context => context.clock.install())
  await expect(line(forged, '客户名称')).toContainText('澄江煤业国际贸易有限公司临江经济技术开发区分公司')
  // The page's clock was installed on opening, so three seconds of timers run here without a real
  // wait. A delayed jump to the login would show in the next check.
  await forged.clock.runFor(3000)
  await isOn(forged, '在线下单')
  expect(await kept(forged)).toMatch(/=buyer@.*buyer$/)
  // The same made-up token, but without an account to fall back on, asks the visitor to log in.
  await told(await open(undefined, link('a-b-c')), '请登录')
})

test('a link in a second tab never changes whose requests the first tab sends', async ({ open, site }) => {
  const { userId, tokenId } = JSON.parse((await session(site, 'rival'))['lyyd.bidding_user']!)
  const first = await open('buyer', '/pages/apps/buyer/order/buyerOrderList')
  await expect(cards(first).first()).toBeVisible()
  // Tells which user the first tab's next request is sent for. The wait is registered together
  // with the search that causes the request, so a quick answer can't be missed.
  async function nextSender() {
    const [answer] = await Promise.all([first.waitForResponse('**/order/list.htm'), search(first, '1')])
    // allHeaders is needed because Playwright's plain headers leave out cookies. The pattern takes
    // the word between = and @, so a session of the form `=buyer@…` yields buyer.
    return /=(\w+)@/.exec((await answer.request().allHeaders()).cookie!)![1]
  }

  // Both tabs belong to one context and so share cookies and localStorage. That sharing is how a
  // switch in one could reach the other.
  const second = await first.context().newPage()
  await second.goto(`/#${ORDER}?q=${encodeURIComponent(`https://port.example/?code=P01&userId=${userId}&tokenId=${tokenId}`)}`)
  await expect(button(second, '切换账号')).toBeVisible()
  // While the question is still open, the link's token must not have got into the shared cookies.
  expect(JSON.stringify(await first.context().cookies())).not.toContain(tokenId)
  expect(await nextSender()).toBe('buyer')

  await tap(second, '切换账号')
  await expect(line(second, '客户名称')).toContainText('海泰能源有限公司')
  // The second tab now sends a request of its own under the new account, so the last check covers
  // the moment after both sessions have been in use.
  await tap(second, '请选择货物')
  await expect(cards(second).first()).toBeVisible()
  expect(await nextSender()).toBe('buyer')
})

test('a dispersal is made from stock, reopened, changed and read back', async ({ open, trouble }) => {
  const page = await open('buyer', at('portClearanceList'))
  const saves = callsOf(page, 'oforecast.edit')
  const fileCalls = callsOf(page, 'fileBus')
  // Read before anything is added, as saveAndLeave needs it to recognise the list's new order.
  const formerFirst = await heading(cards(page).first())
  await trouble(EXPIRY, 'silent')
  await tap(page, '新增')
  await tap(page, '附件')
  // Attachments belong to a saved forecast, so the sheet is refused while the form is still new.
  await told(page, '请保存后重试')
  await tap(page, '选库存')
  await tick(page, 0, 1)
  // The port follows from the chosen stock and must not be changed against it.
  await expect(button(field(page, '港口'), '澄州港')).toBeDisabled()
  await chooseAll(page, {
    结算方式: '票结',
    合同号: '00002',
    运输方式: '公路运输',
    合同作业方式: '汽运出库',
    作业方式: '铲车装车',
    品名: '动力煤',
    出库类型: '销售出库',
  })
  await type(page, { 客户电话: '13800000001' })
  await tap(page, '苫盖')
  // The second click must not undo the first: the saved bill has to carry 否 in PR_CONTAINER_FLAG.
  await button(field(page, '是否集装箱'), '否').dblclick()

  // A failed check leads back to its tab, row and field.
  await tab(page, '明细1').click()
  // The weight is emptied on the first line, then the test moves to the second line and to another
  // tab. The failed check thus has to find its way back over both.
  await type(page, { 重量: '' })
  await tab(page, '明细2').click()
  await tab(page, '车船号').click()
  await tap(page, '保存')
  await told(page, '明细重量为空，请检查')
  await expect(tab(page, '明细1')).toHaveAttribute('aria-selected', 'true')
  await expect(page.locator('.field.wrong')).toBeInViewport()
  await type(page, { 重量: '120.5' })

  // Nobody sees until when the bill holds, so it isn't sent before the server has said it.
  await tap(page, '保存')
  await told(page, '请求超时，请稍候重试')
  await trouble(EXPIRY, 'none')
  await saveAndLeave(page, '疏港作业预报', formerFirst, async () => {
    // The double click must not send the bill twice, which the count after this block verifies.
    await button(page, '保存').dblclick()
    // All the pieces of the first line would go out with a small part of its weight.
    await agree(page, '第【1】行物资只修改了重量，数量仍为')
  })
  // One call in all: neither the failed weight check, nor the attempt without a validity date, nor
  // the second click has sent anything.
  expect(saves).toHaveLength(1)
  expect(saves[0]).toMatchObject({
    _OPT_TYPE_: '1',
    DD_TYPE_SETTLEMENT: '票结',
    DD_TYPE_SETTLEMENTSTR: '票结',
    COMPANY_CODE: 'buyer',
    PR_CONTAINER_FLAG: '否',
    VALIDITY_DATE: expect.stringMatching(/^\d{4}-\d\d-\d\d 00:00:00$/),
    delList: [],
  })

  await tap(cards(page).first(), '修改')
  await tap(page, '删除')
  await tap(page, '确定')
  await tap(page, '选库存')
  await tick(page, 1)
  await type(page, { 数量: '2', 重量: '33' })
  await save(page, '疏港作业预报')
  // The first call made the forecast and the second changed it; both are needed to compare what
  // must stay the same.
  const [first, second] = saves
  // An edit is marked '2' where the new bill had '1', and it keeps both dates of the first save.
  expect(second).toMatchObject({ _OPT_TYPE_: '2', OFORECAST_DATE: first.OFORECAST_DATE, VALIDITY_DATE: first.VALIDITY_DATE })
  // The untouched line has no mark, the line newly taken from stock has '1', and the deleted one
  // is still sent, last, with '3'. Leaving it out would not tell the server to delete it.
  expect(second.detailList.map((row: any) => row._OPT_TYPE_)).toEqual([undefined, '1', '3'])

  await tap(cards(page).first(), '修改')
  // The form opens on the second line, so 33 is read without changing tabs, and 120.5 follows from
  // the first line.
  await expect(field(page, '重量').getByRole('textbox')).toHaveValue('33')
  await expect(tab(page, '明细3')).toHaveCount(0)
  await tab(page, '明细1').click()
  await expect(field(page, '重量').getByRole('textbox')).toHaveValue('120.5')

  await tap(page, '附件')
  // A locator is looked up anew at each use, so `attached` follows the sheet as files come and go
  // or as it is closed and reopened.
  const attached = page.locator('.sheet-bottom .field')
  for (const name of ['委托书.pdf', '磅单.pdf']) {
    await tap(page, '上传')
    await giveFile(page, name, () => tap(page, '文件'))
    await expect(attached.last()).toContainText(name)
  }
  await tap(page, '关闭')
  await expect(attached).toHaveCount(0)
  await tap(page, '附件')
  // The second tap comes just as the answer is shown, and must not take the next file.
  await expect(attached).toHaveCount(2)
  // Both taps are made inside the page, because a round trip from the test would come too late for
  // the moment meant here.
  await page.evaluate(async () => {
    // The button is looked up at each tap. The second tap therefore hits whichever file is first
    // by then, which is just the mistake to be caught.
    const tapFirst = () => document.querySelector<HTMLElement>('.sheet-bottom .field button')!.click()
    tapFirst()
    while (document.querySelector('.toast')?.textContent !== '已删除') await new Promise(requestAnimationFrame)
    tapFirst()
  })
  await expect(attached).toHaveText([/磅单\.pdf/])
  expect(fileCalls.filter(call => call.bus_type === 'del')).toHaveLength(1)
})

test('a new attachment is deleted as the server lists it; a late or lost list brings nothing back and says nothing', async ({ open }) => {
  const page = await open('buyer', at('portClearanceList'))
  await tap(cards(page).first(), '修改')
  await tap(page, '附件')
  const attached = page.locator('.sheet-bottom .field')
  await expect(attached).toHaveText([/委托书/])

  // The list still has the file that is being deleted as it arrives.
  let release!: () => void
  const held = new Promise<void>(resolve => (release = resolve))
  // Different operations go through the same address, so the request's body has to tell the list
  // query from uploads and deletions.
  const isList = (route: Route) => !!route.request().postData()?.includes('queryList')
  await page.route('**/run.htm', async route => {
    if (!isList(route)) return route.fallback()
    // The answer is fetched before the wait, while the file still exists, and handed over after
    // its deletion was tapped. Fetching after the wait could give a fresh list and miss the case.
    const response = await route.fetch()
    await held
    await route.fulfill({ response })
  })
  const upload = async (name: string) => {
    await tap(page, '上传')
    await giveFile(page, name, () => tap(page, '文件'))
    await expect(attached.last()).toContainText(name)
  }
  await upload('磅单.pdf')
  await tap(attached.first(), '删除')
  release()
  await expect(attached).toHaveText([/磅单/])
  // The file uploaded a moment ago must be deletable without reopening the sheet, although the
  // list that names it came late.
  await tap(attached, '删除')
  await expect(attached).toHaveCount(0)
  // Waits for handlers still running, so that none of them answers a request of the next part.
  await page.unrouteAll({ behavior: 'wait' })

  await page.route('**/run.htm', route => (isList(route) ? route.abort() : route.fallback()))
  await upload('提单.pdf')
  await told(page, '上传成功')
  // A message that must not appear gives nothing to wait for, so the test allows it a fixed two
  // seconds.
  await page.waitForTimeout(2000)
  expect(await page.getByText('请求超时').count()).toBe(0)
  await expect(attached).toHaveText([/提单/])
  await page.unrouteAll()
  // Closing and opening the sheet asks for the list again, now without the blocked route, so the
  // file must really be on the server.
  await tap(page, '关闭', '附件')
  await expect(attached).toHaveText([/提单/])
})

const arriving = {
  港口: '临江港',
  结算方式: '月结',
  合同号: '00001',
  运输方式: '水路运输',
  合同作业方式: '车船直取',
  作业方式: '皮带直取',
  品名: '焦煤',
}
/**
 * Shared by two kinds of forecast that differ here only in the entry type.
 */
async function fillArriving(page: Page, entry: string) {
  await chooseAll(page, { ...arriving, 入库类型: entry })
  await type(page, { 客户电话: '13800000001' })
  await tap(page, '新增')
  await tick(page, 1)
  // Steel has no category and must leave it empty; thermal coal must then fill it with 煤炭. The
  // loop ends on coal, which is what the line keeps.
  for (const [name, category] of Object.entries({ 螺纹钢: '', 动力煤: '煤炭' })) {
    await choose(page, '品名', name)
    await expect(valueOf(page, '品名大类')).toHaveText(category)
  }
  await type(page, { 重量: '800' })
  await choose(page, '车船号', '澄江18')
  await tap(page, '复制')
}

/**
 * Each entry gives the list's path, its title, the ending of the save operation and the steps that
 * fill a new form. One test is made from each.
 */
const others: [list: string, title: string, saves: string, fill: (page: Page) => Promise<void>][] = [
  ['portGatheringList', '集港作业预报', 'portGathering.edit', page => fillArriving(page, '采购入库')],
  ['directOperationList', '直取作业预报', 'portReceiving.edit', page => fillArriving(page, '车船直取')],
  [
    'portOperationlist',
    '港内作业预报',
    'mforcast.edit',
    async page => {
      // Stock is offered for a port, so asking before a port is chosen must be refused.
      await tap(page, '现货物资')
      await told(page, '港口为空！')
      await chooseAll(page, { 港口: '临江港', 货主: '海泰能源', 品名: '焦煤', 结算方式: '月结', 合同号: '00001' })
      await type(page, { 客户电话: '13800000001' })
      await tap(page, '筛分')
      await tap(page, '现货物资')
      await tick(page, 0)
      // These decided which stock was offered.
      await expect(button(field(page, '港口'), '临江港')).toBeDisabled()
      await expect(button(field(page, '作业方式'), '港内')).toBeDisabled()
      await tab(page, '车船号').click()
      await tap(page, '新增')
      await chooseAll(page, { 车船号: '晋A10286', 运输工具类型: '汽车', 是否主机: '否' })
      await type(page, { 车船电话: '13900000000' })
    },
  ],
  [
    'transferForecastList',
    '过户预报',
    'tforecast.edit',
    async page => {
      // Only one warehouse is allowed: in the picker, on the form, and when more stock is chosen.
      await tap(page, '选库存')
      const lines = page.locator('.ticking:visible')
      await lines.filter({ hasText: '临江港' }).first().getByRole('checkbox').click()
      // This second tick is of another warehouse and must be refused. The locked 临江港 on the form
      // then shows that only the first one counted.
      await lines.filter({ hasText: '澄州港' }).first().getByRole('checkbox').click()
      await told(page, '请选择相同仓库物资')
      await tap(page, '确认选择')
      await expect(field(page, '仓库').getByRole('button', { name: '临江港' })).toBeDisabled()
      await tap(page, '选库存')
      await expect(lines.first()).toContainText('临江港')
      await expect(lines.filter({ hasText: '澄州港' })).toHaveCount(0)
      await tick(page, 0)
      await choose(page, '新货主', '海泰能源')
    },
  ],
]

/** All that the form shows in its fields, on every tab. */
const contents = (page: Page) =>
  page
    .locator('.page:visible .field[role=group]')
    .evaluateAll(fields =>
      fields.map(each => {
        const ticked = [...each.querySelectorAll('.chip.on')].map(chip => chip.textContent)
        // The ?? operator passes on only null and undefined, so an empty input counts as empty.
        // Ticked chips are used only where a field has neither an input nor an opening button.
        const value = each.querySelector<HTMLInputElement>('input, textarea')?.value ?? each.querySelector('.field-open')?.textContent
        // Evens out times that read differently before and after saving: a time ending in 12:30:00
        // becomes 12:30, while 00:00:00 first becomes 00:00 and is then dropped, leaving the bare
        // date.
        return `${each.ariaLabel} ${value ?? ticked}`.replace(/( \d\d:\d\d):00$/, '$1').replace(/ 00:00$/, '')
      }),
    )
    .then(all => all.filter(line => line !== '附加工艺 '))

for (const [list, name, ending, fill] of others)
  test(`${name}: saved, reopened unchanged, and deleted`, async ({ open }) => {
    const page = await open('buyer', at(list))
    const saves = callsOf(page, ending)
    const formerFirst = await heading(cards(page).first())
    await tap(page, '新增')
    await fill(page)
    // Taken before saving, as the standard that the reopened form is held to.
    const filled = await contents(page)
    await saveAndLeave(page, name, formerFirst)
    expect(saves).toHaveLength(1)

    const head = await heading(cards(page).first())
    await tap(cards(page).first(), '修改')
    // Polls, because the reopened form may get its values only after it is showing.
    await expect.poll(() => contents(page)).toEqual(filled)
    await save(page, name)
    // Found by its heading and not by its place, so that the test can't delete another forecast.
    await tap(cards(page, head), '删除')
    await tap(page, '确定')
    await expect(cards(page).first()).toContainText(formerFirst)
  })

test('processes that are not on offer survive an edit', async ({ open }) => {
  const page = await open('buyer', at('portOperationlist'), context =>
    context.route('**/select/list.htm', async route => {
      const json = await (await route.fetch()).json()
      // Takes 苫盖 out of the options the form receives, while the saved forecast itself is left as
      // it is.
      json.data.page.result = json.data.page.result.filter(({ name }: any) => name !== '苫盖')
      await route.fulfill({ json })
    }),
  )
  const saves = callsOf(page, 'mforcast.edit')
  await tap(cards(page).first(), '修改')
  await tap(page, '筛分')
  await tap(page, '破碎')
  await tap(page, '保存')
  await told(page, '操作成功')
  // The exact string checks the codes and their order, so a process that the form could not offer
  // must neither vanish nor be added twice.
  expect(saves[0].PR_ADDITIONAL_PROCESS).toBe('5,3')
})
