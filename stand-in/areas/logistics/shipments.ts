/** What logistics orders, price comparisons and goods sources have in common: goods, two ends, boxes, and the words of their codes. */
import { dictionaries } from '../../dictionaries'
import { goods } from '../../goods'
import { place, ports, stations } from '../../places'
import type { Row } from '../../records'
import { day, fields, value } from '../../seeds'

const captions: Record<string, string> = {
  BUSINESS_TERMS: 'transport/订单创建-业务条款（新）',
  WORK_TYPE: 'transport/订单创建-作业类型（新）',
  CARGO_SOURCE: 'transport/订单创建-箱属',
  CONTAINER_CLASS: 'transport/订单创建-箱类（新）',
  CONTAINER_USAGE: 'transport/订单创建-集装箱用途',
  DATA_SOURCE: 'base/订单创建-数据来源（新）',
}

/** The registers send a choice's code, the portal mostly its label. Accepts either and returns both. */
export function choice(field: string, sent: unknown): { code?: string; word?: string } {
  const [code, word] = [...dictionaries.get(captions[field]!)!].find(pair => pair.includes(String(sent))) ?? []
  return { code, word }
}

/** Codes, with their words under the given names: 'WORK_TYPE_STR CONTAINER_USAGESTR'. */
export const withWords = (row: Row, names: string): Row =>
  Object.fromEntries(
    names.split(' ').flatMap(name => {
      const field = name.replace(/_?STR$/, '')
      const { code, word } = choice(field, row[field])
      return [
        [field, code],
        [name, word],
      ]
    }),
  )

/** A record as the portal reads it: words in place of these codes. */
export const inWords = (row: Row, names: string): Row => ({
  ...row,
  ...Object.fromEntries(names.split(' ').map(field => [field, choice(field, row[field]).word])),
})

export interface Stop extends Row {
  type: '地址' | '港口' | '站点'
  /** Of a port or a station. */
  code?: string
  name?: string
}

/** A place where goods leave or arrive, by its character in the business terms: 门 (door), 港 (port) or 站 (station). */
export function stop(sign: string, i: number): Stop {
  if (sign === '港') return { type: '港口', ...ports[i % ports.length]! }
  if (sign === '站') return { type: '站点', ...stations[i % stations.length]! }
  const { province, city, district, street } = place(i)
  const level = (name: string, { AREA_NAME, AREA_CODE }: Row) => ({ [name]: AREA_NAME, [name + '_CODE']: AREA_CODE })
  return { type: '地址', street, ...level('AREA_PROVINCE', province), ...level('AREA_CITY', city), ...level('AREA_JURISDICTION', district) }
}

/** The region of a stop under another prefix: DELIVERY_PROVINCE, DELIVERY_PROVINCE_CODE … */
export const regionAs = (prefix: string, at: Row): Row =>
  Object.fromEntries(
    Object.keys(at)
      .filter(name => name.startsWith('AREA_'))
      .map(name => [name.replace('AREA', prefix), at[name]]),
  )

const sides = { DISPATCH: 'DELIVERY', RECEIPT: 'COMPLETE' }
type Side = keyof typeof sides

const end = (side: Side, at: Stop): Row => ({
  [`${side}_TYPE`]: at.type,
  ...regionAs(sides[side], at),
  [`${side}_DETAIL_ADDRESS`]: at.street,
  ...(at.type === '港口' && { [`${side}_PORT`]: at.name, [`${side}_PORT_CODE`]: at.code }),
  ...(at.type === '站点' && { [`${side}_STATION`]: at.name, [`${side}_STATION_CODE`]: at.code }),
})

/** Province, city and district of one end, in one text. */
export const addressOf = (row: Row, side: Side) =>
  ['PROVINCE', 'CITY', 'JURISDICTION'].map(level => row[`${sides[side]}_${level}`]).join('')

/** What one end is called: its port, its station or its address. */
export function placeOf(row: Row, side: Side): string {
  const type = row[`${side}_TYPE`]
  return (type === '港口' && row[`${side}_PORT`]) || (type === '站点' && row[`${side}_STATION`]) || addressOf(row, side)
}

function transitPort(i: number): Row {
  const port = ports[i % ports.length]!
  const { PORT_JURISDICTION: PORT_COUNTY, PORT_JURISDICTION_CODE: PORT_COUNTY_CODE, ...region } = regionAs('PORT', port)
  return {
    PORT_CODE: port.code,
    PORT_NAME: port.name,
    ...region,
    PORT_COUNTY,
    PORT_COUNTY_CODE,
    PORT_TOWN: port.PR_AREA_STREET,
    PORT_TOWN_CODE: port.PR_AREA_STREET_CODE,
    PORT_ADDRESS: port.address,
  }
}

const TERMS = '门到港 港到港 港到门 门到门 站到门 门到站 站到站'.split(' ')
const carried = goods.filter(good => good.PR_WZ_CODE)

/** The seed of a transport: `tons` of some goods between two ends, every third in boxes. */
export function shipment(i: number) {
  const terms = TERMS[i % TERMS.length]!
  const good = carried[(i * 7) % carried.length]!
  const boxed = Math.floor(i / 2) % 3 === 1
  const boxes = ((i % 6) + 1) * 4
  const record: Row = {
    BUSINESS_TYPE: boxed ? '集装箱业务' : '散货业务',
    BUSINESS_TERMS: terms,
    ...end('DISPATCH', stop(terms[0]!, i)),
    ...end('RECEIPT', stop(terms[2]!, i + 3)),
    ...fields(i, 'CONSIGNOR CONSIGNOR_PHONE OPERATOR_NAME'),
    ...fields(i + 4, 'CONSIGNEE CONSIGNEE_PHONE'),
    CARGO_NAME: good.PARTSNAME_NAME,
    CARGO_CATEGORY: good.PNTREE_NAME,
    CARGO_CODE: good.PR_WZ_CODE,
    ...(boxed && {
      CONTAINER_TYPE: i % 4 ? '20GP' : '40GP',
      CARGO_SOURCE: String(i % 4),
      CONTAINER_CLASS: i % 2 ? '5' : '0',
      CONTAINER_USAGE: good.PNTREE_NAME === '煤炭' ? '1' : '0',
      CONTAINER_QUANTITY: boxes,
    }),
    EX_DELIVERY_DATE: day(3 + (i % 9)),
    EX_COMPLETE_DATE: day(8 + (i % 9) + (i % 4)),
    NEED_PORT_SERVICE: terms.includes('港') && i % 3 ? 1 : 0,
  }
  const transits = terms.includes('港') ? Array.from({ length: i % 3 }, (_, at) => transitPort(i + 1 + at)) : []
  const contact = { COMPANY_NAME: value('LINKMAN', i + 2), COMPANY_PHONE: value('PHONE', i + 2) }
  return { record, good, boxed, transits, contact, tons: boxed ? boxes * 26.5 : (value('WEIGHT', i) as number) }
}
