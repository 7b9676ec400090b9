import type { Filed } from '@/shared/trade'

/** The bill type of a delivery's papers, by a substring of the delivery's number; the first match wins. */
const KINDS = { CGFH: 'BT1140', ZFTD: 'BT1148', XHTD: 'BT1147' }

/** Papers of a "ZFTD" bill are kept for each side: 0 is the buyer, 1 the seller. */
export function filedAs(BUS_BILLCODE: unknown, side: 0 | 1): Filed {
  const BILL_NO = String(BUS_BILLCODE ?? '')
  const [mark, BILL_TYPE_CODE = ''] = Object.entries(KINDS).find(([mark]) => BILL_NO.includes(mark)) ?? []
  return { BILL_NO, BILL_TYPE_CODE, ISTYPE: mark === 'ZFTD' ? side : '' }
}
