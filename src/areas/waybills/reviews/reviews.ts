/** Evaluations and complaints are twins: both are about the carrier of a logistics order and about each of its drivers. */
import { evaluationComplainDetail } from '../api'

export const reviews = {
  evaluation: {
    word: '评价',
    /** What its button says. */
    verb: '评价',
    type: 1,
    /** How the server's fields for it begin. */
    prefix: 'EVALUATION',
    list: '/pages/apps/multipleOperations/evaluationManagement/evaluationList',
    form: '/pages/apps/multipleOperations/evaluationManagement/addEvaluation',
    save: evaluationComplainDetail.saveEvaluation,
  },
  complaint: {
    word: '投诉',
    verb: '反馈',
    type: 2,
    prefix: 'FEEDBACK',
    list: '/pages/apps/multipleOperations/evaluationManagement/complaintList',
    form: '/pages/apps/multipleOperations/evaluationManagement/addFeedback',
    save: evaluationComplainDetail.saveFeedback,
  },
} as const
export type ReviewKind = keyof typeof reviews

/** The same four fields grade other things for a carrier than for a driver. */
const graded = (...labels: string[]) =>
  labels.map((label, at) => ({ label, value: `EVALUATION_TYPE${at + 1}_STR`, code: `EVALUATION_TYPE${at + 1}` }))
export const carrierGrades = graded('服务效率', '服务质量', '合规与安全', '成本与诚信')
export const driverGrades = graded('运输效率', '货物安全', '服务态度', '合规与安全')

export const department = { label: '承运部门', value: 'DEPT_NAME' }
export const driver = [
  { label: '车/船号', value: 'DATAS_CARNUM' },
  { label: '司机/船长', value: 'DRIVER_NAME' },
]
