/** One receipt from the stock through financing, loan and repayment to its release, on the phones of all who have a hand in it. */
import type { Page } from '@playwright/test'
import { expect, session, test } from './app'
import { approve, chooseProject, lookUp, signAndSubmit, submitForApproval, tick } from './financeSteps'
import {
  WORKBENCH,
  agree,
  attach,
  box,
  boxes,
  button,
  cards,
  choose,
  enterFinance,
  field,
  heading,
  isOn,
  line,
  nextCall,
  offered,
  pick,
  says,
  search,
  section,
  sheetsGone,
  tab,
  tap,
  type,
  underBand,
  valueOf,
} from './taps'

/**
 * The space, the percent sign and the ampersand have a meaning in URL-encoded text. A step that
 * encodes the name wrongly would change it, and the cards looked up by this name would not be
 * found.
 */
const NAME = '一号库 5% & 动力煤'
const PROJECT = '冬储煤质押'
const ODD = '利率 5% & 期限 #1'

/** The regulator and the keeper each have a clerk, and an approver whose login ends in 2. */
const LOGINS = ['borrower', 'keeper', 'keeper2', 'regulator', 'regulator2', 'funder', 'guarantor'] as const
/**
 * The keys come from the tuple above, so a login added there is opened by the loop in the test and
 * known to the type at once.
 */
type Phones = Record<(typeof LOGINS)[number], Page>

// The steps share one receipt and one project on the server, and each starts from the state the
// one before has left, so they cannot be reordered or run alone. The receipt number and the
// financing code are read from the page on the way and handed on. Seven phones and the whole chain
// get seven minutes.
test('a receipt goes from the stock through financing, loan and repayment to its release', async ({ open, site, trouble }) => {
  test.setTimeout(420_000)
  const phones = {} as Phones
  for (const login of LOGINS) phones[login] = await open(login, WORKBENCH)

  const receipt = await test.step('the receipt is applied for', () => applyForReceipt(phones, trouble))
  await test.step('the keeper passes it', () => passReceipt(phones, receipt))
  const code = await test.step('a financing is applied for on it', () => applyForFinancing(phones, receipt))
  await test.step('all four parties pass that', () => passFinancing(phones, code, site))
  await test.step('the project runs', () => seeProjectRun(phones, code, receipt))
  await test.step('the loan is paid out', () => lend(phones))
  await test.step('its repayment is applied for', () => applyToRepay(phones))
  await test.step('the repayment passes all parties', () => repay(phones))
  await test.step('the receipt is released', () => seeRelease(phones, receipt))
  await test.step('the project tells all that was done', () => seeProjectSettled(phones, code, receipt))
})

