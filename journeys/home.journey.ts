/** The ways into the app: home tab, workbench, trading portal, news and prices. */
import type { BrowserContext } from '@playwright/test'
import { expect, test } from './app'
import { button, says, shown, tap, told } from './taps'

/** Holds back the server's answers to what names this operation, or to everything, until `release` is called. */
function holdBack(operation = '') {
  // The executor of a promise runs at once, so this empty function is already replaced by the real
  // `resolve` when `release` is read for the return. A resolved promise stays resolved: after the
  // release, later requests pass without a wait.
  let release = () => {}
  const released = new Promise<void>(resolve => (release = resolve))
  const prepare = (context: BrowserContext) =>
    context.route(/qvpaas/, async route => {
      // Every string includes the empty one, so `holdBack()` holds each request that the pattern
      // catches, while a name holds only those with it in the address or the body.
      if ((route.request().url() + route.request().postData()).includes(operation)) await released
      // `fallback` passes the request to handlers registered earlier; `continue` would go past
      // them straight to the network.
      await route.fallback()
    })
  return { prepare, release }
}

test('a visitor looks around, and is led to log in where a session is needed', async ({ open, trouble }) => {
  const page = await open()
  await page.getByRole('button', { name: '大宗交易' }).last().tap()
  const offers = page.locator('.portal').filter({ hasText: '交易服务' })
  await expect(offers.locator('.portal-row')).toHaveCount(3)
  await expect(offers).toContainText('起订量')
  await trouble('comp/market/portal/goods/detail.htm', 1)
  await offers.locator('.portal-row').first().tap()
  await told(page, '操作失败，请联系管理员')
  await offers.getByRole('tab', { name: '竞卖' }).tap()
  await expect(offers).toContainText('竞价')

  const deals = page.locator('.portal').filter({ hasText: '成交信息' })
  await deals.getByRole('tab', { name: '仓单' }).tap()
  await expect(deals).toContainText('需求商')
  await deals.getByText('查看更多').tap()
  // The tab tapped in the portal has the same name and was selected too, so `last` takes the one
  // of the list opened after it.
  await expect(page.getByRole('tab', { name: '仓单', selected: true }).last()).toBeVisible()

  // Back leads to the portal, and from there home.
  await page.getByLabel('返回').filter({ visible: true }).tap()
  await page.getByLabel('返回').filter({ visible: true }).tap()
  await page.getByRole('button', { name: '金融服务' }).tap()
  await expect(page.getByText('请登录')).toBeVisible()
  await expect(page).toHaveURL(/login\/login/)
})

test('the multimodal business opens in the app where its mini-program can not', async ({ open }) => {
  const page = await open()
  await page.getByRole('button', { name: '多式联运' }).tap()
  // Refusing leaves the visitor on the home page, so the same button can be tapped again for the
  // other answer.
  await page.getByText('取消').tap()
  await expect(page).toHaveURL(/indexAll/)
  await page.getByRole('button', { name: '多式联运' }).tap()
  await page.getByText('允许').tap()
  await expect(page).toHaveURL(/multipleIndex/)
})

test('a trader reaches the orders in two taps, and finds the workbench as it was left', async ({ open }) => {
  // The platform promises that the answer holds a user, but not which fields.
  const page = await open('buyer', '', context =>
    context.route('**/home/isLogin.htm', async route => {
      const response = await route.fetch()
      const { data } = await response.json()
      // The real answer is kept but for one field: `userId: null` stands after the spread and so
      // wins over the fetched value. The orders must open without it.
      await route.fulfill({ response, json: { code: 0, data: { user: { ...data.user, userId: null } } } })
    }),
  )
  // The wait begins before the tap, or a quick answer could come before anyone listens. The orders
  // are opened only once the altered answer has arrived.
  const known = page.waitForResponse(/home\/isLogin/)
  await page.getByRole('tab', { name: '工作台', exact: true }).tap()
  await known
  await page.getByRole('button', { name: '我的订单' }).tap()
  await expect(page.getByPlaceholder('请输入订单号')).toBeVisible()

  await page.getByLabel('返回').filter({ visible: true }).tap()
  await page.getByRole('tab', { name: '多式联运' }).tap()
  await expect(page.getByRole('heading', { name: '多式联运' })).toBeVisible()
  // The reload empties the page's memory, so the tab chosen before it can only be selected again
  // if the choice was kept elsewhere. The button checked last shows that the tab's content came
  // back with it.
  await page.reload()
  await page.getByRole('tab', { name: '工作台', exact: true }).tap()
  await expect(page.getByRole('tab', { name: '多式联运', selected: true })).toBeVisible()
  await expect(page.getByRole('button', { name: '运单管理' })).toBeVisible()
})

