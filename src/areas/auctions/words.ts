/** The labels of an auction for each side. */
import type { Row } from '@/ui/screen'
import type { Side } from './places'
import { hasNoStart, startPrice } from './bidding/rules'

export const words = {
  buyer: { partner: '卖家单位', purpose: '网上竞价销售', step: '加价幅度', best: '当前最高报价：' },
  seller: { partner: '买家单位', purpose: '网上竞价采购', step: '降价幅度', best: '当前最低报价：' },
}

/**
 * With the unit 吨 this gives （元/吨）, without a unit just （元）.
 */
const inYuan = (line: Row) => `（元${line.PARTSNAME_WEIGHTUNIT ? '/' + line.PARTSNAME_WEIGHTUNIT : ''}）`
export const startLabel = (line: Row) => '起拍价' + inYuan(line)
export const stepLabel = (side: Side, line: Row) => words[side].step + inYuan(line)
/**
 * The check for no starting price comes first, so 无 shows even if the line carries a price. From
 * round 2 on the price is CURRENT_START_PRICE.
 */
export const startText = (bout: Row, line: Row) => (hasNoStart(bout) ? '无' : startPrice(bout, line))
