/** A company follows its business in the general workbench, and acts on it from there. */
import { expect, test } from './app'
import {
  WORKBENCH,
  attachPicture,
  cards,
  choose,
  chooseBySearch,
  enterLogistics,
  field,
  fromMenu,
  heading,
  isOn,
  search,
  section,
  tab,
  tap,
  told,
  unfold,
  valueOf,
} from './taps'

/**
 * Every list here shares one parent address, so a test names only the last part, as in
 * "allOrderList".
 */
const at = (name: string) => fromMenu(`integratedWorkbench/${name}`)

test('a whole order is found by what it holds, and read down to its waybills', async ({ open }) => {
  const page = await open('buyer', at('allOrderList'))
  await tap(page, '筛选')
  await chooseBySearch(page, '订单类型', '港口')
  // The amount goes in as a copied figure, with currency sign and separators. The field has to
  // reduce it to bare digits, 2000000, before the filter is applied.
  await page.getByPlaceholder('最小金额').fill('￥2,000,000')
  await expect(page.getByPlaceholder('最小金额')).toHaveValue('2000000')
  await tap(page, '完成')
  await expect(cards(page).first()).toContainText('采购物流港口')
  // An order of 1,703,550.00 lies below the minimum of 2,000,000, so its card would show that the
  // filter had no effect.
  await expect(cards(page, '1,703,550.00')).toHaveCount(0)

  await search(page, '0045')
  // Waiting until one card is left keeps the next tap from opening an order of the previous
  // result.
  await expect(cards(page)).toHaveCount(1)
  await tap(page, '查看总订单详情')
  await expect(section(page, '价格信息').getByRole('tab')).toHaveText(['采购 甲醇', '物流 甲醇', '港口 甲醇'])
  await tap(page, '返回')

  await search(page, '0036')
  await expect(cards(page)).toHaveCount(1)
  await tap(page, '查看总订单详情')
  const carriage = page.locator('.section').filter({ hasText: '物流订单信息' })
  await carriage.getByRole('tab').last().click()
  await carriage.getByText('查看', { exact: true }).click()
  const sheet = page.locator('.sheet-bottom')
  // The second waybill is opened, so the sheet has to follow the tab. Its number is read from the
  // tab, compared with the sheet, and used again below to search the report.
  const waybill = sheet.getByRole('tab').nth(1)
  await waybill.click()
  const number = (await waybill.textContent())!.trim()
  await expect(sheet.locator('.line', { hasText: '运单号' })).toContainText(number)
  await tap(page, '关闭')
  await tap(page, '返回')

  // The company bought: it reads the order as its buyer.
  await tap(page, '查看交易详情')
  await expect(page.getByText('供应单位')).toBeVisible()

  // The waybill report and the trade order show the same shipment.
  const register = await open('buyer', WORKBENCH)
  // The first page stays open on the trade order, so that the logistics order number found in the
  // report can be looked up there.
  await enterLogistics(register, '运单明细报表')
  await search(register, number)
  // A list with one pattern demands exactly one card, so the WLF number read next can't come from
  // another shipment.
  await expect(cards(register)).toHaveText([new RegExp(number)])
  const [logisticsOrder] = /WLF\d+/.exec((await cards(register).textContent())!)!
  await expect(tab(section(page, '物流履约信息'), logisticsOrder).first()).toBeVisible()
})

test('a contract is registered from the workbench and confirmed there by the other side', async ({ open }) => {
  const seller = await open('seller', at('contractPendingList'))
  const deal = cards(seller, '澄江煤业', '合同登记').first()
  // The heading is read before registering: a locator is evaluated anew at each use, and "first"
  // may be another card by then.
  const code = await heading(deal)
  await deal.getByRole('button', { name: '合同登记' }).click()
  // "&" and "#" have a meaning of their own in form bodies and addresses, so the number arrives
  // whole only if it is encoded on the way.
  await seller.getByPlaceholder('请输入合同号').fill('HT&2026#1')
  await tap(seller, '合同模板')
  await seller.getByRole('button', { name: '请选择签订时间' }).click()
  await tap(seller, '确定')
  await tap(seller, '保存')
  await expect(cards(seller, code!)).toContainText('HT&2026#1')
  await isOn(seller, '待生成合同')

  const buyer = await open('buyer', at('contractApproval'))
  // The card is found by its number and not by its state, so the same locator still fits when 待确认
  // has become 待盖章.
  const contract = cards(buyer, 'HT&2026#1')
  await expect(contract).toContainText('待确认')
  await contract.getByRole('button', { name: '确认' }).click()
  // The card's own button has the same label, hence the restriction to the foot.
  await buyer.locator('.foot').getByRole('button', { name: '确认' }).click()
  await expect(contract).toContainText('待盖章')
  await expect(contract.getByRole('button', { name: '签章完成' })).toBeVisible()
})

