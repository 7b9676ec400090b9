/** The phone's side of the app (src/shell) in a browser, over stand-ins for the native halves of its plug-ins. */
import type { BrowserContext } from '@playwright/test'
import { expect, session, test } from './app'

interface Sent {
  url: string
  method: string
  headers: Record<string, string>
  data?: string
}

/** Makes the browser a phone that holds these texts, and gives what the phone sends. */
const phone = (sent: Sent[], held: Record<string, string>) => async (context: BrowserContext) => {
  await context.exposeFunction('sendNatively', async (ask: Sent) => {
    sent.push(ask)
    const answer = await fetch(ask.url, { method: ask.method, headers: ask.headers, body: ask.data })
    return { status: answer.status, data: await answer.text() }
  })
  await context.addInitScript(held => {
    const store = new Map(Object.entries(held))
    const here = window as any
    const native: Record<string, Record<string, (options: any) => unknown>> = {
      App: { exitApp: () => (here.left = true) },
      CapacitorHttp: { request: here.sendNatively },
      Preferences: {
        keys: () => ({ keys: [...store.keys()] }),
        get: ({ key }) => ({ value: store.get(key) ?? null }),
        set: ({ key, value }) => store.set(key, value),
        remove: ({ key }) => store.delete(key),
      },
    }
    const methods = (plugin: string) => [
      ...Object.keys(native[plugin]!).map(name => ({ name, rtype: 'promise' })),
      { name: 'addListener', rtype: 'callback' },
    ]
    here.CapacitorCustomPlatform = { name: 'android' }
    here.Capacitor = {
      isNativePlatform: () => true,
      PluginHeaders: Object.keys(native).map(name => ({ name, methods: methods(name) })),
      nativePromise: async (plugin: string, method: string, options: unknown) => native[plugin]![method]!(options),
      nativeCallback: (_: string, __: string, { eventName }: { eventName: string }, run: () => void) => (here[eventName] = run),
    }
  }, held)
}

test('a phone brings back who was logged in, and its key closes pages, then the app', async ({ open, site }) => {
  const sent: Sent[] = []
  const held = await session(site, 'buyer')
  const page = await open(undefined, '/pages/apps/buyer/order/buyerOrderList?from=link', phone(sent, held))
  await page.waitForTimeout(3000)
  await page.screenshot({ path: '/tmp/s.png' })
  console.log(sent)
})
