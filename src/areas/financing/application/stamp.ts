/**
 * The server takes an application only with its latest stamp, `TIMEMD5`. After a save without an answer nobody knows which that is: the
 * save may have been carried out.
 */
import { listOf, type Row } from '@/format'
import { financeApply } from '../api'

const CHANGEABLE = `STATUS PROJECT_NAME FINANCE_GOODS_CODE FUNDER_COMPANY_CODE STOCK_RECEIPT_CODE USAGE_CYCLE LOAN_ACCOUNT REPAY_ACCOUNT
  CONTACT_NAME CONTACT_TEL FUND_USE FILE_PATH REMARK`.split(/\s+/)

/** What the borrower decides in an application, as a text to compare. */
function contentOf(application: Row, papers: Row[]) {
  const files = papers.filter(paper => paper.FILE_PATH).map(paper => `${paper.CERTIFICATE_TYPE} ${paper.FILE_PATH}`)
  return JSON.stringify([CHANGEABLE.map(key => String(application[key] ?? '').trim()), files.sort()])
}

export function useStamp(form: Row) {
  /** What was sent since the last success. */
  const sent = new Set<string>()
  return {
    noteSent: (application: Row, papers: Row[]) => void sent.add(contentOf(application, papers)),
    confirm: () => sent.clear(),
    /**
     * Before each save. If the server holds what this form sent, the form takes its stamp. If it holds anything else, somebody else
     * changed it, and the server is to refuse. Resolves with false if the server can't be asked.
     */
    async renew() {
      if (!sent.size || !form.MID) return true
      let isRead = false
      await financeApply.getDetail({ MID: form.MID }, ({ data }) => {
        const stored = data?.data
        isRead = !!stored
        if (stored && sent.has(contentOf(stored, listOf(data.certificateList)))) form.TIMEMD5 = stored.TIMEMD5
      })
      return isRead
    },
  }
}
