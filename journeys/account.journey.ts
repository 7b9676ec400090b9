/*
 * Drives the ways into and out of an account in a real browser: logging in by password or SMS,
 * logging out, replacing a password, registering a company, and what happens when a session ends.
 * Most journeys start as a visitor, whom `visit` brings to the login screen and `logIn` then takes
 * through the form. Faults set with `trouble` last until they are reset with 'none', so a journey
 * that goes on afterwards must clear them itself. Besides the screen, the journeys check storage,
 * cookies and request bodies, and listeners for these are set up before the tap that causes the
 * traffic.
 */
import type { Page } from '@playwright/test'
import { PASSWORD, expect, test } from './app'
import type { Inside } from './inside'
import { nextCall, says, shown, tap } from './taps'

/**
 * Exists in the browser page alone, so it may be used only within a callback that `page.evaluate`
 * runs there. In Node the name is undefined at run time.
 */
declare const inside: Inside

const typeAt = (page: Page, hint: string, text: string) => shown(page.getByPlaceholder(hint)).fill(text)
/**
 * Sorted, because the browser promises no order of the keys and the journeys compare whole lists.
 */
const stored = (page: Page) => page.evaluate(() => Object.keys(localStorage).sort())

/** The last code that the server sent to a mobile number. */
async function smsCode(site: string, mobile: string) {
  const desk = await (await fetch(`${site}/stand-in/desk`)).text()
  // Looks for the number, a full-width space, then the first six digits in a row. If no code was
  // sent to this number, the match is null and the journey stops here with a TypeError.
  return new RegExp(`${mobile}　\\D*(\\d{6})`).exec(desk)![1]!
}
/**
 * Gives a well-formed code that is sure to differ from the real one: 111111 becomes 222222, and
 * every other code becomes 111111.
 */
const wrong = (code: string) => (code === '111111' ? '222222' : '111111')

/** A visitor's way to the login screen. */
async function visit(page: Page) {
  await page.getByRole('tab', { name: '个人中心' }).click()
  await page.getByText('去登录').click()
  await says(page, '欢迎您登录')
  return page
}

async function logIn(page: Page, user: string, password = PASSWORD) {
  await typeAt(page, '请输入用户名', user)
  await typeAt(page, '请输入密码', password)
  await tap(page, '登录')
}

test('a password lets in, whatever went wrong before, and logging out leaves nothing of the user', async ({ open, trouble }) => {
  // The check for a newer version is never answered.
  const page = await visit(await open(undefined, '', context => context.route(/getNewInfo/, () => {})))
  await tap(page, '登录')
  await says(page, '请填写用户名')

  await logIn(page, 'buyer', 'Wrong@2025')
  await says(page, '用户名或密码错误')
  // An unanswered login must end in the time limit's message, and both boxes must keep their text
  // so that the user can simply try again.
  await trouble('login/doAppLogin.htm', 'silent')
  await typeAt(page, '请输入密码', PASSWORD)
  await tap(page, '登录')
  await says(page, '请求超时，请稍候重试')
  await expect(page.getByPlaceholder('请输入用户名')).toHaveValue('buyer')
  await expect(page.getByPlaceholder('请输入密码')).toHaveValue(PASSWORD)

  await trouble('login/doAppLogin.htm', 'none')
  // Waiting begins before the key is pressed, or the request could be gone before anyone listens.
  // The promise is awaited only afterwards.
  const sent = page.waitForRequest(/doAppLogin/)
  await page.getByPlaceholder('请输入密码').press('Enter')
  // The body is form-encoded, where the @ of the password would travel as %40. Looking for the
  // unencoded password would therefore pass even if it were sent.
  expect((await sent).postData()).not.toContain(encodeURIComponent(PASSWORD))
  await says(page, '常用功能')

  await page.getByRole('tab', { name: '个人中心' }).click()
  await says(page, '澄江煤业国际贸易有限公司临江经济技术开发区分公司')
  // A refused logout leaves the user logged in, so the same button must still be there for the
  // second attempt.
  await trouble('login/doAppLoginOut.htm', 1)
  await tap(page, '退出登录')
  await tap(page, '确定')
  await says(page, '操作失败')
  await trouble('login/doAppLoginOut.htm', 'none')
  await tap(page, '退出登录')
  await tap(page, '确定')
  await says(page, '欢迎您登录')
  // The next person at this browser finds neither the name nor the password.
  await expect(page.getByPlaceholder('请输入用户名')).toHaveValue('')
  await expect(page.getByPlaceholder('请输入密码')).toHaveValue('')
  // The whole list is compared, so any further key that outlives the logout, such as the session's
  // or the user's record, fails here.
  expect(await stored(page)).toEqual(['lyyd.currentSystem', 'lyyd.selectedIndex', 'lyyd.username'])
  // The session value has the form user@token, so an @ in the cookies would mean that it is still
  // there.
  expect(await page.evaluate(() => document.cookie)).not.toContain('@')
})

