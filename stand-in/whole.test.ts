/** Checks that every operation that a screen calls is answered by some area. */
import { readFileSync, readdirSync } from 'node:fs'
import { expect, test, vi } from 'vitest'
import { standIn } from './server'

// It searches all sources, which takes seconds on a busy machine.
vi.setConfig({ testTimeout: 60_000 })

const sources = readdirSync('src', { recursive: true, encoding: 'utf8' })
  .filter(file => /(?<!\.test)\.(ts|vue)$/.test(file))
  .map(file => readFileSync(`src/${file}`, 'utf8'))

/** The operations in all `client(…)` tables. Each table's text runs up to the start of the next. */
const rows = sources
  .flatMap(text => text.split(/^(?=.* = client\()/m).slice(1))
  .flatMap(table => {
    const client = /^export const (\w+)/.exec(table)?.[1]
    const found = table.matchAll(/(\w+): (?:call|post|json|get)\(\s*'([^'?]+)/g)
    return [...found].map(([, operation, name]) => ({ client, operation: operation!, name: name! }))
  })

const code = sources.map(text => text.replace(/'.*?'/g, ''))

const clients = new Set(rows.map(({ client }) => client))

/**
 * Screens often hold a client under another name (`const api = buys ? buyer : seller`). So an operation counts as asked where a file
 * names its client and calls it on anything but another client. A client that isn't exported may go by any name.
 */
function isAsked({ client, operation }: (typeof rows)[number]) {
  const files = code.filter(text => text.includes(`.${operation}`) && (!client || new RegExp(`\\b${client}\\b`).test(text)))
  const uses = files.flatMap(text => [...text.matchAll(new RegExp(`(\\w*)\\.${operation}\\b`, 'g'))])
  return uses.some(([, holder]) => !client || holder === client || !clients.has(holder))
}

test('every operation that a screen asks is answered', () => {
  const answered = new Set(standIn.names())
  const asked = rows.filter(isAsked)
  expect(asked.length).toBeGreaterThan(400)
  expect(asked.filter(({ name }) => !answered.has(name))).toEqual([])
})
