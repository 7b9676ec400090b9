// @vitest-environment jsdom
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { createApp } from 'vue'
import type { Row } from '@/format'
import { PAGE } from '@/navigation'
import { toast } from '@/phone/messages'
import { useList, type ListRules } from '@/ui'
import { problem } from '@/ui/form/fields'
import { sheets } from '@/ui/sheets/sheets'
import { applicationChecks, quotaChecks } from './checks'
import { chooseAccount, chooseReceipt } from './choosers'
import { useDraft } from './draft'

// The toast is shared by the whole module, so one test's message would otherwise be read by the
// next.
beforeEach(() => void (toast.value = undefined))

/**
 * The rule travels as JSON text, the form in which `estimateOf` parses it.
 */
const fee = (COST_WAY: number, COST_TYPE: number, rule: Row) => ({ COST_WAY, COST_TYPE, COST_JSON: JSON.stringify(rule) })
/**
 * 73 days fall in the second band; 146 lie beyond both and take the last rate, which is also 5.
 */
const bands = [
  { minDay: 1, maxDay: 60, cost: 2 },
  { minDay: 61, maxDay: 120, cost: 5 },
]

/** The server's `data` by the ending of the operation's id. Whatever else is asked is refused. */
const usual: Record<string, (asked: Row) => Row> = {
  'goods.select': () => ({ page: { result: [{ FINANCE_GOODS_CODE: 'CP1', FINANCE_RATIO: 50, USE_PERIOD: 73 }] } }),
  'stock.goods': () => ({ data: { stockOrder: { CODE: 'CD1' }, goodsList: [{ GOODS_WEIGHT: 250, GOODS_PRICE: 800 }] } }),
  // The first fee is interest by its way and type, so its amount comes from `interest.calc`. The
  // other three are estimated from their rules.
  getFinanceGoodsCost: () => ({
    data: {
      cost: [
        { ...fee(10, 10, {}), COST_NAME: '利息' },
        fee(10, 40, { detail: bands }),
        fee(20, 20, { cost: 0.6 }),
        fee(30, 30, { cost: 150 }),
      ],
    },
  }),
  'interest.calc': ({ FINANCE_AMOUNT, USAGE_CYCLE }) => ({ data: { interestAmount: (FINANCE_AMOUNT * USAGE_CYCLE) / 10_000 } }),
}

/**
 * A marker that `draftOf` knows by identity: the request then ends in a server error instead of a
 * refusal. What it returns is never used.
 */
const down = () => ({})

/**
 * Runs `useDraft` inside a mounted component, because it needs a setup and the provided `PAGE`.
 * The stub looks into `answers` at every request, so a test can let the server recover midway by
 * changing that object.
 */
function draftOf(query: Row, answers = usual) {
  vi.stubGlobal('fetch', async (_: string, { body }: { body: string }) => {
    const { compId, params } = Object.fromEntries(new URLSearchParams(body))
    // An operation that no ending matches gets no answer, and so a refusal with code 1.
    const [, answer] = Object.entries(answers).find(([ending]) => compId!.endsWith(ending)) ?? []
    if (answer === down) return new Response('Bad Gateway', { status: 500 })
    return Response.json(answer ? { code: 0, data: answer(JSON.parse(params!)) } : { code: 1 })
  })
  let draft!: ReturnType<typeof useDraft>
  const setup = () => {
    draft = useDraft()
    return () => null
  }
  // Mounting runs the setup at once, so `draft` is set before it is returned.
  createApp({ setup }).provide(PAGE, { query, route: {} }).mount(document.createElement('div'))
  return draft
}

// 250 × 800 is 200,000, of which 50% is lent. For the product's 73 days the interest is 100,000 ×
// 73 / 10,000 = 730 and the banded fee 100,000 × 73 × 5 / 36,500 = 1000. The others are 0.6% of
// the amount, 600, and 250 × 150 / 100 = 375.
test('every fee is estimated from what is lent on the goods, and again for another period', async () => {
  const { form, lists, typePeriod, isComplete } = draftOf({ FINANCE_GOODS_CODE: 'CP1', STOCK_RECEIPT_CODE: 'CD1' })
  const fees = () => lists.costList.map(cost => cost.COST_AMOUNT)
  await expect.poll(fees, { timeout: 4000 }).toEqual([730, 1000, 600, 375])
  expect(form).toMatchObject({ GOODS_AMOUNT: 200_000, FINANCE_AMOUNT: 100_000 })

  // Writing the field is not enough: `typePeriod` tells the draft that the user typed it. The new
  // interest is there once `isComplete` has resolved, so the fees are read after it.
  form.USAGE_CYCLE = '146'
  typePeriod()
  expect(await isComplete()).toBe(true)
  // Twice the days double the first two fees; the others don't depend on the period.
  expect(fees()).toEqual([1460, 2000, 600, 375])
})

