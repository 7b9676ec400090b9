// @vitest-environment jsdom
/** How lists, records and saves handle late, lost and failed responses. */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { createApp } from 'vue'
import { PAGE, top, type Page } from '@/navigation'
import { actFor } from '@/navigation/origin'
import { masks, masksHere } from '@/phone/messages'
import { client, post } from '@/protocol/client'
import { comps } from '@/protocol/lists'
import { pagesOf, useList } from './list/list'
import { useActing } from './page/acting'
import { afterSuccess, onCodeZero } from './page/success'
import { useRecord } from './record/record'
import type { Operation, Row } from './screen'
import { tell } from './sheets/questions'
import { closeSheets, sheet, sheets } from './sheets/sheets'

const said = vi.hoisted(() => [] as string[])
vi.mock('@/phone/messages', async original => {
  const messages = await original<typeof import('@/phone/messages')>()
  return { ...messages, say: (text: string) => (said.push(text), messages.say(text)) }
})

const { ask, save } = client({ ask: post('comp/app/bill.htm'), save: post('comp/app/save.htm', { saves: true }) })

/** The requests that are on their way; a test answers them in any order. */
let waiting: ((body: string) => void)[]
async function answer(request: number, body: unknown) {
  await vi.advanceTimersByTimeAsync(0)
  waiting[request]!(typeof body === 'string' ? body : JSON.stringify(body))
  await vi.advanceTimersByTimeAsync(0)
}

let page: { route: object; pull?: () => unknown }
const onPage = <Made>(make: () => Made) => createApp({}).provide(PAGE, page).runWithContext(make)

beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllTimers()
  said.length = 0
  waiting = []
  actFor(undefined)
  top.value = (page = { route: { pullable: true } }) as Page
  vi.stubGlobal('fetch', () => new Promise(resolve => waiting.push(body => resolve({ status: 200, text: async () => body }))))
})

const failures = [
  ['a refusal', { code: 1, message: '已冻结错误代码：9' }, '已冻结'],
  ['a plain failure', { success: false, message: '已冻结' }, '已冻结'],
  ['another code', { code: 7, message: '已冻结' }, '已冻结'],
  ['no answer', '', '请稍后再试'],
] as const

describe('a list', () => {
  const rows = (name: string) => ({ code: 0, data: { result: [{ name }] } })

  test.each([rows('old'), { code: 1, message: 'old' }])('drops the late answer %j to an earlier search', async late => {
    const list = onPage(() => useList({ ask }))
    list.find()
    await answer(1, rows('new'))
    await answer(0, late)
    expect(list).toMatchObject({ rows: [{ name: 'new' }], refusal: undefined, asking: false })
  })

  test.each(failures)('keeps its rows and says why after %s to a pull', async (_, body, refusal) => {
    const list = onPage(() => useList({ ask }))
    await answer(0, rows('held'))
    page.pull!()
    await answer(1, body)
    expect(list).toMatchObject({ rows: [{ name: 'held' }], refusal, asking: false })
  })

  test('reloads all its pages after a save on another one, and swaps them together', async () => {
    const ten = (name: string) => ({ code: 0, data: { result: Array(10).fill({ name }) } })
    const list = onPage(() => useList({ ask }))
    await answer(0, ten('old'))
    list.loadNext()
    await answer(1, ten('old'))
    top.value = {} as Page
    save()
    await answer(2, { code: 0 })
    top.value = page as Page
    await answer(3, ten('new'))
    expect(list.rows.map(row => row.name)).toEqual(Array(20).fill('old'))
    await answer(4, ten('new'))
    expect(list.rows.map(row => row.name)).toEqual(Array(20).fill('new'))
  })

  test("keeps the user's place after a lost reload, and applies no filter unasked", async () => {
    const ten = (name: string) => ({ code: 0, data: { result: Array(10).fill({ name }) } })
    const list = onPage(() => useList({ ask, search: ['WORD', ''] }))
    await answer(0, ten('old'))
    list.loadNext()
    await answer(1, ten('old'))
    list.refreshInPlace()
    await answer(2, '')
    list.filter.WORD = 'typed, but not searched'
    list.refreshInPlace()
    await answer(3, ten('new'))
    await answer(4, '')
    // A tap on the message that it was lost.
    list.loadNext()
    await answer(5, ten('newest'))
    await answer(6, ten('newest'))
    expect(list).toMatchObject({ rows: Array(20).fill({ name: 'newest' }), highlighted: false, anew: false })
  })

  test('that is only read shows all equal payments of a contract', async () => {
    const list = onPage(() => useList({ ask }))
    for (const [at, count] of [10, 10, 10, 10, 3].entries()) {
      if (at) list.loadNext()
      await answer(at, { code: 0, data: { result: Array(count).fill({ CONTRACT_BILLCODE: 'HT1', MONEY: 5_000_000 }) } })
    }
    expect([list.rows.length, list.ended]).toEqual([43, true])
  })

  test.each([...failures, ['a page without rows', { code: 0, data: { page: { result: null, totalCount: 0 } } }, undefined] as const])(
    'of choices tells %s for what it is',
    async (_, body, refusal) => {
      const list = onPage(() => useList({ ask: pagesOf(comps.parseName) }))
      await answer(0, body)
      expect(list).toMatchObject({ rows: [], refusal, asking: false })
    },
  )
})

