// @vitest-environment jsdom
import fc from 'fast-check'
import { expect, test, vi } from 'vitest'
import { effectScope, shallowReactive, watch } from 'vue'
import { back, HOME, open, pages, relaunch, top } from '.'
import { followHistory } from './history'
import { addRoutes, page } from './routes'

const FORM = '/pages/apps/buyer/address/addressDetail'
const screen = async () => ({})
addRoutes({ [HOME]: page(screen, { tab: true }), [FORM]: page(screen) })

/**
 * A browser's history as it was measured: steps take time, and each counts from where the one before it leads. One that leads to where
 * the app still is drops the step that was leaving it, and no event tells so. The Navigation API counts from where the app is.
 */
function browse(hasNavigation: boolean) {
  const entries: unknown[] = ['another site', null]
  const tab = { left: false }
  let listener: (event: { state: unknown }) => void
  let at = 1
  let aim: number | undefined
  let leaving: ReturnType<typeof setTimeout>
  function go(to: number) {
    if (!(to in entries)) return
    clearTimeout(leaving)
    aim = to === at ? undefined : to
    if (to === 0) leaving = setTimeout(() => (tab.left = true), 300)
    else if (to !== at) setTimeout(arrive, 10, to)
  }
  function arrive(to: number) {
    at = to
    if (aim === to) aim = undefined
    listener({ state: entries[to] })
  }
  vi.stubGlobal('addEventListener', (_: string, listen: typeof listener) => (listener = listen))
  vi.stubGlobal('navigation', hasNavigation ? { back: () => go(at - 1), forward: () => go(at + 1) } : undefined)
  vi.stubGlobal('history', {
    get state() {
      return entries[at]
    },
    pushState: (state: unknown) => entries.splice(++at, Infinity, state),
    replaceState: (state: unknown) => (entries[at] = state),
    back: () => go((aim ?? at) - 1),
    forward: () => go((aim ?? at) + 1),
  })
  return tab
}

const sheets = shallowReactive<symbol[]>([])
const dismiss = () => sheets.pop()
const steps = {
  'open a page': () => open(FORM),
  'open a sheet': () => sheets.push(Symbol()),
  'close what lies on top': () => dismiss() ?? back(),
  'press back': () => history.back(),
  'press forward': () => history.forward(),
}
type Step = [does: keyof typeof steps, then: 'goes on' | 'waits']

/** The user sees pages and sheets that lie on each other. A press of back takes the top one away, and leaves the app from a tab alone. */
async function play(hasNavigation: boolean, way: Step[]) {
  vi.useFakeTimers()
  vi.clearAllTimers()
  relaunch(HOME)
  sheets.length = 0
  const tab = browse(hasNavigation)
  const app = effectScope()
  app.run(() => {
    watch(top, () => sheets.splice(0))
    followHistory(() => sheets.at(-1), dismiss)
  })
  const inSight = () => [...pages.filter(({ route }) => !route.tab), ...sheets]
  let settled = true
  for (const [does, then] of way) {
    const before = inSight()
    steps[does]()
    await vi.advanceTimersByTimeAsync(then === 'waits' ? 2000 : 5)
    if (settled && then === 'waits' && does.startsWith('press')) {
      expect(inSight()).toEqual(does === 'press back' ? before.slice(0, -1) : before)
      expect(tab.left).toBe(does === 'press back' && !before.length)
    }
    if (tab.left) break
    settled = then === 'waits'
  }
  app.stop()
}

const step = fc.tuple(fc.constantFrom(...(Object.keys(steps) as Step[0][])), fc.constantFrom<Step[1]>('waits', 'goes on'))
const ways = fc.array(step, { size: 'medium' })
/** The second press once cancelled the app's own step, so the third left the app from a page. */
const thrice: Step[] = [
  ['open a page', 'waits'],
  ['open a page', 'waits'],
  ['press back', 'goes on'],
  ['press back', 'waits'],
  ['press back', 'waits'],
]
// It has no time limit, or a busy machine could fail it.
test('a press of back closes what lies on top and leaves the app from a tab alone, however quick the presses before it were', async () => {
  await fc.assert(fc.asyncProperty(fc.boolean(), ways, play), { seed: 1, numRuns: 300, examples: [[false, thrice]] })
}, 0)
