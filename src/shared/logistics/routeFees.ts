/** What an offer of the premium routes costs. */
import { daySpan, number } from '@/format'
import type { Row } from '@/ui/screen'

export const bandsOf = (offer: Row): Row[] => (Array.isArray(offer.DOTPRICE_BILLCODE_LIST) ? offer.DOTPRICE_BILLCODE_LIST : [])

/** Port fees may depend on the days; a fee alone holds for any time. */
export function feesOf(offer: Row, port?: boolean): { days: string; price: string }[] {
  if (!port) return [{ days: '', price: number(offer.LINE_PRICE) }]
  const bands = bandsOf(offer)
  return bands.map(({ FEE_FAVNUMMIN, FEE_FAVNUMMAX, EXTERNAL_PRICE }) => ({
    days: bands.length > 1 ? daySpan(FEE_FAVNUMMIN, FEE_FAVNUMMAX) : '',
    price: number(EXTERNAL_PRICE),
  }))
}
