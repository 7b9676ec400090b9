/** The lists of vehicles, of containers and of goods from the catalogue, which several kinds of forecast share. */
import { fieldsOf, listOf } from '@/format'
import { choose } from '@/navigation'
import { codes, comps } from '@/protocol/lists'
import { chooseGoods } from '@/shared/logistics/goods'
import { chooser, date, pick, text, type Choices, type Field, type Line, type Of, type Row } from '@/ui'
import { clear, company, deciding, must, pickWithCode, pickWithWords, piecesField, port, remark, shown, weightField } from './fields'
import type { RowTab } from './rules'

const CATALOGUE = '/pages/apps/portOperations/businessManagement/selectPortGoods'
const blankRow = (mark?: Row) => ({ make: () => ({ CONTRA_CODE: '', ...mark }) })
const short = (label: string, key: string, options?: Partial<Field>) => text(label, key, { max: 20, ...options })
const long = (label: string, key: string) => text(label, key, { max: 50 })

/** Only the server fills these, and only for ships, so they lie folded away. */
const voyage = shown({
  目的港: 'PR_PORT_OF_DESTINATION_NAME',
  装货港: 'PR_PORT_OF_LOADING_NAME',
  卸货港: 'PR_PORT_OF_DISCHARGE_NAME',
  航线名称: 'PR_SERVICE_NAME',
  船舶名称: 'PR_SHIP_NAME',
  驳船号: 'PR_BARGE_NUMBER',
  提单号: 'PR_BILL_LAD_NUMBER',
  航次: 'PR_DATAS_SHIP_NO',
  '承运商/船公司名称': 'PR_LOGISTICS_CARRIER_NAME',
})
const isHost = pickWithCode('是否主机', 'PR_IS_HOST', codes.portSf)

export const vehicles = ({ type = '运输登记类型', host = isHost, mark = {} } = {}): RowTab => ({
  title: '车船号',
  key: 'cchList',
  add: blankRow(mark),
  lines: [
    pickWithCode('车船号', 'TRUCK_NUMBER', comps.datasCarnum, must),
    pickWithCode(type, 'PR_TRUCK_TYPE', codes.ysgjType, must),
    short('车船司机', 'DRIVER_NAME'),
    short('车船电话', 'DRIVER_MOBILE', { ...must, keys: 'tel' }),
    text('司机身份证号', 'DRIVER_IDCARD', { max: 30 }),
    short('节数', 'PR_SECTION_NUMBER'),
    short('装载量', 'PR_LOADING_WEIGHT'),
    long('箱号', 'PR_CONTAINER_NUMBER'),
    date('预计送达时间', 'PR_EST_ARRIVAL_TIME'),
    pickWithWords('是否到港', 'PR_IS_ARRIVED', codes.portSf),
    ...shown({ 物流运单号: 'PR_WAYBILL_BILLCODE' }),
    long('火车客户编号', 'PR_RAIL_CUSTOMER_CODE'),
    long('发站', 'PR_DEPARTURE_STATION'),
    long('到站', 'PR_ARRIVAL_STATION'),
    date('出站日期', 'PR_DEPARTURE_DATE'),
    long('车皮', 'WAGON_NUMBER'),
    long('车头', 'PR_HEADSTOCK'),
    long('车尾', 'PR_TAILSTOCK'),
    host,
    pickWithWords('方向', 'PR_BUSS_TYPE', codes.portInOutLb),
    long('分船号', 'PR_SUBSHIP_NO'),
    ...voyage.map(line => ({ ...line, folded: true })),
  ],
})

async function fillContent(container: Row) {
  const goods = await chooseGoods(CATALOGUE, { type: 'jzx' })
  if (goods) Object.assign(container, { CONTAINER_GOODS_CODE: goods.PR_WZ_CODE ?? '', CONTAINER_GOODS_NAME: goods.PARTSNAME_NAME ?? '' })
}

interface Containers {
  title?: string
  /** The picker builder. Pass `pick` to store only the names of choices, without their codes. */
  choice?: typeof pickWithCode
  /** Filters the storage areas and places. */
  within?: Of<Row>
  /** Replaces the last lines: waybill number and refrigeration temperature. */
  last?: Line[]
}

/** The port of a form whose containers have areas and places in it. */
export const portOfContainers = (from: Choices) =>
  deciding(port(from), form => listOf(form.jzxList).forEach(container => clear(container, 'GOODS_CODESTR10', 'GOODS_CODESTR1')))

