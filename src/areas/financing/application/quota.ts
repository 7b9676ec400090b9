/** The borrower's credit with a funder, as it is now. */
import { fieldsOf } from '@/format'
import type { Row } from '@/ui'
import { financeApply } from '../api'

export const NO_QUOTA = { QUOTA_MONEY: '', QUOTA_MONEY_USED: '', USABLE_QUOTA_MONEY: '' }

/** Loads the quota into the application, unless its funder or product has changed meanwhile. */
export function loadQuota(application: Row) {
  const asking = () => fieldsOf(application, 'FINANCE_COMPANY_CODE FUNDER_COMPANY_CODE SOURCE_FUND PROJECT_TYPE')
  const asked = asking()
  return financeApply.getQuota(asked, ({ data }) => {
    if (JSON.stringify(asked) !== JSON.stringify(asking())) return
    for (const key in NO_QUOTA) application[key] = data?.data?.data?.[key] ?? ''
  })
}
