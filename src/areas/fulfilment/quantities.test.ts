/*
 * Checks the rules for typed quantities at each moment they apply: when a line is first shown,
 * when its box is left, and when the form is saved. Messages go to a mock, so that they can be
 * counted.
 */
import { expect, test, vi } from 'vitest'
import { inEach, problem } from '@/ui/form/fields'
import { refusedSince } from '@/ui/page/acting'
import type { Row } from '@/ui/screen'
import { limited, notEmpty, total, untyped, within, type Limit } from './quantities'

/**
 * `vi.mock` is moved above the imports, so its factory needs a mock that exists by then;
 * `vi.hoisted` provides that.
 */
const said = vi.hoisted(() => vi.fn())
vi.mock('@/phone/messages', () => ({ say: said }))

const limit: Limit = { key: 'TYPED', left: 'LEFT', refusal: '超出', excess: '不可大于可发货量', missing: '不能为空' }
const line = (TYPED: unknown, LEFT: unknown = '0.3') => ({ PARTSNAME_NAME: '焦煤', TYPED, LEFT })

// 0.3 of 0.3 passes, while one millionth more empties the box and gives one message.
test.each([
  ['0.3', '0.3', 0],
  [' 0.300001', '', 1],
  ['0', '0', 0],
])('a box left with %s keeps "%s"', (typed, kept, times) => {
  // All cases share the mock, and calls from earlier ones would be counted too.
  said.mockClear()
  const row: Row = line(typed)
  limited('发货量', limit).leave!(row)
  expect([row.TYPED.trim(), said.mock.calls.length]).toEqual([kept, times])
})

// "." holds no figure, so it counts as missing. With nothing wrong `at` is -1, and `lines[-1]` is
// undefined, just like the row that wasn't found.
test.each([
  [[line('0.1'), line('')], '不能为空', 1],
  [[line('.'), line('9')], '不能为空', 0],
  [[line('0'), line('1')], '【焦煤】不可大于可发货量', 1],
  [[line('1', null)], '【焦煤】不可大于可发货量', 0],
  [[line('0'), line('0.3')], undefined, -1],
])('the first line that fails is named and marked: %j', (lines, message, at) => {
  const found = problem({ lines }, [inEach('lines', [within(limit)])])
  expect([found?.message, found?.row]).toEqual([message, lines[at]])
})

// With -2 left the limit is taken as 0, so the box starts with "0" and passes. With 0.3 left it
// starts empty and the check refuses it.
test.each([
  ['0', '0'],
  ['-2', '0'],
  ['0.3', ''],
])('where all lines are sent, one with %s left starts with "%s", and again after a refusal', (left, held) => {
  const always = { ...limit, sendsAll: true }
  const row = untyped(line(0, left), always)
  expect([row.TYPED, !problem(row, [within(always)])]).toEqual([held, !!held])
  row.TYPED = '5'
  const before = performance.now()
  limited('发货量', always).leave!(row)
  // The tap that left the box must not send what came back into it.
  expect([row.TYPED, refusedSince(before)]).toEqual([held, true])
})

test('lines of which nothing is left go along, but not alone', () => {
  const check = notEmpty('detail', limit) as (form: object) => unknown
  expect(
    [
      ['0', '2'],
      ['0', '0'],
    ].map(typed => !!check({ detail: typed.map(text => line(text)) })),
  ).toEqual([false, true])
})

// The long sum has 19 digits, more than a JavaScript number can hold exactly.
test('sums are exact, and empty until something is typed', () => {
  expect(total([line('0.1'), line('0.2'), line('')], 'TYPED')).toBe('0.3')
  expect(total([line('1234567890123.123456'), line('0.000001')], 'TYPED')).toBe('1234567890123.123457')
  expect(total([line(''), line(undefined)], 'TYPED')).toBe('')
})
