/** Goods on their way from a contract in effect to the buyer's signature; the server refuses every save once. */
import type { Page } from '@playwright/test'
import { expect, test } from './app'
import { tapTwice, typeAt } from './gestures'
import { cards, fromMenu, pick, sign, tap, told, valueOf } from './taps'

/** Order numbers start with a date that changes from day to day, so match their fixed endings. */
const card = (page: Page, end: string) => cards(page, new RegExp(`\\d{6}${end}`))

test('a delivery of two lines is applied for, announced and received', async ({ open, trouble }) => {
  test.slow()
  // Saves against a refusing server and then takes the trouble away. It does not save again: the
  // caller first checks that the form has kept its values and then taps 保存 itself.
  const refusedOnce = async (page: Page, operation: string) => {
    await trouble(operation, 1)
    await tap(page, '保存')
    await expect(page.getByText('操作失败，请联系管理员')).toBeVisible()
    await trouble(operation, 'none')
  }

  const buyer = await open('buyer', fromMenu('buyerDelivery/deliveryPending'))
  await card(buyer, '0094').getByRole('button', { name: '申请发货' }).click()
  const [first, second] = [0, 1].map(at => buyer.getByPlaceholder('请输入预提数量').nth(at))
  await buyer.getByPlaceholder('请输入车牌号').fill('晋A10001')
  await tap(buyer, '保存')
  await expect(buyer.getByText('预提数量不能为空,请检查')).toBeVisible()
  // One millionth above the 50 that may still be applied for. The check comes when the field is
  // left, and it empties the field, so no rounding lets the excess through.
  await first!.fill('50.000001')
  await first!.blur()
  await expect(buyer.getByText('预提数量不可大于可申请数量')).toBeVisible()
  await expect(first!).toHaveValue('')
  // The unit is dropped from what is typed: 50吨 counts as 50, and with 0.2 in the second field the
  // sum shows 50.2.
  await first!.fill('50吨')
  await second!.fill('0.2')
  await expect(valueOf(buyer, '预提数量').first()).toHaveText('50.2')
  await refusedOnce(buyer, 'comp/app/collection/buyer/getInsertDeliveryApply.htm')
  await expect(buyer.getByPlaceholder('请输入车牌号')).toHaveValue('晋A10001')
  await expect(first!).toHaveValue('50')
  await tap(buyer, '保存')
  await expect(card(buyer, '0094')).toContainText('625.20')

  // Nothing is left of the first goods: the rest can be applied for without a word about them.
  await card(buyer, '0094').getByRole('button', { name: '申请发货' }).click()
  await second!.fill('1')
  // With nothing left of the first goods, a 5 is too much. The field must go back to 0 while the
  // second line keeps its 1.
  await typeAt(first!, 1, '5')
  // The wait begins before the double tap and ends with the first request, whenever that comes.
  // The flag below tells whether it came too early.
  const applying = buyer.waitForRequest(/getInsertDeliveryApply/)
  let isApplied = false
  applying.then(() => (isApplied = true))
  await tapTwice(buyer.getByRole('button', { name: '保存' }).filter({ visible: true }))
  await told(buyer, '预提数量不可大于可申请数量')
  await expect(first!).toHaveValue('0')
  // A request sent by the second of the two taps might start a little later, so the test waits
  // before it reads the flag.
  await buyer.waitForTimeout(600)
  expect(isApplied).toBe(false)
  await tap(buyer, '保存')
  // The request is a form whose detail field holds JSON text, hence the second parse. The line
  // with nothing left goes along with weight 0 and amount 0.00; a weight of 1 costs 1420.00.
  expect(JSON.parse((await applying).postDataJSON().detail)).toMatchObject([
    { APPLY_WEIGHT: '0', GOODS_INMONEY: '0.00' },
    { APPLY_WEIGHT: '1', GOODS_INMONEY: '1420.00' },
  ])
  // The sum has grown by the new application only: 625.20 + 1 = 626.20.
  await expect(card(buyer, '0094')).toContainText('626.20')

  const seller = await open('seller', fromMenu('sellerDelivery/deliveryPending'))
  await card(seller, '0094').getByRole('button', { name: '新增发货' }).click()
  const sent = seller.getByPlaceholder('请输入预提数量')
  await seller.getByPlaceholder('请输入详细地址').first().fill('三号门')
  await sent.first().fill('100')
  await tap(seller, '保存')
  await expect(seller.getByText('】发货量不可大于可发货量')).toBeVisible()
  // Only with 0.5 in the last field are the quantities within what may be sent. They add up to 100
  // + 0.5 = 100.50 on the card.
  await sent.last().fill('0.5')
  await refusedOnce(seller, 'comp/app/collection/seller/getInsertDeliveryApply.htm')
  await expect(seller.getByPlaceholder('请输入详细地址').first()).toHaveValue('三号门')
  await tap(seller, '保存')
  await expect(card(seller, '0094')).toContainText('100.50')
  await card(seller, '0094').getByRole('button', { name: '新增发货' }).click()
  await expect(sent.first()).toHaveValue('0')
  await expect(sent.last()).toHaveValue('')
  const notices = await open('seller', fromMenu('sellerDelivery/deliveryNotice'))
  await expect(card(notices, '0094')).toContainText('三号门')

  const records = await open('buyer', fromMenu('buyerDelivery/deliveryRecords'))
  await card(records, '0094').getByRole('button', { name: '签收确认' }).click()
  const goods = records.locator('.record:visible')
  await expect(goods).toHaveCount(2)
  // No line is ticked yet, so there is nothing to sign for and the save must say so.
  await tap(records, '保存')
  await expect(records.getByText('请选择数据')).toBeVisible()
  // A quantity ticks its line. Whoever then taps the line unticks it, and sees that nothing of it will be sent.
  const came = records.getByPlaceholder('请输入签收量').filter({ visible: true })
  await came.first().fill('99.5')
  await expect(goods.first().getByRole('checkbox')).toBeChecked()
  await goods.first().getByRole('heading').tap()
  await expect(came.first()).toHaveValue('')
  // Now a line is ticked but has no quantity, which is refused with another message. The line is
  // unticked again below, so that only the first goods are signed for.
  await goods.last().getByRole('heading').tap()
  await tap(records, '保存')
  await expect(records.getByText('请输入签收量')).toBeVisible()
  await goods.last().getByRole('heading').tap()
  await came.first().fill('99.5')
  await refusedOnce(records, 'comp/app/collection/buyer/getInsertDeliverySign.htm')
  await expect(came.first()).toHaveValue('99.5')
  await tap(records, '保存')
  await card(records, '0094').getByRole('button', { name: '签收确认' }).click()
  // The first goods are done, so the form offers a field for the remaining line alone.
  await expect(came).toHaveCount(1)
  await came.fill('0.5')
  await tap(records, '保存')
  await expect(card(records, '0094')).toContainText('已签收')
  await expect(card(records, '0094').getByRole('button', { name: '签收确认' })).toHaveCount(0)
  // The lists before are still beneath in the page stack; the submitted forms are not.
  const lists = records.locator('.page-host', { hasText: '发货记录' })
  // One list from the start and one after each of the two saves. A step back takes away just the
  // topmost.
  await expect(lists).toHaveCount(3)
  await records.goBack()
  await expect(lists).toHaveCount(2)
  await expect(records.getByRole('heading', { name: '发货记录' })).toBeVisible()
  await expect(records.locator('.page-host', { hasText: '到货签收' })).toHaveCount(0)
  const arrivals = await open('seller', fromMenu('sellerDelivery/deliveryRecords'))
  // Both signatures count together for the seller: 99.5 + 0.5 = 100.00.
  await expect(card(arrivals, '0094')).toContainText('100.00')
})