async function applyForReceipt({ borrower }: Phones, trouble: (name: string, how: string | number) => Promise<void>) {
  const COUNTS = 'com.quorin.scf.client.partsname.quality.service.queryAttributeCount'
  await enterFinance(borrower, '库存查询')
  // A card with nothing available cannot be chosen: after this tap the application still asks for
  // goods.
  await cards(borrower, '可用量0件').tap()
  await tap(borrower, '仓单申请')
  await says(borrower, '请选择物资')
  // Three cards are tapped, the third from another warehouse, which the application refuses.
  // Tapping that card again takes it out and leaves the two lines that the rest of the function
  // works with.
  const elsewhere = cards(borrower, '澄港二号库').first()
  for (const goods of [cards(borrower, '5000大卡'), cards(borrower, '4500大卡'), elsewhere]) await goods.tap()
  await tap(borrower, '仓单申请')
  await says(borrower, '您所选择的物资不属于同一仓库')
  await elsewhere.tap()
  // The form must recover when the first request for which goods need quality values is refused.
  await trouble(COUNTS, 1)
  await tap(borrower, '仓单申请')
  await says(borrower, '操作失败')
  await trouble(COUNTS, 'none')

  await type(borrower, { 仓单名称: NAME, 损耗标准: '0.5' })
  // The form asks for its papers one at a time: the first 下一步 names 入库凭证, and once that is
  // attached the next one names 货物质检证明.
  for (const paper of ['入库凭证', '货物质检证明']) {
    await tap(borrower, '下一步')
    await says(borrower, `请上传${paper}`)
    await attach(field(borrower, paper), `${paper}.pdf`)
  }
  await tap(borrower, '否', '下一步')
  await describeGoods(borrower)

  // The wait for the request starts before the tap and is awaited after the dialog. Started later,
  // it could miss a request that had already gone out. The other uses of nextCall keep the same
  // order.
  const saving = nextCall(borrower, 'receipt.save')
  await tap(borrower, '提交')
  await agree(borrower, '是否确认提交？')
  // The amounts are sent unrounded: 100.1 × 700.07 = 70,077.007 and 0.2 × 700.07 = 140.014,
  // together 70,217.021, though the page shows 70,217.02. Fields not named here are ignored, but
  // the list must hold exactly these two goods.
  expect(await saving).toMatchObject({
    damInfo: { NAME, STATUS: 5, INSURANCE_FLAG: '0', GOODS_TOTAL_AMOUNT: 70_217.021, PLEDGE_TYPE: '01', GOODS_TYPE: 'COAL' },
    damGoodsList: [
      { GOODS_WEIGHT: '100.1', GOODS_AMOUNT: 70_077.007, WAREAREA_NAME: 'B区', QUALITY_STR: '发热量: 5100kcal/kg; 灰分: 11.5%' },
      { GOODS_WEIGHT: '0.2', QUALITY_STR: '发热量: 4480kcal/kg; 灰分: 11.5%' },
    ],
  })
  await expect(cards(borrower, NAME)).toContainText('8件/ 100.3吨')
  const receipt = await heading(cards(borrower, NAME))
  // The filled form lies beneath the list, and must not make a second receipt.
  await borrower.evaluate(() => history.back())
  await tap(borrower, '提交')
  await says(borrower, '请勿重复提交')
  await tap(borrower, '返回')
  await isOn(borrower, '库存查询')
  return receipt
}

/**
 * Expects the form at its goods step with two lines. It leaves them with prices and quality
 * values, ready for the caller to submit.
 */
async function describeGoods(borrower: Page) {
  // The boxes of one name stand in the order of the goods lines, so the index of the weight also
  // picks the line. Both lines get 4 pieces, which makes the 8件 seen on the card later.
  for (const [at, weight] of ['100.1', '0.2'].entries())
    for (const [name, text] of Object.entries({ 数量: '4', 重量: weight, 单价: '700.07' })) await boxes(borrower, name).nth(at).fill(text)
  await says(borrower, '70,217.02元')
  await tap(borrower, '提交')
  await says(borrower, '请完善第【1】行物资的质检信息')
  await tap(borrower, '统设质检信息')
  await choose(borrower, '品名', '动力煤')
  await type(borrower, { 发热量: '5100', 灰分: '11.5' })
  await tap(borrower.getByRole('dialog'), '保存')
  await agree(borrower, '系统将自动匹配')
  // The common values have just been given to both lines, so the dialog opens with 5100. The
  // change to 4480 belongs to the line of 0.2 tons alone, as the saved list shows, and the ash
  // value stays at 11.5.
  await tap(borrower, '质检设置')
  await expect(box(borrower, '发热量')).toHaveValue('5100')
  await type(borrower, { 发热量: '4480' })
  await tap(borrower.getByRole('dialog'), '保存')
  // The chosen lines stay in sight, whatever is searched for, and neither may lose anything by it.
  await tap(borrower, '选择物资')
  await expect(offered(borrower).nth(1)).toBeVisible()
  // The term fits one of the two chosen lines, yet both must still be offered. Confirming
  // afterwards must not cost either line its weight or quality, which the saved request proves.
  await search(borrower, '5000大卡')
  await expect(offered(borrower)).toHaveCount(2)
  await tap(borrower, '确定')
  // The caller submits next, so wait here until the button no longer reports itself busy.
  await expect(button(borrower, '选择物资')).toHaveAttribute('aria-busy', 'false')
}

/**
 * The clerk's submission has to come first, since the approver can pass only what is waiting for
 * approval. The receipt counts as valid once the second login has approved it.
 */
