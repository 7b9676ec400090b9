/*
 * Checks the lines of text that `outcome` writes about an inquiry's winners, for both ways in
 * which batches may be numbered.
 */
import { expect, test } from 'vitest'
import type { Row } from '@/ui/screen'
import { outcome } from './award'

/**
 * The origin differs by supplier on purpose: were it part of the goods' name, the offers for one
 * line would fall apart.
 */
const offer = (line: Row, batch: string, company: string, SELECTED_FLAG: unknown = 0) => ({
  ...line,
  PRICE_INQUIRY_BILLBATCH: batch,
  COMPANY_CODE: company,
  COMPANY_NAME: `${company}公司`,
  // Each supplier names the origin of what they offer.
  PRODUCTAREA_NAME: company,
  SELECTED_FLAG,
})
const coal = { PARTSNAME_NAME: '动力煤', GOODS_MATERIAL: '5500大卡' }
const coke = { PARTSNAME_NAME: '冶金焦' }

// Only in the third case does a company appear twice for the same goods, so only there is the
// batch added to the name. The flag comes as 1 and as '1', and both win.
test.each<[string, Row[], string[]]>([
  [
    'by the lines’ batches',
    [offer(coal, '1', '甲', 1), offer(coke, '2', '甲'), offer(coal, '1', '乙', '1'), offer(coke, '2', '乙')],
    ['动力煤 5500大卡：甲公司、乙公司（2家中选）', '冶金焦：无中选单位'],
  ],
  [
    'by the quotations’ batches',
    [offer(coal, '1', '甲', 1), offer(coke, '1', '甲'), offer(coal, '2', '乙'), offer(coke, '2', '乙', 1)],
    ['动力煤 5500大卡：甲公司', '冶金焦：乙公司'],
  ],
  [
    'with the same goods on two lines',
    [offer(coal, '1', '甲', 1), offer(coal, '2', '甲'), offer(coal, '1', '乙'), offer(coal, '2', '乙', 1)],
    ['动力煤 5500大卡（1）：甲公司', '动力煤 5500大卡（2）：乙公司'],
  ],
])('winners %s', (_, offers, lines) => {
  expect(outcome(offers)).toEqual(lines)
})
