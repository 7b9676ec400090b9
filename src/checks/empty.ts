export const isNull = (value: unknown) => value === undefined || value === null || value === ''

export const ifNull = <T>(value: T, fallback: T | string = '') => (isNull(value) ? fallback : value)

/** Also empty: 0, a list or record that holds nothing, and the words "null" and "undefined", which some records carry as text. */
export function isEmpty(value: unknown) {
  if (isNull(value) || value === 0 || value === 'null' || value === 'undefined') return true
  return typeof value === 'object' && !(value instanceof Date) && !Object.keys(value!).length
}
