/** What a supplier offers for an inquiry: by unit price, by amount, or at the price that the buyer has fixed. */
import { exact, fieldsOf, precise, timeToTimestamp } from '@/format'
import type { Row } from '@/format/row'

export const isFixed = ({ QUOTATION_TYPE }: Row) => QUOTATION_TYPE === '按固定价'
/** If the inquiry doesn't specify unit price or amount, the supplier may type either. */
export const typesPrice = (inquiry: Row) => !isFixed(inquiry) && inquiry.QUOTATION_TYPE !== '按金额'
export const typesAmount = (inquiry: Row) => !isFixed(inquiry) && inquiry.QUOTATION_TYPE !== '按单价'
/** Quotations start from the buyer's price. */
export const hasPrice = (inquiry: Row) => typesPrice(inquiry) === typesAmount(inquiry)

export type Typed = 'GOODS_INPRICE' | 'GOODS_INMONEY'

/** Computes the amount from the price, or the reverse. Without a quantity the price can't be computed and is left empty. */
export function follow(line: Row, typed: Typed) {
  const { GOODS_WEIGHT: weight, GOODS_INPRICE, GOODS_INMONEY } = line
  if (typed === 'GOODS_INPRICE') line.GOODS_INMONEY = precise(GOODS_INPRICE, weight, '*', 2).toFixed(2)
  else line.GOODS_INPRICE = exact(weight).eq(0) ? '' : precise(GOODS_INMONEY, weight, '/', 2).toFixed(2)
}

/** A line's initial values: the company's earlier quotation, or else the buyer's price. */
export function opened(inquiry: Row, line: Row): Row {
  const offer: Row = {
    ...line,
    GOODS_TAXRATE: line.QUOTATION_GOODS_TAXRATE ?? '',
    PRODUCTAREA_NAME_NEW: line.QUOTATION_PRODUCTAREA_NAME ?? '',
  }
  if (hasPrice(inquiry)) follow(offer, 'GOODS_INPRICE')
  else Object.assign(offer, { GOODS_INPRICE: line.QUOTATION_GOODS_INPRICE ?? '', GOODS_INMONEY: line.QUOTATION_GOODS_INMONEY ?? '' })
  return offer
}

/** An inquiry's phase by the server's clock, and when that phase ends; undefined once it is over. */
export function phaseAt(now: number, { DATA_PROMOTER_DATE, PR_DEN_DATE }: Row) {
  const [start, end] = [DATA_PROMOTER_DATE, PR_DEN_DATE].map(time => (time ? timeToTimestamp(time) : NaN)) as [number, number]
  if (now < start) return { text: '距询价开始', until: start, open: false }
  if (now < end) return { text: '距询价结束', until: end, open: true }
}

const HEAD =
  'PRICE_INQUIRY_BILLCODE DATA_PROMOTER_DATE PR_DEN_DATE QUOTATION_DATE PR_INQUIRY_TYPE COMPANY_PROJECT_NAME ORG_CODE ' +
  'DD_TYPE_TAKEDELIVERY DATAS_CONSIGNEE DATAS_CONSIGNEE_PHONE DATAS_CONSIGNEE_ADDR CONSIGNEE_PROVINCE_CODE CONSIGNEE_PROVINCE ' +
  'CONSIGNEE_CITY_CODE CONSIGNEE_CITY CONSIGNEE_JURISDICTION_CODE CONSIGNEE_JURISDICTION CONSIGNEE_STREET_CODE CONSIGNEE_STREET ' +
  'DD_TYPE_SETTLEMENT PNTREE_NAME'
const LINE =
  'PRICE_INQUIRY_BILLBATCH GOODS_PROPERTY5 GOODS_MATERIAL GOODS_SPEC GOODS_PROPERTY4 GOODS_PROPERTY3 GOODS_PROPERTY2 GOODS_WEIGHT ' +
  'GOODS_PROPERTY1 PARTSNAME_NAME GOODS_METERING PRODUCTAREA_NAME GOODS_EXPRICE GOODS_EXMONEY GOODSCODE_CODE PNTREE_NAME GOODS_NUM ' +
  'REMARK PARTSNAME_WEIGHTUNIT GOODS_INPRICE GOODS_INMONEY PARTSNAME_NUMUNIT GOODS_TAXRATE'

/** The quotation as the server takes it. The origin is the offered one, not the one that the buyer asked for. */
export const quotationOf = ({ detailList, ...inquiry }: Row, now = Date.now()) => ({
  mainData: fieldsOf({ ...inquiry, QUOTATION_DATE: now }, HEAD),
  detailList: (detailList as Row[]).map(line => fieldsOf({ ...line, PRODUCTAREA_NAME: line.PRODUCTAREA_NAME_NEW }, LINE)),
})
