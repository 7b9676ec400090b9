/** Every page of the app opens with whatever the server answers, without an uncaught error, and can be left. It grows with the page table. */
import { table, type PagePath } from '../src/areas/pages'
import { expect, test } from './app'
import type { Inside } from './inside'

declare global {
  interface Window {
    inside: Inside
  }
}

/** Whoever has business on a page; all others are opened by the buyer. */
const people: [path: RegExp, user: string][] = [
  [/regulator/, 'regulator'],
  [/storager/, 'keeper'],
  [/funder|Zj$/, 'funder'],
  [/supply|fund\//, 'borrower'],
  [/seller|coSeller/i, 'seller'],
]
const personOf = (path: string) => people.find(([part]) => part.test(path))?.[1] ?? 'buyer'

/** What other screens hand over; thin, as after an address that somebody kept. */
const QUERY = { code: 'X1', type: 'detail', id: '1', PROJECT_CODE: 'X1', MID: '1', data: { MID: '1' } }

const answers = { usual: undefined, thin: { code: 0 }, refused: { code: 1, message: '服务繁忙' } }
const users = [...new Set(Object.keys(table).map(personOf))]

for (const [kind, answer] of Object.entries(answers))
  for (const user of users)
    test(`the pages of ${user}: ${kind} answers`, async ({ open }) => {
      const paths = Object.keys(table).filter(path => personOf(path) === user) as PagePath[]
      test.setTimeout(30_000 + paths.length * 1000)
      const page = await open(user, '', undefined, '/journeys/inside.html')
      if (answer) await page.route(/qvpaas/, route => route.fulfill({ json: answer }))
      for (const path of paths) {
        const shown = await page.evaluate(
          async ([path, query]) => {
            window.inside.relaunch('/pages/index/indexAll')
            try {
              window.inside.open(path, query)
            } catch (fault) {
              return String(fault)
            }
            await window.inside.settled()
            const drawn = [...document.querySelectorAll('.page')].filter(each => each.checkVisibility())
            return drawn.length === 1 && drawn[0]!.textContent ? 'drawn' : `${drawn.length} pages drawn`
          },
          [path, QUERY] as const,
        )
        expect(shown, path).toBe('drawn')
        await page.evaluate(() => window.inside.backBy(9))
        expect(await page.evaluate(() => window.inside.top.value!.route.tab || window.inside.top.value!.path), `${path} can be left`).toBe(
          true,
        )
      }
    })
