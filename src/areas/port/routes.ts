/** Transport routes to and from the ports, as the order form and its chooser ask for them and show them. */
import { is } from '@/checks'
import { fieldsOrBlanks } from '@/format'
import { loadAreas, region, type Row } from '@/ui'

export type End = 'STARTING' | 'DESTINATION'

export const noAreas = { STARTING_PROVINCE_CODE: '', STARTING_CITY_CODE: '', DESTINATION_PROVINCE_CODE: '', DESTINATION_CITY_CODE: '' }
/** The four codes by which routes are asked for. */
export const areasOf = (search: Row) => fieldsOrBlanks(search, Object.keys(noAreas))

/** Picks the province and city of one end. Their names are stored under the key `end`, their codes under separate keys. */
export const areaField = (label: string, end: End) =>
  region(label, end, {
    must: true,
    regions: loadAreas,
    depth: 2,
    separator: '/',
    then: (search, [province, city]: Row[]) =>
      Object.assign(search, { [`${end}_PROVINCE_CODE`]: province?.AREA_CODE ?? '', [`${end}_CITY_CODE`]: city?.AREA_CODE ?? '' }),
  })

export function emptySearch(search: Row) {
  for (const key of Object.keys(search)) search[key] = ''
}

/** Beijing and Tianjin have no cities of their own. */
export const placeOf = (route: Row, end: End) =>
  route[is(route[`${end}_PROVINCE_CODE`], 110000, 120000) ? `${end}_PROVINCE` : `${end}_CITY`]

export const modesOf = ({ TRANSPORTATION_MODE }: Row) =>
  ['公路', '铁路', '水路'].filter((_, at) => String(TRANSPORTATION_MODE).includes(String(at + 1)))
