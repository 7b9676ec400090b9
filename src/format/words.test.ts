/*
 * Pins the texts that are derived from words, numbers and months, and the digests. Most cases sit
 * in tables of input and expected result. The digests are compared with Node's own, so the
 * expected values don't come from the code under test.
 */
import { createHash } from 'node:crypto'
import { expect, test } from 'vitest'
import { coverChineseNumber, parseErrorMessage, toneOf, turnCapital } from '.'
import { getMd5, getSm3 } from './digests'

// '未通过' also contains '通过', so it depends on the order of the patterns.
test.each([
  ['待审核', 'waiting'],
  ['未通过', 'waiting'],
  ['审核通过', 'done'],
  ['已驳回', 'rejected'],
  ['已取消', 'expired'],
  ['运输中', 'plain'],
  [undefined, 'plain'],
])('%s is %s', (words, tone) => expect(toneOf(words)).toBe(tone))

// With nothing before the error code, the split leaves '' and the fallback steps in.
test.each([
  [{ message: '余额不足。错误代码：E-1001' }, '余额不足。'],
  [{ message: '错误代码：E-1001' }, '操作失败'],
  [{ msg: '商品已下架' }, '商品已下架'],
  ['网络异常', '网络异常'],
  [{}, '操作失败'],
  [undefined, '操作失败'],
])('a refusal %o says %s', (answer, text) => expect(parseErrorMessage(answer)).toBe(text))

test.each([
  [10, '十'],
  [105, '一百零五'],
  [10010, '一万零一十'],
  [100000000, '一亿'],
  [1000000000000, '一万亿'],
  ['20000300', '二千万零三百'],
  [1.5, ''],
  ['', ''],
])('%s in characters', (value, text) => expect(coverChineseNumber(value)).toBe(text))

test('months on bills', () => {
  expect([1, '10', 12, 13, ''].map(month => turnCapital(month))).toEqual(['壹', '拾', '拾贰', '', ''])
  // The width 2 pads 1 with 零 and writes 10 as 壹拾.
  expect([1, 10, 12].map(month => turnCapital(month, 2))).toEqual(['零壹', '壹拾', '壹拾贰'])
})

test('digests are those of the standards, over UTF-8', () => {
  expect(getSm3('abc')).toBe('66C7F0F462EEEDD9D1F2D46BDC10E4E24167C4875CF2F7A2297DA02B8F4BA8E0')
  expect(getSm3('密码Aa1')).toBe(createHash('sm3').update('密码Aa1').digest('hex').toUpperCase())
  expect(getMd5('密码Aa1')).toBe(createHash('md5').update('密码Aa1').digest('hex'))
})
