/** Financing off the happy path (pledge.journey.ts): rejections, refusals; and the risks of a project. */
import { expect, test } from './app'
import { tick } from './financeSteps'
import {
  WORKBENCH,
  agree,
  attach,
  box,
  button,
  callsOf,
  cards,
  choose,
  enterFinance,
  field,
  goBack,
  heading,
  line,
  nextCall,
  offered,
  says,
  search,
  section,
  sheetsGone,
  shown,
  tab,
  tap,
  told,
  type,
  underBand,
} from './taps'

/**
 * Takes the financing screens through what goes wrong: rejections, and answers that are refused,
 * late, lost or malformed. Answers are changed by `trouble` or by routes on `run.htm`, which pick
 * a request by the component named in its body and hand the others on with `fallback`. Whatever
 * listens for a request or an answer is started before the tap that causes it. Several tests then
 * compare what was loaded with what is saved, or go on in the same form once the answers are in
 * order again.
 */
const APPLICATIONS = '/pages/apps/supply/financing/scfApply/index'
const FUNDER_AUDITS = '/pages/apps/supply/financing/project/indexZj'

test("the borrower reads each party's own reason for a rejection", async ({ open }) => {
  test.slow()
  // Maps each application's code to the reason given for it. The four lists must yield different
  // codes, or a later reason would replace an earlier one.
  const reasons = new Map<string, string>()
  for (const [login, list] of [
    ['regulator', '/pages/apps/regulator/apply/audit/index?STATUS=15'],
    ['funder', `${FUNDER_AUDITS}?STATUS=40`],
    ['guarantor', `${FUNDER_AUDITS}?STATUS=50`],
    ['keeper', '/pages/apps/storager/assess/audit/index?STATUS=70'],
  ] as const) {
    const page = await open(login, list)
    const code = await heading(cards(page).first())
    // Funder and guarantor share one list and decide inside the detail page; regulator and keeper
    // reject straight from the card. Button names and field labels follow from this.
    const inDetail = list.startsWith(FUNDER_AUDITS)
    // The login is part of the reason, so one party's text can't pass for another's.
    reasons.set(code, `${login} 不同意`)
    await tap(cards(page, code), inDetail ? '审核' : '驳回')
    if (inDetail) {
      // The card has an 审核 button too, so the detail page must be in sight before the next tap.
      await says(page, '融资企业信息')
      await tap(page, '审核', '驳回')
    }
    await box(page, inDetail ? '审核说明' : '说明').fill(reasons.get(code)!)
    await tap(page, inDetail ? '提交' : '保存')
    await agree(page, '是否确认')
    await says(page, '操作成功')
    await page.close()
  }

  const borrower = await open('borrower', APPLICATIONS)
  for (const [code, reason] of reasons) {
    await search(borrower, code)
    await expect(cards(borrower)).toHaveCount(1)
    // From the second round on, the count of one may still be met by the card of the previous
    // search; only the code shows that the new answer is in.
    await expect(cards(borrower, code)).toBeVisible()
    // The rejection reason may be folded away under 更多, depending on how many buttons the card
    // has.
    if (await button(borrower, '更多').isVisible()) await tap(borrower, '更多')
    await tap(borrower, '驳回原因')
    await expect(line(borrower, '审核说明')).toContainText(reason)
    await tap(borrower, '关闭')
    await sheetsGone(borrower)
  }
})

test('an application is saved again as it came, also while the quota is refused', async ({ open, trouble }) => {
  await trouble('com.quorin.scf.client.mobile.finance.apply.quota', 1)
  const page = await open('borrower', APPLICATIONS)
  const reading = page.waitForResponse(answer => !!answer.request().postData()?.includes('stockPledge.detail'))
  await tap(cards(page, '已保存').first(), '编辑')
  // The reviver returns undefined for null, and `JSON.parse` then drops that field. What came as
  // null is thus not demanded of the saved record, while every other value is.
  const came = JSON.parse(await (await reading).text(), (_, value) => value ?? undefined).data
  await says(page, '担保费')
  // The refusal is shown after a pause, and would take the place of a later message.
  await says(page, '操作失败，请联系管理员')
  const saving = nextCall(page, 'finance.apply.save')
  await tap(page, '保存')
  await agree(page, '是否确认保存？')
  // The loaded record serves twice: as `info` and as the only receipt. Fields that the form adds
  // are allowed, but none that was loaded may be lost or altered.
  expect(await saving).toMatchObject({ info: came.data, receiptList: [came.data], certificateList: came.certificateList })
  await says(page, '操作成功')
})

