/**
 * All areas. A new one is a file in areas/ and a line here; areas/trade.ts is the model. Name its kinds and write their tables, then
 * go through the screens' operations one by one. An area imports those it builds on and is never imported by them: a kind's `when` is
 * the way back.
 */
import type { Area } from './operations'
import { accounts } from './areas/account'
import { approvals } from './areas/approval'
import { choosing } from './areas/lists'
import { trade } from './areas/trade'

export const areas: Area[] = [accounts, approvals, choosing, trade]
