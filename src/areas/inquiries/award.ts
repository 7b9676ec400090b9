import { is } from '@/checks'
import { goodsInfo, groupArr } from '@/format'
import type { Row } from '@/ui/screen'

/** The origin is each supplier's own. */
const goodsOf = (quotation: Row) => goodsInfo({ ...quotation, PRODUCTAREA_NAME: '' })

/**
 * Who wins each line of an inquiry, as its buyer has marked the quotations. A line is known by its goods, since the batch may be that of
 * the quotation. Only where a supplier offers the same goods twice do the batches tell the lines apart.
 */
export function outcome(quotations: Row[]) {
  const named = quotations.map(quotation => ({ ...quotation, goods: goodsOf(quotation) }))
  return groupArr(named, 'goods').flatMap(({ groupfield: goods, list }) => {
    const suppliers = new Set(list.map(({ COMPANY_CODE }) => COMPANY_CODE))
    if (suppliers.size === list.length) return [`${goods}：${winners(list)}`]
    return groupArr(list, 'PRICE_INQUIRY_BILLBATCH').map(line => `${goods}（${line.groupfield}）：${winners(line.list)}`)
  })
}

function winners(quotations: Row[]) {
  const names = quotations.filter(({ SELECTED_FLAG }) => is(SELECTED_FLAG, 1)).map(({ COMPANY_NAME }) => COMPANY_NAME)
  return (names.join('、') || '无中选单位') + (names.length > 1 ? `（${names.length}家中选）` : '')
}
