/** How the goods of an order's deliveries travel: by lorry to the port, through it, and on by ship. What was signed for has arrived. */
import { sayAll } from '../../dictionaries'
import { serialOf, type Row } from '../../records'
import { fields } from '../../seeds'

const hasArrived = (bill: Row) => bill.STATUS === 1
const percent = (share: number) => `${Math.round(share * 10000) / 100}%`

const ROUTE =
  'STARTAREA_PORT_NAME STARTAREA_ADDR DESTINAREA_SITE_NAME DESTINAREA_ADDR DATAS_CARNUM CARNUM_COLOR DATAS_SHIPNUM DATAS_SHIPMMSINUM'

/** A delivery is carried on one logistics order. That order, its contract and its waybills derive their numbers from the delivery's. */
export const numberAfter = (mark: 'WLF' | 'WHF' | 'YDF', { BUS_BILLCODE }: Row) => mark + BUS_BILLCODE.replace(/^\D+/, '')

function waybill(bill: Row, way: '公路' | '水路', at: number, WAYBILL_STATE: number) {
  const { DATAS_CARNUM, CARNUM_COLOR, DATAS_SHIPNUM, DATAS_SHIPMMSINUM, ...route } = fields(serialOf(bill) + at * 3, ROUTE)
  const weight = bill.GOODS_WEIGHT / (way === '公路' ? 2 : 1)
  const record: Row = {
    ...route,
    WAYBILL_BILLCODE: numberAfter('YDF', bill) + (at + 1),
    LOGISTIC_BILLCODE: numberAfter('WLF', bill),
    ...(way === '公路' ? { DATAS_CARNUM, CARNUM_COLOR } : { DATAS_SHIPNUM, DATAS_SHIPMMSINUM }),
    PARTSNAME_NAME: bill.callRecords[0].PARTSNAME_NAME,
    ORG_NAME: way === '公路' ? '澄运物流有限公司' : '海泰航运有限公司',
    DD_TYPE_LOADING: '散装',
    DD_TYPE_TRANSPORT_NAME: way,
    DD_TYPE_STARTAREA_NAME: way === '公路' ? '地址' : '港口',
    DD_TYPE_DESTINAREA_NAME: way === '公路' ? '港口' : '地址',
    WAYBILL_DATE: bill.BUS_DATE,
    WAYBILL_STATE,
    CONSIGN_EWEIGHT: weight,
    ...(WAYBILL_STATE > 3 && { CONSIGN_AWEIGHT: weight, CONSIGN_ADATE: bill.BUS_DATE }),
    ...(WAYBILL_STATE === 11 && { UNLOAD_WEIGHT: weight - 0.5, UNLOAD_ADATE: bill.DELIVERY_DATE, LOSS_WEIGHT: -0.5 }),
  }
  sayAll(record)
  return record
}

const portWork = (bill: Row) => ({
  ...fields(serialOf(bill), 'SHIPPORT_BILLCODE OPERATE_SHIPPORT_NAME PLAN_BILLCODE DATAS_CARNUM'),
  PARTSNAME_NAME: bill.callRecords[0].PARTSNAME_NAME,
  DD_TYPE_LOADING: '散装',
  DD_TYPE_OPERATE: '汽运入库',
  PLAN_DATE: bill.BUS_DATE.slice(0, 10),
  PLAN_STATE_NAME: hasArrived(bill) ? '已完成' : '作业中',
  PLAN_WEIGHT: bill.GOODS_WEIGHT,
  PLAN_PIECENUM: 1,
  COMPLETE_WEIGHT: bill.GOODS_WEIGHT * (hasArrived(bill) ? 1 : 0.4),
  ...(hasArrived(bill) && { COMPLETE_DATE: bill.DELIVERY_DATE.slice(0, 10) }),
})

/** The legs of a delivery, in their order. */
const legs = (bill: Row) =>
  [
    {
      DD_TYPE_TRANSPORT: '公路',
      done: hasArrived(bill) ? 1 : 0.5,
      waybills: [waybill(bill, '公路', 0, hasArrived(bill) ? 11 : 5), waybill(bill, '公路', 1, hasArrived(bill) ? 11 : 3)],
    },
    { DD_TYPE_TRANSPORT: '港口', done: hasArrived(bill) ? 1 : 0.4, plans: [portWork(bill)] },
    { DD_TYPE_TRANSPORT: '水路', done: hasArrived(bill) ? 1 : 0, waybills: hasArrived(bill) ? [waybill(bill, '水路', 2, 11)] : [] },
  ].map((leg, at) => ({ ...leg, WAYBILL_CODE: `${bill.BUS_BILLCODE}-${at + 1}`, percent: percent(leg.done) }))

/** Transport progress of all deliveries, of one of them, or of one leg, as `code` selects. The last node stands for the whole order. */
export function carriage(deliveries: Row[], code = '') {
  const [node, leg] = code.split('-')
  const all = deliveries.filter(bill => !node || bill.BUS_BILLCODE === node).flatMap(legs)
  const shown = all.filter(({ WAYBILL_CODE }) => !leg || WAYBILL_CODE === code)
  const weight = (bills: Row[]) => bills.reduce((sum, bill) => sum + bill.GOODS_WEIGHT, 0)
  const whole = percent(weight(deliveries.filter(hasArrived)) / weight(deliveries))
  return {
    LOGIS_PERFORMANCE_STEP1: [
      ...deliveries.map(bill => ({ ORG_LOGC_CODE: bill.BUS_BILLCODE, percent: hasArrived(bill) ? '100%' : '30%' })),
      { ORG_LOGC_CODE: '', percent: whole, sumpercent: whole },
    ],
    LOGIS_PERFORMANCE_STEP2:
      node && !leg ? all.map(({ DD_TYPE_TRANSPORT, WAYBILL_CODE, percent }) => ({ DD_TYPE_TRANSPORT, WAYBILL_CODE, percent })) : [],
    LOGIS_PERFORMANCE_LIST: shown.flatMap(({ waybills = [] }) => waybills),
    SHIP_PERFORMANCE_LIST: shown.flatMap(({ plans = [] }) => plans),
  }
}
