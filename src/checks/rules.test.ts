/*
 * Checks the messages of the form validators, where undefined means valid.
 */
import { expect, test } from 'vitest'
import { formIsVerif, validatorPositiveInteger, validatorPositiveIntegers } from './rules'

const name = (value: unknown) => formIsVerif({ required: true, validatorName: '名称', length: 3 }, value)

// 0 counts as filled in, an empty list does not. "007" separates the two integer rules: only the
// second refuses leading zeros.
test.each([
  [name, [], '名称不能为空'],
  [name, 0, undefined],
  [name, '一二三四', '名称总长度应为大于3'],
  [validatorPositiveInteger, '007', undefined],
  [validatorPositiveInteger, '1.5', '请输入正整数'],
  [validatorPositiveIntegers, '007', '请输入正整数'],
])('form rule, case %#', (rule, value, message) => expect(rule(value)).toBe(message))