async function passReceipt({ borrower, keeper, keeper2, regulator }: Phones, receipt: string) {
  await lookUp(keeper, '申请', receipt)
  await tap(cards(keeper, receipt), '更多', '详情')
  await says(keeper, '70,217.02元')
  await tap(keeper, '返回')
  await submitForApproval(keeper, receipt)
  await expect(cards(keeper, receipt)).toContainText('审批中')
  await lookUp(keeper2, '申请', receipt)
  await approve(keeper2, receipt)

  for (const [page, entry] of [
    [borrower, '仓单管理'],
    [keeper, '仓单管理'],
    [regulator, '仓单追踪'],
  ] as const) {
    await lookUp(page, entry, receipt)
    await expect(cards(page, receipt)).toContainText('有效')
  }
  await tap(cards(regulator, receipt), '详情')
  await says(regulator, '发热量: 4480kcal/kg')
}

async function applyForFinancing({ borrower }: Phones, receipt: string) {
  await enterFinance(borrower, '融资申请')
  // Asking for a receipt before a financial product is chosen is refused, so the product and the
  // funder are filled in first.
  await tap(borrower, '融资申请', '确定', '请选择仓单')
  await says(borrower, '请选择金融产品')
  await type(borrower, { 项目名称: PROJECT })
  await choose(borrower, '金融产品', '仓单质押贷')
  await choose(borrower, '资金机构', '临江商业银行')
  // Choose another receipt first: none of its papers may remain after the switch.
  await tap(borrower, '请选择仓单')
  // This needs at least one other receipt on offer besides the new one; without it the match is
  // null and the step fails here.
  const former = /CD\d+/.exec((await offered(borrower).filter({ hasNotText: receipt }).first().textContent())!)![0]
  await tick(borrower, former)
  // The field now carries the number of the former receipt, and a tap on that number opens the
  // choice again.
  await tap(borrower, former)
  await tick(borrower, receipt)
  await expect(field(borrower, '仓单')).toContainText(receipt)
  for (const account of ['放款账号', '还款账号']) {
    await tap(line(borrower, account), '选择')
    await tick(borrower, 0)
  }
  // The sheet opens with the present account ticked, and only unticking takes it out.
  await tap(line(borrower, '放款账号'), '选择')
  await expect(offered(borrower).first()).toBeVisible()
  await tap(borrower, '确定')
  await sheetsGone(borrower)
  await expect(line(borrower, '放款账号')).toContainText('开户账号')
  // Ticking the account that is already ticked removes it, so the application goes out without a
  // repayment account. The repayment step relies on this when it types the account by hand.
  await tap(line(borrower, '还款账号'), '选择')
  await tick(borrower, 0)
  await expect(line(borrower, '还款账号')).not.toContainText('开户账号')
  await sheetsGone(borrower)
  await type(borrower, { 联系人: '何建国', 联系方式: '13800000004' })
  await choose(borrower, '资金用途')
  await expect(field(borrower, '资金用途')).toContainText('采购原料')

  await tap(borrower, '保存')
  // The proof of stock has come with the receipt.
  await says(borrower, '请上传【合同、发票、物流凭证、货权证明】仓单凭证')
  for (const name of ['合同', '发票', '物流凭证', '货权证明']) {
    await attach(field(borrower, name), `我的${name}.pdf`)
    await expect(field(borrower, name)).toContainText(`我的${name}.pdf`)
  }
  await tap(borrower, '签章并提交')
  await says(borrower, '请先保存')
  await type(borrower, { 用款周期: '90' })
  const saving = nextCall(borrower, 'finance.apply.save')
  await tap(borrower, '保存')
  await agree(borrower, '是否确认保存？')
  const { info, cost, certificateList } = await saving
  // Rows without an asset code are papers uploaded by hand and are dropped here. Both that remain
  // must carry the new receipt's number; a paper left over from the former receipt would show up
  // with another one.
  expect(certificateList.map((row: { ASSET_CODE?: string }) => row.ASSET_CODE).filter(Boolean)).toEqual([receipt, receipt])
  // Yearly interest of 4.35 % on a year of 360 days: 40,000 over 90 days gives 435, over 120 days
  // 580. The comparisons allow a difference of less than 0.05, which leaves room for rounding to
  // cents.
  const interest = (days: number) => (info.FINANCE_AMOUNT * 0.0435 * days) / 360
  expect(cost[0].COST_AMOUNT).toBeCloseTo(interest(90), 1)
  await says(borrower, '编辑融资申请')
  // What is signed has the fees of the form as it stands, not those of the last save.
  await type(borrower, { 用款周期: '120' })
  const savingAgain = nextCall(borrower, 'finance.apply.save')
  await tap(borrower, '签章并提交')
  expect((await savingAgain).cost[0].COST_AMOUNT).toBeCloseTo(interest(120), 1)
  await signAndSubmit(borrower)
  await expect(cards(borrower, PROJECT)).toContainText('待审核')
  return heading(cards(borrower, PROJECT))
}

