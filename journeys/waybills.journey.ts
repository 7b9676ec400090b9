import type { Locator, Page } from '@playwright/test'
import { expect, test } from './app'
import {
  WORKBENCH,
  agree,
  box,
  boxes,
  button,
  buttons,
  cards,
  choose,
  enterLogistics,
  field,
  goBack,
  heading,
  nextCall,
  pick,
  section,
  shown,
  sign,
  tab,
  tap,
  told,
  valueOf,
} from './taps'

async function confirm(card: Locator, action: string, behindMore = false) {
  if (behindMore) await tap(card, '更多')
  await tap(card, action)
  await agree(card.page())
}

/** Goes back to a list that loads anew, which folds its cards. */
async function backToList(page: Page, operation: string) {
  const loaded = page.waitForResponse(answer => !!answer.request().postData()?.includes(operation))
  await goBack(page)
  await (await loaded).finished()
}

/** A list is empty while it reloads: the card must still be missing when the rows are back. */
async function leavesList(card: Locator) {
  const page = card.page()
  await expect(card).toHaveCount(0)
  await expect(
    cards(page)
      .or(shown(page.getByText('暂无数据')))
      .first(),
  ).toBeVisible()
  await expect(card).toHaveCount(0)
}

test('a logistics order gets its contract, which is submitted, signed, changed and signed again', async ({ open }) => {
  test.slow()
  const page = await open('seller', WORKBENCH)
  await enterLogistics(page, '合同登记')
  const bare = cards(page, '是否已生成合同否').first()
  const order = await heading(bare)
  const card = cards(page, order)
  await bare.getByRole('checkbox').click()
  await tap(page, '新增')

  await tap(section(page, '基本信息'), '展开')
  await tap(page, '对方先签')
  const lines = section(page, '明细信息')
  await tap(lines, '展开')
  await box(page, '无税单价').fill('200')
  await expect(box(page, '含税单价')).toHaveValue('218')
  await expect(valueOf(lines, '单价增值税').last()).toHaveText('18.00 元')
  await box(page, '含税单价').fill('面议')
  await boxes(page, '含税单价').first().fill('100')
  await expect(boxes(page, '无税单价').first()).toHaveValue('91.74311927')
  await expect(box(page, '无税单价')).toHaveValue('200')
  await box(page, '无税单价').fill('8.5')
  // The line's figures follow its fee and its rate, and the other line keeps its own.
  await choose(lines.locator('.section-row').last(), '费用名称', '公路运费')
  await choose(lines.locator('.section-row').first(), '费用名称', '装卸费')
  await expect(valueOf(lines, '费用类别')).toHaveText(['杂费', '运费'])
  const rate = box(page, '税率')
  await rate.fill('')
  await rate.pressSequentially('13')
  await tap(page, '保存')
  await told(page, '税率请填小数，如 6% 填 0.06')
  await expect(rate).toHaveValue('')
  await tap(page, '保存')
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
  await rate.pressSequentially('13%')
  await rate.blur()
  await expect(rate).toHaveValue('0.13')
  await expect(box(page, '含税单价')).toHaveValue('9.605')
  await tap(page, '选择合同模板')
  await page.getByRole('checkbox', { name: '货损责任' }).click()
  await tap(page, '关闭')
  const saved = nextCall(page, 'saveContract')
  await tap(page, '保存')
  await tap(page, '确定')
  expect(await saved).toMatchObject({
    type: 'new',
    termsettingList: [{ TERMSETTING_NAME: '货损责任', isSelect: true }],
    detailTable: [
      { GOODS_TAXRATE: 0.06, GOODS_INPRICE: '100', GOODS_EXPRICE: 94.33962264, PRICE_VAT: 5.66037736 },
      { GOODS_TAXRATE: '0.13', GOODS_INPRICE: 9.605, GOODS_EXPRICE: '8.5', PRICE_VAT: 1.105 },
    ],
  })

  await expect(card).toContainText('是否已生成合同是')
  await tap(card, '修改')
  await tap(page, '保存')
  await agree(page, '合同将不含任何条款', '取消')
  await goBack(page)
  await confirm(card, '提交', true)
  await leavesList(card)

  await enterLogistics(page, '合同登记明细报表')
  expect(await heading(card)).toMatch(/^合同号：WH\d+$/)
  await confirm(card, '签章')
  await sign(page, 'WH')
  await backToList(page, 'contractReportQuery')
  await confirm(card, '签署完成', true)
  await told(page, '签署完成')

  await enterLogistics(page, '合同变更登记')
  await tap(page, '新增')
  await tap(section(page, '基本信息'), '展开')
  await box(page, '变更说明').fill('运价上调 5%')
  async function chooseContract(line: Locator) {
    await tap(page, '物流合同')
    await line.getByRole('checkbox').click()
    await tap(page, '确认选择')
  }
  const firstLine = card.filter({ hasText: /明细编号WH\d+-1/ })
  await chooseContract(firstLine)
  await expect(lines).toContainText('变更后')
  // The choice in "是否第三方合同" is kept when "受托方" is picked afterwards.
  const thirdParty = page.getByRole('group', { name: '是否第三方合同' })
  await tap(thirdParty, '是')
  await page.getByRole('group', { name: '受托方', exact: true }).getByRole('button').click()
  await expect(page.locator('.van-picker').getByText('澄运物流有限公司')).toBeAttached()
  await tap(page, '确定')
  await expect(button(thirdParty, '是')).toHaveAttribute('aria-pressed', 'true')
  await tap(lines, '展开')
  await box(page, '含税单价').fill('104')
  await tap(page, '保存')
  await tap(page, '确定')

  await expect(card).toContainText('变更次数1')
  // The register gives parties and answers by their codes alone.
  await tap(card, '更多', '修改')
  await expect(button(thirdParty, '是')).toHaveAttribute('aria-pressed', 'true')
  await expect(field(page, '委托方')).toContainText(/QY\d+/)
  await tap(lines, '展开')
  await box(page, '含税单价').fill('105')
  const [, sum] = await valueOf(lines, '含税总金额').allTextContents()
  const [, tax] = await valueOf(lines, '增值税额').allTextContents()
  const changed = nextCall(page, 'saveContractChange')
  await tap(page, '保存')
  await tap(page, '确定')
  const { inputForm, detailTable } = await changed
  const [, after] = detailTable
  expect(after.GOODS_INMONEY).toBeCloseTo(after.GOODS_WEIGHT * 105, 2)
  expect(inputForm.list).toEqual(detailTable)

  const change = await heading(card)
  await tap(card, '更多', '修改')
  await chooseContract(firstLine)
  await expect(valueOf(page, '变更单号')).toHaveText(change)
  // With another contract it would become a second change.
  await chooseContract(cards(page).nth(1))
  await expect(valueOf(page, '变更单号')).toHaveText('-')
  await tap(page, '保存')
  await agree(page, `原变更单 ${change} 仍会保留`, '取消')
  await goBack(page)
  const reloaded = nextCall(page, 'contractChangeList')
  await confirm(card, '提交')
  await reloaded
  await confirm(card, '签章')
  await sign(page, change)
  await backToList(page, 'contractChangeList')
  await confirm(card, '完成签章')
  await told(page, '签署完成')
  await tab(page, '双方已签署').tap()
  await card.getByRole('heading').click()
  await tap(lines, '展开')
  await expect(lines).toContainText(/变更前.*100\.00 元.*变更后.*105\.00 元/)
  await expect(valueOf(lines, '含税总金额').last()).toHaveText(sum!)
  await expect(valueOf(lines, '增值税额').last()).toHaveText(tax!)
})

