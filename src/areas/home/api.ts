/** The platform's news, and what the workbench asks of the finance service. */
import { call, client } from '@/protocol/client'

/**
 * `quiet` is given call by call: the read count has it, the three calls that fetch contents don't.
 */
export const helper = client({
  getInformationTitle: call('com.quorin.ec.market.portal.channel.contents.list'),
  getInformationTitleDetail: call('com.quorin.ec.market.portal.channel.contents'),
  getInformationTitleDetails: call('com.quorin.ec.market.portal.channel.contents.detail'),
  getInformationTitleDetailReadCount: call('com.quorin.ec.market.portal.channel.contents.readCount', { quiet: true }),
})

/**
 * Both calls are quiet. A call added here doesn't inherit that and has to set the option itself.
 */
export const supply = client({
  homeIsLogin: call('com.quorin.scf.client.service.home.isLogin', { quiet: true }),
  riskWarnList: call('com.quorin.scf.client.mobile.finance.risk.warn.list', { quiet: true }),
})
