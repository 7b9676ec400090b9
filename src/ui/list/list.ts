/** What a list asks, page by page. ListPage draws it. */
import { computed, inject, reactive, ref, shallowReactive, shallowRef, type Component, type InjectionKey } from 'vue'
import { parseErrorMessage } from '@/format'
import { onPull, onShow, PAGE, type Page } from '@/navigation'
import { say } from '@/phone/messages'
import { latestOnly } from '@/protocol/latest'
import { explain, type Operation, type Row } from '@/protocol/request'
import { onOutdated } from '../page/success'
import type { Choices, Field } from '../screen'

export interface ListTab {
  text: string
  /** Sent with every page of this tab. */
  query?: Row
  /** Answers this tab's pages in place of the list's own operation. */
  ask?: Operation
}

export interface ListRules {
  /** Answers a page. Where the page lies in the answer is found, not told. */
  ask: Operation
  /** Sent with every page: the company, `like('ORDER_BILLCODE', …)`, fixed keys. A function is asked each time. */
  query?: Row | (() => Row)
  /** A list without filters may have a button beside the box that searches too. */
  search?: [key: string, hint: string, button?: string]
  filters?: Field[]
  /** A filter sheet of the screen's own, for filters that are no short form. It is given the list. */
  sheet?: Component
  tabs?: ListTab[]
  /** Filter values that another screen asked for, set anew on each show. */
  preset?: Row
  /** Asks again whenever the screen is shown. */
  fresh?: boolean
  /** What turns "筛选" blue: else the sheet's fields; 'all' adds the search box. */
  highlightOn?: 'all' | string[]
  /**
   * How pages are asked for. By `pageNumber` (the default) or `pageNo`, until a short page comes; or, as most finance lists do, with
   * the whole page `record` (pageNo, totalPage) and the words of choices, until its last page. Those keep the search box on a reset.
   * A `numberRecord` is the same with pageNumber in place of pageNo.
   */
  paging?: 'pageNumber' | 'pageNo' | 'record' | 'numberRecord'
  /** The words of a choice are sent beside its code. */
  sendLabels?: boolean
  /** Makes each row as it comes, once: a mark that the server expects back, a value worked out. */
  take?: (row: Row) => Row
  /** An answer without code 0 is a refusal. */
  codeZero?: boolean
  /** The list comes whole with one answer. */
  once?: boolean
  /** Asks nothing until refresh() is called. */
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

/** One of the server's lists to choose from, as a list's operation. The search box goes by the key `text`. */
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
  /** No page has come since the list was asked anew: the next try begins with the first. */
  const anew = ref(true)
  const ended = ref(false)
  /** Why the last page did not come. */
  const refusal = ref<string>()
  const tab = ref(0)
  const highlighted = ref(false)
  /** Counts the pages that have come. */
  const came = ref(0)
  const opened = shallowReactive({ card: undefined as unknown })
  const onPage: ((first: boolean) => void)[] = []
  let page = 0
  let last = paging === 'numberRecord' ? 1 : 0
  const begin = latestOnly()

  /** What was searched for: texts and choices that are changed later hold from the next search, not from the next page. */
  let asked: Row = {}

  const record = (next: number) => {
    const fixed = typeof rules.query === 'function' ? rules.query() : rules.query
    const counters = byRecord ? { [paging === 'record' ? 'pageNo' : 'pageNumber']: next, totalPage: last } : { [paging]: next }
    return { pageSize: PAGE_SIZE, ...counters, ...fixed, ...asked, ...tabs?.[tab.value]?.query }
  }

  /** An answer that belongs to an earlier question is dropped; a load always ends, whatever the answer. */
  async function ask(next: number) {
    const isLatest = begin()
    asking.value = true
    refusal.value = undefined
    let answered = false
    const refuse = (answer: Row) => {
      if (!isLatest()) return
      explain(answer?.message)
      refusal.value = parseErrorMessage(answer, '')
    }
    const operation = tabs?.[tab.value]?.ask ?? rules.ask
    await operation(
      record(next),
      answer => {
        if (!isLatest()) return
        if (rules.codeZero && String(answer.code) !== '0') return refuse(answer)
        const found = pageOf(answer)
        if (!found) return refuse(answer)
        answered = true
        // Auctions and inquiries say so why they give no rows.
        const { result, errorMsg } = answer?.data ?? {}
        if (!result && errorMsg) setTimeout(() => say(errorMsg), 600)
        const taken = rules.take ? found.rows.map(row => rules.take!(row)) : found.rows
        rows.value = next === 1 ? taken : [...rows.value, ...taken]
        page = next
        last = Number(found.last) || 0
        anew.value = false
        ended.value = rules.once || (byRecord && found.last !== undefined ? next >= last : found.rows.length < PAGE_SIZE)
        opened.card = undefined
        came.value++
        for (const each of onPage) each(next === 1)
      },
      refuse,
    )
    if (!isLatest()) return
    if (!answered) refusal.value ||= '请稍后再试'
    asking.value = false
  }

  const chosen = (key: string) => filter[key] !== undefined && filter[key] !== '' && filter[key] !== null
  function start() {
    asked = { ...filter }
    if (!byRecord && !rules.sendLabels)
      for (const { value, code, kind } of filters) if (code && (kind === 'pick' || kind === 'radio')) delete asked[value]
    highlighted.value = (Array.isArray(highlightOn) ? highlightOn : highlightOn === 'all' && searchKey ? [...keys, searchKey] : keys).some(
      chosen,
    )
    anew.value = true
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
    /** Told whenever a page has come. */
    onPage,
    isEmpty: computed(() => !rows.value.length),
    /** Asks anew and keeps the rows until the answer. */
    refresh: () => start(),
    /** A search or another tab empties the rows at once. */
    find() {
      rows.value = []
      ended.value = false
      return start()
    },
    loadNext: () => ask(anew.value ? 1 : page + 1),
    choose(at: number) {
      if (at === tab.value) return
      tab.value = at
      list.find()
    },
    /** Empties every filter, the search box too, and asks nothing. Finance lists keep the search box. */
    reset() {
      const kept = byRecord && searchKey ? { [searchKey]: filter[searchKey] } : {}
      for (const key of Object.keys(filter)) if (!(key in nothing)) delete filter[key]
      Object.assign(filter, nothing, kept)
    },
  })

  // A list in a sheet lies on no page.
  const place = inject<Page | undefined>(PAGE, undefined)
  if (place?.route.refresh) onPull(list.refresh)
  if (place) onOutdated(() => came.value && list.refresh())
  if (place && (rules.fresh || rules.preset))
    onShow(first => {
      if (first) return
      if (rules.preset) Object.assign(filter, rules.preset)
      list.refresh()
    })
  if (!rules.wait) start()
  return list
}

export type List = ReturnType<typeof useList>
/** The list that a card lies on. */
export const LIST: InjectionKey<List> = Symbol('list')
