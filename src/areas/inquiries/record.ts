/** An inquiry as its form holds it, and as the server takes it. */
import { blanks, joined, timeToTimestamp } from '@/format'
import { fieldCheck, inEach } from '@/ui/form/fields'
import type { Check, Row } from '@/ui/screen'
import { hasPrice, isFixed } from './quotations/quotation'

/** The quotation period in whole minutes; empty if either time is missing or the end is not after the start. */
export function minutesOpen({ DATA_PROMOTER_DATE: start, PR_DEN_DATE: end }: Row): number | '' {
  return start && end && end > start ? Math.floor((timeToTimestamp(end) - timeToTimestamp(start)) / 60_000) : ''
}

export const PLACE = ['CONSIGNEE_PROVINCE', 'CONSIGNEE_CITY', 'CONSIGNEE_JURISDICTION']
/** A stored inquiry prepared for the form: its three region fields are joined into ADDRESS. */
export const opened = (inquiry: Row = {}): Row => ({ ...inquiry, ADDRESS: joined(...PLACE)(inquiry) })

/** The server expects every key, even those that the form has no field for. */
export const blank = (): Row => ({
  ...blanks(
    'COMPANY_PROJECT_NAME QUOTATION_TYPE DD_TYPE_TAKEDELIVERY DD_TYPE_SETTLEMENT DATA_PROMOTER_DATE PR_DEN_DATE QUOTATION_TIMELIMIT ' +
      'PAYMENT_WAY_STR PAYMENT_WAY DATAS_CONSIGNEE DATAS_CONSIGNEE_PHONE CONSIGNEE_PROVINCE CONSIGNEE_CITY CONSIGNEE_JURISDICTION ' +
      'CONSIGNEE_PROVINCE_CODE CONSIGNEE_CITY_CODE CONSIGNEE_JURISDICTION_CODE CONSIGNEE_STREET CONSIGNEE_STREET_CODE ' +
      'DATAS_CONSIGNEE_ADDR PR_INQUIRY_REMARK COPYS',
  ),
  ...blanks('PRICE_INQUIRY_ID PRICE_INQUIRY_BILLCODE PRICE_INQUIRY_DATE _PK_PRICE_INQUIRY_ID_OLD_ STATUS', null),
  detailList: [],
})

export const chosenGoods = (goods: Row): Row => ({ ...goods, GOODSCODE_CODE: goods.PR_WZ_CODE, _OPT_TYPE_: '1' })

/** What "保存" (0) and "提交" (1) send. A copy becomes an inquiry of its own. */
export function saved({ detailList: lines, ...inquiry }: Row, STATUS: 0 | 1, copy = false) {
  const main = { ...inquiry, STATUS, QUOTATION_TIMELIMIT: minutesOpen(inquiry) }
  // The form keeps a typed price while another quotation type is chosen. Suppliers who name their own must not get it.
  const detailList = (lines as Row[]).map(line => (line.GOODS_INPRICE && !hasPrice(inquiry) ? { ...line, GOODS_INPRICE: '' } : line))
  if (!copy) return { main, detailList }
  return {
    main: { ...main, PRICE_INQUIRY_ID: '', PRICE_INQUIRY_BILLCODE: '', COPYS: 1 },
    detailList: detailList.map(line => ({ ...line, PRICE_INQUIRY_BILLCODE: '', PRICE_INQUIRY_DETAIL_ID: '' })),
  }
}

/** Suppliers' amounts are worked out from weight and price, so these must be numbers. */
const aboveZero = (key: string, message: string) => fieldCheck(key, value => !(Number(value) > 0), message)

export const checks: Check[] = [
  ['COMPANY_PROJECT_NAME', '请输入场次名称'],
  ['QUOTATION_TYPE', '请选择报价类型'],
  ['DD_TYPE_TAKEDELIVERY', '请选择提货方式'],
  ['DD_TYPE_SETTLEMENT', '请选择支付方式'],
  ['DATA_PROMOTER_DATE', '请选择开始时间'],
  ['PR_DEN_DATE', '请选择结束时间'],
  ['PAYMENT_WAY_STR', '请选择付款方式'],
  ['ADDRESS', '请选择收货地区'],
  ['DATAS_CONSIGNEE_ADDR', '请输入详细地址'],
  ['detailList', '请新增商品信息'],
  inEach('detailList', [
    aboveZero('GOODS_WEIGHT', '请输入重量'),
    ['PARTSNAME_WEIGHTUNIT', '请选择重量单位'],
    ['GOODS_METERING', '请选择计量方式'],
  ]),
  inquiry => (isFixed(inquiry) ? inEach('detailList', [aboveZero('GOODS_INPRICE', '请输入单价')])(inquiry) : undefined),
  [({ DATA_PROMOTER_DATE, PR_DEN_DATE }) => DATA_PROMOTER_DATE > PR_DEN_DATE, '开始时间不得大于结束时间'],
  [({ DATA_PROMOTER_DATE }) => timeToTimestamp(DATA_PROMOTER_DATE) < Date.now(), '开始时间不得小于当前时间'],
]