test('contracts of one party are paid together, and the list then knows it', async ({ open }) => {
  // Whether the list names the payee's code is up to the platform.
  const page = await open('buyer', at('payPendingList'), phone =>
    phone.route('**/pay/pending/list.htm', async route => {
      // The real answer is kept and only extended: "$&" puts the matched text back, so each payee
      // whose name begins with 北岭 gets an ORG_CODE in front of its ORG_NAME.
      const sent = await (await route.fetch()).text()
      await route.fulfill({ body: sent.replaceAll('"ORG_NAME":"北岭', '"ORG_CODE":"seller",$&') })
    }),
  )
  const due = cards(page, '北岭煤炭')
  const codes = [await due.nth(0).getByRole('heading').textContent(), await due.nth(1).getByRole('heading').textContent()]
  await tap(page, '付款')
  await expect(page.getByText('请选择数据')).toBeVisible()
  // The second contract is chosen before the first, with another party's tried in between. The
  // payment page must still list just these two, in the order of the list.
  await due.nth(1).getByRole('heading').click()
  await cards(page, '海泰能源').first().getByRole('heading').click()
  await expect(page.getByText('请选择相同结算方付款')).toBeVisible()
  await due.nth(0).getByRole('heading').click()
  await tap(page, '付款')

  await isOn(page, '付款')
  const lines = page.locator('.section-row:visible').filter({ has: page.getByPlaceholder('请输入本次登记金额') })
  await expect(lines.getByRole('heading')).toHaveText(codes as string[])
  await expect(lines.first()).toContainText(/合同号.*SC\d+号对方合同号HT\d+/s)
  // Each contract has an amount field of its own, and all are filled before saving.
  for (const line of await lines.all()) await line.getByPlaceholder('请输入本次登记金额').fill('1000')
  await choose(page, '汇款时间')
  await page.getByPlaceholder('请输入银行流水号').fill('LS1')
  await attachPicture(page, '汇款凭证')
  await tap(page, '保存')
  await isOn(page, '待付款')
  await expect(cards(page, codes[0]!).locator('.numbers')).toContainText(/待登记金额1,636,000.00元/)
})

test('no account is offered to pay to while the payee has no code', async ({ open }) => {
  const page = await open('buyer', at('payPendingList'))
  await cards(page, '北岭煤炭').first().getByRole('heading').click()
  await tap(page, '付款')
  await expect(field(page, '收款方银行账号')).toContainText('未取得收款方编码')
  await unfold(page, '收款方银行账号')
  await told(page, /平台未给出收款方编码/)
  // The message must be gone before saving, or the last check could be met by the one that opening
  // the field has caused.
  await expect(page.getByText('平台未给出收款方编码')).toBeHidden()
  await tap(page, '保存')
  await told(page, /平台未给出收款方编码/)
})

test('an invoice is asked for from the workbench, at the prices that were settled', async ({ open }) => {
  const page = await open('buyer', at('invoicePendingList'))
  await cards(page, '348,800.00').getByRole('button', { name: '开票申请' }).click()
  const goods = section(page, '明细信息')
  // The tax is taken out of the whole amount: 400 t at 872.00 make 348,800.00, divided by 1.13
  // that is 308,672.57, and the remaining 40,127.43 is the tax.
  await expect(goods).toContainText(
    /400\.00吨.*结算单价872\.00元结算金额348,800\.00元无税单价771\.68元无税金额308,672\.57元税率13%税额40,127\.43元/s,
  )
  await choose(page, '发票类别', '增值税普通发票')
  // The wait begins before the tap, since a request sent earlier than the wait would be missed.
  const sending = page.waitForRequest(/submitApply/)
  await tap(page, '提交')
  const sent = new URLSearchParams((await sending).postData()!)
  expect(JSON.parse(sent.get('mainData')!)).toMatchObject({ GOODS_WEIGHT: 400, DATA_INMONEY: 348800 })
  // The price without tax follows from the rounded amount, 308672.57 / 400 = 771.681425, and is
  // sent with six decimals though the page shows two.
  expect(JSON.parse(sent.get('detailData')!)).toMatchObject([{ GOODS_INPRICE: 872, GOODS_EXPRICE: 771.681425, GOODS_EXMONEY: 308672.57 }])
  await isOn(page, '待开票')
})

test('a settlement is confirmed from the workbench, which then shows who did it', async ({ open }) => {
  const page = await open('buyer', at('settleConfirmList'))
  const bill = cards(page, '结算确认', '采购').first()
  const code = await heading(bill)
  await bill.getByRole('button', { name: '结算确认' }).click()
  await isOn(page, '结算详情')
  // The first digit must not be zero, so an empty settlement shown as 0.00 fails here.
  await expect(page.locator('.numbers:visible').first()).toHaveText(/结算量[1-9].*结算金额[1-9]/)
  await expect(valueOf(section(page, '明细信息'), '合同号').first()).toHaveText(/SC\d+/)
  await expect(valueOf(section(page, '明细信息'), '对方合同号').first()).toHaveText(/^HT\d+/)
  await expect(valueOf(section(page, '明细信息'), '总订单号').first()).toHaveText(/^ZD\d+/)
  await tap(page, '确认')
  await tap(page, '确定')
  await isOn(page, '结算确认')
  await expect(cards(page, code!)).toContainText('周明')
  // The card was found just before, so a count of zero means that the button has gone and not the
  // card.
  await expect(cards(page, code!).getByRole('button', { name: '结算确认' })).toHaveCount(0)
})

test('an order that is carried on one bill shows no numbers of its carriage, not even on tabs', async ({ open }) => {
  const page = await open('buyer', at('allOrderList'))
  const orders = (key: string) => [1, 2].map(number => ({ main: { [key]: `HIDDEN${number}` } }))
  const data = {
    totalOrder: { main: { CREATE_TYPE: 2 } },
    logiOrderList: orders('LOGISTIC_BILLCODE'),
    shipOrderList: orders('SHIPPORT_BILLCODE'),
  }
  // The list has to be there before the route is laid, so that the made-up data answers only what
  // is asked afterwards.
  await expect(cards(page).first()).toBeVisible()
  await page.route('**/sjzt/order/**', route => route.fulfill({ json: { code: 0, data } }))
  await tap(page, '查看总订单详情')
  // Tabs are named by kind and position, 1 and 2, in place of the HIDDEN numbers that the data
  // carries.
  await expect(page.getByRole('tab')).toHaveText(['物流订单1', '物流订单2', '港口订单1', '港口订单2'])
  await expect(page.getByText('HIDDEN')).toHaveCount(0)
})
