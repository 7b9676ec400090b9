/** What an offer of the premium routes costs. */
import { blanks, daySpan, listOf, number } from '@/format'
import type { Row } from '@/ui/screen'

/** The two kinds of offer, route freight and port fees, each with its two search fields. */
export const feeKinds = {
  route: { type: 1, texts: { DD_TYPE_STARTAREASTR: '装货地', DD_TYPE_DESTINATIONSTR: '卸货地' } },
  port: { type: 2, texts: { GOODS_TYPE: '货物种类', FEE_TYPE: '费用类型' } },
}

/** Both search fields are always sent, even when empty. */
export function feeQuery(kind: keyof typeof feeKinds): Row {
  const { type, texts } = feeKinds[kind]
  return { type, ...blanks(Object.keys(texts)) }
}

export const bandsOf = (offer: Row) => listOf(offer.DOTPRICE_BILLCODE_LIST)

/** Port fees may depend on the days; a fee alone holds for any time. */
export function feesOf(offer: Row, port?: boolean): { days: string; price: string }[] {
  if (!port) return [{ days: '', price: number(offer.LINE_PRICE) }]
  const bands = bandsOf(offer)
  return bands.map(({ FEE_FAVNUMMIN, FEE_FAVNUMMAX, EXTERNAL_PRICE }) => ({
    days: bands.length > 1 ? daySpan(FEE_FAVNUMMIN, FEE_FAVNUMMAX) : '',
    price: number(EXTERNAL_PRICE),
  }))
}
