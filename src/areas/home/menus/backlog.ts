/** To-do tiles for regulators and warehouse keepers. Each opens its list filtered to the state that this user handles. */
import type { Row } from '@/protocol/request'
import { user } from '@/session'
import type { Group, Tile } from './tiles'

export interface BacklogTile extends Tile {
  /** The key of this tile's count in the server's response. */
  name: string
  query?: { STATUS: number; STATUS_STR: string }
}

type State = [code: number, words: string]
type Work = [name: string, text: string, icon: Tile['icon'], path: Tile['path'], clerk: State, approver: State]

const regulators: Work[] = [
  ['rzsq', '融资申请', 'IconRubberStamp', '/pages/apps/regulator/apply/audit/index', [15, '待审核'], [17, '审批中']],
  ['fxpg', '风险评估', 'IconAlertTriangle', '/pages/apps/regulator/project/risk/index', [5, '待提交内部审批'], [10, '待内部审批']],
]
const keepers: Work[] = [
  ['rzsh', '融资审核', 'IconRubberStamp', '/pages/apps/storager/assess/audit/index', [70, '待仓储方审核'], [73, '仓储方审批中']],
  ['cdsq', '仓单申请', 'IconFilePlus', '/pages/apps/storager/receipt/apply/index', [5, '待审核'], [8, '审批中']],
  ['cdzx', '仓单注销', 'IconFileX', '/pages/apps/storager/receipt/cancel/index', [310, '注销待审核'], [318, '注销审批中']],
  ['cdcf', '仓单拆分', 'IconArrowsSplit2', '/pages/apps/storager/receipt/split/index', [400, '拆分审核中'], [408, '拆分审批中']],
]
/** Repayments pass both organisations; the first role that the user has decides. */
const repayments: [role: string, state: State][] = [
  ['storagerApproverRoleId', [43, '仓储方审批中']],
  ['supervisorApproverRoleId', [33, '监管方审批中']],
  ['storagerSalesmanRoleId', [40, '待仓储方审核']],
  ['supervisorSalesmanRoleId', [30, '待监管方审核']],
]

const at = ([STATUS, STATUS_STR]: State) => ({ STATUS, STATUS_STR })

/** `settings` holds the role ids; a missing or empty id matches nobody. */
export function getManageBacklogMenu(settings: Row = {}): BacklogTile[] {
  const held = String(user().exts?.ROLSE_ID ?? '').split(',')
  const has = (...roles: string[]) => roles.some(role => settings[role] && held.includes(String(settings[role])))
  const approves = has('supervisorApproverRoleId', 'storagerApproverRoleId')
  const work = [
    ...(has('supervisorSalesmanRoleId', 'supervisorApproverRoleId') ? regulators : []),
    ...(has('storagerSalesmanRoleId', 'storagerApproverRoleId') ? keepers : []),
  ]
  const repayment = repayments.find(([role]) => has(role))
  return [
    ...work.map(([name, text, icon, path, clerk, approver]) => ({ name, text, icon, path, query: at(approves ? approver : clerk) })),
    {
      name: 'hkdj',
      text: '还款登记',
      icon: 'IconCashEdit',
      path: '/pages/apps/regulator/project/repayRegister/index',
      query: repayment && at(repayment[1]),
    },
  ]
}

/** How many tiles to expect before the settings have come: a user's menus lead to the same pages. */
export function likelyCount(groups: Group[]) {
  const granted = groups.flatMap(({ children }) => children.map(({ path }) => path))
  return 1 + [...regulators, ...keepers].filter(([, , , path]) => granted.includes(path)).length
}

export const badge = (count: unknown) => (Number(count) > 99 ? '99+' : String(Number(count) || 0))
