/*
 * Runs `prepareContract` against fake operations that record what they are sent and answer with
 * fixed data. The warehouse lookup is mocked, but the terms are filled and compared by the real
 * code, so a change to the markup in terms.ts shows up here as well.
 */
import { expect, test, vi } from 'vitest'
import type { Operation, Row } from '@/protocol/request'
import { findWarehouse } from './api'
import { prepareContract } from './registration'

vi.mock('./api')

test('the filled terms are stored before the form is asked for, and a refusal ends it there', async () => {
  const asked: Row[] = []
  // A step without an answer never calls `success`, which is how a refusal looks to the chain.
  const step =
    (answer?: Row): Operation =>
    async (record, success) => {
      asked.push(record!)
      if (answer) await success?.(answer)
    }
  // The second term has no content, so it is filled as an empty text and gets no markup.
  const prepare = step({ list: [{ ID: 7, TERMSETTING_CONTENT: '#{A} < 5\n#{B}' }, {}], orderTotal: { A: 3 } })
  const deal = { ORDER_BILLCODE: 'D1', orderInfo: { X: 1 } }
  const sent = { ORDER_BILLCODE: 'D1', orderInfo: '{"X":1}' }

  expect(await prepareContract(deal, [prepare, step({}), step({ contractList: [] })])).toEqual({ contractList: [] })
  // Only the second request carries `rows`; taken out, all three must equal the same record with
  // `orderInfo` as JSON text.
  const [first, { rows, ...second }, third] = asked as [Row, Row, Row]
  expect([first, second, third]).toEqual([sent, sent, sent])
  const [filled, empty] = JSON.parse(rows)
  // Both compared texts are equal, so nothing is marked except the empty span that the comparison
  // adds on reaching the end.
  expect(filled).toMatchObject({
    ID: 7,
    TERMSETTING_SCONTENT: '3 < 5\n#{B}',
    TERMSETTING_OSCONTENT: '3 < 5\n#{B}',
    TERMSETTING_TOSCONTENT: '3 &lt; 5<br/>#{B}',
    TERMSETTING_TSCONTENT: "3 &lt; 5<br/>#{B}<span style='background-color:#FEC8C8;'></span>",
  })
  expect(empty.TERMSETTING_TSCONTENT).toBe('')

  asked.length = 0
  expect(await prepareContract(deal, [prepare, step(), step({})])).toBeUndefined()
  expect(asked).toHaveLength(2)
})

// Null means the server answered without a warehouse, so the code W01 is filled in. Undefined
// means no answer: nothing is stored, and `sent` stays undefined.
test.each([
  ['known', { WAREHOUSE_NAME: '一号库' }, '交货地点：一号库'],
  ['unknown to the server', null, '交货地点：W01'],
  ['not heard of, since its request failed,', undefined, undefined],
])('a warehouse that is %s', async (_, warehouse, stored) => {
  vi.mocked(findWarehouse).mockResolvedValue(warehouse)
  const list = [{ TERMSETTING_CONTENT: '交货地点：#{WAREHOUSE_NAME}' }]
  const prepare: Operation = async (_, success) => void (await success?.({ list, orderTotal: { WAREHOUSE_CODE: 'W01' } }))
  let sent: Row | undefined
  const store: Operation = async record => void (sent = record)
  await prepareContract({}, [prepare, store, store])
  expect(sent && JSON.parse(sent.rows)[0].TERMSETTING_SCONTENT).toBe(stored)
})
