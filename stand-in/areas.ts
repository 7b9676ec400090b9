/**
 * All areas. A new one is a file in areas/ and a line here; areas/trade.ts is the model. Name its kinds and write their tables, then
 * go through the screens' operations one by one. An area imports those it builds on and is never imported by them: a kind's `when` is
 * the way back.
 */
import type { Area } from './operations'
// First, so that its projects are there when other areas play their own seeds.
import './areas/finance/past'
import { accounts } from './areas/account'
import { approvals } from './areas/approval'
import { auctions } from './areas/auctions'
import { contracts } from './areas/contracts'
import { deliveries } from './areas/deliveries'
import { agreements } from './areas/finance/agreements'
import { finance } from './areas/finance/common'
import { fees } from './areas/finance/fees'
import { feeInvoices } from './areas/finance/invoices'
import { applications } from './areas/finance/applications'
import { products } from './areas/finance/products'
import { projects } from './areas/finance/projects'
import { keeping } from './areas/finance/receipts'
import { repaying } from './areas/finance/repaying'
import { repurchases } from './areas/finance/repurchases'
import { risks } from './areas/finance/risks'
import { receiptOperations } from './areas/finance/receipt-operations'
import { home } from './areas/home'
import { inquiries } from './areas/inquiries'
import { choosing } from './areas/lists'
import { listings } from './areas/listings'
import { market } from './areas/market'
import { orders } from './areas/orders'
import { paying } from './areas/payments'
import { serviceFees } from './areas/service-fees'
import { settling } from './areas/settlements'
import { trade } from './areas/trade'
import { workbench } from './areas/workbench'
import { premiumRoutes } from './areas/premium-routes'
import { multimodal } from './areas/multimodal'
import { logisticsOrders } from './areas/logistics-orders'
import { logisticsContracts } from './areas/logistics-contracts'
import { waybills } from './areas/waybills'
import { portBusiness } from './areas/port'
import { forecasts } from './areas/forecasts'

export const areas: Area[] = [
  accounts,
  approvals,
  choosing,
  trade,
  orders,
  market,
  contracts,
  auctions,
  serviceFees,
  listings,
  inquiries,
  home,
  deliveries,
  paying,
  finance,
  receiptOperations,
  keeping,
  products,
  applications,
  projects,
  risks,
  repaying,
  repurchases,
  agreements,
  fees,
  feeInvoices,
  settling,
  workbench,
  premiumRoutes,
  multimodal,
  logisticsOrders,
  logisticsContracts,
  waybills,
  portBusiness,
  forecasts,
]
