/** The carriers' premium routes and the goods that they take. The multimodal portal and the port read a route under other names. */
import { goods } from '../../goods'
import { detail, open, paged, pageOf, type Area, type Operation } from '../../operations'
import { nobody } from '../../people'
import { townOf } from '../../places'
import { kind, type Row } from '../../records'
import { fields } from '../../seeds'
import { regionAs, stop, type Stop } from './shipments'

/** Mode, terms, the port's codes for its legs (one digit each), speed in km/h, and yuan per ton per 100 km. */
const ways = [
  ['水路运输', '港到港', '3', 18, 4.2],
  ['多式联运', '港到门', '31', 24, 8.6],
  ['多式联运', '门到港', '123', 26, 9.4],
  ['公路运输', '门到门', '1', 55, 31],
  ['铁路运输', '站到站', '2', 35, 15.5],
] as const

const nameOf = (at: Stop) => at.name ?? townOf(at.AREA_PROVINCE, at.AREA_CITY)

function end(side: 'STARTAREA' | 'DESTINATION', at: Stop): Row {
  const { [`${side}_JURISDICTION`]: district, [`${side}_JURISDICTION_CODE`]: code, ...region } = regionAs(side, at)
  return {
    ...region,
    [`${side}_JURISDINCTION`]: district,
    [`${side}_JURISDINCTION_CODE`]: code,
    [`DD_TYPE_${side}`]: at.AREA_PROVINCE,
    [`${side}_PORT_NAME`]: nameOf(at),
    ...{
      地址: { [`${side}_ADDR_TYPE`]: '1', [`${side}_ADDR_OTHER`]: at.street },
      港口: { [`${side}_ADDR_TYPE`]: '2', [`${side}_PORT`]: at.code },
      站点: { [`${side}_ADDR_TYPE`]: '3', [`${side}_SITE`]: at.code },
    }[at.type],
  }
}

/** ROUTE_TYPE 1 carries boxes, 0 bulk goods. Nothing leaves from 辽宁 for 北京: such a search leads to custom business. */
const premiumRoute = kind('精品路线', 'ROUTE_BILLBATCH', '', {
  open: true,
  mark: 'LX',
  seeds: 120,
  shown: ({ ROUTE_TYPE, UNIT_PRICE }) => ({ UNIT_PRICE: ROUTE_TYPE === '1' ? null : UNIT_PRICE }),
  more: i => {
    const [mode, terms, legs, speed, rate] = ways[i % ways.length]!
    const boxed = i % 2 === 0
    // Routes come in pairs with the same ends, so that most searches find both a container and a bulk route.
    const round = Math.floor(i / 10)
    const [from, to] = [stop(terms[0]!, round), stop(terms[2]!, round + 1 + (round % 3))]
    // The two of a pair are equally long.
    const distance = 320 + (((round * 10 + 5 + (i % 5)) * 137) % 1400)
    const price = Math.round((distance * rate) / 10) / 10
    const boxes = Object.entries({ '20GP': 22, '40GP': 34, '40HQ': 37 }).slice(0, i % 3 ? 3 : 2)
    return {
      ...end('STARTAREA', from),
      ...end('DESTINATION', to),
      ...fields(i, 'CARRIER_NAME CONTACT_PERSON CONTACT_MOBILE'),
      ROUTE_ID: String(7001 + i),
      ROUTE_TYPE: boxed ? '1' : '0',
      BUSINESS_TERMS: terms,
      DD_TYPE_TRANSPORT: mode,
      TRANSPORTATION_MODE: [...legs].join(','),
      TRANSPORT_DISTANCE: distance,
      TRANSPORT_TIME: Math.ceil(distance / speed) + 6,
      TRANSPORT_TIME_UNIT: '小时',
      UNIT_PRICE: price,
      containerList: boxed ? boxes.map(([CONTAINER_TYPE, tons]) => ({ CONTAINER_TYPE, CONTAINER_PRICE: Math.round(price * tons) })) : [],
      CARRIER_QUALIFICATION: '持有道路运输经营许可证、国内水路运输经营许可证，AAAA级物流企业。',
      TRANSPORT_PLAN: `自${nameOf(from)}起运，经${mode}抵达${nameOf(to)}，每周两班，全程一单到底。`,
      USE_SCENE: boxed ? '钢材、有色金属、袋装化工品等适箱货物的中长途运输。' : '煤炭、焦炭、矿石等大宗散货的批量运输。',
      CARGO_SAFETY: '全程投保货物运输险，装卸两端过磅并拍照留存，在途位置可随时查询。',
    }
  },
})

