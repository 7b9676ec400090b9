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
import { home } from './areas/home'
import { choosing } from './areas/lists'
import { listings } from './areas/listings'
import { market } from './areas/market'
import { orders } from './areas/orders'
import { trade } from './areas/trade'

export const areas: Area[] = [accounts, approvals, choosing, trade, orders, market, contracts, auctions, listings, home]