describe('a record', () => {
  test.each([...failures, ['an answer without it', { code: 0, data: null }, '请稍后再试'] as const])(
    'is refused after %s, and can be asked again',
    async (_, body, refusal) => {
      const record = onPage(() => useRecord({ ask }))
      expect(record.state).toBe('loading')
      await answer(0, body)
      expect(record).toMatchObject({ state: 'refused', refusal })
      record.reload()
      expect(record.state).toBe('loading')
      await answer(1, { code: 0, data: { SUM: 5 } })
      expect(record).toMatchObject({ state: 'there', row: { SUM: 5 } })
    },
  )

  test('stays through a failed pull, and keeps nothing old after a good one', async () => {
    const record = onPage(() => useRecord({ ask }))
    const { row } = record
    await answer(0, { data: { SUM: 5, REMARK: 'old' } })
    const pulled = page.pull!()
    await answer(1, { code: 1 })
    expect([await pulled, record.state, row.SUM]).toEqual([false, 'there', 5])
    page.pull!()
    await answer(2, { data: { SUM: 6, REMARK: null } })
    expect(row).toEqual({ SUM: 6 })
  })

  test('takes nothing from a late answer', async () => {
    const take = vi.fn(({ data }) => data)
    const record = onPage(() => useRecord({ ask, take }))
    record.reload()
    await answer(1, { data: { SUM: 6 } })
    await answer(0, { data: { SUM: 5 } })
    expect(record.row).toEqual({ SUM: 6 })
    expect(take).toHaveBeenCalledOnce()
  })

  test('in a form lies over the blank one and is never reloaded by a pull; a new one asks nothing', async () => {
    const blank = { SUM: '', REMARK: '' }
    const known = onPage(() => useRecord({ ask, blank }))
    const begun = onPage(() => useRecord({ ask, blank, isNew: true }))
    await answer(0, { data: { SUM: 5, REMARK: null } })
    expect(known.row).toEqual({ SUM: 5, REMARK: '' })
    expect([begun.state, begun.row, waiting.length, page.pull]).toEqual(['there', blank, 1, undefined])
  })
})

describe('a save', () => {
  test.each([
    [{ code: 0 }, '操作成功'],
    [{ code: '0' }, '操作成功'],
    [{ code: 7, message: '已冻结' }, '已冻结'],
    [{ code: 200 }, '操作失败'],
    [{ code: '' }, '操作失败'],
    [{ data: 1 }, '操作失败'],
    [{}, '请求超时，请稍候重试'],
    ['', '请求超时，请稍候重试'],
  ])('that needs code 0 ends %j with "%s", and its button rests until then', async (body, words) => {
    const next = vi.fn()
    const act = onPage(useActing)
    const saidAtItsEnd = act({ text: '保存', run: () => ask({}, onCodeZero(afterSuccess(next))) }, {}).then(() => [...said])
    await answer(0, body)
    await vi.advanceTimersByTimeAsync(1500)
    expect(await saidAtItsEnd).toEqual([words])
    expect(next).toHaveBeenCalledTimes(words === '操作成功' ? 1 : 0)
  })

  test.each(['request', 'pause'])('that is left during its %s takes no next step, and the list beneath reloads', async when => {
    onPage(() => useList({ ask }))
    await answer(0, { data: { result: [] } })
    top.value = {} as Page
    const next = vi.fn()
    actFor({ page: top.value, by: 'user' })
    save({}, afterSuccess(next))
    if (when === 'pause') await answer(1, { code: 0 })
    expect(masks.size).toBe(1)
    top.value = page as Page
    await answer(1, { code: 0 })
    expect(waiting).toHaveLength(3)
    await answer(2, { data: { result: [] } })
    expect(masks.size).toBe(0)
    await vi.advanceTimersByTimeAsync(1500)
    expect(next).not.toHaveBeenCalled()
  })
})

