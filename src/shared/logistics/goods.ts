/** Goods of a catalogue as the cargo of a transport. */
import { choose, type PagePath } from '@/navigation'
import type { Row } from '@/ui'

const DETAILS = ['GOODS_MATERIAL', 'GOODS_SPEC', 'PRODUCTAREA_NAME', 'GOODS_SPEC1', 'GOODS_SPEC2', 'GOODS_SPEC3', 'GOODS_SPEC4']

/** What the goods lack is left without a value, so that nothing of the former goods stays behind. */
export function goodsIntoRecord(record: Row, goods: Row, { details = false } = {}) {
  Object.assign(record, { CARGO_CODE: goods.PR_WZ_CODE, CARGO_CATEGORY: goods.PNTREE_NAME, CARGO_NAME: goods.PARTSNAME_NAME })
  if (details) for (const key of DETAILS) record[key] = goods[key]
}

/** The one row that a chooser page hands back; nothing when it was left. */
export const chooseGoods = async (path: PagePath, query?: Row) => (await choose(path, query))?.[0]

/** What fills a cargo field: `chooser('货物名称', 'CARGO_NAME', cargoFrom(path))`. With `details`, material, size and origin come too. */
export const cargoFrom = (path: PagePath, more?: { details?: boolean }) => async (record: Row) => {
  const goods = await chooseGoods(path)
  if (goods) goodsIntoRecord(record, goods, more)
}
