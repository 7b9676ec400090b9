/** The cart: rows grouped by intent order, and the selected rows in the order of their selection. */
import { reactive } from 'vue'
import { isNull } from '@/checks'
import { accAdd, accMul, goodsName, listOf } from '@/format'
import type { Row } from '@/format/row'

export interface Goods extends Row {
  /** The quantity being edited; GOODS_WEIGHT is the server's value. */
  goodsWeight: number | string
}
export interface Group extends Row {
  INTENT_BILLCODE: string
  supplier: string
  goods: Goods[]
  on: boolean
}

/** The listing's remaining quantity; NaN if unknown. */
const leftOf = ({ HANG_WEIGHT2 }: Row) => (isNull(HANG_WEIGHT2) ? NaN : Number(HANG_WEIGHT2))
export const isSoldOut = (row: Row) => leftOf(row) === 0

function goodsOf(row: Row): Goods {
  const tooMuch = Number(row.HANG_TYPE) === 1 && Number(row.GOODS_WEIGHT) > leftOf(row)
  return { ...row, goodsWeight: tooMuch ? row.HANG_WEIGHT2 : row.GOODS_WEIGHT }
}

/** Sorted by their codes: iOS hands an answer's keys over in any order, which may change with each load. */
export const groupsOf = (groupList: Row | undefined): Group[] =>
  Object.entries(groupList ?? {})
    .map(([INTENT_BILLCODE, rows]) => {
      const goods = listOf(rows).map(goodsOf)
      return { INTENT_BILLCODE, supplier: goods[0]?.H_COMPANY_NAME || '-', on: false, goods }
    })
    .filter(({ goods }) => goods.length)
    .sort((one, other) => one.INTENT_BILLCODE.localeCompare(other.INTENT_BILLCODE, 'en', { numeric: true }))

/** The error message for a quantity out of bounds, if any. Without a minimum, 0.001 is enough. */
export function boundsFault(goods: Goods, named = false): string | undefined {
  const { SATRT_ORDER_WEIGHT: least, HANG_WEIGHT2: left, GOODS_METERING_UNIT: unit = '', goodsWeight } = goods
  const who = named ? `商品【${goodsName(goods)}】` : ''
  if (!(Number(goodsWeight) >= (Number(least) || 0.001))) return `${who}采购量不得小于起购量【${least ?? ''}${unit}】`
  if (Number(left) && Number(goodsWeight) > Number(left)) return `${who}采购量不得大于余量【${left}${unit}】`
}

export function useChosen(groups: () => Group[]) {
  const chosen = reactive(new Set<Goods>())
  const choose = (goods: Goods, on: boolean) => (on && !isSoldOut(goods) ? chosen.add(goods) : chosen.delete(goods))
  const turn = (group: Group, on: boolean) => {
    group.on = on
    for (const goods of group.goods) choose(goods, on)
  }
  return {
    has: (goods: Goods) => chosen.has(goods),
    get rows() {
      return [...chosen] as Goods[]
    },
    get all() {
      return groups().length > 0 && groups().every(group => group.on)
    },
    get weight() {
      return accAdd(...[...chosen].map(goods => goods.goodsWeight))
    },
    get money() {
      return accAdd(...[...chosen].map(goods => accMul(goods.GOODS_INPRICE, goods.goodsWeight)))
    },
    /** After the rows have come anew: what is no longer there can't be ordered. */
    keepThere() {
      const there = groups().flatMap(({ goods }) => goods)
      for (const goods of [...chosen]) if (!there.includes(goods as Goods) || isSoldOut(goods)) chosen.delete(goods)
      for (const group of groups()) {
        const offered = group.goods.filter(goods => !isSoldOut(goods))
        group.on = !!offered.length && offered.every(goods => chosen.has(goods))
      }
    },
    clear() {
      chosen.clear()
      for (const group of groups()) group.on = false
    },
    /** A group is marked once all its rows are; sold-out ones can't be. */
    tap(group: Group, goods: Goods) {
      if (isSoldOut(goods)) return
      choose(goods, !chosen.has(goods))
      group.on = group.goods.every(each => chosen.has(each))
    },
    tapGroup: (group: Group) => turn(group, !group.on),
    tapAll(on: boolean) {
      for (const group of groups()) turn(group, on)
    },
  }
}
