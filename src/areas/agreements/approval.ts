/** Bills are approved on a page of the platform's approval server. It takes the session in its address. */
import { config } from '@/config'
import { sessionParts } from '@/session/text'

/** Values go as they stand, but for the marks that would end one and begin another. */
const value = (given: unknown) => String(given ?? '').replace(/[&#%+\s]/g, encodeURIComponent)

export function approvalAddress(billNo: unknown, billType: unknown, viewMode: unknown) {
  const query = Object.entries({ billNo, billType, viewMode, ...sessionParts() })
  return `${config.AUDIT_URL}?${query.map(([name, given]) => `${name}=${value(given)}`).join('&')}`
}
