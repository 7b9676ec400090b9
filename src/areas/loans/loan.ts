/** What a loan takes from its project. */
import { fieldsOf } from '@/format'
import type { Row } from '@/ui'

const OF_PROJECT = `PROJECT_NAME PROJECT_CODE PROJECT_TYPE PROJECT_TYPE_NAME FINANCE_AMOUNT FINANCE_RATIO SOURCE_FUND
  FINANCE_COMPANY_CODE FINANCE_COMPANY_NAME FUNDER_COMPANY_CODE FUNDER_COMPANY_NAME
  LOAN_ACCOUNT LOAN_ACCOUNT_NAME LOAN_OPEN_BANK LOAN_OPEN_BANK_NO`

/** All that was granted is paid at once, and to the borrower. */
export const loanOf = (project: Row): Row => ({
  ...fieldsOf(project, OF_PROJECT),
  PAYEE_MEMBER_CODE: project.FINANCE_COMPANY_CODE,
  PAYEE_MEMBER_NAME: project.FINANCE_COMPANY_NAME,
  LOAN_AMOUNT: project.FINANCE_AMOUNT,
  ...fieldsOf(project.extInfo, ['WAREHOUSE_NAME', 'STOCK_RECEIPT_CODE', 'STOCK_RECEIPT_NAME']),
})
