/** The server sends a code as 15 or as "15". */
export const is = (code: unknown, ...wanted: (string | number)[]) => code != null && wanted.some(each => String(each) === String(code))

/** Two codes of companies or organisations. A missing one matches nobody. */
export const isSameParty = (one: unknown, other: unknown) => one != null && one !== '' && String(one) === String(other ?? '')
