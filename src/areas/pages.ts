/** Every page of the app, gathered from its areas. */
import type { Route } from '@/navigation/routes'
import { pages as account } from './account/pages'
import { pages as agreements } from './agreements/pages'
import { pages as auctions } from './auctions/pages'
import { pages as contracts } from './contracts/pages'
import { pages as fees } from './fees/pages'
import { pages as financing } from './financing/pages'
import { pages as forecasts } from './forecasts/pages'
import { pages as fulfilment } from './fulfilment/pages'
import { pages as home } from './home/pages'
import { pages as inquiries } from './inquiries/pages'
import { pages as listings } from './listings/pages'
import { pages as loans } from './loans/pages'
import { pages as logisticsContracts } from './logistics-contracts/pages'
import { pages as logisticsOrders } from './logistics-orders/pages'
import { pages as multimodal } from './multimodal/pages'
import { pages as port } from './port/pages'
import { pages as receipts } from './receipts/pages'
import { pages as risks } from './risks/pages'
import { pages as tradeHall } from './trade-hall/pages'
import { pages as tradeOrders } from './trade-orders/pages'
import { pages as waybills } from './waybills/pages'
import { pages as workbench } from './workbench/pages'

/**
 * Paths must be unique across the areas: with spreads, a later area silently replaces an earlier
 * one that has the same key. The object has no annotation so that its exact keys remain known to
 * the compiler.
 */
const routes = {
  ...account,
  ...agreements,
  ...auctions,
  ...contracts,
  ...fees,
  ...financing,
  ...forecasts,
  ...fulfilment,
  ...home,
  ...inquiries,
  ...listings,
  ...loans,
  ...logisticsContracts,
  ...logisticsOrders,
  ...multimodal,
  ...port,
  ...receipts,
  ...risks,
  ...tradeHall,
  ...tradeOrders,
  ...waybills,
  ...workbench,
}
/**
 * A union of the literal paths above, so a path added to an area's table becomes valid here by
 * itself, and a mistyped one fails to compile where this type is asked for.
 */
export type PagePath = keyof typeof routes
/**
 * The same object under a wider value type: the assignment checks that each entry is a `Route`,
 * and lookups give that type for any path.
 */
export const table: Record<PagePath, Route> = routes
