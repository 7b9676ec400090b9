/** A registration is the borrower's notice that it has repaid. Funder, regulator, keeper and the guarantor, if any, pass it in turn. */
import { fieldsOf } from '@/format'
import { tones } from '@/shared/finance'
import { fitting, text, type Check, type Format, type Line, type Row } from '@/ui'
import { amountLine, big, projectCode, projectName, receiptCode, receiptName, warehouse } from '../bills'

/** For each state of rejection, the stem of the fields that tell who rejected, when and why. */
const rejecters: Record<string, string> = { 25: 'FUNDER_AUDIT', 35: 'SUPERVISOR_AUDIT', 45: 'STORAGER_AUDIT', 55: 'GUARANTOR_AUDIT' }
export const rejecterOf = (row: Row): string | undefined => rejecters[row.AUDIT_STATUS]

/** The states of each step. A rejected registration is back at the first step; without a guarantor, 100 falls past the last step. */
const statesAt = [[25, 35, 45, 55], [20], [30, 32], [40, 42], [50], [100]]

export const tone = tones({ rejected: statesAt[0], waiting: statesAt.slice(1, 5).flat(), done: statesAt[5] }, 'AUDIT_STATUS', 'plain')

export const progressOf = ({ AUDIT_STATUS, GUARANTOR_COMPANY_CODE }: Row) => ({
  steps: ['还款登记', '资金方审核', '监管方审核', '仓储方审核', ...(GUARANTOR_COMPANY_CODE ? ['担保方审核'] : []), '完成'],
  at: statesAt.findIndex(states => states.includes(Number(AUDIT_STATUS))),
})

export const filters = [text('登记编号', 'REGISTER_CODE'), text('项目编号', 'PROJECT_CODE'), text('项目名称', 'PROJECT_NAME')]

export const projectLines = [projectCode, projectName, receiptCode, receiptName, warehouse]
export const partLines = (principal: string, as?: Format): Line[] => [
  amountLine(principal, 'REPAY_AMOUNT', as),
  amountLine('利息', 'INTEREST_AMOUNT', as),
  amountLine('其他费用', 'OTHER_FEE', as),
]
export const totalLine = (as?: Format) => amountLine('合计还款金额', 'TOTAL_AMOUNT', as)
export const cardLines = [big(totalLine()), projectCode, projectName, ...partLines('还款金额')]

const AMOUNTS = ['REPAY_AMOUNT', 'INTEREST_AMOUNT', 'OTHER_FEE', 'TOTAL_AMOUNT']
const ACCOUNT = ['REPAY_ACCOUNT', 'REPAY_ACCOUNT_NAME', 'REPAY_OPEN_BANK', 'REPAY_OPEN_BANK_NO']

/** The fields that a registration copies from its application. The project's attachment and remark don't concern the payment. */
export const filledFrom = (application: Row, { project, redeem }: Row): Row => ({
  ...fieldsOf(application, ['REDEEM_CODE', 'PROJECT_CODE', 'PROJECT_NAME']),
  ...fieldsOf(project, ['AUDIT_STATUS', 'GUARANTOR_COMPANY_CODE', 'STOCK_RECEIPT_CODE', 'STOCK_RECEIPT_NAME']),
  ...fieldsOf(project, ['WAREHOUSE_CODE', 'WAREHOUSE_NAME', ...ACCOUNT]),
  ...fieldsOf(redeem, ['REDEEM_DATE', ...AMOUNTS]),
})

export const checksFor = (edits: boolean): Check[] => [
  ['REDEEM_CODE', '请选择还款申请！'],
  ['REPAY_ACCOUNT', '请输入开户账号！'],
  fitting('REPAY_ACCOUNT', /^\d{9,18}$/, '请输入9至18位数字开户账号！'),
  ['REPAY_ACCOUNT_NAME', '请输入开户名称！'],
  ['REPAY_OPEN_BANK', '请输入开户行名称！'],
  fitting('REPAY_OPEN_BANK', /行/, '请输入正确的开户行名称！'),
  ['REPAY_OPEN_BANK_NO', '请输入开户行行号！'],
  fitting('REPAY_OPEN_BANK_NO', /^\d{12}$/, '请输入12位数字开户行行号！'),
  ...(edits ? [] : [['FILE_PATH', '请上传附件！'] satisfies Check]),
]

export const toSave = (form: Row, edits: boolean) => ({
  ...fieldsOf(form, ['REDEEM_CODE', 'REDEEM_DATE', 'PROJECT_NAME', 'PROJECT_CODE', 'STOCK_RECEIPT_NAME', 'STOCK_RECEIPT_CODE']),
  ...fieldsOf(form, ['WAREHOUSE_NAME', ...AMOUNTS, ...ACCOUNT, 'FILE_NAME', 'FILE_PATH']),
  REMARK: form.REMARK ?? null,
  WAREHOUSE_CODE: form.WAREHOUSE_CODE,
  MID: edits ? (form.MID ?? null) : null,
  TIMEMD5: edits ? (form.TIMEMD5 ?? null) : null,
})
