/** The warehouse keeper's work: the clerk submits or rejects, the approver finds what waits and decides. */
import { expect, test } from './app'

test("a keeper's approver finds the to-do count, opens the list with its status and approves", async ({ open }) => {
  const page = await open('keeper2', '/pages/apps/my/index?from=test')
  const work = page.getByRole('button', { name: /仓单申请/ })
  await expect(work).toHaveText(/^\s*仓单申请\s*12$/)
  await work.tap()
  const bills = page.locator('.record')
  await expect(bills).toHaveCount(10)
  await page
    .locator('.page-body')
    .last()
    .evaluate(body => body.scrollTo(0, body.scrollHeight))
  await expect(bills).toHaveCount(12)
  await expect(bills.filter({ hasText: '审批中' })).toHaveCount(12)

  const code = await bills.first().getByRole('heading').textContent()
  await bills.first().getByRole('button', { name: '审核', exact: true }).tap()
  const outside = page.frameLocator('iframe')
  await expect(outside.getByText(code!)).toBeVisible()
  await outside.getByRole('button', { name: '通过' }).tap()
  await expect(outside.getByText('已提交审批结果')).toBeVisible()

  await page.getByLabel('返回').filter({ visible: true }).tap()
  await expect(page.getByText(code!)).toBeHidden()
  await expect(bills.first()).toBeVisible()
  // What the outside page has left in the history takes no press of its own.
  await page.evaluate(() => history.back())
  await expect(work).toHaveText(/^\s*仓单申请\s*11$/)
})

test('a rejection that the server does not take keeps its remark', async ({ open, trouble }) => {
  const page = await open('keeper', '/pages/apps/storager/assess/audit/index?STATUS=70&STATUS_STR=待仓储方审核')
  const bills = page.locator('.record')
  const code = await bills.first().getByRole('heading').textContent()
  const bill = bills.filter({ hasText: code! })
  const remark = page.getByRole('textbox', { name: '驳回' })
  const question = page.getByRole('alertdialog')
  await bill.getByRole('button', { name: '驳回' }).tap()
  await page.getByText('确定').tap()
  await expect(page.getByText('请输入说明')).toBeVisible()
  await remark.fill('库区位与货物不符')
  await page.getByText('确定').tap()
  await question.getByText('取消').tap()
  await expect(question).toBeHidden()
  await expect(remark).toHaveValue('库区位与货物不符')

  await trouble('com.quorin.scf.manage.mobile.project.risk.inside.audit', 1)
  const send = async () => {
    await page.getByText('确定').tap()
    await question.getByText('确定').tap()
  }
  await send()
  await expect(remark).toBeHidden()
  await bill.getByRole('button', { name: '驳回' }).tap()
  await expect(remark).toHaveValue('库区位与货物不符')
  await trouble('com.quorin.scf.manage.mobile.project.risk.inside.audit', 'none')
  await send()
  await expect(page.getByText('操作成功')).toBeVisible()
  await expect(bill).toHaveCount(0)
})
