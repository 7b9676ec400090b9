/*
 * Checks the progress label, a party's own standing, the signing order and the conditions for
 * offering confirmation and signature. The first tests call the functions of progress.ts with a
 * given user; the last goes through the borrowerRepurchase view, which asks the session for its
 * user.
 */
import { expect, test, vi } from 'vitest'
import { clientSelfSignStatus, contractStatus, isTurnToSign, selfSignStatus } from './progress'
import { views } from './views'

// Makes C1 the member whose entry the view looks up in the last test.
vi.stubGlobal('localStorage', { getItem: () => JSON.stringify({ memberCode: 'C1' }) })

/** The supervisor first; each party as [its confirmation, its signature]. */
const agreement = (STATUS: number | string, ...parties: [number, number][]) => ({
  STATUS,
  STATUS_STR: '状态',
  signatorys: parties.map(([CONFIRM_STATUS, SIGN_STATUS], at) => ({
    ROLE: at ? 'FINANCE' : 'SUPERVISE',
    ORG_CODE: `O${at}`,
    COMPANY_CODE: `C${at}`,
    CONFIRM_STATUS,
    SIGN_STATUS,
  })),
})

// The user is the second party. At 20 confirmations are counted, so 15, 5, 15 gives 2/3; at 30
// signatures are, so 10, 0, 0 gives 1/3. The signature word appears only once all parties have
// confirmed, which is why the third case still says 已确认.
test.each([
  [agreement(15, [5, 0], [5, 0]), '状态', ''],
  [agreement(20, [15, 0], [5, 0], [15, 0]), '状态(2/3)', '待确认'],
  [agreement('20', [15, 0], [15, 0], [5, 0]), '状态(2/3)', '已确认'],
  [agreement(25, [15, 0], [10, 0]), '状态', '确认拒绝'],
  [agreement(30, [15, 10], [15, 0], [15, 0]), '状态(1/3)', '待签章'],
  [agreement(35, [15, 10], [15, 10]), '状态', '已签章'],
  [{ STATUS: 20, STATUS_STR: '状态' }, '状态(0/0)', ''],
])('progress and own standing, case %#', (row, progress, own) => {
  expect(contractStatus(row)).toBe(progress)
  expect(clientSelfSignStatus(row, { memberCode: 'C1' })).toBe(own)
  expect(selfSignStatus(row, { exts: { ORG_OPT_CODE: 'O1' }, userType: 30 })).toBe(own)
})

// Without an organisation code, user type 30 falls back to the SUPERVISE party, which has signed.
// Type 20 has no fallback, nor has the lookup by company code.
test('only a regulator who is no party stands for the supervisor', () => {
  const row = agreement(30, [15, 10], [15, 0])
  expect(selfSignStatus(row, { userType: 30 })).toBe('已签章')
  expect(selfSignStatus(row, { userType: 20 })).toBe('')
  expect(clientSelfSignStatus(row, { userType: 30, memberCode: 'X' })).toBe('')
})

// J is the supervisor and C the warehouse, whose turn comes when JGF_SIGN_STATUS is 10. In the
// last case both codes are undefined, which must not count as a match.
test.each([
  ['J', {}, true],
  ['J', { JGF_SIGN_STATUS: 10 }, false],
  ['J', { STATUS: 20 }, false],
  ['C', {}, false],
  ['C', { JGF_SIGN_STATUS: 10 }, true],
  ['C', { JGF_SIGN_STATUS: 10, CCF_SIGN_STATUS: 10 }, false],
  [undefined, { JGF_ORG_CODE: undefined }, false],
])('organisation %s may sign %o: %s', (ORG_OPT_CODE, changed, may) => {
  const row = { STATUS: 30, JGF_ORG_CODE: 'J', JGF_SIGN_STATUS: 0, CCF_ORG_CODE: 'C', CCF_SIGN_STATUS: 0, ...changed }
  expect(isTurnToSign(row, { userType: 30, exts: { ORG_OPT_CODE } })).toBe(may)
})

const own = (state?: Record<string, unknown>) => [
  { COMPANY_CODE: 'C0', CONFIRM_STATUS: 15, SIGN_STATUS: 10 },
  { COMPANY_CODE: 'C1', ...state },
]
test.each([
  ['nobody is named', undefined, true],
  ['the user is not named', own().slice(0, 1), true],
  ["the user's entry has no states", own(), true],
  ['the user has two entries', [...own({ CONFIRM_STATUS: 15, SIGN_STATUS: 10 }), ...own({ CONFIRM_STATUS: 5, SIGN_STATUS: 0 })], true],
  ['the user has still to do it', own({ CONFIRM_STATUS: 5, SIGN_STATUS: 0 }), true, true],
  ['the user has done it', own({ CONFIRM_STATUS: '15', SIGN_STATUS: '10' }), false, false],
])("a row's own states, which are the borrower's, decide only where %s", (_, signatorys, toDo, done = false) => {
  const { confirmation, signature } = views.borrowerRepurchase
  // Every right is granted and STATUS and the supervisor's signature fit, so only the party's own
  // states can change the result.
  const offered = (CONFIRM_STATUS: number, SIGN_STATUS: number) => [
    confirmation!.when({ STATUS: 20, CONFIRM_STATUS, signatorys }, () => true),
    signature.when({ STATUS: 30, JGF_SIGN_STATUS: 10, SIGN_STATUS, signatorys }, () => true),
  ]
  expect([offered(5, 0), offered(15, 10)]).toEqual([
    [toDo, toDo],
    [done, done],
  ])
})
