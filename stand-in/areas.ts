/**
 * All areas, by business. A new one is a file in areas/, named after its Area, plus a line here; areas/trade/trade-hall.ts is the model.
 * Name its kinds and write their tables, then go through the screens' operations one by one. An area imports those it builds on and
 * is never imported by them: to react to one of their bills, it registers a callback with the kind's `when`.
 */
import './making-order'
import type { Area } from './operations'

import { accounts } from './areas/accounts'
import { selectLists } from './areas/select-lists'
import { approvals } from './areas/approvals'
import { home } from './areas/home'
import { workbench } from './areas/workbench'

import { tradeHall } from './areas/trade/trade-hall'
import { market } from './areas/trade/market'
import { listings } from './areas/trade/listings'
import { auctions } from './areas/trade/auctions'
import { serviceFees } from './areas/trade/service-fees'
import { inquiries } from './areas/trade/inquiries'
import { orders } from './areas/trade/orders'
import { contracts } from './areas/trade/contracts'
import { deliveries } from './areas/trade/deliveries'
import { settlements } from './areas/trade/settlements'
import { payments } from './areas/trade/payments'

import { premiumRoutes } from './areas/logistics/premium-routes'
import { multimodal } from './areas/logistics/multimodal'
import { logisticsOrders } from './areas/logistics/logistics-orders'
import { oneOrders } from './areas/logistics/one-orders'
import { logisticsContracts } from './areas/logistics/logistics-contracts'
import { seals } from './areas/logistics/seals'
import { waybills } from './areas/logistics/waybills'
import { deliveryReceipts } from './areas/logistics/delivery-receipts'
import { reviews } from './areas/logistics/reviews'
import { statements } from './areas/logistics/statements'

import { portBusiness } from './areas/port/port-business'
import { portStock } from './areas/port/port-stock'
import { forecasts } from './areas/port/forecasts'

import { products } from './areas/finance/products'
import { receipts } from './areas/finance/receipts'
import { receiptOperations } from './areas/finance/receipt-operations'
import { applications } from './areas/finance/applications'
import { projects } from './areas/finance/projects'
import { agreements } from './areas/finance/agreements'
import { repaying } from './areas/finance/repaying'
import { fees } from './areas/finance/fees'
import { feeInvoices } from './areas/finance/fee-invoices'
import { risks } from './areas/finance/risks'
import { repurchases } from './areas/finance/repurchases'
import { signatures } from './areas/finance/signatures'
import { toDos } from './areas/finance/to-dos'

export const areas: Area[] = [
  // Shared by all businesses
  accounts,
  selectLists,
  approvals,
  home,
  workbench,

  // Trade
  tradeHall,
  market,
  listings,
  auctions,
  serviceFees,
  inquiries,
  orders,
  contracts,
  deliveries,
  settlements,
  payments,

  // Logistics
  premiumRoutes,
  multimodal,
  logisticsOrders,
  oneOrders,
  logisticsContracts,
  seals,
  waybills,
  deliveryReceipts,
  reviews,
  statements,

  // Port
  portBusiness,
  portStock,
  forecasts,

  // Finance
  products,
  receipts,
  receiptOperations,
  applications,
  projects,
  agreements,
  repaying,
  fees,
  feeInvoices,
  risks,
  repurchases,
  signatures,
  toDos,
]
