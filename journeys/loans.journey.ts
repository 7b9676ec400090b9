/** A project's money where it leaves the straight road (pledge.journey.ts), and the plan for taking its goods back. */
import { expect, test } from './app'
import { chooseProject, linkDecidesNothing, signAndSubmit } from './financeSteps'
import { WORKBENCH, agree, box, button, cards, choose, enterFinance, heading, says, tap, type } from './taps'

test('a rejected registration tells its reason and is signed again as it was stored', async ({ open }) => {
  const page = await open('borrower', WORKBENCH)
  await enterFinance(page, '还款登记')
  await tap(page, '筛选')
  await choose(page, '状态', '资金方驳回')
  await tap(page, '完成')
  await expect(cards(page)).toHaveCount(2)
  // The code is noted while the card is first in the filtered list. Signing changes its state, so
  // from here on it is found by code and not by place.
  const code = await heading(cards(page).first())
  await tap(cards(page, code), '驳回原因')
  await says(page, '还款凭证金额与登记金额不符')
  await tap(page, '关闭')

  await tap(cards(page, code), '修改')
  await expect(box(page, '备注')).toHaveValue('已通过网银转账')
  // Only the account is changed. The remark is left as it came from the server, and both are
  // looked up in the detail afterwards.
  await box(page, '开户账号').fill('622210000052')
  await tap(page, '签章并提交')
  await signAndSubmit(page)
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
  // The sum shows only while the present goods have prices, so its visibility tells whether the
  // prices were kept or dropped.
  const amount = page.locator('.line', { hasText: '回购金额' }).locator('dd')
  await enterFinance(page, '回购管理')
  await tap(page, '新增')
  await chooseProject(page, 0)
  await tap(page, '保存')
  await says(page, '请输入回购单价')
  await prices.first().fill('500')
  await turnTo('回购信息')
  await expect(amount).toBeVisible()
  await type(page, { 回购说明: '分两批回购' })
  // The present project, chosen again, leaves the prices.
  await chooseProject(page, 0)
  await expect(amount).toBeVisible()

  // The goods of the second project fail to come. The old sum must vanish, the typed note stays,
  // and saving offers a reload instead of sending the first project's goods.
  await trouble(GOODS, 1)
  const project = await chooseProject(page, 1)
  await expect(amount).toBeHidden()
  await expect(box(page, '回购说明')).toHaveValue('分两批回购')
  await tap(page, '保存')
  await expect(button(page, '重新加载')).toBeVisible()
  await trouble(GOODS, 'none')
  await tap(page, '重新加载')
  // Waits for the new goods with empty prices. The call to all() in the loop takes what is there
  // at once and would find no boxes if it ran too early.
  await expect(prices.first()).toHaveValue('')
  for (const price of await prices.all()) await price.fill('610.25')
  await turnTo('回购信息')
  // The sum is read from the screen before saving, and the card in the list must show the same
  // one.
  const planned = await amount.innerText()
  await tap(page, '保存')
  await agree(page, '是否确认保存？')
  await expect(cards(page, project)).toContainText(planned)

  await tap(cards(page, project), '删除')
  await agree(page, '是否确认删除？')
  // A first card must exist and be another project's. An empty list in the midst of loading would
  // satisfy the count of 0 alone.
  await expect(cards(page).first()).not.toContainText(project)
  await expect(cards(page, project)).toHaveCount(0)
})

test('a link offers no audit of a repayment', async ({ open }) => {
  const page = await open('funder', WORKBENCH)
  // The two audits are marked differently in a link, AUDIT=true here and type=isAudit below, so
  // each is tried with its own.
  await linkDecidesNothing(page, { entry: '还款申请审核', by: '审核', flag: 'AUDIT=true', decision: '审核' })
  await linkDecidesNothing(page, { entry: '还款登记审核', by: '审核', flag: 'type=isAudit', decision: '审核' })
})
