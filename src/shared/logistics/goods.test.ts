import { expect, test } from 'vitest'
import { goodsIntoRecord } from './goods'

test('what the new goods lack is sent empty, in place of what the former had', () => {
  const bill = { CARGO_NAME: '动力煤', CARGO_CODE: 'WZ10001', GOODS_SPEC: 'Q5500', GOODS_SPEC4: '块' }
  goodsIntoRecord(bill, { PARTSNAME_NAME: '焦粉', GOODS_MATERIAL: '干熄' }, { details: true })
  const sent = JSON.parse(JSON.stringify(bill))
  expect(sent).toMatchObject({ CARGO_NAME: '焦粉', GOODS_MATERIAL: '干熄', CARGO_CODE: '', GOODS_SPEC: '', GOODS_SPEC4: '' })
})
