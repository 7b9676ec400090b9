/** What the card of each kind of forecast shows. */
import { formatTimeYMD, formatTimeYMDHMS, headed } from '@/format'
import type { Card } from '@/shared/port/card'
import { always, ifAny, portGoodsLines, portLines, type LineTable } from '@/shared/port/lines'
import type { Row } from '@/ui'
import type { KindName } from '../kinds'

/**
 * Builds the goods block of a card. The parts keep their order: a string is a list of shared
 * labels separated by spaces, and a table ties a label to this kind's own field, with an optional
 * formatter.
 */
const goods = (...parts: (string | LineTable)[]): NonNullable<Card['rows']> => ({
  title: '货物信息',
  // The goods lie under `callBack` in list answers; `dispersal` replaces this, since its rows are
  // under `detailList`.
  of: forecast => forecast.callBack,
  head: headed('品名', 'PARTSNAME_NAME'),
  lines: portGoodsLines(parts),
})
/** The key numbers: quantity with `places` decimals, and weight. */
const amounts = (places: number, decimals = always): LineTable => ({
  数量: ['GOODS_NUM', decimals(places), 'big'],
  重量: ['GOODS_WEIGHT', decimals(6), 'big'],
})
/**
 * Spread first into the cards of receiving, in-port and transfer. The other two write these lines
 * themselves: direct puts the bill number between them, and dispersal falls back to the code of
 * 单据状态.
 */
const states: LineTable = { 提交: 'DATA_SUBMITSTATESTR', 单据状态: 'DATA_OPTSTATESTR' }
/**
 * Must stay a plain string of labels separated by spaces, because the transfer card inserts it
 * into the middle of a longer one.
 */
const ORIGIN = '库存来源 贸易入库批次号 港口完工单号 物流运单号 箱主名称'

/**
 * The totals of the bill pass `ifAny` to `amounts`, whereas the goods rows keep its default,
 * `always`. Quantities have 0 decimals and weights 6 in both places. In the rows the executed
 * amounts follow the planned ones without 'big', so only the planned pair stands out.
 */
const receiving: Card = {
  head: headed('单据号', 'FORECAST_BILLCODE'),
  state: 'DATA_AUDITSTR',
  lines: portLines({
    ...states,
    日期: ['FORECAST_DATE', formatTimeYMD],
    仓库: 'WAREHOUSE_NAME',
    原始单据号: 'FORECAST_OTHERCODE',
    ...amounts(0, ifAny),
  }),
  folded: portLines({
    运输方式: 'DD_TYPE_TRANSPORT',
    车船号: 'DATAS_CARNUM',
    发站: 'DD_TYPE_STARTAREA',
    到货时间: ['FORECAST_ARRIVEDATE', formatTimeYMD],
    运输单位: 'DATAS_TRANSCORPNAME',
    制单人: 'OPERATOR_NAME',
    备注: 'FORECAST_REMARK',
  }),
  rows: goods(
    '钢卷号 型号 规格 产地',
    { ...amounts(0), 执行数量: ['FORECAST_DETAIL_NUM', always(0)], 执行重量: ['FORECAST_DETAIL_WEIGHT', always(6)] },
    '数量单位 重量单位',
    { 车船号: 'DATAS_CARNUM' },
    '品名大类',
    { 备注: 'FORECAST_DETAIL_REMARK' },
  ),
}

/**
 * Quantities have 2 decimals here, in the totals, the planned amounts and the executed amounts
 * alike. Dates are shown as the server sends them, without a formatter. In the rows, 品种大类 reads
 * its own field, `PNTREE_PARENT_NAME`, and is a different line from the shared 品名大类 that follows
 * it.
 */
