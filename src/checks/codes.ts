/** The server sends a code as 15 or as "15". */
export const is = (code: unknown, ...wanted: (string | number)[]) => code != null && wanted.some(each => String(each) === String(code))

/** Whether two company or organisation codes are equal. A missing code never matches. */
export const isSameParty = (one: unknown, other: unknown) => one != null && one !== '' && String(one) === String(other ?? '')
