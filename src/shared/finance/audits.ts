/** What the warehouse keeper audits: one list for each kind of bill. They differ in where they ask, in their states and in their lines. */
import { countWeight, day, followed, minute, money, type Tone } from '@/format'
import type { PagePath } from '@/navigation'
import type { Operation } from '@/protocol/request'
import { codes } from '@/protocol/lists'
import { regulator } from './regulator'
import { dates, is, partOf, pick, text, type Choices, type Field, type Line, type Of, type Row } from '@/ui'
import { assess, receipt } from './keeper'

export interface Audit {
  /** The menu entry that grants its buttons. */
  menu: string
  ask: Operation
  hint: string
  /** Sent with every page beside the filters. */
  query: Row
  filters: Field[]
  /** The field that numbers the bills. */
  code: string
  lines: Line[]
  foot: Of<string>
  /** In this state a bill waits to be submitted or rejected, in the next one for its approval. */
  waiting: number
  approving: number
  /** From then on there is an approval to look at. */
  traced(state: unknown): boolean
  tones: Partial<Record<number, Tone>>
  reject(row: Row, remark: string): [Operation, Row]
  detail: [PagePath, key: string]
}

const tones: Audit['tones'] = { 200: 'expired', 5: 'done', 15: 'done', 300: 'done', 310: 'done', 10: 'rejected', 320: 'rejected' }

const name: Line = { label: '仓单名称', value: 'NAME' }
const rest: Line[] = [
  { label: '仓库', value: 'WAREHOUSE_NAME' },
  { label: '仓单量', value: ({ AMOUNT_INFO }) => countWeight(AMOUNT_INFO, 'GOODS_COUNT', 'GOODS_WEIGHT', 3) },
]
const ofReceipts = {
  menu: 'MK-F62D-BDA2-08A34064',
  hint: '仓单编号/仓单名称',
  // The server knows more filters than the screens offer.
  query: {
    ...partOf('CODE', 'NAME'),
    ...{ _DATE_START_DATE_START_: '', _DATE_START_DATE_END_: '', _DATE_END_DATE_START_: '', _DATE_END_DATE_END_: '' },
    ...{ FINANCE_STATUS: '', FINANCE_STATUS_STR: '' },
  },
  code: 'CODE',
  lines: [name, { label: '融资状态', value: 'FINANCE_STATUS_STR' }, ...rest],
  foot: ({ CREATE_DATE }: Row) => day(CREATE_DATE),
  tones: { ...tones, 7: 'done' },
} satisfies Partial<Audit>
const receiptFilters = (states: Choices) => [
  text('仓单编号', 'CODE'),
  text('仓单名称', 'NAME'),
  pick('状态', ['STATUS_STR', 'STATUS'], states),
]
const versionOf = ({ MID, TIMEMD5 }: Row) => ({ MID, TIMEMD5 })

export const audits = {
  application: {
    ...ofReceipts,
    ask: receipt.pageApply,
    filters: [...receiptFilters(codes.receiptApplyAuditStatus), dates('仓单开始时间', 'DATE_START'), dates('仓单结束时间', 'DATE_END')],
    waiting: 5,
    approving: 8,
    traced: state => Number(state) >= 5,
    tones: { ...tones, 8: 'done' },
    reject: (row, CONFIRM_REMARK) => [receipt.auditApply, { ...versionOf(row), STATUS: 10, CONFIRM_REMARK }],
    detail: ['/pages/apps/storager/receipt/apply/detail', 'CODE'],
  },
  cancellation: {
    ...ofReceipts,
    ask: receipt.pageCancel,
    filters: receiptFilters(codes.assetStatus),
    waiting: 310,
    approving: 318,
    traced: state => is(state, 318, 300),
    reject: (row, CANCEL_AUDIT_REMARK) => [receipt.auditCancel, { ...versionOf(row), STATUS: 320, CANCEL_AUDIT_REMARK }],
    detail: ['/pages/apps/storager/receipt/cancel/detail', 'CODE'],
  },
  split: {
    ...ofReceipts,
    ask: receipt.pageSplit,
    filters: receiptFilters(codes.assetSplitAuditStatus),
    lines: [name, ...rest],
    waiting: 400,
    approving: 408,
    traced: state => is(state, 408, 420),
    reject: (row, REMARK) => [receipt.auditSplit, { ...versionOf(row), STATUS: 0, REMARK }],
    detail: ['/pages/apps/storager/receipt/split/detail', 'MID'],
  },
  assessment: {
    menu: 'MK-214A-878C-890144D3',
    ask: assess.page,
    hint: '项目名称/项目编号',
    query: partOf('PROJECT_CODE', 'PROJECT_NAME', 'FINANCE_COMPANY_NAME'),
    filters: [
      text('项目编号', 'PROJECT_CODE'),
      text('项目名称', 'PROJECT_NAME'),
      text('融资客户', 'FINANCE_COMPANY_NAME'),
      pick('状态', ['STATUS_STR', 'STATUS'], codes.financeStatusExecute),
      dates('申请时间', 'SUBMIT_DATE'),
    ],
    code: 'PROJECT_CODE',
    lines: [
      { label: '项目名称', value: 'PROJECT_NAME' },
      { label: '融资客户', value: 'FINANCE_COMPANY_NAME' },
      { label: '用款周期', value: 'USAGE_CYCLE', as: followed('天'), empty: '天' },
      { label: '评估融资金额', value: 'FINANCE_AMOUNT', as: followed('元', money), empty: '元', big: true },
      // Until the project has its money there is none to name.
      { label: '实际融资金额', value: 'PROJECT_FINANCE_AMOUNT', as: amount => money(amount) + (Number(amount) ? '元' : ''), big: true },
    ],
    foot: ({ APPLY_DATE }: Row) => minute(APPLY_DATE),
    waiting: 70,
    approving: 73,
    traced: state => is(state, 40, 45, 50, 55, 73, 75, 100, 200),
    tones: { 20: 'done', 30: 'expired' },
    reject: (row, INSIDE_AUDIT_REMARK) => [regulator.riskAudit, { INSIDE_AUDIT_REMARK, ...versionOf(row), AUDIT_STATUS: 0 }],
    detail: ['/pages/apps/storager/assess/audit/detail', 'PROJECT_CODE'],
  },
} satisfies Record<string, Audit>
