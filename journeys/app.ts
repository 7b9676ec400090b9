/** What every journey starts from: the built app on a server of its own, and people who are logged in. */
import { createHash } from 'node:crypto'
import { test as base, type Browser, type BrowserContext, type Page } from '@playwright/test'
import { preview } from 'vite'
import { launch } from './browser'
export { expect } from '@playwright/test'

export const PASSWORD = 'Yunda@2025'
export const phone = { viewport: { width: 390, height: 844 }, deviceScaleFactor: 2, isMobile: true, hasTouch: true, locale: 'zh-CN' }

/** Logs in without the login screen, and returns the entries that the app would keep in its storage. */
export async function session(site: string, user: string): Promise<Record<string, string>> {
  const manage = /^(regulator|keeper)/.test(user)
  const form = new URLSearchParams({ userId: user, pwd: createHash('md5').update(PASSWORD).digest('hex') })
  const answer = await fetch(`${site}/stand-in/${manage ? 'manage' : 'client'}/qvpaas/login/doAppLogin.htm`, { method: 'POST', body: form })
  const who = (await answer.json()).data.user
  const name = manage ? 'BWX-Z1DD-H5B4-GZ061Y97' : 'UDA-I98F-2O1R-9BO82DV3'
  const kept = { sessionID: `${name}=${who.userId}@${who.tokenId}`, bidding_user: who, currentSystem: manage ? 'manage' : 'client' }
  // As in the app, no `null` of the answer is kept.
  return Object.fromEntries(
    Object.entries(kept).map(([key, value]) => ['lyyd.' + key, JSON.stringify(value, (_, each) => each ?? undefined)]),
  )
}

/** Logs in, and puts those entries into localStorage before the app starts. */
export async function logIn(context: BrowserContext, site: string, user: string) {
  await context.addInitScript(
    held => {
      // Only once, or a reload would undo a logout. An outside page in a frame has no storage.
      if (window !== window.top || sessionStorage.begun) return
      sessionStorage.begun = 'yes'
      for (const [key, value] of Object.entries(held)) localStorage.setItem(key, value)
    },
    await session(site, user),
  )
}

interface World {
  /** Opens the app on a new phone, logged in as a user or as a visitor, on the given page; `prepare` runs before the app loads. */
  open(as?: string, path?: string, prepare?: (context: BrowserContext) => Promise<unknown>, start?: string): Promise<Page>
  /** Makes the stand-in misbehave for one operation: 500, 1, 2, 3, 'silent', 'slow' or 'thin'; 'none' restores it. */
  trouble(name: string, how: string | number): Promise<void>
}

export const test = base.extend<World, { site: string; chrome: Browser }>({
  site: [
    async ({}, use) => {
      // While developing, use a running server to skip the build: SITE=http://localhost:5173
      if (process.env.SITE) return void (await use(process.env.SITE))
      const server = await preview({ preview: { port: 0, host: '127.0.0.1' }, logLevel: 'warn' })
      const { port } = server.httpServer.address() as { port: number }
      await use(`http://127.0.0.1:${port}`)
      await server.close()
    },
    { scope: 'worker', timeout: 60_000 },
  ],
  chrome: [
    async ({}, use) => {
      const browser = await launch()
      await use(browser)
      await browser.close()
    },
    { scope: 'worker', timeout: 60_000 },
  ],
  open: async ({ site, chrome }, use) => {
    // Each journey finds the server as it was at its start.
    await fetch(`${site}/stand-in/desk`, { method: 'POST', body: new URLSearchParams() })
    const contexts: { close(): Promise<void> }[] = []
    const faults: string[] = []
    await use(async (as, path = '', prepare, start = '/') => {
      // Nobody looks at these screens, so they are drawn with a quarter of the pixels.
      const context = await chrome.newContext({ ...phone, deviceScaleFactor: 1, baseURL: site })
      contexts.push(context)
      if (as) await logIn(context, site, as)
      await prepare?.(context)
      // A developer's edit must not reload the page in the midst of a journey.
      if (process.env.SITE) await context.routeWebSocket(/.*/, () => {})
      const page = await context.newPage()
      page.on('pageerror', fault => faults.push(String(fault.stack ?? fault)))
      // Rendering errors are caught and logged, so console errors count as faults. Failed network requests are expected and don't.
      page.on('console', line => {
        if (line.type() === 'error' && !/^Failed to load resource|ERR_/.test(line.text())) faults.push(line.text())
      })
      await page.goto(start + (path && '#' + path))
      return page
    })
    for (const context of contexts) await context.close()
    if (faults.length) throw new Error('Uncaught in the app:\n' + [...new Set(faults.map(fault => fault.slice(0, 800)))].join('\n'))
  },
  trouble: async ({ site }, use) => {
    await use(async (name, how) => {
      await fetch(`${site}/stand-in/desk`, { method: 'POST', body: new URLSearchParams({ name, how: String(how) }) })
    })
  },
})
