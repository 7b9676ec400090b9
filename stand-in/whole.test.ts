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

test('every operation that a screen asks is answered', () => {
  const known = new Set(standIn.names())
  const asked = tables.flatMap(({ text }) => [...text.matchAll(/^\s+(\w+): (?:call|post|json|get)\(\s*'([^']+)'/gm)])
  const missing = asked
    .filter(([, operation]) => screens.some(text => new RegExp(`\\.${operation}\\b`).test(text)))
    .filter(([, , name]) => !known.has(name!) && !known.has(name!.split('?')[0]!))
  expect(asked.length).toBeGreaterThan(200)
  expect(missing.map(([, operation, name]) => `${operation} (${name})`)).toEqual([])
})
