/**
 * Takes a picture of a page of the running app (npm start), for whoever works on it:
 *   node journeys/look.mjs /pages/apps/buyer/order/buyerOrderList [as=buyer] [out=/tmp/look.png] [tap=筛选] [tap=…] [full] [zoom=1.3]
 * "label=返回" taps what has that label, "fill=占位文字:内容" types into the box with that placeholder, "scroll=700" scrolls the page,
 * "wait=800" waits. These steps run in their order. "full" shows the page in its whole length, "as=nobody" what visitors see.
 */
import { logIn, phone } from './app'
import { launch } from './browser'

const [path = '', ...words] = process.argv.slice(2)
const steps = words.map(word => word.split(/=(.*)/s) as [name: string, value?: string])
const { as = 'buyer', out = '/tmp/look.png', zoom, full } = Object.fromEntries(steps.map(([name, value = 'yes']) => [name, value]))
const site = process.env.SITE ?? 'http://localhost:5173'

const browser = await launch()
const context = await browser.newContext(phone)
if (as !== 'nobody') await logIn(context, site, as)
// Somebody else's edit must not reload the page in the midst of its steps.
await context.routeWebSocket(/.*/, () => {})
const page = await context.newPage()
page.on('pageerror', fault => console.log('UNCAUGHT', fault.stack ?? fault))
page.on('console', line => ['error', 'warning'].includes(line.type()) && console.log(line.type(), line.text()))
await page.goto(`${site}/${path && '#' + path}`)
await page.waitForLoadState('networkidle')
await page.waitForTimeout(500)
if (zoom) await page.evaluate(z => document.documentElement.style.setProperty('--zoom', z), zoom)

const body = () => page.locator('.page-body').filter({ visible: true }).last()
const does: Record<string, (value: string) => Promise<unknown>> = {
  tap: text => page.getByText(text, { exact: true }).filter({ visible: true }).first().tap(),
  label: text => page.getByLabel(text, { exact: true }).filter({ visible: true }).first().tap(),
  fill: value => {
    const [hint = '', typed = ''] = value.split(/:(.*)/s)
    return page.getByPlaceholder(hint).filter({ visible: true }).first().fill(typed)
  },
  scroll: to => body().evaluate((list, to) => list.scrollTo(0, Number(to)), to),
  wait: time => page.waitForTimeout(Number(time)),
}
for (const [name, value = ''] of steps) {
  await does[name]?.(value)
  if (['tap', 'label', 'fill'].includes(name)) await page.waitForTimeout(700)
}
if (full) {
  const height = await body().evaluate(list => list.scrollHeight + 200)
  await page.setViewportSize({ ...phone.viewport, height: Math.min(height, 6000) })
  await page.waitForTimeout(300)
}
await page.screenshot({ path: out })
console.log(out)
await browser.close()
