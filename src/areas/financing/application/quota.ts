/** The borrower's credit with a funder, as it is now. */
import { fieldsOf } from '@/format'
import { needed } from '@/protocol/needed'
import type { Row } from '@/ui'
import { financeApply } from '../api'

/** Until the server has answered. Where it tells of no quota, the values are `null`; what a quota leaves out is undefined. */
export const NO_QUOTA = { QUOTA_MONEY: '', QUOTA_MONEY_USED: '', USABLE_QUOTA_MONEY: '' }

/** Loads the quota into the application, unless its funder or product has changed meanwhile. A save waits for it by calling the result. */
export function loadQuota(application: Row) {
  const asking = () => fieldsOf(application, 'FINANCE_COMPANY_CODE FUNDER_COMPANY_CODE SOURCE_FUND PROJECT_TYPE')
  const asked = asking()
  return needed(financeApply.getQuota, asked, ({ data }) => {
    if (JSON.stringify(asked) !== JSON.stringify(asking())) return
    const quota = data?.data?.data
    for (const key in NO_QUOTA) application[key] = quota ? quota[key] : null
  })
}
