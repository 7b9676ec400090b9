/** The differences between a member's and the regulator's view of a project. Creating a view requests its data. */
import { is, isSameParty } from '@/checks'
import { day } from '@/format'
import { openFile } from '@/phone/files'
import { codes } from '@/protocol/lists'
import type { Answer } from '@/protocol/request'
import { user } from '@/session'
import { supply } from '@/shared/finance'
import { usePart } from '@/ui/page/part'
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

type Part = ReturnType<typeof usePart<Row>>

export interface ProjectView {
  /** The lists of the project's execution. */
  track: Part
  /** Its present risks (`list`) and its past ones (`history`). Members get both in one answer. */
  current: Part
  past: Part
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

const withCodeZero = ({ code, data }: Answer): Row => (is(code, 0) && data) || {}

function member(PROJECT_CODE: unknown): ProjectView {
  const track = usePart(supply.getProjectDetailTrack, withCodeZero)
  const risks = usePart(supply.getProjectRiskList, ({ data }): Row => data || {})
  for (const part of [track, risks]) part.load({ PROJECT_CODE })
  return {
    track,
    current: risks,
    past: risks,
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
  const track = usePart(projectTrack.getProjectDetailTrack, withCodeZero)
  // "tata" is the server's spelling.
  const current = usePart(projectTrack.getProjectDetailRisk, (answer): Row => ({ list: withCodeZero(answer).tata }))
  const past = usePart(projectTrack.getProjectDetailRisk, (answer): Row => ({ history: withCodeZero(answer).tata }))
  track.load({ PROJECT_CODE })
  current.load({ PROJECT_CODE, IS_HISTORY: 0 })
  past.load({ PROJECT_CODE, IS_HISTORY: 1 })
  const words = Object.fromEntries(Object.entries(DICTIONARIES).map(([key, from]) => [key, dictionary(from)]))
  const coded: ProjectView['coded'] = (label, key) => ({ label, value: key, as: words[key], empty: '' })
  return {
    track,
    current,
    past,
    coded,
    sum: amountOrZero,
    file: linkIfThere,
    certificates: [coded('凭证类型', 'CERTIFICATE_TYPE'), linkIfThere('附件', 'FILE_PATH')],
    concerns: project => isSameParty(project.SUPERVISOR_ORGCODE, user().exts?.ORG_OPT_CODE),
    showsLoanVoucher: true,
  }
}

export const views = { member, regulator }
