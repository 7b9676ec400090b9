/** Slow and lost answers, and what others have changed in the meantime. */
import type { BrowserContext, Page, Route } from '@playwright/test'
import { expect, test } from './app'
import { signAndSubmit } from './financeSteps'
import { tapTwice } from './gestures'
import type { Inside } from './inside'
import {
  agree,
  attachPicture,
  box,
  button,
  cards,
  choose,
  enterFinance,
  field,
  fromMenu,
  giveFile,
  heading,
  goBack,
  isOn,
  nextCall,
  says,
  search,
  sheetsGone,
  shown,
  tap,
  told,
  type,
  WORKBENCH,
} from './taps'

declare const inside: Inside
/** Ends the save that is under way. */
declare const finish: () => void

test('a slow answer locks only the page that waits for it, and opens nothing over the next one', async ({ open }) => {
  const page = await open('buyer', fromMenu('buyerBidding/inBidding'))
  let release = () => {}
  await page.route('**/joinBidding.htm', async route => {
    await new Promise<void>(resolve => (release = resolve))
    await route.continue()
  })
  await cards(page).getByRole('button', { name: '参加竞价' }).first().tap()
  await says(page, '努力加载中...')
  await goBack(page)
  await expect(page.locator('.mask')).toHaveCount(0)
  const answered = page.waitForResponse('**/joinBidding.htm')
  release()
  await answered
  await page.waitForTimeout(500)
  await says(page, '个人中心')
})

test('a lost answer makes no second order unasked', async ({ open }) => {
  const page = await open('buyer', '/pages/index/index')
  await page.getByText('动力煤').first().tap()
  await tap(page, '立即购买', '确定')
  await isOn(page, '确认订单')
  let orders = 0
  await page.route('**/jscomp/run.htm', async route => {
    if (!route.request().postData()!.includes('order.create')) return route.fallback()
    orders++
    // The server takes the order, and its answer gets lost. The second time a gateway says so.
    await route.fetch()
    if (orders < 2) await route.abort()
    else await route.fulfill({ status: 504, json: { message: 'The upstream server is timing out' } })
  })
  await tap(page, '立即购买')
  await told(page, '未收到答复，可能已经提交，请先核对')
  await tap(page, '立即购买')
  await agree(page, '上次提交未收到答复', '取消')
  expect(orders).toBe(1)
  await tap(page, '立即购买')
  await agree(page, '上次提交未收到答复', '再次提交')
  await expect.poll(() => orders).toBe(2)
  await tap(page, '立即购买')
  await agree(page, '上次提交未收到答复', '取消')
  expect(orders).toBe(2)
})

test('a part payment whose answer was lost is not registered again unasked from another list', async ({ open }) => {
  /** Whether a list names the payee's code is up to the platform, and so are the codes that only this list has. */
  const named = (phone: BrowserContext) =>
    phone.route(/getNotPayRecordPage2|pay\/pending\/list|order\/buyer\/detail/, async route => {
      const answer = await (await route.fetch()).json()
      const own = { ORG_CODE: 'seller', ROW_CODE: route.request().url() }
      for (const row of [answer.contractInfo, ...(answer.data?.result ?? answer.result ?? [])]) if (row) Object.assign(row, own)
      await route.fulfill({ json: answer })
    })
  const page = await open('buyer', fromMenu('buyerPay/payPendingList'), named, '/journeys/inside.html')
  let payments = 0
  await page.route('**/savePayUnderLine.htm', async route => {
    payments++
    await route.fetch()
    await route.abort()
  })
  async function pay() {
    await tap(page, '付款')
    await isOn(page, '付款')
    await type(page, { 本次登记金额: '1000', 银行流水号: 'LS1' })
    await choose(page, '汇款时间')
    await attachPicture(page, '汇款凭证')
    await tap(page, '保存')
  }
  const due = cards(page, /DD\d+0094/)
  await due.getByRole('heading').tap()
  await pay()
  await told(page, '未收到答复，可能已经提交，请先核对')

  await page.evaluate(() => inside.relaunch('/pages/apps/integratedWorkbench/payPendingList'))
  await due.getByRole('heading').tap()
  await pay()
  await agree(page, '上次提交未收到答复', '取消')

  await page.evaluate(() => inside.relaunch('/pages/apps/buyer/order/buyerOrderList'))
  await search(page, '0094')
  await tap(page, '查看详情')
  await pay()
  await agree(page, '上次提交未收到答复', '取消')
  expect(payments).toBe(1)
})

