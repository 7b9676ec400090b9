/** A record as the server sends it, under the server's names. */
export type Row = Record<string, any>

/** The rows of a list in an answer. A missing list is an empty one, also where "" stands in its place. */
export const listOf = (rows: unknown): Row[] => (Array.isArray(rows) ? rows : [])