test('the eye shows what was typed since the login screen opened, and nothing that was filled in', async ({ open, trouble }) => {
  const page = await visit(await open())
  const password = page.getByPlaceholder('请输入密码')
  const eye = page.getByLabel(/^(显示|隐藏)密码$/)
  await logIn(page, 'buyer')
  await says(page, '常用功能')
  // With fault 2 the server reports the session as ended, and the next check of the login leads
  // back to the login screen, now with the password filled in.
  await trouble('home/isLogin.htm', 2)
  await page.getByRole('tab', { name: '个人中心' }).click()
  await says(page, '欢迎您登录')

  await expect(password).toHaveValue(PASSWORD)
  await expect(eye).toHaveCount(0)
  // Taking one character off a filled-in password leaves the rest of it in the box, so the eye
  // must stay away.
  await password.press('End')
  await password.press('Backspace')
  await expect(password).toHaveValue(PASSWORD.slice(0, -1))
  await expect(eye).toHaveCount(0)

  // Selecting everything first means that the typed text replaces the filled-in password
  // completely. Nothing secret from before is left, and the eye may appear.
  await password.press('Control+A')
  await password.pressSequentially('New')
  await eye.tap()
  await expect(password).toHaveAttribute('type', 'text')
  await expect(password).toHaveValue('New')

  // The browser fills in a password that it has saved.
  await password.evaluate((box: HTMLInputElement) => {
    // Setting the value by script and sending a plain Event imitates the browser. Unlike the event
    // of a key press, it carries no inputType.
    box.value = 'Saved@2025'
    box.dispatchEvent(new Event('input'))
  })
  // The password was being shown in clear when the browser filled the box, so it has to be hidden
  // again as well as lose its eye.
  await expect(password).toHaveAttribute('type', 'password')
  await expect(eye).toHaveCount(0)
})

test('the login forgets the ended session at once, and sends no password before it knows how', async ({ open, trouble }) => {
  const page = await open('buyer', '/pages/apps/buyer/order/buyerOrderList?from=journey', context =>
    context.route(/getPcRandCodeSet/, route => route.abort()),
  )
  await says(page, '查看详情')
  // This request marks the opening of the login screen. It is awaited from before the fault is
  // set, so that the very first one is caught.
  const first = page.waitForRequest(/getPcRandCodeSet/)
  await trouble('comp/app/buyer/order/list.htm', 2)
  await page.getByRole('tab', { name: '执行中' }).click()
  // There may be no cookie header at all, which is just as good, hence the empty default.
  expect((await (await first).allHeaders()).cookie ?? '').not.toContain('@')

  const sent: string[] = []
  page.on('request', request => request.url().includes('doAppLogin') && sent.push(request.postData()!))
  await logIn(page, 'buyer')
  await says(page, '请求超时，请稍候重试')
  // The login screen asks the server how to hash the password. While that request fails, no login
  // may go out, not even with a guessed method.
  expect(sent).toEqual([])
  // Playwright tries the newest matching route first, so this one answers in place of the aborting
  // route from the start of the journey.
  await page.context().route(/getPcRandCodeSet/, route => route.fulfill({ json: { code: 0, data: { isPassUseSm3: '1' } } }))
  await tap(page, '登录')
  await says(page, '常用功能')
  // SM3 gives 256 bits, which are 64 hex digits. An MD5 hash would have 32 and fail the pattern.
  expect(sent.join()).toMatch(/pwd=[0-9A-F]{64}$/)
})