test('news are searched, read and paged', async ({ open, trouble }) => {
  const page = await open('buyer')
  await page.getByRole('button', { name: '大宗交易' }).first().tap()
  await page.getByText('平台公告').tap()
  await page.getByText('确定').tap()
  await page.getByPlaceholder('搜索').fill('港口作业')
  await page.getByPlaceholder('搜索').press('Enter')
  const articles = page.locator('.article')
  await expect(articles).toHaveCount(1)
  await articles.tap()
  await expect(page.getByRole('heading', { name: '关于夜间港口作业安排的通知' })).toBeVisible()
  await expect(page.getByRole('link', { name: '作业安排.pdf' })).toBeVisible()

  // Safari up to 15.3 doesn't know the rule that allows the styles of a text. They stay all the same, though the console complains.
  const safari = await page.context().newPage()
  // The pattern takes an address that ends in a slash, with or without a fragment; one that ends
  // in a file name passes by. The policy stands in the text of the document, so it is changed
  // there. The replaced words must match it to the letter, semicolon included, or `replace`
  // returns the text as it was and the page keeps the rule.
  await safari.route(/\/(#.*)?$/, async route => {
    const response = await route.fetch()
    await route.fulfill({ response, body: (await response.text()).replace("style-src-attr 'unsafe-inline';", '') })
  })
  await safari.goto('/#/pages/apps/information/informationList?newListcurrent=0')
  await safari.locator('.article').first().tap()
  // The computed indent must begin with a digit from 1 to 9: `32px` passes, while `0px`, the value
  // without the style, does not.
  await expect(safari.locator('.rich p').first()).toHaveCSS('text-indent', /^[1-9]/)

  // Scrolling loads a channel's next page; a page that failed is requested again.
  const news = await open('buyer', '/pages/apps/information/informationList?newListcurrent=0')
  await expect(news.locator('.article')).toHaveCount(10)
  await trouble('com.quorin.ec.market.portal.channel.contents', 1)
  const end = () =>
    news
      .locator('.page-body')
      .last()
      .evaluate(body => body.scrollTo(0, body.scrollHeight))
  await end()
  // A trial tap waits until the text can be tapped but doesn't touch it. So the failure is surely
  // on the screen before the trouble is lifted, and the real tap below is what brings the
  // remaining 3 articles to the first 10.
  await news.getByText('没有取到数据，点此重试').tap({ trial: true })
  await trouble('com.quorin.ec.market.portal.channel.contents', 'none')
  await news.getByText('没有取到数据，点此重试').tap()
  await expect(news.locator('.article')).toHaveCount(13)
  await expect(news.getByText('没有更多了')).toBeVisible()
})

test('the price chart follows the product and the range that the server offers', async ({ open }) => {
  const page = await open('buyer', '/pages/oldIndex/indexHangqing?from=test')
  const chart = page.locator('.chart')
  // A function and not a value, since `expect.poll` below has to read the path again until the new
  // product's line is drawn.
  const line = () => chart.locator('path[stroke-width="2"]').first().getAttribute('d')
  await expect(chart.locator('li')).toHaveText(['澄州港', '临江港'])
  await chart.locator('.chart-plot').tap({ position: { x: 5, y: 60 } })
  await expect(chart.getByRole('status')).toContainText('澄州港')
  const before = await line()

  await page.getByRole('tab', { name: '螺纹钢' }).tap()
  await expect(chart.getByRole('status')).toBeHidden()
  await expect.poll(line).not.toBe(before)

  // Only the question for the ranges is answered here, with a single range of 7 days; the rest
  // goes to the server. Seven labels then show that the chart asks for the range it was offered
  // and not for one of its own.
  const week = await open('buyer', '/pages/oldIndex/indexHangqing?from=test', context =>
    context.route('**/jscomp/run.htm', route =>
      route.request().postData()?.includes('price.trend.range')
        ? route.fulfill({ json: { code: 0, data: { data: [{ name: '近7天', code: 7 }] } } })
        : route.continue(),
    ),
  )
  await expect(week.locator('.chart-label')).toHaveCount(7)

  // A day without a price or without a date keeps its place.
  const chartData = {
    xAxisData: ['2026/1/1', null, '2026/1/3', '2026/1/4', '2026/1/5'],
    seriesData: [{ name: '临江港', data: [null, null, 700, 800, 900] }],
  }
  // A route on the page goes before one on its context, so from here this answer replaces both the
  // range and the server's prices, whatever is asked.
  await week.route('**/jscomp/run.htm', route => route.fulfill({ json: { code: 0, data: { list: { chartData } } } }))
  await week.getByRole('tab', { name: '螺纹钢' }).tap()
  await expect(week.locator('.chart-label')).toHaveText(['2026/1/1', '', '2026/1/3', '2026/1/4', '2026/1/5'])
  // Five days spread over a width of 100 lie 25 apart, so the third, the first with a price, is at
  // 50. The lowest price, 700, is at the bottom (100) and the highest, 900, at the top (0). Were
  // the empty days dropped, the line would begin at 0.
  await expect(week.locator('.chart path[stroke-width="2"]')).toHaveAttribute('d', /^M50 100C.* 100 0$/)
  // Five pixels from the left edge the nearest day is the first, which has no price and shows a
  // dash.
  await week.locator('.chart-plot').tap({ position: { x: 5, y: 60 } })
  await expect(week.locator('.chart-values b')).toHaveText('-')
})

/**
 * Also made into a pattern below, which works because the path has no character with a special
 * meaning in one.
 */