/** A loading list has no cards at all, so wait for other cards before concluding that this one is gone. */
const isOffTheList = (page: Page, code: string) =>
  expect(async () => {
    // Reading the texts does not wait for anything, so the whole block is repeated until both
    // checks hold or 15 seconds have passed.
    const texts = await cards(page).allTextContents()
    expect(texts).not.toEqual([])
    expect(texts.join()).not.toContain(code)
  }).toPass({ timeout: 15_000 })

/**
 * Matches a tile by its name followed by a count, such as 融资申请 3. The plain entry 融资申请 has no
 * number and does not match.
 */
const toDo = (name: string) => new RegExp(`^${name}\\s*\\d+$`)
/**
 * Waiting for the code to leave the clerk's list makes sure the submission has gone through before
 * the approver looks for it.
 */
async function submitToDo(clerk: Page, tile: string, code: string) {
  await enterFinance(clerk, toDo(tile))
  await submitForApproval(clerk, code)
  await isOffTheList(clerk, code)
}
async function approveToDo(approver: Page, tile: string, code: string) {
  await enterFinance(approver, toDo(tile))
  await approve(approver, code)
  await isOffTheList(approver, code)
}

/** The assessment is written and submitted outside the app, so call the server directly. */
async function submitAssessment(site: string, BILLCODE: string) {
  // The stored session is JSON text and has to be parsed before it can serve as the cookie, which
  // makes the call count as the regulator's. Its effect is seen when the approver finds the code
  // under 风险评估.
  const cookie = JSON.parse((await session(site, 'regulator'))['lyyd.sessionID']!)
  const params = JSON.stringify({ BILLCODE, BILLTYPE_CODE: 'BT2002' })
  const body = new URLSearchParams({ compId: 'com.quorin.scf.manage.mobile.common.workflow.submit', params })
  await fetch(`${site}/stand-in/manage/qvpaas/jscomp/run.htm`, { method: 'POST', body, headers: { cookie } })
}

/**
 * The parties pass in a fixed order: regulator, funder, guarantor, keeper. The assessment is
 * submitted between the regulator's two approvals, because the second approval is about that
 * assessment.
 */
async function passFinancing({ regulator, regulator2, funder, guarantor, keeper, keeper2 }: Phones, code: string, site: string) {
  await submitToDo(regulator, '融资申请', code)
  await approveToDo(regulator2, '融资申请', code)
  await submitAssessment(site, code)
  await approveToDo(regulator2, '风险评估', code)

  await enterFinance(funder, '融资审核')
  await tap(cards(funder, code), '审核')
  await says(funder, '货物价格确认函')
  await tap(funder, '审核', '通过')
  // The funder sets the amount and the days anew, and later steps count on these values: 40,000.50
  // and 60 days appear in the project, the loan and the settlements.
  await type(funder, { 实际融资金额: '40000.5', 用款周期: '60', 审核说明: ODD })
  await tap(funder, '签章并提交')
  await agree(funder, '本笔业务实际融资金额40,000.50元，用款周期60天，是否确认？')
  const passing = nextCall(funder, 'apply.audit.save')
  await signAndSubmit(funder)
  expect(await passing).toMatchObject({ STATUS: '1', FUNDER_AUDIT_REMARK: ODD, PROJECT_FINANCE_AMOUNT: '40000.5', USAGE_CYCLE: '60' })
  // A card still waiting for the funder shows that the list has loaded, so the missing code in the
  // next check means something.
  await expect(cards(funder).first()).toContainText('待资金方审核')
  await expect(cards(funder, code)).toHaveCount(0)

  await enterFinance(guarantor, '融资审核')
  await tap(cards(guarantor, code), '审核')
  await says(guarantor, '融资企业信息')
  await tap(guarantor, '审核', '通过', '提交')
  await agree(guarantor, '是否确认审核通过')
  await expect(cards(guarantor, code)).toContainText('待仓储方审核')

  await submitToDo(keeper, '融资审核', code)
  await approveToDo(keeper2, '融资审核', code)
}