// `limits` changes the stored application and `today` is the server's present answer about the
// quota. Without `today` that request is refused and the stored quota counts. In the fifth case
// the answer has no usable quota, so the stored 1, which 900 would exceed, no longer applies. An
// answer of `data: null` counts as a quota of 0.
test.each<[Row, string | undefined, today?: Row]>([
  [{}, undefined],
  [{ FINANCE_GOODS_USE_PERIOD: null }, '用款周期不在金融产品的使用期限内，请修改'],
  [{ USABLE_QUOTA_MONEY: null }, '您发起的融资金额已超过剩余可用额度'],
  [{}, '您发起的融资金额已超过剩余可用额度', { data: { data: { USABLE_QUOTA_MONEY: null } } }],
  [{ USABLE_QUOTA_MONEY: 1 }, undefined, { data: { data: { QUOTA_MONEY: 1 } } }],
  [{}, '您发起的融资金额已超过剩余可用额度', { data: { data: null } }],
])('a limit that came empty is 0, and only an absent one is not tested: %o, %s, %o', async (limits, message, today) => {
  // `limits` is spread last, so that it overrides the complete values.
  const saved = {
    ...{ PROJECT_NAME: '冬储', FINANCE_GOODS_NAME: '质押贷', FUNDER_COMPANY_NAME: '银行', STOCK_RECEIPT_CODE: 'CD1', FUND_USE: 1 },
    ...{ USAGE_CYCLE: 90, CONTACT_NAME: '何', CONTACT_TEL: '13800000004', FINANCE_AMOUNT: 900, ...limits },
  }
  const certificateList = [3, 4, 5, 15, 20].map(CERTIFICATE_TYPE => ({ CERTIFICATE_TYPE, FILE_PATH: 'a.pdf' }))
  const answers = { ...usual, 'stockPledge.detail': () => ({ data: saved, certificateList }), ...(today && { 'apply.quota': () => today }) }
  const { record, form, lists, isComplete } = draftOf({ MID: 1 }, answers)
  await expect.poll(() => record.state, { timeout: 4000 }).toBe('there')
  // `isComplete` is true even where a limit is broken; finding that is left to the checks.
  expect(await isComplete()).toBe(true)
  expect(problem(form, [...applicationChecks(() => lists.certificateList), ...quotaChecks])?.message).toBe(message)
})

describe('fees that were refused', () => {
  // Takes the fees out of the usual answers, so that asking for them is refused, and keeps them in
  // `told` for later.
  const { getFinanceGoodsCost: told, ...refusing } = usual
  const fees = [fee(20, 20, { cost: 0.6 })]
  const stored = { MID: 1, FINANCE_GOODS_CODE: 'CP1' }

  // What counts is whether the draft has any fees at all: an application may be saved with its
  // stored ones, but not with none.
  test.each([
    ['a new application, until they come', {}, [], false],
    ['a stored one that has none, until they come', { MID: 1 }, [], false],
    ['no stored one that has its own', { MID: 1 }, fees, true],
  ])('hold up %s', async (_, query, costList, mayPass) => {
    const answers = { ...refusing, 'stockPledge.detail': () => ({ data: stored, costList }), 'apply.quota': () => ({}) }
    const { form, lists, record, isComplete, loadProducts, takeProduct } = draftOf(query, answers)
    await expect.poll(() => record.state, { timeout: 4000 }).toBe('there')
    await loadProducts()
    takeProduct('CP1')
    expect(await isComplete()).toBe(mayPass)
    // The stub reads this same object, so the next `isComplete` can fetch the fees that were
    // refused before.
    Object.assign(answers, { getFinanceGoodsCost: told })
    expect(await isComplete()).toBe(true)
    // The four fees of today have taken the place of the stored one, and the product is still the
    // chosen one.
    expect([form.FINANCE_GOODS_CODE, lists.costList.length]).toEqual(['CP1', 4])
  })
})

