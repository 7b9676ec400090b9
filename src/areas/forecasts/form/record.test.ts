/*
 * Tests both directions of a bill: how the server's answers become a form, and how a form becomes
 * the record that is sent. Rows carry a mark in _OPT_TYPE_: 1 for added, 2 for saved and 3 for
 * deleted. The cases pin down where deleted rows end up, as this differs between the kinds.
 */
import { describe, expect, test } from 'vitest'
import { inPortBill, inPortRecord, markedRecord, plainBill, toTheSecond, transferBill } from './record'

// A missing time becomes midnight. An empty date becomes undefined and not '', so JSON leaves it
// out.
test.each([
  ['2026-05-07 09:05', '2026-05-07 09:05:00'],
  ['2026-05-07 09:05:31', '2026-05-07 09:05:31'],
  ['2026-05-07', '2026-05-07 00:00:00'],
  ['', undefined],
  [undefined, undefined],
])('%s is sent as %s', (held, sent) => expect(toTheSecond(held)).toBe(sent))

describe('deleted rows', () => {
  const [kept, saved, added] = [{ ID: 7 }, { ID: 8, _OPT_TYPE_: '2' }, { GOODS_CODEBILL: 'MD1', _OPT_TYPE_: '1' }]
  // Makes a marked copy, so the rows above keep their marks for the comparisons.
  const gone = (row: object) => ({ ...row, _OPT_TYPE_: '3' })

  test('of a dispersal or transfer follow the others only if the server knows them, and the form stays as it is', () => {
    const form = { DATE: '2026-05-07 09:05', detailList: [kept] }
    const sent = markedRecord('DATE', 'ID')(form, { type: 'edite', deleted: { detailList: [saved, added], cchList: [saved] } })
    // The added row has no ID and so appears in `delList` alone, while the saved one also follows
    // the kept row in `detailList`.
    expect(sent).toEqual({
      _OPT_TYPE_: '2',
      DATE: '2026-05-07 09:05:00',
      detailList: [kept, gone(saved)],
      delList: [gone(saved), gone(added)],
    })
    // The form is still open while its record is sent, so neither its date nor the marks of its
    // rows may change.
    expect([form, saved._OPT_TYPE_]).toEqual([{ DATE: '2026-05-07 09:05', detailList: [{ ID: 7 }] }, '2'])
  })

  test('of in-port work travel in lists of their own, and its header has no mark', () => {
    const form = { MFORECAST_DATE: '2026-05-07 09:05', detailList: [kept] }
    const sent = inPortRecord(form, { type: 'edit', deleted: { detailList: [added], cchList: [saved] } })
    // The date keeps its 09:05 here, without added seconds.
    expect(sent).toEqual({ ...form, type: 'edit', delList: [gone(added)], delCchList: [gone(saved)] })
  })
})

test.each([
  [
    'without marks',
    plainBill({ inputForm: { PR_ADDITIONAL_PROCESS: '1,27' }, detailList: [{}, {}], cchList: '' }),
    { PR_ADDITIONAL_PROCESS: '1,27', fjgyList: ['1', '27'], detailList: [{ name: '明细1' }, { name: '明细2' }], jzxList: [], cchList: [] },
  ],
  [
    'of in-port work',
    inPortBill({ data: [{ A: 1 }], detailList: [{}], driverList: [{}] }),
    { A: 1, detailList: [{ name: '明细1', _OPT_TYPE_: '2' }], cchList: [{ name: '车船号1', _OPT_TYPE_: '2' }] },
  ],
  [
    'of a transfer',
    transferBill({ data: { COMPANY_NAME: '甲', VALIDITY_DATE: '2026-06-06 00:00:00', detailList: [{}] } }),
    { COMPANY_NAME: '甲', memberName: '甲', VALIDITY_DATE: '2026-06-06', detailList: [{ code: '', name: '明细1', _OPT_TYPE_: '2' }] },
  ],
  ['without a header', plainBill({ detailList: [{}] }) ?? inPortBill({ data: [] }) ?? transferBill({}), undefined],
])('a bill %s is read', (_, read, form) => expect(read).toEqual(form))