/** A member and the regulator read a project through different operations. */
const readers = ({ borrower, regulator }: Phones) =>
  [
    [borrower, '融资项目'],
    [regulator, '融资项目跟踪'],
  ] as const

/** Each tab of the project's page holds just these rows. */
async function seeDone(page: Page, lists: Record<string, (string | RegExp)[]>) {
  const done = section(page, '执行过程跟踪')
  for (const [name, rows] of Object.entries(lists)) {
    await tab(done, name).tap()
    // A list of expected texts must match the rows in number and order, so an extra row fails and
    // an empty list means that the tab has no rows. The tab's name is passed along to label a
    // failure.
    await expect(done.locator('.section-row .section-row'), name).toHaveText(rows)
  }
}

async function seeProjectRun(phones: Phones, code: string, receipt: string) {
  // The member and the regulator must see the same project state, so the same checks run on both
  // phones. No loan has been paid out yet, which is why 放款记录 is empty.
  for (const [page, entry] of readers(phones)) {
    await enterFinance(page, entry)
    await expect(cards(page, code)).toContainText(/执行中.*40,000\.50.*60天/)
    await tap(cards(page, code), '查看详情')
    await seeDone(page, {
      仓单: [new RegExp(`${receipt}.*已质押`)],
      服务协议: [/冬储煤质押回购协议/, /冬储煤质押客户监管协议/],
      放款记录: [],
    })
    await tap(page, '展开')
    await says(page, '（收取比例/360）*融资金额*实际用款周期')
  }
}

async function lend({ funder }: Phones) {
  await enterFinance(funder, '放款登记')
  await tap(funder, '放款登记', '保存')
  await says(funder, '请选择项目')
  await chooseProject(funder, PROJECT)
  for (const name of ['放款日期', '签发日期', '到期日期']) await choose(funder, name)
  await attach(field(funder, '附件'))
  await tap(funder, '保存')
  await agree(funder, '是否确认保存？')
  await expect(cards(funder, PROJECT)).toHaveCount(1)
  // The form still lies beneath the list.
  await funder.evaluate(() => history.back())
  await says(funder, '签发日期')
  // The form is on screen again, as the line above has made sure, but it no longer offers to save,
  // so the same loan cannot be entered twice.
  await expect(button(funder, '保存')).toBeHidden()
  await tap(funder, '返回')
  await expect(cards(funder).first()).toBeVisible()
}

async function applyToRepay({ borrower, funder }: Phones) {
  await enterFinance(borrower, '还款申请')
  await tap(borrower, '还款申请')
  await expect(underBand(borrower)).toHaveText(PROJECT)
  await pick(borrower)
  await type(borrower, { 备注: '提前还款' })
  await tap(borrower, '提交')
  await agree(borrower, '是否确认提交')
  await expect(cards(borrower, PROJECT)).toContainText('待审核')

  await enterFinance(funder, '还款申请审核')
  await tap(cards(funder, PROJECT), '审核')
  await says(funder, '提前还款')
  await tap(funder, '审核', '通过')
  await choose(funder, '止息日期')
  // Three decimals are refused as an amount of money. The corrected 1200.5 is what the borrower
  // later sees as 1,200.50元.
  await type(funder, { 利息: '1200.555', 其他费用: '0' })
  await tap(funder, '保存')
  await says(funder, '利息格式错误')
  await type(funder, { 利息: '1200.5' })
  await tap(funder, '保存')
  await agree(funder, '是否确认审核通过')
  await expect(cards(funder, PROJECT)).toContainText('已通过')
}

