/** The ports' prices, orders and contracts. Their stock and its reports lie in port-stock.ts. */
import { cents } from '../../figures'
import { goods } from '../../goods'
import { list, open, step, type Area, type Operation } from '../../operations'
import type { User } from '../../people'
import { ports } from '../../places'
import { companyName, kind, refuse, take, type Row } from '../../records'
import { day, fields, number, soon } from '../../seeds'
import { ordersWithoutTrade } from '../whole-orders'
import { warehouseOf } from './port-stock'

/** By DD_TYPE_LOADING: the unit, then base services and value-added ones with their prices. */
const tariff: Record<number, [unit: string, base: Row, added: Row]> = {
  1: ['元/吨', { 卸船入库: 18.5, 装船出库: 16.8, 车船直取: 12 }, { 筛分: 6.5, 苫盖: 1.2 }],
  3: ['元/箱', { 重箱装卸: 1280, 空箱装卸: 460 }, { 拆装箱: 650, 洗箱: 120 }],
}

/** Each port is a little dearer than the one before. The last has no prices yet, and the one before it takes no boxes. */
function workTypes(port: unknown, loading: unknown): Row[] {
  // The place in `ports` sets both the price and what is offered, so reordering that list changes
  // the tariff.
  const at = ports.findIndex(({ code }) => code === port)
  // An unknown way of loading gives no lists and so no work types. `Number` lets 1 and "1" mean
  // the same.
  const [FEE_PRICEUNIT, ...lists] = tariff[Number(loading)] ?? []
  if (at < 0 || at === 6 || (at === 5 && Number(loading) === 3)) return []
  // The first list has flag 0, the second flag 1. Code and price follow from the position: the
  // third base service for loading 1 is "103", and at the second port its 12 becomes 12 × 1.05 =
  // 12.6. Moving an entry in `tariff` therefore changes its code, by which `placeOrder` finds it.
  return lists.flatMap((prices, flag) =>
    Object.entries(prices).map(([name, price], i) => ({
      DD_TYPE_OPERATE: `${loading}${flag}${i + 1}`,
      DD_TYPE_OPERATESTR: name,
      FEE_PRICEUNIT,
      EXTERNAL_PRICE: cents(price * (1 + at / 20)),
      ADDITIONAL_SERVICE_FLAG: flag,
      ADDITIONAL_SERVICE_NAME: flag ? name : '',
    })),
  )
}
/**
 * Without a flag both base and added services are returned. The comparison is strict, so the flag
 * must be the number 0 or 1.
 */
const prices: Operation = ({ PRICE_DETAIL_SHIPPORT, DD_TYPE_LOADING, ADDITIONAL_SERVICE_FLAG: flag }) => ({
  list: workTypes(PRICE_DETAIL_SHIPPORT, DD_TYPE_LOADING).filter(work => flag === undefined || work.ADDITIONAL_SERVICE_FLAG === flag),
})

/**
 * Tariff prices include this tax, so net amounts are found by dividing by 1.06.
 */
const TAX = 0.06
const portOffice = { ORG_NAME: '临澄能源港务分公司', DEPT_NAME: '业务一部', EMPLOYEE_NAME: '罗佳' }

