/*
 * Pins down what the owner's and the keeper's checks accept on a receipt, and how its goods are
 * totalled, mapped, merged and given quality values. Most tests are tables whose rows hold just
 * the fields that differ from a valid base object; the base is spread first, so the changed field
 * wins and the shared object stays as it was. An expected undefined means that the input passes.
 * The tests don't depend on each other's order.
 */
import { expect, test } from 'vitest'
import { halfChanges } from '@/shared/port/halfChanges'
import type { Row } from '@/ui'
import { keeperReceiptCheck, receiptFormCheck } from './checks'
import { goodsMapper, linesAfter, totalOf } from './goods'
import { attributeHint, isMeant, prefilled, qualityOf } from './quality'

/**
 * Insured, with an end date one day after the start, so that the insurance rows below fail through
 * their own change alone.
 */
const form = {
  ...{ NAME: '动力煤', WAREHOUSE_NAME: '一号库', DATE_START: '2026-01-01', LOSS_STANDARD: '99.99', STOCK_APPLY_USER: '恒远' },
  ...{ STOCK_IN_FILE_PATH: 'a.pdf', QUALITY_FILE_PATH: 'b.pdf', INSURANCE_FLAG: '1', INSURANCE_CODE: 'B1', INSURANCE_USER_NAME: '海泰' },
  ...{ INSURANCE_AMOUNT: '100', INSURANCE_DATE_START: '2026-01-01', INSURANCE_DATE_END: '2026-01-02' },
}

// With two blank fields the name is reported first. A loss standard of the number 0 counts as
// filled in, while a lone space does not. Equal insurance dates are refused, since the end must be
// later. With INSURANCE_FLAG 0 even the amount 'x' passes.
test.each([
  [{ NAME: ' ', STOCK_HANDLER_CONTACT: '13800000001' }, undefined],
  [{ NAME: '', WAREHOUSE_NAME: '' }, '请输入仓单名称'],
  [{ STOCK_HANDLER_CONTACT: '138' }, '经办人联系方式格式错误'],
  [{ LOSS_STANDARD: 0 }, undefined],
  [{ LOSS_STANDARD: ' ' }, '请输入损耗标准'],
  [{ LOSS_STANDARD: '5.' }, '损耗标准格式错误,请输入数字,保留两位小数'],
  [{ LOSS_STANDARD: '100' }, '损耗标准必须小于100'],
  [{ INSURANCE_AMOUNT: '1.234' }, '保险金额格式错误,请输入数字,保留两位小数'],
  [{ INSURANCE_DATE_END: '2026-01-01' }, '保险有效期结束时间必须大于开始时间'],
  [{ INSURANCE_FLAG: 0, INSURANCE_AMOUNT: 'x' }, undefined],
])('a receipt with %o: %s', (changed, message) => {
  expect(receiptFormCheck.formValidate({ ...form, ...changed })?.message).toBe(message)
})

/**
 * Passes both checks as it stands: the count may be blank, and a weight equal to the available
 * weight is still allowed.
 */
const line = { GOODS_WEIGHT: '9.5', GOODS_COUNT: '', GOODS_PRICE: '0.1', AVAILABLE_WEIGHT: '9.5', AVAILABLE_COUNT: 10 }
const SECOND = '[物资信息]第[2]行物资'

