import { listOf } from '@/format'
import { onCodeZero, useRecord, type Operation, type Row } from '@/ui'

/** A bill, with its `lines`. */
export const useBill = (ask: Operation, query: Row) => useRecord({ ask, query, take: onCodeZero(({ data }) => billIn(data ?? {})) })

function billIn({ main, detailList, inputForm, detailTable0 }: Row) {
  // Delivery notices name the two otherwise.
  const bill = main || inputForm?.[0]
  return bill && { ...bill, lines: listOf(detailList || detailTable0) }
}
