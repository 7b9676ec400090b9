// @vitest-environment jsdom
/** Random steps of a user, the server and the line, held against what a user expects of a save. */
import fc from 'fast-check'
import { expect, test, vi } from 'vitest'
import { createApp, watch } from 'vue'
import { PAGE, top, type Page } from '@/navigation'
import { runBy } from '@/navigation/origin'
import { masksHere, toast } from '@/phone/messages'
import { client, post } from './client'
import { forgetOutcomes } from './outcomes'
import { explained } from './request'

// Pages as the user has them, which this floor may not import.
const { afterSuccess, useList, useRecord } = await import('@/ui')
const { closeSheets, sheets } = await import('@/ui/sheets/sheets')

const { load, look, save } = client({ load: post('load'), look: post('look'), save: post('save', { saves: true }) })
const UNKNOWN = '未收到答复，可能已经提交，请先核对'
const LOST = '请求超时，请稍候重试'
/** How long the word on a save stands at least before one that nobody asked for takes its place. */
const toBeRead: Record<string, number> = { 操作成功: 1500, 已冻结: 1500, [UNKNOWN]: 3000 }

let pages: Page[]
let waiting: { name: string; end: (body: string) => void }[]
/** The saves of the one bill that may have been carried out, for all that the user knows. */
let unsure: Set<unknown>
/** What the user has yet to be told, and when. */
let due: { text: string; time: number }[]
let faults: string[]
let since = 0

function hear(now?: { text: string }, { text: before } = { text: '' }) {
  const told = due.findIndex(({ text, time }) => text === now?.text && time === Date.now())
  if (told >= 0) due.splice(told, 1)
  else if ((!now || now.text === LOST) && Date.now() - since < toBeRead[before]!) faults.push(`${before} was gone too soon`)
  since = Date.now()
}

async function send(url: string) {
  const name = url.split('/').at(-1)!
  const body = await new Promise<string>(end => {
    waiting.push({ name, end })
    if (name === 'save' && unsure.size) faults.push('sent twice')
    if (name === 'save') unsure.add(end)
  })
  return { status: 200, text: async () => body }
}

/** The next request ends. After a save or a look, `words` tells what the user must hear; nobody asked for what a page loads by itself. */
function end(body: string, words: Record<string, string>, delay = 1500) {
  const { name = '', end } = waiting.shift() ?? {}
  if (words[name]) due.push({ text: words[name], time: Date.now() + delay })
  if (body) unsure.delete(end)
  end?.(body)
}

const tap = (run: () => unknown) => void (masksHere.value.length || sheets.length || runBy('user', run))

const steps: Record<string, () => unknown> = {
  wait: () => vi.advanceTimersByTimeAsync(1000),
  'wait longer': () => vi.advanceTimersByTimeAsync(2000),
  answer: () => end('{"code":0,"data":{"result":[{"CODE":"DD1"}]}}', { save: '操作成功' }, 0),
  refuse: () => end('{"code":1,"message":"已冻结"}', { save: '已冻结' }),
  lose: () => end('', { save: UNKNOWN, look: LOST }),
  overtake: () => waiting.reverse(),
  save: () => tap(() => save({ CODE: 'DD1' }, afterSuccess())),
  // The user has been asked first, and means it.
  'save again': () => sheets.length && (unsure.clear(), sheets[0]!.close(true)),
  look: () => tap(look),
  turn: () => (closeSheets(), (top.value = pages.find(page => page !== top.value))),
}
async function play(some: string[]) {
  for (const step of some) {
    await steps[step]!()
    await vi.advanceTimersByTimeAsync(0)
  }
}

async function begin() {
  closeSheets()
  top.value = undefined
  vi.clearAllTimers()
  forgetOutcomes()
  toast.value = undefined
  ;[waiting, unsure, due, faults] = [[], new Set(), [], []]
  pages = [useList, useRecord].map(use => {
    const page = (top.value = { route: {}, query: {} } as Page)
    const app = createApp({}).provide(PAGE, page)
    app.runWithContext(() => use({ ask: load }))
    return page
  })
  await play(['answer', 'answer'])
}

test('whoever saves learns the outcome, can read it, and sends nothing twice unasked', async () => {
  vi.useFakeTimers()
  vi.stubGlobal('fetch', send)
  watch(toast, hear, { flush: 'sync' })
  const some = fc.noBias(fc.array(fc.constantFrom(...Object.keys(steps)), { size: 'max', maxLength: 20 }))
  const property = fc.asyncProperty(some, async some => {
    await begin()
    const earlier = explained()
    await play(some)
    // A button is busy until the latest word has been said.
    let rests = explained() === earlier
    explained().then(() => (rests = true))
    await play(['wait longer'])
    expect({ faults, due, rests }).toEqual({ faults: [], due: [], rests: true })
  })
  // Each of these has failed once.
  const examples = [
    'save, lose, lose',
    'save, refuse, lose',
    'save, lose, wait longer, lose',
    'save, lose, refuse, turn, lose',
    'look, lose, look, lose',
  ]
  await fc.assert(property, { seed: 1, numRuns: 500, examples: examples.map(each => [each.split(', ')]) })
}, 0)
