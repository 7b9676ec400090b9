/** The rules for what is typed into a new receipt, whether it is applied for, bought or split off. */
import { isNull, isNum } from '@/checks'
import { choicesFrom, dates, fieldCheck, radio, text, type Check, type Field } from '@/ui'
import { isInsured } from './lines'

/**
 * The null test comes first, because String(null) would give the text "null". A text of spaces
 * trims to '' and is blank too.
 */
export const isBlank = (value: unknown) => isNull(value) || !String(value).trim()

/** "两位小数" */
export const decimalsInWords = (places: number) => `${'一两三四五六'[places - 1] ?? places}位小数`

/**
 * Copied over a row that isn't insured, so a detail added to the insurance fields belongs here as
 * well, or its old value would stay in the row.
 */
export const NO_INSURANCE = {
  INSURANCE_CODE: '',
  INSURANCE_USER_NAME: '',
  INSURANCE_AMOUNT: '',
  INSURANCE_DATE_START: '',
  INSURANCE_DATE_END: '',
}

const NO_OR_YES = choicesFrom({ 否: '0', 是: '1' })
const needed = { must: true, when: isInsured }
/**
 * Answering no hides the other fields and also empties them, so that details typed earlier don't
 * linger unseen in the row.
 */
export const insuranceFields: Field[] = [
  radio('是否办理保险', ['', 'INSURANCE_FLAG'], NO_OR_YES, { must: true, then: row => isInsured(row) || Object.assign(row, NO_INSURANCE) }),
  text('保险单号', 'INSURANCE_CODE', needed),
  text('保险人姓名', 'INSURANCE_USER_NAME', needed),
  text('保险金额', 'INSURANCE_AMOUNT', { ...needed, keys: 'decimal', unit: '元' }),
  dates('保险有效期', ['INSURANCE_DATE_START', 'INSURANCE_DATE_END'], needed),
]

/**
 * Makes a check pass for an uninsured row before its own condition is tried.
 */
const ifInsured: typeof fieldCheck = (key, fails, message) => fieldCheck(key, (value, row) => isInsured(row) && fails(value, row), message)
/**
 * Blank comes before format, so an empty amount is asked for rather than called malformed. The
 * dates are compared as they are, which for texts needs the year-first form: '2026-01-02' is after
 * '2026-01-01'.
 */
export const insuranceChecks: Check[] = [
  ifInsured('INSURANCE_CODE', isBlank, '请输入保险单号'),
  ifInsured('INSURANCE_USER_NAME', isBlank, '请输入保险人姓名'),
  ifInsured('INSURANCE_AMOUNT', isBlank, '请输入保险金额'),
  ifInsured('INSURANCE_AMOUNT', amount => !isNum(amount), '保险金额格式错误,请输入数字,保留两位小数'),
  ifInsured('INSURANCE_DATE_START', isNull, '请选择保险有效期开始时间'),
  ifInsured('INSURANCE_DATE_END', isNull, '请选择保险有效期结束时间'),
  ifInsured('INSURANCE_DATE_END', (end, row) => end <= row.INSURANCE_DATE_START, '保险有效期结束时间必须大于开始时间'),
]