const FINANCE = '/pages/apps/supply/financing/finance/index'
/** On each page, what must not move, and what the answers bring above it or beside it. */
for (const [as, path, spots] of [
  ['keeper', '/pages/apps/my/index', { 融资管理: '.backlog b' }],
  ['regulator', '/pages/apps/my/index', { 融资管理: '.backlog b' }],
  ['buyer', '/pages/apps/my/trade', { 退出登录: 'text=企业档案' }],
  [undefined, '/pages/index/login/login', { 欢迎您登录: '.carousel img', 免费注册: 'text=忘记密码?' }],
  [undefined, '/pages/index/index', { 商品推荐: 'text=起订量', 成交信息: '.goods .price' }],
  [undefined, '/pages/apps/portOperations/portIndex', { 我们的服务和优势: 'text=在线下单', 综合门户: 'text=节假日客服值班安排' }],
  [undefined, '/pages/apps/multipleOperations/multipleIndex', { 供需大厅: 'text=约' }],
  [undefined, FINANCE, { 盯市价格: 'text=产品详情' }],
] as [string | undefined, string, Record<string, string>][])
  test(`late answers push nothing away on ${path} (${as ?? 'visitor'})`, async ({ open }) => {
    const { prepare, release } = holdBack()
    const page = await open(as, path + '?from=test', prepare)
    // `Promise.all` keeps the order of the names, so the places measured before and after can be
    // compared by their index.
    const places = () =>
      Promise.all(
        Object.keys(spots).map(name =>
          shown(page.getByText(name, { exact: true }))
            .last()
            .boundingBox({ timeout: 15_000 }),
        ),
      )
    const before = await places()
    release()
    // Each arrival must be on the screen before the second measurement; otherwise the page would
    // be compared with itself while still waiting, and nothing could have moved.
    for (const comes of Object.values(spots)) await expect(shown(page.locator(comes)).first()).toBeVisible()
    // A long name takes a second line, which no placeholder can know.
    for (const [at, place] of (await places()).entries()) expect(Math.abs(place!.y - before[at]!.y)).toBeLessThan(2 * 20.5)
  })

test('who may apply for a loan is known before the tap is answered, and nobody is sent to the login by a slow or lost answer', async ({
  open,
}) => {
  const { prepare, release } = holdBack('service.home.isLogin')
  const page = await open('borrower', FINANCE + '?from=test', prepare)
  await button(page, '去融资').first().tap()
  // The address is right already, so the check below would pass at once. The half second gives a
  // wrong redirect time to happen. After the release no second tap follows: the first one has to
  // be carried out.
  await page.waitForTimeout(500)
  await expect(page).toHaveURL(new RegExp(FINANCE))
  release()
  await expect(page).toHaveURL(/scfApply\/add/)

  // Counts only requests that name the operation, as `&&` stops before `++lost` for others. The
  // first and second are aborted, the third and later ones pass, so a second tap can succeed.
  let lost = 0
  const unlucky = await open('borrower', FINANCE + '?from=test', context =>
    context.route('**/jscomp/run.htm', route =>
      route.request().postData()?.includes('service.home.isLogin') && ++lost < 3 ? route.abort() : route.fallback(),
    ),
  )
  await tap(unlucky, '去融资')
  await says(unlucky, '请求超时，请稍候重试')
  await expect(unlucky).toHaveURL(new RegExp(FINANCE))
  await tap(unlucky, '去融资')
  await expect(unlucky).toHaveURL(/scfApply\/add/)
})

test("a funder's repurchase agreements open without the roles, which are asked for all the same", async ({ open }) => {
  let asked = 0
  // `void asked++` counts the request and returns without settling the route, so the request stays
  // pending. The agreements must open meanwhile, and the count of exactly 1 at the end shows that
  // the roles were asked for, and not repeatedly.
  const page = await open('funder', '/pages/apps/my/index?from=test', context =>
    // Never answered.
    context.route(/qvpaas/, route =>
      route.request().postData()?.includes('scf.client.getBasicSetting') ? void asked++ : route.fallback(),
    ),
  )
  await page.getByRole('button', { name: '回购协议' }).tap()
  await expect(page).toHaveURL(/supply\/financing\/contract\/repurchase/)
  expect(asked).toBe(1)
})

test('whose session has ended is a visitor on the tabs, and is not led back to the login', async ({ open, trouble }) => {
  const page = await open('buyer', '/pages/apps/buyer/order/buyerOrderList?from=test')
  await says(page, '查看详情')
  // Set only after the list has loaded once, so that the session ends in the midst of use, with
  // the request that the next tab sends.
  await trouble('comp/app/buyer/order/list.htm', 2)
  await shown(page.getByRole('tab', { name: '执行中' })).tap()
  await tap(page, '回到首页')
  await page.getByRole('tab', { name: '工作台', exact: true }).tap()
  await says(page, '去登录')
  // A redirect could come late, from an answer still under way, so the invitation to log in must
  // still be there after two seconds.
  await page.waitForTimeout(2000)
  await says(page, '去登录')
})
