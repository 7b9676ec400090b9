/** The goods of an application: taken from the stock, and valued. */
import { isNum } from '@/checks'
import { accAdd, accMul, goodsInfo, unit, wareAreaPlace } from '@/format'
import { user } from '@/session'
import { chooseRows, is, type Line, type Operation, type Row } from '@/ui'
import { financeAssets } from '../api'

/** All that is free of a stock line, at the market's price. It needs quality values until the server says otherwise. */
export const goodsMapper = (stock: Row): Row => ({
  ...stock,
  WAREAREA_NAME: stock.GOODS_CODESTR10,
  WAREPLACE_NAME: stock.GOODS_CODESTR1,
  AVAILABLE_COUNT: stock.GOODS_SUPPLYNUM,
  AVAILABLE_WEIGHT: stock.GOODS_SUPPLYWEIGHT,
  GOODS_COUNT: stock.GOODS_SUPPLYNUM,
  GOODS_WEIGHT: stock.GOODS_SUPPLYWEIGHT,
  GOODS_PRICE: stock.GOODS_MARKETPRICE,
  GOODS_AMOUNT: stock.GOODS_MARKETAMOUNT,
  ALL_COUNT: 0,
  MUST_COUNT: 1,
})

/** Unrounded; nothing while weight or price is no number of its form. */
export const amountOf = ({ GOODS_WEIGHT, GOODS_PRICE }: Row) =>
  isNum(GOODS_WEIGHT, 6) && isNum(GOODS_PRICE) ? accMul(GOODS_WEIGHT, GOODS_PRICE) : undefined
export const totalOf = (lines: Row[]) => accAdd(...lines.map(amountOf))

const offerLines: Line[] = [
  { label: '库区位', value: row => wareAreaPlace(row, 'GOODS_CODESTR10', 'GOODS_CODESTR1') },
  { label: '可供数量', value: 'GOODS_SUPPLYNUM', as: unit('PARTSNAME_NUMUNIT', String), empty: '' },
  { label: '可供重量', value: 'GOODS_SUPPLYWEIGHT', as: unit('PARTSNAME_WEIGHTUNIT', String), empty: '' },
]

/** Lets the user tick stock of the form's warehouse, and gives it as goods lines. It opens with the keyword that it last had. */
export function useGoodsChooser(form: Row) {
  let PMSP_KEY = ''
  const ask: Operation = (record, ...callbacks) => {
    PMSP_KEY = record!.PMSP_KEY
    return financeAssets.getGoodsList(record, ...callbacks)
  }
  return async () => {
    const { WAREHOUSE_CODE, PLEDGE_TYPE, damGoodsList } = form
    const held = damGoodsList.map((line: Row) => line.GOODS_CODEBILL)
    const chosen = await chooseRows({
      title: '选择物资',
      from: {
        ask,
        // The server decides how long a page is.
        query: { pageSize: undefined, WAREHOUSE_CODE, PLEDGE_TYPE, COMPANY_CODE: user().memberCode },
        search: ['PMSP_KEY', '品名/型号/规格/产地'],
        preset: { PMSP_KEY },
        paging: 'numberRecord',
      },
      head: row => goodsInfo(row),
      lines: offerLines,
      already: row => is(row.GOODS_CODEBILL, ...held),
      nothing: '请选择物资',
    })
    return chosen?.map(row => goodsMapper({ ...row, checked: true }))
  }
}
