/** The short roads of the README's "Try it", word for word and from the login screen on. Keep the two in sync. */
import type { Page } from '@playwright/test'
import { PASSWORD, expect, test } from './app'
import { approve, submitForApproval } from './financeSteps'
import {
  agree,
  boxes,
  cards,
  choose,
  field,
  goBack,
  heading,
  isOn,
  pick,
  says,
  section,
  sheet,
  shown,
  tab,
  tap,
  type,
  unfold,
  valueOf,
} from './taps'

// Each road is long, and some have several logins.
test.slow()

/**
 * Starts from any page that shows the tabs and ends when the workbench has loaded for the user. It
 * hands the page back so that opening and logging in fit in one expression. Without `system` the
 * preset one is used.
 */
async function logIn(page: Page, user: string, system?: string) {
  await tab(page, '工作台').tap()
  await shown(page.getByText('去登录')).tap()
  if (system) {
    await tap(page, '切换')
    await pick(page, system)
  }
  await type(page, { 账户: user })
  await page.getByPlaceholder('请输入密码').fill(PASSWORD)
  await tap(page, '登录')
  await says(page, '常用功能')
  return page
}

/** From a tab, or a page right above one, to a list of the workbench. */
async function enter(page: Page, business: string | undefined, entry: string | RegExp, from?: string) {
  // The title is awaited first, since going back while a page is still changing could leave from
  // the wrong one.
  if (from) {
    await isOn(page, from)
    await goBack(page)
  }
  await tab(page, '工作台').tap()
  if (business) await tab(page, business).tap()
  await tap(page, entry)
  // At least one card must be there, so an empty list fails here and callers may read the first
  // card at once.
  await expect(cards(page).first()).toBeVisible()
}

test('trade: the first listing becomes an order on its terms, which stands before the seller', async ({ open }) => {
  const buyer = await logIn(await open(), 'buyer')
  await tap(buyer, '大宗交易')
  await shown(buyer.getByText('挂牌现货')).first().tap()
  // The listing's payment term is checked here and again on the finished order, which shows that
  // the order took it over.
  await expect(valueOf(buyer, '付款方式')).toHaveText('先货后款')
  await tap(buyer, '立即购买', '确定')
  await isOn(buyer, '确认订单')
  await tap(buyer, '立即购买', '查看订单')
  await expect(cards(buyer).first()).toContainText(/待对方确认.*6,720\.00.*北岭煤炭运销有限公司.*先货后款/)
  // The heading is the link between the two sides: the seller must find the same order in their
  // own list, and later among those awaiting a contract.
  const order = await heading(cards(buyer).first())

  const seller = await logIn(await open(), 'seller')
  await enter(seller, '销售中心', '我的订单')
  await expect(cards(seller).first()).toContainText(order)
  await tap(cards(seller, order), '确认')
  await agree(seller)
  await expect(cards(seller, order)).toContainText('执行中')
  await enter(seller, '销售中心', '待生成合同', '我的订单')
  await expect(cards(seller, order)).toBeVisible()
})

test('logistics: a route becomes an order, and the order gets its contract', async ({ open }) => {
  const page = await logIn(await open(), 'buyer')
  await tap(page, '多式联运', '允许')
  await tab(page, '散货').tap()
  // The other tab's rows stay until the answer has come.
  await expect(page.locator('.mask')).toHaveCount(0)
  await page.getByRole('heading', { name: '澄州港 至 临江港' }).tap()
  await says(page, '澄州市——临江市')
  await tap(page, '立即下单')
  await unfold(page, '业务条款')
  await tap(sheet(page), '港到港', '完成')
  await type(page, { 发货人: '王磊', 收货人: '李娜', 数量: '100' })
  // Sender and recipient have telephone fields with the same label, so they can only be told apart
  // by position.
  for (const at of [0, 1]) await boxes(page, '联系电话').nth(at).fill('13800001111')
  await unfold(page, '货物名称')
  await cards(page, '动力煤').first().tap()
  await tap(page, '确认选择', '吨')
  await choose(page, '预计发货')
  await tap(page, '确认下单')
  await agree(page)

  await enter(page, '多式联运', '订单登记', '精选物流')
  await tab(page, '已提交').tap()
  await expect(cards(page).first()).toContainText(/门户下单.*取消提交/)
  // Tied to the order's heading and looked up anew at each use, so the same locator finds the
  // order in the contract list opened next.
  const card = cards(page, await heading(cards(page).first()))
  await enter(page, '多式联运', '合同登记', '订单登记')
  // The order starts without a contract. The same card must read 是 at the end, which proves that
  // the saved contract belongs to this order.
  await expect(card).toContainText(/是否已生成合同否.*动力煤/)
  await card.getByRole('checkbox').tap()
  await tap(page, '新增')
  await tap(section(page, '明细信息'), '展开')
  // There are two price boxes under one label, and both are filled before saving.
  for (const at of [0, 1]) await boxes(page, '含税单价').nth(at).fill('40')
  await tap(page, '保存')
  await agree(page)
  await expect(card).toContainText('是否已生成合同是')

  await enter(page, '多式联运', '合同变更登记', '合同登记')
  await expect(cards(page).first()).toContainText(/委托方QY\d+受托方QY\d+/)
  await enter(page, '多式联运', '运单管理', '合同变更登记')
})

test('ports: an order is placed, and a dispersal takes goods from the stock', async ({ open }) => {
  const page = await logIn(await open(), 'buyer')
  await tap(page, '港口作业')
  await tap(field(page, '澄州港'), '在线下单')
  await tap(page, '请选择货物')
  await cards(page, '动力煤').first().tap()
  await tap(page, '确认选择', '立即下单')
  await agree(page)

  await enter(page, '港口作业', '港口订单', '临澄能源港口作业')
  await expect(cards(page).first()).toContainText('门户下单')
  await enter(page, '港口作业', '疏港作业预报列表', '港口订单')
  await tap(page, '新增', '选库存')
  await cards(page, '5500大卡').first().getByRole('checkbox').tap()
  await tap(page, '确认选择')
  // The form was given no port by hand, so this one can only have come from the chosen stock.
  await expect(field(page, '港口')).toContainText('澄州港')
})

test('finance: an application that waits passes both keepers and becomes a project', async ({ open }) => {
  // The entry's name is followed by a number that changes with the work waiting. The pattern
  // accepts 融资审核 with any count, with or without a space, but not the name alone.
  const TO_DO = /^融资审核\s*\d+$/
  const keeper = await logIn(await open(), 'keeper', '调度中台')
  await enter(keeper, undefined, TO_DO)
  // Kept for the whole road: the second keeper approves by this code, and the borrower's project
  // must show it.
  const code = await heading(cards(keeper).first())
  await submitForApproval(keeper, code)
  await says(keeper, '操作成功')

  // The approval is given by a second user, in a page with its own login, after the first has
  // submitted.
  const approver = await logIn(await open(), 'keeper2', '调度中台')
  await enter(approver, undefined, TO_DO)
  await approve(approver, code)

  const borrower = await logIn(await open(), 'borrower')
  await enter(borrower, '金融服务', '融资项目')
  // The code goes into the pattern as it stands, so it must hold no characters with a special
  // meaning there.
  await expect(cards(borrower).first()).toContainText(new RegExp(`${code}.*执行中`))
})
