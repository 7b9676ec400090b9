/** The port's records have dozens of fields each, so their lines are written as tables: a label, a field, and perhaps a format. */
import { isEmpty, isNull } from '@/checks'
import { number } from '@/format'
import type { Format, Line, Value } from '@/ui'

export type LineTable = Record<string, Value | [value: Value, as: Format, big?: 'big']>

/** The port system sends 0 for an unknown value, so 0 counts as empty. */
export const plain: Format = value => (isEmpty(value) ? '' : String(value))
/** As it is sent, 0 too. */
export const asSent: Format = value => String(value ?? '')

const decimalsUnless = (isLeftOut: (value: unknown) => boolean) => (places: number) => (value: unknown) =>
  isLeftOut(value) ? '' : number(value, places)
/** So many decimals; what is missing is zero. */
export const always = decimalsUnless(() => false)
/** So many decimals; what is missing shows as "-". */
export const ifSent = decimalsUnless(isNull)
/** So many decimals; zero shows as "-" too. */
export const ifAny = decimalsUnless(isEmpty)

export const portLines = (table: LineTable, usual = plain): Line[] =>
  Object.entries(table).map(([label, entry]) => {
    const [value, as, big] = Array.isArray(entry) ? entry : [entry, usual]
    return { label, value, as, big: !!big }
  })

/** The goods fields by label, as named in stock records and in every bill made from stock. */
const GOODS: LineTable = {
  品名: 'PARTSNAME_NAME',
  品名大类: 'PNTREE_NAME',
  品名编码: 'GOODS_CODESTR6',
  型号: 'GOODS_MATERIAL',
  规格: 'GOODS_SPEC',
  产地: 'PRODUCTAREA_NAME',
  数量单位: 'PARTSNAME_NUMUNIT',
  重量单位: 'PARTSNAME_WEIGHTUNIT',
  计量方式: 'GOODS_METERING',
  仓库: 'WAREHOUSE_NAME',
  货主: 'COMPANY_NAME',
  库区: 'GOODS_CODESTR10',
  库位: 'GOODS_CODESTR1',
  库龄: 'STORAGE_DAYS',
  钢卷号: 'GOODS_CODESTR2',
  装货方式: 'GOODS_PROPERTY2',
  业务模式: 'GOODS_PROPERTY3',
  合同作业方式: 'GOODS_PROPERTY4',
  采购合同号: 'GOODS_CONTRACT',
  业务单号: 'GOODS_OPTCODE',
  集装箱号: 'GOODS_CONTRACTSTR1',
  车船号: 'GOODS_CONTRACTSTR2',
  箱内物资编码: 'GOODS_CONTRACTSTR4',
  箱尺寸: 'GOODS_CONTRACTSTR5',
  '空/重箱': 'GOODS_CONTRACTSTR6',
  箱型: 'GOODS_CONTRACTSTR7',
  箱主代码: 'GOODS_CONTRACTSTR8',
  外部名称: 'GOODS_CONTRACTSTR9',
  入库批号: 'GOODS_ENTRYBATCH',
  原始入库批号: 'GOODS_ENTRYBATCHOLD',
  库存来源: 'GOODS_ENTRYSTR1',
  贸易入库批次号: 'GOODS_ENTRYSTR2',
  港口完工单号: 'GOODS_ENTRYSTR3',
  物流运单号: 'GOODS_ENTRYSTR4',
  箱主名称: 'GOODS_ENTRYSTR5',
  箱重: 'GOODS_CODENUM1',
  含税单价: 'GOODS_CODENUM2',
}

/** Builds goods lines in order. Each part is a string of labels from GOODS ("型号 规格 产地"), or a table for other lines. */
export const portGoodsLines = (parts: (string | LineTable)[], usual?: Format): Line[] =>
  parts.flatMap(part => portLines(typeof part === 'string' ? Object.fromEntries(part.split(' ').map(known)) : part, usual))

function known(label: string) {
  if (!GOODS[label]) throw new Error(`Goods have no line ${label}`)
  return [label, GOODS[label]]
}