/** Storage areas and places of that port. A place isn't asked for by its area, which the server may know by its code. */
export const withinPort = (form: Row) => ({ within: () => ({ WAREHOUSE_CODE: form.WAREHOUSE_CODE }) })

export const containers = ({ title = '集装箱', choice = pickWithCode, within, last }: Containers): RowTab => ({
  title,
  key: 'jzxList',
  add: blankRow(),
  lines: [
    text('箱号', 'CONTAINER_NUMBER', must),
    choice('箱尺寸', 'CONTAINER_SIZE', codes.containerSize),
    choice('空/重箱', 'CONTAINER_IS_NULL', codes.containerLx, must),
    chooser('箱内物资', 'CONTAINER_GOODS_NAME', fillContent),
    ...shown({ 箱内物资代码: 'CONTAINER_GOODS_CODE' }),
    choice('箱型', 'CONTAINER_TYPE', codes.containerType),
    short('箱重', 'CONTAINER_WEIGHT', { ...must, keys: 'decimal' }),
    short('箱总重', 'ALL_CONTAINER_WEIGHT', { keys: 'decimal' }),
    company('箱主名称', must),
    text('箱代', 'CONTAINER_AGENT', { long: true }),
    text('货代', 'CONTAINER_WARDER', { long: true }),
    // Unfiltered, both lists hold those of every port, and neither depends on the other.
    deciding(
      choice('库区', 'GOODS_CODESTR10', comps.getKqList, { filter: within }),
      container => within && clear(container, 'GOODS_CODESTR1'),
    ),
    choice('库位', 'GOODS_CODESTR1', comps.getKwList, { filter: within }),
    choice('车船号', 'TRUCK_NUMBER', comps.datasCarnum),
    ...(last ?? shown({ 物流运单号: 'PR_WAYBILL_BILLCODE', 冷藏温度: 'PR_REEFER_TEMP' })),
  ],
})

export const carriedBy = pick('车船号', 'GOODS_CONTRACTSTR2', comps.datasCarnum, must)

const FROM_CATALOGUE =
  'PARTSNAME_NAME GOODS_MATERIAL GOODS_SPEC PRODUCTAREA_NAME PNTREE_NAME PARTSNAME_WEIGHTUNIT PARTSNAME_NUMUNIT GOODS_METERING'
async function chooseFromCatalogue() {
  const chosen = await choose(CATALOGUE, { type: 'detail' })
  return chosen?.map(goods => fieldsOf(goods, FROM_CATALOGUE))
}

/** The names on offer have no category. One that a row of the form came with brings its category back, and any other leaves it empty. */
function goodsName(form: Row) {
  const categories = new Map<string, string>()
  const names: Choices = (...asked) => {
    for (const { PARTSNAME_NAME, PNTREE_NAME } of listOf(form.detailList)) if (PNTREE_NAME) categories.set(PARTSNAME_NAME, PNTREE_NAME)
    return comps.partsname(...asked)
  }
  const then = (row: Row, { name }: Row) => (row.PNTREE_NAME = categories.get(name) ?? '')
  return pickWithCode('品名', 'PARTSNAME_NAME', names, { ...must, then })
}

/** Goods not yet in the port. Each kind has its own keys for the executed amounts, the vehicle, the remark and the row's ids. */
export const arrivingGoods = (
  form: Row,
  own: { done: [pieces: string, weight: string]; vehicle: Field; remark: string; copy: Row },
): RowTab => ({
  title: '明细',
  key: 'detailList',
  add: { make: chooseFromCatalogue },
  copy: own.copy,
  lines: [
    goodsName(form),
    pickWithCode('型号', 'GOODS_MATERIAL', comps.material),
    pickWithCode('规格', 'GOODS_SPEC', comps.spec),
    pickWithCode('产地', 'PRODUCTAREA_NAME', comps.productarea),
    piecesField,
    weightField,
    pickWithCode('数量单位', 'PARTSNAME_NUMUNIT', codes.numUnitList),
    pickWithCode('重量单位', 'PARTSNAME_WEIGHTUNIT', codes.wightUnitList),
    pickWithCode('计量方式', 'GOODS_METERING', codes.goodsMetering),
    ...shown({ 执行数量: own.done[0], 执行重量: own.done[1] }),
    own.vehicle,
    ...shown('品名大类 装货方式 业务模式 合同作业方式'),
    remark(own.remark),
  ],
})
