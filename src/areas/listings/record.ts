/** A listing as its form holds it, and as the server takes it. */
import { is, isNull } from '@/checks'
import { attributes, formatTimeYMD, listOf } from '@/format'
import type { Row } from '@/ui/screen'
import { place } from './lines'
import type { Kind } from './kinds'

const terms = 'GOODS_DESCRIPTION VALID_DATE_WAY VALID_DATE_WAY_NAME VALID_DATE_DAY VALID_DATE_END PAYMENT_WAY PAYMENT_WAY_NAME REMARK'
const goods =
  'PNTREE_NAME PNTREE_CODE PARTSNAME_CODE PARTSNAME_NAME GOODS_MATERIAL GOODS_SPEC PRODUCTAREA_NAME GOODSCODE_CODE ' +
  `HANG_WEIGHT GOODS_METERING_UNIT SATRT_ORDER_WEIGHT GOODS_INPRICE INCOME_PAY_WAY_NAME ${terms}`
const placeOf = (which: string) =>
  ['PROVINCE', 'CITY', 'JURISDICTION', 'STREET']
    .flatMap(part => [`${which}_${part}`, `${which}_${part}_CODE`])
    .concat(`${which}_ADDRESS`)
    .join(' ')
/** What comes from the chosen receipt. */
const receipt =
  'CODE NAME WAREHOUSE_NAME WAREHOUSE_CODE STOCK_ALL_WEIGHT DATE_START DATE_END LOSS_STANDARD INSURANCE_FLAG INSURANCE_CODE ' +
  'INSURANCE_USER_NAME INSURANCE_AMOUNT INSURANCE_DATE_START INSURANCE_DATE_END GOODS_TOTAL_AMOUNT QUALITY_FILE_NAME QUALITY_FILE_PATH'

const sent: Record<Kind, string> = {
  request: `${goods} ${placeOf('COMPLETE')}`,
  spot: `${goods} ${placeOf('COMPLETE')} ${placeOf('DELIVERY')}`,
  receipt: `${receipt} HANG_AMOUT ${terms}`,
}
const take = (names: string, value: (name: string) => unknown): Row => Object.fromEntries(names.split(' ').map(name => [name, value(name)]))

/** Every listing of goods has these terms. */
const goodsTerms = { EXAMINE_PAY_PERCENT: '20', PERCENT_UNIT1: '%', TICKET_PAY_PERCENT: '80', PERCENT_UNIT2: '%', IS_DIRECT: '0' }
/** Terms that a receipt's listing leaves empty. The server still expects the keys. */
const receiptTerms = {
  ...take(
    'DAY_UNIT2 WEIGHTING_WAY DISPUTE_WAY INVOICE_WAY COMPLETE_PROVINCE_CODE COMPLETE_CITY_CODE COMPLETE_AREA_CODE ' +
      'DELIVERY_PROVINCE_CODE DELIVERY_CITY_CODE DELIVERY_AREA_CODE GOODS_METERING COMPLETE_JURISDICTION_CODE COMPLETE_STREET_CODE ' +
      'EXPAND_ATTR CAPITAL_MODEL DISPUTE_SOLUTION DELIVERY_JURISDICTION_CODE DELIVERY_STREET_CODE ASSIGN_STATUS PNTREE_NODECODE ' +
      'GOODSCODE_CODE PNTREE_CODE PARTSNAME_CODE DATAS_BALCORPS _PK_MID_OLD_',
    () => null,
  ),
  STATUS: '',
  COPYS: '',
}

export const CASH = '现汇支付'
export const ACCEPTANCE = '承兑支付'

/** The form's initial values: blank, or from a listing to edit or copy. */
export function opened(kind: Kind, from: Row = {}, copy = false): Row {
  const { MID, HANG_SOURCE } = from
  return {
    // A receipt's zeros, such as a loss of 0 %, are facts. Goods of which 0 are left ask for their quantity anew.
    ...take(sent[kind], name => (kind === 'receipt' ? from[name] : from[name] || undefined) ?? ''),
    HANG_SOURCE,
    MID: copy ? null : MID,
    VALID_DATE_END: formatTimeYMD(from.VALID_DATE_END),
    // A receipt's form sends the code alone, so the name that the server holds may be an old one.
    INCOME_PAY_WAY_NAME:
      (kind !== 'receipt' && from.INCOME_PAY_WAY_NAME) || (isNull(from.INCOME_PAY_WAY) || is(from.INCOME_PAY_WAY, 1) ? CASH : ACCEPTANCE),
    PAYMENT_WAY: from.PAYMENT_WAY || '1',
    // Its name comes with the list of methods.
    PAYMENT_WAY_NAME: '',
    pictures: listOf(from.pictureList).map(({ FILE_NAME, FILE_PATH, IS_MAIN }) => ({ FILE_NAME, FILE_PATH, IS_MAIN })),
    ...(kind === 'receipt'
      ? { warehouseList: listOf(from.warehouseList) }
      : {
          goodsName: from.PARTSNAME_NAME ?? '',
          attributes: attributes(from.EXPAND_ATTR),
          completeRegion: region(from, 'COMPLETE'),
          deliveryRegion: region(from, 'DELIVERY'),
        }),
  }
}
const region = (from: Row, which: 'COMPLETE' | 'DELIVERY') => place({ ...from, [`${which}_ADDRESS`]: '' }, which)

/** The chosen receipt replaces all that came from another one, and the price that was typed for it. */
export const receiptOf = (chosen: Row, before: Row): Row => ({
  ...take(receipt, name => chosen[name] ?? ''),
  ...(before.CODE && !is(chosen.CODE, before.CODE) && { HANG_AMOUT: '' }),
  STOCK_ALL_WEIGHT: chosen.sum ?? '',
  warehouseList: listOf(chosen.detailList),
})

/** What "保存" (0) and "上架" (1) send. */
export function saved(kind: Kind, listing: Row, status: 0 | 1, margin?: number | string) {
  const { MID } = listing
  const main: Row = {
    ...take(sent[kind], name => listing[name]),
    INCOME_PAY_WAY: listing.INCOME_PAY_WAY_NAME === CASH ? 1 : 2,
    LISTING_STATUS: status,
  }
  const copy = MID === null
  if (kind === 'receipt') {
    Object.assign(main, receiptTerms, { MID, INSURANCE_FLAG_STR: is(listing.INSURANCE_FLAG, 1) ? '是' : '否' })
    // A new listing takes its quantities from the receipt, but the keys are still sent, empty.
    if (MID === undefined) Object.assign(main, { HANG_WEIGHT: '', GOODS_WEIGHT: '', SATRT_ORDER_WEIGHT: '' })
    if (status) main.marginAmout = margin ?? 0
    return { main, goodsList: listing.warehouseList, fileList: listing.pictures, saveFlag: copy ? 1 : undefined }
  }
  Object.assign(main, goodsTerms, { EXPAND_ATTR: JSON.stringify(listing.attributes) })
  // Goods that go on the market at once become a new listing; the saved one stays beside it.
  if (status) main.marginAmout = margin ?? (kind === 'spot' ? 0 : undefined)
  else main.MID = MID
  return { main, fileList: listing.pictures, saveFlag: copy ? 1 : 0 }
}
