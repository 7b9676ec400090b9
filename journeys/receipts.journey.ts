/** What can happen to a warehouse receipt besides a pledge (pledge.journey.ts): it is split, cancelled or sold. */
import { expect, test } from './app'
import { approve, linkDecidesNothing, lookUp, signAndSubmit, submitForApproval } from './financeSteps'
import {
  WORKBENCH,
  agree,
  box,
  boxes,
  cards,
  choose,
  enterFinance,
  field,
  heading,
  isOn,
  nextCall,
  says,
  search,
  shown,
  tap,
  type,
} from './taps'

test('a receipt is split, signed and approved', async ({ open }) => {
  // Three users take part one after another, so the test gets three times the usual time.
  test.slow()
  const owner = await open('borrower', WORKBENCH)
  await lookUp(owner, '仓单拆分', '动力煤')
  const card = cards(owner, '创建拆分').first()
  const code = await heading(card)
  await tap(card, '创建拆分')
  await tap(owner, '提交')
  await says(owner, '请添加拆分明细')
  await choose(owner, '拆分单数', '2')

  // The exact name matters, as other labels such as 创建拆分 contain the same word.
  const sheet = owner.getByRole('dialog', { name: '拆分', exact: true })
  // Drops everything but digits and the point before converting, so 1,280.00 with a unit behind it
  // becomes 1280.
  const figure = async (label: string) =>
    Number((await sheet.locator('.line', { hasText: label }).first().locator('dd').textContent())!.replace(/[^\d.]/g, ''))
  let value = 0
  // `all` takes the buttons as they are at this moment, one for each row of goods, and the loop
  // divides every row in turn.
  for (const divide of await shown(owner.getByRole('button', { name: '拆分', exact: true })).all()) {
    await divide.tap()
    const [count, weight] = [await figure('数量'), await figure('重量')]
    value += await figure('总价')
    // Splits the count into one piece and the rest: 28 pieces would become 1 and 27.
    for (const [at, part] of [1, count - 1].entries()) await boxes(owner, '数量').nth(at).fill(String(part))
    // The parts are first made too heavy on purpose: 0.333 plus the full weight exceeds the row by
    // 0.333, and saving must be refused.
    for (const [at, part] of [0.333, weight].entries()) await boxes(owner, '重量').nth(at).fill(String(part))
    await tap(sheet, '保存')
    await says(owner, '重量合计和物资重量不相等')
    // Rounded to three decimals because the subtraction can leave a long binary tail. For a weight
    // of 10 it enters 9.667.
    await boxes(owner, '重量')
      .nth(1)
      .fill((weight - 0.333).toFixed(3))
    await tap(sheet, '保存')
    // The next row uses the same sheet, so this one must have closed before the loop goes on.
    await expect(sheet).toBeHidden()
  }
  // The present count, chosen again, leaves the parts.
  await choose(owner, '拆分单数', '2')
  await shown(owner.getByRole('checkbox')).first().tap()
  await tap(owner, '调整拆分')
  await expect(boxes(owner, '重量').first()).toHaveValue('0.333')
  await tap(sheet, '取消')

  await tap(owner, '提交')
  await isOn(owner, '签章')
  await tap(owner, '提交')
  await says(owner, '请完成签章！')
  // Begins to listen before signing sends the call; the payload is awaited further down.
  const saving = nextCall(owner, 'split.save')
  await signAndSubmit(owner)
  await isOn(owner, '仓单拆分')
  const { SPLIT_NUM, splitList, contractId } = await saving
  expect(SPLIT_NUM).toBe('2')
  // The amounts of the parts must add up to the total gathered from the rows in the loop, with
  // room only for rounding in the fourth decimal.
  expect(splitList.reduce((sum: number, part: { GOODS_AMOUNT: number }) => sum + part.GOODS_AMOUNT, 0)).toBeCloseTo(value, 4)
  // The contract's id must leave no trace in either storage or in the address once the signing is
  // over.
  expect(await owner.evaluate(() => JSON.stringify([localStorage, sessionStorage, location.href]))).not.toContain(contractId)

  const clerk = await open('keeper', WORKBENCH)
  await lookUp(clerk, '拆分', code)
  await tap(cards(clerk, code), '详情')
  await clerk.getByRole('tab', { name: '拆分信息' }).tap()
  await says(clerk, '0.333吨')
  await tap(clerk, '返回')
  await submitForApproval(clerk, code)
  await expect(cards(clerk, code)).toContainText('审批中')
  const approver = await open('keeper2', WORKBENCH)
  await lookUp(approver, '拆分', code)
  await approve(approver, code)

  // Back with the owner, the old receipt is marked as split, and two valid ones stand for its two
  // parts.
  await lookUp(owner, '仓单管理', code)
  await expect(cards(owner, code)).toContainText('已拆分')
  await expect(cards(owner, '有效')).toHaveCount(2)
})

