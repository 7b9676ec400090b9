/*
 * Drives `useSectionRows` with an operation whose answers the test releases by hand, in the order
 * it chooses.
 */
import { expect, test } from 'vitest'
import type { Operation } from '@/protocol/request'
import { useSectionRows } from './sectionRows'

test('rows are those that were asked for last, and a refusal leaves them', async () => {
  const answers: ((list?: string[]) => void)[] = []
  const ask: Operation = (_, success) =>
    new Promise(end =>
      answers.push(list => {
        if (list) success?.({ data: { list } })
        end()
      }),
    )
  const { rows, load } = useSectionRows(ask)
  const [first, second] = [load(), load()]
  // The later request is answered first, so the late `first` must be dropped.
  answers[1]!(['second'])
  answers[0]!(['first'])
  await Promise.all([first, second])
  expect(rows.value).toEqual(['second'])

  const third = load()
  // Ending without calling `success` plays the refusal.
  answers[2]!()
  await third
  expect(rows.value).toEqual(['second'])
})