test('an application is compared with the quota of today, however late it comes', async ({ open, trouble }) => {
  const QUOTA = 'com.quorin.scf.client.mobile.finance.apply.quota'
  await trouble(QUOTA, 'slow')
  const page = await open('borrower', APPLICATIONS, context =>
    context.route('**/run.htm', async route => {
      if (!route.request().postData()?.includes(QUOTA)) return route.fallback()
      // Waits for the real answer, so a slow server stays slow, then replaces its body with a
      // usable quota of 1, which the application's amount exceeds.
      await route.fulfill({ json: { code: 0, data: { data: { data: { USABLE_QUOTA_MONEY: 1 } } } }, response: await route.fetch() })
    }),
  )
  // The list fills as calls are made, so it has to exist before the form is opened.
  const saves = callsOf(page, 'finance.apply.save')
  await tap(cards(page, '已保存').first(), '编辑')
  // Tapped without waiting for the quota: the form has to hold the save until the late answer is
  // there to compare with.
  await tap(page, '保存')
  await says(page, '您发起的融资金额已超过剩余可用额度')
  expect(saves).toEqual([])
})

test('a saved application keeps nothing of its former product and receipt, and misses nothing of the new ones', async ({
  open,
  trouble,
}) => {
  const COSTS = 'com.quorin.scf.client.mobile.apply.getFinanceGoodsCost'
  const INTEREST = 'com.quorin.scf.client.common.scf.apply.interest.calc'
  const QUOTA = 'com.quorin.scf.client.mobile.finance.apply.quota'
  const page = await open('borrower', APPLICATIONS, context =>
    // The receipt that is chosen has no electronic paper, and the server doesn't even name the field.
    context.route('**/run.htm', async route => {
      if (!route.request().postData()?.includes('stock.goods')) return route.fallback()
      const json = await (await route.fetch()).json()
      delete json.data.data.stockOrder.PDF_PATH
      await route.fulfill({ json })
    }),
  )
  const code = await heading(cards(page, '已保存').first())
  // Opens the application and returns the record as the server sent it. Used before and after the
  // change, it shows what was really stored, whatever the form displays.
  async function edit() {
    const reading = page.waitForResponse(answer => !!answer.request().postData()?.includes('stockPledge.detail'))
    await tap(cards(page, code), '编辑')
    return (await (await reading).json()).data.data
  }
  // Makes sure that there is a guarantor and a paper to lose; otherwise the nulls at the end would
  // prove nothing.
  expect(await edit()).toMatchObject({ GUARANTOR_COMPANY_CODE: 'guarantor', PDF_PATH: expect.any(String) })
  // All three requests are refused before product and receipt change, so that the form can't fall
  // back on figures of the former ones unnoticed.
  for (const name of [COSTS, INTEREST, QUOTA]) await trouble(name, 1)
  await choose(page, '金融产品', '现货快融')
  await choose(page, '资金机构', '临江商业银行')
  await tap(page, '请选择仓单')
  await offered(page).first().tap()
  await tap(page, '确定')
  // Agreeing empties the vouchers, which is why the next save asks for all four kinds.
  await agree(page, '更换仓单将清空已上传的凭证')
  // The refusals of what the new receipt asked for may cover the message.
  await expect(async () => {
    await tap(page, '保存')
    await expect(page.getByText('请上传【合同、发票、物流凭证、货权证明】仓单凭证')).toBeVisible({ timeout: 1000 })
  }).toPass()
  for (const name of ['合同', '发票', '物流凭证', '货权证明']) await attach(field(page, name))
  // The order matters: costs are checked before the quota. Each refusal is lifted only after its
  // message, and the next save must ask again by itself, as the form isn't reopened.
  for (const [name, message] of [
    [COSTS, '没有取到预估费用，请稍后再试'],
    [QUOTA, '没有取到授信额度，请稍后再试'],
  ] as const) {
    await tap(page, '保存')
    await says(page, message)
    await trouble(name, 'none')
  }
  // The interest is an estimate, so the application is saved without it too.
  for (const isKnown of [false, true]) {
    const saving = nextCall(page, 'finance.apply.save')
    await tap(page, '保存')
    await agree(page, '是否确认保存？')
    const { cost, certificateList } = await saving
    expect(cost.map((row: { COST_AMOUNT: number }) => row.COST_AMOUNT > 0)).toEqual([isKnown, true, true, true])
    expect(certificateList.every((row: { FILE_PATH: string }) => row.FILE_PATH)).toBe(true)
    await says(page, '操作成功')
    await trouble(INTEREST, 'none')
  }
  await goBack(page)
  await expect(cards(page, code)).toContainText('现货快融')
  // The server must have been told to clear both fields. Had the save merely left them out, the
  // old guarantor or paper could still be stored.
  expect(await edit()).toMatchObject({ GUARANTOR_COMPANY_CODE: null, PDF_PATH: null })
})

