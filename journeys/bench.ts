/**
 * How fast the built app is, as a table. The processor is slowed four times and the network to 1.6 Mbit/s with 150 ms, as on a cheap
 * phone. It never fails: a missed target is for a person to judge.
 */
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { availableParallelism, loadavg } from 'node:os'
import type { Browser, Page } from '@playwright/test'
import { logIn, phone, test } from './app'

/**
 * An odd number, so that the median is the value of a run that really took place.
 */
const RUNS = 9
const ORDERS = '/#/pages/apps/buyer/order/buyerOrderList?from=bench'

/**
 * Sorts the given array in place, so callers pass a fresh one from map or slice. Index length >> 1
 * is the middle: of 9 values the fifth smallest, of 199 the hundredth. An empty array gives
 * undefined in spite of the "!".
 */
const median = (values: number[]) => values.sort((a, b) => a - b)[values.length >> 1]!

/**
 * Each call gets a context of its own, so no run finds files that an earlier one cached. The
 * slowing holds for this one page, and the caller has to call close.
 */
async function cheapPhone(chrome: Browser) {
  const context = await chrome.newContext(phone)
  const page = await context.newPage()
  const tools = await context.newCDPSession(page)
  await tools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  await tools.send('Network.enable')
  // The rates are in bytes per second: 200,000 times 8 is the 1.6 Mbit/s, and the way up has half
  // of that.
  await tools.send('Network.emulateNetworkConditions', { offline: false, latency: 150, downloadThroughput: 2e5, uploadThroughput: 1e5 })
  return { page, tools, close: () => context.close() }
}

/** Measures the time to first paint, the time until the tab bar takes taps, and the script and style loaded by then. */
async function start(chrome: Browser, address: string) {
  const { page, close } = await cheapPhone(chrome)
  // Has to be set before goto, because it must run ahead of the page's own scripts.
  await page.addInitScript(() => {
    const look = () => {
      const tabs = document.querySelector('.tabs')?.getBoundingClientRect()
      // elementFromPoint gives what lies on top, so a tab bar that something still covers does not
      // count as ready.
      const hit = tabs && document.elementFromPoint(tabs.left + 5, tabs.bottom - 5)
      if (hit?.closest('.tabs')) setTimeout(() => ((window as any).ready = performance.now()))
      else requestAnimationFrame(look)
    }
    requestAnimationFrame(look)
  })
  await page.goto(address)
  // The paint entry may come later than the tab bar, so both are awaited before the figures are
  // read.
  await page.waitForFunction(() => (window as any).ready && performance.getEntriesByName('first-contentful-paint').length)
  const figures = await page.evaluate(() => {
    const { ready } = window as any as { ready: number }
    const files = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
    // A file that ends after ready is left out. The document itself is no resource entry, so it is
    // not weighed.
    const come = files.filter(({ name, responseEnd }) => /\.(js|css)$/.test(name) && responseEnd <= ready)
    return {
      seen: performance.getEntriesByName('first-contentful-paint')[0]!.startTime,
      ready,
      weight: come.reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0),
    }
  })
  await close()
  return figures
}

/** Taps the first button with these words, and gives the milliseconds until another page is drawn. */
const tap = (page: Page, words: string) =>
  page.evaluate(words => {
    const shown = () => [...document.querySelectorAll<HTMLElement>('.page-host')].find(host => host.style.display !== 'none')!
    // The clock is the page's own, so the way between the test and the browser is not counted.
    const [from, begun] = [shown(), performance.now()]
    const buttons = [...from.querySelectorAll('button')]
    buttons.find(button => (button.ariaLabel ?? button.textContent)!.trim() === words)!.click()
    return new Promise<number>(resolve => {
      const look = () => {
        // Another host alone is not enough: it must already hold a .page, or an empty host would
        // pass as drawn.
        if (shown() !== from && shown().querySelector('.page')) setTimeout(() => resolve(performance.now() - begun))
        else requestAnimationFrame(look)
      }
      requestAnimationFrame(look)
    })
  }, words)

async function openOrders(chrome: Browser, site: string) {
  const { page, ...more } = await cheapPhone(chrome)
  await logIn(page.context(), site, 'buyer')
  // Kept apart from the login, so that scroll can put its route in place before the list is first
  // asked for.
  const show = async () => {
    await page.goto(site + ORDERS)
    await page.getByRole('article').first().waitFor()
  }
  return { page, show, ...more }
}

/** The time from a tap to a page whose code is already loaded, and the heap's growth from the 20th page to the 200th. */
async function leaf(chrome: Browser, site: string) {
  const { page, tools, show, close } = await openOrders(chrome, site)
  await show()
  const heap = async () => {
    await page.waitForTimeout(1000)
    // Without a forced collection, garbage that merely waits to be collected would look like
    // growth.
    await tools.send('HeapProfiler.collectGarbage')
    return (await tools.send('Runtime.getHeapUsage')).usedSize
  }
  const times: number[] = []
  let early = 0
  for (let count = 1; count <= 200; count++) {
    times.push(await tap(page, '查看详情'))
    await tap(page, '返回')
    if (count === 20) early = await heap()
  }
  const growth = (await heap()) / early - 1
  await close()
  // The first tap still has to load the page's code, so it is dropped and 199 times remain.
  return { drawn: median(times.slice(1)), growth }
}

