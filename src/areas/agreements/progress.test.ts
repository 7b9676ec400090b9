import { expect, test } from 'vitest'
import { clientSelfSignStatus, contractStatus, isTurnToSign, selfSignStatus } from './progress'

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

test('only a regulator who is no party stands for the supervisor', () => {
  const row = agreement(30, [15, 10], [15, 0])
  expect(selfSignStatus(row, { userType: 30 })).toBe('已签章')
  expect(selfSignStatus(row, { userType: 20 })).toBe('')
  expect(clientSelfSignStatus(row, { userType: 30, memberCode: 'X' })).toBe('')
})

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