const direct: Card = {
  head: headed('直取预报单号', 'RECEIVING_BILLCODE'),
  state: 'DATA_AUDITSTR',
  lines: portLines({
    提交: 'DATA_SUBMITSTATESTR',
    单据号: 'RECEIVING_BILLCODE',
    单据状态: 'DATA_OPTSTATESTR',
    有无附件: 'IS_FILESTR',
    附件数量: 'FILE_NUM',
    日期: 'RECEIVING_DATE',
    港口: 'WAREHOUSE_NAME',
    原始单据号: 'RECEIVING_OTHERCODE',
    入库类别: 'RECEIVING_TYPESTR',
    ...amounts(2),
  }),
  folded: portLines({
    运输方式: 'DD_TYPE_TRANSPORT',
    车船号: 'DATAS_CARNUM',
    司机姓名: 'DRIVER_NAME',
    司机手机号: 'DRIVER_MOBILE',
    司机身份证号: 'DRIVER_IDCARD',
    发站: 'DD_TYPE_STARTAREA',
    运输单位: 'DATAS_TRANSCORPNAME',
    审核人: 'DATA_AUDIT_PERSONSTR',
    审核日期: 'DATA_AUDIT_DATE',
    业务机构: 'ORG_NAME',
    业务部门: 'DEPT_NAME',
    制单人: 'OPERATOR_NAME',
    核对人: 'RECEIVING_CHECK_PESERON',
    核对日期: 'RECEIVING_CHECK_DATE',
    备注: 'RECEIVING_REMARK',
    费用补贴项: 'SUPPLEMENTARY_ITEM',
    发送状态: 'SEND_STATESTR',
    发送时间: 'SEND_DATE',
    返回信息: 'SEND_MSG',
  }),
  rows: goods(
    { 货齐: 'DATA_GOODSFLAGSTR', 作业编排: 'DATA_ARRANGEFLAGSTR', 品种大类: 'PNTREE_PARENT_NAME' },
    '品名大类 型号 规格 产地',
    { ...amounts(2), 执行数量: ['REC_DETAIL_RNUM', always(2)], 执行重量: ['REC_DETAIL_RWEIGHT', always(6)] },
    '数量单位 重量单位 计量方式',
    { 复磅重量: 'POUND_WEIGHT' },
    '装货方式 业务模式 合同作业方式 采购合同号 集装箱号 车船号 箱内物资编码 箱尺寸 空/重箱 箱型 箱主代码 外部名称',
    ORIGIN,
    '库位 钢卷号 品名编码 库区 箱重 含税单价',
    {
      原始单号: 'RECEIVING_DETAIL_OPTCODE',
      门机: 'DATA_DOORMACHINE_CODE',
      箱内物资名称: 'GOODS_AUXSTR1',
      箱代代码: 'GOODS_AUXSTR2',
      货代代码: 'GOODS_AUXSTR3',
      备注: 'RECEIVING_DETAIL_REMARK',
    },
  ),
}

/**
 * Reads the words from the field with STR appended, and the bare code when they are missing or
 * empty. For 'DATA_AUDIT', a forecast with `DATA_AUDITSTR` '' and `DATA_AUDIT` '1' gives '1'.
 */
const wordsOrCode = (field: string) => (forecast: Row) => forecast[`${field}STR`] || forecast[field]

/**
 * Both quantity and weight have 6 decimals, in the totals and in the rows. Dates are cut to the
 * day except 时间戳, which uses the longer format.
 */
const dispersal: Card = {
  head: headed('单据号', 'OFORECAST_BILLCODE'),
  state: wordsOrCode('DATA_AUDIT'),
  stay: true,
  lines: portLines({
    提交: 'DATA_SUBMITSTATESTR',
    单据状态: wordsOrCode('DATA_OPTSTATE'),
    生效时间: ['EFFECTIVE_DATE', formatTimeYMD],
    日期: ['OFORECAST_DATE', formatTimeYMD],
    // An empty name counts as missing too, so the line then shows the warehouse's code.
    仓库: forecast => forecast.WAREHOUSE_NAME || forecast.WAREHOUSE_CODE,
    有效期: ['VALIDITY_DATE', formatTimeYMD],
    有效状态: wordsOrCode('DATA_VALID_STATE'),
    提单号: 'SBILL_BILLCODE',
    ...amounts(6),
  }),
  folded: portLines({
    运输方式: 'DD_TYPE_TRANSPORT',
    提货车号: 'DATAS_CARNUM',
    '到站港/地': 'DD_TYPE_DESTINATION',
    提货单位: 'DATAS_ACCEPTCORPNAME',
    提货人: 'DATAS_DRIVER',
    证件号: 'DATAS_IDENTITYNUM',
    手机号: 'DATAS_DRIVERPHONE',
    制单人: 'OPERATOR_NAME',
    时间戳: ['DATA_TIMESTAMP', formatTimeYMDHMS],
    备注: 'REMARK',
  }),
  rows: {
    ...goods(
      '库区 库位',
      { 物资性质: 'OFORECAST_DETAIL_MODE' },
      '品名大类 型号 规格 产地',
      amounts(6),
      '数量单位 重量单位 计量方式 钢卷号 装货方式 业务模式 合同作业方式',
      { 采购合同号: 'GOODS_PROPERTY5' },
      '集装箱号 车船号 箱内物资编码 箱尺寸 空/重箱 箱型 箱主代码 外部名称',
      ORIGIN,
      { 品名编码: 'PARTSNAME_NAME', 备注: 'OFORECAST_DETAIL_REMARK' },
    ),
    // This and `head` must come after the spread, or the `callBack` reader and the heading from
    // `goods` would win.
    of: forecast => forecast.detailList,
    // The first argument is skipped and the forecast is passed on, so `PARTSNAME_NAME` is read
    // from the forecast itself and each row of a card gets the same heading. The row's own value
    // appears under 品名编码.
    head: (_, forecast) => headed('品名', 'PARTSNAME_NAME')(forecast),
  },
}

