/** The sweep's in-browser part: it reaches a page by its road, then reopens it under each kind of answer. */
import { nextTick } from 'vue'
import { backBy, HOME, open, relaunch, switchTab, top, type PagePath } from '../src/navigation'
import { findRoute } from '../src/navigation/routes'
import { explained, type Row } from '../src/protocol/request'
import type { Roads } from './roads'
import { server, settled } from './watching'

/** Each page gets a refusal of its own, since the last page's may still be on its way to the screen. */
const BUSY = '服务繁忙'
let openings = 0
const refusal = () => `${BUSY}(${openings})`

/** The answer with its shape, but null for each value. A list keeps its rows, unless it lies in another list's row. */
function hollow(value: any, inRow = false): unknown {
  if (Array.isArray(value)) return inRow ? null : value.map(row => hollow(row, true))
  if (!value || typeof value !== 'object') return null
  return Object.fromEntries(Object.entries(value).map(([name, each]) => [name, hollow(each, inRow)]))
}

const answers: Record<string, typeof server.spoil> = {
  usual: undefined,
  thin: () => ({ code: 0 }),
  'null-filled': answer => ({ ...(hollow(answer) as Row), code: 0 }),
  refused: () => ({ code: 1, message: refusal() }),
}

export interface Sight {
  /** The page that lies on top. */
  path: PagePath
  drawn: number
  text: string
  asked: boolean
  /** The refusal stands on the screen. */
  told: boolean
  left: boolean
}

const seen = (selector: string) => [...document.querySelectorAll<HTMLElement>(selector)].filter(each => each.checkVisibility())
const wordsOf = (element: Element) => element.ariaLabel || element.textContent!.replace(/\s+/g, ' ').trim()

const front = () => seen('.van-popup:not([inert])').at(-1) ?? seen('.page-host')[0]!

/** The innermost elements with this text or, if it starts with ".", the elements that match it as a selector. */
function find(what: string) {
  if (what.startsWith('.')) return [...front().querySelectorAll<HTMLElement>(what)]
  const all = [...front().querySelectorAll<HTMLElement>('*')].filter(each => wordsOf(each) === what)
  return all.filter(each => !all.some(other => other !== each && each.contains(other)))
}

/** Taps one of those elements, looking under a card's "更多" and waiting for the page to load if need be. */
async function tap(what: string, at: number) {
  for (let tries = 0; !find(what).length && tries < 10; tries++) {
    for (const more of find('更多').filter(each => each.closest('.record-foot'))) {
      if (!find(what).length) more.click()
      await Promise.resolve()
    }
    await settled()
  }
  const all = find(what)
  all[at % all.length]?.click()
  await settled()
}

/** The login screen ends the session; the pages after it need it again. */
const stored = { ...localStorage }

async function show(path: PagePath, query?: Row) {
  Object.assign(localStorage, stored)
  switchTab(HOME)
  await nextTick()
  server.asked = 0
  openings++
  ;(await import('vant')).closeToast()
  // A tab page stays mounted with its old answers, so relaunch it.
  if (findRoute(path)!.tab) relaunch(path)
  else open(path, query)
  await settled()
}

/** Cached queries: many roads begin where another ends, so each is followed only once. */
const queries = new Map<PagePath, Row | undefined>()

/** The query that the page is opened with at the end of its road; undefined if the road leads elsewhere. */
async function queryOf(path: PagePath, roads: Roads) {
  if (!queries.has(path)) queries.set(path, await follow(path, roads))
  return queries.get(path)
}

async function follow(path: PagePath, roads: Roads): Promise<Row | undefined> {
  const road = roads[path]
  if (!road) return {}
  if (!Array.isArray(road)) return road
  const [from, ...taps] = road as [PagePath, ...string[]]
  const before = await queryOf(from, roads)
  if (!before) return
  // The first card may be one whose button leads elsewhere or is refused.
  for (let at = 0; at < 6; at++) {
    await show(from, before)
    for (const each of taps) await tap(each, at)
    // Some buttons say something first, and go on after a pause.
    for (let tries = 0; top.value!.path !== path && tries < 8; tries++) await settled()
    if (top.value!.path === path) return top.value!.query
  }
}

async function look(): Promise<Sight> {
  const tells = (text: string) => text.includes(refusal()) || (!text.includes(BUSY) && /没有取到|失败/.test(text))
  const isTold = () => seen('.note, .toast, .question').some(each => tells(each.textContent!))
  const asked = server.asked > 0
  if (server.spoil === answers.refused && asked && !isTold()) await explained().then(settled)
  const pages = seen('.page')
  const text = pages.map(page => page.innerText + [...page.querySelectorAll('input')].map(box => ' ' + box.value)).join()
  const told = isTold()
  const { path } = top.value!
  backBy(9)
  await Promise.resolve()
  return { path, drawn: pages.length, text, asked, told, left: !!top.value!.route.tab }
}

let hurried = false
/** Speeds up the sweep: no painting or animation, and the pauses meant for reading take a tenth of their time. */
function hurry() {
  if (hurried) return
  hurried = true
  const style = new CSSStyleSheet()
  style.replaceSync('html { opacity: 0 } *, ::before, ::after { transition: none !important; animation: none !important }')
  document.adoptedStyleSheets = [style]
  const { setTimeout } = window
  const soon = (run: () => void, pause = 0) => setTimeout(run, pause >= 300 && pause <= 2000 ? pause / 10 : pause)
  Object.assign(window, { setTimeout: soon })
}

export async function sweep(path: PagePath, roads: Roads) {
  hurry()
  const query = await queryOf(path, roads)
  if (!query) return
  const sights: Record<string, Sight> = {}
  for (const [name, spoil] of Object.entries(answers)) {
    server.spoil = spoil
    await show(path, query)
    sights[name] = await look()
  }
  server.spoil = undefined
  return sights
}