/** An order for one type of work on one article. */
function ordered(port: string, loading: number, work: Row, good: Row, GOODS_WEIGHT: number) {
  // The price comes from the work type and not from a request. For 100 at 12 this is 1200.
  const GOODS_INMONEY = cents(GOODS_WEIGHT * work.EXTERNAL_PRICE)
  // Continuing the example, 1200 / 1.06 gives 1132.08 net.
  const GOODS_EXMONEY = cents(GOODS_INMONEY / (1 + TAX))
  // Tax is the difference of the two rounded amounts, here 67.92, so net and tax add up exactly to
  // the gross sum. The net unit price is left unrounded.
  const line = {
    ...take('PARTSNAME_NAME PNTREE_NAME GOODS_MATERIAL GOODS_SPEC PRODUCTAREA_NAME PARTSNAME_WEIGHTUNIT', good),
    GOODSCODE_CODE: good.PR_WZ_CODE,
    DD_TYPE_PRICE: '挂牌价',
    GOODS_WEIGHT,
    GOODS_INMONEY,
    GOODS_EXMONEY,
    GOODS_TAXRATE: TAX,
    GOODS_INPRICE: work.EXTERNAL_PRICE,
    GOODS_EXPRICE: work.EXTERNAL_PRICE / (1 + TAX),
    GOODS_TAXMONEY: cents(GOODS_INMONEY - GOODS_EXMONEY),
  }
  // An order has exactly one line, so its weight and money are those of the line. The port must
  // exist, which holds for callers that got `work` from `workTypes`, as an unknown port offers
  // none.
  return {
    callBack: [line],
    GOODS_WEIGHT,
    TRANSACTION_MONEY: GOODS_INMONEY,
    GOODS_METERING: good.GOODS_METERING,
    TRANSACTION_TYPE: '港口',
    DELIVERY_ADDSTR: ports.find(({ code }) => code === port)!.name,
    DD_TYPE_LOADING: loading === 3 ? '集装箱' : '散货',
    CREATE_ORDER_TYPE: 0,
    CREATE_ORDER_TYPESTR: '非一单制',
    CREATE_TYPE: 0,
    CREATE_TYPESTR: '非一单制',
    DD_TYPE_INVOICE: '一票制',
    SHIPPORT_ORDER_STATE: 1,
    SHIPPORT_ORDER_STATESTR: '有',
    DATA_SPLIT: 0,
    DATA_PUSH: 0,
    PUSH_STATE: 0,
    INTENT_BILLCODE: '',
    TRANSACTION_BILLCODE: '',
    GK_ORDER_TYPE: 1,
    CREATE_REMARK: work.DD_TYPE_OPERATESTR,
  }
}

/**
 * Deleting is the only step, and only from state 0: an approved order stays.
 */
const portOrder = kind('港口订单', 'CREATE_BILLCODE', 'shipper', {
  state: 'DATA_AUDIT',
  states: '0:未审核 1:审核通过',
  steps: [[0, 'delete', 'shipper', null]],
  mark: 'ZG',
  seeds: 32,
  // Only the first five ports are used, since the sixth takes no boxes and the seventh has no
  // prices. Each of the five offers at least four types of work, so `i % 3` finds one.
  more: (i, { DATA_AUDIT }) => {
    const port = ports[i % 5]!.code
    // Every fourth seed is for boxes, and its quantity is then a count such as 13 for seed 3,
    // where bulk seeds have hundreds of tonnes.
    const loading = i % 4 === 3 ? 3 : 1
    // `ordered` comes first, so that the seed's own GK_ORDER_TYPE replaces the fixed 1. The
    // approver is filled in only for an approved order.
    return {
      ...ordered(port, loading, workTypes(port, loading)[i % 3]!, goods[i % goods.length]!, loading === 3 ? 10 + i : 600 + i * 85),
      CREATE_DATE: `${day(-i - 1)} 10:20:00`,
      DATA_SOURCESTR: '线下登记',
      GK_ORDER_TYPE: (i % 4) + 1,
      ...fields(i, 'OPERATOR_NAME'),
      ...(DATA_AUDIT && { DATA_AUDIT_PERSONSTR: '高远', DATA_AUDIT_DATE: day(-i) }),
    }
  },
  // The second number is derived from the first by swapping ZG for GK, so it depends on the `mark`
  // of this kind.
  shown: ({ CREATE_BILLCODE, DATA_AUDIT, parties }) => ({
    ...portOffice,
    SHIPPORT_BILLCODE: CREATE_BILLCODE.replace('ZG', 'GK'),
    DATAS_BALCORPNAME: companyName(parties.shipper),
    DATA_SUBMITSTATESTR: DATA_AUDIT ? '已提交' : '未提交',
  }),
})

/**
 * Every check comes before `add`, so a refused order leaves nothing behind. The money is worked
 * out anew from the tariff, and a price in the request is ignored.
 */
const placeOrder: Operation = (ask, me) => {
  const { OPERATE_SHIPPORT: port, DD_TYPE_LOADING: loading, GOODS_WEIGHT } = ask
  if (ask.DATAS_BALCORP !== me.company) refuse('客户与登录企业不一致')
  const work = workTypes(port, loading).find(each => each.DD_TYPE_OPERATE === ask.WORK_TYPE) ?? refuse('该港口不提供所选作业方式')
  // The code itself is tested first, or an article without one would match a request without one.
  const good = goods.find(({ PR_WZ_CODE }) => PR_WZ_CODE && PR_WZ_CODE === ask.GOODSCODE_CODE) ?? refuse('该物资没有主数据编码，请重新选择')
  // Written as a negation so that a missing or unreadable quantity is refused too; `<= 0` would
  // let those through.
  if (!(GOODS_WEIGHT > 0)) refuse('货物数量必须大于0')
  const made = { CREATE_DATE: soon(), DATA_SOURCESTR: '门户下单', OPERATOR_NAME: me.name }
  // The fields of `made` go last, over whatever `add` and `ordered` have set.
  Object.assign(portOrder.add({}, me), ordered(port, loading, work, good, GOODS_WEIGHT), made)
}