test('who ends the app while it waits for a save is told so at the next start, until it was read', async ({ open }) => {
  const page = await open('buyer', '/pages/index/index')
  await page.getByText('动力煤').first().tap()
  await tap(page, '立即购买', '确定')
  await isOn(page, '确认订单')
  await holdBack(page, 'order.create')
  await Promise.all([page.waitForRequest(request => !!request.postData()?.includes('order.create')), tap(page, '立即购买')])
  await page.reload()
  const note = page.getByRole('alertdialog').filter({ hasText: '上次提交未收到答复，可能已经成功，请先核对' })
  await expect(note).toBeVisible()
  await page.goBack()
  await sheetsGone(page)
  await page.reload()
  await tap(note, '知道了')
  await sheetsGone(page)
  await page.reload()
  await says(page, '常用功能')
  await page.waitForTimeout(1000)
  await expect(note).toHaveCount(0)
})

test('no winner is published from marks that may be out of date', async ({ open }) => {
  const page = await open('buyer', '/pages/apps/buyerInquiry/buyerInquiryResult')
  await tap(cards(page).first(), '中选确认')
  const offer = shown(page.locator('.section-row', { hasText: '海泰能源' }))
  await tap(offer, '确认')
  // The mark is stored, but its answer gets lost, and so does the reload.
  await page.route(/winConfirm/, route => route.fetch().then(() => route.abort()))
  await agree(page)
  await told(page, '未收到答复，可能已经提交，请先核对')
  await expect(button(page, '提交')).toHaveCount(0)
  await page.unrouteAll()
  await tap(page, '重新加载')
  await expect(button(offer, '取消')).toBeVisible()
})

test('an upload that ends after its form was left says nothing on the next one', async ({ open }) => {
  const page = await open('buyer', fromMenu('buyerPay/payPendingList'))
  const release = await holdBack(page, 'upload.htm')
  await cards(page).first().getByRole('heading').tap()
  await tap(page, '付款')
  await giveFile(page, '凭证.png', () => tap(page, '上传汇款凭证'))
  await says(page, '正在上传')
  await goBack(page)
  await tap(page, '付款')
  await isOn(page, '付款')
  const answered = page.waitForResponse('**/upload.htm')
  release()
  await answered
  await page.waitForTimeout(500)
  expect(await page.getByText('上传成功').count()).toBe(0)
})

test('a forecast takes no other file until the last one is registered', async ({ open }) => {
  const page = await open('buyer', fromMenu('portOperations/businessManagement/portClearanceList'))
  await tap(cards(page).first(), '修改')
  await tap(page, '附件', '上传')
  const release = await holdBack(page, 'fileBus')
  const registered = nextCall(page, 'fileBus')
  await giveFile(page, '磅单.pdf', () => tap(page, '文件'))
  await registered
  await says(page, '正在上传')
  release()
  await told(page, '上传成功')
  await expect(page.locator('.mask')).toHaveCount(0)
})

