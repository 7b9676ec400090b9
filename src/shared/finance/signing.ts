/** Binding bills are signed on an outside page, and saved only once the server confirms the signature. */
import { fieldsOf } from '@/format'
import { open, stillHere, type PagePath } from '@/navigation'
import { say } from '@/phone/messages'
import { isMeantAgain } from '@/protocol/outcomes'
import type { Answer, Operation, Row } from '@/protocol/request'

/** The signature service's names for one signing. They go back unchanged with the bill. */
export interface SigningIds {
  contractId?: string
  documentId?: string
  mobile?: string
}
export interface SignData extends SigningIds {
  signUrl?: string
}

export const idsOf = (ticket?: SignData): SigningIds => fieldsOf(ticket, 'contractId documentId mobile')

export interface Signing {
  /** Saves the bill with the ids, and calls `saved` when it is. */
  save(ids: SigningIds, saved: () => unknown): unknown
  /** The list that is relaunched `pause` milliseconds (default 600) after the save. */
  list: PagePath
  listQuery?: Row
  pause?: number
  /** The confirmation question before the save (default "是否确认提交"); '' saves without asking. */
  question?: string
  /** The operation that checks whether the bill is signed (default `supply.signCheck`). */
  check?: Operation
  /** The message shown when the server returns no signing ticket. */
  noTicket?: string
}

/**
 * A signing holds accounts and the signer's phone number, so it stays in memory only; the page's query object is just its key.
 * It is dropped when its page closes, also at logout, and a link can't create one.
 */
const signings = new WeakMap<Row, Signing & { ticket: SignData; companyName?: string }>()
export const signingOf = (query: Row) => signings.get(query)

/** The success callback of an operation that makes a ticket: it opens the signing page of that path. */
export function toSigning(path: PagePath, signing: Signing) {
  const isHere = stillHere()
  return async ({ data }: Answer) => {
    const { signData: ticket, SIGN_COMPANY_NAME: companyName } = data?.signData ? data : (data?.data ?? {})
    if (!ticket) return say(signing.noTicket ?? '创建并发起电子签约失败!')
    // Don't open the signing page if the user has navigated away meanwhile.
    if (!isHere() || !(await isMeantAgain())) return
    const key = {}
    signings.set(key, { ...signing, ticket, companyName })
    open(path, key)
  }
}
