/** A company's interest in financing, without an application: the staff will call it. */
import { is } from '@/checks'
import { blanks } from '@/format'
import { fieldCheck, fitting, type Check, type Row } from '@/ui'

/**
 * HAS_BANK starts at 1, so a bank must be chosen unless the form sets another value.
 */
export const BLANK_INTENTION = {
  ...blanks('COMPANY_NAME NAME COMPANY_TANU CONTACT_INFO BANK_CODE BANK_NAME FUND_REMARK EXPECTED_AMOUNT REMARK'),
  HAS_BANK: 1,
}

/**
 * Without anchors this asks for one character that isn't a digit: "1号公司" fits, "123" doesn't.
 */
const NOT_DIGITS_ALONE = /\D/
/**
 * A landline needs its area code and a hyphen, as in 0351-1234567; a space in its place fails.
 */
const TELEPHONE = /^(0\d{2,3}-\d{7,8}|1[34578]\d{9})$/
const DECIMAL = /^[+-]?\d+(\.\d+)?$/

export const hasBank = (row: Row) => is(row.HAS_BANK, 1)

/**
 * Besides reporting the fault, this empties the amount in the caller's own row, so the rejected
 * text is lost.
 */
function amountFault(row: Row) {
  if (DECIMAL.test(row.EXPECTED_AMOUNT)) return
  row.EXPECTED_AMOUNT = ''
  return { message: '请输入正确格式的期望额度！', row, key: 'EXPECTED_AMOUNT' }
}

export const intentionChecks: Check[] = [
  ['COMPANY_NAME', '请输入企业名称！'],
  fitting('COMPANY_NAME', NOT_DIGITS_ALONE, '请输入正确格式的企业名称！'),
  ['NAME', '请输入姓名！'],
  fitting('NAME', NOT_DIGITS_ALONE, '请输入正确格式的姓名！'),
  ['COMPANY_TANU', '请输入统一社会信用代码！'],
  ['CONTACT_INFO', '请输入联系方式！'],
  fitting('CONTACT_INFO', TELEPHONE, '请输入正确格式的联系方式！'),
  fieldCheck('BANK_NAME', (bank, row) => hasBank(row) && !bank, '请选择银行！'),
  ['FUND_REMARK', '请选择资金用途！'],
  ['EXPECTED_AMOUNT', '请输入期望额度！'],
  amountFault,
]
