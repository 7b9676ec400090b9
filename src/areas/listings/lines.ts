/** How listings, and the receipts behind some of them, are written on cards, details and forms. */
import { isNull } from '@/checks'
import { amountFormat, attributes, formatTimeYMD, money, number, quantity, unit, yesNo, yuan, yuanIfGiven } from '@/format'
import type { Line, Row } from '@/ui'
import { storedGoods } from '@/shared/trade/storedGoods'

const PARTS = ['PROVINCE', 'CITY', 'JURISDICTION', 'STREET', 'ADDRESS']
/** Where the goods are handed over (COMPLETE) or lie (DELIVERY). */
export const place = (row: Row, which: 'COMPLETE' | 'DELIVERY' = 'COMPLETE') => PARTS.map(part => row[`${which}_${part}`] ?? '').join('')

/** A quantity with the unit of the goods. */
export const metered = (value: unknown, row: Row) => amountFormat(value) + (row.GOODS_METERING_UNIT ?? '')

/** The further properties of the goods. */
export const attributeLines = (value: unknown): Line[] =>
  attributes(value).map(({ ATTR_NAME, VALUE, ATTR_UNIT }) => ({
    label: String(ATTR_NAME ?? ''),
    value: () => (isNull(VALUE) ? '' : `${VALUE}${ATTR_UNIT ?? ''}`),
  }))

/** A receipt's quantities have three decimals in some places: its total on the form, its goods on the detail. */
export const threeDecimals = (value: unknown) => number(value, 3)

export const receiptLines = (total: Line['as']): Line[] => [
  { label: '仓单量', value: 'STOCK_ALL_WEIGHT', as: total },
  { label: '仓单开始时间', value: 'DATE_START', as: formatTimeYMD },
  { label: '损耗标准(%)', value: 'LOSS_STANDARD' },
  { label: '是否办理保险', value: 'INSURANCE_FLAG', as: yesNo },
  { label: '保险单号', value: 'INSURANCE_CODE' },
  { label: '保险人名称', value: 'INSURANCE_USER_NAME' },
  { label: '保险金额', value: 'INSURANCE_AMOUNT', as: yuanIfGiven },
  { label: '保险开始时间', value: 'INSURANCE_DATE_START', as: formatTimeYMD },
  { label: '保险结束时间', value: 'INSURANCE_DATE_END', as: formatTimeYMD },
  { label: '货值总额', value: 'GOODS_TOTAL_AMOUNT', as: yuan },
]

/** One line of goods in a receipt. */
export const receiptGoods = (weight: (value: unknown) => string = quantity): Line[] => [
  ...storedGoods,
  { label: '数量', value: 'GOODS_COUNT', as: unit('PARTSNAME_NUMUNIT', money) },
  { label: '重量', value: 'GOODS_WEIGHT', as: unit('PARTSNAME_WEIGHTUNIT', weight) },
  { label: '单价', value: 'GOODS_PRICE', as: yuan },
  { label: '总价', value: 'GOODS_AMOUNT', as: yuan },
]
