// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { write } from '@/phone/store'
import { rights } from '.'
import { enter } from './entrance'
import { roles } from './roles'

/**
 * An empty string stands where a list of child menus could be. "loans" occurs twice: the child's
 * leaf is searched first, so "audit" counts and the parent's "cancel" doesn't.
 */
const models = [
  { childrens: '', menus: [{ mkId: 'pledges', bntAuths: ['submit', 'reject'] }, { mkId: 'shown only' }] },
  { childrens: [{ menus: [{ mkId: 'loans', bntAuths: ['audit'] }] }], menus: [{ mkId: 'loans', bntAuths: ['cancel'] }] },
]

test.each([
  ['pledges', ['submit', 'reject']],
  ['loans', ['audit']],
  ['shown only', []],
  ['not in the menu', []],
])('the menu "%s" grants %j and no other button', (menu, granted) => {
  write('bidding_user', { menus: [{}, { childrens: models }] })
  expect(['submit', 'reject', 'audit', 'cancel'].filter(rights(menu))).toEqual(granted)
})

test.each(['', { mkId: 'loans' }, 7])('%j in place of a list of menus is an empty one', odd => {
  // Its modelId, below the SYS entry, also takes the odd value through the code in enter that
  // stores user_menu.
  const thin = { modelId: 'MD-6DB3-F9D4-CE6446EE', childrens: odd, menus: odd }
  const tops = [thin, { modelId: 'SYS-BF7A-C7A9-B46C4F41', childrens: [thin, { childrens: [thin] }, ...models] }]
  const mayAudit = (menus: any) => (enter({ userId: 'u', tokenId: 't', menus }), rights('loans')('audit'))
  // Odd entries before the good ones must not stop the search: "loans" is still found in the
  // models behind them.
  expect([mayAudit(odd), mayAudit(tops)]).toEqual([false, true])
})

test('roles that come as a number are read as its text', () => {
  // Splitting needs a string; 12 becomes the single role "12", not "1" and "2".
  write('bidding_user', { exts: { company: { COMPANY_ASSESS_TYPE: 12 } } })
  expect(roles()).toEqual(['12'])
})
