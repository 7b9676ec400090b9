/** The page table. Only the home tab's route comes with the first file; the others follow the first picture. */
// eslint-disable-next-line no-restricted-imports -- the paths alone, and only as a type
import type { PagePath } from '@/areas/pages'
import { evenAfterFailure, insist } from './later'
export type { PagePath }

/** One row of the page table: where a page's screen comes from. The title in its bar is the screen's affair. */
export interface Route {
  /** Gives the screen's module. */
  load: () => Promise<unknown>
  /** One of the four pages that are reached by switching tabs and stay alive. */
  tab?: boolean
  /** Pulling down reloads. */
  refresh?: boolean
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

/** Brings the routes that have not come yet. */
let loadRest: (() => Promise<{ table: Record<PagePath, Route> }>) | undefined
export const expectRoutes = (load: typeof loadRest) => void (loadRest = load)
export async function allRoutes() {
  if (loadRest) addRoutes({ ...(await evenAfterFailure(loadRest)).table, ...Object.fromEntries(routes) })
  loadRest = undefined
}

let giveUp: (() => void) | undefined
/** Goes at once where it can. Of several taps that wait for the table, the last one counts. */
export function withRoute(path: string, go: () => void) {
  giveUp?.()
  if (!loadRest || routes.has(path)) return go()
  giveUp = insist(allRoutes, go)
}
