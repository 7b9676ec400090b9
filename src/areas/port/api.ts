/** The port system's portal, orders, contracts and reports. */
import { call, client, json } from '@/protocol/client'

export const port = client({
  getPortWorkType: call('com.quorin.basic.client.work.type'),
  shipportData: call('com.quorin.basic.client.shipportData.save', { saves: true }),
  /** A link always carries a member's session, whichever side the user is currently logged in to. */
  getLinkedUser: json('home/isLogin.htm', { quiet: true }),
})

export const portOrderRegistration = client({
  getList: call('com.quorin.zod.wmsxtclient.app.port.orderList'),
  delOrder: call('com.quorin.zod.wmsxtclient.app.port.delOrder', { saves: true }),
})

export const portContract = client({
  getList: call('com.quorin.zod.wmsxtclient.contract.treaty.getList'),
  getDetail: call('com.quorin.zod.wmsxtclient.contract.treaty.getDetail'),
  fileBus: call('com.quorin.zod.wmsxtclient.contract.treaty.fileBus'),
})

export const inventoryQuery = client({ queryList: call('com.quorin.zod.wmsxtclient.app.port.goods.queryList') })
export const feeInquiryList = client({ queryList: call('com.quorin.zod.wmsxtclient.app.port.fee.queryList') })
export const goodsLogList = client({ queryList: call('com.quorin.zod.wmsxtclient.app.port.goodslog.queryList') })
