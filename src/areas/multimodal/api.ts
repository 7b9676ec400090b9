/** All that the multimodal portal asks. These components are sent no page id. */
import { call, client } from '@/protocol/client'
import { multiple as shared } from '@/shared/logistics/api'

/**
 * A key and its operation string are independent, so neither can be derived from the other:
 * `orderAdd` stands for `orderReceiptDataByPortal`, and `boxRentSave` for `boxRent.save`. Calls
 * that add, save, choose or cancel something carry `saves: true`, while those that only get or
 * query go without it; a new entry has to be sorted the same way.
 */
const own = client(
  {
    getArapIndicator: call('com.quorin.zod.lytmsxt.getArapIndicator'),
    getProtalRouteDetail: call('com.quorin.zod.lytmsxt.route.detail.query'),
    saveSchemeConsultation: call('com.quorin.zod.lytmsxt.saveSchemeConsultation', { saves: true }),
    lytmsxtSupplyQuery: call('com.quorin.zod.lytmsxt.supply.query'),
    lytmsxtSupplyDetailQuery: call('com.quorin.zod.lytmsxt.supply.detail.query'),
    lytmsxtGetCapacityList: call('com.quorin.zod.lytmsxt.getCapacityList'),
    lytmsxtGetCapacityDetail: call('com.quorin.zod.lytmsxt.getCapacityDetail'),
    orderAdd: call('com.quorin.zod.lytmsxt.orderReceiptDataByPortal', { saves: true }),
    saveTrainClient: call('com.quorin.basic.client.train.save', { saves: true }),
    saveSchemeCompare: call('com.quorin.zod.lytmsxt.saveSchemeCompare', { saves: true }),
    querySchemeCompare: call('com.quorin.zod.lytmsxt.querySchemeCompare'),
    cancelSchemeCompare: call('com.quorin.zod.lytmsxt.cancelSchemeCompare', { saves: true }),
    schemeCompareInfo: call('com.quorin.zod.lytmsxt.schemeCompare.info'),
    querySchemeCompareCompany: call('com.quorin.zod.lytmsxt.querySchemeCompareCompany'),
    chooseCompareCompany: call('com.quorin.zod.lytmsxt.chooseCompareCompany', { saves: true }),
    getBoxPrice: call('com.quorin.zod.lytmsxt.box.getBoxPrice'),
    boxRentSave: call('com.quorin.zod.lytmsxt.boxRent.save', { saves: true }),
  },
  { page: undefined },
)

/**
 * `own` is spread last, so a name found in both sets resolves to the portal's call. The `page:
 * undefined` above is given to `own` alone.
 */
export const multiple = { ...shared, ...own }
