/** The state and paged requests of a list. ListPage draws it. */
import { computed, inject, reactive, ref, shallowReactive, shallowRef, type Component, type InjectionKey } from 'vue'
import { parseErrorMessage } from '@/format'
import { codesWithin, hasId } from '@/format/row'
import { onPull, onShow, PAGE, stillHere, type Page } from '@/navigation'
import { runBy } from '@/navigation/origin'
import { blockSecondTap } from '@/navigation/taps'
import { say } from '@/phone/messages'
import { latestOnly } from '@/protocol/latest'
import { explain, type Operation, type Row } from '@/protocol/request'
import { onOutdated } from '../page/success'
import type { Choices, Field } from '../screen'

export interface ListTab {
  text: string
  /** Sent with every page of this tab. */
  query?: Row
  /** The operation that fetches this tab's pages, instead of the list's own. */
  ask?: Operation
}

export interface ListRules {
  /** The operation that fetches a page. The rows are located in the answer automatically (see `pageOf`). */
  ask: Operation
  /** Sent with every page: the company, `like('ORDER_BILLCODE', …)`, fixed keys. A function is called for each request. */
  query?: Row | (() => Row)
  /** The search box. `button` adds a search button beside it, on lists without filters only. */
  search?: [key: string, hint: string, button?: string]
  filters?: Field[]
  /** A custom filter sheet, for filters that don't fit a short form. It gets the list as a prop. */
  sheet?: Component
  tabs?: ListTab[]
  /** Filter values passed in by another screen; applied again each time the page is shown. */
  preset?: Row
  /** Reloads whenever the screen is shown. */
  reloadOnShow?: boolean
  /** The filter keys that turn "筛选" blue when set. By default the sheet's fields; 'all' adds the search box. */
  highlightOn?: 'all' | string[]
  /**
   * The paging style. `pageNumber` (the default) and `pageNo` send that parameter and stop at a short page. `record`, used by most
   * finance lists, sends pageNo, totalPage and the names of choices, stops at the last page, and keeps the search text on a reset.
   * A `numberRecord` is the same with pageNumber in place of pageNo.
   */
  paging?: 'pageNumber' | 'pageNo' | 'record' | 'numberRecord'
  /** Sends the name of a choice along with its code. */
  sendLabels?: boolean
  /** Maps each row once as it arrives, e.g. to add a flag that the server expects back, or a computed value. */
  take?: (row: Row) => Row
  /** An answer without code 0 is a refusal. */
  codeZero?: boolean
  /** No paging: one answer holds the whole list. */
  once?: boolean
  /** Sends no request until refresh() is called. */
  wait?: boolean
}

const PAGE_SIZE = 10

/** The record that holds the rows: the answer itself, or one within it. */
function pageOf(answer: any): { rows: Row[]; last?: number } | undefined {
  const data = answer?.data
  const places = [answer, data, answer?.page, data?.page, data?.data, data?.data?.page, data?.result]
  for (const place of places) {
    const rows = Array.isArray(place) ? place : (place?.result ?? place?.list)
    if (Array.isArray(rows)) return { rows: rows.filter(row => row && typeof row === 'object'), last: place.totalPage }
  }
  // Without rows, another code than 0 is a failure and not an empty list.
  return Number(answer?.code) ? undefined : { rows: [] }
}

/** What tells a row from others; empty where two may rightly be alike. */
function toMark(row: Row, hasTicks: boolean) {
  // A row that is only read may have no code of its own, as the equal parts in which a contract was paid.
  if (!hasTicks) return hasId(row) ? JSON.stringify(row) : ''
  const codes = codesWithin(row).join()
  return codes && !hasId(row) ? JSON.stringify(row) : codes
}
/** Each is made once: some choosers get a hundred large rows at a time. */
const marks = new WeakMap<Row, string>()
function markOf(row: Row, hasTicks: boolean) {
  const mark = marks.get(row) ?? toMark(row, hasTicks)
  marks.set(row, mark)
  return mark
}
/** A new record moves the last row of a page on to the next one, where it comes again: ticked twice, it would be paid twice. */
function join(before: Row[], fresh: Row[], hasTicks: boolean) {
  if (!before.length) return fresh
  const inSight = new Set(before.map(row => markOf(row, hasTicks)))
  return [...before, ...fresh.filter(row => !markOf(row, hasTicks) || !inSight.has(markOf(row, hasTicks)))]
}
const areAlike = (rows: Row[]) => new Set(rows.map(row => JSON.stringify(row))).size === 1

