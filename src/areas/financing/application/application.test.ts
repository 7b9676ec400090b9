/*
 * Tests the arithmetic and the validation of an application as plain functions, without a page or
 * a server. Goods go through `amountsOf` and `basisOf`, and fee rules through `estimateOf`. The
 * check lists are run by `problem`, whose message for a form with two blanks is that of the
 * earlier check. Each validation case overrides a few fields of one complete form, so a message
 * can only come from what was changed.
 */
import { describe, expect, test } from 'vitest'
import type { Row } from '@/format'
import { problem } from '@/ui/form/fields'
import { amountsOf, basisOf, estimateOf } from './amounts'
import { applicationChecks, quotaChecks } from './checks'

const line = (GOODS_WEIGHT: unknown, GOODS_PRICE: unknown) => ({ GOODS_WEIGHT, GOODS_PRICE })

// 10.5 × 200.123 = 2101.2915 becomes 2101.29, and 3 × 0.333 = 0.999 becomes 1.00, together
// 2102.29. Of that, 70% is 1471.603, which keeps its third decimal.
test('the value of the goods is rounded line by line, and what is lent on it not at all', () => {
  const goods = [line(10.5, 200.123), line('3', '0.333')]
  expect(amountsOf(goods, 70)).toEqual({ GOODS_AMOUNT: 2102.29, FINANCE_AMOUNT: 1471.603 })
  expect(amountsOf(goods, undefined).FINANCE_AMOUNT).toBe(0)
})

describe('the estimate', () => {
  test('counts weights of six decimals, and no line without a plain weight and price', () => {
    // Only the first line counts. The others have a price of five decimals, a blank weight, a
    // negative weight and no price. Half of 1.000001 × 1000 is 500.0005.
    const goods = [line(1.000001, 1000), line(5, 1.00001), line('', 10), line(-1, 10), line(2, undefined)]
    expect(basisOf(goods, { FINANCE_RATIO: 50, USAGE_CYCLE: '30' })).toEqual({ amount: 500.0005, weight: 1.000001, days: '30' })
  })

  const band = (minDay: number, maxDay: number, cost: number) => ({ minDay, maxDay, cost })
  // Uses under 30 days are charged as 30. The second band has a rate of 0, which sends its days to
  // the last band's 8.
  const bands = { lessDay: 30, minDay: 30, detail: [band(1, 30, 6), band(31, 60, 0), band(61, 90, 7), band(91, 120, 8)] }
  // With 100,000 lent, 20 days are charged as 30 at 6%: 100,000 × 30 × 6 / 36,500 = 493.15. For 40
  // days the rate is 8, giving 876.71. By weight, 250 × 150 / 100 = 375.
  test.each<[string, unknown, unknown, unknown, number | '']>([
    ['a share of the amount', '20', { cost: 1 }, 20, 1000],
    ['by the hundred tons', 30, { cost: '150' }, 20, 375],
    ['a fixed fee', 40, { cost: 500 }, 20, 500],
    ['a short use, charged as the shortest', 10, bands, '20', 493.15],
    ['the last day of a band', 10, bands, 90, 1726.03],
    ['a band without a rate, at the last rate', 10, bands, 40, 876.71],
    ['beyond all bands, at the last rate', 10, bands, 365, 8000],
    ['no period', 10, bands, '', ''],
    ['a period that is no number', 10, bands, '三十', ''],
    ['no bands', 10, { lessDay: 30 }, 30, ''],
    ['an unknown way', 50, { cost: 1 }, 30, ''],
    ['no rule', 20, undefined, 30, ''],
  ])('%s', (_, COST_WAY, rule, days, expected) => {
    // An undefined rule stays undefined here, and parsing that throws, so this also covers text
    // that isn't JSON.
    const found = estimateOf({ COST_WAY, COST_JSON: JSON.stringify(rule) }, { amount: 100_000, weight: 250, days })
    // '' must pass through as it is: `Number('')` is 0, and a missing estimate would look like a
    // fee of nothing.
    expect(found && Number(Number(found).toFixed(2))).toBe(expected)
  })
})

