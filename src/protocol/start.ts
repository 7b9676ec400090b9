/** The operations used at startup and by the home tab. Separate from `common`, whose long table would slow the first load. */
import { call, client, json } from './client'

export const atStart = client(
  {
    getUser: json('home/isLogin.htm', { root: 'either' }),
    getFileServerAddr: call('com.quorin.ec.market.getFileServerAddr'),
    getIndexLoopimages: call('com.quorin.ec.market.portal.cooperate.loopImage'),
  },
  // A mask would block taps on the home tab until the answer arrives.
  { quiet: true },
)
