/** What lies in the ports, what it costs, and what went in and out. */
import { formatTimeYMD, headed } from '@/format'
import { codes, comps } from '@/protocol/lists'
import type { Card } from '@/shared/port/card'
import { asSent, ifAny, ifSent, portGoodsLines, portLines } from '@/shared/port/lines'
import { dates, numbers, partOf, pick, text, type ListRules, type Row } from '@/ui'
import { feeInquiryList, goodsLogList, inventoryQuery } from './api'

/**
 * One report described as data: `list` says how rows are asked for and filtered, `card` how a
 * single row is laid out. The three reports share this shape, which lets one page component serve
 * them all.
 */
interface Report {
  list: ListRules
  card: Card
}

/**
 * The pair gives the row key of the name first and that of the code second, so a choice fills
 * both. The ledger needs the code alone and therefore defines its own warehouse filter.
 */
const warehouse = pick('仓库', ['WAREHOUSE_NAME', 'WAREHOUSE_CODE'], comps.warehose)
/**
 * Spread into the filters of both `inventory` and `ledger`, so a change here reaches both screens.
 */
const goods = [
  pick('品名', 'PARTSNAME_NAME', comps.partsname),
  pick('型号', 'GOODS_MATERIAL', comps.material),
  pick('规格', 'GOODS_SPEC', comps.spec),
  pick('产地', 'PRODUCTAREA_NAME', comps.productarea),
]

/**
 * The keys given to `partOf` are those to be matched as substrings. GOODS_MATERIAL and the
 * warehouse are filters too but aren't among them. The flags are constant here, whereas `fees`
 * works them out for each request.
 */
const inventory: Report = {
  list: {
    ask: inventoryQuery.queryList,
    query: partOf('GOODS_OPTCODE', 'PARTSNAME_NAME', 'GOODS_SPEC', 'PRODUCTAREA_NAME', 'GOODS_CONTRACTSTR2', 'GOODS_CODESTR2'),
    search: ['GOODS_OPTCODE', '请输入业务单号'],
    filters: [warehouse, ...goods, text('入库车船号', 'GOODS_CONTRACTSTR2'), text('钢卷号', 'GOODS_CODESTR2')],
    sendLabels: true,
  },
  card: {
    head: headed('品名', 'PARTSNAME_NAME'),
    lines: portGoodsLines([
      { 入库日期: ['GOODS_DATE', formatTimeYMD] },
      '库龄 钢卷号 仓库 型号 规格 产地',
      { 实物数量: ['GOODS_NUM', ifAny(0), 'big'], 实物重量: ['GOODS_WEIGHT', ifAny(6), 'big'] },
    ]),
    folded: portGoodsLines([
      { 可供数量: ['GOODS_SUPPLYNUM', ifAny(0)], 可供重量: ['GOODS_SUPPLYWEIGHT', ifAny(6)] },
      '数量单位 重量单位 计量方式 库区 库位 业务单号',
      { 入库车船号: 'GOODS_CONTRACTSTR2', 备注: 'GOODS_REMARK' },
    ]),
  },
}

/** Empty bounds of number ranges are sent as null; the substring search flag is sent only when there is search text. */
const feeQuery = (asked: Row): Row => ({
  ...Object.fromEntries(Object.entries(asked).map(([key, value]) => [key, value === '' && /_NUM_(START|END)_$/.test(key) ? null : value])),
  ...(asked.FEE_OPTCODE && partOf('FEE_OPTCODE')),
})

/**
 * Has no `query` of its own, unlike the other two reports: its substring flag depends on what was
 * typed, so it is added in `ask`.
 */
