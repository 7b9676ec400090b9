/** Holds the app's tables of operations against the stand-in: what screens ask is answered, and what changes records is marked. */
import { readFileSync, readdirSync } from 'node:fs'
import { afterEach, expect, test, vi } from 'vitest'
import { areas } from './areas'
import type { Area } from './operations'
import { userNamed } from './people'
import { begin, Kind } from './records'
import { standIn } from './server'

// It searches all sources, which takes seconds on a busy machine.
vi.setConfig({ testTimeout: 60_000 })

afterEach(() => void vi.restoreAllMocks())

const sources = readdirSync('src', { recursive: true, encoding: 'utf8' })
  .filter(file => /(?<!\.test)\.(ts|vue)$/.test(file))
  .map(file => readFileSync(`src/${file}`, 'utf8'))

/** The operations in all `client(…)` tables. Each table's text runs up to the start of the next. */
const rows = sources
  .flatMap(text => text.split(/^(?=.* = client\()/m).slice(1))
  .flatMap(table => {
    const client = /^export const (\w+)/.exec(table)?.[1]
    const found = table.matchAll(/(\w+): (?:call|post|json|get)\(\s*'([^'?]+)([^)]*)/g)
    return [...found].map(([, operation, name, options]) => ({
      client,
      operation: operation!,
      name: name!,
      saves: options!.includes('saves: true'),
    }))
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

/** These look for a record to change, or add one, but may be repeated freely. */
const harmless = [
  // Counts the readers of an article.
  'com.quorin.ec.market.portal.channel.contents.readCount',
  // The stand-in makes a bill's papers when they are first listed.
  'comp/app/buyer/common/real/fileList.htm',
  // Each opens a signing or payment page anew. Nothing is signed or paid until the user does it there.
  'com.quorin.scf.client.mobile.contract.sign.url',
  'com.quorin.scf.manage.mobile.contract.sign.url',
  'com.quorin.scf.client.mobile.funder.contract.repurchase.createSignContract',
  'com.quorin.scf.client.mobile.payment.service.online.continue',
]

test('every operation that changes records is marked as one that saves', () => {
  begin()
  class Change extends Error {}
  for (const way of ['one', 'add'] as const)
    vi.spyOn(Kind.prototype, way).mockImplementation(() => {
      throw new Change()
    })
  const operations: Area = Object.assign({}, ...areas)
  const filled = new Proxy({}, { get: () => '9' })
  /** Some check the form before they look for a record, and refuse even this one, so their names count too. */
  function changes({ operation, name }: (typeof rows)[number]) {
    if (/save|submit|^(create|cancel|confirm)(?!Sign)/i.test(operation + name)) return true
    try {
      operations[name]?.(filled, userNamed('buyer'), { root: 'client', visitor: '', tokenId: '' })
    } catch (reason) {
      return reason instanceof Change
    }
  }
  const changing = rows.filter(row => changes(row) && !harmless.includes(row.name))
  expect(changing.length).toBeGreaterThan(100)
  expect(changing.filter(({ saves }) => !saves)).toEqual([])
})
