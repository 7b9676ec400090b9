/*
 * Runs the buttons of `useRows` on a reactive form and checks the rows left in it, the deleted
 * ones and the shown position. The second test awaits `run`, because adding waits for `make`.
 */
import { expect, test, vi } from 'vitest'
import { reactive } from 'vue'
import { useRows } from './rows'
import type { Row } from '../screen'

vi.mock('@/phone/messages', () => ({ say: vi.fn() }))

test('a copy shares nothing with its row and lacks its identity; a deleted row is kept once', () => {
  const form = reactive<Row>({ goods: [{ ID: 7, NAME: '煤', files: ['a'] }] })
  const group = useRows(form, 'goods', { copy: { with: { ID: null } }, remove: {} })
  const [copy, remove] = group.rowActions
  const loaded = form.goods[0]

  copy!.run(loaded)
  // If the copy shared its array, 'b' would also turn up in the deleted original below.
  form.goods[1].files.push('b')
  expect(group.at).toBe(1)

  remove!.run(loaded)
  // The row is already gone, so nothing is filtered out and `deleted` doesn't grow.
  remove!.run(loaded)
  expect(form.goods).toEqual([{ ID: null, NAME: '煤', files: ['a', 'b'] }])
  expect(group.deleted).toEqual([{ ID: 7, NAME: '煤', files: ['a'] }])
  expect(group.at).toBe(0)
})

test.each([
  ['joins the rows', { ID: 2 }, false, [1, 2], []],
  ['takes their place', [{ ID: 2 }, { ID: 3 }], true, [2, 3], [1]],
  ['changes nothing when the chooser was left', undefined, true, [1], []],
])('what is added %s', async (_, made, replaces, kept, deleted) => {
  const form = reactive<Row>({ goods: [{ ID: 1 }] })
  const group = useRows(form, 'goods', { add: { make: async () => made, replaces } })
  await group.actions[0]!.run(form)
  // An undefined result leaves row 1 in place even with `replaces` set.
  expect([group.rows, group.deleted].map(rows => rows.map(row => row.ID))).toEqual([kept, deleted])
})
