/** What the trade halls offer beside the goods: categories, search options, delivery addresses and the fees of premium routes. */
import { categories as names, goods as catalogue } from '../../goods'
import { open, paged, save, type Area, type Operation } from '../../operations'
import { ports, stations } from '../../places'
import { kind, type Row } from '../../records'
import { value } from '../../seeds'
import { listedGoods } from './trade-hall'

const categories = () =>
  names().map((NAME, i) => {
    const articles = catalogue.filter(good => good.PNTREE_NAME === NAME)
    const first = articles.filter((good, at) => articles.findIndex(other => other.PARTSNAME_NAME === good.PARTSNAME_NAME) === at)
    const detailList = first.map(good => ({ PNTREE_CODE: good.PARTSNAME_CODE, PNTREE_NAME: good.PARTSNAME_NAME }))
    return { CODE: `PT${i + 1}`, NAME, detailList }
  })

/** The distinct values of some fields of the listed goods. CATEGORY_CODE 1 stands for goods on sale, 2 for goods wanted. */
const searchOptions: Operation = ({ CATEGORY_CODE }, me) => {
  const listed = listedGoods.all
    .filter(row => row.LISTING_STATUS === 1 && row.HANG_TYPE === Number(CATEGORY_CODE))
    .map(row => listedGoods.show(row, me))
  const group = (TYPE_CODE: string, TYPE_NAME: string, field: string) => ({
    TYPE_CODE,
    TYPE_NAME,
    DETAIL_LIST: [...new Set(listed.map(row => row[field]))].map((name, i) => ({
      MID: `${TYPE_CODE}${i + 1}`,
      VIEW_INFO: name,
      MATCH_VALUE: name,
    })),
  })
  return {
    list: [group('1', '交割地', 'COMPLETE_PROVINCE'), group('2', '煤矿专区', 'PRODUCTAREA_NAME'), group('3', '物贸专区', 'ORG_FULL_NAME')],
  }
}

const REGION = ['PROVINCE', 'CITY', 'AREA'].flatMap(level => [`ADDRESS_${level}`, `ADDRESS_${level}_CODE`]).join(' ')
const address = kind('收货地址', 'ADDRESS_ID', 'owner', {
  mark: 'DZ',
  states: '1:有效',
  steps: [[1, 'save', 'owner', 1]],
  seeds: 12,
  fields: `${REGION} ADDRESS_DETAILED`,
  more: i => ({
    ADDRESS_CONSIGNEE: value('CONSIGNEE', i),
    ADDRESS_PHONE: value('PHONE', i),
    IS_DEFAULT: [0, 1, 3].includes(i) ? 1 : 0,
  }),
})
/** A company has one default address. */
address.when(1, (saved, me) => {
  if (Number(saved.IS_DEFAULT) !== 1) return
  for (const other of address.rows) if (other !== saved && address.isParty(other, me)) other.IS_DEFAULT = 0
})

export const freightRoutes = Array.from({ length: 12 }, (_, i) => ({
  LINE_PRICE_TYPE: ['铁路运价', '公路运价', '水路运价'][i % 3],
  DD_TYPE_STARTAREASTR: stations[i % stations.length]!.name,
  DD_TYPE_DESTINATIONSTR: ports[(i * 3) % ports.length]!.name,
  LINE_PRICE: 38.5 + i * 12.25,
  ORG_CODE: ['carrier2', 'carrier', 'carrier3'][i % 3],
}))

const works = ['堆存费 元/吨·天 堆场堆存', '装卸费 元/吨 卸船入库', '过磅费 元/车 汽车过磅', '堆存费 元/吨·天 库房堆存']
/** Some fees depend on the days: the first seven, the next seven, all that follow. */
const portFees = works.flatMap((work, at) => {
  const [FEE_TYPE, FEE_PRICEUNIT_NAME, DD_TYPE_OPERATE] = work.split(' ')
  return ['煤炭', '焦炭', '铁矿'].map((GOODS_TYPE, i) => {
    const days = FEE_TYPE === '堆存费' ? [[1, 7], [8, 14], [15]] : [[]]
    const band = { FEE_TYPE, FEE_PRICEUNIT_NAME, DD_TYPE_OPERATE, GOODS_TYPE }
    return {
      ...band,
      DOTPRICE_BILLCODE_LIST: days.map(([FEE_FAVNUMMIN, FEE_FAVNUMMAX], more) => ({
        ...band,
        FEE_FAVNUMMIN,
        FEE_FAVNUMMAX,
        EXTERNAL_PRICE: (at + 1) * 2.5 + i + more * 0.4,
      })),
    }
  })
})

const premiumRoutes: Operation = ({ type, ...ask }) => {
  const offers: Row[] = Number(type) === 1 ? freightRoutes : portFees
  const texts = Object.keys(offers[0]!).filter(name => typeof ask[name] === 'string')
  return {
    list: paged(
      ask,
      offers.filter(offer => texts.every(name => String(offer[name]).includes(ask[name]))),
    ).result,
  }
}

export const market: Area = {
  ...open({
    'com.quorin.ec.market.portal.category': () => ({ data: categories() }),
    'com.quorin.ec.market.portal.trade.sell.searchInfo': searchOptions,
    'com.quorin.ec.market.premium.route': premiumRoutes,
  }),
  'com.quorin.ec.market.company.address.query': (_, me) => ({
    receiveAddr: address.shownTo(me),
  }),
  'com.quorin.ec.market.company.address.save': save('data', address),
  'com.quorin.ec.market.company.address.modify': save('data', address),
}