describe('a save whose outcome is unknown', () => {
  const { confirm, refuse, add, load } = client({
    confirm: post('comp/app/confirm.htm', { saves: true }),
    refuse: post('comp/app/refuse.htm', { saves: true }),
    add: post('comp/app/add.htm', { saves: true, adds: true }),
    load: post('comp/app/load.htm', { saves: true, repeatable: true }),
  })
  const send = (operation: Operation, record: Row = {}) => {
    actFor({ page: top.value, by: 'user' })
    operation(record, () => {})
    actFor(undefined)
  }
  // Each test has screens of its own, since an unknown outcome is remembered.
  let round = 0
  beforeEach(() => void round++)
  afterEach(async () => {
    for (const end of waiting) end('{"code":0}')
    await vi.advanceTimersByTimeAsync(0)
  })
  const open = (path: string, query: Row = {}) => (top.value = { route: {}, path: path + round, query } as unknown as Page)
  const asked = async () => {
    await vi.advanceTimersByTimeAsync(20)
    const is = sheets.length > 0
    closeSheets()
    await vi.advanceTimersByTimeAsync(20)
    return is
  }
  const orders = (...states: number[]) => ({ data: { result: states.map((STATUS, at) => ({ CODE: `DD0${at}`, FIRM: 'F1', STATUS })) } })

  test('on a list is asked about where the same operation sends the same record, whatever its signing', async () => {
    open('list')
    page = top.value as typeof page
    const list = onPage(() => useList({ ask }))
    await answer(0, orders(1, 1))
    send(confirm, { CODE: 'DD00', FIRM: 'F1', contractId: 'Q1' })
    await answer(1, '')
    await answer(2, orders(1, 1))
    const sent = async (operation: Operation, record: Row) => {
      const before = waiting.length
      send(operation, record)
      const isAsked = await asked()
      if (waiting.length > before) await answer(before, { code: 0 })
      return [isAsked, waiting.length > before]
    }
    expect(await sent(confirm, { CODE: 'DD01', FIRM: 'F1' })).toEqual([false, true])
    expect(await sent(refuse, { CODE: 'DD00', FIRM: 'F1' })).toEqual([false, true])
    expect(await sent(confirm, { CODE: 'DD00', FIRM: 'F1', NOTE: '急' })).toEqual([false, true])
    list.refresh()
    await answer(waiting.length - 1, orders(2, 1))
    expect(await sent(confirm, { CODE: 'DD00', FIRM: 'F1', contractId: 'Q2' })).toEqual([true, false])
  })

  test.each([
    ['the same form, for another operation', 'form', {}, refuse, 'lost', true],
    ['the same screen, opened again for a new bill', 'form', {}, confirm, 'lost', true],
    ['the same screen while the first is on its way', 'form', {}, confirm, 'slow', true],
    ['another bill', 'form', { GOODS_CODE: 'HP2' }, confirm, 'lost', false],
    ['another screen', 'other', {}, confirm, 'lost', false],
  ] as const)('on a form is asked about on %s: %#', async (_, path, query, operation, how, expected) => {
    const form = open('form', {})
    send(confirm, { PRICE: 5 })
    if (how === 'lost') await answer(0, '')
    if (operation === refuse) top.value = form
    else open(path, query)
    send(operation, { PRICE: 6 })
    expect(await asked()).toBe(expected)
  })

  const delivery = (code: string, PAID = 0) => ({ ORDER_BILLCODE: 'DD1', DELIVERY_BILLCODE: code, FIRM_CODE: 'F1', PAID, LEFT: 9 - PAID })
  test.each([
    ['another delivery of the same order', [delivery('CG1')], [delivery('CG2')], false],
    ['the same delivery and another', [delivery('CG1')], [delivery('CG1'), delivery('CG2')], true],
    ['the same delivery, of which the lost save has changed the amounts', [delivery('CG1')], [delivery('CG1', 5)], true],
    ['the same one, handed over alone', delivery('CG1'), delivery('CG1', 5), true],
    ['the same one, handed over with fewer codes', delivery('CG1'), { DELIVERY_BILLCODE: 'CG1' }, true],
    ['another bill of which only the code was handed over', 'BJ1', 'BJ2', false],
    ['the same one', 'BJ1', 'BJ1', true],
    ['another one in a list', ['YF1'], ['YF2'], false],
  ])('on a form that was opened for one bill is asked about with %s', async (_, first, second, expected) => {
    open('form', { data: first })
    send(confirm)
    await answer(0, '')
    open('form', { data: second })
    send(confirm)
    expect(await asked()).toBe(expected)
  })

  test.each([
    ['the same goods in another quantity', '甲', '甲', true],
    ['other goods', '乙', '丙', false],
  ])('is asked about where a quantity is added to what the server holds: %s', async (_, first, second, expected) => {
    Object.assign(open('detail'), { shows: true })
    send(add, { goods: [{ GOODS_CODE: first, WEIGHT: 60 }] })
    await answer(0, '')
    send(add, { goods: [{ GOODS_CODE: second, WEIGHT: 70 }] })
    expect(await asked()).toBe(expected)
  })

  test('is no matter where an operation may be repeated', async () => {
    open('form')
    send(load)
    await answer(0, '')
    await vi.advanceTimersByTimeAsync(1500)
    expect(said).toEqual(['请求超时，请稍候重试'])
    send(load)
    expect([await asked(), waiting.length]).toEqual([false, 2])
  })

  test.each([
    ['a silent success', { code: 0 }, () => {}, '刚才的提交已收到，请在列表中核对'],
    ['a dialog', { code: 0, data: '余额不足' }, ({ data }: Row) => tell(data), '余额不足'],
    ['a refusal', { code: 1, message: '已冻结' }, () => {}, '已冻结'],
    ['a lost answer', '', () => {}, '未收到答复，可能已经提交，请先核对'],
  ])('is told to whoever has left, and so is its outcome: %s', async (_, body, hear, words) => {
    open('form')
    actFor({ page: top.value, by: 'user' })
    confirm({}, hear)
    open('other')
    expect(said).toEqual(['提交还没有结果，有结果后会提示您'])
    await answer(0, body)
    await vi.advanceTimersByTimeAsync(1500)
    expect([said.slice(1), sheets.length]).toEqual([[words], 0])
  })
})