test('goods in stock are taken from several warehouses, within what is left and paid for', async ({ open, trouble }) => {
  const page = await open('buyer', fromMenu('buyerDelivery/deliveryPending'))
  await card(page, '0102').getByRole('button', { name: '库存提货' }).click()
  await tap(page, '保存')
  await expect(page.getByText('请选择提货仓库')).toBeVisible()

  const choose = () => page.getByRole('button', { name: '选择提货仓库' }).first().click()
  await choose()
  const stores = page.getByPlaceholder('请输入预提数量').filter({ visible: true })
  await stores.nth(0).fill('100.1')
  // Too much from one warehouse stops the whole choice, although the 100.1 from the first is
  // within its limit. With 0.2 instead, the sum becomes 100.3.
  await stores.nth(1).fill('270.000001')
  await tap(page, '确认')
  await expect(page.getByText('预提数量不可以大于可提数量')).toBeVisible()
  await stores.nth(1).fill('0.2')
  await tap(page, '确认')
  await expect(valueOf(page, '预提数量').first()).toHaveText('100.3')

  // What was taken before is still there when the user comes back to take more.
  await choose()
  await expect(stores.nth(0)).toHaveValue('100.1')
  await expect(stores.nth(1)).toHaveValue('0.2')
  // A third warehouse is added to the two kept from before: 100.1 + 0.2 + 1 = 101.3.
  await stores.nth(2).fill('1')
  await tap(page, '确认')
  await expect(valueOf(page, '预提数量').first()).toHaveText('101.3')
  await tap(page, '明细信息')
  await expect(page.getByText('118,118.00元')).toBeVisible()

  await trouble('comp/app/collection/buyer/getInsertDeliveryCkthApply.htm', 1)
  await tap(page, '保存')
  await expect(page.getByText('操作失败，请联系管理员')).toBeVisible()
  // The refused save must not cost the user the choice of warehouses, so the sum is still the same
  // before the second try.
  await expect(valueOf(page, '预提数量').first()).toHaveText('101.3')
  await trouble('comp/app/collection/buyer/getInsertDeliveryCkthApply.htm', 'none')
  await tap(page, '保存')
  await expect(card(page, '0102')).toContainText('101.30')
})

