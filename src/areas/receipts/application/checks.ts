/** An application's checks, in the order that errors are reported. The owner's and the keeper's rules differ in wording and decimals. */
import { is, isNull, isNum, isPhoneNumber } from '@/checks'
import { exact, listOf } from '@/format'
import { fieldCheck, problem, type Check, type Row } from '@/ui'
import { decimalsInWords, insuranceChecks, isBlank } from '../rules'

/** A whole number without a leading zero, or empty. */
export const isInt = (value: unknown) => /^(0|[1-9]\d*)?$/.test(String(value))

/**
 * Only attributes that meet both conditions go through `numberProblem`, and quality.ts gives only
 * them the decimal keyboard. With DROP_RULE 2 and DATA_TYPE 2, for example, the value is checked
 * for presence at most.
 */
export const isNumeric = (attribute: Row) => is(attribute.DROP_RULE, 2) && is(attribute.DATA_TYPE, 1)

/**
 * Holds rules as well as wording. `weightDecimals` has to agree with the number spelled out in
 * `badWeight`: 6 here, 2 for the keeper.
 */
const owner = {
  noReport: '请上传货物质检证明',
  noValue: (name: string) => `请输入【${name}】值`,
  weightDecimals: 6,
  isCount: isInt,
  ofLine(n: number) {
    const line = `[物资信息]第[${n}]行物资`
    return {
      noWeight: `${line}[重量]必须填写`,
      badWeight: `${line}[重量]格式错误，请填写数字，保留六位小数`,
      tooHeavy: `${line}[重量]不能大于可供重量`,
      badCount: `${line}[数量]格式错误，请输入整数`,
      tooMany: `${line}[数量]不能大于可供数量`,
      noPrice: `${line}[单价]必须填写`,
      badPrice: `${line}[单价]格式错误，请输入数字，保留两位小数`,
    }
  },
}
/**
 * Derived from the owner's set, so a message added there without a counterpart for the keeper is a
 * type error.
 */
type Wording = typeof owner

const keeper: Wording = {
  noReport: '请上传质检报告',
  noValue: name => `请输入【${name}】的值`,
  weightDecimals: 2,
  // Looser than the owner's rule: 2.5 fails `isInt` but lies within the 4 decimals allowed here.
  isCount: count => isNum(count, 4),
  ofLine: () => ({
    noWeight: '请输入重量',
    badWeight: '重量格式错误，请填写数字，保留两位小数',
    tooHeavy: '重量不能大于可供重量',
    badCount: '数量格式错误，请填写数字',
    tooMany: '数量不能大于可供数量',
    noPrice: '请填写物资单价',
    badPrice: '物资单价格式错误,请填写数字,保留两位小数',
  }),
}

/**
 * The three checks of LOSS_STANDARD build on each other: present, then a number, then below 100,
 * so 100 itself is refused. The contact is optional, hence its blank test.
 */
const formChecks = ({ noReport }: Wording): Check[] => [
  fieldCheck('NAME', isNull, '请输入仓单名称'),
  fieldCheck('WAREHOUSE_NAME', isNull, '请选择仓库'),
  fieldCheck('DATE_START', isNull, '请选择仓单有效期开始时间'),
  fieldCheck('STOCK_HANDLER_CONTACT', contact => !isBlank(contact) && !isPhoneNumber(contact), '经办人联系方式格式错误'),
  fieldCheck('LOSS_STANDARD', isBlank, '请输入损耗标准'),
  fieldCheck('LOSS_STANDARD', loss => !isNum(loss), '损耗标准格式错误,请输入数字,保留两位小数'),
  fieldCheck('LOSS_STANDARD', loss => Number(loss) >= 100, '损耗标准必须小于100'),
  fieldCheck('STOCK_APPLY_USER', isBlank, '请输入存货申请人'),
  fieldCheck('STOCK_IN_FILE_PATH', isBlank, '请上传入库凭证'),
  fieldCheck('QUALITY_FILE_PATH', isBlank, noReport),
  ...insuranceChecks,
]

/**
 * Weight and price are required, the count is not, so both count checks let a blank pass. The
 * format checks stand before the comparisons with the available quantity. `gt` is strict: taking
 * 12.5 of 12.5 is allowed.
 */
function lineChecks({ weightDecimals, isCount, ofLine }: Wording, n: number): Check[] {
  const words = ofLine(n)
  return [
    fieldCheck('GOODS_WEIGHT', isBlank, words.noWeight),
    fieldCheck('GOODS_WEIGHT', weight => !isNum(weight, weightDecimals), words.badWeight),
    fieldCheck('GOODS_WEIGHT', (weight, line) => exact(weight).gt(exact(line.AVAILABLE_WEIGHT)), words.tooHeavy),
    fieldCheck('GOODS_COUNT', count => !isBlank(count) && !isCount(count), words.badCount),
    fieldCheck('GOODS_COUNT', (count, line) => !isBlank(count) && exact(count).gt(exact(line.AVAILABLE_COUNT)), words.tooMany),
    fieldCheck('GOODS_PRICE', isBlank, words.noPrice),
    fieldCheck('GOODS_PRICE', price => !isNum(price), words.badPrice),
  ]
}

/**
 * Expects a VALUE that isn't blank, and returns the first message or undefined. With NUM_ROUND 2,
 * "12.34" passes, while "12.345" and "-1" fail the pattern.
 */
function numberProblem({ ATTR_NAME, VALUE, NUM_ROUND, MIN_VALUE, MAX_VALUE }: Row) {
  const name = `【${ATTR_NAME}】`
  const places = Number(NUM_ROUND)
  if (is(NUM_ROUND, 0) && !/^\d+$/.test(VALUE)) return `${name}格式错误，请输入整数`
  // A trailing decimal point ("12.") is accepted here.
  if (places > 0 && !new RegExp(`^\\d+(\\.\\d{0,${places}})?$`).test(VALUE))
    return `${name}格式错误，请输入数字，保留${decimalsInWords(places)}`
  // Both bounds are inclusive, and a blank one sets no limit. Without the blank test, Number('')
  // would turn it into a limit of 0.
  if (!isBlank(MIN_VALUE) && Number(VALUE) < Number(MIN_VALUE)) return `${name}不能小于最小值${MIN_VALUE}`
  if (!isBlank(MAX_VALUE) && Number(VALUE) > Number(MAX_VALUE)) return `${name}不能大于最大值${MAX_VALUE}`
}

const checkSet = (wording: Wording) => ({
  formValidate: (form: Row) => problem(form, formChecks(wording)),
  goodsValidate({ damGoodsList }: Row) {
    const lines = listOf(damGoodsList)
    if (!lines.length) return { message: '请选择物资' }
    // Lines are numbered from 1 for the messages, and the first line with a problem is the one
    // reported.
    return lines.map((line, at) => problem(line, lineChecks(wording, at + 1))).find(Boolean)
  },
  qualityItemValidate(attribute: Row) {
    // Settles blank values before `numberProblem`, whose patterns need at least one digit, so an
    // optional attribute may stay empty. The result is a bare message; `firstProblem` in
    // quality.ts adds the field's key.
    if (isBlank(attribute.VALUE)) return is(attribute.IS_NEED, 1) ? wording.noValue(attribute.ATTR_NAME) : undefined
    return isNumeric(attribute) ? numberProblem(attribute) : undefined
  },
})

export const receiptFormCheck = checkSet(owner)
/** No screen lets the keeper fill a receipt yet. */
export const keeperReceiptCheck = checkSet(keeper)
