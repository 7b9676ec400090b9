/** Fields shared by the contract and contract change forms. Stars are not enforced here: only the server validates. */
import { ref, watch } from 'vue'
import { isNull } from '@/checks'
import { amountFormat, fieldsOrBlanks } from '@/format'
import { say } from '@/phone/messages'
import { codes, comps } from '@/protocol/lists'
import { date, pick, radio, text, type Choice, type Field, type Line, type Problem, type Row } from '@/ui'
import { freightYuan } from './contract'
import { follow, fraction, isMistakenRate } from './tax'
import { YES_NO } from './words'

type Options = Parameters<typeof text>[2]

export const must = { must: true }
export const typed = (label: string, key: string, options?: Options) => text(label, key, { max: 50, ...options })

/** A radio field that stores the chosen label under `flag` + "STR" and its code under `flag`. */
export const flagField = (label: string, flag: string, choices: Choice[], options?: Options) =>
  radio(label, flag + 'STR', choices, {
    noBlank: true,
    ...options,
    then(row, chosen) {
      row[flag] = chosen.code
      options?.then?.(row, chosen)
    },
  })
export const yesOrNo = (label: string, flag: string, options?: Options) => flagField(label, flag, YES_NO, options)

export const term = [date('合同开始时间', 'CONTRACT_STARTDATE'), date('合同结束日期', 'CONTRACT_ENDDATE')]
export const consignee = [
  typed('收货人', 'CONSIGNEE_NAME', must),
  typed('收货人联系方式', 'CONSIGNEE_PHONE', must),
  typed('货损‰', 'GOODS_DAMAGE'),
]
export const settleType = pick('结算量依据', ['SETTLE_TYPESTR', 'SETTLE_TYPE'], codes.settleType)
export const employee = pick('业务员', ['EMPLOYEE_NAME', 'EMPLOYEE_CODE'], comps.queryEmployee, must)

export const parties = [
  pick('委托方', ['CLIENT_NAME', 'CLIENT_CODE'], comps.queryCompany),
  typed('委托方联系人', 'CLIENT_PEOPLE'),
  typed('委托方联系方式', 'CLIENT_PHONE'),
  pick('受托方', ['TRUSTEE_NAME', 'TRUSTEE_CODE'], comps.queryCompany),
  typed('受托方联系人', 'TRUSTEE_PEOPLE'),
  typed('受托方联系方式', 'TRUSTEE_PHONE'),
]
export const payee = pick('付款方', ['PAYEE_NAME', 'PAYEE_CODE'], comps.queryCompany)

export const BY_WATER = '水路运输'
const [TOGETHER, APART] = ['合计时间', '装卸货物分别时间']

/** The days allowed in port. The stars depend on whether the two ports count together or separately; other choices keep them. */
export function useLaytime(head: () => Row | undefined): Field[] {
  const counted = ref('')
  watch(
    () => head()?.LOADGOODS_PUNISH_TIMESTR,
    now => [TOGETHER, APART].includes(now) && (counted.value = now),
    { immediate: true },
  )
  const apart = { must: () => counted.value === APART }
  return [
    pick('装卸货扣罚时间', ['LOADGOODS_PUNISH_TIMESTR', 'LOADGOODS_PUNISH_TIME'], codes.queryLoadGoodsPunish),
    typed('装卸货两港时间合计(天数)', 'LOAD_TIME_SUM', { must: () => counted.value === TOGETHER, hint: '请输入天数' }),
    typed('装货港时间合计天数', 'LOAD_TIME', { ...apart, hint: '请输入天数' }),
    typed('装货港超出运费加价金额', 'LOAD_MONEY', { ...apart, hint: '请输入金额' }),
    typed('卸货港时间合计天数', 'UNLOAD_TIME', { ...apart, hint: '请输入天数' }),
    typed('卸货港超出运费加价金额', 'UNLOAD_MONEY', { ...apart, hint: '请输入金额' }),
  ]
}

