/*
 * Checks the records that are handed on from an order to the settlement and payment screens. Both
 * are put together from the order, its `contractInfo` and, for a settlement, the lines with the
 * same DOTPRICE_BILLCODE.
 */
import { expect, test } from 'vitest'
import { payable, wholeSettlement } from './handedOn'

const line = (DOTPRICE_BILLCODE: string, GOODS_INMONEY?: string | null, given = {}) => ({
  DOTPRICE_BILLCODE,
  GOODS_CONTRACT: 'HT1',
  GOODS_WEIGHT: 1.5,
  GOODS_INMONEY,
  GOODS_EXMONEY: '0.2',
  ...given,
})
const order = (...SETTLEMENT_DETAIL_LIST: object[]) => ({
  ...{ ORDER_BILLCODE: 'DD1', SUPPLIER_NAME: '北岭', CUSTOMER_NAME: '澄江', SETTLEMENT_DETAIL_LIST },
  contractInfo: { SCONTRACT_OTHERCODE: 'SC1', SCONTRACT_BILLCODE: 'HT1' },
})

test('a settlement is confirmed with all of its goods, under the names of its own screen', () => {
  // The third line is passed, yet the first belongs to JS1 too: 1.5 + 1.5 = 3 and, exactly, 0.1 +
  // 0.2 = 0.3. JS2 is left out. A line's own SCONTRACT_OTHERCODE, SC9, wins over the contract's
  // SC1.
  const lines = [line('JS1', '0.1'), line('JS2', '5'), line('JS1', '0.2', { SCONTRACT_OTHERCODE: 'SC9' })]
  const numbers = { ORDER_BILLCODE: 'DD1', SCONTRACT_BILLCODE: 'HT1' }
  expect(wholeSettlement(order(...lines), lines[2]!)).toMatchObject({
    ...{ DOTPRICE_BILLCODE: 'JS1', ORG_NAME: '北岭', DATAS_BALCORPNAME: '澄江' },
    ...{ GOODS_WEIGHT: 3, DATA_INMONEY: 0.3, DATA_EXMONEY: 0.4 },
    callRecords: [
      { ...numbers, SCONTRACT_OTHERCODE: 'SC1', GOODS_INMONEY: '0.1' },
      { ...numbers, SCONTRACT_OTHERCODE: 'SC9', GOODS_INMONEY: '0.2' },
    ],
  })
})

test('a sum is unknown while one of its amounts is', () => {
  // The null isn't counted as 0, which would pass 0.1 off as the whole sum; the other sum is still
  // 0.4.
  const lines = [line('JS1', '0.1'), line('JS1', null)]
  expect(wholeSettlement(order(...lines), lines[0]!)).toMatchObject({ DATA_INMONEY: undefined, DATA_EXMONEY: 0.4 })
})

test("an order's contract is paid to its supplier, unless it names one", () => {
  expect(payable(order())).toMatchObject({ ORG_NAME: '北岭', BILLCODE: 'HT1', ORDER_BILLCODE: 'DD1', SCONTRACT_OTHERCODE: 'SC1' })
  expect(payable({ ...order(), contractInfo: { ORG_NAME: '海泰' } })).toMatchObject({ ORG_NAME: '海泰' })
})
