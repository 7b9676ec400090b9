/** The server sends a code as 15 or as "15". */
export const is = (code: unknown, ...wanted: (string | number)[]) => code != null && wanted.some(each => String(each) === String(code))
