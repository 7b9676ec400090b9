/** Pages, back, addresses and who gets the session text. */
import type { Page } from '@playwright/test'
import { expect, test } from './app'
import { pick, sheet } from './taps'

const ORDERS = '/pages/apps/buyer/order/buyerOrderList'
/**
 * Pages that lie beneath stay in the document, so these helpers look at visible elements only.
 * Without the filter a title or button of a covered page would match too.
 */
const title = (page: Page) => page.locator('.bar-title').filter({ visible: true })
const sheets = (page: Page) => page.locator('.sheet-bottom').filter({ visible: true })
const detail = (page: Page) => page.getByRole('button', { name: '查看详情' }).filter({ visible: true })

test('back closes what lies on top: a sheet, a page, then nothing more', async ({ open }) => {
  const page = await open('buyer', ORDERS)
  await page.getByRole('button', { name: '筛选' }).tap()
  await expect(sheets(page)).toHaveCount(1)
  // An open sheet takes up one step back of its own, so the list beneath it is still there
  // afterwards.
  await page.goBack()
  await expect(sheets(page)).toHaveCount(0)
  await expect(title(page)).toHaveText('我的订单')

  // A list keeps its place while a detail lies on it.
  await expect(detail(page).first()).toBeVisible()
  const list = page.locator('.page-body').filter({ visible: true }).last()
  // 700 is an arbitrary place well down the list, compared again after the detail has been closed.
  await list.evaluate(body => body.scrollTo(0, 700))
  await detail(page).nth(2).tap()
  await expect(title(page)).toHaveText('订单详情')
  // Going forward must not change the page. Whether the browser has anywhere to go doesn't matter
  // here, so a failure of the call is ignored.
  await page.goForward().catch(() => {})
  await expect(title(page)).toHaveText('订单详情')
  await page.goBack()
  await expect(title(page)).toHaveText('我的订单')
  expect(
    await page
      .locator('.page-body')
      .filter({ visible: true })
      .last()
      .evaluate(body => body.scrollTop),
  ).toBe(700)

  // Two steps back at once lead to the home tab and no further.
  await detail(page).first().tap()
  await expect(title(page)).toHaveText('订单详情')
  // The second step follows after 40 ms, sooner than a user would wait for the page to change. One
  // step is for the detail, the other for the list, and the home tab must stop them.
  await page.evaluate(() => (history.back(), setTimeout(() => history.back(), 40)))
  await expect(page.getByRole('tab', { name: '首页' }).filter({ visible: true })).toHaveAttribute('aria-selected', 'true')
  expect(await page.evaluate(() => location.hash)).toBe('#/pages/index/indexAll')
})

test('the second of two quick taps neither answers nor closes the question that the first has opened', async ({ open }) => {
  // The clock is installed before the app is loaded, so that the app's timers run on it and can be
  // held.
  const page = await open('buyer', '/pages/apps/my/trade', context => context.clock.install())
  // The place is measured before the dialog opens, because both taps must hit the same spot.
  const leave = (await page.getByText('退出登录').boundingBox())!
  // The dialog's "确定" button will appear at this spot.
  const touch = () => page.touchscreen.tap(leave.x + leave.width * 0.6, leave.y + leave.height * 0.9)
  // Pause the clock, or on a busy machine the two taps would be too far apart.
  await page.clock.pauseAt(Date.now() + 60_000)
  await touch()
  // The second tap comes 150 ms of the page's time after the first, when the question is already
  // on the screen.
  await page.clock.runFor(150)
  await expect(page.getByText('是否确认退出登录？')).toBeVisible()
  await touch()
  // A full second gives a wrongly accepted tap time to show its effect, such as the dialog
  // closing. Only then is the question checked again.
  await page.clock.runFor(1000)
  await page.clock.resume()
  await expect(sheet(page)).toContainText('是否确认退出登录？')
  await page.getByRole('button', { name: '取消' }).tap()
  await expect(page.getByText('是否确认退出登录？')).toHaveCount(0)
})

