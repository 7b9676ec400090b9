/*
 * Checks how catalogue goods become cargo fields and wheel rows. The catalogue request is replaced
 * by a mock that pages through seven local rows, so results follow from slicing alone. Progress
 * through names is kept in the module between calls, and asking for page 1 starts it afresh.
 */
import { expect, test, vi } from 'vitest'
import { comps } from '@/protocol/lists'
import { goodsIntoRecord, goodsNames, goodsWithGrade } from './goods'

test('what the new goods lack is sent empty, in place of what the former had', () => {
  const bill = { CARGO_NAME: '动力煤', CARGO_CODE: 'WZ10001', GOODS_SPEC: 'Q5500', GOODS_SPEC4: '块' }
  goodsIntoRecord(bill, { PARTSNAME_NAME: '焦粉', GOODS_MATERIAL: '干熄' }, { details: true })
  // JSON drops undefined keys, so this round trip shows that the blanks are really sent.
  const sent = JSON.parse(JSON.stringify(bill))
  expect(sent).toMatchObject({ CARGO_NAME: '焦粉', GOODS_MATERIAL: '干熄', CARGO_CODE: '', GOODS_SPEC: '', GOODS_SPEC4: '' })
})

const catalogue = ['动力煤 WZ1', '动力煤 WZ2', '动力煤 WZ3', '动力煤 WZ4', '焦煤 WZ5', '焦煤 ', '铝锭 WZ7'].map(row => {
  const [name = '', PR_WZ_CODE] = row.split(' ')
  return { name, PARTSNAME_NAME: name, PR_WZ_CODE, GOODS_SPEC: 'A1' }
})
vi.spyOn(comps, 'portGoodsName').mockImplementation(async (_, page = 1, _filter, size = 20) => ({
  result: catalogue.slice((page - 1) * size, page * size),
  totalCount: catalogue.length,
}))

test('a wheel tells the grades of one name apart, and leaves its plain name', async () => {
  const { result } = (await goodsWithGrade())!
  expect(result.map(({ name }) => name).slice(3)).toEqual(['动力煤 WZ4 A1', '焦煤 WZ5 A1', '焦煤 A1', '铝锭 WZ7 A1'])
  expect(result[3]).toMatchObject({ PARTSNAME_NAME: '动力煤', PR_WZ_CODE: 'WZ4' })
})

test('a wheel of names has each once, and each page brings a new one', async () => {
  const pages = async (...numbers: number[]) => {
    const seen = []
    for (const page of numbers) {
      const { result, totalCount } = (await goodsNames('', page, {}, 2))!
      seen.push([result.map(({ name }) => name).join(), totalCount])
    }
    return seen
  }
  // With two rows a page, the second call passes over page 2, which holds 动力煤 alone, and takes 焦煤
  // from page 3: two names plus one unread row make 3.
  const all = [
    ['动力煤', 6],
    ['焦煤', 3],
    ['铝锭', 3],
  ]
  expect(await pages(1, 2, 3, 1)).toEqual([...all, all[0]])
})

test('a wheel does not read a catalogue to its end where hundreds of goods have one name', async () => {
  const ask = vi.mocked(comps.portGoodsName).mockClear()
  // Page 1 takes one request; the next reads pages 2 to 6, then gives up.
  ask.mockImplementation(async () => ({ result: catalogue.slice(0, 1), totalCount: 999 }))
  expect([(await goodsNames())!.result.length, (await goodsNames('', 2))!.result.length, ask.mock.calls.length]).toEqual([1, 0, 6])
})
