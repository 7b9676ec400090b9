/**
 * Signing happens on a page outside the app (pages.ts). A ticket says who is to sign which bill; the page marks it signed, and a
 * step that needs a signature looks for it.
 */
import { urlOf } from './host'
interface Ticket {
  bill: string
  company: string
  signed: boolean
}

const tickets = new Map<string, Ticket>()

/** A contract at the signature service, as finance hands it to the app. Its id is the ticket. */
export function signData(bill: unknown, { company, mobile }: { company: string; mobile?: string }) {
  const contractId = crypto.randomUUID()
  tickets.set(contractId, { bill: String(bill), company, signed: false })
  return { signUrl: urlOf(`sign?ticket=${contractId}`), contractId, documentId: `DOC-${contractId.slice(0, 8)}`, mobile }
}

export const signingPage = (bill: unknown, me: { company: string }) => signData(bill, me).signUrl

/** The id of a contract that is signed already: for seeds and tests, which don't open the page. */
export function signedContract(bill: unknown, me: { company: string }) {
  const { contractId } = signData(bill, me)
  tickets.get(contractId)!.signed = true
  return { contractId }
}

/** The number of the bill that this company signed the contract for; undefined if it is unsigned or another company's. */
export function signedBill(contractId: unknown, { company }: { company: string }) {
  const ticket = tickets.get(String(contractId))
  return ticket?.signed && ticket.company === company ? ticket.bill : undefined
}

export const forgetTickets = () => tickets.clear()

export const ticketOf = (url: URL) => tickets.get(url.searchParams.get('ticket') ?? '')

/** The last ticket counts, since a bill may be signed anew. */
export const isSigned = (bill: string, company: string) =>
  [...tickets.values()].findLast(ticket => ticket.bill === bill && ticket.company === company)?.signed