for (const way of ['the Navigation API', 'the history alone'])
  test(`what a page from outside writes into the history costs no presses, with ${way}`, async ({ open }) => {
    const page = await open(undefined, '', async context => {
      // The outside page is replaced by one link to itself. The random query makes each click a
      // new address and so a new history entry, and the link's text shows which address is loaded.
      await context.route(/service\.html/, route =>
        route.fulfill({ contentType: 'text/html', body: `<a href="service.html?${Math.random()}">${route.request().url()}</a>` }),
      )
      // With window.navigation undefined, the app has to manage with the history alone, as in a
      // browser that lacks the Navigation API.
      if (way === 'the history alone') await context.addInitScript(() => Object.defineProperty(window, 'navigation', { value: undefined }))
    })
    await page.getByRole('tab', { name: '个人中心' }).tap()
    await page.getByText('去登录').tap()
    await page.getByText('免费注册').tap()
    await page.getByText('《隐私声明》').tap()
    const link = page.frameLocator('iframe').getByRole('link')
    for (let times = 0; times < 2; times++) {
      const before = await link.textContent()
      await link.click()
      // The new text shows that the frame has finished loading. Without this wait the second click
      // could hit the old page, and there would be fewer entries than intended.
      await expect(link).not.toHaveText(before!)
    }
    await page.getByLabel('关闭').tap()
    await expect(title(page)).toHaveText('注册')
    // The two clicks in the frame left entries behind. Still, one step back must lead from the
    // registration to the login and one more to the home tab.
    await page.evaluate(() => history.back())
    await expect(page.getByText('欢迎您登录')).toBeVisible()
    await page.evaluate(() => history.back())
    await expect(page.getByRole('tab', { name: '首页' }).filter({ visible: true })).toBeVisible()
  })

test('a reload leads home, since an address holds no bill', async ({ open }) => {
  test.skip(Boolean(process.env.SITE), 'a server for developers keeps the page')
  const page = await open('buyer', ORDERS)
  await detail(page).first().tap()
  await expect(title(page)).toHaveText('订单详情')
  // The address tells nothing of the order that is open, so after a reload the detail could not be
  // rebuilt from it.
  expect(page.url()).not.toContain('code')
  await page.reload()
  await expect(page.getByRole('tab', { name: '首页' }).filter({ visible: true })).toBeVisible()
  await expect(title(page)).toHaveCount(0)
})

test('a typed address opens its page, each value decoded once; an unknown one opens the home tab', async ({ open }) => {
  // The value goes out as A%26B%2050%2525. Decoded once it is A&B 50%25 again; decoded twice it
  // would end in 50%. If the & were not encoded, it would start another parameter.
  const page = await open('buyer', '/pages/apps/buyer/address/addressDetail?type=new&x=' + encodeURIComponent('A&B 50%25'))
  await expect(title(page)).toHaveText('新增地址')
  await page.goto('/#/pages/apps/nowhere')
  await expect(page.getByRole('tab', { name: '首页' }).filter({ visible: true })).toBeVisible()
})

test('the session text goes to the platform and to nobody else', async ({ open }) => {
  const page = await open('buyer', ORDERS)
  await expect(detail(page).first()).toBeVisible()
  const cookies = await page.context().cookies()
  // The session text of this account begins with buyer@, so the cookies that hold it can be told
  // from others by their value.
  const held = cookies.filter(cookie => cookie.value.startsWith('buyer@'))
  expect(held.map(cookie => cookie.path).sort()).toEqual(['/stand-in/client/', '/stand-in/manage/'])
  expect(held.every(cookie => cookie.sameSite === 'Strict')).toBe(true)
  // A script on the page reads no cookie at all, so it can't pass the session text on from there.
  expect(await page.evaluate(() => document.cookie)).toBe('')
  expect(page.url()).not.toContain('buyer@')
})

test('a list that is refused says why and can be asked again; a further page that fails keeps the rows', async ({ open, trouble }) => {
  const operation = 'comp/app/buyer/order/list.htm'
  // The trouble is set before the page is opened, so the first request for rows is the one
  // refused.
  await trouble(operation, 1)
  const page = await open('buyer', ORDERS)
  await expect(page.getByText('没有取到数据').filter({ visible: true })).toBeVisible()
  await trouble(operation, 'none')
  await page.getByRole('button', { name: '重新加载' }).tap()
  await expect(detail(page)).toHaveCount(10)
  await trouble(operation, 500)
  // Text that was typed but not yet searched for doesn't affect the next page's request.
  await page.getByPlaceholder('请输入订单号').fill('no such order')
  const body = page.locator('.page-body').filter({ visible: true }).last()
  // The browser stops at the end of the list, so a number far too large leads to the bottom
  // whatever the length. Reaching it asks for the next page.
  await body.evaluate(list => list.scrollTo(0, 1e6))
  await expect(page.getByText('没有取到数据，点此重试')).toBeVisible()
  await expect(detail(page)).toHaveCount(10)
  await trouble(operation, 'none')
  await page.getByText('没有取到数据，点此重试').tap()
  // The rows come some time after the tap, so the count is asked for again and again until it
  // passes the first ten.
  await expect.poll(() => detail(page).count()).toBeGreaterThan(10)
})

