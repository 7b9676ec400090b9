/** What the multimodal portal and the port both ask of the transport system. These components are sent no page id. */
import { call, client } from '@/protocol/client'

export const multiple = client(
  {
    getProtalRoute: call('com.quorin.zod.lytmsxt.route.query'),
    getProtalRouteroute: call('com.quorin.ec.market.protal.route'),
    getGoodsList: call('com.quorin.ec.market.route.goods.list'),
  },
  { page: undefined },
)
