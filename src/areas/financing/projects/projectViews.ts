/** The differences between a member's and the regulator's view of a project. Creating a view requests its data. */
import { reactive } from 'vue'
import { is, isSameParty } from '@/checks'
import { day } from '@/format'
import { openFile } from '@/phone/files'
import { codes } from '@/protocol/lists'
import type { Answer } from '@/protocol/request'
import { user } from '@/session'
import { supply } from '@/shared/finance'
import { dictionary, type Choices, type Format, type Line, type Of, type Row } from '@/ui'
import type { TabbedList } from '../TabbedLists.vue'
import { projectTrack } from '../api'
import { amount, amountOrZero, link, linkIfThere } from '../lines'

/** The fields that hold codes, and the dictionaries in which the regulator's view looks them up. Members' rows include the labels. */
const DICTIONARIES = {
  CERTIFICATE_TYPE: codes.certificateTypeStatus,
  FINANCE_STATUS: codes.financeStatus,
  TYPE: codes.contractType,
  STATEMENT_TYPE: codes.statementType,
  PAYMENT_STATUS: codes.payMentStatus,
  STATUS: codes.riskStatus,
  DATA_SOURCE: codes.riskSource,
  HANDLE_FLAG: codes.riskSourceSign,
} satisfies Record<string, Choices>

export interface ProjectView {
  /** The lists of the project's execution, plus its current (`list`) and past (`history`) risks. */
  parts: Row
  coded(label: string, key: keyof typeof DICTIONARIES): Line
  sum: typeof amount
  date?: Format
  file(label: string, path: string): Line
  certificates: TabbedList['lines']
  /** Whether the supervision fee is shown. */
  concerns: Of
  showsDelivery?: boolean
  showsLoanVoucher?: boolean
}

const withCodeZero = (take: (data: Row) => unknown) => (answer: Answer) => is(answer.code, 0) && take(answer.data ?? {})

function member(PROJECT_CODE: unknown): ProjectView {
  const parts = reactive<Row>({})
  supply.getProjectDetailTrack(
    { PROJECT_CODE },
    withCodeZero(done => Object.assign(parts, done)),
  )
  supply.getProjectRiskList({ PROJECT_CODE }, ({ data }) => Object.assign(parts, { list: data?.list, history: data?.history }))
  return {
    parts,
    coded: (label, key) => ({ label, value: `${key}_NAME` }),
    sum: amount,
    date: day,
    file: (label, path) => link(label, row => openFile(row[path])),
    certificates: row => [linkIfThere(row.CERTIFICATE_TYPE_NAME ?? '', 'FILE_PATH')],
    concerns: project => isSameParty(project.FINANCE_COMPANY_CODE, user().memberCode),
    showsDelivery: true,
  }
}

function regulator(PROJECT_CODE: unknown): ProjectView {
  const parts = reactive<Row>({})
  projectTrack.getProjectDetailTrack(
    { PROJECT_CODE },
    withCodeZero(done => Object.assign(parts, done)),
  )
  // "tata" is the server's spelling.
  for (const [IS_HISTORY, name] of ['list', 'history'].entries())
    projectTrack.getProjectDetailRisk(
      { PROJECT_CODE, IS_HISTORY },
      withCodeZero(({ tata }) => (parts[name] = tata)),
    )
  const words = Object.fromEntries(Object.entries(DICTIONARIES).map(([key, from]) => [key, dictionary(from)]))
  const coded: ProjectView['coded'] = (label, key) => ({ label, value: key, as: words[key], empty: '' })
  return {
    parts,
    coded,
    sum: amountOrZero,
    file: linkIfThere,
    certificates: [coded('凭证类型', 'CERTIFICATE_TYPE'), linkIfThere('附件', 'FILE_PATH')],
    concerns: project => isSameParty(project.SUPERVISOR_ORGCODE, user().exts?.ORG_OPT_CODE),
    showsLoanVoucher: true,
  }
}

export const views = { member, regulator }
