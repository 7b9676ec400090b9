/** What an order takes from its route and from the page before, and what it is likely to cost. */
import { is, isEmpty, isNull } from '@/checks'
import { accMul, blanks } from '@/format'
import { type Choice, type Row } from '@/ui'
import { BOX_BUSINESS, BOXED, BULK, BULK_BUSINESS } from '../choices'
import { blankBooking, ends, levelsOf, type End } from './booking'

const HANDED_OVER = {
  CARGO_CODE: 'PARTSNAME_CODE',
  CARGO_NAME: 'PARTSNAME_NAME',
  CARGO_CATEGORY: 'PNTREE_NAME',
  GOODS_WEIGHT: 'jianshu',
  PARTSNAME_NUMUNIT: 'maozhong',
}

export const newOrder = (query: Row): Row => ({
  BILLTYPE_CODE: 'BT1911',
  DATA_SOURCE: '6',
  CREATE_ORDER_TYPE: '非一单制',
  ...blankBooking(),
  ...blanks('BUSINESS_TERMS DELIVERY_STR COMPLETE_STR CONSIGNOR CONSIGNOR_PHONE CONSIGNEE CONSIGNEE_PHONE'),
  ...blanks('ESTIMATED_AMOUNT CARGO_SOURCE_STR EX_DELIVERY_DATE_STR EX_COMPLETE_DATE_STR PORT_LIST_NAME'),
  PRICE: 0,
  ...Object.fromEntries(Object.entries(HANDED_OVER).map(([key, name]) => [key, query[name] ?? ''])),
  ...(query.BUSINESS_TYPE === '集装箱订舱' && { BUSINESS_TYPE: BOX_BUSINESS }),
})

/** "JURISDINCTION" is how routes spell it. */
const ROUTE_LEVELS = ['PROVINCE', 'CITY', 'JURISDINCTION', 'STREET']

function endOf(route: Row, routeEnd: 'STARTAREA' | 'DESTINATION', end: End): Row {
  const { kind, area } = end
  const its = (field: string) => route[`${routeEnd}_${field}`] ?? ''
  const type = its('ADDR_TYPE')
  if (is(type, 2)) return { [`${kind}_TYPE`]: '港口', [`${kind}_PORT_CODE`]: its('PORT') }
  if (is(type, 3)) return { [`${kind}_TYPE`]: '站点', [`${kind}_STATION_CODE`]: its('SITE') }
  if (!is(type, 1)) return {}

  const names = ROUTE_LEVELS.map(its)
  const codes = ROUTE_LEVELS.map(level => its(`${level}_CODE`))
  return Object.assign(
    {
      [`${kind}_TYPE`]: '地址',
      [area]: codes,
      [`${area}_STR`]: names.slice(0, 3).join('/'),
      [`${kind}_DETAIL_ADDRESS`]: its('ADDR_OTHER'),
    },
    ...levelsOf(end).map((key, at) => ({ [`${key}_CODE`]: codes[at], [key]: names[at] })),
  )
}

export const fromRoute = (route: Row): Row => ({
  ...(is(route.ROUTE_TYPE, BULK) && { BUSINESS_TYPE: BULK_BUSINESS }),
  ...(is(route.ROUTE_TYPE, BOXED) && { BUSINESS_TYPE: BOX_BUSINESS }),
  PRICE: route.UNIT_PRICE || 0,
  ...endOf(route, 'STARTAREA', ends[0]),
  ...endOf(route, 'DESTINATION', ends[1]),
})

/**
 * Whether an order still has the ends that it took from its route, and so the route's prices. The codes tell, since names arrive late.
 * An address may be more exact than the route's.
 */
export const keepsRoute = (order: Row, route: Row) =>
  ends.every(({ kind, area }) => {
    const codes = [`${kind}_TYPE`, `${kind}_PORT_CODE`, `${kind}_STATION_CODE`].map(key => [order[key], route[key]])
    const districts: string[] = (route[area] ?? []).slice(0, 3)
    return [...codes, ...districts.map((code, at) => [order[area]?.[at], code])].every(([now, then]) => isNull(then) || is(now, then))
  })

/** Boxes are priced one by one, bulk goods by the ton. Without a price or a quantity, or for goods counted in pieces, there is no estimate. */
export function estimate(order: Row, boxTypes: Choice[]) {
  const isBulk = order.BUSINESS_TYPE === BULK_BUSINESS
  const price = isBulk ? order.PRICE : boxTypes.find(({ name }) => name === order.CONTAINER_TYPE)?.price
  const quantity = isBulk ? order.GOODS_WEIGHT : order.CONTAINER_QUANTITY
  const isInPieces = isBulk && order.PARTSNAME_NUMUNIT === '件'
  return isEmpty(price) || isNull(quantity) || isInPieces ? '' : accMul(price, quantity)
}
