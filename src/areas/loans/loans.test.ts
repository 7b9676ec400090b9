/*
 * Runs plain rows through the functions that fill, check and save the loan forms, with no page or
 * server involved. Most cases build a form the way a page would, by spreading one result over
 * another, and then compare the outcome with what a request would carry. The rest cover the
 * messages that a refused form gives, the progress step of each state and the exact sums of a
 * repurchase plan.
 */
import { expect, test } from 'vitest'
import { problem } from '@/ui'
import { loanOf } from './loan'
import { editForm, toSave as redemptionToSave } from './redemptions/redemption'
import { checksFor, filledFrom, progressOf } from './registrations/registration'
import { lineAmount, priceChecks, toSave as planToSave } from './repurchase/plan'

/**
 * A round trip through JSON drops keys that hold undefined but keeps null and '', so a cleared
 * field and an absent one can be told apart.
 */
const sent = (record: unknown) => JSON.parse(JSON.stringify(record))

// The second project has no account and no extInfo, yet `loanOf` must still return those keys as
// undefined. Only then does the spread overwrite '1' and '一号库' from the first.
test('a loan keeps nothing of the project that was chosen before', () => {
  const first = loanOf({ FINANCE_AMOUNT: 5, LOAN_ACCOUNT: '1', extInfo: { WAREHOUSE_NAME: '一号库', STOCK_RECEIPT_CODE: 'CD1' } })
  const loan = { ...first, ...loanOf({ FINANCE_AMOUNT: 7, FINANCE_COMPANY_CODE: 'B' }) }
  expect(sent(loan)).toEqual({ FINANCE_AMOUNT: 7, LOAN_AMOUNT: 7, FINANCE_COMPANY_CODE: 'B', PAYEE_MEMBER_CODE: 'B' })
})

const baseInfo = {
  ...{ MID: '7', TIMEMD5: 'v1', PROJECT_CODE: 'RZ1', PROJECT_TYPE_STR: '仓单质押', ASSET_CODE: 'CD1' },
  ...{ WAREHOUSE_CODE: 'W1', WAREHOUSE_NAME: '一号库', GOODS_COUNT: 3, GOODS_WEIGHT: 12.5, FINANCE_AMOUNT: 900 },
}
/**
 * The empty type name makes `editForm` fall back to PROJECT_TYPE_STR, which `toSave` sends under
 * that same key.
 */
const stored = { baseInfo: { ...baseInfo, PROJECT_TYPE_NAME: '' }, goodsList: [{ MID: 'stored' }] }

// Each case gives the server's answer, the fields that it changes and the goods line that wins.
// CD2 differs from the saved CD1, so name and warehouse become null before W2 is filled in. The
// total of 9 isn't taken over: the count stays 3.
test.each([
  ['no receipt', { data: [], goodsList: '' }, {}, 'stored'],
  ['its receipt', { data: [{ STOCK_RECEIPT_CODE: 'CD1', GOODS_COUNT_TOTAL: 9 }], goodsList: [{ MID: 'now' }] }, {}, 'now'],
  [
    'another receipt',
    { data: [{ STOCK_RECEIPT_CODE: 'CD2', WAREHOUSE_CODE: 'W2' }], goodsList: [{ MID: 'now' }] },
    { ASSET_CODE: 'CD2', STOCK_RECEIPT_NAME: null, WAREHOUSE_CODE: 'W2', WAREHOUSE_NAME: null },
    'now',
  ],
])('an edited application to repay keeps what still holds when the server tells of %s', (_, answer, changed, goods) => {
  expect(sent(redemptionToSave(editForm(stored, answer), 5, true))).toEqual({
    scfRedeem: { ...baseInfo, ...changed, REDEEM_AMOUNT: 900, STATUS: 5 },
    goodsList: [{ MID: goods }],
  })
})

/**
 * The bank number is a number here, not a string, and must pass the twelve-digit check all the
 * same.
 */
const registration = {
  ...{ REDEEM_CODE: 'HS1', FILE_PATH: 'a.png' },
  ...{ REPAY_ACCOUNT: '123456789', REPAY_ACCOUNT_NAME: '恒远', REPAY_OPEN_BANK: '港区支行', REPAY_OPEN_BANK_NO: 313161000026 },
}

