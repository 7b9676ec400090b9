/** One row of the page table: how a page is named, and where its screen comes from. */
export interface PageRow {
  title: string
  /** Gives the screen's module; without it the screen is not built yet. */
  load?: () => Promise<unknown>
  /** One of the four pages that are reached by switching tabs and stay alive. */
  tab?: boolean
  /** Pulling down reloads. */
  refresh?: boolean
  /** The same screen serves several pages; this tells them apart. */
  props?: Record<string, unknown>
}

export const page = (title: string, load?: PageRow['load'], more?: Omit<PageRow, 'title' | 'load'>): PageRow => ({ title, load, ...more })