test('a cancellation is rejected, its reason read, and it is taken back by who may', async ({ open }) => {
  const owner = await open('borrower', WORKBENCH)
  await enterFinance(owner, '仓单注销')
  const card = cards(owner, '注销申请').first()
  const code = await heading(card)
  await tap(card, '注销申请')
  await tap(owner, '保存')
  await says(owner, '请输入注销说明')
  await type(owner, { 注销说明: '货物已售出' })
  await tap(owner, '保存')
  await isOn(owner, '签章')
  await tap(owner, '返回')
  // Returning from the signature without signing must bring back the form with its text.
  await expect(box(owner, '注销说明')).toHaveValue('货物已售出')
  await tap(owner, '保存')
  const saving = nextCall(owner, 'cancel.save')
  await signAndSubmit(owner)
  await isOn(owner, '仓单注销')
  // Compares the complete list of keys in order, so a field added to the call fails the test even
  // if its value is harmless.
  expect(Object.keys(await saving)).toEqual(['MID', 'TIMEMD5', 'CANCEL_REMARK', 'contractId', 'documentId', 'mobile'])

  const clerk = await open('keeper', WORKBENCH)
  await lookUp(clerk, '注销', code)
  await tap(cards(clerk, code), '驳回')
  await type(clerk, { 说明: '仓储费未结清' })
  await tap(clerk, '保存')
  await agree(clerk, '是否确认保存？')
  await expect(cards(clerk, code)).toContainText('注销驳回')

  // A colleague who may only read.
  const colleague = await open('borrower', '/pages/apps/supply/financing/receipt/index', context =>
    context.addInitScript(() =>
      localStorage.setItem('lyyd.bidding_user', localStorage.getItem('lyyd.bidding_user')!.replaceAll('bill-voiding', 'view')),
    ),
  )
  await search(colleague, code)
  // A list of texts must match in number and order, so these three buttons are all there are, and
  // none of them takes the cancellation back.
  await expect(cards(colleague, code).getByRole('button')).toHaveText(['驳回原因', '电子仓单', '详情'])

  await lookUp(owner, '仓单管理', code)
  await tap(cards(owner, code), '驳回原因')
  await says(owner, '仓储费未结清')
  await tap(owner, '关闭', '取消注销')
  await agree(owner, '是否确认取消注销？')
  // Taking the cancellation back makes the receipt valid again, which the clerk's last step relies
  // on.
  await expect(cards(owner, code)).toContainText('有效')

  // The row still carries the rejection's remark, and "取消审核" uses the same operation as a rejection.
  await lookUp(clerk, '仓单管理', code)
  await tap(cards(clerk, code), '取消审核')
  await agree(clerk, '是否确认取消审核？')
  // After the approval is withdrawn, the receipt leaves the clerk's list altogether.
  await expect(cards(clerk, code)).toHaveCount(0)
})

test("a buyer confirms a transfer, without the seller's insurance", async ({ open }) => {
  const buyer = await open('borrower', WORKBENCH)
  await linkDecidesNothing(buyer, { entry: '仓单转让记录', by: '转让确认', flag: 'confirm=true', decision: '保存' })
  await enterFinance(buyer, '仓单转让记录')
  // This transfer also waits for a buyer, but the user must get no button to confirm it.
  await expect(cards(buyer, '待买方确认').filter({ hasText: '卖方恒远' }).getByRole('button')).toHaveText(['详情'])
  const card = cards(buyer, '转让确认').nth(1)
  const code = await heading(card)
  // Registered before the tap that opens the form. The operation's name in the request's body
  // picks the right answer.
  const detail = buyer.waitForResponse(answer => !!answer.request().postData()?.includes('transfer.detail'))
  await tap(card, '转让确认')
  // Makes sure that the seller's policy number is really there. Without it, the empty
  // INSURANCE_CODE at the end would prove nothing.
  expect((await (await detail).json()).data.main.INSURANCE_CODE, "the seller's policy").toBeTruthy()
  // The blanks around the name are there on purpose: the saved name must come without them.
  await type(buyer, { 仓单名称: ' 受让的动力煤 ' })
  await tap(buyer, '保存')
  await says(buyer, '请输入仓单有效期开始时间')
  await choose(buyer, '仓单有效期')
  await tap(buyer, '是', '保存')
  await says(buyer, '请输入保险单号')
  const saving = nextCall(buyer, 'transfer.confirm')
  // Switching from 是 to 否 lifts the demand for a policy number, and the call must carry '0' with
  // an empty number instead of the seller's.
  await tap(buyer, '否', '保存')
  await agree(buyer, '是否确认保存？')
  expect(await saving).toMatchObject({
    TRANSFER_CODE: code,
    NEW_NAME: '受让的动力煤',
    DATE_END: '',
    INSURANCE_FLAG: '0',
    INSURANCE_CODE: '',
  })
  await expect(cards(buyer, code)).toContainText('已完成')
  await lookUp(buyer, '仓单管理', '受让的动力煤')
  await expect(cards(buyer)).toContainText('有效')
})

