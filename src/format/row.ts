/** A record as the server sends it, under the server's names. */
export type Row = Record<string, any>

/** The rows of a list in an answer. A missing list is an empty one, also where "" stands in its place. */
export const listOf = (rows: unknown): Row[] => (Array.isArray(rows) ? rows : [])

const NAMES_CODE = /(CODES?|IDS?|NO|BATCH|BILL)$/i
/** An amount, which only looks like an id: `ACTUAL_AMOUNT_PAID`. */
const NAMES_AMOUNT = /PAID$/
/** Each signing has ids of its own. */
const NAMES_SIGNING = /^(contract|document)Id$/

/** All plain values within a record whose names fit. */
function valuesWithin(record: unknown, fits: (name: string) => boolean) {
  const found: string[] = []
  JSON.stringify(record, (name, value) => {
    if (value != null && value !== '' && typeof value !== 'object' && fits(name)) found.push(String(value))
    return value
  })
  return found
}
/** All codes within a record. They tell one bill from another, whatever else has changed. */
export const codesWithin = (record: unknown) =>
  valuesWithin(record, name => NAMES_CODE.test(name) && !NAMES_AMOUNT.test(name) && !NAMES_SIGNING.test(name))

/** Whether a record has an id of its own, so that its codes tell it from all others. */
export const hasId = (row: Row) => ['MID', 'ID', 'PKID', 'GOODS_CODEBILL'].some(key => row[key])

/** A record as a text to compare, whatever its signing. */
export const unsigned = (record: unknown) => JSON.stringify(record, (name, value) => (NAMES_SIGNING.test(name) ? undefined : value))
