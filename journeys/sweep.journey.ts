/**
 * Every page of the app, opened as its own screens open it, copes with whatever the server answers: it renders without an uncaught error
 * or a stray word such as "undefined", shows a refusal when there is one, and can be left.
 */
import { table, type PagePath } from '../src/areas/pages'
import { expect, test } from './app'
import { personOf, roads } from './roads'
import type { Sight } from './sweeping'

const PAGES_A_TEST = 30
const STRAY = /\bundefined|\bnull\b|NaN|\[object|Invalid Date/

function faultOf(answers: string, { drawn, text, asked, told, left }: Sight) {
  if (drawn !== 1) return `${drawn} pages drawn`
  if (STRAY.test(text)) return `shows "${STRAY.exec(text)![0]}"`
  if (!left) return 'can not be left'
  if (answers === 'usual' && text.includes('没有取到数据')) return 'gets no record'
  if (answers === 'refused' && asked && !told) return 'keeps the refusal to itself'
}

/** While working on a few pages: PAGES=waybill */
const paths = Object.keys(table).filter(path => new RegExp(process.env.PAGES ?? '').test(path)) as PagePath[]
for (const user of new Set(paths.map(personOf))) {
  const own = paths.filter(path => personOf(path) === user)
  for (let from = 0; from < own.length; from += PAGES_A_TEST) {
    const some = own.slice(from, from + PAGES_A_TEST)
    test(`the pages of ${user}, ${from + 1} to ${from + some.length}`, async ({ open }) => {
      test.setTimeout(30_000 + some.length * 6000)
      const page = await open(user, '', undefined, '/journeys/inside.html')
      await page.waitForFunction(() => window.inside?.top.value)
      const faults: string[] = []
      let current = ''
      page.on('pageerror', fault => faults.push(`${current}: ${fault.message}`))
      page.on(
        'console',
        line => line.type() === 'error' && /Error/.test(line.text()) && faults.push(`${current}: ${line.text().split('\n')[0]}`),
      )
      for (const path of some) {
        current = path
        const sights = await page.evaluate(([path, roads]) => window.inside.sweep(path, roads), [path, roads] as const)
        if (!sights) faults.push(`${path}: its road does not lead there`)
        else if (sights.usual!.path !== path) faults.push(`${path}: gives way to ${sights.usual!.path}`)
        for (const [answers, sight] of Object.entries(sights ?? {})) {
          const fault = faultOf(answers, sight)
          if (fault) faults.push(`${path}, ${answers} answers: ${fault}`)
        }
      }
      expect([...new Set(faults)]).toEqual([])
    })
  }
}
