/** Goods of a catalogue as the cargo of a transport. */
import { isNull } from '@/checks'
import { fieldsOrBlanks } from '@/format'
import { choose, type PagePath } from '@/navigation'
import { comps, type Choices } from '@/protocol/lists'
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

const nameOf = (row: Row) => row.PARTSNAME_NAME ?? row.name

/** The catalogue for a wheel, where one line must tell apart goods of one name. The plain name stays in PARTSNAME_NAME. */
export const goodsWithGrade: Choices = async (...asked) => {
  const found = await comps.portGoodsName(...asked)
  if (!found) return
  const result = found.result.map(row => {
    const parts = [nameOf(row), row.PR_WZ_CODE, row.GOODS_MATERIAL, row.GOODS_SPEC, row.PRODUCTAREA_NAME]
    return { ...row, PARTSNAME_NAME: nameOf(row), name: parts.filter(part => !isNull(part)).join(' ') }
  })
  return { ...found, result }
}

/** How far each search has come: the names that it has offered, and the last page that was asked for. */
const searches = new Map<string, { names: Set<unknown>; last: number }>()

/** The catalogue for a wheel whose field stores the name alone: each name once. Up to four pages without a new name are passed over. */
export const goodsNames: Choices = async (text = '', page = 1, filter, pageSize = 20, failure) => {
  const { names, last } = (page > 1 && searches.get(text)) || { names: new Set(), last: 0 }
  for (let next = last + 1; ; next++) {
    const found = await comps.portGoodsName(text, next, filter, pageSize, failure)
    if (!found) return
    const result = found.result.filter(row => !names.has(nameOf(row)) && names.add(nameOf(row)))
    const left = found.result.length ? Math.max(0, found.totalCount - next * pageSize) : 0
    if (!result.length && left && next < last + 5) continue
    searches.set(text, { names, last: next })
    // The wheel asks for more while it holds fewer rows than this.
    return { result, totalCount: names.size + left }
  }
}