test('a second signing offers no seal until its own have come, and opens its own bill', async ({ open, trouble }) => {
  const page = await open('buyer', WORKBENCH)
  await enterLogistics(page, '收货回执')
  const unsigned = cards(page, '未签章')
  const [first, second] = [await heading(unsigned.first()), await heading(unsigned.nth(1))]
  await confirm(unsigned.first(), '签章')
  await page.getByText('物流业务章').click()
  await tap(page, '确定')
  await expect(page.frameLocator('iframe.outside').getByText(first)).toBeVisible()
  await tap(page, '返回')

  await trouble('com.quorin.zod.lytmsxt.wx.sign.selectSealUseWin', 1)
  await confirm(unsigned.nth(1), '签章')
  await expect(page.getByText('操作失败，请联系管理员')).toBeVisible()
  await expect(page.getByText('暂无可用签章人')).toBeVisible()
  await expect(button(page.getByRole('dialog', { name: '选择签章人' }), '确定')).toHaveCount(0)
  await tap(page, '取消')

  await trouble('com.quorin.zod.lytmsxt.wx.sign.selectSealUseWin', 'none')
  await confirm(unsigned.nth(1), '签章')
  await expect(page.getByRole('checkbox', { name: '罗佳' })).toBeChecked()
  const made = nextCall(page, 'createSignReceipt')
  await tap(page, '确定')
  expect(await made).toMatchObject({ RECEIPT_BILLCODE: second, BILL_NO: second, SEAL_ID: 'YZ02' })
})

