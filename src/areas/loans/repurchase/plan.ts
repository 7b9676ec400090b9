/** A repurchase plan fixes the price at which each goods line of a project is taken back. Its sums are exact and never rounded. */
import { accAdd, accMul, decimals, exact, followed, money, unit } from '@/format'
import { fitting, read, type Check, type Line, type Row } from '@/ui'
import { AMOUNT, amountLine, borrower, funder, projectCode, warehouse } from '../bills'

/** A line's amount, both as shown and as saved. An empty or invalid price counts as 0. */
export const lineAmount = ({ GOODS_WEIGHT, REPURCHASE_GOODS_PRICE: price }: Row) => (AMOUNT.test(price) ? accMul(GOODS_WEIGHT, price) : 0)

export const totalsOf = (goods: Row[]) => ({
  GOODS_WEIGHT_TOTAL: accAdd(...goods.map(line => line.GOODS_WEIGHT)),
  GOODS_COUNT_TOTAL: accAdd(...goods.map(line => line.GOODS_COUNT)),
  REPURCHASE_AMOUNT: accAdd(...goods.map(lineAmount)),
})

export const priceChecks: Check[] = [
  fitting('REPURCHASE_GOODS_PRICE', /./, '请输入回购单价'),
  fitting('REPURCHASE_GOODS_PRICE', AMOUNT, '回购单价输入错误，请输入数字，保留两位小数'),
]

export const toSave = (main: Row, goods: Row[]) => ({
  main: { ...main, ...totalsOf(goods) },
  goodsList: goods.map(line => ({ ...line, REPURCHASE_GOODS_AMOUNT: lineAmount(line) })),
})

export const repurchaser: Line = { label: '回购方', value: 'REPURCHASE_COMPANY_NAME' }
export const partyLines: Line[] = [
  projectCode,
  borrower,
  funder,
  { label: '担保方', value: 'GUARANTOR_COMPANY_NAME' },
  repurchaser,
  { label: '监管方', value: 'SUPERVISOR_COMPANY_NAME' },
  warehouse,
]

export const unlessZero = (line: Line): Line => ({ ...line, when: row => !exact(read(row, line.value)).eq(0) })
export const fundLines = [
  { label: '资金规模', value: 'GOODS_AMOUNT', as: money },
  { label: '融资比例', value: 'FINANCE_RATIO', as: followed('%', money) },
  amountLine('资金金额', 'FINANCE_AMOUNT'),
].map(unlessZero)

export const repurchasedGoods: Line[] = [
  { label: '数量', value: 'GOODS_COUNT', as: unit('PARTSNAME_NUMUNIT', String) },
  { label: '重量', value: 'GOODS_WEIGHT', as: unit('PARTSNAME_WEIGHTUNIT', decimals(3)) },
  amountLine('单价', 'GOODS_PRICE'),
  amountLine('总价', 'GOODS_AMOUNT'),
]
