/*
 * Checks how granted menu trees become tabs, groups and tiles for members, for finance managers
 * and for the old finance tab, and which backlog tiles a user's roles bring. Most trees come from
 * `menusFor`, given roles and a flag; the edge cases build theirs by hand. The tests share two
 * pieces of mutable state, the stubbed storage and `config.SCF_DEV`, and both are reset after each
 * test. Helpers flatten the tabs to tiles or names, so that the expectations stay short.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { menusFor } from '../../../../stand-in/menus'
import { settings } from '../../../../stand-in/people'
import { config } from '@/config'
import { table } from '../../pages'
import { badge, getManageBacklogMenu } from './backlog'
import { financeGroups } from './finance'
import { FINANCE, managerTabs, memberTabs, parserManageMenu, type Tab } from './tiles'

/**
 * Backs the stubbed `localStorage`; `waiting` puts the user's record here before it asks for the
 * backlog.
 */
const held = new Map<string, string>()
vi.stubGlobal('localStorage', { getItem: (key: string) => held.get(key) ?? null })
afterEach(() => {
  held.clear()
  // Some tests switch this off on the shared config object, and the tests after them would
  // otherwise lose most finance tiles.
  config.SCF_DEV = true
})

const tilesOf = (tabs: Tab[]) => tabs.flatMap(({ groups }) => groups).flatMap(({ children }) => children)
const names = (tabs: Tab[]) => tabs.map(({ modelName }) => modelName)
/**
 * Gathers the leaves of every level, since a model such as the workbench carries menus itself
 * while others keep them in child groups.
 */
const menusIn = (models: ReturnType<typeof menusFor>): unknown[] =>
  models.flatMap(({ menus, childrens }) => [...menus, ...menusIn(childrens)])

test('every menu that the server grants becomes a tile that opens a page', () => {
  const granted = menusFor(['GYS', 'KH'], false)
  const trader = memberTabs(granted)
  expect(names(trader)).toEqual(['采购中心', '销售中心', '综合工作台', '港口作业', '多式联运'])
  // Menus missing from the tables are dropped silently, so only equal counts show that none was
  // lost.
  expect(tilesOf(trader)).toHaveLength(menusIn(granted).length)

  // The finance role puts its tab at index 3, where the trader has 港口作业.
  const borrower = memberTabs(menusFor(['GYS', 'KH', 'RZF'], false))
  expect(names(borrower)[3]).toBe('金融服务')
  // Eight lists of tabs: four of members, and two manager roles, each with and without approval.
  const all = [
    trader,
    borrower,
    memberTabs(menusFor(['ZJF'], false)),
    memberTabs(menusFor(['DBF'], false)),
    ...['JGF', 'CCF'].flatMap(role => [false, true].map(approves => managerTabs(menusFor([role], approves)))),
  ]
  // Comparing the offending tiles with an empty list, rather than a boolean, makes a failure print
  // their paths.
  expect(tilesOf(all.flat()).filter(({ path }) => !(path in table))).toEqual([])
  // An empty list of tiles would pass the check above without proving anything.
  expect(all.map(tabs => tilesOf(tabs).length).every(Boolean)).toBe(true)
})

// The switch is read at each call, so changing it after the import works. The three menus left are
// the first three keys of `clientMenuTable`, which makes the order of that table matter.
test('without the full finance offer only warehouse receipts are left', () => {
  config.SCF_DEV = false
  const [finance] = memberTabs(menusFor(['RZF'], false))
  expect(finance).toMatchObject({ modelName: '仓单业务' })
  expect(tilesOf([finance!]).map(({ text }) => text)).toEqual(['库存查询', '仓单申请', '仓单管理'])
})

// The two unknown models stand side by side because removal during a loop would skip the second.
// The id `constructor` exists on every plain object's prototype, so a lookup that isn't limited to
// own keys would take it for a known menu.
test('models and menus that the app does not know are left out, also next to each other', () => {
  const model = (modelId: string, ...pages: string[]) => ({
    modelId,
    modelName: modelId,
    childrens: [{ modelName: 'group', menus: pages.map(pageId => ({ pageId, mkName: pageId })) }],
  })
  const tabs = memberTabs([
    {
      modelId: 'SYS-2317-4E41-94DE419C',
      childrens: [
        model('MD-DF49-D3D7-6F944ABF'),
        model('MD-0E70-077B-793947DD'),
        model('fees', 'PG_1B50_B5C6_7CB84DA7'),
        model('strange', 'constructor', 'PG_unknown'),
        { modelId: 'bare' },
      ],
    },
    { modelId: 'SYS-8AB0-C718-75A8445F', childrens: [model('other')] },
  ])
  // The group of `fees` survives empty: its leaf is known, and pages without a tile are removed
  // only after empty groups are. The leaves of `strange` are unknown, so its group goes, but the
  // tab itself stays. The second system isn't a member's, so `other` is absent.
  expect(tabs.map(({ modelId, groups }) => [modelId, groups])).toEqual([
    ['fees', [{ modelName: 'group', children: [] }]],
    ['strange', []],
    ['bare', []],
  ])
})

