/** What the start and the home tab ask. It stands apart from `common`, whose long table would weigh on the first load. */
import { call, client, json } from './client'

export const atStart = client(
  {
    getUser: json('home/isLogin.htm', { root: 'either' }),
    getFileServerAddr: call('com.quorin.ec.market.getFileServerAddr'),
    getIndexLoopimages: call('com.quorin.ec.market.portal.cooperate.loopImage'),
  },
  // A mask would keep taps from the home tab until the answer.
  { quiet: true },
)