// The columns are the owner's message, then the keeper's. The owner may enter six decimals of
// weight, the keeper two, so 1.123456 fails for the keeper alone. '10' against '9.5' must be
// compared as numbers, because as text '10' sorts first. A count without any available count is
// refused as too large.
test.each([
  [{}, undefined, undefined],
  [{ GOODS_WEIGHT: '1.123456' }, undefined, '重量格式错误，请填写数字，保留两位小数'],
  [{ GOODS_WEIGHT: '1.1234567' }, `${SECOND}[重量]格式错误，请填写数字，保留六位小数`, '重量格式错误，请填写数字，保留两位小数'],
  [{ GOODS_WEIGHT: '10' }, `${SECOND}[重量]不能大于可供重量`, '重量不能大于可供重量'],
  [{ GOODS_COUNT: '03' }, `${SECOND}[数量]格式错误，请输入整数`, undefined],
  [{ GOODS_COUNT: '1', AVAILABLE_COUNT: undefined }, `${SECOND}[数量]不能大于可供数量`, '数量不能大于可供数量'],
  [{ GOODS_PRICE: '' }, `${SECOND}[单价]必须填写`, '请填写物资单价'],
])('a second line with %o', (changed, owner, keeper) => {
  // The first line stays valid, so the owner's message has to carry the number 2.
  const goods = { damGoodsList: [line, { ...line, ...changed }] }
  expect([receiptFormCheck, keeperReceiptCheck].map(set => set.goodsValidate(goods)?.message)).toEqual([owner, keeper])
})

test('the total is exact and unrounded, and leaves out a line that is no number', () => {
  // 9.5 × 0.1 = 0.95 and 0.000003 × 0.1 = 0.0000003. The price 1.234 has three decimals, so that
  // line adds nothing instead of 6.17.
  const lines = [line, { GOODS_WEIGHT: '0.000003', GOODS_PRICE: '0.1' }, { GOODS_WEIGHT: '5', GOODS_PRICE: '1.234' }]
  expect(totalOf(lines)).toBe(0.9500003)
})

test.each([
  [{ GOODS_MARKETPRICE: 7, GOODS_PRICE: 6 }, 7],
  [{ GOODS_MARKETPRICE: '', GOODS_PRICE: 6 }, 6],
  [{ GOODS_PRICE: 6 }, 6],
  [{}, ''],
])('stock with %o is priced at %s', (prices, price) => expect(goodsMapper(prices).GOODS_PRICE).toBe(price))

test('choosing stock again keeps what was typed, and drops only a line that was seen and unticked', () => {
  // The held codes are numbers and the listed ones texts, so 1 and '1' must match as the same
  // goods.
  const held = [1, 2, 3].map(GOODS_CODEBILL => ({ ...line, GOODS_CODEBILL, QUALITY_STR: '灰分: 9%' }))
  const [again, unticked, added] = ['1', '2', '4'].map(GOODS_CODEBILL => ({ GOODS_CODEBILL, GOODS_SUPPLYWEIGHT: 80, GOODS_MARKETPRICE: 7 }))
  expect(linesAfter(held, [again!, unticked!, added!], [again!, added!])).toMatchObject([
    { GOODS_CODEBILL: 1, GOODS_WEIGHT: '9.5', GOODS_PRICE: '0.1', QUALITY_STR: '灰分: 9%', AVAILABLE_WEIGHT: 80 },
    held[2],
    { GOODS_CODEBILL: '4', GOODS_WEIGHT: 80, GOODS_PRICE: 7 },
  ])
})

const coal = goodsMapper({ GOODS_SUPPLYNUM: 612, GOODS_SUPPLYWEIGHT: 14_688, PARTSNAME_NUMUNIT: '件', PARTSNAME_WEIGHTUNIT: '吨' })

/**
 * The earlier figures are read from `former`, which a changed copy still carries because the
 * spread replaces just the named fields.
 */
const ask = (lines: Row[]) => halfChanges(lines, 'GOODS_COUNT', line => line.former)

// A question is due when one figure changed and the other did not. '14688.0' equals 14688, so it
// is no change; a blank count, or a supply count of 0, raises no question.
test.each([
  [{}, ''],
  [{ GOODS_COUNT: '612', GOODS_WEIGHT: '14688.0' }, ''],
  [{ GOODS_WEIGHT: '100' }, '第【2】行物资只修改了重量，数量仍为612件。\n'],
  [{ GOODS_COUNT: '4' }, '第【2】行物资只修改了数量，重量仍为14688吨。\n'],
  [{ GOODS_COUNT: '4', GOODS_WEIGHT: '100' }, ''],
  [{ GOODS_COUNT: '', GOODS_WEIGHT: '100' }, ''],
  [{ ...goodsMapper({ GOODS_SUPPLYNUM: 0, GOODS_SUPPLYWEIGHT: 500 }), GOODS_WEIGHT: '100' }, ''],
])('of a line with %o is asked %j', (changed, asked) => expect(ask([coal, { ...coal, ...changed }])).toBe(asked))

