/** The fees of a project: paid, confirmed, invoiced and confirmed again. */
import type { Page } from '@playwright/test'
import { expect, test } from './app'
import { linkDecidesNothing } from './financeSteps'
import { typeAt } from './gestures'
import {
  WORKBENCH,
  agree,
  attach,
  box,
  button,
  cards,
  choose,
  enterFinance,
  field,
  goBack,
  heading,
  nextCall,
  offered,
  outside,
  says,
  tap,
  told,
  valueOf,
} from './taps'

/**
 * Walks the fee screens as borrower and regulator, checking both what the cards show and what is
 * sent to the server. A card is found again by the heading read from it, since its status changes
 * along the way. To catch a request, `nextCall` is started before the tap that sends it and
 * awaited after. A `trouble` that is set for a component stays until it is set to 'none', so that
 * comes before the step that has to succeed.
 */
const SAVE = 'com.quorin.scf.client.mobile.payment.service.save'

/**
 * Serves payments and invoice applications alike, as both open a page with 结算信息. Waiting for those
 * words first matters for applications, whose card has a 确认 button of its own that the tap could
 * hit. The final question contains the verdict, so a wrong choice is not agreed to. Without a
 * remark the field is filled with nothing.
 */
async function decide(page: Page, verdict: '通过' | '驳回', remark = '') {
  await says(page, '结算信息')
  await tap(page, '确认', verdict)
  await page.getByPlaceholder('请输入说明').fill(remark)
  await tap(page, '保存')
  await agree(page, `是否确认${verdict}？`)
}

