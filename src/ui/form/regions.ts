/** The regions of the country, asked for once. */
import { common } from '@/protocol/common'
import type { Row } from '../screen'

let known: Row[] | undefined

/** Provinces with AREA_NAME, AREA_CODE and children; below them cities, then districts. */
export async function loadRegions(): Promise<Row[]> {
  if (known?.length) return known
  await common.addressAreaList({ pageSize: 100, pageNumber: 1 }, ({ data }) => (known = tree(data?.areaList)))
  return known ?? []
}

const tree = (places: unknown): Row[] =>
  (Array.isArray(places) ? places : []).map(place => {
    const children = tree(place.cityList ?? place.areaList ?? place.children)
    return { AREA_NAME: String(place.AREA_NAME ?? ''), AREA_CODE: String(place.AREA_CODE ?? ''), ...(children.length && { children }) }
  })
