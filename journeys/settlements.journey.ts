/** What follows a delivery, on two accounts: settled by its seller, confirmed by its buyer, invoiced, paid. */
import type { Page } from '@playwright/test'
import { expect, test } from './app'
import {
  attachPicture,
  box,
  boxes,
  buttons,
  cards,
  choose,
  chooseBySearch,
  heading,
  isOn,
  search,
  section,
  tap,
  told,
  valueOf,
} from './taps'

/** Makes the platform's back office process what was registered at once. */
const hurry = (site: string) => fetch(`${site}/stand-in/client/qvpaas/settlements/hurry.htm`, { method: 'POST' })

// One settlement is followed through both accounts by its amount: 20.2 and 10.1 are settled from
// two deliveries, and their total of 30.30 finds it again in each list until its number is known.
test('a delivery is settled by its seller, confirmed by its buyer and invoiced', async ({ open, trouble, site }) => {
  // Triples the timeout, since this one test opens a string of pages on two accounts and goes
  // through several refusals.
  test.slow()
  /** The server refuses once; what was typed stands there still, and the second time it goes through. */
  const saveTwice = async (page: Page, button: string, name: string, typed: () => Promise<unknown>) => {
    // The trouble is set on the endpoint before the tap, so that the first request already meets
    // it, and lifted only after the form has been checked.
    await trouble(name, 1)
    await tap(page, button)
    await expect(page.getByText('操作失败，请联系管理员')).toBeVisible()
    // Checked between the two attempts, because after the successful one the page moves on and the
    // form can't be read any more.
    await typed()
    await trouble(name, 'none')
    await tap(page, button)
  }

  const seller = await open('seller', '/pages/apps/sellerSettle/settleListPending?from=menu')
  // Two deliveries of one order, and one of another, which can't be settled with them.
  const [half, whole] = [cards(seller, /DD\d+0061/, '262.50'), cards(seller, /DD\d+0061/, '420.00')]
  await half.getByRole('heading').click()
  // The card of the other order is tapped while one is already selected, which must bring the
  // refusal. The next tap adds the second delivery of the first order, so the refused tap must not
  // have spoilt the selection.
  await cards(seller, /DD\d+0045/)
    .getByRole('heading')
    .click()
  await expect(seller.getByText('请选择相同订单进行结算')).toBeVisible()
  await whole.getByRole('heading').click()
  await tap(seller, '结算登记')

  const quantities = boxes(seller, '本次结算量')
  // One millionth above the 262.50 that is left, so a check that rounds to two or three decimals
  // first would let it pass. Filling the second box then takes the focus out of this one.
  await quantities.first().fill('262.500001')
  await quantities.last().fill('10.1')
  await expect(seller.getByText('本次结算量不可大于未登记结算量')).toBeVisible()
  // A quantity that is too large is emptied, not cut down to the maximum, so it has to be typed
  // again.
  await expect(quantities.first()).toHaveValue('')
  await quantities.first().fill('20.2')
  await expect(seller.getByRole('group', { name: '结算日期' })).toBeVisible()
  // The total follows the boxes: 20.2 + 10.1 = 30.3. Plain floating-point addition gives
  // 30.299999999999997, which would not contain the expected text.
  await expect(seller.locator('.line:visible', { hasText: '本次结算量' })).toContainText('30.3')
  await tap(seller, '保存')
  // The text may stand on the page more than once, and a visibility check fails on several
  // matches, hence last().
  await expect(seller.getByText('请选择结算日期').last()).toBeVisible()
  await choose(seller, '结算日期')
  await attachPicture(seller, '结算凭证')
  const submit = 'comp/app/seller/settlement/pending/submit/list.htm'
  await saveTwice(seller, '保存', submit, () => expect(quantities.first()).toHaveValue('20.2'))
  // What is left of the first delivery: 262.50 - 20.20 = 242.30. Waiting for this card first also
  // proves that the list has loaded; the count of 0 below would pass on a page that is still
  // empty.
  await expect(cards(seller, /DD\d+0061/, '242.30')).toBeVisible()
  await expect(half.or(whole)).toHaveCount(0)
  const registrations = await open('seller', '/pages/apps/sellerSettle/settleList?from=menu')
  await tap(registrations, '筛选')
  await box(registrations, '结算单位').fill('澄江')
  await tap(registrations, '完成')
  // Both deliveries are registered as one settlement, so the list shows their sum and not 20.20
  // and 10.10.
  await expect(cards(registrations, '30.30')).toBeVisible()
  // Has to come after the registration and before the buyer's list is opened, which is expected to
  // show the settlement. An error status does not make fetch reject, so a failure here would only
  // show as a missing card below.
  await hurry(site)

  const buyer = await open('buyer', '/pages/apps/buyerSettle/buyerSettleList?from=menu')
  const settled = cards(buyer, '30.30')
  await settled.getByRole('button', { name: '结算确认' }).click()
  // saveTwice taps a single button, but confirming takes 确认 and then 确定, so the refusal and the
  // second attempt are written out here.
  await trouble('comp/app/buyer/settlementConfirm/list.htm', 1)
  await tap(buyer, '确认')
  await tap(buyer, '确定')
  await expect(buyer.getByText('操作失败，请联系管理员')).toBeVisible()
  await trouble('comp/app/buyer/settlementConfirm/list.htm', 'none')
  await tap(buyer, '确认')
  await tap(buyer, '确定')
  await expect(settled).toContainText('已确认')
  await expect(settled).toContainText('周明')
  // The settlement's number is made while the test runs, so it is read from the card. From here on
  // it finds the settlement more surely than an amount that others might share.
  const code = await heading(settled)

  const invoicing = await open('buyer', '/pages/apps/buyerInvoice/invoicePendingList?from=menu')
  const lines = cards(invoicing, code)
  await lines.first().getByRole('heading').click()
  // Goods of another supplier are tapped between the two lines of the settlement: they must be
  // refused without losing the line already chosen, or the invoice would not add up to 30.30.
  await cards(invoicing, '海泰能源').first().getByRole('heading').click()
  await expect(invoicing.getByText('请选择相同供应商开票')).toBeVisible()
  await lines.last().getByRole('heading').click()
  await tap(invoicing, '开票')
  await expect(invoicing.locator('.line:visible', { hasText: '开票量' })).toContainText('30.30')
  await choose(invoicing, '发票类别', '增值税专用发票')
  // Submitted too early on purpose: the missing bank account must be named before anything is
  // sent.
  await tap(invoicing, '提交')
  await expect(invoicing.getByText('请输入银行账户').last()).toBeVisible()
  await boxes(invoicing, '银行账户').fill('6222 0001')
  await boxes(invoicing, '开户行名称').fill('临江商业银行')
  const apply = 'comp/app/buyer/invoiceApply/submitApply.htm'
  await saveTwice(invoicing, '提交', apply, () => expect(boxes(invoicing, '银行账户')).toHaveValue('6222 0001'))
  await expect(cards(invoicing, '海泰能源').first()).toBeVisible()
  // Lines that have been applied for leave the pending list. The check above it waits for another
  // card, so this one can't pass merely because the list is still loading.
  await expect(lines).toHaveCount(0)
  const applications = await open('buyer', '/pages/apps/buyerInvoice/invoiceList?from=menu')
  await search(applications, '北岭')
  await expect(cards(applications, '30.30')).toBeVisible()

  // The application is new since the first call, so the back office has to run once more before
  // either side can look for the invoice.
  await hurry(site)
  // The side serves both as the account and as the start of the page's folder: 'buyer' opens
  // buyerInvoice and 'seller' opens sellerInvoice. Both must list the same settlement number.
  for (const side of ['buyer', 'seller'])
    await expect(cards(await open(side, `/pages/apps/${side}Invoice/invoiceManage?from=menu`), code)).toBeVisible()
})

