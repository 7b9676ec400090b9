/*
 * Checks that dates are formatted in local time whatever form they arrive in, and that missing or
 * unreadable ones give harmless texts. It also covers the countdown clock and the wording of fee
 * periods.
 */
import { expect, test } from 'vitest'
import {
  countDownTime,
  dateRange,
  day,
  daySpan,
  formatDate,
  formatTimeYMD,
  formatTimeYMDHMS,
  getDateWeek,
  minute,
  moment,
  timeToTimestamp,
} from '.'

/**
 * Months count from 0, so 4 is May.
 */
const afternoon = new Date(2024, 4, 6, 15, 7, 9)

test.each([['2024-05-06 15:07:09'], ['2024-05-06 15:07:09.0'], [afternoon], [+afternoon]])('%s is read in local time', value => {
  expect(day(value)).toBe('2024-05-06')
  expect(minute(value)).toBe('2024-05-06 15:07')
  expect(moment(value)).toBe('2024-05-06 15:07:09')
  expect(formatDate(value)).toBe('2024-05-06 15:07:09')
  expect(formatDate(value, 2)).toBe('2024年05月06日')
})

test('what is no date stays as it is', () => expect([day(''), day(null), day('长期')]).toEqual(['', '', '长期']))

test('texts of the server', () => {
  expect(formatTimeYMD('截至2024-5-6 8:00:00')).toBe('2024-5-6')
  expect(formatTimeYMDHMS('2024-05-06 15:07:09.123')).toBe('2024-05-06 15:07:09')
  expect(formatTimeYMD('')).toBe('')
  expect(timeToTimestamp('2024-05-06 15:07:09')).toBe(+afternoon)
  expect(getDateWeek('2024-05-05 23:59:59')).toBe('星期日')
  // dayjs reads undefined as the current time, so `getDateWeek` turns missing values into null;
  // otherwise they would show today's weekday.
  expect([undefined, null, '', '待定'].map(getDateWeek)).toEqual(['', '', '', ''])
})

// A missing end is dropped before joining, so no separator is left hanging.
test.each([
  ['2024-05-06 00:00:00', '2024-06-01', '2024-05-06 - 2024-06-01'],
  [null, '2024-06-01', '2024-06-01'],
  ['2024-05-06', '', '2024-05-06'],
])('from %s to %s', (START, END, text) => expect(dateRange({ START, END }, 'START', 'END')).toBe(text))

// Fractions are cut off, not rounded: 59.9 seconds still shows 59. Time that has run out stops at
// zero.
test.each([
  [61, '00 00:01:01'],
  [12 * 86400 + 3600, '12 01:00:00'],
  [59.9, '00 00:00:59'],
  [-5, '00 00:00:00'],
])('%s seconds on the clock', (seconds, text) => {
  const { d, h, m, s } = countDownTime(seconds)
  expect(`${d} ${h}:${m}:${s}`).toBe(text)
})

// 0 counts as empty on either side: from 0 to 7 names only the upper limit, and an empty upper
// limit makes the period open-ended.
test.each([
  [1, 7, '1-7天(含7天)'],
  [0, '7', '7天(含7天)'],
  [8, null, '8天以上'],
  ['', 0, ''],
])('a fee from %s to %s days', (from, to, text) => expect(daySpan(from, to)).toBe(text))
