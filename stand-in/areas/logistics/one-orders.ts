/** Logistics orders that belong to a trade order, with or without port work. One ordered on a premium route has no delivery yet. */
import { cents, total, totalMoney } from '../../figures'
import { list, type Area, type Operation } from '../../operations'
import { companyName, kind, refuse, take, type Row } from '../../records'
import { fields, soon } from '../../seeds'
import { freightRoutes } from '../trade/market'
import { delivery } from '../trade/orders'
import { carriageNodes, ordersOf, portNodes } from '../whole-orders'

/**
 * These numbers are stored in CREATE_ORDER_TYPE. Compare with the names: `detail` shows port work
 * only for WITH_PORT.
 */
const [WITH_PORT, CARRIAGE_ALONE] = [1, 2]
const placeAs = (side: string) => ['PROVINCE', 'CITY', 'JURISDICTION', 'STREET'].map(level => `${side}_${level}`).join(' ')

/** Its `lines` are the goods with their freight, its `carried` the delivery that is on its way. */
const oneOrder = kind('订单', 'CREATE_BILLCODE', 'shipper', {
  mark: 'YD',
  seeds: 14,
  // Seed 1 takes the second delivery and a price of 62.5 + 12.25 = 74.75; prices run from 62.5 to
  // 111.5 and repeat after five seeds. The modulo reuses deliveries if there are fewer of them
  // than orders.
  more: i => {
    const carried = delivery.all[i % delivery.all.length]!
    const price = 62.5 + (i % 5) * 12.25
    const lines = carried.callRecords.map((line: Row) => ({
      ...take('PARTSNAME_NAME GOODS_MATERIAL GOODS_SPEC GOODS_WEIGHT', line),
      GOODS_INPRICE: price,
    }))
    // The buyer of the delivery becomes the shipper of this order, so both bills belong to the
    // same company. Of the delivery only its number is kept; `detail` looks the rest up again.
    return {
      ...fields(i, placeAs('DELIVERY')),
      ...fields(i + 3, placeAs('COMPLETE')),
      DD_TYPE_DELIVERY: i % 3 ? '先款后货' : '先货后款',
      GOODS_METERING: i % 2 ? '过磅' : '水尺',
      DISPUTE_SOLUTION: i % 4 ? '协商解决' : undefined,
      DD_TYPE_INVOICE: '一票制',
      TRANSACTION_BILLCODE: carried.ORDER_BILLCODE,
      CREATE_DATE: carried.BUS_DATE,
      CREATE_ORDER_TYPE: i % 3 ? WITH_PORT : CARRIAGE_ALONE,
      parties: { shipper: carried.parties.buyer },
      lines,
      carried: take('BUS_BILLCODE', carried),
    }
  },
  // Setting `lines` and `carried` to undefined keeps them out of what is shown. Code that needs
  // them, like `detail`, must read them from the stored row instead.
  shown: row => ({
    ...take('DD_TYPE_DELIVERY GOODS_METERING DD_TYPE_INVOICE', row),
    CREATE_ORDER_TYPE_STR: row.CREATE_ORDER_TYPE === WITH_PORT ? '一单制' : '非一单制',
    GOODS_WEIGHT: total(row.lines, 'GOODS_WEIGHT'),
    TRANSACTION_MONEY: totalMoney(priced(row), 'GOODS_INMONEY'),
    lines: undefined,
    carried: undefined,
  }),
})

/**
 * Each line is rounded to cents before anything is summed, and the total above uses these same
 * rows, so it matches the detail's lines. 10 tons at 74.75 give 747.5. The line numbers start at
 * 1.
 */
const priced = ({ lines, CREATE_BILLCODE }: Row): Row[] =>
  lines.map((line: Row, at: number) => ({
    ...line,
    OPT_BILLCODE: `${CREATE_BILLCODE}-${at + 1}`,
    ORDER_TYPESTR: '物流',
    GOODS_INMONEY: cents(line.GOODS_WEIGHT * line.GOODS_INPRICE),
  }))