describe('the checks', () => {
  // Sits on the limits on purpose: a name of one space and a use of 0 count as filled, 90 days is
  // the longest period allowed, and 900 equals the quota.
  const complete = {
    ...{ PROJECT_NAME: ' ', FINANCE_GOODS_NAME: '质押贷', FUNDER_COMPANY_NAME: '银行', STOCK_RECEIPT_CODE: 'CD1', FUND_USE: 0 },
    ...{ USAGE_CYCLE: '90', FINANCE_GOODS_MIN_PERIOD: '30', FINANCE_GOODS_USE_PERIOD: 90, CONTACT_NAME: '何', CONTACT_TEL: '400-8123456' },
    ...{ FINANCE_AMOUNT: 900, USABLE_QUOTA_MONEY: '900.00' },
  }
  const paper = (CERTIFICATE_TYPE: unknown, FILE_PATH = 'a.pdf') => ({ CERTIFICATE_TYPE, FILE_PATH })
  // One type is text, since the server's codes may be either.
  const papers = [3, '4', 5, 15, 20].map(type => paper(type))
  const said = (changed: Row, certificates: Row[] = papers) =>
    problem({ ...complete, ...changed }, [...applicationChecks(() => certificates), ...quotaChecks])?.message

  // Numbers in text must be compared as numbers: as text, '1000' would come before '900.00'.
  // 1471.605 rounds to 1471.61 and so exceeds 1471.60, while 1471.603 doesn't. An empty quota has
  // its own message, but only if something is lent.
  test.each<[Row, string | undefined]>([
    [{}, undefined],
    [{ PROJECT_NAME: '', FINANCE_GOODS_NAME: '' }, '请输入项目名称'],
    [{ USAGE_CYCLE: 30 }, undefined],
    [{ USAGE_CYCLE: '30.5' }, '用款周期填写错误，请填写整数'],
    [{ USAGE_CYCLE: '100' }, '用款周期不在金融产品的使用期限内，请修改'],
    [{ USAGE_CYCLE: '4' }, '用款周期不在金融产品的使用期限内，请修改'],
    [{ USAGE_CYCLE: '100', FINANCE_GOODS_USE_PERIOD: undefined }, undefined],
    [{ CONTACT_TEL: '12800000000' }, '联系方式填写错误'],
    [{ FINANCE_AMOUNT: '1000' }, '您发起的融资金额已超过剩余可用额度'],
    // Compared as shown: 1,471.60元 of 1,471.60元.
    [{ FINANCE_AMOUNT: 1471.603, USABLE_QUOTA_MONEY: 1471.6 }, undefined],
    [{ FINANCE_AMOUNT: 1471.605, USABLE_QUOTA_MONEY: 1471.6 }, '您发起的融资金额已超过剩余可用额度'],
    [{ USABLE_QUOTA_MONEY: null }, '您发起的融资金额已超过剩余可用额度'],
    [{ USABLE_QUOTA_MONEY: '' }, '没有取到授信额度，请稍后再试'],
    [{ USABLE_QUOTA_MONEY: '', FINANCE_AMOUNT: 0 }, undefined],
    [{ USABLE_QUOTA_MONEY: undefined }, undefined],
  ])('%o: %s', (changed, message) => expect(said(changed)).toBe(message))

  // Rows without a file neither hide a later row that has one nor count as one. All the types that
  // lack a file are named in a single message.
  test('one file of a type is enough, in whichever row it stands', () => {
    expect(said({}, [paper(20, ''), paper(4, ''), ...papers])).toBe(undefined)
    expect(said({}, [paper(4, ''), paper(3), paper(5), paper(15), paper(20, '')])).toBe('请上传【发票、在库证明】仓单凭证')
  })
})
