/** What all of finance asks: whether a contract is signed, the files of a receipt, projects to choose from, and the to-do counts. */
import { list, type Area, type Operation } from '../../operations'
import type { User } from '../../people'
import { refuse, type Kind } from '../../records'
import { signedBill } from '../../signing'
import { application, assessment, project } from './financing'
import { redemption, registration } from './loans'
import { paperOf, receipt } from './receipts'

const signCheck: Operation = ({ contractId }, me) => ({ signStatus: signedBill(contractId, me) !== undefined })

/** Funder and guarantor are no parties of a receipt: they may see its file when they were asked to finance it. */
const receiptFiles: Operation = ({ CODE, STOCK_RECEIPT_CODE }, me) => {
  const row = receipt.all.find(row => row.CODE === (CODE || STOCK_RECEIPT_CODE))
  if (!row) return { data: [] }
  const finances = assessment.all.some(each => each.STOCK_RECEIPT_CODE === row.CODE && assessment.isParty(each, me))
  if (!receipt.isParty(row, me) && !finances) refuse('您无权查看该仓单')
  const { PDF_NAME, PDF_PATH } = paperOf(row)
  return { data: PDF_PATH ? [{ CODE: row.CODE, SIGN_PDF_NAME: PDF_NAME, SIGN_PDF_PATH: PDF_PATH }] : [] }
}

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

export const finance: Area = {
  'com.quorin.scf.client.mobile.contract.lock.sign.check': signCheck,
  'com.quorin.scf.client.mobile.apply.contract.lock.check': signCheck,

  'com.quorin.scf.client.mobile.finance.warehouse.receipt.filelist': receiptFiles,
  'com.quorin.scf.manage.mobile.finance.warehouse.receipt.filelist': receiptFiles,
  'com.quorin.scf.manage.mobile.common.receipt.sign.stage.list': receiptFiles,

  'com.quorin.scf.manage.mobile.risk.manage.project.list': list('data.page', project, 'regulator', [10]),
  'com.quorin.scf.manage.mobile.project.goods.list': (ask, me) => ({ goods: project.read(ask, me).goodsList }),

  'com.quorin.scf.manage.mobile.common.backlog.count': counts(managed),
  'com.quorin.scf.client.mobile.common.backlog.count': counts(funded),
}
