/** What the halls, the cart and the orders know of a listing: its side, its place, how much of it may be ordered. */
import { isEmpty, isNull } from '@/checks'
import { joined } from '@/format'
import type { Row } from '@/format/row'

/** Goods on sale are bought, requests are supplied. */
export function sideOf({ HANG_TYPE, DATA_SOURCE }: Row): 'buying' | 'supplying' | undefined {
  const pair = `${HANG_TYPE} ${DATA_SOURCE}`
  if (['1 2', '2 1'].includes(pair)) return 'buying'
  if (['1 1', '2 2'].includes(pair)) return 'supplying'
}

/** A warehouse receipt is sold whole, for its amount. */
export const isReceipt = ({ HANG_SOURCE }: Row) => Number(HANG_SOURCE) === 1

export const placeOf = joined('COMPLETE_PROVINCE', 'COMPLETE_CITY', 'COMPLETE_JURISDICTION', 'COMPLETE_STREET', 'COMPLETE_ADDRESS')

/** An order's initial quantity: the listing's minimum, or else the smallest possible value. */
export const startOf = ({ SATRT_ORDER_WEIGHT: least }: Row) => (Number(least) ? least : 0.000001)

/** Less is left than the smallest order. A listing that doesn't say how much is left may be ordered. */
export const isShort = (listing: Row) => !isNull(listing.HANG_WEIGHT) && Number(listing.HANG_WEIGHT) < Number(startOf(listing))

/** The quantity after a tap on "+": 1 follows the smallest possible value, not 1.000001. */
export const steppedUp = <Quantity>(quantity: Quantity) => (Number(quantity) === 1.000001 ? 1 : quantity)

const faults = {
  buying: { none: '采购量不能为空', zero: '采购量不能为空', least: '采购量不得小于起售量', most: '采购量不得大于余量' },
  supplying: { none: '供货量不能为空', zero: '供货量不可为0', least: '供货量不得小于起供量', most: '供货量不得大于求购量' },
}

/** Validates an order's quantity: returns the error message and a corrected quantity to use instead. */
export function quantityFault(side: keyof typeof faults, typed: unknown, listing: Row): { message: string; instead?: unknown } | undefined {
  const { none, zero, least, most } = faults[side]
  const { SATRT_ORDER_WEIGHT, HANG_WEIGHT } = listing
  const quantity = Number(typed)
  if (isEmpty(typed)) return { message: none }
  if (!(quantity > 0)) return { message: zero, instead: startOf(listing) }

  const tooLittle = !isNull(SATRT_ORDER_WEIGHT) && quantity < Number(SATRT_ORDER_WEIGHT)
  const tooMuch = !isNull(HANG_WEIGHT) && quantity > Number(HANG_WEIGHT)
  // If both limits are broken, a buyer is told the minimum and a supplier the maximum.
  if (tooLittle && !(side === 'supplying' && tooMuch)) return { message: least, instead: SATRT_ORDER_WEIGHT }
  if (tooMuch) return { message: most, instead: HANG_WEIGHT }
}
