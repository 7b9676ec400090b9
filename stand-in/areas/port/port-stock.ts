/** The stock in the ports. Reports, pickers and forecasts all read these lines. */
import { cents, total } from '../../figures'
import { goods } from '../../goods'
import { pageOf, type Area, type Operation } from '../../operations'
import type { User } from '../../people'
import { ports } from '../../places'
import { companyName, kind, take, without, type Row } from '../../records'
import { day, fields, number } from '../../seeds'

/**
 * Names parted by spaces, in the form `take` expects, so that forecasts, sums and movements copy
 * the same description of an article.
 */
export const DESCRIPTION =
  'PARTSNAME_NAME PNTREE_NAME GOODS_MATERIAL GOODS_SPEC PRODUCTAREA_NAME PARTSNAME_NUMUNIT PARTSNAME_WEIGHTUNIT GOODS_METERING'
/**
 * Places 1 and 3 are road vehicles. Other seeds test `i % 5` for these two to choose the means of
 * transport, so the order must not change.
 */
export const vehicleOf = (i: number) => ['澄江18', '晋A10286', '临江66', '冀C70862', '海泰9'][i % 5]!
/**
 * Wraps round after the last port, so any index from 0 up gives a warehouse.
 */
export const warehouseOf = (i: number) => ({ WAREHOUSE_CODE: ports[i % ports.length]!.code, WAREHOUSE_NAME: ports[i % ports.length]!.name })

/** A line's total is divided into what is free and what is reserved for bills of lading, for processing or as a pledge. */
function amounts(i: number) {
  // Between 20 and 79 pieces. Ordinary reservations take at most 4 + 3 + 6 = 13, so something is
  // always left free on such a line.
  const pieces = 20 + ((i * 7) % 60)
  const each = 24.125 + (i % 5)
  const [BILL, MAC, PLEDGE] = [i % 3 ? 0 : 4, i % 7 === 2 ? 3 : 0, i % 22 === 20 ? pieces - 4 : i % 5 === 4 ? 6 : 0]
  const SLOCK = i % 22 === 20 ? pieces : BILL + MAC + PLEDGE
  const counts = { '': pieces, SUPPLY: pieces - SLOCK, SLOCK, BILL: i % 22 === 20 ? 4 - MAC : BILL, MAC, PLEDGE }
  // The empty name stands for the total, giving GOODS_NUM and GOODS_WEIGHT beside names such as
  // GOODS_SUPPLYNUM. Weight is always pieces times the same unit weight.
  return Object.fromEntries(
    Object.entries(counts).flatMap(([part, count]) => [
      [`GOODS_${part}NUM`, count],
      [`GOODS_${part}WEIGHT`, count * each],
    ]),
  )
}

const box = (i: number) => ({
  GOODS_PROPERTY2: '集装箱',
  GOODS_CONTRACTSTR1: `TBJU${4100200 + i * 13}`,
  GOODS_CONTRACTSTR4: `WZ${10001 + (i % 24)}`,
  GOODS_CONTRACTSTR5: '20',
  GOODS_CONTRACTSTR6: '重箱',
  GOODS_CONTRACTSTR7: '普通箱',
  GOODS_CODENUM1: 2.23,
  GOODS_CONTRACTSTR8: 'TBJU',
  GOODS_ENTRYSTR5: '北岭铁运有限公司',
})

