/** The lines of an agreement's detail page. Members and finance management get different fields of it. */
import { dateRange, day, yuanIfGiven } from '@/format'
import { fileLine } from '@/shared/finance'
import { folded, type Line } from '@/ui'

/**
 * Also the pattern for the value of the pledged goods in managerLines, so a change to its format
 * here changes both amounts.
 */
const amount: Line = { label: '融资金额', value: 'FINANCE_AMOUNT', as: yuanIfGiven, empty: '元', big: true }
const names: Line[] = [
  { label: '合同编号', value: 'CONTRACT_CODE' },
  { label: '合同名称', value: 'CONTRACT_NAME' },
]
const borrower: Line = { label: '融资方', value: 'FINANCE_COMPANY_NAME' }
const signedOn: Line = { label: '签订时间', value: 'SIGN_DATE', as: day, empty: '' }
const signedAt: Line = { label: '签约地点', value: 'SIGN_ADDRESS' }
const paper = fileLine('合同文件', 'SIGN_PDF_PATH')
const clerks: Line[] = [
  { label: '经办人', value: 'HANDLE_PERSON' },
  { label: '复核人', value: 'RECHECK_PERSON' },
]
/**
 * The callers differ in the label of the pledge contract and in the text between the two dates.
 * The period needs two fields, so its value is a function of the row instead of a field name.
 */
const pledge = (contract: string, until: string): Line[] => [
  { label: '融资合同', value: 'FINANCE_CONTRACT' },
  { label: contract, value: 'RECEIPT_PLEDGE_CONTRACT' },
  { label: '电子仓单业务合作协议', value: 'RECEIPT_COOP_AGREEMENT' },
  { label: '质押期限', value: row => dateRange(row, 'PLEDGE_DATE_START', 'PLEDGE_DATE_END', until), empty: '' },
]
const remark: Line = { label: '备注', value: 'REMARK' }

/**
 * The common start of the three member lists: a line added here reaches borrower and funder alike.
 */
const forMembers: Line[] = [
  amount,
  { label: '项目名称', value: 'PROJECT_NAME' },
  { label: '合同状态', value: 'STATUS_NAME' },
  { label: '项目编号', value: 'PROJECT_CODE' },
  { label: '合同类型', value: 'CONTRACT_TYPE_STR' },
  ...names,
  signedOn,
  signedAt,
  { label: '监管方', value: 'SUPERVISOR_COMPANY_NAME' },
  borrower,
  paper,
]
/**
 * Kept unfolded, because the borrower's view takes these lines open and the funder's takes them
 * folded.
 */
const ofRepurchase = [...clerks, ...pledge('电子仓单质押合同', ' 至 '), remark]

export const memberLines = {
  supervision: [...forMembers, ...clerks, remark],
  repurchase: [...forMembers, ...ofRepurchase],
  foldedRepurchase: [...forMembers, ...folded(...ofRepurchase)],
}

/**
 * The state's label is read from STATUS_STR here, but from STATUS_NAME in the members' lines.
 */
const forManagers: Line[] = [{ label: '合同系统编号', value: 'CONTRACT_SYSTEM_CODE' }, { label: '合同状态', value: 'STATUS_STR' }, ...names]
const whenAndWhere: Line[] = [
  signedOn,
  { label: '合同截止日期', value: 'CONTRACT_EXPIRE_DATE', as: day, empty: '' },
  signedAt,
  { label: '仓库', value: 'WAREHOUSE_NAME' },
]

/**
 * Supervision and repurchase show the amount and the borrower, warehouse agreements neither. In
 * repurchase, spreading amount keeps its yuan format, empty text and size, while label and field
 * are replaced; the keys after the spread win.
 */
export const managerLines = {
  supervision: [amount, ...forManagers, borrower, ...whenAndWhere, paper, ...clerks, remark],
  warehouse: [...forManagers, ...whenAndWhere, paper, ...clerks, remark],
  repurchase: [
    amount,
    { ...amount, label: '质押货物总价值', value: 'PLEDGE_GOODS_AMOUNT' },
    ...forManagers,
    borrower,
    { label: '仓储方', value: 'WAREHOUSE_COMPANY_NAME' },
    { label: '资金方', value: 'FUNDER_COMPANY_NAME' },
    { label: '回购方', value: 'REPURCHASE_COMPANY_NAME' },
    ...whenAndWhere,
    ...folded(paper, ...clerks, ...pledge('质押合同', ' - '), remark),
  ],
}