test('a repayment that may have been sent is not signed once more unasked, and its form gives way to the list', async ({ open }) => {
  const SAVE = 'com.quorin.scf.client.mobile.repay.register.service'
  const page = await open('borrower', WORKBENCH)
  await enterFinance(page, '还款登记')
  await tap(page, '筛选')
  await choose(page, '状态', '资金方驳回')
  await tap(page, '完成')
  await expect(cards(page)).toHaveCount(2)
  await tap(cards(page).first(), '修改')
  await tap(page, '签章并提交')
  await page.route('**/jscomp/run.htm', route =>
    route.request().postData()!.includes(SAVE) ? route.fetch().then(() => route.abort()) : route.fallback(),
  )
  await signAndSubmit(page)
  await told(page, '未收到答复，可能已经提交，请先核对')
  await goBack(page)
  await isOn(page, '还款登记')
  await tap(page, '签章并提交')
  await agree(page, '上次提交未收到答复', '取消')
  await isOn(page, '还款登记')

  await page.unrouteAll()
  await goBack(page)
  await tap(cards(page, '资金方驳回').first(), '修改')
  await tap(page, '签章并提交')
  const release = await holdBack(page, SAVE)
  await signAndSubmit(page)
  await goBack(page)
  await told(page, '提交还没有结果，有结果后会提示您')
  await isOn(page, '还款登记')
  release()
  await expect(cards(page, '待资金方审核').first()).toBeVisible()
})

test('a late success leaves the list to which the user has gone back as it is, without the sheet of what was signed', async ({ open }) => {
  const page = await open('borrower', '/pages/apps/supply/financing/receiptCancel/index')
  const code = await heading(cards(page, '注销申请').first())
  await search(page, code)
  await expect(cards(page)).toHaveCount(1)
  await tap(page, '注销申请')
  await type(page, { 注销说明: '货物已售出' })
  await tap(page, '保存')
  const release = await holdBack(page, 'cancel.save')
  await signAndSubmit(page)
  await goBack(page)
  await expect(box(page, '注销说明')).toBeVisible()
  release()
  await told(page, '操作成功')
  await sheetsGone(page)
  await expect(cards(page)).toContainText('注销待审核')
  await page.waitForTimeout(1000)
  await expect(shown(page.getByRole('searchbox'))).toHaveValue(code)
})

test('a sheet that is saving stays, whatever is pressed, and closes with its questions', async ({ open }) => {
  const page = await open('buyer', '', undefined, '/journeys/inside.html')
  await page.waitForFunction(() => 'inside' in window && inside.top.value)
  await page.evaluate(async () => {
    const { sheet, FormSheet, text } = await inside.ui()
    const run = () => new Promise(resolve => Object.assign(window, { finish: () => resolve(true) }))
    sheet(FormSheet, {
      title: '驳回',
      row: inside.reactive({ REASON: '' }),
      fields: [text('原因', 'REASON')],
      action: { text: '保存', run },
    })
  })
  await page.getByRole('textbox', { name: '原因' }).fill('数量不符')
  await tap(page, '保存')
  await page.goBack()
  await page.waitForTimeout(300)
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
  await expect(button(page, '保存')).toBeVisible()
  await page.evaluate(() => finish())
  await sheetsGone(page)
})

test('an order that was cancelled elsewhere is no longer offered for confirmation', async ({ open }) => {
  const seller = await open('seller', fromMenu('sellerOrder/sellerOrderList'))
  const order = cards(seller, '待')
    .filter({ has: seller.getByRole('button', { name: '确认' }) })
    .first()
  const code = await heading(order)
  const buyer = await open('buyer', fromMenu('buyer/order/buyerOrderList'))
  await search(buyer, code)
  await cards(buyer, code).getByRole('button', { name: '取消' }).tap()
  await agree(buyer)
  await told(buyer, '操作成功')

  const same = cards(seller, code)
  await same.getByRole('button', { name: '确认' }).tap()
  await agree(seller)
  await expect(same.getByRole('button', { name: '确认' })).toHaveCount(0)
})

