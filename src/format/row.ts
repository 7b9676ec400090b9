/** A record as the server sends it, under the server's names. */
export type Row = Record<string, any>

/** The rows of a list in an answer. A missing list is an empty one, also where "" stands in its place. */
export const listOf = (rows: unknown): Row[] => (Array.isArray(rows) ? rows : [])

const NAMES_BILL = /(CODES?|IDS?|NO)$/i
/** Each signing has ids of its own. */
const NAMES_SIGNING = /^(contract|document)Id$/

/** All codes within a record. They tell one bill from another, whatever else has changed. */
export function codesWithin(record: unknown) {
  const codes: string[] = []
  JSON.stringify(record, (key, value) => {
    if (NAMES_BILL.test(key) && !NAMES_SIGNING.test(key) && value && typeof value !== 'object') codes.push(String(value))
    return value
  })
  return codes
}
