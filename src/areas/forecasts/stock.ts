/** Stock in the ports, as its two choosers ask for it and show it. */
import { formatTimeYMD } from '@/format'
import { ifAny, portGoodsLines, type LineTable } from '@/shared/port/lines'
import { partOf, type Row } from '@/ui'

export const partMatches = partOf('GOODS_CONTRACTSTR2', 'PARTSNAME_NAME', 'GOODS_MATERIAL', 'GOODS_SPEC', 'PRODUCTAREA_NAME')

const held = (word: string, field: string, big?: 'big'): LineTable => ({
  [`${word}数量`]: [`${field}NUM`, ifAny(0), big],
  [`${word}重量`]: [`${field}WEIGHT`, ifAny(6), big],
})
const what = ['品名大类 规格 型号 产地 仓库', held('可供', 'GOODS_SUPPLY', 'big')]
const howMuch = [
  held('实物', 'GOODS_'),
  held('总锁定', 'GOODS_SLOCK'),
  '数量单位 重量单位',
  held('提单', 'GOODS_BILL'),
  held('加工', 'GOODS_MAC'),
  held('质押', 'GOODS_PLEDGE'),
  '计量方式',
]

export const summaryLines = portGoodsLines([...what, ...howMuch])
export const stockLines = portGoodsLines([
  { 入库日期: ['GOODS_DATE', formatTimeYMD] },
  '库龄 库区 库位 钢卷号 车船号 品名编码',
  { 箱重: ['GOODS_CODENUM1', ifAny(6)] },
  ...what,
])
export const moreStockLines = portGoodsLines([
  ...howMuch,
  '装货方式 业务模式 合同作业方式 采购合同号 集装箱号 箱内物资编码 箱尺寸 入库批号 原始入库批号',
  '库存来源 贸易入库批次号 港口完工单号 物流运单号 箱主名称 业务单号',
  { 含税单价: ['GOODS_CODENUM2', ifAny(8)], 库存备注: 'GOODS_CODENUM3', 入库运输方式: 'DD_TYPE_TRANSPORT' },
])

/** Whether `line` and the ticked lines share a warehouse. If `line` has none, the first ticked line that has one is used. */
export function inOneWarehouse(line: Row, ticked: Row[]) {
  let warehouse = line.WAREHOUSE_CODE
  return ticked.every(({ WAREHOUSE_CODE }) => (warehouse ||= WAREHOUSE_CODE) === WAREHOUSE_CODE)
}
