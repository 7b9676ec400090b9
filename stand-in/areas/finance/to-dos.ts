/** The numbers on the to-do tiles: how many bills wait for the user. */
import type { Area, Operation } from '../../operations'
import type { User } from '../../people'
import type { Kind } from '../../records'
import { application, assessment } from './financing'
import { redemption, registration } from './loans'
import { receipt } from './receipts'

/** For each to-do tile: the kind, and the state in which it waits for each party; for a clerk first, then for the approver. */
type Tiles = Record<string, [Kind, Record<string, number[]>]>

const managed: Tiles = {
  rzsq: [application, { regulator: [15, 17] }],
  fxpg: [assessment, { regulator: [5, 10] }],
  rzsh: [assessment, { keeper: [70, 73] }],
  cdsq: [receipt, { keeper: [5, 8] }],
  cdzx: [receipt, { keeper: [310, 318] }],
  cdcf: [receipt, { keeper: [400, 408] }],
  hkdj: [registration, { regulator: [30, 33], keeper: [40, 43] }],
}
const funded: Tiles = {
  applyAudit: [assessment, { funder: [40], guarantor: [50] }],
  repayApplyAudit: [redemption, { funder: [5] }],
  repayRegistAudit: [registration, { funder: [20], guarantor: [50] }],
}

const awaits = (kind: Kind, states: Record<string, number[]>, me: User) =>
  kind.all.filter(row =>
    Object.entries(states).some(
      ([party, [open, approving = open]]) =>
        row.parties[party] === me.company && row[kind.state] === (me.job === 'approver' ? approving : open),
    ),
  ).length

const counts =
  (tiles: Tiles): Operation =>
  (_, me) => ({ data: Object.fromEntries(Object.entries(tiles).map(([name, [kind, states]]) => [name, awaits(kind, states, me)])) })

export const toDos: Area = {
  'com.quorin.scf.manage.mobile.common.backlog.count': counts(managed),
  'com.quorin.scf.client.mobile.common.backlog.count': counts(funded),
}
