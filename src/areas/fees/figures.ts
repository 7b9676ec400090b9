/** Values calculated from a fee statement. */
import { isSameParty } from '@/checks'
import { DAY, timeToTimestamp, type Row } from '@/format'

/** Whether the user's side pays or receives. */
export function direction(own: unknown, payer: unknown, payee: unknown) {
  if (isSameParty(payer, own)) return '应付'
  return isSameParty(payee, own) ? '应收' : ''
}

/** Days from the start of the financing to its repayment, the first day included; undefined until it is repaid. */
export function daysOfUse({ FINANCE_PERIOD_START: start, REPAY_COMPLETE_DATE: end }: Row) {
  const days = start && end ? Math.floor((timeToTimestamp(end) - timeToTimestamp(start)) / DAY) + 1 : NaN
  return Number.isNaN(days) ? undefined : days
}
