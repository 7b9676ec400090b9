/** How inquiries and their goods are written on the lists of both sides. */
import { isNull } from '@/checks'
import { formatTimeYMD, moment, number, type Tone } from '@/format'
import type { Line, Row } from '@/ui'

/** An inquiry waits for its start, is open for quotations, or is over. */
export const stageTone = ({ PRICE_INQUIRY_STATUS, PR_INQUIRY_STATE_CODE: code = PRICE_INQUIRY_STATUS }: Row): Tone | undefined =>
  isNull(code) ? undefined : ((['waiting', 'done'] as const)[Number(code)] ?? 'expired')

/** The head, state and foot of an inquiry's card: `ownCard` on the buyer's lists, `offeredCard` on suppliers'. */
export const ownCard = {
  head: 'PRICE_INQUIRY_BILLCODE',
  state: 'PRICE_INQUIRY_STATUS_STR',
  tone: stageTone,
  foot: (inquiry: Row) => formatTimeYMD(inquiry.SCONTRACT_DATE),
}
export const offeredCard = {
  head: 'PRICE_INQUIRY_BILLCODE',
  state: 'PR_INQUIRY_STATE_NAME',
  tone: stageTone,
  foot: (inquiry: Row) => formatTimeYMD(inquiry.DOTPRICE_DATE),
}

export const yesOrNo = [
  { code: '1', name: '是' },
  { code: '0', name: '否' },
]

const six = (value: unknown) => number(value, 6)

/** An inquiry's lines on its buyer's lists; `reached` is each list's own line about its progress. */
export const ownInquiry = (reached: Line): Line[] => [
  { label: '询价数量', value: 'GOODS_WEIGHT', as: six, big: true },
  { label: '重量单位', value: 'PARTSNAME_WEIGHTUNIT' },
  { label: '场次名称', value: 'COMPANY_PROJECT_NAME' },
  { label: '品名', value: 'PARTSNAME_NAME' },
  { label: '开始时间', value: 'DATA_PROMOTER_DATE', as: moment },
  { label: '结束时间', value: 'PR_DEN_DATE' },
  { label: '支付方式', value: 'DD_TYPE_SETTLEMENT' },
  { label: '付款方式', value: 'PAYMENT_WAY_STR' },
  reached,
  { label: '备注', value: 'PR_INQUIRY_REMARK' },
]

/** One line of what is asked for, as suppliers see it. */
export const askedGoods: Line[] = [
  { label: '询价批号', value: 'PRICE_INQUIRY_BILLBATCH' },
  { label: '材质', value: 'GOODS_MATERIAL' },
  { label: '规格', value: 'GOODS_SPEC' },
  { label: '产地', value: 'PRODUCTAREA_NAME' },
  { label: '重量', value: 'GOODS_WEIGHT', as: (weight, line) => number(weight, 4) + (line.PARTSNAME_WEIGHTUNIT ?? '') },
  { label: '数量', value: 'GOODS_NUM' },
  { label: '计量方式', value: 'GOODS_METERING' },
]