describe('an interest that does not come holds up no save:', () => {
  // 100,000 for 73 days, for which the stored interest of 730 was reckoned.
  const application = { MID: 1, FINANCE_GOODS_CODE: 'CP1', FINANCE_RATIO: 50, USAGE_CYCLE: 73 }
  const stored = {
    data: application,
    goodsList: [{ GOODS_WEIGHT: 250, GOODS_PRICE: 800 }],
    costList: [{ COST_NAME: '利息', COST_AMOUNT: 730 }],
  }
  // `others` answers neither for the interest nor for the fees; each test adds back what it needs.
  const { 'interest.calc': told, getFinanceGoodsCost, ...others } = usual

  // A refusal shows its own message. An answer without an amount and a failed request both show
  // the message for a failed calculation.
  test.each<[string, typeof usual, message: string]>([
    ['refused', {}, '操作失败'],
    ['without an amount', { 'interest.calc': () => ({ data: { interestAmount: null } }) }, '服务费计算失败'],
    ['lost', { 'interest.calc': down }, '服务费计算失败'],
  ])(
    '%s',
    async (_, refusing, message) => {
      const answers = { ...others, getFinanceGoodsCost, ...refusing, 'stockPledge.detail': () => stored, 'apply.quota': () => ({}) }
      const { form, lists, record, typePeriod, isComplete } = draftOf({ MID: 1 }, answers)
      const interest = () => lists.costList[0]!.COST_AMOUNT
      await expect.poll(() => record.state, { timeout: 4000 }).toBe('there')
      // The stored figure stays as long as it was reckoned for the same.
      expect([await isComplete(), lists.costList.length, interest(), toast.value?.text]).toEqual([true, 4, 730, message])
      // 730 belongs to 73 days, so for 60 the interest is blank rather than wrong, and the save
      // still goes ahead.
      form.USAGE_CYCLE = '60'
      typePeriod()
      expect([await isComplete(), interest()]).toEqual([true, ''])
      // Back at 73 days the stored figure fits again and returns, though the server still gives
      // none.
      form.USAGE_CYCLE = '73'
      typePeriod()
      expect([await isComplete(), interest()]).toEqual([true, 730])
      form.USAGE_CYCLE = '60'
      typePeriod()
      // Once the server answers, 60 days give 100,000 × 60 / 10,000 = 600.
      Object.assign(answers, { 'interest.calc': told })
      expect([await isComplete(), interest()]).toEqual([true, 600])
    },
    20_000,
  )

  // The stored interest has neither way nor type. A second fee like it with another amount leaves
  // open which is meant, so the amount stays blank. With equal amounts it makes no difference, and
  // a fee with way 20 can't be the interest.
  test.each<[Row, unknown]>([
    [{ COST_AMOUNT: 200 }, ''],
    [{ COST_AMOUNT: 730 }, 730],
    [{ COST_AMOUNT: 200, COST_WAY: 20 }, 730],
  ])('a fee with its name and payee is not taken for it: %o', async (other, kept) => {
    const like = { ...stored, costList: [...stored.costList, { COST_NAME: '利息', ...other }] }
    const { lists, record, isComplete } = draftOf({ MID: 1 }, { ...others, getFinanceGoodsCost, 'stockPledge.detail': () => like })
    await expect.poll(() => record.state, { timeout: 4000 }).toBe('there')
    expect([await isComplete(), lists.costList.length, lists.costList[0]!.COST_AMOUNT]).toEqual([true, 4, kept])
  })

  // Here the fees of today are refused too, so the stored list remains. Its interest follows the
  // same rule: blank for 60 days, back again for 73.
  test('nor do the fees of today, where the application has its own', async () => {
    const { form, lists, record, typePeriod, isComplete } = draftOf({ MID: 1 }, { ...others, 'stockPledge.detail': () => stored })
    await expect.poll(() => record.state, { timeout: 4000 }).toBe('there')
    expect([await isComplete(), lists.costList[0]!.COST_AMOUNT]).toEqual([true, 730])
    form.USAGE_CYCLE = '60'
    typePeriod()
    expect([await isComplete(), lists.costList[0]!.COST_AMOUNT]).toEqual([true, ''])
    form.USAGE_CYCLE = '73'
    typePeriod()
    expect([await isComplete(), lists.costList[0]!.COST_AMOUNT]).toEqual([true, 730])
  })
})