test('a contract whose goods do not come is never applied for', async ({ open, trouble }) => {
  const page = await open('buyer', fromMenu('buyerDelivery/deliveryPending'))
  // Set after the list is open but before the form asks for its goods, so only the form is
  // affected.
  await trouble('comp/app/collection/buyer/getInsertDeliveryYm.htm', 'thin')
  await card(page, '0094').getByRole('button', { name: '申请发货' }).click()
  await expect(page.getByText('没有取到数据')).toBeVisible()
  // Without goods there must be no way to save, or an empty application could be sent.
  await expect(page.getByRole('button', { name: '保存' })).toBeHidden()
  await trouble('comp/app/collection/buyer/getInsertDeliveryYm.htm', 'none')
  await tap(page, '重新加载')
  await expect(page.getByPlaceholder('请输入预提数量')).toHaveCount(2)
})

test('an application does not go out without the number that was just refused, and stands only when the server says so', async ({
  open,
}) => {
  const page = await open('buyer', fromMenu('buyerDelivery/deliveryPending'))
  const sent: string[] = []
  // The server is never asked: each application is recorded here and answered with a refusal. The
  // record also shows whether the app sent anything for the wrong phone number.
  await page.route('**/getInsertDeliveryApply.htm', route => {
    sent.push(route.request().postData()!)
    return route.fulfill({ json: { code: 7, message: '合同已冻结' } })
  })
  await card(page, '0094').getByRole('button', { name: '申请发货' }).click()
  for (const at of [0, 1]) await page.getByPlaceholder('请输入预提数量').nth(at).fill('1')
  const number = page.getByPlaceholder('请输入联系电话')
  await number.fill('12345')
  await tap(page, '保存')
  await expect(page.getByText('请输入正确的联系方式')).toBeVisible()
  await number.fill('13800000000')
  await tap(page, '保存')
  await expect(page.getByText('合同已冻结')).toBeVisible()
  // A refusal by the server leaves the form open with its values, so the user doesn't type them
  // again.
  await expect(number).toHaveValue('13800000000')
  // Exactly one request, and it carries the corrected number. The first tap on 保存 has therefore
  // sent nothing.
  expect(sent).toEqual([expect.stringContaining('DATAS_DRIVERPHONE=13800000000')])
})

test('each side seals the papers of a delivery', async ({ open }) => {
  const both = { buyer: fromMenu('buyerDelivery/deliveryRecords'), seller: fromMenu('sellerDelivery/deliveryRecord') }
  // Both sides go through the same steps on their own lists. Only the buyer has to choose a seal
  // before the signing page opens.
  for (const [side, list] of Object.entries(both)) {
    const page = await open(side, list)
    const papers = page.locator('.sheet-bottom')
    await page.getByRole('button', { name: '附件' }).first().click()
    await expect(papers.getByRole('button', { name: '签章' })).toHaveCount(1)
    // Saying that it is signed before it is must be refused. The sheet stays open, as the next
    // step uses its 签章 button.
    await papers.getByRole('button', { name: '签署完成' }).click()
    await tap(page, '确定')
    await expect(page.getByText('请先完成签章')).toBeVisible()
    await papers.getByRole('button', { name: '签章' }).click()
    if (side === 'buyer') {
      await tap(page, '请选择签章人')
      await pick(page, '公章')
      await tap(page, '确认')
    }
    await sign(page)
    await tap(page, '返回')
    await papers.getByRole('button', { name: '签署完成' }).click()
    await tap(page, '确定')
    await expect(papers).toHaveCount(0)
    // The papers are opened again, so that the status comes from a new look at them and not from
    // the sheet that was just closed.
    await page.getByRole('button', { name: '附件' }).first().click()
    await expect(papers.getByText('已盖章')).toBeVisible()
  }
})

test('a contract without numbers is delivered with empty ones', async ({ open }) => {
  const page = await open('seller', fromMenu('sellerDelivery/deliveryPending'))
  // The server's real answer is used, with just the two contract numbers set to null, so the rest
  // of the form works as usual.
  await page.route('**/getInsertDeliveryYm.htm', async route => {
    const prepared = await (await route.fetch()).json()
    await route.fulfill({ json: { ...prepared, SCONTRACT_OTHERCODE: null, SCONTRACT_BILLCODE: null } })
  })
  await card(page, '0094').getByRole('button', { name: '新增发货' }).click()
  for (const at of [0, 1]) await page.getByPlaceholder('请输入预提数量').nth(at).fill('1')
  const saving = page.waitForRequest(/getInsertDeliveryApply/)
  await tap(page, '保存')
  // A null put into form data could turn into the word "null". Both numbers must go out as empty
  // text instead.
  expect((await saving).postDataJSON()).toMatchObject({ CONTRACT_BILLCODE: '', CONTRACT_OTHERCODE: '' })
})
