/** The stack of open pages, with the navigation functions and hooks that pages use. */
import { hasInjectionContext, inject, markRaw, onBeforeUnmount, shallowReactive, shallowRef, watch, type Component } from 'vue'
import type { Row } from '@/protocol/request'
import { loadedLater } from './later'
import { isLate, moved } from './origin'
import { findRoute, withRoute, type PagePath, type Route } from './routes'
export { isPage, type PagePath } from './routes'

export const HOME: PagePath = '/pages/index/indexAll'

export interface Page {
  id: number
  path: PagePath
  route: Route
  query: Row
  screen: Component
  beneath?: Page
  /** Opened by a link, so its query is untrusted: the page changes nothing by itself and loads no URL taken from the query. */
  fromLink?: boolean
  /** Callback for a chooser's result: rows, or undefined if it was cancelled. */
  answer?: (result?: any) => void
  result?: any
  pull?: () => unknown
  /** Run whenever a list of the page has got its first rows, or all of them anew. */
  rowsCame?: (() => unknown)[]
  /** A list or a detail: its records load anew after a save, while a form keeps what was typed. */
  shows?: boolean
  /** The page whose bill is signed here. */
  signs?: Page
}

/** All open pages. The top one is visible, the others stay mounted. Never reorder: frames would reload and lists lose their scroll. */
export const pages = shallowReactive<Page[]>([])
export const top = shallowRef<Page>()

let count = 0
function make(path: PagePath, query: Row = {}, beneath?: Page, answer?: Page['answer']): Page {
  const route = findRoute(path)
  if (!route) throw new Error(`There is no page ${path}`)
  // The page lies on top from the first moment, so a second tap can't open it twice.
  const screen = markRaw(loadedLater(route.load, () => (route.tab ? switchTab(HOME) : back())).component)
  return { id: ++count, path, route, query, screen, beneath, answer }
}

/** Brings a page to the front and closes every page that is not beneath it. Tabs stay open unless `anew` is set. */
function show(page: Page, anew = false) {
  const kept = new Set<Page | undefined>()
  for (let each: Page | undefined = page; each; each = each.beneath) kept.add(each)
  const closed = pages.filter(each => !kept.has(each) && (anew || !each.route.tab))
  if (!pages.includes(page)) pages.push(page)
  top.value = page
  moved()
  for (const each of closed) pages.splice(pages.indexOf(each), 1)
  for (const each of closed) each.answer?.(each.result)
}

/** Leads on, unless a late answer asks for it from a page that the user has left. */
const go = (path: PagePath, lead: () => void) => void (isLate() || withRoute(path, lead))

/** Opens a page above the present one. The query is handed over as it is, not as text. An unknown path throws and the page stays. */
export const open = (path: PagePath, query?: Row) =>
  go(path, () => (findRoute(path)?.tab ? switchTab(path) : show(make(path, query, top.value))))
/** Opens the page named by an external link. The page table must already be loaded. */
export const openLink = (path: PagePath, query: Row) =>
  findRoute(path)?.tab ? switchTab(path) : show({ ...make(path, query, top.value), fromLink: true })
export const redirect = (path: PagePath, query?: Row) => go(path, () => show(make(path, query, top.value?.beneath)))
export const relaunch = (path: PagePath, query?: Row) => go(path, () => show(make(path, query), true))
export const switchTab = (path: PagePath) => go(path, () => show(pages.find(page => page.path === path) ?? make(path)))

export const back = () => backBy(1)
/** Closes `count` pages. A page with none beneath it goes back to the home tab. */
export function backBy(count: number) {
  if (isLate()) return
  let page = top.value
  while (page?.beneath && count-- > 0) page = page.beneath
  if (page === top.value) return top.value?.route.tab ? undefined : switchTab(HOME)
  show(page!)
}

/** Opens a page where the user chooses something. Resolves with the choice, or undefined if the user cancels. */
export const choose = <Result = Row[]>(path: PagePath, query?: Row) =>
  new Promise<Result | undefined>(resolve => {
    if (isLate()) return resolve(undefined)
    withRoute(path, () => show(make(path, query, top.value, resolve)))
  })

/** Closes the chooser and hands its choice to the page beneath it. */
export function giveBack(result: unknown) {
  if (isLate()) return
  if (top.value) top.value.result = result
  back()
}

export const PAGE = Symbol('page')
/** The page that contains the component. Like the functions below, call it in the component's setup. */
export const thisPage = () => inject<Page>(PAGE)!

/** Returns a function that tells whether the user is still on this page. Call it in setup, or else before the async work starts. */
export function stillHere() {
  const page = (hasInjectionContext() && inject<Page | undefined>(PAGE, undefined)) || top.value
  return () => top.value === page
}

/** The query that the page was opened with: the same object, not a copy. */
export const query = <Query = Row>() => thisPage().query as Query

/** Runs whenever the page comes to the front; the first time is its opening. */
export function onShow(run: (first: boolean) => unknown) {
  const page = thisPage()
  let first = true
  const stop = watch(top, now => now === page && (run(first), (first = false)), { immediate: true, flush: 'post' })
  onBeforeUnmount(stop)
}

/** Runs when the page is covered or closed: the place to stop clocks and polls. */
export function onHide(run: () => unknown) {
  const page = thisPage()
  let shown = top.value === page
  const check = (now?: Page) => {
    if (shown && now !== page) run()
    shown = now === page
  }
  watch(top, check, { flush: 'sync' })
  onBeforeUnmount(() => check())
}

/**
 * For what a page asks for once and shows beside the rows of its list, such as the words of their states: `ask` runs whenever the list
 * has got its first rows, and asks again for what has never come. Otherwise one lost answer would take it away for good.
 */
export function onRowsCame(ask: () => unknown) {
  const page = hasInjectionContext() && inject<Page | undefined>(PAGE, undefined)
  if (page) (page.rowsCame ??= []).push(ask)
}

/** Runs on pull-to-refresh, if the page's route is `pullable`. */
export const onPull = (run: () => unknown) => void (thisPage().pull = run)
