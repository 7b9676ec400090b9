/*
 * Pins down how rows of the workbench's lists are renamed for the screens they open, and which
 * colour an invoice's kind or type gets. The functions under test work on plain values, so the
 * cases need neither a server nor a mounted list.
 */
import { expect, test } from 'vitest'
import { confirmable, invoiceable, payable } from './money'
import { invoiceClassTagClass, invoiceTypeTagClass } from './tags'

test('a contract is paid under the names that a payment knows', () => {
  const contract = { PURCHASE_BILLCODE: 'DD1', PENDING_AMOUNT: 0, GOODS_CONTRACT: 'HT1', CONTRACT_OTHERCODE: 'SC1', ORG_CODE: 'seller' }
  // An amount of 0 becomes an empty string, not '0'.
  const paid = { ORDER_BILLCODE: 'DD1', UNCONFIRME_MONEY: '', BILLCODE: 'HT1', SCONTRACT_OTHERCODE: 'SC1', ORG_CODE: 'seller' }
  expect(payable(contract)).toMatchObject(paid)
  // A number that the contract already has under the target name wins over the copied one.
  expect(payable({ ...contract, SCONTRACT_OTHERCODE: 'SC2' })).toMatchObject({ ...paid, SCONTRACT_OTHERCODE: 'SC2' })
})

test('a settlement is confirmed under the names that its screen knows', () => {
  const bill = { GOODS_ALL_WEIGHT: 30, ORG_NAME: '澄江', callRecords: [{ CONTRACT_OTHERCODE: 'SC1' }, { SCONTRACT_OTHERCODE: 'SC2' }] }
  const confirmed = {
    GOODS_WEIGHT: 30,
    DATAS_BALCORPNAME: '澄江',
    callRecords: [{ SCONTRACT_OTHERCODE: 'SC1' }, { SCONTRACT_OTHERCODE: 'SC2' }],
  }
  expect(confirmable(bill)).toMatchObject(confirmed)
  // Without records the field stays undefined; it does not become an empty list.
  expect(confirmable({}).callRecords).toBeUndefined()
})

// In turn: everything derived; amounts of 0 that still count, beside a price sent as text that is
// kept; no tax, so nothing untaxed can be derived; and a weight of 0, which leaves both prices
// out.
test.each([
  [
    { GOODS_TAXMONEY: '40127.43' },
    { GOODS_WEIGHT: 400, GOODS_INMONEY: 348800, GOODS_EXMONEY: 308672.57, GOODS_INPRICE: 872, GOODS_EXPRICE: 771.681425 },
  ],
  [
    { GOODS_TAXMONEY: 0, GOODS_INMONEY: 0, GOODS_INPRICE: '871.5' },
    { GOODS_INMONEY: 0, GOODS_EXMONEY: 0, GOODS_INPRICE: '871.5', GOODS_EXPRICE: 0 },
  ],
  [{ GOODS_TAXMONEY: null }, { GOODS_INPRICE: 872, GOODS_EXMONEY: undefined, GOODS_EXPRICE: undefined }],
  [
    { GOODS_ALL_WEIGHT: 0, GOODS_TAXMONEY: 800 },
    { GOODS_EXMONEY: 348000, GOODS_INPRICE: undefined, GOODS_EXPRICE: undefined },
  ],
])('an invoice is asked for what was settled, at its price: %j', (given, asked) => {
  const line = invoiceable({ ORG_NAME: '北岭', GOODS_ALL_WEIGHT: 400, DATA_INMONEY: 348800, ...given })
  expect(line).toMatchObject({ DATAS_SUPPLIERNAME: '北岭' })
  // Comparing pairs puts the field's name into the failure message.
  for (const [name, value] of Object.entries(asked)) expect([name, line[name]]).toEqual([name, value])
})

// 正常红票 contains two of the listed words and is red because 红票 is listed before 正常. Codes arrive as
// strings here, and 7, 收据 and 5 fall through to the default.
test.each([
  [invoiceClassTagClass, { 全电专票: 'green', 增值税电子普通发票: 'teal', 增值税专用发票: 'red', 4: 'purple', 7: 'blue', 收据: 'blue' }],
  [invoiceTypeTagClass, { 红票: 'red', 正常红票: 'red', 定额: 'orange', 2: 'red', 3: 'blue', 5: 'green' }],
])('%o finds the colour by the first words that fit, else by the code', (colour, table) => {
  for (const [value, found] of Object.entries(table)) expect([value, colour(value)]).toEqual([value, found])
})