const sides = [
  ['STARTAREA', 'STARTING'],
  ['DESTINATION', 'DESTINATION'],
]
const isSent = (value: unknown) => (value ?? '') !== ''
const byLeast = (field: string) => (one: Row, other: Row) => one[field] - other[field]

/** The portal sends a province as its code or its name, and a range as its lower and upper bounds. */
function portalRoutes(ask: Row) {
  const fits = (route: Row) => {
    const from = ([side]: string[]) => {
      const sent = ask[`DD_TYPE_${side}`]
      return !isSent(sent) || [route[`${side}_PROVINCE`], route[`${side}_PROVINCE_CODE`]].includes(sent)
    }
    const same = (field: string) => !isSent(ask[field]) || String(ask[field]) === route[field]
    const within = (field: string, value = route[field]) =>
      value >= (ask[`${field}_STRAR`] || 0) && value <= (ask[`${field}_END`] || Infinity)
    const prices: number[] = route.containerList.length ? route.containerList.map((box: Row) => box.CONTAINER_PRICE) : [route.UNIT_PRICE]
    const offers = (box: string) => !isSent(box) || route.containerList.some((each: Row) => each.CONTAINER_TYPE.startsWith(box))
    return (
      sides.every(from) &&
      ['ROUTE_TYPE', 'DD_TYPE_TRANSPORT', 'BUSINESS_TERMS'].every(same) &&
      prices.some(price => within('UNIT_PRICE', price)) &&
      ['TRANSPORT_DISTANCE', 'TRANSPORT_TIME'].every(field => within(field)) &&
      [ask.CONTAINER_TYPE, ask.CONTAINER_SIZE].every(offers)
    )
  }
  const found = premiumRoute.all.filter(fits)
  if (ask.SORT_CONDITION) found.sort(byLeast(ask.SORT_CONDITION))
  return found.map(({ containerList, ...route }) => ({ ...premiumRoute.show(route, nobody), CONTAINER_LIST: containerList }))
}

/** The port asks by province and city, for bulk goods (GOODS_TYPE 1) or boxes (3). */
function portRoutes(ask: Row) {
  const routes = premiumRoute.all.map(route => {
    const boxed = route.ROUTE_TYPE === '1'
    const places = sides.flatMap(([side, as]) =>
      ['PROVINCE', 'PROVINCE_CODE', 'CITY', 'CITY_CODE'].map(level => [`${as}_${level}`, route[`${side}_${level}`]]),
    )
    return {
      ...Object.fromEntries(places),
      ROUTE_ID: route.ROUTE_ID,
      GOODS_TYPE: boxed ? 3 : 1,
      GOODS_TYPE_STR: boxed ? '集装箱' : '散货',
      TRANSPORTATION_MODE: route.TRANSPORTATION_MODE,
      TIME_LIMIT: route.TRANSPORT_TIME,
      MILEAGE: route.TRANSPORT_DISTANCE,
      PRICE: Math.round(route.UNIT_PRICE * 22),
    }
  })
  const order = { 2: 'TIME_LIMIT', 3: 'PRICE', 4: 'MILEAGE' }[Number(ask.plan_type)]
  return pageOf(ask, nobody, order ? routes.sort(byLeast(order)) : routes)
}

/** Only the port's request has `plan_type`, which tells the two callers apart. */
const routeQuery: Operation = ask => ('plan_type' in ask ? { data: portRoutes(ask) } : { result: paged(ask, portalRoutes(ask)) })

export const premiumRoutes: Area = open({
  'com.quorin.zod.lytmsxt.route.query': routeQuery,
  'com.quorin.zod.lytmsxt.route.detail.query': detail('data.data', premiumRoute),
  'com.quorin.ec.market.protal.route': ask => ({ data: portRoutes(ask) }),
  'com.quorin.ec.market.route.goods.list': ask => ({ data: pageOf(ask, nobody, goods) }),
})