export const stock = kind('港口库存', 'GOODS_CODEBILL', 'shipper', {
  mark: 'MD',
  seeds: 96,
  more: i => {
    // The article shifts by one more after every eight lines, so that goods and warehouses don't
    // repeat in step.
    const good = goods[(i + Math.floor(i / 8)) % goods.length]!
    const area = ['A区', 'B区', '露天区'][i % 3]
    // Four lines in a row share a warehouse, and only the first four ports hold stock. `box` must
    // come last, since it replaces the bulk mark in GOODS_PROPERTY2.
    return {
      ...take(DESCRIPTION, good),
      ...warehouseOf(Math.floor(i / 4) % 4),
      ...amounts(i),
      GOODS_DATE: `${day(-i)} 09:30:00`,
      STORAGE_DAYS: i,
      GOODS_OPTCODE: number('RK', i, -i),
      GOODS_ORG: 'O03',
      GOODS_DEPT: 'D01',
      GOODS_CODESTR10: area,
      GOODS_CODESTR1: `${area}0${(i % 2) + 1}`,
      GOODS_CODESTR6: good.PARTSNAME_CODE,
      GOODS_CODESTR2: good.PNTREE_NAME === '钢材' ? `GJ${70210 + i}` : '',
      GOODS_CODENUM2: good.price,
      GOODS_CONTRACTSTR2: vehicleOf(i),
      DD_TYPE_TRANSPORT: i % 5 === 1 || i % 5 === 3 ? '公路运输' : '水路运输',
      GOODS_PROPERTY2: '散货',
      GOODS_PROPERTY3: '港口仓储',
      GOODS_PROPERTY4: i % 5 === 1 || i % 5 === 3 ? '汽运入库' : '卸船入库',
      GOODS_CONTRACT: number('CG', i, -i),
      GOODS_ENTRYBATCH: number('PC', i, -i),
      GOODS_ENTRYSTR1: '采购入库',
      GOODS_ENTRYSTR3: number('WG', i, -i),
      GOODS_REMARK: i % 4 ? '' : '需苫盖防雨',
      ...(i % 6 === 4 && box(i)),
    }
  },
})

/** A line is no bill: it has no version and no other party. */
const shown = (line: Row, me: User) =>
  without('MID TIMEMD5 UPDATE_VERSION DATAS_BALCORPNAME DATAS_BALCORP ORG_NAME ORG_CODE', stock.show(line, me))
/**
 * Built anew on each call and limited to what `allOf` gives for this user; the forecasts check
 * their goods against the same lines.
 */
export const stockOf = (me: User) => stock.allOf(me).map(line => shown(line, me))

/** The stock lines that a forecast may still add: not those it already holds, nor those with nothing free. */
const free = ({ goodsId = '' }: Row, me: User) =>
  stockOf(me).filter(line => line.GOODS_SUPPLYWEIGHT > 0 && !String(goodsId).split(',').includes(line.GOODS_CODEBILL))

const offered: Operation = (ask, me) => ({ data: pageOf(ask, me, free(ask, me)) })

/** Boxes are emptied (PR_OUT_TYPE 2), and bulk goods are put into boxes (3). */
const forWork: Operation = (ask, me) => {
  // Any other value finds nothing here, and then lines of both sorts are offered.
  const packed = { 2: '集装箱', 3: '散货' }[Number(ask.PR_OUT_TYPE)]
  const lines = free(ask, me).filter(line => !packed || line.GOODS_PROPERTY2 === packed)
  return { data: pageOf(ask, me, lines) }
}

const summed: Operation = (ask, me) => {
  const groups = new Map<string, Row[]>()
  for (const line of free(ask, me)) {
    // One group for each article in each warehouse, so the same article in two ports stays apart.
    const key = line.WAREHOUSE_CODE + line.GOODS_CODESTR6
    groups.set(key, [...(groups.get(key) ?? []), line])
  }
  // The description is the same throughout a group, so the first line supplies it. `amounts(0)` is
  // called only for its field names, which keeps the sums complete if a part is added there.
  const sums = [...groups.values()].map(lines => ({
    ...take(`${DESCRIPTION} WAREHOUSE_CODE WAREHOUSE_NAME`, lines[0]!),
    ...Object.fromEntries(Object.keys(amounts(0)).map(field => [field, total(lines, field)])),
  }))
  return { data: pageOf(ask, me, sums) }
}

