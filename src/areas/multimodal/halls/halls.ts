/** The two halls: goods that look for a carrier, and carriers that look for goods. */
import { is } from '@/checks'
import { open } from '@/navigation'
import { choicesFrom, type Field, type Line, type Operation, type Row } from '@/ui'
import { multiple } from '../api'
import { MODES, worded } from '../choices'
import { typed } from '../entries'
import type { Head } from '../FilterHeads.vue'

export interface Hall {
  title: string
  ask: Operation
  key: string
  /** Returns the names of an offer's origin and destination. */
  ends: (offer: Row) => string[]
  lines: Line[]
  /** The field of the tons that stand beside the ends. */
  tons?: string
  hints: string[]
  fields: Field[]
  heads: Head[]
  /** Its query parameters other than origin and destination. */
  query: (filter: Row) => Row
}

/** These cities are provinces of their own, and have no name at the level of cities. */
const CITY_PROVINCES = ['110000', '120000', '310000']
const town = (offer: Row, end: string) =>
  offer[CITY_PROVINCES.includes(String(offer[`${end}_PROVINCE_CODE`])) ? `${end}_PROVINCE` : `${end}_CITY`]

/** A carrier's origin or destination may be a port; otherwise `place` supplies its name. */
export const portsOr = (place: (offer: Row, end: string) => string) => (offer: Row) => [
  is(offer.DISPATCH_TYPE, 2) ? offer.DISPATCH_PORT : place(offer, 'DELIVERY'),
  is(offer.RECEIPT_TYPE, 2) ? offer.RECEIPT_PORT : place(offer, 'COMPLETE'),
]

const goodsForm: Head = { text: '货物形式', key: 'BUSINESS_TYPE', from: worded('散货', '集装箱') }
const mode: Head = { text: '运输方式', key: 'EX_TRANSPORT_METHOD', from: worded(...MODES) }
const range: Head = { text: '运力区间', key: 'YL_LIST', from: choicesFrom({ '1-500': '1,500', '501-1000': '501,1000', '>1000': '1000' }) }

const supply: Hall = {
  title: '货源大厅',
  ask: multiple.lytmsxtSupplyQuery,
  key: 'SUPPLY_BILLCODE',
  ends: offer => [town(offer, 'DELIVERY'), town(offer, 'COMPLETE')],
  lines: [
    { label: '期望发运时间', value: 'EX_DELIVERY_DATE' },
    { label: '货物形式', value: 'BUSINESS_TYPE' },
    { label: '货物名称', value: 'CARGO_NAME' },
    { label: '期望运输方式', value: 'EX_TRANSPORT_METHOD' },
  ],
  tons: 'PLAN_CARRIED',
  hints: ['请选择起', '请选择目的地'],
  fields: [],
  heads: [goodsForm, mode],
  query: ({ BUSINESS_TYPE = '', EX_TRANSPORT_METHOD = '' }) => ({ BUSINESS_TYPE, EX_TRANSPORT_METHOD }),
}

const capacity: Hall = {
  title: '运力大厅',
  ask: multiple.lytmsxtGetCapacityList,
  key: 'TRANSPORT_BILLCODE',
  ends: portsOr(town),
  lines: [
    { label: '承运单位', value: 'CARRIER_NAME' },
    { label: '运输货物形式', value: 'BUSINESS_TYPE' },
    { label: '运力', value: 'TOTAL_TRANSPORT_CAPACITY' },
    { label: '运输方式', value: 'TRANSPORT_METHOD' },
  ],
  hints: ['请选择', '请选择'],
  fields: [typed('承运单位', 'CARRIER_NAME', { hint: '请输入' })],
  heads: [range, goodsForm, mode],
  query: ({ CARRIER_NAME = '', YL_LIST = '', BUSINESS_TYPE = '', EX_TRANSPORT_METHOD = '' }) => {
    const [MIN_DIVIDE_TRANSPORT_CAPACITY, MAX_DIVIDE_TRANSPORT_CAPACITY] = YL_LIST.split(',')
    return {
      CARRIER_NAME,
      MIN_DIVIDE_TRANSPORT_CAPACITY,
      MAX_DIVIDE_TRANSPORT_CAPACITY,
      BUSINESS_TYPE,
      TRANSPORT_METHOD: EX_TRANSPORT_METHOD,
    }
  },
}

/** Indexed by ROUTE_TYPE. */
export const halls = [supply, capacity]

const placeKeys = (end: string, [province, city]: Row[] = []) => ({
  [`${end}_PROVINCE_CODE`]: province?.AREA_CODE,
  [`${end}_PROVINCE`]: province?.AREA_NAME ?? '',
  [`${end}_CITY_CODE`]: city?.AREA_CODE,
  [`${end}_CITY`]: city?.AREA_NAME ?? '',
})

export const hallQuery = (hall: Hall, filter: Row) => ({
  ...placeKeys('DELIVERY', filter.S_ADDERSS),
  ...placeKeys('COMPLETE', filter.E_ADDERSS),
  ...hall.query(filter),
  pageSize: filter.pageSize,
  pageNumber: filter.pageNumber,
})

export const openOffer = ({ key }: Hall, offer: Row) => open('/pages/apps/multipleOperations/multipleGxDetail', { [key]: offer[key] })