test('a statement is paid by transfer, confirmed, invoiced and confirmed again', async ({ open, trouble }) => {
  // Triples the time limit, as two parties take a payment and an invoice through all their steps
  // in one test.
  test.slow()
  const borrower = await open('borrower', WORKBENCH)
  await enterFinance(borrower, '费用结算单')
  // Read while the card still says 待付款; from here on only this heading finds it.
  const statement = await heading(cards(borrower, '待付款').first())
  await tap(cards(borrower, statement), '付款')
  await tap(borrower, '提交')
  await says(borrower, '请选择收款方银行账号')
  // The payee's second account is at another bank.
  await expect(valueOf(borrower, '收款方银行')).toHaveText('临江商业银行')
  await choose(borrower, '收款方银行账号', /1$/)
  await expect(valueOf(borrower, '收款方银行')).toHaveText('澄州农村商业银行股份有限公司临江经济技术开发区支行')
  // A look at the online payment, which goes to another account, leaves nothing behind.
  await tap(borrower, '在线支付')
  await expect(valueOf(borrower, '收款方银行')).toHaveText('临江商业银行')
  await tap(borrower, '银行转账')
  await box(borrower, '汇款银行').fill('临江商业银行')
  await box(borrower, '汇款账号').fill('6222100000529902')
  await choose(borrower, '付款时间')
  await attach(borrower)
  await box(borrower, '银行流水号').fill('LS20260001')

  // Three attempts follow: one that is refused, one whose answer says nothing, and one that goes
  // through. After a plain refusal the form may be submitted again with no more than the usual
  // question.
  await trouble(SAVE, 1)
  await tap(borrower, '提交')
  await agree(borrower, '是否确认提交？')
  await agree(borrower, '操作失败，请联系管理员')
  await trouble(SAVE, 'none')
  // An empty object is neither success nor refusal, so the form can't know what became of the
  // save. The route takes the next run.htm request, whatever it is, and then steps aside for the
  // third attempt.
  await borrower.route('**/run.htm', route => route.fulfill({ json: {} }), { times: 1 })
  await tap(borrower, '提交')
  await agree(borrower, '是否确认提交？')
  await says(borrower, '未收到答复，可能已经提交，请先核对')
  // Not awaited here: the request leaves only after both questions below are answered, so waiting
  // at this point would never end.
  const saved = nextCall(borrower, SAVE)
  await tap(borrower, '提交')
  await agree(borrower, '是否确认提交？')
  await agree(borrower, '上次提交未收到答复', '再次提交')
  const transfer = await saved
  // An online payment carries a PAYEE_MALLCODE. Its absence, together with the account ending in 1
  // and that account's bank, shows that the earlier choice came back with the return to 银行转账.
  expect(transfer).not.toHaveProperty('PAYEE_MALLCODE')
  expect(transfer).toMatchObject({
    STATEMENT_CODES: statement,
    PAYEE_BANK: '澄州农村商业银行股份有限公司临江经济技术开发区支行',
    PAYEE_ACCOUNT: expect.stringMatching(/1$/),
    SUBMIT: 1,
    CERTIFICATE_FILE_NAME: expect.stringMatching(/^凭证-\w+\.pdf$/),
  })
  await expect(cards(borrower, 'LS20260001')).toContainText('待收款确认')
  // The payment has a heading of its own, apart from the statement's. The borrower finds it by the
  // serial number just typed, the regulator by this heading.
  const payment = await heading(cards(borrower, 'LS20260001'))
  // The form is gone, so nobody can save it twice.
  await borrower.evaluate(() => history.back())
  await expect(cards(borrower, statement)).toContainText('付款中')

  const regulator = await open('regulator', WORKBENCH)
  await enterFinance(regulator, '费用收款')
  await tap(cards(regulator, payment), '收款确认')
  await decide(regulator, '通过')
  await expect(cards(regulator, payment)).toContainText('已收款')

  await enterFinance(borrower, '开票申请')
  await tap(borrower, '新增')
  await offered(borrower, statement).tap()
  await tap(borrower, '确定')
  // The pattern fits any option that has a text, as the kind of invoice doesn't matter here.
  await choose(borrower, '发票类别', /./)
  await box(borrower, '收票联系电话').fill('12345')
  await tap(borrower, '提交')
  await says(borrower, '收票人联系电话格式错误')
  await box(borrower, '收票联系电话').fill('13800000001')
  await box(borrower, '收票邮箱').fill('wang.li@company')
  await tap(borrower, '提交')
  await says(borrower, '收票邮箱格式错误')
  // A phone's keyboard adds a blank to what it completes.
  await typeAt(box(borrower, '收票邮箱'), 15, '.com.cn ')
  const applied = nextCall(borrower, 'invoiceApply.save')
  await tap(borrower, '提交')
  await agree(borrower, '是否确认提交？')
  expect((await applied).main.RECEIVE_EMAIL).toBe('wang.li@company.com.cn')
  await expect(cards(borrower).first()).toContainText('待确认')
  // The new application is taken to be the first card of the list, and the regulator then looks
  // for it by this heading.
  const application = await heading(cards(borrower).first())

  await enterFinance(regulator, '开票申请')
  await tap(cards(regulator, application), '确认')
  await says(regulator, statement)
  await decide(regulator, '通过')
  await expect(cards(regulator, application)).toContainText('已开票')
})

test("statements of one payee are paid together on the bank's page", async ({ open }) => {
  const page = await open('borrower', WORKBENCH)
  await enterFinance(page, '费用付款')
  await tap(page, '付款')
  await offered(page, '仓储费').first().tap()
  await offered(page, '监管费').first().tap()
  await tap(page, '保存')
  await says(page, '收款方不一致')
  // A second tap on the same card takes it out of the choice, which leaves one payee.
  await offered(page, '监管费').first().tap()
  await tap(page, '保存')

  await tap(page, '选择结算单')
  // The first is in the form already.
  await offered(page).nth(0).tap()
  await offered(page).nth(1).tap()
  // The refusal above showed that 监管费 has another payee, so the sheet must not offer it once a 仓储费
  // is in the form.
  await expect(offered(page, '监管费')).toHaveCount(0)
  await tap(page.getByRole('dialog'), '保存')
  // One 删除 for each statement: the first, though tapped again in the sheet, must not be listed
  // twice.
  await expect(page.getByRole('button', { name: '删除' }).filter({ visible: true })).toHaveCount(2)
  await tap(page, '在线支付')
  // Waits for the account number to arrive, because 去付款 without one is answered with 请选择收款方银行账号.
  await expect(field(page, '收款方银行账号')).toContainText(/\d{12}/)
  await tap(page, '去付款')
  await agree(page, '系统将自动跳转至银行支付页面')
  await says(page, '银行支付')

  // Leaving the bank's page unpaid keeps the payment as 支付中, and 继续付款 takes it up again.
  await goBack(page)
  await expect(cards(page).first()).toContainText('支付中')
  await tap(cards(page).first(), '继续付款')
  await agree(page, '是否确认？')
  await outside(page, '确认支付', '支付成功')
  await goBack(page)
  await expect(cards(page).first()).toContainText('待收款确认')
  await expect(button(cards(page).first(), '撤回')).toHaveCount(0)
})