test('a waybill is received, its receipt signed and submitted', async ({ open }) => {
  const page = await open('seller', WORKBENCH)
  await enterLogistics(page, '运单明细报表')
  const waybill = await heading(cards(page, '已卸货', '未确认').first())
  const card = cards(page, waybill)
  await tap(card, '更多')
  await tap(card, '收货确认')
  await expect(box(page, '收货签收人')).toHaveValue('陈立')
  await tap(page, '确认')
  await tap(page, '确定')
  await expect(card).toContainText('已确认')
  await confirm(card, '收货回执')
  await expect(card).toContainText('已生成')

  await enterLogistics(page, '收货回执')
  await tap(cards(page).first(), '运单信息')
  const number = await heading(card)
  const receipt = cards(page, number)
  await tap(receipt, '提交')
  await expect(page.getByText('请先对回执进行签章')).toBeVisible()
  // Here the server names the signer.
  const made = nextCall(page, 'createSignReceipt')
  await confirm(receipt, '签章')
  expect(await made).toEqual({
    ...{ RECEIPT_BILLCODE: number, BILL_NO: number, BILLTYPE_CODE: 'BT1730', DEPT_CODE: expect.stringMatching(/^D0/) },
    ...{ SEAL_USER_NAME: '陈立', SEAL_USER_MOBILE: expect.stringMatching(/^1\d{10}$/) },
  })
  await sign(page, number)
  await goBack(page)
  await expect(receipt).toContainText('已签章')
  await confirm(receipt, '提交')
  await expect(page.getByRole('tab', { name: '已提交' })).toHaveAttribute('aria-selected', 'true')
  await expect(button(receipt, '取消提交')).toBeVisible()
})

test('a statement is confirmed, its invoice requested, and both withdrawn', async ({ open }) => {
  const page = await open('buyer', WORKBENCH)
  await enterLogistics(page, '结算确认')
  const statement = await heading(cards(page).first())
  const own = cards(page, statement)
  await tap(cards(page).nth(1), '驳回')
  await box(page, '驳回原因').fill('数量不符')
  await tap(page, '取消')
  const decided = nextCall(page, 'confirm.update')
  await confirm(own, '确认')
  expect(await decided).toMatchObject({ CONFIRM_FLAG: 1, CONFIRM_MSG: '' })
  await leavesList(own)

  await enterLogistics(page, '待开发票')
  await tap(own.first(), '要求开票')
  await tap(page, '请选择发票类别')
  await pick(page, '增值税全电专票')
  await tap(page, '提交')
  await tap(page, '确定')
  await told(page, '请输入银行账户')
  await box(page, '银行账户').fill('622200010000')
  await box(page, '开户银行名称').fill('临江商业银行')
  await tap(page, '提交')
  await tap(page, '确定')

  await tab(page, '已提交').tap()
  await expect(own).toHaveCount(1)
  await confirm(own, '取消要求开票')
  await leavesList(own)
  await tab(page, '未提交').tap()
  await expect(own).toHaveCount(2)
  await tap(own.first(), '取消确认')
  await agree(page, `账单 ${statement} 的全部明细`)
  await leavesList(own)
  await enterLogistics(page, '结算确认')
  await expect(own).toHaveCount(1)
})

