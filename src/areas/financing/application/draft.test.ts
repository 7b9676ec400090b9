// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { createApp } from 'vue'
import type { Row } from '@/format'
import { PAGE } from '@/navigation'
import { problem } from '@/ui/form/fields'
import { applicationChecks } from './checks'
import { useDraft } from './draft'

const fee = (COST_WAY: number, COST_TYPE: number, rule: Row) => ({ COST_WAY, COST_TYPE, COST_JSON: JSON.stringify(rule) })
const bands = [
  { minDay: 1, maxDay: 60, cost: 2 },
  { minDay: 61, maxDay: 120, cost: 5 },
]

/** The server's `data` by the ending of the operation's id. Whatever else is asked is refused. */
const usual: Record<string, (asked: Row) => Row> = {
  'goods.select': () => ({ page: { result: [{ FINANCE_GOODS_CODE: 'CP1', FINANCE_RATIO: 50, USE_PERIOD: 73 }] } }),
  'stock.goods': () => ({ data: { stockOrder: { CODE: 'CD1' }, goodsList: [{ GOODS_WEIGHT: 250, GOODS_PRICE: 800 }] } }),
  getFinanceGoodsCost: () => ({
    data: { cost: [fee(10, 10, {}), fee(10, 40, { detail: bands }), fee(20, 20, { cost: 0.6 }), fee(30, 30, { cost: 150 })] },
  }),
  'interest.calc': ({ FINANCE_AMOUNT, USAGE_CYCLE }) => ({ data: { interestAmount: (FINANCE_AMOUNT * USAGE_CYCLE) / 10_000 } }),
}

function draftOf(query: Row, answers = usual) {
  vi.stubGlobal('fetch', async (_: string, { body }: { body: string }) => {
    const { compId, params } = Object.fromEntries(new URLSearchParams(body))
    const [, answer] = Object.entries(answers).find(([ending]) => compId!.endsWith(ending)) ?? []
    return Response.json(answer ? { code: 0, data: answer(JSON.parse(params!)) } : { code: 1 })
  })
  let draft!: ReturnType<typeof useDraft>
  const setup = () => {
    draft = useDraft()
    return () => null
  }
  createApp({ setup }).provide(PAGE, { query, route: {} }).mount(document.createElement('div'))
  return draft
}

test('every fee is estimated from what is lent on the goods, and again for another period', async () => {
  const { form, lists, estimate } = draftOf({ FINANCE_GOODS_CODE: 'CP1', STOCK_RECEIPT_CODE: 'CD1' })
  const fees = () => lists.costList.map(cost => cost.COST_AMOUNT)
  await expect.poll(fees, { timeout: 4000 }).toEqual([730, 1000, 600, 375])
  expect(form).toMatchObject({ GOODS_AMOUNT: 200_000, FINANCE_AMOUNT: 100_000 })

  form.USAGE_CYCLE = '146'
  estimate.renew()
  await estimate.settled()
  expect(fees()).toEqual([1460, 2000, 600, 375])
})

test.each<[Row, string | undefined]>([
  [{}, undefined],
  [{ FINANCE_GOODS_USE_PERIOD: null }, '用款周期不在金融产品的使用期限内，请修改'],
  [{ USABLE_QUOTA_MONEY: null }, '您发起的融资金额已超过剩余可用额度'],
])('a limit that was saved empty is 0, and only an absent one is not tested: %o', async (limits, message) => {
  const saved = {
    ...{ PROJECT_NAME: '冬储', FINANCE_GOODS_NAME: '质押贷', FUNDER_COMPANY_NAME: '银行', STOCK_RECEIPT_CODE: 'CD1', FUND_USE: 1 },
    ...{ USAGE_CYCLE: 90, CONTACT_NAME: '何', CONTACT_TEL: '13800000004', FINANCE_AMOUNT: 900, ...limits },
  }
  const certificateList = [3, 4, 5, 15, 20].map(CERTIFICATE_TYPE => ({ CERTIFICATE_TYPE, FILE_PATH: 'a.pdf' }))
  const { record, form, lists } = draftOf({ MID: 1 }, { ...usual, 'stockPledge.detail': () => ({ data: saved, certificateList }) })
  await expect.poll(() => record.state).toBe('there')
  const checks = applicationChecks(() => lists.certificateList)
  expect(problem(form, checks)?.message).toBe(message)
})
