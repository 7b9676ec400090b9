/** Goods of a catalogue as the cargo of a transport. */
import { fieldsOrBlanks } from '@/format'
import { choose, type PagePath } from '@/navigation'
import type { Row } from '@/ui'

const DETAILS = ['GOODS_MATERIAL', 'GOODS_SPEC', 'PRODUCTAREA_NAME', 'GOODS_SPEC1', 'GOODS_SPEC2', 'GOODS_SPEC3', 'GOODS_SPEC4']

/** Missing values become "": if a save omitted the key, the server would keep the previous goods' value. */
export function goodsIntoRecord(record: Row, goods: Row, { details = false } = {}) {
  record.CARGO_CODE = goods.PR_WZ_CODE ?? ''
  record.CARGO_CATEGORY = goods.PNTREE_NAME ?? ''
  record.CARGO_NAME = goods.PARTSNAME_NAME ?? ''
  if (details) Object.assign(record, fieldsOrBlanks(goods, DETAILS))
}

/** Returns the row selected on a chooser page, or undefined if the user cancelled. */
export const chooseGoods = async (path: PagePath, query?: Row) => (await choose(path, query))?.[0]

/** Callback for a cargo field: `chooser('货物名称', 'CARGO_NAME', cargoFrom(path))`. `details` also copies material, size and origin. */
export const cargoFrom = (path: PagePath, options?: { details?: boolean }) => async (record: Row) => {
  const goods = await chooseGoods(path)
  if (goods) goodsIntoRecord(record, goods, options)
}
