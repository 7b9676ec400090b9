/** The operations of the transport system's registers. Each client sends the id of the matching server page. */
import { call, client } from '@/protocol/client'

/**
 * Three clients below share this page id, so a change here reaches the order list, the order form
 * and the order report together.
 */
const ORDERS = { page: 'HE-902L-RAJ4-06G16I8U' }

/**
 * `saves` marks the operations that change something on the server. Queries go without it, so a
 * new call needs the choice made deliberately.
 */
export const orderRegistrationList = client(
  {
    getOrderList: call('com.quorin.zod.lytmsxt.wx.orderList'),
    submitOrder: call('com.quorin.zod.lytmsxt.wx.order.submit', { saves: true }),
    cancelSubmit: call('com.quorin.zod.lytmsxt.wx.order.submit.cancel', { saves: true }),
  },
  ORDERS,
)

/**
 * Orders have separate operations for creating and updating, so the caller has to choose between
 * them.
 */
export const orderRegistrationNew = client(
  {
    createOrder: call('com.quorin.zod.lytmsxt.wx.order.create', { saves: true }),
    updateOrder: call('com.quorin.zod.lytmsxt.wx.order.update', { saves: true }),
    deleteOrder: call('com.quorin.zod.lytmsxt.wx.order.delete', { saves: true }),
    getOrderDetail: call('com.quorin.zod.lytmsxt.wx.orderDetail'),
  },
  ORDERS,
)

export const orderBaobiao = client(
  {
    getOrderReportList: call('com.quorin.zod.lytmsxt.wx.order.detail.list'),
  },
  ORDERS,
)

/**
 * The `comparisons` register takes its `read` and `save` from here. No separate update is listed:
 * `saveComparePrice` is the one save that the register is given.
 */
export const comparePriceRegisList = client(
  {
    queryComparePriceList: call('com.quorin.zod.lytmsxt.bj.select'),
    queryComparePriceDetail: call('com.quorin.zod.lytmsxt.bj.view'),
    saveComparePrice: call('com.quorin.zod.lytmsxt.bj.add', { saves: true }),
    deleteComparePrice: call('com.quorin.zod.lytmsxt.bj.delete', { saves: true }),
    submitComparePrice: call('com.quorin.zod.lytmsxt.bj.submit', { saves: true }),
  },
  { page: 'PG-5BA2-A47E-739D4796' },
)

/**
 * Results have another page id than the register of comparisons, so these calls can't be moved
 * into `comparePriceRegisList` without sending a different id.
 */
export const comparePriceResultList = client(
  {
    queryComparePriceResultList: call('com.quorin.zod.lytmsxt.wx.compare.page'),
    queryCompareComparisonList: call('com.quorin.zod.lytmsxt.wx.compare.comparison.select'),
    bindCompareComparison: call('com.quorin.zod.lytmsxt.wx.bindSchemeCompareCompany', { saves: true }),
    generatorOrderCompare: call('com.quorin.zod.lytmsxt.wx.compare.generate.order', { saves: true }),
    cancelCompare: call('com.quorin.zod.lytmsxt.wx.compare.cancel', { saves: true }),
  },
  { page: 'PG-3354-81FA-4D73485F' },
)

/**
 * Operation names don't follow one pattern: the list is `hySelect` while the others start with
 * `hy.` and a dot. They have to stay exactly as written, as the server knows an operation by its
 * name.
 */
export const sourceSupply = client(
  {
    querySupplyList: call('com.quorin.zod.lytmsxt.hySelect'),
    querySupplyDetail: call('com.quorin.zod.lytmsxt.hy.view'),
    saveSupply: call('com.quorin.zod.lytmsxt.hy.add', { saves: true }),
    deleteSupply: call('com.quorin.zod.lytmsxt.hy.delete', { saves: true }),
    upDownSupply: call('com.quorin.zod.lytmsxt.hy.sxj', { saves: true }),
    fileList: call('com.quorin.zod.lytmsxt.hy.fileList'),
  },
  { page: 'PG-7337-55D0-73C34221' },
)

/**
 * Method names and operation names differ here: `saveBoxRent` calls `edit` and `submitBoxRent`
 * calls `sub`. Asking for a price changes nothing and so has no `saves`.
 */
export const rendBoxList = client(
  {
    queryBoxRentList: call('com.quorin.zod.lytmsxt.wx.boxRent.page'),
    queryBoxRentDetail: call('com.quorin.zod.lytmsxt.wx.boxRent.detail'),
    queryBoxRentPrice: call('com.quorin.zod.lytmsxt.wx.boxRent.price'),
    saveBoxRent: call('com.quorin.zod.lytmsxt.wx.boxRent.edit', { saves: true }),
    deleteBoxRent: call('com.quorin.zod.lytmsxt.wx.boxRent.delete', { saves: true }),
    submitBoxRent: call('com.quorin.zod.lytmsxt.wx.boxRent.sub', { saves: true }),
  },
  { page: 'PG-18CA-AFC1-189A40EA' },
)
