/** Validators for form values. Each returns an error message, or undefined if the value is valid. */
import { isNull } from './empty'

export function formIsVerif(
  { required, validatorName, length }: { required?: boolean; validatorName: string; length?: number },
  value: unknown,
) {
  if (!required) return
  if (isNull(value) || (Array.isArray(value) && !value.length)) return validatorName + '不能为空'
  if (length !== undefined && String(value).length > length) return `${validatorName}总长度应为大于${length}`
}

const wholeNumber = (pattern: RegExp) => (value: unknown) => (pattern.test(String(value)) ? undefined : '请输入正整数')
export const validatorPositiveInteger = wholeNumber(/^\d+$/)
/** Without a leading zero. */
export const validatorPositiveIntegers = wholeNumber(/^[1-9]\d*$/)