/** In the workbench it is a whole order of kind 8: prices and port work, and no trade. */
function asWholeOrder(row: Row, me: User) {
  // Starts from the shown order, which has the port's number and labels that the stored row lacks;
  // the state itself is read from the row.
  const order = portOrder.show(row, me)
  const { CREATE_BILLCODE, CREATE_DATE, SHIPPORT_BILLCODE, TRANSACTION_MONEY, callBack } = order
  const [line] = callBack
  const { ORG_NAME } = portOffice
  // The weights in port are 0, because nothing here ties goods movements to an order.
  const main = {
    ...take('PARTSNAME_NAME GOODS_MATERIAL GOODS_SPEC GOODS_WEIGHT GOODS_INMONEY', line),
    SHIPPORT_BILLCODE,
    SHIPPORT_DATE: CREATE_DATE,
    ORG_NAME,
    OPERATE_SHIPPORTSTR: order.DELIVERY_ADDSTR,
    DD_TYPE_LOADING: order.DD_TYPE_LOADING,
    IS_ATSHIPPORTSTR: '否',
    ORDER_AUDITSTR: order.DATA_AUDITSTR,
    ARRIVEPORT_WEIGHT: 0,
    INVENTORY_WEIGHT: 0,
    LEAVEPORT_WEIGHT: 0,
  }
  // Only the first stage ever moves: 50 while the order waits for approval, 100 once approved. The
  // later ones stay at 0.
  const nodeList = ['港口订单', '进港', '作业', '出港'].map((name, at) =>
    at ? { name, state: 0, value: 0 } : { name, state: row.DATA_AUDIT ? 2 : 1, value: row.DATA_AUDIT ? 100 : 50 },
  )
  // `listed` is the short entry for the list and `whole` the full detail; both are built from the
  // same line and sum, so they agree.
  return {
    listed: {
      CREATE_BILLCODE,
      ORDER_DATE: CREATE_DATE,
      ORG_NAMES: ORG_NAME,
      DATA_INMONEY: TRANSACTION_MONEY,
      CREATE_TYPE_PJ: '港口',
      callRecords: callBack,
    },
    whole: {
      totalOrder: {
        main: {
          CREATE_BILLCODE,
          CREATE_TYPE: 8,
          CREATE_DATE,
          DATAS_BALCORPNAME: ORG_NAME,
          TRANSACTION_MONEY,
          TRANSACTION_TYPESTR: '港口',
          isOrg: 1,
        },
        detailList: [{ ...line, ORDER_TYPESTR: '港口', OPT_BILLCODE: SHIPPORT_BILLCODE }],
      },
      shipOrderList: [{ main, fulfilList: [] }],
      stepData: { shipOrder: { normalList: [{ nodeList }] } },
    },
  }
}
// Runs when this module loads, so the orders join the workbench only if it is imported. The
// function reads the orders anew for each user and call.
ordersWithoutTrade.push(me => portOrder.allOf(me).map(row => asWholeOrder(row, me)))

/**
 * `own` is spread last so that a fee can replace the zero limits and free days, as the storage fee
 * does with 8, 90 and 7.
 */
const fee = (i: number, FEEITEM_NAME: string, FEEITEM_INPRICE: number, own: Row) => ({
  FEEITEM_NAME,
  FEEITEM_INPRICE,
  FEECLASS_NAME: '港口费',
  WAREHOUSE_NAME: warehouseOf(i).WAREHOUSE_NAME,
  WAREHOUSE_CTYPE: '露天',
  DD_TYPE_SETTLEMENT: '月结',
  DD_TYPE_TRANSPORT: '水路运输',
  GOODS_TAXRATE: TAX,
  FEEITEM_SCOPESTR: '是',
  FEEITEM_OVERTIMESTR: '否',
  FEEITEM_WEIGHTMTSTR: '保留三位',
  FEEITEM_MONEYMTSTR: '四舍五入',
  FEEITEM_FAVNUMMIN: 0,
  FEEITEM_FAVNUMMAX: 0,
  FEEITEM_FREEDAY: 0,
  ...own,
})

