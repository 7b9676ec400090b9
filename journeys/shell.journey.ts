/** The phone's side of the app (src/shell) in a browser, over stand-ins for the native halves of its plug-ins. */
import type { BrowserContext, Page } from '@playwright/test'
import { expect, session, test } from './app'
import { box, button, cards, choose, fromMenu, tap, type } from './taps'

/**
 * Crosses from the page to Node as plain data, so it holds only text, records and lists. A list in
 * `data` is what marks a multipart body; text is sent as it is.
 */
interface Asked {
  url: string
  method: string
  headers: Record<string, string>
  data?: string | Part[]
}
/**
 * The value of a part whose type is 'string' is text; that of every other type is the base64 of a
 * file's bytes, and only then do `fileName` and `contentType` reach the body.
 */
type Part = Record<'type' | 'key' | 'value' | 'fileName' | 'contentType', string>

/** A multipart body as Android writes it: file names take one byte per character (Latin-1), the values are left intact. */
function written(parts: Part[]) {
  // The delimiter must match the `boundary=part` that `sendNatively` adds to the content type. A
  // file name that nobody encoded beforehand gets damaged here: of 合 (U+5408) Latin-1 keeps the
  // low byte alone, 0x08.
  const lines = parts.flatMap(({ type, key, value, fileName, contentType }) => [
    Buffer.from(`--part\r\nContent-Disposition: form-data; name="${key}"`),
    Buffer.from(type === 'string' ? '' : `; filename="${fileName}"\r\nContent-Type: ${contentType}`, 'latin1'),
    Buffer.from('\r\n\r\n'),
    Buffer.from(value, type === 'string' ? 'utf8' : 'base64'),
    Buffer.from('\r\n'),
  ])
  return Buffer.concat([...lines, Buffer.from('--part--\r\n')])
}