test('a rejection keeps its reason through a refusal, and shows though its sheet was left', async ({ open, trouble }) => {
  const DECIDE = 'com.quorin.zod.lytmsxt.wx.checkbill.confirm.update'
  const page = await open('buyer', WORKBENCH)
  await enterLogistics(page, '结算确认')
  const own = cards(page, await heading(cards(page).first()))
  const form = page.getByRole('dialog', { name: '驳回' })
  await tap(own, '驳回')
  await box(page, '驳回原因').fill('数量不符')
  await trouble(DECIDE, 1)
  await tap(form, '确认')
  await expect(page.getByText('操作失败，请联系管理员')).toBeVisible()

  await trouble(DECIDE, 'slow')
  const decided = nextCall(page, 'confirm.update')
  await tap(form, '确认')
  expect(await decided).toMatchObject({ CONFIRM_FLAG: -1, CONFIRM_MSG: '数量不符' })
  await page.goBack()
  await expect(form).toHaveCount(0)
  await leavesList(own)
})

test('an evaluation sends the grades that were given, and is filed once', async ({ open }) => {
  const page = await open('buyer', WORKBENCH)
  await enterLogistics(page, '评价管理')
  await tap(cards(page).first(), '评价')
  for (const criterion of ['服务效率', '服务质量', '合规与安全', '成本与诚信']) {
    await tap(section(page, '评价承运商'), '请选择' + criterion)
    await pick(page, '非常满意')
  }
  const saved = nextCall(page, 'evaluation.insert')
  await tap(page, '保存')
  const { EVALUATION_DETAILS_ORG, EVALUATION_DETAILS_DRIVER, fileList2 } = await saved
  expect(EVALUATION_DETAILS_ORG).toMatchObject([{ EVALUATION_TYPE4: '5', EVALUATION_TYPE4_STR: '非常满意' }])
  expect(EVALUATION_DETAILS_DRIVER[0]).not.toHaveProperty('EVALUATION_TYPE1')
  expect(fileList2).toEqual([])

  // The form still lies beneath the new list.
  await expect(page.getByRole('tab', { name: '已评价' })).toBeVisible()
  await page.goBack()
  await expect(section(page, '评价承运商')).toContainText('非常满意')
  await expect(buttons(page, /保存|点击上传|非常满意/)).toHaveCount(0)
})

test('a complaint with two pictures survives a refusal', async ({ open, trouble }) => {
  const page = await open('buyer', WORKBENCH)
  await enterLogistics(page, '投诉管理')
  const order = await heading(cards(page).first())
  await tap(cards(page).first(), '反馈')
  await box(page, '投诉描述').fill('篷布破损')

  // The second picture is held up until the user has tried to save.
  let release!: () => void
  const held = new Promise<void>(resolve => (release = resolve))
  let uploads = 0
  await page.route('**/upload.htm', async route => {
    if (uploads++) await held
    await route.continue()
  })
  await tap(page, '点击上传')
  const chooser = page.waitForEvent('filechooser')
  await tap(page, '图片')
  await (await chooser).setFiles(['车厢.png', '篷布.png'].map(name => ({ name, mimeType: 'image/png', buffer: Buffer.from(name) })))
  const pictures = section(page, '投诉司机/船长').getByText(/\.png$/)
  await expect(pictures).toHaveCount(1)
  await trouble('com.quorin.zod.lytmsxt.wx.feedback.insert', 1)
  const refused = nextCall(page, 'feedback.insert')
  await button(page, '保存').dispatchEvent('click')
  release()
  const sent = await refused
  expect(sent.EVALUATION_DETAILS_DRIVER.map((driver: { fileList2: [] }) => driver.fileList2.length)).toEqual([0, 2])
  await expect(page.getByText('操作失败，请联系管理员')).toBeVisible()

  await trouble('com.quorin.zod.lytmsxt.wx.feedback.insert', 'none')
  const taken = nextCall(page, 'feedback.insert')
  await tap(page, '保存')
  expect(await taken).toEqual(sent)
  await tab(page, '已投诉').tap()
  await tap(cards(page, order), '查看详情')
  await expect(section(page, '司机/船长投诉')).toContainText('篷布破损')
  await tap(section(page, '承运商投诉'), '查看')
  await expect(page.getByText('未上传附件')).toBeVisible()
  await tap(section(page, '司机/船长投诉'), '查看')
  const frame = page.locator('iframe.outside')
  await expect(frame).toHaveAttribute('src', /\/upload\/.+\.png$/)
  await expect(frame).toHaveAttribute('sandbox', '')
  await expect(frame).not.toHaveAttribute('allow')
})

