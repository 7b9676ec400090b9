import { beforeEach, expect, test, vi } from 'vitest'
import { office, type Row } from '../../records'
import { standIn } from '../../server'
import { signedContract } from '../../signing'

// The seeds are rebuilt for each test, which takes seconds on a busy machine.
vi.setConfig({ testTimeout: 60_000, hookTimeout: 60_000 })

/**
 * Read once at load, before a test sets it to 0, so that it can be put back.
 */
const { pause } = office
beforeEach(() => {
  standIn.reset()
  office.pause = pause
})

/**
 * `wx` adds the common prefix and unwraps the data, while `ask` stays available for paths outside
 * that prefix. `rows` asks for 200 a page so that a list fits on one, and gives an empty list when
 * there is no result.
 */
const as = (login: string) => {
  const ask = standIn.as(login)
  const wx = async (name: string, record?: Row) => (await ask('com.quorin.zod.lytmsxt.' + name, record)).data
  const rows = async (name: string, record?: Row): Promise<Row[]> => (await wx(name, { pageSize: 200, ...record })).page.result ?? []
  return { ask, wx, rows }
}

test('the waybills of a trade order are those of its whole order, and only its buyer confirms them', async () => {
  const [buyer, seller] = [as('buyer'), as('seller')]
  const ofTrade = await buyer.rows('wx.getWaybillDetailList', { CREATE_BILLCODE: 'ZD' })
  // A set drops duplicates, so equal sizes mean that no waybill is listed twice.
  expect(new Set(ofTrade.map(bill => bill.WAYBILL_BILLCODE)).size).toBe(ofTrade.length)

  const { CREATE_BILLCODE } = ofTrade[0]!
  const whole = (await buyer.ask('comp/app/sjzt/order/detail.htm', { CREATE_BILLCODE })).data
  const told = (bill: Row) => [bill.LOGISTIC_BILLCODE, bill.WAYBILL_BILLCODE, bill.WAYBILL_STATESTR]
  // `main` is spread last, so the order's fields win over those of the waybill.
  const there = whole.logiOrderList.flatMap(({ main, fulfilList }: Row) => fulfilList.map((bill: Row) => told({ ...bill, ...main })))
  expect(ofTrade.filter(bill => bill.CREATE_BILLCODE === CREATE_BILLCODE).map(told)).toEqual(there)

  // Which side receives the goods depends on the order, so the roles are read from it.
  const [receiver, sender] = whole.totalOrder.main.isOrg ? [buyer, seller] : [seller, buyer]
  await expect(sender.wx('wx.confirm.receipt', { data: [ofTrade[0]] })).rejects.toThrow('只有收货方')
  await receiver.wx('wx.confirm.receipt', { data: [ofTrade[0]] })
  await expect(as('rival').wx('wx.waybill.tracking', ofTrade[0])).rejects.toThrow('运单不存在')
})

test('a signed contract is carried out and billed at its prices', async () => {
  const { wx, rows } = as('buyer')
  const [{ CONTRACT_BILLCODE, CREATE_BILLCODE }] = (await rows('contractReportQuery', { SEAL_STATE: 4 })) as [Row]
  const complete = () => wx('wx.signComplete', { BILL_NO: CONTRACT_BILLCODE, BILL_TYPE_CODE: 'BT1701' })
  await expect(complete()).rejects.toThrow('请先完成签章')
  signedContract(CONTRACT_BILLCODE, { company: 'buyer' })
  await complete()
  // Without the pause, the report below must already hold the billed lines.
  office.pause = 0

  const { detailList } = await wx('converCreateDetail', { CREATE_BILLCODE })
  const lines = await rows('wx.checkbill.detail.report', { CONTRACT_NO: CONTRACT_BILLCODE })
  // Both lists are sorted because their order is not part of the promise.
  expect(lines.map(line => line.SETTLEMENT_PRICE).sort()).toEqual(detailList.map((line: Row) => line.GOODS_INPRICE).sort())
})

test('a confirmation stays while a line of its statement has an invoice request', async () => {
  const { wx, rows } = as('buyer')
  // Asks for lines with a request but no invoice yet, the one phase from which a request can be
  // withdrawn.
  const [line] = await rows('wx.checkbill.detail.list', { queryType: '未开发票', INVOICE_APPLY_FLAG: 1 })
  const { BILL_BILLCODE } = line!
  await expect(wx('wx.checkbill.cancelConfirm.update', { BILL_BILLCODE })).rejects.toThrow('不能取消确认')
  await wx('wx.checkbill.detail.cancelInvoiceApply', line)
  // The same call as above now has to pass; a refusal would reject and fail the test.
  await wx('wx.checkbill.cancelConfirm.update', { BILL_BILLCODE })
})