test('an application whose save got no answer is saved and signed as it stands now', async ({ open }) => {
  const page = await open('borrower', APPLICATIONS)
  const SAVE = 'finance.apply.save'
  /** The server carries out the saves, and their answers get lost. */
  const loseAnswers = () =>
    page.route('**/run.htm', route =>
      route.request().postData()?.includes(SAVE) ? route.fetch().then(() => route.abort()) : route.fallback(),
    )
  const remark = (words: string) => type(page, { 备注: words })
  await tap(cards(page, '已保存').first(), '编辑')
  await says(page, '担保费')

  await loseAnswers()
  await remark('第一稿')
  await tap(page, '保存')
  await agree(page, '是否确认保存？')
  await told(page, '未收到答复，可能已经提交，请先核对')
  // Takes the route away before the next attempt, which has to get its answer.
  await page.unrouteAll()
  await remark('第二稿')
  await tap(page, '保存')
  await agree(page, '是否确认保存？')
  // The first save may have been carried out, so a second one needs this extra consent.
  await agree(page, '上次提交未收到答复', '再次提交')
  await told(page, '操作成功')

  // On the way to the signature nothing is submitted yet: to save again takes no question.
  await loseAnswers()
  await remark('第三稿')
  await tap(page, '签章并提交')
  await told(page, '请求超时，请稍候重试')
  await page.unrouteAll()
  await remark('第四稿')
  // The third draft was stored although its answer was lost. The signature must not go on with it,
  // so the new save has to carry the fourth.
  const saving = nextCall(page, SAVE)
  await tap(page, '签章并提交')
  expect((await saving).info.REMARK).toBe('第四稿')
  await expect(page.frameLocator('iframe').getByRole('button', { name: '确认签章' })).toBeVisible()

  // Who leaves during that save has submitted nothing, and must hear of no submission.
  await goBack(page)
  // Holds the save back until `release` is called, so that the page can be left while the save is
  // under way. The route puts the real function in place when the request arrives.
  let release = () => {}
  await page.route('**/run.htm', async route => {
    if (route.request().postData()?.includes(SAVE)) await new Promise<void>(resolve => (release = resolve))
    return route.fallback()
  })
  const asked = page.waitForRequest(request => !!request.postData()?.includes(SAVE))
  await tap(page, '签章并提交')
  // Only the promise is taken here. Awaiting it before `release` would block for good, as the
  // answer depends on that call.
  const answered = (await asked).response()
  await goBack(page)
  release()
  await answered
  // There is no event to wait for when a message should stay away, so a late one is given half a
  // second to appear.
  await page.waitForTimeout(500)
  expect((await page.locator('.toast').allTextContents()).join()).not.toContain('提交')
})

test('a prepayment project that is loaded again comes with all its lists, and tells of its delivery', async ({ open, trouble }) => {
  const READINGS = ['info', 'track'].map(name => `com.quorin.scf.client.mobile.project.service.${name}`)
  const page = await open('borrower', '/pages/apps/supply/financing/project/index')
  await search(page, '预付款')
  await expect(cards(page)).toHaveCount(1)
  // Both readings fail at first, and a single tap on 重新加载 has to bring back both: the details and
  // the tracking below them.
  for (const name of READINGS) await trouble(name, 500)
  await tap(page, '查看详情')
  await says(page, '重新加载')
  for (const name of READINGS) await trouble(name, 'none')
  await tap(page, '重新加载', '展开')
  await expect(line(page, '交付地点')).toContainText('河北省 唐山市 曹妃甸区 港城大道18号')
  await expect(shown(page.locator('.section', { hasText: '执行过程跟踪' }))).toContainText('已质押')
})