describe('another choice', () => {
  const product = (code: string, BANK_CODE: string, MIN_PERIOD: number, USE_PERIOD: number) => ({
    FINANCE_GOODS_CODE: code,
    BANK_CODE,
    MIN_PERIOD,
    USE_PERIOD,
  })
  // The first two products share a bank, and the third has another. Each receipt brings papers of
  // types 10 and 20 whose path is its own code, so a test can see where a paper came from.
  const answers = {
    ...usual,
    'goods.select': () => ({
      page: { result: [product('CP1', 'B1', 30, 180), product('CP2', 'B1', 7, 90), product('CP3', 'B2', 100, 120)] },
    }),
    'stock.goods': ({ ASSET_CODE }: Row) => ({
      data: {
        stockOrder: { CODE: ASSET_CODE },
        certificateList: [10, 20].map(type => ({ ASSET_CODE, CERTIFICATE_TYPE: type, FILE_PATH: ASSET_CODE })),
      },
    }),
  }

  test('of a receipt empties the papers that were uploaded for the former one, also by way of another product', async () => {
    const { lists, loadProducts, takeProduct, takeReceipt, emptiesPapers } = draftOf({}, answers)
    await loadProducts()
    // Prints each type with its file, such as `10:A`, or the bare type where there is none.
    const papers = () => lists.certificateList.map(row => row.CERTIFICATE_TYPE + (row.FILE_PATH && ':' + row.FILE_PATH)).join(' ')
    takeProduct('CP1')
    lists.certificateList[0]!.FILE_PATH = '我的'
    // Row 5 is the inspection, which follows the five required papers.
    lists.certificateList[5]!.FILE_PATH = '我的'

    // Nothing is lost with the first receipt, as the uploads belonged to no other.
    expect(emptiesPapers('A')).toBe(false)
    await takeReceipt('A')
    // The uploaded inspection stays beside the receipt's own; only one without a file would have
    // been replaced.
    expect(papers()).toBe('3:我的 4 5 15 20 10:我的 10:A 20:A')
    takeProduct('CP2')
    // The draft still knows receipt A after the change of product, so only B would empty the
    // papers.
    expect([emptiesPapers('A'), emptiesPapers('B')]).toEqual([false, true])
    await takeReceipt('A')
    // Taking the same receipt again must not double its papers.
    await takeReceipt('A')
    expect(papers()).toBe('3:我的 4 5 15 20 10:我的 10:A 20:A')
    takeProduct('CP1')
    await takeReceipt('B')
    // The uploads are emptied and A's papers are gone. The inspection line, now blank, gives way
    // to B's.
    expect(papers()).toBe('3 4 5 15 20 10:B 20:B')
    // B's papers came with the receipt and were not uploaded, so leaving B loses nothing.
    expect(emptiesPapers('A')).toBe(false)
  })

  // Paper 20 belongs to receipt A and leaves with it, and type 5 was never stored. Both return as
  // blank lines at the end, while the optional inspection does not. The receipt lookup brings no
  // papers here.
  test('of a receipt brings back the lines for papers that a stored application lacks', async () => {
    const paper = (CERTIFICATE_TYPE: number, ASSET_CODE?: string) => ({ CERTIFICATE_TYPE, FILE_PATH: 'a.pdf', ASSET_CODE })
    const stored = { data: { MID: 1, STOCK_RECEIPT_CODE: 'A' }, certificateList: [paper(3), paper(4), paper(15), paper(20, 'A')] }
    const { record, lists, takeReceipt } = draftOf(
      { MID: 1 },
      { ...answers, 'stockPledge.detail': () => stored, 'stock.goods': () => ({}) },
    )
    await expect.poll(() => record.state, { timeout: 4000 }).toBe('there')
    await takeReceipt('B')
    expect(lists.certificateList.map(row => row.CERTIFICATE_TYPE + row.FILE_PATH)).toEqual(['3', '4', '15', '5', '20'])
  })

  // A period that nobody typed follows the product's longest: 180, then 90. The typed 60 suits CP1
  // and CP2, but CP3 starts at 100, so it becomes 120. That value wasn't typed either, so CP1 then
  // sets 180 although it would allow 120. The accounts go only when the bank changes.
  test('of a product keeps a typed period that it allows, and the accounts of its bank', async () => {
    const { form, loadProducts, takeProduct, typePeriod } = draftOf({}, answers)
    await loadProducts()
    const now = () => [form.USAGE_CYCLE, form.LOAN_ACCOUNT, form.REPAY_OPEN_BANK]
    takeProduct('CP1')
    Object.assign(form, { LOAN_ACCOUNT: '62', REPAY_OPEN_BANK: '支行', REPAY_ACCOUNT: '63' })
    takeProduct('CP2')
    expect(now()).toEqual([90, '62', '支行'])
    form.USAGE_CYCLE = '60'
    typePeriod()
    takeProduct('CP1')
    expect(now()).toEqual(['60', '62', '支行'])
    takeProduct('CP3')
    expect(now()).toEqual([120, '', ''])
    takeProduct('CP1')
    expect(now()).toEqual([180, '', ''])
  })
})

