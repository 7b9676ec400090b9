// @vitest-environment jsdom
/** How lists, records and saves handle late, lost and failed responses. */
import { beforeEach, describe, expect, test, vi } from 'vitest'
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
import { closeSheets, sheet, sheets } from './sheets/sheets'

const said = vi.hoisted(() => [] as string[])
vi.mock('@/phone/messages', async original => ({ ...(await original<object>()), say: (text: string) => said.push(text) }))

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