// Lengths 18 and 8 or 19 mark the edges of the allowed 9 to 18 digits. Where both bank fields are
// wrong, the earlier check, on the name, gives the message.
test.each([
  [{}, false, undefined],
  [{ REPAY_ACCOUNT: '1'.repeat(18) }, false, undefined],
  [{ REPAY_ACCOUNT: '1'.repeat(8) }, false, '请输入9至18位数字开户账号！'],
  [{ REPAY_ACCOUNT: '1'.repeat(19) }, false, '请输入9至18位数字开户账号！'],
  [{ REPAY_ACCOUNT: '12345678O' }, false, '请输入9至18位数字开户账号！'],
  [{ REPAY_OPEN_BANK: '信用社', REPAY_OPEN_BANK_NO: '' }, false, '请输入正确的开户行名称！'],
  [{ REPAY_OPEN_BANK_NO: '1'.repeat(13) }, false, '请输入12位数字开户行行号！'],
  [{ FILE_PATH: '' }, false, '请上传附件！'],
  [{ FILE_PATH: '' }, true, undefined],
])('a registration with %o (edited: %s) is told %s', (changed, edits, message) => {
  expect(problem({ ...registration, ...changed }, checksFor(edits))?.message).toBe(message)
})

test("another application replaces the account, and leaves the payer's voucher and remark", () => {
  const answer = { project: { REPAY_ACCOUNT: '987654321', FILE_PATH: 'application.pdf', REMARK: '流动资金' }, redeem: { TOTAL_AMOUNT: 5 } }
  const form = { ...registration, REMARK: '首笔', ...filledFrom({ REDEEM_CODE: 'HS2' }, answer) }
  expect(sent(form)).toEqual({ REDEEM_CODE: 'HS2', FILE_PATH: 'a.png', REPAY_ACCOUNT: '987654321', TOTAL_AMOUNT: 5, REMARK: '首笔' })
})

// Where no step matches, the index itself is expected: without a guarantor there are five steps,
// so 100 gives 5, one past the end, and the unlisted 33 gives -1.
test.each([
  [45, '', '还款登记'],
  ['32', '', '监管方审核'],
  [50, 'G', '担保方审核'],
  [100, 'G', '完成'],
  [100, '', 5],
  [33, '', -1],
])('a registration in state %s with guarantor "%s" stands at %s', (AUDIT_STATUS, GUARANTOR_COMPANY_CODE, step) => {
  const { steps, at } = progressOf({ AUDIT_STATUS, GUARANTOR_COMPANY_CODE })
  expect(steps[at] ?? at).toBe(step)
})

// '10.' is a valid price, so 1.234 × 10 gives 12.34. The line without a weight adds 0, and the
// total is 12.34 + 0.007 = 12.347.
test('a repurchase plan saves the exact amounts that it shows', () => {
  const goods = [
    { GOODS_WEIGHT: 1.234, GOODS_COUNT: 2, REPURCHASE_GOODS_PRICE: '10.' },
    { GOODS_WEIGHT: 0.1, REPURCHASE_GOODS_PRICE: '0.07' },
    { GOODS_COUNT: 1, REPURCHASE_GOODS_PRICE: '5' },
  ]
  const { main, goodsList } = planToSave({}, goods)
  expect(goods.map(lineAmount)).toEqual([12.34, 0.007, 0])
  expect(goodsList.map(line => line.REPURCHASE_GOODS_AMOUNT)).toEqual([12.34, 0.007, 0])
  expect(main).toEqual({ GOODS_WEIGHT_TOTAL: 1.334, GOODS_COUNT_TOTAL: 3, REPURCHASE_AMOUNT: 12.347 })
})

// Each of these is non-empty, so the first price check passes and the message must come from the
// second, on the format.
test.each(['10.555', '.5', '-1', '1,000', ' 1'])('"%s" is no price and counts as nothing', REPURCHASE_GOODS_PRICE => {
  const line = { GOODS_WEIGHT: 2, REPURCHASE_GOODS_PRICE }
  expect(lineAmount(line)).toBe(0)
  expect(problem(line, priceChecks)?.message).toMatch('回购单价输入错误')
})
