/*
 * Drives usePart with requests that are answered by hand, so that answers can overtake each other,
 * be refused or get lost. Each request adds its record to asked and a function to answers, under
 * the same index; calling that function ends the request. The tests load tabs, end requests in a
 * chosen order and look at content and again. The mocked explain records the message of a refusal.
 */
import { expect, test, vi } from 'vitest'
import type { Operation, Row } from '@/protocol/request'
import { usePart } from './part'

const explain = vi.hoisted(() => vi.fn())
vi.mock('@/protocol/request', () => ({ explain }))

/** A part whose requests are answered by hand: with rows, with a refusal, or not at all. */
function begin() {
  const asked: Row[] = []
  const answers: ((rows?: string[] | 'refused') => Promise<void>)[] = []
  const ask: Operation = (record = {}, success, failure) => {
    asked.push(record)
    return new Promise(end =>
      answers.push(async rows => {
        if (rows === 'refused') failure?.({ message: '系统繁忙' })
        else if (rows) success?.({ data: rows })
        // Ends the request in each case; without rows neither callback has run, which is how an
        // answer gets lost.
        end()
        // Gives the part time to react before the test looks at it.
        await new Promise(resolve => setTimeout(resolve))
      }),
    )
  }
  return { asked, answers, part: usePart<string[]>(ask, ({ data }) => data ?? []) }
}

test('the rows are those that were asked for last, and stay until newer ones come', async () => {
  const { answers, part } = begin()
  part.load({ tab: 1 })
  part.load({ tab: 2 })
  await answers[1]!(['second'])
  await answers[0]!(['first'])
  expect(part.content).toEqual(['second'])

  // Requests 0 and 1 are used up, so the lost one is 2 and the refused one 3.
  for (const [nth, outcome] of [undefined, 'refused' as const].entries()) {
    part.load({ tab: 2 })
    expect(part.content).toEqual(['second'])
    await answers[2 + nth]!(outcome)
    expect(part).toMatchObject({ content: ['second'], again: undefined })
  }
})

test('another tab never shows the rows of the last one, whatever comes', async () => {
  const { answers, part } = begin()
  part.load({ tab: 1 })
  await answers[0]!(['first'])
  part.load({ tab: 2 })
  expect(part.content).toBeUndefined()
  // An overtaken request that fails says nothing about the present one.
  part.load({ tab: 3 })
  await answers[1]!()
  expect(part).toMatchObject({ content: undefined, again: undefined })
  await answers[2]!('refused')
  expect(part).toMatchObject({ content: [], again: undefined })
  expect(explain).toHaveBeenLastCalledWith('系统繁忙')
})

test('a lost answer is asked for again as often as it takes', async () => {
  const { asked, answers, part } = begin()
  part.load({ tab: 2 })
  await answers[0]!()
  for (const nth of [1, 2]) {
    part.again!()
    expect(part.again).toBeUndefined()
    await answers[nth]!()
  }
  part.again!()
  await answers[3]!(['second'])
  expect(part).toMatchObject({ content: ['second'], again: undefined })
  // One load and three calls of again, each with the same record.
  expect(asked).toEqual(Array(4).fill({ tab: 2 }))
})