/**
 * The rows have no plain 数量 and 重量 but four pairs: base material, finished, accepted and not yet
 * accepted, of which only the first is 'big'. The labels of `ORIGIN` are written out because
 * 港口工单号, read from `GOODS_ENTRYSTR3`, takes the place of its 港口完工单号.
 */
const inPort: Card = {
  head: headed('单据号', 'MFORECAST_BILLCODE'),
  state: 'DATA_AUDITSTR',
  lines: portLines({
    ...states,
    日期: 'MFORECAST_DATE',
    原始单据号: 'MFORECAST_OTHERCODE',
    业务类别: 'MFORECAST_TYPESTR',
    加工工艺: 'DD_TYPE_CRAFT',
    包装类型: 'DD_TYPE_PACKTYPE',
    仓库: 'WAREHOUSE_NAME',
    货主: 'COMPANY_NAME',
    ...amounts(0),
  }),
  folded: portLines({
    '刀厚(mm)': 'MFORECAST_MPLY',
    审核人: 'DATA_AUDIT_PERSONSTR',
    审核日期: 'DATA_AUDIT_DATE',
    制单人: 'OPERATOR_NAME',
    备注: 'MFORECAST_REMARK',
  }),
  rows: goods(
    { 类别: 'MFORECAST_DETAIL_CLASSSTR', 工席: 'MFORECAST_DETAIL_PROCESS' },
    '规格 型号 产地 装货方式 业务模式 合同作业方式',
    {
      基料数量: ['GOODS_BINDERSNUM', always(0), 'big'],
      基料重量: ['GOODS_BINDERSWEIGHT', always(6), 'big'],
      成品数量: ['GOODS_UNBINDERSNUM', always(0)],
      成品重量: ['GOODS_UNBINDERSWEIGHT', always(6)],
      验收数量: ['MFORECAST_DETAIL_OKNUM', always(0)],
      验收重量: ['MFORECAST_DETAIL_OKWEIGHT', always(6)],
      未验收数量: ['NOMFORECAST_DETAILS_OKNUM', always(0)],
      未验收重量: ['NOMFORECAST_DETAILS_OKWEIGHT', always(6)],
    },
    '数量单位 重量单位 计量方式 采购合同号 集装箱号 车船号 箱内物资编码 箱尺寸 空/重箱 箱型 箱主代码 外部名称',
    '入库批号 原始入库批号 库存来源 贸易入库批次号',
    { 港口工单号: 'GOODS_ENTRYSTR3' },
    '物流运单号 箱主名称 库位 钢卷号 品名编码 库区 箱重 含税单价 仓库 货主',
    {
      加工时间: 'MFORECAST_DETAIL_MTIME',
      加工设备代码: 'EQUSETTING_CODE',
      备注: 'MFORECAST_DETAIL_REMARK',
      再加工执行数量: ['REP_DETAIL_NUM', always(0)],
      再加工执行重量: ['REP_DETAIL_WEIGHT', always(6)],
    },
  ),
}

/**
 * The rows don't use `amounts`: both quantities are shown as they arrive, while both weights get 6
 * decimals and 'big'. 箱重 and 含税单价 have the same 6 and 8 decimals as in the transfer form.
 */
const transfer: Card = {
  head: headed('单据号', 'TFORECAST_BILLCODE'),
  state: 'DATA_AUDITSTR',
  lines: portLines({
    ...states,
    提单号: 'SBILL_BILLCODE',
    日期: ['TFORECAST_DATE', formatTimeYMD],
    有效期: ['VALIDITY_DATE', formatTimeYMD],
    有效状态: 'DATA_VALID_STATESTR',
    仓库: 'WAREHOUSE_NAME',
    新货主: 'TRANSFER_NAME',
    ...amounts(0),
  }),
  folded: portLines({ 制单人: 'OPERATOR_NAME', 备注: 'TFORECAST_REMARK' }),
  rows: goods(
    '合同作业方式 库区 库位 规格 型号 产地',
    {
      数量: 'GOODS_NUM',
      重量: ['GOODS_WEIGHT', always(6), 'big'],
      过户数量: 'TFORECAST_DETAIL_ONUM',
      过户重量: ['TFORECAST_DETAIL_OWEIGHT', always(6), 'big'],
    },
    '数量单位 重量单位 计量方式 装货方式 钢卷号',
    { 备注: 'TFORECAST_DETAIL_REMARK' },
    `业务模式 ${ORIGIN} 品名编码`,
    { 箱重: ['GOODS_CODENUM1', always(6)], 含税单价: ['GOODS_CODENUM2', always(8)] },
  ),
}

/**
 * The `Record` type makes the compiler demand a card for each kind, so a kind added to `kinds`
 * needs one here as well.
 */
export const cards: Record<KindName, Card> = { receiving, direct, dispersal, inPort, transfer }