/** Every line has one inbound movement; every third also has an outbound one. */
const movements = (me: User) =>
  stockOf(me).flatMap((line, i) => {
    // What left is 5 pieces at the line's own weight per piece. The position is that in the user's
    // own list, not the seed's number.
    const left = i % 3 ? { pieces: 0, weight: 0 } : { pieces: 5, weight: (5 * line.GOODS_WEIGHT) / line.GOODS_NUM }
    const common = {
      ...take(`${DESCRIPTION} WAREHOUSE_CODE WAREHOUSE_NAME GOODS_CODESTR2`, line),
      GOODS_CONTRACTSTR6: line.GOODS_CONTRACTSTR2,
    }
    // The stock line shows what remains, so what came in is that plus what left: 30 in stock and 5
    // gone make 35 received.
    const came = {
      ...common,
      GOODSLOG_BILLCODE: line.GOODS_OPTCODE,
      GOODSLOG_DATE: line.GOODS_DATE,
      BILLTYPE_CODE: '1',
      BILLTYPE_NAME: '入库单',
      GOODS_ENTERNUM: line.GOODS_NUM + left.pieces,
      GOODS_ENTERWEIGHT: line.GOODS_WEIGHT + left.weight,
      GOODS_OUTNUM: 0,
      GOODS_OUTWEIGHT: 0,
      GOODSLOG_REMARK: line.GOODS_REMARK,
    }
    // The number and time are derived by replacing text in those of the line, so they rely on the
    // RK and 09:30 that the seeds contain.
    const went = {
      ...common,
      GOODSLOG_BILLCODE: line.GOODS_OPTCODE.replace('RK', 'CK'),
      BILLTYPE_CODE: '2',
      BILLTYPE_NAME: '出库单',
      GOODSLOG_DATE: line.GOODS_DATE.replace('09:30', '11:05'),
      GOODS_ENTERNUM: 0,
      GOODS_ENTERWEIGHT: 0,
      GOODS_OUTNUM: left.pieces,
      GOODS_OUTWEIGHT: left.weight,
    }
    // The outbound movement is the later one and goes first, as the lines themselves run from new
    // to old.
    return left.pieces ? [went, came] : [came]
  })

const FEES = Object.entries({ 港口作业费: 18.5, 堆存费: 2.4, 过磅费: 0.8 })
/** One fee for each line. The older ones are paid, and of those most are invoiced. */
const fees = (me: User) =>
  stockOf(me).map((line, i) => {
    const [FEEITEM_NAME, price] = FEES[i % FEES.length]!
    const due = cents(line.GOODS_WEIGHT * price)
    const [paid, invoiced] = [i > 1 ? 1 : 0, i > 3 ? 1 : 0]
    return {
      FEE_DATE: line.GOODS_DATE,
      FEE_OPTCODE: line.GOODS_OPTCODE,
      FEECLASS_NAME: '港口费',
      FEEITEM_NAME,
      ...fields(i, 'FEE_REMARK'),
      COMPANY_NAME: line.COMPANY_NAME,
      DATAS_BALCORP: me.company,
      DATAS_BALCORPNAME: companyName(me.company),
      DD_TYPE_SETTLEMENT: i % 2 ? '票结' : '月结',
      GOODS_INPRICE: price,
      FEEITEM_PRICEUNITSTR: '元/吨',
      FEE_BWEIGHT: line.GOODS_WEIGHT,
      DATAS_DETAIL_INMONEY: due,
      DATA_FUNDMONEY: due * paid,
      DATA_NFUNDMONEY: due * (1 - paid),
      DATA_INVMONEY: due * invoiced,
      DATA_INVWEIGHT: line.GOODS_WEIGHT * invoiced,
      DATA_INVNUM: line.GOODS_NUM * invoiced,
    }
  })

/**
 * The first answers under `page` and the others under `data`, though all are cut by the same
 * `pageOf`.
 */
export const portStock: Area = {
  'com.quorin.zod.wmsxtclient.app.port.goods.queryList': (ask, me) => ({ page: pageOf(ask, me, stockOf(me)) }),
  'com.quorin.zod.wmsxtclient.app.port.goodslog.queryList': (ask, me) => ({ data: pageOf(ask, me, movements(me)) }),
  'com.quorin.zod.wmsxtclient.app.port.fee.queryList': (ask, me) => ({ data: pageOf(ask, me, fees(me)) }),
  'com.quorin.zod.wmsxtclient.app.port.goods.queryGoodsList': offered,
  'com.quorin.zod.wmsxtclient.port.stock.queryGoodsList': forWork,
  'com.quorin.zod.wmsxtclient.app.port.goods.querySumGoodsList': summed,
}