// Two contracts of one supplier are paid with 20.2 and 10.10. The buyer's notice shows the sum of
// 30.30, while the seller's history shows a contract's own share.
test('contracts of one supplier are paid together, never with more than is left', async ({ open, trouble, site }) => {
  const page = await open('buyer', '/pages/apps/buyerPay/payPendingList?from=menu')
  const due = cards(page, '北岭煤炭')
  await due.nth(0).getByRole('heading').click()
  await cards(page, '海泰能源').first().getByRole('heading').click()
  await expect(page.getByText('请选择相同供应商付款')).toBeVisible()
  await due.nth(1).getByRole('heading').click()
  await tap(page, '付款')

  const amounts = boxes(page, '本次登记金额')
  // Far more than is owed; filling the other box moves the focus away, after which the amount must
  // be refused and emptied.
  await amounts.nth(0).fill('99999999')
  await amounts.nth(1).fill('10.10')
  await expect(page.getByText('付款金额不得大于待登记金额')).toBeVisible()
  await expect(amounts.nth(0)).toHaveValue('')
  await amounts.nth(0).fill('20.2')
  await expect(page.locator('.line:visible', { hasText: '汇款金额' })).toContainText('30.30元')
  await choose(page, '汇款时间')
  await boxes(page, '银行流水号').fill('LS20260105001')
  await tap(page, '保存')
  await expect(page.getByText('请上传付款凭证')).toBeVisible()
  await attachPicture(page, '汇款凭证')
  // Waits until the picture is on the server, so that the save below is not tried while the upload
  // is still running.
  await expect(page.getByText('上传成功')).toBeVisible()

  // Requests are noted when they leave, not when they are answered, so the refused attempt is
  // counted too. Listening starts before the first complete save.
  const sent: string[] = []
  page.on('request', request => request.url().includes('savePayUnderLine') && sent.push(request.postData()!))
  await trouble('comp/app/pay/buyer/savePayUnderLine.htm', 1)
  await tap(page, '保存')
  await expect(page.getByText('操作失败，请联系管理员')).toBeVisible()
  await expect(boxes(page, '银行流水号')).toHaveValue('LS20260105001')
  await trouble('comp/app/pay/buyer/savePayUnderLine.htm', 'none')
  // Two quick clicks must send one request, or the payment would be registered twice.
  await page.getByRole('button', { name: '保存' }).dblclick()
  await expect(cards(page, '海泰能源').first()).toBeVisible()
  // One refused request and one from the double click make 2; a second click that got through
  // would make 3. The list is awaited first, so that a late request has had time to leave.
  expect(sent).toHaveLength(2)
  // The body is form-encoded and its 'list' field holds JSON text, so it is unpacked in two steps.
  // Index 1 is the attempt that went through.
  const lines = JSON.parse(new URLSearchParams(sent[1]).get('list')!)
  // The amounts travel as the text that was typed, '10.10' with its zero, while the total is a
  // number repeated on each line. It must be exactly 30.3, and plain addition of the two would
  // give 30.299999999999997.
  expect(lines.map(({ ACTUAL_AMOUNT_PAID, SUM_AMT }: Record<string, unknown>) => [ACTUAL_AMOUNT_PAID, SUM_AMT])).toEqual([
    ['20.2', 30.3],
    ['10.10', 30.3],
  ])

  const notices = await open('buyer', '/pages/apps/buyerPay/payNotice?from=menu')
  await cards(notices, '30.30').getByRole('button', { name: '详情' }).click()
  await tap(notices, '查看付款凭证')
  await hurry(site)
  const received = await open('seller', '/pages/apps/sellerPay/payHistoryList?from=menu')
  // The seller sees the payment per contract: 20.20 for the first one, not the 30.30 of the
  // notice.
  await expect(cards(received, '20.20元')).toBeVisible()
})

