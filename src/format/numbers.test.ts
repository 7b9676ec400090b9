/*
 * Pins where the number formats differ in rounding, and what they parse as 0. `number` rounds
 * halves towards +Infinity but rounds down when it has no decimals, `amountFormat` cuts, and
 * `toThousand` rounds at every precision. The arithmetic helpers parse their operands by the same
 * rules.
 */
import { expect, test } from 'vitest'
import { accAdd, accDiv, accMul, amountFormat, convertToNormal, formatNumber, number, precise, toThousand } from '.'

// -1.005 becomes -100.5, plus 0.5 is -100, hence -1.00. The comma in '1,234' survives the
// stripping and fails the number pattern, which gives 0.
test.each([
  [1234.567, 2, '1,234.57'],
  [1.005, 2, '1.01'],
  ['1.005', undefined, '1.01'],
  [-1.005, 2, '-1.00'],
  [-0.001, 2, '0.00'],
  [12.7, undefined, '12.70'],
  [12.7, 0, '12'],
  [12.7, '', '12'],
  [-12.7, 0, '-13'],
  ['2.5', '3', '2.500'],
  ['￥1234567.5元', 2, '1,234,567.50'],
  [1e21, 0, '1,000,000,000,000,000,000,000'],
  [0.0000005, 8, '0.00000050'],
  ['1,234', 2, '0.00'],
  ['2024-05-06', 2, '0.00'],
  ['', 2, '0.00'],
  [null, 2, '0.00'],
  [NaN, 2, '0.00'],
])('number(%s, %s) is %s', (value, decimals, text) => expect(number(value, decimals)).toBe(text))

test.each([
  [1234.5, '1,234.50'],
  [0.125, '0.125000'],
  [1.999, '1.999000'],
  [1.23456789, '1.234567'],
  ['1.500', '1.50'],
  ['1,234.5', '0.00'],
  ['', '0.00'],
])('a quantity of %s is %s: cut, not rounded', (value, text) => expect(amountFormat(value)).toBe(text))

test('thousands marks, with and without zeros at the end', () => {
  expect(toThousand(-1234567.891)).toBe('-1,234,567.891')
  expect(toThousand(1000, 6, true)).toBe('1,000')
  expect(toThousand(1000, 0, true)).toBe('1,000')
  expect(toThousand(0.000001, 6, true)).toBe('0.000001')
  // 12.7 plus 0.5 is 13.2, floored to 13, where `number` gives 12.
  expect(toThousand(12.7, 0)).toBe('13')
  expect(formatNumber(0)).toBe('0.00')
  expect(formatNumber('', 2, '-')).toBe('-')
  expect(convertToNormal('1,234,567.50')).toBe('1234567.5')
  expect(convertToNormal('')).toBe('')
})

test('sums, products and shares are exact, and what is missing counts as 0', () => {
  expect(accAdd(0.1, '0.2')).toBe(0.3)
  expect(accAdd(...['10.1', 20.2, undefined, ''])).toBe(30.3)
  expect(accMul(1.005, 100)).toBe(100.5)
  // The exact product is 38.775, a half that rounds up.
  expect(accMul(35.25, 1.1, 2)).toBe(38.78)
  expect(precise(0.3, 0.1, '-')).toBe(0.2)
  expect(precise(2, 3, '/', 2)).toBe(0.67)
  expect(accDiv(5, 0)).toBe(0)
})
