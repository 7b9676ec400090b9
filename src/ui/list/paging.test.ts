/** Random steps on a list with ticks, while records come and go and answers are late, lost or overtaken, against what a user expects. */
import fc from 'fast-check'
import { expect, test } from 'vitest'
import { createApp } from 'vue'
import { useList } from './list'
import { useSelection } from './selection'
import type { Operation, Row } from '../screen'

const SERVER = ['a new record', 'a withdrawal', 'other prices'] as const
const LINE = ['an answer', 'the latest answer first', 'a lost answer'] as const
const USER = ['scroll', 'pull', 'search', 'reload in place', 'tick the first row', 'tick the last row'] as const
const STEPS = [...SERVER, ...LINE, ...USER]
type Step = (typeof STEPS)[number]

const idsOf = (rows: Row[]) => rows.map(row => row.MID)

/** A chooser's ticks outlast a pull and a search. Some servers answer a page beyond the last with the last one again. */
async function play(steps: Step[], isChooser: boolean, repeatsLastPage: boolean) {
  let newest = 20
  let price = 800
  // Newest first, 20 down to 1, so a record that comes or goes at the front moves the later ones
  // by one place, also across page borders.
  const records = Array.from({ length: newest }, (_, at) => newest - at)
  // Even ids are 动力煤 and odd ones 焦煤, so a search for 动力煤 finds 10 of the first 20: exactly one
  // full page.
  const find = (goods: string): Row[] =>
    records.map(MID => ({ MID, GOODS: MID % 2 ? '焦煤' : '动力煤', PRICE: price })).filter(row => row.GOODS.includes(goods))
  /** The records that have come or gone since page 1 was asked for. */
  let changes = 0

  const line: ((isLost?: boolean) => void)[] = []
  const ask: Operation = ({ pageNumber, GOODS } = {}, success) => {
    // Set back on asking, not on answering, since the rows below are read now too: an answer that
    // waits in line shows the records as they were when it was asked for.
    if (pageNumber === 1) changes = 0
    const rows = find(GOODS)
    // With 20 records page 3 becomes page 2; with none, `|| 1` keeps the page from becoming 0.
    const page = repeatsLastPage ? Math.min(pageNumber, Math.ceil(rows.length / 10) || 1) : pageNumber
    const answer = { code: 0, data: { result: rows.slice(page * 10 - 10, page * 10) } }
    // A lost answer still resolves, but success is not called.
    return new Promise(resolve => line.push(isLost => resolve(isLost ? undefined : void success?.(answer))))
  }

  const list = createApp({}).runWithContext(() => useList({ ask, search: ['GOODS', ''] }))
  const isAtEnd = () => list.ended && !list.anew
  const chosen = useSelection(list, { keepOverSearch: isChooser })
  let ticked: Row[] = []
  /** The user has pulled or searched, and no answer has come since. */
  let beginsAnew = false
  // Predicts the ticks when a first page comes: none after a pull or search, but after a reload in
  // place those whose record is there with the same price. A row ticked at 800 drops out once it
  // shows 801. A chooser keeps them all.
  list.onPage.push(isFirst => {
    if (!isFirst) return
    const isUnchanged = (row: Row) => list.rows.some(({ MID, PRICE }) => MID === row.MID && PRICE === row.PRICE)
    if (!isChooser) ticked = beginsAnew ? [] : ticked.filter(isUnchanged)
    beginsAnew = false
  })
  const tick = (row?: Row) => {
    if (!row) return
    chosen.tap(row)
    // Compared by id, since a later answer brings new objects for the same records.
    const others = ticked.filter(({ MID }) => MID !== row.MID)
    ticked = others.length < ticked.length ? others : [...ticked, row]
  }

  const take: Record<Step, () => unknown> = {
    'a new record': () => (changes++, records.unshift(++newest)),
    'a withdrawal': () => (changes++, records.shift()),
    'other prices': () => price++,
    'an answer': () => line.shift()?.(),
    'the latest answer first': () => line.pop()?.(),
    'a lost answer': () => line.shift()?.(true),
    scroll: () => list.asking || isAtEnd() || list.loadNext(),
    pull: () => ((beginsAnew = true), list.refresh()),
    search: () => {
      beginsAnew = true
      if (!isChooser) ticked = []
      list.filter.GOODS = list.filter.GOODS ? '' : '动力煤'
      list.find()
    },
    'reload in place': () => list.refreshInPlace(),
    'tick the first row': () => tick(list.rows[0]),
    'tick the last row': () => tick(list.rows.at(-1)),
  }
  const see = async (step: Step) => {
    take[step]()
    // Lets the promises that an answer has resolved run on before the list is looked at.
    await new Promise(setImmediate)
    expect(idsOf(list.rows), 'each record is in sight once').toEqual([...new Set(idsOf(list.rows))])
    expect(idsOf(chosen.rows.value).sort(), 'an action gets what was ticked').toEqual(idsOf(ticked).sort())
  }
  for (const step of steps) await see(step)
  // Brings in what is still due, oldest first, then scrolls to the end. The count makes a list
  // that never ends fail instead of looping forever.
  for (let left = 20; line.length || !isAtEnd(); left--) {
    expect(left, 'the list ends').toBeGreaterThan(0)
    await see(line.length ? 'an answer' : 'scroll')
  }
  const missing = idsOf(find(list.filter.GOODS)).filter(id => !idsOf(list.rows).includes(id))
  // Pages are cut by position: after page 1 with 20 to 11, withdrawing 20 makes page 2 start at 9,
  // so 10 is not seen.
  expect(missing.length, 'each change hides one record at most, until the next reload').toBeLessThanOrEqual(changes)
}

test('each record is in sight once, ticks stay, and the list ends with all there is', { timeout: 0 }, async () => {
  const plays = fc.asyncProperty(fc.array(fc.constantFrom(...STEPS), { size: 'max', maxLength: 30 }), fc.boolean(), fc.boolean(), play)
  const examples: [Step[], boolean, boolean][] = [
    [['a new record'], false, false],
    [['a new record', 'other prices'], false, false],
    [['an answer', 'scroll', 'an answer', 'reload in place', 'a new record'], false, false],
    // The second page is the first one again, but not the last.
    [Array(10).fill('a new record'), false, false],
    [[], false, true],
  ]
  // The fixed seed repeats the same plays on each run; the examples go first.
  await fc.assert(plays, { seed: 1, numRuns: 300, examples })
})
