/**
 * All areas. A new one is a file in areas/ and a line here; areas/trade.ts is the model. Name its kinds and write their tables, then
 * go through the screens' operations one by one. An area imports those it builds on and is never imported by them: a kind's `when` is
 * the way back.
 */
import type { Area } from './operations'
import { accounts } from './areas/account'
import { approvals } from './areas/approval'
import { auctions } from './areas/auctions'
import { contracts } from './areas/contracts'
import { deliveries } from './areas/deliveries'
import { home } from './areas/home'
import { inquiries } from './areas/inquiries'
import { choosing } from './areas/lists'
import { listings } from './areas/listings'
import { market } from './areas/market'
import { orders } from './areas/orders'
import { paying } from './areas/payments'
import { serviceFees } from './areas/service-fees'
import { keeping } from './areas/receipts'
import { settling } from './areas/settlements'
import { trade } from './areas/trade'
import { workbench } from './areas/workbench'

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
  keeping,
  settling,
  workbench,
]
