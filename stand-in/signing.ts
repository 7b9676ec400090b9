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

/** What the finance screens call the signing data; trade screens use the address alone. */
export function signing(bill: unknown, me: { company: string; mobile: string }) {
  const contractId = `C${tickets.size + 1}-${Math.random().toString(36).slice(2, 10)}`
  tickets.set(contractId, { bill: String(bill ?? ''), company: me.company, signed: false })
  return { signUrl: whole(`sign?contractId=${contractId}`), contractId, documentId: 'D' + contractId.slice(1), mobile: me.mobile }
}

/** The last ticket that the company got for a bill. */
export const ticketFor = (bill: unknown, company: string) =>
  [...tickets].findLast(([, ticket]) => ticket.bill === String(bill) && ticket.company === company)?.[0]

export const ticket = (contractId: unknown) => tickets.get(String(contractId))

export const isSigned = (contractId: unknown, company: string) => {
  const found = ticket(contractId)
  return found?.company === company && found.signed
}

/** The signer pressed the button on the signing page. */
export function sign(contractId: unknown) {
  const found = ticket(contractId)
  if (found) found.signed = true
  return found
}
