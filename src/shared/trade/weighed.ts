import { amountFormat } from '@/format'
import type { Format } from '@/ui/screen'

/** A quantity with the unit of its goods; a missing one is 0. */
export const weighed: Format = (weight, row) => amountFormat(weight) + (row.PARTSNAME_WEIGHTUNIT ?? '')