const fees: Report = {
  list: {
    // Rewrites the query alone and passes the remaining arguments on as they came. With no search
    // text and an empty `_DATA_INVNUM_NUM_START_`, the bound goes out as null and no flag is
    // added. The default covers a call without a query, on which Object.entries would throw.
    ask: (asked = {}, ...then) => feeInquiryList.queryList(feeQuery(asked), ...then),
    search: ['FEE_OPTCODE', '请输入业务单号'],
    filters: [
      dates('日期', 'FEE_DATE'),
      pick('费用类别', 'FEECLASS_NAME', comps.queryFeeClass),
      pick('费用名称', 'FEEITEM_NAME', comps.queryFeeName),
      pick('结算单位', ['DATAS_BALCORPNAME', 'DATAS_BALCORP'], comps.getCompanyHzList),
      pick('结算方式', 'DD_TYPE_SETTLEMENT', codes.ddTypeSettlementstr),
      numbers('开票金额', 'DATA_INVMONEY'),
      numbers('开票数量', 'DATA_INVNUM'),
    ],
    highlightOn: ['FEE_OPTCODE', 'FEECLASS_NAME'],
  },
  card: {
    head: headed('费用名称', 'FEEITEM_NAME'),
    lines: portLines(
      {
        日期: ['FEE_DATE', formatTimeYMD],
        费用类别: 'FEECLASS_NAME',
        业务单据号: 'FEE_OPTCODE',
        货主: 'COMPANY_NAME',
        结算单位: 'DATAS_BALCORPNAME',
        结算方式: 'DD_TYPE_SETTLEMENT',
        应付金额: ['DATAS_DETAIL_INMONEY', ifSent(2), 'big'],
        已付金额: ['DATA_FUNDMONEY', ifSent(2), 'big'],
        开票金额: ['DATA_INVMONEY', ifSent(2)],
        开票重量: ['DATA_INVWEIGHT', ifSent(6)],
      },
      asSent,
    ),
    folded: portLines(
      {
        未付金额: ['DATA_NFUNDMONEY', ifSent(2)],
        可供重量: ['FEE_BWEIGHT', ifSent(6)],
        单价: ['GOODS_INPRICE', ifSent(2)],
        单价单位: 'FEEITEM_PRICEUNITSTR',
        备注: 'FEE_REMARK',
      },
      asSent,
    ),
  },
}

/**
 * The date keys in `highlightOn` contain the field name of the date filter, so the two have to
 * change together. The vehicle number is read from GOODS_CONTRACTSTR6 here but from
 * GOODS_CONTRACTSTR2 in `inventory`; the lines can't be copied from one to the other.
 */
const ledger: Report = {
  list: {
    ask: goodsLogList.queryList,
    query: partOf('GOODSLOG_BILLCODE'),
    search: ['GOODSLOG_BILLCODE', '请输入单据号'],
    filters: [
      dates('日期', 'GOODSLOG_DATE'),
      // The warehouse is sent by code only; the bill type below is sent with its name too.
      pick('仓库', ['', 'WAREHOUSE_CODE'], comps.warehose),
      ...goods,
      pick('单据类型', ['BILLTYPE_NAME', 'BILLTYPE_CODE'], codes.goodsLogBillType),
    ],
    sendLabels: true,
    highlightOn: ['GOODSLOG_BILLCODE', '_GOODSLOG_DATE_DATE_START_', '_GOODSLOG_DATE_DATE_END_'],
  },
  card: {
    head: headed('单据号', 'GOODSLOG_BILLCODE'),
    lines: portGoodsLines(
      [
        { 单据类型: 'BILLTYPE_NAME', 日期: 'GOODSLOG_DATE' },
        '仓库 品名 型号 规格 产地',
        {
          入库数量: ['GOODS_ENTERNUM', ifSent(0)],
          入库重量: ['GOODS_ENTERWEIGHT', ifSent(6), 'big'],
          出库数量: ['GOODS_OUTNUM', ifSent(0)],
          出库重量: ['GOODS_OUTWEIGHT', ifSent(6), 'big'],
        },
      ],
      asSent,
    ),
    folded: portGoodsLines(['数量单位 重量单位 计量方式 钢卷号', { 入库车船号: 'GOODS_CONTRACTSTR6', 备注: 'GOODSLOG_REMARK' }], asSent),
  },
}

/**
 * These keys are what the report routes in pages.ts pass as `of`.
 */
export const reports = { inventory, fees, ledger }
