/** The warehouse keeper's work: the clerk submits or rejects, the approver finds what waits and decides. */
import { expect, test } from './app'
import { cards, goBack, outside, tap } from './taps'

const RISK_AUDIT = 'com.quorin.scf.manage.mobile.project.risk.inside.audit'

test("a keeper's approver finds the to-do count, opens the list with its status and approves", async ({ open }) => {
  // `!asked++` is true only at 0, so the first request for the settings is aborted and the
  // repeated one passes. That failure is what brings up the button to load again.
  let asked = 0
  const page = await open('keeper2', '/pages/apps/my/index?from=test', context =>
    context.route('**/jscomp/run.htm', route =>
      route.request().postData()?.includes('scf.manage.getBasicSetting') && !asked++ ? route.abort() : route.fallback(),
    ),
  )
  await tap(page, '重新加载')
  const work = page.getByRole('button', { name: /仓单申请/ })
  await expect(work).toHaveText(/^\s*仓单申请\s*12$/)
  await work.tap()
  const bills = page.locator('.record')
  // The first page holds 10 records and the scroll brings the other 2, so the list agrees with the
  // count of 12 on the button.
  await expect(bills).toHaveCount(10)
  await page
    .locator('.page-body')
    .last()
    .evaluate(body => body.scrollTo(0, body.scrollHeight))
  await expect(bills).toHaveCount(12)
  await expect(bills.filter({ hasText: '审批中' })).toHaveCount(12)

  // Read before the approval, since `bills.first()` is whichever record comes first at the time,
  // and afterwards that has to be another one.
  const code = await bills.first().getByRole('heading').textContent()
  await bills.first().getByRole('button', { name: '审核', exact: true }).tap()
  await expect(page.frameLocator('iframe').getByText(code!)).toBeVisible()
  await outside(page, '通过', '已提交审批结果')

  await goBack(page)
  await expect(cards(page).first()).not.toContainText(code!)
  // History entries left by the outside page don't cost an extra press of back.
  await page.evaluate(() => history.back())
  await expect(work).toHaveText(/^\s*仓单申请\s*11$/)

  // The server writes `null` once nothing waits.
  await page.route('**/jscomp/run.htm', route =>
    route.request().postData()?.includes('backlog.count')
      ? route.fulfill({ json: { code: 0, data: { data: { cdsq: null } } } })
      : route.fallback(),
  )
  // Going into the list and back makes the page ask for its counts again, and this time the route
  // above answers.
  await work.tap()
  await goBack(page)
  await expect(work).toHaveText(/^\s*仓单申请\s*0$/)
})

test('a rejection that the server does not take keeps its remark', async ({ open, trouble }) => {
  const page = await open('keeper', '/pages/apps/storager/assess/audit/index?STATUS=70&STATUS_STR=待仓储方审核')
  const bills = page.locator('.record')
  const code = await bills.first().getByRole('heading').textContent()
  // Bound to the code and not to the first place, so that it means the same bill even if the list
  // changes.
  const bill = bills.filter({ hasText: code! })
  const remark = page.getByRole('textbox', { name: '说明' })
  const save = page.getByRole('button', { name: '保存' })
  const question = page.getByRole('alertdialog')
  await bill.getByRole('button', { name: '驳回' }).tap()
  await save.tap()
  await expect(page.getByText('请输入说明')).toBeVisible()
  await remark.fill('库区位与货物不符')
  await save.tap()
  await question.getByText('取消').tap()
  await expect(question).toBeHidden()

  const send = async () => {
    // The button rests until the last try has ended, and its refusal is on the screen.
    await expect(save).toHaveAttribute('aria-busy', 'false')
    await save.tap()
    // The wait is set up before the confirming tap that sends the request. Requests without a body
    // give `null`, hence the `?.`.
    const answered = page.waitForResponse(answer => !!answer.request().postData()?.includes(RISK_AUDIT))
    await question.getByText('确定').tap()
    await answered
    await expect(question).toBeHidden()
  }
  await trouble(RISK_AUDIT, 1)
  await send()
  // Once the button is no longer busy the refusal has been dealt with, so the remark seen now is
  // the one that remains.
  await expect(save).toHaveAttribute('aria-busy', 'false')
  await expect(remark).toHaveValue('库区位与货物不符')
  await trouble(RISK_AUDIT, 'none')
  await send()
  await expect(remark).toBeHidden()
  await expect(cards(page).first()).not.toContainText(code!)
})

test('a link can not bring a ticket to a signing page', async ({ open }) => {
  // The same ticket goes in twice, at the top level and under `signData`, so neither shape may be
  // taken from the address. No frame may open for it, and submitting must still ask for the
  // signature.
  const ticket = { signUrl: 'https://stranger.example/', contractId: 'C1' }
  const param = encodeURIComponent(JSON.stringify({ ...ticket, signData: ticket }))
  const page = await open('keeper', `/pages/apps/regulator/contract/warehouse/sign?param=${param}`)
  await expect(page.getByText('没有待签章的单据')).toBeVisible()
  await expect(page.locator('iframe')).toHaveCount(0)
  await page.getByRole('button', { name: '提交' }).tap()
  await expect(page.getByText('请完成签章！')).toBeVisible()
})
