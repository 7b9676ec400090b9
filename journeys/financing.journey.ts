/** A financing from its application to the running project, past all who may reject it; and the risks of a project. */
import type { Page } from '@playwright/test'
import { expect, session, test } from './app'
import { WORKBENCH, agree, box, button, cards, enter, field, goBack, heading, nextCall, outside, says, shown, tap } from './financeTaps'

const APPLICATIONS = '/pages/apps/supply/financing/scfApply/index'
const FUNDER_AUDITS = '/pages/apps/supply/financing/project/indexZj'
const ODD = '利率 5% & 期限 #1'

const line = (page: Page, label: string) => shown(page.locator('.line', { has: page.getByText(label, { exact: true }) }))
const sheetsGone = (page: Page) => expect(page.locator('[id^="sheet-"]')).toHaveCount(0)

async function search(page: Page, words: string) {
  await shown(page.getByRole('searchbox')).fill(words)
  await page.keyboard.press('Enter')
  await expect(cards(page)).toHaveCount(1)
}
async function pick(page: Page, name: string, choice: string) {
  await field(page, name).getByRole('button').tap()
  const option = page.locator('.van-picker-column__item', { hasText: choice })
  await expect(async () => {
    await option.dispatchEvent('click')
    await expect(option).toHaveClass(/selected/, { timeout: 1000 })
  }).toPass()
  await tap(page, '确定')
  await sheetsGone(page)
}
/** Ticks a row of the sheet that is open, and gives what it says. */
async function tick(page: Page, at: number) {
  const row = page.locator('.chooser-rows .record').nth(at)
  const words = (await row.textContent())!
  await row.tap()
  await tap(page, '确定')
  await sheetsGone(page)
  return words
}
async function sign(page: Page) {
  await outside(page, '确认签章', '签章完成')
  await tap(page, '提交')
  await agree(page, '是否确认提交', '确认')
}
const toDo = (name: string) => new RegExp(`^${name}\\s*\\d+$`)
async function submit(clerk: Page, tile: string, code: string) {
  await enter(clerk, toDo(tile))
  await tap(cards(clerk, code), '提交审核')
  await agree(clerk, '是否确认提交？')
  await expect(cards(clerk, code)).toHaveCount(0)
}
async function approve(approver: Page, tile: string, code: string) {
  await enter(approver, toDo(tile))
  await tap(cards(approver, code), '审核')
  await outside(approver, '通过', '已提交审批结果')
  await goBack(approver)
  await expect(cards(approver).first()).toBeVisible()
  await expect(cards(approver, code)).toHaveCount(0)
}

