/** What an application must have before it is saved or signed. */
import { is, isInteger, isNull, isPhoneNumber } from '@/checks'
import { cents } from '@/format'
import { fieldCheck, type Check, type Row } from '@/ui'

export const REQUIRED_CERTIFICATES: [type: number, name: string][] = [
  [3, '合同'],
  [4, '发票'],
  [5, '物流凭证'],
  [15, '货权证明'],
  [20, '在库证明'],
]

const filled = (key: string, message: string) => fieldCheck(key, isNull, message)

// An undefined limit or quota becomes NaN, so its check passes; null or '' counts as 0.
export const isOutOfPeriod = (days: unknown, { FINANCE_GOODS_MIN_PERIOD: shortest, FINANCE_GOODS_USE_PERIOD: longest }: Row) =>
  Number(days) < Number(shortest) || Number(days) > Number(longest)
/** Both are compared as they are shown: what is lent isn't rounded. */
const exceedsQuota = ({ FINANCE_AMOUNT, USABLE_QUOTA_MONEY }: Row) =>
  !Number.isNaN(Number(USABLE_QUOTA_MONEY)) && cents(FINANCE_AMOUNT).gt(cents(USABLE_QUOTA_MONEY))

/** A type may have several rows, such as one of the form and one that came with the receipt. One file is enough. */
function missingCertificates(certificates: Row[]) {
  const ofType = (type: number) => certificates.filter(row => is(row.CERTIFICATE_TYPE, type))
  const missing = REQUIRED_CERTIFICATES.filter(([type]) => !ofType(type).some(row => row.FILE_PATH))
  if (!missing.length) return
  const names = missing.map(([, name]) => name).join('、')
  return { message: `请上传【${names}】仓单凭证`, row: ofType(missing[0]![0])[0], key: 'FILE_PATH' }
}

export const applicationChecks = (certificates: () => Row[]): Check[] => [
  filled('PROJECT_NAME', '请输入项目名称'),
  filled('FINANCE_GOODS_NAME', '请选择金融产品'),
  filled('FUNDER_COMPANY_NAME', '请选择资金机构'),
  filled('STOCK_RECEIPT_CODE', '请选择仓单'),
  filled('USAGE_CYCLE', '请输入用款周期'),
  fieldCheck('USAGE_CYCLE', days => !isInteger(days), '用款周期填写错误，请填写整数'),
  fieldCheck('USAGE_CYCLE', isOutOfPeriod, '用款周期不在金融产品的使用期限内，请修改'),
  filled('CONTACT_NAME', '请输入联系人'),
  filled('CONTACT_TEL', '请输入联系方式'),
  fieldCheck('CONTACT_TEL', phone => !isPhoneNumber(phone), '联系方式填写错误'),
  filled('FUND_USE', '请选择资金用途'),
  () => missingCertificates(certificates()),
]
/** For when the server has been asked for the quota. */
export const quotaChecks: Check[] = [
  [({ USABLE_QUOTA_MONEY, FINANCE_AMOUNT }) => USABLE_QUOTA_MONEY === '' && cents(FINANCE_AMOUNT).gt(0), '没有取到授信额度，请稍后再试'],
  [exceedsQuota, '您发起的融资金额已超过剩余可用额度'],
]
