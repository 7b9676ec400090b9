/*
 * Builds the real layouts of the forecast kinds and calls the `disabled`, `then` and `filter` of
 * their fields on plain rows, without rendering anything. `fieldOf` finds a field by its label,
 * and `choose` plays the part of a user who picks something. The tests cover which choices are
 * locked while goods are held, which ones another choice empties, and what narrows the places on
 * offer.
 */
import { expect, test } from 'vitest'
import { isField, type Field, type Row } from '@/ui'
import type { KindName } from '../kinds'
import { forms } from './forms'

/** The field with this label, in the header or in the rows of a tab. */
function fieldOf(kind: KindName, form: Row, label: string, tab?: string) {
  const { sections, tabs } = forms[kind].layout({ form, isNew: true })
  const lines = tab ? tabs.find(({ title }) => title === tab)!.lines : Object.values(sections).flat()
  // An unknown label gives undefined despite the cast. The tests then fail on reading a property
  // of it, so a misspelt label can't pass as an unlocked field.
  return lines.find(line => isField(line) && line.label === label) as Field
}

const port = { WAREHOUSE_CODE: 'P01', WAREHOUSE_NAME: '澄州港' }
const work = { PR_WORK_TYPE: '倒垛' }

// A lock needs both a value under the key and at least one goods row, so the cases leave out one
// or the other. A field without any `disabled` counts as unlocked.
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

/**
 * An area (STR10) and a place within it (STR1), each with its name and its code.
 */
const place = { GOODS_CODESTR10: 'A区', GOODS_CODESTR10CODE: 'A', GOODS_CODESTR1: 'A区01', GOODS_CODESTR1CODE: 'A01' }
const gone = { GOODS_CODESTR1: '', GOODS_CODESTR1CODE: '' }

/** Another choice than the present one. */
function choose({ value, then }: Field, row: Row, name: string) {
  // The name is stored before `then` runs, so the follow-up sees the row as it is after the
  // choice.
  row[value] = name
  then!(row, { name })
}

test.each<KindName>(['direct', 'receiving'])('%s: another port empties the places in it, and another area the place', kind => {
  // The empty second container must stay empty: `clear` touches only keys that hold something and
  // adds no blank ones.
  const form: Row = { ...port, jzxList: [{ ...place }, {}] }
  choose(fieldOf(kind, form, '港口'), form, '临江港')
  expect(form.jzxList).toEqual([{ ...gone, GOODS_CODESTR10: '', GOODS_CODESTR10CODE: '' }, {}])

  const container: Row = { ...place }
  choose(fieldOf(kind, { jzxList: [container] }, '库区', '集装箱'), container, 'B区')
  expect(container).toMatchObject({ ...gone, GOODS_CODESTR10: 'B区' })
})

test.each<KindName>(['direct', 'receiving'])('%s: places are offered within the port alone, also in a container with an area', kind => {
  // The filter is bound to the form with port P01. The container's own area A must not appear in
  // its result.
  const { filter } = fieldOf(kind, port, '库位', '集装箱') as { filter: (container: Row) => Row }
  expect(filter(place)).toEqual({ WAREHOUSE_CODE: 'P01' })
})

test('direct: another kind of contract empties the kind of work, which was offered for the former', () => {
  // The code 7 has to go together with the name, or the bill would carry the code of work that is
  // no longer chosen.
  const form: Row = { PR_CONTRACT_WORK_TYPE: '车船直取', PR_WORK_TYPE: '皮带直取', PR_WORK_TYPECODE: '7' }
  choose(fieldOf('direct', form, '合同作业方式'), form, '汽运直取')
  expect(form).toMatchObject({ PR_CONTRACT_WORK_TYPE: '汽运直取', PR_WORK_TYPE: '', PR_WORK_TYPECODE: '' })
})
