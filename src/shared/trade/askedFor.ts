import type { Row } from '@/format'

const NAMES = ['GOODS_WEIGHT', 'REC_APPLY_WEIGHT', 'ORDER_BILLCODE', 'SCONTRACT_OTHERCODE', 'SCONTRACT_BILLCODE']

/** What the server is asked when it prepares a delivery application for a contract. A zero is sent as an empty text. */
export const askedFor = (contract: Row): Row =>
  Object.fromEntries(NAMES.map(name => [name, Number(contract[name] ?? 0) === 0 ? '' : contract[name]]))
