import { is } from '@/checks'
import { fieldsOf } from '@/format'
import { stillHere } from '@/navigation'
import { seller } from '@/protocol/trade'
import { sure, type Row } from '@/ui'
import { kinds, type Kind } from './kinds'

/**
 * Putting a listing on the market may require a margin. Returns its amount once the user agrees. If none is due, it only asks
 * `question` (if given) and returns `{}`. Returns undefined if the user declines or has left, or the request fails.
 */
export async function agreeToMargin(kind: Kind, listing: Row, question?: string): Promise<{ amount?: number | string } | undefined> {
  const isHere = stillHere()
  let told: Row | undefined
  const asked = fieldsOf(listing, kinds[kind].margin)
  await seller.getSellerPayType(asked, answer => (told = answer))
  if (!told || !isHere()) return

  if (!is(told.flag, 1)) return !question || (await sure(question)) ? {} : undefined
  const amount = told.data || 0
  return (await sure(`本次挂牌将自动缴纳保证金${amount}元，是否确定上架？`)) ? { amount } : undefined
}
