/** Waybills, and how far they and their orders have come. */
import { totalMoney } from '../../figures'
import { pageOf, type Area } from '../../operations'
import { refuse, take, type Row } from '../../records'
import { aboutOrder, consignment, consignments, consignmentWith, hasLeft, isUnloaded, vehicleOf, type Consignment } from './consignments'
import { receiptStates } from './delivery-receipts'
import { attachment, DRAFT, SIGNED } from './freight-contracts'
import { settlementOf } from './statements'

const numbersOf = (each: Consignment) => take('LOGISTIC_BILLCODE CREATE_BILLCODE CONTRACT_BILLCODE', aboutOrder(each))
/**
 * Fields shared by the folded list and the order tracking. Additions to such a list need a leading
 * space.
 */
const MOVED = 'WAYBILL_BILLCODE WAYBILL_STATESTR CONSIGN_ADATE UNLOAD_ADATE'

/**
 * Here the plain field names carry display values: the transport's word instead of its code, and
 * the vehicle from `vehicleOf`.
 */
const folded = (bill: Row) => ({
  ...take(MOVED + ' WAYBILL_DATE CONSIGN_EWEIGHT CONSIGN_AWEIGHT', bill),
  DD_TYPE_TRANSPORT: bill.DD_TYPE_TRANSPORT_NAME,
  DATAS_CARNUM: vehicleOf(bill),
})
/**
 * A flat row for one waybill, which therefore repeats the numbers of its order. Words go under
 * names ending in _STR.
 */
const reported = (each: Consignment, bill: Row) => ({
  ...numbersOf(each),
  ...take('WAYBILL_BILLCODE WAYBILL_STATE WAYBILL_STATESTR WAYBILL_DATE', bill),
  ...receiptStates(bill),
  DD_TYPE_TRANSPORT_STR: bill.DD_TYPE_TRANSPORT_NAME,
  DATAS_CARNUM_STR: vehicleOf(bill),
})
const tracked = (bill: Row) => ({ ...take(MOVED + ' DATAS_CARNUM DATAS_SHIPNUM', bill), DD_TYPE_TRANSPORTSTR: bill.DD_TYPE_TRANSPORT_NAME })

function trackedOrder(each: Consignment): Row {
  const { order, contract } = each
  const about = aboutOrder(each)
  // Renames one end of the order: STARTAREA_PROVINCE is read from DELIVERY_PROVINCE. The street is
  // passed separately because it is stored under another prefix than the region.
  const end = (name: string, region: string, street: string) => ({
    ...Object.fromEntries(['PROVINCE', 'CITY', 'JURISDICTION'].map(level => [`${name}_${level}`, order[`${region}_${level}`]])),
    [`${name}_ADDR`]: order[street],
  })
  // An order may have no contract yet, and the two contract fields are then undefined. A weight of
  // 26.5 goes out as 26500.
  return {
    ...take('LOGISTIC_BILLCODE CREATE_BILLCODE PARTSNAME_NAME CONSIGN_DATE ORG_NAME DEPT_NAME', about),
    CREATE_ORDER_TYPESTR: about.CREATE_ORDER_TYPE_STR,
    DATA_SOURCESTR: order.DATA_SOURCE_STR,
    LOGISTIC_DATE: order.CREATE_DATE,
    IS_INCLUDE_PORT_SERVICE: Number(order.NEED_PORT_SERVICE) ? '是' : '否',
    DATA_AUDITSTR: '审核通过',
    // This operation returns the weight in kilograms.
    GOODS_WEIGHT: Math.round(order.GOODS_WEIGHT * 1000),
    ...end('STARTAREA', 'DELIVERY', 'DISPATCH_DETAIL_ADDRESS'),
    ...end('DESTINAREA', 'COMPLETE', 'RECEIPT_DETAIL_ADDRESS'),
    DATA_EDIT_ORGNAME: contract?.ORG_NAME,
    DATA_EDIT_DEPTNAME: contract?.DEPT_NAME,
    ...take('EMPLOYEE_NAME OPERATOR_NAME', order),
  }
}

/**
 * The lines are replaced by their total. A draft counts as not submitted; any other state counts
 * as submitted and approved, but DATA_BILLSTATE is 1 only once the contract is signed.
 */
