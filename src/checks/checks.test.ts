/*
 * Pins down what the input cleaners, telephone checks, password check and number predicates keep,
 * change and refuse. Cleaners are run in two ways: called whole, for the text that is stored, and
 * through their `plain` and `fault` parts, as a box guards its text. Checks that report through a
 * callback go through `leave`, which joins the returned value and the messages in one array.
 */
import { expect, test } from 'vitest'
import {
  bareNumber,
  checkEmail,
  checkPhone,
  digits,
  isEmpty,
  isNum,
  isPhoneNumber,
  maskPhoneNumber,
  noSpaceValidator,
  setNumberA,
  phoneFault,
  phoneNumber,
  setPointNumber,
  setPointNumberSix,
  type Clean,
} from '.'

// A hyphen may group digits or start an extension. In "+86 351 1234567-8" the part before the last
// hyphen is already a whole fixed line, so the text stays as typed. In "0086-1381234-5678" that
// part is no whole line, so the hyphens and 0086 go.
test.each<[string, Clean, Record<string, string>]>([
  [
    'an amount',
    setPointNumber,
    {
      '.5': '0.5',
      '12.': '12',
      '007': '7',
      '0': '0',
      '.': '',
      '': '',
      '￥1，280.5 元': '1280.5',
      '１２。５': '12.5',
      '\u202d8.5\u202c': '8.5',
    },
  ],
  ['an account', digits, { '6222 0210-0100 1234 567': '6222021001001234567', '0012': '0012' }],
  ['a credit code', setNumberA, { '91 1401 00ma0k\u200b': '91140100MA0K' }],
  [
    'a telephone number',
    phoneNumber,
    {
      '+86 138 1234 5678': '13812345678',
      '03511234567': '0351-1234567',
      '021 61234567': '021-61234567',
      '+86 351 1234567': '0351-1234567',
      '+86-10-61234567': '010-61234567',
      '+86 0351-1234567': '0351-1234567',
      '\u202d138 1234 5678\u202c': '13812345678',
      '(+86) 400-123-4567': '400-1234567',
      '0351-1234567-8': '0351-1234567-8',
      '+86 351 1234567-8': '+86 351 1234567-8',
      '0086-1381234-5678': '13812345678',
      '010-6123-4567': '010-61234567',
    },
  ],
])('%s keeps', (_, clean, cases) => {
  // The typed text is passed as the failure message, because one test loops over all cases of its
  // cleaner.
  for (const [typed, kept] of Object.entries(cases)) expect(clean(typed), typed).toBe(kept)
})

test.each([
  [setPointNumber, ['.50', '12.', ''], ['12.345', '1.2.3', '-5', '1.2万', '12吨3车']],
  [setPointNumberSix, ['1234567890123.123456'], ['12345678901234', '1.1234567']],
  [digits, ['0012'], ['12.5', '12X']],
])('a box takes these and refuses those, case %#', (clean, taken, refused) => {
  // `fault` judges the text after `plain` but before the final tidying, so the half-typed "12."
  // passes here although "12" is what gets stored.
  const isTaken = (text: string) => !clean.fault!(clean.plain!(text))
  expect([taken.filter(isTaken), refused.filter(isTaken)]).toEqual([taken, []])
})

/** What stays in the field, and the message. */
function leave(check: typeof checkPhone, value: string) {
  const messages: string[] = []
  return [check(value, message => messages.push(message)), ...messages]
}

// An empty field passes without a message, since `kept` returns before it complains; whether a
// field is required is not decided here.
test.each(['13812345678', '19912345678', '0351-1234567', '1234567', ''])('telephone "%s" stays', value =>
  expect(leave(checkPhone, value)).toEqual([value]),
)
// "351 1234567" has neither the leading zero nor the +86 by which an area code is recognised, so
// its blank stays and the pattern fails.
test.each(['15412345678', '1381234567', '138123456789', '351 1234567'])('telephone "%s" goes', value =>
  expect(leave(checkPhone, value)).toEqual(['', '请输入正确的联系方式']),
)

test('a record with room for eleven digits gets a fixed line without its hyphen', () => {
  expect(['0351-1234567', '03511234567', '+86 138 1234 5678'].map(bareNumber)).toEqual(['03511234567', '03511234567', '13812345678'])
})
// The number is tried whole first, then without its extension: "1234567-12" passes only as
// 1234567.
test.each([
  '0351-1234567-801',
  '021-61234567转801',
  '02161234567 转 801',
  '1234567-12',
  '400-123-4567',
  '400-8888-888',
  '8001234567',
  '+86 351 1234567',
  '13812345678',
])('somebody can be reached at "%s"', number => expect(phoneFault(number)).toBeUndefined())
// A numeric value holds no leading zero, so 3511234567 has ten digits and fits no pattern.
test.each(['1381234567', '138123456789', '0351-', '0351转801', '无', 3511234567])('nobody can be reached at "%s"', number =>
  expect(phoneFault(number)).toBe('请输入正确的联系方式'),
)

const KINDS = '包含大小写字母、数字和特殊字符的三种、长度在8到20个字符'
// A blank counts as the third kind in "Abcdef gh", which therefore passes. The message about
// blanks appears only once the password has failed, as "abc defgh" does with two kinds.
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
  // Stricter than `checkPhone`: a local number without its area code is refused, and so is one
  // that starts with 0 after it.
  expect(['1234567', '0351-0234567', '500-1234567', ''].filter(isPhoneNumber)).toEqual([])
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
  // A Date has no keys of its own and would count as empty without its exception; a record with a
  // blank field still has a key.
  expect([false, '0', 1, new Date(), [0], { a: '' }].some(isEmpty)).toBe(false)
})
