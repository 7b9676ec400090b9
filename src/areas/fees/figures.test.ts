/*
 * Tables of cases pin down how `direction` compares party codes and how `daysOfUse` counts days,
 * with missing values included.
 */
import { expect, test } from 'vitest'
import { daysOfUse, direction } from './figures'

// '7' and 7 are one party, but two missing or two empty codes are not.
test.each([
  ['A', 'A', 'A', '应付'],
  ['A', 'B', 'A', '应收'],
  ['7', 7, 8, '应付'],
  ['A', 'B', 'C', ''],
  [undefined, undefined, undefined, ''],
  ['', '', 'B', ''],
])('for %s, a statement from %s to %s is "%s"', (own, payer, payee, words) => expect(direction(own, payer, payee)).toBe(words))

// The third case spans 47 hours: one whole day, plus one, makes 2.
test.each([
  ['2026-01-05', '2026-01-05 18:00:00', 1],
  ['2026-01-05', '2026-02-04', 31],
  ['2026-01-05 12:00:00', '2026-01-07 11:00:00', 2],
  ['2026-01-05', undefined, undefined],
  [undefined, '2026-01-05', undefined],
])('money used from %s to %s counts %s days', (FINANCE_PERIOD_START, REPAY_COMPLETE_DATE, days) =>
  expect(daysOfUse({ FINANCE_PERIOD_START, REPAY_COMPLETE_DATE })).toBe(days),
)
