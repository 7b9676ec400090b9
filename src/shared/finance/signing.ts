/** Bills that bind are signed on an outside page, and saved only once the server knows of the signature. */
import { fieldsOf } from '@/format'
import { open, stillHere, type PagePath } from '@/navigation'
import { say } from '@/phone/messages'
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
  /** Opened anew after the save, and after `pause` milliseconds: 600 if nothing else is said. */
  list: PagePath
  listQuery?: Row
  pause?: number
  /** The question before the save, where it isn't "是否确认提交"; '' saves at once. */
  question?: string
  /** Tells whether it is signed, where `supply.signCheck` doesn't. */
  check?: Operation
  /** Said when the server made no ticket. */
  noTicket?: string
}

/**
 * A signing holds accounts and the signer's telephone, so it is neither stored nor put into the query, which is only its key.
 * It ends with its page, at logout too, and no link can make one.
 */
const signings = new WeakMap<Row, Signing & { ticket: SignData; companyName?: string }>()
export const signingOf = (query: Row) => signings.get(query)

/** The success callback of an operation that makes a ticket: it opens the signing page of that path. */
export function toSigning(path: PagePath, signing: Signing) {
  const isHere = stillHere()
  return ({ data }: Answer) => {
    const { signData: ticket, SIGN_COMPANY_NAME: companyName } = data?.signData ? data : (data?.data ?? {})
    if (!ticket) return say(signing.noTicket ?? '创建并发起电子签约失败!')
    // Whoever has gone elsewhere in the meantime is left there.
    if (!isHere()) return
    const key = {}
    signings.set(key, { ...signing, ticket, companyName })
    open(path, key)
  }
}
