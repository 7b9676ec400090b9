/** Most lines of the registers are a label and a field, so they are written as tables. */
import type { Line } from '@/ui'

type Table = Record<string, string>

export const lines = (table: Table, more?: Partial<Line>): Line[] =>
  Object.entries(table).map(([label, value]) => ({ label, value, ...more }))

/** Where the server writes 0 for "not given". */
export const given = (table: Table, more?: Partial<Line>) => lines(table, { as: value => (value ? String(value) : ''), ...more })
