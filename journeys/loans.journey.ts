/** A project's money: lent, repaid past all its parties, and the plan for taking its goods back. */
import type { Page } from '@playwright/test'
import { expect, test } from './app'
import { WORKBENCH, agree, box, button, cards, enter, field, heading, outside, says, tap } from './financeTaps'

const ODD = '利息 5% & 本金 #1'

async function search(page: Page, words: string) {
  await page.getByRole('searchbox').fill(words)
  await page.keyboard.press('Enter')
}
async function today(page: Page, name: string) {
  await field(page, name).getByRole('button').tap()
  await tap(page, '确定')
  await expect(page.locator('.van-calendar')).toBeHidden()
}
async function attach(page: Page) {
  const chooser = page.waitForEvent('filechooser')
  await tap(page, '点击上传', '文件')
  await (await chooser).setFiles({ name: '凭证.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') })
  await expect(button(field(page, '附件'), '查看')).toBeVisible()
}
async function sign(page: Page, question: string) {
  await outside(page, '确认签章', '签章完成')
  await tap(page, '提交')
  await agree(page, question, '确认')
}
async function chooseProject(page: Page, at: number) {
  await field(page, '项目名称').getByRole('button').tap()
  const project = page.locator('.chooser-rows .record').nth(at)
  const name = await heading(project)
  await project.tap()
  await tap(page, '确定')
  await expect(field(page, '项目名称')).toContainText(name)
  await expect(page.locator('.chooser-rows')).toBeHidden()
  return name
}

test('a loan is paid out and repaid past all parties; the project is settled, its receipt released', async ({ open }) => {
  test.slow()
  const funder = await open('funder', WORKBENCH)
  await enter(funder, '放款登记')
  await tap(funder, '放款登记', '保存')
  await says(funder, '请选择项目')
  const project = await chooseProject(funder, 1)
  for (const name of ['放款日期', '签发日期', '到期日期']) await today(funder, name)
  await attach(funder)
  await tap(funder, '保存')
  await agree(funder, '是否确认保存？')
  await expect(cards(funder, project)).toHaveCount(1)
  // The form still lies beneath the list.
  await funder.evaluate(() => history.back())
  await says(funder, '签发日期')
  await expect(button(funder, '保存')).toBeHidden()
  await tap(funder, '返回')
  await expect(cards(funder).first()).toBeVisible()

  const borrower = await open('borrower', WORKBENCH)
  await enter(borrower, '还款申请')
  await tap(borrower, '还款申请')
  await expect(borrower.locator('.van-picker-column__item--selected')).toHaveText(project)
  await tap(borrower, '确定')
  await box(borrower, '备注').fill('提前还款')
  await tap(borrower, '提交')
  await agree(borrower, '是否确认提交')
  await expect(cards(borrower, project)).toContainText('待审核')

  await enter(funder, '还款申请审核')
  await tap(cards(funder, project), '审核')
  await says(funder, '提前还款')
  await tap(funder, '审核', '通过')
  await today(funder, '止息日期')
  await box(funder, '利息').fill('1200.555')
  await box(funder, '其他费用').fill('0')
  await tap(funder, '保存')
  await says(funder, '利息格式错误')
  await box(funder, '利息').fill('1200.5')
  await tap(funder, '保存')
  await agree(funder, '是否确认审核通过')
  await expect(cards(funder, project)).toContainText('已通过')

  await enter(borrower, '还款申请')
  await tap(cards(borrower, project), '还款登记')
  await says(borrower, '1,200.50元')
  await box(borrower, '备注').fill(ODD)
  await attach(borrower)
  await tap(borrower, '签章并提交', '提交')
  await says(borrower, '请完成签章！')
  await sign(borrower, '是否确认提交')
  await expect(cards(borrower, project)).toContainText('待资金方审核')

  await enter(funder, '还款登记审核')
  await tap(cards(funder, project), '审核')
  await says(funder, ODD)
  await tap(funder, '审核', '通过', '签章并提交')
  await sign(funder, '是否确认审核通过')
  await expect(cards(funder, project)).toContainText('待监管方审核')

  const clerks: Page[] = []
  for (const party of ['regulator', 'keeper']) {
    const [clerk, approver] = [await open(party, WORKBENCH), await open(party + 2, WORKBENCH)]
    clerks.push(clerk)
    await enter(clerk, '还款登记审核')
    await tap(cards(clerk, project), '提交审核')
    await agree(clerk, '是否确认提交？')
    await expect(cards(clerk, project)).toContainText('审批中')
    await enter(approver, '还款登记审核')
    await tap(cards(approver, project), '审核')
    await outside(approver, '通过', '已提交审批结果')
  }

  const guarantor = await open('guarantor', WORKBENCH)
  await enter(guarantor, '还款登记审核')
  await tap(cards(guarantor, project), '审核')
  await says(guarantor, ODD)
  await tap(guarantor, '审核')
  await expect(button(guarantor, '通过')).toBeVisible()
  await expect(button(guarantor, '提交')).toBeHidden()
  await tap(guarantor, '通过', '提交')
  await agree(guarantor, '是否确认审核通过')
  await expect(cards(guarantor, project)).toContainText('已通过')

  await enter(borrower, '还款记录')
  await expect(cards(borrower, project)).toContainText('资金机构')
  await enter(borrower, '融资项目')
  await search(borrower, project)
  await expect(cards(borrower, project)).toContainText('已结项')

  const [regulator, keeper] = clerks as [Page, Page]
  await enter(regulator, '解押记录')
  const receipt = (await cards(regulator, project).locator('.line', { hasText: '仓单编号' }).locator('dd').textContent())!
  await enter(keeper, '仓单管理')
  await search(keeper, receipt)
  await expect(cards(keeper, receipt)).toContainText('已解押')
  await tap(cards(regulator, project), '物资明细')
  await says(regulator, '质押量')
})