test('a list that could not be reloaded after a refusal is reloaded at a tap', async ({ open, trouble }) => {
  const LIST = fromMenu('buyer/order/buyerOrderList')
  const page = await open('buyer', LIST)
  const cancel = { has: page.getByRole('button', { name: '取消' }) }
  const code = await heading(cards(page).filter(cancel).first())
  await search(page, code)
  const elsewhere = await open('buyer', LIST)
  await search(elsewhere, code)
  for (const phone of [elsewhere, page]) {
    await cards(phone, code).getByRole('button', { name: '取消' }).tap()
    await agree(phone)
    if (phone === elsewhere) await told(phone, '操作成功')
    await trouble('comp/app/buyer/order/list.htm', 500)
  }
  await says(page, '没有取到数据，点此重试')
  await trouble('comp/app/buyer/order/list.htm', 'none')
  await page.getByText('没有取到数据，点此重试').tap()
  await expect(cards(page, code)).toHaveCount(1)
  await expect(cards(page, code).filter(cancel)).toHaveCount(0)
})

test("an order's detail stops offering what has been done on another page", async ({ open }) => {
  const page = await open('seller', fromMenu('sellerOrder/sellerOrderList'))
  await search(page, '0052')
  await tap(cards(page, '0052'), '查看详情')
  await tap(page, '合同登记')
  await page.getByPlaceholder('请输入合同号').fill('HT-2026-052')
  await giveFile(page, '合同.pdf', () => page.getByText('点击上传').tap())
  await says(page, /合同-\w+\.pdf/)
  await tap(page, '保存')
  await expect(cards(page, 'HT-2026-052')).toBeVisible()
  await page.goBack()
  await isOn(page, '订单详情')
  await expect(button(page, '合同登记')).toHaveCount(0)
})

/** Holds back the answer to this request, which the server has already given, until the returned function is called. */
async function holdBack(page: Page, name: string) {
  let release = () => {}
  const gate = new Promise<void>(resolve => (release = resolve))
  await page.route('**/qvpaas/**', async route => {
    const request = route.request()
    if (!`${request.url()} ${request.postData()}`.includes(name)) return route.fallback()
    const response = await route.fetch()
    await gate
    await route.fulfill({ response })
  })
  return release
}

const forms = [
  {
    form: 'a payment',
    as: 'buyer',
    path: fromMenu('buyerPay/payPendingList'),
    held: 'getPaymentInitData',
    async enter(page: Page) {
      await cards(page).first().getByRole('heading').tap()
      await tap(page, '付款')
    },
    typed: { 汇款账号: '6217009988' },
    came: (page: Page) => expect(field(page, '收款方银行账号')).toContainText(/\d{12}/),
  },
  {
    form: 'an application for financing',
    as: 'borrower',
    path: '/pages/index/register/protocol',
    held: 'finance.goods.select',
    enter: (page: Page) => page.evaluate(() => inside.open('/pages/apps/supply/financing/scfApply/add', { FINANCE_GOODS_CODE: 'CP001' })),
    typed: { 用款周期: '45' },
    came: (page: Page) => expect(field(page, '金融产品')).toContainText('仓单质押贷'),
  },
  {
    form: 'the cart',
    as: 'buyer',
    path: '/pages/apps/buyer/salesHall/salesHallList',
    held: 'shoppingCar/list',
    async prepare(page: Page) {
      await cards(page, /起售\s*10\.00/)
        .first()
        .tap()
      await tap(page, '加入购物车', '确定')
      await told(page, '已加入购物车')
      await sheetsGone(page)
      await tap(page, '购物车')
      await page.getByLabel('全选').tap()
      await tap(page, '立即结算')
      await isOn(page, '确认订单')
    },
    async enter(page: Page) {
      await goBack(page)
      await says(page, '合计：0.00')
      await page.getByLabel('全选').tap()
    },
    typed: { 数量: '33' },
    came: (page: Page) => says(page, '合计：0.00'),
  },
]
for (const { form, as, path, held, prepare, enter, typed, came } of forms)
  test(`what is typed into ${form} stays when the page's own answer comes late`, async ({ open }) => {
    const page = await open(as, path, undefined, '/journeys/inside.html')
    await prepare?.(page)
    const release = await holdBack(page, held)
    await enter(page)
    const boxOf = (name: string) => shown(page.locator(`input[aria-label="${name}"]`))
    for (const [name, text] of Object.entries(typed)) await boxOf(name).fill(text)
    release()
    await came(page)
    for (const [name, text] of Object.entries(typed)) await expect(boxOf(name)).toHaveValue(text)
  })

