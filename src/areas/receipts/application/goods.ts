/** The goods of an application: taken from the stock, and valued. */
import { ifNull, is, isNum } from '@/checks'
import { accAdd, accMul, goodsInfo, unit, wareAreaPlace } from '@/format'
import { user } from '@/session'
import { chooseRows, type Line, type Operation, type Row } from '@/ui'
import { financeAssets } from '../api'

/**
 * Makes a goods line of a stock line's whole available quantity, at market price or else at the price that it has.
 * It needs quality values until the server says not.
 */
export const goodsMapper = (stock: Row): Row => ({
  ...stock,
  checked: true,
  WAREAREA_NAME: stock.GOODS_CODESTR10,
  WAREPLACE_NAME: stock.GOODS_CODESTR1,
  AVAILABLE_COUNT: stock.GOODS_SUPPLYNUM,
  AVAILABLE_WEIGHT: stock.GOODS_SUPPLYWEIGHT,
  GOODS_COUNT: stock.GOODS_SUPPLYNUM,
  GOODS_WEIGHT: stock.GOODS_SUPPLYWEIGHT,
  former: { GOODS_COUNT: stock.GOODS_SUPPLYNUM, GOODS_WEIGHT: stock.GOODS_SUPPLYWEIGHT },
  GOODS_PRICE: ifNull(stock.GOODS_MARKETPRICE, stock.GOODS_PRICE),
  GOODS_AMOUNT: ifNull(stock.GOODS_MARKETAMOUNT, stock.GOODS_AMOUNT),
  ALL_COUNT: 0,
  MUST_COUNT: 1,
})

/** Weight times price, unrounded; undefined while either isn't a valid number. */
export const amountOf = ({ GOODS_WEIGHT, GOODS_PRICE }: Row) =>
  isNum(GOODS_WEIGHT, 6) && isNum(GOODS_PRICE) ? accMul(GOODS_WEIGHT, GOODS_PRICE) : undefined
export const totalOf = (lines: Row[]) => accAdd(...lines.map(amountOf))

const offerLines: Line[] = [
  { label: '库区位', value: row => wareAreaPlace(row, 'GOODS_CODESTR10', 'GOODS_CODESTR1') },
  { label: '可供数量', value: 'GOODS_SUPPLYNUM', as: unit('PARTSNAME_NUMUNIT', String), empty: '' },
  { label: '可供重量', value: 'GOODS_SUPPLYWEIGHT', as: unit('PARTSNAME_WEIGHTUNIT', String), empty: '' },
]

const sameStock = (one: Row) => (other: Row) => is(one.GOODS_CODEBILL, other.GOODS_CODEBILL)

/**
 * The goods lines after stock was chosen. An existing line keeps what was typed, and its available quantities are updated.
 * It is removed only if it was listed and left unticked, not if a keyword or paging hid it.
 */
export function linesAfter(held: Row[], listed: Row[], ticked: Row[]) {
  const chosen = ticked.map(goodsMapper)
  const kept = held.flatMap(line => {
    const now = chosen.find(sameStock(line))
    if (now) return { ...line, AVAILABLE_COUNT: now.AVAILABLE_COUNT, AVAILABLE_WEIGHT: now.AVAILABLE_WEIGHT }
    return listed.some(sameStock(line)) ? [] : line
  })
  return [...kept, ...chosen.filter(line => !held.some(sameStock(line)))]
}

/**
 * Lets the user tick stock of the form's warehouse, and returns the resulting goods lines. The picker remembers its last keyword until
 * another warehouse is chosen.
 */
export function useGoodsChooser(form: Row) {
  let PMSP_KEY = ''
  let searchedIn: unknown
  const ask: Operation = (record, ...callbacks) => {
    PMSP_KEY = record!.PMSP_KEY
    return financeAssets.getGoodsList(record, ...callbacks)
  }
  return async () => {
    const { WAREHOUSE_CODE, PLEDGE_TYPE, damGoodsList } = form
    // Of this opening alone: a page may still come for a sheet that was closed.
    const listed: Row[] = []
    if (!is(searchedIn, WAREHOUSE_CODE)) PMSP_KEY = ''
    searchedIn = WAREHOUSE_CODE
    const ticked = await chooseRows({
      title: '选择物资',
      from: {
        ask,
        // The server decides how long a page is.
        query: { pageSize: undefined, WAREHOUSE_CODE, PLEDGE_TYPE, COMPANY_CODE: user().memberCode },
        search: ['PMSP_KEY', '品名/型号/规格/产地'],
        preset: { PMSP_KEY },
        paging: 'numberRecord',
        take(row) {
          listed.push(row)
          return row
        },
      },
      head: row => goodsInfo(row),
      lines: offerLines,
      already: row => damGoodsList.some(sameStock(row)),
      nothing: '请选择物资',
    })
    return ticked && linesAfter(damGoodsList, listed, ticked)
  }
}