/** Adapts one of the server's option lists to a list operation. The search box must use the key `text`. */
export const pagesOf =
  (choices: Choices, filter?: Row): Operation =>
  async ({ text, pageNumber, pageSize } = {}, success, failure) => {
    const page = await choices(text, pageNumber, filter, pageSize, failure)
    if (page) await success?.(page)
  }

export function useList(rules: ListRules) {
  const { search, filters = [], tabs, paging = 'pageNumber', highlightOn } = rules
  const byRecord = paging === 'record' || paging === 'numberRecord'
  const searchKey = search?.[0]
  const keys = filters.flatMap(({ value, code }) => [value, code!]).filter(Boolean)
  // Empty filters are sent as empty texts.
  const nothing = Object.fromEntries([...(searchKey ? [searchKey] : []), ...keys].map(key => [key, '']))
  const filter = reactive<Row>({ ...nothing, ...rules.preset })
  const rows = shallowRef<Row[]>([])
  const asking = ref(false)
  /** No page has arrived since the last search or refresh, so the next request is for page 1. */
  const anew = ref(true)
  const ended = ref(false)
  /** Why the last page did not come. */
  const refusal = ref<string>()
  const tab = ref(0)
  const highlighted = ref(false)
  /** Counts the pages that have come. */
  const came = ref(0)
  const opened = shallowReactive({ card: undefined as unknown })
  const onPage: ((first: boolean, inPlace: boolean) => void)[] = []
  let page = 0
  let last = paging === 'numberRecord' ? 1 : 0
  /** The latest page as text, and how often it has come in a row. */
  let latest = ''
  let times = 0
  let hasFailed = false
  const isHere = stillHere()
  const begin = latestOnly()

  /** The filter values at the last search. Later edits apply from the next search, not from the next page. */
  let asked: Row = {}

  const record = (next: number) => {
    const fixed = typeof rules.query === 'function' ? rules.query() : rules.query
    const counters = byRecord ? { [paging === 'record' ? 'pageNo' : 'pageNumber']: next, totalPage: last } : { [paging]: next }
    return { pageSize: PAGE_SIZE, ...counters, ...fixed, ...asked, ...tabs?.[tab.value]?.query }
  }

  /**
   * The answer to an outdated request is dropped; the loading state always ends, whatever the answer.
   * With `upTo`, the pages up to that one are asked, and replace the rows together.
   */
  async function ask(next: number, upTo?: number, before: Row[] = next === 1 ? [] : rows.value): Promise<void> {
    const isLatest = begin()
    asking.value = true
    refusal.value = undefined
    let answered = false
    let found: Row[] = []
    let goOn = false
    const refuse = (answer: Row) => {
      if (!isLatest()) return
      explain(answer?.message)
      refusal.value = parseErrorMessage(answer, '')
    }
    const take = (answer: any) => {
      if (!isLatest()) return
      if (rules.codeZero && String(answer.code) !== '0') return refuse(answer)
      const place = pageOf(answer)
      if (!place) return refuse(answer)
      answered = true
      // Auction and inquiry lists explain a missing result in `errorMsg`.
      const { result, errorMsg } = answer?.data ?? {}
      if (!result && errorMsg) setTimeout(() => say(errorMsg), 600)
      found = join(before, rules.take ? place.rows.map(row => rules.take!(row)) : place.rows, list.hasTicks)
      last = Number(place.last) || 0
      const text = JSON.stringify(place.rows)
      times = next > 1 && text === latest ? times + 1 : 1
      latest = text
      // Beyond the last page, servers often answer with the last one again. Once, ten new records may do the same; more often, equal fees.
      const isShort = place.rows.length < PAGE_SIZE || (times > 2 && !areAlike(place.rows))
      const isEnd = rules.once || (byRecord && place.last !== undefined ? next >= last : isShort)
      goOn = next < (upTo ?? next) && !isEnd
      if (goOn) return
      // They come under the finger that has asked for them again.
      if (hasFailed && isHere()) blockSecondTap('page')
      rows.value = found
      page = next
      anew.value = false
      ended.value = isEnd
      opened.card = undefined
      came.value++
      for (const each of onPage) each(next === 1 || !!upTo, !!upTo)
    }
    const operation = tabs?.[tab.value]?.ask ?? rules.ask
    // The list itself shows that it loads, so nothing else has to wait.
    await runBy('background', () => operation(record(next), take, refuse))
    if (!isLatest()) return
    if (goOn) return ask(next + 1, upTo, found)
    if (!answered) refusal.value ||= '请稍后再试'
    // Another try must not ask for the next page: the rows are out of date.
    if (!answered && upTo) anew.value = true
    hasFailed = !answered
    asking.value = false
  }

  const chosen = (key: string) => filter[key] !== undefined && filter[key] !== '' && filter[key] !== null
  function start() {
    // Phone keyboards add a blank after a suggested word.
    asked = Object.fromEntries(Object.entries(filter).map(([key, value]) => [key, typeof value === 'string' ? value.trim() : value]))
    if (!byRecord && !rules.sendLabels)
      for (const { value, code, kind } of filters) if (code && (kind === 'pick' || kind === 'radio')) delete asked[value]
    highlighted.value = (Array.isArray(highlightOn) ? highlightOn : highlightOn === 'all' && searchKey ? [...keys, searchKey] : keys).some(
      chosen,
    )
    anew.value = true
    page = 0
    return ask(1)
  }

  const list = reactive({
    rules,
    filter,
    rows,
    asking,
    anew,
    ended,
    refusal,
    tab,
    highlighted,
    opened,
    came,
    /** The user may tick rows; useSelection() says so. */
    hasTicks: false,
    /** Callbacks that run whenever a page has arrived. */
    onPage,
    isEmpty: computed(() => !rows.value.length),
    /** Reloads from page 1, keeping the current rows until the answer arrives. */
    refresh: () => start(),
    /** Reloads all pages that have come for the last search, so that the user keeps their place. */
    refreshInPlace: () => (page ? ask(1, page) : start()),
    /** A search or another tab empties the rows at once. */
    find() {
      rows.value = []
      ended.value = false
      return start()
    },
    loadNext: () => (anew.value ? ask(1, page) : ask(page + 1)),
    choose(at: number) {
      if (at === tab.value) return
      tab.value = at
      list.find()
    },
    /** Clears every filter and the search box, without a request. Lists with `record` or `numberRecord` paging keep the search text. */
    reset() {
      const kept = byRecord && searchKey ? { [searchKey]: filter[searchKey] } : {}
      for (const key of Object.keys(filter)) if (!(key in nothing)) delete filter[key]
      Object.assign(filter, nothing, kept)
    },
  })

  // Undefined for a list in a sheet, which belongs to no page.
  const place = inject<Page | undefined>(PAGE, undefined)
  if (place?.route.pullable) onPull(list.refresh)
  if (place) {
    place.shows = true
    onPage.push(first => first && place.rowsCame?.forEach(ask => runBy('silent', ask)))
    onOutdated(() => came.value && list.refreshInPlace())
  }
  if (place && (rules.reloadOnShow || rules.preset))
    onShow(first => {
      if (first) return
      if (!rules.preset) return list.refreshInPlace()
      Object.assign(filter, rules.preset)
      list.refresh()
    })
  if (!rules.wait) start()
  return list
}

export type List = ReturnType<typeof useList>
/** The list that a card lies on. */
export const LIST: InjectionKey<List> = Symbol('list')
