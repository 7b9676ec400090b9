/** The port system's forecasts, and the stock that they are made from. */
import { call, client } from '@/protocol/client'

/**
 * Passed as the options of the three calls that query goods in stock; the other calls here do
 * without it.
 */
const STOCK_PAGE = { page: 'PG-7F52-C571-DDB64C04' }

/**
 * `saves` marks the calls that change data, here editing and deleting; the queries leave it out.
 */
export const portGathering = client({
  queryList: call('com.quorin.zod.wmsxtclient.app.port.portGathering.list'),
  portGatheringInfo: call('com.quorin.zod.wmsxtclient.app.port.portGathering.info'),
  portGatheringEdit: call('com.quorin.zod.wmsxtclient.app.port.portGathering.edit', { saves: true }),
  portGatheringDel: call('com.quorin.zod.wmsxtclient.app.port.portGathering.del', { saves: true }),
})

/**
 * The same four operations as for gathering, but under other member names, so code that handles
 * several kinds can't call them by one name.
 */
export const portReceiving = client({
  getList: call('com.quorin.zod.wmsxtclient.app.port.portReceiving.getList'),
  getDetail: call('com.quorin.zod.wmsxtclient.app.port.portReceiving.getDetail'),
  receivingEdit: call('com.quorin.zod.wmsxtclient.app.port.portReceiving.edit', { saves: true }),
  receivingDel: call('com.quorin.zod.wmsxtclient.app.port.portReceiving.del', { saves: true }),
})

/**
 * `querySumGoods` asks the goods service and not the forecast's own, so it needs the stock page's
 * options.
 */
export const oforecast = client({
  queryList: call('com.quorin.zod.wmsxtclient.app.port.oforecast.queryList'),
  queryDetailInfo: call('com.quorin.zod.wmsxtclient.app.port.oforecast.info'),
  edit: call('com.quorin.zod.wmsxtclient.app.port.oforecast.edit', { saves: true }),
  del: call('com.quorin.zod.wmsxtclient.app.port.oforecast.del', { saves: true }),
  querySumGoods: call('com.quorin.zod.wmsxtclient.app.port.goods.querySumGoodsList', STOCK_PAGE),
})

/**
 * Unlike its neighbours, this service has no `port` segment in its paths.
 */
export const mForecast = client({
  queryList: call('com.quorin.zod.wmsxtclient.app.mforecast.queryList'),
  queryInfo: call('com.quorin.zod.wmsxtclient.app.mforecast.queryInfo'),
  // The server spells these two so.
  edit: call('com.quorin.zod.wmsxtclient.app.mforcast.edit', { saves: true }),
  del: call('com.quorin.zod.wmsxtclient.app.mforcast.delete', { saves: true }),
})

/**
 * Its saving call is named `save` although the path ends in `edit`. The two stock queries go to
 * different services: `queryGoods` to the one under `app.port.goods`, `queryNowGoods` to the one
 * under `port.stock`, without `app`.
 */
export const transferForecastList = client({
  queryList: call('com.quorin.zod.wmsxtclient.app.port.tforecast.queryList'),
  queryInfo: call('com.quorin.zod.wmsxtclient.app.port.tforecast.queryInfo'),
  save: call('com.quorin.zod.wmsxtclient.app.port.tforecast.edit', { saves: true }),
  del: call('com.quorin.zod.wmsxtclient.app.port.tforecast.del', { saves: true }),
  // These serve the other kinds too.
  queryValidityDate: call('com.quorin.zod.wmsxtclient.app.port.tforecast.queryValidityDate'),
  fileBus: call('com.quorin.zod.wmsxtclient.app.port.tforecast.fileBus'),
  queryGoods: call('com.quorin.zod.wmsxtclient.app.port.goods.queryGoodsList', STOCK_PAGE),
  queryNowGoods: call('com.quorin.zod.wmsxtclient.port.stock.queryGoodsList', STOCK_PAGE),
})
