/** The keeper's notices. The other parties' risks are asked through the shared finance clients. */
import { call, client } from '@/protocol/client'

export const keeperRisk = client(
  {
    page: call('com.quorin.scf.manage.mobile.rc.risk.warn.notice.detail.main'),
  },
  { root: 'manage', pageKey: 'PAGE_ID', page: null },
)