test('a rejected registration tells its reason and is signed again as it was stored', async ({ open }) => {
  const page = await open('borrower', WORKBENCH)
  await enter(page, '还款登记')
  await tap(page, '筛选')
  await field(page, '状态').getByRole('button').tap()
  await page.locator('.van-picker').getByText('资金方驳回').click()
  await expect(page.locator('.van-picker-column__item--selected')).toHaveText('资金方驳回')
  await tap(page, '确定', '完成')
  await expect(cards(page)).toHaveCount(2)
  const code = await heading(cards(page).first())
  await tap(cards(page, code), '驳回原因')
  await says(page, '还款凭证金额与登记金额不符')
  await tap(page, '关闭')

  await tap(cards(page, code), '修改')
  await expect(box(page, '备注')).toHaveValue('已通过网银转账')
  await box(page, '开户账号').fill('622210000052')
  await tap(page, '签章并提交')
  await sign(page, '是否确认提交')
  await expect(cards(page, code)).toContainText('待资金方审核')
  await tap(cards(page, code), '查看详情')
  await expect(page.getByText('622210000052', { exact: true })).toBeVisible()
  await says(page, '已通过网银转账')
  await expect(button(page, '查看')).toBeVisible()
})

test("a repurchase plan never saves another project's goods, and saves what it shows", async ({ open, trouble }) => {
  const GOODS = 'com.quorin.scf.manage.mobile.project.goods.list'
  const page = await open('regulator', WORKBENCH)
  const turnTo = (name: string) => page.getByRole('tab', { name }).tap()
  const prices = page.getByRole('textbox', { name: '回购单价' })
  const amount = page.locator('.line', { hasText: '回购金额' }).locator('dd')
  await enter(page, '回购管理')
  await tap(page, '新增')
  await chooseProject(page, 0)
  await tap(page, '保存')
  await says(page, '请输入回购单价')
  await prices.first().fill('500')
  await turnTo('回购信息')
  await expect(amount).toBeVisible()

  await trouble(GOODS, 1)
  const project = await chooseProject(page, 1)
  await expect(amount).toBeHidden()
  await tap(page, '保存')
  await trouble(GOODS, 'none')
  await tap(page, '重新加载')
  await expect(prices.first()).toHaveValue('')
  for (const price of await prices.all()) await price.fill('610.25')
  await turnTo('回购信息')
  const planned = await amount.innerText()
  await tap(page, '保存')
  await agree(page, '是否确认保存？')
  await expect(cards(page, project)).toContainText(planned)

  await tap(cards(page, project), '删除')
  await agree(page, '是否确认删除？')
  await expect(cards(page, project)).toHaveCount(0)
})
