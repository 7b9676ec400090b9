/** Turns the menu tree that the server grants into tabs with groups of tiles. */
import { config } from '@/config'
import { listOf } from '@/format'
import type { PagePath } from '@/navigation'
import type { Leaf, Menu } from '@/session'
import { clientMenuTable, manageMenuTable, menuIcon, type Icon } from './menus'

export interface Tile {
  text: string
  icon: Icon
  path: PagePath
}
export interface Group {
  modelName: string
  children: Tile[]
}
export interface Tab {
  modelId: string
  modelName: string
  groups: Group[]
}

const { SCF_SYSTEM, SCF_CLIENT, SCF_MANAGE, PORT_SYSTEM } = config.SYSTEM
const TRANSPORT_SYSTEM = 'SYS-CB8C-1DDA-663E4553'
export const FINANCE = 'MD-4BA5-BAFB-A3E1404B'
const TRANSPORT = 'MD-11AF-E5FB-dsly'
const WORKBENCH = 'MD-7EEF-9BD4-319D492F'
/** Models that the app has no screens for. */
const UNKNOWN = ['MD-DF49-D3D7-6F944ABF', 'MD-0E70-077B-793947DD', 'MD-B60E-2085-50C14C58']
/** The buyer's service fees are paid elsewhere; their pages open from the auctions. */
const WITHOUT_TILE = ['PG_1B50_B5C6_7CB84DA7', 'PG_E9C9_F537_2C7D468C']

const tile = (text = '', [path, icon]: readonly [PagePath, Icon, string?]): Tile => ({ text: String(text), icon, path })
const known = <Target>(table: Record<string, Target>, leaves?: Leaf[], id: 'pageId' | 'mkId' = 'mkId') =>
  listOf(leaves)
    .filter(leaf => Object.hasOwn(table, leaf[id] ?? ''))
    .map(leaf => [leaf, table[leaf[id]]!] as const)

const financeName = (name = '') => (config.SCF_DEV ? String(name) : String(name).replace('金融服务', '仓单业务'))

/** A member's tabs: each model of trade, finance and transport, and the port as a whole. */
export const memberTabs = (menus?: Menu[]): Tab[] =>
  listOf(menus)
    .filter(({ modelId }) => [SCF_SYSTEM, TRANSPORT_SYSTEM, SCF_CLIENT, PORT_SYSTEM].includes(modelId ?? ''))
    .flatMap(top => (top.modelId === PORT_SYSTEM ? [top] : listOf(top.childrens)))
    .filter(({ modelId }) => !UNKNOWN.includes(modelId ?? ''))
    .map(model => ({
      modelId: model.modelId ?? '',
      modelName: financeName(model.modelName),
      groups: model.modelId === FINANCE ? parserClientMenu(model.childrens) : tradeGroups(model),
    }))

/** The general workbench has no child groups: it is its own single group. */
const tradeGroups = (model: Menu): Group[] =>
  (model.modelId === WORKBENCH ? [model] : listOf(model.childrens))
    .map(({ modelName = '', menus }) => ({ modelName, leaves: known(menuIcon, menus, 'pageId') }))
    .filter(({ leaves }) => leaves.length)
    .map(({ modelName, leaves }) => ({
      modelName,
      children: leaves.filter(([{ pageId = '' }]) => !WITHOUT_TILE.includes(pageId)).map(([leaf, target]) => tile(leaf.mkName, target)),
    }))

const RECEIPTS_ALONE = Object.keys(clientMenuTable).slice(0, 3)

const parserClientMenu = (groups?: Menu[]): Group[] =>
  listOf(groups)
    .map(({ modelName = '', menus }) => ({
      modelName,
      children: known(clientMenuTable, menus)
        .filter(([{ mkId = '' }]) => config.SCF_DEV || RECEIPTS_ALONE.includes(mkId))
        .map(([leaf, target]) => tile(leaf.mkName, target)),
    }))
    .filter(({ children }) => children.length)

/** The single tab of finance management. */
export const managerTabs = (menus?: Menu[]): Tab[] =>
  listOf(menus)
    .filter(({ modelId }) => modelId === SCF_MANAGE)
    .map(({ modelName = '', childrens }) => ({ modelId: SCF_MANAGE, modelName, groups: parserManageMenu(childrens) }))

/** These are moved out of the group 融资管理 into a group of their own. */
const RECORDS = ['放款记录', '质押记录', '还款记录', '解押记录']

export const parserManageMenu = (groups?: Menu[]): Group[] =>
  listOf(groups)
    .flatMap(({ modelName = '', menus }) => {
      const leaves = known(manageMenuTable, menus).map(([{ mkName = '' }, target]) => ({
        isRecord: RECORDS.includes(mkName),
        tile: tile(target[2] ? String(mkName).replace(target[2], '') : mkName, target),
      }))
      const tiles = (records: boolean) => leaves.filter(({ isRecord }) => isRecord === records).map(({ tile }) => tile)
      return [
        { modelName: modelName === '数字资产' ? '仓单管理' : modelName, children: tiles(false) },
        ...(modelName === '融资管理' ? [{ modelName: '融资记录', children: tiles(true) }] : []),
      ]
    })
    .filter(({ children }) => children.length)

export function titleOf(tab?: Tab) {
  if (tab?.modelId === FINANCE) return financeName('金融服务')
  return tab?.modelId === TRANSPORT ? '多式联运' : '交易中心'
}