test('a regulator logs in to the management side', async ({ open }) => {
  const page = await visit(await open())
  await logIn(page, 'regulator')
  await says(page, '该账号请切换到“调度中台”登录')
  await tap(page, '切换')
  await page.getByText('调度中台', { exact: true }).last().click()
  await tap(page, '确定')
  await says(page, '调度中台')
  // Name and password are not typed again, so this also shows that changing the system keeps the
  // form.
  await tap(page, '登录')
  await page.getByRole('tab', { name: '个人中心' }).click()
  await says(page, '临澄供应链监管有限公司')
  // Entries are stored as JSON, hence the quotation mark before the session's name. The name is
  // the one that `session` in app.ts uses for the management side.
  expect(await page.evaluate(() => localStorage['lyyd.sessionID'])).toMatch(/^"BWX-Z1DD-H5B4-GZ061Y97=regulator@/)
})

test('a code by SMS lets in, and one number chooses among its accounts', async ({ open, site }) => {
  const page = await open()
  // Recording starts before the login screen opens, and the list is judged only once the screen's
  // text is there. Checked earlier, it would be empty in any case.
  const pictures: string[] = []
  page.on('request', ask => ask.url().includes('authimg') && pictures.push(ask.url()))
  await visit(page)
  await says(page, '忘记密码?')
  // On a phone it would lie in another session than the code that is asked for with it.
  expect(pictures).toEqual([])
  await page.getByRole('tab', { name: '短信登录' }).click()
  const picture = page.getByAltText('图形验证码')
  await typeAt(page, '请输入手机号码', '138000001')
  await tap(page, '获取短信验证码')
  await says(page, '请输入正确的手机号码')
  await typeAt(page, '请输入手机号码', '13800000001')
  await typeAt(page, '请输入验证码', '0')
  const first = await picture.getAttribute('src')
  await tap(page, '获取短信验证码')
  await says(page, '图形验证码错误')
  // A picture whose code was answered wrongly must be replaced, and a changed address is the sign
  // of it.
  await expect(picture).not.toHaveAttribute('src', first!)
  await page.getByRole('tab', { name: '账号登录' }).click()
  await page.getByRole('tab', { name: '短信登录' }).click()
  await expect(page.getByPlaceholder('请输入手机号码')).toHaveValue('13800000001')

  await typeAt(page, '请输入验证码', '2468')
  // The clock is replaced before the countdown starts, so that its timers can be steered. Time
  // still runs on between the steps, which is why the patterns below accept two neighbouring
  // seconds.
  await page.clock.install()
  await tap(page, '获取短信验证码')
  await says(page, /^(60|59)S后重发$/)
  // The phone's clock is set back by an hour.
  await page.clock.setSystemTime(Date.now() - 3_600_000)
  // A countdown reckoned from the time of day would now show about 3660 seconds. It must go on
  // from 59 as if nothing had happened.
  await page.clock.runFor(1000)
  await says(page, /^5\dS后重发$/)
  // `fastForward` jumps and fires each due timer at most once, like a phone that was asleep. A
  // countdown that takes one off per tick would stand near 58, but 60 - 1 - 29 leaves 30.
  await page.clock.fastForward(29_000)
  await says(page, /^(30|29)S后重发$/)
  await page.clock.fastForward(31_000)
  await says(page, '获取短信验证码')

  const code = await smsCode(site, '13800000001')
  // The wrong code is tried first, and the right one must still be valid after that.
  await typeAt(page, '短信验证码', wrong(code))
  await tap(page, '登录')
  await says(page, '短信验证码错误')
  await typeAt(page, '短信验证码', code)
  await tap(page, '登录')
  await says(page, '请选择登录账户')
  await page.getByText('登录名称: borrower').click()
  await page.getByRole('tab', { name: '个人中心' }).click()
  await says(page, '恒远物资有限公司')
})

test('a forgotten password is replaced', async ({ open, site }) => {
  const page = await visit(await open())
  await logIn(page, 'seller', 'Forgotten1')
  await says(page, '用户名或密码错误')
  await tap(page, '忘记密码?')
  await typeAt(page, '请输入您要找回的用户名或手机号', 'seller')
  await tap(page, '下一步')
  await says(page, '您的账户绑定的手机号为[138****0002]')
  await typeAt(page, '请输入图形验证码', '0')
  const picture = shown(page.getByAltText('图形验证码'))
  const first = await picture.getAttribute('src')
  await tap(page, '获取验证码')
  await says(page, '图形验证码错误')
  await expect(picture).not.toHaveAttribute('src', first!)
  await typeAt(page, '请输入图形验证码', '2468')
  await tap(page, '获取验证码')
  await says(page, /^\d\ds后重新获取$/)
  const code = await smsCode(site, '13800000002')
  await typeAt(page, '请输入短信验证码', wrong(code))
  await typeAt(page, '请输入新密码', 'tooeasy')
  // Moving the focus to the next box makes the form check the one that was left.
  await page.getByPlaceholder('请输入确认密码').focus()
  await says(page, '包含大小写字母、数字和特殊字符的三种、长度在8到20个字符')
  await typeAt(page, '请输入新密码', 'Brand-new1')
  await typeAt(page, '请输入确认密码', 'Brand-new1')
  await tap(page, '提交')
  await says(page, '短信验证码错误')
  // Only the code is corrected. Both passwords must have survived the refusal, or the second
  // submission could not succeed.
  await typeAt(page, '请输入短信验证码', code)
  await tap(page, '提交')
  await says(page, '欢迎您登录')
  await logIn(page, 'seller', 'Brand-new1')
  await says(page, '常用功能')
})

test('a company registers, logs in and completes its file', async ({ open, site }) => {
  const page = await visit(await open())
  await tap(page, '免费注册')
  const form = {
    请输入姓名: '李安',
    请输入手机号码: '13912345678',
    请输入用户名: 'lian ', // as a phone's keyboard completes it
    请设置密码: 'Abcd-1234',
    请再次输入密码: 'Abcd-1234',
    请输入企业名称: '海泰能源有限公司',
    请输入详细地址: '港前路1号',
    请输入统一社会信用代码: '91140100ma0K0000',
  }
  // The keys are the placeholders of the boxes, filled in the order in which they are written. The
  // mobile number has to be there before a code is requested below.
  for (const [hint, text] of Object.entries(form)) await typeAt(page, hint, text)
  await tap(page, '获取验证码')
  await says(page, /^\d\ds后重新获取$/)
  await typeAt(page, '请输入验证码', await smsCode(site, '13912345678'))
  await tap(page, '请选择地址')
  await says(page, '天津市')
  await tap(page, '确定')
  await page.getByText('融资方').click()
  await tap(page, '下一步')
  await says(page, '请阅读并同意用户注册协议')

  // The agreement lies above the form, which keeps what was typed.
  await tap(page, '《用户服务协议》')
  await says(page, '十四、法律适用、管辖及其他')
  await tap(page, '返回')
  // The code was typed with a small "ma", so this checks both that the form kept its text and that
  // it turned letters into capitals.
  await expect(page.getByPlaceholder('请输入统一社会信用代码')).toHaveValue('91140100MA0K0000')
  await page.getByText('我已阅读并同意').click()
  await typeAt(page, '请输入统一社会信用代码', '9114100000000000XA')
  await tap(page, '下一步')
  await says(page, /请联系该企业管理员\s+周明 138\*{4}0001/)
  await tap(page, '确定')
  await typeAt(page, '请输入统一社会信用代码', '91140100MA0K0000')
  await tap(page, '下一步')
  await says(page, '该企业已注册，请问是否继续提交')
  await tap(page, '取消')
  // The question about a registered company came up again with the original code and goes away
  // with a new name, so it hangs on the name.
  await typeAt(page, '请输入企业名称', '新安煤炭有限公司')
  const registered = nextCall(page, 'companyreg')
  await tap(page, '下一步')
  // The name was typed as "lian " with a space at the end, which must not become part of the
  // login.
  expect((await registered).LOGIN_ID).toBe('lian')
  await says(page, '提交成功')
  await tap(page, '立即完善')

  await says(page, '（审核中）')
  await says(page, '供应商,客户,融资方')
  await tap(page, '修改信息')
  await expect(page.getByPlaceholder('请输入企业名称')).toHaveValue('新安煤炭有限公司')
  await typeAt(page, '请输入企业简称', '新安 煤炭')
  await typeAt(page, '请输入签章联系人', '李安')
  await tap(page, '提交')
  await says(page, '请上传营业执照')
  const chooser = page.waitForEvent('filechooser')
  await tap(page, '上传营业执照')
  const pixel = Buffer.from('R0lGODlhAQABAAAAACw=', 'base64')
  await (await chooser).setFiles({ name: '执照.gif', mimeType: 'image/gif', buffer: pixel })
  await expect(page.getByRole('button', { name: '删除执照.gif' })).toBeVisible()
  const saved = page.waitForRequest(/saveInfo/)
  await tap(page, '提交')
  const record = new URLSearchParams((await saved).postData()!)
  // The page listed three roles by name, yet the record that is sent back must carry four codes.
  expect(record.get('COMPANY_ASSESS_TYPE')).toBe('GYS,KH,RZF,HZ')
  // `has` is stricter than looking for a value: even an empty field of this name would fail.
  expect(record.has('COMPANY_CODE')).toBe(false)
  await says(page, '新安 煤炭')
  await expect(page.getByText('预览')).toHaveCount(1)
})

test('an ended session leads to the login screen once, however many requests notice it', async ({ open, trouble }) => {
  const page = await open('buyer', '/pages/apps/buyer/order/buyerOrderList?from=journey')
  await says(page, '查看详情')
  // Each opening of the login screen requests this setting, so the number of requests is the
  // number of screens opened.
  let screens = 0
  page.on('request', request => request.url().includes('getPcRandCodeSet') && screens++)
  // Holds the requests back until all three are under way. Otherwise the first answer could end
  // the session before the others were sent, and only one would notice it.
  const held: (() => Promise<void>)[] = []
  await page.route(/order\/list\.htm/, route => void held.push(() => route.continue()))
  await trouble('comp/app/buyer/order/list.htm', 2)
  // `dispatchEvent` sends the click without waiting for the tab to be ready to be tapped, so the
  // three follow each other at once.
  for (const name of ['执行中', '交易完成', '全部']) await page.getByRole('tab', { name }).dispatchEvent('click')
  await expect.poll(() => held.length).toBe(3)
  for (const go of held) await go()
  await says(page, '欢迎您登录')
  // A second screen that never comes can't be awaited, so the journey gives it a second to appear.
  await page.waitForTimeout(1000)
  expect(screens).toBe(1)
  expect(await stored(page)).not.toContain('lyyd.sessionID')
})

test("a session that ended in one tab takes nothing from another tab's new login", async ({ open }) => {
  const first = await open('buyer', '/pages/apps/buyer/order/buyerOrderList?from=journey')
  await says(first, '查看详情')
  // A page of the same context shares localStorage and cookies with the first, as two tabs of one
  // browser do.
  const second = await first.context().newPage()
  await second.goto('/#/pages/apps/my/trade?from=journey')
  await tap(second, '退出登录')
  await tap(second, '确定')
  await logIn(second, 'seller')
  await says(second, '常用功能')

  await first.getByRole('tab', { name: '执行中' }).click()
  await says(first, '欢迎您登录')
  // The script from `logIn` in app.ts skips a tab that it has already served, so the reload finds
  // just what the tabs themselves left in storage.
  await second.reload()
  await second.getByRole('tab', { name: '个人中心' }).click()
  await says(second, '退出登录')
  await first.getByLabel('回到首页').click()
  await first.getByRole('tab', { name: '个人中心' }).click()
  // The first tab must not slip into the seller's login either, although it shares the storage in
  // which that lies.
  await says(first, '去登录')
})

test('a newer version is offered on the login screen', async ({ open, site }) => {
  const answer = {
    code: 0,
    data: { APPID: '9999999999', NEW_VERSION: '9.0', NOTE: '<b>更快</b>', URL: site + '/new.apk' },
  }
  const page = await open(undefined, '', async context => {
    await context.route(/getNewInfo/, route => route.fulfill({ json: answer }))
  })
  await visit(page)
  await says(page, '发现新版本 9.0')
  await says(page, '更快')
  const opened = page.context().waitForEvent('page')
  await tap(page, '立即更新')
  await (await opened).waitForURL('**/new.apk')
})

test('a photo arrives on a line that is slower than the time limit, which holds for silence', async ({ open }) => {
  const page = await open('buyer', '/pages/apps/enterFile/enterFileDetail', undefined, '/journeys/inside.html')
  await tap(page, '修改信息')
  await page.evaluate(() => (inside.config.timeout = 2000))
  const line = await page.context().newCDPSession(page)
  await line.send('Network.enable')
  // Throughput is in bytes per second, and -1 means no limit. The 300,000 bytes take about 3
  // seconds, longer than the limit of 2 seconds set above, so a limit on the whole upload would
  // break it off.
  const slow = { offline: false, latency: 0, downloadThroughput: -1, uploadThroughput: 100_000 }
  await line.send('Network.emulateNetworkConditions', slow)
  const upload = async () => {
    const chooser = page.waitForEvent('filechooser')
    await tap(page, '更换营业执照')
    await (await chooser).setFiles({ name: '新照.png', mimeType: 'image/png', buffer: Buffer.alloc(300_000) })
  }
  await upload()
  await says(page, '正在上传')
  await expect(page.getByRole('button', { name: '删除新照.png' })).toBeVisible()

  // Now the request is taken and never answered. Without any progress the same limit has to
  // strike.
  await page.route('**/upload.htm', () => {})
  await upload()
  await says(page, '上传失败，请稍后再试')
})
