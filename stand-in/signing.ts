/**
 * Signing happens on a page outside the app (pages.ts). A ticket says who is to sign which bill; the page marks it signed, and a
 * step that needs a signature looks for it.
 */
interface Ticket {
  bill: string
  company: string
  signed: boolean
}

const tickets = new Map<string, Ticket>()
let origin = 'http://localhost'

/** The host that the last request came to: pages and files are handed out with whole addresses. */
export const atHost = (host: string) => void (origin = host)
export const whole = (path: string) => `${origin}/stand-in/${path}`

export function signing(bill: unknown, { company }: { company: string }) {
  const code = crypto.randomUUID()
  tickets.set(code, { bill: String(bill), company, signed: false })
  return whole(`sign?ticket=${code}`)
}

export const ticketOf = (url: URL) => tickets.get(url.searchParams.get('ticket') ?? '')

/** The last ticket counts, since a bill may be signed anew. */
export const isSigned = (bill: string, company: string) =>
  [...tickets.values()].findLast(ticket => ticket.bill === bill && ticket.company === company)?.signed