test("a funder whose role is not known yet can't pass as a guarantor does", async ({ open, trouble }) => {
  const SETTING = 'com.quorin.scf.client.getBasicSetting'
  await trouble(SETTING, 'thin')
  const page = await open('funder', `${FUNDER_AUDITS}?STATUS=40`)
  await tap(cards(page).first(), '审核')
  await says(page, '融资企业信息')
  await tap(page, '审核', '通过')
  // The setting can be had again from here on, but the page isn't reloaded: it has to find out the
  // role by itself.
  await trouble(SETTING, 'none')
  await tap(page, '提交')
  await says(page, '正在获取审核角色')
  // While the role is unknown, not even the question before a submission may appear.
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
  // This button and the demand for an actual amount show that the page now treats the user as a
  // funder.
  await tap(page, '签章并提交')
  await says(page, '请输入实际融资金额')
})

test('rules that others wrote run nothing, and unreadable ones leave the rest of the page', async ({ open, site }) => {
  const html = '<b>补足保证金</b><img src=x onerror="console.error(`ran`)"><script>console.error(`ran`)</script>'
  // The route reads this variable at each request, so assigning it later changes the next answer.
  // The null beside the rule is an entry that the page has to put up with.
  let DISPOSE_INFO_JSON = JSON.stringify([{ html }, null])
  const page = await open('borrower', APPLICATIONS, async context => {
    // Remove the CSP, which would block whatever the sanitizer lets through. A script that runs logs an error, which fails the test.
    await context.route(`${site}/`, async route => {
      const response = await route.fetch()
      await route.fulfill({ response, body: (await response.text()).replace(/<meta http-equiv="Content-Security-Policy".*?>/, '') })
    })
    await context.route('**/run.htm', route => {
      if (!route.request().postData()?.includes('stockPledge.detail')) return route.fallback()
      // The same markup comes in a rule and in a cost, which makes two bold texts on the page. The
      // empty cost row must not spoil the total: 250.5 and nothing give 250.50.
      const data = { data: { PROJECT_NAME: '外来的项目', DISPOSE_INFO_JSON }, costList: [{ COST_DETAIL: html, COST_AMOUNT: '250.5' }, {}] }
      return route.fulfill({ json: { code: 0, data } })
    })
  })
  const read = () => tap(cards(page, '待审核').first(), '详情')
  await read()
  await expect(shown(page.locator('.rich b'))).toHaveText(['补足保证金', '补足保证金'])
  // The harmless markup and the picture stay; the handler and the script element must be gone.
  await expect(page.locator('.rich [onerror], .rich script')).toHaveCount(0)
  // A handler would run only when its picture has failed.
  await expect(page.locator('.rich img').last()).toHaveJSProperty('complete', true)
  await says(page, '合计：250.50元')

  // Broken off in the middle of a string, so parsing it fails.
  DISPOSE_INFO_JSON = '[{"html": "断'
  await goBack(page)
  await read()
  await says(page, '外来的项目')
  // The whole text of the line is its label: the unreadable rules leave the value empty, while the
  // project's name above is still shown.
  await expect(line(page, '处置规则')).toHaveText('处置规则')
})

test('a project without a name stands on its wheel by its number', async ({ open }) => {
  // With a null name, the wheel has to fall back on PROJECT_CODE.
  const result = [{ PROJECT_CODE: 'RZ001', PROJECT_NAME: null }]
  const page = await open('borrower', '/pages/apps/supply/financing/repaymentapply/index', context =>
    context.route('**/run.htm', route =>
      route.request().postData()?.includes('redeem.projectList')
        ? route.fulfill({ json: { code: 0, data: { page: { result } } } })
        : route.fallback(),
    ),
  )
  await tap(page, '还款申请')
  await expect(underBand(page)).toHaveText('RZ001')
})