test('an online payment goes only to the account that its payee has at the bank', async ({ open, trouble }) => {
  const ACCOUNT = 'com.quorin.scf.client.mobile.payment.service.companyInfo'
  const page = await open('borrower', '/pages/apps/fund/feeSettlement/index')
  await tap(cards(page, '待付款').first(), '付款')
  // Chosen for a transfer, this account must not be carried over to the online payment.
  await choose(page, '收款方银行账号', /1$/)
  await trouble(ACCOUNT, 1)
  await tap(page, '在线支付')
  await told(page, '操作失败，请联系管理员')
  // While the account is unknown the field is empty and closed: the payee's account can't be
  // picked by hand.
  await expect(field(page, '收款方银行账号').getByRole('button')).toBeDisabled()
  await expect(valueOf(page, '收款方银行')).toHaveText('-')
  // The account is asked for again at the tap that misses it.
  await trouble(ACCOUNT, 'none')
  await tap(page, '去付款')
  await told(page, '请选择收款方银行账号')
  await expect(field(page, '收款方银行账号')).toContainText(/\d{12}/)

  await tap(page, '去付款')
  const saved = nextCall(page, SAVE)
  await agree(page, '系统将自动跳转至银行支付页面')
  const { PAYEE_ACCOUNT, PAYEE_MALLCODE } = await saved
  // The code is M and the last six digits of the account: one that ends in 529902 goes with
  // M529902.
  expect(PAYEE_MALLCODE).toBe(`M${PAYEE_ACCOUNT.slice(-6)}`)
  await says(page, '银行支付')
})

test('editing a rejected payment or application keeps all that was stored', async ({ open }) => {
  const page = await open('borrower', WORKBENCH)
  for (const [entry, edit, component] of [
    ['费用付款', '修改', 'payment.service'],
    ['开票申请', '编辑', 'invoiceApply'],
  ] as const) {
    await enterFinance(page, entry)
    // There is no `first()` here, so each list must hold just one rejected card; a second would
    // make the reading fail.
    const code = await heading(cards(page, '已驳回'))
    // Returns the whole text of the detail page without its status, the one thing that
    // resubmitting is meant to change.
    const read = async () => {
      await tap(cards(page, code), '详情')
      await says(page, '结算信息')
      const text = await page.locator('.page-body').filter({ visible: true }).innerText()
      await goBack(page)
      return text.replace(/已驳回|待收款确认|待确认/, '')
    }
    const before = await read()
    await tap(cards(page, code), edit)
    await says(page, '结算信息')
    // The form is submitted untouched. A stored value that it fails to load or to send back would
    // be missing from the second reading.
    const saved = nextCall(page, `${component}.save`)
    await tap(page, '提交')
    await agree(page, '是否确认提交？')
    await saved
    await expect(cards(page, code)).toContainText(/待(收款)?确认/)
    expect(await read()).toBe(before)
  }
})

// The page opened from the card must show 确认 first, which proves that the regulator could decide
// there; only then is the same bill opened by its link.
test('a link offers no decision on a payment or an invoice', async ({ open }) => {
  const page = await open('regulator', WORKBENCH)
  await linkDecidesNothing(page, { entry: '费用收款', by: '收款确认', flag: 'confirm=true', decision: '确认' })
  await linkDecidesNothing(page, { entry: '开票申请', by: '确认', flag: 'confirm=true', decision: '确认' })
})