// `levels` puts the odd value in place of the list itself, of a model's children and of a group's
// menus. Three systems and two nested models make 15 trees, and each goes through all three
// builders.
test.each([[''], [{ some: 'record' }]])('%j in place of a list of menus is an empty list, at any depth', (odd: any) => {
  const { SCF_CLIENT, SCF_MANAGE, SCF_SYSTEM } = config.SYSTEM
  const levels = (modelId: string) => [odd, [{ modelId, childrens: odd }], [{ modelId, childrens: [{ menus: odd }] }]]
  const trees = [
    ...[SCF_SYSTEM, SCF_CLIENT, SCF_MANAGE].flatMap(levels),
    ...[...levels('trade'), ...levels(FINANCE)].map(childrens => [{ modelId: SCF_CLIENT, childrens }]),
  ]
  for (const menus of trees) expect([tilesOf(memberTabs(menus)), tilesOf(managerTabs(menus)), financeGroups(menus)]).toEqual([[], [], []])
})

// With the switch off the finance name passes through a text replacement, which would throw on a
// number that wasn't converted first. The manage menu replaces text in its tile names too.
test('a name that is a number is shown as its text', () => {
  config.SCF_DEV = false
  const name: any = 2026
  expect(names(memberTabs([{ modelId: config.SYSTEM.PORT_SYSTEM, modelName: name }]))).toEqual(['2026'])
  expect(parserManageMenu([{ menus: [{ mkId: 'MK-F62D-BDA2-08A34064', mkName: name }] }])).toMatchObject([{ children: [{ text: '2026' }] }])
})

// The four tiles of 融资记录 arrive within 融资管理 and are told apart by their names alone.
test('finance management names its groups and keeps records apart', () => {
  const shown = (role: string) =>
    managerTabs(menusFor([role], false))[0]!.groups.map(({ modelName, children }) => [modelName, children.length])
  expect(shown('JGF')).toEqual([
    ['融资管理', 5],
    ['融资记录', 4],
    ['仓单管理', 2],
    ['合同管理', 3],
    ['风险管理', 1],
    ['费用管理', 3],
  ])
  // 数字资产 is renamed, and the prefix that the group's title already says is cut from the tile: 仓单申请
  // becomes 申请.
  const [receipts] = parserManageMenu([{ modelName: '数字资产', menus: [{ mkId: 'MK-F62D-BDA2-08A34064', mkName: '仓单申请' }] }])
  expect(receipts).toMatchObject({ modelName: '仓单管理', children: [{ text: '申请' }] })
})

/**
 * An undefined role vanishes in the JSON, so the stored record then has empty `exts`. The result
 * pairs each tile's text with the status that it asks for.
 */
const waiting = (ROLSE_ID?: string, known = settings) => {
  held.set('lyyd.bidding_user', JSON.stringify({ exts: { ROLSE_ID } }))
  return getManageBacklogMenu(known).map(({ text, query }) => [text, query?.STATUS])
}
const { supervisorApproverRoleId: regulates, storagerSalesmanRoleId: keeps } = settings

// In the second case both the user's role and one setting are empty, and this must not count as a
// match. The last case holds two roles separated by a comma: it gains tiles, and the shared ones
// ask for a different status, such as 8 instead of 5 for 仓单申请.
test.each([
  ['nobody special', undefined, settings, [['还款登记', undefined]]],
  ['a setting that is empty', '', { ...settings, supervisorSalesmanRoleId: '' }, [['还款登记', undefined]]],
  [
    "a keeper's clerk",
    keeps,
    settings,
    [
      ['融资审核', 70],
      ['仓单申请', 5],
      ['仓单注销', 310],
      ['仓单拆分', 400],
      ['还款登记', 40],
    ],
  ],
  [
    "a regulator's approver who is a keeper's clerk, too",
    `${keeps},${regulates}`,
    settings,
    [
      ['融资申请', 17],
      ['风险评估', 10],
      ['融资审核', 73],
      ['仓单申请', 8],
      ['仓单注销', 318],
      ['仓单拆分', 408],
      ['还款登记', 33],
    ],
  ],
])('what waits for %s', (_, roles, known, tiles) => expect(waiting(roles, known)).toEqual(tiles))

// 99 is the last count shown in full.
test('counts on the tiles', () => expect([undefined, 0, '7', 99, 100].map(badge)).toEqual(['0', '0', '7', '99', '99+']))

// One granted leaf gives two tiles, as the loan records and the warning share its id. Without the
// audit menu this is the borrower's list.
test('who sees the loans is warned, too', () => {
  const leaves = [{ mkId: 'MK-4680-B630-29FE498F' }]
  const menus = [{ modelId: 'SYS-96D2-6B99-651A4D17', childrens: [{ modelId: 'MD-4BA5-BAFB-A3E1404B', childrens: [{ menus: leaves }] }] }]
  expect(financeGroups(menus).flatMap(({ children }) => children.map(({ text }) => text))).toEqual(['放款记录', '预警通知'])
})
