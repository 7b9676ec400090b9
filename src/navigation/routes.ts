/** The page table. Only the home tab's route is in the entry bundle; the others load after the first paint. */
// eslint-disable-next-line no-restricted-imports -- the paths alone, and only as a type
import type { PagePath } from '@/areas/pages'
import { evenAfterFailure, insist } from './later'
export type { PagePath }

/** One row of the page table: where a page's screen comes from. The screen draws its own title. */
export interface Route {
  /** Gives the screen's module. */
  load: () => Promise<unknown>
  /** One of the four pages that are reached by switching tabs and stay alive. */
  tab?: boolean
  /** Pulling down reloads. */
  pullable?: boolean
  /** The same screen serves several pages; this tells them apart. */
  props?: Record<string, unknown>
}

export const page = (load: Route['load'], options?: Omit<Route, 'load'>): Route => ({ load, ...options })

const routes = new Map<string, Route>()
export const findRoute = (path: string) => routes.get(path)
export const addRoutes = (table: Partial<Record<PagePath, Route>>) =>
  Object.entries(table).forEach(([path, route]) => routes.set(path, route))

/** A path that the server sends is tested with this before it is opened. */
export const isPage = (path: string): path is PagePath => routes.has(path)

/** Loads the remaining routes. */
let loadRest: (() => Promise<{ table: Record<PagePath, Route> }>) | undefined
export const expectRoutes = (load: typeof loadRest) => void (loadRest = load)
export async function allRoutes() {
  if (loadRest) addRoutes({ ...(await evenAfterFailure(loadRest)).table, ...Object.fromEntries(routes) })
  loadRest = undefined
}

let giveUp: (() => void) | undefined
/** Calls `go` at once if it can, else after the page table has loaded. Of several waiting calls only the last one runs. */
export function withRoute(path: string, go: () => void) {
  giveUp?.()
  if (!loadRest || routes.has(path)) return go()
  giveUp = insist(allRoutes, go)
}
