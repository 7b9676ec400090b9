/** Bills are approved on a page of the platform's approval server. It takes the session in its address. */
import { config } from '@/config'
import { sessionParts } from '@/session/text'

/** Encodes only the characters that would break a query parameter; the rest is sent as it is. */
const value = (given: unknown) => String(given ?? '').replace(/[&#%+\s]/g, encodeURIComponent)

export function approvalAddress(billNo: unknown, billType: unknown, viewMode: unknown) {
  const query = Object.entries({ billNo, billType, viewMode, ...sessionParts() })
  return `${config.AUDIT_URL}?${query.map(([name, given]) => `${name}=${value(given)}`).join('&')}`
}
