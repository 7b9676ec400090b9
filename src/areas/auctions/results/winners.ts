import { listOf } from '@/format'
import type { Row } from '@/ui/screen'

/** What was up for auction, line by line. A line may have been shared out among several winners, or have none. */
export const soldLines = (trays: unknown) =>
  listOf(trays)
    .flatMap(tray => listOf(tray.resourcelist))
    .map(({ PARTSNAME_NAME, winName, winPrice }: Row) => ({
      name: PARTSNAME_NAME,
      winners: (listOf(winName) as unknown[]).map((name, at) => ({ name, amount: listOf(winPrice)[at] })),
    }))