/** Order numbers start with a date that changes from day to day, so search by their fixed endings. */
async function showOrder(page: Page, end: string) {
  await search(page, end)
  // Waits until the search has narrowed the list to one card; tapping 查看详情 sooner could open
  // another order.
  await expect(cards(page)).toHaveCount(1)
  await tap(page, '查看详情')
}

test('a settlement that an order lists goods by goods is confirmed as a whole, by either side', async ({ open }) => {
  // For each account: the order list to start from, the label under which the other party is
  // shown, and that party's name. The buyer must see the supplier and the seller's side must see
  // the purchaser.
  const sides = {
    buyer: ['buyer/order/buyerOrderList', '供应方', '海泰能源有限公司', 'buyerSettle/buyerSettleList'],
    rival: ['sellerOrder/sellerOrderList', '采购方', '澄江煤业国际贸易有限公司临江经济技术开发区分公司', 'sellerSettle/settleManage'],
  } as const
  // The sides take their turns on the same order, and the second must still be offered 结算确认 after
  // the first has confirmed.
  for (const [user, [orders, label, partner]] of Object.entries(sides)) {
    const page = await open(user, `/pages/apps/${orders}?from=menu`)
    await showOrder(page, '0078')
    await expect(section(page, '结算信息').getByRole('tab')).toHaveCount(2)
    await tap(page, '结算确认')
    const about = section(page, '结算信息')
    // The two goods have a tab each on the order, but here their quantities and amounts must
    // appear as one total.
    await expect(about.locator('.numbers')).toHaveText(/结算量975\.00吨结算金额1,088,875\.00元/)
    await expect(valueOf(about, label)).toHaveText(partner)
    // A list of two patterns also fixes the count: exactly two order numbers, each with the ending
    // searched for. The two checks below do the same for the contract numbers.
    await expect(valueOf(section(page, '明细信息'), '订单号')).toHaveText([/0078$/, /0078$/])
    await expect(valueOf(section(page, '明细信息'), '合同号')).toHaveText([/SC/, /SC/])
    await expect(valueOf(section(page, '明细信息'), '对方合同号')).toHaveText([/^HT/, /^HT/])
    // No field of the details may consist of a bare dash, so a value lost on the way from the
    // order to this page is noticed.
    await expect(section(page, '明细信息').getByText('-', { exact: true })).toHaveCount(0)
    await tap(page, '确认')
    await tap(page, '确定')
    await isOn(page, '结算管理')
  }
})

