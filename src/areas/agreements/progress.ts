/** How far an agreement has come with its parties: each confirms it, then the supervisor signs, then the others. */
import { ifNull, is, isSameParty } from '@/checks'
import { listOf, type Row } from '@/format'
import type { User } from '@/session'

export const CONFIRMING = 20
export const SIGNING = 30
/** A party's own states. */
export const [TO_CONFIRM, REFUSED, CONFIRMED] = [5, 10, 15]
export const [TO_SIGN, SIGNED] = [0, 10]
const REGULATOR = 30

export const isHandedOver = (row: Row) => is(row.STATUS, 20, 25, 30, 35, 100)

const hasConfirmed = (party: Row) => is(party.CONFIRM_STATUS, CONFIRMED)
const hasSigned = (party: Row) => is(party.SIGN_STATUS, SIGNED)

/** The state's label; during confirmation and signing, with how many parties are done: "待确认(2/3)". */
export function contractStatus({ STATUS, STATUS_STR = '', signatorys }: Row) {
  if (!is(STATUS, CONFIRMING, SIGNING)) return STATUS_STR
  const parties = listOf(signatorys)
  return `${STATUS_STR}(${parties.filter(is(STATUS, SIGNING) ? hasSigned : hasConfirmed).length}/${parties.length})`
}

const confirmationWords: Row = { [TO_CONFIRM]: '待确认', [REFUSED]: '确认拒绝', [CONFIRMED]: '已确认' }
const signatureWords: Row = { [TO_SIGN]: '待签章', [SIGNED]: '已签章' }

function standing(row: Row, own?: Row): string {
  if (!own || !isHandedOver(row)) return ''
  const signature = listOf(row.signatorys).every(hasConfirmed) ? signatureWords[own.SIGN_STATUS] : undefined
  return signature ?? confirmationWords[own.CONFIRM_STATUS] ?? ''
}

const entriesOf = (row: Row, me: User) => listOf(row.signatorys).filter(party => isSameParty(party.COMPANY_CODE, me.memberCode))

/** A member's own confirmation or signing status; its party is found by company code. */
export const clientSelfSignStatus = (row: Row, me: User) => standing(row, entriesOf(row, me)[0])

/** The same in finance management, by organisation code. A regulator whose organisation is not a party counts as the supervisor. */
export function selfSignStatus(row: Row, me: User) {
  const parties = listOf(row.signatorys)
  const own = parties.find(party => isSameParty(party.ORG_CODE, me.exts?.ORG_OPT_CODE))
  return standing(row, own ?? parties.find(party => is(me.userType, REGULATOR) && party.ROLE === 'SUPERVISE'))
}

/**
 * For a list whose rows have the borrower's states, whoever reads it. What the member's own entry says counts first, unless the company has
 * two parts in the agreement.
 */
export function withOwnStates(row: Row, me: User): Row {
  const [own, another] = entriesOf(row, me)
  if (another) return row
  return {
    ...row,
    CONFIRM_STATUS: ifNull(own?.CONFIRM_STATUS, row.CONFIRM_STATUS),
    SIGN_STATUS: ifNull(own?.SIGN_STATUS, row.SIGN_STATUS),
  }
}

/** The supervisor's organisation signs first, the warehouse's after it. No button right is needed. */
export function isTurnToSign(row: Row, me: User) {
  const own = me.exts?.ORG_OPT_CODE
  const supervisor = isSameParty(row.JGF_ORG_CODE, own) && is(row.JGF_SIGN_STATUS, TO_SIGN)
  const warehouse = isSameParty(row.CCF_ORG_CODE, own) && is(row.JGF_SIGN_STATUS, SIGNED) && is(row.CCF_SIGN_STATUS, TO_SIGN)
  return is(row.STATUS, SIGNING) && (supervisor || warehouse)
}
