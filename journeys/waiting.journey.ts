/** What a slow line or none shows: nothing false, and a way to try again. */
import type { Page } from '@playwright/test'
import { expect, test } from './app'
import { button, cards, fromMenu, isOn, says, search, section, shown, tab, tap } from './taps'

test('without a line each part of a portal says so, and comes once it is asked for with one', async ({ open }) => {
  /** How many parts each portal asks the server for. */
  const portals = {
    '/pages/index/index': 3,
    '/pages/oldIndex/indexHangqing': 2,
    '/pages/apps/portOperations/portIndex': 2,
    '/pages/apps/supply/financing/finance/index': 4,
    '/pages/apps/multipleOperations/multipleIndex': 3,
  }
  for (const [path, parts] of Object.entries(portals)) {
    const page = await open(undefined, path, phone => phone.route(/qvpaas/, route => route.abort()))
    const lost = shown(page.getByText('没有取到数据'))
    await expect(lost).toHaveCount(parts)
    if (!path.endsWith('multipleIndex')) continue

    const routes = section(page, '精品路线')
    await tap(routes, '重新加载')
    await expect(lost).toHaveCount(parts)
    await page.context().unroute(/qvpaas/)
    await tap(routes, '重新加载')
    await says(page, '澄州港')
    await expect(lost).toHaveCount(parts - 1)
  }
})

test('a list says that it loads until its rows come, and asks for no page twice', async ({ open }) => {
  let asked = 0
  let answer = () => {}
  const page = await open('buyer', fromMenu('buyer/order/buyerOrderList'), phone =>
    phone.route('**/order/list.htm', async route => {
      asked++
      await new Promise<void>(resolve => (answer = resolve))
      await route.continue()
    }),
  )
  for (const [before, name] of ['全部', '执行中'].entries()) {
    await tab(page, name).tap()
    await says(page, '加载中...')
    await expect.poll(() => asked).toBe(before + 1)
    await expect(cards(page)).toHaveCount(0)
    answer()
    await expect(cards(page).first()).toBeVisible()
  }
  expect(asked).toBe(2)
})

test('a list that comes again brings the states and buttons that were lost', async ({ open }) => {
  const AUDITS = fromMenu('supply/financing/project/indexZj')
  const audit = (page: Page) => cards(page, '待资金方审核').first().getByRole('button', { name: '审核' })
  const offline = await open('funder', AUDITS, phone => phone.route(/qvpaas/, route => route.abort()))
  await expect(button(offline, '重新加载')).toBeVisible()
  await offline.context().unroute(/qvpaas/)
  await tap(offline, '重新加载')
  await expect(audit(offline)).toBeVisible()

  const asked = { isLogin: 0, 融资风评状态: 0 }
  const page = await open('funder', AUDITS, phone =>
    phone.route(/qvpaas/, route => {
      const name = /isLogin|融资风评状态/.exec(new URLSearchParams(route.request().postData() ?? '').get('compId') ?? '')?.[0]
      if (!name) return route.continue()
      asked[name as keyof typeof asked]++
      return route.fulfill({ status: 500, json: { code: 500, message: '服务器内部错误' } })
    }),
  )
  await expect(cards(page).first()).toBeVisible()
  await expect.poll(() => asked).toEqual({ isLogin: 2, 融资风评状态: 2 })
  await page.waitForTimeout(2000)
  expect(asked).toEqual({ isLogin: 2, 融资风评状态: 2 })
  // A save may have led back to the list: what fails now must not be told over its success.
  await expect(page.locator('.toast')).toHaveCount(0)
  await search(page, '')
  await expect.poll(() => asked).toEqual({ isLogin: 3, 融资风评状态: 3 })
  await page.waitForTimeout(2000)
  await expect(page.locator('.toast')).toHaveCount(0, { timeout: 1 })
  await page.context().unroute(/qvpaas/)
  await search(page, '')
  await expect(audit(page)).toBeVisible()
})

test('choices that come late take no tap that was meant for what lay there', async ({ open }) => {
  let answer = () => {}
  const answered = new Promise<void>(resolve => (answer = resolve))
  const page = await open('buyer', '/pages/apps/portOperations/submitPort?code=P01', async phone => {
    await phone.clock.install()
    await phone.route('**/jscomp/run.htm', async route => {
      if (route.request().postData()!.includes('work.type')) await answered
      await route.continue()
    })
  })
  const no = shown(page.getByRole('button', { name: '否', exact: true }))
  await says(page, '加载中...')
  await no.scrollIntoViewIfNeeded()
  const place = (await no.boundingBox())!
  await page.clock.pauseAt(Date.now() + 10_000)
  answer()
  const works = page.locator('.work')
  await expect(works.first()).toBeVisible()
  const [x, y] = [place.x + place.width / 2, place.y + place.height / 2]
  const boxes = await works.evaluateAll(all => all.map(each => each.getBoundingClientRect()))
  const under = works.nth(boxes.findIndex(box => box.top < y && box.bottom > y))
  await page.touchscreen.tap(x, y)
  await expect(works.first()).toHaveAttribute('aria-pressed', 'true')
  await expect(under).toHaveAttribute('aria-pressed', 'false')

  await page.clock.resume()
  await under.tap()
  await expect(under).toHaveAttribute('aria-pressed', 'true')
})

test('a tap that waits for the login check, and then for the code of its page, says so', async ({ open }) => {
  const gates = [/isLogin\.htm/, /MarketPage.*js/].map(file => {
    let go = () => {}
    return { file, open: new Promise<void>(resolve => (go = resolve)), go }
  })
  const page = await open('buyer', '', async phone => {
    for (const gate of gates) await phone.route(gate.file, route => gate.open.then(() => route.continue()))
  })
  await button(page, '行情资讯').tap()
  for (const [at, words] of ['努力加载中...', '加载中...'].entries()) {
    await expect(page.locator('.mask')).toHaveText(words)
    gates[at]!.go()
  }
  await isOn(page, '行情资讯')
  await expect(page.locator('.mask')).toHaveCount(0)
})