export const halfwayPort = [
  pick('港口名称1', ['PORT1', 'PORT_NAME1'], comps.dispatchPort, {
    hint: '请选择港口',
    then: (head, port) => (head.PORT_ADDR1 = port.SHIPPORT_ADDRSTR ?? ''),
  }),
  typed('港口地址1', 'PORT_ADDR1', { long: true }),
]
export const powerCuts = [typed('单机监控断电扣罚', 'DANJI_PUNISH'), typed('拖队监控断电扣罚', 'TUODUI_PUNISH')]

// A contract's lines

export const route: Line[] = [
  { label: '起运地类型', value: 'STARTAREA_ADDR_TYPESTR' },
  { label: '起运地', value: 'DD_TYPE_STARTAREA' },
  { label: '目的地类型', value: 'DESTINATION_ADDR_TYPESTR' },
  { label: '目的地', value: 'DD_TYPE_DESTINATION' },
  { label: '费用类别', value: 'FEECLASS_NAME' },
]
/** `take` gets the fee's class and tax rate. Missing ones are "": if a save omitted them, the server would keep the old values. */
export const feeName = (take: (line: Row, fee: Row) => unknown) =>
  pick('费用名称', 'FEEITEM_NAME', comps.queryFeeName, {
    filter: { PR_FEEITEM_CTYPE: 'WL' },
    then: (line, fee) => take(line, fieldsOrBlanks(fee, 'FEECLASS_NAME GOODS_TAXRATE')),
  })

export const prices: (Line | Field)[] = [
  { label: '数量', value: 'GOODS_WEIGHT', as: amountFormat },
  typed('含税单价', 'GOODS_INPRICE', { keys: 'decimal', then: follow.gross }),
  pick('单价单位', 'FEEITEM_PRICEUNIT', codes.queryFeePriceUnit),
  typed('无税单价', 'GOODS_EXPRICE', { keys: 'decimal', then: follow.net }),
  { label: '含税总金额', value: 'GOODS_INMONEY', as: freightYuan },
  { label: '无税金额', value: 'GOODS_EXMONEY', as: freightYuan },
]

const RATE_HINT = '税率请填小数，如 6% 填 0.06'
/** The lines whose rate the user is typing. What the server sent is not judged. */
const typing = new WeakSet<Row>()
/** The lines whose mistaken rate was taken out. */
const cleared = new WeakSet<Row>()
export const taxRate = typed('税率', 'GOODS_TAXRATE', {
  keys: 'decimal',
  clean: fraction,
  then(line) {
    typing.add(line)
    follow.rate(line)
  },
  leave(line) {
    if (!typing.delete(line) || !isMistakenRate(line.GOODS_TAXRATE)) return
    line.GOODS_TAXRATE = ''
    cleared.add(line)
    follow.rate(line)
    say(RATE_HINT)
  },
})
/** Such a line isn't saved until it has a rate. */
export function lostRate(lines: Row[]): Problem | undefined {
  const row = lines.find(line => cleared.has(line) && isNull(line.GOODS_TAXRATE))
  return row && { message: RATE_HINT, row, key: 'GOODS_TAXRATE' }
}

export const taxes: Line[] = [
  { label: '单价增值税', value: 'PRICE_VAT', as: freightYuan },
  { label: '增值税额', value: 'VAT_MONEY', as: freightYuan },
]
export const ship = [typed('船名', 'DATAS_SHIPVOP'), typed('航次', 'SHIP_VOYAGE')]
export const priceList: Line[] = [
  { label: '物流价格单号', value: 'LOGIS_PRICE_BILLCODE' },
  { label: '物流价格批号', value: 'LOGIS_PRICE_BILLBATCH' },
]
export const worth = [
  typed('货物单价', 'CARGO_PRICE'),
  typed('货品价值', 'GOODS_MONEY'),
  typed('货损率‰', 'GOODS_LOSS_RATE'),
  typed('明细备注', 'CONTRACT_DETAIL_REMARK'),
]
export const boxes: Line[] = [
  { label: '箱型', value: 'CONTAINER_TYPE_NAME' },
  { label: '箱类', value: 'CONTAINER_CATEGORY_NAME' },
  { label: '箱属', value: 'CONTAINER_OWNER_NAME' },
  { label: '集装箱用途', value: 'CONTAINER_PURPOSE_NAME' },
  { label: '箱量', value: 'CONTAINER_QUANTITY' },
]
