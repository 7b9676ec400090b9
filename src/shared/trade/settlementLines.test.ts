/*
 * Each line is written as its label, a space and its formatted value, and only some of these texts
 * are looked for, so a further line in the list fails nothing.
 */
import { expect, test } from 'vitest'
import { read, type Row } from '@/ui/screen'
import { settlementLines } from './settlementLines'

const written = (row: Row, ...given: Parameters<typeof settlementLines>) =>
  settlementLines(...given).map(line => `${line.label} ${line.as!(read(row, line.value), row)}`)

test('a settled line of goods, and one of which nothing is known', () => {
  const line = { GOODS_WEIGHT: '35.125', PARTSNAME_WEIGHTUNIT: '吨', GOODS_INPRICE: 1000, GOODS_TAXRATE: 0.07 }
  expect(written(line)).toEqual(expect.arrayContaining(['结算量 35.125000吨', '结算单价 1,000.00元', '税率 7%']))
  expect(written({}, { quantity: '数量', noRate: '-' })).toEqual(expect.arrayContaining(['数量 0.00', '税额 ', '税率 -']))
})