const CONTRACTS = fromMenu('multipleOperations/contractManagement/contractList')
const editContract = (page: Page) => tap(cards(page, /是否已生成合同\s*是/).first(), '修改')

const choices = [
  {
    of: 'clauses',
    as: 'buyer',
    path: CONTRACTS,
    held: 'termsettinng.query',
    enter: editContract,
    opener: (page: Page) => button(page, '选择合同模板'),
  },
  {
    of: 'repayments',
    as: 'borrower',
    path: '/pages/apps/supply/financing/repaymentregistration/index',
    held: 'redeem.service.select',
    enter: (page: Page) => tap(page, '还款登记'),
    opener: (page: Page) => field(page, '还款申请编号').getByRole('button'),
  },
]
for (const { of, as, path, held, enter, opener } of choices)
  test(`the choice of ${of} opens once, when there is something to choose from`, async ({ open }) => {
    const page = await open(as, path)
    const release = await holdBack(page, held)
    await enter(page)
    await tapTwice(opener(page))
    await page.waitForTimeout(500)
    await sheetsGone(page)
    release()
    await expect(page.locator('[id^=sheet-]')).toHaveCount(1)
  })

test('clauses whose answer was lost are asked for again at the tap', async ({ open }) => {
  const page = await open('buyer', CONTRACTS)
  const lose = (route: Route) => (route.request().postData()!.includes('termsettinng.query') ? route.abort() : route.fallback())
  await page.route('**/jscomp/run.htm', lose)
  await editContract(page)
  await told(page, '请求超时，请稍候重试')
  await page.unroute('**/jscomp/run.htm', lose)
  await tap(page, '选择合同模板')
  await says(page, '货损责任')
})

test('stock that comes for a chooser that was closed takes no line from an application', async ({ open }) => {
  const page = await open('borrower', '/pages/apps/supply/financing/receiptApply/index')
  await tap(cards(page).first(), '编辑')
  await tap(page, '下一步')
  const lines = shown(page.getByRole('textbox', { name: '重量' }))
  await expect(lines).toHaveCount(2)
  // The second page of the stock, which has the second line, comes only for the first chooser.
  const held: (() => void)[] = []
  let second: object[] = []
  await page.route('**/jscomp/run.htm', async route => {
    const text = route.request().postData()!
    if (!text.includes('receipt.goods')) return route.fallback()
    const json = await (await route.fetch()).json()
    const stock = json.data.data
    if (text.includes('%22pageNumber%22%3A1')) second = stock.result.splice(1)
    else await new Promise<void>(resolve => held.push(resolve))
    Object.assign(stock, { result: stock.result ?? second, totalPage: 2 })
    await route.fulfill({ json })
  })
  await tap(page, '选择物资')
  await expect.poll(() => held.length).toBe(1)
  await tap(page, '取消', '选择物资')
  await expect.poll(() => held.length).toBe(2)
  const answered = page.waitForResponse('**/jscomp/run.htm')
  held[0]!()
  await answered
  await tap(page, '确定')
  await sheetsGone(page)
  await expect(lines).toHaveCount(2)
})

test('a refused save leaves a logistics contract as it was typed', async ({ open, trouble }) => {
  const page = await open('buyer', CONTRACTS)
  await editContract(page)
  await type(page, { 签约地点: '临江二号码头' })
  await trouble('com.quorin.zod.lytmsxt.saveContract', 1)
  await tap(page, '保存')
  await agree(page)
  await told(page, '操作失败，请联系管理员')
  await expect(box(page, '签约地点')).toHaveValue('临江二号码头')
})
