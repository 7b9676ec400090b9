/** Risk warnings on running projects, their tracking notes, and the notices that borrower and keeper read. */
import { paged, type Area } from '../../operations'
import { rows } from '../../seeds'

export const risks: Area = {
  'com.quorin.scf.client.mobile.finance.risk.warn.list': ask => ({
    data: paged(ask, rows(8, 'RISK_CODE RISK_TYPE_NAME WARN_NOTICE_DATE WARN_NOTICE_CONTENT')),
  }),
}