test('a risk is reported, tracked, read by those who are told, and released', async ({ open }) => {
  test.slow()
  const CONTENT = '堆场进水，部分货物受潮'
  const regulator = await open('regulator', WORKBENCH)
  await enterFinance(regulator, '风险管理')
  await tap(regulator, '风险上报', '请选择项目名称')
  await tick(regulator, 0)
  await choose(regulator, '风险类别', '仓储风险')
  await choose(regulator, '风控规则名称', '库存低于质押量')
  // These two parties are the ones told: the borrower and the keeper find the warning in their own
  // lists further down.
  await tap(regulator, '融资方', '仓储方')
  await choose(regulator, '风险等级', '一般风险')
  await choose(regulator, '状态', '待处理')
  await box(regulator, '预警内容').fill(CONTENT)
  await tap(regulator, '保存')
  await agree(regulator, '是否确认保存？')
  await expect(cards(regulator).first()).toContainText(/待处理.*一般风险.*人工上报/)
  const code = await heading(cards(regulator).first())
  // The locator is evaluated anew at each use, so it keeps finding this card as its status goes
  // from 待处理 to 已解除.
  const warning = cards(regulator, code)

  await tap(warning, '受理')
  await agree(regulator, '是否确认受理？')
  await expect(warning).toContainText('处理中')
  await tap(warning, '风险跟踪')
  await box(regulator, '过程跟踪说明').fill('已安排倒垛晾晒')
  await tap(regulator, '保存')
  await agree(regulator, '是否确认保存？')
  await sheetsGone(regulator)

  for (const [login, entry] of [
    ['keeper', '风险预警通知'],
    ['borrower', '预警通知'],
  ] as const) {
    const page = await open(login, WORKBENCH)
    await enterFinance(page, entry)
    await expect(cards(page, code)).toContainText(CONTENT)
  }

  await tap(warning, '风险解除')
  // A release needs its note: an empty one is refused before any question is asked.
  await tap(regulator, '保存')
  await says(regulator, '请输入解除说明')
  await box(regulator, '解除说明').fill('复检合格')
  await tap(regulator, '保存')
  await agree(regulator, '是否确认解除？')
  await expect(warning).toContainText('已解除')
  await tap(warning, '跟踪记录')
  // A list of one pattern demands exactly one card, so the release itself must not appear among
  // the tracking records.
  await expect(cards(regulator)).toHaveText([/已安排倒垛晾晒/])
})

test('risks whose answer was lost are not called none, and come with 重新加载', async ({ open }) => {
  const page = await open('regulator', '/pages/apps/regulator/project/track/index')
  // The pattern fits the current risks and the history alike, so both requests of the opening page
  // are lost.
  await page.route('**/run.htm', route => (route.request().postData()?.includes('track.risk') ? route.abort() : route.fallback()))
  await tap(cards(page, '逾期').first(), '查看详情')
  const risks = section(page, '风险信息')
  await expect(risks).toContainText('没有取到数据')
  await page.unrouteAll()
  // Started after the page has opened, so it counts only what is asked from the reload on.
  const asked = callsOf(page, 'track.risk')
  await tap(risks, '重新加载')
  await expect(risks).toContainText('还款逾期')
  // The history is another request, and was lost too.
  await tab(risks, '风险历史').tap()
  await expect(risks).toContainText('没有取到数据')
  // 重新加载 asks for the open tab alone, and switching to the history sends nothing: one call in all.
  expect(asked).toHaveLength(1)
})

test('a visitor reads the products and leaves an intention; to apply takes a login', async ({ open }) => {
  const page = await open(undefined, '/pages/apps/supply/financing/finance/index')
  const products = shown(page.getByRole('button', { name: '去融资' }))
  await expect(products).toHaveCount(3)
  await tap(page, '展开更多', '去融资')
  await says(page, '产品正在上架中')

  await tap(page, '融资意向')
  // The keys are the names of the text boxes, so the loop can fill each by its own label.
  const typed = { 企业名称: '恒远物资', 联系人: '何建国', 统一社会信用代码: '91140100', 联系方式: '13800000004', 期望额度: '300' }
  for (const [name, words] of Object.entries(typed)) await box(page, name).fill(words)
  // Answers the question about a bank; the saved record carries it as HAS_BANK 0.
  await tap(page, '无')
  await choose(page, '资金用途')
  const saving = nextCall(page, 'intent.save')
  await tap(page, '提交申请')
  expect(await saving).toMatchObject({ HAS_BANK: 0, FUND_REMARK: '采购原料', EXPECTED_AMOUNT: '300' })
  await says(page, '融资意向已提交成功')
  // After success the form is emptied, so the same intention isn't sent again by a further tap.
  await expect(box(page, '企业名称')).toHaveValue('')

  await goBack(page)
  await products.first().tap()
  // Reading and leaving an intention worked without a login; 去融资 on a product that is on offer
  // leads to the login page.
  await expect(page).toHaveURL(/login\/login/)
})
