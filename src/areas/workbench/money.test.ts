import { expect, test } from 'vitest'
import { invoiceable, payable } from './money'
import { invoiceClassTagClass, invoiceTypeTagClass } from './tags'

test('a contract is paid under the names that a payment knows', () => {
  const contract = { PURCHASE_BILLCODE: 'DD1', PENDING_AMOUNT: 0, GOODS_CONTRACT: 'HT1', CONTRACT_OTHERCODE: 'SC1', ORG_CODE: 'seller' }
  const paid = { ORDER_BILLCODE: 'DD1', UNCONFIRME_MONEY: '', BILLCODE: 'HT1', SCONTRACT_OTHERCODE: 'SC1', ORG_CODE: 'seller' }
  expect(payable(contract)).toMatchObject(paid)
  expect(payable({ ...contract, SCONTRACT_OTHERCODE: 'SC2' })).toMatchObject({ ...paid, SCONTRACT_OTHERCODE: 'SC2' })
})

test('an invoice is asked for the quantity and the money that were settled', () => {
  const line = { ORG_NAME: '北岭', GOODS_ALL_WEIGHT: 30.3, DATA_INMONEY: 100, GOODS_INMONEY: 0 }
  expect(invoiceable(line)).toMatchObject({ DATAS_SUPPLIERNAME: '北岭', GOODS_WEIGHT: 30.3, GOODS_INMONEY: 0 })
})

test.each([
  [invoiceClassTagClass, { 全电专票: 'green', 增值税电子普通发票: 'teal', 增值税专用发票: 'red', 4: 'purple', 7: 'blue', 收据: 'blue' }],
  [invoiceTypeTagClass, { 红票: 'red', 正常红票: 'red', 定额: 'orange', 2: 'red', 3: 'blue', 5: 'green' }],
])('%o finds the colour by the first words that fit, else by the code', (colour, table) => {
  for (const [value, found] of Object.entries(table)) expect([value, colour(value)]).toEqual([value, found])
})