/** The longest time from one frame to the next while a list of 1,000 rows is flung through at its head, its middle and its end. */
async function scroll(chrome: Browser, site: string) {
  const { page, show, close } = await openOrders(chrome, site)
  await page.route('**/order/list.htm', async route => {
    // The "&" keeps pageNumber=10 and the like from passing as page 1. Later pages are empty, so
    // the list ends at 1,000 rows.
    if (!route.request().postData()!.includes('pageNumber=1&')) return route.fulfill({ json: { result: [] } })
    const answer = await (await route.fetch()).json()
    // The first ten rows of the real answer are repeated, each copy with its own number: row 10 is
    // row 0 again, but as DD10.
    const result = Array.from({ length: 1000 }, (_, i) => ({ ...answer.result[i % 10], ORDER_BILLCODE: 'DD' + i }))
    await route.fulfill({ json: { ...answer, result } })
  })
  await show()
  await page.waitForTimeout(2000)
  const longest = await page.evaluate(async () => {
    const list = [...document.querySelectorAll('.page-body')].at(-1)!
    const frame = () => new Promise<number>(requestAnimationFrame)
    let longest = 0
    for (const part of [0, 0.5, 0.95]) {
      list.scrollTop = list.scrollHeight * part
      await new Promise(resolve => setTimeout(resolve, 1000))
      // The clock starts only after a second of rest, so the jump to this part is not measured,
      // just the 120 steps of 100 px.
      let last = await frame()
      for (let count = 0; count < 120; count++) {
        list.scrollTop += 100
        const now = await frame()
        longest = Math.max(longest, now - last)
        last = now
      }
    }
    return longest
  })
  await close()
  return longest
}

test('bench', async ({ site, chrome }) => {
  // The blank page has a .tabs element too, so start can measure it in the same way as the app.
  const nothing = createServer((_, reply) => void reply.setHeader('content-type', 'text/html').end('<title>blank</title><p class="tabs">.'))
  await new Promise<void>(resolve => nothing.listen(0, '127.0.0.1', resolve))
  const blankSite = `http://127.0.0.1:${(nothing.address() as AddressInfo).port}`

  const runs: Record<'app' | 'blank', Awaited<ReturnType<typeof start>>[]> = { app: [], blank: [] }
  // App and blank page take turns, so a machine that grows slower meanwhile slows both.
  for (let run = 0; run < RUNS; run++) {
    runs.app.push(await start(chrome, site))
    runs.blank.push(await start(chrome, blankSite))
  }
  nothing.close()
  const [seen, ready] = (['seen', 'ready'] as const).map(figure => ({
    app: median(runs.app.map(run => run[figure])),
    blank: median(runs.blank.map(run => run[figure])),
  }))
  const weight = median(runs.app.map(run => run.weight))
  const { drawn, growth } = await leaf(chrome, site)
  const longest = Math.round(await scroll(chrome, site))

  const s = (ms: number) => (ms / 1000).toFixed(2) + ' s'
  // The target for the home tab moves with the machine: if the blank page is ready after 0.90 s,
  // the app has until 1.50 s. A row without a target gets no verdict.
  const rows: [what: string, app: string, blank?: string, target?: string, met?: boolean][] = [
    ['start screen seen', s(seen!.app), s(seen!.blank)],
    ['home tab drawn and ready for taps', s(ready!.app), s(ready!.blank), s(ready!.blank + 600), ready!.app <= ready!.blank + 600],
    ['script and style until then, compressed', (weight / 1000).toFixed(1) + ' kB', '', '50 kB', weight <= 50_000],
    ['from a tap to a page whose code is loaded', drawn.toFixed(0) + ' ms', '', '100 ms', drawn <= 100],
    ['longest frame while 1,000 rows scroll', longest + ' ms', '', '50 ms', longest <= 50],
    ['heap from the 20th page opened to the 200th', (growth * 100).toFixed(1) + ' %', '', '10 %', growth <= 0.1],
  ]
  const line = (what: string, app: string, blank = '', target = '', met = '') =>
    [what.padEnd(44), app.padStart(8), blank.padStart(11), target.padStart(9), met].join('  ').trimEnd()
  console.log(
    [
      line('', 'app', 'blank page', 'at most'),
      ...rows.map(([what, app, blank, target, met]) => line(what, app, blank, target, target && (met ? 'met' : 'MISSED'))),
      ...(loadavg()[0]! > availableParallelism()
        ? ['This machine is busy with other work: the times are longer than they should be.']
        : []),
    ].join('\n'),
  )
})
