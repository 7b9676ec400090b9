/*
 * Runs tables of inputs against the funder's grant, the intention form's checks, a project's stage
 * and problems, and the text of count and weight. A row ends with the expected message or text,
 * and undefined there means that no fault is reported.
 */
import { expect, test } from 'vitest'
import { problem, type Row } from '@/ui'
import { faultOfGrant } from './audits/funderDecision'
import { BLANK_INTENTION, intentionChecks } from './home/intention'
import { countAndWeight } from './lines'
import { abnormality, stageOf } from './projects/standing'

// The first row leaves both fields blank and expects the amount's message alone, since the amount
// is tested before the period.
test.each<(string | undefined)[]>([
  ['', '', '请输入实际融资金额'],
  ...['0.5', '05', '12.', '12.345', '1,000', '-1'].map(amount => [amount, '30', '实际融资金额格式错误，请输入数字，保留两位小数']),
  ['1', '', '请输入用款周期'],
  ...['0', '030', '3.5'].map(days => ['1', days, '用款周期格式错误，请输入整数']),
  ['9999.99', '30', undefined],
])('a funder grants "%s" for "%s" days: %s', (PROJECT_FINANCE_AMOUNT, USAGE_CYCLE, message) => {
  expect(faultOfGrant({ PROJECT_FINANCE_AMOUNT, USAGE_CYCLE })?.message).toBe(message)
})

test.each<[Row, string | undefined]>([
  [{}, undefined],
  [{ COMPANY_NAME: '123' }, '请输入正确格式的企业名称！'],
  [{ CONTACT_INFO: '0351-1234567' }, undefined],
  [{ CONTACT_INFO: '0351 1234567' }, '请输入正确格式的联系方式！'],
  [{ HAS_BANK: 1 }, '请选择银行！'],
  [{ EXPECTED_AMOUNT: '1,000' }, '请输入正确格式的期望额度！'],
])('an intention with %o: %s', (changed, message) => {
  // A valid intention, which a case then spoils in one field. "1号公司" passes because one character
  // that isn't a digit is enough.
  const typed = {
    COMPANY_NAME: '1号公司',
    NAME: '何',
    COMPANY_TANU: '9',
    CONTACT_INFO: '13800000001',
    FUND_REMARK: '采购',
    EXPECTED_AMOUNT: '0.5',
  }
  // The blank form starts with HAS_BANK 1, which would demand a bank, so 0 is set before the
  // case's own change.
  expect(problem({ ...BLANK_INTENTION, ...typed, HAS_BANK: 0, ...changed }, intentionChecks)?.message).toBe(message)
})

test('how a project stands', () => {
  // The third project reaches stage 4 through its repayment, although its loaned amount is 0.
  const stages = [{ LOANED_AMOUNT: '0.00' }, { LOANED_AMOUNT: '1' }, { LOANED_AMOUNT: 0, REPAID_AMOUNT: 500 }].map(stageOf)
  expect(stages).toEqual([2, 3, 4])
  const flags = { OVERDUE_FLAG: '1', PRICE_CHANGE_FLAG: 2 }
  const rows = [
    { STATUS: '10', ...flags },
    { STATUS: 10, ...flags, OVERDUE_FLAG: 0 },
    { STATUS: 20, ...flags },
  ]
  expect(rows.map(abnormality)).toEqual(['逾期并价格下跌', '价格下跌', ''])
})

// Leaving out a weight of 0 still keeps its unit, hence "5件吨".
test.each([
  [5, 1234.5, false, '5件/1,234.500吨'],
  ['0', 12.5, false, '12.500吨'],
  [5, 0, false, '5件吨'],
  [undefined, 0, true, '0.000吨'],
])('count %s and weight %s, in the stock: %s', (GOODS_COUNT, GOODS_WEIGHT, inStock, text) => {
  const row = { GOODS_COUNT, GOODS_WEIGHT, PARTSNAME_NUMUNIT: '件', PARTSNAME_WEIGHTUNIT: '吨' }
  expect(countAndWeight(row, 'GOODS_COUNT', 'GOODS_WEIGHT', inStock)).toBe(text)
})
