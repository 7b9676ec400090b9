// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { write } from '@/phone/store'
import { rights } from '.'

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
