/** The app and the stand-in belong together: whatever a screen asks, some area answers. */
import { readFileSync, readdirSync } from 'node:fs'
import { expect, test } from 'vitest'
import { standIn } from './server'

const files = (folder: string): string[] =>
  readdirSync(folder, { withFileTypes: true }).flatMap(each =>
    each.isDirectory() ? files(`${folder}/${each.name}`) : /\.test\.ts$/.test(each.name) ? [] : `${folder}/${each.name}`,
  )
const sources = files('src').map(file => ({ file, text: readFileSync(file, 'utf8') }))
const tables = sources.filter(({ file, text }) => /\bclient\(\s*\{/.test(text) && !file.endsWith('protocol/transport.ts'))
const screens = sources.filter(({ file }) => !file.startsWith('src/protocol/')).map(({ text }) => text.replace(/'.*?'/g, ''))

/** No screen asks these; another client has an operation of the same name. */
const NAMESAKES = [
  'com.quorin.scf.client.mobile.finance.apply.submit',
  'com.quorin.scf.client.mobile.finance.apply.goodsList',
  'com.quorin.scf.client.mobile.project.risk.service.list',
  'com.quorin.scf.client.mobile.common.companyInfo',
]

test('every operation that a screen asks is answered', () => {
  const known = new Set([...standIn.names(), ...NAMESAKES])
  const asked = tables.flatMap(({ text }) => [...text.matchAll(/^\s+(\w+): (?:call|post|json|get)\(\s*'([^']+)'/gm)])
  // Areas name their own operations as some common ones are named.
  const common = sources.find(({ file }) => file.endsWith('protocol/common.ts'))!.text
  const missing = asked
    .filter(({ 1: operation, input }) => {
      const use = new RegExp(`${input === common ? 'common' : ''}\\.${operation}\\b`)
      return screens.some(text => use.test(text))
    })
    .filter(([, , name]) => !known.has(name!) && !known.has(name!.split('?')[0]!))
  expect(asked.length).toBeGreaterThan(200)
  expect(missing.map(([, operation, name]) => `${operation} (${name})`)).toEqual([])
})
