/** What the product page tells of listed goods, of a warehouse receipt, of the terms, and of the company behind them. */
import { h } from 'vue'
import { is } from '@/checks'
import { amountFormat, attributes, dateRange, day, followed, yuanIfGiven } from '@/format'
import { openFile } from '@/phone/files'
import { type Line, type Row } from '@/ui'
import { storedGoods } from '@/shared/trade/storedGoods'
import { TAGS } from '@/ui/media/RichText.vue'
import { isReceipt, sideOf } from '../listing'

/**
 * Turns the attribute text into one button per file. With no files it returns undefined rather
 * than an empty span; a file without a path still shows its name, but a tap does nothing.
 */
const reports = (text: unknown) => {
  const files = attributes(text)
  const link = ({ FILE_NAME, FILE_PATH }: Row) =>
    h('button', { type: 'button', class: 'plain link', onClick: () => FILE_PATH && openFile(FILE_PATH, FILE_NAME) }, FILE_NAME)
  return files.length ? h('span', { class: 'links' }, files.map(link)) : undefined
}

export const goodsLines: Line[] = [
  { label: '品名', value: 'PARTSNAME_NAME' },
  { label: '产地', value: 'PRODUCTAREA_NAME' },
  {
    label: '商品指标',
    // One indicator per line, as in 灰分：8%. Missing parts become empty text, otherwise "undefined"
    // would be shown.
    value: ({ EXPAND_ATTR }) =>
      attributes(EXPAND_ATTR)
        .map(({ ATTR_NAME, VALUE, ATTR_UNIT }) => `${ATTR_NAME ?? ''}：${VALUE ?? ''}${ATTR_UNIT ?? ''}`)
        .join('\n'),
  },
  { label: '质检报告', value: 'QUALITY_REPORT_JSON', as: reports },
]

/**
 * The caller hands in `showGoods`, which is run by a tap on the goods line. The report line shows
 * the file's name but opens its path, and does nothing without one.
 */
export const receiptLines = (showGoods: (receipt: Row) => unknown): Line[] => [
  { label: '仓单名称', value: 'NAME' },
  { label: '物资详情', value: ({ detailList }) => (detailList?.length ? '点击查看' : ''), tap: showGoods },
  { label: '仓单开始日期', value: 'DATE_START', as: day },
  { label: '损耗标准', value: 'LOSS_STANDARD', as: followed('%') },
  { label: '备注', value: 'REMARK' },
  { label: '质检报告', value: 'QUALITY_FILE_NAME', tap: ({ QUALITY_FILE_PATH }) => QUALITY_FILE_PATH && openFile(QUALITY_FILE_PATH) },
  { label: '是否办理保险', value: 'INSURANCE_FLAG' },
  { label: '保险金额', value: 'INSURANCE_AMOUNT', as: yuanIfGiven },
  { label: '保险开始时间', value: 'INSURANCE_DATE_START', as: day },
  { label: '保险结束时间', value: 'INSURANCE_DATE_END', as: day },
]

export const receiptGoods: Line[] = [
  ...storedGoods,
  { label: '数量', value: 'GOODS_NUM' },
  { label: '重量', value: 'GOODS_WEIGHT', as: amountFormat },
]

export const terms: Line[] = [
  { label: '付款方式', value: 'PAYMENT_WAY_NAME' },
  { label: '支付方式', value: ({ INCOME_PAY_WAY }) => (is(INCOME_PAY_WAY, 1) ? '现汇支付' : '承兑支付') },
  {
    label: '交货周期',
    // Without a start date no period is shown, even if there is an end date.
    value: listing => listing.DELIVERY_START_DATE && dateRange(listing, 'DELIVERY_START_DATE', 'DELIVERY_END_DATE', ' 至 '),
  },
]

/**
 * Whitespace, a name that starts with a letter, and an optional value, quoted or bare. The letter
 * keeps "<S 0.8%>" from passing as a tag.
 */
const ATTRIBUTE = /\s+[a-z][\w:-]*(\s*=\s*("[^"]*"|'[^']*'|[^\s"'<>]+))?/
/**
 * The names come from RichText's list, so a change there also changes what counts as HTML here. A
 * tag must be closed by ">", and its name must be followed by an attribute, a space, a slash or
 * that ">": "<St 0.8%" is no tag. Neither pattern has the `g` flag, with which `test` would
 * remember its position between calls.
 */
const TAG = new RegExp(`</?(${TAGS.split(' ').join('|')})(${ATTRIBUTE.source})*\\s*/?>`, 'i')
const ENTITY = /&(#\d+|#x[\da-f]+|[a-z][a-z\d]*);/i
/** A description as HTML. The listing forms take plain text, in which "<" means less and a new line is one. */
export function htmlOf(description: unknown) {
  const text = String(description ?? '')
  // One known tag or entity makes the whole description HTML. The value itself is returned, so
  // undefined stays undefined.
  if (!text || TAG.test(text) || ENTITY.test(text)) return description
  // "&" must go first, or the "&" of a fresh "&lt;" would be escaped again into "&amp;lt;". Line
  // breaks go last, or the new <br> would be escaped too.
  return text.replace(/&/g, '&amp;').replace(/</g, '&lt;').replace(/>/g, '&gt;').replace(/\r?\n/g, '<br>')
}

export const company: Line[] = [
  { label: '所在地区', value: 'ADDRESS' },
  { label: '经营范围', value: 'PR_BUSINESS_PRODUCT' },
  { label: '联系人', value: 'COMPANY_LINKMAN' },
  { label: '联系电话', value: 'COMPANY_MOBILE' },
  { label: '公司简介', value: 'COMPANY_REMARK' },
]

/** The quantities relevant to the listing's side, keyed by their labels. */
export function quantitiesOf(listing: Row): Record<string, unknown> {
  // HANG_WEIGHT is what quantityFault takes as the upper limit; the cart's rows carry theirs in
  // HANG_WEIGHT2.
  const { GOODS_WEIGHT, HANG_WEIGHT, SATRT_ORDER_WEIGHT, STOCK_ALL_WEIGHT } = listing
  const side = sideOf(listing)
  if (side === 'supplying') return { 求购: HANG_WEIGHT, 起供: SATRT_ORDER_WEIGHT }
  // This must come before the general case, which would otherwise list a minimum and a remainder
  // for a receipt that is sold whole.
  if (side === 'buying' && isReceipt(listing)) return { 仓单量: STOCK_ALL_WEIGHT }
  // A listing whose side is unknown shows no quantities.
  return side ? { 挂牌: GOODS_WEIGHT, 余量: HANG_WEIGHT, 起售: SATRT_ORDER_WEIGHT } : {}
}