test('an application that a colleague has changed meanwhile is refused, and what was typed stays', async ({ open }) => {
  const [slow, quick] = [await open('borrower', WORKBENCH), await open('borrower', WORKBENCH)]
  // Both pages load the application before either saves, so the slower one is working from an old
  // state.
  for (const page of [slow, quick]) {
    await enterFinance(page, '仓单申请')
    await tap(cards(page).first(), '编辑')
    await tap(page, '下一步')
  }
  await tap(quick, '删除')
  await agree(quick, '确认删除该物资？')
  await tap(quick, '保存')
  await agree(quick, '是否确认保存？')
  await isOn(quick, '仓单申请')

  await boxes(slow, '重量').first().fill('123.456789')
  await tap(slow, '保存')
  await agree(slow, '第【1】行物资只修改了重量，数量仍为28件。')
  // The weight question is answered first; the refusal comes only when the save meets the
  // colleague's change.
  await says(slow, '数据已被修改，请刷新后重试')
  await expect(boxes(slow, '重量').first()).toHaveValue('123.456789')
})

test('an edited application keeps its empty values, and takes a start value only for what the server leaves out', async ({ open }) => {
  const page = await open('borrower', WORKBENCH)
  // Null means that the server has the field and it is empty, which the form must respect.
  const empty = { DATE_START: null, STOCK_APPLY_USER: null, INSURANCE_FLAG: null, GOODS_TYPE: null }
  await page.route('**/run.htm', async route => {
    if (!route.request().postData()?.includes('receipt.detail')) return route.fallback()
    const json = await (await route.fetch()).json()
    // JSON leaves out keys that are undefined, so PLEDGE_TYPE is missing from the answer
    // altogether, unlike the fields set to null.
    Object.assign(json.data.form, empty, { PLEDGE_TYPE: undefined })
    await route.fulfill({ json })
  })
  await enterFinance(page, '仓单申请')
  await tap(cards(page).first(), '编辑')
  await choose(page, '仓库', '澄港二号库')
  // Declining must keep the old warehouse as well as the goods, so the field still shows 海泰综合库.
  await agree(page, '更换仓库将清空已选择的物资，是否继续？', '取消')
  await expect(field(page, '仓库')).toContainText('海泰综合库')
  await tap(page, '下一步')
  await says(page, '请选择仓单有效期开始时间')
  await choose(page, '仓单有效期')
  // The empty applicant must not be filled with a start value.
  await expect(box(page, '存货申请人')).toHaveValue('')
  await type(page, { 存货申请人: '恒远' })
  const saving = nextCall(page, 'receipt.save')
  await tap(page, '下一步', '保存')
  await agree(page, '是否确认保存？')
  // The untouched nulls go back as null, while the missing PLEDGE_TYPE has taken its start value
  // '01'.
  expect((await saving).damInfo).toMatchObject({ INSURANCE_FLAG: null, GOODS_TYPE: null, PLEDGE_TYPE: '01' })
})

test('a signing that was begun is gone after logout', async ({ open }) => {
  const owner = await open('borrower', WORKBENCH)
  await enterFinance(owner, '仓单注销')
  await tap(cards(owner, '注销申请').first(), '注销申请')
  await type(owner, { 注销说明: '货物已售出' })
  await tap(owner, '保存')
  await expect(owner.locator('iframe')).toBeVisible()
  // The address is kept so that it can be opened again after logout, as a bookmark or the history
  // would do.
  const signing = owner.url()
  await tap(owner, '返回', '关闭', '返回')
  await owner.getByRole('tab', { name: '个人中心' }).tap()
  await tap(owner, '退出登录')
  await agree(owner, '是否确认退出登录？')
  await says(owner, '欢迎您登录')
  // Only the chosen system may outlast the logout; user, session and the begun signing must be
  // gone.
  expect(await owner.evaluate(() => Object.keys(localStorage))).toEqual(['lyyd.currentSystem'])
  await owner.goto(signing)
  await says(owner, '没有待签章的单据')
})
