/** The fixed finance menu of the old finance tab: its own titles in its own order, as far as the user's menus grant them. */
import { config } from '@/config'
import { listOf } from '@/format'
import type { Menu } from '@/session'
import { clientMenuTable, type Target } from './menus'
import { FINANCE, type Group } from './tiles'

/**
 * Without a third element the target comes from `clientMenuTable`, so such an id must be a key
 * there: `financeGroups` asserts the lookup and reads its first element.
 */
type Entry = [modelName: string, modelId: string, target?: Target]

/** Has the menu id of the loan records, so it is granted together with them. */
const warnings: Entry = ['预警通知', 'MK-4680-B630-29FE498F', ['/pages/apps/supply/financing/riskwarn/index', 'IconAlertTriangle']]
/**
 * Closes the borrower's list and sits before the contracts in the lender's. A grant of
 * MK-4680-B630-29FE498F alone fills both groups, with 放款记录 and 预警通知.
 */
const records: [string, Entry[]][] = [
  [
    '融资记录',
    [
      ['放款记录', 'MK-4680-B630-29FE498F'],
      ['还款记录', 'MK-E2F7-A11F-6E1E4C08'],
    ],
  ],
  ['风险预警', [warnings]],
]

/**
 * An id may stand in both lists. 回购协议 does, and brings its own target under `zijin`, because the
 * shared table holds a single target per id.
 */
const financMenuList: Record<'rongzi' | 'zijin', [modelName: string, children: Entry[]][]> = {
  rongzi: [
    ['仓储管理', [['库存查询', 'MK-C89E-8AAE-3EB7404F']]],
    [
      '仓单管理',
      [
        ['仓单申请', 'MK-09E2-265F-7FE84C7F'],
        ['仓单注销', 'MK-81AC-8FA8-BBFA4C72'],
        ['仓单管理', 'MK-6A37-6153-3BBE4F11'],
        ['仓单拆分', 'MK-EFCD-6D21-1D004725'],
      ],
    ],
    [
      '融资管理',
      [
        ['融资申请', 'MK-2EDB-9002-23364B54'],
        ['融资项目', 'MK-5D19-2B05-C2654188'],
        ['还款申请', 'MK-7B31-9ACF-D4A04443'],
        ['还款登记', 'MK-799F-5AF1-8E74444B'],
      ],
    ],
    [
      '合同管理',
      [
        ['客户监管协议', 'MK-7E48-9CBC-E43C401D'],
        ['回购协议', 'MK-2182-2441-96DA4057'],
      ],
    ],
    ...records,
  ],
  zijin: [
    [
      '融资管理',
      [
        ['融资审核', 'MK-2484-9BEA-D135489F'],
        ['融资项目', 'MK-5D19-2B05-C2654188'],
        ['放款登记', 'MK-D40D-EE96-E0EC4D37'],
        ['还款申请审核', 'MK-34D7-53BF-633C4F8D'],
        ['还款登记审核', 'MK-4191-92A5-D7AA4C6C'],
        ['质押库存查询', 'MK-36C0-0A4E-3371468A'],
      ],
    ],
    ...records,
    ['合同管理', [['回购协议', 'MK-2182-2441-96DA4057', ['/pages/apps/funder/contract/repurchase/index', 'IconFilePencil']]]],
  ],
}

/** Only those who lend may audit a financing. */
const AUDIT = 'MK-2484-9BEA-D135489F'

/**
 * Titles and order come from the fixed list; the user's menus only decide which entries stay.
 * Groups left without an entry are dropped, and missing menus give an empty list.
 */
export function financeGroups(menus?: Menu[]): Group[] {
  const system = listOf(menus).find(({ modelId }) => modelId === config.SYSTEM.SCF_CLIENT)
  const model = listOf(system?.childrens).find(({ modelId }) => modelId === FINANCE)
  // Only leaves two levels below the finance model count, and only by their ids; the server's
  // names and grouping are ignored.
  const granted = listOf(model?.childrens)
    .flatMap(group => listOf(group.menus))
    .map(({ mkId }) => mkId)
  // One list is used, never a mix. With AUDIT and MK-2EDB-9002-23364B54 granted, `zijin` is chosen
  // and shows 融资审核, while 融资申请 disappears since that list lacks it.
  return financMenuList[granted.includes(AUDIT) ? 'zijin' : 'rongzi']
    .map(([modelName, entries]) => ({
      modelName,
      children: entries
        .filter(([, modelId]) => granted.includes(modelId))
        .map(([text, modelId, target = clientMenuTable[modelId]!]) => ({ text, path: target[0], icon: target[1] })),
    }))
    .filter(({ children }) => children.length)
}