/** The workbench's orders of a delivery, under the names that this detail has. */
function partsOf(bill: Row, GOODS_INMONEY: number) {
  const { logistics, port } = ordersOf(bill)
  const { LOGISTIC_CONTRACT: CONTRACT_BILLCODE, ...main } = logistics.main as Row
  const waybills: Row[] = logistics.fulfilList.map(({ DD_TYPE_TRANSPORT_NAME, ...waybill }) => ({
    ...waybill,
    DD_TYPE_TRANSPORT: DD_TYPE_TRANSPORT_NAME,
  }))
  // Waybills of other transport modes count as 0, and so does a missing weight, which would
  // otherwise turn the sum into NaN. Rounding happens once, after the summing.
  const byRoad = (field: string) =>
    cents(waybills.reduce((sum, each) => sum + ((each.DD_TYPE_TRANSPORT === '公路' && each[field]) || 0), 0))
  const [CONSIGN_WEIGHT, UNLOAD_WEIGHT, LOSS_WEIGHT] = [byRoad('CONSIGN_AWEIGHT'), byRoad('UNLOAD_WEIGHT'), byRoad('LOSS_WEIGHT')]
  const weights = { CONSIGN_WEIGHT, UNLOAD_WEIGHT, LOSS_WEIGHT, INTRAN_WEIGHT: cents(CONSIGN_WEIGHT - UNLOAD_WEIGHT + LOSS_WEIGHT) }
  return {
    logistics: {
      main: { ...main, ...weights, CONTRACT_BILLCODE, DEPT_NAME: '联运业务部', GOODS_WEIGHT: bill.GOODS_WEIGHT, GOODS_INMONEY },
      fulfilList: waybills,
    },
    port: { ...port, main: { ...port.main, DEPT_NAME: '港口生产部' } },
  }
}

const detail: Operation = (ask, me) => {
  const row = oneOrder.read(ask, me)
  const shown = oneOrder.show(row, me)
  const withPort = row.CREATE_ORDER_TYPE === WITH_PORT
  // An order made by `create` has no `carried`, so this list is empty: no steps, no logistics or
  // port orders, and the audit state 待审核.
  const carried = delivery.all.filter(bill => bill.BUS_BILLCODE === row.carried?.BUS_BILLCODE)
  // For an order without port work this stays empty, which clears both the port steps and the port
  // orders below.
  const inPort = withPort ? carried : []
  return {
    stepData: {
      logiOrder: { normalList: carried.map(bill => ({ nodeList: carriageNodes(bill) })) },
      shipOrder: { normalList: inPort.map(bill => ({ nodeList: portNodes(bill) })) },
    },
    totalOrder: {
      main: {
        ...take('CREATE_BILLCODE CREATE_DATE TRANSACTION_MONEY', shown),
        ORG_NAME: companyName(row.ORG_CODE) ?? shown.ORG_NAME,
        TRANSACTION_TYPESTR: withPort ? '物流,港口' : '物流',
        CREATE_ORDER_TYPESTR: shown.CREATE_ORDER_TYPE_STR,
        CREATE_TYPESTR: '物流订单',
        DATA_AUDITSTR: carried.length ? '审核通过' : '待审核',
      },
      detailList: priced(row),
    },
    logiOrderList: carried.map(bill => partsOf(bill, shown.TRANSACTION_MONEY).logistics),
    shipOrderList: inPort.map(bill => partsOf(bill, shown.TRANSACTION_MONEY).port),
  }
}

/** Route and carrier come from the page's URL, so they must match one of the offers; the price is taken from that offer. */
const create: Operation = ({ deliveryAddress, consigneeAddress, orgCode, isHavePortService, goodsList }, me) => {
  const isAsked = (route: Row) =>
    route.ORG_CODE === orgCode && route.DD_TYPE_STARTAREASTR === deliveryAddress && route.DD_TYPE_DESTINATIONSTR === consigneeAddress
  const route = freightRoutes.find(isAsked) ?? refuse('该承运单位未提供此路线')
  // The goods may arrive as JSON text or as an array; a missing list becomes an empty one and is
  // refused on the next line.
  const goods: Row[] = typeof goodsList === 'string' ? JSON.parse(goodsList) : (goodsList ?? [])
  // The length is checked separately because `every` is true for an empty array. A quantity that
  // is no number becomes NaN and fails the comparison.
  if (!goods.length || !goods.every(({ quantity }) => Number(quantity) > 0)) refuse('物资数量有误')
  const lines = goods.map(each => ({
    ...take('GOODS_MATERIAL GOODS_SPEC', each),
    PARTSNAME_NAME: each.goodsName,
    GOODS_WEIGHT: Number(each.quantity),
    GOODS_INPRICE: route.LINE_PRICE,
  }))
  const places = { DELIVERY_ADDRESS: deliveryAddress, COMPLETE_ADDRESS: consigneeAddress }
  const CREATE_ORDER_TYPE = isHavePortService === 'Y' ? WITH_PORT : CARRIAGE_ALONE
  const row = oneOrder.add({ ...places, lines, ORG_CODE: orgCode, CREATE_DATE: soon(), CREATE_ORDER_TYPE }, me)
  // The trade number reuses the digits of the new bill, so it can be set only after `add` has
  // numbered the row. The first two characters, the mark YD, are replaced by JY.
  row.TRANSACTION_BILLCODE = 'JY' + row.CREATE_BILLCODE.slice(2)
}

export const oneOrders: Area = {
  'comp/vexa/order/page.htm': list('data.data', oneOrder),
  'comp/vexa/order/detail.htm': detail,
  'comp/vexa/order/create.htm': create,
}
