/** The phone's side of the app (src/shell) in a browser, over stand-ins for the native halves of its plug-ins. */
import type { BrowserContext, Page } from '@playwright/test'
import { expect, session, test } from './app'

interface Asked {
  url: string
  method: string
  headers: Record<string, string>
  data?: string | Part[]
}
type Part = Record<'type' | 'key' | 'value' | 'fileName' | 'contentType', string>

/** An upload as Android writes it: one byte a letter, except in what is uploaded. */
function written(parts: Part[]) {
  const lines = parts.flatMap(({ type, key, value, fileName, contentType }) => [
    Buffer.from(`--part\r\nContent-Disposition: form-data; name="${key}"`),
    Buffer.from(type === 'string' ? '' : `; filename="${fileName}"\r\nContent-Type: ${contentType}`, 'latin1'),
    Buffer.from('\r\n\r\n'),
    Buffer.from(value, type === 'string' ? 'utf8' : 'base64'),
    Buffer.from('\r\n'),
  ])
  return Buffer.concat([...lines, Buffer.from('--part--\r\n')])
}

/** Makes the browser a phone that holds these texts; a page's request goes out from here, where a cookie may be a header. */
const phone = (platform: 'android' | 'ios', texts: Record<string, string>) => async (context: BrowserContext) => {
  await context.exposeFunction('sendNatively', async ({ url, method, headers, data }: Asked) => {
    const whole = Array.isArray(data)
      ? { headers: { ...headers, 'content-type': headers['content-type'] + '; boundary=part' }, body: written(data) }
      : { headers, body: data }
    const answer = await fetch(url, { method, ...whole })
    return { status: answer.status, data: await answer.text() }
  })
  await context.addInitScript(
    ([platform, texts]) => {
      const [here, held, cookies] = [window as any, new Map(Object.entries(texts)), new Map<string, string>()]
      // iOS sends the cookies that it keeps, in place of a header's.
      const cookie = ({ url, headers }: Asked) =>
        platform === 'ios'
          ? [...cookies].flatMap(([key, text]) => (url.startsWith(key.split(' ')[0]!) ? text : [])).join('; ')
          : headers.cookie
      const native: Record<string, Record<string, (options: any) => unknown>> = {
        App: { exitApp: () => (here.left = true) },
        CapacitorCookies: {
          setCookie: ({ url, key, value }) => cookies.set(`${url} ${key}`, `${key}=${value}`),
          deleteCookie: ({ url, key }) => cookies.delete(`${url} ${key}`),
        },
        CapacitorHttp: { request: ask => here.sendNatively({ ...ask, headers: { ...ask.headers, cookie: cookie(ask) ?? '' } }) },
        Preferences: {
          keys: () => ({ keys: [...held.keys()] }),
          get: ({ key }) => ({ value: held.get(key) ?? null }),
          set: ({ key, value }) => held.set(key, value),
          remove: ({ key }) => held.delete(key),
        },
      }
      here.CapacitorCustomPlatform = { name: platform }
      here.Capacitor = {
        isNativePlatform: () => true,
        PluginHeaders: Object.entries(native).map(([name, methods]) => ({
          name,
          methods: [...Object.keys(methods).map(name => ({ name, rtype: 'promise' })), { name: 'addListener', rtype: 'callback' }],
        })),
        nativePromise: async (plugin: string, method: string, options: unknown) => native[plugin]![method]!(options),
        nativeCallback: (_plugin: string, _method: string, { eventName }: any, run: () => void) => (here[eventName] = run),
      }
    },
    [platform, texts] as const,
  )
}

const orders = '/pages/apps/buyer/order/buyerOrderList?from=start'
const firstOrder = (page: Page) => page.getByRole('article').first()

for (const platform of ['android', 'ios'] as const)
  test(`${platform}: whoever was logged in still is, after the web view has lost its store`, async ({ open, site }) => {
    const page = await open(undefined, orders, phone(platform, await session(site, 'buyer')))
    await expect(firstOrder(page)).toBeVisible()
  })

test('the back key closes one page after the other, then the app', async ({ open, site }) => {
  const page = await open(undefined, orders, phone('android', await session(site, 'buyer')))
  const press = () => page.evaluate(() => (window as any).backButton())
  const left = () => page.evaluate(() => (window as any).left)

  await firstOrder(page).getByText('查看详情').tap()
  await expect(firstOrder(page)).toBeHidden()
  await press()
  await expect(firstOrder(page)).toBeVisible()
  await press()
  await expect(page.getByRole('tab', { name: '首页' })).toBeVisible()
  expect(await left()).toBeUndefined()
  await press()
  expect(await left()).toBe(true)
})

test('a file goes up with its Chinese name', async ({ open, site }) => {
  const pending = '/pages/apps/sellerContract/contractPending?from=start'
  const page = await open(undefined, pending, phone('android', await session(site, 'seller')))
  await page.getByRole('button', { name: '合同登记' }).first().tap()
  const chooser = page.waitForEvent('filechooser')
  await page.getByText('点击上传').tap()
  await (await chooser).setFiles({ name: '购销"合同.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') })
  await expect(page.getByText(/购销"合同-\w+\.pdf/)).toBeVisible()
})
