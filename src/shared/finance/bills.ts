/** What all finance bills have: a state with its colour, a version and a date. */
import { is } from '@/checks'
import { day, type Tone } from '@/format'
import { type Row } from '@/ui'

export const inState =
  (...states: number[]) =>
  (row: Row) =>
    is(row.STATUS, ...states)

/**
 * A change names the version that the user saw; the server refuses it when someone else was faster. A page's own record may load
 * anew behind a sheet, so take its version before the sheet opens.
 */
export const versionOf = ({ MID, TIMEMD5 }: Row) => ({ MID, TIMEMD5 })

/** A card's `foot`. */
export const created = (row: Row) => day(row.CREATE_DATE)

/** A card's `tone` from the states of each colour. */
export const tones =
  (states: Partial<Record<Tone, number[]>>, key = 'STATUS', otherwise: Tone = 'waiting') =>
  (row: Row) =>
    (Object.keys(states) as Tone[]).find(tone => is(row[key], ...states[tone]!)) ?? otherwise

/** The colours of most receipt and application lists in finance management. */
export const managedTone = tones({ expired: [200], done: [5, 7, 15, 300, 310], rejected: [10, 320] })
