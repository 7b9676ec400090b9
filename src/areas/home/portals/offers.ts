/** What the trading portal shows: offers of four sorts, finished trades of four sorts, and how each is read. */
import { is } from '@/checks'
import { amountFormat, number } from '@/format'
import { open } from '@/navigation'
import { common } from '@/protocol/common'
import { type Operation, type Row } from '@/ui'

/** What PortalRow draws. */
export interface Entry {
  name: string
  tags?: string[]
  /** The large text on the right: a price, a quantity or a state. `unit` follows it in small type, and `aside` goes below it. */
  value: string
  unit?: string
  aside?: string
  notes: string[]
  company?: string
}

interface Service {
  text: string
  ask: Operation
  more: () => unknown
  entry: (row: Row) => Entry
  /** An auction has no page of its own here: a tap on it leads to all of them. */
  opensList?: boolean
}

const amount = (label: string, row: Row, field: string) => `${label} ${amountFormat(row[field])}${row.GOODS_METERING_UNIT ?? ''}`
const listing = (row: Row, ...notes: string[]): Entry => ({
  name: row.PARTSNAME_NAME,
  tags: ['挂牌', ...(is(row.IS_SPOT, 1) ? ['现货'] : [])],
  value: '￥' + number(row.GOODS_INPRICE),
  unit: row.GOODS_METERING_UNIT,
  aside: row.COMPLETE_PROVINCE,
  company: row.MEMBER_NAME,
  notes,
})

export const services: Service[] = [
  {
    text: '采购',
    ask: common.getHomeSellList,
    more: () => open('/pages/apps/buyer/salesHall/salesHallList', { sourse: 0 }),
    entry: row => listing(row, amount('余量', row, 'HANG_WEIGHT'), amount('起订量', row, 'SATRT_ORDER_WEIGHT')),
  },
  {
    text: '销售',
    ask: common.getHomePurchaseList,
    more: () => open('/pages/apps/buyer/purchaseHall/purchaseHallList'),
    entry: row => listing(row, amount('求购量', row, 'HANG_WEIGHT')),
  },
  {
    text: '竞卖',
    ask: common.getHomeJingmaiList,
    more: () => open('/pages/apps/buyer/salesHall/salesBiddingList'),
    opensList: true,
    entry: row => ({
      name: row.PARTSNAME_NAME,
      tags: ['竞价'],
      value: row.BOUT_STATUS_STR,
      notes: [`数量 ${number(row.GOODS_WEIGHT, 3)}${row.PARTSNAME_WEIGHTUNIT ?? ''}`],
      company: row.COMPANY_NAME,
    }),
  },
  {
    text: '仓单',
    ask: common.getHomeCangdanList,
    more: () => open('/pages/apps/buyer/salesHall/salesHallList', { sourse: 1 }),
    entry: row => ({
      name: row.PARTSNAME_NAME,
      tags: ['仓单'],
      value: '￥' + number(row.HANG_AMOUT),
      notes: [amount('仓单量', row, 'STOCK_ALL_WEIGHT')],
    }),
  },
]

const deal =
  (partner: string, field: string) =>
  (row: Row): Entry => ({
    name: row.PARTSNAME_NAME,
    value: amountFormat(row.GOODS_WEIGHT),
    unit: row.PARTSNAME_WEIGHTUNIT,
    aside: row.DATA_TIMESTAMP || '-',
    notes: [`${partner} ${row[field] ?? ''}`],
  })

export const deals = [
  { text: '采购', value: 'xiaoshou', query: { type: 1, ORDER_TRIAGE: 0 }, entry: deal('成交单位', 'CUSTOMER_NAME') },
  { text: '销售', value: 'caigou', query: { type: 1, ORDER_TRIAGE: 1 }, entry: deal('成交单位', 'SUPPLIER_NAME') },
  { text: '竞卖', value: 'jingmai', query: { type: 2, ORDER_TRIAGE: 0 }, entry: deal('成交单位', 'CUSTOMER_NAME') },
  { text: '仓单', value: 'zhaobiao', query: { type: 2, ORDER_TRIAGE: 1 }, entry: deal('需求商', 'CUSTOMER_NAME') },
]
