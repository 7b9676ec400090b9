import { expect, test } from 'vitest'
import {
  checkEmail,
  checkPhone,
  isEmpty,
  isNum,
  isPhoneNumber,
  maskPhoneNumber,
  noSpaceValidator,
  setNumberA,
  setPointNumber,
  setPointNumberSix,
  setPointNumberThree,
} from '.'

test.each([
  [setPointNumber, { '12.345': '12.34', '.5': '5', '1.2.3': '1.23', '-1,234.5元': '1234.5', '12.': '12.', '007': '007' }],
  [setPointNumberThree, { '007': '7', '0': '0', '12吨': '12', 吨12: '', '1.23456': '1.234', '1.2.3': '1.23', '': '' }],
  [setPointNumberSix, { '123456789012345.1234567': '1234567890123.123456', '1.2.3': '1.2', '12.': '12.', a: '' }],
  [setNumberA, { '91[14a0X': '91140X' }],
])('%o keeps', (clean, cases) => {
  for (const [typed, kept] of Object.entries(cases)) expect(clean(typed), typed).toBe(kept)
})

/** What stays in the field, and the message. */
function leave(check: typeof checkPhone, value: string) {
  const messages: string[] = []
  return [check(value, message => messages.push(message)), ...messages]
}

test.each(['13812345678', '19912345678', '0351-1234567', '1234567', ''])('telephone "%s" stays', value =>
  expect(leave(checkPhone, value)).toEqual([value]),
)
test.each(['15412345678', '1381234567', '138123456789', '0351 1234567'])('telephone "%s" goes', value =>
  expect(leave(checkPhone, value)).toEqual(['', '请输入正确的联系方式']),
)

const KINDS = '包含大小写字母、数字和特殊字符的三种、长度在8到20个字符'
test.each([
  ['Abcdefg1', undefined],
  ['Abcdef gh', undefined],
  ['', undefined],
  ['abcdefgh', KINDS],
  ['Abcdef1', KINDS],
  ['Abcdefghijklmnopqrst1', KINDS],
  ['abc defgh', '输入内容不能包含空格'],
  ['密码密码密码密码', '密码不能输入汉字'],
])('password "%s": %s', (value, message) => expect(leave(noSpaceValidator, value)).toEqual(message ? ['', message] : [value]))

test('numbers where people answer', () => {
  const answered = ['13812345678', '0351-1234567', '021 61234567', '400-1234567', '8001234567']
  expect(answered.filter(isPhoneNumber)).toEqual(answered)
  expect(['1234567', '0351-0234567', '500-1234567', '0351--1234567', ''].filter(isPhoneNumber)).toEqual([])
  expect(maskPhoneNumber('管理员13812345678')).toBe('管理员138****5678')
})

test('e-mail addresses', () => {
  expect(['li_wei@mine-1.com', 'a@b.cn'].every(checkEmail)).toBe(true)
  expect(['a@b.com.cn', 'li.wei@b.com', 'a@bxcom', 'a@b.com ', ''].some(checkEmail)).toBe(false)
})

test('plain numbers and emptiness', () => {
  expect(['5', '5.25', 0].every(value => isNum(value))).toBe(true)
  expect(['5.255', '5.', '.5', '-5', '1,000', ''].some(value => isNum(value))).toBe(false)
  expect(isNum('0.123456', 6)).toBe(true)
  expect([undefined, null, '', 0, [], {}, 'null', 'undefined'].every(isEmpty)).toBe(true)
  expect([false, '0', 1, new Date(), [0], { a: '' }].some(isEmpty)).toBe(false)
})
