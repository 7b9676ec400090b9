/** What keeps a listing off the market, whether it was saved earlier or has just been written. It may still be saved. */
import { is, isNull } from '@/checks'
import { day, exact } from '@/format'
import { fieldCheck, type Check } from '@/ui'
import type { Kind } from './kinds'

const enough = fieldCheck(
  'SATRT_ORDER_WEIGHT',
  (least, { HANG_WEIGHT }) => exact(HANG_WEIGHT).lt(exact(least)),
  '物资余量不足，不可上架，请重新编辑',
)
const inTime = fieldCheck(
  'VALID_DATE_END',
  (end, { VALID_DATE_WAY }) => is(VALID_DATE_WAY, 2) && !isNull(end) && day(end) < day(Date.now()),
  '截止日期已过，不可上架，请重新编辑',
)
export const marketChecks = (kind: Kind): Check[] => (kind === 'receipt' ? [inTime] : [enough, inTime])
