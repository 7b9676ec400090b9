/** Agreements: approved at the regulator, confirmed by each party, and signed in their order. */
import type { Page } from '@playwright/test'
import { expect, test } from './app'
import { approve, linkDecidesNothing } from './financeSteps'
import { WORKBENCH, agree, box, button, cards, enterFinance, goBack, heading, nextCall, says, sign, tap } from './taps'

/**
 * Holds characters that mean something in a URL: & and # would cut the name short, and % would
 * start an escape, if it were passed on without encoding.
 */
const ODD_NAME = 'A&B #1 100%物资'

/** Opens a card's detail page, gives the verdict there, and ends back on the list. */
async function answer(page: Page, code: string, verdict: '通过' | '驳回', remark = '') {
  await tap(cards(page, code), '确认')
  await says(page, '合同信息')
  await tap(page, '确认', verdict)
  await box(page, '说明').fill(remark)
  await tap(page, '保存')
  await agree(page, '是否确认保存？')
}
/**
 * Signs as one party, starting and ending on the list. Pass false for `asks` where the submission
 * is not followed by a question, as with warehouse agreements.
 */
async function seal(page: Page, code: string, asks = true) {
  await tap(cards(page, code), '签章')
  await sign(page)
  await tap(page, '提交')
  if (asks) await agree(page, '是否确认提交', '确认')
  await expect(cards(page, code)).toContainText('已签章')
  // The status alone is not enough: the button must go too, so that a party can't sign twice.
  await expect(button(cards(page, code), '签章')).toHaveCount(0)
}

test('a repurchase agreement is approved, confirmed and signed by its four parties in their order', async ({ open }) => {
  test.slow()
  const regulator = await open('regulator', WORKBENCH)
  await enterFinance(regulator, '回购协议')
  // The status picks the card once. From here on it is found by its code, as the status changes
  // with each step.
  const code = await heading(cards(regulator, '待提交').first())
  await tap(cards(regulator, code), '提交')
  await agree(regulator, '是否确认提交？')
  await expect(cards(regulator, code)).toContainText('待审批')

  const approver = await open('regulator2', WORKBENCH)
  await enterFinance(approver, '回购协议')
  await approve(approver, code)

  await enterFinance(regulator, '回购协议')
  await tap(cards(regulator, code), '提交签署方确认')
  await agree(regulator, '是否确认提交？')
  // Submitting counts as the regulator's own confirmation, so one of four is there before the
  // others have answered.
  await expect(cards(regulator, code)).toContainText('(1/4)')

  const [keeper, borrower, funder] = [await open('keeper', WORKBENCH), await open('borrower', WORKBENCH), await open('funder', WORKBENCH)]
  // Confirmations come in an order unlike that of the signatures below. The borrower is last, so
  // its list is fresh for the check of 0/4.
  for (const party of [keeper, funder, borrower]) {
    await enterFinance(party, '回购协议')
    await answer(party, code, '通过')
    await expect(cards(party, code)).toBeVisible()
    await expect(button(cards(party, code), '确认')).toHaveCount(0)
  }
  await expect(cards(borrower, code)).toContainText('待各方签章(0/4)')
  // Everyone has confirmed, but the borrower signs last and must not be offered the button before
  // its turn.
  await expect(button(cards(borrower, code), '签章')).toHaveCount(0)

  for (const party of [regulator, keeper, funder]) {
    await enterFinance(party, '回购协议')
    await seal(party, code)
  }

  await borrower.route('**/run.htm', async route => {
    // Many operations share this address and are told apart by the body. `fallback` hands the
    // others on untouched.
    if (!route.request().postData()?.includes('contract.sign.url')) return route.fallback()
    const json = await (await route.fetch()).json()
    json.data.data.SIGN_COMPANY_NAME = ODD_NAME
    await route.fulfill({ json })
  })
  await enterFinance(borrower, '回购协议')
  await tap(cards(borrower, code), '签章')
  const checked = nextCall(borrower, 'lock.sign.check')
  await tap(borrower, '提交')
  // The name has been through the page that embeds the signing, and must arrive at the check
  // character for character.
  expect((await checked).companyName).toBe(ODD_NAME)
  // Submitting without having signed is refused. Only after going back does `seal` go through the
  // whole step properly.
  await says(borrower, '请完成签章！')
  await goBack(borrower)
  await seal(borrower, code)
  await expect(cards(borrower, code)).toContainText('签署完成')
  await tap(cards(borrower, code), '签署信息')
  await expect(borrower.getByRole('dialog').getByText('已完成')).toHaveCount(4)
})