test('a saved form makes way for its list, and back leads home from there', async ({ open, trouble }) => {
  const page = await open('buyer', '/pages/apps/buyer/address/addressDetail?type=new')
  const save = page.getByRole('button', { name: '保存' })
  await page.getByPlaceholder('请输入收货人姓名').fill('王海峰')
  await page.getByPlaceholder('请输入联系电话').fill('13800001111')
  // The address is still missing. The save must mark its group instead of sending the form.
  await save.tap()
  await expect(page.getByRole('group', { name: '联系地址' })).toHaveClass(/wrong/)
  await page.getByText('请选择地址').filter({ visible: true }).first().tap()
  await pick(page)
  await page.getByPlaceholder('街道、小区、楼牌号等').fill('港前路 8 号')

  const operation = 'com.quorin.ec.market.company.address.save'
  await trouble(operation, 1)
  await save.tap()
  await expect(page.getByText('操作失败，请联系管理员')).toBeVisible()
  await expect(page.getByPlaceholder('请输入收货人姓名')).toHaveValue('王海峰')
  await trouble(operation, 'none')

  // The answer is lost, so the address may have been saved. Until the user is told, another tap saves nothing; then it asks first.
  let sent = 0
  // The request never reaches the server, and the empty body is an answer that says neither yes
  // nor no. The counter shows how many saves the app tried to send.
  await page.route('**/jscomp/run.htm', route => (sent++, route.fulfill({ body: '' })))
  // The wait is set up before the tap, or a quick answer could pass unnoticed.
  const lost = page.waitForResponse('**/jscomp/run.htm')
  await save.tap()
  await lost
  // This tap comes before the message, so it may neither send nor ask. The tap after the message
  // opens the question, and cancelling that leaves the counter at 1.
  await save.tap()
  await expect(page.getByText('未收到答复，可能已经提交，请先核对')).toBeVisible()
  const again = page.getByRole('alertdialog')
  await save.tap()
  await again.getByRole('button', { name: '取消' }).tap()
  await expect(again).toBeHidden()
  expect(sent).toBe(1)
  // From here the requests reach the server again, so that 再次提交 really saves the address.
  await page.unroute('**/jscomp/run.htm')

  await save.tap()
  await again.getByRole('button', { name: '再次提交' }).tap()
  await expect(title(page)).toHaveText('收货地址')
  await expect(page.getByText('王海峰')).toBeVisible()
  // The list has taken the form's place in the history. One step back therefore leads home and not
  // into the form that was already saved.
  await page.goBack()
  await expect(page.getByRole('tab', { name: '首页' }).filter({ visible: true })).toBeVisible()
})

test('Chinese is stored as it was chosen, also where the phone tells little of its input method', async ({ open }) => {
  const page = await open('buyer', '/pages/apps/buyer/address/addressDetail', context =>
    context.addInitScript(() => {
      // Without this property the app can't ask an input event whether letters are still being
      // composed, and has to know it by other means.
      delete (InputEvent.prototype as any).isComposing
      // Some phones don't report the end when the box is left amid the letters.
      addEventListener('compositionend', event => (event.target as Element).matches('textarea') && event.stopPropagation(), true)
    }),
  )
  // An input method can't be played with ordinary key presses, so the browser's debugging protocol
  // is used. Only Chromium offers it.
  const hand = await page.context().newCDPSession(page)
  const compose = async (hint: string, letters: string) => {
    const box = page.getByPlaceholder(hint)
    await box.tap()
    // Each step sends the whole text so far, as an input method does: z, zh, zho and so on.
    for (let end = 1; end <= letters.length; end++)
      await hand.send('Input.imeSetComposition', { text: letters.slice(0, end), selectionStart: end, selectionEnd: end })
    await expect(box).toHaveValue(letters)
    return box
  }
  // The letters may be longer than the text that is allowed.
  const name = await compose('请输入收货人姓名', 'zhong guo ren min yin hang')
  await expect(page.getByRole('alert')).toHaveCount(0)
  // This commits the composition: the six characters replace the 26 letters.
  await hand.send('Input.insertText', { text: '中国人民银行' })
  await expect(name).toHaveValue('中国人民银行')

  const place = await compose('街道、小区、楼牌号等', 'gang kou')
  // The tap on another box leaves this one in the middle of a composition. What stands in it must
  // be kept.
  await name.tap()
  await expect(place).toHaveValue('gang kou')
})
