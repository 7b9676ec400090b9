/*
 * Pins the exact texts that the formats for cards and details write, for given and for missing
 * values. One record of goods serves as the row throughout: the table hands it to each format,
 * because `unit` reads its suffix there, and later tests spread it with single fields replaced. A
 * change to its values therefore shifts expectations in several tests.
 */
import { expect, test } from 'vitest'
import {
  count,
  countWeight,
  decimals,
  followed,
  goodsAttributes,
  goodsInfo,
  goodsName,
  measure,
  money,
  percent,
  quantity,
  unit,
  wareAreaPlace,
  weight,
  yesNo,
  yuan,
} from '.'

const goods = {
  PARTSNAME_NAME: '焦煤',
  GOODS_MATERIAL: '一级',
  GOODS_SPEC: '',
  PRODUCTAREA_NAME: '柳林',
  GOODS_COUNT: 1200,
  PARTSNAME_NUMUNIT: '件',
  GOODS_WEIGHT: 35.5,
  PARTSNAME_WEIGHTUNIT: '吨',
}

// The last column is the text for a missing value. 0.125 changes when cut to two decimals, so
// `quantity` writes six.
test.each([
  [yuan, 1234.5, '1,234.50元', '0.00元'],
  [money, 1234.5, '1,234.50', ''],
  [decimals(3), 2, '2.000', ''],
  [count, 1200, '1,200', ''],
  [weight, 1000.5, '1,000.5', ''],
  [quantity, 0.125, '0.125000', ''],
  [percent, 0.07, '7%', ''],
  [unit('PARTSNAME_WEIGHTUNIT'), 35.5, '35.50吨', ''],
  [unit('PARTSNAME_NUMUNIT', count), 1200, '1,200件', ''],
  [unit('NO_SUCH_FIELD'), 1, '1.00', ''],
  [followed('天'), 30, '30天', ''],
  [followed('%', money), 80, '80.00%', ''],
  [yesNo, '1', '是', '否'],
])('%o writes %s as %s, and nothing as "%s"', (as, value, text, missing) => {
  expect(as(value, goods)).toBe(text)
  expect([as('', goods), as(null, goods), as(undefined, goods)]).toEqual([missing, missing, missing])
})

test('a zero is a value', () => expect([money, percent, weight].map(as => as(0))).toEqual(['0.00', '0%', '0']))

test('goods by name, place and measure', () => {
  // The empty GOODS_SPEC leaves its double space here, while `goodsInfo` skips it.
  expect(goodsName(goods)).toBe('焦煤 柳林  一级')
  expect(goodsInfo(goods)).toBe('焦煤 一级 柳林')
  expect(wareAreaPlace({ WAREPLACE_NAME: 'B2' })).toBe('B2')
  expect(wareAreaPlace({})).toBe(' - ')

  const both = [
    { filed: 'GOODS_WEIGHT', unit: 'PARTSNAME_WEIGHTUNIT', digs: 3 },
    { filed: 'GOODS_COUNT', unit: 'PARTSNAME_NUMUNIT' },
  ]
  expect(measure(goods, both)).toBe('35.500吨/1,200.00件')
  // A zero count drops out together with its slash, even as the text '0'.
  expect(measure({ ...goods, GOODS_COUNT: '0' }, both)).toBe('35.500吨')
  expect(countWeight(goods)).toBe('1,200件/ 35.5吨')
  // Unlike the missing count, a zero weight is still written.
  expect(countWeight({ ...goods, GOODS_COUNT: null, GOODS_WEIGHT: 0 }, undefined, undefined, 3)).toBe('0.000吨')
  expect(countWeight(undefined)).toBe('')
})

test('further properties of goods come as text, as a list or not at all', () => {
  const list = [{ ATTR_NAME: '灰分', VALUE: 12, ATTR_UNIT: '%' }, { ATTR_NAME: '粒度' }]
  expect(goodsAttributes(JSON.stringify(list))).toBe('灰分:12%, 粒度:')
  expect(goodsAttributes(list)).toBe('灰分:12%, 粒度:')
  // '无' is no JSON and '{}' is no list; neither may throw.
  expect(['无', '{}', '', null].map(goodsAttributes)).toEqual(['', '', '', ''])
})