async function repay({ borrower, funder, regulator, regulator2, keeper, keeper2, guarantor }: Phones) {
  await enterFinance(borrower, '还款申请')
  await tap(cards(borrower, PROJECT), '还款登记')
  await says(borrower, '1,200.50元')
  // The application didn't specify a repayment account.
  await type(borrower, { 开户账号: '622210000052', 开户名称: '临江商业银行', 开户行名称: '临江商业银行', 开户行行号: '313100000013' })
  await type(borrower, { 备注: ODD })
  await attach(field(borrower, '附件'))
  // Submitting without a signature is refused first; signAndSubmit then completes the same form.
  await tap(borrower, '签章并提交', '提交')
  await says(borrower, '请完成签章！')
  await signAndSubmit(borrower)
  await expect(cards(borrower, PROJECT)).toContainText('待资金方审核')

  await enterFinance(funder, '还款登记审核')
  await tap(cards(funder, PROJECT), '审核')
  await says(funder, ODD)
  await tap(funder, '审核', '通过', '签章并提交')
  await signAndSubmit(funder, '是否确认审核通过')
  await expect(cards(funder, PROJECT)).toContainText('待监管方审核')

  // The regulator's pair must finish before the keeper's, and in each pair the clerk before the
  // approver. Without as const, TypeScript would still accept these pairs of pages, but the
  // readonly tuples keep their length fixed.
  for (const [clerk, approver] of [
    [regulator, regulator2],
    [keeper, keeper2],
  ] as const) {
    await enterFinance(clerk, '还款登记审核')
    await submitForApproval(clerk, PROJECT)
    await expect(cards(clerk, PROJECT)).toContainText('审批中')
    await enterFinance(approver, '还款登记审核')
    await approve(approver, PROJECT)
  }

  await enterFinance(guarantor, '还款登记审核')
  await tap(cards(guarantor, PROJECT), '审核')
  await says(guarantor, ODD)
  await tap(guarantor, '审核')
  // The button to submit appears only after a verdict is chosen. The visible 通过 shows that the
  // form is open, so the hidden 提交 is not just a page still loading.
  await expect(button(guarantor, '通过')).toBeVisible()
  await expect(button(guarantor, '提交')).toBeHidden()
  await tap(guarantor, '通过', '提交')
  await agree(guarantor, '是否确认审核通过')
  await expect(cards(guarantor, PROJECT)).toContainText('已通过')

  await enterFinance(borrower, '还款记录')
  await expect(cards(borrower, PROJECT)).toContainText('资金机构')
}

/**
 * No phone asks for the release: it follows from the last approval of the repayment. The
 * regulator's record must name the receipt, and the keeper must find it released.
 */
async function seeRelease({ regulator, keeper }: Phones, receipt: string) {
  await enterFinance(regulator, '解押记录')
  await expect(valueOf(cards(regulator, PROJECT), '仓单编号')).toHaveText(receipt)
  await tap(cards(regulator, PROJECT), '物资明细')
  await says(regulator, '质押量')
  await regulator.goBack()
  await lookUp(keeper, '仓单管理', receipt)
  await expect(cards(keeper, receipt)).toContainText('已解押')
}

async function seeProjectSettled(phones: Phones, code: string, receipt: string) {
  for (const [page, entry] of readers(phones)) {
    await lookUp(page, entry, PROJECT)
    await expect(cards(page, code)).toContainText('已结项')
    await tap(cards(page, code), '查看详情')
    // The fees follow from earlier figures: 100.3 tons × 2.35 = 235.705, where the pattern leaves
    // the last digit open to rounding, and 40,000.50 × 0.006 = 240.003, shown as 240.00. The
    // repayment row carries the 8 pieces and 100.3 tons of the receipt.
    await seeDone(page, {
      仓单: [new RegExp(`${receipt}.*已解押`)],
      放款记录: [/临江商业银行.*放款金额40,000\.50元/],
      还款申请: [/8\/100\.3.*还款金额40,000\.50元/],
      还款记录: [/收款企业临江商业银行.*还款金额40,000\.50元/],
      // 2.35 yuan a ton for the keeper, 0.6 % of the loan for the regulator.
      结算单: [/待付款.*结算金额235\.7\d元/, /待付款.*结算金额240\.00元/],
    })
  }
}
