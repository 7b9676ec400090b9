import { is } from '@/checks'
import { fieldsOf } from '@/format'
import { stillHere } from '@/navigation'
import { seller } from '@/protocol/trade'
import { sure, type Row } from '@/ui'
import { kinds, type Kind } from './kinds'

/**
 * Putting a listing on the market may take a margin. Gives its amount once the user has agreed to it, or no amount where none is due:
 * then only the plain question is asked, if there is one. Gives nothing when the user says no or has left, or the server refuses to tell.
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
