/*
 * Checks that words and codes fill each other in when a record is loaded, and that a code shown in
 * place of a name is taken out again before saving.
 */
import { reactive } from 'vue'
import { expect, test } from 'vitest'
import { withWords, withoutLent } from './words'

test.each([
  ['a flag gives its word', { IS_OTHER_CONTRACT: '1' }, { IS_OTHER_CONTRACTSTR: '是' }],
  ['a word gives its flag', { IS_STANDARDSTR: '否', SERIAL_NOSTR: '对方先签' }, { IS_STANDARD: 0, SERIAL_NO: 2 }],
  ['a way of transport is its own code', { TRANSPORT_METHODSTR: '水路运输' }, { TRANSPORT_METHOD: '水路运输' }],
  ['a code stands in for its name', { SHIP_TYPE: 2, CLIENT_CODE: 'QY1001', CLIENT_NAME: '' }, { SHIP_TYPESTR: 2, CLIENT_NAME: 'QY1001' }],
  ['what is there stays', { PAYEE_NAME: '甲', PAYEE_CODE: 'P1', IS_BAOJIAO: 0, IS_BAOJIAOSTR: '是' }, {}],
])('%s', (_, record, found) => expect(withWords(record)).toEqual({ ...record, ...found }))

test('a code that only stood in for a name is not saved as one', () => {
  // The form is a reactive proxy, while the lent codes are remembered under the raw record, so
  // this also covers the `toRaw` lookup.
  const form = reactive(withWords({ CLIENT_CODE: 'QY1001', TRUSTEE_CODE: 'QY1002', IS_OTHER_CONTRACT: 1 }))
  // The new name differs from the lent QY1002 and is kept. CLIENT_NAME still equals its lent code
  // and is dropped.
  Object.assign(form, { TRUSTEE_CODE: 'QY1003', TRUSTEE_NAME: '澄运物流有限公司' })
  expect(withoutLent(form)).toEqual({
    CLIENT_CODE: 'QY1001',
    TRUSTEE_CODE: 'QY1003',
    TRUSTEE_NAME: '澄运物流有限公司',
    IS_OTHER_CONTRACT: 1,
    IS_OTHER_CONTRACTSTR: '是',
  })
})