test('an attachment is no operation, whatever address a member gave it; an uploaded page runs nowhere', async ({ open, site }) => {
  const files: Record<string, string> = {
    脚本: 'javascript:alert(1)',
    操作: `${site}/stand-in/client/qvpaas/comp/app/order/buyer/cancel.htm?type=2&name=a.png`,
    别处: 'https://stranger.example/a.png',
    网页: `${site}/stand-in/files/upload/a.html`,
    照片: 'http://inner.example/stand-in/files/sample/a.png',
    '磅单.png': `${site}/stand-in/download?id=77`,
  }
  const asked: string[] = []
  const page = await open('buyer', WORKBENCH, async context => {
    context.on('request', request => asked.push(request.url()))
    const headers = { 'access-control-allow-origin': '*' }
    await context.route('https://stranger.example/**', route => route.fulfill({ path: 'docs/screens.png', headers }))
    await context.route('**/download?id=77', route => route.fulfill({ path: 'docs/screens.png' }))
    await context.route('**/a.html', route => route.fulfill({ contentType: 'text/html', body: '<a target=_blank href="">打开</a>' }))
    await context.route('**/run.htm', route =>
      route.request().postData()?.includes('contract.getFiles')
        ? route.fulfill({
            json: { code: 0, data: { fileList: Object.entries(files).map(([FILE_NAME, fileUrl]) => ({ FILE_NAME, fileUrl })) } },
          })
        : route.continue(),
    )
  })
  await enterLogistics(page, '合同登记明细报表')
  await tap(cards(page).first(), '附件')
  for (const name of ['脚本', '操作']) {
    await page.getByText(name, { exact: true }).click()
    await expect(page.getByText('页面地址有误')).toBeVisible()
    await goBack(page)
  }
  expect(asked.filter(address => address.includes('cancel.htm'))).toEqual([])
  await page.getByText('别处', { exact: true }).click()
  await expect(page.locator('.document-picture')).toBeVisible()
  await page.getByLabel('关闭').tap()
  await goBack(page)

  await page.getByText('网页', { exact: true }).click()
  await expect(page.getByText('此类文件需要用其他应用打开')).toBeVisible()
  await expect(page.locator('iframe')).toHaveCount(0)
  // Nor does it run when the link for saving it is opened in a new tab.
  const saved = page.getByText('保存到本机').evaluate(async (link: HTMLAnchorElement) => (await (await fetch(link.href)).blob()).type)
  expect(await saved).toBe('application/octet-stream')
  await page.getByLabel('关闭').tap()
  await goBack(page)

  await page.getByText('照片', { exact: true }).click()
  await expect(page.locator('iframe')).toHaveAttribute('src', `${site}/stand-in/files/sample/a.png`)
  await goBack(page)

  // Only its name tells what this is.
  await page.getByText('磅单.png', { exact: true }).click()
  await expect(page.locator('.van-image-preview img')).toHaveAttribute('src', files['磅单.png']!)
})
