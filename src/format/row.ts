/** A record as the server sends it, under the server's names. */
export type Row = Record<string, any>
