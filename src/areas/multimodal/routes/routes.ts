/** The premium routes: how they are asked for, and what is said of one. */
import { isNull } from '@/checks'
import { open } from '@/navigation'
import { choicesFrom, type Row } from '@/ui'
import type { Head } from '../FilterHeads.vue'
import { BOXED, BULK, ROUTE_TERMS, boxTypes, worded } from '../choices'

/** The order form works out an estimate for this kind of order alone. */
export const PREMIUM_ORDER = '精品路线下单'

export const transitTime = (route: Row) => `${route.TRANSPORT_TIME ?? ''}${route.TRANSPORT_TIME_UNIT ?? ''}`
export const openRoute = ({ ROUTE_BILLBATCH }: Row) => open('/pages/apps/multipleOperations/multipleDetail', { ROUTE_BILLBATCH })

// A range's code is "low,high". The open-ended range has only a lower bound: the upper bound of the range before it.
const price: Head = {
  text: '价格',
  title: '价格区间',
  key: 'PRICE',
  from: choicesFrom({ '0-50': '0,50', '51-100': '51,100', '101-500': '101,500', '501-1000': '501,1000', '>1000': '1000' }),
}
const distance: Head = {
  text: '里程',
  title: '里程区间',
  key: 'MILEAGE',
  from: choicesFrom({ '1-500': '1,500', '501-1000': '501,1000', '>1000': '1000' }),
}
const time: Head = {
  text: '时效',
  title: '时效区间',
  key: 'TIME',
  from: choicesFrom({ '0-24': '0,24', '25-48': '25,48', '49-72': '49,72', '>72': '72' }),
}
const boxType: Head = { text: '箱型', key: 'CONTAINER_TYPE', from: boxTypes }
const boxSize: Head = { text: '尺寸', key: 'CONTAINER_SIZE', from: worded('20', '40', '45') }

export const headsOf = (type?: string) =>
  type === BOXED ? [price, boxType, boxSize, distance, time] : type === BULK ? [price, distance, time] : []

/** "STRAR" is the server's spelling. */
function band(field: string, ends?: string) {
  const [low, high] = isNull(ends) ? [] : ends!.split(',').map(Number)
  return { [`${field}_STRAR`]: low, [`${field}_END`]: high }
}

/** For origin and destination, only the province code is sent. */
export const routeQuery = (ROUTE_TYPE: string | undefined, filter: Row) => ({
  DD_TYPE_STARTAREA: filter.S_ADDERSS?.[0]?.AREA_CODE,
  DD_TYPE_DESTINATION: filter.E_ADDERSS?.[0]?.AREA_CODE,
  ...band('UNIT_PRICE', filter.PRICE),
  CONTAINER_TYPE: filter.CONTAINER_TYPE ?? '',
  CONTAINER_SIZE: filter.CONTAINER_SIZE ?? '',
  ...band('TRANSPORT_DISTANCE', filter.MILEAGE),
  ...band('TRANSPORT_TIME', filter.TIME),
  ROUTE_TYPE,
  DD_TYPE_TRANSPORT: filter.mode,
  IS_MATCHED: true,
  pageSize: filter.pageSize,
  pageNumber: filter.pageNumber,
  BUSINESS_TERMS: ROUTE_TYPE === BOXED ? (filter.terms ?? ROUTE_TERMS[0]) : undefined,
})