test('a supervision agreement is refused with its reason, then voided; another is signed', async ({ open }) => {
  const borrower = await open('borrower', WORKBENCH)
  await enterFinance(borrower, '客户监管协议')
  const code = await heading(cards(borrower, '待各方确认').first())
  // The call is sent only at the end of `answer`, several taps later, but it must be listened for
  // before the first of them.
  const refused = nextCall(borrower, 'contract.confirm')
  await answer(borrower, code, '驳回', '监管费率与约定不符')
  expect(await refused).toMatchObject({ STATUS: '0', REMARK: '监管费率与约定不符' })
  await expect(cards(borrower, code)).toContainText('确认拒绝')
  await seal(borrower, await heading(cards(borrower, '待各方签章(1/2)').first()))

  const regulator = await open('regulator', WORKBENCH)
  await enterFinance(regulator, '监管协议')
  await tap(cards(regulator, code), '更多', '作废')
  await tap(regulator, '保存')
  await says(regulator, '请输入作废理由')
  await box(regulator, '理由').fill('融资方拒绝确认')
  await tap(regulator, '保存')
  await agree(regulator, '是否确认保存？')
  await expect(cards(regulator, code)).toContainText('已作废')
})

test('a warehouse agreement is saved as soon as it is signed', async ({ open }) => {
  const keeper = await open('keeper', WORKBENCH)
  await enterFinance(keeper, '仓库合作协议')
  await expect(cards(keeper, '待各方签章(0/2)').first()).toBeVisible()
  // At 0/2 the other party has yet to sign, so the keeper gets no button. At 1/2 it is the
  // keeper's turn.
  await expect(button(cards(keeper, '待各方签章(0/2)'), '签章')).toHaveCount(0)
  const code = await heading(cards(keeper, '待各方签章(1/2)'))
  await seal(keeper, code, false)
  await expect(cards(keeper, code)).toContainText('签署完成')
})

test('a link offers no decision on an agreement, an application or an approval', async ({ open }) => {
  // Several logins in one journey need more than the usual time, and `slow` triples the limit.
  test.slow()
  for (const [login, entry, flag, by] of [
    ['borrower', '客户监管协议', 'confirm=true', '确认'],
    ['keeper', '回购协议', 'isAudit=1', '确认'],
    ['funder', '融资审核', 'type=isAudit', '审核'],
  ] as const)
    await linkDecidesNothing(await open(login, WORKBENCH), { entry, by, flag, decision: by })

  const approver = await open(
    'regulator2',
    '/pages/apps/regulator/contract/supervise/audit?CONTRACT_SYSTEM_CODE=HT1&billType=BT&viewMode=0',
  )
  // The link asks for viewMode=0, and the frame must be opened with 1 all the same. The closing &
  // rules out a longer number such as 10.
  await expect(approver.locator('iframe')).toHaveAttribute('src', /&viewMode=1&/)
})

test('the keys of the filter go along from the first filtering on, also after a reset', async ({ open }) => {
  const funder = await open('funder', WORKBENCH)
  async function asked(doing: () => Promise<unknown>) {
    const [record] = await Promise.all([nextCall(funder, 'repurchase.list'), doing()])
    // `nextCall` comes first in the array, so it is already listening when `doing` starts.
    return record
  }
  // `toEqual` allows no further key, so the first request must not yet mention the contract code.
  expect(await asked(() => enterFinance(funder, '回购协议'))).toEqual({ pageNo: 1, pageSize: 10, totalPage: 0, KEYWORD: '' })
  await tap(funder, '筛选')
  await box(funder, '合同编号').fill('HG')
  expect(await asked(() => tap(funder, '完成'))).toMatchObject({ CONTRACT_CODE: 'HG', _CONTRACT_CODE_IS_LIKE_: '1' })
  await expect(funder.getByRole('dialog')).toHaveCount(0)
  // After a reset the key stays with an empty value, together with its companion flag, where the
  // first request had neither.
  expect(await asked(() => tap(funder, '筛选', '重置', '完成'))).toMatchObject({ CONTRACT_CODE: '', _CONTRACT_CODE_IS_LIKE_: '1' })
})
