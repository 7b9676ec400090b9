import { fieldsOf, type Row } from '@/format'

const NAMES =
  'ORDER_BILLCODE CREATE_BILLCODE BILLCODE SCONTRACT_OTHERCODE ORG_NAME ORG_CODE DATAS_BALCORP DATA_INMONEY DATA_USEMONEY UNCONFIRME_MONEY'

/** What the payment form reads of a contract. With the other codes of its list it wouldn't be known again from another list. */
export const forPayment = (contract: Row): Row => fieldsOf(contract, NAMES)
