/** Goods of a catalogue as the cargo of a transport. */
import { fieldsOrBlanks } from '@/format'
import { choose, type PagePath } from '@/navigation'
import type { Row } from '@/ui'

const DETAILS = ['GOODS_MATERIAL', 'GOODS_SPEC', 'PRODUCTAREA_NAME', 'GOODS_SPEC1', 'GOODS_SPEC2', 'GOODS_SPEC3', 'GOODS_SPEC4']

/** What the goods lack becomes an empty text. A key that is left out of a save would keep the former goods' value on the server. */
export function goodsIntoRecord(record: Row, goods: Row, { details = false } = {}) {
  record.CARGO_CODE = goods.PR_WZ_CODE ?? ''
  record.CARGO_CATEGORY = goods.PNTREE_NAME ?? ''
  record.CARGO_NAME = goods.PARTSNAME_NAME ?? ''
  if (details) Object.assign(record, fieldsOrBlanks(goods, DETAILS))
}

/** The one row that a chooser page hands back; nothing when it was left. */
export const chooseGoods = async (path: PagePath, query?: Row) => (await choose(path, query))?.[0]

/** What fills a cargo field: `chooser('货物名称', 'CARGO_NAME', cargoFrom(path))`. With `details`, material, size and origin come too. */
export const cargoFrom = (path: PagePath, options?: { details?: boolean }) => async (record: Row) => {
  const goods = await chooseGoods(path)
  if (goods) goodsIntoRecord(record, goods, options)
}
