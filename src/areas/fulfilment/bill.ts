import { listOf } from '@/format'
import { onCodeZero, useRecord, type Operation, type Row } from '@/ui'

/** A bill, with its `lines`. */
export const useBill = (ask: Operation, query: Row) => useRecord({ ask, query, take: onCodeZero(({ data }) => billIn(data ?? {})) })

function billIn({ main, detailList, inputForm, detailTable0 }: Row) {
  // Delivery notices use `inputForm` and `detailTable0` instead of `main` and `detailList`.
  const bill = main || inputForm?.[0]
  return bill && { ...bill, lines: listOf(detailList || detailTable0) }
}
