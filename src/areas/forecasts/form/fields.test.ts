import { beforeEach, expect, test, vi } from 'vitest'
import { chooseOne, isField, type Field, type Row } from '@/ui'
import type { KindName } from '../kinds'
import { forms } from './forms'

vi.mock('@/ui', async importOriginal => ({ ...(await importOriginal<object>()), chooseOne: vi.fn() }))
beforeEach(() => void vi.mocked(chooseOne).mockReset())

/** The field with this label, in the header or in the rows of a tab. */
function fieldOf(kind: KindName, form: Row, label: string, tab?: string) {
  const { sections, tabs } = forms[kind].layout({ form, isNew: true })
  const lines = tab ? tabs.find(({ title }) => title === tab)!.lines : Object.values(sections).flat()
  return lines.find(line => isField(line) && line.label === label) as Field
}

const port = { WAREHOUSE_CODE: 'P01', WAREHOUSE_NAME: '澄州港' }
const work = { PR_WORK_TYPE: '倒垛' }

test.each<[KindName, string, Row, boolean]>([
  ['dispersal', '港口', { ...port, detailList: [{}] }, true],
  ['dispersal', '港口', { ...port, detailList: [] }, false],
  // Stock may come without its port. Then somebody must be able to name it.
  ['dispersal', '港口', { detailList: [{}] }, false],
  ['transfer', '仓库', { ...port, detailList: [{}] }, true],
  ['inPort', '港口', { ...port, ...work, detailList: [{}] }, true],
  ['inPort', '港口', { ...port, ...work, detailList: [] }, false],
  ['inPort', '作业方式', { ...port, ...work, detailList: [{}] }, true],
  ['inPort', '作业方式', { ...port, detailList: [{}] }, false],
  // These goods are not in the port yet.
  ['direct', '港口', { ...port, detailList: [{}] }, false],
  ['receiving', '港口', { ...port, detailList: [{}] }, false],
])('%s: whether %s is locked with %j', (kind, label, form, locked) => expect(!!fieldOf(kind, form, label).disabled?.(form)).toBe(locked))

const place = { GOODS_CODESTR10: 'A区', GOODS_CODESTR10CODE: 'A', GOODS_CODESTR1: 'A区01', GOODS_CODESTR1CODE: 'A01' }
const gone = { GOODS_CODESTR1: '', GOODS_CODESTR1CODE: '' }

test.each<KindName>(['direct', 'receiving'])('%s: another port empties the places in it, the same one again does not', async kind => {
  const form: Row = { ...port, jzxList: [{ ...place }, {}] }
  const choose = async (code: string, name: string) => {
    vi.mocked(chooseOne).mockResolvedValueOnce({ code, name })
    await fieldOf(kind, form, '港口').fill!(form)
    return form.jzxList
  }
  expect(await choose('P01', '澄州港')).toEqual([place, {}])
  expect(await choose('P02', '临江港')).toEqual([{ ...gone, GOODS_CODESTR10: '', GOODS_CODESTR10CODE: '' }, {}])
  expect(form).toMatchObject({ WAREHOUSE_CODE: 'P02', WAREHOUSE_NAME: '临江港' })
})

test.each<KindName>(['direct', 'receiving'])('%s: another area empties the place in it', async kind => {
  const container: Row = { ...place }
  vi.mocked(chooseOne).mockResolvedValueOnce({ code: 'B', name: 'B区' })
  await fieldOf(kind, { jzxList: [container] }, '库区', '集装箱').fill!(container)
  expect(container).toEqual({ ...gone, GOODS_CODESTR10: 'B区', GOODS_CODESTR10CODE: 'B' })
})

test('direct: another kind of contract empties the kind of work, which was offered for the former', async () => {
  const form: Row = { PR_CONTRACT_WORK_TYPE: '车船直取', PR_WORK_TYPE: '皮带直取', PR_WORK_TYPECODE: '7' }
  vi.mocked(chooseOne).mockResolvedValueOnce({ code: '2', name: '汽运直取' })
  await fieldOf('direct', form, '合同作业方式').fill!(form)
  expect(form).toMatchObject({ PR_CONTRACT_WORK_TYPE: '汽运直取', PR_WORK_TYPE: '', PR_WORK_TYPECODE: '' })
})
