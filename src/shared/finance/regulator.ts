/** What the regulator and the warehouse keeper ask of finance management. */
import { call, client } from '@/protocol/client'

export const regulator = client(
  {
    riskAudit: call('com.quorin.scf.manage.mobile.project.risk.inside.audit', { page: 'PG-3A9D-4BCE-40BD45E1' }),
  },
  { root: 'manage' },
)
