import type { Line } from '@/ui'

/** For screens on which 0 is as good as nothing: a line without a format of its own shows "-" for it. */
export const dashForZero = (lines: Line[]): Line[] => lines.map(line => ({ as: value => (value ? String(value) : ''), ...line }))
