/** Every page of the app, gathered from its areas. */
import { pages as account } from '../areas/account/pages'
import { pages as auctions } from '../areas/auctions/pages'
import { pages as contracts } from '../areas/contracts/pages'
import { pages as financing } from '../areas/financing/pages'
import { pages as forecasts } from '../areas/forecasts/pages'
import { pages as fulfilment } from '../areas/fulfilment/pages'
import { pages as home } from '../areas/home/pages'
import { pages as keeper } from '../areas/keeper/pages'
import { pages as listings } from '../areas/listings/pages'
import { pages as loans } from '../areas/loans/pages'
import { pages as logisticsContracts } from '../areas/logistics-contracts/pages'
import { pages as logisticsOrders } from '../areas/logistics-orders/pages'
import { pages as multimodal } from '../areas/multimodal/pages'
import { pages as port } from '../areas/port/pages'
import { pages as receipts } from '../areas/receipts/pages'
import { pages as regulator } from '../areas/regulator/pages'
import { pages as tradeHall } from '../areas/trade-hall/pages'
import { pages as waybills } from '../areas/waybills/pages'
import { pages as workbench } from '../areas/workbench/pages'
import type { PageRow } from './table'

/**
 * Spreads merge silently: if two areas declare the same path, the row of the later area wins and
 * the compiler doesn't object. No type is given here on purpose, since annotating it as a record
 * of strings would widen the key type below to string.
 */
const rows = {
  ...account,
  ...auctions,
  ...contracts,
  ...financing,
  ...forecasts,
  ...fulfilment,
  ...home,
  ...keeper,
  ...listings,
  ...loans,
  ...logisticsContracts,
  ...logisticsOrders,
  ...multimodal,
  ...port,
  ...receipts,
  ...regulator,
  ...tradeHall,
  ...waybills,
  ...workbench,
}
/**
 * Derived from the merged areas, so a path added to or dropped from an area changes this union
 * without an edit here.
 */
export type PagePath = keyof typeof rows
/**
 * The assignment checks the merged rows against PageRow, and lookups give that type, with its
 * optional fields, instead of a union of literal shapes.
 */
export const table: Record<PagePath, PageRow> = rows