const portContract = kind('港口合同', 'TREATY_BILLCODE', 'shipper', {
  type: 'BT1017',
  mark: 'GH',
  seeds: 28,
  more: (i, { parties }) => {
    // Never below 0, and 0 marks the contract as completed. Seed 21 has 15 days left; seeds from
    // 22 on have none.
    const left = Math.max(0, 330 - i * 15)
    // All dates move back 15 days with each seed. A contract is signed two days before it starts,
    // approved the day after signing, and runs 365 days. For a completed one the completion date
    // equals the end date.
    return {
      TREATY_OTHERCODE: `GKHT${String(i + 1).padStart(5, '0')}`,
      PR_SHIPPORT_BILLCODE: number('GK', i),
      ...warehouseOf(i),
      TREATY_DATE: day(-37 - i * 15),
      TREATY_STARTDATE: day(-35 - i * 15),
      TREATY_ENDDATE: day(330 - i * 15),
      RESIDUE_DAY: left,
      DATA_SUBMITSTATESTR: '已提交',
      DATA_AUDITSTR: '审核通过',
      DATA_AUDIT_PERSONSTR: '高远',
      DATA_AUDIT_DATE: day(-36 - i * 15),
      ...(left
        ? { COMPLETE_STATE_STR: '未完成' }
        : { COMPLETE_STATE_STR: '已完成', COMPLETE_PERSON_STR: '罗佳', COMPLETE_DATE: day(330 - i * 15) }),
      OPERATOR_CODE: parties.shipper,
      OPERATOR_NAME: parties.shipper === 'seller' ? '陈立' : '周明',
      TREATY_OTHERASSIST: '唐志强',
      PR_CONTRACT_BILLCODE: number('WB', i),
      PR_SIGN_PLACE: warehouseOf(i).WAREHOUSE_NAME,
      PR_TREART_TYPESTR: '港口作业合同',
      DD_TYPE_SETTLEMENT: '月结',
      PR_IS_MONTHLY: '是',
      PR_SETTLEMENT_DATE: '每月25日',
      PR_INVOICE_DATE: '次月5日',
      PR_SIGIN_NOSTR: '客户先签',
      ...fields(i, 'TREATY_REMARK'),
      callBack: [
        fee(i, '港口作业费', 18.5, {
          FEEITEM_WHRENTSTR: '否',
          FEEITEM_CALMETHODSTR: '按重量',
          FEEITEM_PRICEUNITSTR: '元/吨',
          FEEITEM_CONBILLTYPESTR: '入库单',
        }),
        fee(i, '堆存费', 0.15, {
          FEEITEM_WHRENTSTR: '是',
          FEEITEM_CALMETHODSTR: '按重量和天数',
          FEEITEM_PRICEUNITSTR: '元/吨·天',
          FEEITEM_CONBILLTYPESTR: '出库单',
          FEEITEM_FAVNUMCLASSSTR: '按天数',
          FEEITEM_FAVNUMMIN: 8,
          FEEITEM_FAVNUMMAX: 90,
          FEEITEM_FREEDAY: 7,
          FEEITEM_FREEUNITSTR: '天',
        }),
      ],
    }
  },
  shown: () => portOffice,
})

export const portBusiness: Area = {
  ...open({ 'com.quorin.basic.client.work.type': prices }),
  'com.quorin.basic.client.shipportData.save': placeOrder,
  'com.quorin.zod.wmsxtclient.app.port.orderList': list('data.page', portOrder),
  'com.quorin.zod.wmsxtclient.app.port.delOrder': step(portOrder, 'delete'),

  'com.quorin.zod.wmsxtclient.contract.treaty.getList': list('data.page', portContract),
  'com.quorin.zod.wmsxtclient.contract.treaty.getDetail': (ask, me) => {
    // The fees are stored as `callBack` but are sent beside the contract as `detailList`, so they
    // are taken out of `data`.
    const { callBack, ...data } = portContract.show(portContract.read(ask, me), me)
    return { data, detailList: callBack }
  },
  'com.quorin.zod.wmsxtclient.contract.treaty.fileBus': (ask, me) => {
    const { TREATY_OTHERCODE: name, RESIDUE_DAY } = portContract.read(ask, me)
    // A file is listed only while days remain; a completed contract answers with an empty list.
    return { data: RESIDUE_DAY ? [{ FILE_NAME: `${name}.pdf`, FILE_PATH: `sample/港口合同${name}.pdf` }] : [] }
  },
}
