/*
 * Checks the three exported functions of terms.ts: filling in placeholders and functions, cutting
 * out the text between markers, and marking differences. The filling tests share one order and one
 * fake warehouse lookup that knows only W01 and notes each code it is asked for.
 */
import { expect, test } from 'vitest'
import { getBetweenStr, termGetDiffText, termGetVarValue } from './terms'

/**
 * BUYER holds a function, a placeholder, a replacement pattern and a lone brace, all of which must
 * come out as typed.
 */
const order = {
  GOODS_MONEY: 100.5,
  GOODS_WEIGHT: 2.5,
  GOODS_PRICE: 4,
  SALE_DATE: '2024-05-06 15:07:09',
  NOTHING: 0,
  WAREHOUSE_CODE: 'W01',
  BUYER: '${2*3} #{GOODS_PRICE} $& }',
  detail: { GOODS_NAME: '焦煤', DETAIL_NO: 7, WAREHOUSE_CODE: 'W99' },
}
const asked: string[] = []
const findWarehouse = async (code: string) => {
  asked.push(code)
  return code === 'W01' ? { WAREHOUSE_NAME: '一号库', COMPANY_NAME: '澄港仓储' } : undefined
}

// A value of 0 counts as missing, so its placeholder stays, and so does a product of 0. `${2*3}`
// alone is left as it is, since a text without placeholders returns early; beside `#{BUYER}` it
// becomes 6.
test.each([
  ['#{GOODS_MONEY}元，大写#{GOODS_MONEY}元', '100.5元，大写100.5元'],
  ['#{NOTHING} #{MISSING}', '#{NOTHING} #{MISSING}'],
  ['#{DETAIL_GOODS_NAME} #{SUM_GOODS_NAME} #{SUM_DETAIL_NO}', '焦煤 焦煤 7'],
  ['#{WAREHOUSE_NAME}、#{WAREHOUSE_COMPANY}、#{WAREHOUSE_ADDR}', '一号库、澄港仓储、#{WAREHOUSE_ADDR}'],
  ['#{DETAIL_WAREHOUSE_NAME}', 'W99'],
  ['${#{GOODS_WEIGHT}*#{GOODS_PRICE}}元', '10元'],
  ['${#{MISSING}*#{GOODS_PRICE}}元', '${#{MISSING}*4}元'],
  ['#{GOODS_PRICE}：${0*5} ${甲*5} ${5} ${1.1*1.1}', '4：${0*5} ${甲*5} ${5} 1.21'],
  ['${qUtil.formatDate("#{SALE_DATE}")}', '2024年05月06日'],
  ['${qUtil.formatDate("#{MISSING}")}', '${qUtil.formatDate("#{MISSING}")}'],
  ['${2*3}', '${2*3}'],
  ['#{GOODS_\nMONEY} #{A=GOODS_MONEY}', '#{GOODS_\nMONEY} #{A=GOODS_MONEY}'],
  ['买方：#{BUYER}，${2*3}', '买方：${2*3} #{GOODS_PRICE} $& }，6'],
  ['', ''],
  [30, '30'],
])('the term %s reads %s', async (text, filled) => expect(await termGetVarValue(text, order, findWarehouse)).toBe(filled))

test('a term asks once for each warehouse, and is left alone without an order or its detail', async () => {
  asked.length = 0
  await termGetVarValue('#{WAREHOUSE_NAME}#{WAREHOUSE_COMPANY}', order, findWarehouse)
  expect(asked).toEqual(['W01'])
  expect(await termGetVarValue('#{GOODS_MONEY} ${2*3}', undefined, findWarehouse)).toBe('#{GOODS_MONEY} ${2*3}')
  expect(await termGetVarValue('#{SUM_GOODS_NAME}', { X: 1 }, findWarehouse)).toBe('#{SUM_GOODS_NAME}')
})

// The match runs from the first `#{` to the next `}`, giving `#{A#{B}`, and then loses every
// marker.
test('a marker within a name is dropped', () => expect(getBetweenStr('#{A#{B} #{C=D}', '#{', '}')).toEqual(['AB', 'C', 'D']))

const marked = (text: string) => text.replace(/<span style='background-color:#FEC8C8;'>(.*?)<\/span>/g, '[$1]')

// A run shorter than 3 counts only if it starts at most 5 characters ahead: "bc" is found behind
// KLMNO, but not behind KLMNOP. "bcd" is long enough to count at a distance of 7. A trailing [] is
// the empty rest, marked at the end.
test.each([
  ['ab', 'ab', 'ab', 'ab[]'],
  ['abcdef', 'abXcdef', 'abcdef', 'ab[X]cdef[]'],
  ['abcdef', 'abYdef', 'ab[c]def', 'ab[Y]def[]'],
  ['aKLMNObc', 'abc', 'a[KLMNO]bc', 'abc[]'],
  ['aKLMNOPbc', 'abc', 'a[K][L][MNOPbc]', 'a[b][c]'],
  ['aKLMNOPQbcd', 'abcd', 'a[KLMNOPQ]bcd', 'abcd[]'],
  ['xyab', 'yxab', 'x[y]ab', '[y]xab[]'],
  ['', 'ab', '', 'ab'],
  ['a<b>&', 'a<i>&', 'a&lt;[b]&gt;&amp;', 'a&lt;[i]&gt;&amp;[]'],
])('%s against %s', (value1, value2, marked1, marked2) => {
  const compared = termGetDiffText({ value1, value2 })
  expect([marked(compared.value1), marked(compared.value2)]).toEqual([marked1, marked2])
})