const trackedContract = ({ detailList, ...made }: Row) => ({
  ...made,
  ALL_GOODS_INMONEY: totalMoney(detailList, 'GOODS_INMONEY'),
  DATA_BILLSTATE: Number(made.SEAL_STATE === SIGNED),
  ...(made.SEAL_STATE === DRAFT ? { DATA_SUBMITSTATESTR: '未提交' } : { DATA_SUBMITSTATESTR: '已提交', DATA_AUDITSTR: '审核通过' }),
  CONTRACT_OFFSTR: '未关闭',
})

export const waybills: Area = {
  'com.quorin.zod.lytmsxt.wx.waybillList': ({ WAYBILL_BILLCODE = '', ...ask }, me) => {
    // The waybill number is taken out of the ask because the rows hold it only inside wayBillList.
    // A part of the number is enough, and a match keeps all waybills of that order. Without a
    // number every order with at least one waybill matches; orders with none drop out.
    const found = consignments(me).filter(each => each.waybills.some(bill => bill.WAYBILL_BILLCODE.includes(WAYBILL_BILLCODE.trim())))
    const rows = found.map(each => ({ ...numbersOf(each), wayBillList: each.waybills.map(folded) }))
    return { page: pageOf(ask, me, rows) }
  },
  'com.quorin.zod.lytmsxt.wx.waybill.tracking': (ask, me) => {
    const { bill } = consignmentWith(ask, me)
    return { ...take('WAYBILL_BILLCODE DATAS_CARNUM DD_TYPE_TRANSPORT CONSIGN_ADATE', folded(bill)), state: bill.WAYBILL_STATE }
  },
  'com.quorin.zod.lytmsxt.wx.order.tracking': (ask, me) => {
    const each = consignment(ask, me)
    // `settlementOf` gets the ask itself, so the statements are found by the LOGISTIC_BILLCODE
    // sent with it.
    return {
      orderLogistic: trackedOrder(each),
      logisContract: each.contract && trackedContract(each.contract),
      fylogisticWaybillList: each.waybills.filter(hasLeft).map(tracked),
      ydlogisticWaybillList: each.waybills.filter(isUnloaded).map(tracked),
      ...settlementOf(ask, me),
    }
  },
  'com.quorin.zod.lytmsxt.wx.getWaybillDetailList': (ask, me) => {
    // One row for each waybill, so an order without waybills gives no row.
    const rows = consignments(me).flatMap(each => each.waybills.map(bill => reported(each, bill)))
    return { page: pageOf(ask, me, rows) }
  },
  'com.quorin.zod.lytmsxt.wx.getWaybillListDetail': (ask, me) => {
    const { bill, ...each } = consignmentWith(ask, me)
    // Later entries win, so ORG_NAME comes from the waybill and not from the order. The weight is
    // the loaded one, or the expected one until loading; `??` keeps a loaded weight of 0.
    const data = {
      ...aboutOrder(each),
      ...take('DATA_SOURCE_STR DISPATCH_TYPE RECEIPT_TYPE', each.order),
      ...receiptStates(bill),
      ...take(
        'WAYBILL_BILLCODE WAYBILL_STATE_STR ORG_NAME DATAS_CARNUM DATAS_SHIPNUM UNLOAD_WEIGHT LOSS_WEIGHT CONSIGN_ADATE UNLOAD_ADATE',
        bill,
      ),
      DD_TYPE_TRANSPORT_STR: bill.DD_TYPE_TRANSPORT_NAME,
      GOODS_WEIGHT: bill.CONSIGN_AWEIGHT ?? bill.CONSIGN_EWEIGHT,
    }
    return { data }
  },
  'com.quorin.zod.lytmsxt.wx.order.getFiles': ({ CREATE_BILLCODE }, me) => {
    const each = consignments(me).find(({ order }) => order.CREATE_BILLCODE === CREATE_BILLCODE) ?? refuse('物流订单不存在')
    // The files appear once at least one waybill is unloaded. Before that the answer is an empty
    // list, not a refusal.
    const names = each.waybills.some(isUnloaded) ? ['过磅单.pdf', '公路卸货现场.png'] : []
    return { fileList: names.map(name => attachment(name, each.order.CREATE_DATE)) }
  },
}