/** Emulates a phone with `texts` in its storage. The page's requests are sent from Node, where a Cookie header can be set. */
const phone = (platform: 'android' | 'ios', texts: Record<string, string>) => async (context: BrowserContext) => {
  // Runs in Node, not in the page, so the browser's rules about headers and origins don't apply to
  // the request. It has to be exposed before the page loads, because `send` looks it up on the
  // window.
  await context.exposeFunction('sendNatively', async ({ url, method, headers, data }: Asked) => {
    // The delimiter is known only to whoever writes the body, so the content type is completed
    // here. The header must come under its lower-case name, or the result would read "undefined;
    // boundary=part".
    const whole = Array.isArray(data)
      ? { headers: { ...headers, 'content-type': headers['content-type'] + '; boundary=part' }, body: written(data) }
      : { headers, body: data }
    const answer = await fetch(url, { method, ...whole })
    // Only plain data gets back to the page, so the body is read as text and the headers are
    // turned into an object. Their names are lower-case by then, which `parsed` relies on when it
    // looks for 'content-type'.
    return { status: answer.status, data: await answer.text(), headers: Object.fromEntries(answer.headers) }
  })
  // Runs in the page before the app's own scripts, so that Capacitor finds a native side from the
  // start. The function is sent over as source and sees nothing of this module, hence the
  // arguments. Each load begins again with `texts`: what was stored, recorded or counted before is
  // gone.
  await context.addInitScript(
    ([platform, texts]) => {
      const [here, held, cookies] = [window as any, new Map(Object.entries(texts)), new Map<string, string>()]
      // iOS sends the cookies that it keeps, in place of a header's.
      const cookie = ({ url, headers }: Asked) =>
        platform === 'ios'
          ? [...cookies].flatMap(([key, text]) => (url.startsWith(key.split(' ')[0]!) ? text : [])).join('; ')
          : headers.cookie
      // The cookie is spread in last, so that on iOS it displaces a header set by the app, while
      // on Android it is that same header again.
      const send = (ask: Asked) => here.sendNatively({ ...ask, headers: { ...ask.headers, cookie: cookie(ask) ?? '' } })
      /** iOS parses whatever is called JSON, and hands over its parser's error. */
      const parsed = (answer: any) => {
        try {
          // On Android the body stays text even when it is called JSON, so the app has to cope
          // with both a string and a ready object.
          if (platform === 'ios' && answer.headers?.['content-type']?.includes('json')) answer.data = JSON.parse(answer.data)
        } catch {
          answer.data = '未能读取数据，因为它的格式不正确。'
        }
        return answer
      }
      // Texts of downloaded files under the path that was asked for, without the `/cache/` that
      // `downloadFile` puts in front of its answer.
      const files = new Map<string, string>()
      // Numbers the web views from 1. The tests count on it when they report events for 'view 1'
      // or 'view 2'.
      let views = 0
      // Every native call in order, as a pair of method and options. The plug-in's name is left
      // out, so methods of the same name share one list.
      here.calls = []
      const native: Record<string, Record<string, (options: any) => unknown>> = {
        App: { exitApp: () => (here.left = true), getInfo: () => ({ version: '1.0.203', build: '2026090301' }) },
        Camera: {
          // A test sets `taking` to a photo, or to a promise that never settles; as long as it is
          // unset, the camera refuses.
          getPhoto: () => here.taking ?? Promise.reject(new Error('User denied access to camera')),
          // With `reading` set, the test decides when the album answers; otherwise two pictures
          // come at once.
          pickImages: () => here.reading?.() ?? { photos: Array(2).fill({ webPath: '/icon.svg', format: 'png' }) },
        },
        CapgoInAppBrowser: {
          openWebView: () => ({ id: `view ${++views}` }),
          ...Object.fromEntries(['show', 'close', 'setUrl', 'clearAllCookies'].map(name => [name, () => {}])),
        },
        Filesystem: {
          async downloadFile({ path, ...ask }) {
            // Only a download that names its method is really fetched and can be read back
            // afterwards. Any other just gets a path, which is enough for the viewer.
            if (ask.method) files.set(path, (await send(ask)).data)
            return { path: `/cache/${path}` }
          },
          readFile: ({ path }) => ({ data: files.get(path) }),
          deleteFile: ({ path }) => files.delete(path),
          mkdir() {},
          rmdir() {},
        },
        FileViewer: { openDocumentFromLocalPath: ({ path }) => (path.endsWith('.pdf') ? undefined : Promise.reject(new Error('No app'))) },
        SecureStoragePlugin: { get: () => ({ value: '' }) },
        CapacitorCookies: {
          // Address and name together form the key, so a cookie set twice is replaced, and
          // deleting it takes the same address. For iOS, `cookie` cuts the key at its space and
          // sends the text to each URL that begins with that address.
          setCookie: ({ url, key, value }) => cookies.set(`${url} ${key}`, `${key}=${value}`),
          deleteCookie: ({ url, key }) => cookies.delete(`${url} ${key}`),
        },
        CapacitorHttp: { request: async ask => parsed(await send(ask)) },
        Preferences: {
          keys: () => ({ keys: [...held.keys()] }),
          get: ({ key }) => ({ value: held.get(key) ?? null }),
          set: ({ key, value }) => held.set(key, value),
          remove: ({ key }) => held.delete(key),
        },
      }
      here.CapacitorCustomPlatform = { name: platform }
      // Capacitor's core builds on an object of this name that is already on the window, and
      // learns from `PluginHeaders` which methods have a native half. The list is derived from
      // `native`, so a method added there needs no second entry.
      here.Capacitor = {
        isNativePlatform: () => true,
        PluginHeaders: Object.entries(native).map(([name, methods]) => ({
          name,
          methods: [
            ...Object.keys(methods).map(name => ({ name, rtype: 'promise' })),
            ...['addListener', 'removeListener'].map(name => ({ name, rtype: 'callback' })),
          ],
        })),
        // The call is recorded before it runs, so one that fails or never answers counts too. As
        // the function is async, plain results become promises and a thrown error becomes a
        // rejection.
        nativePromise: async (plugin: string, method: string, options: unknown) => (
          here.calls.push([method, options]),
          native[plugin]![method]!(options)
        ),
        // A listener is put on the window under its event's name, where `report` and the back
        // key's tests call it. A second listener for the same event takes the place of the first.
        nativeCallback: (_plugin: string, method: string, { eventName }: any, run: () => void) =>
          method === 'addListener' && (here[eventName] = run),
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
  // Two presses have led from the order to the list and from there to the home page; `left` is set
  // by `exitApp` alone, so the app must still be open before the third.
  expect(await left()).toBeUndefined()
  await press()
  expect(await left()).toBe(true)
})

test('a file goes up with its Chinese name', async ({ open, site }) => {
  const pending = '/pages/apps/sellerContract/contractPending?from=start'
  const page = await open(undefined, pending, phone('android', await session(site, 'seller')))
  await page.getByRole('button', { name: '合同登记' }).first().tap()
  // Waiting starts before the tap, since a chooser that opened earlier would be missed.
  const chooser = page.waitForEvent('filechooser')
  await page.getByText('点击上传').tap()
  // The name has both things that a part's header can't carry as they are: a quote, which would
  // end `filename="…"` early, and characters beyond Latin-1.
  await (await chooser).setFiles({ name: '购销"合同.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') })
  await expect(page.getByText(/购销"合同-\w+\.pdf/)).toBeVisible()
})

/** `calls` lists the arguments of the calls to a native method; `report` fires a native event. */
const calls = (page: Page, method: string) =>
  page.evaluate(method => ((window as any).calls as [string, any][]).filter(([name]) => name === method).map(([, given]) => given), method)
const report = (page: Page, event: string, given?: object) =>
  page.evaluate(([event, given]) => (window as any)[event](given), [event, given] as const)
const homeTab = (page: Page) => page.getByRole('tab', { name: '首页' }).filter({ visible: true })
const LOGIN = '/pages/index/login/login'

test('a page from outside opens in the web view, never in a frame, and closes with it', async ({ open, site }) => {
  const page = await open(undefined, LOGIN, phone('ios', {}))
  await page.getByText('中台系统登录').tap()
  await expect
    .poll(() => calls(page, 'openWebView'))
    .toMatchObject([{ title: '调度中台', url: `${site}/stand-in/client/qvpaas/login/index.htm` }])
  await expect(page.locator('iframe')).toHaveCount(0)
  expect(await calls(page, 'clearAllCookies')).toHaveLength(1)

  // No view was opened under this id, so the event must not close the page; 'view 1' is the first
  // that `openWebView` gave out.
  await report(page, 'closeEvent', { id: 'an earlier view' })
  await expect(page.getByText('欢迎您登录')).toBeHidden()
  await report(page, 'closeEvent', { id: 'view 1' })
  await page.getByLabel('回到首页').tap()
  await expect(homeTab(page)).toBeVisible()
})

for (const platform of ['android', 'ios'] as const)
  test(`${platform}: a trade contract is opened and sealed`, async ({ open, site }) => {
    const approval = '/pages/apps/buyerContract/contractApproval?from=menu'
    const page = await open(undefined, approval, phone(platform, await session(site, 'buyer')))
    // A locator is looked up anew at each use, so this means the first card that has the button 签章
    // at that moment.
    const contract = cards(page)
      .filter({ has: button(page, '签章') })
      .first()
    await contract.getByText('查看').first().tap()
    await page.locator('.file-list').getByRole('button').first().tap()
    await expect.poll(() => calls(page, 'openDocumentFromLocalPath')).toHaveLength(1)
    await tap(page, '关闭')
    await tap(contract, '签章')
    await choose(page, '选择签章人', '公章')
    await tap(page, '确认')
    await expect.poll(() => calls(page, 'openWebView')).toMatchObject([{ url: expect.stringMatching(/^http.*sign/) }])
  })

test('a phone refuses every frame', async ({ open }) => {
  const page = await open(undefined, '', phone('ios', {}))
  await expect(homeTab(page)).toBeVisible()
  // The browser logs the refusal, which would count as a fault of the app.
  page.removeAllListeners('console')
  const refusal = page.evaluate(
    () =>
      new Promise(resolve => {
        // Listening begins before the frame is added, or the violation could pass unheard.
        document.addEventListener('securitypolicyviolation', event => resolve(event.violatedDirective))
        // The address is the app's own, so the frame is refused for being a frame and not for
        // where it leads.
        document.body.append(Object.assign(document.createElement('iframe'), { src: '/icon.svg' }))
      }),
  )
  expect(await refusal).toBe('frame-src')
})

test('a signing page outlasts the web view, and leads back into the same signing', async ({ open, site }) => {
  const page = await open(undefined, '', phone('android', await session(site, 'borrower')), '/journeys/inside.html')
  await expect(homeTab(page)).toBeVisible()
  const url = 'https://seals.example/sign?ticket=1'
  await page.evaluate(signUrl => {
    // `toSigning` returns the function that takes the server's answer; that answer is written out
    // below, so the test knows the signing address in advance.
    const begin = window.inside.toSigning('/pages/apps/supply/financing/scfApply/sign', { save() {}, list: '/pages/index/indexAll' })
    begin({ code: 0, data: { signData: { signUrl } } })
  }, url)
  await expect.poll(() => calls(page, 'openWebView')).toMatchObject([{ url, closeAction: 'hide' }])

  // The close button only hides the web view; the back key closes it.
  await report(page, 'hideEvent', { id: 'view 1' })
  await expect(page.getByRole('button', { name: '提交' })).toBeVisible()
  await page.getByText('继续办理').tap()
  // Once for the back key, and once more to bring it back.
  await expect.poll(() => calls(page, 'show')).toEqual([{ id: 'view 1' }, { id: 'view 1' }])
  await report(page, 'closeEvent', { id: 'view 1' })
  await page.getByText('继续办理').tap()
  // Once closed, a view can't be shown again, so going on opens another at the same address. The
  // list covers all calls since the page loaded, hence two entries, and the new view is 'view 2'.
  await expect.poll(() => calls(page, 'openWebView')).toMatchObject([{ url }, { url }])

  await report(page, 'hideEvent', { id: 'view 2' })
  await report(page, 'backButton')
  await expect.poll(() => calls(page, 'close')).toEqual([{ id: 'view 2' }])
})

test("an attachment goes to the phone's viewer, never to the web view", async ({ open, site }) => {
  const files = `${site}/stand-in/files/`
  const page = await open(undefined, '', phone('android', {}), '/journeys/inside.html')
  await expect(homeTab(page)).toBeVisible()
  const show = (name: string) =>
    page.evaluate(
      url => window.inside.open('/pages/apps/multipleOperations/evaluationManagement/evaluationImageView', { url }),
      files + name,
    )

  await show('磅单.pdf')
  await expect.poll(() => calls(page, 'openDocumentFromLocalPath')).toEqual([{ path: '/cache/documents/磅单.pdf' }])
  await page.getByRole('button', { name: '打开附件' }).tap()
  await expect.poll(() => calls(page, 'openDocumentFromLocalPath')).toHaveLength(2)

  // The viewer takes nothing but names ending in .pdf, so this one is rejected and the app has to
  // say so instead of falling back on the web view.
  await show('page.html')
  await expect(page.getByText('请下载相关应用，打开.html')).toBeVisible()
  expect(await calls(page, 'openWebView')).toEqual([])
})

test('a refused camera is told, and the album gives several pictures', async ({ open, site }) => {
  const page = await open(undefined, '/pages/apps/coSeller/upSellNew', phone('android', await session(site, 'seller')))
  await page.getByLabel('上传商品图片').tap()
  await page.getByRole('button', { name: '确定' }).tap()
  await page.getByText('拍照', { exact: true }).tap()
  await expect(page.getByText('请在手机设置中允许本应用使用相机')).toBeVisible()
  await expect(page.getByText('从相册选择')).toHaveCount(0)
  await page.getByLabel('上传商品图片').tap()
  await page.getByText('从相册选择').tap()
  await expect(page.getByRole('group', { name: '商品图片' }).locator('img')).toHaveCount(2)
})

test('pictures that the phone was still reading when their form was left lock no other page', async ({ open, site, trouble }) => {
  const page = await open(undefined, '/pages/apps/coSeller/upSellNew', phone('android', await session(site, 'seller')))
  await trouble('fileupload/upload.htm', 'slow')
  // Does nothing until the picture's request arrives; the route then puts in the function that
  // lets that request go on.
  let read = () => {}
  await page.route('**/icon.svg', async route => {
    await new Promise<void>(resolve => (read = resolve))
    return route.fallback()
  })
  await page.getByLabel('上传商品图片').tap()
  await page.getByRole('button', { name: '确定' }).tap()
  const reading = page.waitForRequest('**/icon.svg')
  await page.getByText('从相册选择').tap()
  await reading
  await page.evaluate(() => (window as any).backButton())
  await expect(page.getByRole('tab', { name: '首页' })).toBeVisible()
  // The route goes first, so that pictures requested from now on aren't held; `read` then frees
  // the one already waiting.
  await page.unroute('**/icon.svg')
  read()
  const uploads = async () => (await calls(page, 'request')).filter(({ url }) => url.includes('upload.htm')).length
  await expect.poll(uploads).toBe(2)
  // Gives a notice that comes late the time to appear; a count taken at once could be zero too
  // early.
  await page.waitForTimeout(500)
  expect(await page.getByText('正在上传').count()).toBe(0)
})

/** From now on the album's pictures take their time. As on an iPhone, only the latest call is answered, with whatever is `ready` first. */
const readSlowly = (page: Page) =>
  page.evaluate(() => {
    const here = window as any
    // There is a single `answer`, so each new call to the album overwrites the resolver of the one
    // before, whose promise then stays open for good.
    here.reading = () => new Promise(resolve => (here.answer = resolve))
    here.ready = (count: number) => here.answer({ photos: Array(count).fill({ webPath: '/icon.svg', format: 'png' }) })
  })
const ready = (page: Page, count: number) => page.evaluate(count => (window as any).ready(count), count)
const READING = '正在读取图片'
const pictures = (page: Page) => page.getByRole('group', { name: '商品图片' }).filter({ visible: true }).locator('img')
async function openAlbum(page: Page) {
  await page.evaluate(() => window.inside.open('/pages/apps/coSeller/upSellNew'))
  await page.getByLabel('上传商品图片').filter({ visible: true }).tap()
  const notice = page.getByRole('button', { name: '确定' })
  // The notice doesn't come every time, so whichever of the two appears first ends the wait; only
  // then is it certain whether there is a notice to tap away.
  await notice.or(page.getByText('从相册选择')).first().waitFor()
  if (await notice.isVisible()) await notice.tap()
  await page.getByText('从相册选择').tap()
}

test('a form waits for its pictures; a camera that never answers holds up nothing', async ({ open, site }) => {
  const page = await open(undefined, '', phone('android', await session(site, 'seller')), '/journeys/inside.html')
  await expect(homeTab(page)).toBeVisible()
  await readSlowly(page)
  await openAlbum(page)
  await expect(page.getByText(READING)).toBeVisible()
  await ready(page, 2)
  await expect(pictures(page)).toHaveCount(2)
  await expect(page.locator('.mask')).toHaveCount(0)

  // Without `void` the promise would be the result, and `evaluate` would wait for it forever.
  await page.evaluate(() => void ((window as any).taking = new Promise(() => {})))
  await page.getByLabel('上传商品图片').tap()
  await page.getByText('拍照', { exact: true }).tap()
  await expect.poll(() => calls(page, 'getPhoto')).toHaveLength(1)
  await page.waitForTimeout(500)
  await expect(page.locator('.mask')).toHaveCount(0)
  await page.getByLabel('上传商品图片').tap()
  await page.getByText('从相册选择').tap()
  await expect(page.getByText(READING)).toBeVisible()
  await ready(page, 1)
  // Two from the first reading and one from the second; the unanswered camera adds none.
  await expect(pictures(page)).toHaveCount(3)
})

test('a sheet in which something was typed can be closed while the phone reads its pictures', async ({ open, site }) => {
  const page = await open(undefined, '', phone('android', await session(site, 'seller')), '/journeys/inside.html')
  await expect(homeTab(page)).toBeVisible()
  await readSlowly(page)
  await page.evaluate(async () => {
    const { sheet, FormSheet, files, text } = await window.inside.ui()
    const fields = [text('联系人', 'NAME'), files('资质', 'files', { pictures: true })]
    sheet(FormSheet, {
      title: '上传资质',
      row: window.inside.reactive({ NAME: '', files: [] }),
      fields,
      action: { text: '确定', run() {} },
    })
  })
  await page.getByRole('textbox', { name: '联系人' }).fill('周明')
  await page.getByRole('button', { name: '上传资质' }).tap()
  await page.getByText('从相册选择').tap()
  await expect(page.getByText(READING)).toBeVisible()
  // Something has been typed, so the back key brings up a question instead of closing the sheet.
  // The first answer keeps the sheet and its reading, the second gives both up.
  await report(page, 'backButton')
  await page.getByRole('button', { name: '继续填写' }).tap()
  await expect(page.getByText(READING)).toBeVisible()
  await report(page, 'backButton')
  await page.getByRole('button', { name: '关闭', exact: true }).last().tap()
  await expect(page.getByRole('textbox', { name: '联系人' })).toHaveCount(0)
})

test('on an iPhone each form gets its own pictures, and the album opens over no other page', async ({ open, site }) => {
  const page = await open(undefined, '', phone('ios', await session(site, 'seller')), '/journeys/inside.html')
  await expect(homeTab(page)).toBeVisible()
  await readSlowly(page)
  const asked = async () => (await calls(page, 'pickImages')).length
  await openAlbum(page)
  await expect.poll(asked).toBe(1)
  await page.evaluate(() => window.inside.backBy(1))

  await openAlbum(page)
  await expect(page.getByText(READING)).toBeVisible()
  // The first form was left with its call unanswered, so the second one waits and shows the notice
  // without a call of its own. Those two pictures end the first call and belong to nobody; only
  // then comes call 2, whose single picture is the one counted.
  expect(await asked()).toBe(1)
  await ready(page, 2)
  await expect.poll(asked).toBe(2)
  await ready(page, 1)
  await expect(pictures(page)).toHaveCount(1)

  await openAlbum(page)
  await expect.poll(asked).toBe(3)
  await page.evaluate(() => window.inside.backBy(1))
  await openAlbum(page)
  await page.evaluate(() => window.inside.backBy(1))
  // Both forms are gone by now, the one that asked and the one that waited, so the answer must not
  // lead to a fourth call.
  await ready(page, 1)
  await page.waitForTimeout(500)
  expect(await asked()).toBe(3)
})

test('on an iPhone a picture over a half-filled form is closed by its cross and by a tap', async ({ open, site }) => {
  const page = await open(undefined, fromMenu('buyerPay/payPendingList'), phone('ios', await session(site, 'buyer')))
  await firstOrder(page).getByRole('heading').tap()
  await tap(page, '付款')
  await type(page, { 银行流水号: 'LS1' })
  await page.evaluate(() => void ((window as any).taking = { webPath: '/icon.svg', format: 'png' }))
  await page.route('**/*.png', route => route.fulfill({ path: 'public/icon.svg' }))
  await tap(page, '上传汇款凭证')
  await page.getByText('从相册选择').tap()
  const picture = page.locator('.file').getByRole('button').first()
  const view = page.locator('.van-image-preview')

  // Once by the cross and twice by the picture, so that closing by a tap is also tried on a view
  // that was opened again after such a tap.
  for (const close of [view.getByRole('button'), view.locator('img'), view.locator('img')]) {
    await picture.tap()
    await expect(view).toBeVisible()
    await close.tap()
    await expect(view).toHaveCount(0)
  }
  await expect(box(page, '银行流水号')).toHaveValue('LS1')
  await box(page, '银行流水号').tap()
  await expect(box(page, '银行流水号')).toBeFocused()
})

test('a forced update stays, whatever is tapped', async ({ open }) => {
  const page = await open(undefined, LOGIN, async context => {
    await phone('ios', {})(context)
    await context.addInitScript(() => {
      const { sendNatively } = window as any
      // One step above the 1.0.203 that `getInfo` reports, so the app takes itself for outdated.
      const newer = { status: 200, data: JSON.stringify({ results: [{ version: '1.0.204' }] }) }
      // `send` looks up `sendNatively` on the window at every request, so replacing it here is
      // enough; all other addresses still go to the real one.
      Object.assign(window, { sendNatively: (ask: Asked) => (ask.url.includes('store/lookup') ? newer : sendNatively(ask)) })
    })
  })
  const offer = page.getByText('发现新版本 1.0.204')
  await expect(offer).toBeVisible()
  await page.touchscreen.tap(20, 700)
  await report(page, 'backButton')
  // An offer that was closing might still be visible for a moment, so the check waits.
  await page.waitForTimeout(600)
  await expect(offer).toBeVisible()
  await expect(page.getByText('欢迎您登录')).toBeVisible()
})

test('a web view that is too old says so; one that lacks only newer functions runs the app', async ({ open }) => {
  const tooOld = await open(undefined, '', context => context.addInitScript(() => (CSS.supports = () => false)))
  await expect(tooOld.getByText('请升级系统 WebView')).toBeVisible()

  const older = await open('buyer', orders, context =>
    context.addInitScript(() => {
      // Each name is tried on each owner, though most pairs don't exist: deleting a property that
      // isn't there does no harm.
      for (const owner of [Array.prototype, String.prototype, Object, AbortSignal] as any[])
        for (const name of ['at', 'findLast', 'findLastIndex', 'replaceAll', 'hasOwn', 'timeout', 'toSorted', 'toReversed'])
          delete owner[name]
      // Without this property an attribute of the same name stays in the page, whatever its value.
      delete (HTMLElement.prototype as any).inert
    }),
  )
  await firstOrder(older).getByText('查看详情').tap()
  await expect(older.getByRole('heading', { name: '订单详情' })).toBeVisible()
})

test('a link into the app shows no page of its choosing, and logs nobody out', async ({ open, site }) => {
  const root = `${site}/stand-in/client/`
  const asked: string[] = []
  const follow = (link: string) => open('buyer', link, async context => context.on('request', request => asked.push(request.url())))

  for (const query of [
    'from=zhongtai&path=https://stranger.example/',
    `from=service&path=${root}qvpaas/login/doLoginOut.htm`,
    `path=${root}any.htm`,
  ])
    await expect((await follow(`/pages/index/login/zhongtai?${query}`)).getByText('页面地址有误')).toBeVisible()
  await expect((await follow('/pages/index/register/register?status=0')).getByText('欢迎注册账号')).toBeVisible()
  const page = await follow(LOGIN)
  // Requests under way must have been seen before `asked` is judged.
  await page.waitForLoadState('networkidle')
  await expect(homeTab(page)).toBeVisible()
  expect(await page.evaluate(() => localStorage['lyyd.sessionID'])).toBeTruthy()
  // The part behind the # is cut off, because the link itself carries these words there without
  // anything being fetched from them.
  expect(asked.filter(address => /doLoginOut|stranger|any\.htm/.test(address.split('#')[0]!))).toEqual([])
})

test('the licences lie where Android takes them into the app: under no name that begins with a dot', async ({ site }) => {
  expect(await (await fetch(`${site}/licenses.md`)).text()).toContain('Mozilla Public License')
})