// Null and a missing field must be told apart: null means that nothing can be paid and empties the
// box, while a field that is absent sets no limit, so 99999999 stays.
test('a contract takes no payment when what is left of it is empty, and any when the server does not name it', async ({ open }) => {
  /** Opens a list, with the amount left to pay set to `left` in its answers, and in the contract of its detail pages. */
  const leaving = (left: null | undefined, list: string) =>
    open('buyer', `/pages/apps/${list}?from=menu`, phone =>
      phone.route(/getNotPayRecordPage2|order\/buyer\/detail/, async route => {
        // The real answer is fetched and only the amount left is changed, so everything else on
        // the page is genuine server data.
        const sent = await (await route.fetch()).json()
        // JSON.stringify calls this for each key at any depth. Returning null writes null, but
        // returning undefined drops the key altogether, which is how the case of the unnamed
        // amount is made.
        const leave = (key: string, value: unknown) => (key === 'UNCONFIRME_MONEY' ? left : value)
        // The replacer only reaches keys that are present, so the amount is put into the contract
        // first in case the answer lacks it. Set to undefined, it is left out again when the text
        // is written.
        if (sent.contractInfo) sent.contractInfo.UNCONFIRME_MONEY = left
        await route.fulfill({ body: JSON.stringify(sent, leave) })
      }),
    )
  const pay = async (page: Page, kept: string) => {
    await tap(page, '付款')
    await isOn(page, '付款')
    await box(page, '本次登记金额').fill('99999999')
    // There is no second box to move to here, so the focus is taken away explicitly to set off the
    // check.
    await box(page, '本次登记金额').blur()
    if (!kept) await told(page, '付款金额不得大于待登记金额')
    await expect(box(page, '本次登记金额')).toHaveValue(kept)
  }

  const listed = await leaving(null, 'buyerPay/payPendingList')
  const unpaid = cards(listed, /DD\d+0094/)
  // The order's number is kept to find the same order again in the order list, where the detail
  // page is tried.
  const order = await heading(unpaid)
  await unpaid.getByRole('heading').click()
  await pay(listed, '')
  for (const left of [null, undefined]) {
    const ordered = await leaving(left, 'buyer/order/buyerOrderList')
    await search(ordered, order)
    // One pattern in a list means exactly one card, so the detail opened next belongs to this
    // order.
    await expect(cards(ordered)).toHaveText([new RegExp(order)])
    await tap(ordered, '查看详情')
    await pay(ordered, left === null ? '' : '99999999')
    await expect(valueOf(ordered, '收款方')).toHaveText('北岭煤炭运销有限公司')
    await expect(valueOf(ordered, '对方合同号')).toHaveText(/^HT\d+/)
  }
})

test('a link offers no settlement to confirm', async ({ open }) => {
  const page = await open('buyer', '/pages/apps/buyerSettle/buyerSettleDetail?data=JS1')
  // Waits for the page itself; on one that is still blank, the count of 0 buttons would prove
  // nothing.
  await isOn(page, '结算详情')
  await expect(buttons(page, '确认')).toHaveCount(0)
})

