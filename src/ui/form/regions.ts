/** The regions of the country. The platform keeps two trees of them; each is asked for once. */
import { listOf } from '@/format'
import { runBy } from '@/navigation/origin'
import { common } from '@/protocol/common'
import type { Operation, Row } from '../screen'

/** Gives provinces with AREA_NAME, AREA_CODE and children; below them cities, then districts. After a failure, none. */
export type Regions = () => Promise<Row[]>

const tree = (places: unknown): Row[] =>
  listOf(places).map(place => {
    const children = tree(place.cityList ?? place.areaList ?? place.children)
    return { AREA_NAME: String(place.AREA_NAME ?? ''), AREA_CODE: String(place.AREA_CODE ?? ''), ...(children.length && { children }) }
  })

function regions(ask: Operation, query: Row, key: string): Regions {
  let known: Row[] = []
  return async () => {
    // The sheet shows that it loads, and can be left meanwhile.
    if (!known.length) await runBy('background', () => ask(query, ({ data }) => (known = tree(data?.[key]))))
    return known
  }
}

/** The address regions, which forms use by default. */
export const loadRegions = regions(common.addressAreaList, { pageSize: 100, pageNumber: 1 }, 'areaList')
/** The tree of the logistics portal. It goes down to streets. */
export const loadAreas = regions(common.getAreaList, {}, 'list')

/** The upper levels of a tree. The wheels need a row on each level: an empty one stands for the districts of a city that has none. */
export const cutTo = (depth: number, places: Row[]): Row[] =>
  places.map(({ children = [{ AREA_NAME: '', AREA_CODE: '' }], ...place }) =>
    depth > 1 ? { ...place, children: cutTo(depth - 1, children) } : place,
  )