describe('what a request brings belongs to the page that asked', () => {
  test('a mask lies over that page only, and only after a tap', async () => {
    actFor({ page: top.value, by: 'user' })
    ask()
    expect(masksHere.value).toHaveLength(1)
    top.value = {} as Page
    expect(masksHere.value).toHaveLength(0)
    actFor(undefined)
    ask()
    expect(masksHere.value).toHaveLength(0)
  })

  test.each([
    ['a callback', (open: () => void) => ask({}, open)],
    ['code that awaited the answer', async (open: () => void) => (await ask(), open())],
    ['code that awaited a function which awaited it', async (open: () => void) => (await (async () => void (await ask()))(), open())],
  ])('%s opens nothing over another page', async (_, run) => {
    const Sheet = {}
    run(() => sheet(Sheet))
    await answer(0, { code: 0 })
    expect(sheets).toHaveLength(1)
    closeSheets()
    run(() => sheet(Sheet))
    top.value = {} as Page
    await answer(1, { code: 0 })
    expect(sheets).toHaveLength(0)
  })

  test('its form is sent once the answer has been used', async () => {
    const form = { SUM: 0 }
    ask({}, ({ data }) => (form.SUM = data))
    const run = vi.fn(({ SUM }) => SUM)
    const act = onPage(() => useActing(true))
    act({ text: '保存', run }, form)
    await vi.advanceTimersByTimeAsync(50)
    expect(run).not.toHaveBeenCalled()
    await answer(0, { code: 0, data: 5 })
    await vi.advanceTimersByTimeAsync(50)
    expect(run).toHaveReturnedWith(5)
  })
})