test('an application on a receipt is signed, passed by all four parties, and becomes a project', async ({ open, site }) => {
  test.slow()
  const borrower = await open('borrower', WORKBENCH)
  await enter(borrower, '融资申请')
  await tap(borrower, '融资申请', '确定', '请选择仓单')
  await says(borrower, '请选择金融产品')
  await box(borrower, '项目名称').fill('冬储煤质押')
  await pick(borrower, '金融产品', '仓单质押贷')
  await pick(borrower, '资金机构', '临江商业银行')
  await tap(borrower, '请选择仓单')
  const former = /CD\d+/.exec(await tick(borrower, 0))![0]
  await tap(borrower, former)
  const receipt = /CD\d+/.exec(await tick(borrower, 1))![0]
  await expect(field(borrower, '仓单')).toContainText(receipt)
  await tap(line(borrower, '放款账号'), '选择')
  await tick(borrower, 0)
  await tap(line(borrower, '还款账号'), '选择')
  await tick(borrower, 0)
  await tap(line(borrower, '还款账号'), '选择')
  await tap(borrower, '确定')
  await expect(line(borrower, '还款账号')).not.toContainText('开户账号')
  await sheetsGone(borrower)
  await box(borrower, '联系人').fill('何建国')
  await box(borrower, '联系方式').fill('13800000004')
  await pick(borrower, '资金用途', '采购原料')

  await tap(borrower, '保存')
  await says(borrower, '请上传【合同、发票、物流凭证、货权证明、在库证明】仓单凭证')
  for (const name of ['合同', '发票', '物流凭证', '货权证明', '在库证明']) {
    const chooser = borrower.waitForEvent('filechooser')
    // Of the two proofs of stock the first is ours; the second came with the receipt.
    await tap(field(borrower, name).first(), '点击上传')
    await tap(borrower, '文件')
    await (await chooser).setFiles({ name: `我的${name}.pdf`, mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') })
    await expect(field(borrower, name).first()).toContainText(`我的${name}.pdf`)
  }
  await tap(borrower, '签章并提交')
  await says(borrower, '请先保存')
  await box(borrower, '用款周期').fill('90')
  const saving = nextCall(borrower, 'finance.apply.save')
  await tap(borrower, '保存')
  await agree(borrower, '是否确认保存？')
  const { info, cost, certificateList } = await saving
  expect(certificateList.map((row: { ASSET_CODE?: string }) => row.ASSET_CODE).filter(Boolean)).toEqual([receipt, receipt])
  expect(cost[0].COST_AMOUNT).toBeCloseTo((info.FINANCE_AMOUNT * 0.0435 * 90) / 360, 1)
  await says(borrower, '编辑融资申请')
  await tap(borrower, '签章并提交')
  await sign(borrower)
  await expect(cards(borrower, '冬储煤质押')).toContainText('待审核')
  const code = await heading(cards(borrower, '冬储煤质押'))

  await submit(await open('regulator', WORKBENCH), '融资申请', code)
  const regulator = await open('regulator2', WORKBENCH)
  await approve(regulator, '融资申请', code)
  // The assessment is written and submitted at the desk.
  const cookie = JSON.parse((await session(site, 'regulator'))['lyyd.sessionID']!)
  const params = JSON.stringify({ BILLCODE: code, BILLTYPE_CODE: 'BT2002' })
  const body = new URLSearchParams({ compId: 'com.quorin.scf.manage.mobile.common.workflow.submit', params })
  await fetch(`${site}/stand-in/manage/qvpaas/jscomp/run.htm`, { method: 'POST', body, headers: { cookie } })
  await approve(regulator, '风险评估', code)

  const funder = await open('funder', WORKBENCH)
  await enter(funder, '融资审核')
  await tap(cards(funder, code), '审核')
  await says(funder, '货物价格确认函')
  await tap(funder, '审核', '通过')
  await box(funder, '实际融资金额').fill('100000.5')
  await box(funder, '用款周期').fill('60')
  await box(funder, '审核说明').fill(ODD)
  await tap(funder, '签章并提交')
  await agree(funder, '本笔业务实际融资金额100,000.50元，用款周期60天，是否确认？')
  const passing = nextCall(funder, 'apply.audit.save')
  await sign(funder)
  expect(await passing).toMatchObject({ STATUS: '1', FUNDER_AUDIT_REMARK: ODD, PROJECT_FINANCE_AMOUNT: '100000.5', USAGE_CYCLE: '60' })
  await expect(cards(funder).first()).toContainText('待资金方审核')
  await expect(cards(funder, code)).toHaveCount(0)

  const guarantor = await open('guarantor', WORKBENCH)
  await enter(guarantor, '融资审核')
  await tap(cards(guarantor, code), '审核')
  await says(guarantor, '融资企业信息')
  await tap(guarantor, '审核', '通过', '提交')
  await agree(guarantor, '是否确认审核通过')
  await expect(cards(guarantor, code)).toContainText('待仓储方审核')

  await submit(await open('keeper', WORKBENCH), '融资审核', code)
  await approve(await open('keeper2', WORKBENCH), '融资审核', code)

  for (const [page, entry] of [
    [borrower, '融资项目'],
    [regulator, '融资项目跟踪'],
  ] as const) {
    await enter(page, entry)
    await expect(cards(page, code)).toContainText(/执行中.*100,000\.50.*60天/)
    await tap(cards(page, code), '查看详情')
    await expect(shown(page.locator('.section', { hasText: '执行过程跟踪' }))).toContainText(new RegExp(`${receipt}.*已质押`))
    await tap(page, '展开')
    await says(page, '（收取比例/360）*融资金额*实际用款周期')
  }
})

test("the borrower reads each party's own reason for a rejection", async ({ open }) => {
  test.slow()
  const reasons = new Map<string, string>()
  for (const [login, list] of [
    ['regulator', '/pages/apps/regulator/apply/audit/index?STATUS=15'],
    ['funder', `${FUNDER_AUDITS}?STATUS=40`],
    ['guarantor', `${FUNDER_AUDITS}?STATUS=50`],
    ['keeper', '/pages/apps/storager/assess/audit/index?STATUS=70'],
  ] as const) {
    const page = await open(login, list)
    const code = await heading(cards(page).first())
    const inDetail = list.startsWith(FUNDER_AUDITS)
    reasons.set(code, `${login} 不同意`)
    await tap(cards(page, code), inDetail ? '审核' : '驳回')
    if (inDetail) {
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
    await expect(cards(borrower, code)).toBeVisible()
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
  const came = JSON.parse(await (await reading).text(), (_, value) => value ?? undefined).data
  await says(page, '担保费')
  const saving = nextCall(page, 'finance.apply.save')
  await tap(page, '保存')
  await agree(page, '是否确认保存？')
  expect(await saving).toMatchObject({ info: came.data, receiptList: [came.data], certificateList: came.certificateList })
  await says(page, '操作成功')
})

test('a prepayment project that is loaded again comes with all its lists, and tells of its delivery', async ({ open, trouble }) => {
  const READINGS = ['info', 'track'].map(name => `com.quorin.scf.client.mobile.project.service.${name}`)
  const page = await open('borrower', '/pages/apps/supply/financing/project/index')
  await search(page, '预付款')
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
  await trouble(SETTING, 'none')
  await tap(page, '提交')
  await says(page, '正在获取审核角色')
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
  await tap(page, '签章并提交')
  await says(page, '请输入实际融资金额')
})

test('rules that others wrote run nothing, and unreadable ones leave the rest of the page', async ({ open }) => {
  const html = '<b>补足保证金</b><img src=x onerror="console.error(`ran`)"><script>console.error(`ran`)</script>'
  let DISPOSE_INFO_JSON = JSON.stringify([{ html }, null])
  const page = await open('borrower', APPLICATIONS, context =>
    context.route('**/run.htm', route => {
      if (!route.request().postData()?.includes('stockPledge.detail')) return route.fallback()
      const data = { data: { PROJECT_NAME: '外来的项目', DISPOSE_INFO_JSON }, costList: [{ COST_DETAIL: html, COST_AMOUNT: '250.5' }, {}] }
      return route.fulfill({ json: { code: 0, data } })
    }),
  )
  const read = () => tap(cards(page, '待审核').first(), '详情')
  await read()
  await expect(shown(page.locator('.rich b'))).toHaveText(['补足保证金', '补足保证金'])
  await expect(page.locator('.rich [onerror], .rich script')).toHaveCount(0)
  await says(page, '合计：250.50元')

  DISPOSE_INFO_JSON = '[{"html": "断'
  await goBack(page)
  await read()
  await says(page, '外来的项目')
  await expect(line(page, '处置规则')).toHaveText('处置规则')
})

test('a risk is reported, tracked, read by those who are told, and released', async ({ open }) => {
  test.slow()
  const CONTENT = '堆场进水，部分货物受潮'
  const regulator = await open('regulator', WORKBENCH)
  await enter(regulator, '风险管理')
  await tap(regulator, '风险上报', '请选择项目名称')
  await tick(regulator, 0)
  await pick(regulator, '风险类别', '仓储风险')
  await pick(regulator, '风控规则名称', '库存低于质押量')
  await tap(regulator, '融资方', '仓储方')
  await pick(regulator, '风险等级', '一般风险')
  await pick(regulator, '状态', '待处理')
  await box(regulator, '预警内容').fill(CONTENT)
  await tap(regulator, '保存')
  await agree(regulator, '是否确认保存？')
  await expect(cards(regulator).first()).toContainText(/待处理.*一般风险.*人工上报/)
  const code = await heading(cards(regulator).first())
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
    await enter(page, entry)
    await expect(cards(page, code)).toContainText(CONTENT)
  }

  await tap(warning, '风险解除')
  await tap(regulator, '保存')
  await says(regulator, '请输入解除说明')
  await box(regulator, '解除说明').fill('复检合格')
  await tap(regulator, '保存')
  await agree(regulator, '是否确认解除？')
  await expect(warning).toContainText('已解除')
  await tap(warning, '跟踪记录')
  await expect(cards(regulator)).toHaveText([/已安排倒垛晾晒/])
})

test('a visitor reads the products and leaves an intention; to apply takes a login', async ({ open }) => {
  const page = await open(undefined, '/pages/apps/supply/financing/finance/index')
  const products = shown(page.getByRole('button', { name: '去融资' }))
  await expect(products).toHaveCount(3)
  await tap(page, '展开更多', '去融资')
  await says(page, '产品正在上架中')

  await tap(page, '融资意向')
  const typed = { 企业名称: '恒远物资', 联系人: '何建国', 统一社会信用代码: '91140100', 联系方式: '13800000004', 期望额度: '300' }
  for (const [name, words] of Object.entries(typed)) await box(page, name).fill(words)
  await tap(page, '无')
  await pick(page, '资金用途', '采购原料')
  const saving = nextCall(page, 'intent.save')
  await tap(page, '提交申请')
  expect(await saving).toMatchObject({ HAS_BANK: 0, FUND_REMARK: '采购原料', EXPECTED_AMOUNT: '300' })
  await says(page, '融资意向已提交成功')
  await expect(box(page, '企业名称')).toHaveValue('')

  await goBack(page)
  await products.first().tap()
  await expect(page).toHaveURL(/login\/login/)
})
