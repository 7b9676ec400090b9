/** Goods that lie in the port already: stock lines as rows of a forecast. */
import { toRaw } from 'vue'
import { listOf } from '@/format'
import { choose } from '@/navigation'
import { halfChanges } from '@/shared/port/halfChanges'
import { type Row } from '@/ui'
import { ADDED } from './record'

/**
 * Returns the chosen stock lines as rows with their full available amounts. Fills in the header's warehouse if it is empty, and the
 * organisation, which isn't shown, also in place of that of goods that are all gone.
 */
export async function chooseStock(form: Row, own: (line: Row) => Row, extra?: Row) {
  const { WAREHOUSE_CODE, WAREHOUSE_NAME } = form
  const held = listOf(form.detailList)
  const goodsId = held
    .map(row => row.GOODS_CODEBILL)
    .filter(Boolean)
    .join(',')
  const lines = await choose('/pages/apps/portOperations/businessManagement/selectInventoryList', {
    ...extra,
    ...(WAREHOUSE_CODE && { WAREHOUSE_CODE, WAREHOUSE_NAME }),
    ...(goodsId && { goodsId }),
  })
  const last = lines?.at(-1)
  if (!lines || !last) return
  if (!form.WAREHOUSE_CODE) Object.assign(form, { WAREHOUSE_CODE: last.WAREHOUSE_CODE, WAREHOUSE_NAME: last.WAREHOUSE_NAME })
  if (!form.ORG_CODE || !held.length) Object.assign(form, { ORG_CODE: last.GOODS_ORG, DEPT_CODE: last.GOODS_DEPT })
  return lines.map((line): Row => ({
    ...line,
    code: '',
    GOODS_NUM: line.GOODS_SUPPLYNUM,
    GOODS_WEIGHT: line.GOODS_SUPPLYWEIGHT,
    ...own(line),
    ...ADDED,
  }))
}

export const STOCK_ON_HAND = '现货物资'

/** Keeps the amounts with which goods from the stock came into a form. They are not part of the rows, which are sent whole. */
export function useStockAmounts(form: Row) {
  const former = new WeakMap<Row, Row>()
  return {
    /** Call it whenever rows may have come. */
    note() {
      for (const row of listOf(form.detailList).map(toRaw)) {
        const { GOODS_CODEBILL, GOODS_NUM, GOODS_WEIGHT } = row
        if (GOODS_CODEBILL && !former.has(row)) former.set(row, { GOODS_NUM, GOODS_WEIGHT })
      }
    },
    halfChanges: () => halfChanges(listOf(form.detailList), 'GOODS_NUM', row => former.get(toRaw(row))),
  }
}
