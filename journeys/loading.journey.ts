/** The app's own code comes piece by piece, over a network that may fail. */
import { expect, test } from './app'
import { button, buttons, isOn, search, sheet, tap, told } from './taps'

test('a page whose code did not come says so, can be left, and comes at another try', async ({ open }) => {
  const page = await open('buyer', '/pages/apps/buyer/order/buyerOrderList')
  const detail = page.getByRole('button', { name: '查看详情' }).first()
  const notice = page.getByRole('alertdialog', { name: '页面没有加载成功' })
  await expect(detail).toBeVisible()
  // The route is set only now, when the list is already there, so that just the code of the detail
  // page is cut off.
  await page.route(/OrderDetail/, route => route.abort())
  await detail.tap()
  await notice.getByText('返回').tap()
  await expect(notice).toBeHidden()

  // After the notice was left, a second tap must try again and not stay silent because of the
  // first failure.
  await detail.tap()
  await expect(notice).toBeVisible()
  await page.unroute(/OrderDetail/)
  await notice.getByText('重新加载').tap()
  await expect(page.getByRole('heading', { name: '订单详情' })).toBeVisible()
})

test('a link leads to its page at another try, though the page table did not come at first', async ({ open }) => {
  const link = '/pages/apps/portOperations/submitPort?code=P01&name=澄州港'
  // Here the route belongs to the context and is set before the link is opened, so the very first
  // load already fails.
  const page = await open('buyer', link, context => context.route(/assets\/pages-/, route => route.abort()))
  const notice = page.getByRole('alertdialog', { name: '页面没有加载成功' })
  await expect(notice).toBeVisible()
  await page.context().unroute(/assets\/pages-/)
  await notice.getByText('重新加载').tap()
  await isOn(page, '在线下单')
  await expect(page.getByText('澄州港', { exact: true })).toBeVisible()
})

test('a link is not forgotten when the app is opened anew because the page table did not come', async ({ open }) => {
  const link = '/pages/apps/portOperations/submitPort?code=P01&name=澄州港'
  const page = await open('buyer', link, context => context.route(/assets\/pages-/, route => route.abort()))
  // The retry fails as well, since the route is still in place, and only then is the restart
  // offered.
  await page.getByRole('button', { name: '重新加载' }).tap()
  const restart = page.getByRole('button', { name: '重新打开应用' })
  await expect(restart).toBeVisible()
  await page.context().unroute(/assets\/pages-/)
  await restart.tap()
  await isOn(page, '在线下单')
  await expect(page.getByText('澄州港', { exact: true })).toBeVisible()
  // The link has outlived the restart, yet its parameters no longer stand in the address.
  expect(page.url()).not.toContain('code=')
})

test('questions still come after the first one failed to load', async ({ open }) => {
  const page = await open('buyer', '', context => context.route(/SheetHost/, route => route.abort()))
  // This question needs the code that is cut off. The failed load must not be remembered, or the
  // next question would never appear.
  await page.getByRole('button', { name: '客服服务' }).tap()
  const notice = page.getByRole('alertdialog', { name: '页面没有加载成功' })
  await notice.getByText('返回').tap()
  await page.context().unroute(/SheetHost/)
  await page.getByRole('button', { name: '多式联运' }).tap()
  await expect(page.getByText('即将打开“多式联运”小程序')).toBeVisible()
})

test('while the first sheet loads, the page takes no taps', async ({ open }) => {
  let arrive = () => {}
  // The promise gives its resolve function to arrive, so the sheet's code stays on its way until
  // the test lets it go.
  const held = new Promise<void>(resolve => (arrive = resolve))
  const page = await open('buyer', '/pages/apps/buyer/order/buyerOrderList', context =>
    context.route(/SheetHost/, route => held.then(() => route.continue())),
  )
  await expect(button(page, '查看详情')).toBeVisible()
  // The place is measured beforehand and tapped as a bare point. A locator's tap would wait until
  // nothing covers the button and so could not show that the tap is swallowed.
  const place = (await buttons(page, '查看详情').first().boundingBox())!
  await tap(page, '筛选')
  await page.touchscreen.tap(place.x + 10, place.y + 10)
  expect(page.url()).toContain('buyerOrderList')

  arrive()
  await expect(sheet(page)).toBeVisible()
  // Looked at again once the sheet is there: the swallowed tap must not take effect late either.
  await isOn(page, '我的订单')
})

test('the very first message appears without a network too', async ({ open }) => {
  const page = await open('buyer')
  await expect(page.getByRole('searchbox')).toBeVisible()
  // The page is already loaded, so the message has to appear without fetching anything more.
  await page.context().setOffline(true)
  await search(page, '煤')
  await told(page, '请求超时，请稍候重试')
})
