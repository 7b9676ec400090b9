/*
 * Checks which saved listings may go on the market, by running `marketChecks` through `problem`
 * for each kind.
 */
import { expect, test } from 'vitest'
import { DAY, day } from '@/format'
import { problem } from '@/ui/form/fields'
import type { Kind } from './kinds'
import { marketChecks } from './market'

/**
 * Taken from the clock, so that the cases do not age.
 */
const [yesterday, today] = [day(Date.now() - DAY), day(Date.now())]
const few = '物资余量不足，不可上架，请重新编辑'
const over = '截止日期已过，不可上架，请重新编辑'

// An end date still counts on its own day, even when stored as midnight, because whole days are
// compared. An old end date is ignored when the validity is a number of days. Equal quantities
// pass, and a receipt passes with 0 because its quantities are not checked.
test.each<[Kind, object, string | undefined]>([
  ['spot', { VALID_DATE_WAY: 2, VALID_DATE_END: `${yesterday} 00:00:00` }, over],
  ['receipt', { VALID_DATE_WAY: '2', VALID_DATE_END: yesterday }, over],
  ['request', { VALID_DATE_WAY: 2, VALID_DATE_END: today }, undefined],
  ['request', { VALID_DATE_WAY: 2, VALID_DATE_END: `${today} 00:00:00` }, undefined],
  ['request', { VALID_DATE_WAY: 2 }, undefined],
  ['spot', { VALID_DATE_WAY: 1, VALID_DATE_DAY: 30, VALID_DATE_END: yesterday }, undefined],
  ['spot', { HANG_WEIGHT: '100', SATRT_ORDER_WEIGHT: '1000' }, few],
  ['request', { HANG_WEIGHT: 9.999999, SATRT_ORDER_WEIGHT: 10 }, few],
  ['spot', { HANG_WEIGHT: 10, SATRT_ORDER_WEIGHT: '10' }, undefined],
  ['receipt', { HANG_WEIGHT: 0, SATRT_ORDER_WEIGHT: 10 }, undefined],
])('a %s listing with %o on its way to the market: %s', (kind, listing, message) => {
  expect(problem(listing, marketChecks(kind))?.message).toBe(message)
})
