// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { problem, type Action } from '@/ui'
import { sheets } from '@/ui/sheets/sheets'
import { write } from '@/phone/store'
import { useFunderRole } from '.'

/** What a tap on the sheet's button says when the user passes a bill, and what the button reads. */
async function passing(settings: unknown) {
  vi.stubGlobal('fetch', async () => Response.json({ code: 0, data: { data: settings } }))
  const { askSignedAudit, role } = useFunderRole()
  // `settings` is assigned together with `known` and `isFunder`, so once it matches, the role is
  // settled too.
  await vi.waitFor(() => expect(role.settings).toEqual(settings))
  askSignedAudit({ send: () => {}, sign: () => {} })
  const { action, row } = sheets.pop()!.props as { action: Action; row: object }
  Object.assign(row, { STATUS: '1' })
  // The text is a getter on the form, so it has to be read after `STATUS` is set.
  return problem(row, action.checks)?.message ?? action.text
}

// Role ids are compared whole after a split at commas: 3 doesn't match "12,34". Settings without
// `funderRoleId` leave the role unknown, which blocks a pass.
test.each([
  ['34', { funderRoleId: 34 }, '签章并提交'],
  ['12,34', { funderRoleId: 3 }, '提交'],
  ['', { superviseCostDayRate: 360 }, '正在获取审核角色，请稍后再试'],
  ['34', { funderRoleId: '' }, '正在获取审核角色，请稍后再试'],
])('with the roles "%s" and the settings %o a pass says: %s', async (ROLSE_ID, settings, words) => {
  // The roles are read when the settings arrive, so they must be stored before.
  write('bidding_user', { member: { ROLSE_ID } })
  expect(await passing(settings)).toBe(words)
})