test('all receipts are offered, in pages of whatever size the server makes them', async () => {
  const asked: Row[] = []
  vi.stubGlobal('fetch', async (_: string, { body }: { body: string }) => {
    const params = JSON.parse(new URLSearchParams(body).get('params')!)
    asked.push(params)
    const { pageNumber } = params
    const result = [{ CODE: 2 * pageNumber }, { CODE: 2 * pageNumber + 1 }]
    return Response.json({ code: 0, data: { page: { result, pageNumber, totalPage: 2 } } })
  })
  // Not awaited, because no one answers this sheet. Its rules are taken off the stack and given to
  // a real list instead.
  chooseReceipt()
  const list = createApp({}).runWithContext(() => useList(sheets.pop()!.props.from as ListRules))
  await expect.poll(() => list.rows.length, { timeout: 4000 }).toBe(2)
  expect(list.ended).toBe(false)
  await list.loadNext()
  expect([list.rows.length, list.ended]).toEqual([4, true])
  // `totalPage` is 1 at first and then the 2 that the server reported. No page size is sent.
  expect(asked).toEqual([1, 2].map(pageNumber => ({ keyword: '', pageNumber, totalPage: pageNumber })))
})

// An empty choice clears the account only if the list had offered it.
test.each<[string, offered: string[], ticked: string[], account: string]>([
  ['confirmed as it was', ['62', '63'], ['62'], '62'],
  ['unticked', ['62', '63'], [], ''],
  ['replaced', ['62', '63'], ['63'], '63'],
  ['confirmed before the list has come', [], [], '62'],
  ['confirmed where the list lacks it', ['63'], [], '62'],
])('an account that is %s', async (_, offered, ticked, account) => {
  const form: Row = { LOAN_ACCOUNT: '62', LOAN_OPEN_BANK: '开发区支行' }
  const rowOf = (ACCOUNT_CODE: string) => ({ ACCOUNT_CODE, BANK_ACCOUNT_NAME: '港区支行' })
  const chosen = chooseAccount(form, 'LOAN')
  // The sheet is open as soon as `chooseAccount` has been called, so there is nothing to wait for.
  const { props, close } = sheets.at(-1)!
  // Stands in for the list asking about each row. These calls also let `chooseAccount` note that
  // it has seen the present account, so they must come before `close`.
  expect(offered.filter(code => (props.already as (row: Row) => boolean)(rowOf(code)))).toEqual(offered.filter(code => code === '62'))
  close(ticked.map(rowOf))
  await chosen
  // The row offered for 62 names another branch, so the kept name shows that an unchanged account
  // is not written again.
  expect(form).toMatchObject({ LOAN_ACCOUNT: account, LOAN_OPEN_BANK: { 62: '开发区支行', 63: '港区支行' }[account] ?? '' })
  expect(toast.value?.text).toBe(account ? undefined : '已清除放款账号')
})
