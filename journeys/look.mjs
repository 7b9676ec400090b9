/**
 * Takes a picture of a page of the running app (npm start), for whoever works on it:
 *   node journeys/look.mjs /pages/apps/buyer/order/buyerOrderList [as=buyer] [out=/tmp/look.png] [tap=筛选] [tap=…] [full] [zoom=1.3]
 * "fill=占位文字:内容" types into the box with that placeholder, "wait=800" waits. Steps run in their order.
 */
import { createHash } from 'node:crypto'
import { chromium } from '@playwright/test'

const [path = '', ...steps] = process.argv.slice(2)
const option = (name, otherwise) => steps.find(step => step.startsWith(name + '='))?.slice(name.length + 1) ?? otherwise
const site = process.env.SITE ?? 'http://localhost:5173'
const as = option('as', 'buyer')
const out = option('out', '/tmp/look.png')

const browser = await chromium.launch({ executablePath: process.env.CHROMIUM ?? '/usr/bin/chromium' })
const context = await browser.newContext({
  viewport: { width: 390, height: 844 },
  deviceScaleFactor: 2,
  isMobile: true,
  hasTouch: true,
  locale: 'zh-CN',
})
if (as !== 'nobody') {
  const manage = /^(regulator|keeper)/.test(as)
  const body = new URLSearchParams({ userId: as, pwd: createHash('md5').update('Yunda@2025').digest('hex') })
  const answer = await fetch(`${site}/stand-in/${manage ? 'manage' : 'client'}/qvpaas/login/doAppLogin.htm`, { method: 'POST', body })
  const user = (await answer.json()).data.user
  const name = manage ? 'BWX-Z1DD-H5B4-GZ061Y97' : 'UDA-I98F-2O1R-9BO82DV3'
  const kept = { sessionID: `${name}=${user.userId}@${user.tokenId}`, bidding_user: user, currentSystem: manage ? 'manage' : 'client' }
  await context.addInitScript(held => {
    if (window !== top) return
    for (const [key, value] of Object.entries(held)) localStorage.setItem('lyyd.' + key, JSON.stringify(value))
  }, kept)
}
// Somebody else's edit must not reload the page in the midst of its steps.
await context.routeWebSocket(/.*/, () => {})
const page = await context.newPage()
page.on('pageerror', fault => console.log('UNCAUGHT', fault.stack ?? fault))
page.on('console', line => ['error', 'warning'].includes(line.type()) && console.log(line.type(), line.text()))
await page.goto(`${site}/${path && '#' + path}`)
await page.waitForLoadState('networkidle')
await page.waitForTimeout(500)
const zoom = option('zoom')
if (zoom) await page.evaluate(z => document.documentElement.style.setProperty('--zoom', z), zoom)
for (const step of steps) {
  const [name, ...rest] = step.split('=')
  const value = rest.join('=')
  if (name === 'tap') await page.getByText(value, { exact: true }).filter({ visible: true }).first().tap()
  if (name === 'label') await page.getByLabel(value, { exact: true }).filter({ visible: true }).first().tap()
  if (name === 'fill') {
    const [hint, ...typed] = value.split(':')
    await page.getByPlaceholder(hint).filter({ visible: true }).first().fill(typed.join(':'))
  }
  if (name === 'scroll')
    await page
      .locator('.page-body')
      .filter({ visible: true })
      .last()
      .evaluate((body, to) => body.scrollTo(0, Number(to)), value)
  if (name === 'wait') await page.waitForTimeout(Number(value))
  if (['tap', 'label', 'fill'].includes(name)) await page.waitForTimeout(700)
}
if (steps.includes('full')) {
  const height = await page
    .locator('.page-body')
    .filter({ visible: true })
    .last()
    .evaluate(body => body.scrollHeight + 200)
  await page.setViewportSize({ width: 390, height: Math.min(height, 6000) })
  await page.waitForTimeout(300)
}
await page.screenshot({ path: out })
console.log(out)
await browser.close()