test('an invoice is asked of the supplier whose goods were chosen', async ({ open }) => {
  const page = await open('buyer', '/pages/apps/buyerInvoice/invoiceListNew')
  // Tried before a supplier is chosen: the goods depend on the supplier, so the page must ask for
  // one first.
  await tap(page, '选择结算明细')
  await expect(page.getByText('请选择开票方').last()).toBeVisible()
  await chooseBySearch(page, '开票方', '海泰能源有限公司')
  await tap(page, '选择结算明细')
  await cards(page, '400.00').getByRole('heading').click()
  await cards(page, '875.00').getByRole('heading').click()
  await tap(page, '确认选择')
  // 400.00 + 875.00 = 1,275.00. Deleting the first line below leaves 875.00, which shows that the
  // total is worked out again.
  await expect(page.locator('.line:visible', { hasText: '开票量' })).toContainText('1,275.00')
  await page.getByRole('button', { name: '删除' }).first().click()
  await tap(page, '确定')
  await expect(page.locator('.line:visible', { hasText: '开票量' })).toContainText('875.00')

  await choose(page, '发票类别', '增值税普通发票')
  // Typed with a space at either end and not corrected later, so the last submit has to go through
  // with it.
  await boxes(page, '纳税人识别号').fill(' 91140100MA0K000000 ')
  // Tapping "提交" leaves the box: the application must not be sent with this number.
  await boxes(page, '联系人电话').fill('12345')
  await tap(page, '提交')
  await expect(page.getByText('请输入正确的联系方式')).toBeVisible()
  // The form is still open, so the wrong phone number has stopped the application and not just
  // brought up a message.
  await expect(page.getByRole('heading', { name: '开票申请', exact: true })).toBeVisible()
  // A landline with an area code and an extension must count as a valid number too.
  await boxes(page, '联系人电话').fill('021-61234567转801')
  // The supplier is changed after the goods were chosen. The goods still belong to the former one,
  // so submitting must be refused until it is set back.
  await chooseBySearch(page, '开票方', '北岭煤炭运销有限公司')
  await tap(page, '提交')
  await expect(page.getByText('结算明细与开票方不一致，请重新选择')).toBeVisible()
  await chooseBySearch(page, '开票方', '海泰能源有限公司')
  await tap(page, '提交')
  await expect(page.getByRole('heading', { name: '发票管理' })).toBeVisible()
})

test('a settlement whose answer was lost is not registered a second time', async ({ open }) => {
  const page = await open('seller', '/pages/apps/sellerSettle/settleListPending?from=menu')
  // The first test brings this same delivery down to 242.30, so this one needs data in which
  // 262.50 is still unsettled.
  await cards(page, /DD\d+0061/, '262.50')
    .getByRole('heading')
    .click()
  await tap(page, '结算登记')
  await boxes(page, '本次结算量').fill('10')
  await choose(page, '结算日期')
  await tap(page, '否')
  await attachPicture(page, '结算凭证')

  const sent: { mainData: string }[] = []
  await page.route('**/pending/submit/list.htm', async route => {
    // The request does reach the server, so the settlement is registered even though the page
    // won't hear of it.
    const response = await route.fetch()
    // push returns the new length, so it is 1 for the first request only. That one is answered
    // with an empty body; later ones get the server's own answer.
    const isFirst = sent.push(route.request().postDataJSON()) === 1
    await route.fulfill(isFirst ? { body: '' } : { response })
  })
  await tap(page, '保存')
  await expect(page.getByText('未收到答复，可能已经提交，请先核对')).toBeVisible()
  // Sending again takes a second, deliberate tap on 再次提交 after the warning.
  await tap(page, '保存', '再次提交')
  // This refusal comes from the server, which finds the delivery changed by the first request;
  // that keeps the 10 from being settled twice.
  await expect(page.getByText('数据已被修改，请刷新后重试')).toBeVisible()
  await expect(boxes(page, '本次结算量')).toHaveValue('10')
  // mainData is JSON text inside a JSON body, hence the second parse. The choice 否 must be sent
  // both as the number 0 and by its name.
  expect(JSON.parse(sent[0]!.mainData)).toMatchObject({ DD_LAST_SETTLE: 0, DD_LAST_SETTLE_NAME: '否' })
})