test('about many lines one sentence is asked', () => {
  const [recounted, reweighed] = [
    { ...coal, GOODS_COUNT: '4' },
    { ...coal, GOODS_WEIGHT: '100' },
  ]
  expect(ask([recounted, coal, reweighed])).toBe('第【1、3】行物资只修改了数量和重量中的一项，另一项未变。\n')
})

const ash = { MID: 1, ATTR_NAME: '灰分', ATTR_UNIT: '%', DROP_RULE: 2, DATA_TYPE: 1, NUM_ROUND: 1, MIN_VALUE: 0, MAX_VALUE: 100 }

test.each([
  [{ VALUE: '', MIN_VALUE: 10 }, undefined],
  [{ VALUE: ' ', IS_NEED: 1 }, '请输入【灰分】值'],
  [{ VALUE: '12.' }, undefined],
  [{ VALUE: '12.55' }, '【灰分】格式错误，请输入数字，保留一位小数'],
  [{ VALUE: '12.5', NUM_ROUND: 0 }, '【灰分】格式错误，请输入整数'],
  [{ VALUE: '-0.125', NUM_ROUND: undefined }, '【灰分】不能小于最小值0'],
  [{ VALUE: '100.5' }, '【灰分】不能大于最大值100'],
  [{ VALUE: '很高', DROP_RULE: 1 }, undefined],
])('an attribute with %o: %s', (changed, message) => {
  expect(receiptFormCheck.qualityItemValidate({ ...ash, ...changed })).toBe(message)
})

test.each([
  [{ NUM_ROUND: 2 }, '请输入数字,保留两位小数,最小值: 0,最大值: 100'],
  [{ NUM_ROUND: undefined }, '请输入整数'],
  [{ DATA_TYPE: 2 }, '请选择'],
  [{ DROP_RULE: 1, valueList: [{}] }, '请选择或输入'],
  [{ DROP_RULE: 0 }, '请输入'],
])('the hint of an attribute with %o', (changed, hint) => expect(attributeHint({ ...ash, ...changed })).toBe(hint))

test('saved values come back by their attribute, also when the list has changed', () => {
  const batch = { MID: 2, ATTR_NAME: '批号' }
  const saved = qualityOf([
    { ...batch, VALUE: 'A7' },
    { MID: 3, ATTR_NAME: '水分', VALUE: '' },
    { ...ash, VALUE: '0' },
  ])
  // The blank 水分 is left out, but '0' is a value and stays.
  expect(saved.QUALITY_STR).toBe('批号: A7; 灰分: 0%')
  // 灰分 was saved third and is asked for first, so values are found by attribute and not by
  // position.
  expect(prefilled([ash, { MID: 4 }], saved).map(({ VALUE }) => VALUE)).toEqual(['0', undefined])
  // Broken JSON must not throw; the attributes come back without values.
  expect(prefilled([ash], { QUALITY_JSON: '{' })).toEqual([ash])
})

test('values for a kind reach only the model that was named', () => {
  const lines = ['5500', '5000'].map(GOODS_MATERIAL => ({ PARTSNAME_NAME: '动力煤', GOODS_MATERIAL }))
  const reached = (PARTSNAME_NAME: string, GOODS_MATERIAL: string) => lines.map(each => isMeant(each, { PARTSNAME_NAME, GOODS_MATERIAL }))
  expect(reached('动力煤', '')).toEqual([true, true])
  expect(reached('动力煤', '5000')).toEqual([false, true])
  expect(reached('焦煤', '')).toEqual([false, false])
})
