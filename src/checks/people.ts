/**
 * Telephone numbers, e-mail addresses and passwords.
 * Checks that take `complain` run on blur and return the field's new value: the text if it is valid, otherwise ''.
 */
type Complain = (message: string) => unknown

const CONTACT = /^(1(3\d|4[014-9]|5[0-35-9]|6[2567]|7[0-8]|8\d|9[0-35-9])\d{8}|(\d{3,4}-)?\d{6,8})$/
const MOBILE = /^1[3-9]\d{9}$/
/** The direct dial behind a switchboard's number: "0351-1234567-801", "021-61234567转801". */
const EXTENSION = /\s*(-|转|#|\*|,|分机|ext\.?)\s*\d{1,6}$/i
const SWITCHBOARD = /^(0\d{2,3}[- ]?[1-9]\d{6,7}|[48]00[- ]?[1-9]\d\d([- ]?\d{4}|\d[- ]\d{3}))$/

function kept(value: string, passes: boolean, message: string, complain: Complain) {
  if (!value || passes) return value
  complain(message)
  return ''
}

const WHOLE_LINE = /^(0[1-9]\d{1,2}|[48]00)-[1-9]\d{6,7}$/

/**
 * The plain form of a number as people write it: "+86 138 1234 5678" is 13812345678, and 03511234567, for which an iPhone's telephone
 * keypad has no hyphen, is 0351-1234567. A number that an iPhone copies stands between invisible marks.
 */
export function phoneNumber(text: unknown): string {
  const typed = String(text ?? '')
    .normalize('NFKC')
    .replace(/\p{Cf}/gu, '')
    .trim()
  // What follows a whole number is its extension, and no part of it.
  const [, line] = /^(.*\d)-\d{1,6}$/.exec(typed) ?? []
  if (line && WHOLE_LINE.test(phoneNumber(line))) return typed
  const figures = typed
    .replace(/[\s()-]/g, '')
    .replace(/^(\+|00)?86(?=1\d{10}$|0[1-9]\d{8,10}$)/, '')
    // Dialled from abroad, a fixed line loses the zero of its area code.
    .replace(/^(\+|00)86(?=[1-9]\d{8,10}$)(?![48]00\d{7}$)/, '0')
  if (MOBILE.test(figures)) return figures
  const [, service, rest] = /^(?:\+|00)86([48]00)(\d{7})$/.exec(figures) ?? []
  if (service) return `${service}-${rest}`
  const [, area, own] = /^(0(?:10|2\d|[3-9]\d\d))([1-9]\d{6,7})$/.exec(figures) ?? []
  return area ? `${area}-${own}` : typed
}

/** Without the hyphen, for a record that has room for eleven digits only. */
export const bareNumber = Object.assign((text: string) => phoneNumber(text).replace(/-/g, ''), {
  plain: (text: string) => text,
  fault: () => undefined,
})

/** A mobile number, or a fixed line with or without its area code. */
export const checkPhoneWithoutCallback = (value: unknown) => CONTACT.test(phoneNumber(value))

export const checkPhone = (value: string, complain: Complain) =>
  kept(phoneNumber(value), checkPhoneWithoutCallback(value), '请输入正确的联系方式', complain)

/** Any number at which somebody can be reached, also behind a switchboard. The server may hold a number in place of its text. */
export function phoneFault(text: unknown) {
  const isReachable = (number: unknown) => checkPhoneWithoutCallback(number) || SWITCHBOARD.test(phoneNumber(number))
  return isReachable(text) || isReachable(String(text).replace(EXTENSION, '')) ? undefined : '请输入正确的联系方式'
}

export const checkMobile = (value: unknown) => MOBILE.test(phoneNumber(value))

export const validateMobile = (value: string, complain: Complain) =>
  kept(phoneNumber(value), checkMobile(value), '请输入合法的手机号', complain)

export const validateMobileNum = (value: string, complain: Complain) => kept(value, /^\d+$/.test(value), '请输入6~20位数字', complain)

/** A mobile number, a fixed line with its area code, or a 400 or 800 number. */
export const isPhoneNumber = (value: unknown) => checkMobile(value) || SWITCHBOARD.test(phoneNumber(value))

export const maskPhoneNumber = (text: string) => text.replace(/(\d{3})\d{4}(\d{4})/, '$1****$2')

/** Addresses on a subdomain (a@mail.b.com) are rejected. */
export const checkEmail = (value: unknown) => /^[\w-]+@[\w-]+\.(com|cn)$/.test(String(value))

/** A password: 8 to 20 characters of at least three kinds. A blank counts as a special character. */
export function noSpaceValidator(value = '', complain: Complain) {
  const kinds = [/[A-Z]/, /[a-z]/, /\d/, /[^A-Za-z\d]/].filter(kind => kind.test(value)).length
  const passes = kinds >= 3 && value.length >= 8 && value.length <= 20
  return kept(value, passes, passwordFault(value), complain)
}

function passwordFault(value: string) {
  if (value.includes(' ')) return '输入内容不能包含空格'
  if (/\p{Script=Han}/u.test(value)) return '密码不能输入汉字'
  return '包含大小写字母、数字和特殊字符的三种、长度在8到20个字符'
}
